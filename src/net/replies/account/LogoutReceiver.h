#pragma once

#include "net/replies/BaseReceiver.h"

// The player logged out.
class LogoutReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
