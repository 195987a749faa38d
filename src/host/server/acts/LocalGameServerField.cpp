#include <algorithm>
#include <map>
#include <set>

#include "data/codes/CashCodes.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalTutorial.h"

// Actions on the field. The game has already shown each action and sends the resulting objects. The server
// checks them against the account's town and the tables. If an object wasn't ready for the action, the reply
// contains the server's version, and the game corrects its own. An action that the player can't pay for is
// refused.

namespace {

constexpr int kMostExtra = 20;  // the most that luck or a farm stay adds to a harvest
// In milliseconds: the delay that the game adds to a start, and the tolerance for a difference between the
// clocks.
constexpr int64_t kStartsIn = 1500, kLate = 120'000;

// An object as the game sent it, with its type taken from the tables.
Ref<MapObj> parseObject(const std::string& text)
{
    Ref<MapObj> object = MapObj::mapObjWithString(text);
    Ref<MapObj> known = object ? dataManager()->getObjectInfoByID(object->getObjID()) : nullptr;
    if (known) object->setObjType(known->getObjType());
    return object;
}

Ref<MapObj> parseObject(const Dictionary* entry)
{
    return entry ? parseObject(entry->text("objData")) : nullptr;
}

bool isGrowing(const MapObj* object)
{
    return object->getState() >= osSeed && object->getState() <= osGrowing;
}

// The object's current state, worked out from the stored state and the object's times.
int stateNow(const MapObj* object)
{
    int state = object->getState();
    bool over = object->getEndTime() <= now();
    if (state == osBuilding) return over ? osCompleteBuilding : osBuilding;
    if (isGrowing(object) && over) state = osComplete;
    bool spoilt = object->getExpireTime() > 0 && object->getExpireTime() < now() - kLate;
    return state == osComplete && spoilt ? osWither : state;
}

// Sets the times of a growth or production that has begun. The times that the game sent are used, as the
// player has seen them, unless they are implausible. They may be long past, as the game collects several
// actions before it sends them.
void setTimes(MapObj* object, const MapObj* sent, int seconds)
{
    int64_t length = int64_t(seconds) * 1000, start = sent->getStartTime(), end = sent->getEndTime();
    bool plausible = start > 0 && start <= now() + kLate && end >= start + length;
    object->setStartTime(plausible ? start : now() + kStartsIn);
    object->setEndTime(plausible ? end : object->getStartTime() + length);
}

void grow(MapObj* object, const MapObj* sent)
{
    object->setState(osSeed);
    setTimes(object, sent, object->getTime_growth());
    if (object->getObjType() != otTree) object->setExpireTime(sent->getExpireTime());
}

// The object after a harvest: an empty field, a tree that needs water, or an idle workshop.
Ref<MapObj> emptied(const MapObj* object)
{
    bool crop = object->getObjType() == otCrop;
    Ref<MapObj> next = crop ? MapObj::mapObjWithID(kEmptyFieldId) : MapObj::mapObjWithMapObj(object);
    next->setUid(object->getUid());
    next->setCol(object->getCol());
    next->setRow(object->getRow());
    next->setState(crop ? osEmpty : object->getObjType() == otTree ? osWater : osCompleteBuilding);
    next->setStartTime(0);
    next->setEndTime(0);
    if (object->getObjType() != otVault && object->getObjType() != otTree) next->setExpireTime(0);
    return next;
}

// One field action on one object. The operations return false when the object isn't ready for the action.
struct FieldJob {
    LocalAccount& account;
    const Dictionary* entry;
    const MapObj* sent;
    Ref<MapObj> object;
    bool experience = true;  // false in bulk actions, which add up the experience themselves
    bool tutorial = false;
    bool paid = true;

    // In the tutorial nothing withers, and everything but the shed is finished at once. The shed takes its
    // time, so that the player learns to speed it up.
    void startGrowth()
    {
        grow(object, sent);
        if (!tutorial) return;
        object->setExpireTime(0);
        if (object->getObjType() == otShed) return;
        object->setStartTime(now());
        object->setEndTime(now());
    }
    bool takeFood()
    {
        if (tutorial) return local_tutorial::feed(account, object);
        // An ingredient without a count uses up nothing, as in the game.
        const Array *ids = object->getFood_ids(), *counts = object->getFood_counts();
        for (int i = 0; i < ids->count(); ++i) {
            if (!account.take("inven", toInt(ids->textAt(i)), toInt(counts->textAt(i)))) return false;
        }
        return true;
    }

