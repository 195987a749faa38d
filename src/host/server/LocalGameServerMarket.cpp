/*
 * Answers the market requests from two sources. The player's own listings are stored in the
 * account's "market" list, while the neighbours' are stored nowhere: they are computed again on
 * each request from the day, the neighbour and the slot, so a listing's number is enough to
 * rebuild it. What the account remembers of a neighbour's listing is that it was bought today.
 * Most acts check, change the account and end in shown(), which sends a whole stall through
 * stallOf(); there the player's own due sales are settled first.
 */
#include <algorithm>
#include <cmath>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// Stalls: the neighbours offer other goods every day, and buy what the player offers.

namespace {

constexpr int kOwnSlots = 3;  // that everybody has; an account counts those it has bought
// The last two build the neighbours' listing numbers: slots must stay below 10 and neighbours
// below 100. Neighbour 100 would add 1000 and so land on a number of the next day.
constexpr int kListingsADay = 10, kStallSize = 3, kSlotsOfOne = 10, kListingsOfADay = 1000;
constexpr int64_t kSoldAfter = 1200, kPlaceLasts = 600;  // seconds
constexpr const char* kGone = "ER0103";

int64_t seconds() { return Clock::now().seconds; }

// What a stall asks for, and what the owner gets; all in gold.
struct Price {
    // total is what a buyer pays for the whole lot, not for one piece. The ratio is in percent of
    // the base price: base 100, ratio 340 and amount 10 give 340 each and a total of 3400.
    int total, fee, deposit;
    Price(int base, int ratio, int amount)
    {
        // Multiplied in 64 bits, since base times ratio could overflow an int before the division
        // brings it down again. The division drops fractions of a gold piece.
        int each = static_cast<int>(int64_t(base) * ratio / 100);
        total = each * amount;
        // Half of what the price adds to the base, rounded up: (340 - 100) * 10 / 2 = 1200, which
        // leaves the owner a profit of 2200. A ratio of at least 100 keeps it from going negative;
        // setmarket asks for 300.
        fee = static_cast<int>(std::ceil(static_cast<float>(each - base) * static_cast<float>(amount) / 2));
        // Reckoned from the base price, so the ratio doesn't change it: 100 * 10 * 0.15 = 150.
        deposit = static_cast<int>(std::ceil(static_cast<float>(base * amount * 0.15)));
    }
};

Ref<Dictionary> listing(int id, int panel, const std::string& owner, const MapObj* item, int ratio,
                        int amount)
{
    Price price(item->getSell_gamecash(), ratio, amount);
    return record({{"mkid", id},
                   {"panel", panel},
                   {"state", "O"},
                   {"uid", owner},
                   {"objSeq", item->getObjID()},
                   {"ratio", ratio},
                   {"qty", amount},
                   {"price", price.total},
                   {"profit", price.total - price.fee},
                   {"fee", price.fee},
                   {"deposit", price.deposit},
                   {"secret", false},
                   {"invite", make<Array>()}});
}

// The number tells the day, the neighbour and the slot.
Ref<Dictionary> neighboursListing(const Array* goods, int64_t day, size_t who, int slot)
{
    // Comes before any use of who, because findListing passes null goods together with an
    // unchecked who when the number is no good.
    if (!goods || goods->empty()) return nullptr;
    // Depends on nothing but its inputs, so marketPlace and a later findListing see the same
    // goods. Day 20000, neighbour 3, slot 2 give 140000 + 15 + 22 = 140037, which with 50 goods
    // picks number 37.
    auto pick = static_cast<int>((day * 7 + int64_t(who) * 5 + slot * 11) % goods->count());
    auto* item = goods->at<MapObj>(pick);
    // Day 20000, neighbour 3 and slot 2 make 20000032. The day is cut to five digits, which keeps
    // the number within an int.
    int id = static_cast<int>(day % 100'000) * kListingsOfADay + static_cast<int>(who) * kSlotsOfOne + slot;
    // One of 300, 320, 340, 360 or 380; day 20000 and slot 2 give 340.
    int ratio = 300 + static_cast<int>((day + slot) % 5) * 20;
    return listing(id, slot, localNeighbours()[who].id(), item, ratio, 10);
}

// Takes the number apart again and rebuilds the listing, or returns null. 20000032 gives neighbour
// 32 / 10 = 3 and slot 2.
Ref<Dictionary> findListing(int id)
{
    int64_t day = seconds() / 86400;
    auto who = static_cast<size_t>(id % kListingsOfADay / kSlotsOfOne);
    int slot = id % kSlotsOfOne;
    // A number from another day is refused, so an offer ends when the day changes. The bounds keep
    // a made-up number from indexing past the neighbours.
    bool real = id / kListingsOfADay == day % 100'000 && who < localNeighbours().size() && slot >= 1 &&
                slot <= kStallSize;
    auto goods = real ? dataManager()->gettillhavenproduct(0) : nullptr;
    return neighboursListing(goods, day, who, slot);
}

// The same key must serve buymarket, which spends it with a limit of one a day, and the places
// that look for it in today() to leave out what is sold.
std::string soldKey(const std::string& id) { return "sold" + id; }

// The neighbours' unsold listings of today; item 0 stands for no filter, another value keeps that
// objSeq alone. Without goods the result is an empty array, not null.
Ref<Array> marketPlace(LocalAccount& account, int item = 0)
{
    auto listings = make<Array>(), goods = dataManager()->gettillhavenproduct(0);
    for (size_t who = 0; who < localNeighbours().size(); ++who) {
        for (int slot = 1; slot <= kStallSize; ++slot) {
            auto one = neighboursListing(goods, seconds() / 86400, who, slot);
            if (!one || account.today()->has(soldKey(one->text("mkid")))) continue;
            if (item == 0 || one->integer("objSeq") == item) listings->add(one);
        }
    }
    return listings;
}

// What the neighbours have bought meanwhile; the money comes by post.
void sellOwn(LocalAccount& account)
{
    Array* own = account.list("market");
    for (auto& one : all<Dictionary>(own)) {
        if (one->boolean("secret") || one->integer64("since") + kSoldAfter > seconds()) continue;
        auto name = dataManager()->getLocaleItemName(one->integer("objSeq"));
        // The deposit comes back on top of the profit: 2200 + 150 = 2350 in the example above. The
        // gold reaches the account when the message is deleted.
        writeMessage(account, "R", "Sold!", format("%s x%s", name, one->text("qty")),
                     {"G", 0, one->integer("profit") + one->integer("deposit")});
        own->remove(one);
    }
}

LocalReply shown(LocalAccount& account, const std::string& owner)
{
    int left = account.leftToday("listings", kListingsADay);
    return LocalReply::success(record({{"market", stallOf(account, owner)}, {"marketLimit", left}}));
}

std::string me(LocalAccount& account) { return account.user()->text("uid"); }

LocalReply getmarket(LocalAccount& account, const Dictionary& parameters)
{
    return shown(account, parameters.text("uid"));
}

LocalReply setmarket(LocalAccount& account, const Dictionary& parameters)
{
    constexpr int kLeast = 300, kMost = 500, kMostGoods = 30;
    Ref<MapObj> item = dataManager()->getObjectInfoByID(parameters.integer("objSeq"));
    int amount = parameters.integer("qty"), panel = parameters.integer("panel");
    int ratio = parameters.integer("ratio");
    Array* own = account.list("market");
    // With two slots bought, panels 1 to 5 may be used, and each holds one listing at a time.
    bool free = panel >= 1 && panel <= account.user()->integer("market") + kOwnSlots &&
                !findRecord(own, "panel", std::to_string(panel));
    if (!item || !item->isProduct() || amount < 1 || amount > kMostGoods || ratio < kLeast || ratio > kMost ||
        !free) {
        return LocalReply::unknown();
    }
    if (!account.spendDaily("listings", kListingsADay)) return LocalReply::unknown();
    auto one = listing(static_cast<int>(account.nextNumber()), panel, me(account), item, ratio, amount);
    if (!account.take("inven", item->getObjID(), amount)) return LocalReply::cantPay();
    if (!account.pay("G", one->integer("deposit"))) return LocalReply::cantPay();
    // sellOwn counts the waiting time from here; neighbours' listings carry no such field.
    one->set("since", std::to_string(seconds()));
    one->set("secret", parameters.text("secret"));
    if (parameters.boolean("secret")) one->set("pass", parameters.text("pass"));
    own->add(one);
    return shown(account, me(account));
}

// The goods come back, the deposit doesn't.
LocalReply cancelmarket(LocalAccount& account, const Dictionary& parameters)
{
    Array* own = account.list("market");
    // Held by a Ref because the listing is still read after the stall has let go of it.
    Ref<Dictionary> one = findRecord(own, "mkid", parameters.text("mkid"));
    if (!one) return LocalReply::refusal("ER001", kGone);
    own->remove(one);
    account.put("inven", one->integer("objSeq"), one->integer("qty"));
    return shown(account, me(account));
}

// Looks in the player's own stall alone, and adds to the kids already invited instead of replacing
// them.
LocalReply invitemarket(LocalAccount& account, const Dictionary& parameters)
{
    auto* one = findRecord(account.list("market"), "mkid", parameters.text("mkid"));
    if (!one) return LocalReply::refusal("ER001", kGone);
    LocalAccount::list(one, "invite")->addAll(parameters.array("kids"));
    return shown(account, me(account));
}

// The goods come by post.
LocalReply buymarket(LocalAccount& account, const Dictionary& parameters)
{
    constexpr int kAtAFriends = 1;
    auto one = findListing(parameters.integer("mkid"));
    // Looking the listing up and spending its key both have to succeed, so the same lot can't be
    // bought twice in a day.
    if (!one || !account.spendDaily(soldKey(one->text("mkid")), 1))
        return LocalReply::refusal("ER001", kGone);
    if (!account.pay("G", one->integer("price"))) return LocalReply::cantPay();
    int item = one->integer("objSeq");
    writeMessage(account, "R", "From the market",
                 format("%s x%s", dataManager()->getLocaleItemName(item), one->text("qty")),
                 {"P", item, one->integer("qty")});
    // The answer shows the stall the player was looking at: the seller's when bought there,
    // otherwise the player's own.
    return shown(account, parameters.integer("place") == kAtAFriends ? one->text("uid") : me(account));
}

LocalReply getmarketplace(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(record(
        {{"market", marketPlace(account)}, {"mktime", seconds()}, {"expire", seconds() + kPlaceLasts}}));
}

// A search is either paid, at any time, or free once the interval since the last free one has
// passed. With an interval of 300 and a last search at 1000, the next is free from 1300.
LocalReply getmarketsearch(LocalAccount& account, const Dictionary& parameters)
{
    bool paid = parameters.text("ordTp") == "C";
    int64_t last = account.root()->integer64("marketLastSearchTime");
    bool free = last + dataManager()->getDefaultMarketSearchInterval() <= seconds();
    if (!paid && !free) return LocalReply::unknown();
    if (paid && !account.pay("C", dataManager()->getDefaultMarketSearchSEED())) return LocalReply::cantPay();
    // A paid search leaves the time alone, so it doesn't push back the next free one.
    if (!paid) account.root()->set("marketLastSearchTime", serverTime());
    return LocalReply::success(
        record({{"market", marketPlace(account, parameters.integer("objSeq"))},
                {"mktime", seconds()},
                {"expire", seconds() + dataManager()->getDefaultMarketSearchTime()},
                {"marketLastSearchTime", account.root()->integer64("marketLastSearchTime")}}));
}

// Makes the next search free at once.
LocalReply buymarketsearchticket(LocalAccount& account, const Dictionary&)
{
    if (!account.pay("C", dataManager()->getDefaultMarketSearchSEED())) return LocalReply::cantPay();
    // Zero lies so far back that the interval counts as over in getmarketsearch.
    account.root()->set("marketLastSearchTime", "0");
    return LocalReply::success(record({{"marketLastSearchTime", 0}}));
}

LocalReply getmarketseller(LocalAccount& account, const Dictionary& parameters)
{
    auto* who = localNeighbour(parameters.text("uid"));
    if (!who) return LocalReply::refusal("ER001", kGone);
    std::string id = parameters.text("mkid");
    // Tells whether the lot can still be had: its number must be one of today's and not yet
    // bought.
    bool there = findListing(toInt(id)) && !account.today()->has(soldKey(id));
    return LocalReply::success(
        record({{"seller", record({{"lv", who->level}, {"pic", ""}, {"get", there}})}}));
}

LocalReply buymarketslot(LocalAccount& account, const Dictionary&)
{
    // Indexed by the offer's buytype. Entry 0 is never paid with, since types outside 1 to 3 are
    // turned away first.
    constexpr const char* kCurrencies[] = {"", "G", "C", "H"};
    auto offers = dataManager()->getMarketSlotInfo();
    int bought = account.user()->integer("market");
    // The count of slots bought so far is also the index of the next offer: the first purchase
    // reads entry 0, and raises setmarket's highest panel from 3 to 4.
    auto* offer = offers ? offers->at<Dictionary>(bought) : nullptr;
    int type = offer ? offer->integer("buytype") : 0;
    if (type < 1 || type > 3) return LocalReply::unknown();
    if (!account.pay(kCurrencies[type], offer->integer("value1"))) return LocalReply::cantPay();
    account.user()->set("market", std::to_string(bought + 1));
    return shown(account, me(account));
}

}  // namespace

Ref<Array> stallOf(LocalAccount& account, const std::string& owner)
{
    // The own stall is read from the account after its due sales are taken out. Another owner's is
    // filtered from the marketplace, so an unknown owner gets an empty stall.
    if (owner == me(account)) {
        sellOwn(account);
        return account.list("market")->copy();
    }
    auto stall = make<Array>();
    for (auto& one : all<Dictionary>(marketPlace(account))) {
        if (one->text("uid") == owner) stall->add(one);
    }
    return stall;
}

void addMarketActs(LocalActs& acts)
{
    acts["getmarket"] = getmarket;
    acts["setmarket"] = setmarket;
    acts["cancelmarket"] = cancelmarket;
    acts["invitemarket"] = invitemarket;
    acts["buymarket"] = buymarket;
    acts["getmarketplace"] = getmarketplace;
    acts["getmarketsearch"] = getmarketsearch;
    acts["buymarketsearchticket"] = buymarketsearchticket;
    acts["getmarketseller"] = getmarketseller;
    acts["buymarketslot"] = buymarketslot;
}
