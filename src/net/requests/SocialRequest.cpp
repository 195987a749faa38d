/*
 * Sends the requests about friends, profiles and blocked players and connects them with their
 * reply handlers. An act begins in socialAct, which sets the shared parameters, and then gets its
 * own. If the handler needs only the reply, the act leaves through the send template; otherwise
 * the function makes the handler itself and tells it the id, name or flag before sending. Actions
 * that count for the player are given to the handler as well, because they count only once the
 * server has accepted them.
 */
#include "net/requests/SocialRequest.h"

#include "data/codes/ActionCodes.h"
#include "data/store/DataManager.h"
#include "data/text/Encoding.h"
#include "game/flow/GameManager.h"
#include "net/replies/social/AwakeSleepUserReceiver.h"
#include "net/replies/social/BlockReceiver.h"
#include "net/replies/social/FriendListReceiver.h"
#include "net/replies/social/ProfileReceiver.h"
#include "net/requests/Act.h"
#include "net/transport/RequestManager.h"

namespace {

// Begins a request with the parameters that all acts of this file share.
Act socialAct(const char* name, Act::Kind kind)
{
    Act act(name, kind);
    act.user().ids();
    return act;
}

// The short way for acts whose handler needs nothing but the reply. The handler is made from the
// same act that is then sent.
template <class Receiver>
void send(Act act)
{
    act.send(act.handler<Receiver>(false));
}

// Shared by inviting and adding a Kakao friend. An invitation leaves `countedAction` at 0, and
// adding a friend passes acAddFriend. The code goes to the handler because the outcome isn't known
// here.
void sendToKakaoFriend(const char* name, const std::string& kakaoId, const std::string& friendName,
                       ARTICLE_CODE countedAction = 0)
{
    Act act = socialAct(name, Act::Asks);
    act.set("kid", kakaoId).set("type", "android");
    auto receiver = act.handler<FriendListReceiver>(false);
    receiver->setKakaoId(kakaoId);
    receiver->setFriendName(friendName);
    receiver->countWhenAccepted(countedAction);
    act.send(receiver);
}

// The full and the mini profile differ only in the act's name. The handler is told whose profile
// was asked for.
void sendForProfile(const char* name, const std::string& friendId)
{
    Act act = socialAct(name, Act::Asks);
    act.set("fuid", friendId);
    auto receiver = act.handler<ProfileReceiver>(false);
    receiver->setFriendId(friendId);
    act.send(receiver);
}

// The server gets the nickname URL-encoded, while the handler keeps it as it was typed. Both
// checks run with the background kind.
void sendNickCheck(const char* name, const std::string& nick)
{
    Act act = socialAct(name, Act::AsksInBackground);
    act.set("nick", URLEncoding(nick));
    auto receiver = act.handler<ProfileReceiver>(false);
    receiver->setNickName(nick);
    act.send(receiver);
}

}  // namespace

// Each call uses up an id, because newRequestId remembers the result as taken even if no request
// follows.
std::string SocialRequest::getRequestId() const { return gameManager()->getRequestManager()->newRequestId(); }

void SocialRequest::getFriendList(int page)
{
    send<FriendListReceiver>(socialAct("getFriends", Act::Asks).set("pg", page));
}
void SocialRequest::getFollowerList(int page)
{
    send<FriendListReceiver>(socialAct("getFollower", Act::Asks).set("pg", page));
}
// Runs with the background kind, unlike getFriendList and getAllFriendList, which ask in the
// foreground.
void SocialRequest::getAllFriendKakaoIDs()
{
    send<FriendListReceiver>(socialAct("getAllFriendKakaoIDs", Act::AsksInBackground));
}
void SocialRequest::getRecommendFriend()
{
    send<FriendListReceiver>(socialAct("getrecommendfriend", Act::Asks));
}
void SocialRequest::getRecentVisitors()
{
    send<FriendListReceiver>(socialAct("getRecentVisitors", Act::Asks));
}

void SocialRequest::getAllFriendList(bool openView)
{
    Act act = socialAct("getAllFriends", Act::Asks);
    auto receiver = act.handler<FriendListReceiver>(false);
    // Concerns only the handler. The server isn't told of it.
    receiver->setOpenView(openView);
    act.send(receiver);
}

void SocialRequest::findFriend(const std::string& keyword)
{
    // The keyword is free text, so it is URL-encoded to pass through the request unchanged.
    send<FriendListReceiver>(
        socialAct("findFriends", Act::AsksInBackground).set("keyword", URLEncoding(keyword)));
}

// Takes the friend's user id, sent as "fuid", where addKakaoFriend takes a Kakao id, sent as
// "kid".
void SocialRequest::addFriend(const std::string& friendId, const std::string& friendName)
{
    Act act = socialAct("addFriend2", Act::Asks);
    act.set("fuid", friendId).set("type", "android");
    auto receiver = act.handler<FriendListReceiver>(false);
    receiver->setFriendId(friendId);
    receiver->setFriendName(friendName);
    // The action is counted on acceptance, so a refused request doesn't advance a quest.
    receiver->countWhenAccepted(acAddFriend);
    act.send(receiver);
}

void SocialRequest::delFriend(const std::string& friendId)
{
    Act act = socialAct("endRelation2", Act::Asks);
    act.set("fuid", friendId);
    auto receiver = act.handler<FriendListReceiver>(false);
    // The handler has to know the id in advance, because nothing else of this call remains when
    // the reply comes.
    receiver->setFriendId(friendId);
    act.send(receiver);
}

