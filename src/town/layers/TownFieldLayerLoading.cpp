/*
 * Builds the shown town's objects from its map records, a few a frame, while the loading scene is
 * up. async_UpdateMapInfo() clears the field and copies the records, and each later step is a
 * scheduled method that hands over to the next through continueWith(). The steps share loading_:
 * its done counter starts from zero with each step, and its lists carry the objects from creation
 * to the depth lists ground_ and sky_. Ground objects go before sky objects, both in sorting and
 * in numbering. A town without records skips to finishGround() and closeLoading().
 */
#include <algorithm>

#include "data/codes/LoadingCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/rules/FarmStayManager.h"
#include "town/layers/TownFieldGrid.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/CLoadingScene.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

// A town is loaded in three steps: create the objects, sort them by depth, and give them their depth indices.
// Each frame handles only a few objects, so that the loading scene keeps moving.

namespace {

constexpr size_t kCreatedAFrame = 10;
constexpr size_t kGroundLayeredAFrame = 20, kSkyLayeredAFrame = 10;
constexpr size_t kGroundNumberedAFrame = 40, kSkyNumberedAFrame = 20;
constexpr double kLayeringShare = 0.8;  // the sorting's share of the progress bar; the numbering has the rest

// An empty total counts as complete, which also avoids dividing by zero. The casts keep the
// fraction: 3 of 4 gives 0.75, where whole numbers would give 0.
double part(size_t done, size_t total) { return total ? double(done) / double(total) : 1; }
void showProgress(double progress)
{
    uiManager()->loadingSceneProgress(float(progress), LoadingPhase::kTown);
}

// A crop that a friend revived stays ripe, and shows that friend's photo.
bool showRevival(TillhavenObject* crop)
{
    // Leaves the record untouched and returns false unless it is a crop in osComplete or osWither
    // that has revive data. A withered crop is put back to osComplete, and its expire time is
    // cleared.
    MapObj* record = crop->getMapObj();
    bool grown = record->getState() == osComplete || record->getState() == osWither;
    if (record->getObjType() != otCrop || !grown) return false;
    auto* revival = dataManager()->getReviveData(record->getUid());
    if (!revival) return false;
    crop->showRevivalPhoto(revival);
    record->setState(osComplete);
    record->setExpireTime(0);
    record->setIsRevivalPhoto(true);
    crop->closeObjectStatePanel();
    return true;
}

// Hands both kinds of stay to the object but returns just the ordinary one, or null. The callers
// open their panels by that result, so a secret stay alone doesn't open a status panel.
FarmStayInfo* takeStays(TillhavenObject* factory)
{
    int64_t uid = factory->getMapObj()->getUid();
    auto* stay = dataManager()->findFarmStayWithObjUid(uid);
    factory->setFarmStayInfo(stay);
    factory->setSecretFarmStayInfo(dataManager()->findSecretFarmStayWithObjUid(uid));
    return stay;
}

// The revival comes before initState(), so that a withered crop which a friend revived is already
// osComplete when its state is initialised. The panel is for a stay that is still requested, on an
// object in osSeed.
void setUpAtHome(TillhavenObject* object)
{
    showRevival(object);
    if (takesGuests(object->getMapObj())) {
        auto* stay = takeStays(object);
        if (stay && stay->getStatus() == StayStatus::kRequested && object->getMapObj()->getState() == osSeed)
            object->showFarmStayStatusPanel();
    }
    object->initState();
}

// Here a stay of any status shows its panel, unlike at home. Without a stay, the request panel
// needs an object in osSeed, a mode other than kNeighbourTown and the consent of canAskToStay().
// The NPC neighbour's town gets neither panel.
void setUpOnVisit(TillhavenObject* object)
{
    object->initState();
    const MapObj* record = object->getMapObj();
    if (takesGuests(record) && dataManager()->getFriendSeq() != kNpcNeighbourId) {
        if (takeStays(object))
            object->showFarmStayStatusPanel();
        else if (record->getState() == osSeed && !inMode({MenuMode::kNeighbourTown}) &&
                 FarmStayManager::shareInstance()->canAskToStay(dataManager()->getFUID()))
            object->showFarmStayRequestPanel();
    }
    bool withered = record->getObjType() == otCrop && record->getState() == osWither;
    // The picket is for a withered crop without revive data, and needs a revive count above zero.
    // showRevival() comes first in the condition, so it runs for every object, withered or not.
    if (!showRevival(object) && withered && dataManager()->getReviveCount() > 0) object->showRevivalPicket();
}

}  // namespace

