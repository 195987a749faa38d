/*
 * Turns a record's type code into the matching kind of town object, and works out which picture an
 * object draws from its type, state and resource number. A record passed to makeObjectWithMapObj
 * is copied before makeSpriteByMapObj picks the class. The picture names are also the keys of the
 * offset table, which is read once at construction, so a name from objectOffsetViewName can be
 * handed to objectOffSet.
 */
#include "town/objects/ObjectCreator.h"

#include "data/codes/AnimationKinds.h"
#include "engine/io/Files.h"
#include "town/buildings/Factories.h"
#include "town/buildings/THCookRoom.h"
#include "town/buildings/THFactory.h"
#include "town/buildings/THHouse.h"
#include "town/buildings/THShed.h"
#include "town/buildings/THVault.h"
#include "town/objects/Decorations.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/THCrop.h"
#include "town/objects/THLandMarkObject.h"
#include "town/objects/THTile.h"
#include "town/objects/THTree.h"

namespace {

// All crops share the pictures of seeds and sprouts, unless the seed type asks for the crop's own pictures or
// for potted ones.
std::string youngCropName(const MapObj* crop, const char* stage)
{
    // For stage "Seed" and resource number 512, the seed types 1, 2 and 3 give "512_Seed",
    // "Seed_P" and "512_Seed_P". With other numbers the name is the shared "Seed".
    enum { kOwn = 1, kPotted, kOwnPotted };
    int seed = crop->getSeed_type();
    std::string name =
        isOneOf(seed, {kOwn, kOwnPotted}) ? formatText("%d_%s", crop->getRes_id(), stage) : stage;
    return isOneOf(seed, {kPotted, kOwnPotted}) ? name + "_P" : name;
}

std::string cropName(const MapObj* crop)
{
    // A crop with number 512 is "512_1" while it grows, "512_2" when withered and plain "512" when
    // ripe. Plowed soil is "0", whatever the crop.
    switch (crop->getState()) {
        case osWater:
        case osWatering:
        case osSeed:
            return youngCropName(crop, "Seed");
        case osSprout:
            return youngCropName(crop, "Sprout");
        case osGrowing:
            return formatText("%d_1", crop->getRes_id());
        case osWither:
            return formatText("%d_2", crop->getRes_id());
        case osPlowing:
            return "0";
        default:
            return std::to_string(crop->getRes_id());
    }
}

Ref<TillhavenObject> makeFactory(MapObj* record)
{
    // Without animation info there is no object, so callers have to handle null. A theme park
    // becomes a THFactory even when its kind is kWorking.
    auto* animation = dataManager()->getAnimationInfo(record->getRes_id());
    if (!animation) return nullptr;
    if (record->getObjType() == otFactory && animation->kind == AnimationKind::kWorking)
        return make<THFactoryShed>(record);
    return make<THFactory>(record);
}

}  // namespace

ObjectCreator::ObjectCreator()
    : offsets_(readDictionary(dataManager()->getResourceFilePath("Object_OffsetLoc.plist")))
{}

Ref<TillhavenObject> ObjectCreator::makeObjectWithMapObj(MapObj* record) const
{
    Ref<MapObj> copy = MapObj::mapObjWithMapObj(record);
    return copy ? makeSpriteByMapObj(copy) : nullptr;
}

Ref<TillhavenObject> ObjectCreator::makeSpriteByMapObj(MapObj* record) const
{
    // An empty field and a crop share one class because the same object switches between the two
    // types as it is sown and cleared. A type without a case of its own becomes a plain THObject.
    switch (record->getObjType()) {
        case otEmptyField:
        case otCrop:
            return make<THCrop>(record);
        case otTree:
            return make<THTree>(record);
        case otShed:
            return make<THShed>(record);
        case otFactory:
        case otThemePark:
            return makeFactory(record);
        case otVault:
            return make<THVault>(record);
        case otFieldMap:
            return nullptr;
        case otTile:
            return make<THTile>(record);
        case otMyHouse:
            return make<THHouse>(record);
        case otSky:
            return make<THSkyObject>(record);
        case otLandMark:
            return make<THLandMarkObject>(record);
        case otCookRoom:
            return make<THCookRoom>(record);
        default:
            return make<THObject>(record);
    }
}

std::string ObjectCreator::objectViewName(const MapObj* record)
{
    int type = record->getObjType(), state = record->getState(), picture = record->getRes_id();
    if (type == otCrop) return cropName(record);
    if (type == otMyHouse) return formatText("%d_%d", picture, record->getUserUpgradeStep());
    // A tree has one picture until it is half grown, a second until it is ripe, then its bare
    // number: "30_1", "30_2", "30".
    if (type == otTree && isOneOf(state, {osWater, osSeed, osPlowing, osWatering}))
        return formatText("%d_1", picture);
    if (type == otTree && state == osGrowing) return formatText("%d_2", picture);
    if (state == osBuilding && record->isWorkshop()) {
        return formatText("Building_%d_%d_%02d", record->getObjWidth(), record->getObjHeight(),
                          record->getConstructionStep());
    }
    return std::to_string(picture);
}

std::string ObjectCreator::objectOffsetViewName(const MapObj* record)
{
    // All pictures of a tree share one entry in the offset table. Other objects are looked up by
    // the exact picture they show.
    return record->getObjType() == otTree ? std::to_string(record->getRes_id()) : objectViewName(record);
}

Point ObjectCreator::objectOffSet(const std::string& picture) const
{
    // A missing table, picture or coordinate gives a default Point instead of an error.
    const Dictionary* offset = offsets_ ? offsets_->dictionary(picture) : nullptr;
    if (!offset || !offset->has("x") || !offset->has("y")) return {};
    return {float(offset->integer("x")), float(offset->integer("y"))};
}
