/*
 * Carries one wish from its bubble to its reward. The constructor puts up the panel that fits the
 * action type. A tap then enters through one of the action functions, which mostly just note the
 * answer and start the panel's closing animation. The wish is settled later, in
 * doRemovePanelAfter, which credits the reward and updates the day's lists in VillagerManager.
 * Between the two steps the state lives in answer_ and in flags on the villager.
 */
#include "villager/rules/VillagerAction.h"

#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "town/layers/TownPanelLayer.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"
#include "villager/walking/VillagerActPanels.h"

namespace {
constexpr Point kTalkWhileAnswering{0, 35}, kTalkAfterwards{0, 70};
}

// The action keeps its own copy of the information, because the reward is worked out from it long
// after the constructor has returned.
VillagerAction::VillagerAction(Villager* villager, const Dictionary* information)
    : villager_(villager), information_(information->copy())
{
    doInit();
}

VillagerAction::~VillagerAction() { removeStatePanel(); }

// The type is stored on the villager first, since both the switch and doRemovePanelAfter read it
// from there. A type without a case leaves panel_ null, and taps that end in doClose then return
// false.
void VillagerAction::doInit()
{
    Villager* villager = villager_;
    villager->setActionType(information_->integer("ActType"));
    switch (villager->getActionType()) {
        case ActType::kRequest:
            // An item id of 0 means that no item is wanted, so no bubble appears.
            if (wantedItem()) setVilActionPanel(make<VillagerActObjectPanel>(villager, wantedItem()));
            break;
        case ActType::kPat:
            setVilActionPanel(make<VillagerActObjectPanel>(villager, VillagerActObjectPanel::Wish::Pat));
            break;
        case ActType::kTalk:
            setVilActionPanel(make<VillagerActObjectPanel>(villager, VillagerActObjectPanel::Wish::Talk));
            break;
        case ActType::kCatch:
            villager->setIsBadVillager(true);
            setVilActionPanel(make<VillagerActBadPanel>(villager));
            break;
    }
    callIf(panel_.get(), &THStatePanel::startAnimation);
}

int VillagerAction::wantedItem() const
{
    Dictionary* item = information_->dictionary("ReqItem");
    return item ? item->integer("ReqItemID") : 0;
}

// ---------------------------------------------------------------- The panel

void VillagerAction::setVilActionPanel(Ref<THStatePanel> panel)
{
    // The old panel must go first: panel_ is the handle by which it is taken off, and the
    // assignment would overwrite it.
    removeStatePanel();
    panel_ = std::move(panel);
    uiManager()->addVillagerStatePanel(panel_);
}

// panel_ is already null while takeOff runs, so nothing can reach the old panel through this
// object any more.
void VillagerAction::removeStatePanel() { TownPanelLayer::takeOff(std::exchange(panel_, nullptr)); }

void VillagerAction::checkObjectAmount(int itemId)
{
    callIf(panel_.get(), &THStatePanel::onVisibleLabel, itemId);
}

bool VillagerAction::isTouchObjectProductionStatePanel(Point inWorld) const
{
    return panel_ && panel_->isHit(inWorld);
}

bool VillagerAction::isTouchObjectTalkStatePanel(Point inWorld) const
{
    return villager_ && villager_->checkTalkPanelHit(inWorld);
}

// ---------------------------------------------------------------- The player's tap

bool VillagerAction::doObjectActionResult()
{
    // The order matters: without the item in the inventory, actionResult doesn't run, and the
    // bubble stays open for a later tap.
    return dataManager()->getInvenData(wantedItem()) && actionResult(1);
}

bool VillagerAction::doPatActionResult() { return actionResult(1); }

// Nothing is credited here. The talk bubble makes room for the question, and the chosen answer
// comes in through doTalkBtnResult.
bool VillagerAction::doTalkActionResult()
{
    removeStatePanel();
    Dictionary* question = information_->dictionary("Question");
    if (question && question->has("QuestionScript")) {
        setVilActionPanel(make<VillagerActQuestionPanel>(villager_.get(), question, this));
        panel_->talkBoxMove();
    }
    return true;
}

void VillagerAction::doTalkBtnResult(int answer)
{
    villager_->setTalkPanelPosition(kTalkWhileAnswering);
    actionResult(answer);
}

// A catch sets its own flag instead of going through actionResult, so answer_ keeps its initial
// value of 1.
bool VillagerAction::doCatchActionResult()
{
    villager_->setIsBadVilRemveIng(true);
    return doClose();
}

// The answer must be stored now, because the reward is computed from it only after the animation.
bool VillagerAction::actionResult(int answer)
{
    villager_->setIsRemoveing(true);
    answer_ = answer;
    return doClose();
}

// Without a panel there is nothing to animate, and the tap counts as having no effect.
bool VillagerAction::doClose()
{
    callIf(panel_.get(), &THStatePanel::resultAnimation);
    return bool(panel_);
}

// ---------------------------------------------------------------- Done

void VillagerAction::doRemovePanelAfter()
{
    // The strong reference keeps the villager alive up to the last line, which then needs no
    // member of this object.
    Ref<Villager> villager = villager_.get();
    villager->getActionType() == ActType::kCatch ? completeCatch() : completeWish();
    villager->setIsRemoveing(false);
}

void VillagerAction::completeWish()
{
    auto* manager = villagerManager();
    villager_->setTalkPanelPosition(kTalkAfterwards);
    // This takes the finished action off the day's lists, so it must come before sendActionResult,
    // which sends those lists. It may also give the villager the next action, but information_
    // still describes the finished one.
    if (manager->checkVilActRemain(villager_->getVilActIndex(), villager_)) {
        villager_->setActionAgain(true);
    } else {
        villager_->setTalkPanelVisible(true);
        villager_->walk();
    }
    villager_->setActionMode(false);
    manager->sendActionResult(information_, answer_, manager->BadVillagerListCount(), actionReward());
    // Only the line is used here, so the user level is passed as 0.
    if (std::string line = daily::rewardOf(information_, answer_, 0).line; !line.empty())
        villager_->setTalkPanelMsg(line);
    manager->countActionDone();
}

// All bad villagers of a day share one action, which is done when the last of them is caught.
void VillagerAction::completeCatch()
{
    auto* manager = villagerManager();
    if (dataManager()->isMyTown()) {
        // The caught villager is still in the list until badVillagerCatchResult runs below, hence
        // the - 1. With three in town the catches report 2, 1 and 0, and only the last one counts
        // as a finished action.
        int left = manager->BadVillagerListCount() - 1;
        if (left == 0) {
            manager->checkVilActRemain(villager_->getVilActIndex(), villager_);
            manager->countActionDone();
        }
        manager->sendActionResult(information_, answer_, left, actionReward());
    }
    manager->badVillagerCatchResult(information_->text("VilID"));
}

// The reward is credited while the arguments of sendActionResult are evaluated, so before the
// request goes out.
int VillagerAction::actionReward()
{
    Villager* villager = villager_;
    auto reward = daily::rewardOf(information_, answer_, dataManager()->getUserLevel());
    switch (reward.currency) {
        case 'G':
            credit({Currency::Gold, reward.amount});
            uiManager()->showTakeGoldIcon(villager, reward.amount, 1);
            break;
        case 'E':
            dataManager()->plusUserExp(reward.amount);
            userState()->updateUserExp();
            uiManager()->showTakeExpIcon(villager, reward.amount, 1);
            break;
        case 'H':
            credit({Currency::Hearts, reward.amount});
            uiManager()->showTakeHeartIcon(villager, reward.amount, reward.amount);
            break;
    }
    return reward.amount;
}
