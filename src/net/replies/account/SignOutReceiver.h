#pragma once

#include "net/replies/BaseReceiver.h"

// The account was given up.
class SignOutReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
