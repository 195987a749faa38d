#pragma once

#include "ui/screens/UnbuiltWindow.h"

class VilClothData;

class VillagerClothBuyPanel : public UnbuiltWindow {
public:
    VillagerClothBuyPanel() : UnbuiltWindow("Outfit", &UIManager::removeVillagerClothBuyPanel)
    {
        NOT_BUILT();
    }
    void setClothData(VilClothData* /*cloth*/) { NOT_BUILT(); }
    void InAnimation() { NOT_BUILT(); }
    void OutAnimation() { close(); }
};
