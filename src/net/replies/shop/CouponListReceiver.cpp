/*
 * Applies the reply to buying, using or discarding a coupon. setResult stores the player's values
 * and the coupon book first, then shows the message for the action and refreshes the displays.
 * When an otCoupon raises the level, the new level is kept in this object and applied only after
 * the player has confirmed the alert, in callbackTHAlertView.
 */
#include "net/replies/shop/CouponListReceiver.h"

#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "shop/main/ShopView.h"
#include "ui/screens/UIManager.h"

namespace {

// Both alerts report to the same callback, which tells them apart by these tags.
constexpr int kBoughtAlert = 8080, kUsedAlert = 8081;

}  // namespace

void CouponListReceiver::setResult(const Dictionary* reply)
{
    auto* screens = uiManager();
    if (!parseResult(reply)) {
        screens->showCouponListView();  // the coupon's card waits until the list is refreshed
        BaseReceiver::setResult(reply);
        return screens->closeDetailedCouponview();
    }
    // Comes before the messages and the refresh below, which rely on the stored values and on
    // levelUp_.
    if (auto* userInfo = data()->dictionary("userInfo")) applyPlayer(userInfo);
    if (auto* book = data()->array("couponbook")) reply::storeCoupons(book);
    screens->showCouponListView();
    // The two flags are independent and come from the setters, so they have to be set before the
    // reply arrives. With neither set, no message is shown.
    if (bought_) showBought();
    if (used_) showUsed();
    // Follows applyPlayer, so the display is refreshed with the counters already stored.
    reply::refreshPurseAndExperience();
    if (auto* limits = data()->array("buycouponlimit")) dataManager()->setCouponLimitList(limits);
    if (bought_) {
        callIf(screens->getShopView(), &ShopView::updateCashShopView,
               objectType_ == otCoupon ? ShopTab::kCoupons : ShopTab::kTickets);
    }
    removeFromQueue();  // an open alert still keeps this handler alive
}

void CouponListReceiver::applyPlayer(Dictionary* userInfo)
{
    if (userInfo->get<String>("lv") && userInfo->get<String>("lvup")) {
        // Both values are kept before "lv" may be removed below, because the alert's callback
        // needs them later.
        level_ = userInfo->integer("lv");
        levelUp_ = userInfo->boolean("lvup");
        if (objectType_ != otCoupon)
            gameManager()->setLevel(level_, levelUp_);
        else
            userInfo->remove("lv");  // the new level is shown after the coupon's alert
        // Runs after the removal, so for an otCoupon it no longer finds "lv" in userInfo.
        reply::storeLevelUpSale(userInfo);
    }
    reply::storeCounters(userInfo, {"gold", "cash", "heart", "exp", "coupon"});
    reply::storeMembership(userInfo);
}

void CouponListReceiver::showBought()
{
    auto* store = dataManager();
    std::string name = store->getLocaleItemName(objectId_);
    // Buying an otCoupon raises an alert that the callback takes no action on; other types get a
    // banner with the item's name.
    if (objectType_ == otCoupon)
        reply::alert(formatText(store->getLocaleString(Text::kReceivedNamed), name), this, kBoughtAlert);
    else
        uiManager()->showKakaoMessageView(name, Banner::kCouponBought);
}

void CouponListReceiver::showUsed()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    Ref<MapObj> coupon = store->getObjectInfoByID(objectId_);
    if (!coupon) return;
    // An otCoupon needs an alert rather than a banner, because its confirmation triggers the
    // delayed level. An otCashCoupon shows its plain amount, so 50 appears as "50".
    if (objectType_ == otCoupon)
        reply::alert(formatText(store->getLocaleString(Text::kCouponGaveExperience),
                                getCurrencyFormat(coupon->getAmount())),
                     this, kUsedAlert);
    else if (objectType_ == otCashCoupon)
        screens->showKakaoMessageView(formatText("%d", coupon->getAmount()), Banner::kFarmStaysGained);
    else
        screens->showKakaoMessageView("", Banner::kCouponUsed);
}

void CouponListReceiver::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    // Only OK on the alert for a used coupon, together with a level-up, goes further; otherwise
    // there is no delayed level to apply.
    if (tag != kUsedAlert || button != AlertButton::kOk || !levelUp_) return;
    // The house is closed before the new level is set, so it is no longer open when the level-up
    // is handled.
    uiManager()->closeMyHouse(false);
    gameManager()->setLevel(level_, true);
}
