/*
 * Keeps the friend's ids and name, and whether a view should open, from the request until the
 * reply. AwakeSleepUserReceiver builds on it and switches openView_ on in its constructor.
 */
#pragma once

#include "net/BaseReceiver.h"

// Friends: lists, searches, invitations, beginnings and ends.
class FriendListReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setOpenView(bool openView) { openView_ = openView; }
    void setFriendId(const std::string& friendId) { friendId_ = friendId; }
    void setFriendName(const std::string& friendName) { friendName_ = friendName; }
    void setKakaoId(const std::string& kakaoId) { kakaoId_ = kakaoId; }
    void setResult(const Dictionary* reply) override;

private:
    bool openView_ = false;
    std::string friendId_;
    std::string friendName_;
    std::string kakaoId_;
};
