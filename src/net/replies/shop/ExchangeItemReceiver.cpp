/*
 * Takes the level, counters and membership from the reply before refreshing the HUD and the gold
 * exchange tab, so both show the new values.
 */
#include "net/replies/shop/ExchangeItemReceiver.h"

#include "engine/core/CallIf.h"
#include "net/replies/Reply.h"
#include "shop/main/ShopView.h"
#include "ui/screens/UIManager.h"

void ExchangeItemReceiver::setResult(const Dictionary* reply)
{
    auto* userInfo = parseResult(reply) ? data()->dictionary("userInfo") : nullptr;
    // A failed parse and a reply without userInfo both go to the base handler, and nothing is
    // stored.
    if (!userInfo) return BaseReceiver::setResult(reply);
    reply::storeLevel(userInfo);
    reply::storeCounters(userInfo, {"gold", "cash", "heart", "exp"});
    reply::storeMembership(userInfo);
    reply::refreshHud(true);
    callIf(uiManager()->getShopView(), &ShopView::updateCashShopView, ShopTab::kGoldExchange);
    removeFromQueue();
}
