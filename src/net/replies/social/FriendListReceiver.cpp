/*
 * Turns replies about friends, followers, searches and invitations into changes of the stored
 * lists, and then refreshes the social windows. setResult parses the reply and branches:
 * applySuccess picks the work by the name of the act, while handleFailure either settles an error
 * itself or leaves it to the base class. The ids and names given to the setters before the request
 * tell the handlers whom the answer is about. Bonuses for reaching a number of friends or
 * invitations are looked up in tables of the store and shown through one shared helper.
 */
#include "net/replies/social/FriendListReceiver.h"

#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

// Stands for a total that the reply doesn't give. Zero wouldn't do, because a player can really
// have no friends.
constexpr int kUnknownCount = -1;

// The bonus for reaching this number of friends; null when the table has none.
Ref<Dictionary> bonusAt(const Array* table, int friends)
{
    // The number must match exactly: with entries for 5 and 10 friends, a count of 7 finds
    // nothing. The table may be null, since showFriendBonus passes null for a count below 1.
    for (auto& entry : all<Dictionary>(table)) {
        if (entry->integer("Friendnum") == friends) return entry;
    }
    return nullptr;
}

// The callers differ in countKey: the invitation bonus puts its count under "inviteFriendCnt", the
// friend bonus under "friendCnt".
void showReward(const std::string& type, const std::string& amount, const char* countKey,
                const std::string& count)
{
    auto reward = make<Dictionary>();
    reward->set("rewType", type);
    reward->set("rewCnt", amount);
    reward->set(countKey, count);
    uiManager()->showGetItem(reward);
}

void applyInviteBonus(const Dictionary* invited)
{
    auto* store = dataManager();
    // The count of invitations is stored even when no bonus is due, so this comes before the early
    // returns.
    if (invited->get<String>("inviteCnt")) store->setInviteCount(invited->integer("inviteCnt"));
    const int friends = invited->integer("rewardCnt");
    if (friends < 1 || !invited->get<String>("rewardType") || !invited->get<String>("bonus")) return;
    auto table = store->getInviteBonusList();
    auto bonus = bonusAt(table, friends);
    if (!bonus) return;
    // Reaching the bonus is recorded before the test for "step", so an entry without a step still
    // updates the store and just shows no window.
    store->setInviteRewardCount(friends);
    if (bonus->has("step"))
        showReward(invited->text("rewardType"), invited->text("bonus"), "inviteFriendCnt",
                   bonus->text("step"));
}

// Clears what earlier lists left behind. Both a new list of ids and a failed request for one start
// from this state.
void forgetKakaoIds()
{
    socialManager()->resetAddKakaoFriend();
    if (auto* sleeping = dataManager()->getSleepUserList()) sleeping->clear();
}

}  // namespace

int FriendListReceiver::count(const char* key) const
{
    // Callers must be ready for the unknown marker; applyAllFriends replaces it with the size of
    // the list.
    return data()->get<String>(key) ? data()->integer(key) : kUnknownCount;
}

void FriendListReceiver::setResult(const Dictionary* reply)
{
    auto* screens = uiManager();
    if (parseResult(reply)) {
        applySuccess();
        BaseReceiver::setResult(reply);
    } else {
        // True means that the error has been dealt with. The base class then doesn't get the
        // reply, so the receiver has to leave the queue here.
        if (handleFailure())
            removeFromQueue();
        else
            BaseReceiver::setResult(reply);
    }
    // Reached after success and failure alike, once the lists have their final state.
    callIf(screens->getTownScene(), &TownScene::refreshCoupleTown);
}

void FriendListReceiver::applySuccess()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    const std::string& act = getAct();
    auto* friends = data()->array("friendsInfo");
    if (act == "getFriends") {
        // This branch gives no total to the store, not even the size of the list, unlike
        // applyAllFriends.
        if (friends) store->setFriendList(friends, kUnknownCount, false);
        screens->updateSocialViewAll();
    } else if (act == "getAllFriends") {
        applyAllFriends();
    } else if (act == "getFollower") {
        if (friends) store->setFollowerList(friends, kUnknownCount, false);
        screens->updateSocialViewAll();
    } else if (act == "findFriends") {
        if (friends) store->setSearchFriendList(friends, friends->count());
        screens->updateInviteView();
    } else if (act == "addFriend2" || act == "addKakaoFriend2") {
        applyAdded();
    } else if (act == "endRelation2") {
        applyEnded();
    } else if (act == "favorite") {
        screens->updateSocialViewAll();
    } else if (act == "getRecentVisitors") {
        if (auto* visitors = data()->array("recentVisitors")) store->setRecentVisitors(visitors);
        screens->updateSocialViewAll();
    } else if (act == "getAllFriendKakaoIDs") {
        if (data()->has("frIds")) applyKakaoIds();
    } else if (act == "getrecommendfriend") {
        applyRecommendations();
    } else if (act == "inviteKakaoFriend") {
        applyInvitation();
    }
}

