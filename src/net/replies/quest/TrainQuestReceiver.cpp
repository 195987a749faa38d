/*
 * Applies train quest replies, with one branch for each act: opening a slot, loading, departing
 * and collecting a reward. Each branch stores the trains of the reply through storeTrains, while
 * takeLoad and giveReward look up the present train by slot and element. These numbers and the
 * seed flag have to be set before the reply arrives.
 */
#include "net/replies/quest/TrainQuestReceiver.h"

#include "data/codes/RewardCodes.h"
#include "data/records/MapObj.h"
#include "data/records/TrainArticle.h"
#include "data/records/TrainInfo.h"
#include "data/records/TrainReward.h"
#include "data/store/DataManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

// The present trains are still needed for their load, so it is read before storeTrains replaces them.
void TrainQuestReceiver::applySuccess()
{
    auto* screens = uiManager();
    const std::string& act = getAct();
    if (act == "openTrainQuestSlot") {
        storeTrains();
        openSlot();
    } else if (act == "setTrainQuestArticle") {
        // Paying with seeds leaves the player's own goods alone; otherwise the article's needed
        // count is used up.
        if (!usesSeed_) takeLoad();
        storeTrains();
        screens->showCashGoldInfo(usesSeed_);
    } else if (act == "setTrainQuestComplete") {
        storeTrains();
        screens->trainStateRewardToChange(slot_);
    } else if (act == "setTrainQuestReward") {
        // Read before storeTrains, so the screen gets the wagon count of the train that earned the
        // reward and not that of its replacement.
        const int wagons = TrainInfo::ofSlot(slot_)->wagonCount();
        giveReward();
        storeTrains();
        screens->trainWagonFulltoEmptyChange(slot_, element_, wagons);
    }
}

void TrainQuestReceiver::storeTrains()
{
    // A reply without this block keeps the trains already stored.
    if (auto* trains = data()->dictionary("trainQuest")) dataManager()->setTrainInfo(trains);
}

void TrainQuestReceiver::openSlot()
{
    auto* screens = uiManager();
    if (auto* opened = data()->array("openedTrain")) dataManager()->setTrainOpenInfo(opened);
    // The platform number is one less than the slot: slot 3 brings in platform 2. Slot 1 opens the
    // whole view instead, if a window may open now.
    if (slot_ > 1)
        screens->newTrainPlatformIn(slot_ - 1);
    else if (mayOpenWindow())
        screens->openTrainQuestView();
}

void TrainQuestReceiver::takeLoad()
{
    Ref<TrainInfo> train = TrainInfo::ofSlot(slot_);
    // An element without an article uses up nothing.
    if (auto* article = train->articleAt(element_)) reply::useUp(article->getObjID(), article->getNeedCnt());
}

// Adds only rewards that are objects. Currencies are already included in the reply's counters.
void TrainQuestReceiver::giveReward()
{
    Ref<TrainInfo> train = TrainInfo::ofSlot(slot_);
    if (auto* reward = train->rewardAt(element_); reward && reward->getObjType() == rcProduct)
        dataManager()->addItemToInven(reply::productOf(reward->getObjID()).get(), reward->getObjCnt());
}
