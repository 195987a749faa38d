#pragma once

#include "ui/screens/UnbuiltWindow.h"

class OpenMultiTownView : public UnbuiltWindow {
public:
    OpenMultiTownView() : UnbuiltWindow("A new town", &UIManager::closeMultiTownOpenPanel) { NOT_BUILT(); }
};
