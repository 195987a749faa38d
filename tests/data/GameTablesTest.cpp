/*
 * Checks how DataManager and GameDataLoader read the numbered velk.thd tables and answer questions
 * about objects, levels, prices, landmarks, animations and shop lists. A test writes the tables it
 * needs into the player's assets, calls load() where the data has to be read in advance, and
 * compares the answers. Lists are turned into texts of ids, so that one comparison covers both
 * their content and their order. The shop tests also depend on the choices kept in uiManager() and
 * on the theme, which have to be set before a list is requested.
 */
#include <gtest/gtest.h>

#include "data/files/AESUtil.h"
#include "data/records/ObjectInfo.h"
#include "data/text/Encoding.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"
#include "kit/Player.h"
#include "ui/screens/UIManager.h"

namespace {

class Tables : public testing::Test {
protected:
    // Members are constructed before this body runs, so player is ready here although it is
    // declared further down.
    Tables() { player.writeObjects({}); }

    DataManager& data() const { return *dataManager(); }
    void load() const { data().initAESGameData(); }

    // Returns the ids of the list's objects, in order.
    static std::string ids(const Ref<Array>& objects)
    {
        // The list must not be null, as it is dereferenced at once. An empty list gives an empty
        // text.
        std::string all;
        for (auto& object : *objects)
            all += (all.empty() ? "" : " ") + std::to_string(as<MapObj>(object)->getObjID());
        return all;
    }

