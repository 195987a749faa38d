#pragma once

#include "net/replies/BaseReceiver.h"

// The house has another theme.
class MyhouseSkinChangeReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
