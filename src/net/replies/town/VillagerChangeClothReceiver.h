/*
 * Takes over villagers and buffs only from a successful reply.
 */
#pragma once

#include "net/replies/BaseReceiver.h"

// A villager changed clothes.
class VillagerChangeClothReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
