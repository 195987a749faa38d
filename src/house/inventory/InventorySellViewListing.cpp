/*
 * Builds the tab where the player offers goods on the stall, keeps its figures up to date and
 * sends the offer. The sliders write ratio_ and listingCount_, and after each move CheckStatus
 * works out the price again from these two and refreshes the labels and buttons. refusal decides
 * whether an offer may be made, and doMarketRegi sends it, using up the pin and the slot kept in
 * DataManager. showListing has to build the rows and the fee panel before it calls CheckStatus,
 * which writes to their labels without a null test.
 */
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/inventory/InventorySellView.h"
#include "house/market/MarketItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kFeeTag = 111, kDepositTag = 112, kProfitTag = 113;

// The slot that the player tapped on the stall, or else the first empty slot.
int slotToFill(const std::vector<Ref<MarketItemdata>>& listings)
{
    int slot = dataManager()->getRegiSlot();
    // Holds slot by reference, so each call tests the value that the loop below has just reached.
    auto taken = [&] {
        return std::ranges::any_of(listings, [&](auto& one) { return one->getPanel() == slot; });
    };
    if (slot != kNoStallSlot && !taken()) return slot;
    // Slots count from 1: with 1, 2 and 4 taken, the loop stops at 3. Among n listings a gap
    // exists at n + 1 or lower, and doMarketRegi calls this with fewer listings than stall slots,
    // so the result lies inside the stall.
    for (slot = 1; taken();) ++slot;
    return slot;
}

}  // namespace

void InventorySellView::showListing()
{
    openTab("sell_bg@2x.png", Text::kMarketOffer);
    addShortRow(140, Text::kMarketShopPrice, getCurrencyFormat(goods_->getSell_gamecash()), kPriceBlue);
    totalLabel_ = addShortRow(174, Text::kSaleTotal, "");
    unitLabel_ = addRow(216, Text::kMarketUnitPrice, "");
    countLabel_ = addRow(308, Text::kMarketCount, "");
    addListingSliders();
    addFeePanel();

    auto [side, pin] = addPinPanel(dataManager()->getPassword());
    pinPanel_ = side;
    pinLabel_ = pin;
    addButton(side, this,
              {"selfMarket_sidePass_btnSet", kButtonSpot, [] { uiManager()->openPasswordPad(nullptr); },
               Anchor::kBottom});

    Button<InventorySellView> button{"sell_selfMarket_btnAdd", kButtonSpot, &InventorySellView::doMarketRegi,
                                     Anchor::kBottom, TutorialTag::kPanelButton};
    mainButton_ = addButton(page(), this, button);
    // The second button reuses the spot and picture name of the first, but is grey and explains
    // instead of selling. It asks refusal at the moment of the tap, so the reason fits the present
    // gold and slots.
    button.grey = true;
    button.call = [this] {
        if (const char* reason = refusal()) THAlertView::notify(localeText(reason));
    };
    refusalButton_ = addButton(page(), this, button);
    CheckStatus();
}

void InventorySellView::addListingSliders()
{
    constexpr const char *kLess = "sell_selfMarket_btnLess", *kMore = "sell_selfMarket_btnMore";
    auto storesIn = [this](int& value) {
        // The captured reference is to the member itself, ratio_ or listingCount_, not to a local,
        // so it stays valid after this function has returned.
        return Call<int>(this, [this, &value](int moved) {
            value = moved;
            CheckStatus();
        });
    };
    ratioSlider_ = addStepper(260, {ListingPrice::kLeastRatio, ListingPrice::kMostRatio, float(ratio_)},
                              kLess, kMore, storesIn(ratio_), [this](int by) { stepRatio(by); })
                       .slider;

    bool enough = owned_ >= ListingPrice::kLeastCount;
    // With too few goods the range starts at 0 instead of kLeastCount. Otherwise the lower end
    // could exceed the upper one, which std::clamp does not allow. With nothing owned, both ends
    // and the count are 0.
    int least = enough ? ListingPrice::kLeastCount : 0,
        most = std::clamp(owned_, 0, ListingPrice::kMostCount);
    listingCount_ = std::clamp(listingCount_, least, most);
    auto [slider, buttons] = addStepper(
        352, {float(least), float(most), float(listingCount_)}, kLess, kMore, storesIn(listingCount_),
        [this](int by) { countSlider_->setValue(float(listingCount_ + by)); });
    countSlider_ = slider;
    // With exactly kLeastCount goods both ends are equal and there is nothing to slide.
    slider->setEnabled(enough && least < most);
    if (buttons) buttons->setEnabled(enough);
}

