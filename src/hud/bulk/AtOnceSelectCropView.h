#pragma once

#include "ui/screens/UnbuiltWindow.h"

class AtOnceSelectCropView : public UnbuiltWindow {
public:
    AtOnceSelectCropView() : UnbuiltWindow("Choose a crop", &UIManager::closeAtOnceSelectCropView)
    {
        NOT_BUILT();
    }
    void DoInitial() { NOT_BUILT(); }
    void DoRelease() { NOT_BUILT(); }
};
