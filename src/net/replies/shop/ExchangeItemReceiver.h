#pragma once

#include "net/replies/BaseReceiver.h"

// Something was exchanged for cash.
class ExchangeItemReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
