/*
 * Fills a coupon's card with its picture, name, worth and validity, and handles its use button.
 * setIteminfo must store the coupon first, because the other methods read item_. A press runs
 * requestcouponUse, which may refuse or ask; use then opens the detail window for a picture coupon
 * or sends the request for another kind.
 */
#include "house/coupons/CouponItem.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

namespace {

std::string dateText(int64_t seconds)
{
    Clock::Calendar date = Clock::calendar(seconds);
    return formatText("%d.%d.%d", date.year, date.month, date.day);
}

}  // namespace

bool CouponItem::setIteminfo(MapObj* coupon)
{
    item_ = coupon;
    setBackground(CheckExpired() ? "clover_item_bg_notEnogh@2x.png" : CardBack::kDefault, {10, 43});
    auto* art = place(background_, formatText("%d@2x.png", coupon->getRes_id()), {Anchor::kTop, {0, -130}},
                      Anchor::kMiddle);
    fitInto(art, {160, 160});
    initName(coupon->getObjID());
    makeCouponCNT();
    makeDueDate();
    addButton(background_, this, {"coupon_btnUse", fromTop(14, 302), &CouponItem::requestcouponUse});
    return true;
}

// Coupons store their start and end as seconds.
bool CouponItem::CheckExpired() const
{
    // Only picture coupons expire, and only with both times set. With an end of 1000 the coupon is
    // still valid at second 1000 and expired at 1001.
    return item_->getObjType() == otPictureCoupon && item_->getStartTime() > 0 &&
           item_->getExpireTime() > 0 && item_->getExpireTime() < serverSeconds();
}

void CouponItem::makeCouponCNT()
{
    OBJECT_TYPE kind = item_->getObjType();
    // The amount means experience for one kind and farm stays for the other; the remaining kinds
    // get no label.
    if (kind != otCashCoupon && kind != otCoupon) return;
    std::string worth = kind == otCoupon
                            ? localeText(Text::kCouponExperience, getCurrencyFormat(item_->getAmount()))
                            : localeText(Text::kCouponFarmStays, item_->getAmount());
    addOutlinedLabel(background_, worth, fromTop(20, 204), {.color = Ink::kPaleGreen, .edge = Ink::kGreen});
}

void CouponItem::makeDueDate()
{
    std::string period = localeText(Text::kCouponNoExpiry);
    if (item_->getObjType() == otPictureCoupon)
        period = CheckExpired() ? localeText(Text::kCouponExpired)
                                : dateText(item_->getStartTime()) + "~" + dateText(item_->getExpireTime());
    addLabel(background_, localeText(Text::kCouponValid), {Anchor::kTop, {0, -246}}, {.size = 22},
             Anchor::kTop);
    addLabel(background_, period, {Anchor::kTop, {0, -270}},
             {.color = CheckExpired() ? Ink::kShort : Ink::kGreen}, Anchor::kTop);
}

void CouponItem::requestcouponUse()
{
    OBJECT_TYPE kind = item_->getObjType();
    if (busy_ || uiManager()->IsIncludeChild(UITag::kCoupon)) return;
    // A member is turned away here, before any request could spend the coupon.
    if (kind == otUnionCoupon && dataManager()->unionMember())
        return uiManager()->showNPC(Npc::kGuide, localeText(Text::kAlreadyMember), NpcButton::kOk, nullptr);
    THAlertView::ask(localeText(kind == otCoupon ? Text::kUseCouponNow : Text::kUseCoupon,
                                dataManager()->getLocaleItemName(item_->getObjID())),
                     {this, &CouponItem::use});
}

void CouponItem::use()
{
    // Returns before busy_ is set, so the button of a picture coupon can open its window again
    // later.
    if (item_->getObjType() == otPictureCoupon) return uiManager()->openDetailedCouponview(item_);
    // Set before the request goes out, so that requestcouponUse ignores further presses and the
    // coupon is not sent twice.
    busy_ = true;
    userState()->requestSetCouponList(item_->getObjID(), item_->getUid(), item_->getObjType());
}
