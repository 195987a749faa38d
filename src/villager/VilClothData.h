#pragma once

#include "data/Prelude.h"

// An outfit with its prices, its villager and what it changes.
class VilClothData : public Object {
public:
    std::string getClothId() const
    {
        NOT_BUILT();
        return {};
    }
    std::string getVilId() const
    {
        NOT_BUILT();
        return {};
    }
};
