/*
 * Checks the cook's model without any windows: small tables and server lists go in, and recipes,
 * dishes and villagers are read back as short texts or JSON. The fixture writes the tables, logs
 * in and sets the clock. CookManager is one shared instance, so each test starts with rebuild(),
 * which replaces whatever was left there before. The helpers recipes() and cooks() turn the
 * manager's lists into one line, so that a case can compare order, steps, times and villagers at
 * once.
 */
#include "restaurant/model/CookManager.h"

#include <gtest/gtest.h>

#include "kit/Player.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"

namespace {

// In milliseconds, like the start and end times of the dishes. The player's clock takes seconds,
// hence the division by 1000 in the constructor.
constexpr int64_t kNow = 1'700'000'000'000;

// The restaurant shows the recipes 3, 5 and 7. Recipe 9 belongs to no town.
class Kitchen : public testing::Test {
protected:
    Kitchen()
    {
        // Step 3 has no cookprice, so its row doesn't count: getUpgradeNedCount(3) gives 0 and not
        // 30.
        player.writeTable("27velk.thd", R"({"3": [
            {"step": 2, "cookcount": 20, "getexp": 8, "getgold": 15, "cookprice": 2},
            {"step": 3, "cookcount": 30, "getexp": 9, "getgold": 40}]})");
        // Recipe 5 depends on recipe 3 at step 2 and is met as soon as that is reached, although
        // villager 700099 of its list doesn't live in the town. Recipe 7 names recipe 3 as well
        // but is met from the start.
        player.writeTable("28velk.thd", R"({
            "3": {"villagernum": 2, "id": 5, "upgradestep": 0, "desc_en": "none"},
            "5": {"villagernum": 1, "id": 3, "upgradestep": 2, "desc_en": "",
                  "villagers": [{"id": 700004, "desc_en": ""}, {"id": 700099}, {"id": 700004, "desc_en": ""},
                                {"id": 700099, "desc_en": "a fourth one"}]},
            "7": {"id": 3, "upgradestep": 1, "desc_de": "only in German"}})");
        // Recipe 9 has a flag but no town, which keeps it out of the list even if the server says
        // that the player knows it.
        player.writeTable("29velk.thd", R"({"3": {"flag": 0, "town": 0}, "5": {"flag": 1, "town": 1},
                                            "7": {"flag": 0, "town": 0}, "9": {"flag": 1}})");
        // food=50*2 stands for two pieces of object 50. growth is in seconds: recipe 3 cooks for
        // 60, which makes 60000 ms in its dish.
        player.writeObjects({"id=3 type=24 sort=2 cash=3 growth=60 grade=1 food=50*2 food=51*1",
                             "id=5 type=24 sort=2 gold=200 cash=9 growth=90 grade=3",
                             "id=7 type=24 sort=1 cash=3 growth=30 grade=1", "id=9 type=24 sort=0",
                             "id=50 type=100", "id=51 type=100 gold=4"});
        player.login();
        player.setClock(kNow / 1000);
    }

    static CookManager& kitchen() { return *CookManager::shareInstance(); }
    static Ref<Array> list(const std::string& items)
    {
        return Ref<Array>(JsonUtil::parse("{\"list\":[" + items + "]}")->array("list"));
    }
    // Passes on the server's lists first and the living villagers second, because setCookingData()
    // builds from what setCookInfo() was told and uses it up. Without `told` the kitchen therefore
    // ends up with no known recipes and no dishes. Of the five villager ids the 0 is dropped while
    // 700002 counts twice, which makes four villagers.
    static void rebuild(const std::string& told = "")
    {
        if (!told.empty()) kitchen().setCookInfo(JsonUtil::parse("{" + told + "}").get());
        auto living = list("700002,700003,0,700002,700004");
        kitchen().setCookingData(living);
    }
    static ReceiptItem* recipe(int id)
    {
        auto list = kitchen().getReceiptList();
        for (auto& each : *list) {
            if (as<ReceiptItem>(each)->getID() == id) return as<ReceiptItem>(each);
        }
        return nullptr;
    }
    // A missing list gives "nobody" and an empty one an empty text, so a comparison can tell them
    // apart.
    static std::string join(const Ref<Array>& texts)
    {
        std::string line;
        for (int i = 0; texts && i < texts->count(); ++i) line += (i ? "," : "") + texts->textAt(i);
        return texts ? line : "nobody";
    }
    // The recipes as a text: in "7 3:2/7!" recipe 3 is known at step 2 and was cooked 7 times, and its
    // conditions are met.
    static std::string recipes(const Ref<Array>& list = kitchen().getReceiptList())
    {
        std::string line;
        for (auto& each : *list) {
            auto* recipe = as<ReceiptItem>(each);
            line += formatText("%s%d", line.empty() ? "" : " ", recipe->getID());
            if (recipe->isOpen())
                line += formatText(":%d/%d", recipe->getUpgradeStep(), recipe->getCookCount());
            if (recipe->hasEnoughRequire()) line += "!";
        }
        return line;
    }
    // The dishes as a text: "91=3 1..9 700002" is dish 91 of recipe 3, which cooks from 1 to 9 and keeps
    // villager 700002 busy.
    static std::string cooks()
    {
        std::string line;
        for (auto& each : *kitchen().getCookingList()) {
            auto* cook = as<CookingItem>(each);
            line += formatText("%s%lld=%d %lld..%lld %s", line.empty() ? "" : "; ", cook->getUid(),
                               cook->getID(), cook->getStartTime(), cook->getEndTime(),
                               join(kitchen().getcookVillager(cook->getUid())));
        }
        return line;
    }

    testkit::Player player;
};

}  // namespace

