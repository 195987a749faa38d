#pragma once

#include "ui/screens/UnbuiltWindow.h"

class AtOncePanelView : public UnbuiltWindow {
public:
    AtOncePanelView() : UnbuiltWindow("Bulk actions", &UIManager::closeAtOnce) { NOT_BUILT(); }
};
