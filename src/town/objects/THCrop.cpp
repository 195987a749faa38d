/*
 * Runs a field through sowing, watering, growth, harvest or withering, and clearing. The state
 * lives in the record; while a crop is growing or ripe, each pulse compares the record's times
 * with the server's clock and redraws when the stage changes. A tap hands the action to the user
 * state and plays an icon, and methods such as startWatering, afterWatering, harvest and clean
 * then remove the icon and move the field on. Bulk actions do the same work at once, without an
 * icon.
 */
#include "town/objects/THCrop.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Town.h"
#include "data/store/SocialManager.h"
#include "hud/panels/RevivalPanels.h"
#include "town/icons/StatusIcons.h"
#include "town/objects/ObjectRules.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/Shortcuts.h"

namespace {

constexpr int kCashSeedAlert = 239, kPitchForkTag = 104;
constexpr int kGoodCropPictures = 20;
// With a growing time of 1000 seconds, the seed shows for 300 seconds, the sprout until 700, and
// the last stage until the end.
constexpr int kSproutsAt = 300, kGrowsAt = 700;                 // per mille of the growing time
constexpr int64_t kTutorialStage = 1000, kTutorialRipe = 2000;  // milliseconds
constexpr const char* kSoil = "0";

}  // namespace

bool THCrop::init()
{
    if (!TillhavenObject::init()) return false;
    initState();
    return true;
}

// ---------------------------------------------------------------- Time

void THCrop::initState()
{
    // The type decides here, so an empty field gets osEmpty whatever state its record holds.
    if (type() == otEmptyField) return setState(osEmpty);
    // A record caught in the middle of watering carries on as a seed. Thirsty and withered crops
    // don't depend on the clock and return at the next line.
    if (state() == osWatering) setState(osSeed);
    if (!isOneOf(state(), {osSeed, osSprout, osGrowing, osComplete, osRevive})) return;
    if (inTutorial()) tutorialStart_ = serverNow();
    initStateWithTime();
}

// A crop that has just ripened is drawn at the next pulse. The growth stages have the same numbers as the
// states.
void THCrop::initStateWithTime()
{
    // The ripe state is tested before any times, so a crop finished early isn't turned back into a
    // growing one by an end time that still lies ahead.
    if (state() == osComplete)
        stayRipe();
    else if (inTutorial())
        growInTutorial();
    else
        grow();
    // The calls above may have withered the crop, which has nothing left to wait for.
    if (state() != osWither) joinPulse();
}

void THCrop::grow()
{
    Timing time(getMapObj());
    bool young = time.isBefore(kGrowsAt);
    // Past the end time the crop is ripe, or withered if the expiry has passed too, as after a
    // long absence. An expiry of 0 means that it doesn't wither.
    if (!young && !time.isRunning()) return time.hasExpired() ? wither() : setState(osComplete);
    // A crop that takes 1000 seconds and was started 500 seconds ago is past 300 but not 700 per
    // mille, so it is a sprout with 500 seconds left.
    int stage = time.isBefore(kSproutsAt) ? osSeed : young ? osSprout : osGrowing;
    showStage(stage, stage);
    updateObjectInfoPanel(time.secondsLeft());
}

void THCrop::growInTutorial()
{
    // The record's own times are ignored in the tutorial. At an age of 500 ms the crop is a seed,
    // at 1500 ms it is in its last stage, and from 2000 ms it is ripe; the sprout is skipped.
    int64_t age = serverNow() - tutorialStart_;
    if (age >= kTutorialRipe) return setState(osComplete);
    int stage = age < kTutorialStage ? osSeed : osGrowing;
    redrawAs(stage, stage);
}

void THCrop::stayRipe()
{
    // Clearing the expiry keeps the crop from withering before the beginner has picked it, since
    // the check below needs an expiry above 0.
    if (inTutorial()) getMapObj()->setExpireTime(0);
    Timing time(getMapObj());
    if (time.expiry > 0 && !time.isFresh()) return wither();
    showStage(osComplete, osComplete);
    closeObjectInfoPanel();
    advanceTutorialAt(TutorialStep::kWaitForCrop);
}

void THCrop::wither()
{
    // Draws at once, unlike ripening. The crop stays registered until its next pulse, which sees
    // osWither and leaves.
    redrawAs(0, osWither);
    closeObjectInfoPanel();  // the panel is still open if the clock has jumped past the ripe time
}

void THCrop::pulse()
{
    // Time changes nothing in these three states, so the crop leaves the pulse. Watering brings it
    // back through initState.
    if (state() == osWater) initStateView();
    if (isOneOf(state(), {osWater, osWither, osEmpty}))
        leavePulse();
    else
        initStateWithTime();
}

