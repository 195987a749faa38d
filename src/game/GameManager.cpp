#include "game/GameManager.h"

#include "data/AESUtil.h"
#include "data/DataManager.h"
#include "game/PlatformManager.h"
#include "game/PulseManager.h"
#include "game/ResourceUpdateManager.h"
#include "game/UserStateManager.h"
#include "net/RequestManager.h"
#include "quest/TutorialManager.h"

GameManager* GameManager::sharedManager() { return single<GameManager>(); }

GameManager::GameManager()
    : userStateManager_(make<UserStateManager>()),
      requestManager_(make<RequestManager>()),
      platformManager_(make<PlatformManager>()),
      cipher_(std::make_unique<AESUtil>())
{}
GameManager::~GameManager() = default;

UserStateManager* GameManager::getUserStateManager() const { return userStateManager_.get(); }
PlatformManager* GameManager::getPlatformManager() const { return platformManager_.get(); }

DataManager* GameManager::getDataManager() const { return DataManager::shareInstance(); }
PluginManager* GameManager::getPluginManager() const
{
    NOT_BUILT();
    return {};
}
void GameManager::resultGuestId(const std::string&) { NOT_BUILT(); }
void GameManager::showMyTown() { NOT_BUILT(); }
void GameManager::showMyMultiTown(LOADTOWN_ACTION) { NOT_BUILT(); }
void GameManager::getMyMultiTown(LOADTOWN_ACTION, int) { NOT_BUILT(); }
void GameManager::getMyMultiTownAfterFire(LOADTOWN_ACTION) { NOT_BUILT(); }
void GameManager::openMultiTown(int) { NOT_BUILT(); }
void GameManager::openMultiTownResult(Dictionary*) { NOT_BUILT(); }
void GameManager::showFriendTown(const std::string&) { NOT_BUILT(); }
void GameManager::showFriendMultiTown(int) { NOT_BUILT(); }
void GameManager::updateFriendTown() { NOT_BUILT(); }
void GameManager::registPulse(TillhavenObject*) { NOT_BUILT(); }
void GameManager::unRegistPulse(TillhavenObject*) { NOT_BUILT(); }
int64_t GameManager::getObjectUniqueId()
{
    NOT_BUILT();
    return {};
}
void GameManager::setEditmode(bool) { NOT_BUILT(); }
bool GameManager::isEditMode() const
{
    NOT_BUILT();
    return {};
}
void GameManager::setPublishMode(bool) { NOT_BUILT(); }
bool GameManager::getPublishMode() const
{
    NOT_BUILT();
    return {};
}
void GameManager::sendPushToken() { NOT_BUILT(); }
void GameManager::sendDeviceToken(const std::string&) { NOT_BUILT(); }
void GameManager::setDeviceToken(const std::string&) { NOT_BUILT(); }
void GameManager::setBillAccount(const std::string&) { NOT_BUILT(); }
void GameManager::inAppPurchase(MapObj*, const std::string&, const std::string&) { NOT_BUILT(); }
int GameManager::checkNoticeEvent()
{
    NOT_BUILT();
    return {};
}
void GameManager::showNoticeEvent() { NOT_BUILT(); }
void GameManager::checkDailyGift() { NOT_BUILT(); }
void GameManager::retryGetAgreement() { NOT_BUILT(); }
void GameManager::requestPolicyData() { NOT_BUILT(); }
void GameManager::requestAuthUsersInfo(const std::string&) { NOT_BUILT(); }
bool GameManager::isGuestUser() const
{
    NOT_BUILT();
    return {};
}
bool GameManager::isGuestLimit() const
{
    NOT_BUILT();
    return {};
}
void GameManager::setPonaVersion() { NOT_BUILT(); }
void GameManager::setPonaNoticeInfo() { NOT_BUILT(); }
void GameManager::kakaoOpenURL(const std::string&) { NOT_BUILT(); }
std::string GameManager::getPlatformId() const
{
    NOT_BUILT();
    return {};
}
void GameManager::setReadyTown() { NOT_BUILT(); }
void GameManager::setAllKakaoIds(Dictionary*) { NOT_BUILT(); }
void GameManager::tutorialNextStep() { NOT_BUILT(); }
void GameManager::tutorialStepPlus() { NOT_BUILT(); }
void GameManager::fieldStep(TillhavenObject*) { NOT_BUILT(); }
void GameManager::tutorialCompleteReward() { NOT_BUILT(); }
void GameManager::tutorialMenuItemEnable(int) { NOT_BUILT(); }
void GameManager::tutorialStepManager() { NOT_BUILT(); }
void GameManager::tutorialBeginStepManager() { NOT_BUILT(); }
void GameManager::finishTutorial() { NOT_BUILT(); }
void GameManager::sendVillagerOnOff() { NOT_BUILT(); }
void GameManager::rewardQuest(THQuest*) { NOT_BUILT(); }
void GameManager::rewardWeeklyQuest(THQuest*, THQuest*) { NOT_BUILT(); }
void GameManager::setLevel(int, bool) { NOT_BUILT(); }
int GameManager::countOnceObject(int)
{
    NOT_BUILT();
    return {};
}
void GameManager::doAtOnce(int, Dictionary*) { NOT_BUILT(); }
void GameManager::forceDropVillager() { NOT_BUILT(); }
void GameManager::menuInfoSelected() { NOT_BUILT(); }
void GameManager::inviteKakaoFriend(const std::string&, const std::string&, SocialFriendsInviteItem*)
{
    NOT_BUILT();
}
void GameManager::inviteKakaoFriendResult(bool) { NOT_BUILT(); }
void GameManager::awakeSleepKakaoFriend(const std::string&, const std::string&) { NOT_BUILT(); }
void GameManager::inviteMarketKakaoFriend(const std::string&) { NOT_BUILT(); }
void GameManager::noticeBuyMarketKakao(const std::string&, const std::string&) { NOT_BUILT(); }
void GameManager::sendFarmStayKakaoMsg(const std::string&, const std::string&, const std::string&)
{
    NOT_BUILT();
}
void GameManager::sendMessageResult(bool) { NOT_BUILT(); }
void GameManager::requestFriendResult(Array*, Array*, Array*) { NOT_BUILT(); }
void GameManager::postWithImage(const std::string&, const std::string&) { NOT_BUILT(); }
void GameManager::postWithoutImage(const std::string&, const std::string&, const std::string&,
                                   const std::string&)
{
    NOT_BUILT();
}
void GameManager::postResult(int) { NOT_BUILT(); }
void GameManager::partytrackSendEvent(int) { NOT_BUILT(); }
void GameManager::afSendEventLV(int) { NOT_BUILT(); }
void GameManager::adXBuyLog(const std::string&) { NOT_BUILT(); }
void GameManager::adXAchieve(bool, const std::string&) { NOT_BUILT(); }
void GameManager::unlockAchievement(const std::string&) { NOT_BUILT(); }
void GameManager::sendUserLvTapjoy(int) { NOT_BUILT(); }
void GameManager::showVideoTapjoy() { NOT_BUILT(); }
void GameManager::showOfferWallTapjoy() { NOT_BUILT(); }
void GameManager::adbrixRetention(int, const std::string&) { NOT_BUILT(); }
void GameManager::adbrixBuyLog(int, const std::string&) { NOT_BUILT(); }
void GameManager::adbrixFirstTimeExperience(const std::string&) { NOT_BUILT(); }
void GameManager::adbrixCustomCohort(const std::string&, const std::string&) { NOT_BUILT(); }
std::string GameManager::getAdItemName(bool, int) const
{
    NOT_BUILT();
    return {};
}
void GameManager::answerFarmStayMessage(bool) { NOT_BUILT(); }
