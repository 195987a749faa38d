#pragma once

#include "net/replies/BaseReceiver.h"

// Gifts of cash that were sent and received.
class CashGiftListReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
