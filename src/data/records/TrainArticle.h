#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

// The goods that a wagon must be loaded with.
class TrainArticle : public Object {
    FIELD(int, ObjID, 0);
    FIELD(int, NeedCnt, 0);
    FIELD(int, PassCnt, 0);  // price in cash for filling the wagon without the goods
    FIELD(bool, IsComplete, false);
    FIELD(int, Index, 0);  // number of the wagon, from 1

public:
    TrainArticle(const Dictionary* article, int wagon);
};
