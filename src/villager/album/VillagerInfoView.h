#pragma once

#include "ui/screens/UnbuiltWindow.h"

class VillagerInfoView : public UnbuiltWindow {
public:
    explicit VillagerInfoView(Dictionary*) : UnbuiltWindow("Villager", &UIManager::removeVillagerInfoView)
    {
        NOT_BUILT();
    }
    void show() { NOT_BUILT(); }
    void DoReloadView() { NOT_BUILT(); }
};
