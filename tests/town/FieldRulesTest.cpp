/*
 * Calls the game's rule methods directly and checks what they change in the local data, on the
 * field and in the requests to the server. Most tests describe a town, restart it so that the game
 * loads that state, call one rule and compare the amounts before and after. Time passes only when
 * a test steps the town, so a request or an alert is looked for after a step. Random numbers are
 * set in advance where a result depends on them.
 */
#include <gtest/gtest.h>

#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "kit/Town.h"
#include "quest/model/QuestManager.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

// Rules that a test can't reach with taps, or only by chance.

namespace {

constexpr int kCorn = 1, kCornGoods = 2103, kMill = 16, kFlour = 2401, kBench = 611, kRoad = 701, kSand = 801,
              kKite = 954, kAppleTree = 201, kBakery = 402, kThemePark = 561;

class FieldRules : public testing::Test {
protected:
    static int inInventory(int id) { return dataManager()->existItemInInven(std::to_string(id)); }
    // An object type without a stack in the storage counts as 0.
    static int inStorage(int id)
    {
        auto* stack = dataManager()->getStorageData(id, 0);
        return stack ? stack->getAmount() : 0;
    }
    // Lets a second pass so that waiting requests go out, then returns the first one for the act,
    // or an empty string. A test that calls this in a loop relies on not getting the request of an
    // earlier round again.
    std::string sent(const std::string& act)
    {
        town->step(1);
        for (auto& request : town->requests()) {
            if (request.starts_with(act + " ")) return request;
        }
        return {};
    }
    // Runs after each test, so a rule that passes its own checks still fails if the server has
    // refused one of its requests.
    void TearDown() override { EXPECT_EQ(town->phone().server.takeRefusals(), std::vector<std::string>()); }

    testkit::Town town;
};

}  // namespace

