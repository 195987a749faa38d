#pragma once

#include "data/Prelude.h"

// A train with its times, loads and reward.
class TrainInfo : public Dictionary {
public:
    int64_t getStartTime() const
    {
        NOT_BUILT();
        return {};
    }
    int64_t getEndTime() const
    {
        NOT_BUILT();
        return {};
    }
};
