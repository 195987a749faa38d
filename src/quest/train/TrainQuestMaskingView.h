#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The platforms of the train window.
class TrainQuestMaskingView : public Layer {
public:
    void trainWagonFulltoEmptyChange(int, int, int) { NOT_BUILT(); }
    void trainWagonChange(int, int) { NOT_BUILT(); }
    void trainStateRewardToChange(int /*platform*/) { NOT_BUILT(); }
    void newTrainPlatformIn(int /*platform*/) { NOT_BUILT(); }
    void closeUnionPlatform() { NOT_BUILT(); }
};
