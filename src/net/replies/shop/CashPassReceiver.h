#pragma once

#include "net/replies/BaseReceiver.h"

// A quest task was passed for cash.
class CashPassReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
