/*
 * Builds the options window and forwards its buttons to the managers or to the phone. init()
 * creates the controls from the saved settings, and the show() with arguments rearranges them
 * before it calls the plain show(), which disables the menu behind and adds the window. Closing
 * runs through doClose, the shrinking animation and removeView, which enables that menu again. The
 * toggles store their setting at once, so closing has nothing to save.
 */
#include "game/windows/OptionView.h"

#include "BuildValues.h"
#include "data/codes/AuthTypes.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/SoundUtil.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kWindowZ = 100;
constexpr Color kGreen{38, 93, 0};
constexpr const char *kOn = "option_101_btnOn_%s_aos.png", *kOff = "option_101_btnOff_%s_aos.png";

// Pairs a login provider with its logout picture. A provider that isn't listed gets the button for
// choosing a social login instead.
constexpr std::pair<int, const char*> kLogoutButtons[] = {{AuthType::kFacebook, "option_btnLogoutFB"},
                                                          {AuthType::kGoogle, "option_btnLogoutGG"},
                                                          {AuthType::kTwitter, "option_btnLogoutTT"},
                                                          {AuthType::kLine, "option_btnLogoutLI"}};

}  // namespace

bool OptionView::init()
{
    // The parent's init has to come first, because the controls below are placed on its panel.
    if (!ModalView::init("option_101_bg@2x.png")) return false;
    auto* data = dataManager();
    place(panel(), {{"option_title@2x.png", {Anchor::kTop, {0, 60}}, Anchor::kTop},
                    {"option_titleBgm@2x.png", fromTop(54, 46)},
                    {"option_titleSound@2x.png", fromTop(264, 46)},
                    {"option_titleAlim_aos.png", fromTop(474, 46)}});
    addLabel(panel(), localeText(Text::kYourId, gameManager()->getPlatformId()), fromTop(83, 203),
             {.size = 18, .width = 400});
    addLabel(panel(), localeText(Text::kVersion, tovakStringCallbackJNIString("get_appversion_name")),
             fromTop(83, 233), {.size = 18, .width = 200});
    addLabel(panel(), localeText(Text::kNewestVersion, data->getNewestGameVersion()), fromTop(83, 263),
             {.size = 18, .width = 200, .color = kGreen});

    // The toggles start in the stored modes, so the window shows the current settings each time it
    // is built.
    addToggle(panel(), this, {kOn, kOff, fromTop(48, 84), &OptionView::bgmOnOff, data->getBGMMode()});
    addToggle(panel(), this, {kOn, kOff, fromTop(258, 84), &OptionView::effOnOff, data->getEffMode()});
    addToggle(panel(), this, {kOn, kOff, fromTop(468, 84), &OptionView::alarmOnOff, data->getAlarmMode()});
    // The buttons kept in members are those that show() may hide or move later. The others need no
    // reference here.
    id_ = addButton(panel(), this, {"option_101_btnID", fromTop(362, 203), &OptionView::onIDCopy});
    policy_ = addButton(panel(), this, {"option_101_btnPolicy", fromTop(462, 203), &OptionView::onPolicy});
    coupon_ = addButton(panel(), this, {"option_101_btnCoupon", fromTop(562, 203), &OptionView::onCoupon});
    contact_ = addButton(panel(), this,
                         {.name = "option_btnContc",
                          .at = fromTop(533, 316),
                          .call = &OptionView::onContact,
                          .sound = kSilent});
    if (UpdateConfig::getFRIENDS_BLOCK())
        addButton(panel(), this, {"option_btnblock", fromTop(48, 316), &OptionView::onBlockManage});
    addAccountButton();
    addButton(panel(), this,
              {.name = "option_btnLang",
               .at = fromTop(48, 388),
               .call = &OptionView::languageSetting,
               .sound = kSilent});
    addCloseButton(panel(), this, fromTop(598, -52), &OptionView::doClose, Anchor::kTopLeft, kWindowZ);
    return true;
}

