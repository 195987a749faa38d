#pragma once

#include "ui/screens/UnbuiltWindow.h"

class LandMarkUpgradeView : public UnbuiltWindow {
public:
    LandMarkUpgradeView() : UnbuiltWindow("Landmark upgrade", &UIManager::closeLandMarkView) { NOT_BUILT(); }
    void SaveCurrentPoz() { NOT_BUILT(); }
};
