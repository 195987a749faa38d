#pragma once

#include "ui/screens/UnbuiltWindow.h"

class FriendsMarket : public UnbuiltWindow {
public:
    FriendsMarket() : UnbuiltWindow("A friend's market", &UIManager::closeFrnMarketView) { NOT_BUILT(); }
    void DoInitial() { NOT_BUILT(); }
    void MakeScrollView() { NOT_BUILT(); }
    void buyAlert(const std::string& /*item*/, const std::string& /*text*/) { NOT_BUILT(); }
    void AlertreadyBuyItem(const std::string& /*item*/) { NOT_BUILT(); }
};
