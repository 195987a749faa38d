/*
 * Checks the lists of things a player owns (inventory, storage, landmarks and vaults) and values
 * computed from them, such as purchase limits and the bonus against withering. An Owner starts
 * with a small catalogue and a login; tests pass records made by some() to the data manager,
 * reached through ->, and read the lists back. Amounts carry over from step to step within a test,
 * so the order of the calls matters.
 */
#include <gtest/gtest.h>

#include "data/codes/ObjectTypes.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "kit/Player.h"
#include "villager/Villagers.h"

namespace {

using testkit::Player;

class Owner : public Player {
public:
    Owner()
    {
        writeObjects({"id=120 type=100 sort=2", "id=121 type=100 sort=1", "id=130 type=6 limit=3",
                      "id=140 type=4 product=120", "id=150 type=5 limit=2", "id=160 type=22",
                      "id=170 type=2008 limit=2"});
        login();
    }
    DataManager* operator->() const { return dataManager(); }
    // Makes a fresh record on each call, so changing one doesn't touch another. The id must be in
    // the catalogue, since the record is used unchecked. made_ holds a reference, which keeps the
    // returned pointer valid as long as the Owner lives.
    MapObj* some(int id, int amount = 1, int64_t uid = 0)
    {
        made_.push_back(MapObj::mapObjWithID(id));
        made_.back()->setAmount(amount);
        made_.back()->setUid(uid);
        return made_.back();
    }

private:
    std::vector<Ref<MapObj>> made_;
};

TEST(Inventory, TheInventoryHoldsOnlyProducts)
{
    Owner owner;
    owner->addItemToInven(owner.some(120), 2);
    // Object 130 isn't of the product type 100, so it is turned away, as are an amount of 0 and a
    // null record.
    owner->addItemToInven(owner.some(130), 2);
    owner->addItemToInven(owner.some(121), 0);
    owner->addItemToInven(nullptr, 1);
    EXPECT_EQ(owner->getInvenArray()->count(), 1);
    owner->addItemToInven(owner.some(120), -3);
    EXPECT_EQ(owner->existItemInInven("120"), -1);
    owner->addGoodItemToInven(owner.some(121));
    EXPECT_EQ(owner->existItemInInven("121"), owner->getGoodCrop());
    EXPECT_EQ(owner->getInvenArray()->at<MapObj>(0)->getObjID(), 121);  // by sort index

    owner->usingItemInInven(owner.some(121, owner->getGoodCrop() - 1));
    EXPECT_EQ(owner->existItemInInven("121"), 1);
    owner->usingItemInInven(owner->getInvenData(121));  // passes the inventory's own entry
    EXPECT_FALSE(owner->getInvenData(121));
    // A plain int sum would overflow at the second call.
    owner->addItemToInven(owner.some(120), 2147483647);
    owner->addItemToInven(owner.some(120), 2147483647);
    EXPECT_EQ(owner->existItemInInven("120"), 2147483647);  // limited to the largest int
    owner->removeItemFromInven(owner.some(120));
    EXPECT_TRUE(owner->getInvenArray()->empty());
}

TEST_F(Villagers, AWishSaysThatItsGoodsAreMissingAsSoonAsTheMillHasTakenTheLast)
{
    constexpr int kMill = 16;
    town.put("inven", kWheat, 2);
    restartUnvisited();
    single(kToby, {1, 21});
    EXPECT_FALSE(town->shows("Missing"));
    // The tap makes the mill take both wheat, which ends the entry. The label is checked right
    // after it, with no restart in between.
    town.tap(town.object(kMill));
    EXPECT_FALSE(dataManager()->getInvenData(kWheat));
    EXPECT_TRUE(town->shows("Missing"));
}

TEST(Storage, EqualObjectsOfTheSameStepAreStacked)
{
    Owner owner;
    auto mill = owner.some(140);
    mill->setUserUpgradeStep(2);
    // The step is part of the key, so these five and the single object of step 0 form two stacks.
    // The list keeps the very record passed in.
    owner->addItemToStorage(mill, 5);
    owner->addItemToStorage(owner.some(140), 1);
    EXPECT_EQ(owner->getStorageArray()->count(), 2);
    EXPECT_EQ(owner->getStorageData(140, 2), mill);
    // Looks for a stored object that makes the product: 140 has product=120, while nothing stored
    // makes 121, which gives -1.
    EXPECT_EQ(owner->getStuffInStorage(120), 140);
    EXPECT_EQ(owner->getStuffInStorage(121), -1);
    EXPECT_TRUE(owner->haveItemInStorage(140));
    EXPECT_FALSE(owner->haveItemInStorage(130));

    auto wanted = owner.some(140);
    wanted->setUserUpgradeStep(2);
    // The result tells whether the stack still has objects: 5 - 4 leaves 1, so true. Taking the
    // last one gives false although it succeeds, just like the third call, which finds no stack.
    EXPECT_TRUE(owner->removeItemFromStorage(wanted, 4));
    EXPECT_FALSE(owner->removeItemFromStorage(wanted, 1));
    EXPECT_FALSE(owner->getStorageData(140, 2));
    EXPECT_FALSE(owner->removeItemFromStorage(wanted, 1));
}

TEST(Storage, AStackHoldsFiveThousandObjects)
{
    Owner owner;
    owner->addItemToStorage(owner.some(130), 4000);
    // 4000 + 1000 reaches the limit exactly. Object 140 has no stack yet, and then even 9999 is
    // accepted.
    EXPECT_TRUE(owner->canStoreObject2(owner.some(130, 1000)));
    EXPECT_FALSE(owner->canStoreObject2(owner.some(130, 1001)));
    EXPECT_TRUE(owner->canStoreObject2(owner.some(140, 9999)));
    auto reward = make<THRandomBoxReward>();
    reward->setObjid(130);
    reward->setAmount(100);
    EXPECT_TRUE(owner->canStoreObject2CNT(reward, 10));
    EXPECT_FALSE(owner->canStoreObject2CNT(reward, 11));
    owner->addItemToStorage(owner.some(130), 999);
    EXPECT_TRUE(owner->canStoreObject(owner.some(130)));
    owner->addItemToStorage(owner.some(130), 1);
    EXPECT_FALSE(owner->canStoreObject(owner.some(130)));
}

TEST(Storage, ALandmarkThatCameAsAPresentIsKeptApartFromOneThatHasStood)
{
    Owner owner;
    owner->addItemToStorage(owner.some(130), 1);
    owner->addItemToStorage(owner.some(160, 1, 7), 1);
    owner->addItemToStorage(owner.some(160), 1);
    EXPECT_EQ(owner->getStorageArray()->count(), 3);
    // Both landmarks share id and step, so the uid must decide: the entry with uid 0 goes, though
    // uid 7 was added first.
    owner->removeItemFromStorage(owner.some(160), 1);
    EXPECT_EQ(owner->getStorageArray()->count(), 2);
    EXPECT_TRUE(owner->getStorageData(130, 0));
    ASSERT_TRUE(owner->getStorageData(160, 0));
    EXPECT_EQ(owner->getStorageData(160, 0)->getUid(), 7);
}

TEST(Storage, LandmarksAndVaultsAreFoundByTheirUid)
{
    Owner owner;
    auto first = owner.some(160, 1, 7), second = owner.some(160, 1, 8);
    first->setEndTime(5);
    first->setSumEcoPoint(700);
    // Landmarks go into the storage array. On the way the end time is cleared, but the eco points
    // are kept.
    owner->addItemToLandMarkList(first);
    owner->addItemToLandMarkList(second);
    EXPECT_EQ(owner->getStorageArray()->at<MapObj>(0)->getEndTime(), 0);
    EXPECT_EQ(owner->getStorageArray()->at<MapObj>(0)->getSumEcoPoint(), 700);
    owner->removeItemFromLandMarkList(second);
    ASSERT_EQ(owner->getStorageArray()->count(), 1);
    EXPECT_EQ(owner->getStorageArray()->at<MapObj>(0)->getUid(), 7);

    // A vault entry stands for one vault, whatever amount is given, and counts as completely
    // built.
    owner->addItemToVaultList(owner.some(150, 9, 1));
    owner->addItemToVaultList(owner.some(150, 9, 2));
    auto* vault = owner->getVaultArray()->at<MapObj>(0);
    EXPECT_EQ(vault->getAmount(), 1);
    EXPECT_EQ(vault->getState(), osCompleteBuilding);
    owner->removeItemFromVaultList(owner.some(150, 1, 1));
    ASSERT_EQ(owner->getVaultArray()->count(), 1);
    EXPECT_EQ(owner->getVaultArray()->at<MapObj>(0)->getUid(), 2);
}

TEST(Limits, StoredAndPlacedObjectsCountTowardTheLimit)
{
    Owner owner;
    // Logs in again, now with one object 130 standing in the town. One more in storage makes 2 of
    // the 3 allowed.
    owner.login(
        R"("town": [{"id": "a", "flag": 1, "objId": 0, "mapSize": 20, "tile": 1, "bg": 1, "tileInfo": [],
        "mapInfo": ["1|6|130|true|14|0|0|0|5|5|false|0"]}])");
    owner->addItemToStorage(owner.some(130), 1);
    EXPECT_EQ(owner->countLimitItem(owner.some(130)), 2);
    EXPECT_TRUE(owner->canHaveMoreLimitItem(owner.some(130)));
    owner->addItemToStorage(owner.some(130), 1);
    EXPECT_FALSE(owner->canHaveMoreLimitItem(owner.some(130)));
    EXPECT_TRUE(owner->canHaveMoreLimitItem(owner.some(140)));  // object 140 has no limit

    owner->addItemToVaultList(owner.some(150, 5));
    EXPECT_EQ(owner->countLimitItem(owner.some(150)), 1);
    EXPECT_EQ(owner->countLimitItem(owner.some(170)), 0);
    // For object 170 the count comes from the coupon list: qty 2 meets limit=2.
    owner->setCouponLimitList(JsonUtil::parse(R"({"a": [{"objSeq": 170, "qty": 2}]})")->array("a"));
    EXPECT_EQ(owner->countLimitItem(owner.some(170)), 2);
    EXPECT_FALSE(owner->canHaveMoreLimitItem(owner.some(170)));
}

