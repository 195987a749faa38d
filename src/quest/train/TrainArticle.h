#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

// What a wagon wants.
class TrainArticle : public Object {
    FIELD(int, ObjID, 0);
    FIELD(int, NeedCnt, 0);
    FIELD(int, PassCnt, 0);  // cash that fills it without the things
    FIELD(bool, IsComplete, false);
    FIELD(int, Index, 0);  // of the wagon, from 1

public:
    TrainArticle(const Dictionary* article, int wagon);
};