void FriendListReceiver::applyAllFriends()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    // A count in the reply wins over the list: "friendsCount" 120 with 50 entries gives 120, and
    // without the key the total is 50.
    auto total = [&](const char* key, const Array* list) {
        return count(key) == kUnknownCount ? list->count() : count(key);
    };
    if (auto* friends = data()->array("friendsInfo")) {
        store->setFriendList(friends, total("friendsCount", friends), false);
    }
    screens->updateSocialViewAll();
    if (auto* followers = data()->array("followerInfo")) {
        store->setFollowerList(followers, total("followerCount", followers), false);
    }
    // The window opens only if the request asked for it and a window may open now. Otherwise just
    // the menu is built anew.
    if (openView_ && mayOpenWindow())
        screens->openSocialView();
    else
        screens->makeFriendMenu();
}

void FriendListReceiver::applyAdded()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    // The two acts know the new friend by different ids: friendId_ for a player, kakaoId_ for a
    // messenger contact. That is why several steps below depend on the act.
    bool fromMessenger = getAct() == "addKakaoFriend2";
    if (!fromMessenger) {
        store->addFriend(friendId_);
        screens->updateInviteView();
    }
    screens->showKakaoMessageView(friendName_, Banner::kFriendAdded);
    // An empty list is ignored, so it can't replace the friends already stored.
    if (auto* friends = data()->array("friendsInfo"); friends && !friends->empty()) {
        store->setFriendList(friends, count("friendsCount"), false);
    }
    screens->makeFriendMenu();
    if (data()->get<String>("followerCount")) store->setFollowerCount(data()->integer("followerCount"));
    // For a messenger contact the invitation window waits until the lists and counts are stored;
    // the other act has refreshed it above.
    if (fromMessenger) screens->updateInviteView();
    // Someone who becomes a friend stops being listed as a follower.
    if (!friendId_.empty() && store->isExistFollower(friendId_)) store->deleteFollower(friendId_);
    // The messenger id doesn't name a follower, so the player's id is taken from the reply: the
    // entry whose "fkid" equals kakaoId_ supplies the "fuid" to delete.
    for (auto& one : all<Dictionary>(data()->array("friendsInfo")))
        if (fromMessenger && one->text("fkid") == kakaoId_) store->deleteFollower(one->text("fuid"));
    if (!kakaoId_.empty()) store->setKakaoAddSuccess(kakaoId_);
    socialManager()->requestAllFriends(false);
    showFriendBonus();
    screens->updateSocialViewAll();
}

void FriendListReceiver::showFriendBonus()
{
    auto* store = dataManager();
    int friends = data()->integer("rewardCount");
    // Below 1 friend the table isn't fetched; the null makes bonusAt return null, and the next
    // line leaves.
    auto table = friends < 1 ? nullptr : store->getFriendBonusList();
    if (!bonusAt(table, friends)) return;
    // Recorded before the reward is examined, so a reply without one still marks the bonus as
    // reached.
    store->setFRewardCount(friends);
    auto* reward = data()->dictionary("reward");
    if (!reward || !reward->has("bonus")) return;
    showReward(reward->text("type"), reward->text("bonus"), "friendCnt",
               formatText("%d", count("friendsCount")));
}

void FriendListReceiver::applyEnded()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    store->deleteFriend(friendId_);
    // Counts from the reply are set after the deletion, so they have the last word over whatever
    // the deletion did to them.
    if (data()->get<String>("friendsCount")) store->setFriendsCount(data()->integer("friendsCount"));
    if (data()->get<String>("followerCount")) store->setFollowerCount(data()->integer("followerCount"));
    if (auto* couple = data()->dictionary("coupleInfo")) store->setCoupleData(couple);
    screens->makeFriendMenu();
    screens->updateSocialViewAll();
    // If the player is visiting the town of the friend just removed, the visit ends too.
    if (!store->isMyTown() && store->getFUID() == friendId_) reply::leaveFormerFriend();
    socialManager()->requestAllFriends(false);
}

