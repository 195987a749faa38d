#pragma once

#include "net/replies/BaseReceiver.h"

// A trade with the trade shop.
class TradeShopReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
