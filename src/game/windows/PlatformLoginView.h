#pragma once

#include "data/Prelude.h"
#include "engine/input/Menu.h"
#include "engine/scene/Layer.h"
#include "ui/dialogs/localNPCAlarmDelegate.h"

class PlatformManager;
class localNPCAlarm;

// The start screen: the title, a spinner while the game waits for an answer, and the login buttons when the
// player has to choose. It is a scene of its own with the tag 123454321.
class PlatformLoginView : public Layer, public localNPCAlarmDelegate {
public:
    static Ref<PlatformLoginView> node() { return make<PlatformLoginView>(); }
    PlatformLoginView();
    ~PlatformLoginView() override;
    bool init() override;
    void initWithPlatformManager(PlatformManager* manager);

    void show(KD_LOGIN_TYPE type, int withMessage);
    void showLoginBtn(int = 0);
    void hideLoginBtn();
    void showWaiting(bool show);
    void showNotiMessage(const std::string& text);
    void showMaintenanceError(const std::string& text);
    void setScheduledUserInfo();
    void getUserInfo();

    virtual void onBtnFacebookCallback();
    virtual void onBtnDeviceLogin();
    virtual void onBtnGoogleLogin();
    virtual void onBtnTwitterLogin();
    virtual void onBtnLineLogin();
    void npcBtnSelected(bool ok) override;
    void keyBackClicked() override;

private:
    void addButtons(Point stretch);
    void addSpinner(Point stretch);
    void chooseProvider(int provider);
    void logIn(int provider);
    void showMenu(Menu* menu, bool shown);
    void spin(bool on);
    bool asksForProvider() const;

    Weak<PlatformManager> manager_;
    Point stretch_{1, 1};
    KD_LOGIN_TYPE type_ = 0;
    int withMessage_ = -1;
    Ref<Menu> start_, providers_;
    Ref<Sprite> spinner_;
    Ref<localNPCAlarm> maintenance_;
};