TEST_F(Kitchen, RecipesAndDishesAreReadFromTheServersLists)
{
    // Case 1: dish 92 doesn't exist, so only one of four villagers is busy. Case 2: step 0 is
    // raised to 1. Case 3: two dishes share the uid 91 and thus the same villagers. The third
    // mention of 700002 is dropped because only two of them live here, and so are the unknown
    // villager 700099, the dish of the unknown recipe 4 and entries with too few fields; two
    // villagers stay free. Case 4: lists of the wrong type count as empty.
    struct {
        const char *told, *recipes, *cooks;
        int free;
    } cases[] = {
        {R"("recipe":["3|2|7","9|1|0"],"cook":["91|3|1|1|9|0"],"villager":["91|700003|3","92|700002|3"])",
         "7! 3:2/7! 5!", "91=3 1..9 700003", 3},
        {R"("recipe":["3|1|7","5|0|0"])", "7! 3:1/7! 5:1/0", "", 4},
        {R"("cook":["91|3|1|1|9","91|7|1|1|9","5|4|1|1|9","6|3|1|1","7|7|1|2|3"],
            "villager":["91|700002|3","91|700002|3","91|700002|3","91|700099|3","5|700004|4","7|700004","x"])",
         "7! 3! 5", "91=3 1..9 700002,700002; 91=7 1..9 700002,700002; 7=7 2..3 ", 2},
        {R"("recipe":"3|2|7","cook":{"91":"3"},"villager":[["91"],null])", "7! 3! 5", "", 4},
        {"", "7! 3! 5", "", 4},
    };
    for (auto& c : cases) {
        rebuild(c.told);
        EXPECT_EQ(recipes(), c.recipes) << c.told;
        EXPECT_EQ(cooks(), c.cooks) << c.told;
        EXPECT_EQ(kitchen().getFreeVillagerCnt(), c.free) << c.told;
        EXPECT_EQ(kitchen().getAllVillagerCount(), 4);
        rebuild();
        EXPECT_EQ(recipes(), "7! 3! 5") << "what was told is used up";
        EXPECT_EQ(cooks(), "");
    }
}

TEST_F(Kitchen, ADishKeepsItsVillagersBusyUntilItIsCollected)
{
    rebuild(R"("recipe":["3|2|7"],"cook":["91|7|1|1|9"],"villager":["91|700002|7"])");
    auto* store = dataManager();
    for (int id : {50, 51}) store->addItemToInven(MapObj::mapObjWithID(id).get(), 2);

    // getObjData() builds the request and reserves the villagers at the same time. One of the two
    // 700002 is busy with dish 91, so the first free ones are 700003 and the other 700002. Only
    // 700004 is left then, and the next call gives nothing because the recipe needs two.
    auto asked = recipe(3)->getObjData();
    ASSERT_TRUE(asked);
    EXPECT_EQ(JsonUtil::makeString(asked),
              formatText(R"({"objData":"%lld|3|1|%lld|%lld|0","stuff":["50|2","51|1"],)"
                         R"("villager":["700003","700002"]})",
                         kNow, kNow, kNow + 60000));
    EXPECT_FALSE(recipe(3)->getObjData()) << "only one is free";
    EXPECT_EQ(kitchen().getFreeVillagerCnt(), 1);

    // Only the first call starts a dish: the second repeats its uid, and the third names a recipe
    // that doesn't exist. So the ingredients are taken once, 2 - 2 = 0 of object 50 and 2 - 1 = 1
    // of object 51.
    kitchen().startCooking(kNow, "3", kNow, kNow + 60000);
    kitchen().startCooking(kNow, "3", kNow, kNow + 60000);
    kitchen().startCooking(8, "4", kNow, kNow + 60000);
    EXPECT_EQ(kitchen().getCookingList()->count(), 2);
    EXPECT_EQ(store->existItemInInven("50"), 0);
    EXPECT_EQ(store->existItemInInven("51"), 1);

    auto* cook = kitchen().getCookingList()->at<CookingItem>(1);
    // The end itself still belongs to the cooking: 60000 ms after the start the state is 1, and
    // one millisecond later it is 2.
    std::pair<int64_t, int> states[] = {{-1, 0}, {0, 1}, {60000, 1}, {60001, 2}};
    for (auto [after, state] : states) EXPECT_EQ(cook->getState(kNow + after), state) << after;
    EXPECT_EQ(make<CookingItem>()->getState(kNow), 0);
    // The third field is the state that is sent. Finishing at once writes 3 and makes the present
    // time the end, while getCookingObjString() writes 4 and keeps the planned end.
    EXPECT_EQ(cook->getCookingInstantObjData()->text("objData"),
              formatText("%lld|3|3|%lld|%lld|0", kNow, kNow, kNow));
    EXPECT_EQ(cook->getCookingObjString(), formatText("%lld|3|4|%lld|%lld|0", kNow, kNow, kNow + 60000));

    // A finished dish outweighs one that still cooks, so the kitchen's state falls from 2 to 1 to
    // 0 as the dishes are collected.
    EXPECT_EQ(kitchen().getCurrentState(), 2) << "the first dish is done";
    kitchen().completeCook(91);
    EXPECT_EQ(kitchen().getCurrentState(), 1);
    EXPECT_FALSE(kitchen().hasCompleteCook());
    EXPECT_TRUE(kitchen().isCookingVillager("700003"));
    kitchen().completeCook(kNow);
    EXPECT_EQ(kitchen().getFreeVillagerCnt(), 4);
    EXPECT_EQ(kitchen().getCurrentState(), 0);
}

