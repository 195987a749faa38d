#pragma once

#include "ui/screens/UnbuiltWindow.h"

class InventoryView : public UnbuiltWindow {
public:
    InventoryView() : UnbuiltWindow("Inventory", &UIManager::closeMarketView) { NOT_BUILT(); }
    void doInitial(INENTORY_TAB tab) { tab_ = tab; }
    INENTORY_TAB getinventType() const { return tab_; }
    void updateView() { NOT_BUILT(); }
    void AlertreadyBuyItem(const std::string& /*item*/) { NOT_BUILT(); }
    void Market(Node* /*tab*/) { NOT_BUILT(); }
    void MakeTab() { NOT_BUILT(); }
    int getTableViewPostionX() const
    {
        NOT_BUILT();
        return {};
    }
    Node* getTableViewController() const
    {
        NOT_BUILT();
        return {};
    }
    void unSelectInventoryItem() { NOT_BUILT(); }
    void showArrow() { NOT_BUILT(); }
    void hideArrow() { NOT_BUILT(); }

private:
    INENTORY_TAB tab_ = 0;
};
