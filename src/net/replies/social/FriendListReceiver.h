#pragma once

#include "net/replies/BaseReceiver.h"

// Friends and followers: lists, searches, invitations, and adding and removing friends.
class FriendListReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setOpenView(bool openView) { openView_ = openView; }
    void setFriendId(const std::string& friendId) { friendId_ = friendId; }
    void setFriendName(const std::string& friendName) { friendName_ = friendName; }
    void setKakaoId(const std::string& kakaoId) { kakaoId_ = kakaoId; }
    void setResult(const Dictionary* reply) override;

protected:
    void applyInvitation();  // gives the player the reward for an invitation

private:
    void applySuccess();
    void applyAllFriends();
    void applyAdded();
    void applyEnded();
    void applyRecommendations();
    void applyKakaoIds();
    void showFriendBonus();
    bool handleFailure();  // false: the common error handling follows
    bool handleRefusedFriend();
    int count(const char* key) const;

    bool openView_ = false;
    std::string friendId_, friendName_, kakaoId_;
};
