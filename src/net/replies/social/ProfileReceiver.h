#pragma once

#include "net/replies/ActReceiver.h"

// Profiles, their pictures and visitors, and the checks of a new profile.
class ProfileReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setImageDetailClose(bool closeDetail) { closeDetail_ = closeDetail; }
    void setFriendId(const std::string& friendId) { friendId_ = friendId; }
    void setNickName(const std::string& nickName) { nickName_ = nickName; }

private:
    void applySuccess() override;
    bool handleFailure() override;

    bool closeDetail_ = false;
    std::string friendId_, nickName_;
};
