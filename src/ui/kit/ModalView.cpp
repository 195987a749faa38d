/*
 * Moves a window's panel in and out and keeps track of its state. Each entrance and exit ends up
 * in move(), which runs the action on the panel, marks the window as moving and calls back at the
 * end. The exits first pass through beginToLeave(), which lets just one of them start. A window
 * must have been set up with init() before, as the panel is used without a check.
 */
#include "ui/kit/ModalView.h"

#include "engine/scene/Sprite.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"

namespace {

constexpr float kGrowth = 0.2f, kFade = 0.28f, kSmall = 0.8f;

Point beyond(ModalView::Side side)
{
    using enum ModalView::Side;
    Size screen = UINode::getRealWinsize();
    switch (side) {
        case Left:
            return {-screen.width, 0};
        case Right:
            return {screen.width, 0};
        case Above:
            return {0, screen.height};
        default:
            return {0, -screen.height};
    }
}

}  // namespace

void BlockingLayer::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, true);
}

bool ModalView::init(const std::string& panelPicture)
{
    // If the panel's picture is missing, the window still works and can be closed.
    return init(Ref<Node>(pictureOrBlank(panelPicture)));
}

bool ModalView::init(Ref<Node> panel)
{
    if (!Layer::init() || !panel) return false;
    setAnchorPoint({0, 0});
    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    addDimmer(this);
    panel_ = panel;
    place(this, panel, fromMiddle(0, 0), Anchor::kMiddle);
    return true;
}

void ModalView::move(ActionRef way, Call<> then)
{
    // The mark is cleared before `then` runs, because `then` may remove the window.
    moving_ = true;
    panel_->runAction(sequence({way, call({this, [this, then] {
                                               moving_ = false;
                                               then();
                                           }})}));
}

bool ModalView::beginToLeave()
{
    // The mark is never reset, so a window leaves once. A later exit does nothing, and its `then`
    // is not called.
    if (leaving_) return false;
    leaving_ = true;
    TouchDispatcher::shared().setPriority(this, TouchPriority::kBeforeWindows);
    return true;
}

// The easing rate equals the duration, so a short slide starts and stops abruptly.
void ModalView::slideIn(Side from, float seconds)
{
    // The present position is taken as the goal, so this must not be called while the panel is
    // still sliding.
    Point home = panel_->getPosition();
    panel_->setPosition(home + beyond(from));
    move(easeIn(moveTo(seconds, home), seconds), {});
}

void ModalView::slideOut(Side to, Call<> then, float seconds, ActionRef (*ease)(ActionRef, float))
{
    if (beginToLeave()) move(ease(moveBy(seconds, beyond(to)), seconds), std::move(then));
}

void ModalView::grow()
{
    panel_->setScale(kSmall);
    // The panel reaches its full size after 0.2 seconds, while the fade of the whole window,
    // dimmer included, takes 0.28.
    move(easeOut(scaleTo(kGrowth, 1), 6), {});
    fadeInAll(this, kFade);
}

void ModalView::shrink(Call<> then)
{
    if (!beginToLeave()) return;
    fadeOutAll(this, kFade);
    // The delay makes the action last as long as the fade. Without it, `then` would remove the
    // window after 0.2 seconds, before the fade has ended at 0.28.
    move(together({easeIn(scaleTo(kGrowth, kSmall), 6), delay(kFade)}), std::move(then));
}
