#include "data/codes/ErrorCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/LoadingCodes.h"
#include "data/codes/texts/Start.h"
#include "data/files/AESUtil.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/ServerConfig.h"
#include "data/store/SocialManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Items.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Director.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameAlerts.h"
#include "game/flow/GameManager.h"
#include "game/flow/NewDay.h"
#include "game/flow/ResourceUpdateManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/HeartBeat.h"
#include "game/timers/PulseManager.h"
#include "hud/bulk/AtOnceDoingView.h"
#include "hud/menus/TownMenuLayer.h"
#include "net/transport/RequestManager.h"
#include "quest/events/AttendEventManager.h"
#include "quest/model/QuestManager.h"
#include "quest/tutorial/TutorialManager.h"
#include "restaurant/model/CookManager.h"
#include "social/friends/SocialFriendsView.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

namespace {

constexpr int kNewerClient = 1;
enum Milestone { NewProfile = 50737, TutorialEnded = 50738, FirstQuest = 50739 };

int networkType() { return tovakIntCallbackJNIString("get_internet_connection"); }

// During the tutorial, productions need only one of each ingredient. Afterwards the usual numbers apply
// again, as on the server.
void restoreIngredients()
{
    for (auto& placed : all<MapObj>(dataManager()->getMapInfo())) {
        Ref<MapObj> usual = dataManager()->getObjectInfoByID(placed->getObjID());
        if (!usual) continue;
        auto restore = [&](MapObj* record) {
            record->getFood_counts()->clear();
            for (auto& count : *usual->getFood_counts()) record->getFood_counts()->add(count);
        };
        restore(placed);
        if (auto* shown = uiManager()->findTHObject(placed->getUid())) restore(shown->getMapObj());
    }
}

}  // namespace

RequestManager* GameManager::getRequestManager() const { return requestManager_.get(); }
QuestManager* GameManager::getQuestManager() const { return userStateManager_->getQuestManager(); }
bool GameManager::isDataReady() const { return dataReady_; }
bool GameManager::getTutoAfterUpdate() const { return tutoAfterUpdate_; }
void GameManager::setTutoAfterUpdate(bool ended) { tutoAfterUpdate_ = ended; }
bool GameManager::getBPlayBGM() const { return playingMusic_; }
void GameManager::setBPlayBGM(bool playing) { playingMusic_ = playing; }
bool GameManager::getPlayingIntro() const { return playingIntro_; }
void GameManager::setPlayingIntro(bool playing) { playingIntro_ = playing; }

std::string GameManager::getEncryptWithRandomKey(const std::string& text)
{
    return cipher_->getEncryptWithRandomKey(text);
}
std::string GameManager::getDecryptWithRandomKey(const std::string& text)
{
    return cipher_->getDecryptWithRandomKey(text);
}

// --- From the logo to the login

void GameManager::initGame()
{
    if (errorState_ == ErrorState::EssentialUpdate) return;
    uiManager()->closeImageDetailView();
    if (!dataManager()->isInit() && townBuilt_ && dataReady_) {
        // The app has returned to the foreground: the town only needs new data.
        dataManager()->setIsCookingAni(false);
        if (uiManager()->getMenuMode() == MenuMode::kPhoto) uiManager()->setMenuEnable(false);
        kakaoAuthWithType(LoginReason::kStart, true);
        return;
    }
    dropRequests();  // replies to an interrupted start must not reach the new one
    uiManager()->loadLogoScene();
}

void GameManager::kakaoAuthWithType(KD_LOGIN_TYPE type, bool restart)
{
    if (errorState_ == ErrorState::EssentialUpdate) return;
    if (type == LoginReason::kAfterLoginError || type == LoginReason::kAfterLimit) {
        restart = false;
    } else {
        languageSet_ = languageSet_ || dataManager()->getInitLanguage();
        savedLoginType_ = type;
        if (!languageSet_ && type != LoginReason::kAfterLogout)
            return uiManager()->showLanguageSettingView(true);
    }
    platformManager_->platformAuthWithType(type, restart);
}

