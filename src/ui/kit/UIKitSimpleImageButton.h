#pragma once

#include "engine/input/Menu.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

#include "data/Prelude.h"

using BTN_TYPE = int;

// A button in a cell of a list. Its action runs as soon as the finger lands. Another action (touchOutAction)
// runs when the finger is lifted or leaves the button. Menus and lists get a touch before this button.
class UIKitSimpleImageButton : public Layer {
public:
    // `kPush` runs its action once per touch; `kToggle` is switched on or off by each touch.
    enum : BTN_TYPE { kPush, kToggle };

    // Takes names of picture files. If there is none for the pressed state, a grey copy is shown.
    virtual bool initWithImage(const std::string& normal, ItemCall action);
    virtual bool initWithImage(const std::string& normal, const std::string& pressed, ItemCall action);
    virtual bool initWithImage(const std::string& normal, const std::string& pressed, ItemCall action,
                               ItemCall offAction, BTN_TYPE type);
    virtual void touchDownAction(ItemCall action) { downAction_ = std::move(action); }
    virtual void touchMoveAction(ItemCall action) { moveAction_ = std::move(action); }
    virtual void touchOutAction(ItemCall action) { releaseAction_ = std::move(action); }
    // Call it before the button is added to the scene.
    void setTouchPriority(int priority) { priority_ = priority; }
    void ToggleButton();
    bool isOn() const { return type_ == kToggle && isPressedShown(); }

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

private:
    bool build(Ref<Sprite> normal, Ref<Sprite> pressed);
    bool holds(Touch* touch) const;
    bool isPressedShown() const { return pressedPicture_->isVisible(); }
    void showPressed(bool pressed);
    void letGo();

    Ref<Sprite> normalPicture_, pressedPicture_;
    BTN_TYPE type_ = 0;
    int priority_ = -10;
    bool pressed_ = false;
    ItemCall action_, offAction_, releaseAction_;
    ItemCall downAction_, moveAction_;  // stored for the button's owner; the button doesn't call them
};

class UIKitImageButton : public UIKitSimpleImageButton {};
