#pragma once

#include "net/BaseReceiver.h"

// Messages with and without rewards.
class MessageCenterReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
