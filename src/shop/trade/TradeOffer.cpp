/*
 * Turns the raw entries of the trade table into prices, counted objects and a label for the
 * period. The functions keep no state: they read the offer that is passed in and look up objects
 * and the language in dataManager(). wantedItems() builds its objects with item(), so the reward
 * and the cost treat an unknown id alike.
 */
#include "shop/trade/TradeOffer.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"

namespace TradeOffer {

Price price(const Dictionary* offer)
{
    constexpr CurrencyCoding<const char*> kKeys{"gamecash", "hardcash", "heartcash"};
    auto* prices = offer->dictionary("BuyPrice");
    // An offer has one price, and the first key found decides it. Only the presence of the key is
    // tested, so an amount of 0 counts too.
    for (Currency currency : {Currency::Cash, Currency::Hearts, Currency::Gold}) {
        const char* key = kKeys.encode(currency);
        if (prices && prices->has(key)) return {currency, prices->integer(key)};
    }
    return {};
}

Ref<MapObj> item(const Dictionary* offer, const char* key)
{
    auto* entry = offer->dictionary(key);
    Ref<MapObj> known =
        entry && entry->has("id") ? dataManager()->getObjectInfoByID(entry->integer("id")) : nullptr;
    // A missing entry also ends here, so `entry` is not null below.
    if (!known) return nullptr;
    auto counted = MapObj::mapObjWithMapObj(known);
    counted->setAmount(entry->integer("amount"));
    return counted;
}

Ref<Array> wantedItems(const Dictionary* offer)
{
    auto wanted = make<Array>();
    for (const char* key : {"TradeItem1", "TradeItem2"}) {
        // A missing key ends the list, but an unknown object voids all of it. Otherwise the offer
        // would show only a part of its cost.
        if (!offer->has(key)) break;
        Ref<MapObj> one = item(offer, key);
        if (!one) return nullptr;
        wanted->add(one);
    }
    return wanted;
}

void addPeriod(Node* parent, const Dictionary* offer, Spot at, Point anchor, float width, float longWidth)
{
    using namespace Language;
    int language = dataManager()->getLanguage();
    bool isLong =
        language == kEnglish || language == kSpanish || language == kFrench || language == kIndonesian;
    std::string end = offer->text("expire");
    addLabel(
        parent,
        end.empty() || end == "0" ? localeText(Text::kTradeNoTimeLimit) : localeText(Text::kTradeUntil, end),
        at, {.size = isLong ? 19.0f : 22.0f, .width = isLong ? longWidth : width, .align = Align::Centre},
        anchor, 2);
}

}  // namespace TradeOffer
