/*
 * Builds the tray of tools in the player's town and answers the taps on it. The constructor lays
 * the buttons out from a table, skips those that aren't offered and keeps the storage button,
 * which carries a badge and is the target of the tutorial's arrow. showMenu and hideMenu keep the
 * arrow and the open state in step with the tray. The tap handlers do little themselves: they set
 * modes at the UI manager and hand over to a window, a request or the platform.
 */
#include "hud/menus/MyTownMenu.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/HouseCodes.h"
#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/menus/TownMenu.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kSlotWidth = 110, kTrayWidth = 900;
constexpr Spot kBadgeOnButton{Anchor::kTop, {5, -20}};

}  // namespace

MyTownMenu::MyTownMenu() : MenuObj({0, -160}, kTrayWidth)
{
    readAfresh({"gnv_ex_btnAlbum", "gnv_ex_btnStorage"});
    bool board = dataManager()->getShowPona(), google = dataManager()->getAuthType() == AuthType::kGoogle;
    const struct {
        const char* name;
        void (MyTownMenu::*call)();
        bool offered = true;
        const char* sound = kClickSound;
        int tag = kNoTag;
    } slots[] = {
        {"gnv_ex_btnEdit", &MyTownMenu::OnEditSelected},
        {"gnv_ex_btnPona", &MyTownMenu::OnProfileSelected, board},
        {"gnv_ex_btnGgp", &MyTownMenu::OnGooglePlaySelected, google},
        {"gnv_ex_btnAlbum", &MyTownMenu::OnAlbumSelected, true, kSilent},
        {"gnv_ex_btnStorage", &MyTownMenu::OnStorageSelected, true, kClickSound, TutorialTag::kInventory},
        {"gnv_ex_btnInven", &MyTownMenu::OnInvenSelected, true, kSilent},
        {"gnv_ex_btnOp", &MyTownMenu::OnOptionSelected},
        {"gnv_ex_btnSc", &MyTownMenu::OnCaptureSelected},
    };
    float middle = screen().width / 2;
    place(getMenu(), "gnv_ex_bg@2x.png", {middle, 0}, Anchor::kBottom);
    // The start depends on how many buttons are offered: eight begin 434 left of the middle, seven
    // 406 and six 338. On a screen 1000 wide, eight buttons run from x 66 to x 836.
    float x = middle - (board && google ? 434 : board || google ? 406 : 338);
    for (auto& slot : slots) {
        // A button that isn't offered leaves no gap, because x only moves on after an added one.
        if (!slot.offered) continue;
        add(this,
            {.name = slot.name,
             .at = {x, 0},
             .call = slot.call,
             .anchor = Anchor::kBottomLeft,
             .tag = slot.tag,
             .sound = slot.sound},
            When::Idle);
        x += kSlotWidth;
    }
    // Storage is the only slot with a tag of its own, so the button can be found by it. The tag
    // must stay on that slot, or the badge and the arrow lose their place.
    storage_ = buttons()->getChildByTag(TutorialTag::kInventory);
    storageBadge_ = place(storage_, "gnv_ex_StorageSell@2x.png", kBadgeOnButton, Anchor::kBottom);
    bob(storageBadge_);
}

void MyTownMenu::reloadAnimation()
{
    if (!storageBadge_) return;
    storageBadge_->stopAllActions();
    // The bobbing may have been stopped halfway. Without this step it would start again from a
    // shifted place.
    storageBadge_->setPosition(kBadgeOnButton.on(storage_));
    bob(storageBadge_);
}

void MyTownMenu::showMenu()
{
    // Removing the old arrow first keeps repeated calls from leaving several arrows behind.
    TutorialArrow::remove(arrow_);
    if (gameManager()->isTutorial() && storage_)
        arrow_ = TutorialArrow::add(getMenu(), ArrowPoints::kDown, {storage_->getPosition().x + 60, 165}, 2);
    open_ = true;
    showBottomMenu();
}

void MyTownMenu::hideMenu()
{
    TutorialArrow::remove(arrow_);
    open_ = false;
    hideBottomMenu();
}

// ---------------------------------------------------------------- Taps

void MyTownMenu::OnEditSelected()
{
    // Edit is the one tool that turns the tool box mode on. Album, storage, inventory, options and
    // capture turn it off, and the other two leave it alone.
    uiManager()->setMenuMode(MenuMode::kEdit);
    uiManager()->showToolBoxMode(true);
    uiManager()->setMoveMode();
}

void MyTownMenu::OnProfileSelected() { uiManager()->showPonaBoardView(); }
void MyTownMenu::OnGooglePlaySelected() { tovakCallbackJNIString("google_play_show_achievements"); }

void MyTownMenu::OnAlbumSelected()
{
    uiManager()->showToolBoxMode(false);
    openHouseTab(HouseTab::kAlbum);
}

// The two names are swapped: "storage" is the window with the products, "inventory" the window with the
// stored objects.
void MyTownMenu::OnStorageSelected()
{
    // The tap itself is a step of the tutorial. The check keeps a tap at another moment from
    // moving the tutorial on.
    if (tutorialAt(TutorialStep::kOpenInventoryToSell)) gameManager()->tutorialNextStep();
    uiManager()->setMenuMode(MenuMode::kStorage);
    uiManager()->showToolBoxMode(false);
    uiManager()->openMarketView(InventoryTab::kGoods);
}

void MyTownMenu::OnInvenSelected()
{
    uiManager()->showToolBoxMode(false);
    uiManager()->setMenuMode(MenuMode::kInventory);
    openHouseTab(HouseTab::kStorage);
}

void MyTownMenu::OnOptionSelected()
{
    uiManager()->showToolBoxMode(false);
    // No window is opened here; the tap ends in a request.
    userState()->requestShowCoupon();
}

void MyTownMenu::OnCaptureSelected()
{
    uiManager()->showToolBoxMode(false);
    uiManager()->atScreenShotWithInstantMsg(true);
}