    testkit::Player player;
};

// --- Objects and levels

TEST_F(Tables, ReturnedObjectsAreCopies)
{
    player.writeObjects({"id=5 type=6 gold=1", "id=100 type=11", "id=5 type=6 gold=2"});
    auto object = data().getObjectInfoByID(5);
    ASSERT_TRUE(object);
    EXPECT_EQ(object->getBuy_gamecash(), 2);  // the later of two rows with the same id counts
    object->setBuy_gamecash(9);
    EXPECT_EQ(data().getObjectInfoByID(5)->getBuy_gamecash(), 2);
    // Object 100 has a row but isn't found by its id, just like 6, which has none.
    EXPECT_FALSE(data().getObjectInfoByID(100));
    EXPECT_FALSE(data().getObjectInfoByID(6));
}

TEST_F(Tables, TheLevelFollowsFromTheExperience)
{
    player.writeTable("6velk.thd", R"({"1": 0, "2": 100, "3": 300, "4": 700, "MaxLevel": 4})");
    load();
    // A limit belongs to the higher level: 99 gives level 1 and 100 gives level 2. The last row
    // checks that experience beyond 32 bits stays at the highest level.
    std::pair<int64_t, int> cases[] = {
        {0, 1}, {99, 1}, {100, 2}, {299, 2}, {300, 4}, {700, 4}, {int64_t(1) << 40, 4}};
    for (auto& [experience, level] : cases)
        EXPECT_EQ(data().getLevelFromExp(experience), level) << experience;
    EXPECT_EQ(data().getMaxLevel(), 4);
    EXPECT_EQ(data().requiredExpToCurrentLevel(3), 300);
    // A level that isn't in the table gives 1.
    EXPECT_EQ(data().requiredExpToCurrentLevel(9), 1);
    // The distance between two limits: 300 - 100 = 200. Level 4 has no next limit, so it repeats
    // the distance before it, 700 - 300 = 400.
    EXPECT_EQ(data().requiredExpToNextLevel(2), 200);
    EXPECT_EQ(data().requiredExpToNextLevel(4), 400);  // the last band
    EXPECT_EQ(data().getLevelExp(4), 0);
}

TEST_F(Tables, QueriesWithoutTableFilesReturnNothing)
{
    // The files are removed so that load() has to cope without them. Numbers are then 0, single
    // records and lists null, and texts empty.
    for (const char* table : {"6velk.thd", "7velk.thd"})
        Files::shared().remove(player.folder() + "assets/" + table);
    load();
    EXPECT_EQ(data().getLevelFromExp(50), 0);
    EXPECT_EQ(data().getCashInfo(4), 0);
    EXPECT_EQ(data().getOnceBonusExpInfo(1), 0);
    EXPECT_EQ(data().getShopEmptyFieldInfo(), 0);
    EXPECT_FALSE(data().getDailyBonus(1));
    EXPECT_FALSE(data().getLandmarkInfoList(1));
    EXPECT_FALSE(data().getVilBuffList());
    EXPECT_FALSE(data().getHouseUpgradeInfo(1));
    EXPECT_EQ(data().getCouponName(1), "");
    // Shop lists differ from the lists above: ids() dereferences them, so even without tables they
    // must be empty lists, not null. The loop also covers tabs 0 and 31, at either side of the
    // tabs 1 to 30.
    for (int tab = 0; tab <= 31; ++tab) EXPECT_EQ(ids(data().getShopItemList(tab)), "") << tab;
}

TEST_F(Tables, DamagedTableFilesAreIgnored)
{
    // Each numbered table is overwritten with text that was not encrypted. Loading must get
    // through all of them and then answer as if the tables were absent.
    for (int number = 1; number <= 36; ++number) {
        player.writeFile("assets/" + std::to_string(number) + "velk.thd", "x" + std::string(100, 'A'));
    }
    load();
    EXPECT_FALSE(data().getObjectInfoByID(1));
    EXPECT_EQ(data().getMaxLevel(), 0);
    EXPECT_EQ(data().getCashInfo(4), 0);
}

// A table as a property-list editor saves it: with a document type, indentation, wrapped rows and Windows
// line ends.
std::string tableOfAnotherTool()
{
    std::string xml =
        "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r\n<!DOCTYPE plist PUBLIC \"-//Any//DTD PLIST 1.0//EN\" "
        "\"plist.dtd\">\r\n<plist version=\"1.0\">\r\n<dict>\r\n\t<!-- crops -->\r\n";
    for (int id : {7, 8}) {
        ObjectInfo row;
        row.set("id", id);
        const std::string encoded = base64_encode(row.bytes());
        // Both rows use the same key, so the reader must not merge entries by key; the object's id
        // comes from the row itself.
        xml += "\t<key>crop</key>\r\n\t<data>\r\n";
        // The Base64 text is broken into pieces of 68 characters with a tab in front and a line
        // end behind, which the decoder has to skip.
        for (size_t at = 0; at < encoded.size(); at += 68) xml += "\t" + encoded.substr(at, 68) + "\r\n";
        xml += "\t</data>\r\n";
    }
    return xml + "</dict>\r\n</plist>";
}

TEST_F(Tables, ATableFromAnotherToolIsReadCompletelyOrNotAtAll)
{
    const std::string xml = tableOfAnotherTool();
    // The text is cut before it is encrypted. The file can therefore be decrypted as usual, and
    // what is tested is how the reader treats incomplete XML. A null list becomes "none", which
    // keeps it apart from an empty one.
    auto rowsIn = [&](size_t length) {
        auto file =
            player.writeFile("assets/1velk.thd", AESUtil().getEncryptWithRandomKey(xml.substr(0, length)));
        auto rows = Util::loadObjectList(file);
        return rows ? ids(rows) : "none";
    };
    EXPECT_EQ(rowsIn(xml.size()), "7 8");
    // Cuts the text right before each '>', right after it and two characters later, so inside a
    // tag, between tags and in the following text. Even when row 7 is already complete, the result
    // must be "none" and not "7". The text ends in '>', where the condition ends the loop before
    // find() can run out of matches.
    for (size_t end = xml.find('>'); end + 1 < xml.size(); end = xml.find('>', end + 1)) {
        for (size_t length : {end, end + 1, end + 3})
            EXPECT_EQ(rowsIn(length), "none") << xml.substr(0, length);
    }
}

// --- Prices, bonuses, houses

TEST_F(Tables, ValuesAreFoundByTheirNameOrNumber)
{
    player.writeTable("9velk.thd", R"({"INSTANTLY_PRODUCING_HARD_CASH": 3, "OPEN_VIP_TRAIN": 7})");
    player.writeTable("10velk.thd", R"({"WATER_ALL_BONUS_EXP": 15})");
    player.writeTable("14velk.thd", R"({"1": 10, "2": 30, "750": 900})");
    player.writeTable("15velk.thd", R"({"1": 5, "75": 80})");
    // No initAESGameData() is called here: these queries read their tables when they are asked.
    GameDataLoader tables;
    EXPECT_EQ(tables.getCashInfo(4), 3);
    // The numbers passed in stand for names in the table: 4 finds INSTANTLY_PRODUCING_HARD_CASH
    // and 16 finds OPEN_VIP_TRAIN. Numbers without a name, such as 0 and 17, give 0.
    EXPECT_EQ(tables.getCashInfo(16), 7);
    EXPECT_EQ(tables.getCashInfo(0), 0);
    EXPECT_EQ(tables.getCashInfo(17), 0);
    // The table holds percents: 15 becomes 0.15.
    EXPECT_FLOAT_EQ(tables.getOnceBonusExpInfo(2), 0.15f);
    EXPECT_EQ(tables.getEcoAddInfo(0), 10);
    // Numbers outside the table use its nearest end: 0 takes the value of row 1, 1000 that of row
    // 750, and for crops 80 that of row 75.
    EXPECT_EQ(tables.getEcoAddInfo(1000), 900);
    EXPECT_EQ(tables.getCropEcoAddInfo(80), 80);

    // A file that was replaced is read anew.
    player.writeTable("9velk.thd", R"({"INSTANTLY_PRODUCING_HARD_CASH": 4})");
    EXPECT_EQ(tables.getCashInfo(4), 4);
}

TEST_F(Tables, HouseLevelsCountFromZero)
{
    // Both rows have the same id, so the id can't tell the house levels apart.
    player.writeObjects({"id=100 type=11 reqHouse=0", "id=100 type=11 reqHouse=2 gold=50"}, "3velk.thd");
    EXPECT_EQ(data().getHouseUpgradeInfo(1)->getBuy_gamecash(), 50);
    // Two rows give the levels 0 and 1; numbers outside this range give null.
    EXPECT_FALSE(data().getHouseUpgradeInfo(2));
    EXPECT_FALSE(data().getHouseUpgradeInfo(-1));
    // A row requires 2, and no row requires 1.
    EXPECT_TRUE(data().isMyHouseUpgradeUserLevel(2));
    EXPECT_FALSE(data().isMyHouseUpgradeUserLevel(1));
}

TEST_F(Tables, ProductsAreListedByKind)
{
    player.writeObjects(
        {"id=3 type=100 subType=1 sort=9", "id=10019 type=100 subType=1", "id=4 type=100 subType=2 sort=1"},
        "31velk.thd");
    // Kind 0 lists the products of both kinds by their sort value, 1 before 9. Product 10019 is
    // left out, although it has the same kind as product 3.
    EXPECT_EQ(ids(data().gettillhavenproduct(0)), "4 3");
    EXPECT_EQ(ids(data().gettillhavenproduct(1)), "3");
    EXPECT_EQ(ids(data().gettillhavenproduct(7)), "");
}

TEST_F(Tables, ALandmarksNextUpgradeFollowsFromItsEcoPoints)
{
    auto steps = make<Array>();
    // Step 0 requires 100 eco points, step 1 requires 200 and step 2 requires 300. The rows carry
    // no id; the landmark is known only by the key 901 under which they are stored.
    for (int step : {0, 1, 2}) {
        ObjectInfo row;
        row.set("type", otLandMark);
        row.set("step", step);
        row.set("reqEco", (step + 1) * 100);
        steps->add(make<Data>(row.bytes()));
    }
    auto table = make<Dictionary>();
    table->set("901", steps);
    player.writeFile("assets/23velk.thd", AESUtil().getEncryptWithRandomKey(writePropertyList(table)));
    load();
    EXPECT_EQ(data().getLandmarkInfoList(901)->count(), 3);
    // The type of the second argument picks the overload: an int64_t is an amount of eco points,
    // an int is a step. With 99 points step 0 is still to come, with 100 it is reached and step 1
    // follows, and with 300 no step is left, which gives null.
    EXPECT_EQ(data().getLandmarkUpgradeInfo(901, int64_t(99))->getUserUpgradeStep(), 0);
    EXPECT_EQ(data().getLandmarkUpgradeInfo(901, int64_t(100))->getUserUpgradeStep(), 1);
    EXPECT_FALSE(data().getLandmarkUpgradeInfo(901, int64_t(300)));
    EXPECT_EQ(data().getLandmarkUpgradeInfo(901, 2)->getReq_eco(), 300);
    EXPECT_FALSE(data().getLandmarkUpgradeInfo(901, -1));
    EXPECT_FALSE(data().getLandmarkUpgradeInfo(902, 1));
}

TEST_F(Tables, AnimationRowsAreReadAsPlainNumbers)
{
    std::string row(360, '\0');
    // The length is passed explicitly because the literal contains zero bytes, at which a
    // conversion from a plain C string would stop.
    row.replace(0, 12, std::string("\1\0\0\0\7\0\0\0\x2D\1\0\0", 12));
    player.writeFile("assets/8velk.thd", AESUtil().getEncryptWithRandomKey(
                                             "<plist><dict><key>301</key><data>" + base64_encode(row) +
                                             "</data><key>302</key><data>AAAA</data></dict></plist>"));
    load();
    auto* animation = data().getAnimationInfo(301);
    ASSERT_TRUE(animation);
    EXPECT_EQ(animation->kind, 7);
    EXPECT_EQ(animation->id, 301);
    // AAAA decodes to three bytes, far fewer than the 360 of a full row, so the entry is not used.
    EXPECT_FALSE(data().getAnimationInfo(302));
}

// --- Shops

class Shops : public Tables {
protected:
    UIManager& ui() const { return *uiManager(); }
};

TEST_F(Shops, EachObjectTypeIsSoldInItsTab)
{
    // An object needs more than its row to be sold: object 4 has the same type as 1 and 2 but no
    // entry in these tables, and it turns up in no tab.
    player.writeTable("4velk.thd",
                      R"({"1": {"id": 1, "flag": 100}, "2": {"id": 2, "flag": 2, "town": 1}, "3": {"id": 3},
        "41007": {"id": 41007}, "41014": {"id": 41014}, "7": {"id": 7}, "8": {"id": 8, "flag": 1}, "12": {"flag": 1}})");
    player.writeTable("5velk.thd", R"({"3": {"town": 2, "flag": 0}})");
    player.writeTable("35velk.thd", R"({"9": {"town": 1, "flag": 2}, "41300": {}})");
    player.writeObjects({"id=0 type=0", "id=1 type=12 sort=2", "id=2 type=12 sort=1 theme=4", "id=3 type=12",
                         "id=4 type=12", "id=5 type=24", "id=6 type=25", "id=7 type=5", "id=8 type=30",
                         "id=9 type=4", "id=41007 type=2000", "id=41014 type=2000", "id=41300 type=2000"});
    std::map<int, std::string> tabs;
    // Collects each tab that isn't empty, so the comparison also fails when an object appears in a
    // tab where it doesn't belong.
    for (int tab = 1; tab <= 30; ++tab) {
        if (auto listed = ids(data().getShopItemList(tab)); !listed.empty()) tabs[tab] = listed;
    }
    // Objects 1 and 2 are of one type that is sold in two tabs, and 2 comes first because its sort
    // value is lower. Object 6 is listed without an entry in the tables above.
    std::map<int, std::string> expected = {{4, "2 1"}, {5, "3"},  {7, "41007"}, {10, "2 1"},
                                           {14, "8"},  {24, "7"}, {28, "6"}};
    EXPECT_EQ(tabs, expected);
    EXPECT_EQ(ids(data().getReceiptList()), "5");
    // The town comes from the shop tables, not from the object's row: 1 from 4velk.thd for object
    // 2, and 2 from 5velk.thd for object 3.
    EXPECT_EQ(data().getObjectInfoByID(2)->getTownIndex(), 1);
    EXPECT_EQ(data().getObjectInfoByID(3)->getTownIndex(), 2);
    EXPECT_EQ(data().getItemFlagType(9), 2);
    EXPECT_EQ(data().getItemFlagType(10), 0);

