#include "BuildValues.h"
#include "data/codes/Languages.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/flow/ResourceUpdateManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/PulseManager.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"
#include "quest/tutorial/TutorialManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

namespace {

enum AlertTag {
    Unregister = 10231,
    FarmStayMessage = 10232,
    Update = 10233,
    LoginError = 10234,
    LoginLimit = 10235,
    MarketLevel = 10236,
    Posted = 19810227,
    PurchaseInventory = 139573,
};

void openStorePage() { tovakCallbackJNISS("open_browser_url", build::kStorePage); }

void notifyByKey(const char* key) { THAlertView::notify(dataManager()->getLocaleString(key)); }

}  // namespace

void GameManager::dropRequests()
{
    if (!requestManager_) return;
    requestManager_->resetAllRequest();
    requestManager_->getRcvManager()->resetQueue();
}

void GameManager::stopMusic()
{
    SoundUtil::stopBGM();
    playingMusic_ = false;
}

void GameManager::loginAgain(KD_LOGIN_TYPE type)
{
    stopMusic();
    kakaoAuthWithType(type, false);
}

void GameManager::setRequestError(const std::string& code, const std::string& message, bool, int tutorialStep)
{
    std::string text = contains(message, "ER0") ? dataManager()->getDefineString(message) : message;
    if (text.empty()) text = dataManager()->getDefineString("D011");
    uiManager()->closeAllStatePanel();
    if (tutorialStep > 0) {
        dropRequests();
        if (tutorialManager_) tutorialManager_->rollBack(tutorialStep, text);
        return;
    }

    bool town = uiManager()->getTownScene();
    if (code == "RSC_FAIL" || (!town && (code == "ER000" || code == "ER001" || code == "ER002"))) {
        dropRequests();
        loginAgain(LoginReason::kAfterError);
    } else if (code == "ER000") {
        showServerError(Owed::Login, dataManager()->getDefineString("D011"));
    } else if (code == "ER001") {
        uiManager()->closeMessageCenterView();
        showServerError(Owed::Login, text);
    } else if (code == "ER002") {
        showServerError(Owed::Login, text);
    } else if (code == "ER100") {
        if (isTutorial()) uiManager()->closeViewWithKakaoAuth();
        loginAgain(LoginReason::kAfterError);
    } else if (code == "ERLOGIN") {
        showLoginError(Owed::Login, text, LoginError);
    } else if (code == "ERLIMIT") {
        showLoginError(Owed::Logout, text, LoginLimit);
    } else if (code == "ERBLOCK") {
        showLoginError(Owed::BlockedLogin, text, LoginError);
    } else if (town) {
        owed_ = message == "ER0021" ? Owed::Login : Owed::Nothing;
        uiManager()->showNPC(Npc::kGuide, text, NpcButton::kOk, this);
    }
}

void GameManager::showServerError(Owed owed, const std::string& message)
{
    dropRequests();
    owed_ = owed;
    closeBeforeError();
    uiManager()->showNPC(Npc::kGuide, message, NpcButton::kOk, this);
}

void GameManager::showLoginError(Owed owed, const std::string& message, int alertTag)
{
    dropRequests();
    stopMusic();
    // The guide's picture is one of the game's files: before they are unpacked a plain alert has to do.
    if (dataManager()->isExistFile(dataManager()->getUIFilePath("notifNpc_item_bg@2x.png"))) {
        owed_ = owed;
        closeBeforeError();
        uiManager()->showLoginError(Npc::kGuide, message, NpcButton::kOk, this);
        return;
    }
    auto alert = make<THAlertView>();
    alert->initWithType(AlertType::kOk, AlertIcon::kNotice, message, this);
    alert->setTag(alertTag);
    alert->setBGVisible(false);
    alert->showLoginError();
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
    if (owed_ == Owed::Update) return openStorePage();
    uiManager()->setMenuEnable(true);
    switch (std::exchange(owed_, Owed::Nothing)) {
        case Owed::Login:
            return loginAgain(LoginReason::kAfterError);
        case Owed::BlockedLogin:
            return loginAgain(LoginReason::kAfterLoginError);
        case Owed::Logout:
            platformManager_->logout();
            return loginAgain(LoginReason::kAfterLimit);
        default:
            return;
    }
}

void GameManager::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    switch (tag) {
        case Unregister:
            if (button == AlertButton::kOk)
                userStateManager_->setUnRegister(platformManager_->getPlatformId());
            return;
        case FarmStayMessage:
            return answerFarmStayMessage(button == AlertButton::kOk);
        case Update:
            if (button != AlertButton::kOk) return resourceUpdateCheck();
            openStorePage();
            if (owed_ == Owed::Update) openUpdateEssentialPopup();  // nothing else leads on
            return;
        case LoginError:
            return loginAgain(LoginReason::kAfterLoginError);
        case LoginLimit:
            stopMusic();
            platformManager_->logout();
            return loginAgain(LoginReason::kAfterLimit);
        case MarketLevel:
            uiManager()->setMenuEnable(true);
            return uiManager()->setViewMode(ViewMode::kNone);
        case Posted:
            if (dataManager()->getLvUpSaleData()) uiManager()->initLvUpSaleEventView();
            return;
    }
}

