/*
 * Shows a panel with a close button and two choices, and passes the chosen command to the phone
 * together with the slot and the user's host and ID. Both choices run through handOver(), which
 * differs only in the command it gets. The slot comes from init() and is kept until then.
 */
#include "social/profile/SelectPhotoView.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/screens/UIManager.h"

bool SelectPhotoView::init(int slot)
{
    // The base class goes first because the label and the buttons are put on its panel().
    if (!ModalView::init("profileEdit_itemBg@2x.png")) return false;
    slot_ = slot;
    addLabel(panel(), localeText(Text::kChoosePhoto), {Anchor::kTop, {0, -66}},
             {.width = 400, .align = Align::Centre, .height = 48}, Anchor::kMiddle);
    const Button<SelectPhotoView> choices[] = {
        {"C_btnClose", fromTopRight(14, 14), [] { uiManager()->closeSelectPhotoView(); }, Anchor::kMiddle},
        {"profileEdit_btnPhoto", fromTop(34, 108), &SelectPhotoView::runCameraButton},
        {"profileEdit_btnAlbum", fromTop(246, 108), &SelectPhotoView::runGalleryButton}};
    Menu* buttons = addButtons(panel(), this, choices);
    if (buttons) buttons->setTouchPriority(TouchPriority::kBeforeWindows);
    return true;
}

void SelectPhotoView::runCameraButton() { handOver(PhotoCommand::kCamera); }
void SelectPhotoView::runGalleryButton() { handOver(PhotoCommand::kAlbum); }

// The phone's camera or album covers the app now. The menu mode makes the profile page open again afterwards.
void SelectPhotoView::handOver(int command)
{
    uiManager()->setMenuMode(MenuMode::kPhoto);
    uiManager()->closeMyProfileView();
    tovakCallbackJNI(command, slot_, dataManager()->getUserHost(), dataManager()->getUserID());
    // Comes last: removal from the parent can release this view, so no member may be used after
    // it.
    doCloseButton();
}

void SelectPhotoView::doCloseButton() { removeFromParent(); }
void SelectPhotoView::backKey() { uiManager()->closeSelectPhotoView(); }
