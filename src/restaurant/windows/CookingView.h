#pragma once

#include "ui/screens/UnbuiltWindow.h"

class CookingView : public UnbuiltWindow {
public:
    CookingView() : UnbuiltWindow("Restaurant", &UIManager::closeCookingView) { NOT_BUILT(); }
    void show(Point) {}
    void initList() { NOT_BUILT(); }
    void UpdateuserStatePanel() { NOT_BUILT(); }
    void SaveCurrentPoz() { NOT_BUILT(); }
    void DoSelectedTabButton(Node* /*tab*/) { NOT_BUILT(); }
    void unLockScreen() { NOT_BUILT(); }
};
