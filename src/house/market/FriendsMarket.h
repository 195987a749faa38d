#pragma once

#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/Sheet.h"

// The market stall of the friend whose town is shown.
class FriendsMarket : public BottomSheet, public ITHAlertView {
public:
    void DoInitial();
    void MakeScrollView();
    // After a purchase, offers to message the seller
    void buyAlert(const std::string& messengerId, const std::string& name);
    void AlertreadyBuyItem(const std::string& message);  // another player bought the listing first
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void closePanel() override;

    Weak<Node> listings_;
    std::string sellerId_, sellerName_;
};