void TownFieldLayer::async_UpdateMapInfo()
{
    auto* data = dataManager();
    auto* villagers = villagerManager();
    villagers->initTownVillagersAppearInfo();
    if (data->isMyTown() && data->isDefaultTown() && data->hasWitherCrop() && villagers->needsActionList())
        villagers->onBadVillager();
    villagers->removeAllVillager();
    callIf(uiManager()->getLoadingScene(), &CLoadingScene::withholdTip);

    // Stops a load that is still running. This has to precede the reset of loading_ below, because
    // the reset forgets which step is scheduled, and that step would then go on running against
    // cleared lists.
    continueWith(nullptr);
    grid_.reset();
    gridShown_ = false;
    ground_.clear();
    sky_.clear();
    removeAllChildren();
    loading_ = {};
    if (auto* records = data->getMapInfo()) loading_.records = records->snapshot();
    // Reached both when there is no map info and when it holds no records. No step is set
    // meanwhile, so buildMore() returns false until onNoneMapData() has run.
    if (loading_.records.empty()) return scheduleOnce(&TownFieldLayer::onNoneMapData, 0.01f);
    continueWith(&TownFieldLayer::async_createTHObject);
}

// Replaces the running step, or just stops it when given null. Resetting done here lets each step
// count from zero, so a step must not hand over before it has finished its own list.
void TownFieldLayer::continueWith(LoadStep step)
{
    if (loading_.step) unschedule(loading_.step);
    loading_.step = step;
    loading_.done = 0;
    if (step) schedule(step);
}

void TownFieldLayer::async_createTHObject()
{
    size_t& done = loading_.done;
    // With 25 records, done goes to 10, 20 and 25 in three calls. It counts records, not objects,
    // so a record that yields no object is passed over and can't stall the step.
    for (size_t end = std::min(done + kCreatedAFrame, loading_.records.size()); done < end; ++done) {
        Ref<TillhavenObject> object = uiManager()->makeObjectWithMapObj(as<MapObj>(loading_.records[done]));
        if (!object) continue;
        villagerManager()->addTownVillagersAppearInfo(object->getMapObj());
        putOnItsTile(object);
        loading_.created.push_back(object);
        dataManager()->isMyTown() ? setUpAtHome(object) : setUpOnVisit(object);
    }
    if (done == loading_.records.size()) continueWith(&TownFieldLayer::async_addAllTHObject);
}

void TownFieldLayer::async_addAllTHObject()
{
    // Splits the objects by type but keeps the order of creation within each list. Both lists are
    // complete before the sorting starts, so their sizes can serve as totals for the progress.
    for (auto& object : loading_.created)
        (object->getMapObj()->getObjType() == otSky ? loading_.sky : loading_.ground).push_back(object);
    continueWith(&TownFieldLayer::async_zOrderCompare);
}

// Inserts up to `budget` objects. Returns whether all created objects are in the list now.
bool TownFieldLayer::insertSome(DepthList& list, const PlacedObjects& created, size_t budget)
{
    size_t& done = loading_.done;
    for (size_t end = std::min(done + budget, created.size()); done < end; ++done) {
        list.insert(created[done]);
        show(created[done]);
    }
    return done == created.size();
}

