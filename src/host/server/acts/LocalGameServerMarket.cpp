#include <algorithm>

#include "data/codes/Currency.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/records/social/EntryList.h"
#include "data/store/DataManager.h"
#include "data/text/Encoding.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"
#include "house/market/ListingPrice.h"

// The market. The neighbours' stalls change their goods, and neighbours buy what the player offers.

namespace {

constexpr int kOwnSlots = 3;  // for every player; slots that the player has bought are counted in the account
constexpr int kListingsADay = 10;
constexpr int64_t kRound = 600;  // seconds until the neighbours' stalls change their goods

// The first two slots of a neighbour's stall hold what this neighbour's town makes, all day long: even a new
// player can afford some of it. The other slots change their goods every round. Some neighbours lock their
// first slot. The goods in the last slot are sold halfway through the round.
constexpr int kStallSize = 6, kWorkshopSlot = 1, kDaySlots = 2, kLockedSlot = 1;
// Slots that change every round and aren't sold before its end.
constexpr int kLastingSlots = kStallSize - kDaySlots - 1;
constexpr size_t kLockingEvery = 4;

// The id of a neighbour's listing encodes the day or round, the neighbour and the slot.
constexpr int kSlotDigit = 10, kPeriodDigit = 1000, kPeriods = 1'000'000;

Ref<Dictionary> listing(int id, int panel, const std::string& owner, const MapObj* item, int ratio,
                        int amount)
{
    ListingPrice price(item->getSell_gamecash(), ratio, amount);
    return record({{"mkid", id},
                   {"panel", panel},
                   {"state", "O"},
                   {"uid", owner},
                   {"objSeq", item->getObjID()},
                   {"ratio", ratio},
                   {"qty", amount},
                   {"price", price.total},
                   {"profit", price.profit()},
                   {"fee", price.fee},
                   {"deposit", price.deposit},
                   {"secret", false},
                   {"invite", make<Array>()}});
}

void lockListing(Dictionary& listing, const std::string& scrambledPin)
{
    listing.set("secret", "Y");
    listing.set("pass", scrambledPin);
}

constexpr int64_t kSellsSoonest = 20 * kMinute;

// The cheapest listing sells soonest, the most expensive one latest.
int64_t sellsAfter(const Dictionary& listing)
{
    constexpr int kRatios = ListingPrice::kMostRatio - ListingPrice::kLeastRatio;
    const int above = std::clamp(listing.integer("ratio") - ListingPrice::kLeastRatio, 0, kRatios);
    return kSellsSoonest + (kSellsLatest - kSellsSoonest) * above / kRatios;
}

std::string contents(const Dictionary& listing)
{
    return formatText("%s x%s", dataManager()->getLocaleItemName(listing.integer("objSeq")),
                      listing.text("qty"));
}

// --- What the neighbours sell

bool locksStall(size_t who) { return who % kLockingEvery == 1; }
int pinOf(size_t who) { return localNeighbours()[who].uid * 37 % 10000; }
std::string soldKey(const std::string& id) { return "sold" + id; }

Ref<MapObj> ownProduct(const LocalNeighbour& who, int slot)
{
    auto maker = dataManager()->getObjectInfoByID(slot == kWorkshopSlot ? who.workshop : who.crop);
    return maker ? dataManager()->getObjectInfoByID(maker->getProduct_id()) : nullptr;
}

// The slots that change every round go through the goods in turn, across all stalls, so that every product is
// on offer.
Ref<Dictionary> neighboursListing(const Array* goods, size_t who, int slot)
{
    int64_t period = slot <= kDaySlots ? dayNumber() : seconds() / kRound;
    auto turn = static_cast<int64_t>(who) * kLastingSlots + slot;
    Ref<MapObj> item = slot <= kDaySlots ? ownProduct(localNeighbours()[who], slot) : nullptr;
    if (!item) item = goods->at<MapObj>(static_cast<int>((period * 7 + turn) % goods->count()));
    int id = static_cast<int>(period % kPeriods) * kPeriodDigit + static_cast<int>(who) * kSlotDigit + slot;
    int ratio = 300 + static_cast<int>((period + turn) % 5) * 20;
    auto one = listing(id, slot, localNeighbours()[who].id(), item.get(), ratio, 10);
    if (slot == kLockedSlot && locksStall(who))
        lockListing(*one, std::to_string(getScramblePass(pinOf(who))));
    return one;
}

// The neighbours' current listings for which `wanted` returns true.
Ref<Array> onSale(LocalAccount& account, const std::function<bool(const Dictionary&)>& wanted)
{
    auto listings = make<Array>(), goods = dataManager()->gettillhavenproduct(0);
    if (!goods || goods->empty()) return listings;
    int lastSlot = seconds() % kRound < kRound / 2 ? kStallSize : kStallSize - 1;
    for (size_t who = 0; who < localNeighbours().size(); ++who) {
        for (int slot = 1; slot <= lastSlot; ++slot) {
            auto one = neighboursListing(goods, who, slot);
            if (!account.today()->has(soldKey(one->text("mkid"))) && wanted(*one)) listings->add(one);
        }
    }
    return listings;
}

Ref<Dictionary> findListing(LocalAccount& account, const std::string& id)
{
    auto found = onSale(account, [&](const Dictionary& one) { return one.text("mkid") == id; });
    return found->at<Dictionary>(0);
}

// When the player has seen a locked listing, a letter brings its PIN, once.
void postPin(LocalAccount& account, const std::string& owner)
{
    auto* seller = localNeighbour(owner);
    if (!seller) return;
    auto who = static_cast<size_t>(seller - localNeighbours().data());
    if (!locksStall(who) || isBlocked(account, owner) || holds(account.list("pinsPosted"), owner)) return;
    account.list("pinsPosted")->add(owner);
    writeNote(account, *seller, formatText(localText("market.pin"), seller->name, pinOf(who)), true);
}

LocalReply listingGone() { return LocalReply::refusal(Refusal::kUnavailable, StartText::kSoldAlready); }

LocalReply stallReply(LocalAccount& account, const std::string& owner)
{
    int left = account.leftToday("listings", kListingsADay);
    return LocalReply::success(record({{"market", stallOf(account, owner)}, {"marketLimit", left}}));
}

// Buys a neighbour's listing. A letter brings the goods.
LocalReply buymarket(LocalAccount& account, const Dictionary& parameters)
{
    auto one = findListing(account, parameters.text("mkid"));
    if (!one) return listingGone();
    if (one->boolean("secret") && one->text("pass") != parameters.text("pass")) return LocalReply::unknown();
    if (!account.pay("G", one->integer("price"))) return LocalReply::cantPay();
    account.spendDaily(soldKey(one->text("mkid")), 1);
    writeMessage(account, "R", formatText(localText("market.bought"), contents(*one)), "",
                 {"P", one->integer("objSeq"), one->integer("qty")});
    return stallReply(
        account, parameters.integer("place") == BuyPlace::kFriendsStall ? one->text("uid") : account.id());
}

// One unlocked listing of each neighbour, for the current round.
LocalReply getmarketplace(LocalAccount& account, const Dictionary&)
{
    int64_t round = seconds() / kRound;
    auto offers = onSale(account, [&](const Dictionary& one) {
        return one.integer("panel") ==
               kDaySlots + 1 + (one.integer("uid") / 5 + round) % (kStallSize - kDaySlots);
    });
    return LocalReply::success(
        record({{"market", offers}, {"mktime", seconds()}, {"expire", (round + 1) * kRound}}));
}

LocalReply getmarketseller(LocalAccount& account, const Dictionary& parameters)
{
    auto* who = localNeighbour(parameters.text("uid"));
    if (!who) return listingGone();
    bool there = bool(findListing(account, parameters.text("mkid")));
    return LocalReply::success(
        record({{"seller", record({{"lv", who->level}, {"pic", who->photo()}, {"get", there}})}}));
}

// --- The search

// The first search opens the search for a few minutes. After that it is closed for an hour, unless the player
// pays.
LocalReply getmarketsearch(LocalAccount& account, const Dictionary& parameters)
{
    // Seconds: accepts a request that was sent just before the search closed.
    constexpr int64_t kOnItsWay = 10;
    auto* rules = dataManager();
    int64_t open = rules->getDefaultMarketSearchTime(), closed = rules->getDefaultMarketSearchInterval();
    int64_t start = account.root()->integer64("searchStart");
    if (parameters.text("ordTp") == "C") {
        if (!account.pay("C", rules->getDefaultMarketSearchSEED())) return LocalReply::cantPay();
        start = seconds();
    } else if (start == 0 || seconds() - start > open + closed) {
        start = seconds();
    } else if (seconds() - start > open + kOnItsWay) {
        return LocalReply::unknown();
    }
    account.root()->set("searchStart", std::to_string(start));
    auto found = onSale(account, [&](const Dictionary& one) {
        return one.text("objSeq") == parameters.text("objSeq") && !one.boolean("secret");
    });
    auto data = record({{"market", found}, {"mktime", seconds()}, {"expire", start + open}});
    writeSearchTime(account, *data);
    return LocalReply::success(data);
}

// Ends the waiting time, so that the next search is free.
LocalReply buymarketsearchticket(LocalAccount& account, const Dictionary&)
{
    if (!account.pay("C", dataManager()->getDefaultMarketSearchSEED())) return LocalReply::cantPay();
    account.root()->remove("searchStart");
    auto data = make<Dictionary>();
    writeSearchTime(account, *data);
    return LocalReply::success(data);
}

// --- The player's stall

LocalReply getmarket(LocalAccount& account, const Dictionary& parameters)
{
    return stallReply(account, parameters.text("uid"));
}

LocalReply setmarket(LocalAccount& account, const Dictionary& parameters)
{
    Ref<MapObj> item = dataManager()->getObjectInfoByID(parameters.integer("objSeq"));
    int amount = parameters.integer("qty"), panel = parameters.integer("panel");
    int ratio = parameters.integer("ratio");
    Array* own = account.list("market");
    bool free = panel >= 1 && panel <= account.user()->integer("market") + kOwnSlots &&
                !findRecord(own, "panel", std::to_string(panel));
    if (!item || !item->isProduct() || amount < 1 || amount > ListingPrice::kMostCount ||
        ratio < ListingPrice::kLeastRatio || ratio > ListingPrice::kMostRatio || !free) {
        return LocalReply::unknown();
    }
    if (!account.spendDaily("listings", kListingsADay)) return LocalReply::unknown();
    auto one = listing(static_cast<int>(account.nextNumber()), panel, account.id(), item, ratio, amount);
    if (!account.take("inven", item->getObjID(), amount)) return LocalReply::cantPay();
    if (!account.pay("G", one->integer("deposit"))) return LocalReply::cantPay();
    const bool locked = parameters.boolean("secret");
    if (locked) lockListing(*one, parameters.text("pass"));
    // Neighbours find the PIN of a locked listing late, unless the player invites them.
    one->set("sellsAt", std::to_string(seconds() + (locked ? kSellsLatest : sellsAfter(*one))));
    // The listing may be sold during a login, before the game has loaded the names of goods.
    one->set("contents", contents(*one));
    own->add(one);
    return stallReply(account, account.id());
}

// Takes a listing back. The player gets the goods, but not the deposit.
LocalReply cancelmarket(LocalAccount& account, const Dictionary& parameters)
{
    Array* own = account.list("market");
    Ref<Dictionary> one = findRecord(own, "mkid", parameters.text("mkid"));
    if (!one) return listingGone();
    own->remove(one);
    account.put("inven", one->integer("objSeq"), one->integer("qty"));
    return stallReply(account, account.id());
}

LocalReply invitemarket(LocalAccount& account, const Dictionary& parameters)
{
    auto* one = findRecord(account.list("market"), "mkid", parameters.text("mkid"));
    if (!one) return listingGone();
    LocalAccount::list(one, "invite")->addAll(parameters.array("kids"));
    one->set("sellsAt", std::to_string(std::min(one->integer64("sellsAt"), seconds() + sellsAfter(*one))));
    return stallReply(account, account.id());
}

LocalReply buymarketslot(LocalAccount& account, const Dictionary&)
{
    auto offers = dataManager()->getMarketSlotInfo();
    int bought = account.user()->integer("market");
    auto* offer = offers ? offers->at<Dictionary>(bought) : nullptr;
    auto currency = offer ? Coding::kBuyType.decode(offer->integer("buytype")) : std::nullopt;
    if (!currency) return LocalReply::unknown();
    if (!account.pay(std::string(Coding::kLetter.encode(*currency)), offer->integer("value1")))
        return LocalReply::cantPay();
    account.user()->set("market", std::to_string(bought + 1));
    return stallReply(account, account.id());
}

}  // namespace

void sellListings(LocalAccount& account)
{
    Array* own = account.list("market");
    for (auto& one : all<Dictionary>(own)) {
        if (one->integer64("sellsAt") > seconds()) continue;
        writeMessage(account, "R", formatText(localText("market.sold"), one->text("contents")), "",
                     {"G", 0, one->integer("profit") + one->integer("deposit")});
        own->remove(one);
    }
}

// The game subtracts one search interval from this time to find out when the search began.
void writeSearchTime(LocalAccount& account, Dictionary& data)
{
    int64_t start = account.root()->integer64("searchStart");
    int64_t time = start ? start + dataManager()->getDefaultMarketSearchInterval() : 0;
    data.set("marketLastSearchTime", std::to_string(time));
}

Ref<Array> stallOf(LocalAccount& account, const std::string& owner)
{
    if (owner != account.id()) {
        postPin(account, owner);
        return onSale(account, [&](const Dictionary& one) { return one.text("uid") == owner; });
    }
    sellListings(account);
    auto stall = account.list("market")->copy();
    sortByNumber(stall, "panel", false);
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
