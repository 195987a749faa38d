#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

// The reward that a wagon brings back.
class TrainReward : public Object {
    FIELD(REWARD_CODE, ObjType, 0);
    FIELD(int, ObjID, 0);
    FIELD(int, ObjCnt, 0);
    FIELD(bool, IsReward, false);  // already collected
    FIELD(int, Index, 0);          // number of the wagon, from 1

public:
    TrainReward(const Dictionary* reward, int wagon);
};
