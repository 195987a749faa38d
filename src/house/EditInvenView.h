/*
 * Gives the unbuilt window for storing everything its title and closing call.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class EditInvenView : public UnbuiltWindow {
public:
    explicit EditInvenView(int) : UnbuiltWindow("Store everything", &UIManager::closeEditInvenView)
    {
        NOT_BUILT();
    }
};
