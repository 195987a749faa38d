/*
 * Gives UnbuiltWindow a callback to UIManager::closeLvUp(false); closeView just detaches the
 * window from its parent.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class LvUpView : public UnbuiltWindow {
public:
    LvUpView() : UnbuiltWindow("Level up", [](UIManager& ui) { ui.closeLvUp(false); }) { NOT_BUILT(); }
    void show(Point) {}
    void closeView() { removeFromParent(); }
    void closeLvUpView() { close(); }
};
