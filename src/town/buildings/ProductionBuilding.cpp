/*
 * Runs a timed building as a state machine: osBuilding, then osCompleteBuilding (idle), osSeed
 * (producing), osComplete (ready) and, if left too long, osWither (spoilt). A pulse builds a
 * Timing from the record and moves the state on, while taps, bulk actions and placing supply the
 * player's steps. Idle and spoilt buildings leave the pulse, and whatever starts the clock has to
 * join it again. Subclasses replace single steps through the virtual hooks and keep the cycle.
 */
#include "town/buildings/ProductionBuilding.h"

#include <map>

#include "data/codes/AnimationKinds.h"
#include "town/icons/StatusIcons.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/Kit.h"

void WorkingBuilding::reloadAnimation()
{
    if (animationKind() == AnimationKind::kWorking)
        loadOwnParts();
    else
        TillhavenObject::reloadAnimation();
    // Newly loaded parts stand still until animateWithState() finds the building in osSeed.
    enableAnimation(false);
}

void WorkingBuilding::hideBody(bool hide)
{
    TillhavenObject::hideBody(hide);
    // Runs after the base call, so the state has the last word on whether the parts move.
    animateWithState();
}

void WorkingBuilding::animateWithState() { enableAnimation(state() == osSeed); }

// ---------------------------------------------------------------- Time

void ProductionBuilding::initState()
{
    // These two states lie between steps. An unfinished harvest is settled as idle and an
    // unfinished start as producing, before the code below looks at the state.
    if (state() == osHarvesting) setState(osCompleteBuilding);
    if (state() == osReadyGenerate) setState(osSeed);
    if (isOneOf(state(), {osSeed, osComplete}))
        initStateWithTime();
    else if (state() == osBuilding)
        buildingStateWithTime();
}

void ProductionBuilding::pulse()
{
    if (state() == osBuilding)
        buildingStateWithTime();
    else if (isOneOf(state(), {osWither, osCompleteBuilding}))
        leavePulse();
    else
        initStateWithTime();
}

bool ProductionBuilding::isWaiting() const
{
    return isOneOf(state(), {osComplete, osWither, osCompleteBuilding});
}

void ProductionBuilding::resumePulse()
{
    // A waiting building is drawn here because idle and spoilt ones get no pulse to do it.
    if (isWaiting()) initStateView();
    if (!isWaiting() || state() == osComplete) joinPulse();  // a finished product may still spoil
}

void ProductionBuilding::buildingStateWithTime()
{
    Timing time(getMapObj());
    // The first half of the construction shows one picture, the second half the other. With a
    // construction from 0 to 600, time 200 draws kFirstHalf, 400 draws kSecondHalf and 600
    // finishes.
    bool begun = time.isBefore(kHalfTime);
    if (state() == osCompleteBuilding || (!begun && !time.isRunning())) {
        leavePulse();
        // A building that is already idle and marked as built finishes silently, so the sound
        // isn't repeated for it.
        if (state() != osCompleteBuilding || !getMapObj()->getIsBuilded()) SoundUtil::playSound("UI_finish");
        return finishConstruction();
    }
    showStage(begun ? kFirstHalf : kSecondHalf, state());
    updateObjectInfoPanel(time.secondsLeft());
    if (state() == osBuilding) joinPulse();
}

void ProductionBuilding::finishConstruction()
{
    getMapObj()->setIsBuilded(true);
    // initObjectBodyView() keeps a body that exists, so the construction picture has to go before
    // the finished one can be made.
    releaseBody();
    redrawAs(kUndrawn, osCompleteBuilding);
    dataManager()->updateTHObject(getMapObj());
    closeObjectInfoPanel();
}

void ProductionBuilding::initStateWithTime()
{
    if (state() == osComplete)
        keepProduct(Timing(getMapObj()));
    else
        produce(Timing(getMapObj()));
    // spoil() has just left the pulse, and joining again would undo that.
    if (state() != osWither) joinPulse();
}

// A product that has just become ready is drawn at the next pulse. In the tutorial, production ends only when
// the player taps Finish.
void ProductionBuilding::produce(const Timing& time)
{
    if (time.isRunning()) {
        showStage(kProducing, osSeed);
        if (!inTutorial()) updateObjectInfoPanel(time.secondsLeft());
    } else if (!inTutorial()) {
        endProduction(time);
    }
}