void InventorySellView::addFeePanel()
{
    feePanel_ = addSidePanel("sell_selfMarket_side_bg@2x.png", Side::Right, Text::kMarketProceeds);
    float down = 66;
    // Each call moves down on by 76, so the captions lie at 66, 142 and 218, and each value 24
    // below its caption.
    auto addLine = [&](const char* caption, UI_ICON_TYPE icon, int tag) {
        addLabel(feePanel_, localeText(caption), fromTop(26, down), {.size = 20, .width = 172, .height = 22});
        Label* value = addValue(feePanel_, icon, "", fromTop(24, down + 24));
        value->setTag(tag);
        down += 76;
        return value;
    };
    feeLabel_ = addLine(Text::kMarketFee, UIIcon::kGoldPrice, kFeeTag);
    depositLabel_ = addLine(Text::kMarketDeposit, UIIcon::kGoldPrice, kDepositTag);
    profitLabel_ = addLine(Text::kMarketYouGet, UIIcon::kGoldGain, kProfitTag);
}

ListingPrice InventorySellView::priceAt(int ratio) const
{
    return {goods_->getSell_gamecash(), ratio, listingCount_};
}

// Cheap goods have the same price at several ratios, so a step continues until the price changes.
void InventorySellView::stepRatio(int direction)
{
    constexpr int kMostSteps = 51;
    int ratio = ratio_ + direction;
    // If the total is the same at ratios 10 to 12, a step up from 10 ends at 13. The limit ends
    // the search when no price differs. The direction must not be 0, since the distance would then
    // stay 0 and the loop would not end.
    while (std::abs(ratio - ratio_) < kMostSteps && priceAt(ratio).total == priceAt(ratio_).total)
        ratio += direction;
    ratioSlider_->setValue(float(ratio));
}

// Returns the text key of the first obstacle, or null when the goods can be listed. The order
// matters: a player who lacks both goods and gold is told about the goods.
const char* InventorySellView::refusal() const
{
    if (owned_ < ListingPrice::kLeastCount) return Text::kMarketLeastCount;
    if (!canPay({Currency::Gold, priceAt(ratio_).deposit})) return Text::kNotEnoughGoldForDeposit;
    if (!dataManager()->getRemainMarketSlot() || dataManager()->getRegiMarketLimit() <= 0)
        return Text::kCannotListMore;
    return nullptr;
}

void InventorySellView::CheckStatus()
{
    ListingPrice price = priceAt(ratio_);
    countLabel_->setString(formatText("x%d", listingCount_));
    countLabel_->setColor(owned_ < ListingPrice::kLeastCount ? Ink::kShort : kBlack);
    unitLabel_->setString(getCurrencyFormat(price.unit));
    totalLabel_->setString(getCurrencyFormat(price.total));
    feeLabel_->setString(getCurrencyFormat(price.fee));
    depositLabel_->setString(getCurrencyFormat(price.deposit));
    // The same test as in refusal, so the deposit changes colour exactly when it is too high for
    // the player's gold.
    depositLabel_->setColor(canPay({Currency::Gold, price.deposit}) ? Ink::kBrown : Ink::kShort);
    profitLabel_->setString(getCurrencyFormat(price.profit()));
    CheckSellButtonStatus(!refusal());
}

void InventorySellView::UpdateValue()
{
    if (pinLabel_) pinLabel_->setString(dataManager()->getPassword());
}

// Lists the goods on the stall. The reply closes the panel.
void InventorySellView::doMarketRegi()
{
    auto* data = dataManager();
    auto listings = all<MarketItemdata>(data->getRegiMarketDataList());
    if (data->getRegiMarketLimit() < 0 || std::ssize(listings) >= stallSlots()) {
        THAlertView::notify(localeText(Text::kCannotListMore));
    } else {
        // The pin is copied before the store is cleared, because the request still needs it.
        // Clearing it keeps it from being used for the next listing too.
        std::string typed = data->getPassword();
        data->setPassword("");
        UpdateValue();
        userState()->requestRegiMarketItem(
            goods_->getObjID(), goods_->getUid(), float(ratio_), float(listingCount_), slotToFill(listings),
            typed.empty() ? "" : std::to_string(getScramblePass(toInt(typed))));
    }
    // Runs on both paths, and only after slotToFill has read the tapped slot.
    data->setRegiSlot(kNoStallSlot);
    CheckSellButtonStatus(data->getRemainMarketSlot());
}
