/*
 * Builds a row of tabs and keeps one of them chosen. A tap reaches `pressed`, which has `choose`
 * update the picture, badge and depth of the tabs and then calls the owner's callback. `choose`
 * can also be called directly and leaves the callback out.
 */
#include "ui/kit/TabBar.h"

Tab namedTab(const std::string& name, Spot at, int tag, Point anchor)
{
    return {formatText("%s@2x.png", name), formatText("%s_On@2x.png", name), at, tag, anchor};
}

void ShopTabButton::setIcon()
{
    if (icon_) return;
    icon_ = place(this, mark().picture, {0, 0}, Anchor::kTopLeft, 3);
    showIconWithButtonEnabled(getSelectedIndex() == 1);
}

void ShopTabButton::showIconWithButtonEnabled(bool chosen)
{
    // With the default mark, the badge is 4 units below the tab's top edge while the tab is chosen
    // and 14 otherwise.
    if (icon_) icon_->setPosition(fromTop(mark().x, chosen ? mark().downChosen : mark().down).on(this));
}

bool TabBar::init(Node* parent, std::span<const Tab> tabs, int chosen, ItemCall call, MakeButton makeTab)
{
    if (!Menu::init()) return false;
    call_ = std::move(call);
    for (auto& tab : tabs) {
        // The order of the pictures matters: `choose` selects index 0 for the normal one and index
        // 1 for the chosen one.
        auto item = makeTab({makeButton(tab.normal, {}), makeButton(tab.chosen, {})},
                            ItemCall(this, &TabBar::pressed));
        item->setAnchorPoint(tab.anchor);
        item->setPosition(tab.at.on(parent));
        addChild(item, 0, tab.tag);
    }
    choose(chosen);
    return true;
}

void TabBar::choose(int tag)
{
    chosen_ = tag;
    for (auto& child : getChildren()) {
        bool on = child->getTag() == tag;
        // The children of the bar must be ShopTabButtons, so nothing else may be added to it.
        auto* tab = as<ShopTabButton>(child);
        tab->setSelectedIndex(on ? 1 : 0);
        tab->showIconWithButtonEnabled(on);
        child->setZOrder(on ? 1 : 0);
    }
}

void TabBar::pressed(Node* tab)
{
    // Compared first, because `choose` overwrites `chosen_`. The callback runs last and finds the
    // new tab in `getChosen`.
    bool another = tab->getTag() != chosen_;
    choose(tab->getTag());
    if (another || callsAgain_) call_(tab);
}
