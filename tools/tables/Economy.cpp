/*
 * Checks the game's tables for ways to gain money by buying and selling, and for goods that
 * players can't get. Amounts are converted to gold, so that prices in different currencies can be
 * compared. The constructor finds the rate for cash and the price of finishing at once, on which
 * the checks rely. Most comparisons set resale(), the most that a thing brings, against its cost,
 * and some set priceAlone(), what it costs elsewhere, against it too. Breaches are reported
 * through refuse() of the row or file concerned.
 */
#include "Economy.h"

#include <algorithm>
#include <set>
#include <sstream>

#include "JsonFile.h"
#include "data/codes/ObjectTypes.h"

using namespace engine;

namespace {

// Prices on the market as multiples of the shop price: the most that a player gets for goods after the fee,
// and what a neighbour asks for them.
constexpr double kBestListing = 3, kNeighboursListing = 3.4;
constexpr double kGoldPerHeart = 100;  // value of a gift, in gold, for which neighbours give one heart
// Higher prices are shown in ten thousands where there is little room.
constexpr int kShownInTenThousands = 10'000;

bool isExchange(int type) { return type == otGoldPack || type == otHeartPack; }

std::string jsonEntry(const std::string& key, const std::string& value)
{
    return "\"" + key + "\": " + value;
}

void checkShownPrice(const JsonFile& file, const std::string& place, int price)
{
    // 10,000 itself passes and so does 30,000, but 25,000 is refused.
    if (price > kShownInTenThousands && price % kShownInTenThousands != 0)
        file.refuse(place, "the price is shown in whole ten thousands");
}

}  // namespace

Economy::Economy(const Catalogue& catalogue, std::filesystem::path assets)
    : catalogue_(catalogue), assets_(std::move(assets))
{
    for (auto& [id, row] : catalogue.objects) {
        // Takes the best rate of all gold packs: if 10 cash buy 5,000 gold and 100 cash buy
        // 60,000, one cash counts as 600. A lower rate would undervalue what players get for cash
        // rewards.
        if (row.number("type") == otGoldPack)
            goldPerCash_ = std::max(goldPerCash_, row.value("sellGold") / row.value("cash"));
    }
    JsonFile prices(assets_ / "tables/9-cash-prices.json");
    cashToFinish_ = prices.object()->integer("INSTANTLY_PRODUCING_HARD_CASH");
}

void Economy::check() const
{
    for (auto& [id, row] : catalogue_.objects) {
        checkObject(row);
        checkFinishing(row);
    }
    checkThemeParks();
    checkPackages();
    checkBoxes();
    checkTrades();
    checkQuests();
    checkClothes();
}

// Finds the products that can be made with makers bought for gold, starting from those without
// ingredients. Each round adds products whose ingredients are all known already, so crops come
// before flour and flour before bread. A product stays out if one of its ingredients does.
Ref<Array> Economy::madeForGold() const
{
    std::set<std::string> made;
    auto canMake = [&](const Row& maker) {
        return maker.text("offer") == "shop" && maker.has("product") && maker.value("gold") > 0 &&
               std::ranges::all_of(foodsOf(maker),
                                   [&](auto& food) { return made.contains(std::to_string(food.first)); });
    };
    // Starting one above the size makes the first round run. The set only grows, so the loop ends
    // with the first round that adds nothing.
    for (size_t before = made.size() + 1; before != made.size();) {
        before = made.size();
        for (auto& [id, row] : catalogue_.objects) {
            if (canMake(row)) made.insert(row.text("product"));
        }
    }
    auto ids = make<Array>();
    for (auto& id : made) ids->add(id);
    return ids;
}

// --- What things are worth

std::vector<Economy::Thing> Economy::contentsOf(const Dictionary& box)
{
    std::vector<Thing> contents;
    // An entry "P|12|3" is 3 of the goods from object 12. For money the type is the currency, and
    // gold() ignores the id.
    for (auto& entry : *box.array("holds")) {
        std::istringstream fields(textOf(entry.get()));
        std::string type, id, amount;
        std::getline(std::getline(std::getline(fields, type, '|'), id, '|'), amount);
        contents.push_back({type, id, double(toInt(amount))});
    }
    return contents;
}

const Row* Economy::find(const std::string& id) const
{
    auto found = catalogue_.objects.find(id);
    return found == catalogue_.objects.end() ? nullptr : &found->second;
}

// Leads from a maker, such as a crop, to the row of its product. An object without a product
// stands for itself. The result is null if the source or its product isn't in the catalogue.
const Row* Economy::goodsOf(const std::string& source) const
{
    const Row* row = find(source);
    return row && row->has("product") ? find(row->text("product")) : row;
}

// "C" and "A" both count as cash. Unknown letters, and the empty one in the tables below, are
// worth 0.
double Economy::gold(const std::string& currency, double amount) const
{
    if (currency == "G") return amount;
    if (currency == "C" || currency == "A") return amount * goldPerCash_;
    return currency == "H" ? amount * kGoldPerHeart : 0;
}

