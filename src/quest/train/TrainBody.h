#pragma once

#include "engine/scene/Node.h"
#include "quest/train/TrainArticle.h"
#include "quest/train/TrainArticleRewardItem.h"
#include "quest/train/TrainReward.h"

using TRAIN_STATE = int;
namespace TrainState {
enum : TRAIN_STATE { kStanding = 1, kArriving = 2, kLeaving = 3 };
}

// Shows NAME_01 and NAME_02 of a sheet in turn, for ever.
void flicker(Sprite* sprite, const char* sheet, const std::string& name);
Color trainPriceInk(int cash);  // red when the player has less

// The train of a slot's record: its rewards when it has any, else what it wants. Wagons count from 1.
class TrainBody : public Node {
public:
    explicit TrainBody(int slot);
    void trainState(TRAIN_STATE state);
    void trainWagonChange(int wagon);             // it was loaded
    void trainWagonFulltoEmptyChange(int wagon);  // its reward was collected
    void setEnableBtn(bool enabled);

private:
    struct Wagon {
        Weak<Sprite> empty, full;
        Weak<TrainArticleRewardItem> cell;
    };
    void addWagon(Ref<TrainArticleRewardItem> cell, bool full);
    Wagon* showWagon(int wagon, bool full);  // null when the train has no such wagon

    Weak<Sprite> locomotive_;
    std::vector<Wagon> wagons_;
};