    data().setThemeIndex(4);
    EXPECT_EQ(ids(data().getShopItemList(22)), "2");
    EXPECT_TRUE(data().isShopTabNewItem(10));  // object 2 is new
    EXPECT_TRUE(data().isShopTabNewItem(4));
    EXPECT_TRUE(data().isShopTabNewItem(14));
    EXPECT_FALSE(data().isShopTabNewItem(1));  // an entry without an id doesn't count as the crop field
    // Tab 5 holds only object 3, whose flag is 0.
    EXPECT_FALSE(data().isShopTabNewItem(5));
    EXPECT_FALSE(data().isShopTabNewItem(31));

    EXPECT_EQ(ids(data().getUnionShopItem()), "9");
    // The union shop's list depends on the selected tab: object 9 disappears when tab 3 is chosen.
    ui().setSelectedVipTab(3);
    EXPECT_EQ(ids(data().getUnionShopItem()), "");
}

TEST_F(Shops, TheShopOffersTheChosenCrops)
{
    player.writeTable("4velk.thd", R"({"0": {"id": 0}, "1": {"id": 1}, "2": {"id": 2}, "3": {"id": 3}})");
    player.writeObjects({"id=3 type=1 sort=4 reqLevel=12 gold=5", "id=1 type=1 sort=2 reqLevel=3 gold=9",
                         "id=2 type=1 sort=3 reqLevel=10 cash=2", "id=0 type=0 reqLevel=1 gold=7"});
    // Without a choice the tab lists all four, sorted by their sort value, with object 0, which
    // has none, in front.
    EXPECT_EQ(ids(data().getShopItemList(1)), "0 1 2 3");
    // Choices add up from here on. This one keeps the crops up to level 10 and drops crop 3, which
    // needs level 12; the next keeps only crop 2, which is paid in cash.
    ui().setSelectedCropSubTabLevelType(1);
    EXPECT_EQ(ids(data().getShopItemList(1)), "0 1 2");
    ui().setSelectedCropSubTabType(3);
    EXPECT_EQ(ids(data().getShopItemList(1)), "2");
    ui().setSelectedCropSubTabType(2);
    // The level choice still holds, so of the three objects sold for gold only 0 and 1 are left,
    // at prices of 7 and 9.
    ui().setSelectedCropSubTabSortType(2);
    EXPECT_EQ(ids(data().getShopItemList(1)), "0 1");
}