void GameManager::policyAccepted()
{
    languageSet_ = true;
    kakaoAuthWithType(savedLoginType_, false);
}

void GameManager::requestChkServer(bool restart)
{
    uiManager()->refreshTileLayer();
    initGameData(restart);
}

void GameManager::initGameData(bool restart)
{
    // Only the replies to an interrupted login are dropped. The game goes on and still needs all others, for
    // example the result of a purchase. If a full login has already forgotten the data, another one follows.
    if (restart && dataReady_) {
        requestManager_->getRcvManager()->dropLogins();
        return loginSilently();
    }
    dropRequests();
    SoundUtil::preLoadAll();
    dataManager()->setInitLanguage(true);
    resetAllActions();  // queued actions refer to the data that is reset below
    dataManager()->reset();
    callIf(uiManager()->getSocialView(), &SocialFriendsView::forgetVisitors);
    dataReady_ = false;
    dataManager()->setFriendSeq("");
    userStateManager_->loginToGameSVR(ServerConfig::getGameSVR(), platformManager_->getPlatformId(),
                                      platformManager_->getAuthToken());
}

void GameManager::loginSilently()
{
    uiManager()->setRestartDataReady();
    // The login window has replaced the town's scene, or the request for which a loading scene waits was
    // dropped when the player turned away.
    const bool townGone = platformManager_->getPlatFormView() || uiManager()->hasLoadingScene();
    if (townGone || (!isTutorial() && !dataManager()->isNewAccount() && !uiManager()->isExtraMode())) {
        reloadRecent();
    } else {
        if (!isTutorial() && !dataManager()->isNewAccount()) NewDay::shared()->await();
        if (uiManager()->getMenuMode() == MenuMode::kBackground) uiManager()->setMenuMode(MenuMode::kTown);
        if (uiManager()->getGiftShopView()) {
            playBGM();
        } else {
            dataManager()->setFriendSeq("");
            getRecentTime();
            uiManager()->updateVillagerOnOff();  // they left when the player turned away
        }
    }
    if (uiManager()->getMenuMode() == MenuMode::kPhoto) {
        uiManager()->setMenuEnable(false);
        SocialManager::manager()->getMyProfile(false);
    }
}

void GameManager::reloadRecent()
{
    // If the old town stayed, what the player does in it until the reply arrives would be missing in the new
    // one.
    const bool hasTown = uiManager()->getUILayer() && !platformManager_->getPlatFormView();
    if (hasTown) uiManager()->loadTownScene(false, 0);
    dataManager()->setFriendSeq("");
    uiManager()->closeNPCPromotion();
    getRecentData(false);
}

void GameManager::getRecentData(bool showLoading) { userStateManager_->getRecentData(showLoading); }
void GameManager::getRecentTime() { userStateManager_->getRecentTime(); }

void GameManager::checkNewAccount()
{
    tovakCallbackJNISS("gcm_connect", dataManager()->getAlarmMode() ? "YES" : "NO");
    platformManager_->closeLoginView();
    if (dataManager()->isNewAccount())
        return uiManager()->openNewProfileView(platformManager_->getUserInfo());
    uiManager()->closeNewProfileView();  // an earlier reply may have opened it by treating the player as new
    loadResource();
}

void GameManager::resultNewProfile(bool ok)
{
    if (!ok) return uiManager()->notiNewProfileView();
    if (!dataManager()->isNewAccount()) return;  // second reply, after the start button was pressed twice
    dataManager()->setNewAccount(false);
    uiManager()->closeNewProfileView();
    partytrackSendEvent(NewProfile);
    loadResource();
}

// --- The game's files

void GameManager::loadResource()
{
    playBGM();
    if (dataManager()->isInit() && (!introShown_ || playingIntro_)) {
        introShown_ = playingIntro_ = true;
        uiManager()->playIntro();
    } else {
        startResLoading();
    }
}

void GameManager::startResLoading()
{
    uiManager()->loadResLoadingScene(networkType());
    dataManager()->installDefaultAssets();
}

void GameManager::setDataReady()
{
    if (dataManager()->isInit()) dataManager()->setInit();
    uiManager()->setMenuMode(MenuMode::kTown);
    tutorialCheck();
}

