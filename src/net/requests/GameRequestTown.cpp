/*
 * Builds and sends the requests for what a player does in a town: finishing work at once, bulk
 * actions, visits, upgrades and changes to the town itself. A function fills an Act with user,
 * town and action data, adds quest progress or an undo where one is needed, and sends it with a
 * reply handler that was given its data beforehand. For bulk actions a Tally first sums the batch
 * by id, so that the quests get one count for each id. The functions return before the reply is
 * known, so later work belongs to the handler or the undo callback.
 */
#include <algorithm>

#include "data/codes/ActionCodes.h"
#include "data/codes/BulkActions.h"
#include "data/codes/Currency.h"
#include "data/codes/RewardLetters.h"
#include "data/records/MapObj.h"
#include "data/records/UserData.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/ActReceiver.h"
#include "net/replies/Reply.h"
#include "net/replies/town/LandMarkMixReceiver.h"
#include "net/replies/town/ObjectReceivers.h"
#include "net/replies/town/VisitReceivers.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "net/requests/Tally.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

// Gives the action code under which the quests count a bulk action. Types other than kWater and
// kHarvest all count as acClean, so a new type needs its own case here.
ARTICLE_CODE codeOfBulkAction(int onceType)
{
    if (onceType == BulkAction::kWater) return acWater;
    return onceType == BulkAction::kHarvest ? acHarvest : acClean;
}

// The heart price is the fallback for a currency that is neither Gold nor Cash. `house` is
// dereferenced unchecked, so the caller has to rule out null, as upgradeHome does.
int priceOf(const MapObj* house, Currency currency)
{
    if (currency == Currency::Gold) return house->getBuy_gamecash();
    return currency == Currency::Cash ? house->getBuy_hardcash() : house->getBuy_heart();
}

// The last step of doAtOnce and sendRepeated. The handler gets the type and the data before the
// act is sent, so that both are in place when the reply is handled.
void sendAtOnce(Act& act, int onceType, Ref<Dictionary> data)
{
    auto receiver = act.questHandler<AtOnceReceiver>(true);
    receiver->setOnceType(onceType);
    receiver->setOnceData(data);
    act.send(receiver);
}

// Sends a bulk action whose data needs no changes.
void sendRepeated(const char* name, int onceType, const Dictionary* data,
                  const QuestProgress& progress = QuestProgress())
{
    if (!data) return;
    Act act(name, Act::Asks);
    act.user().town().set("mode", "atonce").add(data).ids().quests(progress);
    // The handler gets a dictionary of its own, because `data` still belongs to the caller.
    sendAtOnce(act, onceType, data->copy());
}

// Sends the town's new background or ground. `mode` is the menu mode in which the player chose it.
void sendGround(const char* name, const char* key, const MapObj* ground, int mode)
{
    if (!ground) return;
    Act act(name, Act::Reports);
    act.user().town().set(key, ground->getObjID());
    // Only kPlace is reported as "shop". Each other mode counts as "storage".
    act.set("from", mode == MenuMode::kPlace ? "shop" : "storage").ids();
    act.send(act.handler<BaseReceiver>(false));
}

}  // namespace

void GameRequest::completeNow(MapObj* object)
{
    if (!object) return;
    auto entry = make<Dictionary>();
    entry->set("objSeq", formatText("%lld", object->getUid()));
    entry->set("objData", object->getObjectString());
    // The state at the moment of the call decides the type, so the object must still be in the
    // state that this report is about.
    entry->set("type", object->getState() == osCompleteBuilding ? "build" : "product");
    Act act("completeNow", Act::Reports);
    act.user().town().time().set("obj", entry).ids().tutorial();
    act.send(act.handler<BaseReceiver>(false));
}

// Names the object by its object id, where completeNow uses the unique id, and sends a list with
// one entry instead of a bare entry.
void GameRequest::continueNow(MapObj* object)
{
    if (!object) return;
    auto entry = make<Dictionary>();
    entry->set("objSeq", formatText("%d", object->getObjID()));
    entry->set("objData", object->getObjectString());
    Act act("extendItems", Act::Reports);
    act.user().town().set("obj", listOf(entry)).ids();
    act.send(act.handler<BaseReceiver>(false));
}

