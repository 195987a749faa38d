/*
 * Sells random boxes, packages and objects of the members' shop, and lists the offers. A purchase
 * finds the offer by its "gid", checks that the player may buy it, takes the price, and then
 * passes the contents to grant(), which chooses the way each kind reaches the player. Boxes give
 * one drawn entry for each opening, whereas packages give all their entries. The account carries
 * the state between calls: the history of each box, and the villagers already owned, which
 * contentsOf() leaves out of both lists and purchases.
 */
#include "data/codes/BoxCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"

// Random boxes, packages and the members' shop. Their offers stand in assets/server/boxes.json and
// packages.json, with the keys of the list replies. "holds" lists the contents as "letter|id|amount". The
// letters are those of LocalAccount::reward, and "U" a coupon, "V" a villager, "A" cash that is sent by
// letter.

namespace {

constexpr int kDraws = 5;        // the most boxes that a player can open at once
constexpr int kMembersOnly = 1;  // a "shop_type"

struct Content {
    std::string type;
    int id, amount;
};

// What this player can get from a box: each villager only once
std::vector<Content> contentsOf(LocalAccount& account, const Dictionary* box)
{
    std::vector<Content> contents;
    for (auto& entry : all<String>(box->array("holds"))) {
        auto fields = Util::DodelimiterValue(entry->get());
        // A villager who already lives with the player is skipped here, so the lists don't show
        // what a draw can't give.
        if (fields->textAt(0) == "V" && hasVillager(account, fields->textAt(1))) continue;
        // An entry "G|0|50" becomes {"G", 0, 50}.
        contents.push_back({fields->textAt(0), toInt(fields->textAt(1)), toInt(fields->textAt(2))});
    }
    return contents;
}

Dictionary* onSale(const char* list, const Dictionary& order)
{
    // Both sides are compared as text. The result is null when no offer has this number, which
    // mayBuy() accepts and refuses.
    return findRecord(localContent(list), "gid", order.text("objSeq"));
}

// The box's record in a list reply.
Ref<Dictionary> describe(LocalAccount& account, const Dictionary* box, int order)
{
    auto rewards = make<Array>();
    for (auto& [type, id, amount] : contentsOf(account, box)) {
        // Contents such as gold have no object, so id 0 isn't looked up. Without an object the id
        // itself serves as "rid", and the object type is 0.
        Ref<MapObj> object = id > 0 ? dataManager()->getObjectInfoByID(id) : nullptr;
        rewards->add(record({{"rid", object ? object->getRes_id() : id},
                             {"objType", type},
                             {"objid", id},
                             {"amount", amount},
                             {"order", rewards->count() + 1},
                             {"rwrd_obj_type", object ? object->getObjType() : 0}}));
    }
    // The offer belongs to the shared content. Removing "holds" from it directly would leave later
    // purchases without contents.
    auto entry = box->copy();
    entry->remove("holds");
    entry->set("name", localText(formatText("box.%s", box->text("gid"))));
    entry->set("order", std::to_string(order));
    entry->set("rewards", rewards);
    return entry;
}

bool mayBuy(LocalAccount& account, const Dictionary* box)
{
    // "town" must be less than the number of entries in the player's town list: 0 needs at least
    // one entry and 2 needs three.
    return box && box->integer("town") < LocalAccount::list(account.user(), "town")->count() &&
           (box->integer("shop_type") != kMembersOnly || account.isMember());
}

// What the player has bought of a box: "lasttime" is the last purchase at a discount, "buycnt" the number of
// purchases.
Dictionary* history(LocalAccount& account, int gid)
{
    auto* boxes = account.part("boxes");
    std::string key = std::to_string(gid);
    // A missing history is created on first use, also when the boxes are merely listed. With
    // "lasttime" 0, the first discount is open at once.
    if (!boxes->dictionary(key)) boxes->set(key, record({{"lasttime", 0}, {"buycnt", 0}}));
    // Points into the account, so what openBoxes() sets here is kept there.
    return boxes->dictionary(key);
}

LocalReply getrandomboxlist2(LocalAccount& account, const Dictionary&)
{
    auto list = make<Array>();
    for (auto& box : all<Dictionary>(localContent("boxes"))) {
        auto entry = describe(account, box, list->count() + 1);
        auto* bought = history(account, box->integer("gid"));
        for (const char* key : {"lasttime", "buycnt"}) entry->set(key, bought->text(key));
        entry->set("bulkyn", box->integer("game") == BoxSale::kBulk ? "Y" : "N");
        list->add(entry);
    }
    return LocalReply::success(record({{"rndShopList", list}}));
}

void grant(LocalAccount& account, const Content& content)
{
    // Villagers, cash by letter and coupons have their own ways to the player and must be handled
    // before reward(), which gets the remaining letters.
    if (content.type == "V") return giveVillager(account, std::to_string(content.id));
    // The game has no panel for won cash and wouldn't add it to the balance, so a letter brings it.
    if (content.type == "A")
        return writeMessage(account, "R", localText("pack.title"), localText("cash.text"),
                            {"C", 0, content.amount});
    if (content.type == "U") return giveCoupons(account, content.id, content.amount);
    account.reward(content.type, content.id, content.amount);
}

LocalReply rewardsReply(LocalAccount& account, Ref<Array> rewards)
{
    auto data = record({{"reward", rewards}});
    writeCoupons(account, *data);
    return LocalReply::success(data);
}

// Returns null when the box has nothing left for this player.
Ref<Dictionary> draw(LocalAccount& account, const Dictionary* box)
{
    // Read again for each draw, so a villager won with the first of five boxes can't come out of
    // the second.
    auto contents = contentsOf(account, box);
    // Must precede the draw, as there is no valid index into an empty list.
    if (contents.empty()) return nullptr;
    auto& [type, id, amount] = contents[Random::below(static_cast<uint32_t>(contents.size()))];
    grant(account, {type, id, amount});
    return record({{"objType", type}, {"objid", id}, {"amount", amount}});
}

LocalReply openBoxes(LocalAccount& account, const Dictionary& parameters, int count, bool discount)
{
    const Dictionary* box = onSale("boxes", parameters);
    if (!mayBuy(account, box)) return LocalReply::unknown();
    auto* bought = history(account, box->integer("gid"));
    int sale = box->integer("game"), before = bought->integer("buycnt");
    int64_t now = Clock::now().seconds;
    // With "lasttime" 1000 and "duetime" 600 the discount is open again from second 1600 on.
    bool discountDue =
        sale == BoxSale::kDiscount && bought->integer64("lasttime") + box->integer64("duetime") <= now;
    // Only a bulk offer allows more than one box, up to five. A discount requires the kDiscount
    // kind, so it always applies to a single box. For a limited offer, the purchases of all
    // earlier calls count towards "selllimit".
    if (count < 1 || count > (sale == BoxSale::kBulk ? kDraws : 1) ||
        (sale == BoxSale::kLimited && before >= box->integer("selllimit")) || (discount && !discountDue))
        return LocalReply::unknown();
    // All conditions on the order are checked before this, because pay() takes the money. Three
    // boxes at a price of 20 cost 60, and a failed payment leaves the history unchanged.
    if (!account.pay(box->text(discount ? "dctype" : "type"),
                     box->integer64(discount ? "dcprice" : "price") * count))
        return LocalReply::cantPay();

    bought->set("buycnt", std::to_string(before + count));
    // Only a purchase at a discount restarts the waiting time; one at the full price doesn't delay
    // the next discount.
    if (discount) bought->set("lasttime", std::to_string(now));
    auto rewards = make<Array>();
    for (int i = 0; i < count; ++i) {
        auto reward = draw(account, box);
        if (!reward) return LocalReply::unknown();
        rewards->add(reward);
    }
    return rewardsReply(account, rewards);
}

// Buys a box, or an object of the members' shop.
LocalReply buyrandombox(LocalAccount& account, const Dictionary& parameters)
{
    int id = parameters.integer("objSeq");
    // The same act serves two shops. A number that isn't among the boxes is tried as an object of
    // the members' shop.
    if (onSale("boxes", parameters)) return openBoxes(account, parameters, 1, false);
    auto* tables = dataManager();
    Ref<MapObj> thing = tables->isUnionShopItem(id) ? tables->getObjectInfoByID(id) : nullptr;
    // A number outside both shops and a player who isn't a member get the same reply.
    if (!thing || !account.isMember()) return LocalReply::unknown();
    if (!account.buy(thing)) return LocalReply::cantPay();
    account.reward("I", id, 1);
    return LocalReply::success();
}

LocalReply buyrandombox2(LocalAccount& account, const Dictionary& parameters)
{
    // Count and discount come from the request as they are; openBoxes() checks both against the
    // offer.
    return openBoxes(account, parameters, parameters.integer("objCnt"), parameters.integer("objDc") == 1);
}

LocalReply getpkgboxlist(LocalAccount& account, const Dictionary&)
{
    auto list = make<Array>();
    for (auto& package : all<Dictionary>(localContent("packages")))
        list->add(describe(account, package, list->count() + 1));
    return LocalReply::success(record({{"pkgShopList", list}}));
}

LocalReply buypkgbox(LocalAccount& account, const Dictionary& parameters)
{
    auto* wanted = firstObject(parameters);
    // Unlike a box, a package is named in the first record of "obj", so an empty list leaves it
    // null and the order is refused.
    const Dictionary* package = wanted ? onSale("packages", *wanted) : nullptr;
    if (!mayBuy(account, package)) return LocalReply::unknown();
    if (!account.pay(package->text("type"), package->integer("price"))) return LocalReply::cantPay();
    auto rewards = make<Array>();
    // Nothing is drawn here: each entry is granted and reported. The list is complete before the
    // first grant, so a villager given in this loop doesn't change it.
    for (auto& [type, id, amount] : contentsOf(account, package)) {
        grant(account, {type, id, amount});
        rewards->add(record(
            {{"objType", type}, {"item_id", id}, {"amount", amount}, {"store", "S"}, {"view", false}}));
    }
    return rewardsReply(account, rewards);
}

}  // namespace

// The acts above are visible only within this source, so a request reaches them solely through
// these entries. The keys must equal the act names that the game sends.
void addBoxActs(LocalActs& acts)
{
    acts["getrandomboxlist2"] = getrandomboxlist2;
    acts["buyrandombox"] = buyrandombox;
    acts["buyrandombox2"] = buyrandombox2;
    acts["getpkgboxlist"] = getpkgboxlist;
    acts["buypkgbox"] = buypkgbox;
}
