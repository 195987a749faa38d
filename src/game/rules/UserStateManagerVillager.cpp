#include "data/codes/RewardLetters.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/rules/UserStateManager.h"
#include "net/requests/GameRequest.h"
#include "ui/parts/Purchase.h"

// Villagers' rewards and wishes: applied at once, then sent to the server.

namespace {

void receive(UserStateManager& rules, const std::string& letter, int count)
{
    if (auto currency = Coding::kLetter.decode(letter)) return credit({*currency, count});
    dataManager()->plusUserExp(count);
    rules.updateUserExp();
}

// Stores the villagers' actions of the day and returns them in the form of the requests.
Ref<Dictionary> storeActions(const Array* all, const Array* current, const std::string& badCount)
{
    dataManager()->setVilActAllList(all);
    dataManager()->setVilActCurrentList(current);
    dataManager()->setBadVilCount(toInt(badCount));
    auto actions = make<Dictionary>();
    actions->set("villAllList", Ref<Object>(all ? all->copy() : make<Array>()));
    actions->set("villCurrentList", Ref<Object>(current ? current->copy() : make<Array>()));
    actions->set("badCount", badCount);
    return actions;
}

void useOneOf(int itemId)
{
    Ref<MapObj> one = MapObj::mapObjWithMapObj(dataManager()->getInvenData(itemId));
    if (!one) return;
    one->setAmount(1);
    dataManager()->usingItemInInven(one);
}

}  // namespace

void UserStateManager::visitGetHeart(const std::string& villager, const std::string& letter, int count)
{
    auto reward = make<Dictionary>();
    reward->set("touchVillager", villager);
    reward->set("rewardType", letter);
    reward->set("rewardCnt", formatText("%d", count));
    // Sent first, as the request notes how much of the reward the purse has room for.
    request().visitGetHeart(reward, dataManager()->getFUID());
    // For an object `count` is its id.
    bool isObject = letter == RewardLetter::kObject || letter == RewardLetter::kProduct;
    if (!isObject) receive(*this, letter, count);
}

void UserStateManager::rewardVillagerTouch(const std::string& villager, int touches,
                                           const std::string& letter, int count)
{
    receive(*this, letter, count);
    dataManager()->setSocialVilData(villager);
    request().rewardVillagerTouch(villager, touches);
}

void UserStateManager::villagerActListRequest(Array* all, Array* current, const std::string& badCount,
                                              const std::string& seconds)
{
    auto actions = storeActions(all, current, badCount);
    // The time at which the list was made: the next day's list depends on it.
    dataManager()->setVilActServerTime(toInt64(seconds));
    actions->set("villActTime", seconds);
    request().sendVilActList(actions);
}

void UserStateManager::villagerActionRequest(Dictionary* action, Array* all, Array* current, int button,
                                             const std::string& badCount, int rewardCount)
{
    // The keys are "G1" to "G3", "E1" to "E3" and "H"; the letter is the kind of reward.
    auto* rewards = action->dictionary("Reward");
    std::string type = rewards ? rewards->text(button == 1 ? "Rew1Type" : "Rew2Type") : "";
    auto reward = make<Dictionary>();
    for (const char* known : {"G1", "G2", "G3", "E1", "E2", "E3", "H"}) {
        if (type != known) continue;
        reward->set("rewardType", type.substr(0, 1));
        reward->set("rewardCount", formatText("%d", rewardCount));
    }
    auto where = make<Dictionary>();
    where->set("town", dataManager()->getTownID());
    where->set("uid", dataManager()->getUserID());

    auto result = make<Dictionary>();
    result->set("actId", action->text("VilActID"));
    result->set("actBt", formatText("%d", button));
    result->set("reward", reward);
    result->set("where", where);
    result->set("villActList", storeActions(all, current, badCount));
    if (auto* needed = action->dictionary("ReqItem"); needed && needed->has("ReqItemID")) {
        auto item = make<Dictionary>();
        item->set("objSeq", needed->text("ReqItemID"));
        item->set("objCnt", "1");
        result->set("require", item);
        useOneOf(needed->integer("ReqItemID"));
    }
    request().sendVilActResult(result);
}
