#pragma once

#include "ui/kit/ModalView.h"
#include "ui/kit/Popover.h"

// While an invite event runs: how many friends the player has invited, and which steps that has reached.
class InviteAwakeEventView : public ModalView {
public:
    bool init() override;
};

// Chooses the language of the recommended players.
class SocialLangTypeView : public ChoicePopover {
public:
    bool init() override;

private:
    void selectTypeAll(int language);
};

std::string languageButton(int language);  // the button that opens it and shows what is chosen
