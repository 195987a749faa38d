/*
 * Passes a name and closing function to its base and marks both members NOT_BUILT.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class MessageCenterView : public UnbuiltWindow {
public:
    MessageCenterView() : UnbuiltWindow("Messages", &UIManager::closeMessageCenterView) { NOT_BUILT(); }
    void msgCenterTableUpdate() { NOT_BUILT(); }
};
