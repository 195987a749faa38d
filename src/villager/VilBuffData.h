#pragma once

#include "data/Prelude.h"

// What one outfit changes: a kind and two values.
class VilBuffData : public Object {
public:
    int getBuffType() const
    {
        NOT_BUILT();
        return {};
    }
    std::string getDesc() const
    {
        NOT_BUILT();
        return {};
    }
};
