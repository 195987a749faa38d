#pragma once

#include "ui/screens/UnbuiltWindow.h"

class RandomBoxRewardView : public UnbuiltWindow {
public:
    RandomBoxRewardView(Array*, Point)
        : UnbuiltWindow("Possible rewards", [](UIManager& ui) { ui.closeRewardView(); })
    {
        NOT_BUILT();
    }
};
