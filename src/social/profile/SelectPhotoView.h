#pragma once

#include "ui/screens/UnbuiltWindow.h"

class SelectPhotoView : public UnbuiltWindow {
public:
    SelectPhotoView() : UnbuiltWindow("Choose a photo", &UIManager::closeSelectPhotoView) { NOT_BUILT(); }
    bool init(int /*slot*/) { return UnbuiltWindow::init(); }
    void doCloseButton() { removeFromParent(); }
};
