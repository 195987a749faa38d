/*
 * Keeps the player's balances, stacks, daily counts and placed objects directly in the saved
 * document, mostly as text, and applies the rules for changing them. Purchases go through pay, and
 * rewards through put or give, where experience can raise the level, bring cash and start a sale.
 * The flag for a risen level lasts until purse reports it or revert drops it. Methods that use the
 * purse or the stacks need a player, since user() is null before the first login. The functions in
 * `placed` work on the lists of a town's objects.
 */
#include "host/server/LocalAccount.h"

#include <algorithm>
#include <map>
#include <set>

#include "data/codes/CashCodes.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/TimeUnits.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/Records.h"
#include "villager/rules/VilClothDataManager.h"

namespace {

// The order of the fields in a stack's text: "7|2|30" is 30 objects with id 7 at step 2.
enum Stack { Id, Step, Amount, StackFields };
// The limit for gold and for a stack that is added to; it fits into an int.
constexpr int64_t kMostOfOne = 999'999'999;
constexpr int kHighestStep = 9;
// The level-up sale costs real money, so the first levels, which take minutes, don't bring it.
constexpr int kFirstSaleLevel = 10, kLevelsToNextSale = 5;

// Null for an unknown currency, which makes its balance 0, a payment fail and a gift do nothing.
const char* keyOf(const std::string& currency)
{
    constexpr std::pair<char, const char*> kKeys[] = {
        {'G', "gold"}, {'C', "cash"}, {'H', "heart"}, {'E', "exp"}, {'U', "coupon"}};
    for (auto& [letter, key] : kKeys) {
        if (currency.size() == 1 && currency[0] == letter) return key;
    }
    return nullptr;
}

int priceOf(const MapObj* thing, char currency)
{
    return currency == 'G'   ? thing->getBuy_gamecash()
           : currency == 'C' ? thing->getBuy_hardcash()
           : currency == 'H' ? thing->getBuy_heart()
                             : 0;
}

// The closing separator keeps ids and steps apart: "12|1|" doesn't match a stack that starts with
// "12|10|" or "123|1|".
std::string stackStart(int id, int step) { return formatText("%d|%d|", id, step); }

// An account is usable when it has no player yet, or one with whom the game can log in.
bool isWhole(const Dictionary& root)
{
    auto* user = root.dictionary("userInfo");
    // A "userInfo" that exists but isn't a dictionary makes the account unusable, as does a
    // "newAccount" without a player.
    if (!user) return !root.has("userInfo") && !root.has("newAccount");
    auto* towns = user->array("town");
    auto* first = towns ? towns->at<Dictionary>(0) : nullptr;
    return first && first->array("mapInfo") && user->text("host") == "game" && !user->text("uid").empty() &&
           user->integer("lv") > 0 && user->integer("homeLv") > 0;
}

int indexOfUid(const Array* list, int64_t uid) { return indexOfId(list, std::to_string(uid)); }

}  // namespace

LocalAccount::LocalAccount(std::string file) : SavedDocument(std::move(file), isWhole) {}

void LocalAccount::revert()
{
    SavedDocument::revert();
    // The rise in level belonged to the state just dropped, so the next purse must not report it.
    levelRose_ = false;
}

Array* LocalAccount::list(Dictionary* of, const char* key)
{
    if (!of->array(key)) of->set(key, make<Array>());
    return of->array(key);
}

Array* LocalAccount::list(const char* key) const { return list(root(), key); }

Dictionary* LocalAccount::part(const char* key) const
{
    if (!root()->dictionary(key)) root()->set(key, make<Dictionary>());
    return root()->dictionary(key);
}

int64_t LocalAccount::nextNumber()
{
    // The first number is 1001. Each is stored before it is returned, so the next call continues
    // from it.
    int64_t next = wideSum(std::max<int64_t>(root()->integer64("lastNumber"), 1000), 1);
    root()->set("lastNumber", std::to_string(next));
    return next;
}

Dictionary* LocalAccount::today() const
{
    // A clock that is set back doesn't begin a new day, unless it had been more than this many days ahead.
    constexpr int64_t kFarAhead = 7;
    auto* today = part("today");
    int64_t day = dayNumber(), last = today->integer64("day");
    // With 100 as the last day, days 93 to 99 keep the counts, while 92 and 101 clear them.
    if (!today->has("day") || day > last || day < last - kFarAhead) {
        today->clear();
        today->set("day", std::to_string(day));
    }
    return today;
}

