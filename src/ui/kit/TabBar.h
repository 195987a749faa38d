#pragma once

#include "ui/kit/Kit.h"

struct Tab {
    std::string normal, chosen;  // file names of the two pictures
    Spot at;
    int tag;
    Point anchor = Anchor::kTopLeft;
};

// A tab with the pictures "NAME@2x.png" and, for the chosen tab, "NAME_On@2x.png".
Tab namedTab(const std::string& name, Spot at, int tag, Point anchor = Anchor::kTopLeft);

// One tab. It can have a badge for news, which moves up while the tab is chosen.
class ShopTabButton : public ToggleItem {
public:
    void setIcon();  // adds the badge; further calls do nothing
    void showIconWithButtonEnabled(bool chosen);

protected:
    struct Mark {
        const char* picture;
        float x, downChosen, down;  // distances from the tab's top left corner to the badge
    };
    virtual Mark mark() const { return {"shop_tabLabel_New@2x.png", 4, 4, 14}; }

private:
    Weak<Node> icon_;
};

class MyHouseTabButton : public ShopTabButton {
    Mark mark() const override { return {"Shop_Tab_New.png", 0, 0, 5}; }
};

// Tabs of which one is chosen. The chosen tab has its own picture and is in front of the others.
//
//     tabs_ = addTabs(panel(), this, kTabs, &MyHouseView::openTab, HouseTab::kStorage);
class TabBar : public Menu {
public:
    using Menu::init;
    using MakeButton = Ref<ShopTabButton> (*)(std::vector<Ref<MenuItem>> pictures, ItemCall call);
    // `call` gets the tab that the player chose. It isn't called for the tab that is chosen already.
    bool init(Node* parent, std::span<const Tab> tabs, int chosen, ItemCall call, MakeButton makeButton);
    int getChosen() const { return chosen_; }
    void choose(int tag);  // doesn't call the callback
    ShopTabButton* getTab(int tag) const { return getChild<ShopTabButton>(tag); }
    void setCallsAgain(bool again) { callsAgain_ = again; }  // also calls back for a tap on the chosen tab

private:
    void pressed(Node* tab);

    ItemCall call_;
    int chosen_ = kNoTag;
    bool callsAgain_ = false;
};

template <class TabButton = ShopTabButton, class W, class Tabs = std::initializer_list<Tab>>
TabBar* addTabs(Node* parent, W* window, const Tabs& tabs, std::type_identity_t<Handler<W>> call, int chosen,
                int z = 0)
{
    TabBar::MakeButton makeButton = [](std::vector<Ref<MenuItem>> pictures, ItemCall pressed) {
        return Ref<ShopTabButton>(make<TabButton>(std::move(pictures), std::move(pressed)));
    };
    auto bar =
        make<TabBar>(parent, std::span<const Tab>(tabs), chosen, withSound(call.of(window)), makeButton);
    parent->addChild(bar, z);
    return bar;
}
