/*
 * Stands in for the choice between two games with a titled window; its constructor and methods
 * invoke NOT_BUILT.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class AuthSelectView : public UnbuiltWindow {
public:
    AuthSelectView(Dictionary*, Dictionary*, const std::string&)
        : UnbuiltWindow("Choose a game", &UIManager::closeAuthSelectView)
    {
        NOT_BUILT();
    }
    void show() { NOT_BUILT(); }
    void unRegisterAfterProcess() { NOT_BUILT(); }
};
