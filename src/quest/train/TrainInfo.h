#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

// A train of one of the three platforms.
class TrainInfo : public Object {
    FIELD(int64_t, TrainID, 0);
    FIELD(int64_t, StartTime, 0);  // ms of server time; 0 while it is being loaded
    FIELD(int64_t, EndTime, 0);    // when it comes back

public:
    explicit TrainInfo(const Dictionary* train);              // null: an empty one
    Array* getTrainArticleInfo() const { return articles_; }  // wagon k at position k − 1; null when not told
    Array* getTrainRewardInfo() const { return rewards_; }

private:
    Ref<Array> articles_, rewards_;
};
