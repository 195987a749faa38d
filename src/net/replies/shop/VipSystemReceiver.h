#pragma once

#include "net/replies/ActReceiver.h"

// Random boxes of the VIP shop.
class VipSystemReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};
