/*
 * Handles purchases and changes that concern a town as a whole or the level of something in it:
 * house, ground, land, factories and landmarks. Each handler looks up the stored town or object,
 * checks the request against the game's data, takes the payment and then writes the new state as
 * text into the account. What the game sends serves to name things and to place the house; levels
 * and prices come from the stored records. House upgrades and skins both end in renewHouse, which
 * reads the level from the account.
 */
#include <algorithm>

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/MixPrice.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "host/server/LocalGameServer.h"

// The house, the land and upgrades.

namespace {

// Updates the house in every town to its current level. The game may have moved the house; its new place is
// used if there is room.
void renewHouse(LocalAccount& account, const std::string& objectText)
{
    Ref<MapObj> sent = MapObj::mapObjWithString(objectText);
    for (auto& town : all<Dictionary>(account.user()->array("town"))) {
        Array* standing = LocalAccount::list(town, "mapInfo");
        for (auto& text : all<String>(standing)) {
            Ref<MapObj> house = MapObj::mapObjWithString(text->get());
            if (!house || house->getObjID() != kHouseId) continue;
            // The level comes from the account, so upgradeHome must store "homeLv" before it calls
            // this function.
            house->setUserUpgradeStep(account.user()->integer("homeLv"));
            placed::put(standing, house);
            // Without a readable object from the game, or for the house of another town, the new
            // level is all that changes.
            if (!sent || sent->getUid() != house->getUid()) continue;
            // Fetched after the first put, so it has the new level at the old place. Putting it
            // back undoes the move but not the upgrade.
            Ref<MapObj> before = placed::find(standing, house->getUid());
            placed::move(house, sent);
            placed::put(standing, house);
            if (!placed::haveRoom(town, {house->getUid()})) placed::put(standing, before);
        }
    }
}

LocalReply upgradeHome(LocalAccount& account, const Dictionary& parameters)
{
    auto* user = account.user();
    int level = parameters.integer("upLv");
    Ref<MapObj> next = dataManager()->getHouseUpgradeInfo(level);
    // Only the very next level is accepted: at level 3 a request for 4 passes, while 3 and 5 are
    // refused. The player's own level must suffice too.
    if (!next || level != user->integer("homeLv") + 1 || user->integer("lv") < next->getReq_level()) {
        return LocalReply::unknown();
    }
    std::string letter = parameters.text("ordTp");
    // The request writes hearts as "S", while the account calls them "H". Any letter other than
    // "C" and "S" means gold.
    if (!account.buy(next, letter == "C" ? "C" : letter == "S" ? "H" : "G")) return LocalReply::cantPay();
    user->set("homeLv", std::to_string(level));
    renewHouse(account, parameters.text("objData"));
    return LocalReply::success();
}

// Changes the background or the ground of a town, to one from the shop or from the storage. The previous one
// goes to the storage, which keeps no more than one for each town that doesn't show it.
LocalReply changeGround(LocalAccount& account, const Dictionary& parameters, const char* key, int type)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    Ref<MapObj> ground = dataManager()->getObjectInfoByID(parameters.integer(key));
    if (!town || !ground || ground->getObjType() != type) return LocalReply::unknown();
    bool bought = parameters.text("from") == "shop";
    // A ground from the shop is paid for; one from the storage is taken out of it, so it can't be
    // laid in two towns at once.
    bool had = bought ? account.payFor(ground, "GCH") : account.take("storage", ground->getObjID(), 1);
    if (!had) return LocalReply::cantPay();
    std::string before = town->text(key);
    town->set(key, std::to_string(ground->getObjID()));
    // Counted after the change, so this town is among those that don't show the old ground. With
    // three towns, one of which still shows it, the result is 2: a storage with 1 gets another,
    // and one with 2 gets none.
    auto without = std::ranges::count_if(all<Dictionary>(account.user()->array("town")),
                                         [&](auto& one) { return one->text(key) != before; });
    if (account.count("storage", toInt(before)) < without) account.put("storage", toInt(before), 1);
    return LocalReply::success();
}

LocalReply changeBG(LocalAccount& account, const Dictionary& parameters)
{
    return changeGround(account, parameters, "bg", otBackground);
}

LocalReply changeTile(LocalAccount& account, const Dictionary& parameters)
{
    return changeGround(account, parameters, "tile", otFieldScenery);
}

LocalReply extendMap(LocalAccount& account, const Dictionary& parameters)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    Ref<MapObj> land = dataManager()->getObjectInfoByID(parameters.integer("objSeq"));
    if (!town || !land || land->getObjType() != otFieldMap) return LocalReply::unknown();
    // The land must be wider than the present one, so nobody pays for land without gaining room.
    // At size 20, a width of 20 is refused and 24 passes this check.
    if (land->getObjWidth() <= town->integer("mapSize")) return LocalReply::unknown();
    if (!account.buy(land, "GCH")) return LocalReply::cantPay();
    town->set("mapSize", std::to_string(land->getObjWidth()));
    return LocalReply::success();
}