void ProductionBuilding::endProduction(const Timing& time)
{
    // A player who comes back after the product's time has also run out finds it spoilt. It goes
    // from osSeed to osWither and is never shown as ready.
    if (time.hasExpired())
        spoil();
    else
        setState(osComplete);
}

void ProductionBuilding::keepProduct(const Timing& time)
{
    // An expiry of 0 or less means that the product never spoils, so it is tested before the
    // clock.
    if (time.expiry <= 0 || time.isFresh())
        showReady(kReady);
    else
        spoil();
}

void ProductionBuilding::showProducing(const Timing& time)
{
    // Unlike produce(), this asks neither the clock nor the tutorial.
    showStage(kProducing, osSeed);
    updateObjectInfoPanel(time.secondsLeft());
}

void ProductionBuilding::showReady(Stage stage)
{
    showStage(stage, osComplete);
    closeObjectInfoPanel();
}

void ProductionBuilding::spoil()
{
    // Only cleaning leads on from here, so no more pulses are needed.
    leavePulse();
    redrawAs(kUndrawn, osWither);
    closeObjectInfoPanel();
}

void ProductionBuilding::afterCompleteNow()
{
    // A completed construction swaps its picture and leaves the pulse. Otherwise a production was
    // completed: it is drawn as ready under its present state, and the pulse settles the rest.
    if (state() == osCompleteBuilding) {
        releaseBody();
        initStateView();
        return leavePulse();
    }
    getMapObj()->setStartTime(serverNow());
    redrawAs(kReady, state());
    joinPulse();
}

// ---------------------------------------------------------------- Look

void ProductionBuilding::initStateView()
{
    // The construction picture changes with the stage, so it is made anew each time. A preview
    // gets only the body, and the states between steps draw nothing. The bubble comes last, for
    // waiting buildings only.
    if (state() == osBuilding) releaseBody();
    if (state() == osBuilding || isPreview()) return initObjectBodyView();
    if (state() != osSeed && !isWaiting()) return;
    showFinishedBuilding();
    animateWithState();
    if (isWaiting()) showWaitingBubble();
}

void ProductionBuilding::showFinishedBuilding()
{
    initObjectBodyView();
    initAnimation();
}

// A finished building has the same picture in every state.
void ProductionBuilding::initObjectBodyView()
{
    constexpr int kBodyTag = 102;
    if (!getBody()) showBody(getSpriteFrameName(false), kBodyTag);
}

bool ProductionBuilding::existBody() const { return state() == osBuilding || WorkingBuilding::existBody(); }

void ProductionBuilding::viewObjectPanel(bool show) { showBubble(show, isWaiting()); }

// ---------------------------------------------------------------- Taps

void ProductionBuilding::touchAction()
{
    // This runs for visitors too, since the check for a visit comes after it.
    dropBeginnersExp();
    if (uiManager()->isVisiting()) return;
    // States without a case ignore the tap. After startProduction() the building is in
    // osReadyGenerate, so a second tap can't start it twice.
    switch (state()) {
        case osSeed:
            return tapProducing();
        case osComplete:
            click();
            if (!takeProduct(false)) return;
            closeObjectStatePanel();
            return playGatherIcon();
        case osWither:
            return tapSpoilt();
        case osBuilding:
            SoundUtil::playSound("effect_building");
            return showObjectInfoPanel();
        case osCompleteBuilding:
            return tapIdle();
    }
}

void ProductionBuilding::tapProducing()
{
    SoundShed();
    showObjectInfoPanel();
}

void ProductionBuilding::tapSpoilt()
{
    // The building stays spoilt here. Unlike onOnceClean(), the tap doesn't call clean() itself.
    userState()->cleaningItem(this, false);
    closeObjectStatePanel();
    auto* broom = playIcon<BroomIcon>();
    Size body = getBody() ? getBody()->getContentSize() : Size(), icon = broom->getContentTempSize();
    // A body of 200 by 160 and an icon of 80 by 40 give x = 100 - 10 - 52 = 38 and y = 80 + 5 =
    // 85.
    broom->setPosition(body.width / 2 - icon.width / 8 - 52, body.height / 2 + icon.height / 8);
}

