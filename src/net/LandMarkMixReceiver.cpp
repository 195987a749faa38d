/*
 * Applies the extended object data that a craft brings back. Each delimited text in objextend goes
 * into the data store, and the one whose uid is that of the landmark being mixed also runs
 * landmarkGrew, which renews the landmark's record and views. The base receiver then finishes the
 * request.
 */
#include "net/LandMarkMixReceiver.h"

#include "data/DataManager.h"
#include "data/MapObj.h"
#include "data/Util.h"
#include "game/GameManager.h"
#include "game/UserStateManager.h"
#include "hud/LandMarkObjectInfoPanel.h"
#include "town/TillhavenObject.h"
#include "ui/UIManager.h"

void LandMarkMixReceiver::setResult(const Dictionary* reply)
{
    auto* extensions = parseResult(reply) ? data()->array("objextend") : nullptr;
    // After a failed reply extensions is null and the loop doesn't run.
    for (int i = 0; extensions && i < extensions->count(); ++i) {
        auto fields = Util::DodelimiterValue(extensions->textAt(i));
        if (fields->empty()) continue;
        auto* store = DataManager::shareInstance();
        store->addExtendObjectInfo(fields.get());
        int64_t uid = toInt64(fields->textAt(0));
        if (uid == store->getNowMixLandMarkObjUid() && store->getNowMixLandMarkObj()) landmarkGrew(uid);
    }
    BaseReceiver::setResult(reply);
}

void LandMarkMixReceiver::landmarkGrew(int64_t uid)
{
    auto* store = DataManager::shareInstance();
    auto* screens = UIManager::shareInstance();
    // A new record made from the current one takes the extended info and then replaces the current
    // one in the store.
    Ref<MapObj> landmark = MapObj::mapObjWithMapObj(store->getNowMixLandMarkObj());
    landmark->setUid(uid);
    store->updateExtendObjectInfo(landmark);
    store->setNowMixLandMarkObj(landmark);
    store->setNowMixLandMarkObjUid(landmark->getUid());
    if (auto* panel = as<LandMarkObjectInfoPanel>(screens->getUIChildByTag(UITag::kLandmarkInfo))) {
        panel->setLandMarkTHObj(screens->findTHObject(uid));
    }
    screens->upgradeLandMark(landmark);
    // The stored level is still the one from before the craft: with 2 stored and a step of 3 the
    // points are counted, with 3 and 3 they aren't.
    if (landmark->getUserUpgradeStep() > store->getNowMixLandMarkObjLevel()) countEcoPoints(landmark);
    screens->closeLandMarkDetailView();
}

void LandMarkMixReceiver::countEcoPoints(MapObj* landmark)
{
    auto* store = DataManager::shareInstance();
    Ref<MapObj> before =
        store->getLandmarkUpgradeInfo(landmark->getObjID(), store->getNowMixLandMarkObjLevel());
    // The old level's points are handled before the new level's; if the old level has no upgrade
    // info, only the new one is counted.
    if (before) store->updateEcoPoint(before, false);
    store->updateEcoPoint(landmark, true);
    GameManager::sharedManager()->getUserStateManager()->updateUserEco();
    // Reset last, because the lookup above needs the old level.
    store->setNowMixLandMarkObjLevel(0);
}
