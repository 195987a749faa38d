#include "net/replies/town/FieldReceiver.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "game/flow/GameManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

// The first of the states that follow each other by the clock alone.
int workOf(const MapObj& object)
{
    const int state = object.getState();
    if (state >= osSeed && state <= osWither) return osSeed;
    return state == osCompleteBuilding ? osBuilding : state;
}

// Nothing can be done with a vault whose term is over, whatever the server still has of its last work.
bool isEndedVault(const MapObj& object)
{
    return object.getObjType() == otVault && object.getState() == osWither;
}

// Whether both records describe the same work. A server may keep times of its own, which the client takes
// over. Only work that began earlier there is another: the server has declined to begin it anew.
bool doesTheSame(const MapObj& shown, const MapObj& sent)
{
    constexpr int64_t kOtherClock = 10'000;  // ms
    if (shown.getObjID() != sent.getObjID()) return false;
    if (isEndedVault(shown)) return true;
    return workOf(shown) == workOf(sent) && sent.getStartTime() >= shown.getStartTime() - kOtherClock;
}

}  // namespace

void FieldReceiver::applyObjects()
{
    auto* store = dataManager();
    const bool latest = isLatest();
    for (auto& text : all<String>(data()->array("obj"))) {
        Ref<MapObj> record = MapObj::mapObjWithString(text->get());
        if (!record) continue;
        Ref<TillhavenObject> placed = isSameTown() ? uiManager()->findTHObject(record->getUid()) : nullptr;
        const bool differs = !isSameTown() || (placed && !doesTheSame(*placed->getMapObj(), *record));
        if (differs && hasDone(*record)) continue;  // the player has gone on since the request
        if (differs && !gameManager()->isTutorial()) {
            reloadSoon();
        } else if (latest || (placed && isUntouched(*placed->getMapObj()))) {
            store->updateTHObject(record);
            if (!placed) continue;
            placed->setMapObj(record);
            placed->initState();
        }
    }
    if (!store->isMyTown()) return;
    for (auto& text : all<String>(data()->array("objextend")))
        store->addExtendObjectInfo(Util::DodelimiterValue(text->get()).get());
}

// The object as the request described it last; null if the request wasn't about it.
Ref<MapObj> FieldReceiver::reported(const MapObj& object) const
{
    Ref<MapObj> last;
    for (auto& entry : all<Dictionary>(work_.get())) {
        Ref<MapObj> record = MapObj::mapObjWithString(entry->text("objData"));
        if (record && record->getUid() == object.getUid()) last = record;
    }
    return last;
}

// Whether the server has done what the request said about this object.
bool FieldReceiver::hasDone(const MapObj& sent) const
{
    const Ref<MapObj> work = reported(sent);
    return work && doesTheSame(*work, sent);
}

// Whether the player has done nothing with the object since the request.
bool FieldReceiver::isUntouched(const MapObj& shown) const
{
    const Ref<MapObj> work = reported(shown);
    return work && work->getObjectString() == shown.getObjectString();
}
