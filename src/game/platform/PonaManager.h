/*
 * Declares the requests to the platform side and the methods that take its answers. As a request
 * returns before its answer comes, the private fields carry the state between the two: the post
 * that waits for permission, and the flags of a running login or logout.
 */
#pragma once

#include "game/platform/PlatformBase.h"

// The publisher's login and social service. Sends each operation as a command to the platform side, and
// continues the start-up when the answer arrives.
class PonaManager : public PlatformBase {
public:
    using PlatformBase::PlatformBase;

    void login() override;
    void authResult(bool ok, int code) override;
    void logout() override;
    void reloadDeviceLogin() override;
    void logoutResult(bool ok, int code) override;
    void unregister() override;
    void unregisterResult(bool ok, int code) override;

    void requestUserInfo() override;
    void requestPlatformUserInfo() override;
    void userInfoResult(bool ok, const std::string& json, bool providerLogin) override;
    // Takes a result with error codes; the overload above instead decides by the auth type how to
    // go on.
    void userInfoResult(bool ok, int code, int retryCode, const std::string& json) override;

    void requestFriendList(const Dictionary* ids) override;
    void friendListResult(bool ok, const std::string& friends, const std::string& invitable,
                          const std::string& appFriends) override;
    void sendMessage(const std::string& text, const std::string& sender,
                     const std::string& receiver) override;
    void sendMessageResult(bool ok, int code) override;
    void sendInvite(const std::string& text, const std::string& sender, const std::string& target) override;
    void sendInviteResult(bool ok, int code) override;
    void postWithImagePermission() override;
    void postWithImage(const std::string& picture, const std::string& text) override;
    void postWithoutImage(const std::string& title, const std::string& text, const std::string& link,
                          const std::string& description) override;
    void postWithImageResult(bool ok) override;

    std::string getAuthToken() const override;
    void changeDevice() override;
    void showPromotion() override;
    void closePromotion() override;
    void showPonaBoardView(const std::string& key) override;
    void closeAuthView() override;
    void setPonaVersion() override;
    void setPonaNoticeInfo() override;
    void showInviteDialog() override;
    void stateChangeAuth(bool keepDeviceGame) override;
    void setChangeAuthIDP() override;
    // Sets the running state from outside and leaves savedIsLogin_ alone, so closeAuthView can
    // still overwrite it.
    void setIsLogin(bool running) override { isLogin_ = running; }

    // postWithImageResult calls one of these two; a subclass can override them to change what
    // follows a post.
    virtual void postWithImageResultTrueCall();
    virtual void postWithImageResultFalseCall();
    virtual void sendFBAppEventPurchase(int amount, const std::string& currency, const std::string& item);

private:
    void userInfoParsing(const std::string& json);
    // The shared last step of both userInfoResult paths, to be called after the user is set.
    void continueLogin();
    void askForLogin();  // shows the login window, unless the player has logged in before

    // Written by postWithImage and read once the permission arrives.
    std::string postPicture_, postText_;
    // True from logout until logoutResult or the next login; authResult ignores answers meanwhile.
    bool logoutInProgress_ = false;
    bool isLogin_ = false;       // a provider's login is running
    // Not updated while that page is open, as isLogin_ is already true by then.
    bool savedIsLogin_ = false;  // isLogin_ before the provider opened its web page
};
