/*
 * Describes the player's belongings as a flat map of texts, taken from the game's records, from
 * the screen or from the local server's account, and compares two such maps. As compare() looks at
 * nothing but the text, the builders for the game and for the server must agree on the wording of
 * keys and values: whoever changes one side must change the other. differencesFromServer() sets
 * the sources against each other, while changes() compares two moments and first drops what moves
 * by itself. The moment kept by clockSetBackFrom() influences the state of growing things in each
 * of these maps.
 */
#include "kit/Possessions.h"

#include "data/codes/CookCodes.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/TownData.h"
#include "data/records/TrainArticle.h"
#include "data/records/TrainInfo.h"
#include "data/records/UserData.h"
#include "data/records/VilClothData.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "hud/bars/CountLabel.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace {

// These words begin the keys, and changes() drops entries by the same beginnings. A new key that
// starts with one of them would be ignored there too.
constexpr const char *kGrowth = "growth", *kQuest = "quest", *kPartner = "partner",
                     *kProposal = "proposal to", *kPresent = "present of villager", *kTrain = "train";

// Stacks of one kind are summed, so 3 and 4 pieces give "7" however they are split up. An amount
// of 0 makes no entry, which lets an empty stack on one side equal a missing one on the other.
void add(Possessions& all, const std::string& thing, int64_t amount)
{
    if (amount != 0) all[thing] = std::to_string(toInt64(all[thing]) + amount);
}

// A neighbour has revived the crop, or stays at the workshop. That is kept beside the object's own record.
bool keepsForGood(int64_t uid)
{
    const FarmStayInfo* stay = dataManager()->findFarmStayWithObjUid(uid);
    // Revival data is enough by itself, but a stay has to be accepted.
    return dataManager()->getReviveData(uid) || (stay && stay->getStatus() == StayStatus::kAccepted);
}

// The game learns of the new week's missions when it loads the town.
bool isOfAFormerWeek(const THQuest* quest)
{
    return quest->isWeekly() && quest->getExpireTime() <= Clock::now().seconds;
}

// In seconds, while the objects' times are in milliseconds. 0 stands for no correction.
int64_t setBackFrom = 0;

// The state that the clock has made of the stored one: each side brings its own up to date when it looks.
std::string stateOf(const MapObj* object, int64_t moment = Clock::milliseconds())
{
    // Time doesn't fall behind the moment of the correction: set back from second 1000 to 940,
    // `now` is still 1000000, and a crop that ended at 990000 stays ripe.
    const int64_t now = std::max(moment, setBackFrom * 1000), end = object->getEndTime(),
                  expiry = object->getExpireTime();
    int state = object->getState();
    // Relies on the growing states lying side by side in the enumeration, from osSeed to
    // osGrowing.
    const bool isGrowing = state >= osSeed && state <= osGrowing;
    // Comes before the look at the end time, as an expired vault withers even if its work would go
    // on for longer.
    if (isGrowing && object->getObjType() == otVault && expiry > 0 && expiry <= now) {
        state = osWither;  // a vault's term may run out while it works
    } else if (isGrowing || state == osBuilding) {
        // An end of 5400999 reads "growing until 5400": fractions of a second are cut off and make
        // no difference between two sides.
        if (end > now) return formatText("%s until %lld", isGrowing ? "growing" : "being built", end / 1000);
        // The time is over though the stored state doesn't say so yet, so the state that follows
        // is taken.
        state = isGrowing ? osComplete : osCompleteBuilding;
    }
    const bool isRipe = state == osComplete || state == osWither;
    // Must precede the look at the expiry, or a kept crop would be reported as withered once its
    // term is over.
    if (isRipe && keepsForGood(object->getUid())) return "ripe for good";
    const bool runsOut = isRipe || state == osCompleteBuilding;  // an idle vault's term
    // An expiry of 0 means that there is no term. A ripe object with expiry 8000 withers at 8000,
    // not a millisecond later.
    return formatText("state %d", runsOut && expiry > 0 && expiry <= now ? osWither : state);
}

