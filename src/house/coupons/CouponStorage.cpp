/*
 * Builds the coupon page, with the stored coupons of one tab shown as cards or an empty note in
 * their place. The chosen tab is kept in the UI manager, not in this node: selectSubTab writes it
 * and setData reads it back, so a later reload through setData stays on the same tab.
 */
#include "house/coupons/CouponStorage.h"

#include "data/codes/ActionCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "house/home/MyHouseView.h"
#include "net/requests/Act.h"
#include "ui/lists/kdsAsyncScrollController.h"
#include "ui/parts/EmptyList.h"
#include "ui/screens/UIManager.h"

namespace {

Ref<Array> couponsOn(MYHOUSE_COUPON_SUBTAB_TYPE tab)
{
    auto coupons = make<Array>();
    for (auto& coupon : all<MapObj>(dataManager()->getCouponDataList())) {
        if (couponTabOf(coupon->getObjType()) == tab) coupons->add(coupon);
    }
    return coupons;
}

// The player's last tab, unless it is empty and another one isn't.
MYHOUSE_COUPON_SUBTAB_TYPE tabToOpen()
{
    const MYHOUSE_COUPON_SUBTAB_TYPE last = uiManager()->getSelectedCouponSubTabType();
    // The last tab comes first, so it wins whenever it holds a coupon. If the last tab is kUnion
    // and is empty, and only kExperience has coupons, the loop passes kUnion and kFarmStay and
    // returns kExperience.
    for (auto tab : {last, CouponTab::kFarmStay, CouponTab::kExperience, CouponTab::kUnion}) {
        if (!couponsOn(tab)->empty()) return tab;
    }
    return last;
}

}  // namespace

bool CouponStorage::init()
{
    const MYHOUSE_COUPON_SUBTAB_TYPE tab = tabToOpen();
    addTabs(this, this,
            {houseSubTab("coupon_SubMenu_Tab_01", 0, CouponTab::kFarmStay),
             houseSubTab("coupon_SubMenu_Tab_02", 230, CouponTab::kExperience),
             houseSubTab("coupon_SubMenu_Tab_03", 438, CouponTab::kUnion)},
            &CouponStorage::selectSubTab, tab)
        ->setCallsAgain(true);
    // Fills the page for the first time. It also stores the tab, which differs from the remembered
    // one when that one was empty.
    selectSubTab(tab);
    return true;
}

void CouponStorage::selectSubTab(int tab)
{
    if (tab == CouponTab::kExperience) QuestProgress::report(acOpenCoupons);
    uiManager()->setSelectedCouponSubTabType(tab);
    setData();
}

void CouponStorage::setData()
{
    MYHOUSE_COUPON_SUBTAB_TYPE tab = uiManager()->getSelectedCouponSubTabType();
    Ref<Array> coupons = couponsOn(tab);
    Node* page = replacePage(this, page_, 0);
    if (!coupons->empty()) {
        addHouseCards(page, coupons, kCouponCell);
        return;
    }
    addEmptyNote(page, tab == CouponTab::kUnion ? "coupon_lableDef_union@2x.png" : "coupon_lableDef@2x.png",
                 localeText(Text::kNoCoupons), {Anchor::kBottom, {0, 230}});
}