TEST(Limits, TheLimitOfCropFieldsGrowsWithTheLevel)
{
    Owner owner;
    owner.writeTable("7velk.thd", R"({"MaxLevel": 8, "4": 4, "5": 5, "6": 5, "7": 6, "8": 6})");
    // Levels 5 and 6 both allow 5 fields, so the next level that brings a new one is 7.
    EXPECT_EQ(owner->getShopEmptyFieldInfo(), 5);
    EXPECT_EQ(owner->getNextEmptyFieldInfo(), 7);
    owner->setUserLevel("8");
    EXPECT_EQ(owner->getNextEmptyFieldInfo(), 61);  // no further field: the highest level plus 1
    owner->setUserLevel("-2147483648");
    EXPECT_EQ(owner->getNextEmptyFieldInfo(), 4);

    // A damaged table with a huge highest level must not freeze the game.
    owner.writeTable("6velk.thd", R"({"MaxLevel": 2000000000})");
    owner.writeTable("7velk.thd", R"({"MaxLevel": 2000000000})");
    owner->initAESGameData();
    EXPECT_EQ(owner->getNextEmptyFieldInfo(), 2000000001);
}

TEST(EcoPoints, UnusedEcoPointsDelayWithering)
{
    Owner owner;
    const std::pair<int, float> kRatios[] = {
        {499, 0.f}, {500, 0.05f}, {4999, 0.4999f}, {5000, 0.5f}, {9000, 0.5f}};
    for (auto [points, ratio] : kRatios) {
        // The object is the only one in the town, so its eco points are the total. Below 500 there
        // is no bonus; from there it is points / 10000, as 4999 gives 0.4999, and it stops at 0.5.
        owner.writeObjects({formatText("id=1 type=6 width=1 height=1 eco=%d", points)});
        owner.login(
            R"("town": [{"id": "a", "flag": 1, "objId": 0, "mapSize": 20, "tile": 1, "bg": 1, "tileInfo": [],
            "mapInfo": ["1|6|1|true|14|0|0|0|5|5|false|0"]}])");
        EXPECT_FLOAT_EQ(owner->getWitherDurationBonusRatio(), ratio) << points;
    }
}

}  // namespace
