#pragma once

#include "ui/screens/UnbuiltWindow.h"

// What stands over a placed object; tag 20070 on the UI layer.
class ObjectInfoPanel : public UnbuiltWindow {
public:
    ObjectInfoPanel() : UnbuiltWindow("Building", &UIManager::closeAllObjectInfoPanel) { NOT_BUILT(); }
    void doClose() { removeFromParent(); }
    void removeFactoryUpgradeInfoView() { NOT_BUILT(); }
};