// Sends a mixed batch and counts it for the quests. Two entries without a product and with object
// id 12 become one tally line, 12 with count 2. An entry whose product is "7|3" adds 3 to id 7.
void GameRequest::doAtOnce(int onceType, const Dictionary* data)
{
    if (!data) return;
    Act act("atOnce", Act::Asks);
    act.user().town().wither().add(data).ids();

    Tally tally;
    for (auto& entry : all<Dictionary>(data->array("obj"))) {
        std::string product = entry->text("product");
        // Without a product the object itself is counted once. With one, the goods are counted by
        // their own id and quantity.
        if (product.empty())
            tally.add(Tally::objectField(entry, Tally::ObjectId), 1);
        else
            tally.addPair(product);
    }
    QuestProgress progress;
    // The tally must be complete here, because addTo copies the sums into the progress and later
    // additions would be lost.
    tally.addTo(progress, codeOfBulkAction(onceType));
    act.quests(progress, true);

    // The game holds the totals encrypted; the server needs them decrypted.
    bool hasTotals = data->has("sumExp") && data->has("bnsExp");
    // Gives 0 for all three keys unless both "sumExp" and "bnsExp" are present. A batch with only
    // "sumExp" and "bnsGold" therefore sends three zeros.
    auto total = [&](const char* key) {
        return hasTotals && data->has(key) ? Util::decodeXOR(data->integer(key)) : 0;
    };
    // Must stay behind add(data), which brings in the encrypted values under the same keys.
    act.set("sumExp", total("sumExp")).set("bnsExp", total("bnsExp")).set("bnsGold", total("bnsGold"));
    // The handler's values are read back from the parameters, so it works with the same decrypted
    // totals as the server.
    auto shown = make<Dictionary>();
    for (auto* key : {"sumExp", "bnsExp"}) shown->set(key, act.params()->text(key));
    sendAtOnce(act, onceType, shown);
}

void GameRequest::doAtOnceFarmStay(int onceType, const Dictionary* data)
{
    sendRepeated("acceptFarmstay", onceType, data);
}

void GameRequest::doAtOnceHeart(int onceType, const Dictionary* data)
{
    sendRepeated("rewardVillagerTouch", onceType, data);
}

void GameRequest::doAtOnceCrop(int onceType, const Dictionary* data)
{
    // The check can't be left to sendRepeated, because data->array is evaluated before that
    // function is entered.
    if (data) sendRepeated("actSow", onceType, data, sowingProgress(data->array("obj")));
}

void GameRequest::sendRevive(TillhavenObject* crop, const std::string& friendId)
{
    if (!crop || !crop->getMapObj()) return;
    auto entry = make<Dictionary>();
    entry->set("actType", "revive");
    entry->set("type", "H");
    entry->set("bonus", "1");
    entry->set("cnt", "1");
    entry->set("objData", crop->getMapObj()->getObjectString());
    Act act("reviveAct", Act::Asks);
    act.user().town().set("fuid", friendId).set("pic", dataManager()->getUserPic()).token();
    act.set("obj", entry).reqID();
    QuestProgress progress;
    // Counted once under id 0, not under the crop's own id.
    progress.add(acReviveCrop, 0, 1);
    act.quests(progress);
    auto receiver = act.handler<ReviveReceiver>(false);
    receiver->setCrop(crop);
    act.send(receiver);
}

// `object` must not be null, since the reward is read from it. The request runs in the background,
// so a refusal is made good by the undo below.
void GameRequest::visitGetHeart(const Dictionary* object, const std::string& friendId)
{
    Act act("visitGetHeart", Act::ReportsInBackground);
    act.user().town().set("fuid", friendId).set("pic", dataManager()->getUserPic());
    act.set("obj", object).token().reqID();
    QuestProgress progress;
    progress.add(acCollectHeart, 0, 1);
    act.quests(progress);
    auto receiver = act.handler<GetHeartReceiver>(false);
    receiver->setFUID(friendId);
    const std::string letter = object->text("rewardType");
    int amount = object->integer("rewardCnt");
    if (letter == "H") {  // during a visit getUserHeart() is 0
        const int held = toInt(callIf(dataManager()->getMyUserData(), &UserData::getHeart));
        // Limits the sum that the undo takes back to what fits under the maximum. With a maximum
        // of 100, 95 held and a reward of 10 it is 5, and at or above the maximum it is 0. The
        // inner max keeps the upper bound from falling below 0, which std::clamp requires.
        amount = std::clamp(dataManager()->getMaxHeartCount() - held, 0, std::max(amount, 0));
    }
    // A product or an object may still lie on its card, so only a new login takes it back.
    if (letter != RewardLetter::kProduct && letter != RewardLetter::kObject) {
        // Letter and amount are captured by value, because the callback runs after this function
        // has returned. Paying the negative amount reverses the reward.
        act.undoneBy([letter, amount](bool accepted) {
            if (!accepted) reply::pay(letter, -amount);
        });
    }
    act.send(receiver);
}

