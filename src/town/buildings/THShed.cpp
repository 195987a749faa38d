#include "town/buildings/THShed.h"

#include "town/objects/ObjectRules.h"

// In the tutorial its product waits for as long as it takes.
void THShed::initStateWithTime()
{
    if (state() != osComplete || !inTutorial()) ProductionBuilding::initStateWithTime();
}

void THShed::keepProduct(const Timing& time)
{
    if (time.isRunning())
        spoil();
    else
        ProductionBuilding::keepProduct(time);
}
