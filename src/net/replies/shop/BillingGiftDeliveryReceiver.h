#pragma once

#include "net/replies/BaseReceiver.h"

// A bought gift was delivered.
class BillingGiftDeliveryReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
