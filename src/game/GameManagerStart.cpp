/*
 * Carries a session from the logo through login, profile and file update to a standing town, and
 * folds it up when the app goes to the background. After the login, requestChkServer either begins
 * afresh with the game server or, on a restart, refreshes what is there. The files come next:
 * loadResource, setDataReady, tutorialCheck and updateCheck lead to initTown directly or by way of
 * a download that ResourceUpdateCheck polls. The members townBuilt_, tutorialManager_,
 * resourceUpdate_ and tutoAfterUpdate_ record how far things have come and decide which branch
 * later calls take.
 */
#include "data/AESUtil.h"
#include "data/DataManager.h"
#include "data/ServerConfig.h"
#include "data/SocialManager.h"
#include "data/SoundUtil.h"
#include "data/UpdateConfig.h"
#include "engine/Director.h"
#include "engine/Texture.h"
#include "game/GameManager.h"
#include "game/HeartBeat.h"
#include "game/NativeBridge.h"
#include "game/PlatformManager.h"
#include "game/PulseManager.h"
#include "game/ResourceUpdateManager.h"
#include "game/UserStateManager.h"
#include "hud/TownMenuLayer.h"
#include "net/RequestManager.h"
#include "quest/AttendEventManager.h"
#include "quest/QuestManager.h"
#include "quest/TutorialManager.h"
#include "restaurant/CookManager.h"
#include "town/TownScene.h"
#include "ui/THAlertView.h"
#include "ui/UIManager.h"
#include "villager/VillagerManager.h"

namespace {

DataManager* store() { return DataManager::shareInstance(); }
UIManager* screens() { return UIManager::shareInstance(); }

// Steps from this one on count as finished; tutorialStep also returns it for players who are not
// in the tutorial.
constexpr int kTutorialDone = 1000;
constexpr int kUpdateAlert = 10233;
constexpr int kNewerClient = 1;
enum Milestone { NewProfile = 50737, TutorialEnded = 50738, FirstQuest = 50739 };

int networkType() { return tovakIntCallbackJNIString("get_internet_connection"); }

}  // namespace

RequestManager* GameManager::getRequestManager() const { return requestManager_.get(); }
QuestManager* GameManager::getQuestManager() const
{
    return userStateManager_ ? userStateManager_->getQuestManager() : nullptr;
}
bool GameManager::isDataReady() const { return dataReady_; }
bool GameManager::getTutoAfterUpdate() const { return tutoAfterUpdate_; }
void GameManager::setTutoAfterUpdate(bool ended) { tutoAfterUpdate_ = ended; }
bool GameManager::getBPlayBGM() const { return playingMusic_; }
void GameManager::setBPlayBGM(bool playing) { playingMusic_ = playing; }
bool GameManager::getPlayingIntro() const { return playingIntro_; }
void GameManager::setPlayingIntro(bool playing) { playingIntro_ = playing; }
// Both halves matter: the manager lives on until setTutorialComplete, yet reaching level 2 ends
// the tutorial for callers of this method at once.
bool GameManager::isTutorial() const { return tutorialManager_ && store()->getMyLevel() <= 1; }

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
    // While an update is owed no start goes on. kakaoAuthWithType checks the same, since it is
    // also reached without this method, for instance from policyAccepted.
    if (owed_ == Owed::Update) return;
    screens()->closeImageDetailView();
    if (!store()->isInit() && townBuilt_) {
        // The app is back in front: the town is only brought up to date.
        store()->setIsCookingAni(false);
        if (screens()->getMenuMode() == MenuMode::kPhoto) screens()->setMenuEnable(false);
        kakaoAuthWithType(FirstLogin, true);
        return;
    }
    dropRequests();  // a start that was interrupted must not go on beside the new one
    screens()->loadLogoScene();
}

void GameManager::kakaoAuthWithType(KD_LOGIN_TYPE type, bool restart)
{
    if (owed_ == Owed::Update) return;
    // These two types repeat a login that did not go through: it is no restart, and savedLogin_
    // keeps the type that came before.
    if (type == AfterLoginError || type == AfterLimit) {
        restart = false;
    } else {
        languageSet_ = languageSet_ || store()->getInitLanguage();
        savedLogin_ = type;
        // Without a language the window opens in place of the login, and policyAccepted later
        // resumes with savedLogin_. A login after a logout goes ahead even so.
        if (!languageSet_ && type != AfterLogout) return screens()->showLanguageSettingView(true);
    }
    platformManager_->platformAuthWithType(type, restart);
}

