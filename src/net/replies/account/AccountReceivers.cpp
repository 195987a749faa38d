/*
 * Applies the replies about accounts and settings: each handler parses its reply, reads data()
 * after a success and passes the result to a manager or a window. Handlers that are finished leave
 * the queue by removeFromQueue, others pass the reply on to BaseReceiver. Logging out and deleting
 * the account reset the whole queue instead.
 */
#include "net/replies/account/AccountReceivers.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void PolicyReceiver::setResult(const Dictionary* reply)
{
    auto* screens = uiManager();
    screens->openAgreementView(parseResult(reply) ? data() : nullptr);
    removeFromQueue();
    screens->closeLanguageSettingView();
}

void GuestIdReceiver::setResult(const Dictionary* reply)
{
    std::string key = parseResult(reply) ? data()->text("gkey") : std::string();
    // Covers a failed reply and a success without a key alike, so the game never receives an empty
    // guest key.
    if (key.empty()) return reportError(ErrorCode::kNetwork);
    gameManager()->resultGuestId(key);
    removeFromQueue();
}

void AuthUsersReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* current = data()->dictionary("nowIDInfo");
        auto* checked = data()->dictionary("chkIDInfo");
        // The window compares two accounts, so both entries and both ids must be there. Otherwise
        // the error replaces the common handling.
        if (!current || !checked || !current->get<String>("uid") || !checked->get<String>("uid")) {
            return setRequestError(ErrorCode::kNoReply, reply::unexplained(), true);
        }
        uiManager()->showAuthSelectView(current, checked, checkedId_);
    }
    BaseReceiver::setResult(reply);
}

void GCMRegisterReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) dataManager()->setPushTokenRegisterd();
    removeFromQueue();
}

void LanguageReceiver::applySuccess()
{
    // Without a language in the reply nothing is stored, and the game isn't restarted.
    if (!data()->get<String>("language")) return;
    dataManager()->setLanguage(languageOfCode(data()->text("language")));
    gameManager()->reInitGame();  // everything starts again in the new language
}

void ShowCouponReceiver::setResult(const Dictionary* reply)
{
    bool coupons = false;
    std::string message;
    if (parseResult(reply)) {
        auto* options = data()->dictionary("options");
        auto* rejoin = data()->dictionary("rejoin");
        coupons = options && options->boolean("coupon");
        if (rejoin) message = rejoin->text("msg");
    } else {
        message = dataManager()->getLocaleString(Text::kDeleteGame);
    }
    // The window opens after a failure too, then without coupons and with a fixed message. The
    // request leaves the queue even when no window may open.
    if (mayOpenWindow()) uiManager()->showOptionView(coupons, message, "");
    removeFromQueue();
}

void ReviewRewardReceiver::setResult(const Dictionary*)
{
    uiManager()->closeReviewPopup();
    openStorePage();
    removeFromQueue();
}

void LogoutReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return reportError(ErrorCode::kRefused);
    // Queue and running actions are cleared before the game handles the logout, so nothing from
    // the old session runs on into it. A refusal returns earlier and leaves both alone.
    resetQueue();
    auto* game = gameManager();
    game->resetAllActions();
    game->resultLogout();
}

void SignOutReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return reportError(ErrorCode::kRefused);
    resetQueue();
    auto* game = gameManager();
    game->resetAllActions();
    // The window in which the player chooses between two games only deletes the other one.
    if (uiManager()->isOpen(Window::AuthSelect))
        uiManager()->authViewCheck();
    else
        game->resultUnRegister(true);
}
