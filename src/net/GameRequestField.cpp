/*
 * Sends the player's work in the town to the server: tending, sowing, editing, selling and
 * installing. The methods fill an Act with the user, the town and the entries, and add the quest
 * progress that follows from those entries to the same request. Sowing, editing and selling go out
 * through sendPlain, installing prepares its own receiver, and tending is handed to
 * RequestManager::setRequest.
 */
#include "data/DataManager.h"
#include "game/GameManager.h"
#include "net/Act.h"
#include "net/BaseReceiver.h"
#include "net/GameRequest.h"
#include "net/RequestManager.h"
#include "net/Tally.h"

namespace {

// These numbers reach QuestManager unchanged through QuestProgress::add, so renumbering them would
// credit other quests.
enum : ARTICLE_CODE {
    kBuyObject = 1,
    kSellItem = 4,
    kSellObject = 7,
    kWater = 8,
    kClean = 9,
    kHarvest = 11,
    kBuyObjectType = 13,
    kInstallObject = 15,
    kInstallObjectType = 16,
    kFeed = 17,
    kHaveFields = 19,
    kStoreObject = 20,
    kMoveObject = 21,
    kPlacedObjects = 27,
    kEcoPoints = 29,
};

constexpr FIELD_ACTION kFromShop = 5, kFromStorage = 6;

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
    act.set("wither", format("%f", DataManager::shareInstance()->getWitherDurationBonusRatio()));
    act.set("obj", entries).ids();
    auto* game = GameManager::sharedManager();
    // The server takes the harvest of step 14 for the beginning of the next step.
    if (game->isTutorial()) act.set("tutorialStep", game->severSetStep() == 14 ? 15 : game->severSetStep());

    // Equal ids with the same type share a line: object 5 watered twice gives one line with count
    // 2, and so one call of progress.add.
    Tally tally;
    for (auto& entry : dictionariesOf(entries)) {
        std::string type = entry->text("type");
        if (type == "harvest") {
            // Harvests are counted by product and feedings by food, not by the object that was
            // worked on.
            tally.addPair(entry->text("product"), type);
        } else if (type == "feed") {
            if (auto* foods = entry->array("stuff")) {
                for (auto& food : *foods) tally.addPair(textOf(food), type);
            }
        } else {
            tally.add(Tally::objectField(entry, Tally::ObjectId), 1, type);
        }
    }
    QuestProgress progress;
    for (auto& [id, type, count] : tally) {
        ARTICLE_CODE code = type == "clean"     ? kClean
                            : type == "water"   ? kWater
                            : type == "harvest" ? kHarvest
                                                : kFeed;
        progress.add(code, toInt(id), count);
    }
    act.quests(progress);
    game->getRequestManager()->setRequest("fieldActs", DataManager::shareInstance()->getUserHost(),
                                          act.params(), act.id());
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
        // Copies are sent, so later changes to the caller's entries don't reach the request.
        edits->add(entry->copy());
        std::string edit = entry->text("exc");
        // Moved objects of type 1 are counted under id 0, whatever their own id. Three such moves
        // with different ids make one line with count 3.
        bool movedField = edit == "move" && Tally::objectField(entry, Tally::ObjectType) == "1";
        tally.add(movedField ? "0" : Tally::objectField(entry, Tally::ObjectId), 1, edit);
    }
    act.user().town().set("obj", edits).ids();

    QuestProgress progress;
    for (auto& [idText, edit, count] : tally) {
        int id = toInt(idText);
        // Two sold objects with id 7 add 2 to kSellObject and -2 to kPlacedObjects.
        progress.add(edit == "sell" ? kSellObject : edit == "store" ? kStoreObject : kMoveObject, id, count);
        progress.add(kPlacedObjects, id, -count);
        // Storing leaves the number of fields alone. Two dropped entries with id 0 add -2.
        if ((edit == "sell" || edit == "drop") && id == 0) progress.add(kHaveFields, 0, -count);
    }
    // The eco points go in as the current total, not as the change made by these edits.
    progress.add(kEcoPoints, 0, DataManager::shareInstance()->getEcoPoint());
    // The true puts questInfo into the request even when no quest changed.
    act.quests(progress, true).flag("atoncestored", bulkStored);
    sendPlain(act);
}

void GameRequest::sendSellItem(const Array* entries)
{
    Act act("sellUserItems");
    act.user().town().set("obj", entries).ids();
    Tally tally;
    for (auto& entry : dictionariesOf(entries)) {
        // All entries are sent to the server, but only those with "I" count towards the quests.
        if (entry->text("where") == "I") tally.add(entry->text("objSeq"), entry->integer("qty"));
    }
    // Last keeps the records of the latest change instead of piling them up.
    QuestProgress progress(QuestProgress::Last);
    tally.addTo(progress, kSellItem);
    act.quests(progress).tutorial();
    sendPlain(act);
}

void GameRequest::sendInstall(const Array* entries, FIELD_ACTION action)
{
    // Storage alone leads to putItems; any other action is sent as a purchase.
    Act act(action == kFromStorage ? "putItems" : "buyItems");
    act.user().town().time().set("obj", entries).ids().tutorial();
    // One line for each object id; its type is that of the first.
    Tally tally;
    std::unordered_map<std::string, int> types;
    for (auto& entry : dictionariesOf(entries)) {
        std::string id = Tally::objectField(entry, Tally::ObjectId);
        // emplace leaves an existing entry as it is, which is how the first type is kept.
        types.emplace(id, toInt(Tally::objectField(entry, Tally::ObjectType)));
        tally.add(id, 1);
    }
    QuestProgress progress;
    for (auto& line : tally) {
        int id = toInt(line.id), type = types[line.id], count = line.count;
        progress.add(kPlacedObjects, id, count);
        // Past this point come the counts for purchases. Three bought objects with id 7 and type 2
        // add 3 under id 7 to kBuyObject, kInstallObject and kHaveFields, and 3 under type 2 to
        // the two type codes. From storage, just kPlacedObjects rises by 3.
        if (action != kFromShop) continue;
        progress.add(kBuyObject, id, count);
        progress.add(kBuyObjectType, type, count);
        progress.add(kInstallObject, id, count);
        progress.add(kInstallObjectType, type, count);
        progress.add(kHaveFields, id, count);
    }
    progress.add(kEcoPoints, 0, DataManager::shareInstance()->getEcoPoint());
    act.quests(progress);
    // sendPlain doesn't fit here, because setVilOnOff has to be called on the receiver before it
    // is sent.
    auto receiver = act.handler<BaseReceiver>(false);
    receiver->setQuestAccept();
    receiver->setVilOnOff(false);
    act.send(receiver);
}
