/*
 * Turns the player's market and cooking actions into named server acts. A method fills an Act with
 * parameters, takes a reply receiver from it, hands that receiver the details of the request and
 * sends both together. Market acts are answered through SelfMarketReceiver and cooking acts
 * through CookingReceiver, with shared steps kept in the helpers of the unnamed namespace.
 * Whatever a receiver needs must be set before the send, which is the last step.
 */
#include "data/codes/ActionCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/store/DataManager.h"
#include "net/replies/shop/SelfMarketReceiver.h"
#include "net/replies/town/CookingReceiver.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "restaurant/model/CookManager.h"

namespace {

// Adds the ids and sends at once, so callers set their other parameters first. Changing the
// returned receiver happens after the send.
Ref<SelfMarketReceiver> sendMarket(Act& act, bool userUpdate)
{
    auto receiver = act.ids().handler<SelfMarketReceiver>(userUpdate);
    act.send(receiver);
    return receiver;
}

// Fills in the common cooking parameters but leaves the sending to the caller, who can still set
// up the receiver. The quest records are optional, and null leaves "questInfo" out of the act.
Ref<CookingReceiver> cookHandler(Act& act, Ref<Object> object, const Array* questRecords)
{
    act.reqID().town().token().user().set("obj", std::move(object));
    if (questRecords) act.set("questInfo", questRecords);
    return act.handler<CookingReceiver>(false);
}

// Wraps the entry in a list of one and reads the cook uid from its "objData", so the entry must
// not be null.
void sendCook(Act act, Dictionary* entry, const Array* questRecords)
{
    auto receiver = cookHandler(act, listOf(entry), questRecords);
    receiver->setCookUid(entry->integer64("objData"));
    if (questRecords) receiver->setQuestAccept();
    act.send(receiver);
}

}  // namespace

void GameRequest::requestRegiMarketItem(int objectId, int64_t, float ratio, float quantity, int panel,
                                        const std::string& pin)
{
    // The fraction is dropped, so 2.9 becomes 2. The request, the quest progress and the receiver
    // share this whole number and therefore agree.
    int amount = static_cast<int>(quantity);
    Act act("setmarket", Act::Asks);
    act.user()
        .set("objSeq", objectId)
        .set("qty", amount)
        .set("ratio", static_cast<int>(ratio))
        .set("panel", panel);
    act.flag("secret", !pin.empty());
    if (!pin.empty()) act.set("pass", pin);
    // Listing 3 of object 501 adds (acListItem, 0, 1) for the listing itself and (acListAmount,
    // 501, 3) for the amount.
    QuestProgress progress;
    progress.add(acListItem, 0, 1);
    progress.add(acListAmount, objectId, amount);
    auto receiver = act.ids().quests(progress).questHandler<SelfMarketReceiver>(true);
    receiver->setAmount(amount);
    receiver->setObjSeq(objectId);
    act.send(receiver);
}

void GameRequest::requestGetMakrketItem(const std::string& userId, bool unnoticed)
{
    // A visible request drops the old list before asking. An unnoticed one runs in the background
    // and leaves the list in place meanwhile.
    if (!unnoticed) dataManager()->ReleaseRegiMarketDataList();
    Act act("getmarket", unnoticed ? Act::AsksInBackground : Act::Asks);
    act.set("uid", userId);
    sendMarket(act, false);
}

void GameRequest::requestGetMarketPlace(const std::string& userId)
{
    dataManager()->ReleaseMarketPlaceDataList();
    Act act("getmarketplace", Act::Asks);
    act.set("uid", userId);
    sendMarket(act, false);
}

void GameRequest::requestGetMarketSearch(const std::string& userId, int objectId, int paid)
{
    auto* store = dataManager();
    store->ReleaseMarketSearchDataList();
    constexpr int kWithCash = 1;
    Act act("getmarketsearch", Act::Asks);
    // The order type and the amount must match: paid 1 sends "C" with the default search price,
    // while other values send "N" with 0.
    act.set("uid", userId).ids().set("objSeq", objectId).set("ordTp", paid == kWithCash ? "C" : "N");
    act.set("amount", paid == kWithCash ? store->getDefaultMarketSearchSEED() : 0);
    auto receiver = act.handler<SelfMarketReceiver>(false);
    receiver->setObjSeq(objectId);
    act.send(receiver);
}

void GameRequest::requestGetMarketSeller(const std::string&, MarketItemdata* listing)
{
    if (!listing) return;
    Act act("getmarketseller", Act::Asks);
    act.set("uid", listing->getUID()).ids().set("mkid", listing->getMkid());
    auto receiver = act.handler<SelfMarketReceiver>(false);
    // The reply is tied to this listing, so the receiver gets the same pointer the request was
    // built from.
    receiver->setMarketItemData(listing);
    act.send(receiver);
}