int LocalAccount::leftToday(const std::string& what, int most) const
{
    // Stays at 0 when more has been used than `most` allows.
    return std::max(0, boundedDifference(most, today()->integer(what)));
}

int LocalAccount::spendDaily(const std::string& what, int most)
{
    int left = leftToday(what, most);
    // Stores the number used, including this one: with `most` 3 and 2 left, 3 - 2 + 1 = 2 are used
    // now, and 2 is returned.
    if (left > 0) today()->set(what, std::to_string(int64_t(most) - left + 1));
    return left;
}

int64_t LocalAccount::has(const std::string& currency) const
{
    const char* key = keyOf(currency);
    return key ? user()->integer64(key) : 0;
}

bool LocalAccount::pay(const std::string& currency, int64_t amount)
{
    const char* key = keyOf(currency);
    // A negative amount is refused, because subtracting it would raise the balance.
    if (!key || amount < 0 || has(currency) < amount) return false;
    user()->set(key, std::to_string(has(currency) - amount));
    return true;
}

void LocalAccount::give(const std::string& currency, int64_t amount)
{
    const char* key = keyOf(currency);
    if (!key || amount <= 0) return;
    int64_t now = has(currency) + amount;
    // What exceeds the limit for gold or hearts is lost; the other currencies have no limit here.
    if (currency == "G") now = std::min(now, kMostOfOne);
    if (currency == "H") now = std::min<int64_t>(now, dataManager()->getMaxHeartCount());
    user()->set(key, std::to_string(now));
    if (currency != "E") return;

    // The larger level wins, so a level above what the experience yields is never lowered.
    int before = user()->integer("lv"), level = std::max(before, dataManager()->getLevelFromExp(now));
    if (level == before) return;
    user()->set("lv", std::to_string(level));
    // The levels that one reply reports are shown in one window, which promises one bonus.
    if (!std::exchange(levelRose_, true)) give("C", dataManager()->getCashInfo(CashInfo::kLevelUp));
    // Compares groups of five levels, so a jump past a multiple counts too: 9 to 10 gives 2 > 1
    // and 14 to 16 gives 3 > 2, but 10 to 14 stays at 2.
    if (level >= kFirstSaleLevel && level / kLevelsToNextSale > before / kLevelsToNextSale) startSale(level);
}

bool LocalAccount::isMember() const { return user()->integer64("grade_end") > Clock::now().seconds; }

void LocalAccount::extendMembership(int days)
{
    // A running membership is extended from its end, so no paid time is lost. The extra hour is
    // added to the present time, not to a later end, so it doesn't pile up with renewals.
    const int64_t start = std::max(Clock::now().seconds + kExtraSeconds, user()->integer64("grade_end"));
    user()->set("grade_end", std::to_string(start + days * kDay));
}

void LocalAccount::startSale(int level)
{
    Ref<MapObj> pack = dataManager()->getObjectInfoByID(kSalePack);
    if (!pack) return;
    std::string message =
        formatText(localText("sale.text"), level, getCurrencyFormat(pack->getSell_hardcash()),
                   getCurrencyFormat(pack->getRewardValue()), pack->getBuy_money());
    // Replaces an earlier sale, so at most one exists, and its hour starts now.
    root()->set("sale",
                record({{"Product", kSalePack}, {"Msg", message}, {"Expire", Clock::now().seconds + kHour}}));
}

Dictionary* LocalAccount::runningSale() const
{
    // An expired sale may stay in the account; it just reads as null.
    Dictionary* sale = root()->dictionary("sale");
    return sale && sale->integer64("Expire") > Clock::now().seconds ? sale : nullptr;
}

bool hasPrice(const MapObj* thing)
{
    return priceOf(thing, 'G') > 0 || priceOf(thing, 'C') > 0 || priceOf(thing, 'H') > 0;
}

bool LocalAccount::buy(const MapObj* thing, const std::string& currencies)
{
    // The level is checked first, so a refused purchase takes nothing.
    return thing->getReq_level() <= user()->integer("lv") && payFor(thing, currencies);
}

bool LocalAccount::payFor(const MapObj* thing, const std::string& currencies)
{
    if (!hasPrice(thing)) return thing->getBuy_money() <= 0;
    // Stops at the first payment that succeeds. With "CHG", cash is tried first, then hearts, then
    // gold; a currency without a price is skipped.
    return std::ranges::any_of(currencies, [&](char currency) {
        int price = priceOf(thing, currency);
        return price > 0 && pay(std::string(1, currency), price);
    });
}

