#pragma once

#include "net/replies/BaseReceiver.h"

// Gifts to friends and their history.
class GiftItemReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
