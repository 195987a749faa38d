/*
 * Turns the server's replies into the player's record. A reply is copied when it arrives and
 * parsed later by updateTownData: first the fields common to all players, then either the own
 * profile with its lists or the visited profile, and finally the towns. The own lists go to
 * DataManager, which is emptied just before. A missing required key reports a failed request, but
 * only a missing nick or picture ends the parsing. A partial recent record takes a shorter path
 * that changes just the values it contains.
 */
#include <algorithm>
#include <utility>

#include "data/codes/ErrorCodes.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/records/TownData.h"
#include "data/records/UserData.h"
#include "data/records/social/CouponData.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/screens/UIManager.h"

namespace {

// Returns whether the reply has the key. If not, reports a failed request.
bool require(const Dictionary* reply, const char* key)
{
    if (reply->has(key)) return true;
    // Runs once for each missing key that is asked for, so one reply can report several times. The
    // callers mostly go on and leave the field at its previous value.
    gameManager()->setRequestError(ErrorCode::kNoReply,
                                   dataManager()->getDefineString(StartText::kNoConnection), false, 0);
    return false;
}

// Splits every text of a list at "|". Entries that aren't texts are skipped.
std::vector<Ref<Array>> records(const Dictionary* reply, const char* key)
{
    std::vector<Ref<Array>> split;
    // For example, the text "12|3|5" becomes an array of the three texts "12", "3" and "5".
    // Callers read the fields by position.
    for (auto& text : all<String>(reply->array(key))) split.push_back(Util::DodelimiterValue(text->get()));
    return split;
}

// Checks only that the keys are present, not that their values have the right type or aren't
// empty.
bool hasAll(const Dictionary* values, std::initializer_list<const char*> keys)
{
    return std::all_of(keys.begin(), keys.end(), [values](const char* key) { return values->has(key); });
}

}  // namespace

void UserData::setTownData(const Dictionary* user, bool own)
{
    // The stored dictionary is a copy, so keys that the caller adds or removes afterwards don't
    // reach it. A null reply drops one that is still waiting.
    user_ = user ? user->copy() : nullptr;
    own_ = own;
}

void UserData::setRecentTownData(const Dictionary* recent)
{
    // A record that is as complete as a login's reply replaces all data, including changes that the server
    // hasn't confirmed.
    if (recent && hasAll(recent, {"uid", "nick", "pic", "inven", "storage", "town"}))
        setTownData(recent, true);
    else
        recent_ = recent ? recent->copy() : nullptr;
}

void UserData::updateTownData()
{
    // Moved out, as a failure below may start a login, which resets user_.
    auto user = std::exchange(user_, nullptr);
    // One call handles one record: a full reply goes first, and a recent record that is also
    // waiting stays for the next call.
    if (!user) return updateRecentTownData();
    auto* data = dataManager();

    if (require(user, "uid")) {
        uid_ = user->text("uid");
        // Tells DataManager whose town is being visited. For the player's own reply the visit is
        // left as it is.
        if (!own_) data->setVisit(uid_);
    }
    if (require(user, "lv")) level_ = user->integer("lv");
    if (require(user, "exp")) setEXP(user->text("exp"));
    // Read without require, so a reply that lacks it isn't treated as a failed request.
    todayVisit_ = user->integer("todayVisitCnt");
    gradeEnd_ = wholeNumber(user->text("grade_end"));

    if (own_) {
        // Leaving here keeps the lists and towns of the previous load. The level, experience and
        // currencies read so far already have their new values.
        if (!readOwnProfile(user)) return;
        // The lists must be emptied before readOwnLists, which only adds to them. Otherwise the
        // entries of an earlier load would remain beside the new ones.
        data->resetInvenData();
        data->resetStorageData();
        data->resetVaultData();
        readOwnLists(user);
    } else {
        readVisitedProfile(user);
        // For the player's own reply, readOwnLists reads the extensions instead, as it needs them
        // for the landmarks.
        if (uiManager()->getMenuMode() != MenuMode::kNeighbourTown) readExtensions(user);
    }
    readTowns(user);
}

