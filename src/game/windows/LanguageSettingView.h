#pragma once

#include "data/Prelude.h"
#include "engine/input/Menu.h"
#include "ui/kit/TitleBackdrop.h"

class ChoiceCard;

// The choice of the ten languages: the first screen for a new player, and later a window of the options.
class LanguageSettingView : public Layer {
public:
    bool init() override;
    void show(bool firstRun);

private:
    void addLanguages();
    void doLanguageSetButton(Node* button);
    void askToChange();
    void settingOK();
    void enableMenus();
    void doClose();

    bool firstRun_ = false;
    int language_ = 0;
    TitleBackdrop title_;
    Ref<Sprite> panel_, spinner_;
    Ref<Menu> dimmer_, close_, languages_;
};
