#pragma once

#include "ui/screens/UnbuiltWindow.h"

class CoupleProposeView : public UnbuiltWindow {
public:
    CoupleProposeView() : UnbuiltWindow("Couple", &UIManager::closeCoupleProposeView) { NOT_BUILT(); }
};
