/*
 * Checks the game's tables against the lists that the windows show, the objects in a running town
 * and the deals of the local server. The fixture provides a rich player, a walk through the
 * catalogue and expectDeal, which calls a server act directly on the account and compares balances
 * before and after. Tests that need the app as well restart the town, so that it loads what was
 * written to the account. Deals within a test share that account, so the goods for a price are put
 * there first, and steps such as buying and selling run in a fixed order.
 */
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "data/codes/BoxCodes.h"
#include "data/codes/Currency.h"
#include "data/codes/TownCodes.h"
#include "data/records/MixPrice.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalQuests.h"
#include "kit/Possessions.h"
#include "kit/Town.h"
#include "quest/events/DailyBonusManager.h"
#include "quest/model/THArticle.h"
#include "quest/windows/QuestLink.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

// These tests check every row of the shipped tables, so a new row is covered without a new test.

namespace {

// An amount of a reward or price. `type` is a letter as in LocalAccount::reward.
struct Amount {
    std::string type;
    // The id stays 0 for plain balances such as gold, which have no object behind them.
    int id = 0, count = 0;
};

class Everything : public testing::Test {
protected:
    Everything()
    {
        // Enough money that a long row of purchases doesn't fail for lack of it.
        constexpr int kMuch = 100'000'000, kMostHearts = 3000;
        town.setFrameRate(10);
        town.clear().set("lv", 40).set("gold", kMuch).set("cash", kMuch).set("heart", kMostHearts);
        // The map has to be this large because the test that builds the whole catalogue uses
        // columns up to 56.
        town.set("grade_end", Clock::now().seconds + 30 * kDay).account().town("1")->set("mapSize", "60");
    }

    // Tries each id below the limit and keeps those that belong to an object. The limit has to
    // stay above the highest id in use, because objects beyond it would go unchecked without any
    // failure.
    static std::vector<Ref<MapObj>> catalogue()
    {
        constexpr int kHighestId = 500'000;
        std::vector<Ref<MapObj>> objects;
        for (int id = 0; id < kHighestId; ++id) {
            if (Ref<MapObj> object = dataManager()->getObjectInfoByID(id)) objects.push_back(object);
        }
        return objects;
    }
    // The id comes first, so that a failure names its row even if two objects share a name.
    static std::string nameOf(int id)
    {
        return formatText("%d %s", id, dataManager()->getLocaleItemName(id));
    }
    // Asks the three shops that have lists of their own. Coupons and house skins are judged by
    // their type where a test needs them.
    static bool isOffered(int id)
    {
        return dataManager()->isShopItem(id) || dataManager()->isHeartShopItem(id) ||
               dataManager()->isUnionShopItem(id);
    }
    static Amount in(Currency currency, int64_t amount)
    {
        return {std::string(Coding::kLetter.encode(currency)), 0, int(amount)};
    }
    // A thing without a price gives zero gold, so callers can compare balances without a special
    // case. The leading colons are needed, since the plain name would find this method and not the
    // free function.
    static Amount priceOf(const MapObj* thing)
    {
        auto price = ::priceOf(thing, {Currency::Cash, Currency::Hearts, Currency::Gold});
        return price ? in(price->currency, price->amount) : Amount{"G"};
    }

    LocalAccount& account() const { return town.account(); }
    // Finds the place in the account where a kind of thing is kept. The order matters for "U":
    // with an id it means coupons in the book, and without one it falls through to the balance of
    // that letter. For "P" the id is looked up as an object, whose product id is the key in
    // "inven".
    int64_t has(const Amount& what) const
    {
        if (what.type == "I") return account().count("storage", what.id);
        if (what.type == "P") return account().count("inven", MapObj::mapObjWithID(what.id)->getProduct_id());
        if (what.type == "VC") return account().count(LocalAccount::kWardrobe, what.id);
        if (what.type == "V") return hasVillager(account(), std::to_string(what.id));
        if (what.type == "U" && what.id) return coupons(what.id);
        return account().has(what.type);
    }
    // Entries of the book are delimited texts with the object id in field 1. Each match adds 1.
    int64_t coupons(int id) const
    {
        int64_t count = 0;
        Array* book = account().list("couponbook");
        for (int i = 0; i < book->count(); ++i)
            count += Util::DodelimiterValue(book->textAt(i))->textAt(1) == std::to_string(id);
        return count;
    }

