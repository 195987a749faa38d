#pragma once

#include "data/Prelude.h"

// A quest with its tasks and rewards.
class THQuest : public Object {
public:
    int getQuestId() const
    {
        NOT_BUILT();
        return {};
    }
    bool hasScenes() const
    {
        NOT_BUILT();
        return {};
    }
};
