#pragma once

#include "shop/cells/ShopItem.h"

// A card of the gift shop. An object can be given when the player can pay for it and owns enough towns. The
// object's level is shown, but it isn't required.
class GiftShopItem : public ShopItem {
public:
    void actionItem() override;  // asks for confirmation, then sends the gift request

protected:
    void DoInitial() override;
    void DoInitItemBg() override;
    void DoInitItemIcon() override;
    void tapped() override;
    int badgeOf(int itemID) const override;
};

// The card of a cash pack, which the player buys for a friend with real money
class GiftShopCashItem : public GiftShopItem {
public:
    void actionItem() override;

protected:
    void DoInitial() override;
    void DoInitItemIcon() override;

private:
    void DoInAppPurchase();
};

// The card of a decoration
class GiftShopCloverItem : public GiftShopItem {
protected:
    void DoInitial() override;
};

// The card of a shed or factory
class GiftShopStructItem : public GiftShopItem {
protected:
    void DoInitial() override;
};
