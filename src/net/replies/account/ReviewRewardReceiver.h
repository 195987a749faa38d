#pragma once

#include "net/replies/BaseReceiver.h"

// The reward for a store review.
class ReviewRewardReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
