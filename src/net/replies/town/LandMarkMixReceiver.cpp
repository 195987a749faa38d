#include "net/replies/town/LandMarkMixReceiver.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/landmark/LandMarkObjectInfoPanel.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

void LandMarkMixReceiver::applySuccess()
{
    auto* store = dataManager();
    if (!isSameTown()) return;
    for (auto& entry : all<String>(data()->array("objextend"))) {
        auto fields = Util::DodelimiterValue(entry->get());
        if (fields->empty()) continue;
        store->addExtendObjectInfo(fields.get());
        const int64_t uid = toInt64(fields->textAt(0));
        if (uid == store->getNowMixLandMarkObjUid()) showLandmark(uid);
    }
}

void LandMarkMixReceiver::setMaterial(MapObj* material, int count)
{
    material_ = material;
    count_ = count;
}

// The units left the storage when the player confirmed.
bool LandMarkMixReceiver::handleFailure()
{
    dataManager()->addItemToStorage(material_, count_);
    userState()->updateUserGold();
    return false;
}

void LandMarkMixReceiver::showLandmark(int64_t uid)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    Ref<MapObj> landmark = MapObj::mapObjWithMapObj(store->getNowMixLandMarkObj());
    if (!landmark) return;
    landmark->setUid(uid);
    store->updateExtendObjectInfo(landmark);
    store->setNowMixLandMarkObj(landmark);
    store->setNowMixLandMarkObjUid(landmark->getUid());
    if (auto* panel = as<LandMarkObjectInfoPanel>(screens->getUIChildByTag(UITag::kLandmarkInfo))) {
        panel->setLandMarkTHObj(screens->findTHObject(uid));
    }
    screens->upgradeLandMark(landmark);
    if (landmark->getUserUpgradeStep() > store->getNowMixLandMarkObjLevel()) countEcoPoints(landmark);
    screens->closeLandMarkDetailView();
}

void LandMarkMixReceiver::countEcoPoints(MapObj* landmark)
{
    auto* store = dataManager();
    Ref<MapObj> before =
        store->getLandmarkUpgradeInfo(landmark->getObjID(), store->getNowMixLandMarkObjLevel());
    if (before) store->updateEcoPoint(before, false);
    store->updateEcoPoint(landmark, true);
    userState()->updateUserEco();
    store->setNowMixLandMarkObjLevel(0);
}
