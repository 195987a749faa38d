#include "quest/train/TrainBody.h"

#include "data/codes/RewardCodes.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/scene/Animation.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/train/TrainInfo.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr const char* kSheet = "train_Ani.plist";
constexpr int kMostHearts = 5000, kHeartsAlert = 1000;
constexpr float kWagonPitch = 130, kGoodsScale = 0.9f;

const char* rewardPicture(REWARD_CODE kind)
{
    switch (kind) {
        case rcCash:
            return "quest_rewardType_Cash@2x.png";
        case rcHearts:
            return "quest_rewardType_Heart@2x.png";
        case rcExperience:
            return "quest_rewardType_Exp@2x.png";
        case rcCoupon:
            return "quest_rewardType_Coupon@2x.png";
        case rcTrainPresent:
            return "quest_rewardType_Pre@2x.png";
        default:
            return "quest_rewardType_Gold@2x.png";
    }
}

Ref<Sprite> asGoods(Ref<Sprite> picture)
{
    if (picture) picture->setScale(kGoodsScale);
    return picture;
}

}  // namespace

void flicker(Sprite* sprite, const char* sheet, const std::string& name)
{
    auto& cache = SpriteFrameCache::shared();
    cache.addSheet(pictureFile(sheet));
    Ref<SpriteFrame> first = cache.get(name + "_01"), second = cache.get(name + "_02");
    if (!sprite || !first) return;
    auto frames = make<Animation>(std::vector{first, second}, 0.2f);
    sprite->stopAllActions();
    sprite->setSpriteFrame(first);
    sprite->runAction(forever(animate(frames)));
}

Color trainPriceInk(int cash)
{
    return dataManager()->getUserCash() >= cash ? Color{0, 94, 2} : Color{150, 0, 0};
}

// ---------------------------------------------------------------- A wagon's button

TrainArticleRewardItem::TrainArticleRewardItem(TrainArticle* article) : article_(article)
{
    if (article->getIsComplete())
        showCheckMark();
    else
        addLoad(asGoods(goodsPicture(article->getObjID())), {12, -10}, article->getNeedCnt());
}

TrainArticleRewardItem::TrainArticleRewardItem(TrainReward* reward) : reward_(reward)
{
    if (reward->getIsReward()) return;
    if (reward->getObjType() == rcProduct)
        addLoad(asGoods(productPicture(reward->getObjID())), {12, -10}, reward->getObjCnt());
    else
        addLoad(filling(picture(rewardPicture(reward->getObjType())), {86, 76}), {10, -10},
                reward->getObjCnt());
}

void TrainArticleRewardItem::addLoad(Ref<Sprite> picture, Point at, int count)
{
    menu_ = addButtons(this, this, {{"train_btnItem", {0, 0}, &TrainArticleRewardItem::doItem}});
    place(this, picture, at);
    addOutlinedLabel(this, format("x%s", getCurrencyFormat(count)), {-8, -76},
                     {.size = 22, .width = 120, .align = Align::Centre});
}

void TrainArticleRewardItem::showCheckMark()
{
    removeAllChildren();
    place(this, "train_itemCheck_2@2x.png", {16, -34});
}

void TrainArticleRewardItem::doItem()
{
    if (!getIsBtnTouchEnable()) return;
    if (article_) {
        if (getSlotIdx() != TrainSlot::kMembers || dataManager()->getIsUnionMember())
            uiManager()->showTrainQuestInfoPanel(getSlotIdx(), article_->getIndex(), article_);
        return;
    }
    uiManager()->closeTrainQuestInfoPanel();
    if (reward_->getObjType() == rcHearts &&
        int64_t(reward_->getObjCnt()) + dataManager()->getUserHeart() >= kMostHearts)
        THAlertView::ask(localeText("4078", kMostHearts), this, kHeartsAlert);
    else
        collect();
}

void TrainArticleRewardItem::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    if (button == AlertButton::kOk) collect();
}

void TrainArticleRewardItem::collect()
{
    constexpr float kRise = 0.3f;
    if (menu_) menu_->setEnabled(false);
    for (auto& part : getChildren())
        part->runAction(together({easeOut(moveBy(kRise, {0, 30}), kRise), fadeOut(kRise)}));
    userState()->requestTrainQuestReward(getTrainId(), getSlotIdx(), reward_->getIndex());
}

// ---------------------------------------------------------------- The train

TrainBody::TrainBody(int slot)
{
    Ref<TrainInfo> record = TrainInfo::ofSlot(slot);
    if (record->wagonCount() == 0) return;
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
        wagon.cell->setSlotIdx(slot);
        wagon.cell->setTrainId(record->getTrainID());
    }
}

void TrainBody::addWagon(Ref<TrainArticleRewardItem> cell, bool full)
{
    float x = 140 + kWagonPitch * static_cast<float>(wagons_.size());
    wagons_.push_back({place(this, "train_trainWagon_empty_1@2x.png", {x, -32}, Anchor::kTopLeft, -1),
                       place(this, "train_trainWagon_1@2x.png", {x, -32}, Anchor::kTopLeft, -1),
                       place(this, cell, {x + 20, -18})});
    showWagon(static_cast<int>(wagons_.size()), full);
}

TrainBody::Wagon* TrainBody::showWagon(int wagon, bool full)
{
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
        roll(wagon.empty, "train_trainWagon_empty");
        roll(wagon.full, "train_trainWagon");
    }
    setEnableBtn(!moves);
}

void TrainBody::trainWagonChange(int wagon)
{
    if (Wagon* loaded = showWagon(wagon, true)) loaded->cell->showCheckMark();
}

void TrainBody::trainWagonFulltoEmptyChange(int wagon) { showWagon(wagon, false); }

void TrainBody::setEnableBtn(bool enabled)
{
    for (auto& wagon : wagons_) wagon.cell->setIsBtnTouchEnable(enabled);
}
