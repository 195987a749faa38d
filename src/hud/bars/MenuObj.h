#pragma once

#include "ui/kit/Kit.h"

// The pressed look of a button: darker and a little smaller.
Ref<Sprite> sunkPicture(const std::string& name);

// A block of the HUD: buttons and pictures that slide in and out of view together. The MenuObj itself isn't
// in the scene: its owner keeps it and adds `getMenu()` to a layer.
class MenuObj : public Node {
public:
    static constexpr int kButtonsTag = 1, kSlideTag = 1999;
    static constexpr float kSlideSeconds = 0.25f;

    Node* getMenu() const { return block_.get(); }
    virtual void showMenu() {}
    virtual void hideMenu() {}
    virtual void enable() { setButtonsEnabled(true); }
    virtual void disable() { setButtonsEnabled(false); }
    // Closes the block's tooltips and balloons. Returns false when none was open.
    virtual bool doCloseInfoView() { return false; }

    // Creates a button. With the name "gnv_btnShop" it shows "gnv_btnShop_D@2x.png" and, when pressed,
    // "gnv_btnShop_P@2x.png". With a whole file name it shows that picture in both states. Null when a
    // picture is missing.
    static Ref<ImageItem> getMenuItem(const std::string& name, ItemCall call = {});
    static Ref<ImageItem> getMenuItem(const std::string& normal, const std::string& pressed, ItemCall call);
    // A button that looks disabled in every state. Only the picture `grey` is used, without its colours.
    static Ref<ImageItem> getMenuItem(const std::string& normal, const std::string& pressed,
                                      const std::string& grey, ItemCall call);
    // A button with one picture, which is drawn darker and smaller when the button is pressed (or disabled).
    static Ref<ImageItem> getMenuitemWithGray(const std::string& name, ItemCall call);
    static Ref<ImageItem> getMenuItemWithGrayDisable(const std::string& name, ItemCall call);

protected:
    // `start` is where the block waits until it is shown. A screen narrower than `leastWidth` shows the block
    // smaller.
    explicit MenuObj(Point start = {}, float leastWidth = 0);
    static constexpr Point kAboveScreen{0, 140}, kBelowScreen{0, -140};
    static constexpr float kFullWidth = 960;  // the width of a full row of buttons or plates

    // When a button accepts a tap. A tap that isn't accepted makes no sound. While a block slides out, its
    // buttons accept none, because the next mode must not open their windows.
    enum class When { Always, Idle, Loaded, IdleAndLoaded };
    bool isIdle() const { return idle_; }  // no slide is under way
    static bool isLoading();

    // --- Buttons. Their positions are relative to the screen: `fromTop`, `fromBottomRight` and so on. Null
    // when a picture is missing.
    Menu* buttons() const { return buttons_.get(); }
    Size screen() const { return buttons_->getContentSize(); }
    template <class W>
    ImageItem* add(W* block, const Button<W>& button, When when = When::Always, Menu* menu = nullptr)
    {
        auto item = getMenuItem(button.name, guarded(button.call.of(block), when, button.sound));
        put(item, button.at, button.anchor, button.tag, menu);
        return item;
    }
    // The toggle's index is 0 while it shows `on`, and 1 while it shows `off`.
    template <class W>
    ToggleItem* addSwitch(W* block, const Toggle<W>& toggle, When when = When::Always)
    {
        auto item = makeSwitch(toggle.on, toggle.off, toggle.isOn,
                               guarded(toggle.call.of(block), when, toggle.sound));
        put(item, toggle.at, toggle.anchor, toggle.tag, nullptr);
        return item;
    }
    // Reloads the pictures of buttons that an update may replace.
    static void readAfresh(std::initializer_list<const char*> buttons);
    void setButtonsEnabled(bool enabled);
    // Where a point of the block is on the layer while the block is shown.
    Point onLayer(Point inBlock) const { return inBlock * block_->getScale(); }

    // --- Slides. A new slide replaces the one that is under way.
    void moveMenu(float position, bool vertical);
    void showBottomMenu() { moveMenu(0, true); }
    void hideBottomMenu() { slideOut(-160, true); }
    void showTopMenu() { moveMenu(0, true); }
    void hideTopMenu() { slideOut(140, true); }
    void showLeftMenu() { moveMenu(140, false); }
    void hideLeftMenu() { slideOut(-140, false); }
    void showLeftDownMenu() { moveMenu(240, false); }
    void hideLeftDownMenu() { slideOut(-240, false); }
    void showRightMenu() { moveMenu(-120, false); }
    void hideRightMenu() { slideOut(120, false); }
    virtual void actionDone() { idle_ = true; }

private:
    static Ref<ToggleItem> makeSwitch(const std::string& on, const std::string& off, bool isOn,
                                      ItemCall call);
    void slideOut(float position, bool vertical);
    ItemCall guarded(ItemCall call, When when, const char* sound);
    void put(Ref<MenuItem> item, Spot at, Point anchor, int tag, Menu* menu);

    Ref<Node> block_;
    Ref<Menu> buttons_;
    bool idle_ = true, leaving_ = false;
};
