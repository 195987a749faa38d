/*
 * Gives the rest of the game one place to reach its services, and hands most calls to the manager
 * that does the work. The constructor makes the managers for player state, requests and platform;
 * the pulse manager is made when an object first needs it. The push token passes through the data
 * manager on its way to the server, so it can be sent again later. The check for the daily present
 * gives way to a new day's events and waits for certain windows to close.
 */
#include "game/flow/GameManager.h"

#include "data/files/AESUtil.h"
#include "data/store/DataManager.h"
#include "data/store/ServerConfig.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/NewDay.h"
#include "game/flow/ResourceUpdateManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "game/platform/PlatformManager.h"
#include "game/platform/PluginManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/PulseManager.h"
#include "game/timers/globalNoticeManager.h"
#include "hud/bulk/AtOnceDoManager.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "net/requests/GameRequest.h"
#include "net/transport/RequestManager.h"
#include "quest/events/AttendEventManager.h"
#include "quest/events/DailyBonusManager.h"
#include "quest/model/THQuest.h"
#include "quest/tutorial/TutorialManager.h"
#include "quest/tutorial/TutorialTouches.h"
#include "social/invite/SocialFriendsInviteItem.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

namespace {

// The data and the screen are asked separately, and either one pointing to another player's town
// is enough for a no.
bool isAtHome() { return dataManager()->isMyTown() && !uiManager()->isVisiting(); }

}  // namespace

GameManager* GameManager::sharedManager() { return single<GameManager>(); }

GameManager::GameManager()
    : userStateManager_(make<UserStateManager>()),
      requestManager_(make<RequestManager>()),
      platformManager_(make<PlatformManager>()),
      cipher_(std::make_unique<AESUtil>())
{
    installTouchHooks();
}
// Defined here because the header only declares AESUtil, and unique_ptr needs the full type to
// delete it.
GameManager::~GameManager() = default;

UserStateManager* GameManager::getUserStateManager() const { return userStateManager_.get(); }
PlatformManager* GameManager::getPlatformManager() const { return platformManager_.get(); }
DataManager* GameManager::getDataManager() const { return dataManager(); }
PluginManager* GameManager::getPluginManager() const { return single<PluginManager>(); }

// --- Services

void GameManager::registPulse(TillhavenObject* object)
{
    // Objects in a friend's town get no pulse, and unRegistPulse() skips them by the same test.
    if (!isAtHome()) return;
    if (!pulseManager_) pulseManager_ = make<PulseManager>();
    // The manager may exist without a parent, for instance right after it is made; one that is
    // already attached must not be added twice.
    if (!pulseManager_->getParent()) uiManager()->addSchedule(pulseManager_);
    pulseManager_->setObject(object);
}

void GameManager::unRegistPulse(TillhavenObject* object)
{
    if (pulseManager_ && isAtHome()) pulseManager_->removeObject(object);
}

void GameManager::releasePulse()
{
    // The member is cleared before the node is detached, so a registPulse() during the removal
    // would make a new manager, and a second release does nothing. The local Ref keeps the old one
    // alive until the call ends.
    if (auto pulse = std::exchange(pulseManager_, nullptr)) pulse->removeFromParent();
}

// Objects, cooks and stays are identified by this number, so two calls within one millisecond must return
// different ones.
int64_t GameManager::getObjectUniqueId()
{
    // With a last id of 5000, a call at 5000 ms gives max(5000, 5001) = 5001, and one at 7000 ms
    // gives 7000. If the clock is set back, the ids still rise by one per call.
    return lastObjectId_ = std::max(Clock::milliseconds(), lastObjectId_ + 1);
}

void GameManager::sendPushToken()
{
    if (std::string token = dataManager()->getPushToken(); !token.empty())
        userStateManager_->sendDeviceToken(token);
}

void GameManager::sendDeviceToken(const std::string& token)
{
    // Stored first, as sendPushToken() reads the token back from the data manager. An empty token
    // replaces the stored one, and nothing is sent.
    dataManager()->setPushToken(token);
    sendPushToken();
}

void GameManager::setDeviceToken(const std::string& token) { sendDeviceToken(token); }
void GameManager::setBillAccount(const std::string& account) { dataManager()->setBillAccount(account); }

void GameManager::inAppPurchase(MapObj* item, const std::string& friendId, const std::string& transactionId)
{
    purchaseManager()->purchase(item, friendId, transactionId);
}

void GameManager::retryGetAgreement() { requestPolicyData(); }
void GameManager::requestPolicyData() { userStateManager_->getPolicyAgreement(ServerConfig::getPolicySVR()); }

void GameManager::requestAuthUsersInfo(const std::string& id)
{
    platformManager_->setIsLogin(false);
    if (dataManager()->getUserID().empty())
        platformManager_->reloadDeviceLogin();
    else
        userStateManager_->getAuthUsersInfo(id);
}

bool GameManager::isGuestUser() const { return dataManager()->isGuestMode(); }

// Level 4 is still free of the limit and level 5 is the first with it; players who aren't guests
// have no limit.
bool GameManager::isGuestLimit() const
{
    constexpr int kLastGuestLevel = 4;
    return isGuestUser() && dataManager()->getMyLevel() > kLastGuestLevel;
}

