/*
 * Takes a tree round a cycle of thirst, two halves of growth and ripe fruit. Watering leads to
 * initState, which puts the tree on the pulse; each pulse picks the half from the clock, and a
 * thirsty or ripe tree leaves the pulse. Harvesting goes straight back to thirst, as there is no
 * empty state in between.
 */
#include "town/objects/THTree.h"

#include "town/icons/StatusIcons.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/Kit.h"

namespace {

// The stage last drawn, kept in the record's construction step. Ripening stores kUndrawn, so the
// first half of the next round differs from it and is drawn.
enum Stage { kUndrawn, kFirstHalf, kSecondHalf };

}  // namespace

void THTree::initState()
{
    // Treats a tree caught in the middle of watering as just watered. A thirsty tree is left
    // alone.
    if (state() == osWatering) setState(osSeed);
    if (isOneOf(state(), {osSeed, osGrowing, osComplete})) initStateWithTime();
}

void THTree::initStateWithTime()
{
    Timing time(getMapObj());
    bool young = time.isBefore(kHalfTime);
    // A tree that takes 600 seconds is in its first half for 300 and ripe after 600. The state
    // osComplete wins over the times, so a tree finished early stays ripe. Unlike a crop, it is
    // redrawn as ripe at once.
    if (state() == osComplete || (!young && !time.isRunning())) {
        redrawAs(kUndrawn, osComplete);
        return closeObjectInfoPanel();
    }
    showStage(young ? kFirstHalf : kSecondHalf, young ? osSeed : osGrowing);
    updateObjectInfoPanel(time.secondsLeft());
    joinPulse();
}

// A tree that was harvested between two pulses has no start and end time, and would count as ripe again.
void THTree::pulse()
{
    if (state() != osWater) initStateWithTime();
    // Tested after the update, so a tree that has just ripened leaves in the same pulse.
    if (isOneOf(state(), {osWater, osComplete})) leavePulse();
}

void THTree::resumePulse()
{
    initStateView();
    // A ripe tree joins too, but leaves at its first pulse.
    if (state() != osWater) joinPulse();
}

void THTree::afterCompleteNow()
{
    setState(osComplete);
    // Nothing is left to time, as ripe fruit doesn't wither.
    leavePulse();
    getMapObj()->setStartTime(serverNow());
    initStateView();
}

void THTree::initStateView()
{
    // This relies on the numeric order of the state codes: a code placed between osWater and
    // osShopping gets a body too.
    if ((state() >= osWater && state() <= osShopping) || state() == osInstalling) initObjectBodyView();
    if (state() == osWater) initObjectStatePanel(true);
}

void THTree::viewObjectPanel(bool show) { showBubble(show, state() == osWater); }

void THTree::showThirsty()
{
    setState(osWater);
    initStateView();
}

// ---------------------------------------------------------------- Taps

void THTree::touchAction()
{
    if (uiManager()->isVisiting()) return;
    if (isOneOf(state(), {osSeed, osGrowing})) return showObjectInfoPanel();
    // Puts the icons at half the picture's height.
    Point crown{0, getHeight() / 2};
    if (state() == osWater) {
        click();
        userState()->waterToTree(this, false);
        closeObjectStatePanel();
        playIcon<WateringIcon>()->setPosition(crown);
    } else if (state() == osComplete) {
        click();
        // If the harvest is refused, no icon plays.
        if (userState()->harvestTree(this, false)) playIcon<HarvestIcon>()->setPosition(crown);
    }
}

void THTree::afterWatering()
{
    removeIcon();
    // Has an effect only once the state has moved on from osWater.
    initState();
}

void THTree::harvest()
{
    removeIcon();
    uiManager()->showTakeItemIcon(this);
    showThirsty();
}

// ---------------------------------------------------------------- Bulk actions

AtOnce_Do_Type THTree::atOnceDoType() const
{
    return state() == osWater      ? BulkAction::kWater
           : state() == osComplete ? BulkAction::kHarvest
                                   : BulkAction::kNone;
}

// If the basket icon still played, its end would make the tree need water again.
void THTree::onOnceWater()
{
    userState()->waterToTree(this, true);
    closeObjectStatePanel();
    afterWatering();
}

void THTree::onOnceHarvest()
{
    if (userState()->harvestTree(this, true)) showThirsty();
}

// ---------------------------------------------------------------- Placing

void THTree::placeOK()
{
    setState(osPlowing);
    TillhavenObject::placeOK();
}

void THTree::installOK()
{
    setState(osWater);
    TillhavenObject::installOK();
}