    // The server accepts the request, and the account loses exactly `pays` and gains exactly `gets`.
    void expectDeal(const std::string& name, const char* act, const Ref<Dictionary>& parameters,
                    const std::vector<Amount>& pays, const std::vector<Amount>& gets)
    {
        // Adds up the changes for each kind, so that one kind on both sides is set off: 5 cash
        // paid and 3 gained give -2. Kinds that neither list names aren't compared.
        std::map<std::pair<std::string, int>, int64_t> changes;
        for (auto& each : pays) changes[{each.type, each.id}] -= each.count;
        for (auto& each : gets) changes[{each.type, each.id}] += each.count;
        // Turns the changes into the expected balances. This has to happen before the act runs, as
        // the old balances are gone afterwards.
        for (auto& [what, change] : changes) change += has({what.first, what.second});
        EXPECT_TRUE(town->phone().server.acts().at(act)(account(), *parameters).done) << name;
        for (auto& [what, expected] : changes)
            EXPECT_EQ(has({what.first, what.second}), expected)
                << name << ": " << what.first << " " << what.second;
    }

    testkit::Town town;
};

// --- Where things are sold

// All objects that the windows can list, without any filter
std::set<int> listedObjects()
{
    using namespace ShopTab;
    std::set<int> listed;
    auto add = [&](const Ref<Array>& objects) {
        for (auto& object : all<MapObj>(objects)) listed.insert(object->getObjID());
    };
    // A new tab belongs in this list too, or objects that only it shows would count as missing.
    for (SHOP_TAB_TYPE tab :
         {kCrops, kBuildings, kTrees, kThemes, kObjects, kSocial, kCash, kGoldExchange, kHeartExchange,
          kTickets, kVaults, kCoupons, kThemeParks, kBackgrounds, kTiles, kFieldScenery, kHouseSkins})
        add(dataManager()->getShopItemList(tab));
    for (VIPSHOP_TYPE tab : {VipTab::kBuildings, VipTab::kObjects, VipTab::kCash}) {
        // The list of the club shop depends on the selected tab, which is shared state of the
        // windows, so it is set before each call.
        uiManager()->setSelectedVipTab(tab);
        add(dataManager()->getUnionShopItem());
    }
    return listed;
}

TEST_F(Everything, EveryOfferedOrWantedObjectIsInAList)
{
    const std::set<int> listed = listedObjects();
    for (auto& object : catalogue()) {
        const int id = object->getObjID(), type = object->getObjType();
        if (type == otFieldMap) continue;  // only town extensions of the fitting size are listed
        // These types count as sold without a look at isOffered.
        const bool isSold = isOffered(id) || type == otCashCoupon || type == otCoupon || type == otHouseSkin;
        EXPECT_TRUE(!isSold || listed.contains(id)) << nameOf(id);
    }
    const Ref<Dictionary> trades = dataManager()->getTradeShopItem();
    for (auto& [number, offer] : *trades) {
        // Things wanted in a trade must be listed too, or the player couldn't get them. A trade
        // may want one thing only, hence the check for null.
        for (const char* key : {"TradeItem1", "TradeItem2"}) {
            auto* wanted = as<Dictionary>(offer)->dictionary(key);
            EXPECT_TRUE(!wanted || listed.contains(wanted->integer("id"))) << "trade " << number;
        }
    }
}

// Whether the list of the open shop tab contains the object.
bool openListHolds(int id)
{
    using namespace ShopTab;
    auto* ui = uiManager();
    SHOP_TAB_TYPE tab = ui->getSelectedShopTabType();
    // The tabs for objects and cash are groups, and the list belongs to the tab selected inside
    // them. Other tabs have a list of their own.
    if (tab == kObjects) tab = ui->getSelectedObjectShopTabType();
    if (tab == kCash) tab = ui->getSelectedCashShopTabType();
    return std::ranges::any_of(all<MapObj>(dataManager()->getShopItemList(tab)),
                               [id](auto& object) { return object->getObjID() == id; });
}

TEST_F(Everything, EveryLinkedObjectIsInTheListThatTheLinkOpens)
{
    // Maps each linked id to its source for the failure message. If several sources link to one
    // object, the last one is named.
    std::map<int, std::string> linked;
    for (auto& quest : all<Dictionary>(localContent("quests"))) {
        for (auto& task : all<Dictionary>(quest->array("articles")))
            linked[task->integer("linkShopId")] = "quest " + quest->text("quest");
    }
    const Ref<Dictionary> villagers = dataManager()->getVillagersAppearInfo();
    for (auto& [villager, likes] : *villagers) {
        for (auto& [id, count] : *as<Dictionary>(likes)) linked[toInt(id)] = "villager " + villager;
    }
    for (auto& [id, where] : linked) {
        // Links to goods, recipes and windows aren't shop objects
        if (!dataManager()->isShopItem(id)) continue;
        const int type = dataManager()->getObjectInfoByID(id)->getObjType();
        if (type == otCookRoom || type == otFieldMap) continue;
        QuestLink::openShop(id, type);
        town->frames(1);
        EXPECT_TRUE(openListHolds(id)) << nameOf(id) << " of " << where;
        // Closed after each link, so that the next one can't profit from a tab that is still open.
        uiManager()->closeShop(true);
    }
}

// --- What stands in a town

TEST_F(Everything, EveryBuildingAndCropYieldsAndSellsForWhatItsCardSays)
{
    constexpr int kBuilt[] = {otTree,    otShed,     otFactory, otVault, otObject, otRoad,     otNature,
                              otVehicle, otBuilding, otWall,    otWater, otSky,    otLandMark, otThemePark};
    town.restart();
    std::map<int, int> named;  // what each object sells for on the day it was bought
    int column = 0, row = 5;
    // Lays the objects out in a grid with 4 between neighbours: columns 4, 8 and so on to 56, so
    // 14 in a row. The rows are 5, 9, 17, 21 and on by 4, where the step from 9 is the one of 8.
    auto place = [&](MapObj* thing) {
        if (column > 52) column = 0, row += row == 9 ? 8 : 4;  // skips the rows of the house
        thing->setCol(column += 4);
        thing->setRow(row);
    };
    for (auto& thing : catalogue()) {
        const int id = thing->getObjID(), type = thing->getObjType();
        if (!isOffered(id)) continue;
        if (type == otCrop) {
            place(thing);
            // Crops don't go through the shop here. They are written to the town as complete, and
            // the app loads them with the restart below.
            town.add(id, thing->getCol(), thing->getRow(), osComplete, -1, kDay);
        }
        if (std::ranges::count(kBuilt, type) == 0) continue;
        place(thing);
        if (type == otLandMark) thing->setUserUpgradeStep(1);
        const Amount price = priceOf(thing);
        // Read before the object is placed, so that the difference afterwards is exactly what was
        // paid.
        const int64_t before = has(price);
        uiManager()->placeShopItem(thing);
        town->frames(1);
        Ref<TillhavenObject> placed = town.object(id);
        ASSERT_TRUE(placed && placed->isPlace()) << nameOf(id);
        // Until this call the object is only being placed. Confirming it completes the purchase.
        placed->placeOK();
        named[id] = placed->getMapObj()->getSell_gamecash();
        uiManager()->releaseEditMode();
        town->step(1);
        EXPECT_EQ(before - has(price), price.count) << nameOf(id);
    }
    // Makes sure that the loop really built something, since the checks further down would all
    // pass on an empty map.
    EXPECT_GT(named.size(), 90u);

    // Checks the yields of the objects that produce something.
    std::map<std::pair<std::string, int>, int64_t> yields;
    Array* standing = account().town("1")->array("mapInfo");
    // Walks over a copy, because put changes the list while the loop runs.
    for (auto& text : all<String>(standing->copy())) {
        Ref<MapObj> object = MapObj::mapObjWithString(text->get());
        if (object->getProduct_amount() == 0) continue;
        // The product is either money, which goes to a balance, or goods, which are counted under
        // their product id.
        const auto money = Coding::kProduct.decode(object->getProductType());
        const Amount yield = money ? in(*money, 0) : Amount{"P", object->getProduct_id()};
        yields[{yield.type, yield.id}] += object->getProduct_amount();
        // Makes the object ready for collection as of now. The app sees this only after the
        // restart, since the change is made in the account.
        object->setState(osComplete);
        object->setEndTime(Clock::milliseconds());
        if (object->getObjType() != otVault) object->setExpireTime(Clock::milliseconds() + kDay * 1000);
        placed::put(standing, object);
    }
    town.restart();
    town->setRandom({999'999});  // no crop gives the bonus for an especially good one
    // From here on the map holds expected balances: what the account has now plus everything the
    // objects yield.
    for (auto& [what, amount] : yields) amount += has({what.first, what.second});
    // A copy of the list, so that the loop doesn't depend on what a touch does to the objects in
    // the field.
    const auto objects = town.field().getObjList();
    for (auto& object : objects) {
        if (object->getMapObj()->getProduct_amount() > 0) object->touchAction();
    }
    town->step(5);
    for (auto& [what, expected] : yields)
        EXPECT_EQ(has({what.first, what.second}), expected) << what.first << " " << nameOf(what.second);

    // The price must be the same after the restart and the harvest as on the day of purchase, and
    // the sale must pay exactly that.
    for (auto& [id, price] : named) {
        TillhavenObject* object = town.object(id);
        ASSERT_TRUE(object) << nameOf(id);
        EXPECT_EQ(object->getMapObj()->getSell_gamecash(), price) << nameOf(id);
        const int64_t before = dataManager()->getUserGold();
        object->sellFieldItem(price);
        EXPECT_EQ(dataManager()->getUserGold() - before, price) << nameOf(id);
    }
    town->step(3);
    // What the app believes it owns after the sales is compared with what it loads from the
    // server. An empty text means that there is no difference.
    const testkit::Possessions atLast = testkit::inTheRecords();
    town.restart();
    EXPECT_EQ(testkit::changes(atLast, testkit::inTheRecords()), "") << "the server sold for other prices";
}

TEST_F(Everything, NoUpgradedObjectSellsForMoreThanItCost)
{
    // The best rate at which cash turns into gold. A pack of 2,500 gold for 5 cash, for example,
    // gives 500 gold for each cash.
    double goldPerCash = 0;
    for (auto& thing : catalogue()) {
        if (thing->getObjType() == otGoldPack)
            goldPerCash = std::max(goldPerCash, double(thing->getSell_gamecash()) / thing->getBuy_hardcash());
    }
    for (auto& thing : catalogue()) {
        if (!makesGoods(thing->getObjType()) || !isOffered(thing->getObjID())) continue;
        // Everything the player has spent so far, with cash counted as the gold it could have
        // bought.
        double paid = thing->getBuy_gamecash() + goldPerCash * thing->getBuy_hardcash();
        for (int step = 0; thing->getGoldUpgrade(step) > 0; ++step) {
            const int gold = thing->getGoldUpgrade(step), cash = thing->getCashUpgrade(step);
            // Theme parks always count with their gold price, even if a step also has one in cash.
            const bool forCash = cash > 0 && thing->getObjType() != otThemePark;
            // Takes the cheaper way, as a player would. With 500 gold per cash, a step for 10,000
            // gold or 12 cash adds 6,000. If even this sum covers the selling price, no dearer way
            // can bring a profit.
            paid += forCash ? std::min<double>(gold, goldPerCash * cash) : gold;
            EXPECT_LE(thing->getSell_gamecash(step + 1), paid)
                << nameOf(thing->getObjID()) << " step " << step + 1;
            if (forCash && thing->getCashUpgrade(step + 1) == 0) break;
        }
    }
}

TEST_F(Everything, EveryLandmarkGrowsToItsLastStepAndKeepsItsPrice)
{
    constexpr int kSchool = 645, kSchools = 10;
    const Ref<MapObj> school = MapObj::mapObjWithID(kSchool);
    // The deal below uses up ten schools and costs ten times the price for mixing one, paid in
    // gold.
    const Amount materials{"I", kSchool, kSchools}, mixing{"G", 0, int(mixPrice(*school) * kSchools)};
    std::vector<Ref<MapObj>> landmarks;
    for (auto& thing : catalogue()) {
        if (thing->getObjType() != otLandMark) continue;
        landmarks.push_back(thing);
        const std::string name = nameOf(thing->getObjID());
        // Each landmark gets a number of its own, from 700,001 on. Number, column and row must be
        // set before getObjectString writes them into the request.
        thing->setUid(700'000 + std::ssize(landmarks));
        thing->setCol(10);
        thing->setRow(5 + 5 * int(landmarks.size()));
        auto entry = record({{"objData", thing->getObjectString()}});
        expectDeal(name, "buyItems", record({{"gameid", "1"}, {"obj", listOf({entry})}}), {priceOf(thing)},
                   {});
        // Put into storage for each landmark anew, since the deal takes all ten away again.
        account().put("storage", kSchool, kSchools);
        auto mixed = record({{"objSeq", kSchool}, {"qty", kSchools}});
        expectDeal(name, "setcraftingitem", record({{"objId", thing->getUid()}, {"obj", listOf({mixed})}}),
                   {materials, mixing}, {});
    }
    town.restart();
    for (auto& bought : landmarks) {
        const int id = bought->getObjID();
        const MapObj* grown = town.object(id)->getMapObj();
        const auto steps = all<MapObj>(dataManager()->getLandmarkInfoList(id));
        // Compares the step together with the values that change with it, so a landmark that only
        // counts up its step doesn't pass.
        auto shown = [](const MapObj& one) {
            return std::tuple(one.getUserUpgradeStep(), one.getRes_id(), one.getOption_eco());
        };
        // The last entry in the list of steps is the finished landmark, which the app must show
        // after loading.
        EXPECT_EQ(shown(*grown), shown(*steps.back())) << nameOf(id);
        EXPECT_EQ(grown->getSell_gamecash(), bought->getSell_gamecash()) << nameOf(id);
    }
}

// --- What the server sells and gives

TEST_F(Everything, EveryExchangeTradeAndGiftDeliversWhatItsPriceBuys)
{
    for (auto& thing : catalogue()) {
        const int id = thing->getObjID(), type = thing->getObjType();
        const std::vector<Amount> price{priceOf(thing)};
        const std::string name = nameOf(id);
        if (type == otGoldPack || type == otHeartPack)
            expectDeal(name, "exchangeitems", record({{"objId", id}}), price,
                       {{type == otGoldPack ? "G" : "H", 0, thing->getSell_gamecash()}});
        if (type == otCashCoupon || type == otCoupon)
            expectDeal(name, "buycoupon", record({{"objSeq", id}}), price, {});
        if (type == otBackground)
            expectDeal(name, "changeBG", record({{"gameid", "1"}, {"bg", id}, {"from", "shop"}}), price, {});
        if (type == otFieldScenery)
            expectDeal(name, "changeTile", record({{"gameid", "1"}, {"tile", id}, {"from", "shop"}}), price,
                       {});
    }
    using namespace ShopTab;
    for (SHOP_TAB_TYPE tab : {kCrops, kBuildings, kTrees, kObjects}) {
        // The sender pays the price and gains nothing, as the gift goes to the friend.
        for (auto& gift : all<MapObj>(dataManager()->getGiftShopItemList(tab)))
            expectDeal("gift " + nameOf(gift->getObjID()), "sendGift",
                       record({{"objSeq", gift->getObjID()}, {"fuid", "2001"}, {"fnick", "Marta"}}),
                       {priceOf(gift)}, {});
    }
    const Ref<Dictionary> trades = dataManager()->getTradeShopItem();
    for (auto& [number, entry] : *trades) {
        auto& offer = *as<Dictionary>(entry);
        auto thing = [&](const char* key) {
            return Amount{"I", offer.dictionary(key)->integer("id"),
                          offer.dictionary(key)->integer("amount")};
        };
        std::vector<Amount> price;
        for (const char* key : {"TradeItem1", "TradeItem2"}) {
            if (offer.has(key)) price.push_back(thing(key));
        }
        // The goods must be in storage before the deal can take them. This runs before the
        // currencies join the list, because only goods belong there.
        for (auto& wanted : price) account().put("storage", wanted.id, wanted.count);
        // All three currencies are added, even with a price of zero, so the deal also proves that
        // the others stay untouched.
        for (auto [key, currency] : {std::pair("gamecash", "G"), {"hardcash", "C"}, {"heartcash", "H"}})
            price.push_back({currency, 0, offer.dictionary("BuyPrice")->integer(key)});
        expectDeal("trade " + number, "buyTradeItem",
                   record({{"obj", listOf({record({{"objSeq", number}})})}}), price, {thing("RewardItem")});
    }

    // Coupons never expire, so the rest is checked more than a year later.
    town.restart(testkit::Game::Greetings::None, 400 * kDay);
    // Taken as a copy, so that the loop doesn't depend on what redeeming does to the book.
    const auto coupons = all<String>(account().list("couponbook")->copy());
    // The purchases above must have filled the book, or the loop below would check nothing.
    EXPECT_GT(coupons.size(), 7u);
    for (auto& text : coupons) {
        auto fields = Util::DodelimiterValue(text->get());
        // Field 0 is the number of this one coupon, by which it is redeemed. Field 1 is the kind
        // of coupon, which tells what it gives.
        const Ref<MapObj> coupon = MapObj::mapObjWithID(toInt(fields->textAt(1)));
        expectDeal(nameOf(coupon->getObjID()), "setcoupon", record({{"objId", fields->textAt(0)}}), {},
                   {{coupon->getObjType() == otCoupon ? "E" : "U", 0, coupon->getAmount()}});
    }
}

std::vector<Amount> contentsOf(const Dictionary* box)
{
    std::vector<Amount> contents;
    // An entry is a delimited text with type, id and count, in the order of the members of Amount.
    for (auto& entry : all<String>(box->array("holds"))) {
        auto fields = Util::DodelimiterValue(entry->get());
        contents.push_back({fields->textAt(0), toInt(fields->textAt(1)), toInt(fields->textAt(2))});
    }
    return contents;
}

TEST_F(Everything, EveryRewardOfABoxOrPackageCanBeDelivered)
{
    // Coupons and mailed cash aren't part of the account's balance.
    auto isOwned = [](const Amount& thing) { return thing.type != "U" && thing.type != "A"; };
    for (auto& package : all<Dictionary>(localContent("packages"))) {
        auto contents = contentsOf(package);
        // What can't be compared is taken out, but the package is still bought, so the price and
        // the server's consent are checked in any case.
        std::erase_if(contents, std::not_fn(isOwned));
        expectDeal("package " + package->text("gid"), "buypkgbox",
                   record({{"obj", listOf({record({{"objSeq", package->text("gid")}})})}}),
                   {{package->text("type"), 0, package->integer("price")}}, contents);
    }
    for (auto& box : all<Dictionary>(localContent("boxes"))) {
        if (box->integer("town") > 0) continue;  // these boxes need a second town
        const auto contents = contentsOf(box);
        // Opens the box once for each entry, so a box with four entries is bought and paid for
        // four times.
        for (uint32_t drawn = 0; drawn < contents.size(); ++drawn) {
            // Clears the account's records of boxes, so that an earlier draw has no influence on
            // this one.
            account().part("boxes")->clear();
            // Fixes the random number to the index of the entry, so that the draw is known
            // beforehand.
            town->setRandom({drawn});
            std::vector<Amount> gets{contents[drawn]};
            std::erase_if(gets, std::not_fn(isOwned));
            expectDeal("box " + box->text("gid"), "buyrandombox2",
                       record({{"objSeq", box->text("gid")}, {"objCnt", 1}, {"objDc", 0}}),
                       {{box->text("type"), 0, box->integer("price")}}, gets);
        }
    }
}

TEST_F(Everything, EveryDishAndClothingHasItsStatedEffect)
{
    const auto helpers = listOf({"700002", "700003", "700004", "700005", "700006"});
    // Starts from an empty list, so that exactly these five villagers are there to help.
    account().list("villagerInfo")->clear();
    for (auto& id : all<String>(helpers)) giveVillager(account(), id->get());
    const Ref<Dictionary> steps = dataManager()->getReceiptUpgradeInfo();
    for (auto& recipe : all<MapObj>(dataManager()->getReceiptList())) {
        const std::string name = nameOf(recipe->getObjID()), id = std::to_string(recipe->getObjID());
        expectDeal(name, "buyRecipe", record({{"obj", record({{"objSeq", id}, {"ordTp", "C"}})}}),
                   {{"C", 0, recipe->getBuy_hardcash()}}, {});
        std::vector<Amount> foods;
        for (int i = 0; i < recipe->getFood_ids()->count(); ++i) {
            foods.push_back(
                {"P", toInt(recipe->getFood_ids()->textAt(i)), toInt(recipe->getFood_counts()->textAt(i))});
            // Exactly the amount the recipe needs, so the order uses up what was added here.
            account().put("inven", foods.back().id, foods.back().count);
        }
        // The dish gets a number made of a 9 and the recipe's id, which differs from recipe to
        // recipe. All three requests name the same dish by it.
        auto dish = record({{"objData", formatText("9%s|%s|1|%lld|0", id, id, Clock::milliseconds())},
                            {"villager", helpers}});
        const auto order = record({{"obj", listOf({dish})}});
        const Dictionary* first = steps->array(id)->at<Dictionary>(0);
        // The three steps build on each other: the order takes the foods, cash finishes the dish
        // at once, and only a finished dish gives its gold and experience.
        expectDeal(name, "requestCook", order, foods, {});
        expectDeal(name, "instantCook", order, {{"C", 0, first->integer("cookprice")}}, {});
        expectDeal(name, "completecook", order, {},
                   {{"G", 0, first->integer("getgold")}, {"E", 0, first->integer("getexp")}});
    }
    const Ref<Dictionary> clothes = dataManager()->getVilBuffList();
    for (auto& [id, entry] : *clothes) {
        auto& cloth = *as<Dictionary>(entry);
        const Amount outfit{"VC", toInt(id), 1};
        const auto order = record({{"clothSeq", id}});
        // Clothing without a price isn't for sale.
        if (cloth.integer("buycash") < 1) continue;
        expectDeal(id, "buyCloth", order,
                   {in(*Coding::kBuyType.decode(cloth.integer("buytype")), cloth.integer("buycash"))},
                   {outfit});
        // Sells what was just bought, so the wardrobe is as before and the next piece starts from
        // there.
        expectDeal(id, "sellCloth", order, {outfit}, {{"G", 0, cloth.integer("sellcash")}});
    }
}

std::vector<Amount> rewardsOf(const Dictionary* quest)
{
    std::vector<Amount> rewards;
    for (auto& reward : all<Dictionary>(quest->array("rewards")))
        rewards.push_back({reward->text("type"), reward->integer("item"), reward->integer("cnt")});
    return rewards;
}

TEST_F(Everything, EveryRewardForQuestsAndLoginDaysIsDelivered)
{
    const auto quests = all<Dictionary>(localContent("quests"));
    std::set<std::string> done;
    // The clock moves on by a week after each round, so quests that only open later get their turn
    // as well.
    for (int week = 0; week < 3; ++week) {
        // Repeats until a pass completes no further quest. If B follows A but is listed first, the
        // first pass does A, the second B, and the third finds nothing and ends the loop. Starting
        // at one more than the size lets the first pass run.
        for (size_t before = done.size() + 1; before != done.size();) {
            before = done.size();
            for (auto& quest : local_quests::all()) {
                const std::string id = quest->text("quest"), after = quest->text("after");
                // Leaves out quests that are done and those whose predecessor is still open. A
                // later pass comes back to the latter.
                if (done.contains(id) || (!after.empty() && !done.contains(after))) continue;
                // Tasks are numbered from 1, and the loop ends at the first number without an
                // article.
                for (int task = 1; auto* article = local_quests::article(quest, task); ++task) {
                    auto wanted = record({{"quest", id}, {"articles", record({{"no", task}})}});
                    expectDeal("quest " + id, "setUserQuestPass", record({{"questInfo", wanted}}),
                               {{"C", 0, article->integer("passCash")}}, {});
                }
                // Comes after all tasks were passed for cash, since only then is the quest ready
                // to be completed.
                expectDeal("quest " + id, "setUserQuestComplete",
                           record({{"questInfo", record({{"quest", id}})}}), {}, rewardsOf(quest));
                done.insert(id);
            }
        }
        town->setClock(Clock::now().seconds + 7 * kDay);
    }
    // Fails if a quest was never reached, for example because it waits for one that doesn't exist.
    EXPECT_EQ(done.size(), quests.size());

    for (int day = 1; day <= DailyBonus::kDays; ++day) {
        const Ref<Dictionary> bonus = dataManager()->getDailyBonus(day);
        // Sets the day in the account directly, so the clock needn't move for the login bonus.
        account().user()->set("dailyCnt", std::to_string(day));
        expectDeal(formatText("day %d", day), "getDailygift", make<Dictionary>(), {},
                   {in(*DailyBonus::currencyOf(*bonus), DailyBonus::amountOf(*bonus))});
    }
    for (auto& prize : all<Dictionary>(localContent("attendance"))) {
        // Moves on by a day before each prize, so that every claim falls on a new day and the
        // prizes come in the order of the table.
        town->setClock(Clock::now().seconds + kDay);
        expectDeal("attendance", "setattendcalendar", record({{"evt_idx", "1"}}), {},
                   {{prize->text("type"), prize->integer("item"), prize->integer("cnt")}});
    }
}

}  // namespace
