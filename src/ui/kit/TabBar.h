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
    struct Mark {
        const char* picture;
        float x, downChosen, down;  // from the tab's top left corner
    };
    void setIcon(const Mark& mark = {"shop_tabLabel_New@2x.png", 4, 4, 14});  // only the first call counts
    void showIconWithButtonEnabled(bool chosen);

private:
    Mark mark_{};
    Weak<Node> icon_;
};

// Buttons of which one is chosen: it looks so and stands before the others.
//
//     tabs_ = addTabs(panel(), this, kTabs, &MyHouseView::openTab, HouseTab::kStorage);
class TabBar : public Menu {
public:
    using Menu::init;
    // The call gets the tab, and only when another one was chosen by hand.
    bool init(Node* parent, std::span<const Tab> tabs, int chosen, ItemCall call);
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

template <class W, class Tabs = std::initializer_list<Tab>>
TabBar* addTabs(Node* parent, W* window, const Tabs& tabs, std::type_identity_t<Handler<W>> call, int chosen,
                int z = 0)
{
    auto bar = make<TabBar>(parent, std::span<const Tab>(tabs), chosen, withSound(call.of(window)));
    parent->addChild(bar, z);
    return bar;
}
