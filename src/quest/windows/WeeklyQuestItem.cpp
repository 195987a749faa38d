/*
 * Builds one row of the weekly missions and handles its buttons. setIteminfo() draws the rewards
 * and the task, and then questStateChange() adds what the status calls for: a stamp, a button that
 * collects the rewards, or the link and cash buttons, with a cover if the mission is locked.
 * Collecting changes the row at once and sets the next mission running. Paying cash asks first and
 * checks the mission again after the answer, because it may have changed by then.
 */
#include "quest/windows/WeeklyQuestItem.h"

#include "data/codes/ObjectTypes.h"
#include "data/codes/RewardCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/model/QuestManager.h"
#include "quest/windows/QuestLink.h"
#include "quest/windows/QuestParts.h"
#include "town/effects/QuickShowCashInfo.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

enum TaskAlert { kPassTaskAlert = 10000, kShortOfCashAlert = 10001 };
constexpr int kStampTag = 1234567, kPassTag = 1, kCollectedOpacity = 153, kGap = 15;
constexpr float kTaskY = 112;  // centre of the upper row
constexpr RewardRow kRewards{.single = 478, .first = 336, .pitch = 282, .y = 42, .textSize = 22};

// One experience reward has to cover the rest of the level by itself. If the level began at 1000,
// needs 400 and the player has 1250, then 250 are gained and 150 are missing, so a reward of 150
// is enough. requiredExpToNextLevel() is thus used as the length of the level, not as a total. At
// the highest level the answer is false.
bool bringsLevel(const THQuest& mission)
{
    int level = dataManager()->getUserLevel();
    if (level >= dataManager()->getMaxLevel()) return false;
    int64_t gained = dataManager()->getUserExp() - dataManager()->requiredExpToCurrentLevel(level);
    int64_t missing = dataManager()->requiredExpToNextLevel(level) - gained;
    return std::ranges::any_of(mission.getRewards(), [=](auto& reward) {
        return reward->getCode() == rcExperience && reward->getItemCnt() >= missing;
    });
}

}  // namespace

void WeeklyQuestItem::setIteminfo(THQuest* mission, int step)
{
    mission_ = mission;
    step_ = step;
    background_ = place(this, "weeklyMission_step_bg@2x.png", {0, 0}, Anchor::kBottomLeft);
    if (!background_) return;
    initBG();
    place(background_, formatText("weeklyMission_step%02d_txt@2x.png", step + 1), fromTop(0, -kGap),
          Anchor::kTopLeft, 1);
    // The contents come before the state, because a collected mission fades the parts that are
    // already on the background and a locked one covers them.
    redrawArticle();
    questStateChange();
}

// The step's title sticks out kGap above the background, so the row asks for that much more
// height.
int WeeklyQuestItem::getBGContentSize(E_SCROLL_DIR)
{
    return static_cast<int>(getContentSize().height) + kGap;
}

// A locked mission stays disabled even when its row is in sight.
void WeeklyQuestItem::SetItemButtonenable(bool inSight)
{
    if (buttons_) buttons_->setEnabled(inSight && !locked_);
}

THArticle* WeeklyQuestItem::task() const
{
    return mission_->getArticles().empty() ? nullptr : mission_->getArticles().front().get();
}

void WeeklyQuestItem::redrawArticle()
{
    addRewards(background_, *mission_, kRewards);
    THArticle* shown = task();
    if (!shown) return;
    // A collected mission shows its full count, such as 5/5, whatever count the task still holds.
    int count = mission_->getStatus() == THQuest::Rewarded ? shown->getReqCount() : shown->getUsrCount();
    addTaskPicture(background_, *shown, {100, 96});
    addOutlinedLabel(background_, formatText("%d/%d", count, shown->getReqCount()), {100, 34},
                     {.color = kCountInk}, Anchor::kMiddle);
    addLabel(background_, shown->getTitle(), {196, kTaskY}, {.size = 28, .width = 350, .height = 62},
             Anchor::kLeft);
}

void WeeklyQuestItem::questStateChange()
{
    int status = mission_->getStatus();
    if (status == THQuest::Rewarded) {
        showAsCollected();
    } else if (status == THQuest::Complete) {
        buttons_ = addButtons(
            background_, this,
            {{"weeklyMission_btn_comp", {612, kTaskY}, &WeeklyQuestItem::doComplete, Anchor::kLeft}});
    } else {
        // The link and cash buttons exist only if there is a task, which lets their handlers use
        // task() without a test for null.
        if (task()) addTaskButtons(*task());
        // The first mission is never locked. A later one opens when doComplete() of the mission
        // before it sets it to Running.
        locked_ = status == THQuest::New && step_ > 0 && mission_->getQStatus() != THQuest::Running;
        if (locked_) place(background_, "weeklyMission_stepDisable_bg@2x.png", {0, 0}, Anchor::kBottomLeft);
    }
    // Applies the lock to the buttons that were just added.
    SetItemButtonenable(true);
}