void THCrop::resumePulse()
{
    // This may register a crop that is still thirsty, but its first pulse takes it off again.
    if (getMapObj()->getObjID() != kEmptyFieldId && state() != osWither) joinPulse();
    initStateView();
}

void THCrop::afterCompleteNow()
{
    // The state has to be set before the next pulse, which then goes to stayRipe and not to the
    // growth times. The crop stays on the pulse because it can still wither.
    setState(osComplete);
    initStateView();
    joinPulse();
}

// ---------------------------------------------------------------- Look

void THCrop::initStateView()
{
    // The soil is added at the first view and stays through all states. If its picture can't be
    // made, the next view tries again.
    if (!groundSprite_) addSoil();
    switch (state()) {
        case osWater:
        case osWither:
            initObjectBodyView();
            return initObjectStatePanel(true);
        case osSeed:
            // Closes the bubble that asked for water. The later stages leave the state panel
            // alone.
            closeObjectStatePanel();
            return initObjectBodyView();
        case osSprout:
        case osGrowing:
        case osComplete:
            return initObjectBodyView();
        case osEmpty:
            return releaseBody();
    }
}

void THCrop::addSoil()
{
    groundSprite_ = make<Sprite>(dataManager()->getAssetFilePath(kSoil, "png"));
    if (!groundSprite_) return;
    groundSprite_->setPosition(offsetOf(kSoil));
    addChild(groundSprite_, kBodyZ);
}

// An empty field draws only soil and has no body sprite, yet it reports that it has one.
bool THCrop::existBody() const { return state() == osEmpty || TillhavenObject::existBody(); }

void THCrop::flipItem()
{
    TillhavenObject::flipItem();
    // The soil is a separate sprite, so it is turned here, after the base class has handled the
    // flip.
    if (groundSprite_) groundSprite_->setFlipX(getMapObj()->getIsFliped());
}

void THCrop::viewObjectPanel(bool show) { showBubble(show, isOneOf(state(), {osWater, osWither})); }

void THCrop::showEmptyField()
{
    // Type and state change together: initState goes by the type, while taps and bulk actions go
    // by the state.
    getMapObj()->setObjType(otEmptyField);
    setState(osEmpty);
    initStateView();
}

// ---------------------------------------------------------------- Sowing

void THCrop::sowing()
{
    // Keeps a field that already has a crop from being sown over.
    if (state() != osEmpty) return;
    click();
    seedEmptyField(uiManager()->getSelectedShopInfo());
}

void THCrop::seedEmptyField(MapObj* seed)
{
    if (!seed) return;
    Price gold = priceIn(Currency::Gold, seed), cash = priceIn(Currency::Cash, seed);
    // A price of 0 is not checked at all. If both currencies fall short, the message is about
    // gold.
    bool lacksGold = gold.amount > 0 && !canPay(gold);
    if (lacksGold || (cash.amount > 0 && !canPay(cash))) {
        SoundUtil::playSound("UI_notice_NPC");
        uiManager()->showNPC(
            Npc::kGuide, localeText(lacksGold ? Text::kNotEnoughGoldForSeed : Text::kNotEnoughCashForSeed),
            NpcButton::kOk, nullptr);
        uiManager()->releaseSowMode();
    } else if (cash.amount > 0) {
        // Only a price in cash is confirmed first. The field is sown when the player agrees, which
        // may be some time later.
        confirmPayment(cash, {this, [this] { seedField(false); }}, kCashSeedAlert);
    } else {
        seedField(false);
    }
}

void THCrop::seedField(bool local)
{
    // The selection is read again because the payment dialog may have been open in between. If it
    // has been cleared, nothing is sown.
    const MapObj* seed = uiManager()->getSelectedShopInfo();
    Ref<MapObj> crop = seed ? MapObj::mapObjWithID(seed->getObjID()) : nullptr;
    if (!crop) return;
    uiManager()->setUserAction(UserAction::kNone);
    closeObjectStatePanel();
    // The new record comes from the catalogue, so the field's identity and place have to be
    // carried over by hand.
    crop->setUid(getMapObj()->getUid());
    crop->setCol(getMapObj()->getCol());
    crop->setRow(getMapObj()->getRow());
    crop->setState(osWater);
    // This stores a copy, so changes after this line have to go through getMapObj(); changing
    // `crop` would have no effect.
    setMapObj(crop);
    getMapObj()->setRes_id(seed->getRes_id());
    getMapObj()->setIsPlace(true);
    if (local)
        dataManager()->updateTHObject(getMapObj());
    else
        userState()->seedToEmptyField(this);

    auto fork = make<PitchForkIcon>();
    fork->initWithEnabledAnimate(true, this);
    startIcon(fork, kPitchForkTag);
}

