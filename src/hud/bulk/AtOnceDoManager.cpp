/*
 * Sends bulk actions on and turns each reply into the dictionary from which the result card is
 * filled. doAtOnce passes on the request; for the reply, requireAtOnceUpdate picks one of three
 * ways by kind: experience, accepted stays, or a plain count. The figures come partly from the
 * data kept with the request and partly from the reply.
 */
#include "hud/bulk/AtOnceDoManager.h"

#include "data/codes/BulkActions.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

// Texts that give no record are left out, so the list can be shorter than the array; a null array
// gives an empty list.
std::vector<Ref<MapObj>> recordsIn(const Array* texts)
{
    std::vector<Ref<MapObj>> records;
    for (int i = 0; texts && i < texts->count(); ++i) {
        if (auto record = MapObj::mapObjWithString(texts->textAt(i))) records.push_back(record);
    }
    return records;
}

void settleExperience(AtOnce_Do_Type kind, const Dictionary& kept, Dictionary& result)
{
    spend({Currency::Hearts, dataManager()->getCashInfo(kind)});
    uiManager()->setUserAction(UserAction::kNone);

    // Both values must be there, or both count as 0, because the card subtracts the bonus from the
    // total.
    bool known = kept.has("sumExp") && kept.has("bnsExp");
    int total = known ? kept.integer("sumExp") : 0, bonus = known ? kept.integer("bnsExp") : 0;
    dataManager()->plusUserExp(total);
    userState()->updateUserExp();
    result.set("AllExp", std::to_string(total));
    result.set("BonusExp", std::to_string(bonus));
}

void farmstayAtOnceUpdate(const Array* factories, Dictionary& result)
{
    for (auto& record : recordsIn(factories)) {
        if (FarmStayInfo* stay = dataManager()->findFarmStayWithObjUid(record->getUid())) {
            stay->setStatus(StayStatus::kAccepted);
            uiManager()->updateFarmStayPanel(record->getUid());
        }
    }
    // This counts the texts, not the stays found: three texts with one unreadable still give "3".
    result.set("cnt", std::to_string(factories ? factories->count() : 0));
}

void heartAtOnceUpdate()
{
    dataManager()->resetSocialVilCount();
    uiManager()->updateVillagerOnOff();
}

}  // namespace

int AtOnceDoManager::getDoObjectCount(AtOnce_Do_Type kind) const
{
    auto counts = uiManager()->getAtOnceObjectInfo();
    return counts ? counts->integer(std::to_string(kind)) : 0;
}

void AtOnceDoManager::doAtOnce(AtOnce_Do_Type kind, Dictionary* parameters)
{
    userState()->onceRequest(kind, parameters);
}

void AtOnceDoManager::requireAtOnceUpdate(AtOnce_Do_Type kind, const Dictionary* kept,
                                          const Dictionary* reply)
{
    if (!kept || !reply) return;
    auto result = make<Dictionary>();
    result->set("AtOnceType", std::to_string(kind));
    if (BulkAction::earnsExperience(kind)) {
        settleExperience(kind, *kept, *result);
    } else if (kind == BulkAction::kAcceptStays) {
        farmstayAtOnceUpdate(kept->array("mapInfo"), *result);
    } else {
        // Kinds other than hearts take the crop from the shop selection, which must still stand
        // when the reply is handled.
        if (kind == BulkAction::kHearts)
            heartAtOnceUpdate();
        else if (const MapObj* seed = uiManager()->getSelectedShopInfo())
            result->set("objId", std::to_string(seed->getObjID()));
        result->set("cnt", Ref<Object>(reply->get<String>("count")));
    }
    uiManager()->openCompleteAtOnceInfoPanel(result);
}
