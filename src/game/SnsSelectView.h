/*
 * Declares a window that hands its base a title and UIManager::closeSnsSelectView.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class SnsSelectView : public UnbuiltWindow {
public:
    SnsSelectView() : UnbuiltWindow("Link an account", &UIManager::closeSnsSelectView) { NOT_BUILT(); }
};
