/*
 * Declares a receiver that replaces only the handling of the result.
 */
#pragma once

#include "net/replies/BaseReceiver.h"

// The daily gift.
class DailyEventReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
