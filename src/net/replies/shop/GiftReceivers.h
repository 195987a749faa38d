#pragma once

#include "net/replies/ActReceiver.h"

// Gifts to friends and their history.
class GiftItemReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
    bool handleFailure() override;
};

// Gifts of cash that were sent and received.
class CashGiftListReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// A bought gift was delivered.
class BillingGiftDeliveryReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
