#pragma once

#include "net/replies/BaseReceiver.h"

// The push switch is known to the server.
class GCMRegisterReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
