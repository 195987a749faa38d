#pragma once

#include "ui/kit/ModalView.h"

// Links a social account to a game that was played with the device login.
class SnsSelectView : public ModalView {
public:
    bool init() override;

private:
    void chooseFacebook() { choose(1); }
    void chooseGoogle() { choose(2); }
    void chooseTwitter() { choose(3); }
    void chooseLine() { choose(4); }
    void choose(int provider);
    void doClose();
};
