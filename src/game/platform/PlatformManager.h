#pragma once

#include <string>

#include "data/Prelude.h"
#include "data/codes/LoginReasons.h"
#include "game/platform/PlatformBase.h"
#include "ui/dialogs/NPCViewDelegate.h"

class PlatformLoginView;

// Connects the game to the publisher's login and social service. Decides whether a login needs the login
// window, owns that window and the service (a PlatformBase), and forwards all social operations to the
// service.
class PlatformManager : public Object, public NPCViewDelegate {
public:
    PlatformManager();
    ~PlatformManager() override;

    // --- Login. The type is a LoginReason.
    void platformAuthWithType(KD_LOGIN_TYPE type, bool restart);
    void platformAuthWithType(KD_LOGIN_TYPE type) { platformAuthWithType(type, restartLogin_); }
    void showLoginView(KD_LOGIN_TYPE type, int withMessage);
    void loginFailed();  // shows the login window, and says so when there is no connection
    void closeLoginView();
    void setLoginBtnVisible(bool visible);
    PlatformLoginView* getPlatFormView() const { return loginView_.get(); }
    void requestUserInfo();
    void processRequestUserInfoError(int code, int retryCode);
    // True for a login in the background, which keeps the loaded town.
    bool getRestartLogin() const { return restartLogin_; }
    void setRestartLogin(bool restart) { restartLogin_ = restart; }
    void setRetryLoginOnError(bool retry) { retryLoginOnError_ = retry; }
    void setSnsLoginPending(bool pending) { snsLoginPending_ = pending; }
    bool takeSnsLoginPending() { return std::exchange(snsLoginPending_, false); }

    void authResult(bool ok, int code);
    void logoutResult(bool ok, int code);
    void unRegisterResult(bool ok, int code);
    void logout();
    void reloadDeviceLogin();
    void logoutSilence();
    void successChangeDevice();
    void npcBtnSelected() override;
    void showMaintenanceError(const std::string& text);
    void setIsGGLoginCancel(bool cancelled) { googleLoginCancelled_ = cancelled; }
    void setAuthView(bool open);
    void loginTwitterCancel() { closeAuthView(); }

    std::string getSenderName() const { return service_->getSenderName(); }
    void invitePlatform();
    void requestFriendList(const Dictionary* ids);
    void friendListResult(bool ok, int, const std::string& friends, const std::string& invitable,
                          const std::string& appFriends)
    {
        service_->friendListResult(ok, friends, invitable, appFriends);
    }

    // --- Notices of the publisher, delivered one by one
    void initNoticeArray();
    void setNoticeArray(const std::string& text, const std::string& url);
    void setNoticeArray2(const std::string& text, const std::string& url, const std::string& picture);
    void setNoticeResult(const std::string& json);

    // --- Passed on to the service
    void guestLogin() { service_->guestLogin(); }
    void guestLoginResult(const std::string& id) { service_->guestLoginResult(id); }
    void requestGuestUserInfo() { service_->requestGuestUserInfo(); }
    void login() { service_->login(); }
    void unregister() { service_->unregister(); }
    void requestPlatformUserInfo() { service_->requestPlatformUserInfo(); }
    void userInfoResult(bool ok, const std::string& json, bool providerLogin)
    {
        service_->userInfoResult(ok, json, providerLogin);
    }
    void userInfoResult(bool ok, int code, int retryCode, const std::string& json)
    {
        service_->userInfoResult(ok, code, retryCode, json);
    }
    void sendMessage(const std::string& text, const std::string& sender, const std::string& receiver)
    {
        service_->sendMessage(text, sender, receiver);
    }
    void sendMessageWithImage(const std::string& text, const std::string& sender, const std::string& receiver,
                              const std::string& picture, const std::string& link)
    {
        service_->sendMessageWithImage(text, sender, receiver, picture, link);
    }
    void sendMessageResult(bool ok, int code) { service_->sendMessageResult(ok, code); }
    void sendInvite(const std::string& text, const std::string& sender, const std::string& target)
    {
        service_->sendInvite(text, sender, target);
    }
    void sendInviteResult(bool ok, int code) { service_->sendInviteResult(ok, code); }
    void postWithImagePermission() { service_->postWithImagePermission(); }
    void postWithImage(const std::string& picture, const std::string& text)
    {
        service_->postWithImage(picture, text);
    }
    void postWithoutImage(const std::string& title, const std::string& text, const std::string& link,
                          const std::string& description)
    {
        service_->postWithoutImage(title, text, link, description);
    }
    void postWithImageResult(bool ok) { service_->postWithImageResult(ok); }
    bool isAuthenticated() const { return service_->isAuthenticated(); }
    bool isGuestMode() const { return service_->isGuestMode(); }
    std::string getPlatformId() const { return service_->getPlatformId(); }
    PlatformUInfo* getUserInfo() const { return service_->getUserInfo(); }
    void setUserInfo(const std::string& json) { service_->setUserInfo(json); }
    std::string getAuthToken() const { return service_->getAuthToken(); }
    void handleOpenURL(const std::string& url) { service_->handleOpenURL(url); }
    void changeDevice() { service_->changeDevice(); }
    void showPromotion() { service_->showPromotion(); }
    void closePromotion() { service_->closePromotion(); }
    void closeAuthView() { service_->closeAuthView(); }
    void showPonaBoardView(const std::string& key) { service_->showPonaBoardView(key); }
    void showPonaCouponView() { service_->showPonaCouponView(); }
    void closePonaBoardView() { service_->closePonaBoardView(); }
    void setPonaVersion() { service_->setPonaVersion(); }
    void setPonaNoticeInfo() { service_->setPonaNoticeInfo(); }
    void setPonaLogout() { service_->setPonaLogout(); }
    void showInviteDialog() { service_->showInviteDialog(); }
    void stateChangeAuth(bool keepDeviceGame) { service_->stateChangeAuth(keepDeviceGame); }
    void setChangeAuthIDP() { service_->setChangeAuthIDP(); }
    void setIsLogin(bool running) { service_->setIsLogin(running); }

private:
    void openLoginView();
    void addNotice(const std::string& type, const std::string& text, const std::string& url,
                   const std::string& picture);

    Ref<PlatformBase> service_;
    Ref<PlatformLoginView> loginView_;
    KD_LOGIN_TYPE currentLoginType_ = LoginReason::kStart;
    bool restartLogin_ = false;
    // After a button press: if the login fails, starts the service's login once.
    bool retryLoginOnError_ = false;
    bool snsLoginPending_ = false;  // the next user info belongs to a new login
    bool googleLoginCancelled_ = false;
    Ref<Array> notices_;
};
