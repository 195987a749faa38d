/*
 * Reads a train and its wagons from a reply. The constructor of TrainInfo passes two dictionaries
 * to loads(), which makes one article or reward for each entry and hands it the wagon number from
 * the key.
 */
#include "quest/train/TrainInfo.h"

#include "quest/train/TrainArticle.h"
#include "quest/train/TrainReward.h"

namespace {

template <class Load>
Ref<Array> loads(const Dictionary* byWagon)
{
    // A missing dictionary gives null, not an empty list, and wagonCount() counts null as 0.
    if (!byWagon) return {};
    auto list = make<Array>();
    for (auto& [wagon, load] : *byWagon) {
        // Entries of another kind are skipped, so the list can be shorter than the dictionary.
        if (auto* source = as<Dictionary>(load)) list->add(make<Load>(source, toInt(wagon)));
    }
    return list;
}

REWARD_CODE rewardCode(const std::string& letter)
{
    static const std::pair<const char*, REWARD_CODE> kLetters[] = {{"P", 6},  {"C", 2}, {"G", 1}, {"H", 3},
                                                                   {"T", 10}, {"U", 9}, {"E", 7}};
    for (auto& [known, code] : kLetters) {
        if (letter == known) return code;
    }
    // An unknown letter becomes 0.
    return 0;
}

}  // namespace

TrainInfo::TrainInfo(const Dictionary* train)
{
    // Null keeps the default fields and null lists, which makes an empty train.
    if (!train) return;
    setTrainID(train->integer64("train_id"));
    setStartTime(train->integer64("start_time"));
    setEndTime(train->integer64("arrive_time"));
    articles_ = loads<TrainArticle>(train->dictionary("article"));
    rewards_ = loads<TrainReward>(train->dictionary("reward"));
}

TrainArticle::TrainArticle(const Dictionary* article, int wagon)
{
    setObjID(article->integer("obj_seq"));
    setNeedCnt(article->integer("need_count"));
    setPassCnt(article->integer("pass_seed"));
    setIsComplete(article->boolean("is_complete"));
    setIndex(wagon);
}

TrainReward::TrainReward(const Dictionary* reward, int wagon)
{
    setObjType(rewardCode(reward->text("reward_type")));
    setObjID(reward->integer("reward_seq"));
    setObjCnt(reward->integer("reward_count"));
    setIsReward(reward->boolean("is_rewarded"));
    setIndex(wagon);
}