Ref<Dictionary> LocalAccount::purse()
{
    auto purse = make<Dictionary>();
    for (const char* key : {"gold", "cash", "heart", "exp", "coupon", "market", "lv"})
        purse->set(key, user()->text(key));
    if (user()->has("grade_end")) purse->set("grade_end", user()->text("grade_end"));
    // Must read the flag before the next line clears it. A second purse reports "N" and carries no
    // popup.
    if (levelRose_ && runningSale()) purse->set("popup", runningSale()->copy());
    purse->set("lvup", std::exchange(levelRose_, false) ? "Y" : "N");
    return purse;
}

int LocalAccount::count(const char* place, int id) const
{
    int count = 0;
    for (auto& stack : all<String>(user()->array(place))) {
        auto fields = Util::DodelimiterValue(stack->get());
        // Adds up the stacks of all steps: "7|0|2" and "7|1|4" make 6 for id 7.
        if (toInt(fields->textAt(Id)) == id) count += toInt(fields->textAt(Amount));
    }
    return count;
}

// Changes just the first stack with this id and step, and leaves it untouched when it holds too
// little. Without such a stack, only an amount of 0 succeeds.
bool LocalAccount::take(const char* place, int id, int amount, int step)
{
    Array* stacks = list(user(), place);
    for (int i = 0; i < stacks->count(); ++i) {
        std::string start = stackStart(id, step), stack = stacks->textAt(i);
        if (!stack.starts_with(start)) continue;
        int left = toInt(stack.substr(start.size())) - amount;
        if (left < 0 || amount < 0) return false;
        // An empty stack is removed, not kept with an amount of 0.
        if (left == 0)
            stacks->removeAt(i);
        else
            stacks->replace(i, engine::text(start + std::to_string(left)));
        return true;
    }
    return amount == 0;
}

bool LocalAccount::take(const char* place, int id, int amount)
{
    // The total is checked before anything is taken, so a shortage leaves all stacks as they were.
    if (amount < 0 || count(place, id) < amount) return false;
    for (int step = 0; step <= kHighestStep && amount > 0; ++step) {
        for (auto& stack : all<String>(user()->array(place))) {
            std::string start = stackStart(id, step);
            if (!stack->get().starts_with(start)) continue;
            // Taking 3 from "7|0|2" and "7|1|4" uses both of step 0, then one of step 1, and
            // leaves "7|1|3".
            int part = std::min(amount, toInt(stack->get().substr(start.size())));
            take(place, id, part, step);
            amount -= part;
        }
    }
    return true;
}

void LocalAccount::put(const char* place, int id, int amount, int step)
{
    if (amount <= 0 || id <= 0) return;
    Array* stacks = list(user(), place);
    std::string start = stackStart(id, step);
    for (int i = 0; i < stacks->count(); ++i) {
        std::string stack = stacks->textAt(i);
        if (!stack.starts_with(start)) continue;
        // Added in 64 bits, since two large amounts could overflow an int before the limit
        // applies.
        int sum = static_cast<int>(std::min(toInt64(stack.substr(start.size())) + amount, kMostOfOne));
        return stacks->replace(i, engine::text(start + std::to_string(sum)));
    }
    stacks->add(start + std::to_string(amount));
}

void LocalAccount::reward(const std::string& type, int id, int amount)
{
    if (type == "P") {
        // An id that isn't in the tables yields nothing.
        if (Ref<MapObj> source = dataManager()->getObjectInfoByID(id))
            put("inven", source->getProduct_id(), amount);
    } else if (type == "I") {
        put("storage", id, amount);
    } else if (type == "VC") {
        put(kWardrobe, id, amount);
    } else {
        // Any other type is taken as a currency; give ignores it if it is unknown.
        give(type, amount);
    }
}

Dictionary* LocalAccount::town(const std::string& id) const
{
    return findRecord(user()->array("town"), "id", id);
}

Ref<Array> LocalAccount::clothesBuffs() const
{
    std::map<int, std::pair<int64_t, int64_t>> sums;  // by the kind of bonus
    Ref<Dictionary> clothes = dataManager()->getVilBuffList();
    for (auto& villager : all<Dictionary>(root()->array("villagerInfo"))) {
        // Without the table of clothes no bonus is counted, and the result is an empty list.
        if (!clothes) continue;
        auto* worn = clothes->dictionary(VilClothDataManager::clothOf(villager.get()));
        for (auto& buff : all<Dictionary>(worn ? worn->array("Buff") : nullptr)) {
            auto& [first, second] = sums[buff->integer("type")];
            first += buff->integer("value1");
            second += buff->integer("value2");
        }
    }
    auto buffs = make<Array>();
    // The map is sorted, so the kinds come in rising order, each once.
    for (auto& [kind, values] : sums)
        buffs->add(formatText("%d|%lld|%lld", kind, values.first, values.second));
    return buffs;
}

