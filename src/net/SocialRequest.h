/*
 * Declares the calls about friends, invitations, profiles and blocking. None of them returns a
 * value, so a caller can't learn the outcome from the call itself. Friends are named by text ids,
 * and the class has no fields, so one object keeps nothing from one call to the next.
 */
#pragma once

#include <string>

#include "data/Prelude.h"

// Builds the requests about friends and profiles and sends them to the player's game host.
class SocialRequest {
public:
    void getFriendList(int page);
    void getAllFriendList(bool openView);
    void getFollowerList(int page);
    void findFriend(const std::string& keyword);
    void addFriend(const std::string& id, const std::string& name);
    void delFriend(const std::string& id);
    void setFavoriteFriends(const Array* marks);
    void getAllFriendKakaoIDs();
    void getRecommendFriend();
    void inviteKakaoFriend(const std::string& platformId, const std::string& name);
    void awakeSleepUserKakaoFriend(const std::string& platformId, const std::string& name);
    void addKakaoFriend(const std::string& platformId, const std::string& name);
    // ProfileReceiver has a flag of the same name; when it is set, the image detail view is closed
    // after the profile view opens.
    void getMyProfile(bool closeDetail);
    void setMainImage(const std::string& index);
    void setMyProfile(const std::string& nick, const std::string& word, const std::string& sex,
                      const std::string& birthday);
    void getMoreVisitor(int page);
    void getRecentVisitors();
    void getFriendProfile(const std::string& id);
    void getFriendMiniProfile(const std::string& id);
    void friendMoreFriend(const std::string& id, int page);
    // The recommender is a number, unlike the text ids used for friends. For the act
    // setNewProfile, ProfileReceiver reports true to the game on success and false on ER002.
    void setNewProfile(const std::string& nick, const std::string& word, const std::string& sex,
                       const std::string& birthday, const std::string& picture, int recommender);
    void delProfileImage(const std::string& index);
    void checkRecommender(const std::string& nick);
    // For the act checkNick, ProfileReceiver passes the answer to the screens together with the
    // name that was checked.
    void checkNick(const std::string& nick);
    void getBlock();
    void setBlock(const std::string& id, const std::string& type, bool first, bool second, bool third);
};
