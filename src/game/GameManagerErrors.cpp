/*
 * Decides how the game goes on after a failed request, a refused login, a logout or the end of an
 * account. Server codes are sorted in setRequestError, and the step that must follow a message
 * waits in owed_ or in the tag of an alert until npcBtnSelected or callbackTHAlertView carries it
 * out. Restart, logout and unregistration normally pass through forgetPlayer, which clears the
 * player's state, before kakaoAuthWithType logs in again. The rest puts fixed cases into localized
 * messages.
 */
#include "BuildValues.h"
#include "data/DataManager.h"
#include "data/SoundUtil.h"
#include "game/GameManager.h"
#include "game/NativeBridge.h"
#include "game/PlatformManager.h"
#include "game/PulseManager.h"
#include "game/ResourceUpdateManager.h"
#include "game/UserStateManager.h"
#include "net/RequestManager.h"
#include "quest/QuestManager.h"
#include "quest/TutorialManager.h"
#include "restaurant/CookManager.h"
#include "ui/THAlertView.h"
#include "ui/UIManager.h"
#include "villager/VillagerManager.h"

namespace {

DataManager* store() { return DataManager::shareInstance(); }
UIManager* screens() { return UIManager::shareInstance(); }

// An alert gives its tag back to callbackTHAlertView, which picks the next step by it, so the
// values must stay distinct. PurchaseInventory has no case there, because its alert is opened
// without a receiver.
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
constexpr THAlertView_ButtonType kOk = 0;
constexpr NPC_TYPE kGuide = 1;
constexpr NPC_BTN_TYPE kOkButton = 2;

void openStorePage() { tovakCallbackJNISS("open_browser_url", build::kStorePage); }

void tellKey(const char* key) { THAlertView::notify(store()->getLocaleString(key)); }

}  // namespace

void GameManager::dropRequests()
{
    // Resets both the requests and the queue of getRcvManager, so that neither carries entries
    // over into the login or rollback that follows.
    if (!requestManager_) return;
    requestManager_->resetAllRequest();
    requestManager_->getRcvManager()->resetQueue();
}

void GameManager::stopMusic()
{
    SoundUtil::stopBGM();
    playingMusic_ = false;
}

void GameManager::loginAgain(LoginType type)
{
    // Music stops before the login starts, and playingMusic_ is cleared along with it.
    stopMusic();
    kakaoAuthWithType(type, false);
}

void GameManager::setRequestError(const std::string& code, const std::string& message, bool, int tutorialStep)
{
    // A message that contains "ER0", such as "ER0021", is a key and is looked up; other text is
    // shown as it came. If the result is empty, the text D011 takes its place.
    std::string text = contains(message, "ER0") ? store()->getDefineString(message) : message;
    if (text.empty()) text = store()->getDefineString("D011");
    screens()->closeAllStatePanel();
    // Inside the tutorial the error code doesn't matter: the requests are dropped and the step is
    // rolled back with the text.
    if (tutorialStep > 0) {
        dropRequests();
        if (tutorialManager_) tutorialManager_->rollBack(tutorialStep, text);
        return;
    }

    bool town = screens()->getTownScene();
    // Outside the town, ER000 to ER002 lead to a new login without a message. RSC_FAIL does so
    // everywhere, which is why this test comes before the separate codes.
    if (code == "RSC_FAIL" || (!town && (code == "ER000" || code == "ER001" || code == "ER002"))) {
        dropRequests();
        loginAgain(AfterError);
    } else if (code == "ER000") {
        // This code shows the fixed text D011, even if the server sent a message of its own.
        showServerError(Owed::Login, store()->getDefineString("D011"));
    } else if (code == "ER001") {
        screens()->closeMessageCenterView();
        showServerError(Owed::Login, text);
    } else if (code == "ER002") {
        showServerError(Owed::Login, text);
    } else if (code == "ER100") {
        if (isTutorial()) screens()->closeViewWithKakaoAuth();
        loginAgain(AfterError);
    } else if (code == "ERLOGIN") {
        showLoginError(Owed::Login, text, LoginError);
    } else if (code == "ERLIMIT") {
        showLoginError(Owed::Logout, text, LoginLimit);
    } else if (code == "ERBLOCK") {
        showLoginError(Owed::BlockedLogin, text, LoginError);
    } else if (town) {
        // Codes not handled above only show their text and owe nothing, except that the message
        // ER0021 asks for a new login. The raw message is compared, since text already holds the
        // looked-up wording.
        owed_ = message == "ER0021" ? Owed::Login : Owed::Nothing;
        screens()->showNPC(kGuide, text, kOkButton, this);
    }
}

void GameManager::showServerError(Owed owed, const std::string& message)
{
    dropRequests();
    // Set before the guide appears, because npcBtnSelected reads it when the button is pressed.
    owed_ = owed;
    closeBeforeError();
    screens()->showNPC(kGuide, message, kOkButton, this);
}

