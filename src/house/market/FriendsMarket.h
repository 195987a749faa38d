#pragma once

#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/Sheet.h"

// The stall of the friend who is being visited.
class FriendsMarket : public BottomSheet, public ITHAlertView {
public:
    void DoInitial();
    void MakeScrollView();
    void buyAlert(const std::string& messengerId, const std::string& name);  // the player bought from them
    void AlertreadyBuyItem(const std::string& message);                      // somebody was faster
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void closePanel() override;

    Weak<Node> listings_;
    std::string sellerId_, sellerName_;
};