void ProductionBuilding::tapIdle()
{
    if (hasEnoughStuff())
        startProduction();
    else
        showMissingIngredients();
}

void ProductionBuilding::showMissingIngredients()
{
    SoundShed();
    SoundUtil::playSound("effect_obj_factory");
    showRequireStuffPanel();
}

void ProductionBuilding::startProduction()
{
    // Marks a start that is under way. afterWatering() later calls initState(), which turns it
    // into osSeed.
    setState(osReadyGenerate);
    getMapObj()->setConstructionStep(kUndrawn);
    userState()->generateItem(this);
    closeObjectStatePanel();
    playStartIcon();
}

bool ProductionBuilding::takeProduct(bool inBulk)
{
    // A refused harvest leaves the pulse running, so the product can still spoil.
    if (!userState()->harvestItem(this, inBulk)) return false;
    leavePulse();
    return true;
}

void ProductionBuilding::playStartIcon() { placeIcon(playIcon<FoodIcon>()); }
void ProductionBuilding::playGatherIcon() { placeIcon(playIcon<GatherIcon>()); }

void ProductionBuilding::placeIcon(Node* icon, float shift) const
{
    Size size = getObjectRect().size;
    // With a width of 320 and the default shift of -10, x is 20 - 10 = 10. The shift moves the
    // icon sideways only.
    icon->setPosition(size.width / 16 + shift, size.height / 2);
}

// Plays the sound of the building's animals.
void ProductionBuilding::SoundShed() const
{
    // Some ids share a sound: 141 plays "11" and 13 plays "14". An id that isn't listed stays
    // silent.
    static const std::map<int, const char*> kSounds = {{11, "11"},   {141, "11"},  {12, "12"},   {13, "14"},
                                                       {14, "14"},   {15, "15"},   {114, "114"}, {115, "115"},
                                                       {135, "135"}, {142, "142"}, {149, "149"}};
    if (auto sound = kSounds.find(getMapObj()->getSoundId()); sound != kSounds.end())
        SoundUtil::playSound(sound->second);
}

void ProductionBuilding::afterWatering()
{
    closeObjectStatePanel();
    removeIcon();
    initState();
}

void ProductionBuilding::harvest()
{
    removeIcon();
    becomeIdle();
}

void ProductionBuilding::becomeIdle()
{
    setState(osCompleteBuilding);
    initStateView();
}

// ---------------------------------------------------------------- Bulk actions

AtOnce_Do_Type ProductionBuilding::atOnceDoType() const
{
    return state() == osComplete ? BulkAction::kHarvest
           : state() == osWither ? BulkAction::kClean
                                 : BulkAction::kNone;
}

void ProductionBuilding::onOnceHarvest()
{
    // A bulk harvest makes the building idle at once and plays no icon. After a tap, that step is
    // left to harvest().
    if (takeProduct(true)) becomeIdle();
}

void ProductionBuilding::onOnceClean()
{
    userState()->cleaningItem(this, true);
    leavePulse();
    clean();
}

// ---------------------------------------------------------------- Placing

void ProductionBuilding::placeOK()
{
    SoundUtil::playSound("effect_buildingStart");
    // The record must say osBuilding before initState() runs, or the construction wouldn't be
    // timed.
    startConstruction();
    initState();
    WorkingBuilding::placeOK();
}

void ProductionBuilding::startConstruction()
{
    MapObj* record = getMapObj();
    record->setState(osBuilding);
    record->setIsBuilded(false);
    record->setConstructionStep(kUndrawn);
    record->setStartTime(serverNow());
    // Times are kept in milliseconds, so the construction time is converted before it is added.
    record->setEndTime(record->getStartTime() + inMilliseconds(record->getTime_construct()));
}

void ProductionBuilding::installOK()
{
    releaseAnimation();
    releaseBody();
    startAfterInstall();
    WorkingBuilding::installOK();
}

// An installed building skips construction and is idle at once. Subclasses can start it
// differently.
void ProductionBuilding::startAfterInstall() { setState(osCompleteBuilding); }
