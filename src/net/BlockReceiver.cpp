/*
 * Handles the list of blocked players, a new block and a lifted one. The act picks out the list,
 * then type_ tells adding from lifting. After a new block, blocked() brings the stored lists, the
 * open views and the visited town into line.
 */
#include "net/BlockReceiver.h"

#include "data/DataManager.h"
#include "data/SocialManager.h"
#include "net/Reply.h"
#include "ui/UIManager.h"

void BlockReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) {
        // ER010 with a message is told here and ends at once; other failures go on to the base
        // class.
        if (data() && data()->text("errcode") == "ER010" && data()->get<String>("message")) {
            reply::alert(reply::message(data()->text("message")));
            return removeFromQueue();
        }
    } else if (getAct() == "getBlock") {
        if (auto* list = data()->array("block")) UIManager::shareInstance()->openFriendBlockView(list, false);
    } else if (type_ == "add") {
        blocked();
    } else {
        UIManager::shareInstance()->removeBlockItem(blockedId_);
        SocialManager::manager()->getFriendMiniProfile(blockedId_);
    }
    BaseReceiver::setResult(reply);
}

void BlockReceiver::blocked()
{
    auto* store = DataManager::shareInstance();
    auto* screens = UIManager::shareInstance();
    if (friend_) {
        store->deleteFriend(blockedId_);
        store->sortFriendList();
        screens->updateSocialViewAll();
    } else if (follower_) {
        store->deleteFollower(blockedId_);
        screens->updateSocialViewAll();
    }
    screens->closeFriendInfoView();
    if (store->getFriendSeq() == blockedId_ && !store->isMyTown()) reply::leaveFormerFriend();
    screens->makeFriendMenu();
    // An open list of blocked players is fetched again, so that it takes in the new one.
    if (screens->isOpenedBlockedView()) SocialManager::manager()->getBlock();
}
