/*
 * Drives the login phase with one spinner and two menus: a single start button or four provider
 * buttons. initWithPlatformManager builds these and must run before show, since the later methods
 * use the menus without a null check. show stores the reason of the login, which decides the menu
 * that appears and the request that a press sends. A notice hides the buttons, and PlatformNoti
 * brings them back through showLoginBtn when it ends. A press goes through logIn to the platform
 * manager, which is held weakly.
 */
#include "game/windows/PlatformLoginView.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/ErrorCodes.h"
#include "data/codes/LoginReasons.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/windows/PlatformNoti.h"
#include "ui/dialogs/localNPCAlarm.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TitleBackdrop.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

using namespace LoginReason;

// The notice that the login window shows first, for the reason of the login.
std::string messageOf(KD_LOGIN_TYPE type, int withMessage)
{
    constexpr std::pair<KD_LOGIN_TYPE, const char*> kMessages[] = {
        {kOtherDevice, StartText::kOtherDevice},     {kAfterFailedLogin, StartText::kLoginFailed},
        {kAfterError, StartText::kNoConnection},     {kAfterLogout, StartText::kLoggedOut},
        {kAfterUnregister, StartText::kGameDeleted}, {kAfterLimit, StartText::kServerFull},
        {kLogInAgain, StartText::kLogInAgain}};
    // A withMessage of 0 wins over the reason, so even kAfterLogout then gives the text about the
    // connection.
    if (withMessage == 0) return dataManager()->getDefineString(StartText::kNoConnection);
    for (auto& [reason, code] : kMessages) {
        if (reason == type) return dataManager()->getDefineString(code);
    }
    // Other reasons, such as kChooseProvider, have no text, and showNotiMessage skips an empty
    // one.
    return {};
}

// For these reasons show clears the quiet flag, so that a flag set earlier can't hide the notice.
// Other reasons, such as kOtherDevice, leave the flag as it is.
bool showsNoticeAlways(KD_LOGIN_TYPE type)
{
    return type == kAfterFailedLogin || type == kAfterLogout || type == kAfterUnregister ||
           type == kWithoutNotice || type == kAfterLimit || type == kLogInAgain;
}

}  // namespace

// A menu that activates the pressed button when the finger is lifted, even outside the button.
class PlatformLoginMenu : public Menu {
public:
    void ccTouchEnded(Touch* touch) override
    {
        // The strong reference keeps the item alive while its own action runs, even if that action
        // removes the menu.
        if (Ref<MenuItem> item = pressed_.get()) {
            item->unselected();
            item->activate();
        }
        pressed_.reset();
        // The base gets a cancel and not an end, because the item has already been activated here.
        Menu::ccTouchCancelled(touch);
    }
    bool ccTouchBegan(Touch* touch) override
    {
        if (!Menu::ccTouchBegan(touch)) return false;
        // The base has marked the item under the finger as selected; it is remembered here because
        // the finger may leave it before the touch ends.
        for (auto& child : getChildren()) {
            if (auto* item = as<MenuItem>(child); item && item->isSelected()) pressed_ = item;
        }
        return true;
    }

private:
    Weak<MenuItem> pressed_;
};

PlatformLoginView::PlatformLoginView() = default;
PlatformLoginView::~PlatformLoginView() = default;

bool PlatformLoginView::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setKeypadEnabled(true);
    return true;
}

void PlatformLoginView::keyBackClicked() { tovakCallbackJNIString("open_backkey_popup"); }

// Makes the view the only child added to a new scene and switches to it. stretch_ has to be set
// here before a notice can be built with it.
void PlatformLoginView::initWithPlatformManager(PlatformManager* manager)
{
    manager_ = manager;
    auto title = TitleBackdrop::add(this, UINode::getWinsize(), "loadingTitle_imgTitle_aos.png",
                                    dataManager()->getBILoadingImage());
    stretch_ = title.stretch;
    addButtons(stretch_);
    addSpinner(stretch_);

    auto scene = make<Scene>();
    setTag(UITag::kLogin);
    scene->addChild(this);
    auto* screens = uiManager();
    if (screens->hasLoadingScene()) screens->closeLoadingScene();
    Director::shared().replaceScene(scene);
}

void PlatformLoginView::addButtons(Point stretch)
{
    Size screen = UINode::getWinsize();
    float middle = screen.width / 2, y = screen.height * 0.1f;
    // Returns the width on the screen, or 0 when the button can't be made, so that the outer
    // buttons can be placed beside the inner ones.
    auto button = [&](Menu* menu, const char* name, void (PlatformLoginView::*press)(), Point anchor,
                      float x) {
        auto item = makeButton(name, {this, press});
        if (!item) return 0.0f;
        item->setScale(stretch.x);
        place(menu, item, {x, y}, anchor);
        return item->getContentSize().width * stretch.x;
    };
    start_ = make<PlatformLoginMenu>();
    button(start_, "StartHold_btnStart", &PlatformLoginView::onBtnDeviceLogin, Anchor::kMiddle, middle);
    providers_ = make<PlatformLoginMenu>();
    // The inner buttons leave a gap of 6 around the middle, and the outer ones keep the same gap.
    // With a middle of 500 and a left button 200 wide, that button covers 297 to 497 and the next
    // one ends at 500 - 200 - 9 = 291.
    float left = button(providers_, "StartHold_btnKakao", &PlatformLoginView::onBtnFacebookCallback,
                        Anchor::kRight, middle - 3);
    float right = button(providers_, "StartHold_btnGoogle", &PlatformLoginView::onBtnGoogleLogin,
                         Anchor::kLeft, middle + 3);
    button(providers_, "StartHold_btnTwitter", &PlatformLoginView::onBtnTwitterLogin, Anchor::kRight,
           middle - left - 9);
    button(providers_, "StartHold_btnLine", &PlatformLoginView::onBtnLineLogin, Anchor::kLeft,
           middle + right + 9);
    // Both menus start hidden, because the reason of the login isn't known yet.
    for (auto& menu : {start_, providers_}) {
        addChild(menu, 1);
        showMenu(menu, false);
    }
}