// Place and growth get separate entries, so that changes() can overlook that a crop has ripened
// and still notice that it was moved, turned or removed.
void addObject(Possessions& all, const MapObj* object)
{
    const int type = object->getObjType();
    std::string line = formatText("%d at %d,%d", object->getObjID(), object->getCol(), object->getRow());
    if (object->getIsFliped()) line += " turned";
    if (object->isWorkshop() || type == otLandMark)
        line += formatText(" step %d", object->getUserUpgradeStep());
    all[formatText("object %lld", object->getUid())] = line;
    if (object->isWorkshop() || type == otCrop || type == otTree)
        all[formatText("%s of object %lld", kGrowth, object->getUid())] = stateOf(object);
}

// The background comes before the tiles here, while TownData::setTownData() takes the tiles first.
std::string sceneryOf(int size, int background, int tiles)
{
    return formatText("%d, scenery %d on %d", size, background, tiles);
}

void addStored(Possessions& all, const MapObj* object)
{
    // Objects of the same id and step share one entry whatever their uids. A record with amount 0
    // still stands for one piece.
    add(all, formatText("stored %d step %d", object->getObjID(), object->getUserUpgradeStep()),
        std::max(object->getAmount(), 1));
}

// How far the landmark with this number has grown, as "uid|type|id|step|eco points"; null before it stood.
Ref<Array> growthOf(const Array* landmarks, int64_t uid)
{
    for (auto& entry : ::all<String>(landmarks)) {
        if (toInt64(entry->get()) == uid) return Util::DodelimiterValue(entry->get());
    }
    return {};
}

// Gives null for a text that yields no object, which callers have to check. The server keeps a
// landmark's step in "objextend" and not in the landmark's own text, so it is filled in here;
// without an entry the object stays as it was read.
Ref<MapObj> objectOf(const LocalAccount& account, const std::string& text)
{
    Ref<MapObj> object = MapObj::mapObjWithString(text);
    if (!object || object->getObjType() != otLandMark) return object;
    enum { Step = 3 };
    if (auto growth = growthOf(account.user()->array("objextend"), object->getUid()))
        object->setUserUpgradeStep(toInt(growth->textAt(Step)));
    return object;
}

// --- What fills the windows of a town: whom it has for a partner, villagers with their outfits, recipes,
// dishes and trains

void addCouple(Possessions& all, const Dictionary* partner, const Dictionary* proposal)
{
    // A partnership whose time is over leaves no entry. A proposal is listed without regard to
    // time.
    if (partner && partner->integer64("expireTm") > Clock::now().seconds)
        all[kPartner] = partner->text("fuid");
    if (proposal) all[kProposal] = proposal->text("fuid");
}

// Serves the game and the server alike, since both hold villagers as dictionaries with the same
// members.
void addVillagers(Possessions& all, const Array* villagers)
{
    for (auto& one : ::all<Dictionary>(villagers)) {
        all["villager " + one->text("villager")] =
            formatText("%s, wears %s", one->boolean("flag") ? "walks" : "hidden", one->text("clothSeq"));
        all[formatText("%s %s", kPresent, one->text("villager"))] =
            formatText("%s of %s", one->text("aCnt"), one->text("tCnt"));
    }
}

// A train without wagons is replaced at the next login.
void addTrain(Possessions& all, int slot, int64_t id, int64_t start, const std::vector<bool>& fullWagons)
{
    // `slot` counts from 1, as the server's keys do; the game's side adds 1 to its index.
    if (fullWagons.empty()) return;
    all[formatText("%s %d", kTrain, slot)] =
        formatText("%lld left at %lld, %d wagons full", id, start, int(std::ranges::count(fullWagons, true)));
}