int LocalAccount::withBuff(int amount, BUFF_TYPE kind) const
{
    enum { Kind, Percent };
    for (auto& entry : all<String>(clothesBuffs())) {
        auto fields = Util::DodelimiterValue(entry->get());
        if (toInt(fields->textAt(Kind)) != kind) continue;
        // The first value is a percentage: "3|20|0" passes 0.2 to raisedBy for kind 3. The second
        // value isn't used here.
        return raisedBy(static_cast<float>(toInt(fields->textAt(Percent))) / 100, amount);
    }
    return amount;
}

namespace placed {

bool Summary::isWitheredCrop() const
{
    // Compared in milliseconds. An expiry of 0 or less means that the crop doesn't wither.
    return type == otCrop && expiry > 0 && expiry < Clock::milliseconds();
}

std::vector<Summary> summaries(const Dictionary* town)
{
    std::vector<Summary> objects;
    for (auto& text : all<String>(town->array("mapInfo"))) {
        auto fields = Util::DodelimiterValue(text->get());
        auto number = [&](Field field) { return toInt(fields->textAt(field)); };
        auto wide = [&](Field field) { return toInt64(fields->textAt(field)); };
        // The order must match the members of Summary; kBuilt isn't among them.
        objects.push_back({wide(kUid), number(kType), number(kObjectId), number(kState), wide(kStart),
                           wide(kEnd), wide(kExpiry)});
    }
    return objects;
}

Ref<MapObj> find(const Array* list, int64_t uid)
{
    int index = indexOfUid(list, uid);
    // Parses a new object from the text, so changes to it reach the list only through put.
    return index < 0 ? nullptr : MapObj::mapObjWithString(list->textAt(index));
}

void put(Array* list, const MapObj* object)
{
    int index = indexOfUid(list, object->getUid());
    std::string text = object->getObjectString();
    if (index < 0)
        list->add(text);
    else
        list->replace(index, engine::text(text));
}

bool remove(Array* list, int64_t uid)
{
    int index = indexOfUid(list, uid);
    if (index >= 0) list->removeAt(index);
    return index >= 0;
}

// Copies position and orientation alone; the object keeps its uid and everything else.
void move(MapObj* object, const MapObj* place)
{
    object->setCol(place->getCol());
    object->setRow(place->getRow());
    object->setIsFliped(place->getIsFliped());
}

// Marks the cells of the other objects first, then tests the asked ones against them and against
// each other. Uids that the town doesn't have are ignored.
bool haveRoom(const Dictionary* town, const std::set<int64_t>& uids)
{
    constexpr int kLargest = 200;
    int size = std::clamp(town->integer("mapSize"), 0, kLargest);
    for (const char* layer : {"mapInfo", "tileInfo"}) {
        // Each layer gets its own grid, so an object may stand on a floor tile.
        std::vector<char> taken(static_cast<size_t>(size * size));
        std::vector<Ref<MapObj>> asked;
        auto take = [&](const MapObj* object) {
            // An object reaches from its end cell up to its own column and row. This check keeps
            // the indexes below inside the grid.
            if (object->endCol() < 0 || object->endRow() < 0 || object->getCol() >= size ||
                object->getRow() >= size)
                return false;
            bool free = true;
            for (int column = object->endCol(); column <= object->getCol(); ++column) {
                // The exchange stands before `free`, so every cell is marked even after an overlap
                // is found. Columns 4 to 5 and rows 4 to 5 mark four cells.
                for (int row = object->endRow(); row <= object->getRow(); ++row)
                    free = !std::exchange(taken[column * size + row], 1) && free;
            }
            return free;
        };
        for (auto& text : all<String>(town->array(layer))) {
            Ref<MapObj> object = MapObj::mapObjWithString(text->get());
            if (object && uids.contains(object->getUid()))
                asked.push_back(object);
            else if (object)
                take(object);
        }
        if (!std::ranges::all_of(asked, take)) return false;
    }
    return true;
}

Array* listFor(Dictionary* town, const MapObj* object)
{
    // Creates the list if the town has none, so the result can be passed straight to put.
    return LocalAccount::list(town, object->getObjType() == otTile ? "tileInfo" : "mapInfo");
}

}  // namespace placed