void GameManager::policyAccepted()
{
    languageSet_ = true;
    kakaoAuthWithType(savedLogin_, false);
}

void GameManager::requestChkServer(bool restart)
{
    screens()->refreshTileLayer();
    initGameData(restart);
}

void GameManager::initGameData(bool restart)
{
    dropRequests();  // another login may have been interrupted
    // A restart keeps the stored game and only refreshes it. The way below forgets everything
    // before it asks the game server for a login.
    if (restart) return loginSilently();
    SoundUtil::preLoadAll();
    store()->setInitLanguage(true);
    resetAllActions();  // of the town that is forgotten here
    store()->reset();
    store()->setFriendSeq("");
    userStateManager_->loginToGameSVR(ServerConfig::getGameSVR(), platformManager_->getPlatformId(),
                                      platformManager_->getAuthToken());
}

void GameManager::loginSilently()
{
    screens()->setRestartDataReady();
    // With the login window in the town's place nothing is left that could stay as it is.
    bool townGone = platformManager_->getPlatFormView() != nullptr;
    // A settled player in ordinary mode gets the recent data, and so does anyone whose town is
    // gone. In the tutorial, with a new account or in an extra mode the town on screen is kept and
    // at most the time is fetched.
    if (townGone || (!isTutorial() && !store()->isNewAccount() && !screens()->isExtraMode())) {
        reloadRecent();
    } else {
        if (screens()->getMenuMode() == MenuMode::kBackground) screens()->setMenuMode(MenuMode::kTown);
        // With the gift shop open not even the time is asked for, and the friend sequence stays;
        // only the music comes back.
        if (screens()->getGiftShopView()) {
            playBGM();
        } else {
            store()->setFriendSeq("");
            getRecentTime();
            screens()->updateVillagerAppear();
        }
    }
    if (screens()->getMenuMode() == MenuMode::kPhoto) {
        screens()->setMenuEnable(false);
        SocialManager::manager()->getMyProfile(false);
    }
}

void GameManager::reloadRecent()
{
    store()->setFriendSeq("");
    screens()->closeNPCPromotion();
    getRecentData(false);
}

void GameManager::getRecentData(bool showLoading) { userStateManager_->getRecentData(showLoading); }
void GameManager::getRecentTime() { userStateManager_->getRecentTime(); }

void GameManager::checkNewAccount()
{
    tovakCallbackJNISS("gcm_connect", store()->getAlarmMode() ? "YES" : "NO");
    platformManager_->closeLoginView();
    if (store()->isNewAccount())
        screens()->openNewProfileView(platformManager_->getUserInfo());
    else
        loadResource();
}

void GameManager::resultNewProfile(bool ok)
{
    if (!ok) return screens()->notiNewProfileView();
    // Must be cleared before the start goes on: loginSilently reads it too, and would not reload
    // the recent data for an account that still counts as new.
    store()->setNewAccount(false);
    screens()->closeNewProfileView();
    partytrackSendEvent(NewProfile);
    loadResource();
}

// --- The game's files

void GameManager::loadResource()
{
    playBGM();
    // playingIntro_ stays true until setPlayingIntro clears it, so an intro that was cut short is
    // played again on the next pass. Once it has ended, introShown_ sends later passes straight to
    // the loading.
    if (store()->isInit() && (!introShown_ || playingIntro_)) {
        introShown_ = playingIntro_ = true;
        screens()->playIntro();
    } else {
        startResLoading();
    }
}

void GameManager::startResLoading()
{
    screens()->loadResLoadingScene(networkType());
    store()->installDefaultAssets();
}

void GameManager::setDataReady()
{
    if (store()->isInit()) store()->setInit();
    screens()->setMenuMode(MenuMode::kTown);
    tutorialCheck();
}

void GameManager::tutorialCheck()
{
    tutoAfterUpdate_ = false;
    // Either condition is enough to skip the tutorial. Step 300 at level 1 creates the manager and
    // goes to the town without an update check; step 300 at level 2 goes to updateCheck.
    if (store()->getTutorialStep() >= kTutorialDone || store()->getMyLevel() > 1) return updateCheck(false);
    // Has to exist before initTown, because isTutorial and endLoadingScene recognise the tutorial
    // by it.
    tutorialManager_ = make<TutorialManager>();
    initTown(false);
}

