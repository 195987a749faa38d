/*
 * Gives its base class a name and the function that closes it.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class CoupleProposeView : public UnbuiltWindow {
public:
    CoupleProposeView() : UnbuiltWindow("Couple", &UIManager::closeCoupleProposeView) { NOT_BUILT(); }
};
