#pragma once

#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

namespace engine {

class MenuItem;
using ItemCall = Call<Node*>;  // gets the tapped item; code may also pass another node with the item's tag

// A layer of items that can be pressed. Its touch priority is kUsualPriority. It claims and swallows a touch
// only if an enabled, visible item lies under the finger. The item follows the finger and is activated when
// the finger is lifted over it. Meanwhile other fingers can't press the menu's items, nor what lies behind
// them. The menu's default position is (0, 0).
class Menu : public Layer {
public:
    static constexpr int kUsualPriority = -128;

    Menu();
    bool init() override;
    bool init(std::vector<Ref<MenuItem>> items);
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }
    void setTouchPriority(int priority);

    void setOpacity(int opacity) override;  // passes the opacity on to the items and their pictures
    void setColor(Color color) override;
    void registerWithTouchDispatcher() override;
    void onExit() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

    // Callbacks that a game may set for all menus; empty by default. If `began` returns false, the menu
    // doesn't claim the touch. If `ended` returns false, the item is unselected but not activated; `ended`
    // may also change the item.
    struct Hooks {
        std::function<bool(Menu*, MenuItem*)> began;
        std::function<bool(Menu*, MenuItem*)> ended;
    };
    static Hooks& hooks();

private:
    Ref<MenuItem> itemAt(Touch* touch) const;
    void press(Ref<MenuItem> item);
    void forgetFinger();
    bool enabled_ = true;
    int priority_ = kUsualPriority;
    Weak<Touch> finger_;  // the touch that the items follow; the menu claims others without effect
    Weak<MenuItem> pressed_;
};

// Something in a menu that can be tapped. Subclasses show it.
class MenuItem : public Node {
public:
    MenuItem();
    using Node::init;
    bool init(ItemCall call);
    void setCall(ItemCall call) { call_ = std::move(call); }
    bool isEnabled() const { return enabled_; }
    virtual void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isSelected() const { return selected_; }  // whether the item shows its pressed picture
    virtual void selected() { selected_ = true; }
    virtual void unselected() { selected_ = false; }
    // As if the player tapped the item; does nothing while it is disabled.
    virtual void activate();
    virtual bool hit(Point inItem) const;  // whether a point lies in the item's content box

private:
    ItemCall call_;
    bool enabled_ = true, selected_ = false;
};

// An item with a normal, a pressed and optionally a disabled picture. It is as large as its normal picture.
// The pressed picture may be null or the same as the normal one.
class ImageItem : public MenuItem {
public:
    using MenuItem::init;
    bool init(Ref<Node> normal, Ref<Node> pressed, ItemCall call = {});
    bool init(Ref<Node> normal, Ref<Node> pressed, Ref<Node> disabled, ItemCall call = {});
    // With the names of the picture files.
    bool init(const std::string& normal, const std::string& pressed, ItemCall call = {});
    bool init(const std::string& normal, const std::string& pressed, const std::string& disabled,
              ItemCall call = {});
    Node* getNormalImage() const { return pictures_[Normal].get(); }
    Node* getSelectedImage() const { return pictures_[Pressed].get(); }
    Node* getDisabledImage() const { return pictures_[Disabled].get(); }
    void setNormalImage(Ref<Node> picture) { setPicture(Normal, std::move(picture)); }
    void setSelectedImage(Ref<Node> picture) { setPicture(Pressed, std::move(picture)); }
    void setDisabledImage(Ref<Node> picture) { setPicture(Disabled, std::move(picture)); }

    void setEnabled(bool enabled) override;
    void selected() override;
    void unselected() override;
    void setOpacity(int opacity) override;  // applies to its pictures, not to other children
    void setColor(Color color) override;
    std::string describe() const override;

private:
    enum Look { Normal, Pressed, Disabled, LookCount };
    bool holds(const Node* picture) const;
    void setPicture(Look look, Ref<Node> picture);
    void showCurrentPicture();
    Ref<Node> pictures_[LookCount];
};

// Shows one of several sub-items. A tap first moves on to the next sub-item, then calls the callback.
class ToggleItem : public MenuItem {
public:
    using MenuItem::init;
    bool init(std::vector<Ref<MenuItem>> subItems, ItemCall call = {});
    int getSelectedIndex() const { return index_; }
    void setSelectedIndex(int index);  // doesn't call the callback
    MenuItem* selectedItem() const;
    int getSubItemCount() const { return static_cast<int>(subItems_.size()); }
    void setEnabled(bool enabled) override;
    void selected() override;
    void unselected() override;
    void activate() override;
    void setOpacity(int opacity) override;
    void setColor(Color color) override;

private:
    std::vector<Ref<MenuItem>> subItems_;
    int index_ = -1;
};

// A thumb on a track. Every call of setValue clamps the value and reports it to the callback, even if the
// value hasn't changed.
class Slider : public Layer {
public:
    using Layer::init;
    bool init(const std::string& track, const std::string& fill, const std::string& thumb,
              const std::string& pressedThumb = {});
    void setMinimumValue(float value);
    void setMaximumValue(float value);
    float getValue() const { return value_; }
    void setValue(float value);
    void setCall(ItemCall call) { call_ = std::move(call); }
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }
    // A callback that a game may set for all sliders; false refuses the touch.
    static std::function<bool(Slider*)>& mayMove();

    void registerWithTouchDispatcher() override;
    void onExit() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

private:
    void setRange(float minimum, float maximum);
    float clamped(float value) const;
    void follow(Touch* touch);
    void showPressed(bool pressed);
    void layOut();
    ItemCall call_;
    Ref<ProgressBar> fill_;
    Ref<Sprite> thumb_, pressedThumb_;
    float minimum_ = 0, maximum_ = 1, value_ = 0, valueBefore_ = 0;  // before the present touch
    bool enabled_ = true;
};

}  // namespace engine
