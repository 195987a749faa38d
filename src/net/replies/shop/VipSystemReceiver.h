#pragma once

#include "net/replies/BaseReceiver.h"

// Random boxes of the VIP shop.
class VipSystemReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