TEST_F(Shops, ListsAreSortedByEachCondition)
{
    auto objects = make<Array>();
    for (const char* line :
         {"id=4 gold=0 eco=5", "id=3 gold=20 eco=5", "id=0 gold=5", "id=9 type=22 step=1 gold=20",
          "id=9 type=22 step=0 gold=20", "id=2 gold=7 eco=9"})
        objects->add(player.object(line));
    // Sort 2 runs from dear to cheap, 20, 20, 20, 7 and 0, but object 0 stays in front with its
    // price of 5. Sort 20 follows the eco values 0, 0, 0, 5, 5, 9. The unknown sort 99 falls back
    // to the order of ids.
    std::pair<int, const char*> cases[] = {
        {1, "4 3 0 9 9 2"},  // unchanged
        {3, "0 2 3 9 9 4"},  // free objects last; equal prices are sorted by id
        {2, "0 3 9 9 2 4"}, {8, "0 2 3 4 9 9"}, {20, "0 9 9 4 3 2"}, {99, "0 2 3 4 9 9"},
    };
    for (auto& [sort, expected] : cases) {
        // Sorting changes the list in place, so each case works on a copy and starts from the same
        // order.
        auto sorted = objects->copy();
        GameDataLoader::ShopSortByCondition(sorted, sort);
        EXPECT_EQ(ids(sorted), expected) << sort;
        if (sort == 3) {
            // The two rows of object 9 have the same price and id, so the step decides: step 0
            // comes first although it was added after step 1.
            EXPECT_EQ(sorted->at<MapObj>(3)->getUserUpgradeStep(), 0);
        }
    }
}

