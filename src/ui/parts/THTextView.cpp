/*
 * Shows a long text through a clipped box and lets a finger move it. The text's y position is the
 * scroll state: 0 shows the beginning, spare() the end, and draw() derives the scroll bar from it.
 * A new touch stops any movement, a drag shifts the text and remembers the last step, and lifting
 * the finger either springs back from beyond an end or starts a glide. The timer plays that glide
 * one step at a time.
 */
#include "ui/parts/THTextView.h"

#include <cmath>

#include "engine/graphics/Renderer.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/lists/Throw.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr Color kInk{60, 58, 59};
constexpr float kToBar = 12, kBarRoom = 20;

float uiScale() { return uiManager()->getUILayerScale(); }
}  // namespace

THTextView::THTextView() = default;
THTextView::~THTextView() = default;

bool THTextView::initWithString(const std::string& text, Size box, Align align, const std::string& font,
                                float fontSize)
{
    if (!ColorLayer::init()) return false;
    setOpacity(255);
    box_ = box;
    setContentSize(box);
    // The height of 0 leaves the label free to grow with its wrapped lines; spare() needs that
    // full height.
    text_ = make<Label>(text, TextStyle{font, fontSize, {box.width, 0}, align});
    text_->setColor(kInk);
    place(this, text_, {0, 0});

    // A box 300 high with a text of 900 gives 300 / 900 * 30 = 10. A text that fits gives 0, and
    // the bar then has no height either.
    float length = spare() > 0 ? box.height / text_->getContentSize().height * 30 : 0;
    bar_ = make<UIKitScrollBar>();
    bar_->initWithRect(
        {box.width + kToBar, 0, length > 0 ? box.height - length : 0, length > 0 ? box.height : 0},
        {length, 0}, E_SCROLLBAR_DIR::Vertical);
    bar_->show();
    addChild(bar_);
    setTouchEnabled(true);
    return true;
}

void THTextView::setOpacity(int opacity)
{
    ColorLayer::setOpacity(opacity);
    for (auto& child : getChildren()) child->setOpacity(opacity);
}

// ---------------------------------------------------------------- Drawing

Rect THTextView::box() const { return {0, -box_.height, box_.width, box_.height}; }

void THTextView::visit()
{
    // Leaving before pushClip() keeps the pushes and pops in pairs.
    if (!isVisible()) return;
    Rect seen = box();
    // The bar starts 12 to the right of the box and would be cut off without this room.
    seen.size.width += kBarRoom;
    Renderer::shared().pushClip(worldTransform().apply(seen));
    ColorLayer::visit();
    Renderer::shared().popClip();
}

void THTextView::draw()
{
    if (bar_) bar_->update(spare() == 0 ? 0 : text_->getPosition().y / std::abs(spare()));
}

// ---------------------------------------------------------------- Finger

void THTextView::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, true);
}

bool THTextView::covers(Point inWorld) const { return box().contains(convertToNodeSpace(inWorld)); }

void THTextView::scrollOn(float way)
{
    // std::clamp below needs an upper bound that isn't less than 0.
    if (spare() <= 0) return;
    stopMoving();
    text_->setPositionY(std::clamp(text_->getPosition().y + way, 0.0f, spare()));
}

void THTextView::stopMoving()
{
    lastMove_ = 0;
    glide_.clear();
    text_->stopAllActions();
    unschedule(&THTextView::TimerCallBack);
    // stopAllActions() also drops the scrollingEnd() call that ends a spring back, so the flag is
    // cleared here.
    setIsScrolling(false);
}

bool THTextView::ccTouchBegan(Touch* touch)
{
    if (!text_ || spare() < 0 || !covers(touch->getLocation())) return false;
    stopMoving();
    return true;
}

void THTextView::ccTouchMoved(Touch* touch)
{
    // Touches are measured on the screen: at a scale of 2, a finger movement of 20 shifts the text
    // by 10.
    lastMove_ = (touch->getLocation().y - touch->getPreviousLocation().y) / uiScale();
    float from = text_->getPosition().y;
    // Beyond either end the text follows at half speed.
    if (from < 0 || from > spare()) lastMove_ /= 2;
    text_->setPositionY(from + lastMove_);
}

void THTextView::ccTouchEnded(Touch*)
{
    if (springBack() || std::abs(lastMove_) < 1) return;
    glide_ = glideSteps(lastMove_);
    schedule(&THTextView::TimerCallBack);
}

void THTextView::ccTouchCancelled(Touch*) { springBack(); }

bool THTextView::springBack()
{
    float at = text_->getPosition().y;
    if (at >= 0 && at < spare()) return false;
    unschedule(&THTextView::TimerCallBack);
    setIsScrolling(true);
    text_->runAction(
        sequence({::springBack({0, at < 0 ? 0 : spare()}), call({this, &THTextView::scrollingEnd})}));
    return true;
}

void THTextView::TimerCallBack()
{
    if (glide_.empty()) return unschedule(&THTextView::TimerCallBack);
    // A glide can carry the text past an end; springBack() then stops this timer and takes over.
    if (springBack()) return;
    text_->setPositionY(text_->getPosition().y + glide_.back());
    glide_.pop_back();
}