TEST_F(Kitchen, ARecipeKnowsItsIngredientsAndRewards)
{
    // Recipe 3 is at step 2 and takes its rewards from that row. Recipe 5 has no rows at all,
    // which is why its gold is -1.
    rebuild(R"("recipe":["3|2|7","5|3|1"])");
    auto *soup = recipe(3), *cake = recipe(5);
    EXPECT_EQ(soup->getCompleteEXP(), 8);
    EXPECT_EQ(soup->getCompleteGold(), 15);
    auto clothes = list(R"("1|10|0")");
    dataManager()->setVilClothBuffData(clothes);
    EXPECT_EQ(soup->getCompleteGold(), 16) << "10 % more, without the half";
    EXPECT_EQ(soup->getCompleteNowPrice(), 2);
    EXPECT_EQ(soup->getUpgradeNedCount(2), 20);
    EXPECT_EQ(soup->getUpgradeNedCount(3), 0) << "its row isn't whole";
    EXPECT_EQ(cake->getCompleteGold(), -1);
    // Of the two ingredients only 51 has a price in gold, and only it is returned.
    ASSERT_EQ(soup->getUniqueFoodInfo()->count(), 1);
    EXPECT_EQ(soup->getUniqueFoodInfo()->at<MapObj>(0)->getObjID(), 51);
    EXPECT_EQ(cake->getTownIndex(), 1);
    EXPECT_EQ(cake->getBadgeType(), 1);
}

TEST_F(Kitchen, RecipesAndDishesAreSorted)
{
    // Dishes 1 and 3 ended long before kNow, while dish 2, of recipe 5, ends far in the future and
    // still cooks.
    rebuild(R"("recipe":["5|1|0"],"cook":["1|3|1|1|9","2|5|1|1|99999999999999","3|7|1|1|9"])");
    // For each sort order, the sorted ids. The unsorted list is 7, 3, 5.
    const char* orders[] = {"5 7 3", "7 3 5", "5 7 3", "7 3 5", "3 5 7", "7 5 3",
                            "5 3 7", "7 3 5", "5 7 3", "7 3 5", "7 3 5", "7 3 5"};
    // Order 4 fits the number of villagers needed (2, 1, none) and order 5 is its reverse. Order 6
    // fits the cooking times of 90, 60 and 30 seconds.
    for (int order = 0; order < int(std::size(orders)); ++order) {
        auto list = kitchen().getReceiptList();
        kitchen().sortBytype(list, order);
        std::string ids;
        for (auto& each : *list)
            ids += formatText("%s%d", ids.empty() ? "" : " ", as<ReceiptItem>(each)->getID());
        EXPECT_EQ(ids, orders[order]) << order;
    }
    // The copy is sorted, so the manager's own list keeps its order.
    auto dishes = kitchen().getCookingList()->copy();
    kitchen().sortBytype(dishes, 0);
    EXPECT_EQ(dishes->at<CookingItem>(0)->getID(), 3) << "dishes stay";
    // The dishes were told in the order 3, 5, 7 and come out as 7, 3, 5, which is the order of the
    // recipe list.
    kitchen().sortByPostIDCooking(dishes);
    std::string ids;
    for (auto& each : *dishes) ids += std::to_string(as<CookingItem>(each)->getID());
    EXPECT_EQ(ids, "735");
}