void GameManager::openUpdateEssentialPopup()
{
    owed_ = Owed::Update;
    auto alert = make<THAlertView>();
    alert->initWithType(AlertType::kOk, AlertIcon::kNotice, dataManager()->getDefineString("D024"), this);
    alert->setTag(Update);
    alert->showUpdateEssentialDialog();
}

// --- Everything from the beginning

void GameManager::resetAllActions() { userStateManager_->resetAllActions(); }

// A background or ground that was only tried on.
void GameManager::restorePreviewedTown()
{
    if (!uiManager()->isBgMode()) return;
    if (dataManager()->getAgoBgId() > 0) dataManager()->setTownBgID(dataManager()->getAgoBgId());
    if (dataManager()->getAgoFieldId() > 0) dataManager()->setTownTileID(dataManager()->getAgoFieldId());
}

void GameManager::forgetPlayer()
{
    auto* ui = uiManager();
    ui->closeOptionView();
    restorePreviewedTown();
    ui->setIsBgMode(false);
    ui->removeObjectEcoInfoPanel();
    ui->closeAllObjectInfoPanel();
    if (ui->getMenuMode() != MenuMode::kShop && ui->getMenuMode() != MenuMode::kCutScene) {
        ui->removeAllPopupView();
        ui->closeReviewPopup();
    }
    villagerManager()->removeAllVillager();
    villagerManager()->resetVillager();
    townBuilt_ = false;
    QuestManager::shareInstance()->reset();
    cookManager()->reset();
    ui->resetMapList();
    dataManager()->reset();
}

void GameManager::reInitGame()
{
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
    notAgreed_ = true;
    platformManager_->logout();
}

void GameManager::resultPlatformLogout(bool ok, bool)
{
    if (!ok) return;
    if (!std::exchange(notAgreed_, false)) {
        stopMusic();
        forgetPlayer();
        uiManager()->setMenuEnable(false);
    }
    kakaoAuthWithType(LoginReason::kAfterLogout, false);
}

void GameManager::setUnRegister() { setUnRegister(""); }

void GameManager::setUnRegister(const std::string& text)
{
    auto alert = make<THAlertView>();
    int language = dataManager()->getLanguage();
    bool wide = !text.empty() && (language == Language::kJapanese || language == Language::kKorean);
    alert->initWithType2(AlertType::kOkCancel, AlertIcon::kQuestion,
                         text.empty() ? dataManager()->getLocaleString("0244") : text, this, wide);
    alert->setTag(Unregister);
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

void GameManager::showAlreadyAddedErr() { notifyByKey("0293"); }
void GameManager::showKakaoAddErrView() { notifyByKey("0250"); }
void GameManager::showKakaoLimitError() { notifyByKey("0281"); }
void GameManager::showFarmstayError() { notifyByKey("0254"); }
void GameManager::showSecretFarmstayError() { notifyByKey("0427"); }
void GameManager::showMAXGoldError() { notifyByKey("0298"); }
void GameManager::showMAXHeartError() { notifyByKey("0299"); }
void GameManager::showMAXStorageError() { notifyByKey("0283"); }
void GameManager::showFriendGiftError() { THAlertView::notify(dataManager()->getLocaleString("0304"), this); }
void GameManager::showInviteFacebookResult(bool ok) { notifyByKey(ok ? "9332" : "9333"); }

void GameManager::showAddFriendError()
{
    THAlertView::notify(format(dataManager()->getLocaleString("0265"), dataManager()->getMaxFrnCount()));
}

void GameManager::showMarketLevelError()
{
    constexpr int kMarketFromLevel = 15;
    THAlertView::notify(format(dataManager()->getLocaleString("9331"), kMarketFromLevel), this, MarketLevel);
}

void GameManager::openPurchaseInventoryError()
{
    uiManager()->closeIndicatorView();
    THAlertView::notify(dataManager()->getDefineString("D062"), nullptr, PurchaseInventory);
}

namespace {

// What can't go to the storage: the text for a whole kind, or a text with the kind's name.
struct KindName {
    int kind;
    const char* name;
};

std::string cannotStore(int kind, int alone, const char* aloneText, const char* text,
                        std::initializer_list<KindName> names)
{
    if (kind == alone) return dataManager()->getLocaleString(aloneText);
    for (auto& known : names) {
        if (known.kind == kind)
            return format(dataManager()->getLocaleString(text), dataManager()->getLocaleString(known.name));
    }
    return {};
}

}  // namespace

void GameManager::showProductionItemToStorageErr(int kind)
{
    THAlertView::notify(cannotStore(kind, 4240, "4241", "4225",
                                    {{0, "0551"}, {2, "0552"}, {3, "0553"}, {4, "0553"}, {26, "0554"}}));
}

void GameManager::showFieldItemToStorageErr(int kind)
{
    THAlertView::notify(cannotStore(kind, 0, "4172", "4176",
                                    {{6, "0351"},
                                     {7, "0349"},
                                     {10, "0355"},
                                     {12, "0347"},
                                     {13, "0348"},
                                     {14, "0353"},
                                     {16, "0354"},
                                     {17, "0352"},
                                     {18, "0350"},
                                     {21, "0356"},
                                     {22, "0359"}}));
}
