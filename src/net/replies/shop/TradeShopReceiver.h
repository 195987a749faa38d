#pragma once

#include "net/replies/shop/PurchaseReceiver.h"

// A trade with the trade shop.
class TradeShopReceiver : public PurchaseReceiver {
public:
    using PurchaseReceiver::PurchaseReceiver;

private:
    void applySuccess() override;
};
