#include "data/codes/ActionCodes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "net/replies/BaseReceiver.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "net/requests/Tally.h"
#include "net/transport/RequestManager.h"

namespace {

void sendPlain(Act& act)
{
    auto receiver = act.handler<BaseReceiver>(false);
    receiver->setQuestAccept();
    act.send(receiver);
}

}  // namespace

void GameRequest::sendFAction(const Array* entries)
{
    Act act("fieldActs");
    act.user().town().time();
    act.set("wither", format("%f", dataManager()->getWitherDurationBonusRatio()));
    act.set("obj", entries).ids();
    auto* game = gameManager();
    // The server takes the harvest of step 14 for the beginning of the next step.
    if (game->isTutorial()) act.set("tutorialStep", game->severSetStep() == 14 ? 15 : game->severSetStep());

    Tally tally;
    for (auto& entry : dictionariesOf(entries)) {
        std::string_view type = entry->view("type");
        if (type == "harvest") {
            tally.addPair(entry->view("product"), type);
        } else if (type == "feed") {
            if (auto* foods = entry->array("stuff")) {
                for (auto& food : *foods) tally.addPair(textOf(food), type);
            }
        } else {
            tally.add(Tally::objectField(entry, Tally::ObjectId), 1, type);
        }
    }
    QuestProgress progress;
    for (auto& line : tally) {
        ARTICLE_CODE code = line.kind == "clean"     ? acClean
                            : line.kind == "water"   ? acWater
                            : line.kind == "harvest" ? acHarvest
                                                     : acFeed;
        progress.add(code, line.number, line.count);
    }
    act.quests(progress);
    game->getRequestManager()->setRequest("fieldActs", dataManager()->getUserHost(), act.params(), act.id());
}

void GameRequest::sendSowData(const Array* entries)
{
    Act act("actSow");
    act.user().town().time().set("obj", entries).ids().tutorial();
    act.quests(sowingProgress(entries));
    sendPlain(act);
}

void GameRequest::sendFEdit(const Array* entries, bool bulkStored)
{
    Act act("fieldEdit");
    auto edits = make<Array>();
    Tally tally;
    for (auto& entry : dictionariesOf(entries)) {
        edits->add(entry->copy());
        std::string_view edit = entry->view("exc");
        bool movedField = edit == "move" && Tally::objectField(entry, Tally::ObjectType) == "1";
        tally.add(movedField ? "0" : Tally::objectField(entry, Tally::ObjectId), 1, edit);
    }
    act.user().town().set("obj", edits).ids();

    QuestProgress progress;
    for (auto& [text, edit, id, count] : tally) {
        progress.add(edit == "sell"    ? acSellObject
                     : edit == "store" ? acStoreObject
                                       : acMoveObject,
                     id, count);
        progress.add(acPlaceObjects, id, -count);
        if ((edit == "sell" || edit == "drop") && id == 0) progress.add(acOwnFields, 0, -count);
    }
    progress.add(acReachEco, 0, dataManager()->getEcoPoint());
    act.quests(progress, true).flag("atoncestored", bulkStored);
    sendPlain(act);
}

void GameRequest::sendSellItem(const Array* entries)
{
    Act act("sellUserItems");
    act.user().town().set("obj", entries).ids();
    Tally tally;
    for (auto& entry : dictionariesOf(entries)) {
        if (entry->view("where") == "I") tally.add(entry->view("objSeq"), entry->integer("qty"));
    }
    QuestProgress progress(QuestProgress::Last);
    tally.addTo(progress, acSellItem);
    act.quests(progress).tutorial();
    sendPlain(act);
}

void GameRequest::sendInstall(const Array* entries, FIELD_ACTION action)
{
    Act act(action == FieldAction::kInstallFromStorage ? "putItems" : "buyItems");
    act.user().town().time().set("obj", entries).ids().tutorial();
    // One line for each object id; its type is that of the first.
    Tally tally;
    std::unordered_map<int, int> types;
    for (auto& entry : dictionariesOf(entries)) {
        std::string_view id = Tally::objectField(entry, Tally::ObjectId);
        types.emplace(toInt(id), toInt(Tally::objectField(entry, Tally::ObjectType)));
        tally.add(id, 1);
    }
    QuestProgress progress;
    for (auto& line : tally) {
        int id = line.number, type = types[id], count = line.count;
        progress.add(acPlaceObjects, id, count);
        if (action != FieldAction::kInstallFromShop) continue;
        progress.add(acBuyObject, id, count);
        progress.add(acBuyObjectType, type, count);
        progress.add(acInstallObject, id, count);
        progress.add(acInstallObjectType, type, count);
        progress.add(acOwnFields, id, count);
    }
    progress.add(acReachEco, 0, dataManager()->getEcoPoint());
    act.quests(progress);
    auto receiver = act.handler<BaseReceiver>(false);
    receiver->setQuestAccept();
    receiver->setVilOnOff(false);
    act.send(receiver);
}
