#pragma once

#include <string>

#include "data/records/social/FriendItem.h"

// All lists of other players that the client knows. An id is the game server's user id, unless the comment
// says "platform id".
class FriendsData : public Object {
public:
    // --- Friends
    void setFriendsData(const Array* friends);  // adds or replaces each friend (a dictionary), then sorts
    void addFriend(const Dictionary* server);
    void addFriend(const std::string& id);  // remembers the id of a friend added since the app started
    void deleteFriend(const std::string& id);
    Array* getFriendsData();                        // sorted
    Ref<Array> getFavoriteData();                   // a new, sorted list
    void sortFriendList(Array* friends = nullptr);  // null sorts the friend list itself
    FriendItem* findFriend(const std::string& id) const;
    FriendItem* getPrevFriend(const std::string& id) const;
    FriendItem* getNextFriend(const std::string& id) const;
    void setFavorite(const std::string& id, bool favorite);
    void setVisit(const std::string& id);
    void setFarmStayMark(const std::string& id);
    void decreaseHeartCount(const std::string& id);
    std::string getFHostNameByID(const std::string& id) const;
    bool isAddedFriend(const std::string& id) const;
    bool isFriendFacebook(const std::string& identityId) const;
    void resetAddFriendInfo();
    void resetFriendData();

    // --- Followers
    void setFollowerData(const Array* followers);
    Ref<Array> getFollowerData() const;
    bool isExistFollower(const std::string& id) const;
    void deleteFollower(const std::string& id);
    void resetFollowData();

    // --- Search
    void setSearchFriendData(const Array* found);
    Ref<Array> getSearchData() const;
    void resetSearchList();

    // --- Friends of the publisher's platform, by platform id
    void setKakaoData(const Array* all, const Array* playing);  // of PlatformUInfo
    Ref<Array> getKakaoData() const;
    Dictionary* isKakaoFriend(const std::string& id) const;  // null for a blocked friend, too
    bool isKakaoFriendNotCheckBlock(const std::string& id) const;
    std::string getKakaoFriendName(const std::string& id) const;
    void addInvitedKakaoFriend(const std::string& id);
    void setKakaoAddSuccess(const std::string& id);
    void setKakaoAddFail(const std::string& id);
    void setUseKakaoFriendData(const Array* inApp);  // of PlatformUInfo
    Ref<Array> getUseKakaoFriendData() const;
    Dictionary* getSleepUserList() const { return sleeping_.get(); }
    void addSleepUserKakaoFriend(const std::string& id);
    void removeSleepUserKakaoFriend(const std::string& id);

    // --- Visitors
    void setRecentVisitors(const Array* visitors);
    Array* getRecentVisitors() const { return visitors_.get(); }  // null before the first reply

    // --- Counts from the server; −1 until the first reply
    int getFriendCount() const { return friendCount_; }
    void setFriendCount(int count) { friendCount_ = count; }
    int getSearchFriendCount() const { return searchCount_; }
    void setSearchFriendCount(int count) { searchCount_ = count; }
    int getFollowerCount() const { return followerCount_; }
    void setFollowerCount(int count) { followerCount_ = count; }
    int getFRewardCount() const { return friendRewardCount_; }
    void setFRewardCount(int count) { friendRewardCount_ = count; }
    int getInviteRewardCount() const { return inviteRewardCount_; }
    void setInviteRewardCount(int count) { inviteRewardCount_ = count; }
    int getInviteCount() const { return inviteCount_; }
    void setInviteCount(int count) { inviteCount_ = count; }

private:
    int indexOf(const std::string& id) const;

    Ref<Array> friends_ = make<Array>(), playing_ = make<Array>(), visitors_;
    Ref<Dictionary> added_ = make<Dictionary>(), followers_ = make<Dictionary>(), found_ = make<Dictionary>();
    Ref<Dictionary> platform_ = make<Dictionary>(), inApp_ = make<Dictionary>(),
                    sleeping_ = make<Dictionary>();
    int friendCount_ = 0, searchCount_ = 0, followerCount_ = 0;
    int friendRewardCount_ = -1, inviteRewardCount_ = -1, inviteCount_ = -1;
};
