#pragma once

#include "ui/kit/Kit.h"

struct Tab {
    std::string normal, chosen;  // pictures
    Spot at;
    int tag;
    Point anchor = Anchor::kTopLeft;
};

// Its pictures are "NAME@2x.png" and, while it is chosen, "NAME_On@2x.png".
Tab namedTab(const std::string& name, Spot at, int tag, Point anchor = Anchor::kTopLeft);

// One tab. Its mark for news rises with it while it is chosen.
class ShopTabButton : public ToggleItem {
public:
    void setIcon();  // only the first call counts
    void showIconWithButtonEnabled(bool chosen);

protected:
    struct Mark {
        const char* picture;
        float x, downChosen, down;  // from the tab's top left corner
    };
    virtual Mark mark() const { return {"shop_tabLabel_New@2x.png", 4, 4, 14}; }

private:
    Weak<Node> icon_;
};

class MyHouseTabButton : public ShopTabButton {
    Mark mark() const override { return {"Shop_Tab_New.png", 0, 0, 5}; }
};

// Buttons of which one is chosen: it looks so and stands before the others.
//
//     tabs_ = addTabs(panel(), this, kTabs, &MyHouseView::openTab, HouseTab::kStorage);
class TabBar : public Menu {
public:
    using Menu::init;
    using MakeButton = Ref<ShopTabButton> (*)(std::vector<Ref<MenuItem>> pictures, ItemCall call);
    // The call gets the tab, and only when another one was chosen by hand.
    bool init(Node* parent, std::span<const Tab> tabs, int chosen, ItemCall call, MakeButton makeButton);
    int getChosen() const { return chosen_; }
    void choose(int tag);  // calls nothing
    ShopTabButton* getTab(int tag) const { return getChild<ShopTabButton>(tag); }
    void setCallsAgain(bool again) { callsAgain_ = again; }  // also for the tab that is chosen already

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