void PlatformLoginView::addSpinner(Point stretch)
{
    Size screen = UINode::getWinsize();
    spinner_ = place(this, "Start_wait@2x.png", {screen.width / 2, screen.height * 0.1f}, Anchor::kMiddle, 1);
    if (spinner_) spinner_->setScale(stretch.y);
}

void PlatformLoginView::showMenu(Menu* menu, bool shown)
{
    menu->setEnabled(shown);
    menu->setVisible(shown);
}

void PlatformLoginView::spin(bool on)
{
    if (!spinner_) return;
    // Stops the earlier rotation first; otherwise repeated calls would add rotations that run
    // together.
    spinner_->stopAllActions();
    spinner_->setVisible(on);
    if (on) spinner_->runAction(forever(rotateBy(1.5f, 360)));
}

bool PlatformLoginView::asksForProvider() const { return type_ == kChooseProvider; }

// The order matters: type_ selects the menu for the calls below, and the quiet flag must be
// settled before the notice is built, since PlatformNoti reads and clears it.
void PlatformLoginView::show(KD_LOGIN_TYPE type, int withMessage)
{
    type_ = type;
    withMessage_ = withMessage;
    if (showsNoticeAlways(type)) uiManager()->setQuietLoginNotice(false);
    showNotiMessage(messageOf(type, withMessage));
    if (asksForProvider()) showLoginBtn();
}

// Ends any waiting and sets both menus, so that one is shown and the other hidden. The int has no
// effect.
void PlatformLoginView::showLoginBtn(int)
{
    spin(false);
    showMenu(providers_, asksForProvider());
    showMenu(start_, !asksForProvider());
}

void PlatformLoginView::hideLoginBtn() { showMenu(asksForProvider() ? providers_ : start_, false); }

void PlatformLoginView::showWaiting(bool show)
{
    if (!show) return showLoginBtn();
    spin(true);
    hideLoginBtn();
}

void PlatformLoginView::showNotiMessage(const std::string& text)
{
    // Returns before the buttons are hidden, since without a notice nothing here would show them
    // again.
    if (text.empty()) return;
    hideLoginBtn();
    if (auto notice = make<PlatformNoti>(text, stretch_, this)) addChild(notice, 2);
}

// --- Buttons

void PlatformLoginView::onBtnDeviceLogin()
{
    SoundUtil::playSound("UI_notice_choose");
    logIn(AuthType::kDevice);
}

void PlatformLoginView::onBtnFacebookCallback() { chooseProvider(AuthType::kFacebook); }
void PlatformLoginView::onBtnGoogleLogin() { chooseProvider(AuthType::kGoogle); }
void PlatformLoginView::onBtnTwitterLogin() { chooseProvider(AuthType::kTwitter); }
void PlatformLoginView::onBtnLineLogin() { chooseProvider(AuthType::kLine); }

void PlatformLoginView::chooseProvider(int provider)
{
    // Checked before logIn hides the buttons, so the player can press again once there is a
    // connection. The device login doesn't make this check.
    if (tovakIntCallbackJNIString("get_internet_connection") == Network::kNone) {
        return gameManager()->setRequestError(
            ErrorCode::kLogin, dataManager()->getDefineString(StartText::kNoConnection), false, 0);
    }
    logIn(provider);
}

// The reason is tested before withMessage_. So kAfterError with 0 starts the platform's
// authentication, kAfterLogout with 1 calls login(), and kAfterLogout with 0 asks for the user's
// data directly, with retry on error switched on.
void PlatformLoginView::logIn(int provider)
{
    hideLoginBtn();
    dataManager()->setAuthType(provider);
    Ref<PlatformManager> manager = manager_.get();
    if (!manager) return;
    if (type_ == kAfterFailedLogin || type_ == kAfterError || type_ == kAfterLoginError)
        return manager->platformAuthWithType(kStart, false);
    if (withMessage_ != 0) return manager->login();
    manager->setRetryLoginOnError(true);
    manager->requestUserInfo();
}

// The short delay lets the current callback finish before the request starts.
void PlatformLoginView::setScheduledUserInfo() { scheduleOnce(&PlatformLoginView::getUserInfo, 0.01f); }

void PlatformLoginView::getUserInfo()
{
    if (Ref<PlatformManager> manager = manager_.get()) manager->requestUserInfo();
}

// --- Maintenance

void PlatformLoginView::showMaintenanceError(const std::string& text)
{
    // One banner at a time: while it is open, further texts are dropped.
    if (maintenance_) return;
    maintenance_ = make<localNPCAlarm>();
    if (!maintenance_) return;
    maintenance_->showNPC(text, this, localNPCAlarm::kQuestion);
    maintenance_->showView();
    maintenance_->eyeAnimationStart();
    maintenance_->mouthAnimationStart();
    maintenance_->setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    addChild(maintenance_, 100000, UITag::kNpc);
}

void PlatformLoginView::npcBtnSelected(bool ok)
{
    // The member is cleared so that a later maintenance error can open a new banner. The local
    // reference keeps this one alive until it has been removed.
    if (Ref<localNPCAlarm> banner = std::exchange(maintenance_, nullptr)) banner->removeFromParent();
    if (!ok) return;
    showWaiting(true);
    setScheduledUserInfo();  // the maintenance may be over
}
