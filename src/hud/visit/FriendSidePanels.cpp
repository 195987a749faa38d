#include "hud/visit/FriendSidePanels.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/Languages.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/SocialCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/visit/Visit.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kBeforeEdge = 11;

bool ownsStayCoupon()
{
    Array* coupons = dataManager()->getCouponDataList();
    return coupons && std::ranges::any_of(coupons->snapshot(), [](auto& entry) {
               auto* coupon = as<MapObj>(entry);
               return coupon && coupon->getObjType() == otCashCoupon;
           });
}

}  // namespace

FriendSidePanel::FriendSidePanel()
{
    buttons()->setPositionX(40);
    getMenu()->reorderChild(buttons(), 0);
    getMenu()->setVisible(!inNeighbourTown());
}

// ---------------------------------------------------------------- Farm stays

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
    if (stayBadge_) stayBadge_->removeFromParent();
    stayBadge_ =
        place(button_, stays != 0 ? "gnv_lableStay_Count@2x.png" : "gnv_lableStay_Count_disable@2x.png",
              {-16, 94}, Anchor::kTopLeft, 2);
    addLabel(stayBadge_.get(), std::to_string(stays), fromMiddle(stays < 10 ? 11 : 4, 2),
             {.size = 22, .width = 32, .color = kWhite, .height = 30}, Anchor::kMiddle, 2);
}

void FriendFarmStayPanel::setCouponBadge(int coupons)
{
    if (couponBadge_) couponBadge_->removeFromParent();
    if (coupons == 0) return;
    couponBadge_ = place(button_, "gnv_lableStay_CountCoupon@2x.png", fromTop(-4, -6), Anchor::kTopLeft, 1);
    float right = coupons > 999 ? 13 : coupons > 99 ? 11 : coupons > 9 ? 9 : 8;
    addOutlinedLabel(
        couponBadge_.get(), coupons > 999 ? "999+" : std::to_string(coupons), fromMiddle(right, 1),
        {.size = 22, .width = 60, .align = Align::Centre, .edge = {164, 33, 33}}, Anchor::kMiddle, 2);
}

void FriendFarmStayPanel::hideMenu()
{
    tooltip_.remove();
    FriendSidePanel::hideMenu();
}

void FriendFarmStayPanel::onSelected()
{
    if (tooltip_.isOpen()) return doCloseInfoView();
    click();
    Node* tooltip = place(getMenu(), "gnvFriend_tooltipStay@2x.png",
                          {screen().width + 47, screen().height - 22}, Anchor::kTopRight, 1000);
    if (!tooltip) return;
    tooltip_.hold(tooltip);
    fillTooltip(tooltip);
    tooltip->runAction(moveBy(0.1f, {-28, 0}));
}

void FriendFarmStayPanel::fillTooltip(Node* tooltip)
{
    bool spanish = dataManager()->getLanguage() == Language::kSpanish;
    addLabel(tooltip, localeText("0223", stays_), fromTop(38, spanish ? 386 : 380),
             {.size = 22, .width = 290, .height = 54});

    bool townHasRoom = dataManager()->getFriendFarmStayCount() > 0, mayStay = townHasRoom && stays_ != 0;
    addOutlinedLabel(tooltip,
                     localeText(mayStay       ? "0222"
                                : townHasRoom ? "0224"
                                              : "0221"),
                     fromTop(32, spanish ? 447 : 435),
                     {.size = 22,
                      .width = 250,
                      .align = Align::Centre,
                      .color = mayStay ? Color{207, 245, 152} : Ink::kCream,
                      .edge = mayStay ? Color{0, 110, 5} : Color{150, 0, 0},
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

// Both windows open when the own town has loaded.
void FriendFarmStayPanel::ShowCouponShop()
{
    uiManager()->setIsBuyCoupon(true);
    uiManager()->setSelectedCashShopTabType(ShopTab::kTickets);
    goHome();
}

void FriendFarmStayPanel::ShowCouponAdd()
{
    if (!ownsStayCoupon()) return THAlertView::notify(localeText("4125"));
    uiManager()->setIsAddCoupon(true);
    uiManager()->setSelectedCouponSubTabType(CouponTab::kFarmStay);
    goHome();
}

// ---------------------------------------------------------------- Guest book and couple

FriendGuestBookPanel::FriendGuestBookPanel()
{
    add(this,
        {"gnv_btnVisitor", fromTopRight(kBeforeEdge, 120), [] { openOwnersProfile(ProfileTab::kGuestBook); }},
        When::Idle);
    add(this,
        {"gnvFriend_btnCouple", fromTopRight(kBeforeEdge + 6, 120), &FriendGuestBookPanel::onCoupleTown,
         Anchor::kTopRight},
        When::Idle);
    getMenu()->setPositionX(120);  // two buttons need the whole way out of view
}

// Who was asked, and is free to say yes, sees the proposals first.
void FriendGuestBookPanel::onCoupleTown()
{
    auto* data = dataManager();
    Array* proposals = data->getReceivedCoupleData();
    bool asked = data->getReceivedProposeCount() > 0 || (proposals && !proposals->empty());
    if (asked && !data->getCoupleData() && !data->getRequestCoupleData())
        userState()->requestgetCoupleInfo(0);
    else
        uiManager()->openCoupleProposeView();
}

// ---------------------------------------------------------------- Gifts

FriendGiftShopPanel::FriendGiftShopPanel()
{
    Node* button =
        add(this, {"gnvFriend_btnGift", fromTopRight(kBeforeEdge, 218), &FriendGiftShopPanel::onSelected},
            When::Idle);
    if (!button) return;
    // It wobbles around its middle.
    Size size = button->getContentSize();
    button->setAnchorPoint(Anchor::kMiddle);
    button->setPosition(button->getPosition() + Point{size.width / 2, -size.height / 2});
    place(button, "gnv_btnLabel_new@2x.png", {-20, 104});
    auto swing = sequence({rotateTo(0.07f, -7), rotateTo(0.07f, 0), rotateTo(0.07f, 7), rotateTo(0.07f, 0)});
    button->runAction(forever(sequence({repeat(swing, 2), delay(2)})));
}

void FriendGiftShopPanel::onSelected()
{
    uiManager()->setSelectedGiftShopTabType(ShopTab::kCash);
    uiManager()->setScrollingShopItemID(-1);
    uiManager()->openGiftShop();
}