TEST_F(FieldRules, AGoodCropIsDrawnWithItsRatioAsTheChance)
{
    // The ratio is a percentage, compared with the random number modulo a million: 1.5% wins below
    // 15,000, so 14,999 is good and 15,000 is not, while 1,014,999 wraps round to 14,999. One crop
    // serves all cases, so the fourth also shows that a lost draw clears the mark of the third.
    struct {
        float ratio;
        uint32_t drawn;
        bool good;
    } cases[] = {{0, 0, false},
                 {100, 999'999, true},
                 {1.5f, 14'999, true},
                 {1.5f, 15'000, false},
                 {1.5f, 1'014'999, true}};
    Ref<MapObj> crop = MapObj::mapObjWithID(kCorn);
    for (auto [ratio, drawn, good] : cases) {
        town->setRandom({drawn});
        crop->setGoodCrop_ratio(ratio);
        userState()->harvestGoodCropRatio(crop);
        EXPECT_EQ(crop->getIsGoodCrop(), good) << ratio << "% with " << drawn;
    }
}

TEST_F(FieldRules, SpareEcoPointsDelayTheWithering)
{
    town.set("lv", 5).add(kCorn, 3, 17, osWater).add(645, 10, 20).add(645, 13, 20).restart();
    float bonus = dataManager()->getWitherDurationBonusRatio();
    // Without a bonus, the check of the expiry time below would pass even if the bonus were
    // ignored.
    ASSERT_GT(bonus, 0);
    MapObj* corn = town.object(kCorn)->getMapObj();
    userState()->waterToCrop(town.object(kCorn), true);
    EXPECT_EQ(corn->getStartTime(), dataManager()->getServerTimeByMSec() + 1500);
    EXPECT_EQ(corn->getEndTime() - corn->getStartTime(), 60'000);
    // Times are in milliseconds. A bonus of 0.25 would stretch the two hours from 7,200,000 to
    // 9,000,000. The tolerance of 1 allows for rounding, as the bonus is a float.
    EXPECT_NEAR(corn->getExpireTime() - corn->getEndTime(), 7'200'000 * (1 + bonus), 1);
    EXPECT_FALSE(userState()->hasAction());

    // An expiry time of 0 has to stay 0 and must not be replaced by a calculated one.
    corn->setTime_expire(0);
    userState()->waterToCrop(town.object(kCorn), true);
    EXPECT_EQ(corn->getExpireTime(), 0);
}

TEST_F(FieldRules, ACropWithAnUnknownProductStaysRipe)
{
    town.add(kCorn, 3, 17, osComplete, -10).restart();
    MapObj* corn = town.object(kCorn)->getMapObj();
    // The product is changed only after the restart, in the loaded record. The tap must then
    // neither clear the crop nor tell the server of a harvest.
    corn->setProduct_id(987654);
    town.tap(town.object(kCorn));
    EXPECT_EQ(corn->getState(), osComplete);
    EXPECT_EQ(sent("fieldActs"), "");
}

TEST_F(FieldRules, AnIngredientWithoutACountIsNotUsedUp)
{
    constexpr int kWheatGoods = 10002;
    town.put("inven", kWheatGoods, 9).put("inven", kFlour, 1).restart();
    // Adds the flour to the list of ingredients without giving an amount for it. The mill must
    // still start and take its wheat, but leave the single flour alone.
    town.object(kMill)->getMapObj()->addFoodId(kFlour);
    town.tap(town.object(kMill));
    EXPECT_EQ(town.object(kMill)->getMapObj()->getState(), osSeed);
    EXPECT_LT(inInventory(kWheatGoods), 9);
    EXPECT_EQ(inInventory(kFlour), 1);
}

TEST_F(FieldRules, AGuestsBonusCountsForOneHarvestOnly)
{
    TillhavenObject* mill = town.object(kMill);
    int64_t uid = mill->getMapObj()->getUid();
    // The stay belongs to the mill through objUid, which is also the key for its removal further
    // down.
    auto stay = record({{"objUid", uid},
                        {"uid", 1001},
                        {"fuid", 2002},
                        {"fname", "Tom"},
                        {"fLv", 200},
                        {"furl", ""},
                        {"time", 1},
                        {"status", "A"}});
    dataManager()->addFarmStay(stay);
    // Each pair holds the drawn number and the extra flour expected for it. The draw starts at 2,
    // so the random number is set 2 lower: for 5 it is 3, which gives 4 extra and 5 flour in all.
    // The 2u makes the first member unsigned, as setRandom needs.
    for (auto [drawn, extra] :
         {std::pair{2u, 1}, {5, 4}, {6, 4}, {9, 6}, {19, 11}, {20, 11}, {28, 19}, {30, 20}}) {
        town->setRandom({drawn - 2, 0, 0, 0, 0, 0, 0, 0});  // the first random number decides the bonus
        int before = inInventory(kFlour);
        userState()->harvestItem(mill, true);
        EXPECT_EQ(inInventory(kFlour) - before, 1 + extra) << drawn;
    }
    dataManager()->removeFarmStayWithUId(uid);
    userState()->harvestItem(mill, false);
    // The entry holds the product and its amount. With the guest gone, the amount must be back to
    // 1.
    EXPECT_NE(sent("fieldActs").find(R"("2401|1")"), std::string::npos);
}

TEST_F(FieldRules, AnObjectThatThePlayerCannotPayForAddsNoEcoPoints)
{
    int eco = dataManager()->getEcoPoint();
    uiManager()->placeShopItem(MapObj::mapObjWithID(kBench).get());
    // The gold is cut after the bench has been put up for placing, so it is placeOK that has to
    // notice the shortage. It must then drop the bench, leave the edit mode and keep both gold and
    // eco points.
    dataManager()->setUserGold("79");
    town.object(kBench)->placeOK();
    EXPECT_EQ(dataManager()->getEcoPoint(), eco);
    EXPECT_EQ(dataManager()->getUserGold(), 79);
    EXPECT_EQ(town.object(kBench), nullptr);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    EXPECT_EQ(sent("buyItems"), "");
}

TEST_F(FieldRules, ACopyWithoutRoomBesideTheLastOneAppearsOnFreeGround)
{
    constexpr int kRoses = 318, kPrice = 50;
    // The benches take all four tiles that share a side with 5, 17, so the roses fit there but
    // their next copy has no room beside them.
    for (auto [column, row] : {std::pair{4, 17}, {6, 17}, {5, 16}, {5, 18}, {6, 18}})
        town.add(kBench, column, row);
    town.set("gold", 1000).restart();
    auto roses = MapObj::mapObjWithID(kRoses);
    roses->setCol(5), roses->setRow(17);
    town.look(5, 17);
    uiManager()->placeShopItem(roses.get());
    for (int bought = 1; bought <= 2; ++bought) {
        town->step(1);
        // The second tap works only if the copy stands where it may be placed. The gold goes from
        // 1000 to 950 and then to 900.
        EXPECT_TRUE(town->tap("edit_circleBtnOk_D"));
        EXPECT_EQ(dataManager()->getUserGold(), 1000 - bought * kPrice);
    }
}

TEST_F(FieldRules, AllObjectsOfOneTypeAreStoredWithOneRequest)
{
    town.add(kBench, 3, 17).add(kKite, 6, 17).add(kSand, 9, 17).add(kCorn, 3, 20, osWater).restart();
    int eco = dataManager()->getEcoPoint();
    uiManager()->setMoveMode();
    // Stores one type only: the 17 roads go, each taking one eco point with it, and the bench
    // stays.
    userState()->moveFieldItemToStorage(otRoad);
    EXPECT_NE(sent("fieldEdit").find(R"("atoncestored":"Y")"), std::string::npos);
    EXPECT_EQ(inStorage(kRoad), 17);
    EXPECT_EQ(dataManager()->getEcoPoint(), eco - 17);
    EXPECT_NE(town.object(kBench), nullptr);

    userState()->moveAllFieldItemToStorage();
    userState()->moveAllProductionItemToStorage();
    town->step(1);
    // The first round checks the game's own data. The restart between the rounds loads the town
    // again, so the second round checks that the server has kept the same result.
    for (int round = 0; round < 2; ++round, town.restart()) {
        for (int id : {kBench, kKite, kSand, kMill}) EXPECT_EQ(inStorage(id), 1) << id;
        EXPECT_EQ(inStorage(kAppleTree), 2);
        EXPECT_EQ(inStorage(kEmptyFieldId), 0);
        EXPECT_EQ(town.field().allObjects().size(), 2u);  // the house and the corn
        EXPECT_TRUE(dataManager()->isEmptyMapWithRect({20, 8, 17, 1}, true));
        uiManager()->releaseEditMode();
    }
}

TEST_F(FieldRules, AnAlertTellsThatTheStorageIsFullOrNothingCanBeStored)
{
    town.put("storage", kRoad, 5000).add(kBench, 3, 17).restart();
    userState()->moveAllFieldItemToStorage();
    town->step(0.5f);
    EXPECT_TRUE(town->shows(localeText(Text::kStorageFullForThis)));
    EXPECT_NE(town.object(kBench), nullptr);
    // Closes the first alert, so that the one found below can only come from the second call.
    town->back();
    // No tile of this type was laid in this town, so there is nothing to store.
    userState()->moveFieldtileToStorage(otTile);
    town->step(0.5f);
    EXPECT_NE(town->tree().find("THAlertView"), std::string::npos);
    EXPECT_EQ(sent("fieldEdit"), "");
}

TEST_F(FieldRules, FactoriesAreUpgradedUpToTheLastStepIfThePlayerHasTheGold)
{
    town.set("gold", 5'000'000)
        .add(kThemePark, 10, 20, osCompleteBuilding)
        .add(kBakery, 14, 20, osCompleteBuilding)
        .restart();
    struct {
        int id, step, missing;
        bool sent;
    } cases[] = {
        {kBakery, 0, 1, false}, {kBakery, 0, 0, true}, {kBakery, 3, 0, false}, {kThemePark, 9, 0, false}};
    for (auto [id, step, missing, expected] : cases) {
        MapObj* factory = town.object(id)->getMapObj();
        factory->setUserUpgradeStep(step);
        // The purse is set to the exact price less the missing gold. One coin short must send
        // nothing, and the exact price must leave 0. At steps 3 and 9 the gold would be enough,
        // but the factory has reached its last step.
        int purse = factory->getGoldUpgrade() - missing;
        dataManager()->setUserGold(std::to_string(purse));
        userState()->upgradeFactory(factory, true);
        EXPECT_EQ(dataManager()->getUserGold(), expected ? 0 : purse);
        EXPECT_EQ(!sent("upgradeFactory").empty(), expected) << id << " at " << step;
    }
}

TEST_F(FieldRules, NoMoreIsSoldThanTheInventoryHolds)
{
    town.put("inven", kCornGoods, 3).restart();
    int gold = dataManager()->getUserGold(), price = MapObj::mapObjWithID(kCornGoods)->getSell_gamecash();
    // Each pair is the count to sell and what is left afterwards. Asking for 4 of 3 sells nothing
    // at all rather than the 3 that are there; then 2 and 1 empty the stack, whose record must
    // disappear as well.
    for (auto [count, left] : {std::pair{4, 3}, {2, 1}, {1, 0}}) {
        userState()->sellInvenItem(MapObj::mapObjWithMapObj(dataManager()->getInvenData(kCornGoods)).get(),
                                   count);
        town->step(0.5f);
        EXPECT_EQ(inInventory(kCornGoods), left);
        EXPECT_EQ(town.account().count("inven", kCornGoods), left);
        EXPECT_EQ(dataManager()->getUserGold(), gold + (3 - left) * price);
    }
    EXPECT_EQ(dataManager()->getInvenData(kCornGoods), nullptr);
}

TEST_F(FieldRules, ATaskIsBoughtOnceAndOnlyWithEnoughCash)
{
    auto task = make<THArticle>(1);
    task->setReqCount(3);
    // One more than the player owns, so the purchase must fail and show the message about more
    // cash.
    task->setPassCash(dataManager()->getUserCash() + 1);
    EXPECT_FALSE(userState()->cashPass(task));
    town->step(1);
    EXPECT_TRUE(town->shows(localeText(Text::kGetMoreCash)));

    int cash = dataManager()->getUserCash();
    task->setPassCash(2);
    EXPECT_TRUE(userState()->cashPass(task));
    // The task is already full here, so a second purchase is turned down and the cash falls by 2,
    // not by 4.
    EXPECT_FALSE(userState()->cashPass(task));
    EXPECT_TRUE(task->isFull());
    EXPECT_EQ(dataManager()->getUserCash(), cash - 2);
}

TEST_F(FieldRules, QueuedActsAreSentBeforeTheTownChanges)
{
    town.set("lv", 12).set("cash", 100).restart();
    userState()->openMultiTown(kFirstExtraTownId, true);
    town->step(0.5f);
    userState()->waterToTree(town.object(kAppleTree), false);
    // The tree was watered in town 1 and that act is still waiting. It has to go out before the
    // current town changes, or it would be booked under the id of the new one.
    gameManager()->getMyMultiTown(0, kFirstExtraTownId);
    EXPECT_NE(sent("fieldActs").find(R"("gameid":"1")"), std::string::npos);
}

TEST_F(FieldRules, TwoObjectIdsCreatedInOneMillisecondDiffer)
{
    int64_t first = gameManager()->getObjectUniqueId();
    // The time alone would give both calls the same id within a millisecond, so the second one has
    // to count on from the first.
    EXPECT_EQ(gameManager()->getObjectUniqueId(), first + 1);
}

TEST_F(FieldRules, BeginnersCropsEarnNoExperienceAboveLevel14)
{
    for (auto [level, earned] : {std::pair{14, 2}, {15, 0}}) {
        // The row is 17 for level 14 and 19 for level 15, so the two crops stand on different
        // tiles.
        town.set("lv", level).add(kCorn, 3, 2 * level - 11, osComplete, -10).restart();
        int64_t before = town.account().has("E");
        town.tap(town.object(kCorn));
        EXPECT_EQ(town.object(kCorn), nullptr);
        // The experience is compared on the server and in the game, as the two are counted
        // separately.
        EXPECT_EQ(town.account().has("E") - before, earned);
        EXPECT_EQ(dataManager()->getUserExp() - before, earned);
    }
}
