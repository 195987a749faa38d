#pragma once

#include "net/replies/BaseReceiver.h"

// The villagers were switched on.
class VillagerOnOffReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
