/*
 * Shows one of the player's own listings with what it brings and costs, and withdraws it once the
 * player agrees. It takes the listing and the page from the purchase panel, but its own
 * MakePanel() fills the page with other rows and puts the withdraw button where the purchase
 * button would be.
 */
#include "house/market/MarketItemSellCancel.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/market/MarketSearchItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace {

// How much more the listing brings than a sale to the shop.
int64_t markup(const MarketItemdata& listing)
{
    // Works back from the unit price to the shop's price, as the listing holds only the ratio.
    // ListingPrice cuts off fractions of the unit price, so the quotient can fall just short and
    // is rounded up. A shop price of 33 at 310 per cent gives a unit price of 102, and 102 * 100 /
    // 310 = 32.9 becomes 33 again. Ten pieces then bring 10 * (102 - 33) = 690 more. The lower
    // bound of 1 avoids a division by zero.
    float shopPrice = float(listing.unitPrice()) * 100 / float(std::max(listing.getRatio(), 1));
    return listing.getQty() * (listing.unitPrice() - static_cast<int64_t>(std::ceil(shopPrice)));
}

}  // namespace

void MarketItemSellCancel::MakePanel()
{
    openListing(Text::kMarketListed);
    auto* foot =
        place(page(), "selfMarket_detail_bottom_bg@2x.png", {Anchor::kBottom, {0, 28}}, Anchor::kTop, -1);
    addLabel(foot, localeText(Text::kMarketDepositHint), fromMiddle(0, -10),
             {.size = 20, .width = 380, .align = Align::Centre, .height = 44}, Anchor::kMiddle);

    int language = dataManager()->getLanguage();
    bool ownWord = language == Language::kEnglish || language == Language::kSpanish;
    addShortRow(106, Text::kMarketExtraProfit, getCurrencyFormat(markup(listing())));
    addShortRow(140, Text::kMarketFee, getCurrencyFormat(listing().getFee()));
    addShortRow(174, Text::kMarketDeposit, getCurrencyFormat(listing().getDepsit()));
    addRow(226, Text::kMarketUnitPrice, getCurrencyFormat(listing().unitPrice()));
    addRow(264, ownWord ? Text::kInStock : Text::kMarketCount,
           localeText(Text::kBoxCount, listing().getQty()));
    addRow(302, Text::kMarketListedPrice, getCurrencyFormat(listing().getPrice()), kPriceBlue);
    // The seller sees the PIN in readable form here, and a listing without one gets no side panel.
    if (listing().hasPassword()) addPinPanel(listing().getDecryptPassword());
    addButton(page(), this,
              {"selfMarket_detail_btnCancel", kButtonSpot, &MarketItemSellCancel::DoCancel, Anchor::kBottom});
}

void MarketItemSellCancel::DoCancel()
{
    THAlertView::ask(localeText(Text::kWithdrawOffer, getCurrencyFormat(listing().getDepsit())),
                     {this, [this] {
                          // The request comes before closePanel(), because it needs the listing
                          // that this panel holds.
                          userState()->requestCancelMakrketItem(heldListing());
                          click();
                          closePanel();
                      }});
}

void MarketItemSellCancel::closePanel() { uiManager()->closeMarketItemCancel(); }
