/*
 * Takes the player from one town to another: the screen is cleared and a loading scene opened,
 * then the town's data is chosen or requested. Ways home pass through showOwnLoading. Ways to a
 * friend pass through leaveForFriend, and updateFriendTown fills the screen from the data manager.
 * Because setNextTown can refuse an index, it is asked before the music stops or the screen
 * changes.
 */
#include "data/codes/ActionCodes.h"
#include "data/codes/LoadingCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "net/requests/Act.h"
#include "ui/dialogs/AmazingView.h"
#include "ui/screens/UIManager.h"

// Moving between the player's towns and those of friends. A loading screen opens first and stays until the
// next town's data has arrived.

namespace {

void leaveForFriend()
{
    uiManager()->townTouchEnable(false);
    uiManager()->closeAllObjectInfoPanel();
    uiManager()->loadFriendTown();
}

}  // namespace

void GameManager::showOwnLoading()
{
    uiManager()->closeAllObjectInfoPanel();
    uiManager()->setMenuMode(MenuMode::kTown);
    uiManager()->loadTownScene(false, 0);
}

void GameManager::showMyTown()
{
    platformManager_->closeLoginView();
    stopMusic();
    showOwnLoading();
    showMyMultiTown(AfterTown::kNothing);
}

void GameManager::showMyMultiTown(LOADTOWN_ACTION action)
{
    dataManager()->loadMyTown();
    dataManager()->setFriendSeq("");
    updateTown(false, action);
}

void GameManager::getMyMultiTown(LOADTOWN_ACTION action, int index)
{
    // Queued requests must go first, as each names the town on screen when it is sent.
    userStateManager_->fireAll();
    // When the index is refused, the player stays in the present town with the music playing,
    // though the queued requests have already been fired.
    if (!dataManager()->setNextTown(index)) return;
    stopMusic();
    getMyMultiTownAfterFire(action);
}

void GameManager::getMyMultiTownAfterFire(LOADTOWN_ACTION action)
{
    showOwnLoading();
    userStateManager_->showMultiTown(action);
}

void GameManager::openMultiTown(int index)
{
    if (isTutorial()) return;
    // Work is reported 0.7 s after the last click. The way to the next town doesn't wait for that.
    userStateManager_->fireFieldAction();
    // Work that still waits after the firing blocks the move. The click isn't remembered, so the
    // player has to click again.
    if (userStateManager_->hasAction()) return;
    bool owned = dataManager()->hasMultiTown(index);
    if (!dataManager()->isMyTown()) {
        if (owned) showFriendMultiTown(index);
    } else if (owned) {
        getMyMultiTown(AfterTown::kNothing, index);
    } else {
        uiManager()->showMultiTownOpenPanel();
    }
}

void GameManager::openMultiTownResult(Dictionary* reply)
{
    // A balance that the reply leaves out keeps its present value. Both are stored before the town
    // is checked, so they change even when setNewTownData fails.
    if (reply->has("cash")) {
        dataManager()->setUserCash(reply->text("cash"));
        userStateManager_->updateUserCash();
    }
    if (reply->has("gold")) {
        dataManager()->setUserGold(reply->text("gold"));
        userStateManager_->updateUserGold();
    }
    if (!dataManager()->setNewTownData(reply)) return reInitGame();
    auto* town = reply->dictionary("newTown");
    uiManager()->showAmazingViewWithType(Celebration::kNewTown, town ? town->integer("objId") : 0);
}

void GameManager::showFriendTown(const std::string& userId)
{
    stopMusic();
    leaveForFriend();
    userStateManager_->fireFieldAction();
    // Any other friend's town has to be requested, and this method ends there. The neighbour's
    // town is filled in and shown at once, so its two quest actions are reported here.
    if (userId != kNpcNeighbourTown) return userStateManager_->getFriendTown(userId);

    dataManager()->updateZarerTown();
    updateFriendTown();
    QuestProgress::report(acVisitNeighbour);
    QuestProgress::report(acVisitFriend);
}

void GameManager::showFriendMultiTown(int index)
{
    if (!dataManager()->setNextTown(index)) return;
    stopMusic();
    leaveForFriend();
    updateFriendTown();
}

void GameManager::updateFriendTown()
{
    auto* ui = uiManager();
    // A player who is no longer visiting keeps the present screen. Without this test, late data
    // would mark it as a friend's town and close its popups.
    if (!ui->isVisiting()) return;
    ui->setIsMyTown(false);
    ui->closeFriendProfileView();
    ui->closeSocialView(false);
    ui->closeMakketOnlyVisitFrnTown();
    ui->removeAllPopupView();
    ui->closeReviewPopup();
    ui->loadTownData();

    userStateManager_->updateUserExp();
    userStateManager_->updateUserEco();
    ui->setBuddyName(dataManager()->getTownUserName());
    ui->setAvatarUrl(dataManager()->getTownUserPic());
    ui->setToday(dataManager()->getTownWord());
    ui->setTodayCount(dataManager()->getTownUserTodayCount());
    ui->setUnionMember(dataManager()->getTownUserGradeEnd());
    ui->setFarmStayCouponBadge(dataManager()->getUserCoupon());
    ui->setFarmStayBadge(dataManager()->getFarmStayLimit());
    // Touches that leaveForFriend switched off come back only after loadTownData and the labels,
    // so that none reaches a half-filled town.
    ui->townTouchEnable(true);
    ui->setFlatMode(false);
    restartHeartBeat();
}
