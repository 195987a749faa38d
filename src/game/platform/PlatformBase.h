#pragma once

#include <string>

#include "data/Prelude.h"

class PlatformManager;
class PlatformUInfo;

// The interface of a login and social service for PlatformManager. An operation that a service lacks does
// nothing. All services share the guest login.
class PlatformBase : public Object {
public:
    explicit PlatformBase(PlatformManager* manager);
    ~PlatformBase() override;

    virtual void guestLogin();
    virtual void guestLoginResult(const std::string& id);
    virtual void requestGuestUserInfo();
    virtual bool isGuestMode() const;
    virtual void setGuestMode(bool guest);
    virtual void resetGuestId();

    virtual void login() {}
    virtual void authResult(bool ok, int code);
    virtual void logout() {}
    virtual void reloadDeviceLogin() {}
    virtual void logoutSilence() {}
    virtual void logoutResult(bool, int) {}
    virtual void unregister() {}
    virtual void unregisterResult(bool, int) {}

    virtual void requestUserInfo() {}
    virtual void requestPlatformUserInfo() {}
    virtual void userInfoResult(bool, const std::string&, bool) {}
    virtual void userInfoResult(bool, int, int, const std::string&) {}

    virtual void requestFriendList(const Dictionary*) {}
    virtual void friendListResult(bool, const std::string&, const std::string&, const std::string&) {}
    virtual void sendMessage(const std::string&, const std::string&, const std::string&) {}
    virtual void sendMessageWithImage(const std::string&, const std::string&, const std::string&,
                                      const std::string&, const std::string&)
    {}
    virtual void sendMessageResult(bool, int) {}
    virtual void sendInvite(const std::string&, const std::string&, const std::string&) {}
    virtual void sendInviteResult(bool, int) {}
    virtual void postWithImagePermission() {}
    virtual void postWithImage(const std::string&, const std::string&) {}
    virtual void postWithoutImage(const std::string&, const std::string&, const std::string&,
                                  const std::string&)
    {}
    virtual void postWithImageResult(bool) {}

    virtual bool isAuthenticated() const;
    virtual std::string getAuthToken() const { return {}; }
    virtual std::string getPlatformId() const;
    virtual PlatformUInfo* getUserInfo() const { return user_.get(); }
    virtual void setUserInfo(const std::string& json);
    virtual void handleOpenURL(const std::string&) {}
    virtual void changeDevice() {}
    virtual void showPromotion() {}
    virtual void closePromotion() {}
    virtual void showPonaBoardView(const std::string&) {}
    virtual void showPonaCouponView() {}
    virtual void closePonaBoardView() {}
    virtual void closeAuthView() {}
    virtual void setPonaVersion() {}
    virtual void setPonaNoticeInfo() {}
    virtual void setPonaLogout() {}
    virtual void showInviteDialog() {}
    virtual void stateChangeAuth(bool) {}
    virtual void setChangeAuthIDP() {}
    virtual void setIsLogin(bool) {}

    std::string getSenderName() const;  // the player's name for messages and invites; empty before login

protected:
    PlatformManager* manager() const { return manager_.get(); }
    void setUser(Ref<PlatformUInfo> user);

private:
    Weak<PlatformManager> manager_;
    Ref<PlatformUInfo> user_;
};
