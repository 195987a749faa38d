/*
 * Gives out the rewards of a completed quest. setResult walks through rewardsInfo, passes each
 * entry to give and picks up the quest number on the way, then refreshes the weekly view or
 * removes the quest. The base handler runs last, also after a failed parse.
 */
#include "net/replies/quest/QuestCompleteReceiver.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/Reply.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VilClothData.h"
#include "villager/rules/VillagerManager.h"

namespace {
constexpr int kReportedQuest = 3002;  // the players who come this far stay
}

void QuestCompleteReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        int quest = 0;
        auto* rewards = data()->array("rewardsInfo");
        for (int i = 0; rewards && i < rewards->count(); ++i) {
            auto* reward = rewards->at<Dictionary>(i);
            if (!reward) continue;
            // The number may stand in any entry, and the last entry that has one decides. If none
            // has it, quest stays 0.
            if (reward->get<String>("quest")) quest = reward->integer("quest");
            give(reward);
        }
        if (weeklyQuest_ != 0)
            uiManager()->refreshWeeklyQuestView();
        else
            QuestManager::shareInstance()->removeQuest(quest);
        // Stands outside the choice above, so the number is compared for weekly quests too.
        if (quest == kReportedQuest) gameManager()->adbrixRetention(quest, "");
    }
    BaseReceiver::setResult(reply);
}

void QuestCompleteReceiver::give(const Dictionary* reward)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    std::string type = reward->text("type");
    int count = reward->integer("cnt"), item = reward->integer("item");
    // An entry that reply::pay accepts is finished here. The types below need an item, so an entry
    // without one ends here as well.
    if (reply::pay(type, count) || !reward->get<String>("item")) return;

    auto panel = make<Dictionary>();
    panel->set("objID", format("%d", item));
    if (type == "P") {
        store->addItemToInven(reply::productOf(item).get(), count);
    } else if (type == "I") {
        panel->set("rewType", "E");
        screens->showGetItem(panel);
    } else if (type == "U") {
        // Unlike "I", this type also shows an amount: item 12 with cnt 3 gives objID "12" and
        // rewCnt "3".
        panel->set("rewType", "U");
        panel->set("rewCnt", format("%d", count));
        screens->showGetItem(panel);
    } else if (type == "V") {
        std::string villager = reward->text("item");
        // showVillagers takes a list, so the single newcomer is wrapped in an array.
        auto arrived = make<Array>();
        arrived->add(villager);
        screens->showVillagerGetItemPanel(villager);
        villagerManager()->showVillagers(arrived);
        cookManager()->addNewVillager(villager);
        userState()->villagerOnOff();
    } else if (type == "VC") {
        store->setQuestRewardUserDataCnt(reward->text("item"), reward->text("cnt"));
        // The reward is recorded before this lookup, so an outfit that is not found costs only the
        // panel.
        if (auto* outfit = store->getVilClothData(reward->text("item")))
            screens->showVillagerClothBuyPanel(outfit);
    }
}
