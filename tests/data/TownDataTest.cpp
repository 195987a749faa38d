/*
 * Builds towns from object texts and checks what the town keeps, counts and repairs. setTownData()
 * reads the texts, skips unreadable ones, and in the player's own town moves, stores or removes
 * whatever doesn't fit, noting each repair for the server. A location is the cell with the highest
 * column and row an object covers: a width of 2 at column 5 takes columns 4 and 5. Later tests
 * change a finished town or derive notifications from it.
 */
#include <gtest/gtest.h>

#include "data/records/PushObj.h"
#include "data/records/TownData.h"
#include "engine/io/Files.h"
#include "kit/Player.h"

namespace {

using testkit::Player;

// In the text, the state and the expiry stand before the column and row, unlike in the parameters.
std::string text(int64_t uid, int type, int id, int col, int row, int state = osCompleteBuilding,
                 int64_t expire = 0)
{
    return formatText("%lld|%d|%d|true|%d|0|0|%lld|%d|%d|false|0", uid, type, id, state, expire, col, row);
}

Ref<Array> list(const std::vector<std::string>& texts)
{
    auto all = make<Array>();
    for (auto& text : texts) all->add(text);
    return all;
}

struct Town : Player {
    Town() : town(make<TownData>("t1", true))
    {
        writeObjects({"id=0 type=0 width=2 height=2 reqEco=1",
                      "id=1 type=1 width=2 height=2 reqEco=2 product=500 productAmount=3",
                      "id=2 type=2 width=2 height=2 reqEco=3 product=500 productAmount=4",
                      "id=4 type=4 width=2 height=2 reqEco=5 product=500 productAmount=6",
                      "id=5 type=5 width=2 height=2 productType=1", "id=6 type=6 width=1 height=1 eco=10",
                      "id=7 type=7 width=1 height=1", "id=10 type=10 art=8 width=2 height=2",
                      "id=22 type=22 width=3 height=3", "id=23 type=23 width=3 height=3", "id=500 type=100"});
        // Three rows share the id of the house: its levels 0 to 2, each wider and with more eco
        // points than the one before.
        writeObjects({"id=100 type=11 width=2 height=2 eco=1", "id=100 type=11 width=3 height=3 eco=2",
                      "id=100 type=11 width=4 height=4 eco=3"},
                     "3velk.thd");
        login();
    }
    void build(const std::vector<std::string>& objects, const std::vector<std::string>& tiles = {},
               int size = 20)
    {
        auto mapInfo = list(objects), tileInfo = list(tiles);
        town->setTownData(0, size, 1, 2, mapInfo, tileInfo);
    }
    std::string repairs() const  // "type uid, …"
    {
        std::string all;
        const Array* records = town->getRecoveryData();
        // There may be no records at all, which gives an empty text.
        for (int i = 0; records && i < records->count(); ++i) {
            auto* record = records->at<Dictionary>(i);
            all += (i ? ", " : "") + record->text("type") + " " + record->text("objSeq");
        }
        return all;
    }
    std::string uids() const
    {
        std::string all;
        for (auto& object : *town->getMapInfo()) all += std::to_string(as<MapObj>(object)->getUid()) + " ";
        return all;
    }
    Ref<TownData> town;
};

TEST(TownBuilding, PlacedObjectsAreCounted)
{
    Town own;
    // The objects touch without overlapping, from column 19 down in steps of 2. The last two texts
    // can't be read and are skipped.
    own.build({text(9, otObject, 6, 0, 0), text(3, otCrop, 1, 19, 19, osGrowing),
               text(2, otEmptyField, 0, 17, 19), text(8, otFactory, 4, 15, 19), text(7, otTree, 2, 13, 19),
               text(6, otVault, 5, 11, 19), "", "nonsense"});
    // Order: factories, trees and vaults, fields, others; within a group by uid.
    EXPECT_EQ(own.uids(), "8 6 7 2 3 9 ");
    EXPECT_EQ(own.town->getEcoPoint(), 10);
    // The field, crop, tree and factory need points; the vault's row asks for none.
    EXPECT_EQ(own.town->getUsedEcoPoint(), 1 + 2 + 3 + 5);
    // The vault counts as a factory here.
    EXPECT_EQ(own.town->getFactoryCount(), 2);
    EXPECT_EQ(own.town->getCropFieldCount(), 2);
    EXPECT_EQ(own.town->getEmptyCropFieldCount(), 1);
    EXPECT_EQ(own.repairs(), "");
    EXPECT_EQ(own.town->getTownTileName(), "1_20.tmx");

    auto tree = own.town->findMapObjWithId(2);
    // Returns the change, so taking out the tree gives -3 and leaves 11 - 3 = 8.
    EXPECT_EQ(own.town->updateEcoPoint(tree, false), -3);
    EXPECT_EQ(own.town->getUsedEcoPoint(), 8);
}

TEST(TownBuilding, FieldsBeyondTheLimitAreRemoved)
{
    Town own;
    std::vector<std::string> fields;
    // Uids fall from 100 to 89 while the fields fill two rows of six, two cells apart.
    for (int i = 0; i < 12; ++i)
        fields.push_back(text(100 - i, otEmptyField, 0, 1 + 2 * (i % 6), 1 + 2 * (i / 6)));
    own.build(fields);
    // With a limit of 10, the last two in the order of the reply go, though their uids are the
    // lowest.
    EXPECT_EQ(own.repairs(), "remove 90, remove 89");
    EXPECT_EQ(own.town->getCropFieldCount(), 10);
    EXPECT_EQ(own.town->getMapInfo()->count(), 10);
}

TEST(TownBuilding, OverlappingObjectsAreMovedToTheStorage)
{
    Town own;
    auto* data = dataManager();
    // All of these cover cell 5,5. Factories and vaults are placed first, then trees, fields and
    // other objects, so factory 1 keeps its place.
    own.build({text(1, otFactory, 4, 5, 5), text(2, otFactory, 4, 6, 5, osSeed), text(3, otVault, 5, 5, 5),
               text(4, otCrop, 1, 5, 5, osComplete), text(5, otTree, 2, 5, 5, osSprout),
               text(6, otObject, 6, 5, 5)});
    EXPECT_EQ(own.uids(), "1 ");
    // The crop is removed, as the one object here that can't be stored.
    EXPECT_EQ(own.repairs(), "storage 2, storage 3, storage 5, remove 4, storage 6");
    EXPECT_EQ(own.town->getFactoryCount(), 1);
    EXPECT_EQ(own.town->getUsedEcoPoint(), 5);
    ASSERT_EQ(own.town->getRecoveryProduct()->count(), 2);
    // Finished products aren't lost: the started factory gives 6 and the ripe crop 3, which makes
    // 9 in the inventory. The tree is just a sprout and gives nothing.
    EXPECT_EQ(own.town->getRecoveryProduct()->textAt(0), "500|6");
    EXPECT_EQ(own.town->getRecoveryProduct()->textAt(1), "500|3");
    EXPECT_EQ(data->existItemInInven("500"), 9);
    ASSERT_TRUE(data->getStorageData(4, 0));
    EXPECT_EQ(data->getStorageData(4, 0)->getAmount(), 1);
    // A vault goes into a list of its own, not among the stored objects.
    EXPECT_EQ(data->getVaultArray()->count(), 1);

    own.town->releaseRecovery();
    EXPECT_EQ(own.repairs(), "");
}

TEST(TownBuilding, AHouseOrCookRoomOutsideTheTownIsMovedInside)
{
    Town own;
    dataManager()->setHouseLevel("2");
    // At level 2 the house is 4 wide, so column 3 and row 19 are the nearest that fit a town of
    // 20. It then covers columns 0 to 3 and rows 16 to 19, which cook room 3 would overlap, so
    // that one moves to the corner at 2,2.
    own.build(
        {text(1, otMyHouse, 100, 1, 30), text(2, otCookRoom, 23, 4, 19), text(3, otCookRoom, 23, 4, 18)});
    EXPECT_EQ(own.repairs(), "move 1, move 3");
    // Of two cook rooms the later one stays, and no repair is noted for the other.
    EXPECT_EQ(own.uids(), "1 3 ");
    auto* house = own.town->findMapObjWithId(100);
    EXPECT_EQ(house->getObjWidth(), 4);
    EXPECT_EQ(house->getUserUpgradeStep(), 2);
    EXPECT_EQ(house->getLocInfo(), (Point{3, 19}));
    EXPECT_EQ(own.town->findMapObjWithId(23)->getLocInfo(), (Point{2, 2}));
    // The record holds the object's text as it is after the move.
    EXPECT_EQ(own.town->getRecoveryData()->at<Dictionary>(0)->text("objData"), house->getObjectString());
    EXPECT_TRUE(own.town->hasCookRoom());
    EXPECT_EQ(own.town->getEcoPoint(), 3);

    dataManager()->setHouseLevel("9");  // the tables have no such house, so the house doesn't change
    own.build({text(1, otMyHouse, 100, 5, 5)});
    // These are still the moves of the first build: a build that repairs nothing leaves the
    // earlier records in place.
    EXPECT_EQ(own.repairs(), "move 1, move 3");
    EXPECT_EQ(own.town->getMapInfo()->count(), 1);
}

TEST(TownBuilding, ADamagedReplyOrTableRemovesNoObjects)
{
    Town own;
    std::vector<std::string> objects = {text(1, otCookRoom, 23, 4, 9), text(2, otEmptyField, 0, 5, 5)};
    // A size that makes no sense must not make every object look out of place. The last one is the
    // largest 32-bit integer, to which not even a width can be added.
    for (int size : {0, -1, 2147483647}) {
        own.build(objects, {}, size);
        EXPECT_EQ(own.uids(), "1 2 ") << size;
        EXPECT_EQ(own.repairs(), "") << size;
        EXPECT_EQ(own.town->getCropFieldCount(), 1);
    }
    Files::shared().remove(own.folder() + "assets/7velk.thd");  // the table with the limit of fields
    own.build(objects);
    EXPECT_EQ(own.uids(), "1 2 ");
    // Without the table the limit is unknown, and no field may be removed on its account.
    EXPECT_EQ(own.repairs(), "");
}

TEST(TownBuilding, AFriendsTownIsNotRepaired)
{
    Town visit;
    auto friends = JsonUtil::parse(R"({"uid": "friend", "lv": 3, "exp": 1})");
    dataManager()->updateFriendTown(friends);
    // The factories overlap and the house reaches beyond the edge, yet all three stay as they are.
    visit.build({text(1, otFactory, 4, 5, 5), text(2, otFactory, 4, 6, 5), text(3, otMyHouse, 100, 0, 0)});
    EXPECT_EQ(visit.uids(), "3 1 2 ");
    EXPECT_EQ(visit.repairs(), "");
    // Nothing from the friend's town may end up in the player's own storage.
    EXPECT_EQ(dataManager()->getStorageArray()->count(), 0);
}

TEST(TownBuilding, WitheredCropsAreNoticed)
{
    Town own;
    int64_t now = dataManager()->getServerTimeByMSec();
    // An expiry of 0 means the crop doesn't wither; otherwise the time must have passed, here by
    // one millisecond.
    for (auto [expire, withered] : {std::pair<int64_t, bool>{0, false}, {now - 1, true}, {now + 1, false}}) {
        own.build({text(1, otCrop, 1, 5, 5, osComplete, expire)});
        EXPECT_EQ(own.town->hasWitherCrop(), withered) << expire - now;
    }
}

TEST(TownBuilding, FloorTilesThatOverlapOthersAreDropped)
{
    Town own;
    // Tile 2 lies exactly on tile 1, so it is dropped, and no repair is needed for it.
    own.build({}, {text(1, otTile, 10, 3, 3), text(2, otTile, 10, 3, 3), text(3, otTile, 10, 5, 3),
                   text(4, otTile, 10, 6, 6)});
    EXPECT_EQ(own.town->getTileInfo()->count(), 2);
    EXPECT_EQ(own.town->getTileType(own.town->getTileInfo()->at<MapObj>(0)), std::pair(2, 2));
}

TEST(Town, ATownHoldsEachObjectOnlyOnce)
{
    Town own;
    own.build({text(1, otObject, 6, 1, 1), text(2, otObject, 6, 2, 2)});
    Ref<MapObj> first = own.town->getMapInfo()->at<MapObj>(0);
    // The object is in the town already, so adding it again changes nothing.
    own.town->addTHObject(first);
    EXPECT_EQ(own.uids(), "1 2 ");
    auto changed = MapObj::mapObjWithMapObj(first);
    // The copy has the same uid, so it takes the place of the first object and goes to the end.
    own.town->updateTHObject(changed);
    EXPECT_EQ(own.uids(), "2 1 ");
    EXPECT_EQ(own.town->getMapInfo()->last(), changed);
    changed->setUid(3);
    // Uid 1 left the town when the copy became 3, so there is nothing to update, and the object
    // isn't added.
    own.town->updateTHObject(first);
    EXPECT_EQ(own.uids(), "2 3 ");
    own.town->removeTHObject(changed);
    EXPECT_EQ(own.town->getInstallObjectCount(6), 1);
}

TEST(Town, GrowingAndWorkingObjectsGetNotifications)
{
    Town own;
    // The idle factory 5 and the plain object 7 get no notification. The rest follow the order of
    // the town: factories, then tree and vault by uid, then the crop.
    own.build({text(1, otCrop, 1, 1, 1, osGrowing), text(2, otTree, 2, 3, 1, osGrowing),
               text(3, otFactory, 4, 5, 1, osSeed), text(4, otFactory, 4, 7, 1, osBuilding),
               text(5, otFactory, 4, 9, 1), text(6, otVault, 5, 11, 1, osSeed), text(7, otObject, 6, 13, 1)});
    std::string all;
    auto entries = own.town->getPushObjList();
    for (auto& entry : *entries) {
        auto* push = as<PushObj>(entry);
        all += formatText("%d:%d:%d ", push->id, push->action, push->product);
    }
    EXPECT_EQ(all, "500:3:6 4:5:6 500:2:6 0:3:1 1:2:6 ");
}

}  // namespace
