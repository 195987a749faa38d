/*
 * Lets the player choose how many boxes to buy, pay for them and place the order. The window works
 * on its own copy of the order, whose count follows the slider, and showCount() writes the count
 * and total to the labels. Buying runs from BuyMultiBoxItem() through the payment question to
 * BuyMultiSeedBoxItem(), which checks storage and membership before it orders.
 */
#include "shop/boxes/randombox_multi_buy.h"

#include "data/codes/texts/Shop.h"
#include "engine/scene/Label.h"
#include "ui/kit/IndicatorView.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"

namespace {
constexpr int kFewest = 2, kMost = 5;
constexpr int kShortOfCash = 345;
}  // namespace

bool randombox_multi_buy::init(const BoxOrder& order)
{
    using Self = randombox_multi_buy;
    if (!ModalView::init("randombox_multi_bg@2x.png")) return false;
    order_ = order;
    // Replaces the caller's count, so that the order agrees with the slider's starting value.
    order_.count = kFewest;
    addButtons(panel(), this,
               {{"C_btnClose", fromTop(364, 14), &Self::doCloseButton},
                {"randombox_multi_btnBuy", fromTop(20, 328), &Self::BuyMultiBoxItem},
                {"storageSell_btnMinus", {22, 166}, &Self::minusSlide},
                {"storageSell_btnPlus", {376, 166}, &Self::plusSlide}},
               1000);
    slider_ =
        addSlider(panel(), this, {Anchor::kBottom, {0, 140}}, {kFewest, kMost, kFewest}, &Self::actionSlider);
    // Creates the labels that showCount() writes to, so it has to run first.
    initText();
    showCount();
    blockFirstMoment(this);
    return true;
}

void randombox_multi_buy::initText()
{
    auto* title = addOutlinedLabel(panel(), order_.box->getName(), fromTop(100, 40),
                                   {.width = 260, .color = Ink::kCream});
    if (bool wraps = title->getContentSize().height > 48; wraps)
        title->setPosition(fromTop(100, 24).on(panel()));

    auto addRow = [this](const char* caption, float down, Color color) {
        place(panel(), "sell_box@2x.png", fromTop(20, down));
        addOutlinedLabel(panel(), localeText(caption), fromTop(12, down + 4),
                         {.width = 220, .align = Align::Centre, .height = 36});
        return addLabel(panel(), "", fromTop(250, down + 4), {.size = 26, .color = color});
    };
    addRow(Text::kBoxUnitPrice, 100, Ink::kAmount)->setString(getCurrencyFormat(order_.unitPrice()));
    count_ = addRow(Text::kBoxPurchaseCount, 148, Ink::kBrown);
    total_ = addRow(Text::kBoxPurchaseTotal, 196, Ink::kAmount);
    Currency currency = order_.currency().value_or(Currency::Hearts);
    // The icons sit 6 below the tops of the rows for unit price (100) and total (196). The row for
    // the count has none.
    for (float down : {106.0f, 202.0f}) {
        if (Node* icon = place(panel(), priceIcon(currency), fromTop(398, down))) icon->setScale(0.8f);
    }
}

void randombox_multi_buy::showCount()
{
    count_->setString(getCurrencyFormat(order_.count));
    total_->setString(getCurrencyFormat(order_.unitPrice() * order_.count));
}

// The buttons move only the slider. The order's count changes in actionSlider().
void randombox_multi_buy::plusSlide() { slider_->setValue(float(order_.count + 1)); }
void randombox_multi_buy::minusSlide() { slider_->setValue(float(order_.count - 1)); }

void randombox_multi_buy::actionSlider()
{
    auto count = int(slider_->getValue());
    // The exchange stores the new count and returns the old one. Moving from 3.2 to 3.8 gives 3
    // both times, so nothing is redrawn or checked.
    if (std::exchange(order_.count, count) == count) return;
    showCount();
    // The result isn't used here, so the count stays as chosen. BuyMultiSeedBoxItem() checks again
    // before ordering.
    order_.checkStorage();
}

void randombox_multi_buy::BuyMultiBoxItem()
{
    if (order_.checkFunds(kShortOfCash))
        confirmPayment(order_.price(), {this, &randombox_multi_buy::BuyMultiSeedBoxItem});
}

void randombox_multi_buy::BuyMultiSeedBoxItem()
{
    // If either check fails, nothing is ordered and the window stays open.
    if (!order_.checkStorage() || !order_.checkMembership()) return;
    order_.place();
    doCloseButton();
}

void randombox_multi_buy::doCloseButton() { removeFromParent(); }
