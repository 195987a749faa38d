/*
 * Decides what follows when a request fails, a login is refused or the player leaves: a message,
 * another login, a logout or a reset of the player's data. A message that needs a follow-up
 * records it either in errorState_, which npcBtnSelected() reads when the guide's window is
 * tapped, or in the tag of an alert, which callbackTHAlertView() reads. Most paths back to the
 * login window end in kakaoAuthWithType(), which refuses to run while an essential update is
 * demanded. Logout and account deletion go through the platform and continue in their result
 * methods. The remaining functions only put up short alerts.
 */
#include "data/codes/ErrorCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/Languages.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Start.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameAlerts.h"
#include "game/flow/GameManager.h"
#include "game/flow/ResourceUpdateManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/PulseManager.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"
#include "quest/tutorial/TutorialManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

namespace {

void notifyByKey(const char* key) { THAlertView::notify(localeText(key)); }

}  // namespace

void GameManager::setErrorState(ErrorState state)
{
    // EssentialUpdate stays once it is set. If a later login error replaced it, a tap on the
    // window would lead to a login instead of the store page.
    if (errorState_ != ErrorState::EssentialUpdate) errorState_ = state;
}

void GameManager::dropRequests()
{
    // Both sides are reset. A reply that already waits in the receive queue would otherwise still
    // be handled after its request is gone.
    requestManager_->resetAllRequest();
    requestManager_->getRcvManager()->resetQueue();
}

void GameManager::stopMusic()
{
    SoundUtil::stopBGM();
    // playBGM() starts the music only while this flag is false, so a flag left at true would keep
    // the game silent after the next login.
    playingMusic_ = false;
}

void GameManager::loginAgain(KD_LOGIN_TYPE type)
{
    stopMusic();
    // The false asks for a full login, not for the quick restart that initGame() requests when the
    // app returns.
    kakaoAuthWithType(type, false);
}

// The checks run in a fixed order: a tutorial step first, then a demanded update, and only then
// the code. The same code can end differently, depending on whether a town is visible behind the
// message.
void GameManager::setRequestError(const std::string& code, const std::string& message, bool, int tutorialStep)
{
    // A message that contains "ER0" is a key and is looked up, while other text is shown as it
    // came. If either way yields nothing, the text about the missing connection is used.
    std::string text = contains(message, "ER0") ? dataManager()->getDefineString(message) : message;
    if (text.empty()) text = dataManager()->getDefineString(StartText::kNoConnection);
    uiManager()->closeAllStatePanel();
    // A failed tutorial step ignores the code and never leads to the login from here. The tutorial
    // goes back to the given step and shows the text itself.
    if (tutorialStep > 0) {
        dropRequests();
        if (tutorialManager_) tutorialManager_->rollBack(tutorialStep, text);
        return;
    }

    // The alert that demands an update stays in front. Another message behind it would take its touches.
    if (errorState_ == ErrorState::EssentialUpdate) return dropRequests();

    // The login window may cover a town that is still kept. A message there would never be seen.
    bool town = uiManager()->getTownScene() && !platformManager_->getPlatFormView();
    // These codes need a new login. With a visible town the player first reads a message and the
    // tap starts the login. Without one there is nothing to show the message on, so kNetwork
    // during loading goes straight to loginAgain().
    bool needsLogin =
        code == ErrorCode::kNoReply || code == ErrorCode::kOutOfStep || code == ErrorCode::kNetwork;
    // kResourcesFailed skips the message even when a town is visible.
    if (code == ErrorCode::kResourcesFailed || (needsLogin && !town)) {
        dropRequests();
        loginAgain(LoginReason::kAfterError);
    } else if (code == ErrorCode::kNoReply) {
        showServerError(dataManager()->getDefineString(StartText::kNoConnection));
    } else if (code == ErrorCode::kOutOfStep) {
        uiManager()->closeMessageCenterView();
        showServerError(text);
    } else if (code == ErrorCode::kNetwork) {
        showServerError(text);
    } else if (code == ErrorCode::kServerCheck) {
        if (isTutorial()) uiManager()->closeViewWithKakaoAuth();
        loginAgain(LoginReason::kAfterError);
    } else if (code == ErrorCode::kLogin) {
        showLoginError(ErrorState::Login, text, GameAlert::kLoginError);
    } else if (code == ErrorCode::kLimited) {
        showLoginError(ErrorState::Logout, text, GameAlert::kLoginLimit);
    } else if (code == ErrorCode::kBlocked) {
        showLoginError(ErrorState::BlockedLogin, text, GameAlert::kLoginError);
    } else if (town) {
        // The raw message is compared, not the looked-up text. An ended session makes the tap lead
        // to the login. With None, the tap only reopens the state panels that were closed above.
        setErrorState(message == StartText::kSessionEnded ? ErrorState::Login : ErrorState::None);
        uiManager()->showNPC(Npc::kGuide, text, NpcButton::kOk, this);
    }
}

