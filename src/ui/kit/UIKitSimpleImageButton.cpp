/*
 * Shows one of two pictures and runs actions as a finger lands on, leaves or is lifted from the
 * button. `ccTouchBegan` starts a press, and `letGo` ends it from either `ccTouchMoved` or
 * `ccTouchEnded`. `pressed_` marks a touch whose release is still to be handled, while the on
 * state of a toggle is simply which picture is visible. One of the `initWithImage` methods must
 * succeed before the button is used, because the other methods rely on both pictures.
 */
#include "ui/kit/UIKitSimpleImageButton.h"

#include "ui/kit/Kit.h"

bool UIKitSimpleImageButton::build(Ref<Sprite> normal, Ref<Sprite> pressed)
{
    if (!normal || !pressed) return false;
    normalPicture_ = normal;
    pressedPicture_ = pressed;
    setAnchorPoint(Anchor::kTopLeft);
    setContentSize(normal->getContentSize());
    // The upper left corner of both pictures is at the layer's origin.
    place(this, normal, {0, 0}, Anchor::kTopLeft, 10);
    place(this, pressed, {0, 0}, Anchor::kTopLeft, 11);
    showPressed(false);
    setTouchEnabled(true);
    return true;
}

bool UIKitSimpleImageButton::initWithImage(const std::string& normal, ItemCall action)
{
    action_ = std::move(action);
    // `type_` isn't set here and keeps its initial value, 0, which is `kPush`.
    return build(picture(normal), greyPicture(normal));
}

bool UIKitSimpleImageButton::initWithImage(const std::string& normal, const std::string& pressed,
                                           ItemCall action)
{
    return initWithImage(normal, pressed, std::move(action), {}, kPush);
}

bool UIKitSimpleImageButton::initWithImage(const std::string& normal, const std::string& pressed,
                                           ItemCall action, ItemCall offAction, BTN_TYPE type)
{
    action_ = std::move(action);
    offAction_ = std::move(offAction);
    type_ = type;
    return build(picture(normal), picture(pressed));
}

void UIKitSimpleImageButton::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, priority_, true);
}

bool UIKitSimpleImageButton::holds(Touch* touch) const
{
    // Uses the normal picture even while it is hidden, so the touch area is the same in both
    // states.
    return touch && Rect({}, normalPicture_->getContentSize())
                        .contains(normalPicture_->convertToNodeSpace(touch->getLocation()));
}

void UIKitSimpleImageButton::showPressed(bool pressed)
{
    pressedPicture_->setVisible(pressed);
    normalPicture_->setVisible(!pressed);
}

void UIKitSimpleImageButton::ToggleButton()
{
    if (type_ != kToggle) return;
    // The new state is shown before the action runs, so the action already sees it in `isOn`.
    bool on = !isPressedShown();
    showPressed(on);
    (on ? action_ : offAction_)(this);
}

void UIKitSimpleImageButton::letGo()
{
    // Cleared first, so that lifting the finger after it has left the button doesn't run the
    // release action again.
    pressed_ = false;
    if (type_ == kPush) showPressed(false);
    // A push button has just gone back to its normal picture, so it is tested by type. A toggle
    // runs the release action only if this touch has switched it on.
    if (type_ == kPush || isPressedShown()) releaseAction_(this);
}

bool UIKitSimpleImageButton::ccTouchBegan(Touch* touch)
{
    if (!holds(touch)) return false;
    if (type_ != kPush && type_ != kToggle) return true;
    pressed_ = true;
    if (type_ == kToggle) {
        ToggleButton();
    } else {
        showPressed(true);
        action_(this);
    }
    return true;
}

void UIKitSimpleImageButton::ccTouchMoved(Touch* touch)
{
    // A push button is released as soon as the finger leaves it, and moving back doesn't press it
    // again. A toggle waits until the finger is lifted.
    if (pressed_ && type_ != kToggle && !holds(touch)) letGo();
}

void UIKitSimpleImageButton::ccTouchEnded(Touch* touch)
{
    if (!holds(touch)) {
        pressed_ = false;
        showPressed(false);
    } else if (pressed_) {
        letGo();
    }
}

void UIKitSimpleImageButton::ccTouchCancelled(Touch*)
{
    if (!std::exchange(pressed_, false)) return;
    // A toggle is switched back, which also runs the action for that state. A push button just
    // shows its normal picture, without the release action.
    if (type_ == kToggle)
        ToggleButton();
    else
        showPressed(false);
}