// The first price above 0 counts, in the order gold, cash, hearts. A result of 0 means that the
// thing isn't sold.
double Economy::price(const Row& thing) const
{
    if (double price = thing.value("gold"); price > 0) return price;
    if (double price = thing.value("cash"); price > 0) return gold("C", price);
    return gold("H", thing.value("heart"));
}

// Goods of type "P" can go on the market, objects of type "I" only back to the shop. With a
// sellGold of 20, five pieces fetch 3 * 20 * 5 = 300 as "P" but 100 as "I".
double Economy::resale(const Thing& thing) const
{
    if (thing.type == "P") return kBestListing * goodsOf(thing.id)->value("sellGold") * thing.amount;
    if (thing.type == "I") return find(thing.id)->value("sellGold") * thing.amount;
    return gold(thing.type, thing.amount);
}

// The counterpart of resale(): the same five goods cost 3.4 * 20 * 5 = 340 from a neighbour, while
// an object costs its shop price. The gap between the two leaves room for a fair package price.
double Economy::priceAlone(const Thing& thing) const
{
    if (thing.type == "P") return kNeighboursListing * goodsOf(thing.id)->value("sellGold") * thing.amount;
    if (thing.type == "I") return price(*find(thing.id)) * thing.amount;
    return gold(thing.type, thing.amount);
}

// --- Checks

void Economy::checkObject(const Row& thing) const
{
    const int type = thing.number("type");
    const bool sold = price(thing) > 0 && !isExchange(type);
    // A product is tested at its market value, other things at what the shop gives back.
    if (sold && resale({type == otProduct ? "P" : "I", thing.text("id"), 1}) > price(thing))
        thing.refuse("fetches more than it costs");
    // For upgrades, 1 cash of the price counts as 10,000 gold, and a fifth of the cost is returned.
    constexpr double kFirstUpgradeInCash = 10, kUpgradedPerCash = 10'000 * 0.2 * (1 + 1.2);
    // The factor comes to 4,400 gold per cash. At 500 gold per cash, a shed for 1 cash passes with
    // 4,400 against 11 * 500 = 5,500, but one for 2 is refused with 8,800 against 6,000.
    if ((type == otShed || type == otFactory) &&
        thing.value("cash") * kUpgradedPerCash > gold("C", thing.value("cash") + kFirstUpgradeInCash))
        thing.refuse("upgraded and sold, it fetches more than it costs");
}

void Economy::checkFinishing(const Row& thing) const
{
    const int type = thing.number("type");
    const bool canBeHurried = type == otCrop || type == otTree || type == otShed || type == otFactory;
    // The price of a crop counts as used up by the harvest; trees and buildings remain, so theirs
    // doesn't. For types not handled below the yield stays 0.
    double yield = 0, uses = type == otCrop ? price(thing) : 0;
    if (type == otVault) {
        constexpr const char* kMoney[] = {"", "G", "C", "H"};  // indexed by product type
        yield = gold(kMoney[thing.number("productType") % 4], thing.value("productAmount"));
    } else if (canBeHurried && thing.has("product")) {
        // Goods and ingredients both count at their plain sellGold here, not at the market price.
        yield = goodsOf(thing.text("id"))->value("sellGold") * thing.value("productAmount");
    }
    for (auto& [id, count] : foodsOf(thing)) uses += find(std::to_string(id))->value("sellGold") * count;
    // With a yield of 900, ingredients worth 300 and finishing at 1 cash of 500 gold, the gain of
    // 600 is refused.
    if (yield - uses > gold("C", cashToFinish_))
        thing.refuse("finished at once, it pays more than that costs");
}

// Players who lack an ingredient of a theme park are sent to the packages, so the packages must contain it.
void Economy::checkThemeParks() const
{
    // Rows are compared by address, which works because both sides come from the same unchanged
    // catalogue. A package that names a maker thus counts as holding its product.
    std::set<const Row*> packed;
    JsonFile packages(assets_ / "server/packages.json");
    for (auto& package : *packages.list()) {
        for (auto& thing : contentsOf(*as<Dictionary>(package))) {
            if (thing.type == "P") packed.insert(goodsOf(thing.id));
        }
    }
    for (auto& [id, row] : catalogue_.objects) {
        if (row.number("type") != otThemePark) continue;
        for (auto& [food, count] : foodsOf(row)) {
            if (!packed.contains(find(std::to_string(food))))
                row.refuse("no package holds " + std::to_string(food));
        }
    }
}