// Only shows the message. The login starts when npcBtnSelected() finds the Login state, and the
// music plays on until then.
void GameManager::showServerError(const std::string& message)
{
    dropRequests();
    setErrorState(ErrorState::Login);
    closeBeforeError();
    uiManager()->showNPC(Npc::kGuide, message, NpcButton::kOk, this);
}

// The follow-up takes one of two routes. For kLogin, the guide's window stores Login and its tap
// logs in with kAfterError, while the alert carries kLoginError and its tap logs in with
// kAfterLoginError. For kLimited, both routes end in logoutAfterLimit().
void GameManager::showLoginError(ErrorState state, const std::string& message, int alertTag)
{
    dropRequests();
    stopMusic();
    // The window with the guide needs the game's files. Until they are unpacked, an alert is shown.
    if (!dataManager()->isInit()) {
        setErrorState(state);
        closeBeforeError();
        uiManager()->showLoginError(Npc::kGuide, message, NpcButton::kOk, this);
        return;
    }
    auto alert = make<THAlertView>();
    alert->initWithType(AlertType::kOk, AlertIcon::kNotice, message, this);
    // The alert leaves errorState_ untouched, so the tag alone tells callbackTHAlertView() what to
    // do next.
    alert->setTag(alertTag);
    alert->setBGVisible(false);
    alert->showLoginError();
}

bool GameManager::isErrorShown() const
{
    // Both parts are needed. The guide's window also shows messages with the state None, and
    // EssentialUpdate remains set after the window is closed. closeForBackground() relies on this
    // to keep an error on screen.
    return errorState_ != ErrorState::None && uiManager()->isShown(Window::Npc);
}

void GameManager::closeBeforeError()
{
    auto* ui = uiManager();
    ui->closeGetItem();
    ui->closeQuestDetailView();
    ui->closeRandomBoxOpeningView();
    ui->closeRandomBox(false);
    ui->closeDoCooking();
    ui->closeCookingView();
}

void GameManager::npcBtnSelected()
{
    uiManager()->closeNPC();
    // Tested before the state is taken below, so that the demand for an update survives the tap
    // and the menu is not enabled.
    if (errorState_ == ErrorState::EssentialUpdate) return openStorePage();
    uiManager()->setMenuEnable(true);
    // The state is cleared before the follow-up runs. An error raised by the new login can then
    // set its own state without losing it here, and a later plain message is not taken for the old
    // error.
    switch (std::exchange(errorState_, ErrorState::None)) {
        case ErrorState::Login:
            return loginAgain(LoginReason::kAfterError);
        case ErrorState::BlockedLogin:
            return loginAgain(LoginReason::kAfterLoginError);
        case ErrorState::Logout:
            return logoutAfterLimit();
        default:
            return uiManager()->reopenAllStatePanel();  // the error has closed them, and the town stays
    }
}

void GameManager::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    switch (tag) {
        case GameAlert::kUnregister:
            if (button == AlertButton::kOk)
                userStateManager_->setUnRegister(platformManager_->getPlatformId());
            return;
        case GameAlert::kFarmStayMessage:
            // A refusal is passed on as well, because the stored message has to be taken out in
            // both cases.
            return answerFarmStayMessage(button == AlertButton::kOk);
        case GameAlert::kUpdate:
            // Declining an offered update continues the start at the point where updateCheck()
            // stopped to ask.
            if (button != AlertButton::kOk) return resourceUpdateCheck();
            openStorePage();
            // A tap closes the alert, so it opens again.
            if (errorState_ == ErrorState::EssentialUpdate) openUpdateEssentialPopup();
            return;
        case GameAlert::kLoginError:
            return loginAgain(LoginReason::kAfterLoginError);
        case GameAlert::kLoginLimit:
            stopMusic();
            return logoutAfterLimit();
        case GameAlert::kMarketLevel:
            return uiManager()->setMenuEnable(true);
        case GameAlert::kPostResult:
            if (dataManager()->getLvUpSaleData()) uiManager()->initLvUpSaleEventView();
            return;
    }
}