void SocialRequest::setFavoriteFriends(const Array* changes, Call<bool> answered)
{
    // Returns without calling `answered`, so a caller must not wait for that callback after
    // passing null.
    if (!changes) return;
    // The undo hook serves as a notice here. It is called with the outcome, and the caller decides
    // what a refusal means.
    send<FriendListReceiver>(
        socialAct("favorite", Act::Reports).set("fv", changes).undoneBy(std::move(answered)));
}

void SocialRequest::inviteKakaoFriend(const std::string& kakaoId, const std::string& name)
{
    sendToKakaoFriend("inviteKakaoFriend", kakaoId, name);
}

// The server has no separate act for friends who have stopped playing.
void SocialRequest::awakeSleepUserKakaoFriend(const std::string& kakaoId, const std::string& name,
                                              SocialFriendsInviteItem* cell)
{
    Act act = socialAct("inviteKakaoFriend", Act::Asks);
    act.set("kid", kakaoId).set("type", "android");
    auto receiver = act.handler<AwakeSleepUserReceiver>(false);
    receiver->setFriendName(name);
    // The Kakao id goes along with the cell, because the cell may be null and then can't tell
    // which friend was meant.
    receiver->setInviteItem(cell, kakaoId);
    act.send(receiver);
}

// Unlike an invitation, an accepted request counts as acAddFriend.
void SocialRequest::addKakaoFriend(const std::string& kakaoId, const std::string& name)
{
    sendToKakaoFriend("addKakaoFriend2", kakaoId, name, acAddFriend);
}

void SocialRequest::getMyProfile(bool closeDetail)
{
    Act act = socialAct("getMyProfile", Act::Asks);
    auto receiver = act.handler<ProfileReceiver>(false);
    // Tells the handler what to do with the detail view of an image. It isn't part of the request.
    receiver->setImageDetailClose(closeDetail);
    act.send(receiver);
}

void SocialRequest::setMainImage(const std::string& index)
{
    Act act = socialAct("setMainImage", Act::Asks);
    act.set("index", index);
    auto receiver = act.handler<ProfileReceiver>(false);
    // Choosing a main image counts as acSetPhoto, but only after the server has accepted it.
    receiver->countWhenAccepted(acSetPhoto);
    act.send(receiver);
}

void SocialRequest::setMyProfile(const std::string& nick, const std::string& today, const std::string& sex,
                                 const std::string& birth, bool isNewGreeting)
{
    Act act = socialAct("setProfile", Act::Asks);
    act.set("nick", nick).set("today", URLEncoding(today)).set("sex", sex).set("birth", birth);
    auto receiver = act.handler<ProfileReceiver>(false);
    // Only a new greeting counts as acWriteGreeting. Saving another part of the profile must not
    // advance that action.
    if (isNewGreeting) receiver->countWhenAccepted(acWriteGreeting);
    act.send(receiver);
}

void SocialRequest::getMoreVisitor(int page)
{
    send<ProfileReceiver>(socialAct("getMoreVisitors", Act::Asks).set("page", page));
}
void SocialRequest::getFriendProfile(const std::string& friendId)
{
    sendForProfile("getFriendProfile", friendId);
}
void SocialRequest::getFriendMiniProfile(const std::string& friendId)
{
    sendForProfile("getFriendMiniProfile", friendId);
}

void SocialRequest::friendMoreFriend(const std::string& friendId, int page)
{
    send<ProfileReceiver>(socialAct("getMoreUserFriends", Act::Asks).set("fuid", friendId).set("page", page));
}

void SocialRequest::setNewProfile(const std::string& nick, const std::string& today, const std::string& sex,
                                  const std::string& birth, const std::string& picture, int64_t recommender)
{
    Act act = socialAct("setNewProfile", Act::AsksInBackground);
    act.set("nick", URLEncoding(nick)).set("today", URLEncoding(today)).set("sex", sex).set("birth", birth);
    act.set("pic", picture);
    // With kNoRecommender, which is -1, no "fuid" is sent and the friend count stays as it is.
    // Each other value, 0 included, is sent as an id and raises the count, for example from 20 to
    // 21.
    if (recommender != kNoRecommender) {
        act.set("fuid", recommender);
        // The recommender may become a friend. The higher count makes the game request the friend list again.
        dataManager()->setFriendsCount(dataManager()->getFriendCount() + 1);
    }
    send<ProfileReceiver>(act);
}

void SocialRequest::delProfileImage(const std::string& index)
{
    send<ProfileReceiver>(socialAct("delProfileImage", Act::Asks).set("index", index));
}

// Shares sendNickCheck with checkNick, so only the act's name tells the server which question is
// asked.
void SocialRequest::checkRecommender(const std::string& nick) { sendNickCheck("checkuserseq", nick); }
void SocialRequest::checkNick(const std::string& nick) { sendNickCheck("checkNick", nick); }
void SocialRequest::getBlock() { send<BlockReceiver>(socialAct("getBlock", Act::Asks)); }

void SocialRequest::setBlock(const std::string& blockedId, const std::string& type, bool, bool, bool)
{
    Act act = socialAct("setBlock", Act::Asks);
    act.set("bid", blockedId).set("type", type);
    auto receiver = act.handler<BlockReceiver>(false);
    // The handler gets the id and the type that were sent, so it can relate the reply to this
    // player and this kind of block.
    receiver->setBlockId(blockedId);
    receiver->setBlockType(type);
    act.send(receiver);
}
