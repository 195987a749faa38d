#pragma once

#include "ui/screens/UnbuiltWindow.h"

class THRandomBox;

class RandomBoxOpeningView : public UnbuiltWindow {
public:
    RandomBoxOpeningView() : UnbuiltWindow("Opening a box", &UIManager::closeRandomBoxOpeningView)
    {
        NOT_BUILT();
    }
    static Ref<RandomBoxOpeningView> node() { return make<RandomBoxOpeningView>(); }
    void setTHRandomBox(THRandomBox* /*box*/) { NOT_BUILT(); }
    void setRandomBoxReward(Array* /*rewards*/) { NOT_BUILT(); }
    void show() { showOnUILayer(100); }
    void doReward() { NOT_BUILT(); }
};
