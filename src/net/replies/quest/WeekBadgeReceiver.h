#pragma once

#include "net/replies/BaseReceiver.h"

// The mark of a weekly mission was stored.
class WeekBadgeReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
