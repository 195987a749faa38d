#pragma once

#include "hud/bars/TipSlot.h"
#include "hud/visit/FriendSidePanels.h"

// Shows how many farm stays the player has left today, and how many coupons for further stays.
class FriendFarmStayPanel : public FriendSidePanel {
public:
    FriendFarmStayPanel();
    void setBadge(int stays);
    void setCouponBadge(int coupons);
    void hideMenu() override;
    bool doCloseInfoView() override { return tooltip_.close({28, 0}, 0.5f, 0.4f); }

private:
    void onSelected();
    void fillFarmStayPanelInfoView(Node* tooltip);
    void ShowCouponShop();
    void ShowCouponAdd();

    Node* button_ = nullptr;
    Weak<Node> stayBadge_, couponBadge_;
    int stays_ = 0;
    TipSlot tooltip_;
};
