/*
 * Sells from two fixed catalogues: a box gives random draws from its contents, while a package
 * gives all of them. A purchase checks the request, takes the price and then hands out the goods.
 * For boxes the account also keeps a history, which the list act sends to the game and openBoxes()
 * checks against the limit and the daily discount.
 */
#include <algorithm>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"

// Random boxes, packages and what only members of the union may buy.

namespace {

constexpr int kDraws = 5;  // the most boxes that are opened at once

// What a box may hold: a currency, an object for the storage (I) or what an object yields (P).
struct Content {
    const char* type;
    int id, amount;
};

// game 1: a discount once a day; 2: several at once; 3: only so many.
struct Box {
    // discountPrice is charged only for game 1, and limit is checked only for game 3. The other
    // rows hold the plain price and 0 there, which reach the game's list but no purchase.
    int gid, picture;
    const char *name, *currency;
    int price, game;
    const char* discountCurrency;
    int discountPrice, limit;
    const char* shop;  // 0 random boxes, 1 only members, 2 both
    std::vector<Content> contents;
};

const std::vector<Box>& boxes()
{
    // The third row, for example, asks 6 "C" for a box and has game 3 with a limit of 10, so
    // openBoxes() refuses the eleventh.
    static const std::vector<Box> kBoxes = {
        {1,
         3201,
         "Violet box",
         "G",
         500,
         1,
         "G",
         250,
         0,
         "0",
         {{"I", 610, 2}, {"I", 318, 2}, {"I", 611, 1}, {"P", 1, 10}, {"G", 402000, 800}}},
        {2,
         3202,
         "Coral box",
         "H",
         15,
         2,
         "H",
         15,
         0,
         "0",
         {{"I", 613, 2}, {"I", 614, 2}, {"P", 105, 8}, {"P", 106, 6}, {"I", 602, 1}}},
        {3,
         3203,
         "Blue box",
         "C",
         6,
         3,
         "C",
         6,
         10,
         "2",
         {{"I", 954, 1}, {"I", 955, 1}, {"P", 108, 10}, {"G", 402000, 6000}, {"H", 403000, 20}}},
        {4,
         3204,
         "Golden box",
         "C",
         12,
         1,
         "C",
         8,
         0,
         "1",
         {{"I", 951, 1}, {"I", 956, 1}, {"P", 109, 12}, {"C", 402000, 15}, {"G", 402000, 15000}}},
    };
    return kBoxes;
}

struct Package {
    int gid, object;
    const char *name, *currency;
    int price;
    std::vector<Content> contents;
};

const std::vector<Package>& packages()
{
    static const std::vector<Package> kPackages = {
        {101, 318, "Flower package", "G", 900, {{"I", 318, 5}, {"I", 613, 5}, {"I", 614, 5}}},
        {102, 14, "Harvest package", "H", 30, {{"P", 105, 10}, {"P", 106, 10}, {"P", 14, 5}}},
        {103, 951, "Sky package", "C", 15, {{"I", 951, 1}, {"I", 954, 2}, {"I", 955, 2}}},
    };
    return kPackages;
}

// Returns a pointer into the list, so the list has to outlive it; both catalogues are static and
// do. Null when no entry has this gid.
template <class T>
const T* byId(const std::vector<T>& list, int gid)
{
    auto found = std::ranges::find(list, gid, &T::gid);
    return found == list.end() ? nullptr : &*found;
}

Ref<Array> describeContents(const std::vector<Content>& contents)
{
    auto list = make<Array>();
    for (auto& [type, id, amount] : contents) {
        // An id that the tables don't know still gets an entry: the id itself goes out as "rid",
        // and the type is 0.
        Ref<MapObj> object = dataManager()->getObjectInfoByID(id);
        list->add(record({{"rid", object ? object->getRes_id() : id},
                          {"objType", type},
                          {"objid", id},
                          {"amount", amount},
                          {"order", list->count() + 1},
                          {"rwrd_obj_type", object ? object->getObjType() : 0}}));
    }
    return list;
}

// What the player has bought of a box: "lasttime" at a discount, and "buycnt".
Dictionary* history(LocalAccount& account, int gid)
{
    auto* boxes = account.part("boxes");
    std::string key = std::to_string(gid);
    // Created at the first look, by the list or by a purchase. A "lasttime" of 0 lies more than a
    // day back, so the first discount is open at once.
    if (!boxes->dictionary(key)) boxes->set(key, record({{"lasttime", 0}, {"buycnt", 0}}));
    return boxes->dictionary(key);
}

// A rest of 24 hours after the last discount, not a calendar day: one taken at second 100000 opens
// again at 186400.
constexpr int64_t kDiscountRest = 86400;

LocalReply getrandomboxlist2(LocalAccount& account, const Dictionary&)
{
    auto list = make<Array>();
    // "duetime" tells the game the same rest that openBoxes() enforces; it is 0 for boxes without
    // a discount.
    for (auto& box : boxes()) {
        auto* bought = history(account, box.gid);
        list->add(record({{"gid", box.gid},
                          {"resid", box.picture},
                          {"name", box.name},
                          {"type", box.currency},
                          {"price", box.price},
                          {"badge", "0"},
                          {"order", list->count() + 1},
                          {"dcprice", box.discountPrice},
                          {"dctype", box.discountCurrency},
                          {"game", box.game},
                          {"duetime", box.game == 1 ? kDiscountRest : 0},
                          {"bulkyn", box.game == 2},
                          {"selllimit", box.limit},
                          {"lasttime", bought->text("lasttime")},
                          {"buycnt", bought->text("buycnt")},
                          {"town", 0},
                          {"shop_type", box.shop},
                          {"rewards", describeContents(box.contents)}}));
    }
    return LocalReply::success(record({{"rndShopList", list}}));
}

Ref<Dictionary> draw(LocalAccount& account, const Box& box)
{
    // The index is drawn over the number of entries, without weights, and nothing is taken out.
    // Several boxes opened at once can therefore give the same thing twice.
    auto& [type, id, amount] = box.contents[Random::below(static_cast<uint32_t>(box.contents.size()))];
    account.reward(type, id, amount);
    return record({{"objType", type}, {"objid", id}, {"amount", amount}});
}

LocalReply openBoxes(LocalAccount& account, const Dictionary& parameters, int count, bool discount)
{
    const Box* box = byId(boxes(), parameters.integer("objSeq"));
    if (!box || count < 1 || count > kDraws || (count > 1 && box->game != 2)) return LocalReply::unknown();
    auto* bought = history(account, box->gid);
    int64_t now = Clock::now().seconds;
    int before = bought->integer("buycnt");
    // With 9 bought and a limit of 10, one more goes through; with 10 bought, 10 + 1 is over the
    // limit.
    if (box->game == 3 && before + count > box->limit) return LocalReply::unknown();
    // A discount needs game 1 and a count above one needs game 2, so a discount is given on a
    // single box at a time.
    if (discount && (box->game != 1 || bought->integer64("lasttime") + kDiscountRest > now)) {
        return LocalReply::unknown();
    }
    // Widened before the multiplication. Five coral boxes cost 15 * 5 = 75.
    int64_t price = int64_t(discount ? box->discountPrice : box->price) * count;
    if (!account.pay(discount ? box->discountCurrency : box->currency, price)) return LocalReply::cantPay();

    // Reached only after the payment, so a purchase that fails neither counts towards the limit
    // nor starts the discount's rest.
    bought->set("buycnt", std::to_string(before + count));
    if (discount) bought->set("lasttime", std::to_string(now));
    auto rewards = make<Array>();
    for (int i = 0; i < count; ++i) rewards->add(draw(account, *box));
    return LocalReply::success(record({{"reward", rewards}}));
}

// One box, or a thing of the members' shop.
LocalReply buyrandombox(LocalAccount& account, const Dictionary& parameters)
{
    int id = parameters.integer("objSeq");
    // Boxes go first. Any other id must belong to the union's shop, and the player's "grade_end"
    // must still lie ahead.
    if (byId(boxes(), id)) return openBoxes(account, parameters, 1, false);
    auto* tables = dataManager();
    Ref<MapObj> thing = tables->isUnionShopItem(id) ? tables->getObjectInfoByID(id) : nullptr;
    bool member = account.user()->integer64("grade_end") > Clock::now().seconds;
    if (!thing || !member) return LocalReply::unknown();
    if (!account.buy(thing)) return LocalReply::cantPay();
    account.reward("I", id, 1);
    return LocalReply::success();
}

LocalReply buyrandombox2(LocalAccount& account, const Dictionary& parameters)
{
    return openBoxes(account, parameters, parameters.integer("objCnt"), parameters.integer("objDc") == 1);
}

LocalReply getpkgboxlist(LocalAccount&, const Dictionary&)
{
    auto list = make<Array>();
    for (auto& package : packages()) {
        list->add(record({{"gid", package.gid},
                          {"resid", package.object},
                          {"name", package.name},
                          {"type", package.currency},
                          {"price", package.price},
                          {"badge", "0"},
                          {"order", list->count() + 1},
                          {"town", 0},
                          {"rewards", describeContents(package.contents)}}));
    }
    return LocalReply::success(record({{"pkgShopList", list}}));
}

LocalReply buypkgbox(LocalAccount& account, const Dictionary& parameters)
{
    // Just the first entry of "obj" is read, so one request buys one package.
    auto* wanted = parameters.array("obj") ? parameters.array("obj")->at<Dictionary>(0) : nullptr;
    const Package* package = wanted ? byId(packages(), wanted->integer("objSeq")) : nullptr;
    if (!package) return LocalReply::unknown();
    if (!account.pay(package->currency, package->price)) return LocalReply::cantPay();
    auto rewards = make<Array>();
    // There is no draw and no history here: a purchase gives the whole contents, as often as the
    // player pays. The reply calls the id "item_id", where the boxes use "objid".
    for (auto& [type, id, amount] : package->contents) {
        account.reward(type, id, amount);
        rewards->add(record(
            {{"objType", type}, {"item_id", id}, {"amount", amount}, {"store", "S"}, {"view", false}}));
    }
    return LocalReply::success(record({{"reward", rewards}}));
}

}  // namespace

// perform() looks acts up by these exact names, so they have to match what the game sends as
// "act".
void addBoxActs(LocalActs& acts)
{
    acts["getrandomboxlist2"] = getrandomboxlist2;
    acts["buyrandombox"] = buyrandombox;
    acts["buyrandombox2"] = buyrandombox2;
    acts["getpkgboxlist"] = getpkgboxlist;
    acts["buypkgbox"] = buypkgbox;
}
