/*
 * Holds the first-login flag, false unless it is set, until the login reply arrives.
 */
#pragma once

#include "net/BaseReceiver.h"

// The login reply: the whole player.
class GameInitReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setFirstLogin(bool firstLogin) { firstLogin_ = firstLogin; }
    void setResult(const Dictionary* reply) override;

private:
    bool firstLogin_ = false;
};
