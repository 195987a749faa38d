#include "ui/parts/Purchase.h"

#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

bool checkFunds(Price price, Call<> leave, int tag)
{
    if (canPay(price)) return true;
    std::string amount = getCurrencyFormat(price.amount);
    if (price.currency == Currency::Cash)
        THAlertView::ask(
            localeText("0426", amount), [leave] { openCashShop(leave); }, tag);
    else
        THAlertView::notify(localeText("0325", amount));
    return false;
}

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
    THAlertView::notify(localeText("0460"));
    if (dataManager()->isMyTown()) uiManager()->setUnionMember(false);  // it may have ended just now
    return false;
}

void confirmPayment(Price price, Call<> pay, int tag)
{
    if (price.currency != Currency::Cash) return pay();
    THAlertView::ask(localeText("0333", getCurrencyFormat(price.amount)), std::move(pay), tag);
}

void openCashShop(const Call<>& leave)
{
    leave();  // first: closing a window resets the modes that the shop sets
    uiManager()->setSelectedShopTabType(ShopTab::kCash);
    uiManager()->setSelectedCashShopTabType(ShopTab::kCash);
    uiManager()->openShop();
}

void spend(Price price) { credit({price.currency, -price.amount}); }

void credit(Price price)
{
    int amount = bounded(price.amount);
    switch (price.currency) {
        case Currency::Gold:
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
