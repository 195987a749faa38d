#pragma once

#include "ui/screens/UnbuiltWindow.h"

// A friend's building that takes farm stays; tag 20071 on the UI layer.
class ObjectFarmStayInfoPanel : public UnbuiltWindow {
public:
    ObjectFarmStayInfoPanel() : UnbuiltWindow("Farm stay", &UIManager::closeAllObjectInfoPanel)
    {
        NOT_BUILT();
    }
    void doClose() { removeFromParent(); }
};
