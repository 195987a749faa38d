/*
 * Reads balances and item prices by currency and turns them into texts, icons and button labels. A
 * Price comes from priceIn(), which reads an item's price in one currency, or from priceOf(),
 * which tries several in turn. addPrice() draws it and asks canPay(), and so balanceOf(), to
 * choose the colour. The tables of texts and icons list gold, cash and hearts in the same order.
 */
#include "ui/parts/Price.h"

#include "data/codes/texts/General.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"

int balanceOf(Currency currency)
{
    if (currency == Currency::Gold) return dataManager()->getUserGold();
    return currency == Currency::Cash ? dataManager()->getUserCash() : dataManager()->getUserHeart();
}

Price priceIn(Currency currency, const MapObj* item)
{
    if (currency == Currency::Gold) return {currency, item->getBuy_gamecash()};
    return {currency, currency == Currency::Cash ? item->getBuy_hardcash() : item->getBuy_heart()};
}

std::optional<Price> priceOf(const MapObj* item, std::initializer_list<Currency> currencies)
{
    for (Currency currency : currencies) {
        // An amount of 0 means that the item isn't sold in this currency. With 0 gold and 5 cash
        // the result is 5 cash; if several prices are above 0, the order of the list decides.
        if (Price price = priceIn(currency, item); price.amount > 0) return price;
    }
    return std::nullopt;
}

std::string shortageText(Currency currency)
{
    constexpr CurrencyCoding<const char*> kTexts{Text::kGetMoreGold, Text::kGetMoreCash,
                                                 Text::kGetMoreHearts};
    return localeText(kTexts.encode(currency));
}

std::string currencyName(Currency currency)
{
    constexpr CurrencyCoding<const char*> kNames{Text::kGold, Text::kCash, Text::kHearts};
    return localeText(kNames.encode(currency));
}

std::string amountText(Price price)
{
    constexpr CurrencyCoding<const char*> kTexts{Text::kGoldAmount, Text::kCashAmount, Text::kHeartsAmount};
    return localeText(kTexts.encode(price.currency), getCurrencyFormat(price.amount));
}

Ref<Sprite> priceIcon(Currency currency, bool grey)
{
    constexpr CurrencyCoding<const char*> kIcons{"C_StatusIcon_Gold-@2x.png", "C_StatusIcon_Cash-@2x.png",
                                                 "C_StatusIcon_heart-@2x.png"};
    return grey ? greyPicture(kIcons.encode(currency)) : picture(kIcons.encode(currency));
}

std::string shortPrice(int64_t amount)
{
    constexpr int kUnit = 10'000;
    // The division drops the rest: 19,999 is shown as 1 unit, while 9,999 is still written in
    // full.
    return amount < kUnit ? getCurrencyFormat(amount) : localeText(Text::kTenThousands, amount / kUnit);
}

Node* addPrice(Node* button, Price price, const PriceLayout& layout)
{
    constexpr int64_t kLong = 1'000'000;
    bool isShort = !canPay(price), isFree = layout.saysFree && price.amount == 0;
    // Being short comes first: a cash price that the player can't pay is not green, but a payable
    // gold price of 0 is if the layout says free.
    bool isGreen = !isShort && (isFree || price.currency == Currency::Cash);

    Node* both = place(button, make<Node>(), {0, 0}, Anchor::kBottomLeft);
    place(both, priceIcon(price.currency), layout.icon);
    addLabel(both, isFree ? localeText(Text::kFree) : getCurrencyFormat(price.amount), layout.amount,
             {.size = price.amount >= kLong && !isGreen ? 22.0f : 24.0f,
              .width = layout.width,
              .align = Align::Centre,
              .color = isShort   ? Ink::kShort
                       : isGreen ? Ink::kAmount
                                 : Ink::kBrown},
             Anchor::kMiddle);
    return both;
}
