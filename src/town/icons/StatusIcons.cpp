/*
 * Plays the animation for an icon's kind and carries out its result on the owner. start() picks a
 * row of kShows by kind, start and object type, sets position and sound, and calls one of the
 * inherited starters. The end comes back through DoAction() or DoCallBackAnimationEnd(), and both
 * lead to applyResult(), which shows gains and moves the owner on. An icon that doesn't animate
 * gets no end call, so it changes nothing on its owner.
 */
#include "town/icons/StatusIcons.h"

#include <optional>

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/util/SoundUtil.h"
#include "game/rules/HarvestYield.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

// Selects the starter. Timed and Effect have a still picture and call DoAction() after a second of
// looping. Plain does neither. Resting holds the last frame of each round and ends with
// DoAction().
enum class Play { Timed, Effect, Plain, Resting };
using enum IconKind;
using enum Play;
using enum StatusIcon::Start;
constexpr int kAnyType = -1, kLoops = 0;

struct Show {
    IconKind kind;
    StatusIcon::Start start;
    int objectType;
    Play player;
    const char* animation;
    // `lastDelay` counts only for Resting; the rows for other players set it to 0.
    float delay, lastDelay;
    int repeat;
    const char* sound = nullptr;
    std::optional<Point> position = {};  // without a value the caller sets the icon's position
};

// Each icon uses the first row that matches its kind, start and object type.
constexpr Show kShows[] = {
    {Watering, Action, kAnyType, Resting, "stateFarm_effWatering", 0.033f, 0.165f, 2, "effect_Watering",
     Point{2, 14}},
    {Harvest, Action, kAnyType, Timed, "stateFarm_effTake", 1 / 30.0f, 0, kLoops, "effect_Seeding",
     Point{0, 24}},
    {Harvest, Initial, kAnyType, Timed, "stateFarm_effTake", 0.033f, 0, 2, "effect_Seeding", Point{0, 24}},
    {Harvest, Duration, kAnyType, Timed, "PitchFork", 1 / 24.0f, 0, 2, "effect_Seeding", Point{0, 24}},
    {Broom, Action, kAnyType, Resting, "stateFarm_effCleaning", 0.033f, 0.066f, 2, "effect_Cleaning",
     Point{0, 25}},
    {PitchFork, Action, kAnyType, Timed, "stateFarm_effCultivate", 1 / 30.0f, 0, kLoops, "effect_Seeding",
     Point{2, 16}},
    {PitchFork, Initial, kAnyType, Plain, "stateFarm_effCultivate", 0.033f, 0, 2, "effect_Seeding",
     Point{2, 14}},
    {PitchFork, Duration, kAnyType, Plain, "stateFarm_effCultivate", 1 / 24.0f, 0, 2, "effect_Seeding",
     Point{2, 14}},
    {Do, Action, otThemePark, Resting, "stateTheme_effDoing", 0.033f, 0.462f, 2, "effect_TmparkStart"},
    {Do, Action, kAnyType, Resting, "stateFactory_effDoing", 0.033f, 0.198f, 2, "effect_FactoryStart"},
    {Food, Action, otVault, Resting, "stateVault_effDoing", 0.033f, 0.396f, 2, "effect_vaultstart"},
    {Food, Action, kAnyType, Resting, "stateFactory_effFeeding", 0.033f, 0.396f, 2, "effect_Plowing"},
    {Gather, Action, otShed, Resting, "stateFactory_effTake", 0.033f, 0.33f, 2, "effect_Plowing"},
    {Gather, Action, otFactory, Resting, "stateFactory_effTake", 0.033f, 0.33f, 2, "effect_Plowing"},
    {Gather, Action, otVault, Resting, "stateVault_effTake", 0.033f, 0.33f, 2, "effect_vaultharvest"},
    {Gather, Action, otThemePark, Resting, "stateTheme_effTake", 0.033f, 0.033f, 2, "effect_TmparkHarvest"},
    {WaterWait, Initial, kAnyType, Resting, "stateFarm_effWaterWait", 0.033f, 1.881f, kLoops, nullptr,
     Point{0, 10}},
    {Waiting, Initial, kAnyType, Resting, "stateFactory_Ready", 0.528f, 1.749f, kLoops},
    {Rot, Initial, kAnyType, Plain, "stateFarm_Rot", 0.165f, 0, kLoops},
    {EditWaiting, Initial, kAnyType, Plain, "EditWaiting", 1 / 30.0f, 0, kLoops},
    {EditWaiting, Action, kAnyType, Timed, "EditWaiting", 1 / 30.0f, 0, kLoops},
    {GoodHarvestProduct, Action, kAnyType, Effect, "bonusEffect", 0.04f, 0, 1, "effect_GoodCrop"},
    {HarvestProduct, Action, kAnyType, Effect, "", 0.2f, 0, kLoops, "effect_Plowing"},
    {QuickFinish, Action, kAnyType, Timed, "FinishEffect", 1 / 24.0f, 0, 1},
    {Revival, Action, kAnyType, Timed, "revive_Res", 0.06f, 0, 1, "effect_Cleaning"},
};

