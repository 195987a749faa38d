/*
 * Mirrors the kitchen in the look of the building. Each pulse asks CookManager for its state, maps
 * it to a building state and redraws only after a change, so no Timing is needed here.
 */
#include "town/buildings/THCookRoom.h"

#include "restaurant/model/CookManager.h"
#include "town/objects/ObjectRules.h"

namespace {

enum { kIdle, kCooking, kDishReady };  // what CookManager::getCurrentState returns

}  // namespace

void THCookRoom::initStateWithTime()
{
    joinPulse();
    // In another player's town the building is shown as idle.
    int kitchen = dataManager()->isMyTown() ? cookManager()->getCurrentState() : kIdle;
    setState(kitchen == kCooking ? osSeed : kitchen == kDishReady ? osComplete : osCompleteBuilding);
    // The new state is stored and the old one compared in one step: 0 to 1 redraws, 1 to 1
    // doesn't.
    if (std::exchange(cookState_, kitchen) != kitchen) initStateView();
}

void THCookRoom::pulse()
{
    // While the town is edited, the picture stays as it is.
    if (!inMode({MenuMode::kEdit})) initStateWithTime();
}

void THCookRoom::initStateView()
{
    if (!isPreview() && !isOneOf(state(), {osSeed, osComplete, osCompleteBuilding})) return;
    initObjectBodyView();
    if (state() == osSeed)
        initAnimation();
    else
        releaseAnimation();
    animateWithState();
    initObjectStatePanel(true);
}

void THCookRoom::touchAction()
{
    if (isArranging() || inMode({MenuMode::kInventory})) SoundUtil::playSound("effect_building");
    if (!mayOpenWindow()) return;
    if (uiManager()->getFlatMode()) closeObjectEcoInfoPanel();
    uiManager()->openCookingView();
}

void THCookRoom::placeOK()
{
    dataManager()->setHasCookRoom(true);
    uiManager()->refreshCookbutton();
    setState(osCompleteBuilding);
    initState();
    WorkingBuilding::placeOK();
}
