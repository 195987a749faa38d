#pragma once

#include "ui/screens/UnbuiltWindow.h"

// Announces what the player got; its kinds tell it in other words.
class ObjectGetItemPanel : public UnbuiltWindow {
public:
    ObjectGetItemPanel() : UnbuiltWindow("Reward", &UIManager::closeGetItem) { NOT_BUILT(); }
    virtual void initGetItem(Dictionary* /*reward*/) { NOT_BUILT(); }
    void initGetItems(int /*hearts*/, int /*gold*/, const std::string& /*name*/,
                      const std::string& /*picture*/)
    {
        NOT_BUILT();
    }
    void show() { showOnUILayer(2000, 1235); }
    void doClose() { close(); }
};
