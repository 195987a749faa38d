#include "net/replies/shop/BoxList.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "net/replies/Reply.h"
#include "shop/boxes/THRandomBox.h"
#include "shop/boxes/THRandomBoxReward.h"

namespace BoxList {

namespace {

Ref<THRandomBoxReward> rewardFrom(const Dictionary* entry, Kind kind)
{
    if (!entry->get<String>("objType")) return nullptr;
    auto reward = make<THRandomBoxReward>();
    std::string type = entry->text("objType");
    if (type == "G" || type == "C" || type == "H") {
        // 0 is an object too.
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
    if (kind != Kind::Vip) box->setTown(entry->integer("town"));
    auto rewards = make<Array>();
    if (auto* entries = entry->array("rewards")) {
        for (auto& reward : *entries) {
            if (auto* source = as<Dictionary>(reward)) rewards->add(rewardFrom(source, kind));
        }
    }
    sortByOrder<THRandomBoxReward>(rewards);
    box->setRewardList(rewards);
    return box;
}

// "shop_type": 0 only random boxes, 1 only the VIP shop, 2 both.
bool belongsTo(const Dictionary* entry, Kind kind)
{
    int shop = entry->integer("shop_type");
    return kind == Kind::Package || shop != (kind == Kind::Vip ? 0 : 1);
}

}  // namespace

Ref<Array> read(const Array* entries, Kind kind)
{
    auto boxes = make<Array>();
    for (auto& entry : *entries) {
        auto* source = as<Dictionary>(entry);
        if (source && belongsTo(source, kind)) boxes->add(boxFrom(source, kind));
    }
    sortByOrder<THRandomBox>(boxes);
    return boxes;
}

void receive(const Dictionary* reward)
{
    auto* store = dataManager();
    std::string type = reward->text("objType");
    int amount = reward->integer("amount");
    if (type == "G" || type == "H" || type == "C") {
        reply::pay(type, amount);
        return;
    }
    if (!reward->get<String>("item_id")) return;
    int id = reward->integer("item_id");
    if (type == "P")
        store->addItemToInven(reply::productOf(id).get(), amount);
    else if (type == "I")
        store->addItemToStorage(reply::objectOf(id), amount);
}

}  // namespace BoxList
