#pragma once

#include "shop/cells/ShopItem.h"

// A card of the cash page: cash for real money, gold or hearts for cash, a ticket, a coupon or the free
// offer. A tap asks for confirmation and sends the purchase. The reply brings the new balance.
class ShopCashGoldItem : public ShopItem {
public:
    void actionItem() override;

protected:
    void DoInitial() override;
    void DoInitItemIcon() override;

private:
    void setStarterItem();
    void addExchangeLines();
    void addCouponLines();
    void addRewardButton();
    void showDetailRandomBox(Node* button);
    void buy();
};