void addWindowsOfTheGame(Possessions& all)
{
    auto* store = dataManager();
    addCouple(all, store->getCoupleData(), store->getRequestCoupleData());
    const Ref<Array> villagers = store->getVillagerData();
    addVillagers(all, villagers);
    for (auto& villager : ::all<Dictionary>(villagers)) {
        for (auto& outfit :
             ::all<VilClothData>(store->getVilClothListForVillId(villager->text("villager")))) {
            // Default outfits are left out, and the others are counted under the id that the
            // server's wardrobe has in its first field.
            if (!outfit->getVilClothDefault())
                add(all, "outfit " + outfit->getVilClothId(), outfit->getVilClothUserCnt());
        }
    }
    for (auto& recipe : ::all<ReceiptItem>(cookManager()->getReceiptList())) {
        // A recipe that isn't open makes no entry, so the server's list is expected to hold just
        // the open ones.
        if (recipe->isOpen())
            all[formatText("recipe %d", recipe->getID())] =
                formatText("step %d, cooked %d", recipe->getUpgradeStep(), recipe->getCookCount());
    }
    for (auto& dish : ::all<CookingItem>(cookManager()->getCookingList())) {
        if (dish->getID()) all[formatText("dish %lld", dish->getUid())] = std::to_string(dish->getID());
    }
    // The first slot without a train ends the loop. A train without wagons doesn't: it is passed
    // over in addTrain().
    for (int slot = 0; auto* train = store->getTrainInfo(slot); ++slot) {
        std::vector<bool> full;
        for (auto& wagon : ::all<TrainArticle>(train->getTrainArticleInfo()))
            full.push_back(wagon->getIsComplete());
        addTrain(all, slot + 1, train->getTrainID(), train->getStartTime(), full);
    }
}

void addWindowsOfTheServer(Possessions& all, const LocalAccount& account)
{
    const Dictionary* root = account.root();
    auto* couple = root->dictionary("couple");
    if (couple) addCouple(all, couple->dictionary("couple"), couple->dictionary("request"));
    addVillagers(all, root->array("villagerInfo"));
    for (auto& outfit : ::all<String>(account.user()->array(LocalAccount::kWardrobe))) {
        auto fields = Util::DodelimiterValue(outfit->get());
        // Field 0 is the outfit's id and field 2 its count; the field between them isn't compared.
        add(all, "outfit " + fields->textAt(0), toInt(fields->textAt(2)));
    }
    if (auto* kitchen = root->dictionary("userCookInfo")) {
        for (auto& recipe : ::all<String>(kitchen->array("recipe"))) {
            auto fields = Util::DodelimiterValue(recipe->get());
            all["recipe " + fields->textAt(RecipeId)] =
                formatText("step %s, cooked %s", fields->textAt(RecipeStep), fields->textAt(RecipeCount));
        }
        for (auto& dish : ::all<String>(kitchen->array("cook"))) {
            auto fields = Util::DodelimiterValue(dish->get());
            all["dish " + fields->textAt(CookUid)] = fields->textAt(CookRecipe);
        }
    }
    auto* trains = root->dictionary("trainQuest");
    // Slots are the keys "1", "2" and so on, up to the first that is missing. Without "trainQuest"
    // the loop doesn't run at all.
    for (int slot = 1; auto* train = trains ? trains->dictionary(std::to_string(slot)) : nullptr; ++slot) {
        std::vector<bool> full;
        for (auto& [_, wagon] : *train->dictionary("article"))
            full.push_back(as<Dictionary>(wagon)->boolean("is_complete"));
        addTrain(all, slot, train->integer64("train_id"), train->integer64("start_time"), full);
    }
}

// Gives "" for equal maps. From gold 100 to gold 90 with two new goods of id 5 it makes "gold:
// 100, now 90; goods 5: none, now 2; ".
std::string compare(const Possessions& before, const Possessions& now)
{
    auto in = [](const Possessions& all, const std::string& thing) {
        auto found = all.find(thing);
        return found == all.end() ? "none" : found->second;
    };
    Possessions things = before;
    // insert() leaves present keys alone, which is fine here: `things` merely supplies the names,
    // and the values are looked up in the two maps.
    things.insert(now.begin(), now.end());
    std::string changes;
    for (auto& [thing, _] : things) {
        if (in(before, thing) != in(now, thing))
            changes += formatText("%s: %s, now %s; ", thing, in(before, thing), in(now, thing));
    }
    return changes;
}

