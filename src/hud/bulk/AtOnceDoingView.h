#pragma once

#include "ui/screens/UnbuiltWindow.h"

class AtOnceDoingView : public UnbuiltWindow {
public:
    AtOnceDoingView() : UnbuiltWindow("A bulk action at work", &UIManager::closeAtOnceDoing) { NOT_BUILT(); }
    void initWithAtOnceDoType(AtOnce_Do_Type /*kind*/) { NOT_BUILT(); }
};