void GameManager::showLoginError(Owed owed, const std::string& message, int alertTag)
{
    dropRequests();
    stopMusic();
    // The guide's picture is one of the game's files: before they are unpacked a plain alert has to do.
    if (store()->isExistFile(store()->getUIFilePath("notifNpc_item_bg@2x.png"))) {
        owed_ = owed;
        closeBeforeError();
        screens()->showLoginError(kGuide, message, kOkButton, this);
        return;
    }
    // On this way owed_ isn't set; the tag alone decides what callbackTHAlertView does after the
    // answer.
    auto alert = make<THAlertView>();
    alert->initWithType(1, 1, message, this);
    alert->setTag(alertTag);
    alert->setBGVisible(false);
    alert->showLoginError();
}

void GameManager::closeBeforeError()
{
    auto* ui = screens();
    ui->closeGetItem();
    ui->closeQuestDetailView();
    ui->closeRandomBoxOpeningView();
    ui->closeRandomBox(false);
    ui->closeDoCooking();
    ui->closeCookingView();
}

void GameManager::npcBtnSelected()
{
    screens()->closeNPC();
    // An owed update is left in owed_, so it still counts after the store page was opened. The
    // menu isn't enabled either.
    if (owed_ == Owed::Update) return openStorePage();
    screens()->setMenuEnable(true);
    // The debt is cleared before it is settled, so an error raised during the new login can set
    // owed_ again without being overwritten.
    switch (std::exchange(owed_, Owed::Nothing)) {
        case Owed::Login:
            return loginAgain(AfterError);
        case Owed::BlockedLogin:
            return loginAgain(AfterLoginError);
        case Owed::Logout:
            platformManager_->logout();
            return loginAgain(AfterLimit);
        default:
            return;
    }
}

void GameManager::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    switch (tag) {
        case Unregister:
            // Any other button leaves the account as it is.
            if (button == kOk) userStateManager_->setUnRegister(platformManager_->getPlatformId());
            return;
        case FarmStayMessage:
            return answerFarmStayMessage(button == kOk);
        case Update:
            // Refusing the update goes on with the check of the resources; only OK opens the store
            // page.
            if (button != kOk) return resourceUpdateCheck();
            openStorePage();
            if (owed_ == Owed::Update) openUpdateEssentialPopup();  // nothing else leads on
            return;
        case LoginError:
            return loginAgain(AfterLoginError);
        case LoginLimit:
            stopMusic();
            // The logout has to come before the new login, as in npcBtnSelected.
            platformManager_->logout();
            return loginAgain(AfterLimit);
        case MarketLevel:
            screens()->setMenuEnable(true);
            return screens()->setViewMode(0);
        case Posted:
            if (store()->getLvUpSaleData()) screens()->initLvUpSaleEventView();
            return;
    }
}

void GameManager::openUpdateEssentialPopup()
{
    // Marks the update as one that can't be skipped: callbackTHAlertView opens this alert again
    // after each visit to the store page.
    owed_ = Owed::Update;
    auto alert = make<THAlertView>();
    alert->initWithType(1, 1, store()->getDefineString("D024"), this);
    alert->setTag(Update);
    alert->showUpdateEssentialDialog();
}

// --- Everything from the beginning

void GameManager::resetAllActions() { userStateManager_->resetAllActions(); }

// A background or ground that was only tried on.
void GameManager::restorePreviewedTown()
{
    if (!screens()->isBgMode()) return;
    // Only ids above 0 are put back; otherwise the current background or ground stays.
    if (store()->getAgoBgId() > 0) store()->setTownBgID(store()->getAgoBgId());
    if (store()->getAgoFieldId() > 0) store()->setTownTileID(store()->getAgoFieldId());
}

void GameManager::forgetPlayer()
{
    auto* ui = screens();
    ui->closeOptionView();
    // Must run before the background mode is switched off, since it returns at once outside that
    // mode, and before the store is reset, since it reads the former ids there.
    restorePreviewedTown();
    ui->setIsBgMode(false);
    ui->removeObjectEcoInfoPanel();
    ui->closeAllObjectInfoPanel();
    // In the shop and in a cut scene the popups stay open.
    if (ui->getMenuMode() != MenuMode::kShop && ui->getMenuMode() != MenuMode::kCutScene) {
        ui->removeAllPopupView();
        ui->closeReviewPopup();
    }
    VillagerManager::shareInstance()->removeAllVillager();
    townBuilt_ = false;
    QuestManager::shareInstance()->reset();
    CookManager::shareInstance()->reset();
    ui->resetMapList();
    // Comes last, after the steps above that still use the store.
    store()->reset();
}

void GameManager::reInitGame()
{
    resetAllActions();
    dropRequests();
    // The town mode is set before forgetPlayer, which would keep the popups in shop or cut scene
    // mode.
    screens()->setMenuMode(MenuMode::kTown);
    screens()->removeAllStatePanel();
    screens()->closeAllStatePanel();
    forgetPlayer();
    playingMusic_ = false;
    kakaoAuthWithType(FirstLogin, false);
}

