/*
 * Runs a building that earns repeatedly until its expiry time. The start and end times describe
 * one construction or production, and clearRun() wipes them without touching the expiry time. The
 * base class handles the shared steps; the overrides here keep an idle vault on the pulse and
 * leave a withered one off it.
 */
#include "town/buildings/THVault.h"

#include "town/objects/ObjectRules.h"

// An idle vault may still have the times of a construction that ended while the player was away. Without this
// reset they would count as the times of a finished production.
void THVault::initState()
{
    ProductionBuilding::initState();
    if (state() != osCompleteBuilding) return;
    clearRun();
    initStateWithTime();
}

void THVault::clearRun()
{
    getMapObj()->setStartTime(0);
    getMapObj()->setEndTime(0);
}

void THVault::pulse()
{
    if (state() == osCompleteBuilding)
        initStateWithTime();
    else
        ProductionBuilding::pulse();
}

void THVault::resumePulse()
{
    if (state() == osWither)
        initStateView();
    else
        joinPulse();
}

void THVault::produce(const Timing& time)
{
    // Expiry is tested first, so a production still running when the term ends spoils. The last
    // test leaves the state alone when the start time is 0, as after clearRun().
    if (time.hasExpired())
        spoil();
    else if (time.isRunning())
        showProducing(time);
    else if (time.start >= 1)
        setState(osComplete);
}

void THVault::keepProduct(const Timing& time)
{
    if (time.isFresh())
        showReady(kReady);
    else
        spoil();
}

// ---------------------------------------------------------------- Construction

void THVault::startConstruction()
{
    ProductionBuilding::startConstruction();
    MapObj* record = getMapObj();
    // The end time is read after the base call. The term counts from it, so the building time uses
    // up none of the term.
    record->setExpireTime(record->getEndTime() + inMilliseconds(record->getValidityTerm()));
}

void THVault::buildingStateWithTime()
{
    ProductionBuilding::buildingStateWithTime();
    joinPulse();
}

void THVault::finishConstruction()
{
    clearRun();
    ProductionBuilding::finishConstruction();
}

void THVault::startAfterInstall()
{
    constexpr int64_t kShortestTerm = 1000;
    clearRun();
    // With 900 ms left the vault withers at once and doesn't join the pulse; with exactly 1000 ms
    // it still becomes idle.
    if (getMapObj()->getExpireTime() < serverNow() + kShortestTerm) return setState(osWither);
    setState(osCompleteBuilding);
    joinPulse();
}

void THVault::completeNow()
{
    if (state() == osBuilding) clearRun();
    ProductionBuilding::completeNow();
}

void THVault::afterCompleteNow()
{
    if (state() != osCompleteBuilding) return getMapObj()->setStartTime(serverNow());
    releaseBody();
    initStateView();
}

// ---------------------------------------------------------------- Taps

void THVault::touchAction()
{
    // Cleared before the base class handles the tap, so a harvest that follows finds no experience
    // in the record.
    getMapObj()->setExp_harvesting(0);
    ProductionBuilding::touchAction();
}

void THVault::tapProducing()
{
    SoundUtil::playSound("effect_vaulting");
    showObjectInfoPanel();
}

void THVault::tapSpoilt()
{
    removeIcon();
    tapProducing();
}

bool THVault::takeProduct(bool inBulk)
{
    userState()->harvestVaultItem(this, inBulk);
    return true;
}

AtOnce_Do_Type THVault::atOnceDoType() const
{
    return state() == osComplete ? BulkAction::kHarvest : BulkAction::kNone;
}
