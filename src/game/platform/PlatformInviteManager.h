#pragma once

#include "data/Prelude.h"

// Invitations through messengers and social services that the phone may have.
class PlatformInviteManager : public Object {
public:
    static PlatformInviteManager* getInstance();
    bool isInstalledLine() const;
    bool isInstalledKakao() const;
    void inviteLine(const std::string& text);
    void inviteKakao(const std::string& target);
    void inviteFacebook();
};
