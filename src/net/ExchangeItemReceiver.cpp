/*
 * Stores the player's level, counters and membership after an exchange, and only then refreshes
 * the HUD and the shop, so that both can show the new values. Without userInfo the reply goes to
 * BaseReceiver instead.
 */
#include "net/ExchangeItemReceiver.h"

#include "net/Reply.h"
#include "shop/ShopView.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"

namespace {
constexpr int kExchangeTab = 20;
}

void ExchangeItemReceiver::setResult(const Dictionary* reply)
{
    auto* userInfo = parseResult(reply) ? data()->dictionary("userInfo") : nullptr;
    if (!userInfo) return BaseReceiver::setResult(reply);
    reply::storeLevel(userInfo);
    reply::storeCounters(userInfo, {"gold", "cash", "heart", "exp"});
    reply::storeMembership(userInfo);
    reply::refreshHud(true);
    tell(UIManager::shareInstance()->getShopView(), &ShopView::updateCashShopView, kExchangeTab);
    removeFromQueue();
}
