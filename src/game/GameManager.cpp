#include "game/GameManager.h"

#include "data/DataManager.h"
#include "game/PlatformManager.h"
#include "game/UserStateManager.h"

GameManager* GameManager::sharedManager() { return single<GameManager>(); }

GameManager::GameManager()
    : userStateManager_(make<UserStateManager>()), platformManager_(make<PlatformManager>())
{}
GameManager::~GameManager() = default;

UserStateManager* GameManager::getUserStateManager() const { return userStateManager_.get(); }
PlatformManager* GameManager::getPlatformManager() const { return platformManager_.get(); }

void GameManager::initGame() { NOT_BUILT(); }
void GameManager::kakaoAuthWithType(KD_LOGIN_TYPE, bool) { NOT_BUILT(); }
void GameManager::policyAccepted() { NOT_BUILT(); }
void GameManager::requestChkServer(bool) { NOT_BUILT(); }
void GameManager::initGameData(bool) { NOT_BUILT(); }
void GameManager::checkNewAccount() { NOT_BUILT(); }
void GameManager::resultNewProfile(bool) { NOT_BUILT(); }
void GameManager::loadResource() { NOT_BUILT(); }
void GameManager::startResLoading() { NOT_BUILT(); }
void GameManager::setDataReady() { NOT_BUILT(); }
void GameManager::tutorialCheck() { NOT_BUILT(); }
void GameManager::updateCheck(bool) { NOT_BUILT(); }
void GameManager::resourceUpdateCheck() { NOT_BUILT(); }
void GameManager::scheduleRun() { NOT_BUILT(); }
void GameManager::afterRegistSchedule() { NOT_BUILT(); }
void GameManager::ResourceUpdateCheck(float) { NOT_BUILT(); }
void GameManager::setUpdateCount(float) { NOT_BUILT(); }
void GameManager::addDownloadCount() { NOT_BUILT(); }
void GameManager::deleteDownloadCount() { NOT_BUILT(); }
void GameManager::addExtractCount() { NOT_BUILT(); }
void GameManager::deleteExtractCount() { NOT_BUILT(); }
void GameManager::setRscDownloadCount(float, float) { NOT_BUILT(); }
void GameManager::setUnzipCount(float, float) { NOT_BUILT(); }
bool GameManager::isUpdateCheck() const
{
    NOT_BUILT();
    return {};
}
void GameManager::downloadCompleteCall() { NOT_BUILT(); }
void GameManager::initTown(bool) { NOT_BUILT(); }
void GameManager::updateTown(bool, LOADTOWN_ACTION) { NOT_BUILT(); }
void GameManager::endLoadingScene() { NOT_BUILT(); }
void GameManager::setTutorialComplete() { NOT_BUILT(); }
void GameManager::afterGetRecent() { NOT_BUILT(); }
void GameManager::getRecentData(bool) { NOT_BUILT(); }
void GameManager::getRecentTime() { NOT_BUILT(); }
void GameManager::enterBackground() { NOT_BUILT(); }
void GameManager::focusChanged(bool) { NOT_BUILT(); }
void GameManager::pausePulse() { NOT_BUILT(); }
void GameManager::playBGM() { NOT_BUILT(); }
bool GameManager::isDataReady() const
{
    NOT_BUILT();
    return {};
}
RequestManager* GameManager::getRequestManager() const
{
    NOT_BUILT();
    return {};
}
DataManager* GameManager::getDataManager() const { return DataManager::shareInstance(); }
PluginManager* GameManager::getPluginManager() const
{
    NOT_BUILT();
    return {};
}
QuestManager* GameManager::getQuestManager() const
{
    NOT_BUILT();
    return {};
}
bool GameManager::getTutoAfterUpdate() const
{
    NOT_BUILT();
    return {};
}
void GameManager::setTutoAfterUpdate(bool) { NOT_BUILT(); }
bool GameManager::getBPlayBGM() const
{
    NOT_BUILT();
    return {};
}
void GameManager::setBPlayBGM(bool) { NOT_BUILT(); }
bool GameManager::getPlayingIntro() const
{
    NOT_BUILT();
    return {};
}
void GameManager::setPlayingIntro(bool) { NOT_BUILT(); }
void GameManager::setRequestError(const std::string&, const std::string&, bool, int) { NOT_BUILT(); }
void GameManager::npcBtnSelected() { NOT_BUILT(); }
void GameManager::callbackTHAlertView(int, THAlertView_ButtonType) { NOT_BUILT(); }
void GameManager::openUpdateEssentialPopup() { NOT_BUILT(); }
void GameManager::reInitGame() { NOT_BUILT(); }
void GameManager::resultLogout() { NOT_BUILT(); }
void GameManager::setLogout() { NOT_BUILT(); }
void GameManager::setNotAgreement() { NOT_BUILT(); }
void GameManager::resultPlatformLogout(bool, bool) { NOT_BUILT(); }
void GameManager::setUnRegister() { NOT_BUILT(); }
void GameManager::setUnRegister(const std::string&) { NOT_BUILT(); }
void GameManager::resultUnRegister(bool) { NOT_BUILT(); }
void GameManager::resultPlatformUnRegister(bool) { NOT_BUILT(); }
void GameManager::resultGuestId(const std::string&) { NOT_BUILT(); }
void GameManager::openServerFail(const std::string&) { NOT_BUILT(); }
void GameManager::closeServerFail() { NOT_BUILT(); }
void GameManager::openPurchaseInventoryError() { NOT_BUILT(); }
void GameManager::showInviteFacebookResult(bool) { NOT_BUILT(); }
void GameManager::showAddFriendError() { NOT_BUILT(); }
void GameManager::showAlreadyAddedErr() { NOT_BUILT(); }
void GameManager::showKakaoAddErrView() { NOT_BUILT(); }
void GameManager::showKakaoLimitError() { NOT_BUILT(); }
void GameManager::showFarmstayError() { NOT_BUILT(); }
void GameManager::showSecretFarmstayError() { NOT_BUILT(); }
void GameManager::showMarketLevelError() { NOT_BUILT(); }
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
std::string GameManager::getEncryptWithRandomKey(const std::string&)
{
    NOT_BUILT();
    return {};
}
std::string GameManager::getDecryptWithRandomKey(const std::string&)
{
    NOT_BUILT();
    return {};
}
std::string GameManager::getPlatformId() const
{
    NOT_BUILT();
    return {};
}
void GameManager::setReadyTown() { NOT_BUILT(); }
void GameManager::setAllKakaoIds(Dictionary*) { NOT_BUILT(); }
bool GameManager::isTutorial() const
{
    NOT_BUILT();
    return {};
}
void GameManager::tutorialNextStep() { NOT_BUILT(); }
int GameManager::tutorialStep() const
{
    NOT_BUILT();
    return {};
}
int GameManager::severSetStep() const
{
    NOT_BUILT();
    return {};
}
void GameManager::tutorialStepPlus() { NOT_BUILT(); }
void GameManager::fieldStep(TillhavenObject*) { NOT_BUILT(); }
void GameManager::tutorialCompleteReward() { NOT_BUILT(); }
void GameManager::tutorialMenuItemEnable(int) { NOT_BUILT(); }
void GameManager::tutorialStepManager() { NOT_BUILT(); }
void GameManager::tutorialBeginStepManager() { NOT_BUILT(); }
void GameManager::finishTutorial() { NOT_BUILT(); }
void GameManager::sendVillagerOnOff() { NOT_BUILT(); }
void GameManager::setQuestData(Array*) { NOT_BUILT(); }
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
void GameManager::resetAllActions() { NOT_BUILT(); }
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