void GameManager::openUpdateEssentialPopup()
{
    // Set before the alert opens. From now on initGame() and kakaoAuthWithType() return at once,
    // so the game cannot be started past the alert.
    errorState_ = ErrorState::EssentialUpdate;
    auto alert = make<THAlertView>();
    alert->initWithType(AlertType::kOk, AlertIcon::kNotice,
                        dataManager()->getDefineString(StartText::kUpdateNeeded), this);
    alert->setTag(GameAlert::kUpdate);
    alert->showUpdateEssentialDialog();
}

// --- Reset, logout and account deletion

void GameManager::resetAllActions() { userStateManager_->resetAllActions(); }

// Replaces a previewed background or ground by the one that the town had before.
void GameManager::restorePreviewedTown()
{
    if (!uiManager()->isBgMode()) return;
    // An id of 0 or less means that there is no earlier one to go back to, and the present one
    // stays.
    if (dataManager()->getAgoBgId() > 0) dataManager()->setTownBgID(dataManager()->getAgoBgId());
    if (dataManager()->getAgoFieldId() > 0) dataManager()->setTownTileID(dataManager()->getAgoFieldId());
}

void GameManager::forgetPlayer()
{
    auto* ui = uiManager();
    ui->closeOptionView();
    // Has to come before setIsBgMode(false), since it does nothing outside that mode, and before
    // the data are reset, since it reads the earlier ids from them.
    restorePreviewedTown();
    ui->setIsBgMode(false);
    ui->removeObjectEcoInfoPanel();
    ui->closeAllObjectInfoPanel();
    // Popups stay open in the shop and in a cut scene. reInitGame() switches to kTown first, so
    // there they are closed in any case.
    if (ui->getMenuMode() != MenuMode::kShop && ui->getMenuMode() != MenuMode::kCutScene) {
        ui->removeAllPopupView();
        ui->closeReviewPopup();
    }
    villagerManager()->removeAllVillager();
    villagerManager()->resetVillager();
    // With the flag still set, enterBackground() would load a town scene for a player who has been
    // forgotten.
    townBuilt_ = false;
    questManager()->reset();
    cookManager()->reset();
    ui->resetMapList();
    dataManager()->reset();
}

void GameManager::reInitGame()
{
    // Queued actions refer to the player's data, so they are dropped before forgetPlayer() resets
    // it.
    resetAllActions();
    dropRequests();
    uiManager()->setMenuMode(MenuMode::kTown);
    uiManager()->removeAllStatePanel();
    uiManager()->closeAllStatePanel();
    forgetPlayer();
    playingMusic_ = false;
    kakaoAuthWithType(LoginReason::kStart, false);
}

void GameManager::setLogout() { userStateManager_->setLogout(); }
void GameManager::resultLogout() { platformManager_->logout(); }

void GameManager::setNotAgreement()
{
    // resultPlatformLogout() reads this mark when the logout succeeds. It then keeps the player's
    // data and goes directly to the login.
    notAgreed_ = true;
    platformManager_->logout();
}

void GameManager::resultPlatformLogout(bool ok, bool)
{
    // The reason is used up even if the logout fails. After a logout for kAfterLimit, the next one
    // reports kAfterLogout again.
    const KD_LOGIN_TYPE reason = std::exchange(logoutReason_, LoginReason::kAfterLogout);
    if (!ok) return;
    if (!std::exchange(notAgreed_, false)) {
        stopMusic();
        forgetPlayer();
        uiManager()->setMenuEnable(false);
    }
    kakaoAuthWithType(reason, false);
}

// The logout takes a while. The login window then shows why the player was logged out.
void GameManager::logoutAfterLimit()
{
    // Stored before logout(), because resultPlatformLogout() passes it to the login that follows.
    // Without it, that login would give kAfterLogout as its reason.
    logoutReason_ = LoginReason::kAfterLimit;
    platformManager_->logout();
    loginAgain(LoginReason::kAfterLimit);
}

void GameManager::setUnRegister() { setUnRegister(""); }

// Only asks. After OK the request goes to userStateManager_, then resultUnRegister() unregisters
// from the platform, and resultPlatformUnRegister() forgets the player. A failure in either result
// method ends the chain with the local data intact.
void GameManager::setUnRegister(const std::string& text)
{
    auto alert = make<THAlertView>();
    int language = dataManager()->getLanguage();
    // Only a text handed in can make the alert wide, and only in Japanese or Korean. The default
    // question keeps the normal width.
    bool wide = !text.empty() && (language == Language::kJapanese || language == Language::kKorean);
    alert->initWithType2(AlertType::kOkCancel, AlertIcon::kQuestion,
                         text.empty() ? localeText(Text::kDeleteGame) : text, this, wide);
    alert->setTag(GameAlert::kUnregister);
    alert->show();
}

