#include "net/replies/social/BlockReceiver.h"

#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void BlockReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) {
        if (data() && data()->text("errcode") == "ER010" && data()->get<String>("message")) {
            reply::alert(reply::message(data()->text("message")));
            return removeFromQueue();
        }
    } else if (getAct() == "getBlock") {
        if (auto* list = data()->array("block")) uiManager()->openFriendBlockView(list, false);
    } else if (type_ == "add") {
        blocked();
    } else {
        uiManager()->removeBlockItem(blockedId_);
        SocialManager::manager()->getFriendMiniProfile(blockedId_);
    }
    BaseReceiver::setResult(reply);
}

void BlockReceiver::blocked()
{
    auto* store = dataManager();
    auto* screens = uiManager();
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
    if (screens->isOpenedBlockedView()) SocialManager::manager()->getBlock();
}
