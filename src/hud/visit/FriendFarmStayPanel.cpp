/*
 * Shows a button with the counts of farm stays and coupons, and a tooltip that tells whether a
 * stay is possible. setBadge also keeps its count in stays_, which the tooltip reads when it is
 * filled, so a count that arrives while the tooltip is open changes just the badge. tooltip_ holds
 * the open tooltip, and onSelected uses it to choose between opening and closing. The tooltip's
 * two buttons leave the town.
 */
#include "hud/visit/FriendFarmStayPanel.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Pictures.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/visit/Visit.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace {

bool ownsStayCoupon()
{
    Array* coupons = dataManager()->getCouponDataList();
    // A null list counts as no coupons, and entries that aren't a MapObj are passed over.
    return coupons && std::ranges::any_of(coupons->snapshot(), [](auto& entry) {
               auto* coupon = as<MapObj>(entry);
               return coupon && coupon->getObjType() == otCashCoupon;
           });
}

}  // namespace

FriendFarmStayPanel::FriendFarmStayPanel()
{
    button_ = add(this,
                  {.name = "gnvFriend_btnStay",
                   .at = fromTopRight(kBeforeEdge, 22),
                   .call = &FriendFarmStayPanel::onSelected,
                   .sound = kSilent},
                  When::Idle);
    setBadge(0);
}

void FriendFarmStayPanel::setBadge(int stays)
{
    stays_ = stays;
    discard(stayBadge_);
    stayBadge_ =
        place(button_, stays != 0 ? "gnv_lableStay_Count@2x.png" : "gnv_lableStay_Count_disable@2x.png",
              {-16, 94}, Anchor::kTopLeft, 2);
    // A single digit stands further right to look centred: 7 gets an offset of 11, while 12 gets
    // 4.
    addLabel(stayBadge_.get(), std::to_string(stays), fromMiddle(stays < 10 ? 11 : 4, 2),
             {.size = 22, .width = 32, .color = kWhite, .height = 30}, Anchor::kMiddle, 2);
}

void FriendFarmStayPanel::setCouponBadge(int coupons)
{
    discard(couponBadge_);
    // Without coupons this badge goes away, whereas the badge for stays remains and shows 0 on its
    // disabled picture.
    if (coupons == 0) return;
    couponBadge_ = place(button_, "gnv_lableStay_CountCoupon@2x.png", fromTop(-4, -6), Anchor::kTopLeft, 1);
    // The offset grows with the number of digits: 5 coupons give 8, 42 give 9, 250 give 11, and
    // 1500, which is past the limit of 999, gives 13.
    float right = coupons > 999 ? 13 : coupons > 99 ? 11 : coupons > 9 ? 9 : 8;
    addOutlinedLabel(couponBadge_.get(), countUpTo(coupons, 999), fromMiddle(right, 1),
                     {.size = 22, .width = 60, .align = Align::Centre, .edge = {164, 33, 33}},
                     Anchor::kMiddle, 2);
}

void FriendFarmStayPanel::hideMenu()
{
    // Removed first, so that no tooltip stays open for a hidden menu.
    tooltip_.remove();
    FriendSidePanel::hideMenu();
}

void FriendFarmStayPanel::onSelected()
{
    tooltip_.clearForDoubleClick();
    if (tooltip_.isOpen()) {
        doCloseInfoView();
        return;
    }
    // The button itself is made silent, so the click is played here, just when the tooltip opens.
    click();
    // Starts 47 beyond the right edge of the screen and slides 28 to the left. On a screen 1000
    // wide, its right side moves from 1047 to 1019. doCloseInfoView passes the opposite distance.
    Node* tooltip = place(getMenu(), "gnvFriend_tooltipStay@2x.png",
                          {screen().width + 47, screen().height - 22}, Anchor::kTopRight, 1000);
    if (!tooltip) return;
    tooltip_.hold(tooltip);
    fillFarmStayPanelInfoView(tooltip);
    tooltip->runAction(moveBy(0.1f, {-28, 0}));
}

void FriendFarmStayPanel::fillFarmStayPanelInfoView(Node* tooltip)
{
    // The first hint stands at 75 and the next one 118 lower, at 193.
    for (float y = 75; const char* hint : Text::kStayHints) {
        addLabel(tooltip, localeText(hint), fromTop(118, y), {.size = 22, .width = 200, .height = 88},
                 Anchor::kLeft);
        y += 118;
    }
    addLabel(tooltip, localeText(Text::kStaysLeftToday, stays_), fromTop(38, 380),
             {.size = 22, .width = 290, .height = 54});

    // A stay needs both room in the town and a stay left for the player. With room for 2 and
    // stays_ at 0, the text says that none are left today. Without room, it says that stays are
    // impossible, even if the player has some left.
    bool townHasRoom = dataManager()->getFriendFarmStayCount() > 0, mayStay = townHasRoom && stays_ != 0;
    addOutlinedLabel(tooltip,
                     localeText(mayStay       ? Text::kStayPossible
                                : townHasRoom ? Text::kNoStaysLeftToday
                                              : Text::kStaysImpossible),
                     fromTop(32, 435),
                     {.size = 22,
                      .width = 250,
                      .align = Align::Centre,
                      .color = mayStay ? Ink::kPaleGreen : Ink::kCream,
                      .edge = mayStay ? Ink::kGreen : Ink::kShort,
                      .height = 24});
    addButtons(tooltip, this,
               {{"gnvFriend_tooltipStay_btnCoupAdd",
                 {18, 24},
                 &FriendFarmStayPanel::ShowCouponAdd,
                 Anchor::kBottomLeft},
                {.name = "gnvFriend_tooltipStay_btnCoupShop",
                 .at = {186, 24},
                 .call = &FriendFarmStayPanel::ShowCouponShop,
                 .anchor = Anchor::kBottomLeft,
                 .sound = kSilent}});
}

// ShowCouponShop and ShowCouponAdd both lead home. Their windows open when the player's own town has loaded.
void FriendFarmStayPanel::ShowCouponShop()
{
    // Set before goHome, so that the choice is in place when the home town loads.
    uiManager()->setIsBuyCoupon(true);
    uiManager()->setSelectedCashShopTabType(ShopTab::kTickets);
    goHome();
}

void FriendFarmStayPanel::ShowCouponAdd()
{
    // Without a coupon the player stays in this town, and no choice is left behind for the next
    // time home.
    if (!ownsStayCoupon()) return THAlertView::notify(localeText(Text::kNoStayTicket));
    uiManager()->setIsAddCoupon(true);
    uiManager()->setSelectedCouponSubTabType(CouponTab::kFarmStay);
    goHome();
}
