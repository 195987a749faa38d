#include "net/replies/quest/TrainQuestReceiver.h"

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
    auto* train = store->getTrainInfo(slot_);
    auto* articles = train ? train->getTrainArticleInfo() : nullptr;
    auto* article = articles ? articles->at<TrainArticle>(element_ - 1) : nullptr;
    if (!article) return;
    if (Ref<MapObj> stock = store->getInvenData(article->getObjID()))
        store->addItemToInven(stock, -article->getNeedCnt());
}

int TrainQuestReceiver::giveReward()
{
    auto* store = dataManager();
    auto* train = store->getTrainInfo(slot_);
    if (!train) return 0;
    auto* rewards = train->getTrainRewardInfo();
    if (auto* reward = rewards ? rewards->at<TrainReward>(element_ - 1) : nullptr) {
        store->addItemToInven(reply::productOf(reward->getObjID()).get(), reward->getObjCnt());
    }
    return train->getTrainArticleInfo() ? train->getTrainArticleInfo()->count() : 0;
}
