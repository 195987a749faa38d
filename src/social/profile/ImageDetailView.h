#pragma once

#include "ui/screens/UnbuiltWindow.h"

class ImageDetailView : public UnbuiltWindow {
public:
    ImageDetailView(Array*, int, bool) : UnbuiltWindow("Photos", &UIManager::closeImageDetailView)
    {
        NOT_BUILT();
    }
};
