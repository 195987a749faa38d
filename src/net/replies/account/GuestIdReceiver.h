#pragma once

#include "net/replies/BaseReceiver.h"

// The key of a guest account.
class GuestIdReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
