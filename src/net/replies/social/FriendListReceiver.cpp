#include "net/replies/social/FriendListReceiver.h"

#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

// The entry of a bonus table that is given at this many friends; null when there is none.
Ref<Dictionary> bonusAt(const Array* table, int friends)
{
    for (int i = 0; table && i < table->count(); ++i) {
        auto* entry = table->at<Dictionary>(i);
        if (entry && entry->integer("Friendnum") == friends) return entry;
    }
    return nullptr;
}

void showReward(const std::string& type, const std::string& amount, const char* countKey,
                const std::string& count)
{
    auto reward = make<Dictionary>();
    reward->set("rewType", type);
    reward->set("rewCnt", amount);
    reward->set(countKey, count);
    uiManager()->showGetItem(reward);
}

}  // namespace

int FriendListReceiver::count(const char* key) const
{
    return data()->get<String>(key) ? data()->integer(key) : -1;
}

void FriendListReceiver::setResult(const Dictionary* reply)
{
    auto* screens = uiManager();
    if (parseResult(reply)) {
        applySuccess();
        BaseReceiver::setResult(reply);
    } else {
        if (screens->getSocialView() && !screens->inviteViewActivity())
            screens->setViewMode(ViewMode::kSocial);
        if (handleFailure())
            removeFromQueue();
        else
            BaseReceiver::setResult(reply);
    }
    callIf(screens->getTownScene(), &TownScene::refreshCoupleTown);
}

void FriendListReceiver::applySuccess()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    const std::string& act = getAct();
    auto* friends = data()->array("friendsInfo");
    if (act == "getFriends") {
        if (friends) store->setFriendList(friends, -1, false);
        screens->updateSocialViewAll();
    } else if (act == "getAllFriends") {
        applyAllFriends();
    } else if (act == "getFollower") {
        if (friends) store->setFollowerList(friends, -1, false);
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
        if (data()->get<String>("expire"))
            store->setRecommendRefreshTime(reply::wholeNumber(data(), "expire"));
        if (auto* players = data()->dictionary("friend")) {
            store->setRecommendFriendList(players);
            screens->openFriendInviteView();
        }
    } else if (act == "inviteKakaoFriend") {
        applyInvitation();
    }
}

void FriendListReceiver::applyAllFriends()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    auto total = [&](const char* key, const Array* list) {
        return count(key) == -1 ? list->count() : count(key);
    };
    if (auto* friends = data()->array("friendsInfo")) {
        store->setFriendList(friends, total("friendsCount", friends), false);
    }
    screens->updateSocialViewAll();
    if (auto* followers = data()->array("followerInfo")) {
        store->setFollowerList(followers, total("followerCount", followers), false);
    }
    if (openView_)
        screens->openSocialView();
    else
        screens->makeFriendMenu();
}

void FriendListReceiver::applyAdded()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    bool fromMessenger = getAct() == "addKakaoFriend2";
    if (!fromMessenger) {
        store->addFriend(friendId_);
        screens->updateInviteView();
    }
    screens->showKakaoMessageView(friendName_, Banner::kFriendAdded);
    if (auto* friends = data()->array("friendsInfo"); friends && !friends->empty()) {
        store->setFriendList(friends, count("friendsCount"), false);
    }
    screens->makeFriendMenu();
    if (data()->get<String>("followerCount")) store->setFollowerCount(data()->integer("followerCount"));
    if (fromMessenger) screens->updateInviteView();
    if (!friendId_.empty() && store->isExistFollower(friendId_)) store->deleteFollower(friendId_);
    if (!kakaoId_.empty()) store->setKakaoAddSuccess(kakaoId_);
    SocialManager::manager()->requestAllFriends(false);
    showFriendBonus();
    screens->updateSocialViewAll();
}

void FriendListReceiver::showFriendBonus()
{
    auto* store = dataManager();
    int friends = data()->integer("rewardCount");
    auto table = friends < 1 ? nullptr : store->getFriendBonusList();
    if (!bonusAt(table, friends)) return;
    store->setFRewardCount(friends);
    auto* reward = data()->dictionary("reward");
    if (!reward || !reward->has("bonus")) return;
    showReward(reward->text("type"), reward->text("bonus"), "friendCnt", format("%d", count("friendsCount")));
}