void FriendListReceiver::applyRecommendations()
{
    // The refresh time is stored on its own, so it is kept even if the reply brings no players.
    if (data()->get<String>("expire"))
        dataManager()->setRecommendRefreshTime(reply::wholeNumber(data(), "expire"));
    if (auto* players = data()->dictionary("friend")) {
        dataManager()->setRecommendFriendList(players);
        if (mayOpenWindow()) uiManager()->openFriendInviteView();
    }
}

void FriendListReceiver::applyKakaoIds()
{
    forgetKakaoIds();
    auto ids = make<Dictionary>();
    // Each id is both key and value, which makes the dictionary a set: an id in both lists is kept
    // once.
    for (const char* key : {"frIds", "inviteKakaoFriends"}) {
        for (auto& id : all<String>(data()->array(key))) ids->set(id->get(), id->get());
    }
    // Must run after both lists are collected, or a sleeping player could be added back. With "a"
    // and "b" collected and "b" here, "a" stays in the set and "b" moves to the sleeping players.
    for (auto& id : all<String>(data()->array("inviteHomeComing"))) {
        ids->remove(id->get());
        dataManager()->addSleepUserKakaoFriend(id->get());
    }
    gameManager()->setAllKakaoIds(ids);
}

void FriendListReceiver::applyInvitation()
{
    auto* reward = data()->dictionary("reward");
    // The message about the invitation depends on a payable reward: a count above 0 and a type.
    // The bonus below is handled separately and needs neither.
    if (reward && reward->integer("rewardCnt") > 0 && reward->has("rewardType")) {
        reply::payCurrency(reward->text("rewardType"), reward->integer("rewardCnt"));
        uiManager()->showKakaoMessageView(friendName_, Banner::kInvited);
    }
    if (auto* invited = data()->dictionary("inviteReward")) applyInviteBonus(invited);
}

bool FriendListReceiver::handleFailure()
{
    auto* screens = uiManager();
    const std::string& act = getAct();
    if (act == "addFriend2" || act == "addKakaoFriend2") return handleRefusedFriend();
    if (act == "getAllFriendKakaoIDs") {
        forgetKakaoIds();
        // An empty set replaces the old one, so ids from an earlier reply don't outlive the
        // failure. The error itself isn't shown from here.
        gameManager()->setAllKakaoIds(make<Dictionary>().get());
        return true;
    }
    // A failed list request leaves the stored lists as they are. The windows are redrawn from
    // them, and a requested social window still opens.
    if (act == "getFriends" || act == "getFollower" || act == "getAllFriends") {
        screens->updateSocialViewAll();
        if (act == "getAllFriends" && openView_ && mayOpenWindow()) screens->openSocialView();
        return true;
    }
    if (act == "inviteKakaoFriend" && errorCode() == Refusal::kTooManyInvitations) {
        gameManager()->showKakaoLimitError();
        return true;
    }
    // The search window learns of the failure, but false is still returned, so the common error
    // handling follows as well.
    if (act == "findFriends") screens->searchFriendFailed();
    return false;
}

bool FriendListReceiver::handleRefusedFriend()
{
    auto* screens = uiManager();
    const bool fromMessenger = getAct() == "addKakaoFriend2";
    const std::string code = errorCode();
    // The messenger case must be tested first, because the next branch accepts the same code for
    // either act.
    if (code == Refusal::kUnknownPlayer && fromMessenger) {
        dataManager()->setKakaoAddFail(kakaoId_);
        screens->updateKakaoAddFail(kakaoId_);
    } else if (code == Refusal::kUnknownPlayer) {
        gameManager()->showKakaoAddErrView();
    } else if (code == Refusal::kAlreadyFriends) {
        gameManager()->showAlreadyAddedErr();
    } else if (code == Refusal::kPlayerBlocked) {
        if (fromMessenger)
            screens->updateKakaoBlockAddFail(kakaoId_);
        else
            screens->updateInviteView();
        if (hasErrorMessage()) reply::alert(errorMessage());
    } else {
        // A code not listed here isn't settled, so handleFailure passes false on to setResult.
        return false;
    }
    return true;
}
