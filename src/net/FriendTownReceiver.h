/*
 * Remembers whose town was asked for, so the id is at hand when the reply arrives.
 */
#pragma once

#include "net/BaseReceiver.h"

// A friend's town.
class FriendTownReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setFUID(const std::string& friendId) { friendId_ = friendId; }
    void setResult(const Dictionary* reply) override;

private:
    std::string friendId_;
};
