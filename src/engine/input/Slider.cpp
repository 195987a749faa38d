/*
 * Turns the place of a finger on a track into a number and shows it with a fill and a thumb.
 * Touches go through follow() to setValue(), the one place that changes the value: it clamps it,
 * lays the parts out and calls the callback. ccTouchBegan saves the value so that ccTouchCancelled
 * can restore it.
 */
#include "engine/input/Menu.h"

namespace engine {

bool Slider::init(const std::string& track, const std::string& fill, const std::string& thumb,
                  const std::string& pressedThumb)
{
    placeByCorner(false);
    auto background = make<Sprite>(track);
    fill_ = make<ProgressBar>(fill);
    thumb_ = make<Sprite>(thumb);
    pressedThumb_ = make<Sprite>(pressedThumb);
    setContentSize(background ? background->getContentSize() : fill_ ? fill_->getContentSize() : Size{});
    Size size = getContentSize();
    for (Ref<Sprite> part : {background, Ref<Sprite>(fill_), thumb_, pressedThumb_}) {
        if (!part) continue;
        part->setPosition(size.width / 2, size.height / 2);
        addChild(part);
    }
    showPressed(false);
    layOut();
    setTouchEnabled(true);
    return true;
}

std::function<bool(Slider*)>& Slider::mayMove()
{
    static std::function<bool(Slider*)> hook;
    return hook;
}

void Slider::setMinimumValue(float value) { setRange(value, maximum_); }

void Slider::setMaximumValue(float value) { setRange(minimum_, value); }

void Slider::setRange(float minimum, float maximum)
{
    minimum_ = minimum;
    maximum_ = maximum;
    if (clamped(value_) != value_)
        setValue(value_);
    else
        layOut();
}

// If the minimum lies above the maximum, the minimum wins: with 5 and 1, a value of 0 becomes 5.
float Slider::clamped(float value) const { return std::max(minimum_, std::min(value, maximum_)); }

void Slider::setValue(float value)
{
    value_ = clamped(value);
    layOut();
    auto call = call_;
    call(this);
}

void Slider::layOut()
{
    float range = maximum_ - minimum_;
    // An empty range puts the thumb at the start instead of dividing by zero. A value of 15 in 10
    // to 20 gives 0.5: half filled, thumb in the middle.
    float part = range > 0 ? (value_ - minimum_) / range : 0;
    if (fill_) fill_->setPercentage(part * 100);
    for (auto& thumb : {thumb_, pressedThumb_}) {
        if (thumb) thumb->setPositionX(part * getContentSize().width);
    }
}

void Slider::showPressed(bool pressed)
{
    if (!pressedThumb_ || !thumb_) return;
    pressedThumb_->setVisible(pressed);
    thumb_->setVisible(!pressed);
}

void Slider::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, Menu::kUsualPriority, true);
}

void Slider::onExit()
{
    showPressed(false);
    Layer::onExit();
}

bool Slider::ccTouchBegan(Touch* touch)
{
    auto hook = mayMove();  // a copy, because the hook may replace itself
    if (!touch || !enabled_ || !isShown() || (hook && !hook(this))) return false;
    Point at = convertToNodeSpace(touch->getLocation());
    bool onTrack = Rect({}, getContentSize()).contains(at);
    // At either end of the range, half of the thumb reaches beyond the track, so its own box
    // counts too.
    if (!onTrack && !(thumb_ && thumb_->getBoundingBox().contains(at))) return false;
    showPressed(true);
    // Saved before follow(), which already moves the value.
    valueBefore_ = value_;
    follow(touch);
    return true;
}

void Slider::ccTouchMoved(Touch* touch)
{
    if (touch) follow(touch);
}

void Slider::ccTouchEnded(Touch*) { showPressed(false); }

void Slider::ccTouchCancelled(Touch*)
{
    showPressed(false);
    if (value_ != valueBefore_) setValue(valueBefore_);
}

void Slider::follow(Touch* touch)
{
    float width = getContentSize().width;
    if (!enabled_ || width <= 0 || maximum_ <= minimum_) return;
    // On a track 200 wide with a range of 10 to 20, x = 50 gives 12.5. Beyond the end, x = 250
    // gives 22.5, which setValue clamps to 20.
    setValue(minimum_ + convertToNodeSpace(touch->getLocation()).x / width * (maximum_ - minimum_));
}

}  // namespace engine
