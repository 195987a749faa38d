#pragma once

#include "net/replies/BaseReceiver.h"

// A villager's cloth was bought.
class VillagerBuyClothReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