void GameManager::updateCheck(bool quiet)
{
    // Kept in a member because resourceUpdateCheck, which reads it, takes no argument and is
    // called from other places as well.
    quietUpdateCheck_ = quiet;
    // Every other status goes on to the resources at once; for a newer client the start stops here
    // with the offer on screen.
    if (store()->getVersionStatus() != kNewerClient) return resourceUpdateCheck();
    auto offer = make<THAlertView>();
    offer->initWithType(2, 1, store()->getDefineString("D025"), this);
    screens()->showUpdateDialog(offer, kUpdateAlert);
}

void GameManager::resourceUpdateCheck()
{
    resourceUpdate_ = make<ResourceUpdateManager>();
    if (resourceUpdate_->checkResourceVersion()) {
        screens()->loadingSceneProgress(2,
                                        1);  // what was unpacked fills the bar; the patches begin a new one
        // With the count at zero progress() gives 0, so the poll does not move the bar until
        // setUpdateCount has been called.
        updateCount_ = downloads_ = extracts_ = 0;
        partial_ = 0;
        int network = networkType();
        // afterRegistSchedule acts only while this is set and clears it, so that one download is
        // started and polled once, however often it is called.
        downloadAwaitsScene_ = true;
        if (tutoAfterUpdate_) screens()->resDownloadingScene(network);
        // scheduleRun attaches this object to the scene that is running at that later moment,
        // which is why it is put off and not called here.
        Director::shared().scheduler().scheduleOnce(this, {this, &GameManager::scheduleRun}, 0.01f);
        return;
    }
    // A quiet check that finds nothing ends here, with no town built and no quest opened.
    if (quietUpdateCheck_) return;
    resourceUpdate_.reset();
    // After the tutorial the town already stands, so the first quest opens where another start
    // would build the town.
    if (!tutoAfterUpdate_) return initTown(false);
    if (UpdateConfig::getADDALL_TOSTORAGE()) screens()->resetEditMenu();
    openFirstQuest();
}

void GameManager::openFirstQuest()
{
    screens()->setIsFirstQuest(true);
    screens()->openFirstQuestDetailView();
    // Cleared so that endLoadingScene does not open the quest a second time.
    tutoAfterUpdate_ = false;
    partytrackSendEvent(FirstQuest);
}

void GameManager::scheduleRun()
{
    removeFromParent(false);  // the poll of a download goes on
    if (auto* scene = Director::shared().getRunningScene()) scene->addChild(this);
    afterRegistSchedule();
}

void GameManager::afterRegistSchedule()
{
    if (!downloadAwaitsScene_ || !resourceUpdate_) return;
    resourceUpdate_->downloadVersion();
    schedule(&GameManager::ResourceUpdateCheck, 0.1f);
    screens()->setMenuEnable(false);
    downloadAwaitsScene_ = false;
}

// Runs every 0.1 seconds while files are fetched and unpacked, and moves the bar once there is
// progress to show. When the update manager reports that it is through, the town is built.
void GameManager::ResourceUpdateCheck(float)
{
    if (!resourceUpdate_) return;
    if (!resourceUpdate_->isUpdateCheck()) {
        if (progress() > 0) screens()->loadingSceneProgress(progress(), 1);
        return;
    }
    // Poll and manager go before initTown, so that no further tick can find a finished update and
    // build the town again.
    unschedule(&GameManager::ResourceUpdateCheck);
    resourceUpdate_.reset();
    initTown(true);
    // Has to follow initTown, whose call of updateTown shows the town menu.
    screens()->setMenuEnable(false);
    updateCount_ = downloads_ = extracts_ = 0;
    partial_ = 0;
}

bool GameManager::isUpdateCheck() const { return resourceUpdate_ && resourceUpdate_->isUpdateCheck(); }

void GameManager::downloadCompleteCall()
{
    if (resourceUpdate_) resourceUpdate_->downloadCompleteCall();
}

// Each archive counts twice: once fetched, once unpacked.
float GameManager::progress() const
{
    // With four archives, two fetched, one unpacked and the next step half done, this is (0.5 + 2
    // + 1) / 8 = 0.4375. A count of zero gives 0 and avoids the division.
    return updateCount_ > 0 ? (partial_ + downloads_ + extracts_) / (2 * updateCount_) : 0;
}

void GameManager::setUpdateCount(float count) { updateCount_ = count; }

void GameManager::addDownloadCount()
{
    ++downloads_;
    // The archive just counted is whole now; its part left standing would be added on top.
    partial_ = 0;
}

void GameManager::deleteDownloadCount()
{
    // Takes back one fetched archive, but not below zero, so the sum in progress() cannot turn
    // negative.
    downloads_ = std::max(0.0f, downloads_ - 1);
    partial_ = 0;
}