void TownFieldLayer::async_zOrderCompare()
{
    bool finished = insertSome(ground_, loading_.ground, kGroundLayeredAFrame);
    // With 50 ground objects, the first call sorts 20 and shows 0.8 * 20 / 50 = 0.32. Without
    // ground objects nothing is shown here, since part() would return 1 and the bar would jump to
    // 0.8.
    if (!loading_.ground.empty()) showProgress(kLayeringShare * part(loading_.done, loading_.ground.size()));
    if (finished) continueWith(&TownFieldLayer::async_zOrderCompareComplete);
}

void TownFieldLayer::async_zOrderCompareComplete() { continueWith(&TownFieldLayer::async_zOrderSkyCompare); }

void TownFieldLayer::async_zOrderSkyCompare()
{
    bool finished = insertSome(sky_, loading_.sky, kSkyLayeredAFrame);
    if (loading_.ground.empty()) showProgress(part(loading_.done, loading_.sky.size()));
    if (finished) continueWith(&TownFieldLayer::async_zOrderSkyCompareComplete);
}

void TownFieldLayer::async_zOrderSkyCompareComplete()
{
    continueWith(nullptr);
    // The lists have served their purpose, so their references are dropped. nextIndex must be set
    // after this reset, or it would be lost.
    loading_ = {};
    loading_.nextIndex = ground_.frontIndex();
    finishGround();
    continueWith(&TownFieldLayer::ReorderMapData);
}

// Numbers up to `budget` objects. Returns whether all objects have their depth index and their cells now.
bool TownFieldLayer::numberSome(DepthList& list, size_t budget)
{
    const PlacedObjects& objects = list.objects();
    size_t& done = loading_.done;
    for (size_t end = std::min(done + budget, objects.size()); done < end; ++done) {
        DepthList::setDepth(objects[done], loading_.nextIndex);
        dataManager()->insertMapObject(objects[done]->getMapObj());
        loading_.nextIndex -= DepthList::kIndexStep;
    }
    if (done < objects.size()) return false;
    if (!objects.empty()) list.sort(objects.back());
    return true;
}

void TownFieldLayer::ReorderMapData()
{
    bool finished = numberSome(ground_, kGroundNumberedAFrame);
    // Fills the rest of the bar: 40 of 100 objects give 0.8 + 0.2 * 0.4 = 0.88.
    showProgress(kLayeringShare + (1 - kLayeringShare) * part(loading_.done, getObjList().size()));
    if (finished)
        continueWith(sky_.count() ? &TownFieldLayer::ReorderSkyMapData : &TownFieldLayer::closeLoading);
}

void TownFieldLayer::ReorderSkyMapData()
{
    if (numberSome(sky_, kSkyNumberedAFrame)) continueWith(&TownFieldLayer::closeLoading);
}

// Runs one portion of the current step at once, outside the schedule. It returns false when the
// layer is inactive, no step is set or just the closing is left, so a caller can repeat it until
// then.
bool TownFieldLayer::buildMore()
{
    if (!isActive() || !loading_.step || loading_.step == &TownFieldLayer::closeLoading) return false;
    (this->*loading_.step)();
    return true;
}

void TownFieldLayer::closeLoading()
{
    // Stays scheduled and asks again each frame until the loading scene has been seen. If there is
    // no such scene, it closes right away.
    if (auto* scene = uiManager()->getLoadingScene(); scene && !scene->hasBeenSeen()) return;
    continueWith(nullptr);
    updateFarmStayPanel();
    uiManager()->stopLoadingScene();
}

void TownFieldLayer::onNoneMapData()
{
    finishGround();
    continueWith(&TownFieldLayer::closeLoading);
}

// Shared by towns with and without records. updateGrid() makes a new grid here, because
// async_UpdateMapInfo() dropped the old one along with the other children.
void TownFieldLayer::finishGround()
{
    setScale(1);
    setPositionByBG();
    updateGrid();
    touchedObject_.reset();
    callIf(callIf(town(), &TownScene::getTileLayer), &TownTileLayer::updateCliff);
    uiManager()->loadTownDataComplete();
}
