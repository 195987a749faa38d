/*
 * Keeps the player's place in the tutorial and pays for its completion. After an accepted act,
 * noteAct() compares the act with a table and stores the step from which a restart can continue.
 * The stored step in the account's user record is the only state: it moves forward alone, and once
 * it reaches kFinished the rules here no longer apply.
 */
#include "host/server/LocalTutorial.h"

#include "data/codes/TutorialSteps.h"
#include "data/records/MapObj.h"
#include "host/server/LocalAccount.h"
#include "host/server/Records.h"

using namespace TutorialStep;

namespace {

// The step at which the tutorial continues after a restart. The step that the game reports can't be used:
// many steps need an open window, and a queued act may arrive several steps late. So each accepted act leads
// to the next step that needs only the town.
constexpr int kAnyObject = -1;
// An empty fieldAct means that the act's name is enough; otherwise one entry of its "obj" list
// must match both the kind of field act and the object.
constexpr struct {
    const char *act, *fieldAct;
    int object, step;
} kResumeAt[] = {
    {"actSow", "", kAnyObject, kWater},
    {"fieldActs", "water", kAnyObject, kWaitForCrop},
    {"fieldActs", "harvest", TutorialObject::kField, kOpenInventory},
    {"fieldActs", "harvest", TutorialObject::kCrop, kOpenInventory},
    {"fieldActs", "feed", TutorialObject::kShed, kTapBusyShed},
    {"completeNow", "", kAnyObject, kCollectShed},
    {"fieldActs", "harvest", TutorialObject::kShed, kTapHungryFactory},
    {"fieldActs", "feed", TutorialObject::kFactory, kWaitForFactory},
    {"fieldActs", "harvest", TutorialObject::kFactory, kOpenInventoryToSell},
    {"sellUserItems", "", kAnyObject, kReadAboutEco},
    {"buyItems", "", kAnyObject, kTapHouse},
    {"upgradeHome", "", kAnyObject, kTapNewHouse},
};

int storedStep(const LocalAccount& account) { return account.user()->integer("tutorial"); }

bool holdsFieldAct(const Dictionary& parameters, const std::string& type, int objectId)
{
    // An empty type is answered before "obj" is read, so acts without such a list can match too.
    // The check for null comes before getObjID(), as the text may not yield an object.
    return type.empty() || std::ranges::any_of(all<Dictionary>(parameters.array("obj")), [&](auto& entry) {
               Ref<MapObj> object = MapObj::mapObjWithString(entry->text("objData"));
               return entry->text("type") == type && object &&
                      (objectId == kAnyObject || object->getObjID() == objectId);
           });
}

}  // namespace

namespace local_tutorial {

bool covers(const LocalAccount& account, const Dictionary& parameters)
{
    return parameters.has("tutorialStep") && storedStep(account) < kFinished;
}

bool feed(LocalAccount& account, const MapObj* workshop)
{
    // The guide's ingredient counts as present and isn't taken from the inventory. An id that is
    // listed twice is taken twice.
    return std::ranges::all_of(all<String>(workshop->getFood_ids()), [&](auto& food) {
        return food->intValue() == TutorialObject::kIngredient ||  // the guide's present
               account.take("inven", food->intValue(), 1);
    });
}

void noteAct(LocalAccount& account, const std::string& act, const Dictionary& parameters)
{
    if (!covers(account, parameters)) return;
    // The reported step is trusted only for the end of the tutorial; the steps before it come from
    // the table.
    if (parameters.integer("tutorialStep") >= kFinished) return complete(account);
    for (auto& resume : kResumeAt) {
        // The stored step is read anew for each row. A late or repeated act therefore can't move
        // the player back, and when several rows match, the highest step remains.
        if (act == resume.act && resume.step > storedStep(account) &&
            holdsFieldAct(parameters, resume.fieldAct, resume.object))
            account.user()->set("tutorial", std::to_string(resume.step));
    }
}

void complete(LocalAccount& account)
{
    if (storedStep(account) >= kFinished) return;
    // Stored before the gifts are given, so that a further call returns at the check above and
    // nothing is paid twice.
    account.user()->set("tutorial", std::to_string(kFinished));
    account.give("G", TutorialObject::kRewardGold);
    account.give("C", TutorialObject::kRewardCash);
    for (int id : TutorialObject::kRewards) account.put("storage", id, 1);
}

}  // namespace local_tutorial
