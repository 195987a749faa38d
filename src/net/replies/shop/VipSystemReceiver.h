#pragma once

#include "net/replies/shop/PurchaseReceiver.h"

// Random boxes of the VIP shop.
class VipSystemReceiver : public PurchaseReceiver {
public:
    using PurchaseReceiver::PurchaseReceiver;

private:
    void applySuccess() override;
};
