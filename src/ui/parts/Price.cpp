#include "ui/parts/Price.h"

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
        if (Price price = priceIn(currency, item); price.amount > 0) return price;
    }
    return std::nullopt;
}

Node* addPrice(Node* button, Price price, const PriceLayout& layout)
{
    constexpr int64_t kLong = 1'000'000;
    constexpr Color kGreen{32, 110, 30};
    bool isShort = !canPay(price), isFree = layout.saysFree && price.amount == 0;
    bool isGreen = !isShort && (isFree || price.currency == Currency::Cash);

    Node* both = place(button, make<Node>(), {0, 0}, Anchor::kBottomLeft);
    place(both, _createIcon(Coding::kPriceIcon.encode(price.currency), {}), layout.icon);
    addLabel(both, isFree ? localeText("0476") : getCurrencyFormat(price.amount), layout.amount,
             {.size = price.amount >= kLong && !isGreen ? 22.0f : 24.0f,
              .width = layout.width,
              .align = Align::Centre,
              .color = isShort   ? Ink::kShort
                       : isGreen ? kGreen
                                 : Ink::kBrown},
             Anchor::kMiddle);
    return both;
}