void GameManager::resultUnRegister(bool ok)
{
    if (ok) platformManager_->unregister();
}

void GameManager::resultPlatformUnRegister(bool ok)
{
    if (!ok) return;
    stopMusic();
    forgetPlayer();
    kakaoAuthWithType(LoginReason::kAfterUnregister, false);
}

void GameManager::openServerFail(const std::string& text) { tovakCallbackJNISS("open_serverfail", text); }
void GameManager::closeServerFail() { openServerFail(""); }

// --- Alerts that other code asks for

void GameManager::showAlreadyAddedErr() { notifyByKey(Text::kAlreadyFriends); }
void GameManager::showKakaoAddErrView() { notifyByKey(Text::kCannotAddPlayer); }
void GameManager::showKakaoLimitError() { notifyByKey(Text::kMessagesUsedUp); }
void GameManager::showFarmstayError() { notifyByKey(Text::kStayFailed); }
void GameManager::showSecretFarmstayError() { notifyByKey(Text::kSecretStayFailed); }
void GameManager::showMAXGoldError() { notifyByKey(Text::kGoldIsFull); }
void GameManager::showMAXHeartError() { notifyByKey(Text::kHeartsAreFull); }
void GameManager::showMAXStorageError() { notifyByKey(Text::kStorageFull); }
void GameManager::showFriendGiftError() { THAlertView::notify(localeText(Text::kGiftPurchaseFailed), this); }
void GameManager::showInviteFacebookResult(bool ok)
{
    notifyByKey(ok ? Text::kInvitationSent : Text::kInvitationFailed);
}

void GameManager::showAddFriendError()
{
    THAlertView::notify(localeText(Text::kFriendLimit, dataManager()->getMaxFrnCount()));
}

void GameManager::showMarketLevelError()
{
    // The tag brings the tap back to callbackTHAlertView(), which enables the menu again.
    THAlertView::notify(localeText(Text::kMarketNeedsLevel, kMarketLevel), this, GameAlert::kMarketLevel);
}

void GameManager::openPurchaseInventoryError()
{
    // The alert has no listener, so no tap comes back here. The purchase is therefore ended before
    // it opens.
    purchaseManager()->purchaseEnded();
    THAlertView::notify(dataManager()->getDefineString(StartText::kPurchaseArrives), nullptr,
                        GameAlert::kPurchaseInventory);
}

namespace {

// `names` maps each kind to the text key of its name. For an unknown kind the alert is empty.
void notifyNothingToStore(const char* key, int kind, std::span<const std::pair<int, const char*>> names)
{
    auto name = std::ranges::find(names, kind, &std::pair<int, const char*>::first);
    // Two lookups are nested: for otRoad, the text of kStoreRoads is inserted into the text of the
    // given key.
    THAlertView::notify(name == names.end() ? std::string() : localeText(key, localeText(name->second)));
}

}  // namespace

void GameManager::showProductionItemToStorageErr(int kind)
{
    constexpr std::pair<int, const char*> kNames[] = {{kAllKinds, Text::kStoredAnything},
                                                      {otTree, Text::kStoredTrees},
                                                      {otShed, Text::kStoredShedsAndFactories},
                                                      {otFactory, Text::kStoredShedsAndFactories},
                                                      {otThemePark, Text::kStoredThemeParks}};
    // This kind has a sentence of its own and is missing from the table, so it must be caught
    // before the lookup, which would give an empty alert.
    if (kind == kEmptyFieldsKind) return notifyByKey(Text::kNoEmptyFields);
    notifyNothingToStore(Text::kNoProducersToStore, kind, kNames);
}

void GameManager::showFieldItemToStorageErr(int kind)
{
    constexpr std::pair<int, const char*> kNames[] = {
        {otObject, Text::kStoreDecorations}, {otRoad, Text::kStoreRoads},
        {otTile, Text::kStoreFloors},        {otNature, Text::kStoreNature},
        {otVehicle, Text::kStoreVehicles},   {otBuilding, Text::kStoreBuildings},
        {otWall, Text::kStoreWalls},         {otWater, Text::kStoreWaters},
        {otTopiary, Text::kStoreTopiary},    {otSky, Text::kStoreSky},
        {otLandMark, Text::kStoreLandmarks}};
    // Unlike in the function above, kAllKinds has no name in this table and gets a complete
    // sentence instead.
    if (kind == kAllKinds) return notifyByKey(Text::kNothingToStore);
    notifyNothingToStore(Text::kNoneToStore, kind, kNames);
}
