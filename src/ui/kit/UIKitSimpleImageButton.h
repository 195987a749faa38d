#pragma once

#include "engine/input/Menu.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

#include "data/Prelude.h"

using BTN_TYPE = int;

// A button of a list's cell. It acts as soon as the finger lands, and again when the press ends. Menus and
// lists hear a touch before it does.
class UIKitSimpleImageButton : public Layer {
public:
    enum : BTN_TYPE { kPush, kToggle };  // acts once a press, or is switched on and off

    // Pictures by their names among the game's files. Without one for "pressed" it is a grey copy.
    virtual bool initWithImage(const std::string& normal, ItemCall action);
    virtual bool initWithImage(const std::string& normal, const std::string& pressed, ItemCall action);
    virtual bool initWithImage(const std::string& normal, const std::string& pressed, ItemCall action,
                               ItemCall offAction, BTN_TYPE type);
    virtual void touchDownAction(ItemCall action) { downAction_ = std::move(action); }
    virtual void touchMoveAction(ItemCall action) { moveAction_ = std::move(action); }
    virtual void touchOutAction(ItemCall action) { releaseAction_ = std::move(action); }
    void setTouchPriority(int priority) { priority_ = priority; }  // before it is shown
    void ToggleButton();
    bool isOn() const { return type_ == kToggle && isPressedShown(); }

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;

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
    ItemCall downAction_, moveAction_;  // kept for the owner; the button doesn't call them
};

class UIKitImageButton : public UIKitSimpleImageButton {};
