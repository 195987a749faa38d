/*
 * Slides a picture with a text of at most two lines down from the top edge, waits, slides it back
 * and then removes the whole layer. announce() builds the banner and starts the movement, show()
 * adds it to the UI.
 */
#include "ui/dialogs/TopBanner.h"

#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

void TopBanner::announce(const std::string& text, float seconds)
{
    constexpr float kSlide = 0.5f, kLetters = 24, kWidth = 800;
    setAnchorPoint(Anchor::kBottomLeft);
    setContentSize(UINode::getRealWinsize());
    auto banner = pictureOrBlank("notif_top_bg@2x.png");
    // The picture hangs by its top edge, so hiding it takes exactly its height: one 90 high starts
    // 90 above the screen.
    const Point shown = Spot(Anchor::kTop, {}).on(this);
    const Point hidden = shown + Point{0, banner->getContentSize().height};
    place(this, banner, hidden, Anchor::kTop);
    addOutlinedLabel(banner, cutToFit(text, kLetters, kWidth, 2), fromMiddle(0, 26),
                     {.size = kLetters, .width = kWidth, .align = Align::Centre, .edge = Ink::kOliveEdge},
                     Anchor::kMiddle);
    banner->runAction(sequence(
        {moveTo(kSlide, shown), delay(seconds), moveTo(kSlide, hidden), call({this, &TopBanner::doClose})}));
}

void TopBanner::show()
{
    constexpr int kZ = 2000;
    uiManager()->addUIChild(this, kZ);
}
