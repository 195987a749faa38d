/*
 * atOnceAll() is the way in: it picks the builder for the requested action and hands the finished
 * request to the game manager. Watering, harvesting, cleaning and sowing change the objects while
 * their entries are collected, whereas stays and hearts are only read. BulkWork sums experience
 * and gold over the first three and turns them into the totals of the request.
 * getAtOnceDoObjectInfo() counts what each action would find and changes nothing.
 */
#include <cmath>
#include <map>

#include "data/codes/BulkActions.h"
#include "data/codes/CashCodes.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "game/flow/GameManager.h"
#include "game/rules/HarvestYield.h"
#include "town/buildings/FarmStayObject.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/THCrop.h"
#include "ui/screens/UIManager.h"

// Finds the objects that a bulk action affects, and builds the action's request. Building a request also
// applies the action to the objects on the field.

namespace {

Ref<Dictionary> entryOf(std::initializer_list<std::pair<const char*, std::string>> members)
{
    auto entry = make<Dictionary>();
    for (auto& [key, value] : members) entry->set(key, value);
    return entry;
}

Ref<Dictionary> requestOf(const char* key, Ref<Array> entries)
{
    auto request = make<Dictionary>();
    request->set(key, entries);
    return request;
}

// Both the count for the menu and the request use this test, so they agree on which buildings
// qualify.
bool hasWaitingGuest(const MapObj& record)
{
    if (!takesGuests(&record)) return false;
    const FarmStayInfo* stay = dataManager()->findFarmStayWithObjUid(record.getUid());
    return stay && stay->getStatus() == StayStatus::kRequested && record.getState() == osSeed;
}

std::vector<Ref<Dictionary>> villagersWithHearts()
{
    std::vector<Ref<Dictionary>> found;
    Ref<Array> villagers = dataManager()->getVillagerData();
    for (int i = 0; villagers && i < villagers->count(); ++i) {
        auto* villager = villagers->at<Dictionary>(i);
        if (villager && DataManager::getSocialVil(villager)) found.push_back(villager);
    }
    return found;
}

// Waters, harvests or cleans one object after another, and keeps the entries and totals of the request.
class BulkWork {
public:
    void water(TillhavenObject& object)
    {
        // The experience is read before the action and the object's string after it, so the entry
        // describes the object as the action leaves it. clean() keeps the same order.
        experience_ += object.getMapObj()->getExp_watering();
        object.onOnceWater();
        addEntry(object, "", "water");
    }

    void clean(TillhavenObject& object)
    {
        experience_ += object.getMapObj()->getExp_cleaning();
        object.onOnceClean();
        addEntry(object, "", "clean");
    }

    void harvest(TillhavenObject& object);
    Ref<Dictionary> request(int state) const;

private:
    Dictionary* addEntry(const TillhavenObject& object, const std::string& product, const char* type)
    {
        auto entry = entryOf(
            {{"objData", object.getMapObj()->getObjectString()}, {"product", product}, {"type", type}});
        entries_->add(entry);
        // The array holds the entry, so the plain pointer stays valid for harvest() to add more
        // members.
        return entry;
    }

    Ref<Array> entries_ = make<Array>();
    int64_t experience_ = 0, upgradeExperience_ = 0, gold_ = 0;
};

void BulkWork::harvest(TillhavenObject& object)
{
    // Keeps the old record alive, as harvesting may give the object another one. The product and
    // the good-crop mark come from this record, the entry's objData from the object's current one.
    Ref<MapObj> record = object.getMapObj();
    Ref<MapObj> product = MapObj::mapObjWithID(record->getProduct_id());
    // A vault needs no product. Another object without a valid one is skipped, before it changes
    // or adds to the totals.
    if (record->getObjType() != otVault && (!product || !product->isProduct())) return;

    object.dropBeginnersExp();
    int experience = record->getExp_harvesting(), gold = record->getHarvestGold();
    bool revived = record->getIsRevivalPhoto();
    experience_ += experience;
    upgradeExperience_ += record->getUpgradeExpHarvesting();
    gold_ += gold;
    const FarmStayInfo* stay = object.getFarmStayInfo();
    // Noted as a plain value now, because the stays are forgotten before the entry is written.
    bool hadGuest = stay && stay->getStatus() == StayStatus::kAccepted;

    object.onOnceHarvest();
    if (auto* factory = as<FarmStayObject>(&object)) factory->forgetFarmStays();

    Dictionary* entry = addEntry(object, harvestProduct(record), "harvest");
    entry->set("gold", std::to_string(gold));
    entry->set("isRevive", revived ? "Y" : "N");
    if (hadGuest && experience > 0) entry->set("exp", std::to_string(experience));
    entry->set("acquire", record->getIsGoodCrop() ? "Y" : "N");
}

Ref<Dictionary> BulkWork::request(int state) const
{
    auto base = static_cast<float>(experience_);
    int bonus = 0, sum = 0;
    if (state == osComplete) {
        // Harvest only: the buff raises the base, and upgrade experience is added without it. The
        // bonus is rounded up. With base 100, buff 0.25, upgrade 5 and bonus rate 0.25, `earned`
        // is 130, the bonus 33 and the sum 163.
        int earned = cutToInt(base + base * dataManager()->getBuffData(kBuffHarvestExp) +
                              static_cast<float>(upgradeExperience_));
        bonus = cutToInt(
            std::ceil(static_cast<float>(earned) * dataManager()->getOnceBonusExpInfo(BulkBonus::kHarvest)));
        sum = cutToInt(static_cast<double>(earned) + bonus);
    } else {
        // Watering and cleaning have neither buff nor rounding up: base 40 at a rate of 0.25 gives
        // a bonus of 10 and a sum of 50.
        float extra = base * dataManager()->getOnceBonusExpInfo(state == osWater ? BulkBonus::kWater
                                                                                 : BulkBonus::kClean);
        bonus = cutToInt(extra);
        sum = cutToInt(base + extra);
    }
    auto request = requestOf("obj", entries_);
    // sumExp already contains bnsExp, so the two must not be added. All three totals are encoded
    // before they become text, and whoever reads them has to decode them.
    request->set("sumExp", std::to_string(Util::encodeXOR(sum)));
    request->set("bnsExp", std::to_string(Util::encodeXOR(bonus)));
    request->set("bnsGold", std::to_string(Util::encodeXOR(cutToInt(static_cast<double>(gold_)))));
    return request;
}

}  // namespace