void GameManager::tutorialCheck()
{
    tutoAfterUpdate_ = false;
    // The previous login may have left an unfinished tutorial, when its last step failed here but not on the
    // server.
    if (Ref<TutorialManager> old = std::exchange(tutorialManager_, nullptr)) old->stop();
    if (dataManager()->getTutorialStep() >= TutorialStep::kFinished || dataManager()->getMyLevel() > 1)
        return updateCheck(false);
    tutorialManager_ = make<TutorialManager>();
    initTown(false);
}

void GameManager::updateCheck(bool quiet)
{
    updateCheckQuiet_ = quiet;
    if (dataManager()->getVersionStatus() != kNewerClient) return resourceUpdateCheck();
    auto offer = make<THAlertView>();
    offer->initWithType(AlertType::kOkCancel, AlertIcon::kNotice,
                        dataManager()->getDefineString(StartText::kUpdateOffered), this);
    uiManager()->showUpdateDialog(offer, GameAlert::kUpdate);
}

void GameManager::resourceUpdateCheck()
{
    resourceUpdate_ = make<ResourceUpdateManager>();
    if (resourceUpdate_->checkResourceVersion()) {
        // Unpacking is finished, so its bar is full. The patches start a new bar.
        uiManager()->loadingSceneProgress(2, LoadingPhase::kFiles);
        resetProgress();
        int network = networkType();
        scheduleRunPending_ = true;
        if (tutoAfterUpdate_) uiManager()->resDownloadingScene(network);
        Director::shared().scheduler().scheduleOnce(this, {this, &GameManager::scheduleRun}, 0.01f);
        return;
    }
    if (updateCheckQuiet_) return;
    resourceUpdate_.reset();
    if (!tutoAfterUpdate_) return initTown(false);
    if (UpdateConfig::getADDALL_TOSTORAGE()) uiManager()->resetEditMenu();
    openFirstQuest();
}

void GameManager::openFirstQuest()
{
    uiManager()->setIsFirstQuest(true);
    uiManager()->openFirstQuestDetailView();
    tutoAfterUpdate_ = false;
    partytrackSendEvent(FirstQuest);
}

void GameManager::scheduleRun()
{
    removeFromParent(false);  // without clean-up, so that the timer polling a download continues
    if (auto* scene = Director::shared().getRunningScene()) scene->addChild(this);
    afterRegistSchedule();
}

void GameManager::afterRegistSchedule()
{
    if (!scheduleRunPending_ || !resourceUpdate_) return;
    resourceUpdate_->downloadVersion();
    schedule(&GameManager::ResourceUpdateCheck, 0.1f);
    uiManager()->setMenuEnable(false);
    scheduleRunPending_ = false;
}

void GameManager::ResourceUpdateCheck(float)
{
    if (!resourceUpdate_) return;
    if (!resourceUpdate_->isUpdateCheck()) {
        if (progress() > 0) uiManager()->loadingSceneProgress(progress(), LoadingPhase::kFiles);
        return;
    }
    unschedule(&GameManager::ResourceUpdateCheck);
    resourceUpdate_.reset();
    initTown(true);
    uiManager()->setMenuEnable(false);
    resetProgress();
}

bool GameManager::isUpdateCheck() const { return resourceUpdate_ && resourceUpdate_->isUpdateCheck(); }

void GameManager::downloadCompleteCall()
{
    if (resourceUpdate_) resourceUpdate_->downloadCompleteCall();
}

// Each archive has two steps: the download and the unpacking.
float GameManager::progress() const
{
    return updateCount_ > 0 ? (stepFraction_ + downloadsDone_ + extractsDone_) / (2 * updateCount_) : 0;
}

void GameManager::resetProgress()
{
    updateCount_ = downloadsDone_ = extractsDone_ = 0;
    stepFraction_ = 0;
}

void GameManager::setUpdateCount(float count) { updateCount_ = count; }

void GameManager::addDownloadCount()
{
    ++downloadsDone_;
    stepFraction_ = 0;
}