void GameRequest::requestBuyMarketSearchTicket(const std::string& userId)
{
    Act act("buymarketsearchticket", Act::Asks);
    act.set("uid", userId).ids().set("ordTp", "C");
    act.set("amount", dataManager()->getDefaultMarketSearchSEED());
    act.send(act.handler<SelfMarketReceiver>(false));
}

void GameRequest::requestAddMarketSlot(const std::string&, int slot)
{
    Act act("buymarketslot", Act::Asks);
    act.user().set("slot", slot);
    sendMarket(act, true);
}

void GameRequest::requestCancelMakrketItem(MarketItemdata* listing)
{
    if (!listing) return;
    Act act("cancelmarket", Act::Asks);
    act.user().set("mkid", listing->getMkid()).ids();
    auto receiver = act.handler<SelfMarketReceiver>(true);
    // The receiver gets the object and quantity of the cancelled listing, since the request itself
    // carries only the listing's id besides the user and ids.
    receiver->setObjSeq(listing->getObjSeq());
    receiver->setAmount(listing->getQty());
    act.send(receiver);
}

void GameRequest::requestBuyMakrketItem(int listingId, const std::string& friendName, int objectId,
                                        int quantity, int place, const std::string& pin, int64_t sellerId,
                                        MarketItemdata* listing)
{
    // The friend's name and the place must agree before a purchase counts for a quest. A name with
    // kFriendsStall counts as a friend purchase, and no name with kMarketPlace or kSearch as a
    // market purchase. Other pairs, such as a name with kSearch, still buy but add no progress.
    bool fromFriend = !friendName.empty() && place == BuyPlace::kFriendsStall;
    bool fromMarket = friendName.empty() && (place == BuyPlace::kMarketPlace || place == BuyPlace::kSearch);
    QuestProgress progress;
    if (fromFriend) {
        progress.add(acBuyFromFriend, 0, 1);
        progress.add(acBuyAmountFromFriend, objectId, quantity);
    } else if (fromMarket) {
        progress.add(acBuyFromMarket, 0, 1);
        progress.add(acBuyAmountFromMarket, objectId, quantity);
    }
    Act act("buymarket", Act::Asks);
    act.user().set("mkid", listingId).set("place", place).set("fuid", sellerId).flag("secret", !pin.empty());
    // "pass" is sent even when the pin is empty; the "secret" flag tells the two cases apart.
    act.set("pass", pin).ids().quests(progress);
    auto receiver = act.questHandler<SelfMarketReceiver>(true);
    if (fromFriend) receiver->setFriendName(friendName);
    if (fromMarket) receiver->setMarketItemData(listing);
    act.send(receiver);
}

void GameRequest::requestInviteMarket(const std::string& listingId, const std::string& invitedId)
{
    Act act("invitemarket", Act::Asks);
    act.user().set("mkid", listingId).set("kids", listOf(text(invitedId)));
    sendMarket(act, false);
}

void GameRequest::requestbuyStuff(Dictionary* item, const Array* questRecords)
{
    if (!item) return;
    Act act("buyStuff", Act::Asks);
    // The item goes in as a single dictionary here, whereas the cook acts send a list of one.
    act.send(cookHandler(act, item, questRecords));
}

void GameRequest::requestbuyRecipe(Dictionary* item, const Array* questRecords)
{
    if (!item) return;
    Act act("buyRecipe", Act::Asks);
    auto receiver = cookHandler(act, item, questRecords);
    if (questRecords) receiver->setQuestAccept();
    act.send(receiver);
}

void GameRequest::requestrequestCook(Dictionary* entry, const Array* questRecords)
{
    if (!entry) return;
    Act act("requestCook", Act::ReportsInBackground);
    // The callback keeps a copy of the uid rather than the entry, so it does not depend on how
    // long the entry lives. If the act is not accepted, it sets the villager back to free.
    act.undoneBy([uid = entry->integer64("objData")](bool accepted) {
        if (!accepted) cookManager()->setVillagerStateToFree(uid);
    });
    sendCook(act, entry, questRecords);
}

void GameRequest::requestinstantCook(Dictionary* entry, const Array* questRecords)
{
    if (entry) sendCook({"instantCook", Act::Asks}, entry, questRecords);
}

void GameRequest::requestcompletecook(int64_t cookUid, const std::string& cook, const Array* villagers,
                                      const Array* questRecords)
{
    auto entry = make<Dictionary>();
    entry->set("objData", cook);
    // An empty array stands in for null, so the entry has a "villager" value either way.
    entry->set("villager", villagers ? villagers->copy() : make<Array>());
    Act act("completecook", Act::Asks);
    auto receiver = cookHandler(act, listOf(entry), questRecords);
    receiver->setCookUid(cookUid);
    receiver->setQuestAccept();
    act.send(receiver);
}