const Show* findShow(IconKind kind, StatusIcon::Start start, int objectType)
{
    for (const Show& show : kShows) {
        // The order of rows matters: a theme park's Do takes the row with a last delay of 0.462,
        // other objects the next one with 0.198. Gather has no kAnyType row, so for an object type
        // it doesn't list, start() plays nothing and no result follows.
        bool forType = show.objectType == kAnyType || show.objectType == objectType;
        if (show.kind == kind && show.start == start && forType) return &show;
    }
    return nullptr;
}

// Cash, hearts and gold have rising icons of their own; other product types are shown as goods.
void showVaultGain(TillhavenObject* vault)
{
    int amount = harvestAmount(vault->getMapObj());
    switch (vault->getMapObj()->getProductType()) {
        case ptCash:
            return uiManager()->showTakeCashObjectIcon(vault, amount);
        case ptHeart:
            return uiManager()->showTakeHeartObjectIcon(vault, amount);
        case ptGold:
            return uiManager()->showTakeGoldObjectIcon(vault, amount);
        default:
            return uiManager()->showTakeGoodItemIcon(vault, amount);
    }
}

void showGatheredGains(TillhavenObject* building)
{
    const MapObj* record = building->getMapObj();
    if (record->getObjType() == otVault)
        showVaultGain(building);
    else
        uiManager()->showTakeItemIcon(building);
    // An upgraded building shows its gold in addition to the product.
    if (record->getUserUpgradeStep() > 0)
        uiManager()->showTakeGoldObjectIcon(building, record->getHarvestGold());
}

}  // namespace

void StatusIcon::start(Start how)
{
    // Without an object the type is -1, which matches only the kAnyType rows.
    int type = object() ? object()->getMapObj()->getObjType() : kAnyType;
    const Show* show = findShow(kind_, how, type);
    if (!show) return;
    if (show->position) setPosition(*show->position);
    // Harvest sounds only for types up to otTree, so this depends on the order of the type codes.
    // An icon without an object has type -1 and isn't silenced by it.
    bool silent = !animates() || (kind_ == Harvest && type > otTree);
    if (show->sound && !silent) SoundUtil::playSound(show->sound);
    switch (show->player) {
        case Timed:
            DoInitActionAnimationIcon(show->animation, show->delay, show->repeat);
            break;
        case Effect:
            DoInitEffectActionAnimationIcon(show->animation, show->delay, show->repeat);
            break;
        case Plain:
            // `repeat` must stay an int: a float would choose the overload that takes a duration
            // and reads an encrypted frame list.
            DoInitAnimationIcon(show->animation, show->delay, show->repeat);
            break;
        case Resting:
            DoInitSetDealyAnimationIcon(show->animation, show->delay, show->lastDelay, show->repeat);
            break;
    }
    // A second animation runs in the same icon. Whichever ends first calls
    // DoCallBackAnimationEnd(), which removes the frames of both.
    if (kind_ == PitchFork && how == Duration) DoInitAnimationIcon("Do", show->delay, show->repeat);
}

// The icons of these three kinds loop until their owner removes them.
void StatusIcon::DoAction()
{
    // Harvest applies its result after a second while its picture goes on; for the other two
    // applyResult() does nothing. The remaining kinds end here: a looping PitchFork is stopped
    // after its second, and finite Resting icons arrive after their last round.
    if (kind_ == Harvest || kind_ == EditWaiting || kind_ == HarvestProduct)
        applyResult();
    else
        DoCallBackAnimationEnd();
}

void StatusIcon::DoCallBackAnimationEnd()
{
    // Finite animations of Timed, Effect and Plain come here directly, those of Resting through
    // DoAction(). The result is applied before the frames go.
    applyResult();
    AnimationIcon::DoCallBackAnimationEnd();
}

void StatusIcon::applyResult()
{
    // The strong reference keeps the owner alive while its handlers run, since the icon holds it
    // only weakly. If the owner is already gone, the result is dropped.
    Ref<TillhavenObject> owner = object();
    if (!owner) return;
    switch (kind_) {
        case Watering:
            // The amount is read from the record before the owner changes state. Broom and Gather
            // keep the same order.
            uiManager()->showTakeExpObjectIcon(owner, owner->getMapObj()->getExp_watering());
            return owner->afterWatering();
        case Broom:
            uiManager()->showTakeExpObjectIcon(owner, owner->getMapObj()->getExp_cleaning());
            return owner->clean();
        case Gather:
            showGatheredGains(owner);
            return owner->harvest();
        case Harvest:
            return owner->harvest();
        case Do:
        case Food:
            // The same step as after watering, but without an experience icon.
            return owner->afterWatering();
        case PitchFork:
            return owner->startWatering();
        // The waiting, editing and effect icons change nothing on the owner.
        default:
            return;
    }
}
