/*
 * Applies replies about blocking: it opens the list of blocked players, or updates friends,
 * followers and views after a block or its removal. The id and type set beforehand say who was
 * meant and which of the two it was.
 */
#include "net/replies/social/BlockReceiver.h"

#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void BlockReceiver::applySuccess()
{
    if (getAct() == "getBlock") {
        auto* list = data()->array("block");
        if (list && mayOpenWindow()) uiManager()->openFriendBlockView(list, false);
    } else if (type_ == "add") {
        applyBlocked();
    } else {
        // The row goes first, then the profile of the unblocked player is requested.
        uiManager()->removeBlockItem(blockedId_);
        socialManager()->getFriendMiniProfile(blockedId_);
    }
}

bool BlockReceiver::handleFailure()
{
    // Other refusals, and this one without a message, return false and show nothing here.
    if (errorCode() != Refusal::kPlayerBlocked || !hasErrorMessage()) return false;
    reply::alert(errorMessage());
    return true;
}

void BlockReceiver::applyBlocked()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (auto* couple = data()->dictionary("coupleInfo")) store->setCoupleData(couple);
    // The farm stays are updated only while the player is in their own town.
    if (store->isMyTown()) {
        reply::storeFarmStays(data(), "farmstayList");
        screens->updateFarmStayPanel();
    }
    // What the two are to each other may have changed since the player asked for it.
    store->deleteFriend(blockedId_);
    store->deleteFollower(blockedId_);
    screens->updateSocialViewAll();
    screens->closeFriendInfoView();
    // A player who is visiting the town of the one just blocked can't stay there as a friend.
    if (store->getFriendSeq() == blockedId_ && !store->isMyTown()) reply::leaveFormerFriend();
    screens->makeFriendMenu();
    // The list on screen is requested again, as it lacks the new entry.
    if (screens->isOpenedBlockedView()) socialManager()->getBlock();
}