Ref<Dictionary> TownFieldLayer::getAtOnceDoObjectInfo() const
{
    using namespace BulkAction;
    std::map<AtOnce_Do_Type, size_t> counts{{kHearts, villagersWithHearts().size()}};
    for (auto& object : getObjList()) {
        ++counts[object->atOnceDoType()];
        // Comes on top of the object's own type, so one building can count for two actions.
        if (hasWaitingGuest(*object->getMapObj())) ++counts[kAcceptStays];
    }
    auto info = make<Dictionary>();
    // An action without objects gets a count of 0, so all six keys are present.
    for (AtOnce_Do_Type kind : {kWater, kHarvest, kClean, kAcceptStays, kHearts, kSow})
        info->set(std::to_string(kind), std::to_string(counts[kind]));
    return info;
}

void TownFieldLayer::atOnceAll(Dictionary* action)
{
    using namespace BulkAction;
    AtOnce_Do_Type kind = action ? action->integer("actionType") : kNone;
    Ref<Dictionary> request = kind == kWater         ? doGetActionAllObjectInfoData(osWater)
                              : kind == kHarvest     ? doGetActionAllObjectInfoData(osComplete)
                              : kind == kClean       ? doGetActionAllObjectInfoData(osWither)
                              : kind == kAcceptStays ? doAcceptFarmstayAllObjectInfoData()
                              : kind == kHearts      ? doGetHeartAllObjectInfoData()
                              : kind == kSow         ? doCropAllObjectInfoData()
                                                     : nullptr;
    // A null or unknown action gives no request and sends nothing. A request with an empty list is
    // still sent.
    if (request) gameManager()->doAtOnce(kind, request);
    // Runs in either case, so the menu doesn't stay disabled when there was nothing to send.
    uiManager()->setMenuEnable(true);
}

Ref<Dictionary> TownFieldLayer::doGetActionAllObjectInfoData(int state)
{
    BulkWork work;
    // Walks a copy of the lists, so an action may change the town without disturbing the loop.
    for (auto& object : allObjects()) {
        const MapObj* record = object->getMapObj();
        bool produces = isOneOf(record->getObjType(), {otCrop, otTree}) || record->isWorkshop();
        // `state` selects the objects and also the work: osWater is watered, osComplete harvested
        // and osWither cleaned.
        if (!produces || record->getState() != state) continue;
        if (state == osWater) work.water(*object);
        if (state == osComplete) work.harvest(*object);
        if (state == osWither) work.clean(*object);
    }
    return work.request(state);
}

Ref<Dictionary> TownFieldLayer::doAcceptFarmstayAllObjectInfoData()
{
    auto factories = make<Array>();
    for (auto& object : getObjList()) {
        if (hasWaitingGuest(*object->getMapObj())) factories->add(object->getMapObj()->getObjectString());
    }
    return requestOf("mapInfo", factories);
}

Ref<Dictionary> TownFieldLayer::doGetHeartAllObjectInfoData()
{
    auto entries = make<Array>();
    for (auto& villager : villagersWithHearts()) {
        entries->add(entryOf({{"villseq", DataManager::getSocialVilID(villager)},
                              {"tcnt", DataManager::getSocialVilCount(villager)}}));
    }
    return requestOf("touchVillager", entries);
}

Ref<Dictionary> TownFieldLayer::doCropAllObjectInfoData()
{
    auto entries = make<Array>();
    for (auto& object : allObjects()) {
        auto* field = as<THCrop>(object);
        if (!field || field->getMapObj()->getObjType() != otEmptyField ||
            field->getMapObj()->getState() != osEmpty)
            continue;
        // Sows first and fetches the record afterwards, so the entry describes the sown field and
        // not the empty one.
        field->seedField(true);
        const MapObj* sown = field->getMapObj();
        entries->add(
            entryOf({{"objSeq", std::to_string(sown->getUid())}, {"objData", sown->getObjectString()}}));
    }
    return requestOf("obj", entries);
}
