#pragma once

#include "ui/kit/Kit.h"

Ref<Sprite> sunkPicture(const std::string& name);  // darker and a little smaller: pressed

// A block of the HUD: buttons and pictures that slide in and out of view together. The object itself stays
// out of the scene; its owner keeps it and adds `getMenu()` to a layer.
class MenuObj : public Node {
public:
    static constexpr int kButtonsTag = 1, kSlideTag = 1999;
    static constexpr float kSlideSeconds = 0.25f;

    Node* getMenu() const { return block_.get(); }
    virtual void showMenu() {}
    virtual void hideMenu() {}
    virtual void enable() { setButtonsEnabled(true); }
    virtual void disable() { setButtonsEnabled(false); }
    virtual void doCloseInfoView() {}  // its tooltips and balloons

    // "gnv_btnShop" shows "gnv_btnShop_D@2x.png" and, pressed, "gnv_btnShop_P@2x.png"; a whole file name is
    // the picture of both states. Null when a picture is missing.
    static Ref<ImageItem> getMenuItem(const std::string& name, ItemCall call = {});
    static Ref<ImageItem> getMenuItem(const std::string& normal, const std::string& pressed, ItemCall call);
    // Grey in every state, from the last picture alone.
    static Ref<ImageItem> getMenuItem(const std::string& normal, const std::string& pressed,
                                      const std::string& grey, ItemCall call);
    // From one picture, which darkens and sinks when it is pressed (or disabled).
    static Ref<ImageItem> getMenuitemWithGray(const std::string& name, ItemCall call);
    static Ref<ImageItem> getMenuItemWithGrayDisable(const std::string& name, ItemCall call);

protected:
    // Where the block waits until it is shown. A screen narrower than `leastWidth` shows the block smaller.
    explicit MenuObj(Point start = {}, float leastWidth = 0);
    static constexpr Point kAboveScreen{0, 140}, kBelowScreen{0, -140};
    static constexpr float kFullWidth = 960;  // what a full row of buttons or plates needs

    // When a tap counts. One that doesn't is silent too. None counts on a block that slides out: it is making
    // room for a mode in which its windows must not open.
    enum class When { Always, Idle, Loaded, IdleAndLoaded };
    bool isIdle() const { return idle_; }  // no slide is under way
    static bool isLoading();

    // --- Buttons. Their spots count on the screen: `fromTop`, `fromBottomRight` and so on. Null when a
    // picture is missing.
    Menu* buttons() const { return buttons_.get(); }
    Size screen() const { return buttons_->getContentSize(); }
    template <class W>
    ImageItem* add(W* block, const Button<W>& button, When when = When::Always, Menu* menu = nullptr)
    {
        auto item = getMenuItem(button.name, guarded(button.call.of(block), when, button.sound));
        put(item, button.at, button.anchor, button.tag, menu);
        return item;
    }
    // `on` is its index 0, `off` its index 1.
    template <class W>
    ToggleItem* addSwitch(W* block, const Toggle<W>& toggle, When when = When::Always)
    {
        auto item = makeSwitch(toggle.on, toggle.off, toggle.isOn,
                               guarded(toggle.call.of(block), when, toggle.sound));
        put(item, toggle.at, toggle.anchor, toggle.tag, nullptr);
        return item;
    }
    static void readAfresh(std::initializer_list<const char*> buttons);  // those that an update may replace
    void setButtonsEnabled(bool enabled);
    Point onLayer(Point inBlock) const { return inBlock * block_->getScale(); }  // while it is shown

    // --- Slides. A new one takes the place of the one under way.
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
