#pragma once

#include "data/codes/AuthTypes.h"
#include "ui/kit/ModalView.h"

// Links a social account to a game that was played with the device login.
class SnsSelectView : public ModalView {
public:
    bool init() override;

private:
    void chooseFacebook() { choose(AuthType::kFacebook); }
    void chooseGoogle() { choose(AuthType::kGoogle); }
    void chooseTwitter() { choose(AuthType::kTwitter); }
    void chooseLine() { choose(AuthType::kLine); }
    void choose(int provider);
    void allowAnother() { isChosen_ = false; }
    void doClose();

    bool isChosen_ = false;
};
