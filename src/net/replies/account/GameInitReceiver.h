#pragma once

#include "net/replies/BaseReceiver.h"

// The reply to the login: all data that the client needs before it builds the first town.
class GameInitReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setFirstLogin(bool firstLogin) { firstLogin_ = firstLogin; }
    void setResult(const Dictionary* reply) override;
    bool bringsTown() const override { return true; }

private:
    bool applyPlayer();  // false when the reply lacks required data
    void applySettings();
    void applyMessages();
    void applyFriends(const Dictionary* userInfo);
    void applyTown();
    void reportLoginError();

    bool firstLogin_ = true;
};