TEST_F(Shops, StarterPacksMoveToTheFront)
{
    auto packs = make<Array>();
    for (auto [id, limit] : {std::pair(5, 1), {7, 3}, {6, 1}, {41013, 0}}) {
        auto pack = make<MapObj>();
        pack->setObjID(id);
        pack->setBuy_limit(limit);
        packs->add(pack);
    }
    // Larger limits come first: 3 for pack 7, then 1 for packs 5 and 6, then 0.
    GameDataLoader::sortBuyLimit(packs);
    EXPECT_EQ(ids(packs), "7 5 6 41013");
    GameDataLoader::sortJuniorPack(packs);
    EXPECT_EQ(ids(packs), "7 41013 5 6");
    // Sorting again must change nothing, so a list that is already in order can be passed in once
    // more.
    GameDataLoader::sortJuniorPack(packs);
    EXPECT_EQ(ids(packs), "7 41013 5 6");
}

TEST_F(Shops, ANewLevelListsTheItemsThatItUnlocks)
{
    player.writeTable("4velk.thd", R"({"0": {"id": 0}, "1": {"id": 1}, "2": {"id": 2}, "3": {"id": 3}})");
    player.writeTable("7velk.thd", R"({"MaxLevel": 6, "4": 8, "5": 10, "6": 10})");
    player.writeTable("9velk.thd", R"({"LEVEL_UP_BONUS_CASH": 2})");
    player.writeObjects(
        {"id=0 type=0", "id=1 type=1 reqLevel=5", "id=2 type=2 reqLevel=5", "id=3 type=4 reqLevel=6"});
    GameDataLoader tables;
    tables.initAESGameData();
    ui().setSelectedCropSubTabType(3);  // whatever the shop is set to show
    ui().setSelectedShedSubTabLevelType(2);
    // Object 0 is listed for level 5, where the value in 7velk.thd rises from 8 to 10, but not for
    // level 6, where it stays at 10. The first entry, 30000, is the bonus; its amount of 2 matches
    // LEVEL_UP_BONUS_CASH.
    EXPECT_EQ(ids(tables.upgradeItemListWithUserLevel(5)), "30000 0 1 2");
    EXPECT_EQ(ids(tables.upgradeItemListWithUserLevel(6)), "30000 3");
    EXPECT_EQ(tables.upgradeItemListWithUserLevel(6)->at<MapObj>(0)->getAmount(), 2);
}

