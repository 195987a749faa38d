/*
 * Connects a villager's state with the panels and icons shown over the villager, and settles what
 * a tap on them brings. In action mode `actionResult` hands the tap to the wish's action,
 * otherwise to the heart panel. Once a tapped heart panel has finished its animation, it calls
 * `doRemoveSocialPanelAfter`, which settles the gift by one route in the player's own town and by
 * another elsewhere. The mood methods tint the body and hang icons or clouds on the villager.
 */
#include "data/codes/Currency.h"
#include "data/codes/RewardLetters.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/rewards/Reward.h"
#include "town/layers/TownPanelLayer.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerAction.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"
#include "villager/walking/VillagerIcons.h"
#include "villager/walking/VillagerSocialPanel.h"
#include "villager/walking/VillagerTalkPanel.h"

// The panels and icons over a villager: the wish, a heart, a line and the mood.

// ---------------------------------------------------------------- The wish

void Villager::setVillagerActInfo(const Dictionary* information)
{
    // The villager keeps a copy of its own, so later changes to the caller's dictionary do not
    // reach it. Null clears the wish.
    actionInfo_ = information ? information->deepCopy() : nullptr;
}

void Villager::setVillagerAction()
{
    // While an action is running, new information stays in `actionInfo_` and waits for a later
    // call.
    if (getActionMode() || !actionInfo_) return;
    tap_ = tapHandled_ = false;
    setActionMode(true);
    removeStatePanel();
    action_ = make<VillagerAction>(this, actionInfo_.get());
}

void Villager::againActionCheck()
{
    if (getActionAgain()) setVillagerAction();
}

bool Villager::actionResult()
{
    // True means that the tap was used. On the heart route it also sets the removing flag, which
    // makes `ccTouchesBegan` refuse touches until `doRemoveSocialPanelAfter` clears it.
    if (!getActionMode()) {
        setIsRemoveing(socialPanel_ && socialPanel_->doActionResult());
        return getIsRemoveing();
    }
    switch (action_ ? getActionType() : 0) {
        case ActType::kRequest:
            return action_->doObjectActionResult();
        case ActType::kPat:
            return action_->doPatActionResult();
        case ActType::kTalk:
            return action_->doTalkActionResult();
        case ActType::kCatch:
            return action_->doCatchActionResult();
        default:
            return false;
    }
}

void Villager::doRemovePanelAfter()
{
    // The local reference keeps the action alive should the call itself clear `action_`.
    if (Ref<VillagerAction> action = action_) action->doRemovePanelAfter();
}

void Villager::removeStatePanel()
{
    // `action_` is emptied before the call, so code that runs during the removal already finds no
    // action.
    if (auto action = std::exchange(action_, nullptr)) action->removeStatePanel();
}

void Villager::checkObjectAmount(int itemId)
{
    callIf(action_.get(), &VillagerAction::checkObjectAmount, itemId);
}

void Villager::changeIndex(int doneIndex)
{
    // Only an index above the finished one moves down: with index 3, finishing 1 gives 2, while
    // finishing 3 or 5 leaves 3.
    if (doneIndex < getVilActIndex()) setVilActIndex(getVilActIndex() - 1);
}

// ---------------------------------------------------------------- Hearts

void Villager::showSocialPanel()
{
    removeSocialPanel();
    DoAllUnSchedule();
    socialPanel_ = make<VillagerSocialPanel>();
    socialPanel_->initSocialVilAction(this);
    // Must follow `initSocialVilAction`, because the gauge icon is created for the villager that
    // is set there.
    resetSocialPanel();
    uiManager()->addVillagerStatePanel(socialPanel_);
    socialPanel_->startAnimation();
}

void Villager::resetSocialPanel()
{
    if (socialPanel_ && getSocialNowCount() >= kFullGauge) socialPanel_->setFullSocialIcon();
}

const Node* Villager::getSocialPanel() const { return getSocialMode() ? socialPanel_.get() : nullptr; }

void Villager::removeSocialPanel() { TownPanelLayer::takeOff(std::exchange(socialPanel_, nullptr)); }

