/*
 * Declares a class whose calls run both ways: some take a plain order from the game, such as
 * logout(), and others take an outcome as a success flag, often with a code. It declares no fields
 * of its own, so nothing here ties an order to its outcome.
 */
#pragma once

#include "data/Prelude.h"

// A forward declaration is enough for the pointer below; code that reads the user has to include
// PlatformUInfo.h.
class PlatformUInfo;

// The game's side of the publisher's login and social services.
class PlatformManager : public Object {
public:
    std::string getAuthToken() const;
    PlatformUInfo* getUserInfo() const;
    void closeLoginView();
    void logout();
    void reloadDeviceLogin();
    // The empty body makes this call a no-op.
    void setPonaLogout() {}
    void showMaintenanceError(const std::string& text);
    void showPonaBoardView(const std::string& name);
    void showPonaCouponView();
    void showPromotion();

    void authResult(bool ok, int code);
    void logoutResult(bool ok, int code);
    void unRegisterResult(bool ok, int code);
    void successChangeDevice();
    void userInfoResult(bool ok, const std::string& json, bool providerLogin);
    void setLoginBtnVisible(bool visible);
    void setIsGGLoginCancel(bool cancelled);
    void setAuthView(bool open);
    void loginTwitterCancel();
    void closeAuthView();

    void friendListResult(bool ok, int, const std::string& friends, const std::string& invitable,
                          const std::string& appFriends);
    void sendMessageResult(bool ok, int code);
    void sendInviteResult(bool ok, int code);
    void postWithImagePermission();
    void postWithImageResult(bool ok);

    void initNoticeArray();
    void setNoticeArray(const std::string& text, const std::string& url);
    void setNoticeArray2(const std::string& text, const std::string& url, const std::string& picture);
    void setNoticeResult(const std::string& json);
};
