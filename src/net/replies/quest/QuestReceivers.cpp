/*
 * Handles replies about quests: paying out a finished quest, passing a task for cash and storing
 * the weekly badge. The reward receiver does its work in applySuccess, while the other two
 * override setResult and let the base handler run before they touch the screens, whatever the
 * outcome of the request.
 */
#include "net/replies/quest/QuestReceivers.h"

#include "data/codes/RewardLetters.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/Reply.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

void QuestCompleteReceiver::applySuccess()
{
    int quest = 0;
    for (auto& reward : all<Dictionary>(data()->array("rewardsInfo"))) {
        // The last entry with a quest number decides which quest is removed; if none has one,
        // quest stays 0.
        if (reward->get<String>("quest")) quest = reward->integer("quest");
        give(reward);
    }
    if (weeklyQuest_ != 0)
        uiManager()->refreshWeeklyQuestView();
    else
        questManager()->removeQuest(quest);
}

void QuestCompleteReceiver::give(const Dictionary* reward)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    std::string type = reward->text("type");
    // The item is read as a number for products and panels; villagers and clothes use the text of
    // the same field.
    int count = reward->integer("cnt"), item = reward->integer("item");
    // Whatever reply::pay accepts needs no item, so it is tried before the item is checked.
    if (reply::pay(type, count) || !reward->get<String>("item")) return;

    auto panel = make<Dictionary>();
    panel->set("objID", formatText("%d", item));
    if (type == RewardLetter::kProduct) {
        store->addItemToInven(reply::productOf(item).get(), count);
    } else if (type == RewardLetter::kObject) {
        panel->set("rewType", "E");
        screens->showGetItem(panel);
    } else if (type == RewardLetter::kCoupon) {
        panel->set("rewType", "U");
        // Only coupons carry an amount to the panel: item 12 with cnt 3 gives objID "12" and
        // rewCnt "3".
        panel->set("rewCnt", formatText("%d", count));
        screens->showGetItem(panel);
    } else if (type == RewardLetter::kVillager) {
        villagerManager()->moveIn(reward->text("item"));
    } else if (type == RewardLetter::kCloth) {
        store->setQuestRewardUserDataCnt(reward->text("item"), reward->text("cnt"));
        // Only the panel depends on this lookup; the reward itself has been recorded by the call
        // before.
        if (auto* outfit = store->getVilClothData(reward->text("item")))
            screens->showVillagerClothBuyPanel(outfit);
    }
}

void CashPassReceiver::setResult(const Dictionary* reply)
{
    BaseReceiver::setResult(reply);
    uiManager()->updateQuestDetailView();
    uiManager()->refreshWeeklyQuestView();
}

// Makes sure that a dropped request leaves the player able to pass a task for cash, whatever the
// flag held before.
void CashPassReceiver::dropped() { userState()->setCanCashPass(true); }

void WeekBadgeReceiver::setResult(const Dictionary* reply)
{
    BaseReceiver::setResult(reply);
    auto* screens = uiManager();
    screens->setWeeklyQuestBadge(false);
    // Overwrites the remembered position before the view is opened, so the list does not start
    // from an older one.
    dataManager()->setScrollBarPosition(ScrollMemory::kWeeklyQuests, {});
    // The badge and the position above are updated even if no window may open; just the view is
    // left out.
    if (mayOpenWindow()) screens->openWeeklyQuestView();
}
