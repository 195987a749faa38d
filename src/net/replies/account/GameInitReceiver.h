#pragma once

#include "net/replies/BaseReceiver.h"

// The login reply: everything that the client has to know before the first town is built.
class GameInitReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setFirstLogin(bool firstLogin) { firstLogin_ = firstLogin; }
    void setResult(const Dictionary* reply) override;
    bool bringsTown() const override { return true; }

private:
    bool applyPlayer();  // false when the reply can't be played with
    void applySettings();
    void applyMessages();
    void applyFriends(const Dictionary* userInfo);
    void applyTown();
    void reportLoginError();

    bool firstLogin_ = true;
};
