/*
 * Turns batches of finished field actions into requests and works out which quests they advance.
 * Where a batch is tallied, entries with the same object id and action become one line with a
 * count, so QuestProgress is asked once for each line. That progress is applied locally while the
 * request is being built, before any reply. Sowing, editing, selling and installing then go out
 * with a receiver, whereas sendFAction() hands its parameters to the request manager's
 * setRequest().
 */
#include "data/codes/ActionCodes.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/TutorialSteps.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "net/replies/town/FieldReceiver.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "net/requests/Tally.h"
#include "net/transport/RequestManager.h"

namespace {

constexpr std::string_view kEmptyField = "0";  // the empty field's object id

// A type other than the three named here counts as feeding.
ARTICLE_CODE codeOfFieldAction(const std::string& type)
{
    if (type == "clean") return acClean;
    if (type == "water") return acWater;
    return type == "harvest" ? acHarvest : acFeed;
}

ARTICLE_CODE codeOfEdit(const std::string& edit)
{
    if (edit == "sell") return acSellObject;
    return edit == "store" ? acStoreObject : acMoveObject;
}

// A harvest counts for the product, feeding for each food used, and other actions for the object
// itself. Watering three objects with id 12 gives one line and so a single add(acWater, 12, 3).
QuestProgress fieldProgress(const Array* entries)
{
    Tally tally;
    for (auto& entry : all<Dictionary>(entries)) {
        std::string_view type = entry->view("type");
        if (type == "harvest") {
            tally.addPair(entry->view("product"), type);
        } else if (type == "feed") {
            for (auto& food : all<String>(entry->array("stuff"))) tally.addPair(food->get(), type);
        } else {
            tally.add(Tally::objectField(entry, Tally::ObjectId), 1, type);
        }
    }
    QuestProgress progress;
    for (auto& line : tally) progress.add(codeOfFieldAction(line.kind), line.number, line.count);
    return progress;
}

}  // namespace

void GameRequest::sendFAction(const Array* entries)
{
    Act act("fieldActs", Act::Reports);
    act.user().town().time().wither().set("obj", entries).ids().tutorial();
    // For the server, harvesting the shed already begins the next tutorial step.
    if (act.params()->integer("tutorialStep") == TutorialStep::kCollectShed)
        act.set("tutorialStep", int{TutorialStep::kTapHungryFactory});
    act.quests(fieldProgress(entries));
    // This path bypasses Act::send(), so the url and id are passed by hand and no receiver is set
    // here. The name has to repeat the one given to the Act, which does not hand its name out.
    gameManager()->getRequestManager()->setRequest("fieldActs", dataManager()->getUserHost(), act.params(),
                                                   act.id());
}

void GameRequest::sendSowData(const Array* entries)
{
    // The next step of the tutorial waters the crop, so the server must have accepted it.
    Act act("actSow", gameManager()->isTutorial() ? Act::Reports : Act::ReportsInBackground);
    act.user().town().time().set("obj", entries).ids().tutorial();
    act.quests(sowingProgress(entries));
    auto receiver = act.questHandler<FieldReceiver>(false);
    receiver->setWork(entries);
    act.send(receiver);
}

void GameRequest::sendFEdit(const Array* entries, bool bulkStored)
{
    Act act("fieldEdit", Act::Reports);
    auto edits = make<Array>();
    Tally tally;
    for (auto& entry : all<Dictionary>(entries)) {
        edits->add(entry->copy());
        std::string_view edit = entry->view("exc");
        // For quests, moving a crop counts as moving its field.
        bool movedField = edit == "move" && toInt(Tally::objectField(entry, Tally::ObjectType)) == otCrop;
        // A moved crop with object id 31 is therefore tallied under "0", together with moved empty
        // fields.
        tally.add(movedField ? kEmptyField : Tally::objectField(entry, Tally::ObjectId), 1, edit);
    }
    act.user().town().set("obj", edits).ids();

    QuestProgress progress;
    for (auto& [idText, edit, id, count] : tally) {
        progress.add(codeOfEdit(edit), id, count);
        // The placed count falls by what was removed. Selling two empty fields gives acSellObject
        // +2, acPlaceObjects -2 and, in the next line, acOwnFields -2. Storing a field leaves
        // acOwnFields as it is.
        progress.add(acPlaceObjects, id, -count);
        if ((edit == "sell" || edit == "drop") && idText == kEmptyField) progress.add(acOwnFields, 0, -count);
    }
    // The amount is the current eco total, not the change caused by this batch.
    progress.add(acReachEco, 0, dataManager()->getEcoPoint());
    act.quests(progress, true).flag("atoncestored", bulkStored);
    act.send(act.questHandler<BaseReceiver>(false));
}

void GameRequest::sendSellItem(const Array* entries)
{
    Act act("sellUserItems", Act::Reports);
    act.user().town().set("obj", entries).ids();
    Tally tally;
    for (auto& entry : all<Dictionary>(entries)) {
        if (entry->view("where") == "I") tally.add(entry->view("objSeq"), entry->integer("qty"));
    }
    // These lines have no action of their own, so addTo() reports them all under one code.
    QuestProgress progress;
    tally.addTo(progress, acSellItem);
    act.quests(progress).tutorial();
    act.send(act.questHandler<BaseReceiver>(false));
}

void GameRequest::sendInstall(const Array* entries, FIELD_ACTION action)
{
    Act act(action == FieldAction::kInstallFromStorage ? "putItems" : "buyItems", Act::Reports);
    act.user().town().time().set("obj", entries).ids().tutorial();
    // One line for each object id, with the type of the first object.
    Tally tally;
    std::unordered_map<int, int> types;
    for (auto& entry : all<Dictionary>(entries)) {
        std::string_view id = Tally::objectField(entry, Tally::ObjectId);
        // emplace() keeps the first type seen for an id and ignores later ones.
        types.emplace(toInt(id), toInt(Tally::objectField(entry, Tally::ObjectType)));
        tally.add(id, 1);
    }
    QuestProgress progress;
    for (auto& line : tally) {
        int id = line.number, type = types[id], count = line.count;
        progress.add(acPlaceObjects, id, count);
        // Objects from storage only raise the placed count. They are not counted again as bought
        // or owned.
        if (action != FieldAction::kInstallFromShop) continue;
        progress.add(acBuyObject, id, count);
        // Reported once for each id, not once for each type. Three objects of id 40 and one of id
        // 41, both of type 2, give +3 and then +1 for type 2.
        progress.add(acBuyObjectType, type, count);
        progress.add(acInstallObject, id, count);
        progress.add(acInstallObjectType, type, count);
        progress.add(acOwnFields, id, count);
    }
    progress.add(acReachEco, 0, dataManager()->getEcoPoint());
    act.quests(progress);
    Ref<BaseReceiver> receiver = action == FieldAction::kInstallFromStorage
                                     ? act.questHandler<BaseReceiver>(false)
                                     : act.questHandler<FieldReceiver>(false);
    receiver->setVilOnOff(false);
    act.send(receiver);
}