void GameManager::addExtractCount()
{
    ++extracts_;
    partial_ = 0;
}

void GameManager::deleteExtractCount()
{
    extracts_ = std::max(0.0f, extracts_ - 1);
    partial_ = 0;
}
// Fetching and unpacking share partial_, since progress() weighs a part of either the same. A
// total of zero counts as nothing done.
void GameManager::setRscDownloadCount(float done, float total) { partial_ = total > 0 ? done / total : 0; }
void GameManager::setUnzipCount(float done, float total) { setRscDownloadCount(done, total); }

// --- The town

void GameManager::initTown(bool)
{
    townBuilt_ = true;
    screens()->loadTownScene(false, networkType());
    screens()->setDataReady();
    store()->initGameData();
    dataReady_ = true;
    screens()->closeViewWithKakaoAuth();
    SocialManager::manager()->requestAllFriends(false);
    // Comes last because it reads the store's data into the scene, and both were set up above.
    updateTown(false, 0);
}

void GameManager::updateTown(bool restart, LOADTOWN_ACTION action)
{
    pulseManager_.reset();
    // A restart refreshes the scene that stands and ends its loading screen. Otherwise the store
    // takes over the new town's data first, and the scene is filled from it afterwards.
    if (restart) {
        screens()->restartTownData();
        screens()->stopLoadingScene();
    } else {
        store()->updateTownData();
        screens()->loadTownData();
        sendPushToken();
        auto messengerFriends = store()->getKakaoList();
        if (!messengerFriends || messengerFriends->empty()) SocialManager::manager()->getAllFriendKakaoIDs();
    }
    screens()->showTownMenu();
    userStateManager_->updateUserExp();
    userStateManager_->updateUserEco();
    userStateManager_->updateUserGold();
    userStateManager_->updateUserCash();
    userStateManager_->updateUserHeart();
    userStateManager_->updateTodayCount();
    // InAppPurchaseManager starts no purchase without this key, so a missing one is asked for each
    // time a town is set up.
    if (store()->getParamKey().empty()) userStateManager_->requestParam();
    userStateManager_->BillingError();
    QuestManager::shareInstance()->updateQuest();
    screens()->updateQuestStatus();
    screens()->setAvatarUrl(store()->getUserPic());
    // After a visit that failed the own town stands again without a word from the server.
    if (auto* kitchen = CookManager::shareInstance(); kitchen->hasNews()) kitchen->parseCookInfo();
    // The beat hangs on a layer of the town scene, so the old one ends before the new scene's
    // layer gets its own. Without a scene none runs.
    HeartBeat::shareManager()->stopBeat();
    if (auto* town = screens()->getTownScene()) HeartBeat::shareManager()->startBeat(town->getMnLayer());
    openAfterTown(action);
}

// Opens the window that was asked for along with the change of town: 1 the cash shop, 2 the object
// shop, 3 the house. Other values, such as the 0 from initTown, open nothing. The tabs are chosen
// before the window opens.
void GameManager::openAfterTown(LOADTOWN_ACTION action)
{
    constexpr SHOP_TAB_TYPE kCashTab = 7, kObjectTab = 6;
    if (action == 1) {
        screens()->setSelectedShopTabType(kCashTab);
        screens()->setSelectedCashShopTabType(24);
        screens()->openShop();
    } else if (action == 2) {
        screens()->setSelectedShopTabType(kObjectTab);
        screens()->openShop();
    } else if (action == 3) {
        screens()->setSelectedMyHouseTabType(1);
        screens()->openMyHouse();
    }
}

void GameManager::endLoadingScene()
{
    playBGM();
    // In a friend's town the music is enough; tutorial, first quest, attendance and notices belong
    // to the player's own.
    if (!store()->isMyTown()) return;
    // A player who has reached level 2 finishes the tutorial here, so that the next line no longer
    // finds a manager to start.
    if (tutorialManager_ && store()->getMyLevel() > 1) setTutorialComplete();
    // The local Ref keeps the manager alive while start() runs, even if setTutorialComplete
    // empties the member meanwhile.
    if (Ref<TutorialManager> tutorial = tutorialManager_) return tutorial->start();
    if (tutoAfterUpdate_) {
        screens()->setMenuEnable(true);
        screens()->updateVillagerAppear();
        return openFirstQuest();
    }
    bool attendance = UpdateConfig::getATTEND_EVENT() && AttendEventManager::shareManager()->isShowEvent();
    if (attendance && store()->isDefaultTown())
        userStateManager_->requestAttendStatus();
    else
        showNoticeEvent();
}

