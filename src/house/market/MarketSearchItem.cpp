/*
 * Draws a listing from the market of all players, ties its record to the cell so that the purchase
 * panel can redraw it as sold, and asks for the seller when the cell is tapped.
 */
#include "house/market/MarketSearchItem.h"

#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/kit/Kit.h"

bool MarketSearchItem::setIteminfo(Dictionary* listing)
{
    return setIteminfo(make<MarketItemdata>(listing).get());
}

void MarketSearchItem::Regi()
{
    listing_->setSearchItem(this);
    SetState(listing_->getState() == MarketItemdata::OnSale);
}

// Can run again on a cell already drawn, since showGoods() clears it first.
void MarketSearchItem::SetState(bool available)
{
    constexpr int kMostShown = 999'999;
    constexpr Color kAmountInk{255, 255, 104}, kSoldEdge{159, 41, 21};
    showGoods(available);
    addAmountAndPrice(std::min(listing_->getQty(), kMostShown), kAmountInk);
    if (available) return;
    addOutlinedLabel(background_.get(), localeText(Text::kMarketSold), fromMiddle(0, 10),
                     {.size = 28, .width = 146, .align = Align::Centre, .edge = kSoldEdge}, Anchor::kMiddle);
}

void MarketSearchItem::tapped()
{
    std::string player = dataManager()->getUserID();
    // The player's own listings don't react to a tap, and during the tutorial no listing does.
    if (std::to_string(listing_->getUID()) == player || gameManager()->isTutorial()) return;
    userState()->requestGetMarketSeller(player, listing_.get());
}
