/*
 * Keeps the friend's id from the request until the reply, because the hearts are counted for each
 * friend.
 */
#pragma once

#include "net/replies/BaseReceiver.h"

// Hearts collected in a friend's town.
class GetHeartReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setFUID(const std::string& friendId) { friendId_ = friendId; }
    void setResult(const Dictionary* reply) override;

private:
    std::string friendId_;
};
