/*
 * Applies the reply about a coupon: it stores the player's counters and the coupon book, opens the
 * coupon list, tells the player what was bought or used and refreshes the HUD. A level gained
 * through an experience coupon is held in level_ and levelUp_ until the player answers the alert,
 * when callbackTHAlertView sets it; for other types it is set at once. A failed reply goes to
 * BaseReceiver and closes the detailed view.
 */
#include "net/CouponListReceiver.h"

#include "data/DataManager.h"
#include "data/MapObj.h"
#include "data/UpdateConfig.h"
#include "data/Util.h"
#include "game/GameManager.h"
#include "net/Reply.h"
#include "shop/ShopView.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"

namespace {

constexpr OBJECT_TYPE kExperienceCoupon = 2008, kTicket = 2003;
constexpr int kBoughtAlert = 8080, kUsedAlert = 8081;
constexpr KAKAOMSG_TYPE kBoughtBanner = 6, kTicketUsed = 7, kCouponUsed = 8;
constexpr int kExperienceTab = 27, kCouponTab = 23;

}  // namespace

void CouponListReceiver::setResult(const Dictionary* reply)
{
    auto* screens = UIManager::shareInstance();
    if (!parseResult(reply)) {
        BaseReceiver::setResult(reply);
        return screens->closeDetailedCouponview();
    }
    if (auto* userInfo = data()->dictionary("userInfo")) applyPlayer(userInfo);
    if (auto* book = data()->array("couponbook")) reply::storeCoupons(book);
    screens->showCouponListView();
    if (bought_) tellBought();
    if (used_) tellUsed();
    reply::refreshHud(true);
    if (auto* limits = data()->array("buycouponlimit"))
        DataManager::shareInstance()->setCouponLimitList(limits);
    // The shop is updated last, when the new counters and limits are already stored.
    if (bought_) {
        tell(screens->getShopView(), &ShopView::updateCashShopView,
             objectType_ == kExperienceCoupon ? kExperienceTab : kCouponTab);
    }
    removeFromQueue();  // an open alert keeps this handler
}

void CouponListReceiver::applyPlayer(const Dictionary* userInfo)
{
    // Both fields must be present, or the level and the sale popup are left alone.
    if (userInfo->get<String>("lv") && userInfo->get<String>("lvup")) {
        level_ = userInfo->integer("lv");
        levelUp_ = userInfo->boolean("lvup");
        if (objectType_ != kExperienceCoupon) GameManager::sharedManager()->setLevel(level_, levelUp_);
        if (UpdateConfig::getBUY_RECOMMEND() && userInfo->has("popup"))
            DataManager::shareInstance()->setLvUpSaleData(userInfo->dictionary("popup"));
    }
    reply::storeCounters(userInfo, {"gold", "cash", "heart", "exp", "coupon"});
    reply::storeMembership(userInfo);
}

// The alert for a bought experience coupon has a tag that callbackTHAlertView ignores, so
// answering it changes no level.
void CouponListReceiver::tellBought()
{
    auto* store = DataManager::shareInstance();
    std::string name = store->getLocaleItemName(objectId_);
    if (objectType_ == kExperienceCoupon)
        reply::alert(format(store->getLocaleString("4122"), name), this, kBoughtAlert);
    else
        UIManager::shareInstance()->showKakaoMessageView(name, kBoughtBanner);
}

void CouponListReceiver::tellUsed()
{
    auto* store = DataManager::shareInstance();
    auto* screens = UIManager::shareInstance();
    // An object that can't be found ends this without a message, since its amount is needed below.
    Ref<MapObj> coupon = store->getObjectInfoByID(objectId_);
    if (!coupon) return;
    if (objectType_ == kExperienceCoupon)
        reply::alert(format(store->getLocaleString("0391"), getCurrencyFormat(coupon->getAmount())), this,
                     kUsedAlert);
    else if (objectType_ == kTicket)
        screens->showKakaoMessageView(format("%d", coupon->getAmount()), kTicketUsed);
    else
        screens->showKakaoMessageView("", kCouponUsed);
}

// Goes on only for the alert of a used coupon, button 0 and an announced level rise. With lv 12
// and lvup true, it closes the house and then sets level 12.
void CouponListReceiver::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (tag != kUsedAlert || button != 0 || !levelUp_) return;
    UIManager::shareInstance()->closeMyHouse(false);
    GameManager::sharedManager()->setLevel(level_, true);
}
