#pragma once

#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

namespace engine {

class MenuItem;
using ItemCall = Call<Node*>;  // gets the item, or any node with its tag when code calls it

// Items that can be pressed. Listens at kUsualPriority and swallows, but only when an enabled, visible item
// lies under the finger; the item follows the finger and acts on release inside. At (0, 0) by default.
class Menu : public Layer {
public:
    static constexpr int kUsualPriority = -128;

    Menu();
    bool init() override;
    bool init(std::vector<Ref<MenuItem>> items);
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }
    void setTouchPriority(int priority);

    void setOpacity(int opacity) override;  // passed on to the items and their pictures
    void setColor(Color color) override;
    void registerWithTouchDispatcher() override;
    void onExit() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

    // What a game may put around every menu; empty by default. `began`: false makes the menu claim nothing.
    // `ended`: false leaves the item unselected without its call; may change the item first.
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
    Weak<Touch> finger_;  // the one that it follows; others are refused meanwhile
    Weak<MenuItem> pressed_;
};

class MenuItem : public Node {
public:
    MenuItem();
    using Node::init;
    bool init(ItemCall call);
    void setCall(ItemCall call) { call_ = std::move(call); }
    bool isEnabled() const { return enabled_; }
    virtual void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isSelected() const { return selected_; }  // the pressed look
    virtual void selected() { selected_ = true; }
    virtual void unselected() { selected_ = false; }
    virtual void activate();               // as if tapped; nothing while disabled
    virtual bool hit(Point inItem) const;  // the content box

private:
    ItemCall call_;
    bool enabled_ = true, selected_ = false;
};

// An item of two or three pictures. Its size is that of the normal one. Pressed may be null or the same
// picture.
class ImageItem : public MenuItem {
public:
    using MenuItem::init;
    bool init(Ref<Node> normal, Ref<Node> pressed, ItemCall call = {});
    bool init(Ref<Node> normal, Ref<Node> pressed, Ref<Node> disabled, ItemCall call = {});
    bool init(const std::string& normal, const std::string& pressed, ItemCall call = {});  // file names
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
    void setOpacity(int opacity) override;  // its pictures', not its other children's
    void setColor(Color color) override;
    std::string describe() const override;

private:
    enum Look { Normal, Pressed, Disabled, LookCount };
    bool holds(const Node* picture) const;
    void setPicture(Look look, Ref<Node> picture);
    void showCurrentPicture();
    Ref<Node> pictures_[LookCount];
};

// Moves on to its next sub-item at each tap, before its call.
class ToggleItem : public MenuItem {
public:
    using MenuItem::init;
    bool init(std::vector<Ref<MenuItem>> subItems, ItemCall call = {});
    int getSelectedIndex() const { return index_; }
    void setSelectedIndex(int index);  // calls nothing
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

// A thumb on a track. Every value set is clamped and reported, also from code and when nothing changed.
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
    static std::function<bool(Slider*)>& mayMove();  // a game's hook: false refuses the touch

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
    float minimum_ = 0, maximum_ = 1, value_ = 0;
    bool enabled_ = true;
};

}  // namespace engine