template <class See>
void forEachShown(Node* node, const See& see)
{
    // A hidden node hides its whole branch, so children that are visible themselves aren't reached
    // below it.
    if (!node || !node->isVisible()) return;
    see(node);
    for (auto& child : node->getChildren()) forEachShown(child, see);
}

template <class T>
bool isShown()
{
    bool found = false;
    forEachShown(Director::shared().getRunningScene(), [&](Node* node) { found |= as<T>(node) != nullptr; });
    return found;
}

}  // namespace

// A second correction can't bring the moment forward: after 1000, a call with 900 leaves 1000. A
// value of 0 or less ends the effect.
void clockSetBackFrom(int64_t moment) { setBackFrom = moment > 0 ? std::max(setBackFrom, moment) : 0; }

Possessions inTheRecords()
{
    auto* store = dataManager();
    const UserData* own = store->getMyUserData();
    Possessions all = {{"gold", own->getGold()},
                       {"cash", own->getCash()},
                       {"hearts", own->getHeart()},
                       {"experience", own->getEXP()},
                       {"level", std::to_string(own->getLevel())},
                       {"tickets", std::to_string(own->getCouponCnt())},
                       {"friends", std::to_string(store->getFriendCount())}};
    for (auto& stack : ::all<MapObj>(store->getInvenArray()))
        add(all, formatText("goods %d", stack->getObjID()), stack->getAmount());
    for (const Array* kept : {store->getStorageArray(), store->getVaultArray()}) {
        for (auto& stack : ::all<MapObj>(kept)) addStored(all, stack);
    }
    for (auto& coupon : ::all<MapObj>(store->getCouponDataList()))
        add(all, formatText("coupon %lld", coupon->getUid()), coupon->getAmount());
    for (auto& quest : QuestManager::shareInstance()->getQuests()) {
        // atTheServer() leaves out the same quests. The two conditions have to stay alike, or a
        // finished quest would show up as a difference.
        if (quest->getStatus() == THQuest::Rewarded || isOfAFormerWeek(quest)) continue;
        for (auto& task : quest->getArticles())
            add(all, formatText("%s %d task %d", kQuest, quest->getQuestId(), task->getArticleNo()),
                task->getUsrCount());
    }
    // Away from home the map ends here, and atTheServer() stops at the same point. Two maps to be
    // compared should therefore both be taken at home or both away.
    if (!store->isMyTown()) return all;
    all["eco points"] = std::to_string(store->getEcoPoint());
    all["house"] = formatText("%d, skin %s", store->getHouseLevel(), store->getMyhouseSkinTheme());
    all["land"] = sceneryOf(store->getTownSize(), store->getTownBgID(), store->getTownTileID());
    for (const Array* placed : {store->getMapInfo(), store->getTileInfo()}) {
        for (auto& object : ::all<MapObj>(placed)) addObject(all, object);
    }
    addWindowsOfTheGame(all);
    return all;
}

