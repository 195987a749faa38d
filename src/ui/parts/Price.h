#pragma once

#include <initializer_list>
#include <optional>

#include "data/codes/Currency.h"
#include "ui/kit/Kit.h"

class MapObj;

struct Price {
    Currency currency = Currency::Gold;
    int64_t amount = 0;
};

int balanceOf(Currency currency);  // what the player has
inline bool canPay(Price price) { return balanceOf(price.currency) >= price.amount; }

Price priceIn(Currency currency, const MapObj* item);
// In the first of these currencies in which the item costs something.
std::optional<Price> priceOf(const MapObj* item, std::initializer_list<Currency> currencies = {
                                                     Currency::Gold, Currency::Cash, Currency::Hearts});

std::string currencyName(Currency currency);
std::string shortageText(Currency currency);  // the guide's, for a player who has too little of it
Ref<Sprite> priceIcon(Currency currency, bool grey = false);
std::string shortPrice(int64_t amount);  // in tens of thousands from five digits on

// Where icon and amount stand on a buy button; the defaults are those of the box cards.
struct PriceLayout {
    Point icon{6, 54};     // its top left corner
    Point amount{95, 34};  // its middle
    float width = 110;
    bool saysFree = true;  // in place of the amount 0
};
// The amount is red when the player is short of it, green when it is cash or free, and smaller from a million
// on. Removing the returned node removes both.
Node* addPrice(Node* button, Price price, const PriceLayout& layout = {});
