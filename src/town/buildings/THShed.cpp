#include "town/buildings/THShed.h"

#include "town/objects/ObjectRules.h"

// In the tutorial a finished product never spoils.
void THShed::initStateWithTime()
{
    if (state() != osComplete || !inTutorial()) ProductionBuilding::initStateWithTime();
}
