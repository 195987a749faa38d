/*
 * Builds a scroll bar from two end pictures and a stretched middle, and moves it along a track.
 * `initWithRect` sets the track and the pictures and can be called again for a new size. After
 * that, `update` turns a scroll ratio into a position, and the fade methods show or hide the bar
 * if `setFades` has allowed it.
 */
#include "ui/kit/UIKitScrollBar.h"

#include "ui/kit/Kit.h"

namespace {
constexpr float kFadeSeconds = 0.3f, kFadeRate = 3;
}

bool UIKitScrollBar::init()
{
    setOpacity(255);
    return true;
}

bool UIKitScrollBar::initWithRect(const Rect& track, Size bar, E_SCROLLBAR_DIR direction)
{
    direction_ = direction;
    track_ = track;
    if (pictures_) removeChild(pictures_.get());
    pictures_ = make<Node>();
    pictures_->setAnchorPoint(Anchor::kTopLeft);
    addChild(pictures_);
    // A bar without a width has no pictures, but its track is set and it can still be moved.
    if (bar.width <= 0) return true;

    auto left = picture("C_scroll_L@2x.png"), right = picture("C_scroll_R@2x.png"),
         middle = picture("C_scroll_C@2x.png");
    if (!left || !right || !middle) return false;
    float cap = left->getContentSize().width, between = middle->getContentSize().width;

    // If the bar is longer than requested, its track is shortened accordingly. Otherwise its end would leave
    // the list.
    float longer = std::max(0.0f, 2 * cap + between - bar.width);
    // With ends of 5, a middle of 10 and a requested width of 12, `longer` is 8: the bar becomes
    // 20 wide and a track of 100 shrinks to 92.
    bar.width += longer;
    track_.size.width -= longer;
    setAnchorPoint(Anchor::kTopLeft);
    // The bar is put together lying flat and turned for a vertical list. That is why its length
    // and its track are widths in both directions.
    setRotation(direction == E_SCROLLBAR_DIR::Vertical ? 90 : 0);

    // Leaves room for two ends as wide as the left one, so the right picture must have the same
    // width.
    middle->setScaleX((bar.width - 2 * cap) / between);
    place(pictures_.get(), left, {0, 0});
    place(pictures_.get(), middle, {cap, 0});
    place(pictures_.get(), right, {bar.width - right->getContentSize().width, 0});
    // Gives the new pictures the layer's opacity; otherwise a bar that has faded out would
    // reappear.
    setOpacity(getOpacity());
    return true;
}

void UIKitScrollBar::update(float ratio)
{
    // From a start of y = 300 on a track of 200, a ratio of 0.5 leads to y = 200.
    Point at = track_.origin;
    (direction_ == E_SCROLLBAR_DIR::Vertical ? at.y : at.x) -= ratio * track_.size.width;
    DoUpdate(at);
}

void UIKitScrollBar::fadeInScrollBar()
{
    // `shown_` starts as true, so this does nothing until the bar has faded out once.
    if (shown_ || !fades_) return;
    shown_ = true;
    runAction(easeIn(fadeIn(kFadeSeconds), kFadeRate));
}

void UIKitScrollBar::fadeOutScrollBar()
{
    if (!shown_ || !fades_) return;
    shown_ = false;
    runAction(easeOut(fadeOut(kFadeSeconds), kFadeRate));
}

void UIKitScrollBar::setOpacity(int opacity)
{
    ColorLayer::setOpacity(opacity);
    // `init` sets the opacity before `initWithRect` has made the pictures.
    if (!pictures_) return;
    for (auto& part : pictures_->getChildren()) part->setOpacity(opacity);
}
