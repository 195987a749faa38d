/*
 * Reports quest, villager, clothing and train quest progress to the server. Two helpers build the
 * acts that several methods share, and the callers then choose the receiver for the reply. Methods
 * that take records or results from outside send nothing when given null. Train quest slots are
 * counted from 0 in the game, and most of those acts shift them by one on the way out while the
 * receiver keeps the game's number.
 */
#include "data/codes/TutorialSteps.h"
#include "data/records/UserData.h"
#include "data/store/DataManager.h"
#include "data/store/ServerConfig.h"
#include "game/flow/GameManager.h"
#include "net/replies/ActReceiver.h"
#include "net/replies/quest/QuestReceivers.h"
#include "net/replies/quest/TrainQuestReceiver.h"
#include "net/replies/town/VillagerReceivers.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"

namespace {

// Builds the act without sending it, so the caller can pick a quest handler or a plain one. The
// quest number travels as text inside "questInfo": quest 12 followed by 13 gives "12" and "13",
// with "Y" or "N" for weekly.
Act completeAct(int questId, const std::string& next, bool weekly)
{
    auto quest = make<Dictionary>();
    quest->set("quest", formatText("%d", questId));
    quest->set("nextQuest", next);
    quest->set("weekendQuest", weekly ? "Y" : "N");
    Act act("setUserQuestComplete", Act::Asks);
    act.user().town().set("questInfo", quest).ids();
    return act;
}

// Marks and weekly badges use the same act and differ in the kind passed here and in the receiver.
Act statusAct(int questId, int status, Act::Kind kind)
{
    Act act("setQuestStatus", kind);
    act.user().set("quest", questId).set("status", status).ids();
    return act;
}

}  // namespace

void GameRequest::sendQuestArticle(const Array* records)
{
    if (!records) return;
    Act act("setUserQuestArticle", Act::Asks);
    act.user().town().set("questInfo", records).ids();
    auto receiver = act.questHandler<BaseReceiver>(false);
    // The receiver gets the same records that were sent, so the reply can be matched with the
    // quest actions they describe.
    receiver->setQuestActions(records);
    act.send(receiver);
}

void GameRequest::sendQuestComplete(int questId)
{
    Act act = completeAct(questId, "", false);
    act.send(act.questHandler<QuestCompleteReceiver>(true));
}

void GameRequest::sendWeeklyQuestComplete(int questId, int nextId)
{
    // A next id of 0 means that no quest follows and is sent as empty text, not as "0".
    Act act = completeAct(questId, nextId == 0 ? "" : formatText("%d", nextId), true);
    auto receiver = act.handler<QuestCompleteReceiver>(true);
    receiver->setWeeklyQuestId(questId);
    act.send(receiver);
}

void GameRequest::sendQuestPass(int questId, int task)
{
    // The task number is nested: "articles" holds "no", and the quest dictionary holds "articles".
    // Quest 12 with task 2 sends "12" and "2", both as text.
    auto article = make<Dictionary>();
    article->set("no", formatText("%d", task));
    auto quest = make<Dictionary>();
    quest->set("quest", formatText("%d", questId));
    quest->set("articles", article);
    Act act("setUserQuestPass", Act::Reports);
    act.user().town().set("questInfo", quest).ids();
    act.send(act.questHandler<CashPassReceiver>(true));
}

void GameRequest::setQuestView(int questId)
{
    Act act("setQuestRead", Act::Asks);
    act.user().set("quest", questId).ids();
    act.send(act.handler<BaseReceiver>(false));
}

void GameRequest::setQuestMark(int questId, int status)
{
    // Sent in the background, unlike the badge act below, which uses the same name and parameters.
    Act act = statusAct(questId, status, Act::AsksInBackground);
    act.send(act.handler<BaseReceiver>(false));
}

void GameRequest::setWeeklyBadge(int questId, int status)
{
    Act act = statusAct(questId, status, Act::Asks);
    act.send(act.handler<WeekBadgeReceiver>(false));
}

