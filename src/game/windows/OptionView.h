#pragma once

#include "ui/screens/UnbuiltWindow.h"

class OptionView : public UnbuiltWindow {
public:
    OptionView() : UnbuiltWindow("Options", &UIManager::closeOptionView) { NOT_BUILT(); }
    void show() { showOnUILayer(100); }
    void show(bool, const std::string&, const std::string&) { show(); }
};
