/*
 * Checks the record of a single object: decoding a table row, reading and writing its text form,
 * copying it from the catalogue, and computing experience, prices and purchase checks. Tests that
 * need a catalogue write one through Player, and log in where the level, the clock or the
 * possessions matter. Records from mapObjWithID are independent copies. Several getters depend on
 * the player's present level, guest mode or tutorial, so the same call can give another value
 * later.
 */
#include <gtest/gtest.h>

#include "data/records/ObjectInfo.h"
#include "game/flow/GameManager.h"
#include "kit/Player.h"

namespace {

using testkit::Player;

// --- Rows of the tables

TEST(ObjectRow, NumbersInATableRowAreScrambled)
{
    // The integer 5 is stored plainly as the id but scrambled as sort: 0x11223341 with the lowest
    // byte first gives 41 33 22 11. The float 1.5 is stored unscrambled as 0x3FC00000.
    ObjectInfo row;
    row.set("id", 5);
    row.set("sort", 5);
    row.set("money", 1.5);
    EXPECT_EQ(row.bytes().size(), 360u);
    EXPECT_EQ(row.bytes().substr(84, 4), "\x41\x33\x22\x11");
    EXPECT_EQ(MapObj::getXORValue(5), 0x11223341);
    EXPECT_EQ(row.bytes().substr(0, 4), std::string("\5\0\0\0", 4));
    EXPECT_EQ(row.bytes().substr(224, 4), std::string("\0\0\xC0\x3F", 4));
    // The size must match: 359 and 361 bytes are both refused.
    EXPECT_FALSE(ObjectInfo::read(row.bytes().substr(1)));
    EXPECT_FALSE(ObjectInfo::read(row.bytes() + "x"));
    EXPECT_TRUE(ObjectInfo::read(row.bytes()));
}

TEST(ObjectRow, ATableRowFillsARecord)
{
    Player player;
    ObjectInfo row;
    row.set("id", 120);
    row.set("type", otFactory);
    row.set("gold", -1);
    row.set("productType", 4);
    row.set("step", 2);
    row.set("goodCropRatio", 0.25);
    row.set("reverse", 1);
    row.setFood(0, 5, 2);
    // An amount of 0 counts as 1, which gives 7|1 below.
    row.setFood(1, 7, 0);
    row.setFood(3, 9, 4);  // ignored, as the list of ingredients ends before
    MapObj object(row);
    EXPECT_TRUE(object.parseOK());
    EXPECT_EQ(object.getObjID(), 120);
    EXPECT_EQ(object.getBuy_gamecash(), -1);
    EXPECT_EQ(object.getProductType(), ptItem);
    EXPECT_EQ(object.getUserUpgradeStep(), 0);  // only landmarks and house skins have a step in the tables
    EXPECT_FLOAT_EQ(object.getGoodCrop_ratio(), 0.25f);
    EXPECT_TRUE(object.getIsReverse());
    EXPECT_EQ(object.getReq_villagerCount(), 0);
    auto foods = object.getFoodList();
    ASSERT_EQ(foods->count(), 2);
    EXPECT_EQ(foods->textAt(0), "5|2");
    EXPECT_EQ(foods->textAt(1), "7|1");

    row.set("type", otLandMark);
    EXPECT_EQ(MapObj(row).getUserUpgradeStep(), 2);
}

// --- The text form

TEST(ObjectText, AShortLivedStateIsWrittenAsTheNextOne)
{
    // The last member holds the built flag and the state as they are written. Which state follows
    // depends on the type: osHarvesting becomes 12 for a crop, 14 for a theme park and 4 for a
    // plain object.
    struct {
        int type, state;
        const char* fields;
    } cases[] = {
        {otShed, osWater, "true|0"},
        {otShed, osCompleteBuilding, "false|14"},
        {otObject, osPlowing, "false|0"},
        {otCrop, osHarvesting, "false|12"},
        {otEmptyField, osInstalling, "false|12"},
        {otTree, osCleaning, "false|0"},
        {otFactory, osInstalling, "false|14"},
        {otThemePark, osHarvesting, "false|14"},
        {otObject, osHarvesting, "false|4"},
        {otHouseSkin, osCleaning, "false|4"},
        {otCrop, osRepair, "false|19"},
    };
    for (auto& [type, state, fields] : cases) {
        MapObj object;
        object.setObjType(type);
        object.setState(state);
        EXPECT_EQ(object.getObjectString(), formatText("0|%d|0|%s|0|0|0|0|0|false|0", type, fields));
    }
}

TEST(ObjectText, AnObjectsTextAddsToItsDefinition)
{
    Player player;
    // The size and the art number come from the catalogue; the text brings uid, state, times,
    // place and step.
    player.writeObjects({"id=120 type=4 art=77 width=2 height=3"});
    auto object = MapObj::mapObjWithString(
        "9007199254740993|4|120|true|13|1400000000001|1400000000002|1400000000003|5|6|true|7");
    ASSERT_TRUE(object);
    EXPECT_EQ(object->getUid(), 9007199254740993);
    EXPECT_EQ(object->getRes_id(), 77);
    EXPECT_TRUE(object->getIsBuilded());
    EXPECT_EQ(object->getState(), osBuilding);
    EXPECT_EQ(object->getExpireTime(), 1400000000003);
    EXPECT_EQ(object->getUserUpgradeStep(), 3);  // the highest step of a factory
    // Flipped, the object is 3 wide and 2 high, so from 5,6 it reaches back to column 5 - 3 + 1 =
    // 3 and row 6 - 2 + 1 = 5.
    EXPECT_EQ(object->endCol(), 3);
    EXPECT_EQ(object->endRow(), 5);
    // Two fields don't come back as they were read: the built flag is written as false in state
    // 13, and step 7 was cut to 3.
    EXPECT_EQ(object->getObjectString(),
              "9007199254740993|4|120|false|13|1400000000001|1400000000002|1400000000003|5|6|true|3");
}

TEST(ObjectText, AMalformedTextGivesNoRecord)
{
    Player player;
    player.writeObjects({"id=120 type=4"});
    // Houses have one row per level under the same id. Level 1 takes the second row, which is 4
    // wide, and level 2 has no row.
    player.writeObjects({"id=100 type=11", "id=100 type=11 width=4"}, "3velk.thd");
    for (const char* text : {
             "", "||||||||||||",
             "1|4|120|true|0|0|0|0|0|0|false",     // one field is missing
             "1|4||120|true|0|0|0|0|0|0|false",    // empty fields are dropped, so one is missing
             "1|4|121|true|0|0|0|0|0|0|false|0",   // not in the catalogue
             "1|11|100|true|0|0|0|0|0|0|false|2",  // no house of that level
         }) {
        EXPECT_FALSE(MapObj::mapObjWithString(text)) << text;
    }
    auto house = MapObj::mapObjWithString("1|11|100|true|0|0|0|0|0|0|false|1");
    ASSERT_TRUE(house);
    EXPECT_EQ(house->getObjWidth(), 4);
}

// --- Copies

TEST(ObjectRecord, ACopyStartsFromThePresentCatalogue)
{
    Player player;
    // State, place and step in the definition must not reach a new record, which starts empty in
    // these fields.
    player.writeObjects({"id=22 type=22 step=3 state=4 col=5 row=6 amount=2 food=5*2"});
    auto object = MapObj::mapObjWithID(22);
    EXPECT_TRUE(object->parseOK());
    EXPECT_EQ(object->getState(), osNone);
    EXPECT_EQ(object->getLocInfo(), Point());
    EXPECT_EQ(object->getUserUpgradeStep(), 0);
    // Each record has its own list of ingredients, so the addition must not show up in the next
    // copy.
    object->addFoodId(6);
    EXPECT_EQ(MapObj::mapObjWithID(22)->getFood_ids()->count(), 1);

    // There are two kinds of failure: id 100 gives no record at all, while id 23 gives one that
    // isn't parsed and whose id is 0.
    EXPECT_FALSE(MapObj::mapObjWithID(100));
    auto unknown = MapObj::mapObjWithID(23);
    ASSERT_TRUE(unknown);
    EXPECT_FALSE(unknown->parseOK());
    EXPECT_FALSE(MapObj::mapObjWithMapObj(unknown));  // object 0 isn't in the catalogue either
}

TEST(ObjectRecord, ABuildingIsCompleteAfterItsConstructionTime)
{
    Player player;
    player.writeObjects({"id=1 type=4", "id=2 type=6"});
    player.login();
    int64_t now = dataManager()->getServerTimeByMSec();
    // The end time itself already counts as finished, one millisecond before it doesn't. Object 2
    // has type 6, which isn't completed this way.
    struct {
        int id;
        int64_t end;
        int state;
    } cases[] = {{1, now, osCompleteBuilding}, {1, now + 1, osBuilding}, {2, now, osBuilding}};
    for (auto& [id, end, state] : cases) {
        auto source = MapObj::mapObjWithID(id);
        source->setUid(7);
        source->setState(osBuilding);
        source->setEndTime(end);
        auto copy = MapObj::mapObjWithMapObj(source);
        EXPECT_EQ(copy->getState(), state);
        EXPECT_EQ(copy->getUid(), 7);
    }
}

TEST(ObjectRecord, BeginnerCropsGiveNoExperienceAfterTheFirstSteps)
{
    Player player;
    player.writeObjects({"id=1 type=1 expHarvesting=5", "id=3 type=1 expHarvesting=5"});
    player.login();
    // The columns are the level and the experience from objects 1 and 3. Level 15 ends it for
    // object 1, while object 3 keeps its 5.
    for (auto [level, first, other] : {std::array{14, 5, 5}, {15, 0, 5}}) {
        player.user().setLevel(level);
        EXPECT_EQ(MapObj::mapObjWithID(1)->getExp_harvesting(), first);
        EXPECT_EQ(MapObj::mapObjWithID(3)->getExp_harvesting(), other);
    }
}

TEST(ObjectRecord, AGuestAboveTheLevelLimitGetsNoExperience)
{
    Player player;
    player.login();
    auto object = player.object("type=4 expWatering=1 expConstruction=2 expHarvesting=3 expCleaning=4");
    // Evaluated anew at each call, so the same record shows that the getters look at guest mode
    // and level when asked: 1 + 2 + 3 + 4 = 10, or nothing.
    auto sum = [&] {
        return object->getExp_watering() + object->getExp_construction() + object->getExp_harvesting() +
               object->getExp_cleaning();
    };
    EXPECT_EQ(sum(), 10);
    dataManager()->setGuestMode(true);
    EXPECT_EQ(sum(), 0);
    player.user().setLevel(4);
    EXPECT_EQ(sum(), 10);
}

TEST(ObjectRecord, ProductionsNeedFewerIngredientsDuringTheTutorial)
{
    Player player;
    player.writeObjects({"id=14 type=3 reverse=1 food=5*2 food=6*3", "id=15 type=3 reverse=1 food=5*2"});
    player.login();
    // With this level tutorialCheck() below starts the tutorial. Until then object 14 needs its
    // full 3, afterwards only 1, while object 15 keeps its 2.
    player.user().setLevel(1);
    EXPECT_EQ(MapObj::mapObjWithID(14)->getFoodList()->textAt(1), "6|3");
    gameManager()->tutorialCheck();
    ASSERT_TRUE(gameManager()->isTutorial());
    EXPECT_EQ(MapObj::mapObjWithID(14)->getFoodList()->textAt(1), "6|1");
    EXPECT_EQ(MapObj::mapObjWithID(15)->getFoodList()->textAt(0), "5|2");
    EXPECT_FALSE(player.object("type=3 reverse=1")->getIsReverse());
}

// --- May the player have one more?

TEST(BuyCheck, TheFlagsTellWhichRequirementIsNotMet)
{
    Player player;
    player.writeObjects({"id=1 type=6", "id=2 type=6 gold=1001", "id=3 type=6 cash=21",
                         "id=4 type=6 heart=31", "id=5 type=6 reqLevel=6", "id=6 type=6 reqHouse=2",
                         "id=7 type=6 reqFriends=1", "id=8 type=6 reqEco=1000", "id=9 type=4 reqEco=1000",
                         "id=10 type=2000 gold=9999", "id=11 type=8 state=6", "id=12 type=8"});
    player.login();
    // The last member names the flag to look at, or is null where none is checked. Eco points bind
    // type 4 but not type 6, and type 2000 is allowed at 9999 gold, although object 2 is refused
    // at 1001.
    struct {
        int id;
        bool mayBuy;
        bool (MapObj::*met)() const;
    } cases[] = {{1, true, &MapObj::getIsGold},
                 {2, false, &MapObj::getIsGold},
                 {3, false, &MapObj::getIsCash},
                 {4, false, &MapObj::getIsHeart},
                 {5, false, &MapObj::getIsUserLevel},
                 {6, false, &MapObj::getIsHouseLevel},
                 {7, false, &MapObj::getIsFriend},
                 {8, true, nullptr},
                 {9, false, &MapObj::getIsEco},
                 {10, true, nullptr},
                 {11, true, nullptr},
                 {12, false, nullptr}};
    for (auto& [id, mayBuy, met] : cases) {
        auto object = dataManager()->getObjectInfoByID(id);
        EXPECT_EQ(object->canBuyMoreItem(true), mayBuy) << id;
        if (met) {
            EXPECT_EQ((object.get()->*met)(), mayBuy) << id;
        }
        // With false, missing gold, cash, hearts, level, house and friends don't count; objects 9
        // and 12 are still refused.
        bool needsPlace = id == 9 || id == 12;  // the other cases depend only on the price
        EXPECT_EQ(object->canBuyMoreItem(false), !needsPlace) << id;
    }
}

TEST(BuyCheck, NoObjectIsSoldBeyondItsLimit)
{
    Player player;
    player.writeObjects({"id=1 type=6 limit=2", "id=2 type=5 limit=2"});
    // Two of object 1 are in storage and two of object 2 in the vault list, so both limits are
    // full.
    player.login(
        R"("storage": ["1|0|2"], "vault": ["1|5|2|true|0|0|0|0|0|0|false|0", "2|5|2|true|0|0|0|0|0|0|false|0"])");
    auto decoration = MapObj::mapObjWithID(1), vault = MapObj::mapObjWithID(2);
    EXPECT_FALSE(decoration->canBuyMoreItem(true));
    // With false the limit of the decoration is ignored, but that of the vault still holds.
    EXPECT_TRUE(decoration->canBuyMoreItem(false));
    EXPECT_FALSE(vault->canBuyMoreItem(false));
}

// --- Prices and bonuses

struct PriceCase {
    const char* object;
    int (MapObj::*price)(int) const;
    int step, expected;
};

TEST(ObjectPrices, PricesDependOnTheUpgradeStep)
{
    // The casts choose the overload that takes a step. The theme park getters need none.
    constexpr auto kGoldUpgrade = static_cast<int (MapObj::*)(int) const>(&MapObj::getGoldUpgrade);
    constexpr auto kCashUpgrade = static_cast<int (MapObj::*)(int) const>(&MapObj::getCashUpgrade);
    constexpr auto kSell = static_cast<int (MapObj::*)(int) const>(&MapObj::getSell_gamecash);
    constexpr auto kExp = static_cast<int (MapObj::*)(int) const>(&MapObj::getUpgradeExpHarvesting);
    constexpr auto kParkExp = &MapObj::getThemeParkUpgradeExpHarvesting;
    constexpr auto kGold = static_cast<int (MapObj::*)(int) const>(&MapObj::getHarvestGold);
    constexpr auto kParkGold = &MapObj::getThemeParkHarvestGold;
    // Upgrades start at 150% of the price: 1000 gold gives 1500, and 3 gold gives 4.5, rounded up
    // to 5. One cash counts as 12000 gold here, so 3 cash give 36000. Results beyond the int range
    // stop at 2147483647, and steps outside the table give 0. A sale at step 0 brings sellGold.
    const PriceCase cases[] = {
        {"type=4 gold=1000", kGoldUpgrade, 0, 1500},
        {"type=4 gold=1000", kGoldUpgrade, 8, 6000},
        {"type=4 gold=1000", kGoldUpgrade, 9, 0},
        {"type=4 gold=1000", kGoldUpgrade, -1, 0},
        {"type=4 cash=3", kGoldUpgrade, 0, 36000},
        {"type=4 gold=3", kGoldUpgrade, 0, 5},
        {"type=4 gold=2000000000", kGoldUpgrade, 8, 2147483647},
        {"type=4 cash=300000", kGoldUpgrade, 0, 2147483647},
        {"type=4 gold=1000 id=14", kGoldUpgrade, 0, 0},
        {"type=4 gold=1000", kCashUpgrade, 2, 20},
        {"type=4 gold=1000", kCashUpgrade, 3, 0},
        {"type=4 cash=3", kCashUpgrade, 2, 25},
        {"type=4 gold=1000 id=16", kCashUpgrade, 1, 0},
        {"type=4 gold=1000 sellGold=70", kSell, 0, 70},
        {"type=4 gold=1000 sellGold=70", kSell, 2, 900},
        {"type=26 gold=1000", kSell, 9, 7200},
        {"type=26 gold=1000 sellGold=70", kSell, 10, 70},
        {"type=6 gold=1000 sellGold=70", kSell, 2, 70},
        {"type=4 gold=1 expHarvesting=3", kExp, 2, 1},
        {"type=4 gold=1 expHarvesting=100 reqLevel=10", kExp, 3, 20},
        {"type=4 gold=1 expHarvesting=100 reqLevel=11", kExp, 3, 25},
        {"type=4 cash=1 expHarvesting=100 reqLevel=51", kExp, 3, 80},
        {"type=4 gold=1 expHarvesting=100", kExp, 4, 0},
        {"type=26 cash=1 expHarvesting=1000 reqLevel=51", kParkExp, 9, 1200},
        {"type=26 cash=1 expHarvesting=500000 reqLevel=51", kParkExp, 9, 99999},
        {"type=4 gold=1 product=500 productAmount=3", kGold, 1, 3},
        {"type=4 cash=1 product=500 productAmount=3 reqLevel=99", kGold, 3, 96},
        {"type=4 cash=1 product=501 productAmount=3", kGold, 1, 0},
        {"type=4 cash=1 product=502 productAmount=3", kGold, 1, 0},
        {"type=26 cash=1 product=500 productAmount=3 reqLevel=41", kParkGold, 3, 72},
        {"type=26 cash=1 product=500 productAmount=3 reqLevel=41", kParkGold, 4, 60},
        {"type=26 cash=1 product=500 productAmount=1000000 reqLevel=41", kParkGold, 4, 9999999},
        {"type=26 cash=1 product=500 productAmount=3 reqLevel=41", kParkGold, 10, 0},
    };
    Player player;
    // Harvest gold is a share of what the product sells for: 3 x 10 = 30, of which step 1 of a
    // gold building pays 10%, so 3. Object 501 isn't a product and 502 doesn't exist, which gives
    // 0.
    player.writeObjects({"id=500 type=100 sellGold=10", "id=501 type=6 sellGold=10"});
    // Theme parks have caps of their own: 120% of 500000 experience is cut to 99999, and 20000000
    // gold to 9999999.
    for (auto& [line, price, step, expected] : cases) {
        auto object = player.object(line);
        EXPECT_EQ((object.get()->*price)(step), expected) << line << ", step " << step;
    }
}

TEST(ObjectPrices, TheUpgradeStepIsLimitedByTheObjectType)
{
    // Factories stop at 3 and theme parks at 9, a negative step becomes 0, a plain object stays at
    // 0, and a landmark keeps its 12.
    struct {
        int type, step, reached;
    } cases[] = {
        {otFactory, 5, 3}, {otShed, -1, 0}, {otThemePark, 12, 9}, {otObject, 2, 0}, {otLandMark, 12, 12}};
    for (auto& [type, step, reached] : cases) {
        MapObj object;
        object.setObjType(type);
        object.setUserUpgradeStep(step);
        EXPECT_EQ(object.getUserUpgradeStep(), reached) << type;
    }
}

}  // namespace
