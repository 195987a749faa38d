#pragma once

#include "ui/screens/UnbuiltWindow.h"

class EditInvenView : public UnbuiltWindow {
public:
    explicit EditInvenView(int) : UnbuiltWindow("Store everything", &UIManager::closeEditInvenView)
    {
        NOT_BUILT();
    }
};
