/*
 * Declares the language window and names the UIManager method that closes it.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class LanguageSettingView : public UnbuiltWindow {
public:
    LanguageSettingView() : UnbuiltWindow("Language", &UIManager::closeLanguageSettingView) { NOT_BUILT(); }
    void show(bool /*firstRun*/) { NOT_BUILT(); }
};
