#pragma once

#include "ui/kit/Kit.h"

class FarmStayInfo;
class TillhavenObject;

// The cards that slide out to the right of a factory's window.

// Shows the friend who stays at the factory. A tap on the photo opens that friend's profile.
class FarmStayGuestCard : public Sprite {
public:
    bool init(TillhavenObject* factory, const FarmStayInfo& stay);

private:
    using Sprite::init;
    void avatarSelect();

    Weak<TillhavenObject> factory_;
    std::string guest_;
};

// For a running factory without a guest: the buttons that invite friends and reserve the place with a PIN.
class FarmStayInviteCard : public Sprite {
public:
    bool init(TillhavenObject* factory);
    void showSecretStay();  // shows the PIN, or the button that sets one

private:
    using Sprite::init;
    void addSecretStayButton();
    void inviteFriends();
    void openInputPasswordFarmStayView();

    Weak<TillhavenObject> factory_;
};
