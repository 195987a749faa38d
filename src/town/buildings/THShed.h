#pragma once

#include "town/buildings/ProductionBuilding.h"

// An animal shed, which turns food into a product. Friends can't stay here.
class THShed : public ProductionBuilding {
public:
    using ProductionBuilding::ProductionBuilding;
    void initStateWithTime() override;
};
