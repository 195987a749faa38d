/*
 * Runs one timed notice and then hands control back to the login screen. init places the banner
 * just above the top edge and starts the movement, which ends in aniEnd. The quiet flag of the UI
 * manager is used up by one notice.
 */
#include "game/windows/PlatformNoti.h"

#include <algorithm>

#include "engine/scene/Sprite.h"
#include "game/windows/PlatformLoginView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

bool PlatformNoti::init(const std::string& text, Point stretch, PlatformLoginView* view)
{
    if (!Layer::init()) return false;
    view_ = view;
    Size screen = UINode::getWinsize();
    // Needed even without its picture: its last step shows the buttons.
    auto banner = pictureOrBlank("notif_top_bg@2x.png");
    // Half the height on the screen is both the starting offset and half the way down: with 50,
    // the centre goes from 50 above the edge to 50 below it.
    halfHeight_ = banner->getContentSize().height * 0.5f * std::min(stretch.x, stretch.y);
    banner->setScale(stretch.x, stretch.y);
    place(this, banner, {screen.width / 2, screen.height + halfHeight_}, Anchor::kMiddle);
    addOutlinedLabel(banner, text, fromMiddle(0, 26),
                     {.width = 800, .align = Align::Centre, .edge = {38, 93, 0}}, Anchor::kMiddle);
    // A quiet notice stays invisible. Its steps still run and show the buttons.
    auto* screens = uiManager();
    if (screens->getQuietLoginNotice()) setScale(0);
    screens->setQuietLoginNotice(false);
    startAni();
    return true;
}

void PlatformNoti::startAni()
{
    runAction(sequence({delay(0.5f), moveBy(0.5f, {0, -2 * halfHeight_}), delay(2),
                        moveBy(0.5f, {0, 2 * halfHeight_}), call({this, &PlatformNoti::aniEnd})}));
}

void PlatformNoti::aniEnd()
{
    // The buttons come first, because doClose may release this notice.
    if (Ref<PlatformLoginView> view = view_.get()) view->showLoginBtn();
    doClose();
}
