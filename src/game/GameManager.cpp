/*
 * Gives the game one shared object to call for login, server requests, purchases, notices and
 * analytics. Many methods only pass the call on: the player's requests go to userStateManager_,
 * login matters to platformManager_, and data and windows to the shared DataManager and UIManager.
 * The methods with logic of their own look at stored state first, such as the push token, the user
 * id or whether the default town is shown, and then choose which manager to call.
 */
#include "game/GameManager.h"

#include "data/AESUtil.h"
#include "data/DataManager.h"
#include "data/ServerConfig.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "game/InAppPurchaseManager.h"
#include "game/NativeBridge.h"
#include "game/PlatformManager.h"
#include "game/PluginManager.h"
#include "game/PulseManager.h"
#include "game/ResourceUpdateManager.h"
#include "game/UserStateManager.h"
#include "game/globalNoticeManager.h"
#include "hud/AtOnceDoManager.h"
#include "net/RequestManager.h"
#include "net/ResourceDownLoadManager.h"
#include "quest/DailyBonusManager.h"
#include "quest/THQuest.h"
#include "quest/TutorialManager.h"
#include "social/SocialFriendsInviteItem.h"
#include "ui/UIManager.h"
#include "villager/VillagerManager.h"

namespace {

// These fetch the shared instance at every call, so no pointer to it is kept here.
DataManager* store() { return DataManager::shareInstance(); }
UIManager* screens() { return UIManager::shareInstance(); }

}  // namespace

GameManager* GameManager::sharedManager() { return single<GameManager>(); }

// The managers made here belong to this object; the getters below hand out plain pointers that add
// no reference.
GameManager::GameManager()
    : userStateManager_(make<UserStateManager>()),
      requestManager_(make<RequestManager>()),
      platformManager_(make<PlatformManager>()),
      cipher_(std::make_unique<AESUtil>())
{}
// Defined here, where AESUtil.h is included, because a unique_ptr can only delete a complete type.
GameManager::~GameManager() = default;

UserStateManager* GameManager::getUserStateManager() const { return userStateManager_.get(); }
PlatformManager* GameManager::getPlatformManager() const { return platformManager_.get(); }
DataManager* GameManager::getDataManager() const { return store(); }
PluginManager* GameManager::getPluginManager() const { return single<PluginManager>(); }

// --- Services

void GameManager::registPulse(TillhavenObject*) { NOT_BUILT(); }
void GameManager::unRegistPulse(TillhavenObject*) { NOT_BUILT(); }

int64_t GameManager::getObjectUniqueId() { return Clock::milliseconds(); }

void GameManager::sendPushToken()
{
    // Without a stored token nothing is sent, so this may be called before one has arrived.
    if (std::string token = store()->getPushToken(); !token.empty())
        userStateManager_->sendDeviceToken(token);
}

void GameManager::sendDeviceToken(const std::string& token)
{
    // The token is stored first because sendPushToken reads it back from the store. An empty one
    // therefore replaces the stored token and sends nothing.
    store()->setPushToken(token);
    sendPushToken();
}

void GameManager::setDeviceToken(const std::string& token) { sendDeviceToken(token); }
void GameManager::setBillAccount(const std::string& account) { store()->setBillAccount(account); }

void GameManager::inAppPurchase(MapObj* item, const std::string& friendId, const std::string& transactionId)
{
    InAppPurchaseManager::shareInstance()->purchase(item, friendId, transactionId);
}

// A retry is simply the same request again; no state of the first attempt is kept here.
void GameManager::retryGetAgreement() { requestPolicyData(); }
void GameManager::requestPolicyData() { userStateManager_->getPolicyAgreement(ServerConfig::getPolicySVR()); }

void GameManager::requestAuthUsersInfo(const std::string& id)
{
    // The login mark is cleared on both ways. Without a stored user id the device login starts
    // afresh and the given id isn't used; otherwise the server is asked about that id.
    platformManager_->setIsLogin(false);
    if (store()->getUserID().empty())
        platformManager_->reloadDeviceLogin();
    else
        userStateManager_->getAuthUsersInfo(id);
}

bool GameManager::isGuestUser() const { return store()->isGuestMode(); }

bool GameManager::isGuestLimit() const
{
    // The last level a guest may reach without the limit: level 4 still gives false, level 5 gives
    // true. Players who aren't guests never meet it.
    constexpr int kLastGuestLevel = 4;
    return isGuestUser() && store()->getMyLevel() > kLastGuestLevel;
}

void GameManager::setPonaVersion() { platformManager_->setPonaVersion(); }
void GameManager::setPonaNoticeInfo() { platformManager_->setPonaNoticeInfo(); }
void GameManager::kakaoOpenURL(const std::string& url) { platformManager_->handleOpenURL(url); }
std::string GameManager::getPlatformId() const { return platformManager_->getPlatformId(); }
void GameManager::resultGuestId(const std::string& key) { platformManager_->guestLoginResult(key); }