// Lays what is visible over `rest`. Given the server's map, a thing that isn't on the screen
// equals the server's by construction, and just what is shown can differ.
Possessions onTheScreen(Possessions rest)
{
    const Node* field = callIf(uiManager()->getTownScene(), &TownScene::getFdLayer);
    const bool showsTown = dataManager()->isMyTown() && field && field->isShown();
    // Removed first and then added again from the visible nodes, so an object that the screen
    // lacks comes out as "none". The pattern also matches "growth of object 7", which addObject()
    // writes anew as well.
    if (showsTown) std::erase_if(rest, [](auto& thing) { return contains(thing.first, "object "); });
    constexpr std::pair<const char*, const char*> kPlates[] = {
        {"gnv_gold_bg", "gold"}, {"gnv_cash_bg", "cash"}, {"gnv_heart_bg", "hearts"}};
    forEachShown(Director::shared().getRunningScene(), [&](Node* node) {
        if (auto* object = showsTown ? as<TillhavenObject>(node) : nullptr)
            return addObject(rest, object->getMapObj());
        if (!as<CountLabel>(node)) return;
        for (auto [picture, thing] : kPlates) {
            // A label doesn't tell what it counts; the picture of the plate around it does.
            if (!contains(node->getParent()->describe(), picture)) continue;
            rest[thing] = node->describe();  // grouped as the language writes it
            // Keeps the digits alone, so "2,500" becomes "2500" and can be compared with the
            // server's plain number.
            std::erase_if(rest[thing], [](char sign) { return sign < '0' || sign > '9'; });
        }
    });
    return rest;
}

// Needs an account with a user, which differencesFromServer() checks before it calls.
Possessions atTheServer(Game& game)
{
    auto* store = dataManager();
    const LocalAccount& account = game.phone().server.account();
    const Dictionary *user = account.user(), *root = account.root();
    const Array* friends = root->array("friends");
    Possessions all = {{"gold", user->text("gold")},
                       {"cash", user->text("cash")},
                       {"hearts", user->text("heart")},
                       {"experience", user->text("exp")},
                       {"level", user->text("lv")},
                       {"tickets", user->text("coupon")},
                       {"friends", std::to_string(friends ? friends->count() : 0)}};
    // Places of the fields in a stored stack: "120|2|5" is five pieces of object 120 at step 2.
    // Coupons have their amount in the same place.
    enum Stack { Id, Step, Amount };
    // The text for goods has room for the id alone, so the step goes unused there. The one for
    // storage must match the key in addStored().
    for (auto [place, name] : {std::pair{"inven", "goods %s"}, {"storage", "stored %s step %s"}}) {
        for (auto& stack : ::all<String>(user->array(place))) {
            auto fields = Util::DodelimiterValue(stack->get());
            add(all, formatText(name, fields->textAt(Id), fields->textAt(Step)),
                toInt(fields->textAt(Amount)));
        }
    }
    // These lists are added to the same "stored" entries as the storage above, since the game's
    // side counts its storage and vault arrays together.
    for (const char* kept : {"vault", "landmark"}) {
        for (auto& text : ::all<String>(user->array(kept))) {
            if (auto object = objectOf(account, text->get())) addStored(all, object);
        }
    }
    for (auto& coupon : ::all<String>(root->array("couponbook"))) {
        auto fields = Util::DodelimiterValue(coupon->get());
        add(all, formatText("coupon %s", fields->textAt(0)), toInt(fields->textAt(Amount)));
    }
    for (const char* kind : {"quests", "weekly"}) {
        if (!root->dictionary(kind)) continue;
        for (auto& [quest, value] : *root->dictionary(kind)) {
            auto* state = as<Dictionary>(value);
            if (!state || state->integer("status") == THQuest::Rewarded) continue;
            const THQuest* known = QuestManager::shareInstance()->findQuest(toInt(quest));
            // A quest that the game doesn't know can't be in its records, so it isn't held against
            // them.
            if (!known || isOfAFormerWeek(known)) continue;
            for (auto& [task, count] : *state->dictionary("counts"))
                add(all, formatText("%s %s task %s", kQuest, quest, task), toInt(textOf(count)));
        }
    }
    if (!store->isMyTown()) return all;
    // Eco points are summed over the towns of the account, whereas land and objects are taken from
    // just the town that the game has open.
    int64_t eco = 0;
    for (auto& town : ::all<Dictionary>(user->array("town"))) {
        auto built = make<TownData>(town->text("id"), false);
        built->setTownData(town->integer("objId"), town->integer("mapSize"), town->integer("tile"),
                           town->integer("bg"), town->array("mapInfo"), town->array("tileInfo"));
        eco += built->getEcoPoint();
        if (town->text("id") != store->getTownID()) continue;
        all["land"] = sceneryOf(town->integer("mapSize"), town->integer("bg"), town->integer("tile"));
        for (const char* layer : {"mapInfo", "tileInfo"}) {
            for (auto& text : ::all<String>(town->array(layer))) {
                if (auto object = objectOf(account, text->get())) addObject(all, object);
            }
        }
    }
    all["eco points"] = std::to_string(eco);
    all["house"] = formatText("%s, skin %s", user->text("homeLv"), user->text("homeTc"));
    addWindowsOfTheServer(all, account);
    return all;
}

