/*
 * Shows what one wagon needs or brings, and handles the tap on it. The constructor used decides
 * the mode for good, as it sets either the article or the reward. A tap on an article opens the
 * panel of that wagon; a tap on a reward collects it, after a question if hearts would be lost.
 * The slot and the train id must be set after construction, since the panel and the request use
 * them.
 */
#include "quest/train/TrainArticleRewardItem.h"

#include "data/codes/RewardCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/TrainInfo.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kHeartsAlert = 1000;
constexpr float kGoodsScale = 0.9f;

Ref<Sprite> asGoods(Ref<Sprite> picture)
{
    if (picture) picture->setScale(kGoodsScale);
    return picture;
}

}  // namespace

TrainArticleRewardItem::TrainArticleRewardItem(TrainArticle* article) : article_(article)
{
    // A loaded wagon gets no button, so it can't be tapped.
    if (article->getIsComplete())
        showCheckMark();
    else
        addLoad(asGoods(goodsPicture(article->getObjID())), {12, -10}, article->getNeedCnt());
}

TrainArticleRewardItem::TrainArticleRewardItem(TrainReward* reward) : reward_(reward)
{
    // A collected reward leaves the node empty, without picture or button.
    if (reward->getIsReward()) return;
    if (reward->getObjType() == rcProduct)
        addLoad(asGoods(productPicture(reward->getObjID())), {12, -10}, reward->getObjCnt());
    else
        addLoad(filling(rewardIcon(reward->getObjType()), {86, 76}), {10, -10}, reward->getObjCnt());
}

void TrainArticleRewardItem::addLoad(Ref<Sprite> picture, Point at, int count)
{
    menu_ = addButtons(this, this, {{"train_btnItem", {0, 0}, &TrainArticleRewardItem::doItem}});
    place(this, picture, at);
    addOutlinedLabel(this, formatText("x%s", getCurrencyFormat(count)), {-8, -76},
                     {.size = 22, .width = 120, .align = Align::Centre});
}

void TrainArticleRewardItem::showCheckMark()
{
    // This takes the button away too, so a wagon that was just loaded no longer reacts.
    removeAllChildren();
    place(this, "train_itemCheck_2@2x.png", {16, -34});
}

void TrainArticleRewardItem::doItem()
{
    if (!getIsBtnTouchEnable()) return;
    if (article_) {
        // On the members' platform, a tap by anyone else does nothing.
        if (getSlotIdx() != TrainSlot::kMembers || dataManager()->getIsUnionMember())
            uiManager()->showTrainQuestInfoPanel(getSlotIdx(), article_->getIndex(), article_);
        return;
    }
    uiManager()->closeTrainQuestInfoPanel();
    const int most = dataManager()->getMaxHeartCount();
    // With room for 100 hearts and 95 owned, a reward of 5 is collected at once, while 6 asks
    // first.
    if (reward_->getObjType() == rcHearts && reward_->getObjCnt() > most - dataManager()->getUserHeart())
        THAlertView::ask(localeText(Text::kHeartsWouldBeLost, most), this, kHeartsAlert);
    else
        collect();
}

void TrainArticleRewardItem::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    // Any other answer leaves the reward on the wagon, and the button stays usable.
    if (button == AlertButton::kOk) collect();
}

void TrainArticleRewardItem::collect()
{
    constexpr float kRise = 0.3f;
    // Disabled before the request, so that a second tap during the fade can't ask for the same
    // reward again.
    if (menu_) menu_->setEnabled(false);
    for (auto& part : getChildren())
        part->runAction(together({easeOut(moveBy(kRise, {0, 30}), kRise), fadeOut(kRise)}));
    userState()->requestTrainQuestReward(getTrainId(), getSlotIdx(), reward_->getIndex());
}
