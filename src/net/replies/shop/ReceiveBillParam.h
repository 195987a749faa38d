#pragma once

#include "net/replies/BaseReceiver.h"

// The key that purchases need.
class ReceiveBillParam : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
