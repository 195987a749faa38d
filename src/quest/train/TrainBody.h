#pragma once

#include "data/records/TrainArticle.h"
#include "data/records/TrainReward.h"
#include "engine/scene/Node.h"
#include "quest/train/TrainArticleRewardItem.h"

using TRAIN_STATE = int;
namespace TrainState {
enum : TRAIN_STATE { kStanding = 1, kArriving = 2, kLeaving = 3 };
}

// Alternates the pictures NAME_01 and NAME_02 of a sprite sheet endlessly.
void flicker(Sprite* sprite, const char* sheet, const std::string& name);
Color trainPriceInk(int cash);  // red when the player has less than `cash`

// The train on a platform. It shows the rewards when the train has brought any, else the goods that it needs.
// The first wagon is 1.
class TrainBody : public Node {
public:
    explicit TrainBody(int slot);
    void trainState(TRAIN_STATE state);
    void trainWagonChange(int wagon);             // called when the wagon was loaded
    void trainWagonFulltoEmptyChange(int wagon);  // called when the wagon's reward was collected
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
