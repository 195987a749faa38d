#pragma once

#include "town/buildings/ProductionBuilding.h"

// The restaurant building. Its picture shows whether the kitchen is idle, cooking or has a dish ready. A tap
// opens the cooking window.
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

    int cookState_ = 0;  // the state that is drawn
};
