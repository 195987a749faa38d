#pragma once

#include "ui/screens/UnbuiltWindow.h"

class RandomBoxView : public UnbuiltWindow {
public:
    RandomBoxView() : UnbuiltWindow("Random boxes", &UIManager::closeRandomBox) { NOT_BUILT(); }
    void DoInitial() { NOT_BUILT(); }
    void DoRelease() { NOT_BUILT(); }
    void openRandomBoxRewardView(Array* /*rewards*/, Point /*at*/) { NOT_BUILT(); }
    void closeRandomBoxRewardView() { NOT_BUILT(); }
    void updateUserGoldPanel() { NOT_BUILT(); }
    void updateUserCashPanel() { NOT_BUILT(); }
    void updateUserSocialPanel() { NOT_BUILT(); }
};
