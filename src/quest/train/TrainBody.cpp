/*
 * Builds the train of one platform from its record and animates it. The constructor adds a
 * locomotive and a row of wagons, each with an empty picture, a full picture and a cell for the
 * tap. trainState() then starts or stops the rolling and lets the cells react only while the train
 * stands. Changes to single wagons go through showWagon(), which swaps the two pictures and checks
 * the wagon number.
 */
#include "quest/train/TrainBody.h"

#include "data/codes/RewardCodes.h"
#include "data/records/TrainInfo.h"
#include "data/util/SoundUtil.h"
#include "engine/scene/Animation.h"
#include "game/rules/UserStateManager.h"
#include "quest/train/TrainArticleRewardItem.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Price.h"

namespace {

constexpr const char* kSheet = "train_Ani.plist";
constexpr float kWagonPitch = 130;

}  // namespace

void flicker(Sprite* sprite, const char* sheet, const std::string& name)
{
    auto& cache = SpriteFrameCache::shared();
    cache.addSheet(pictureFile(sheet));
    Ref<SpriteFrame> first = cache.get(name + "_01"), second = cache.get(name + "_02");
    if (!sprite || !first) return;
    auto frames = make<Animation>(std::vector{first, second}, 0.2f);
    // Without this, a repeated call would leave the earlier endless animation running beside the
    // new one.
    sprite->stopAllActions();
    sprite->setSpriteFrame(first);
    sprite->runAction(forever(animate(frames)));
}

Color trainPriceInk(int cash) { return canPay({Currency::Cash, cash}) ? Ink::kCashPrice : Ink::kShort; }

// ---------------------------------------------------------------- The train

TrainBody::TrainBody(int slot)
{
    Ref<TrainInfo> record = TrainInfo::ofSlot(slot);
    // An empty record leaves a node without locomotive or wagons, and the other methods cope with
    // that.
    if (record->wagonCount() == 0) return;
    // The first wagon decides for the whole train whether rewards or wanted goods are shown.
    bool bringsRewards = record->rewardAt(1) != nullptr;
    locomotive_ = place(this, "train_trainFront_1@2x.png", {0, -32}, Anchor::kTopLeft, 2);
    if (bringsRewards) place(this, "train_bubbleReward@2x.png", {20, -6}, Anchor::kTopLeft, 2);

    for (int wagon = 1; wagon <= record->wagonCount(); ++wagon) {
        if (!bringsRewards)
            addWagon(make<TrainArticleRewardItem>(record->articleAt(wagon)),
                     record->articleAt(wagon)->getIsComplete());
        else if (TrainReward* reward = record->rewardAt(wagon))
            addWagon(make<TrainArticleRewardItem>(reward), !reward->getIsReward());
    }
    for (auto& wagon : wagons_) {
        // The cells don't get these values when they are made, but need them to open the panel and
        // to request a reward.
        wagon.cell->setSlotIdx(slot);
        wagon.cell->setTrainId(record->getTrainID());
    }
}

void TrainBody::addWagon(Ref<TrainArticleRewardItem> cell, bool full)
{
    // The size is read before the new wagon is added: the first stands at 140, the third at 140 +
    // 2 × 130 = 400.
    float x = 140 + kWagonPitch * static_cast<float>(wagons_.size());
    wagons_.push_back({place(this, "train_trainWagon_empty_1@2x.png", {x, -32}, Anchor::kTopLeft, -1),
                       place(this, "train_trainWagon_1@2x.png", {x, -32}, Anchor::kTopLeft, -1),
                       place(this, cell, {x + 20, -18})});
    showWagon(static_cast<int>(wagons_.size()), full);
}

TrainBody::Wagon* TrainBody::showWagon(int wagon, bool full)
{
    // Wagon numbers start at 1 and the vector at 0. The returned pointer holds only until another
    // wagon is added.
    if (wagon < 1 || wagon > std::ssize(wagons_)) return nullptr;
    Wagon& shown = wagons_[static_cast<size_t>(wagon - 1)];
    if (shown.empty) shown.empty->setVisible(!full);
    if (shown.full) shown.full->setVisible(full);
    return &shown;
}

void TrainBody::trainState(TRAIN_STATE state)
{
    bool moves = state != TrainState::kStanding;
    auto roll = [=](Sprite* part, const char* frames) {
        if (moves)
            flicker(part, kSheet, frames);
        else if (part)
            part->stopAllActions();
    };
    if (moves) SoundUtil::playSound("effect_train");
    roll(locomotive_, "train_trainFront");
    for (auto& wagon : wagons_) {
        // The hidden picture is animated as well, so a wagon that changes between empty and full
        // keeps rolling.
        roll(wagon.empty, "train_trainWagon_empty");
        roll(wagon.full, "train_trainWagon");
    }
    setEnableBtn(!moves);
}

void TrainBody::trainWagonChange(int wagon)
{
    if (Wagon* loaded = showWagon(wagon, true)) loaded->cell->showCheckMark();
}

// The cell isn't touched here; it fades its own content when the reward is collected.
void TrainBody::trainWagonFulltoEmptyChange(int wagon) { showWagon(wagon, false); }

void TrainBody::setEnableBtn(bool enabled)
{
    for (auto& wagon : wagons_) wagon.cell->setIsBtnTouchEnable(enabled);
}