    bool water()
    {
        if (stateNow(object) != osWater) return false;
        if (experience) account.give("E", object->getExp_watering());
        startGrowth();
        return true;
    }
    bool feed()
    {
        if (!object->isWorkshop() || stateNow(object) != osCompleteBuilding) return false;
        paid = takeFood();
        startGrowth();
        return true;
    }
    bool clean()
    {
        // A crop that expired less than `kLate` ago can still be harvested, as the game may not have noticed
        // yet, and can be cleared too.
        bool expired = object->getExpireTime() > 0 && object->getExpireTime() <= now() + kStartsIn;
        int state = stateNow(object);
        if (state != osWither && !(state == osComplete && expired)) return false;
        if (experience) account.give("E", object->getExp_cleaning());
        endStay(account, object->getUid());
        object = emptied(object);
        return true;
    }
    bool harvest()
    {
        // A withered crop that a friend has revived can be harvested.
        auto* revived =
            findRecord(account.list("friendsActionInfo"), "objID", std::to_string(object->getUid()));
        bool keptByGuest = stateNow(object) == osWither && hasGuest();
        // A harvest in the tutorial always succeeds, also when the clock was set back: without its goods the
        // tutorial can't continue.
        bool isLesson = tutorial && isGrowing(object);
        if (stateNow(object) != osComplete && !revived && !keptByGuest && !isLesson) return false;
        if (revived) account.list("friendsActionInfo")->remove(revived);
        takeProduct();
        if (experience && object->getObjType() != otVault) {
            int plain = isOutgrown(object->getObjID(), account.user()->integer("lv"))
                            ? 0
                            : object->getExp_harvesting();
            account.give("E", account.withBuff(plain, kBuffHarvestExp) + object->getUpgradeExpHarvesting());
        }
        account.give("G", object->getHarvestGold());
        endStay(account, object->getUid());
        object = emptied(object);
        return true;
    }
    bool hasGuest() const  // whether a guest was accepted
    {
        auto* stay = findRecord(account.list("farmstays"), "objUid", std::to_string(object->getUid()));
        return stay && stay->text("status") != "Q";
    }
    void takeProduct()
    {
        constexpr std::pair<int, const char*> kMoney[] = {{ptGold, "G"}, {ptCash, "C"}, {ptHeart, "H"}};
        int amount = object->getProduct_amount();
        for (auto& [type, currency] : kMoney) {
            if (object->getProductType() == type) return account.give(currency, amount);
        }
        int sent = toInt(Util::DodelimiterValue(entry->text("product"))->textAt(1));
        bool other = entry->boolean("acquire") || hasGuest();
        if (other && sent > 0) amount = std::min(sent, amount + kMostExtra);
        account.put("inven", object->getProduct_id(), amount);
    }
    bool perform()
    {
        int kind = object->getObjType();
        if (kind != otCrop && kind != otTree && !object->isWorkshop()) return false;
        std::string type = entry->text("type");
        return type == "water" ? water() : type == "clean" ? clean() : type == "harvest" ? harvest() : feed();
    }
};

// Handles single and bulk field actions. The reply's "obj" lists the objects that the game must correct.
LocalReply doFieldActs(LocalAccount& account, const Dictionary& parameters, bool bulk)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    if (!town) return LocalReply::unknown();
    Array* standing = LocalAccount::list(town, "mapInfo");
    auto corrections = make<Array>();
    for (auto& entry : all<Dictionary>(parameters.array("obj"))) {
        Ref<MapObj> sent = parseObject(entry);
        Ref<MapObj> object = sent ? placed::find(standing, sent->getUid()) : nullptr;
        if (!object) return LocalReply::unknown();
        FieldJob job{account, entry, sent, object, !bulk, local_tutorial::covers(account, parameters)};
        if (!job.perform())
            corrections->add(object->getObjectString());
        else if (!job.paid)
            return LocalReply::cantPay();
        else
            placed::put(standing, job.object);
    }
    return LocalReply::success(record({{"obj", corrections}}));
}

LocalReply fieldActs(LocalAccount& account, const Dictionary& parameters)
{
    return doFieldActs(account, parameters, false);
}

