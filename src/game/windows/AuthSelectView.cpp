/*
 * Shows two saved games side by side and carries out the player's choice between them. keepDevice
 * and keepSocial record the choice in keepsDevice_, a ChoiceCard asks for confirmation, and
 * doAuthButton acts on it. Keeping the device's game may first need a server request that deletes
 * the account's game; unRegisterAfterProcess then completes the switch. In the other cases
 * switchLogin runs at once.
 */
#include "game/windows/AuthSelectView.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "game/windows/ChoiceCard.h"
#include "ui/kit/TitleBackdrop.h"
#include "ui/kit/UINode.h"
#include "ui/parts/Avatar.h"

namespace {

constexpr Color kNameInk{49, 37, 41};

}  // namespace

// The x positions of a game's picture and texts, from the panel's left edge.
struct AuthSelectView::Columns {
    float picture, gold, cash, name, levelIcon, level;
};

bool AuthSelectView::init(Dictionary* deviceGame, Dictionary* socialGame, const std::string& id)
{
    if (!ModalView::init("selData_bg@2x.png")) return false;
    setAnchorPoint({0, 0});
    // Cancels the UI's content scale: a factor of 2 gives a scale of 0.5.
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    deviceGame_ = deviceGame;
    socialGame_ = socialGame;
    id_ = id;
    // Without the game's name: the panel would cover all but its edge.
    TitleBackdrop::add(this, UINode::getRealWinsize(), "loadingTitle_imgTitle_aos.png", {}, -1);
    addLabel(panel(), localeText(Text::kChooseGame), fromTop(38, 82),
             {.size = 22, .width = 636, .height = 24});
    // The account's game fills the left half and the device's the right. The buttons below must
    // keep the same sides: keepSocial at x 68, keepDevice at x 396.
    addGame(socialGame, {64, 104, 262, 208, 206, 250});
    addGame(deviceGame, {396, 432, 590, 540, 540, 585});
    menu_ = addButtons(
        panel(), this,
        {
            {"selData_btnDV", {396, 20}, &AuthSelectView::keepDevice, Anchor::kBottomLeft},
            {"selData_btnFB", {68, 20}, &AuthSelectView::keepSocial, Anchor::kBottomLeft},
            {"C_btnClose", fromTopRight(20, 55), &AuthSelectView::doPlatformAuthClose, Anchor::kMiddle},
        });
    return true;
}

void AuthSelectView::addGame(const Dictionary* game, const Columns& at)
{
    auto avatar = make<Avatar>("social_thumb_none@2x.png");
    // The picture is loaded only if the avatar was placed.
    if (place(panel(), avatar, fromTop(at.picture, 130))) avatar->load(game->text("pic"));
    place(panel(), "selData_thumbUp@2x.png", fromTop(at.picture, 130));
    addLabel(panel(), getCurrencyFormat(game->integer("gold")), fromTop(at.gold, 278),
             {.size = 22, .width = 140});
    addLabel(panel(), getCurrencyFormat(game->integer("cash")), fromTop(at.cash, 278),
             {.size = 22, .width = 84});
    addLabel(panel(), game->text("nick"), fromTop(at.name, 180),
             {.size = 30, .width = 150, .color = kNameInk, .height = 74});
    place(panel(), "C_StatusIcon_Lv@2x.png", fromTop(at.levelIcon, 140));
    addLabel(panel(), game->text("lv"), fromTop(at.level, 142), {.size = 30, .color = kNameInk});
}

void AuthSelectView::show()
{
    SoundUtil::playSound("UI_notice_choose");
    grow();
}

void AuthSelectView::setMenusEnabled(bool on) { menu_->setEnabled(on); }

void AuthSelectView::keepDevice()
{
    // Must be set before the question, since doAuthButton reads it after the confirmation and the
    // card doesn't carry the choice.
    keepsDevice_ = true;
    ask(localeText(Text::kKeepGameOfDevice));
}

void AuthSelectView::keepSocial()
{
    keepsDevice_ = false;
    ask(localeText(Text::kKeepGameOf, socialGame_->text("nick")));
}

void AuthSelectView::ask(const std::string& question)
{
    // Blocks the window's buttons while the card is open. A refusal enables them again through
    // enableMenus; after a confirmation doAuthButton decides.
    setMenusEnabled(false);
    ChoiceCard::ask(this, question, Util::getDefaultFontName(), {this, &AuthSelectView::doAuthButton},
                    {this, &AuthSelectView::enableMenus});
}

void AuthSelectView::doAuthButton()
{
    bool sameAccount = socialGame_->text("idpid") == dataManager()->getIdpId();
    // If the account's idpid equals the current one and the device's game is kept, the account's
    // game has to go first. Keeping the social game needs no deletion, whatever the ids are.
    if (keepsDevice_ && sameAccount) {
        // The account's old game must be deleted first. The reply calls unRegisterAfterProcess.
        userState()->setIdpUnRegister(id_, socialGame_->text("uid"));
        enableMenus();  // so that the player can try again if the server refuses
        return;
    }
    switchLogin();
}

void AuthSelectView::unRegisterAfterProcess()
{
    setMenusEnabled(false);
    // The menus were enabled while the server worked, so the player may have picked the social
    // game since. The switch is made only if the device is still the choice.
    if (keepsDevice_) switchLogin();
}

void AuthSelectView::switchLogin()
{
    platformManager()->setRestartLogin(false);
    platformManager()->stateChangeAuth(keepsDevice_);
}

void AuthSelectView::doPlatformAuthClose()
{
    // Nothing here enables the menus again, as the device login is loaded anew.
    setMenusEnabled(false);
    platformManager()->setRestartLogin(false);
    platformManager()->reloadDeviceLogin();
}
