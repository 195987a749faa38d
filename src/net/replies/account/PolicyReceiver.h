#pragma once

#include "net/replies/BaseReceiver.h"

// The terms to agree to.
class PolicyReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