void OptionView::addAccountButton()
{
    constexpr Spot kPlace = fromTop(284, 316);
    for (auto [provider, picture] : kLogoutButtons) {
        if (provider != dataManager()->getAuthType()) continue;
        // Set only for a listed provider. Otherwise logout_ stays empty, which show() has to allow
        // for.
        logout_ = addButton(panel(), this, {picture, kPlace, &OptionView::logout});
        return;
    }
    addButton(panel(), this, {"option_btnSns_aos", kPlace, &OptionView::snsSelect});
}

void OptionView::show()
{
    // Pairs with setMenuEnable(true) in removeView. A way of closing that skipped removeView would
    // leave the menu disabled.
    uiManager()->setMenuEnable(false);
    grow();
    uiManager()->addUIChild(this, kWindowZ);
}

void OptionView::show(bool couponOn, const std::string& unregisterText, const std::string&)
{
    // Kept for unregister(), which passes it to the game controller. The last argument isn't used.
    unregisterText_ = unregisterText;
    if (!couponOn) {
        for (Node* hidden : {coupon_.get(), contact_.get()}) {
            if (hidden) hidden->setVisible(false);
        }
        // Closes the gap left by the coupon button at x 562: the policy button moves there from
        // 462, and the ID button from 362 to 462. With the contact button gone as well, the logout
        // button moves from 284 to 423.
        for (auto [button, x] :
             {std::pair{id_.get(), 462.f}, {policy_.get(), 562.f}, {logout_.get(), 423.f}}) {
            if (button) button->setPositionX(x);
        }
    }
    show();
}

// The window is removed only by the callback of shrink, so the menu behind stays disabled until
// then.
void OptionView::doClose() { shrink({this, &OptionView::removeView}); }

void OptionView::removeView()
{
    uiManager()->setMenuEnable(true);
    uiManager()->closeOptionView();
}

void OptionView::bgmOnOff(bool on)
{
    dataManager()->setBGMMode(on);
    if (on) return SoundUtil::playBGM("BGM");
    SoundUtil::stopBGM();
    // Clears the game controller's own music flag as well. Switching on returns earlier and
    // doesn't touch that flag.
    gameManager()->setBPlayBGM(false);
}

void OptionView::effOnOff(bool on) { dataManager()->setEffMode(on); }

void OptionView::alarmOnOff(bool on)
{
    // PulseManager reads this mode when the app is paused, and schedules no notifications while it
    // is off.
    dataManager()->setAlaramMode(on);
    tovakCallbackJNISS("gcm_connect", on ? "YES" : "NO");
    if (!on) gameManager()->sendPushToken();
}

void OptionView::onIDCopy()
{
    // Copies the same id that init() shows in the label.
    tovakCallbackJNISS("id_copy", gameManager()->getPlatformId());
    uiManager()->IdCopySuccessAlertView();
}

void OptionView::onPolicy()
{
    tovakCallbackJNISS("open_browser_url", build::kTermsPage);
    doClose();
}

void OptionView::onCoupon()
{
    // Coupons have no page of their own: this opens the same board as the contact button, but also
    // closes the options.
    onContact();
    doClose();
}

void OptionView::onContact() { uiManager()->showPonaBoardView(); }

void OptionView::onBlockManage() { SocialManager::manager()->getBlock(); }

// The argument false means this isn't the first run, so the language window has a close button and
// asks before it changes anything.
void OptionView::languageSetting() { uiManager()->showLanguageSettingView(false); }

void OptionView::logout() { gameManager()->setLogout(); }

void OptionView::snsSelect() { uiManager()->showSnsSelectView(); }

void OptionView::openHelp() { tovakCallbackJNISS("open_webview_url", build::kHelpPage); }

void OptionView::openHelpBesideToolBox()
{
    // Switches the tool box mode on before the help page is opened.
    uiManager()->showToolBoxMode(true);
    openHelp();
}

// Uses the text from the show() with arguments. After the plain show() alone, it is still empty.
void OptionView::unregister() { gameManager()->setUnRegister(unregisterText_); }