TEST_F(Shops, TheGiftShopListsOnlyGifts)
{
    // Three tables play together: 18velk.thd holds the packs, 25velk.thd the gifts with their
    // flags, and 4velk.thd the ordinary shop.
    player.writeTable("18velk.thd",
                      R"({"AOS": {"btnenable": 0, "Item": [{"id": 41101, "town": 1, "flag": 1}]}})");
    player.writeTable("25velk.thd", R"({"GiftObjectList": [{"id": 1, "flag": 2}, {"id": 3}]})");
    player.writeTable("4velk.thd", R"({"1": {"id": 1}, "2": {"id": 2}})");
    player.writeObjects({"id=1 type=6 theme=4 sort=2", "id=2 type=6 theme=4 sort=1", "id=3 type=5",
                         "id=41101 type=2000", "id=41107 type=2000"});
    data().setThemeIndex(4);
    EXPECT_EQ(ids(data().getGiftShopItemList(22)), "1 2");  // in the order of the table
    // The ordinary shop sorts the same two objects by their sort value, so 2 comes before 1.
    EXPECT_EQ(ids(data().getShopItemList(22)), "2 1");
    // Objects 1 and 2 have the same type, but only 1 is in GiftObjectList, so 2 is missing here
    // and in the next tab.
    EXPECT_EQ(ids(data().getGiftShopItemList(9)), "1");
    EXPECT_EQ(ids(data().getGiftShopItemList(4)), "1");
    // Object 3 is in GiftObjectList too, yet this tab stays empty.
    EXPECT_EQ(ids(data().getGiftShopItemList(24)), "");
    // Pack 41107 has an object row but no entry under Item, so only 41101 is offered.
    EXPECT_EQ(ids(data().getGiftShopItemList(7)), "41101");
    EXPECT_EQ(data().getGiftObjectItemFlagType(1), 2);
    EXPECT_EQ(data().getGiftShopItemFlagType(41101), 1);
    EXPECT_TRUE(data().getGiftShopEnable());
}

