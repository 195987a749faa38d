/*
 * Declares a sender that holds no data of its own, so the calls don't depend on one another. A
 * method returns before the server has answered, and its return says nothing about success; the
 * outcome reaches the reply handlers later. User ids and Kakao ids are both plain strings here, so
 * the compiler won't notice if they are mixed up.
 */
#pragma once

#include <string>

#include "data/Prelude.h"

class SocialFriendsInviteItem;

// Requests about friends, profiles and blocked players. Callers use SocialManager, which owns this object.
class SocialRequest {
public:
    // Pass this to setNewProfile if the player named nobody.
    static constexpr int64_t kNoRecommender = -1;

    std::string getRequestId() const;

    void getFriendList(int page);
    void getAllFriendList(bool openView);
    void getFollowerList(int page);
    void findFriend(const std::string& keyword);
    void addFriend(const std::string& friendId, const std::string& friendName);
    void delFriend(const std::string& friendId);
    // `answered` gets true if the server accepted the changes. If `changes` is null, nothing is
    // sent and no call follows.
    void setFavoriteFriends(const Array* changes, Call<bool> answered = {});  // {"fuid", "flag"}
    void getAllFriendKakaoIDs();
    void getRecommendFriend();
    void inviteKakaoFriend(const std::string& kakaoId, const std::string& name);
    // `cell` is the friend's cell in the list; may be null.
    void awakeSleepUserKakaoFriend(const std::string& kakaoId, const std::string& name,
                                   SocialFriendsInviteItem* cell = nullptr);
    void addKakaoFriend(const std::string& kakaoId, const std::string& name);
    void getRecentVisitors();

    void getMyProfile(bool closeDetail);
    void setMainImage(const std::string& index);
    // Set `isNewGreeting` only if `today` has changed, because it makes the save count as a
    // written greeting.
    void setMyProfile(const std::string& nick, const std::string& today, const std::string& sex,
                      const std::string& birth, bool isNewGreeting = false);
    void getMoreVisitor(int page);
    void getFriendProfile(const std::string& friendId);
    void getFriendMiniProfile(const std::string& friendId);
    void friendMoreFriend(const std::string& friendId, int page);
    void setNewProfile(const std::string& nick, const std::string& today, const std::string& sex,
                       const std::string& birth, const std::string& picture, int64_t recommender);
    void delProfileImage(const std::string& index);
    void checkRecommender(const std::string& nick);
    void checkNick(const std::string& nick);

    void getBlock();
    void setBlock(const std::string& blockedId, const std::string& type, bool isFriend, bool isFollower,
                  bool isPair);
};
