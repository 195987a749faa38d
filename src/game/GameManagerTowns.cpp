/*
 * Replaces the town on screen by another one of the player or of a friend. Ways home pass through
 * showOwnLoading and end in updateTown or in a request by the state manager; visits pass through
 * leaveForFriend and end in updateFriendTown. For a further town of the same owner, setNextTown
 * must accept the index before anything on screen changes. The menu mode tells a late reply
 * whether its town is still wanted.
 */
#include "data/DataManager.h"
#include "game/GameManager.h"
#include "game/HeartBeat.h"
#include "game/PlatformManager.h"
#include "game/UserStateManager.h"
#include "net/Act.h"
#include "quest/ActionCodes.h"
#include "town/TownScene.h"
#include "ui/AmazingView.h"
#include "ui/UIManager.h"

// Moving between the player's towns and those of friends. Every way leads through a loading screen, which
// stands before the next town's data arrives.

namespace {

DataManager* store() { return DataManager::shareInstance(); }
UIManager* screens() { return UIManager::shareInstance(); }

constexpr const char* kNeighbour = "Zarer";  // his town is one of the game's own files
void leaveForFriend()
{
    // Touch stays off until updateFriendTown turns it on again, for until then no friend's town
    // stands to be touched.
    screens()->townTouchEnable(false);
    screens()->closeAllObjectInfoPanel();
    screens()->loadFriendTown();
}

}  // namespace

void GameManager::showOwnLoading()
{
    screens()->closeAllObjectInfoPanel();
    // Leaving the friend modes here also makes updateFriendTown turn away a friend's data that
    // comes in after the player has gone home.
    screens()->setMenuMode(MenuMode::kTown);
    screens()->loadTownScene(false, 0);
}

void GameManager::showMyTown()
{
    platformManager_->closeLoginView();
    stopMusic();
    showOwnLoading();
    showMyMultiTown(0);
}

void GameManager::showMyMultiTown(LOADTOWN_ACTION action)
{
    store()->loadMyTown();
    store()->setFriendSeq("");
    updateTown(false, action);
}

void GameManager::getMyMultiTown(LOADTOWN_ACTION action, int index)
{
    // A refused index leaves music, scene and panels as they are.
    if (!store()->setNextTown(index)) return;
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
    if (isTutorial() || userStateManager_->hasAction()) return;
    bool owned = store()->hasMultiTown(index);
    // In a friend's town an index that is not owned does nothing. At home it brings up the panel
    // for opening a new town.
    if (!store()->isMyTown()) {
        if (owned) showFriendMultiTown(index);
    } else if (owned) {
        getMyMultiTown(0, index);
    } else {
        screens()->showMultiTownOpenPanel();
    }
}

void GameManager::openMultiTownResult(Dictionary* reply)
{
    // The reply may carry one balance, both or neither; a missing one leaves the stored value
    // alone.
    if (reply->has("cash")) {
        store()->setUserCash(reply->text("cash"));
        userStateManager_->updateUserCash();
    }
    if (reply->has("gold")) {
        store()->setUserGold(reply->text("gold"));
        userStateManager_->updateUserGold();
    }
    // The balances are taken over before this, so they hold even if the town data is refused and
    // the game starts anew.
    if (!store()->setNewTownData(reply)) return reInitGame();
    constexpr int kNewTown = 7;
    auto* town = reply->dictionary("newTown");
    screens()->showAmazingViewWithType(kNewTown, town ? town->integer("objId") : 0);
}

void GameManager::showFriendTown(const std::string& userId)
{
    stopMusic();
    leaveForFriend();
    // Field actions still waiting are sent before the friend's town is asked for, so that they do
    // not lag behind the visit.
    userStateManager_->fireFieldAction();
    if (userId != kNeighbour) return userStateManager_->getFriendTown(userId);

    // No server is asked for this town, so the scene is filled and the visit reported to the
    // quests at once.
    store()->updateZarerTown();
    updateFriendTown();
    QuestProgress::report(acVisitNeighbour);
}

void GameManager::showFriendMultiTown(int index)
{
    if (!store()->setNextTown(index)) return;
    stopMusic();
    leaveForFriend();
    updateFriendTown();
}

void GameManager::updateFriendTown()
{
    auto* ui = screens();
    int mode = ui->getMenuMode();
    // The player may have left while the data was on its way. Without this check the calls below
    // would put a friend's name and badges over another screen.
    if (mode != MenuMode::kFriendTown && mode != MenuMode::kNeighbourTown) return;
    ui->setIsMyTown(false);
    ui->closeFriendProfileView();
    ui->closeSocialView(false);
    ui->closeMakketOnlyVisitFrnTown();
    ui->removeAllPopupView();
    ui->closeReviewPopup();
    ui->loadTownData();

    userStateManager_->updateUserExp();
    userStateManager_->updateUserEco();
    ui->setBuddyName(store()->getTownUserName());
    ui->setAvatarUrl(store()->getTownUserPic());
    ui->setToday(store()->getTownWord());
    ui->setTodayCount(store()->getTownUserTodayCount());
    ui->setUnionMember(store()->getTownUserGradeEnd());
    ui->setFarmStayCouponBadge(store()->getUserCoupon());
    ui->setFarmStayBadge(store()->getFarmStayLimit());
    ui->townTouchEnable(true);
    ui->setFlatMode(false);

    HeartBeat::shareManager()->stopBeat();
    if (auto* town = ui->getTownScene()) HeartBeat::shareManager()->startBeat(town->getMnLayer());
}
