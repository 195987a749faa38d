#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

class TrainArticle;
class TrainReward;

// The platforms, as the game counts them. The server counts from 1.
namespace TrainSlot {
enum : int { kFree = 0, kSecond = 1, kMembers = 2, kCount = 3 };
bool isOpen(int slot);
}  // namespace TrainSlot

// A train of one of the three platforms.
class TrainInfo : public Object {
    FIELD(int64_t, TrainID, 0);
    FIELD(int64_t, StartTime, 0);  // ms of server time; 0 while it is being loaded
    FIELD(int64_t, EndTime, 0);    // when it comes back

public:
    explicit TrainInfo(const Dictionary* train);  // null: an empty one
    Array* getTrainArticleInfo() const
    {
        return articles_;
    }  // wagon k at position k − 1; null when the reply had none
    Array* getTrainRewardInfo() const { return rewards_; }

    static Ref<TrainInfo> ofSlot(int slot);  // an empty one when the server has sent none

    enum class Phase { None, Loading, Travelling, Arrived };
    Phase phase() const;

    // Wagons count from 1; null for one that the train doesn't have.
    int wagonCount() const { return articles_ ? articles_->count() : 0; }
    TrainArticle* articleAt(int wagon) const;
    TrainReward* rewardAt(int wagon) const;

    // The station has places for trains of three lengths: 0, 1 or 2 says which one to take.
    static constexpr int kFewestWagons = 3, kMostWagons = 5;
    static int lengthIndex(int wagons)
    {
        return std::clamp(wagons, kFewestWagons, kMostWagons) - kFewestWagons;
    }
    int lengthIndex() const { return lengthIndex(wagonCount()); }

private:
    Ref<Array> articles_, rewards_;
};
