#include "net/replies/quest/TrainQuestReceiver.h"

#include "data/codes/RewardCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "net/replies/Reply.h"
#include "quest/train/TrainArticle.h"
#include "quest/train/TrainInfo.h"
#include "quest/train/TrainReward.h"
#include "ui/screens/UIManager.h"

void TrainQuestReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = dataManager();
        auto* screens = uiManager();
        const std::string& act = getAct();
        int wagons = 0;
        // What the train carried is read before the reply replaces it.
        if (act == "setTrainQuestArticle" && !usesSeed_) takeLoad();
        if (act == "setTrainQuestReward") wagons = giveReward();
        if (auto* trains = data()->dictionary("trainQuest")) store->setTrainInfo(trains);
        if (act == "openTrainQuestSlot")
            openSlot();
        else if (act == "setTrainQuestArticle")
            screens->showCashGoldInfo(usesSeed_);
        else if (act == "setTrainQuestComplete")
            screens->trainStateRewardToChange(slot_);
        else if (act == "setTrainQuestReward")
            screens->trainWagonFulltoEmptyChange(slot_, element_, wagons);
    }
    BaseReceiver::setResult(reply);
}

void TrainQuestReceiver::openSlot()
{
    auto* screens = uiManager();
    if (auto* opened = data()->array("openedTrain")) dataManager()->setTrainOpenInfo(opened);
    if (slot_ > 1)
        screens->newTrainPlatformIn(slot_ - 1);
    else
        screens->openTrainQuestView();
}

void TrainQuestReceiver::takeLoad()
{
    auto* store = dataManager();
    auto* article = TrainInfo::ofSlot(slot_)->articleAt(element_);
    if (!article) return;
    if (Ref<MapObj> stock = store->getInvenData(article->getObjID()))
        store->addItemToInven(stock, -article->getNeedCnt());
}

// The amounts of every other kind of reward come with the reply's counters.
int TrainQuestReceiver::giveReward()
{
    Ref<TrainInfo> train = TrainInfo::ofSlot(slot_);
    if (auto* reward = train->rewardAt(element_); reward && reward->getObjType() == rcProduct)
        dataManager()->addItemToInven(reply::productOf(reward->getObjID()).get(), reward->getObjCnt());
    return train->wagonCount();
}
