/*
 * Turns the server's box entries into sorted records and credits the contents of boxes to the
 * player. read keeps the entries that fit the wanted kind and builds each box with its rewards,
 * using helpers that fill only the fields the kind has. open credits each reward through receive
 * and then hands the same list to the screens.
 */
#include "net/replies/shop/BoxList.h"

#include "data/codes/Currency.h"
#include "data/codes/RewardLetters.h"
#include "data/records/MapObj.h"
#include "data/records/shop/THRandomBox.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

namespace BoxList {

namespace {

Ref<THRandomBoxReward> rewardFrom(const Dictionary* entry, Kind kind)
{
    if (!entry->get<String>("objType")) return nullptr;
    auto reward = make<THRandomBoxReward>();
    std::string type = entry->text("objType");
    // For a known letter the rid comes from the object's definition, otherwise from the entry
    // itself. If a known letter has no definition, the rid of the new record is left as it was.
    if (Coding::kLetter.decode(type)) {
        // A missing id must not be read as 0, the id of the empty field.
        auto definition =
            entry->get<String>("objid") ? reply::objectOf(entry->integer("objid")) : Ref<MapObj>();
        if (definition) reward->setRid(definition->getRes_id());
    } else {
        reward->setRid(entry->integer("rid"));
    }
    reward->setRewardType(type);
    reward->setObjid(entry->integer("objid"));
    reward->setAmount(entry->integer("amount"));
    reward->setOrder(entry->integer("order"));
    if (kind != Kind::Vip) reward->setRewardObjType(entry->text("rwrd_obj_type"));
    return reward;
}

// Sorts in ascending order, so 3, 1, 2 becomes 1, 2, 3. The casts are unchecked, so T must match
// what the list holds.
template <class T>
void sortByOrder(Array* list)
{
    list->sort(
        [](Object* a, Object* b) { return static_cast<T*>(a)->getOrder() < static_cast<T*>(b)->getOrder(); });
}

Ref<THRandomBox> boxFrom(const Dictionary* entry, Kind kind)
{
    auto box = make<THRandomBox>();
    box->setGid(entry->integer("gid"));
    box->setResid(entry->integer("resid"));
    box->setName(entry->text("name"));
    box->setRbType(entry->text("type"));
    box->setPrice(entry->integer("price"));
    box->setRbBadge(entry->text("badge"));
    box->setOrder(entry->integer("order"));
    // Packages skip the discount, time and limit fields, which keep the initial values of the
    // record.
    if (kind != Kind::Package) {
        box->setDcPrice(entry->integer("dcprice"));
        box->setDCType(entry->text("dctype"));
        box->setGameType(entry->text("game"));
        box->setDueTime(entry->integer64("duetime"));
        box->setbulkyn(entry->text("bulkyn"));
        box->setSellLimit(entry->integer("selllimit"));
        box->setLastTime(entry->integer64("lasttime"));
        box->setBuyCNT(entry->integer("buycnt"));
    }
    // Vip boxes are given no town, just as rewardFrom leaves out the reward's object type for
    // them.
    if (kind != Kind::Vip) box->setTown(entry->integer("town"));
    auto rewards = make<Array>();
    for (auto& reward : all<Dictionary>(entry->array("rewards"))) rewards->add(rewardFrom(reward, kind));
    // Sorted by the rewards' own order, which is separate from the order of the boxes that read
    // applies.
    sortByOrder<THRandomBoxReward>(rewards);
    box->setRewardList(rewards);
    return box;
}

bool belongsTo(const Dictionary* entry, Kind kind)
{
    enum { kOnlyBoxShop = 0, kOnlyVipShop = 1 };  // "shop_type"; any other box is sold in both
    int shop = entry->integer("shop_type");
    // Each shop rejects only the other's exclusive boxes. Type 0 passes for RandomBox (0 != 1) but
    // not for Vip (0 != 0), type 1 the reverse, and type 2 passes for both. Packages ignore the
    // field.
    return kind == Kind::Package || shop != (kind == Kind::Vip ? kOnlyBoxShop : kOnlyVipShop);
}

}  // namespace

Ref<Array> read(const Array* entries, Kind kind)
{
    auto boxes = make<Array>();
    for (auto& entry : all<Dictionary>(entries)) {
        // Filtered before conversion, so no record is built for a box of the other shop.
        if (belongsTo(entry, kind)) boxes->add(boxFrom(entry, kind));
    }
    sortByOrder<THRandomBox>(boxes);
    return boxes;
}

void receive(const Dictionary* reward)
{
    auto* store = dataManager();
    std::string type = reward->text("objType");
    int amount = reward->integer("amount");
    // item_id takes precedence when an entry has both ids, and the same key is used for the check
    // and the reading below.
    const char* key = reward->get<String>("item_id") ? "item_id" : "objid";
    // Gift letters are translated to the ordinary ones, so the comparisons below need to know just
    // one coding. A letter that does not decode stays as it is.
    if (auto gift = Coding::kGiftLetter.decode(type)) type = Coding::kLetter.encode(*gift);
    // Currencies need no id, so they are paid before the id is checked. Anything else without an
    // id gives nothing.
    if (reply::payCurrency(type, amount) || !reward->get<String>(key)) return;
    int id = reward->integer(key);
    // The type decides where the reward goes: products to the inventory, objects to the storage.
    // Other types are passed over.
    if (type == RewardLetter::kProduct)
        store->addItemToInven(reply::productOf(id).get(), amount);
    else if (type == RewardLetter::kObject)
        store->addItemToStorage(reply::objectOf(id), amount);
}

void open(Array* rewards)
{
    for (auto& reward : all<Dictionary>(rewards)) receive(reward);
    uiManager()->setRandomBoxReward(rewards);
}

}  // namespace BoxList
