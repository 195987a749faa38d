/*
 * Shows an offer with a countdown and starts the purchase. init reads the product and the end time
 * from the stored sale data, and SaleTime then runs once a second to redraw the time left. When
 * the time is up, SaleTime removes the time box, clears the stored sale and stops its own timer.
 * Buying takes two steps, the question and the purchase, and each calls SaleTime first so that it
 * works with a fresh running flag.
 */
#include "shop/main/LvUpSaleEventView.h"

#include "data/codes/Languages.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/SoundUtil.h"
#include "data/util/TimeUnits.h"
#include "game/platform/InAppPurchaseManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TimeTexts.h"
#include "ui/kit/UINode.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr double kFarFuture = 1e15;

// From one day on, only whole days are shown, so a day and an hour reads as one day. Below that,
// parts that are zero are left out: 3725 seconds gives 1 hour, 2 minutes and 5 seconds, and 3605
// gives 1 hour and 5 seconds. Zero gives an empty text, but SaleTime asks only for 1 second or
// more.
std::string saleTimeText(int64_t seconds)
{
    if (seconds >= kDay) return localeText(Text::kDays, seconds / kDay);
    std::string text;
    if (seconds >= kHour) text += localeText(Text::kHours, seconds / kHour) + " ";
    if (int64_t minutes = seconds % kHour / kMinute; minutes > 0)
        text += localeText(Text::kMinutes, minutes) + " ";
    if (seconds % kMinute > 0) text += localeText(Text::kSeconds, seconds % kMinute);
    return text;
}

// Tries the picture with the @2x name first and then the plain one. The result is null for an
// unknown product.
Ref<Sprite> productLook(int productId)
{
    Ref<MapObj> product = dataManager()->getObjectInfoByID(productId);
    if (!product) return nullptr;
    Ref<Sprite> look = assetPicture("%d@2x.png", product->getRes_id());
    return look ? look : assetPicture("%d.png", product->getRes_id());
}

}  // namespace

bool LvUpSaleEventView::init()
{
    const Dictionary* sale = dataManager()->getLvUpSaleData();
    if (sale) {
        productId_ = sale->integer("Product");
        // The value is limited before the cast, because converting a double that int64_t cannot
        // hold is undefined behaviour. Without a sale, end_ stays 0 and the first SaleTime call
        // removes the time box.
        end_ = int64_t(std::clamp(toDouble(sale->text("Expire")), 0.0, kFarFuture));
    }
    setAnchorPoint(Anchor::kBottomLeft);
    setContentSize(UINode::getRealWinsize());
    addDimmer(this)->setOpacity(0);

    Sprite* panel = place(this, "notifSale_item_bg@2x.png", fromMiddle(-100, 0), Anchor::kLeft);
    if (!panel) return true;
    addLabel(panel, sale ? sale->text("Msg") : "", {Anchor::kLeft, {50, 136}}, {.width = 450, .height = 96},
             Anchor::kLeft);
    place(panel, productLook(productId_), fromMiddle(8, -30), Anchor::kMiddle);
    addButtons(panel, this,
               {{.name = "notifSale_btnBuy",
                 .at = {46, 34},
                 .call = &LvUpSaleEventView::doBuyButton,
                 .anchor = Anchor::kBottomLeft},
                {.name = "notifSale_btnClose",
                 .at = {385, 34},
                 .call = &LvUpSaleEventView::doCloseButton,
                 .anchor = Anchor::kBottomLeft}});
    // The order of these three calls matters. SaleTime puts the countdown into the time box, so
    // the box comes first. The timer is started before the direct call, because that call stops
    // the timer again if the offer is already over. The direct call also fills in the countdown
    // and running_ without waiting a second.
    addTimeBox(panel);
    schedule(&LvUpSaleEventView::SaleTime, 1);
    SaleTime();
    return true;
}

void LvUpSaleEventView::show()
{
    SoundUtil::playSound("UI_notice_choose");
    uiManager()->showLvUpSaleEventView(this, Npc::kSecondGuide);
}

void LvUpSaleEventView::addTimeBox(Node* panel)
{
    timeBox_ = place(panel, "questDetail_limit_bg@2x.png", {46, 40});
    addOutlinedLabel(timeBox_.get(), localeText(Text::kLimitedOffer), fromMiddle(0, 0),
                     {.size = dataManager()->getLanguage() == Language::kFrench ? 20.0f : 24.0f,
                      .width = 400,
                      .align = Align::Centre,
                      .edge = Ink::kBlueEdge},
                     Anchor::kBottom);
}

void LvUpSaleEventView::SaleTime()
{
    int64_t left = wideDifference(end_, serverSeconds());
    // The last second shown is 1. At 0 the offer counts as ended.
    running_ = left >= 1;
    if (!running_ || !dataManager()->getLvUpSaleData()) {
        discard(timeBox_);
        dataManager()->setLvUpSaleData(nullptr);
        return unschedule(&LvUpSaleEventView::SaleTime);
    }
    // The label is made anew each second because its edge colour is set at creation. With 3600
    // seconds left the edge is still blue, and with 3599 it turns to the urgent colour.
    discard(countdown_);
    countdown_ = addOutlinedLabel(timeBox_.get(), saleTimeText(left), fromMiddle(0, 0),
                                  {.width = 204,
                                   .align = Align::Centre,
                                   .color = Ink::kClock,
                                   .edge = left >= kHour ? Ink::kBlueEdge : Ink::kUrgentEdge,
                                   .height = 24},
                                  Anchor::kTop);
}

// ---------------------------------------------------------------- Buttons

void LvUpSaleEventView::doBuyButton()
{
    SaleTime();  // the offer may have ended while the app was in the background
    if (!running_) return doCloseButton();
    // The question needs the item's name and the purchase its product, so nothing is asked for an
    // unknown product.
    if (!dataManager()->getObjectInfoByID(productId_)) return;
    THAlertView::ask(localeText(Text::kBuyItem, dataManager()->getLocaleItemName(productId_)),
                     {this, &LvUpSaleEventView::buy}, kTradeQuestion);
}

void LvUpSaleEventView::buy()
{
    SaleTime();
    if (!running_) return doCloseButton();  // the offer ended while the question was open
    // If the purchase cannot begin, the offer stays on screen and the menu mode is left alone.
    if (!purchaseManager()->begin(productId_)) return;
    uiManager()->removeLvUpSaleEventView();
    // Tells the handler of the store's reply that this offer was bought
    uiManager()->setMenuMode(MenuMode::kLevelUpSale);
}

void LvUpSaleEventView::closeLvUpSaleView()
{
    click();
    doCloseButton();
}

void LvUpSaleEventView::doCloseButton()
{
    constexpr int kOverQuestion = 300;
    if (running_) return leave();
    THAlertView::ask(localeText(Text::kCloseOffer, dataManager()->getLocaleItemName(productId_)),
                     {this, &LvUpSaleEventView::leave}, kOverQuestion);
}

void LvUpSaleEventView::leave()
{
    // Removing the view may free it, so the calls after this one use the screen manager and none
    // of the view's own members.
    uiManager()->removeLvUpSaleEventView();
    uiManager()->openReviewPopup();
    uiManager()->refreshSaleMenu();
}
