/*
 * Brings the landmarks named in a crafting reply up to date. Each text of objextend goes into the
 * store first; then showLandmark updates the landmark's record from there and passes it to the
 * town and, if it is open, to the landmark's window. If the upgrade step has risen, countEcoPoints
 * exchanges the old step's points for the new one's.
 */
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
        // A text without fields has no uid to look up; in the others the uid is the first field.
        if (fields->empty()) continue;
        store->addExtendObjectInfo(fields.get());
        showLandmark(toInt64(fields->textAt(0)));
    }
}

// Refreshes the landmark's window, unless it has closed or shows another landmark.
void LandMarkMixReceiver::showLandmark(int64_t uid)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    const bool isOpen = uid == store->getNowMixLandMarkObjUid();
    TillhavenObject* placed = screens->findTHObject(uid);
    Ref<MapObj> landmark = MapObj::mapObjWithMapObj(placed   ? placed->getMapObj()
                                                    : isOpen ? store->getNowMixLandMarkObj()
                                                             : nullptr);
    if (!landmark) return;
    // Read before updateExtendObjectInfo can raise the step; afterwards the old value would be
    // lost for the comparison below.
    const int level = landmark->getUserUpgradeStep();
    landmark->setUid(uid);
    store->updateExtendObjectInfo(landmark);
    screens->upgradeLandMark(landmark);
    if (landmark->getUserUpgradeStep() > level) countEcoPoints(landmark, level);
    if (!isOpen) return;
    store->setNowMixLandMarkObj(landmark);
    if (auto* panel = as<LandMarkObjectInfoPanel>(screens->getUIChildByTag(UITag::kLandmarkInfo)))
        panel->setLandMarkTHObj(placed);
    screens->closeLandMarkDetailView();
}

// Exchanges points instead of adding them on top. From step 2 to 3, the record of step 2 is passed
// with false and the landmark at step 3 with true. The user's total is updated last, when both
// changes are in.
void LandMarkMixReceiver::countEcoPoints(MapObj* landmark, int levelBefore)
{
    auto* store = dataManager();
    Ref<MapObj> before = store->getLandmarkUpgradeInfo(landmark->getObjID(), levelBefore);
    if (before) store->updateEcoPoint(before, false);
    store->updateEcoPoint(landmark, true);
    userState()->updateUserEco();
}
