/*
 * Turns the server's reply about a train into wagon lists, and derives the train's phase from its
 * two times. Start and end are compared with server time at each call, so the phase changes
 * without any update of the record.
 */
#include "data/records/TrainInfo.h"

#include "data/codes/RewardCodes.h"
#include "data/records/TrainArticle.h"
#include "data/records/TrainReward.h"
#include "data/store/DataManager.h"

namespace {

// Entries that aren't dictionaries are skipped. articleAt and rewardAt find wagon k at index k −
// 1, so they rely on entries in wagon order without gaps.
template <class Load>
Ref<Array> loads(const Dictionary* byWagon)
{
    if (!byWagon) return {};
    auto list = make<Array>();
    for (auto& [wagon, load] : *byWagon) {
        if (auto* source = as<Dictionary>(load)) list->add(make<Load>(source, toInt(wagon)));
    }
    return list;
}

}  // namespace

TrainInfo::TrainInfo(const Dictionary* train)
{
    if (!train) return;
    setTrainID(train->integer64("train_id"));
    setStartTime(train->integer64("start_time"));
    setEndTime(train->integer64("arrive_time"));
    articles_ = loads<TrainArticle>(train->dictionary("article"));
    rewards_ = loads<TrainReward>(train->dictionary("reward"));
}

Ref<TrainInfo> TrainInfo::ofSlot(int slot)
{
    Ref<TrainInfo> train = dataManager()->getTrainInfo(slot);
    return train ? train : make<TrainInfo>(nullptr);
}

TrainInfo::Phase TrainInfo::phase() const
{
    // An empty record has both times at 0 and so counts as loading. A start of 0 with an end time
    // set gives None.
    if (getStartTime() == 0 && getEndTime() == 0) return Phase::Loading;
    if (getStartTime() < 1) return Phase::None;
    return getEndTime() > dataManager()->getServerTimeByMSec() ? Phase::Travelling : Phase::Arrived;
}

TrainArticle* TrainInfo::articleAt(int wagon) const
{
    return articles_ ? articles_->at<TrainArticle>(wagon - 1) : nullptr;
}
TrainReward* TrainInfo::rewardAt(int wagon) const
{
    return rewards_ ? rewards_->at<TrainReward>(wagon - 1) : nullptr;
}

bool TrainSlot::isOpen(int slot)
{
    enum Opened { None, First, FirstAndSecond, FirstAndMembers, All };
    int opened = dataManager()->getTrainOpenInfo();
    if (slot == kFree) return opened != None;
    // Value 2 opens platforms 0 and 1, value 3 opens 0 and 2, and 4 opens all three.
    return opened == All || opened == (slot == kSecond ? FirstAndSecond : FirstAndMembers);
}