LocalReply upgradeFactory(LocalAccount& account, const Dictionary& parameters)
{
    Dictionary* town = account.town(parameters.text("gameid"));
    Ref<MapObj> sent = MapObj::mapObjWithString(parameters.text("objData"));
    // Only the uid of the sent object is used. The step and the prices come from the stored one,
    // so the game can't choose them.
    Ref<MapObj> object = town && sent ? placed::find(town->array("mapInfo"), sent->getUid()) : nullptr;
    int step = parameters.integer("upLv");
    if (!object || step != object->getUserUpgradeStep() + 1) return LocalReply::unknown();
    bool gold = parameters.text("ordTp") == "G";
    int price = gold ? object->getGoldUpgrade() : object->getCashUpgrade();
    if (price < 1) return LocalReply::unknown();  // this upgrade isn't sold for this currency
    // The new step is tried before the payment, so an impossible one costs nothing. The object is
    // a copy of the stored text, and a refusal from here on leaves the town unchanged, as only the
    // put below saves the step.
    object->setUserUpgradeStep(step);
    if (object->getUserUpgradeStep() != step) return LocalReply::unknown();  // the object has no such step
    if (!account.pay(gold ? "G" : "C", price)) return LocalReply::cantPay();
    placed::put(town->array("mapInfo"), object);
    return LocalReply::success();
}

// "objextend" lists the state of each landmark: uid, type, id, step, eco points spent on it.
LocalReply setcraftingitem(LocalAccount& account, const Dictionary& parameters)
{
    enum { Uid, Type, Id, Step, Eco };
    Array* extensions = LocalAccount::list(account.user(), "objextend");
    const int index = indexOfId(extensions, parameters.text("objId"));
    auto landmark = Util::DodelimiterValue(extensions->textAt(index));
    // Eco is index 4, so a text with fewer than five fields is refused before any of them is read.
    if (landmark->count() <= Eco) return LocalReply::unknown();

    int id = toInt(landmark->textAt(Id)), step = toInt(landmark->textAt(Step));
    int64_t eco = toInt64(landmark->textAt(Eco)), price = 0;
    for (auto& entry : all<Dictionary>(parameters.array("obj"))) {
        Ref<MapObj> material = dataManager()->getObjectInfoByID(entry->integer("objSeq"));
        int amount = entry->integer("qty");
        if (!material || amount < 1) return LocalReply::unknown();
        if (!account.take("storage", material->getObjID(), amount)) return LocalReply::cantPay();
        // Each material adds eco points and a price in gold for its amount. From 100 points, 3
        // pieces worth 5 points each lead to 115; at a mix price of 20 they add 60 gold.
        eco += int64_t(material->getOption_eco()) * amount;
        price += mixPrice(*material) * amount;
    }
    if (!account.pay("G", price)) return LocalReply::cantPay();
    // The landmark's new step: the first one that needs more eco points, or else the last one.
    Ref<MapObj> reached = dataManager()->getLandmarkUpgradeInfo(id, eco);
    auto steps = dataManager()->getLandmarkInfoList(id);
    if (!reached && steps) reached = steps->at<MapObj>(steps->count() - 1);
    // A landmark never falls back to a lower step than it had.
    if (reached) step = std::max(step, reached->getUserUpgradeStep());
    // The fields must keep the order of the enum above, as the next call splits this text by it.
    std::string grown =
        formatText("%s|%s|%d|%d|%lld", landmark->textAt(Uid), landmark->textAt(Type), id, step, eco);
    extensions->replace(index, text(grown));
    return LocalReply::success(record({{"objextend", listOf({grown})}}));
}

bool isSkin(const MapObj* object) { return object && object->getObjType() == otHouseSkin; }

LocalReply themeChanged(LocalAccount& account, const Dictionary& parameters, int skin)
{
    auto user = account.purse();
    // "homeTc" goes into the account and into the purse sent back, so the reply shows the new skin
    // at once.
    for (Dictionary* sent : {account.user(), user.get()}) sent->set("homeTc", std::to_string(skin));
    renewHouse(account, parameters.text("objData"));
    return LocalReply::success(record({{"userInfo", user}}));
}

LocalReply buyHomeTheme(LocalAccount& account, const Dictionary& parameters)
{
    Ref<MapObj> skin = dataManager()->getObjectInfoByID(parameters.integer("objSeq"));
    // isSkin is false for null, so it has to stand before the use of the skin's id. A skin already
    // in the storage can't be bought again.
    if (!isSkin(skin) || account.count("storage", skin->getObjID()) > 0) return LocalReply::unknown();
    if (!account.buy(skin, parameters.text("ordTp") == "G" ? "G" : "C")) return LocalReply::cantPay();
    account.put("storage", skin->getObjID(), 1);
    return themeChanged(account, parameters, skin->getObjID());
}

LocalReply changeHomeTheme(LocalAccount& account, const Dictionary& parameters)
{
    int skin = parameters.integer("objSeq");
    Ref<MapObj> object = dataManager()->getObjectInfoByID(skin);
    // kHouseId stands for the house without a skin, which needs no purchase. Other skins must be
    // in the storage and stay there while in use, unlike a ground.
    bool owned = skin == kHouseId || (isSkin(object) && account.count("storage", skin) > 0);
    return owned ? themeChanged(account, parameters, skin) : LocalReply::unknown();
}

}  // namespace

void addTownActs(LocalActs& acts)
{
    acts["upgradeHome"] = upgradeHome;
    acts["changeBG"] = changeBG;
    acts["changeTile"] = changeTile;
    acts["extendMap"] = extendMap;
    acts["upgradeFactory"] = upgradeFactory;
    acts["setcraftingitem"] = setcraftingitem;
    acts["buyHomeTheme"] = buyHomeTheme;
    acts["changeHomeTheme"] = changeHomeTheme;
}
