#pragma once

#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/ModalView.h"
#include "ui/kit/Popover.h"

// The window of an invite event. It shows how many friends the player has invited and which steps are
// reached.
class InviteAwakeEventView : public ModalView, public BackKeyPanel {
public:
    bool init() override;
    void backKey() override { removeFromParent(); }
};

// Chooses the language of the recommended players.
class SocialLangTypeView : public ChoicePopover {
public:
    bool init() override;

private:
    void selectTypeAll(int language);
};

// Picture name of the button that opens the pop-up and shows the chosen language
std::string languageButton(int language);
