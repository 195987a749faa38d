/*
 * Puts the villagers on the town field, keeps each one at the right depth among the placed
 * objects, and ends a drag by letting the villager fall. The villager manager owns the villagers
 * and their rules; the layer supplies positions, depths and the moment of the drop. A drop runs in
 * two parts: `setVillager` remembers the villager and its tile and starts the fall, and
 * `villagerDropEnd` uses both when the fall is over.
 */
#include <ranges>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

// The villagers on the field: where they start, their depth among the objects, and how they are dropped.

namespace {

constexpr int kBetweenObjects = DepthList::kIndexStep / 2, kInEmptyTown = 15;
constexpr float kFeetAboveGround = 40, kFall = 0.2f;

struct Depth {
    int z, objectId;  // `objectId`: the object next to which the villager is drawn; 0 for none
};

// A villager is in front of the first object that the tile covers, or else behind the last upright object
// that covers the tile.
Depth depthAt(int col, int row, const TownFieldLayer& field)
{
    // Ground objects are searched from the front and the first match wins, so the result depends
    // on the order of the list.
    const PlacedObjects& ground = field.getObjList();
    for (auto& object : ground) {
        const MapObj* record = object->getMapObj();
        if (col >= record->endCol() && row >= record->endRow())
            return {object->getMapOrderIndex() + kBetweenObjects, record->getObjID()};
    }
    // The sky list is searched before the ground list, so an upright sky object decides the depth
    // even if a ground object would match too.
    for (auto* list : {&field.getSkyObjList(), &ground}) {
        for (auto& object : *list | std::views::reverse) {
            const MapObj* record = object->getMapObj();
            if (col < record->getCol() && row < record->getRow() && record->hasHeight())
                return {object->getMapOrderIndex() - kBetweenObjects, record->getObjID()};
        }
    }
    return {ground.empty() ? kInEmptyTown : ground.front()->getMapOrderIndex() + kBetweenObjects, 0};
}

}  // namespace

void TownFieldLayer::showVillager()
{
    // The old villagers go first, so every early return below leaves a field without villagers.
    villagerManager()->removeAllVillager();
    if (dataManager()->isDefaultTown() && villagerManager()->needsActionList()) {
        villagerManager()->vilActListMake();
        villagerManager()->resetCurrentAppearVillagerIDList();
    }
    if (villagerManager()->skipCreateVillager()) return;
    villagerManager()->letNewVillagersIn();

    Ref<Array> ids = villagerManager()->getCurrentVillagerIDList(), roads = dataManager()->getWalkList();
    if (!ids || !roads || roads->empty()) return;
    for (auto& id : ids->snapshot()) {
        // Each villager draws its own road, so two can start on the same one. The check for an
        // empty list above matters here, because a draw below 0 has no valid result.
        auto* road = roads->at<Dictionary>(int(Random::below(uint32_t(roads->count()))));
        villagerManager()->createVillager(textOf(id), {road->real("x"), road->real("y")}, this);
    }
}

void TownFieldLayer::addVillagerObject(TillhavenObject* object)
{
    if (object) addVillagerObject(object->getMapObj());
}

void TownFieldLayer::addVillagerObject(MapObj* record)
{
    villagerManager()->addTownVillagersAppearInfo(record);
    villagerManager()->checkInstantMessage_NewVillager();
}

void TownFieldLayer::removeVillagerObject(TillhavenObject* object)
{
    if (object) removeVillagerObject(object->getMapObj());
}

void TownFieldLayer::removeVillagerObject(MapObj* record)
{
    villagerManager()->removeTownVillagersAppearInfo(record);
}

void TownFieldLayer::showVillagerInstantMessage(Dictionary* message)
{
    if (message && message->boolean("MsgType")) uiManager()->showInstantMessageView(message);
}

void TownFieldLayer::resetSocialPanels() { villagerManager()->resetSocialPanels(); }

void TownFieldLayer::villagerZOrder(Villager* villager)
{
    // The tile is looked up at the feet, not at the villager's position. For a height of 100 the
    // offset in y is 40 - 50 = -10.
    Point feet =
        villager->getPosition() + Point{0, kFeetAboveGround - villager->getVillagerSize().height / 2};
    Point tile = uiManager()->getLocationByTileInfo(feet);
    auto& known = villager->knownDepth();
    // The search through the objects is repeated only when the villager enters another tile or one
    // of the two lists changes. The collision check below still runs on every call.
    if (int revision = ground_.revision() + sky_.revision();
        known.revision != revision || known.tile != tile) {
        Depth depth = depthAt(int(tile.x), int(tile.y), *this);
        villager->setZOrderTargetId(depth.objectId);
        known = {tile, revision, depth.z};
    }
    villager->setDepth(this, known.z);
    villagerManager()->villagerCollision(villager, this);
}

void TownFieldLayer::setVillager(Villager* villager, Point dropTile)
{
    unselectObject();
    // Both fields must be set before the action starts, because `villagerDropEnd` gets no
    // arguments and reads them.
    droppedVillager_ = villager;
    dropTile_ = dropTile;
    villager->releaseShadow();
    villager->runAction(sequence({moveBy(kFall, villager->getDropPoint() - villager->getPosition()),
                                  call({this, &TownFieldLayer::villagerDropEnd})}));
}

void TownFieldLayer::villagerDropEnd()
{
    // The field is emptied at once, so a second call ends at the next line. The local reference
    // keeps the villager alive until its ID has been used and it has been removed.
    Ref<Villager> villager = std::exchange(droppedVillager_, nullptr).get();
    if (!villager) return;
    SoundUtil::playSound("effect_obj_villager_handlingDown");
    villagerManager()->dropVillager(villager->getVillagerId(), dropTile_, this);
    villagerManager()->removeVillager(villager);
    uiManager()->setIsVilDropIng(false);
    unselectObject();
}

void TownFieldLayer::forceDropVillager()
{
    if (auto villager = editedVillager_.hold()) villager->forceDropVillager();
}