void GameManager::setPonaVersion() { platformManager_->setPonaVersion(); }
void GameManager::setPonaNoticeInfo() { platformManager_->setPonaNoticeInfo(); }
void GameManager::kakaoOpenURL(const std::string& url) { platformManager_->handleOpenURL(url); }
std::string GameManager::getPlatformId() const { return platformManager_->getPlatformId(); }
void GameManager::resultGuestId(const std::string& key) { platformManager_->guestLoginResult(key); }

void GameManager::setReadyTown()
{
    userStateManager_->setUiLayer();
    // The downloader is a shared object that may still hang in an earlier schedule, so it is
    // detached before it is added again. The local Ref holds it in between.
    Ref<ResourceDownLoadManager> pictures = ResourceDownLoadManager::ShareInstance();
    pictures->removeFromParent(false);
    uiManager()->addSchedule(pictures);
    pictures->runSchedule();
}

void GameManager::setAllKakaoIds(Dictionary* ids)
{
    if (ids) platformManager_->requestFriendList(ids);
}

// --- Notices and the daily present

int GameManager::checkNoticeEvent()
{
    if (dataManager()->getCheckInventory()) purchaseManager()->remainInventory();
    if (!dataManager()->isDefaultTown() || !dataManager()->getKDGlobalNotice()) return 0;
    int shown = globalNoticeManager().checkNoticeEvent();
    // The notice manager's count is passed on only while getGlobalNoticeAlways() is on. With a
    // count of 2 and the setting off the result is 0, so showNoticeEvent() opens the promotion
    // too.
    return dataManager()->getGlobalNoticeAlways() ? shown : 0;
}

void GameManager::showNoticeEvent()
{
    if (checkNoticeEvent() == 0) uiManager()->showPromotion();
}

// Can end in two ways without a check: a town that isn't ready, an open option window, a pause or
// an awaited new day drops the attempt, while a level-up, its offer, a review or an error on
// screen makes it schedule itself again until they are gone.
void GameManager::checkDailyGift()
{
    // While the town loads, the count of days is that of the last visit.
    if (!dataManager()->isDefaultTown() || uiManager()->isOpen(Window::Option) ||
        uiManager()->hasLoadingScene() || Director::shared().isPaused())
        return;
    // A new day and its stamps come first, and the notices after them lead here again.
    if (NewDay::shared()->isAwaited()) return;
    // A new level that had to wait is shown first, and the offer and the question that may follow it. The
    // offer's mode lasts until it is paid for.
    if (uiManager()->isOpen(Window::LevelUp) || uiManager()->getMenuMode() == MenuMode::kLevelUpSale ||
        uiManager()->isOpen(Window::Review) || isErrorShown())
        return scheduleOnce(&GameManager::checkDailyGift, 0);
    make<DailyBonusManager>()->chkDailyEvent();
    if (UpdateConfig::getATTEND_EVENT()) AttendEventManager::releaseManager();
}

// --- Quests and the rules of play

void GameManager::sendVillagerOnOff() { userStateManager_->villagerOnOff(); }
void GameManager::rewardQuest(THQuest* quest) { userStateManager_->rewardQuest(quest->getQuestId()); }
void GameManager::rewardWeeklyQuest(THQuest* quest, THQuest* next)
{
    // An id of 0 stands for no next quest, so `next` may be null, but `quest` may not.
    userStateManager_->rewardWeeklyQuest(quest->getQuestId(), next ? next->getQuestId() : 0);
}
void GameManager::setLevel(int level, bool levelUp) { userStateManager_->updateUserLevel(level, levelUp); }
int GameManager::countOnceObject(int kind)
{
    return AtOnceDoManager::sharedManager()->getDoObjectCount(kind);
}
void GameManager::doAtOnce(int kind, Dictionary* data)
{
    AtOnceDoManager::sharedManager()->doAtOnce(kind, data);
}
void GameManager::forceDropVillager() { uiManager()->forceDropVillager(); }
void GameManager::menuInfoSelected() { uiManager()->menuInfoSelected(); }

// --- Analytics and offer wall

void GameManager::partytrackSendEvent(int event) { getPluginManager()->partytrackSendEvent(event); }
void GameManager::afSendEventLV(int level) { getPluginManager()->afSendEventLV(level); }

void GameManager::adXBuyLog(const std::string& price)
{
    if (!price.empty()) getPluginManager()->adXBuyLog(price);
}

void GameManager::adXAchieve(bool reached, const std::string& name)
{
    if (!name.empty()) getPluginManager()->sendAdXAchievement(reached, dataManager()->getUserID(), name);
}

void GameManager::unlockAchievement(const std::string& name)
{
    tovakCallbackJNISS("google_play_unlock_achievement", name);
}

void GameManager::sendUserLvTapjoy(int level)
{
    // This form of command carries just texts, so level 12 goes out as "12".
    tovakCallbackJNISS("user_level_tapjoy", std::to_string(level));
}

void GameManager::showVideoTapjoy() { tovakCallbackJNISS("show_video_tapjoy", dataManager()->getUserID()); }

void GameManager::showOfferWallTapjoy()
{
    // The command's result isn't checked, so the server is asked for the counters even if no
    // platform side took the command.
    tovakCallbackJNISS("show_offerwall_tapjoy", dataManager()->getUserID());
    // Any reply brings the number of new messages, and an offer's reward comes as a message.
    userStateManager_->getGameRequest()->getMissedCounters();
}
