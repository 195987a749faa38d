#pragma once

#include "net/replies/ActReceiver.h"

// The player has exchanged cash for another currency or an item.
class ExchangeItemReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// Free rewards of the offer wall.
class FreeSeedReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// The key that purchases need.
class ReceiveBillParam : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
    void dropped() override;
};
