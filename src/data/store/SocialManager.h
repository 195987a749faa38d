#pragma once

#include <memory>
#include <string>

#include "data/Prelude.h"

class SocialFriendsInviteItem;
class SocialRequest;

// Sends the requests about friends and profiles. Checks the friend limit first, works out the next page, and
// updates the local friend list.
class SocialManager {
public:
    static SocialManager* manager();
    SocialManager();
    ~SocialManager();

    Ref<Array> getFriendsInfo() const;  // null without friends
    Ref<Array> getFollowersInfo() const;
    bool hasMoreFriends() const;  // the server has friends that aren't loaded yet
    bool hasMoreFollowers() const;

    // --- Lists
    void requestAllFriends(bool openView);
    bool requestMoreFriends();  // false when all friends are loaded
    bool requestMoreFollowers();
    void requestFollowers();
    void requestFindFriends(const std::string& keyword);
    void requestRecentVisitors();
    void requestGetMoreVisitor(int page);
    void getRecommendFriend();
    void friendMoreFriend(const std::string& id, int page);
    void getAllFriendKakaoIDs();
    void getBlock();

    // --- Changes
    // `marks`: dictionaries {"fuid", "flag"}
    void requestSetFavorite(const Array* marks, Call<> refused = {});
    void addFriend(const std::string& id, const std::string& name);
    void addKakaoFriend(const std::string& platformId, const std::string& name);
    void delFriend(const std::string& id);
    void inviteKakaoFriend(const std::string& platformId, const std::string& name);
    void awakeSleepUserKakaoFriend(const std::string& platformId, const std::string& name,
                                   SocialFriendsInviteItem* cell);
    void setBlock(const std::string& id, const std::string& type, bool isFriend, bool isFollower,
                  bool isPair);

    // --- Profiles
    void getFriendProfile(const std::string& id);
    void getFriendMiniProfile(const std::string& id);
    void getMyProfile(bool closeDetail);
    void requestSetMyProfile(const std::string& nick, const std::string& word, const std::string& sex,
                             const std::string& birthday, bool isNewGreeting = false);
    void requestDelProfileImage(const std::string& index);
    void requestSetMainImage(const std::string& index);
    void setNewProfile(const std::string& nick, const std::string& word, const std::string& sex,
                       const std::string& birthday, const std::string& picture,
                       int64_t recommender);  // −1: none
    void checkNick(const std::string& nick);
    void checkRecommender(const std::string& nick);

    // --- Platform friends who got a friend request since the app started
    void resetAddKakaoFriend();
    bool chkAddedList(const std::string& platformId) const;

private:
    std::unique_ptr<SocialRequest> request_;
    Ref<Array> asked_;
};

inline SocialManager* socialManager() { return SocialManager::manager(); }
