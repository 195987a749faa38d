#pragma once

#include "net/replies/ActReceiver.h"

// The villagers were switched on.
class VillagerOnOffReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};

// An outfit was bought.
class VillagerBuyClothReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};

// A villager changed clothes.
class VillagerChangeClothReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};

// An outfit was sold.
class VillagerSellClothReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};
