/*
 * Receives the reply to a visit and opens the friend's town or leads the player home; setFUID has
 * to be called before setResult, which uses the id.
 */
#pragma once

#include "net/replies/BaseReceiver.h"

// A friend's town.
class FriendTownReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setFUID(const std::string& friendId) { friendId_ = friendId; }
    const std::string& getFUID() const { return friendId_; }
    void setResult(const Dictionary* reply) override;
    bool bringsTown() const override { return true; }

private:
    void showTown(const Dictionary* userInfo);
    void applyCouple(const Dictionary* couples);

    std::string friendId_;
};
