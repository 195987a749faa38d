/*
 * Holds the bodies of the calls about friends and profiles, each of which runs NOT_BUILT and does
 * nothing else. The parameters have no names here because no body reads them; the header gives the
 * names. The methods share no state.
 */
#include "net/SocialRequest.h"

void SocialRequest::getFriendList(int) { NOT_BUILT(); }
void SocialRequest::getAllFriendList(bool) { NOT_BUILT(); }
void SocialRequest::getFollowerList(int) { NOT_BUILT(); }
void SocialRequest::findFriend(const std::string&) { NOT_BUILT(); }
void SocialRequest::addFriend(const std::string&, const std::string&) { NOT_BUILT(); }
void SocialRequest::delFriend(const std::string&) { NOT_BUILT(); }
void SocialRequest::setFavoriteFriends(const Array*) { NOT_BUILT(); }
void SocialRequest::getAllFriendKakaoIDs() { NOT_BUILT(); }
void SocialRequest::getRecommendFriend() { NOT_BUILT(); }
void SocialRequest::inviteKakaoFriend(const std::string&, const std::string&) { NOT_BUILT(); }
void SocialRequest::awakeSleepUserKakaoFriend(const std::string&, const std::string&) { NOT_BUILT(); }
void SocialRequest::addKakaoFriend(const std::string&, const std::string&) { NOT_BUILT(); }
void SocialRequest::getMyProfile(bool) { NOT_BUILT(); }
void SocialRequest::setMainImage(const std::string&) { NOT_BUILT(); }
// The order is nick, word, sex, birthday. All four are texts, so the compiler won't notice swapped
// arguments.
void SocialRequest::setMyProfile(const std::string&, const std::string&, const std::string&,
                                 const std::string&)
{
    NOT_BUILT();
}
void SocialRequest::getMoreVisitor(int) { NOT_BUILT(); }
void SocialRequest::getRecentVisitors() { NOT_BUILT(); }
void SocialRequest::getFriendProfile(const std::string&) { NOT_BUILT(); }
void SocialRequest::getFriendMiniProfile(const std::string&) { NOT_BUILT(); }
void SocialRequest::friendMoreFriend(const std::string&, int) { NOT_BUILT(); }
// The first four texts have the same order as in setMyProfile; the picture and the recommender's
// number follow.
void SocialRequest::setNewProfile(const std::string&, const std::string&, const std::string&,
                                  const std::string&, const std::string&, int)
{
    NOT_BUILT();
}
void SocialRequest::delProfileImage(const std::string&) { NOT_BUILT(); }
void SocialRequest::checkRecommender(const std::string&) { NOT_BUILT(); }
void SocialRequest::checkNick(const std::string&) { NOT_BUILT(); }
void SocialRequest::getBlock() { NOT_BUILT(); }
// Two texts and three flags in a row: a wrong order among either group still compiles.
void SocialRequest::setBlock(const std::string&, const std::string&, bool, bool, bool) { NOT_BUILT(); }