void GameManager::setTutorialComplete()
{
    // The member is emptied first: isTutorial is already false while stop() runs, and a second
    // call cannot report the end again.
    if (Ref<TutorialManager> tutorial = std::exchange(tutorialManager_, nullptr)) {
        tutorial->stop();
        adXAchieve(true, "tutorial_ok");
        partytrackSendEvent(TutorialEnded);
    }
    Director::shared().purgeCachedData();
    TextureCache::shared().remove(store()->getUIFilePath("crops_item_dotline@2x.png"));
    HeartBeat::shareManager()->setTouch();
    screens()->setSelectedObjectShopTabType(18);
    screens()->showTownMenu();
}

int GameManager::tutorialStep() const { return isTutorial() ? store()->getTutorialStep() : kTutorialDone; }
int GameManager::severSetStep() const { return tutorialStep(); }
void GameManager::setQuestData(Array* quests) { userStateManager_->setQuestData(quests); }

void GameManager::afterGetRecent()
{
    // Asks with a manager of its own so that resourceUpdate_ stays untouched when there is nothing
    // to fetch. If there is, resourceUpdateCheck makes another and checks again.
    auto check = make<ResourceUpdateManager>();
    if (check->checkResourceVersion())
        resourceUpdateCheck();
    else
        showMyTown();
}

// --- To the background

void GameManager::enterBackground()
{
    // Stands before the check below, so the music falls silent even while an update is owed.
    stopMusic();
    if (owed_ == Owed::Update) return;
    closeServerFail();
    store()->enterBackground();
    closeForBackground();
    sendQueuedActions();
    if (tovakCallbackJNIString("checkWebviewOpen")) screens()->setMenuMode(MenuMode::kBackground);
    int mode = screens()->getMenuMode();
    // From here on no timer runs: what still waits for its moment is handed over now.
    if (requestManager_) requestManager_->handOverWaiting();
    // A settled player's town gives way to a loading scene, because loginSilently reloads it on
    // return. In the tutorial or an extra mode the town stays and loses just its villagers, which
    // loginSilently brings back; gift shop and wardrobe keep even those.
    if (townBuilt_ && !isTutorial() && !screens()->isExtraMode()) {
        platformManager_->closeLoginView();  // it may stand in the town's place, and goes with its scene
        screens()->removeTownScene();
        screens()->loadTownScene(false, 0);
    } else if (mode != MenuMode::kGiftShop && mode != MenuMode::kWardrobe) {
        VillagerManager::shareInstance()->removeAllVillager();
    }
    pausePulse();
    pulseManager_.reset();
}

void GameManager::closeForBackground()
{
    auto* ui = screens();
    // Done before the check for busy windows, so a previewed town is put back even when the popups
    // stay open.
    restorePreviewedTown();
    ui->closeGlobalNoticeView();
    ui->closeSocialPostPanel();
    ui->closeDoCooking();
    ui->closeOnlyCookingView();
    int mode = ui->getMenuMode();
    // With one of these windows or modes in use, or in the tutorial, popups and the NPC stay, and
    // the player finds them again on return.
    bool busy = isTutorial() || ui->getRandomBoxView() || ui->getShopView() || ui->getVipShopView() ||
                mode == MenuMode::kPhoto || mode == MenuMode::kWardrobe || mode == MenuMode::kLevelUpSale;
    if (busy) return;
    ui->removeAllPopupView();
    ui->closeNPC();
    ui->closeReviewPopup();
}

void GameManager::sendQueuedActions()
{
    if (screens()->getMenuMode() == MenuMode::kGiftShop || !townBuilt_) return;
    // From a friend's town the way leads home instead, and none of the four queues is sent from
    // here.
    if (!store()->isMyTown()) return showMyTown();
    userStateManager_->fireEdit();
    userStateManager_->fireFieldAction();
    userStateManager_->fireInstall();
    userStateManager_->fireSowing();
}

// The engine keeps no projection that could be lost with the focus.
void GameManager::focusChanged(bool) {}

void GameManager::pausePulse()
{
    if (pulseManager_) pulseManager_->pausePulse();
}

void GameManager::playBGM()
{
    // A call while music plays changes nothing, not even the tune. Moves between own and friends'
    // towns therefore call stopMusic first, so that the right one can start.
    if (!playingMusic_) SoundUtil::playBGM(store()->isMyTown() ? "BGM" : "BGM_fr");
    playingMusic_ = true;
}
