#pragma once

#include "net/replies/ActReceiver.h"

// A trade with the trade shop.
class TradeShopReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};