TEST_F(Shops, OnlyExtensionsLargerThanTheTownAreSold)
{
    player.writeTable("4velk.thd",
                      R"({"1": {"id": 1}, "2": {"id": 2}, "3": {"id": 3}, "4": {"id": 4, "town": 1}})");
    player.writeObjects({"id=1 type=8 width=12 height=12 sort=3", "id=2 type=8 width=14 height=14 sort=2",
                         "id=3 type=8 width=10 height=12", "id=4 type=8 width=20 height=20"});
    // The login supplies the size of the town, against which the extensions are measured.
    player.login(
        R"("town": [{"id": "a", "flag": 1}], "mapSize": 10, "tile": 1, "bg": 1, "mapInfo": [], "tileInfo": [])");
    ASSERT_EQ(data().getTownSize(), 10);
    // Object 3 measures 10x12 and is no wider than the town's 10, so it is left out. Object 4
    // belongs to another town, and 2 comes before 1 by its sort value.
    EXPECT_EQ(ids(data().getShopItemList(6)), "2 1");
    data().setTownObjID(92000);
    EXPECT_EQ(ids(data().getShopItemList(6)), "4");
}

TEST_F(Shops, ScrollPositionsAreRemembered)
{
    // Each row stores a position under one type and index, reads it back under another pair, and
    // says whether it is the same. Indexes from 0 to 255 are kept, 256 and -1 are not. Types 4 and
    // 10 share their positions, type 5 ignores the index, and types 3, 21 and -1 remember nothing.
    struct {
        int type, index, readType, readIndex;
        bool same;
    } cases[] = {
        {0, 255, 0, 255, true}, {0, 256, 0, 256, false}, {0, -1, 0, -1, false},
        {4, 3, 10, 3, true},    {5, 7, 5, 0, true},      {3, 0, 3, 0, false},
        {21, 0, 21, 0, false},  {-1, 0, -1, 0, false},   {20, 9, 20, 9, true},
    };
    for (auto& [type, index, readType, readIndex, same] : cases) {
        // A new loader for each case keeps a position stored by an earlier row from being found.
        GameDataLoader tables;
        tables.setScrollBarPosition(type, {12, 0.5f}, index);
        EXPECT_EQ(tables.getScrollBarPosition(readType, readIndex) == ScrollBarPosition({12, 0.5f}), same)
            << type;
    }
}

}  // namespace
