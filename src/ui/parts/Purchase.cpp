/*
 * Holds the checks that come before a purchase and the changes of the balance that go with it. A
 * check returns true silently, or shows a message and returns false, so a caller can stop at the
 * first one that fails. confirmPayment() then runs the payment, at once or after a question.
 * spend() and credit() meet in one switch, which changes the stored balance and then updates the
 * user state for the same currency.
 */
#include "ui/parts/Purchase.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

bool checkFunds(Price price, Call<> leave, int tag)
{
    if (canPay(price)) return true;
    // Holds its own copy of `leave`, because the player may answer after this function has
    // returned.
    auto goShopping = [leave] { openCashShop(leave); };
    if (price.currency == Currency::Cash)
        THAlertView::ask(localeText(Text::kNotEnoughCash, getCurrencyFormat(price.amount)), goShopping, tag);
    else
        explainShortage(price);
    return false;
}

void explainShortage(Price price, int tag)
{
    THAlertView::notify(localeText(Text::kNotEnoughFor, amountText(price)), nullptr, tag);
}

bool checkGold(int64_t price, int tag)
{
    if (canPay({Currency::Gold, price})) return true;
    THAlertView::notify(localeText(Text::kNotEnoughGold), nullptr, tag);
    return false;
}

bool checkRoomForGold(int64_t gain)
{
    // The sum is formed in 64 bits, so a large gain can't overflow an int. Reaching kMostGold
    // exactly is still allowed.
    if (balanceOf(Currency::Gold) + gain <= kMostGold) return true;
    THAlertView::notify(localeText(Text::kGoldLimit, getCurrencyFormat(kMostGold)));
    return false;
}

// Towns count from 0 and are owned without gaps: with 2 towns, the indexes 0 and 1 are owned and 2
// is not.
bool ownsTown(int townIndex) { return townIndex < dataManager()->getMyTownCount(); }

bool checkTown(int townIndex)
{
    if (ownsTown(townIndex)) return true;
    THAlertView::notify(Util::getMultitownAlertMessage(townIndex));
    return false;
}

bool checkUnion()
{
    if (dataManager()->unionMember()) return true;
    THAlertView::notify(localeText(Text::kMembersOnly));
    // The membership may have just expired.
    if (dataManager()->isMyTown()) uiManager()->setUnionMember(false);
    return false;
}

bool checkAccount()
{
    if (!gameManager()->isGuestUser()) return true;
    THAlertView::notify(dataManager()->getDefineString(StartText::kNeedsAccount));
    return false;
}

void explainLock(int townIndex)
{
    // If the town is missing, checkTown() has already shown its message, so a second one would be
    // too much.
    if (checkTown(townIndex)) THAlertView::notify(localeText(Text::kRequirementsNotMet));
}

std::string cashQuestion(int64_t cash) { return localeText(Text::kSpendCash, getCurrencyFormat(cash)); }

void confirmPayment(Price price, Call<> pay, int tag)
{
    // For gold and hearts the payment has run by the time this returns; for cash it waits for the
    // answer.
    if (price.currency != Currency::Cash) return pay();
    THAlertView::ask(cashQuestion(price.amount), std::move(pay), tag);
}

void openCashShop(const Call<>& leave)
{
    leave();  // before the shop opens, because closing a window resets the modes that the shop sets
    openShopTab(ShopTab::kCash, ShopTab::kCash);
}

void buyInStore(const MapObj* pack, const std::string& friendId, const std::string& friendName)
{
    purchaseManager()->begin(pack->getProduct_id(), friendId, friendName);
}

// Paying 80 gold is a credit of -80 gold.
void spend(Price price) { credit({price.currency, -price.amount}); }

void credit(Price price)
{
    int amount = bounded(price.amount);
    switch (price.currency) {
        case Currency::Gold:
            // The update gets no amount, so the balance has to change before it.
            dataManager()->plusUserGold(amount);
            return userState()->updateUserGold();
        case Currency::Cash:
            dataManager()->plusUserCash(amount);
            return userState()->updateUserCash();
        case Currency::Hearts:
            dataManager()->plusUserHeart(amount);
            return userState()->updateUserHeart();
    }
}
