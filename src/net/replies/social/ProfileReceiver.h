#pragma once

#include "net/replies/BaseReceiver.h"

// Profiles, their pictures and visitors, and the checks of a new profile.
class ProfileReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setImageDetailClose(bool closeDetail) { closeDetail_ = closeDetail; }
    void setFriendId(const std::string& friendId) { friendId_ = friendId; }
    void setNickName(const std::string& nickName) { nickName_ = nickName; }
    void setResult(const Dictionary* reply) override;

private:
    void applySuccess();
    bool handleFailure();  // false: the common way

    bool closeDetail_ = false;
    std::string friendId_, nickName_;
};
