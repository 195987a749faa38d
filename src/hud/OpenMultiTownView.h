/*
 * Supplies the unbuilt window for a new town with its title and closing call.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class OpenMultiTownView : public UnbuiltWindow {
public:
    OpenMultiTownView() : UnbuiltWindow("A new town", &UIManager::closeMultiTownOpenPanel) { NOT_BUILT(); }
};
