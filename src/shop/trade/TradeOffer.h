#pragma once

#include "ui/parts/Price.h"

// What the card and the window of a trade both read of an offer of the trade table.
namespace TradeOffer {

Price price(const Dictionary* offer);
inline Color priceColor(Price price)
{
    return price.currency == Currency::Gold ? Ink::kBrown : Ink::kCashPrice;
}

// The object under "RewardItem", "TradeItem1" or "TradeItem2", with its amount. Null when it is unknown.
Ref<MapObj> item(const Dictionary* offer, const char* key);
Ref<Array> wantedItems(const Dictionary* offer);  // null when one of them is unknown

// Until when it holds. Languages with long words get smaller letters and the second width.
void addPeriod(Node* parent, const Dictionary* offer, Spot at, Point anchor, float width, float longWidth);

}  // namespace TradeOffer
