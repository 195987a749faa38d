#pragma once

#include "ui/parts/Price.h"

// Reads an entry of the trade table, for the card and the window of an offer.
namespace TradeOffer {

Price price(const Dictionary* offer);
inline Color priceColor(Price price)
{
    return price.currency == Currency::Gold ? Ink::kBrown : Ink::kCashPrice;
}

// The object under "RewardItem", "TradeItem1" or "TradeItem2", with its amount. Null when the object is
// unknown.
Ref<MapObj> item(const Dictionary* offer, const char* key);
Ref<Array> wantedItems(const Dictionary* offer);  // null when one of the objects is unknown

// Shows when the offer ends. Languages with long words use a smaller font and `longWidth`.
void addPeriod(Node* parent, const Dictionary* offer, Spot at, Point anchor, float width, float longWidth);

}  // namespace TradeOffer