void GameRequest::sendVillOnOff()
{
    auto* player = dataManager()->getMyUserData();  // not the shown record, which may be a friend's
    auto villagers = player ? player->getVillagerData() : Ref<Array>();
    // Without villager data nothing is sent, not even the tutorial completion below.
    if (!villagers) return;
    bool tutorial = gameManager()->isTutorial();
    // The completion goes out before the villager act, which then carries the finished step. The
    // tutorial state is read once, so both acts follow the same answer.
    if (tutorial) Act("setTutorialComplete", Act::Asks).user().sendUnnoticed(ServerConfig::getGameSVR());
    Act act("villagerOnOff", Act::Reports);
    act.user().home().set("villagerInfo", villagers).ids();
    if (tutorial) act.set("tutorialStep", int{TutorialStep::kFinished});
    act.send(act.handler<VillagerOnOffReceiver>(false));
}

void GameRequest::sendVilActList(const Dictionary* actions)
{
    if (!actions) return;
    Act act("setVillActList", Act::Asks);
    // The act is sent unnoticed and without a receiver, so no reply handler is attached here.
    act.user().town().set("villActList", actions).ids();
    act.sendUnnoticed();
}

void GameRequest::sendVilActResult(const Dictionary* result)
{
    if (!result) return;
    Act act("setVillAct", Act::ReportsInBackground);
    // The entries of the result become parameters of the act itself instead of being nested under
    // a name of their own.
    act.add(result).user().town().ids();
    act.send(act.handler<BaseReceiver>(false));
}

void GameRequest::sendbuyCloth(const std::string& clothId)
{
    Act act("buyCloth", Act::Asks);
    act.user().set("clothSeq", clothId).ids();
    act.send(act.handler<VillagerBuyClothReceiver>(false));
}

void GameRequest::sendChangeCloth(const std::string& villager, const std::string& clothId)
{
    Act act("changeCloth", Act::Asks);
    act.user().set("villager", villager).set("clothSeq", clothId).ids();
    act.send(act.handler<VillagerChangeClothReceiver>(false));
}

void GameRequest::sendSellCloth(const std::string& clothId)
{
    Act act("sellCloth", Act::Asks);
    act.user().set("clothSeq", clothId).ids();
    act.send(act.handler<VillagerSellClothReceiver>(false));
}

// The server counts platforms from 1, the game from 0.

void GameRequest::requestTrainQuestComplete(int64_t trainId, int passSeed, int slot)
{
    Act act("setTrainQuestComplete", Act::Asks);
    // Slot 0 is sent as 1, but the receiver below is given 0, the number the game uses for its own
    // slots.
    act.user().set("slot_idx", slot + 1).set("pass_seed", passSeed).set("train_id", trainId).ids();
    auto receiver = act.handler<TrainQuestReceiver>(true);
    receiver->setSlotIdx(slot);
    act.send(receiver);
}

void GameRequest::requestTrainQuestReward(int64_t trainId, int slot, int reward)
{
    Act act("setTrainQuestReward", Act::Asks);
    // The reward number goes out as a list holding one text value, so reward 2 becomes a list with
    // "2". It is not shifted the way the slot is.
    act.user()
        .set("slot_idx", slot + 1)
        .set("train_id", trainId)
        .set("reward_idx", listOf(text(formatText("%d", reward))))
        .ids();
    auto receiver = act.handler<TrainQuestReceiver>(true);
    receiver->setSlotIdx(slot);
    receiver->setTrainIdx(reward);
    act.send(receiver);
}

void GameRequest::requestTrainQuestArticle(int64_t trainId, int slot, int article, bool useSeed)
{
    Act act("setTrainQuestArticle", Act::Asks);
    act.user().set("slot_idx", slot + 1).set("train_id", trainId).set("article_idx", article);
    act.flag("use_seed", useSeed).ids();
    auto receiver = act.handler<TrainQuestReceiver>(true);
    // The receiver is told whether seed was used, along with the slot and article, because these
    // describe which step the reply belongs to.
    receiver->setIsSeed(useSeed);
    receiver->setSlotIdx(slot);
    receiver->setTrainIdx(article);
    act.send(receiver);
}

// Unlike the other acts, this one sends the platform's number unchanged.
void GameRequest::requestOpenTrainQuestSlot(int slot)
{
    Act act("openTrainQuestSlot", Act::Asks);
    act.user().set("slot_idx", slot).ids();
    auto receiver = act.handler<TrainQuestReceiver>(true);
    receiver->setSlotIdx(slot);
    act.send(receiver);
}
