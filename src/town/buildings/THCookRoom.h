#pragma once

#include "town/buildings/ProductionBuilding.h"

// The restaurant. Its look follows what the kitchen does; a tap opens the cooking window.
class THCookRoom : public WorkingBuilding {
public:
    using WorkingBuilding::WorkingBuilding;
    void initState() override { initStateWithTime(); }
    void initStateWithTime() override;
    void initStateView() override;
    void resumePulse() override { joinPulse(); }
    void touchAction() override;
    void placeOK() override;

private:
    void pulse() override;

    int cookState_ = 0;  // as it was last drawn
};