void GameManager::deleteDownloadCount()
{
    downloadsDone_ = std::max(0.0f, downloadsDone_ - 1);
    stepFraction_ = 0;
}

void GameManager::addExtractCount()
{
    ++extractsDone_;
    stepFraction_ = 0;
}

void GameManager::deleteExtractCount()
{
    extractsDone_ = std::max(0.0f, extractsDone_ - 1);
    stepFraction_ = 0;
}

void GameManager::setRscDownloadCount(float done, float total)
{
    stepFraction_ = total > 0 ? done / total : 0;
}
void GameManager::setUnzipCount(float done, float total) { setRscDownloadCount(done, total); }

// --- The town

void GameManager::initTown(bool)
{
    townBuilt_ = true;
    NewDay::shared()->townArrived();
    uiManager()->loadTownScene(false, networkType());
    uiManager()->setDataReady();
    dataManager()->initGameData();
    dataReady_ = true;
    uiManager()->closeViewWithKakaoAuth();
    SocialManager::manager()->requestAllFriends(false);
    updateTown(false, AfterTown::kNothing);
    // Without a usable town the player would see only a black screen.
    if (dataManager()->getTownSize() <= 0) setRequestError(ErrorCode::kNoReply, "", false, 0);
}

void GameManager::updateTown(bool restart, LOADTOWN_ACTION action)
{
    releasePulse();
    // An empty town registers no object, but the other towns' notifications are scheduled from here, too.
    pulseManager_ = make<PulseManager>();
    if (restart) {
        uiManager()->restartTownData();
        uiManager()->stopLoadingScene();
    } else {
        dataManager()->updateTownData();
        uiManager()->loadTownData();
        sendPushToken();
        auto messengerFriends = dataManager()->getKakaoList();
        if (!messengerFriends || messengerFriends->empty()) SocialManager::manager()->getAllFriendKakaoIDs();
    }
    uiManager()->showTownMenu();
    userStateManager_->updateUserExp();
    userStateManager_->updateUserEco();
    userStateManager_->updateUserGold();
    userStateManager_->updateUserCash();
    userStateManager_->updateUserHeart();
    userStateManager_->updateTodayCount();
    if (dataManager()->getParamKey().empty()) userStateManager_->requestParam();
    userStateManager_->BillingError();
    questManager()->updateQuest();
    uiManager()->updateQuestStatus();
    uiManager()->setAvatarUrl(dataManager()->getUserPic());
    // After a failed visit no reply has contained "userCookInfo", and rebuilding without it would lock all
    // recipes.
    if (cookManager()->needsRebuild()) cookManager()->parseCookInfo();
    restartHeartBeat();
    openAfterTown(action);
}

void GameManager::restartHeartBeat()
{
    HeartBeat::shareManager()->stopBeat();
    if (auto* town = uiManager()->getTownScene()) HeartBeat::shareManager()->startBeat(town->getMnLayer());
}

void GameManager::openAfterTown(LOADTOWN_ACTION action)
{
    if (action == AfterTown::kCashShop) {
        uiManager()->setSelectedShopTabType(ShopTab::kCash);
        uiManager()->setSelectedCashShopTabType(ShopTab::kVaults);
        uiManager()->openShop();
    } else if (action == AfterTown::kExtensionShop) {
        uiManager()->setSelectedShopTabType(ShopTab::kTownExtension);
        uiManager()->openShop();
    } else if (action == AfterTown::kHouse) {
        uiManager()->setSelectedMyHouseTabType(HouseTab::kHouse);
        uiManager()->openMyHouse();
    }
}

void GameManager::endLoadingScene()
{
    playBGM();
    if (!dataManager()->isMyTown()) return;
    // Turning away ends the pulse, also while the tutorial's town is still loading.
    if (!pulseManager_ || !pulseManager_->getParent())
        callIf(callIf(uiManager()->getTownScene(), &TownScene::getFdLayer), &TownFieldLayer::resumePulse);
    if (tutorialManager_ && dataManager()->getMyLevel() > 1) setTutorialComplete();
    if (Ref<TutorialManager> tutorial = tutorialManager_) return tutorial->start();
    if (tutoAfterUpdate_) {
        uiManager()->setMenuEnable(true);
        uiManager()->updateVillagerAppear();
        return openFirstQuest();
    }
    bool attendance = UpdateConfig::getATTEND_EVENT() && AttendEventManager::shareManager()->isEventTime();
    if (attendance && dataManager()->isDefaultTown())
        userStateManager_->requestAttendStatus();
    else
        showNoticeEvent();
}