void THCrop::startWatering()
{
    removeIcon();
    getMapObj()->setObjType(otCrop);
    getMapObj()->setUserAction(UserAction::kNone);
    setState(osWater);
    initStateView();
}

// ---------------------------------------------------------------- Taps

void THCrop::touchAction()
{
    // Has to come before the harvest, so that the reduced experience is in the record by then.
    dropBeginnersExp();
    // Tested before isVisiting, so that these taps still act when both hold.
    if (inMode({MenuMode::kFriendTown})) return touchInFriendsTown();
    if (uiManager()->isVisiting()) return;
    switch (state()) {
        case osWater:
            click();
            userState()->waterToCrop(this, false);
            closeObjectStatePanel();
            playIcon<WateringIcon>();
            return;
        case osSeed:
        case osSprout:
        case osGrowing:
            return showObjectInfoPanel();
        case osComplete:
            return pick();
        case osWither:
            userState()->cleaningCrop(this, false);
            closeObjectStatePanel();
            playIcon<BroomIcon>();
            return;
        case osEmpty:
            click();
            uiManager()->setScrollingShopItemID(kNoItem);
            return openShopTab(ShopTab::kCrops);
    }
}

void THCrop::pick()
{
    click();
    if (!takeHarvest(false)) return;
    auto basket = make<HarvestIcon>();
    basket->initWithEnabledAnimate(true, this);
    startIcon(basket);
}

bool THCrop::takeHarvest(bool inBulk)
{
    // If the harvest is refused, nothing has been touched yet. Otherwise the crop leaves the
    // pulse, so that the clock can't change its stage while the basket plays.
    if (!userState()->harvestCrop(this, inBulk)) return false;
    leavePulse();
    removeRevivalPhoto();
    closeObjectStatePanel();
    return true;
}

void THCrop::touchInFriendsTown()
{
    // While the photo exists but is hidden, taps do nothing.
    if (revivalPhoto() && !revivalPhoto()->isVisible()) return;
    if (state() == osWither && dataManager()->getReviveCount() > 0) return revive();
    std::string reviver = getReviveFUID();
    // The profile of the friend who revived the crop opens, but not the player's own.
    if (!reviver.empty() && reviver != dataManager()->getUserID())
        socialManager()->getFriendMiniProfile(reviver);
}

void THCrop::revive() { userState()->reviveCrop(this); }

void THCrop::afterWatering()
{
    removeIcon();
    // Growth starts only if the state has moved on from osWater by now; initState ignores a crop
    // that is still thirsty.
    initState();
}

void THCrop::harvest()
{
    removeIcon();
    if (getMapObj()->getIsGoodCrop())
        uiManager()->showTakeGoodItemIcon(this, kGoodCropPictures);
    else
        uiManager()->showTakeItemIcon(this);
    initStateView();
}

void THCrop::clean()
{
    removeIcon();
    userState()->updateUserExp();
    showEmptyField();
}

// ---------------------------------------------------------------- Bulk actions

AtOnce_Do_Type THCrop::atOnceDoType() const
{
    switch (state()) {
        case osWater:
            return BulkAction::kWater;
        case osComplete:
            return BulkAction::kHarvest;
        case osWither:
            return BulkAction::kClean;
        case osEmpty:
            return BulkAction::kSow;
        default:
            return BulkAction::kNone;
    }
}

// If the pitchfork icon still played, its end would make the crop need water again.
void THCrop::onOnceWater()
{
    removeIcon();
    setState(osSeed);
    // showStage compares this number with the new stage to decide whether to redraw, so the old
    // stage must not remain.
    getMapObj()->setConstructionStep(0);
    userState()->waterToCrop(this, true);
    closeObjectStatePanel();
    initState();
}

void THCrop::onOnceHarvest()
{
    // No basket plays in bulk, so the field is emptied at once and not in a later step.
    if (takeHarvest(true)) showEmptyField();
}

void THCrop::onOnceClean()
{
    userState()->cleaningCrop(this, true);
    leavePulse();
    closeObjectStatePanel();
    showEmptyField();
}

// ---------------------------------------------------------------- Placing

void THCrop::placeOK()
{
    // A sown crop only changes its state here; the field limit and the base class's placing apply
    // to empty fields.
    if (type() != otEmptyField) return setState(osPlowing);
    if (!dataManager()->canHaveMoreField()) {
        // The placement is taken back before the message appears.
        undoEditFieldItem();
        return THAlertView::notify(localeText(Text::kFieldLimitReached));
    }
    setState(osEmpty);
    TillhavenObject::placeOK();
}

void THCrop::installOK()
{
    setState(osEmpty);
    TillhavenObject::installOK();
}

void THCrop::onPurchase()
{
    removeIcon();
    if (type() == otCrop) setState(osWater);
    initStateView();
    TillhavenObject::onPurchase();
}