bool UserData::readOwnProfile(const Dictionary* user)
{
    auto* data = dataManager();
    if (require(user, "gold")) setGold(user->text("gold"));
    if (require(user, "cash")) setCash(user->text("cash"));
    if (require(user, "heart")) setHeart(user->text("heart"));
    if (require(user, "coupon")) couponCnt_ = user->integer("coupon");
    if (require(user, "market")) marketCnt_ = user->integer("market");
    dailyCnt_ = user->integer("dailyCnt");
    // The second check is skipped when the first fails, so at most one of the two is reported.
    // Neither field changes unless both keys are there.
    if (!require(user, "nick") || !require(user, "pic")) return false;
    nick_ = user->text("nick");
    pic_ = user->text("pic");
    // These counts live in DataManager. A reply without a key leaves the earlier count in place.
    if (user->has("friendsRewardCnt")) data->setFRewardCount(user->integer("friendsRewardCnt"));
    if (user->has("inviteRewardCnt")) data->setInviteRewardCount(user->integer("inviteRewardCnt"));
    if (user->has("inviteCnt")) data->setInviteCount(user->integer("inviteCnt"));
    return true;
}

void UserData::readVisitedProfile(const Dictionary* user)
{
    // The visit may be over by the time the reply is parsed. The texts then stay as they are, but
    // updateTownData still goes on to the towns.
    if (!uiManager()->isVisiting()) return;
    word_ = user->text("word");
    if (uiManager()->getMenuMode() == MenuMode::kNeighbourTown) {
        // A neighbour's name and picture come from the game's own list rather than from the reply.
        // Without that list, only the word has changed.
        auto neighbour = dataManager()->getNPCTownPlist();
        if (!neighbour) return;
        nick_ = neighbour->has("nickname") ? neighbour->text("nickname")
                                           : dataManager()->getLocaleString(Text::kOldNeighbour);
        pic_ = neighbour->text("photoUrl");
        return;
    }
    // Missing keys are no error here: the nick and picture that were set earlier remain.
    if (user->has("nick")) nick_ = user->text("nick");
    if (user->has("pic")) pic_ = user->text("pic");
    if (user->has("reviveCnt")) reviveCnt_ = user->integer("reviveCnt");
}

// --- The player's lists

namespace {

// Makes a stack of objects from the fields "id|upgrade step|amount".
Ref<MapObj> stackOf(const Array* fields, MYHOUSE_FROM_TYPE from)
{
    int amount = toInt(fields->textAt(2));
    // An amount of zero or less, or an id without a known object, gives null, and the callers skip
    // the entry. The text "1201|2|5" gives five of object 1201 at upgrade step 2.
    auto stack = amount > 0 ? MapObj::knownWithID(toInt(fields->textAt(0))) : nullptr;
    if (!stack) return nullptr;
    stack->setInstall_type(from);
    stack->setUserUpgradeStep(toInt(fields->textAt(1)));
    stack->setAmount(amount);
    return stack;
}

}  // namespace

void UserData::readOwnLists(const Dictionary* user)
{
    auto* data = dataManager();
    for (auto& fields : records(user, "inven")) {
        if (auto item = stackOf(fields, fromInventory)) data->addItemToInven(item, item->getAmount());
    }
    for (auto& fields : records(user, "storage")) {
        if (auto object = stackOf(fields, fromStorage)) data->addItemToStorage(object, object->getAmount());
    }
    for (auto& fields : records(user, "vault")) {
        auto vault = MapObj::mapObjWithArray(fields);
        if (!vault) continue;
        // Each vault entry describes a single object in full, so the amount isn't a field of the
        // text.
        vault->setAmount(1);
        data->addItemToVaultList(vault);
    }

    // Has to come before the landmarks, since the loop below looks up each one's extension by its
    // uid.
    readExtensions(user);
    for (auto& fields : records(user, "landmark")) {
        auto landmark = MapObj::mapObjWithArray(fields);
        if (!landmark) continue;
        landmark->setAmount(1);
        // A landmark without an extension keeps the step and the eco points that it got from its
        // own fields.
        if (auto* extension = extensions_->get<MapObj>(std::to_string(landmark->getUid()))) {
            landmark->setUserUpgradeStep(extension->getUserUpgradeStep());
            landmark->setSumEcoPoint(extension->getSumEcoPoint());
        }
        data->addItemToLandMarkList(landmark);
    }

    // The coupon book goes to its parser unsplit, unlike the lists above. Without the key, the
    // current coupons stay.
    if (const Array* book = user->array("couponbook")) {
        auto coupons = CouponData::parseBook(book, {"U", "E", "GR"});
        data->setCouponDataList(coupons, false, true);
    }
    if (const Array* limits = user->array("buycouponlimit")) data->setCouponLimitList(limits);
}

void UserData::readExtensions(const Dictionary* reply)
{
    // Nothing is cleared first, so a partial reply can bring just the entries that it has.
    for (auto& fields : records(reply, "objextend")) addExtendObjectInfo(fields);
}

// --- Towns