void Economy::checkPackages() const
{
    JsonFile file(assets_ / "server/packages.json");
    for (auto& entry : *file.list()) {
        auto& package = *as<Dictionary>(entry);
        const std::string place = jsonEntry("gid", package.text("gid")), currency = package.text("type");
        const double price = gold(currency, package.integer("price"));
        double fetches = 0, alone = 0;
        for (auto& thing : contentsOf(package)) {
            fetches += resale(thing);
            alone += priceAlone(thing);
        }
        // Together the two tests want fetches <= price < alone: goods that fetch 300 and cost 340
        // one by one may be sold for 300 up to just below 340.
        if (fetches > price) file.refuse(place, "its contents fetch more than it costs");
        // Hearts are given as presents, so they may buy things for less than gold does.
        if (currency != "H" && price >= alone) file.refuse(place, "its contents cost less one by one");
    }
}

void Economy::checkBoxes() const
{
    JsonFile file(assets_ / "server/boxes.json");
    for (auto& entry : *file.list()) {
        auto& box = *as<Dictionary>(entry);
        double least = gold(box.text("type"), box.integer("price")), fetches = 0;
        // If there is a second price, the cheaper one has to hold.
        if (box.has("dctype")) least = std::min(least, gold(box.text("dctype"), box.integer("dcprice")));
        const auto contents = contentsOf(box);
        // Each thing counts as equally likely: contents that fetch 300, 60 and 0 give 120 on
        // average. A box with a price of 0 isn't compared.
        for (auto& thing : contents) fetches += resale(thing) / double(contents.size());
        if (least > 0 && fetches > least)
            file.refuse(jsonEntry("gid", box.text("gid")),
                        "on average its contents fetch more than it costs");
    }
}

void Economy::checkTrades() const
{
    JsonFile file(assets_ / "tables/32-trade-offers.json");
    for (auto& [number, entry] : *file.object()) {
        auto& offer = *as<Dictionary>(entry);
        const std::string place = "\"" + number + "\"";
        // Both sides of a trade count as objects, so they fetch sellGold and cost the shop price,
        // without the market.
        auto thing = [&](const char* key) {
            auto* part = offer.dictionary(key);
            return Thing{"I", part->text("id"), double(part->integer("amount"))};
        };
        double cost = 0;
        for (const char* key : {"TradeItem1", "TradeItem2"}) {
            if (offer.has(key)) cost += priceAlone(thing(key));
        }
        // The three amounts are added to the value of the items, as the player pays all of them
        // together.
        for (auto [key, currency] : {std::pair("gamecash", "G"), {"hardcash", "C"}, {"heartcash", "H"}}) {
            const int price = offer.dictionary("BuyPrice")->integer(key);
            checkShownPrice(file, place, price);
            cost += gold(currency, price);
        }
        const Thing reward = thing("RewardItem");
        // The cost has to lie from what the reward fetches up to just below its shop price. Five
        // objects with a price of 100 and a sellGold of 20 allow a cost of 100 to 499.
        if (resale(reward) > cost) file.refuse(place, "what it gives fetches more than it costs");
        if (cost >= priceAlone(reward)) file.refuse(place, "what it gives costs less in the shop");
    }
}

// Players can pay cash to skip a task.
void Economy::checkQuests() const
{
    JsonFile file(assets_ / "server/quests.json");
    for (auto& entry : *file.list()) {
        auto& quest = *as<Dictionary>(entry);
        double cost = 0, pays = 0;
        for (auto& task : *quest.array("articles"))
            cost += gold("C", as<Dictionary>(task)->integer("passCash"));
        for (auto& reward : *quest.array("rewards")) {
            auto& one = *as<Dictionary>(reward);
            const Thing thing{one.text("type"), one.text("item"), double(one.integer("cnt"))};
            // Dividing by kBestListing takes the market factor out again, so goods count at plain
            // sellGold: five at 20 are worth 100, not 300. Other rewards count at their full
            // price.
            pays += thing.type == "P" ? resale(thing) / kBestListing : priceAlone(thing);
        }
        if (pays > cost)
            file.refuse(jsonEntry("quest", quest.text("quest")), "pays more than passing it costs");
    }
}

void Economy::checkClothes() const
{
    JsonFile file(assets_ / "tables/19-clothes.json");
    JsonFile album(assets_ / "tables/plain/Villagers.json");
    std::set<std::string> cards;
    for (auto& card : *album.object()->array("1")) cards.insert(as<Dictionary>(card)->text("id"));
    for (auto& [id, entry] : *file.object()) {
        auto& cloth = *as<Dictionary>(entry);
        const std::string place = "\"" + id + "\"";
        if (!cards.contains(cloth.text("villid")))
            file.refuse(place, "its villager has no card in the album");
        constexpr const char* kCurrencies[] = {"", "G", "C", "H"};  // indexed by "buytype"
        const int price = cloth.integer("buycash");
        checkShownPrice(file, place, price);
        // "sellcash" is compared as gold, whatever currency the price is in. Clothes with a price
        // of 0 are left out.
        if (price > 0 && cloth.integer("sellcash") > gold(kCurrencies[cloth.integer("buytype") % 4], price))
            file.refuse(place, "fetches more than it costs");
    }
}