void Villager::doRemoveSocialPanelAfter()
{
    auto* ui = uiManager();
    // Lets the villager take touches again, on both routes below.
    setIsRemoveing(false);
    waiting();
    if (ui->getIsMyTown()) {
        userState()->rewardVillagerTouch(id_, getSocialNowCount(), getSocialRewardType(),
                                         getSocialRewardCnt());
        // The last argument is 1 below a full gauge and 3 once the gauge is full.
        ui->showTakeHeartIcon(this, getSocialRewardCnt(), getSocialNowCount() < kFullGauge ? 1 : 3);
        return villagerManager()->checkSocialAfterAction(id_, this);
    }
    bool cardIsOpen = giveVisitReward();
    dataManager()->decreaseRemainHeartActionCount();
    ui->setIsHeartReward(cardIsOpen);  // the card with the visit's rewards waits for the gift's card
    if (!cardIsOpen) ui->showGetHeartActionReward();
    villagerManager()->addSocialActionVillager(id_);
}

// Gives the visitor's gift. Currencies were already credited at the tap. Returns whether a card shows the
// gift.
bool Villager::giveVisitReward()
{
    auto* ui = uiManager();
    const std::string type = getSocialRewardType();
    const int count = getSocialRewardCnt();
    if (type == Coding::kLetter.hearts) ui->showTakeHeartIcon(this, count, count);
    if (type == Coding::kLetter.gold) ui->showTakeGoldIcon(this, count, 1);
    if (type == RewardLetter::kExperience) ui->showTakeExpIcon(this, count, 1);
    // For goods and objects the reward count holds an id, not an amount: 205 means one piece of
    // item 205. An id without a record gives nothing, and the method then returns false.
    if (Ref<MapObj> goods = type == RewardLetter::kProduct ? MapObj::mapObjWithID(count) : nullptr) {
        dataManager()->addItemToInven(goods, 1);
        ui->showTakeItemIcon(this, goods);
    }
    if (type != RewardLetter::kObject) return false;
    announceReward(RewardKind::kObject, std::to_string(count), "1");
    return true;
}

// ---------------------------------------------------------------- What the villager says

void Villager::setTalkPanelPosition(Point position)
{
    if (talkPanel_) talkPanel_->setPosition(position);
}

void Villager::setTalkPanelVisible(bool visible) { callIf(talkPanel_.get(), &Node::setVisible, visible); }

void Villager::setTalkPanelMsg(const std::string& text)
{
    callIf(talkPanel_.get(), &VillagerTalkPanel::setMsg, text);
}

bool Villager::checkTalkPanelHit(Point inWorld) const { return talkPanel_ && talkPanel_->isHit(inWorld); }

const Node* Villager::speechBubble() const { return callIf(talkPanel_.get(), &VillagerTalkPanel::bubble); }

// ---------------------------------------------------------------- The mood

void Villager::setHappyIcon(int kind)
{
    // A bad villager stays grey and gets no happy icon.
    if (getIsBadVillager()) return;
    setGrayColor(false);
    addVillagerIcon<VillagerHappyIcon>(this, this, kind, {20, 50}, kAboveBodyZ);
}

void Villager::setTouchIcon(int times)
{
    // Takes away the icon of the previous pat, so quick pats do not pile up icons.
    removeChild(touchIcon_);
    touchIcon_ = addVillagerIcon<VillagerTouchActionIcon>(this, this, times, {15, 20}, kAboveBodyZ + 1);
}

void Villager::setBadVillagerAction()
{
    // Has an effect only while the villager is not yet marked as bad, so call it before setting
    // that mark.
    if (getIsBadVillager()) return;
    removeChild(clouds_);
    auto clouds = make<VillagerActBadEffectAni>();
    clouds->initVillagerAction(this);
    addChild(clouds, kAboveBodyZ);
    clouds_ = clouds;
}

void Villager::badVillagerActionResult()
{
    SoundUtil::playSound("effect_obj_villager_peace");
    removeChild(clouds_);
}

void Villager::setGrayColor(bool gray) { body_->setColor(gray ? Color{166, 166, 166} : kWhite); }