void WeeklyQuestItem::addTaskButtons(const THArticle& task)
{
    // The limit of 1 has to match the one in showPassPrice(), which sets the button's price and
    // state below.
    bool linked = hasLink(task), forSale = task.getPassCash() >= 1;
    buttons_ = addButtons(
        background_, this,
        {{"weeklyMission_btn_go", {728, kTaskY}, &WeeklyQuestItem::doLink, Anchor::kLeft, kNoTag, !linked},
         {"weeklyMission_btn_pass",
          {610, kTaskY},
          &WeeklyQuestItem::doCashPass,
          Anchor::kLeft,
          kPassTag,
          !forSale}});
    if (!buttons_) return;
    passButton_ = buttons_->getChild<MenuItem>(kPassTag);
    if (auto* link = buttons_->getChild<MenuItem>(kNoTag)) link->setEnabled(linked);
    showPassPrice(passButton_, task);
}

Node* WeeklyQuestItem::showAsCollected()
{
    background_->removeChild(buttons_);
    place(background_, "weeklyMission_img_comp@2x.png", {612, kTaskY}, Anchor::kLeft);
    background_->setOpacity(kCollectedOpacity);
    // Fades the parts to 153 of 255, or 60 percent. The stamp is added afterwards and so keeps its
    // full strength.
    for (auto& part : background_->getChildren()) part->setOpacity(kCollectedOpacity);
    Sprite* stamp = place(background_, "weeklyMission_comp_chk@2x.png", fromTop(100, 58), Anchor::kMiddle, 2);
    if (stamp) stamp->setTag(kStampTag);
    return stamp;
}

// ---------------------------------------------------------------- Buttons

// The week can end while the missions are open. Within a second the window says so.
bool WeeklyQuestItem::isOver() const
{
    return mission_->getIsTimeLimitQuest() && mission_->remainingSeconds() == 0;
}

void WeeklyQuestItem::doComplete()
{
    if (isOver()) return;
    auto* quests = questManager();
    // Worked out before the reward is given, as it compares the reward with the player's present
    // level and experience.
    quests->setIsRewardLevelUP(bringsLevel(*mission_));
    if (Node* stamp = showAsCollected()) {
        stamp->setScale(1.2f);
        stamp->runAction(sequence({scaleTo(0.15f, 0.8f), scaleTo(0.05f, 1)}));
    }
    showRewardEffects();

    // The weekly missions are counted from getWeekEventCnt(). With a count of 2, the mission of
    // step 1 has index 3 and the next one 4. After the last mission there may be none, hence the
    // test for null below.
    THQuest* next = quests->getQuestsIndex(quests->getWeekEventCnt() + step_ + 1);
    gameManager()->rewardWeeklyQuest(mission_, next);
    mission_->setQStatus(THQuest::Rewarded);
    if (next) next->setQStatus(THQuest::Running);
    uiManager()->setWeeklyQuestCheckbox(false);
    quests->setExistCompletedQuest(false);
    quests->setIsAniNewWeeklyQuestComplete(true);
}

void WeeklyQuestItem::showRewardEffects()
{
    constexpr Point kFromReward{-88, 30};
    for (size_t i = 0; auto& reward : mission_->getRewards()) {
        auto effect = make<QuickShowCashInfo>();
        // Starts to the upper left of each reward: a lone one at 478, 42 gets its effect at 390,
        // 72.
        effect->setPosition(Point{kRewards.x(*mission_, i++), kRewards.y} + kFromReward);
        effect->initWeeklyQuestWithValue(reward->getRewardText(), reward->getCode());
        background_->addChild(effect, kQuestEffectZ, kQuestEffectTag);
    }
}

void WeeklyQuestItem::doLink() { QuestLink(*task(), QuestLink::From::Weekly).follow(); }

void WeeklyQuestItem::doCashPass()
{
    int price = task()->getPassCash();
    auto leave = [] {
        uiManager()->closeWeeklyQuestView(false);
        uiManager()->setScrollingShopItemID(kNoItem);
    };
    // The question holds a Ref to the row, so the row survives if the list is rebuilt before the
    // player answers. If checkFunds() fails, the question isn't asked.
    if (checkFunds({Currency::Cash, price}, leave, kShortOfCashAlert))
        THAlertView::ask(
            localeText(Text::kFinishForCash, price), [row = Ref<WeeklyQuestItem>(this)] { row->pass(); },
            kPassTaskAlert);
}

// While the question was open, a reply may have replaced the rows, or the player may have completed the task.
void WeeklyQuestItem::pass()
{
    // A full task or an ended week must not cost cash any more.
    if (task()->isFull() || isOver()) return;
    SoundUtil::playSound("effect_SeedDown");
    userState()->setCanCashPass(true);
    // A refused payment leaves the button as it is and shows no cost. The button is held weakly,
    // so it can also be gone although the row still exists.
    if (!userState()->cashPass(task()) || !passButton_) return;
    passButton_->setEnabled(false);  // disabled until the reply rebuilds the list
    // Starts 5 left of the button's right edge and 10 below the middle of its row.
    showPassCost(background_, *task(), {passButton_->getBoundingBox().maxX() - 5, kTaskY - 10});
}
