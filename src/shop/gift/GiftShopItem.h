#pragma once

#include "shop/cells/ShopItem.h"

// A card of the gift shop. Only the price and the number of the player's towns decide whether it can be
// given; its level is merely shown.
class GiftShopItem : public ShopItem {
public:
    void actionItem() override;  // asks, then has the server send the object

protected:
    void DoInitial() override;
    void DoInitItemBg() override;
    void DoInitItemIcon() override;
    void tapped() override;
    int badgeOf(int itemID) const override;
};

// Cash that the player buys in the store for the friend
class GiftShopCashItem : public GiftShopItem {
public:
    void actionItem() override;

protected:
    void DoInitial() override;
    void DoInitItemIcon() override;

private:
    void DoInAppPurchase();
};

// A decoration
class GiftShopCloverItem : public GiftShopItem {
protected:
    void DoInitial() override;
};

// A shed or factory
class GiftShopStructItem : public GiftShopItem {
protected:
    void DoInitial() override;
};