void FriendListReceiver::applyEnded()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (data()->get<String>("friendsCount")) store->setFriendsCount(data()->integer("friendsCount"));
    if (data()->get<String>("followerCount")) store->setFollowerCount(data()->integer("followerCount"));
    screens->makeFriendMenu();
    screens->updateSocialViewAll();
    if (!store->isMyTown() && store->getFUID() == friendId_) reply::leaveFormerFriend();
    SocialManager::manager()->requestAllFriends(false);
}

void FriendListReceiver::applyKakaoIds()
{
    auto* store = dataManager();
    SocialManager::manager()->resetAddKakaoFriend();
    auto ids = make<Dictionary>();
    for (const char* key : {"frIds", "inviteKakaoFriends"}) {
        auto* list = data()->array(key);
        for (int i = 0; list && i < list->count(); ++i) {
            if (list->at<String>(i)) ids->set(list->textAt(i), list->textAt(i));
        }
    }
    if (auto* sleeping = store->getSleepUserList()) sleeping->clear();
    auto* away = data()->array("inviteHomeComing");
    for (int i = 0; away && i < away->count(); ++i) {
        if (!away->at<String>(i)) continue;
        ids->remove(away->textAt(i));
        store->addSleepUserKakaoFriend(away->textAt(i));
    }
    gameManager()->setAllKakaoIds(ids);
}

void FriendListReceiver::applyInvitation()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    auto* reward = data()->dictionary("reward");
    if (reward && reward->integer("rewardCnt") > 0 && reward->has("rewardType")) {
        std::string type = reward->text("rewardType");
        if (type != "E") reply::pay(type, reward->integer("rewardCnt"));
        screens->showKakaoMessageView(friendName_, Banner::kInvited);
    }
    if (auto* invited = data()->dictionary("inviteReward")) {
        if (invited->get<String>("inviteCnt")) store->setInviteCount(invited->integer("inviteCnt"));
        int friends = invited->integer("rewardCnt");
        bool whole = invited->get<String>("rewardCnt") && invited->get<String>("rewardType") &&
                     invited->get<String>("bonus");
        auto table = whole && friends > 0 ? store->getInviteBonusList() : nullptr;
        if (auto bonus = bonusAt(table, friends)) {
            store->setInviteRewardCount(friends);
            if (bonus->has("step")) {
                showReward(invited->text("rewardType"), invited->text("bonus"), "inviteFriendCnt",
                           bonus->text("step"));
            }
        }
    }
}

bool FriendListReceiver::handleFailure()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    auto* game = gameManager();
    const std::string& act = getAct();
    std::string code = data() ? data()->text("errcode") : std::string();
    auto showMessage = [&] {
        if (data()->get<String>("message")) reply::alert(reply::message(data()->text("message")));
    };

    if (act == "getAllFriendKakaoIDs") {
        SocialManager::manager()->resetAddKakaoFriend();
        if (auto* sleeping = store->getSleepUserList()) sleeping->clear();
        auto none = make<Dictionary>();
        game->setAllKakaoIds(none);
        return true;
    }
    if (act == "getFriends" || act == "getFollower" || act == "getAllFriends") {
        screens->updateSocialViewAll();
        if (act == "getAllFriends") screens->openSocialView();
        return true;
    }
    if (act == "findFriends") screens->searchFriendFailed();
    if (act == "inviteKakaoFriend" && code == "ER005") {
        game->showKakaoLimitError();
        return true;
    }
    bool fromMessenger = act == "addKakaoFriend2";
    if (!fromMessenger && act != "addFriend2") return false;
    if (code == "ER004") {
        if (fromMessenger) {
            store->setKakaoAddFail(kakaoId_);
            screens->updateKakaoAddFail();
        } else {
            game->showKakaoAddErrView();
        }
    } else if (code == "ER0061") {
        game->showAlreadyAddedErr();
    } else if (code == "ER010") {
        if (fromMessenger)
            screens->updateKakaoBlockAddFail(kakaoId_);
        else
            screens->updateInviteView();
        showMessage();
    } else {
        return false;
    }
    return true;
}