void GameManager::setReadyTown()
{
    userStateManager_->setUiLayer();
    // The Ref holds on to the download manager between leaving its old parent and being added to
    // the screens. Only then is its schedule started.
    Ref<ResourceDownLoadManager> pictures = ResourceDownLoadManager::ShareInstance();
    pictures->removeFromParent(false);
    screens()->addSchedule(pictures);
    pictures->runSchedule();
}

void GameManager::setAllKakaoIds(Dictionary* ids)
{
    // A null list is ignored, so no friends are requested.
    if (ids) platformManager_->requestFriendList(ids);
}

// --- Notices and the daily present

int GameManager::checkNoticeEvent()
{
    // Comes before the checks below, so the remaining inventory is handled even where no notice
    // may appear.
    if (store()->getCheckInventory()) InAppPurchaseManager::shareInstance()->remainInventory();
    if (!store()->isDefaultTown() || !store()->getKDGlobalNotice()) return 0;
    // The notices are checked whatever getGlobalNoticeAlways says; that setting only decides
    // whether the caller hears of the result. With 2 from the check and the setting off, the
    // answer is still 0.
    int shown = globalNoticeManager().checkNoticeEvent();
    return store()->getGlobalNoticeAlways() ? shown : 0;
}

void GameManager::showNoticeEvent()
{
    // A result of 0 has several causes: no default town, no notice data, nothing shown, or a
    // result held back by the setting. All of them lead to the promotion.
    if (checkNoticeEvent() == 0) screens()->showPromotion();
}

void GameManager::checkDailyGift()
{
    // The daily present waits while another town is shown, the options are open or the game is
    // paused. Nothing is remembered, so a later call has to try again.
    if (!store()->isDefaultTown() || screens()->isOpen(Window::Option) || Director::shared().isPaused())
        return;
    // The manager is held only until the end of this statement; whatever goes on longer needs its
    // own reference.
    make<DailyBonusManager>()->checkDailyEvent();
}

// --- Tutorial, quests and the rules of play

void GameManager::tutorialNextStep() { NOT_BUILT(); }
void GameManager::tutorialStepPlus() { NOT_BUILT(); }
void GameManager::fieldStep(TillhavenObject*) { NOT_BUILT(); }
void GameManager::tutorialCompleteReward() { NOT_BUILT(); }
void GameManager::tutorialMenuItemEnable(int) { NOT_BUILT(); }
void GameManager::tutorialStepManager() { NOT_BUILT(); }
void GameManager::tutorialBeginStepManager() { NOT_BUILT(); }
void GameManager::finishTutorial() { NOT_BUILT(); }

void GameManager::sendVillagerOnOff() { userStateManager_->villagerOnOff(); }
// The quest must not be null, as its id is read at once.
void GameManager::rewardQuest(THQuest* quest) { userStateManager_->rewardQuest(quest->getQuestId()); }
void GameManager::rewardWeeklyQuest(THQuest* quest, THQuest* next)
{
    // The next quest may be null and is then sent as 0; the finished quest must exist.
    userStateManager_->rewardWeeklyQuest(quest->getQuestId(), next ? next->getQuestId() : 0);
}
void GameManager::setLevel(int level, bool levelUp) { userStateManager_->updateUserLevel(level, levelUp); }
int GameManager::countOnceObject(int kind) { return AtOnceDoManager::shareInstance()->countOnceObject(kind); }
void GameManager::doAtOnce(int kind, Dictionary* data)
{
    AtOnceDoManager::shareInstance()->doAtOnce(kind, data);
}
void GameManager::forceDropVillager() { screens()->forceDropVillager(); }
void GameManager::menuInfoSelected() { screens()->menuInfoSelected(); }

// --- Analytics and offer wall

void GameManager::partytrackSendEvent(int event) { getPluginManager()->partytrackSendEvent(event); }
void GameManager::afSendEventLV(int level) { getPluginManager()->afSendEventLV(level); }

void GameManager::adXBuyLog(const std::string& price)
{
    // An empty price isn't logged.
    if (!price.empty()) getPluginManager()->adXBuyLog(price);
}

void GameManager::adXAchieve(bool reached, const std::string& name)
{
    // An achievement without a name is dropped; otherwise it is sent with the id of the current
    // user.
    if (!name.empty()) getPluginManager()->sendAdXAchievement(reached, store()->getUserID(), name);
}

void GameManager::unlockAchievement(const std::string& name)
{
    // The first string names the command for the native side, the second carries its one argument.
    tovakCallbackJNISS("google_play_unlock_achievement", name);
}

void GameManager::sendUserLvTapjoy(int level)
{
    // The bridge takes text, so level 12 travels as "12".
    tovakCallbackJNISS("user_level_tapjoy", std::to_string(level));
}

void GameManager::showVideoTapjoy() { openOfferWall("show_video_tapjoy"); }
void GameManager::showOfferWallTapjoy() { openOfferWall("show_offerwall_tapjoy"); }

void GameManager::openOfferWall(const char* command)
{
    // The screens are told before the command goes out, so the mark is already set when the native
    // side begins to act. Both offer wall commands share this order and send the user id.
    screens()->setOfferWall(true);
    tovakCallbackJNISS(command, store()->getUserID());
}

std::string GameManager::getAdItemName(bool, int) const
{
    NOT_BUILT();
    return {};
}
