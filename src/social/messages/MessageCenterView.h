#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MessageCenterView : public UnbuiltWindow {
public:
    MessageCenterView() : UnbuiltWindow("Messages", &UIManager::closeMessageCenterView) { NOT_BUILT(); }
    void msgCenterTableUpdate() { NOT_BUILT(); }
};
