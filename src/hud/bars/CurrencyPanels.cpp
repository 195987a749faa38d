/*
 * Builds the hearts, gold and cash plates and leads from a tap on them to the shop. Each
 * constructor places its plate first and then hangs the count on it, since the count needs the
 * plate's width; later amounts arrive through showCount. The cash panel also carries the sale
 * label, which refreshSaleMenu brings up to date when the panel is built, shown or hidden.
 */
#include "hud/bars/CurrencyPanels.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "hud/bars/CountLabel.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kIconRoom = 60;  // the icon's width at the left end of a plate
constexpr float kCashFromRight = 202, kChargeFromRight = 74;

void enterShop(SHOP_TAB_TYPE tab, SHOP_TAB_TYPE subTab = kNoSubTab)
{
    openShopTab(tab, subTab);
    uiManager()->setMenuMode(MenuMode::kShop);
    uiManager()->setMenuEnable(false);
}

}  // namespace

void TopPanel::showCount(int64_t count) { callIf(count_, &CountLabel::setCount, count); }

CountLabel* PursePlate::addCount(Node* plate, float fromRight, float aboveMiddle) const
{
    if (!plate) return nullptr;
    // What is left for the text between the icon and the right margin: a plate 200 wide with
    // fromRight 20 leaves 120.
    float room = plate->getContentSize().width - fromRight - kIconRoom;
    return CountLabel::add(plate, {{Anchor::kRight, {-fromRight, aboveMiddle}}, room, ink});
}

// ---------------------------------------------------------------- Hearts and gold

SocialPanel::SocialPanel(float x)
{
    addPlate(this, {kHeartPlate.picture, fromTop(x, 4), &SocialPanel::OnSocialPanelSelected}, When::Loaded);
    count_ = kHeartPlate.addCount(plate_, 20, 2);
}

void SocialPanel::OnSocialPanelSelected() { enterShop(ShopTab::kSocial); }

GoldPanel::GoldPanel(float x)
{
    addPlate(this, {kGoldPlate.picture, fromTop(x, 4), &GoldPanel::OnGoldPanelSelected}, When::Loaded);
    count_ = kGoldPlate.addCount(plate_, 14);
}

void GoldPanel::OnGoldPanelSelected() { enterShop(ShopTab::kCash, ShopTab::kGoldExchange); }

// ---------------------------------------------------------------- Cash

CashPanel::CashPanel()
{
    // The fraction is cut off: a screen 1000.5 wide gives 798.
    float left = std::trunc(screen().width - kCashFromRight);
    addPlate(this, {kCashPlate.picture, fromTop(left, 4), &CashPanel::OnCashSelected}, When::Loaded);
    count_ = kCashPlate.addCount(plate_, 36);
    add(this, {"gnv_cash_btnCharge", fromTopRight(kChargeFromRight, 0), &CashPanel::OnCashSelected},
        When::IdleAndLoaded);
    refreshSaleMenu();
}

void CashPanel::showMenu()
{
    TopPanel::showMenu();
    refreshSaleMenu();
}

void CashPanel::hideMenu()
{
    TopPanel::hideMenu();
    refreshSaleMenu();
}

// Can be called repeatedly: the label is created once, while its visibility and caption follow the
// offer and the server's clock.
void CashPanel::refreshSaleMenu()
{
    constexpr int kCaptionTag = 5;
    constexpr int64_t kEndsSoon = 6 * kHour;
    if (!sale_) {  // the sale's picture may come with an update
        sale_ = add(this, {"gnv_lable_seedEvent@2x.png", {0, 0}, &CashPanel::OnSeedSale}, When::Loaded);
        // Without the picture, the next refresh tries again.
        if (!sale_) return;
        float down = sale_->getContentSize().height - 10;
        sale_->setPosition(fromTopRight(kChargeFromRight + 120, down).on(buttons()));
    }
    Dictionary* offer = dataManager()->getLvUpSaleData();
    // Without an offer this is 0 and hides the label, just like an expired one.
    const int64_t left = offer ? offer->integer64("Expire") - serverSeconds() : 0;
    sale_->setVisible(left > 0);
    if (left <= 0) return;

    bool endsSoon = left < kEndsSoon;
    std::string caption = localeText(endsSoon ? Text::kSaleEndsSoon : Text::kLevelUpSale);
    auto* shown = sale_->getChild<OutlinedLabel>(kCaptionTag);
    // An unchanged caption is kept. With 5 hours left, kSaleEndsSoon replaces the kLevelUpSale
    // shown at 7, so the caption is rebuilt.
    if (shown && shown->getString() == caption) return;
    OutlineStyle look{.size = 20,
                      .width = sale_->getContentSize().width - 20,
                      .align = Align::Centre,
                      .edge = endsSoon ? Ink::kShort : Color{49, 85, 147},
                      .height = 20};
    sale_->removeChildByTag(kCaptionTag);
    addOutlinedLabel(sale_, caption, {Anchor::kTop, {0, -16}}, look, Anchor::kTop, 5)->setTag(kCaptionTag);
}

void CashPanel::OnCashSelected()
{
    uiManager()->setScrollingShopItemID(kNoItem);
    openCashShop();
}

void CashPanel::OnSeedSale()
{
    // The label changes only in refreshSaleMenu, so the offer may be gone by the time of the tap.
    if (!dataManager()->getLvUpSaleData()) return;
    uiManager()->initLvUpSaleEventView();
    uiManager()->showToolBoxMode(false);
}
