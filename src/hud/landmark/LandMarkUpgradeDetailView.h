#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MapObj;

class LandMarkUpgradeDetailView : public UnbuiltWindow {
public:
    LandMarkUpgradeDetailView() : UnbuiltWindow("Landmark material", &UIManager::closeLandMarkDetailView)
    {
        NOT_BUILT();
    }
    void DoInitialWith(MapObj* /*material*/) { NOT_BUILT(); }
};
