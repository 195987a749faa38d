#include "game/platform/PlatformManager.h"

#include <algorithm>

#include "data/codes/AuthTypes.h"
#include "data/codes/LoginReasons.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Start.h"
#include "data/files/JsonUtil.h"
#include "data/records/social/PlatformUInfo.h"
#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformInviteManager.h"
#include "game/platform/PonaManager.h"
#include "game/windows/PlatformLoginView.h"
#include "ui/screens/UIManager.h"

namespace {

using namespace LoginReason;

// Whether a login for this reason shows the window and waits for a button.
bool showsWindow(KD_LOGIN_TYPE type)
{
    constexpr KD_LOGIN_TYPE kAsked[] = {kAfterFailedLogin, kAfterError,      kAfterLogout, kAfterUnregister,
                                        kWithoutNotice,    kAfterLoginError, kAfterLimit,  kLogInAgain};
    return std::find(std::begin(kAsked), std::end(kAsked), type) != std::end(kAsked);
}

void forgetProvider()
{
    dataManager()->setAutoLogin(false);
    dataManager()->setAuthType(AuthType::kDevice);
}

}  // namespace

PlatformManager::PlatformManager() : service_(make<PonaManager>(this)) {}
PlatformManager::~PlatformManager() = default;

void PlatformManager::platformAuthWithType(KD_LOGIN_TYPE type, bool restart)
{
    currentLoginType_ = type;
    restartLogin_ = restart;
    if (!restart) openLoginView();
    if (loginView_) loginView_->showWaiting(true);
    if (showsWindow(type)) return showLoginView(type, 1);
    if (!loginView_) return requestUserInfo();
    loginView_->hideLoginBtn();
    loginView_->setScheduledUserInfo();
}

void PlatformManager::openLoginView()
{
    if (loginView_) return;
    loginView_ = PlatformLoginView::node();
    if (loginView_) loginView_->initWithPlatformManager(this);
}

void PlatformManager::showLoginView(KD_LOGIN_TYPE type, int withMessage)
{
    openLoginView();
    if (loginView_) {
        loginView_->show(type, withMessage);
        // For other reasons a notice slides in first and shows the buttons at its end.
        setLoginBtnVisible(type == kStart || type == kWithoutNotice || type == kAfterLoginError ||
                           type == kChooseProvider);
    }
    uiManager()->setMenuEnable(false);
}

void PlatformManager::loginFailed()
{
    showLoginView(kStart, -1);
    if (!loginView_ || tovakIntCallbackJNIString("get_internet_connection") != Network::kNone) return;
    uiManager()->setQuietLoginNotice(false);
    loginView_->showNotiMessage(dataManager()->getDefineString(StartText::kNoConnection));
}

void PlatformManager::closeLoginView()
{
    if (Ref<PlatformLoginView> view = std::exchange(loginView_, nullptr)) view->removeFromParent();
    uiManager()->setMenuEnable(true);
}

void PlatformManager::setLoginBtnVisible(bool visible)
{
    if (!loginView_) return;
    if (visible)
        loginView_->showLoginBtn(0);
    else
        loginView_->hideLoginBtn();
}

void PlatformManager::requestUserInfo()
{
    if (std::exchange(googleLoginCancelled_, false)) return showLoginView(kStart, 1);
    service_->requestUserInfo();
}

void PlatformManager::processRequestUserInfoError(int code, int retryCode)
{
    if (retryLoginOnError_ && code == retryCode) {
        retryLoginOnError_ = false;
        return login();
    }
    closeLoginView();
    showLoginView(currentLoginType_, code);
}

void PlatformManager::authResult(bool ok, int code)
{
    uiManager()->closeAuthSelectView();
    if (loginView_) {
        if (ok)
            setLoginBtnVisible(false);
        else
            dataManager()->setAuthType(AuthType::kDevice);
    }
    service_->authResult(ok, code);
}

void PlatformManager::logoutResult(bool ok, int code)
{
    forgetProvider();
    service_->logoutResult(ok, code);
}

void PlatformManager::unRegisterResult(bool ok, int code)
{
    forgetProvider();
    service_->unregisterResult(ok, code);
}

void PlatformManager::logout()
{
    dataManager()->setAutoLogin(false);
    service_->logout();
}

void PlatformManager::reloadDeviceLogin()
{
    forgetProvider();
    service_->reloadDeviceLogin();
}

void PlatformManager::logoutSilence()
{
    dataManager()->setAutoLogin(false);
    service_->logoutSilence();
}

void PlatformManager::successChangeDevice()
{
    uiManager()->showNPC(Npc::kGuide, dataManager()->getLocaleString(Text::kGameMoved), NpcButton::kOk, this);
}

void PlatformManager::npcBtnSelected()
{
    uiManager()->closeNPC();
    authResult(true, 0);
}

void PlatformManager::showMaintenanceError(const std::string& text)
{
    if (loginView_) loginView_->showMaintenanceError(text);
}

void PlatformManager::setAuthView(bool open) { dataManager()->setAuthViewPopup(open); }

void PlatformManager::invitePlatform() { PlatformInviteManager::getInstance()->inviteFacebook(); }

void PlatformManager::requestFriendList(const Dictionary* ids)
{
    if (dataManager()->getAuthType() == AuthType::kFacebook) return service_->requestFriendList(ids);
    auto none = make<Array>();
    gameManager()->requestFriendResult(none, none, none);
}

void PlatformManager::initNoticeArray() { notices_ = make<Array>(); }

void PlatformManager::setNoticeArray(const std::string& text, const std::string& url)
{
    addNotice("T", text, url, "");
}

void PlatformManager::setNoticeArray2(const std::string& text, const std::string& url,
                                      const std::string& picture)
{
    addNotice("I", text, url, picture);
}

void PlatformManager::addNotice(const std::string& type, const std::string& text, const std::string& url,
                                const std::string& picture)
{
    if (!notices_) initNoticeArray();
    auto notice = make<Dictionary>();
    notice->set("type", type);
    notice->set("text", text);
    notice->set("url", url);
    notice->set("npic_sd", "");
    notice->set("npic_hd", picture);
    notices_->add(notice);
}

void PlatformManager::setNoticeResult(const std::string& json)
{
    auto parsed = JsonUtil::parse(json);
    if (parsed && parsed->array("notice")) dataManager()->setKDGlobalNotice(notices_);
}