// Waters, harvests or clears everything at once, for hearts. The game sends the total experience, and the
// server limits it to what the tables allow.
LocalReply atOnce(LocalAccount& account, const Dictionary& parameters)
{
    constexpr std::pair<const char*, int> kKinds[] = {
        {"water", CashInfo::kWaterAll}, {"harvest", CashInfo::kHarvestAll}, {"clean", CashInfo::kCleanAll}};
    auto entries = all<Dictionary>(parameters.array("obj"));
    int64_t most = 0;
    for (auto& [type, price] : kKinds) {
        if (entries.empty() || entries[0]->text("type") != type) continue;
        if (!account.pay("H", dataManager()->getCashInfo(price))) return LocalReply::cantPay();
    }
    for (auto& entry : entries) {
        Ref<MapObj> sent = parseObject(entry);
        Dictionary* town = account.town(parameters.text("gameid"));
        Ref<MapObj> object = sent && town ? placed::find(town->array("mapInfo"), sent->getUid()) : nullptr;
        if (!object) continue;
        most += 2 * int64_t(object->getExp_watering() + object->getExp_harvesting() +
                            object->getExp_cleaning() + object->getUpgradeExpHarvesting()) +
                1;
    }
    LocalReply reply = doFieldActs(account, parameters, true);
    if (reply.done) account.give("E", std::min(most, parameters.integer64("sumExp")));
    return reply;
}

LocalReply actSow(LocalAccount& account, const Dictionary& parameters)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    if (!town) return LocalReply::unknown();
    auto entries = all<Dictionary>(parameters.array("obj"));
    int price = parameters.text("mode") == "atonce" ? dataManager()->getCashInfo(CashInfo::kSowAll) : 0;
    if (account.has("H") < price) return LocalReply::cantPay();
    Array* standing = LocalAccount::list(town, "mapInfo");
    auto corrections = make<Array>();
    int sown = 0;
    for (auto& entry : entries) {
        Ref<MapObj> seed = parseObject(entry);
        Ref<MapObj> field = seed ? placed::find(standing, seed->getUid()) : nullptr;
        if (!field || seed->getObjType() != otCrop) return LocalReply::unknown();
        if (field->getObjType() != otEmptyField) {
            corrections->add(field->getObjectString());
            continue;
        }
        if (!account.buy(seed, "CG")) return LocalReply::cantPay();
        placed::move(seed, field);
        seed->setState(osWater);
        placed::put(standing, seed);
        ++sown;
    }
    if (sown) account.pay("H", price);
    return LocalReply::success(record({{"count", sown}, {"obj", corrections}}));
}

bool isField(const MapObj* object) { return object->getObjType() <= otCrop; }

// Puts the object back into the list for stored objects of its type.
void putInStorage(LocalAccount& account, const MapObj* object)
{
    int type = object->getObjType();
    if (type == otVault)
        placed::put(LocalAccount::list(account.user(), "vault"), object);
    else if (type == otLandMark)
        placed::put(LocalAccount::list(account.user(), "landmark"), object);
    else
        account.put("storage", object->getObjID(), 1, object->getUserUpgradeStep());
}

// Takes an object out of the storage; null when it isn't there. Vaults and landmarks come out as they were
// put in, other objects come out new.
Ref<MapObj> takeFromStorage(LocalAccount& account, const MapObj* object)
{
    int type = object->getObjType();
    if (type == otVault || type == otLandMark) {
        Array* kept = LocalAccount::list(account.user(), type == otVault ? "vault" : "landmark");
        Ref<MapObj> found = placed::find(kept, object->getUid());
        placed::remove(kept, object->getUid());
        if (found) return found;  // otherwise the object was a present, and lies on a stack
    }
    bool there = account.take("storage", object->getObjID(), 1, object->getUserUpgradeStep());
    return there ? MapObj::mapObjWithMapObj(object) : nullptr;
}

LocalReply fieldEdit(LocalAccount& account, const Dictionary& parameters)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    if (!town) return LocalReply::unknown();
    std::set<int64_t> moved;
    for (auto& entry : all<Dictionary>(parameters.array("obj"))) {
        Ref<MapObj> sent = parseObject(entry);
        Array* standing = sent ? placed::listFor(town, sent) : nullptr;
        Ref<MapObj> object = sent ? placed::find(standing, sent->getUid()) : nullptr;
        if (!object) continue;
        std::string edit = entry->text("exc");
        if (edit == "move") {
            placed::move(object, sent);
            placed::put(standing, object);
            moved.insert(object->getUid());
            continue;
        }
        if (object->getObjType() == otMyHouse) continue;
        placed::remove(standing, object->getUid());
        if (edit == "sell") account.give("G", object->getSell_gamecash());
        if (edit == "store" && !isField(object)) putInStorage(account, object);
    }
    return moved.empty() || placed::haveRoom(town, moved) ? LocalReply::success() : LocalReply::unknown();
}

