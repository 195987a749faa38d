#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

class TrainArticle;
class TrainReward;

// The platforms of the station, counted from 0. The server counts them from 1.
namespace TrainSlot {
enum : int { kFree = 0, kSecond = 1, kMembers = 2, kCount = 3 };
bool isOpen(int slot);
}  // namespace TrainSlot

// The data of the train on one of the three platforms.
class TrainInfo : public Object {
    FIELD(int64_t, TrainID, 0);
    FIELD(int64_t, StartTime, 0);  // ms of server time; 0 while the train is being loaded
    FIELD(int64_t, EndTime, 0);    // when the train returns

public:
    explicit TrainInfo(const Dictionary* train);  // null creates an empty record
    Array* getTrainArticleInfo() const
    {
        return articles_;
    }  // wagon k is at index k − 1; null when the reply had no wagons
    Array* getTrainRewardInfo() const { return rewards_; }

    // An empty record when the server has sent no train for the platform
    static Ref<TrainInfo> ofSlot(int slot);

    enum class Phase { None, Loading, Travelling, Arrived };
    Phase phase() const;

    // The first wagon is 1. Both functions return null when the train has no such wagon.
    int wagonCount() const { return articles_ ? articles_->count() : 0; }
    TrainArticle* articleAt(int wagon) const;
    TrainReward* rewardAt(int wagon) const;

    // Index into the layout tables for short, medium and long trains: 0, 1 or 2.
    static constexpr int kFewestWagons = 3, kMostWagons = 5;
    static int lengthIndex(int wagons)
    {
        return std::clamp(wagons, kFewestWagons, kMostWagons) - kFewestWagons;
    }
    int lengthIndex() const { return lengthIndex(wagonCount()); }

private:
    Ref<Array> articles_, rewards_;
};