namespace {

// Whether the dictionary describes a town. A reply holds each town in an element of its own, or a single town
// at the top level.
bool hasMap(const Dictionary* reply)
{
    // The same five keys are looked for in a town's element and at the top level, so one check
    // serves both forms.
    return hasAll(reply, {"mapSize", "tile", "bg", "mapInfo", "tileInfo"});
}

void build(TownData* town, int objID, const Dictionary* map)
{
    town->setTownData(objID, map->integer("mapSize"), map->integer("tile"), map->integer("bg"),
                      map->array("mapInfo"), map->array("tileInfo"));
}

// Makes a town the current one. During a visit the default town id remains that of the player's own town,
// because requests send it as the home town.
void showAsDefault(const std::string& townID, int objID, bool own)
{
    auto* data = dataManager();
    data->setTownID(townID);
    // Skipping this during a visit keeps requests tied to the player's home town.
    if (own) data->setDefaultTownID(townID);
    data->setTownObjID(objID);
}

}  // namespace

void UserData::readTowns(const Dictionary* user)
{
    // Starts from nothing, so towns that the reply doesn't list disappear, and pointers from an
    // earlier towns() call must no longer be used.
    towns_ = make<Dictionary>();
    auto repairs = make<Array>(), products = make<Array>();
    const Array* elements = user->array("town");
    for (int i = 0; elements && i < elements->count(); ++i) {
        auto* element = elements->at<Dictionary>(i);
        // An element without an id or a flag can't be stored as a town and is passed over.
        if (!element || !hasAll(element, {"id", "flag"})) continue;
        std::string id = element->text("id");
        auto town = make<TownData>(id, element->boolean("flag"));
        // The element's own map takes precedence over one at the top level.
        if (element->has("objId") && hasMap(element)) {
            int objID = element->integer("objId");
            if (town->isDefault()) showAsDefault(id, objID, own_);
            build(town, objID, element);
        } else if (hasMap(user)) {
            // With the map at the top level, the element only names the town. It becomes the
            // default one whatever its flag says, with object id 0.
            town->setIsDefault();
            showAsDefault(id, 0, own_);
            build(town, 0, user);
        }
        // An element that has no map in either place is stored as well, so its id is known
        // although the town was never built.
        towns_->set(id, town);
        // Gathered from all towns before releaseRecovery, so that a single request after the loop
        // can report everything.
        repairs->addAll(town->getRecoveryData());
        products->addAll(town->getRecoveryProduct());
        town->releaseRecovery();
    }
    // Only the owner sends repairs; a visitor's load collects them but sends nothing. Products
    // alone don't cause a request.
    if (own_ && !repairs->empty()) userState()->sendRecover(repairs, products);
}

void UserData::updateRecentTownData()
{
    auto recent = std::exchange(recent_, nullptr);
    // The record has been moved out already, so without loaded towns it is dropped rather than
    // kept for later.
    if (!recent || !hasTownData()) return;
    if (recent->has("lv")) level_ = recent->integer("lv");
    if (recent->has("exp")) setEXP(recent->text("exp"));
    if (recent->has("gold")) setGold(recent->text("gold"));
    if (recent->has("cash")) setCash(recent->text("cash"));
    if (recent->has("heart")) setHeart(recent->text("heart"));
    if (recent->has("market")) marketCnt_ = recent->integer("market");
    readExtensions(recent);
    // Brings the view back to the default town, even if another of the player's towns was on
    // screen.
    showDefaultTown();
}

void UserData::showDefaultTown() const
{
    std::string id = getDefaultTownID();
    // Without a default town, DataManager keeps its current ids.
    if (id.empty()) return;
    auto* data = dataManager();
    data->setTownID(id);
    data->setDefaultTownID(id);
    data->setTownObjID(town(id).getObjID());
}

bool UserData::setNewTownData(const Dictionary* reply)
{
    if (!own_ || !reply) return false;
    // Comes before the checks on the town, so the extensions are taken over even when the result
    // is false.
    readExtensions(reply);
    const Dictionary* element = reply->dictionary("newTown");
    // Differs from hasMap in that "tileInfo" may be absent, while the id and the object id must be
    // present.
    if (!element || !hasAll(element, {"id", "objId", "mapSize", "tile", "bg", "mapInfo"})) return false;
    // A bought town never starts as the default one, so the flag is fixed here instead of read
    // from the reply.
    auto town = make<TownData>(element->text("id"), false);
    build(town, element->integer("objId"), element);
    if (!towns_) towns_ = make<Dictionary>();
    // An entry with the same id is replaced, so a repeated reply doesn't add the town twice.
    towns_->set(town->getTownID(), town);
    return true;
}