// "where" is the place that the object is sold from: I inventory, S storage, V vaults, L landmarks. With D
// the object is removed without payment.
LocalReply sellUserItems(LocalAccount& account, const Dictionary& parameters)
{
    for (auto& entry : all<Dictionary>(parameters.array("obj"))) {
        int id = entry->integer("objSeq"), amount = entry->integer("qty"), step = entry->integer("grade");
        std::string where = entry->text("where");
        Ref<MapObj> item = dataManager()->getObjectInfoByID(id);
        if (!item || amount < 1) return LocalReply::unknown();
        item->setUserUpgradeStep(step);
        item->setUid(entry->integer64("objID"));
        bool there =
            where == "I" ? account.take("inven", id, amount) : amount == 1 && takeFromStorage(account, item);
        if (!there) return LocalReply::cantPay();
        int price = item->getSell_gamecash();
        if (where == "I") price = account.withBuff(price, kBuffSaleGold);
        if (where != "D") account.give("G", int64_t(price) * amount);
    }
    return LocalReply::success();
}

bool canStand(const MapObj* object)
{
    int type = object->getObjType();
    constexpr int kNever[] = {otCrop, otFieldMap, otMyHouse, otRecipe, otHouseSkin};
    return type <= otThemePark && std::ranges::find(kNever, type) == std::end(kNever);
}

// Sets the first state of a new object: a tree needs water, and a workshop from the shop must be built first.
void setFirstState(MapObj* object, bool fromShop)
{
    if (object->getObjType() == otTree) object->setState(osWater);
    if (!object->isWorkshop()) return;
    object->setState(fromShop ? osBuilding : osCompleteBuilding);
    if (fromShop)
        setTimes(object, object, object->getTime_construct());
    else
        object->setEndTime(0);
}

bool isTaken(LocalAccount& account, int64_t uid)
{
    auto* user = account.user();
    return placed::find(user->array("vault"), uid) || placed::find(user->array("landmark"), uid) ||
           std::ranges::any_of(all<Dictionary>(user->array("town")), [&](auto& town) {
               return placed::find(town->array("mapInfo"), uid) || placed::find(town->array("tileInfo"), uid);
           });
}

bool hasGrowthRecord(LocalAccount& account, int64_t uid)
{
    return std::ranges::any_of(all<String>(account.user()->array("objextend")),
                               [&](auto& entry) { return toInt64(entry->get()) == uid; });
}

LocalReply install(LocalAccount& account, const Dictionary& parameters, bool fromShop)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    if (!town) return LocalReply::unknown();
    auto extensions = make<Array>();
    std::set<int64_t> installed;
    for (auto& entry : all<Dictionary>(parameters.array("obj"))) {
        Ref<MapObj> sent = parseObject(entry), object = sent;
        if (!sent || !canStand(sent)) return LocalReply::unknown();
        if (fromShop) {
            if (sent->getObjType() != otEmptyField && !hasPrice(sent)) return LocalReply::unknown();
            if (!account.buy(sent)) return LocalReply::cantPay();
            sent->setUserUpgradeStep(
                dataManager()->getObjectInfoByID(sent->getObjID())->getUserUpgradeStep());
        } else {
            object = takeFromStorage(account, sent);
            if (!object) return LocalReply::cantPay();
            placed::move(object, sent);
        }
        if (isTaken(account, object->getUid())) return LocalReply::unknown();
        setFirstState(object, fromShop);
        placed::put(placed::listFor(town, object), object);
        installed.insert(object->getUid());
        if (object->getObjType() == otLandMark && !hasGrowthRecord(account, object->getUid())) {
            std::string grown = formatText("%lld|%d|%d|%d|0", object->getUid(), object->getObjType(),
                                           object->getObjID(), object->getUserUpgradeStep());
            LocalAccount::list(account.user(), "objextend")->add(grown);
            extensions->add(grown);
        }
    }
    if (!placed::haveRoom(town, installed)) return LocalReply::unknown();
    return LocalReply::success(record({{"objextend", extensions}}));
}

