#pragma once

#include "ui/screens/UnbuiltWindow.h"

class VillagerClothView : public UnbuiltWindow {
public:
    explicit VillagerClothView(const std::string&)
        : UnbuiltWindow("Wardrobe", &UIManager::removeVillagerClothView)
    {
        NOT_BUILT();
    }
    void reloadView() { NOT_BUILT(); }
};
