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

int balanceOf(Currency currency);  // how much of the currency the player has
inline bool canPay(Price price) { return balanceOf(price.currency) >= price.amount; }

Price priceIn(Currency currency, const MapObj* item);
// The price in the first of these currencies in which the item can be bought.
std::optional<Price> priceOf(const MapObj* item, std::initializer_list<Currency> currencies = {
                                                     Currency::Gold, Currency::Cash, Currency::Hearts});

std::string currencyName(Currency currency);
std::string amountText(Price price);  // "80 gold"
// The guide's advice for a player who has too little of this currency.
std::string shortageText(Currency currency);
Ref<Sprite> priceIcon(Currency currency, bool grey = false);
std::string shortPrice(int64_t amount);  // from 10,000 on in units of ten thousand

// Positions of the icon and the amount on a buy button. The defaults fit the cards of random boxes.
struct PriceLayout {
    Point icon{6, 54};     // the icon's top left corner
    Point amount{95, 34};  // the middle of the amount
    float width = 110;
    bool saysFree = true;  // shows the text "free" if the price is 0
};
// Adds a price to a button. The amount is red if the player can't pay, green for cash or if it is free, and
// in smaller letters from a million on. Removing the returned node removes both icon and amount.
Node* addPrice(Node* button, Price price, const PriceLayout& layout = {});