LocalReply buyItems(LocalAccount& account, const Dictionary& parameters)
{
    return install(account, parameters, true);
}

LocalReply putItems(LocalAccount& account, const Dictionary& parameters)
{
    return install(account, parameters, false);
}

// Finishes a production or a construction at once, for cash.
LocalReply completeNow(LocalAccount& account, const Dictionary& parameters)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    Ref<MapObj> sent = parseObject(parameters.dictionary("obj"));
    Ref<MapObj> object = town && sent ? placed::find(town->array("mapInfo"), sent->getUid()) : nullptr;
    if (!object) return LocalReply::unknown();
    bool building = object->getState() == osBuilding;
    if (!building && !isGrowing(object)) return LocalReply::unknown();
    if (!account.pay("C", dataManager()->getCashInfo(building ? CashInfo::kFinishBuilding
                                                              : CashInfo::kFinishProduction))) {
        return LocalReply::cantPay();
    }
    object->setState(building ? osCompleteBuilding : osComplete);
    object->setEndTime(now());
    if (object->getExpireTime() > 0) object->setExpireTime(sent->getExpireTime());
    placed::put(town->array("mapInfo"), object);
    return LocalReply::success();
}

// Extends the time of an object that has expired, for the object's first price.
LocalReply extendItems(LocalAccount& account, const Dictionary& parameters)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    if (!town) return LocalReply::unknown();
    for (auto& entry : all<Dictionary>(parameters.array("obj"))) {
        Ref<MapObj> sent = parseObject(entry);
        Ref<MapObj> object = sent ? placed::find(town->array("mapInfo"), sent->getUid()) : nullptr;
        if (!object) return LocalReply::unknown();
        if (!account.buy(object)) return LocalReply::cantPay();
        if (stateNow(object) == osWither) object->setState(osCompleteBuilding);
        object->setExpireTime(now() + int64_t(object->getValidityTerm()) * 1000);
        placed::put(town->array("mapInfo"), object);
    }
    return LocalReply::success();
}

// The game reports the objects that were out of place when it built the towns, and the products that were in
// them.
LocalReply recovery(LocalAccount& account, const Dictionary& parameters)
{
    std::map<int, int> produced;
    for (auto& entry : all<Dictionary>(parameters.array("obj"))) {
        Ref<MapObj> sent = parseObject(entry);
        Dictionary* town = account.town(entry->text("gameid"));
        Array* standing = sent && town ? placed::listFor(town, sent) : nullptr;
        Ref<MapObj> object = standing ? placed::find(standing, sent->getUid()) : nullptr;
        if (!object) continue;
        bool misplaced = !placed::haveRoom(town, {object->getUid()});
        if (entry->text("type") == "move") {
            if (misplaced) placed::move(object, sent);
            if (object->getObjType() == otMyHouse)
                object->setUserUpgradeStep(account.user()->integer("homeLv"));
            placed::put(standing, object);
            continue;
        }
        if (object->getObjType() == otMyHouse) continue;
        placed::remove(standing, object->getUid());
        if (entry->text("type") == "storage" && !isField(object)) putInStorage(account, object);
        bool full = isGrowing(object) || object->getState() == osComplete || object->getState() == osWither;
        if (misplaced && full) produced[object->getProduct_id()] += object->getProduct_amount();
    }
    for (auto& product : all<String>(parameters.array("product"))) {
        auto fields = Util::DodelimiterValue(product->get());
        int& left = produced[toInt(fields->textAt(0))];
        int amount = std::clamp(toInt(fields->textAt(1)), 0, left);
        account.put("inven", toInt(fields->textAt(0)), amount);
        left -= amount;
    }
    return LocalReply::success();
}

}  // namespace

void addFieldActs(LocalActs& acts)
{
    acts["fieldActs"] = fieldActs;
    acts["atOnce"] = atOnce;
    acts["actSow"] = actSow;
    acts["fieldEdit"] = fieldEdit;
    acts["sellUserItems"] = sellUserItems;
    acts["buyItems"] = buyItems;
    acts["putItems"] = putItems;
    acts["completeNow"] = completeNow;
    acts["extendItems"] = extendItems;
    acts["recovery"] = recovery;
}