// Uses the same act name as doAtOnceHeart, but sends one villager and a touch count instead of a
// batch.
void GameRequest::rewardVillagerTouch(const std::string& villager, int touches)
{
    Act act("rewardVillagerTouch", Act::ReportsInBackground);
    act.user().town().set("touchVillager", villager).set("touchCnt", touches).ids();
    act.send(act.handler<BaseReceiver>(false));
}

void GameRequest::upgradeHome(MapObj* house, int level, TILLHAVEN_CASH_TYPE currency)
{
    if (!house) return;
    constexpr CurrencyCoding<const char*> kOrderType{"G", "C", "S"};
    // A currency that can't be decoded leaves `paidWith` empty. The order then goes out with
    // letter "G" and price 0, so both fallbacks have to stay in step.
    const auto paidWith = Coding::kCashType.decode(currency);
    const char* letter = kOrderType.encode(paidWith.value_or(Currency::Gold));
    const int price = paidWith ? priceOf(house, *paidWith) : 0;
    Act act("upgradeHome", Act::Reports);
    act.user().town().set("ordTp", letter).set("upLv", level).set("objData", house->getObjectString());
    act.set("amount", price).ids();
    act.set("objSeq", toInt(dataManager()->getMyhouseSkinTheme())).tutorial();
    QuestProgress progress;
    // The new level serves as the quest's id. An upgrade to level 3 adds 1 under id 3.
    progress.add(acUpgradeHouse, level, 1);
    act.quests(progress);
    act.send(act.questHandler<BaseReceiver>(false));
}

void GameRequest::changeBackground(MapObj* background, int mode)
{
    sendGround("changeBG", "bg", background, mode);
}

void GameRequest::changeTownTile(MapObj* tile, int mode) { sendGround("changeTile", "tile", tile, mode); }

// The new map size is the width of the extension object, and the quest progress is counted under
// that object's id.
void GameRequest::mapExpand(MapObj* extension)
{
    if (!extension) return;
    Act act("extendMap", Act::Reports);
    act.user().town().set("objSeq", extension->getObjID()).set("mapSize", extension->getObjWidth()).ids();
    QuestProgress progress;
    progress.add(acExpandTown, extension->getObjID(), 1);
    act.quests(progress);
    act.send(act.questHandler<BaseReceiver>(false));
}

void GameRequest::upgradeFactory(MapObj* landmark, bool payWithGold, int level)
{
    Ref<MapObj> upgraded = MapObj::mapObjWithMapObj(landmark);
    if (!upgraded) return;  // the tables no longer have this object
    // Only the copy gets the new level, so the text for the server already shows it while the
    // landmark keeps its step. The handler receives the landmark and the level.
    upgraded->setUserUpgradeStep(level);
    int price = payWithGold ? landmark->getGoldUpgrade() : landmark->getCashUpgrade();
    Act act("upgradeFactory", Act::Reports);
    act.reqID().user().town().token().set("upLv", level).set("objData", upgraded->getObjectString());
    act.set("amount", price).set("ordTp", payWithGold ? "G" : "C");
    auto receiver = act.handler<FactoryUpgradeReceiver>(true);
    receiver->setUpdateData(landmark, level);
    act.send(receiver);
}

// A refusal puts `quantity` back into storage, which is only right if the caller took it out
// before this call.
void GameRequest::sendLAndMarkMixRequest(int64_t landmarkId, MapObj* material, int quantity)
{
    if (!material) return;
    auto entry = make<Dictionary>();
    entry->set("objSeq", formatText("%d", material->getObjID()));
    entry->set("qty", formatText("%d", quantity));
    entry->set("where", "S");
    Act act("setcraftingitem", Act::Reports);
    act.reqID().user().town().token().set("objId", landmarkId).set("obj", listOf(entry));
    // The captured Ref keeps the material alive until the reply arrives. The raw pointer might not
    // last that long.
    act.undoneBy([material = Ref<MapObj>(material), quantity](bool accepted) {
        if (accepted) return;
        dataManager()->addItemToStorage(material, quantity);
        userState()->updateUserGold();
    });
    act.send(act.handler<LandMarkMixReceiver>(true));
}

void GameRequest::sendRecover(const Array* objects, const Array* products)
{
    Act act("recovery", Act::Asks);
    act.user().town().token().set("obj", objects).set("product", products).reqID();
    act.sendUnnoticed(Act::DoneTwice::Harmful);  // it may credit goods
}