void GameManager::setTutorialComplete()
{
    if (Ref<TutorialManager> tutorial = std::exchange(tutorialManager_, nullptr)) {
        tutorial->stop();
        restoreIngredients();
        adXAchieve(true, "tutorial_ok");
        partytrackSendEvent(TutorialEnded);
    }
    Director::shared().purgeCachedData();
    TextureCache::shared().remove(dataManager()->getUIFilePath("crops_item_dotline@2x.png"));
    HeartBeat::shareManager()->setTouch();
    uiManager()->setSelectedObjectShopTabType(ShopTab::kNewObjects);
    uiManager()->showTownMenu();
}

void GameManager::setQuestData(Array* quests, bool answersReport)
{
    userStateManager_->setQuestData(quests, answersReport);
}

void GameManager::afterGetRecent()
{
    NewDay::shared()->townArrived();
    auto check = make<ResourceUpdateManager>();
    if (check->checkResourceVersion())
        resourceUpdateCheck();
    else
        showMyTown();
}

// --- To the background

void GameManager::enterBackground()
{
    stopMusic();
    if (errorState_ == ErrorState::EssentialUpdate) return;
    closeServerFail();
    dataManager()->enterBackground();
    closeForBackground();
    sendQueuedActions();
    if (tovakCallbackJNIString("checkWebviewOpen")) uiManager()->setMenuMode(MenuMode::kBackground);
    int mode = uiManager()->getMenuMode();
    // Timers stop in the background, so requests that wait for a timer are sent now.
    requestManager_->handOverWaiting();
    if (townBuilt_ && !isTutorial() && !uiManager()->isExtraMode()) {
        platformManager_->closeLoginView();  // the login window may have replaced the town's scene
        // The return requests the town anew. A town that was requested before it would be outdated.
        requestManager_->getRcvManager()->dropLogins();
        uiManager()->removeTownScene();
        uiManager()->loadTownScene(false, 0);
    } else if (mode != MenuMode::kGiftShop && mode != MenuMode::kWardrobe) {
        villagerManager()->removeAllVillager();
    }
    pausePulse();
    releasePulse();
}

void GameManager::closeForBackground()
{
    auto* ui = uiManager();
    if (auto* doing = as<AtOnceDoingView>(ui->getWindow(Window::AtOnceDoing))) doing->finish();
    restorePreviewedTown();
    ui->closeGlobalNoticeView();
    ui->closeSocialPostPanel();
    ui->closeDoCooking();
    ui->closeOnlyCookingView();
    int mode = ui->getMenuMode();
    bool busy = isTutorial() || ui->getRandomBoxView() || ui->getShopView() || ui->getVipShopView() ||
                mode == MenuMode::kPhoto || mode == MenuMode::kWardrobe || mode == MenuMode::kLevelUpSale;
    if (busy || isErrorShown()) return;
    ui->removeAllPopupView();
    ui->closeNPC();
    ui->closeReviewPopup();
}

void GameManager::sendQueuedActions()
{
    if (uiManager()->getMenuMode() == MenuMode::kGiftShop || !townBuilt_) return;
    if (!dataManager()->isMyTown()) return showMyTown();
    userStateManager_->fireAll();
}

// Does nothing: the engine has no state that is lost with the window's focus.
void GameManager::focusChanged(bool) {}

void GameManager::pausePulse()
{
    if (pulseManager_) pulseManager_->pausePluse();
}

void GameManager::playBGM()
{
    if (!playingMusic_) SoundUtil::playBGM(dataManager()->isMyTown() ? "BGM" : "BGM_fr");
    playingMusic_ = true;
}