// Compares with the text for a withered object, so what still grows or is "ripe for good" doesn't
// get in. What has withered already does.
std::set<int64_t> spoiltBy(int64_t moment)
{
    const std::string spoilt = formatText("state %d", osWither);
    std::set<int64_t> objects;
    for (auto& object : ::all<MapObj>(dataManager()->getMapInfo())) {
        if (stateOf(object, moment * 1000) == spoilt) objects.insert(object->getUid());
    }
    return objects;
}

// Both maps are copies, as they are adjusted before the comparison. The lookups with [] may add
// empty entries for the partner, which the removal below takes out again.
std::string changes(Possessions before, Possessions now)
{
    // A neighbour who has accepted the player's proposal meanwhile is a friend from then on.
    const bool accepted = before.contains(kProposal) && before[kProposal] == now[kPartner];
    // Exactly one more friend is explained by the acceptance: 4 before and 5 now pass, 4 and 6 are
    // still reported.
    if (accepted && toInt(now["friends"]) == toInt(before["friends"]) + 1) before["friends"] = now["friends"];
    for (auto* all : {&before, &now}) {
        // "growth of object 7" goes, "object 7" stays, as the word has to be at the beginning.
        for (const char* moving : {kGrowth, kQuest, kPartner, kProposal, kPresent, kTrain})
            std::erase_if(*all, [=](auto& thing) { return thing.first.starts_with(moving); });
    }
    return compare(before, now);
}

std::string differencesFromServer(Game& game)
{
    // In the tutorial things ripen, and come for nothing, when the player is to see it.
    if (!game.phone().server.account().user() || gameManager()->isTutorial()) return {};
    Possessions known = atTheServer(game);
    // The alert says what a coupon brought. The new level is announced after it.
    if (isShown<THAlertView>()) known["level"] = std::to_string(dataManager()->getMyLevel());
    auto differences = [&](const char* where, const Possessions& shown) {
        // The server's map comes first: "gold: 100, now 90" means 100 at the server and 90 in the
        // game.
        const std::string all = compare(known, shown);
        return all.empty() ? all : where + all;
    };
    return differences("in the records ", inTheRecords()) + differences("on the screen ", onTheScreen(known));
}

std::vector<std::string> uncreditedOrders(Game& game)
{
    const Dictionary* store = game.phone().platform.memory().root();
    const Dictionary* credited = game.phone().server.account().root()->dictionary("orders");
    std::vector<std::string> missing;
    for (int number = 1; number <= store->integer("orders"); ++number) {
        // The quotes belong to the search: without them desktop.1 would also be found in a
        // purchase of desktop.10.
        const std::string id = formatText("desktop.%d", number), quoted = "\"" + id + "\"";
        const Array* owned = store->array("purchases");
        const bool isOpen = owned && std::ranges::any_of(*owned, [&](auto& purchase) {
                                return contains(textOf(purchase.get()), quoted);
                            });
        const Dictionary* order = credited ? credited->dictionary(id) : nullptr;
        // An order that the store still lists may yet be credited, so it isn't missing. One that
        // has left the list needs the server's "credited" mark.
        if (!isOpen && !(order && order->has("credited"))) missing.push_back("order " + id);
    }
    return missing;
}

}  // namespace testkit
