#include "ui/kit/TabBar.h"

bool TabBar::init(Node* parent, std::span<const Tab> tabs, int chosen, ItemCall call)
{
    if (!Menu::init()) return false;
    call_ = std::move(call);
    for (auto& tab : tabs) {
        auto item = make<ToggleItem>(
            std::vector<Ref<MenuItem>>{makeButton(tab.normal, {}), makeButton(tab.chosen, {})},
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
        as<ToggleItem>(child)->setSelectedIndex(on ? 1 : 0);
        child->setZOrder(on ? 1 : 0);
    }
}

void TabBar::pressed(Node* tab)
{
    bool another = tab->getTag() != chosen_;
    choose(tab->getTag());
    if (another) call_(tab);
}
