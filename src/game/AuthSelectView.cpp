/*
 * Lets the player choose between the game of this device and the game of a social account. The
 * init method shows both side by side; keepDevice and keepSocial record the choice in keepsDevice_
 * and ask for confirmation, and doAuthButton then acts on it. As a rule that leads straight to
 * switchLogin, but when the old game of the same account must be removed first, the login waits
 * for unRegisterAfterProcess.
 */
#include "game/AuthSelectView.h"

#include "data/DataManager.h"
#include "data/SoundUtil.h"
#include "game/ChoiceCard.h"
#include "game/GameManager.h"
#include "game/PlatformManager.h"
#include "game/UserStateManager.h"
#include "ui/Avatar.h"
#include "ui/TitleBackdrop.h"
#include "ui/UINode.h"

namespace {

constexpr Color kNameInk{49, 37, 41};

PlatformManager* platform() { return GameManager::sharedManager()->getPlatformManager(); }

}  // namespace

// Where the parts of a game begin, from the panel's left edge.
struct AuthSelectView::Columns {
    float picture, gold, cash, name, levelIcon, level;
};

bool AuthSelectView::init(Dictionary* deviceGame, Dictionary* socialGame, const std::string& id)
{
    if (!ModalView::init("selData_bg@2x.png")) return false;
    setAnchorPoint({0, 0});
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    deviceGame_ = deviceGame;
    socialGame_ = socialGame;
    id_ = id;
    TitleBackdrop::add(this, UINode::getRealWinsize(), "loadingTitle_imgTitle_aos.png",
                       DataManager::shareInstance()->getBILoadingImage(), -1);
    write(panel(), localeText("0502"), fromTop(38, 82), {.size = 22, .width = 636, .height = 24});
    // The social game stands on the left and the device's game on the right. The x positions match
    // the buttons below, at 68 and 396, so moving one means moving the other.
    addGame(socialGame, {64, 104, 262, 208, 206, 250});
    addGame(deviceGame, {396, 432, 590, 540, 540, 585});
    // Kept so that setMenusEnabled can switch all three buttons together.
    menu_ =
        addButtons(panel(), this,
                   {
                       {"selData_btnDV", {396, 20}, &AuthSelectView::keepDevice, kNoTag, Anchor::kBottomLeft},
                       {"selData_btnFB", {68, 20}, &AuthSelectView::keepSocial, kNoTag, Anchor::kBottomLeft},
                       {"C_btnClose", fromTopRight(20, 55), &AuthSelectView::doPlatformAuthClose, kNoTag,
                        Anchor::kMiddle},
                   });
    return true;
}

void AuthSelectView::addGame(const Dictionary* game, const Columns& at)
{
    auto avatar = make<Avatar>("social_thumb_none@2x.png");
    // The picture is loaded only if the avatar could be placed on the panel.
    if (place(panel(), avatar, fromTop(at.picture, 130))) avatar->load(game->text("pic"));
    place(panel(), "selData_thumbUp@2x.png", fromTop(at.picture, 130));
    write(panel(), getCurrencyFormat(game->integer("gold")), fromTop(at.gold, 278),
          {.size = 22, .width = 140});
    write(panel(), getCurrencyFormat(game->integer("cash")), fromTop(at.cash, 278),
          {.size = 22, .width = 84});
    write(panel(), game->text("nick"), fromTop(at.name, 180),
          {.size = 30, .width = 150, .color = kNameInk, .height = 74});
    place(panel(), "C_StatusIcon_Lv@2x.png", fromTop(at.levelIcon, 140));
    write(panel(), game->text("lv"), fromTop(at.level, 142), {.size = 30, .color = kNameInk});
}

void AuthSelectView::show()
{
    SoundUtil::playSound("UI_notice_choose");
    grow();
}

void AuthSelectView::setMenusEnabled(bool on) { menu_->setEnabled(on); }

void AuthSelectView::keepDevice()
{
    // Set before the question, because doAuthButton learns from it which game was meant.
    keepsDevice_ = true;
    ask(localeText("0500"));
}

void AuthSelectView::keepSocial()
{
    keepsDevice_ = false;
    ask(localeText("0501", socialGame_->text("nick")));
}

void AuthSelectView::ask(const std::string& question)
{
    // The buttons stay off while the card is open, so no second question can change keepsDevice_
    // underneath it. The card's second callback turns them on again.
    setMenusEnabled(false);
    ChoiceCard::ask(this, question, Util::getDefaultFontName(), {this, &AuthSelectView::doAuthButton},
                    {this, &AuthSelectView::enableMenus});
}

void AuthSelectView::doAuthButton()
{
    // Only one of the four combinations needs a removal: keeping the device's game while the
    // social game belongs to the account now in use. The others switch at once.
    bool sameAccount = socialGame_->text("idpid") == DataManager::shareInstance()->getIdpId();
    if (keepsDevice_ && sameAccount) {
        // The account's old game has to go first; unRegisterAfterProcess follows.
        GameManager::sharedManager()->getUserStateManager()->setIdpUnRegister(id_, socialGame_->text("uid"));
        enableMenus();  // should the server refuse
        return;
    }
    switchLogin();
}

void AuthSelectView::unRegisterAfterProcess()
{
    // Turns the buttons off again, since doAuthButton left them on while it waited. If the player
    // has meanwhile picked the social game, no login is started from here.
    setMenusEnabled(false);
    if (keepsDevice_) switchLogin();
}

void AuthSelectView::switchLogin()
{
    // The restart flag is cleared before the change of login begins; stateChangeAuth gets true for
    // the device's game.
    platform()->setRestartLogin(false);
    platform()->stateChangeAuth(keepsDevice_);
}

void AuthSelectView::doPlatformAuthClose()
{
    // Closing makes no choice: the device login is loaded again, whatever keepsDevice_ holds.
    setMenusEnabled(false);
    platform()->setRestartLogin(false);
    platform()->reloadDeviceLogin();
}