void GameManager::setLogout() { userStateManager_->setLogout(); }
void GameManager::resultLogout() { platformManager_->logout(); }

void GameManager::setNotAgreement()
{
    // Set before the logout, because resultPlatformLogout reads it to tell this case from an
    // ordinary logout.
    notAgreed_ = true;
    platformManager_->logout();
}

void GameManager::resultPlatformLogout(bool ok, bool)
{
    // A failed logout changes nothing: the player stays in the game.
    if (!ok) return;
    // After a refused agreement only the login starts again, while music and player data are left
    // alone. The mark is used up here, so the next logout clears everything as usual.
    if (!std::exchange(notAgreed_, false)) {
        stopMusic();
        forgetPlayer();
        screens()->setMenuEnable(false);
    }
    kakaoAuthWithType(AfterLogout, false);
}

void GameManager::setUnRegister() { setUnRegister(""); }

void GameManager::setUnRegister(const std::string& text)
{
    auto alert = make<THAlertView>();
    int language = store()->getLanguage();
    // Only a text given by the caller can be wide, and only in languages 2 and 5; the standard
    // text 0244 never is.
    bool wide = !text.empty() && (language == 2 || language == 5);
    alert->initWithType2(2, 2, text.empty() ? store()->getLocaleString("0244") : text, this, wide);
    alert->setTag(Unregister);
    alert->show();
}

void GameManager::resultUnRegister(bool ok)
{
    // The platform is asked only after the server has agreed. The local game is forgotten later
    // still, in resultPlatformUnRegister, once the platform reports success.
    if (ok) platformManager_->unregister();
}

void GameManager::resultPlatformUnRegister(bool ok)
{
    if (!ok) return;
    stopMusic();
    forgetPlayer();
    kakaoAuthWithType(AfterUnregister, false);
}

// One command serves both ways: closeServerFail sends it with an empty text.
void GameManager::openServerFail(const std::string& text) { tovakCallbackJNISS("open_serverfail", text); }
void GameManager::closeServerFail() { openServerFail(""); }

// --- What other parts of the game ask to be told

void GameManager::showAlreadyAddedErr() { tellKey("0293"); }
void GameManager::showKakaoAddErrView() { tellKey("0250"); }
void GameManager::showKakaoLimitError() { tellKey("0281"); }
void GameManager::showFarmstayError() { tellKey("0254"); }
void GameManager::showSecretFarmstayError() { tellKey("0427"); }
void GameManager::showMAXGoldError() { tellKey("0298"); }
void GameManager::showMAXHeartError() { tellKey("0299"); }
void GameManager::showMAXStorageError() { tellKey("0283"); }
void GameManager::showFriendGiftError() { THAlertView::notify(store()->getLocaleString("0304"), this); }
void GameManager::showInviteFacebookResult(bool ok) { tellKey(ok ? "9332" : "9333"); }

void GameManager::showAddFriendError()
{
    // The highest number of friends is put into the localized text.
    THAlertView::notify(format(store()->getLocaleString("0265"), store()->getMaxFrnCount()));
}

void GameManager::showMarketLevelError()
{
    // This level only fills in the text; whether the player has reached it is up to the caller.
    // After the answer, the MarketLevel tag enables the menu and sets view mode 0.
    constexpr int kMarketFromLevel = 15;
    THAlertView::notify(format(store()->getLocaleString("9331"), kMarketFromLevel), this, MarketLevel);
}

void GameManager::openPurchaseInventoryError()
{
    // The waiting indicator is closed before the message opens. The null receiver means that no
    // step follows the answer.
    screens()->closeIndicatorView();
    THAlertView::notify(store()->getDefineString("D062"), nullptr, PurchaseInventory);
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
    // One kind has a complete sentence of its own; the others put their localized name into a
    // shared text. A kind found in neither place gives an empty string.
    if (kind == alone) return store()->getLocaleString(aloneText);
    for (auto& known : names) {
        if (known.kind == kind)
            return format(store()->getLocaleString(text), store()->getLocaleString(known.name));
    }
    return {};
}

}  // namespace

void GameManager::showProductionItemToStorageErr(int kind)
{
    // Kind 4240 shows text 4241, while kind 26 shows 4225 with the name 0554 filled in. Kinds 3
    // and 4 share one name.
    THAlertView::notify(cannotStore(kind, 4240, "4241", "4225",
                                    {{0, "0551"}, {2, "0552"}, {3, "0553"}, {4, "0553"}, {26, "0554"}}));
}

void GameManager::showFieldItemToStorageErr(int kind)
{
    // Here kind 0 is the one with its own sentence, 4172. Kind 7 gives text 4176 with the name
    // 0349.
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
