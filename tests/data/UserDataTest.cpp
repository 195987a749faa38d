/*
 * Logs a test player in with hand-written JSON and checks what the data objects make of it. Each
 * test builds its own Player, writes object definitions first where the records refer to them, and
 * then calls login, which fills both dataManager() and player.user(). Later server replies are
 * parsed with JsonUtil and handed to a setter of UserData, in some tests followed by
 * updateTownData. Several inputs mix good entries with broken ones, so the expected counts show
 * which are dropped.
 */
#include <gtest/gtest.h>

#include "data/records/TownData.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/records/social/ReviveData.h"
#include "game/flow/GameManager.h"
#include "kit/Player.h"
#include "ui/screens/UIManager.h"

namespace {

using testkit::Player;

const char kMap[] = R"("mapSize": 20, "tile": 3, "bg": 4, "tileInfo": [])";

TEST(PlayerRecord, TheListsOfALoginAreRead)
{
    Player player;
    // No object has the id 99 or 100 (100 is just a type here), so the entries below that name
    // them must be dropped.
    player.writeObjects({"id=22 type=22 width=2 height=2", "id=120 type=100", "id=121 type=4", "id=5 type=5",
                         "id=2008 type=2008 seedType=3"});
    player.login(R"("inven": ["120|0|0", "120|0|5", "120|2", "99|0|5", 7],
        "storage": ["121|2|5", "100|0|1", "99|0|5"],
        "vault": ["1|5|5|true|14|0|0|0|0|0|false|0"],
        "objextend": ["8|22|22|3|700"],
        "landmark": ["8|22|22|true|14|0|0|0|0|0|false|0"],
        "couponbook": ["9007199254740993|2008|1|GR|100.5|200", "2|2008|1|A|0|0", "3|2008|0|A|0|0", "4|99|1|A|0|0",
            "5|2008|1|A|0"])");
    auto* data = dataManager();
    // The zero amount, the entry with two fields, the unknown object and the bare number 7 leave
    // nothing behind, so one entry with amount 5 remains.
    EXPECT_EQ(data->getInvenArray()->count(), 1);
    EXPECT_EQ(data->existItemInInven("120"), 5);
    ASSERT_TRUE(data->getStorageData(121, 2));
    EXPECT_EQ(data->getStorageData(121, 2)->getAmount(), 5);
    EXPECT_EQ(data->getStorageArray()->count(), 2);  // one stack and the landmark
    // The 3 comes from the objextend entry, which shares the uid 8 with the landmark; the
    // landmark's own record doesn't contain it.
    ASSERT_TRUE(data->getStorageData(22, 3));
    EXPECT_EQ(data->getStorageData(22, 3)->getUid(), 8);
    EXPECT_EQ(data->getVaultArray()->count(), 1);

    const Array* coupons = data->getCouponDataList();
    // Coupons 3 (third field 0), 4 (unknown object) and 5 (five fields instead of six) are
    // dropped.
    ASSERT_EQ(coupons->count(), 2);
    // This uid is 2^53 + 1, which a double can't hold, so reading it through one would change it.
    EXPECT_EQ(coupons->at<MapObj>(0)->getUid(), 9007199254740993);
    EXPECT_EQ(coupons->at<MapObj>(0)->getStartTime(), 100);
    // The fourth field decides: GR gives 0, whereas A gives 3, the seedType of object 2008.
    EXPECT_EQ(coupons->at<MapObj>(0)->getSeed_type(), 0);
    EXPECT_EQ(coupons->at<MapObj>(1)->getSeed_type(), 3);
}

TEST(PlayerRecord, EachMapOfALoginBecomesATown)
{
    Player player;
    player.writeObjects({"id=6 type=6 width=1 height=1 eco=7"});
    std::string object = R"("mapInfo": ["1|6|6|true|14|0|0|0|1|1|false|0"])";
    player.login(std::string(R"("town": [{"id": "a", "flag": 0, "objId": 92000, )") + kMap + ", " + object +
                 R"(}, {"id": "b", "flag": 1, "objId": 0, )" + kMap + ", " + object +
                 R"(}, {"id": "c"}, {"id": "d", "flag": 0}])");
    auto* data = dataManager();
    EXPECT_EQ(player.user().getMyTownCount(), 3);
    EXPECT_EQ(data->getTownID(), "b");
    EXPECT_EQ(player.user().getDefaultTownID(), "b");
    EXPECT_TRUE(player.user().isDefaultTown());
    // Towns a and b each hold one object 6 with eco=7, hence 14.
    EXPECT_EQ(player.user().getEcoPoint(), 14);
    EXPECT_EQ(player.user().getInstallObjectCount(6), 2);
    EXPECT_EQ(player.user().findTownObjIDWithMapObj(6), 0);  // the town on screen comes first
    // This search goes by the order of the login instead, so it finds a although b is on screen.
    EXPECT_EQ(player.user().findTownUIDWithMapObj(6), "a");
    // No match gives -1, since 0 is the objId of a real town, b.
    EXPECT_EQ(player.user().findTownObjIDWithMapObj(7), -1);
    EXPECT_TRUE(player.user().hasTownBG(4));
    // This town hasn't been built.
    EXPECT_FALSE(player.user().isEmptyLoc("d", MapObj::mapObjWithID(6).get()));

    EXPECT_TRUE(player.user().setNextTown(92000));
    EXPECT_EQ(data->getTownID(), "a");
    // The call fails when the town asked for is already current, and for an objId that no town
    // has.
    EXPECT_FALSE(player.user().setNextTown(92000));
    EXPECT_FALSE(player.user().setNextTown(5));
}

TEST(PlayerRecord, ASingleTownsMapIsReadFromTheTopLevel)
{
    Player player;
    player.login(std::string(R"("town": [{"id": "a", "flag": 0}], "mapInfo": [], )") + kMap);
    EXPECT_EQ(player.user().getDefaultTownID(), "a");
    EXPECT_EQ(player.user().getTownTileName("a"), "3_20.tmx");
    EXPECT_EQ(player.user().getTownSize("a"), 20);
}

TEST(PlayerRecord, AnUnknownTownIsEmptyAndIgnoresChanges)
{
    Player player;
    player.login();
    UserData& user = player.user();
    auto object = make<MapObj>();
    user.addTHObject("x", object);
    EXPECT_FALSE(user.getMapInfo("x"));
    EXPECT_EQ(user.getTownTileName("x"), "");
    EXPECT_EQ(user.getCropFieldCount("x"), 10);  // the limit for the player's level
    EXPECT_EQ(user.getWalkList("x")->count(), 0);
    EXPECT_EQ(user.getTileType("x", object), std::pair(0, 0));
    int remaining = user.getEcoPoint() - user.getUsedEcoPoint();
    EXPECT_EQ(user.updateEcoPoint("x", object, true), remaining);
    EXPECT_EQ(user.getEcoDifference(), 0);
}

TEST(PlayerRecord, ABoughtTownIsAdded)
{
    Player player;
    player.login();
    UserData& user = player.user();
    auto incomplete = JsonUtil::parse(R"({"newTown": {"id": "n", "objId": 92000}})");
    // Without the map fields the call reports failure, and the same id can still be added
    // afterwards.
    EXPECT_FALSE(user.setNewTownData(incomplete));
    auto reply = JsonUtil::parse(
        R"({"newTown": {"id": "n", "objId": 92000, "mapSize": 20, "tile": 1, "bg": 1, "mapInfo": []}})");
    EXPECT_TRUE(user.setNewTownData(reply));
    EXPECT_TRUE(user.hasMultiTown(92000));
    EXPECT_EQ(user.getMultiTownID(), "n");
}

TEST(PlayerRecord, ARecentDataReplyUpdatesThePlayerAndKeepsTheTowns)
{
    Player player;
    player.login(std::string(R"("town": [{"id": "a", "flag": 1}], "mapInfo": [], )") + kMap);
    auto recent = JsonUtil::parse(R"({"lv": 7, "gold": 55, "market": 2})");
    player.user().setRecentTownData(recent);
    // updateTownData must lead back from this id to the default town a, whose flag is 1.
    dataManager()->setTownID("elsewhere");
    player.user().updateTownData();
    EXPECT_EQ(player.user().getLevel(), 7);
    EXPECT_EQ(player.user().getGold(), "55");
    EXPECT_EQ(player.user().getCash(), "20");
    EXPECT_EQ(player.user().getMarketCnt(), 2);
    EXPECT_EQ(dataManager()->getTownID(), "a");
}

TEST(PlayerRecord, AVisitReadsTheFriendsRecord)
{
    Player player;
    player.login();
    UserData visited;
    auto reply = JsonUtil::parse(
        R"({"uid": "f", "lv": 9, "exp": 5, "nick": "Ben", "word": "Hi", "gold": 77, "reviveCnt": 3,
        "grade_end": 1400000000000.0})");
    for (auto [mode, nick, word] :
         {std::tuple{MenuMode::kTown, "", ""}, {MenuMode::kFriendTown, "Ben", "Hi"}}) {
        // Without the reset, values from the first round could satisfy the second.
        visited.reset();
        // Set before the record is read, because it decides what is taken over: nick and word
        // appear in the friend's town alone, while gold stays 0 in both modes.
        uiManager()->setMenuMode(mode);
        visited.setTownData(reply, false);
        visited.updateTownData();
        EXPECT_EQ(visited.getNick(), nick);
        EXPECT_EQ(visited.getWord(), word);
        EXPECT_EQ(visited.getGold(), "0");
        EXPECT_EQ(visited.getLevel(), 9);
        EXPECT_EQ(visited.getUserGradeEnd(), 1400000000000);
    }
}

TEST(PlayerRecord, TheFriendWhoRevivedACropIsRemembered)
{
    Player player;
    player.login();
    // The second entry has no fuid and is skipped. The id of the first is given as text and must
    // keep its last digit, which a double would lose.
    auto reply = JsonUtil::parse(
        R"({"list": [{"objID": "9007199254740993", "fuid": "f", "flv": 4}, {"objID": 2, "flv": 4}]})");
    player.user().setReviveInfo(reply->array("list"));
    ASSERT_TRUE(player.user().getReviveInfo(9007199254740993));
    EXPECT_EQ(player.user().getReviveInfo(9007199254740993)->getLevel(), 4);
    EXPECT_FALSE(player.user().getReviveInfo(2));
    player.user().removeReviveInfo(9007199254740993);
    EXPECT_FALSE(player.user().hasReviveInfo());
}

TEST(PlayerRecord, HeartActionsAreCounted)
{
    Player player;
    player.login();
    auto actions = JsonUtil::parse(
        R"({"Cnt": 1, "Rewards": [{"rewardType": "H", "rewardCnt": 3}, {"rewardType": "G", "rewardCnt": 50},
        {"rewardType": "G", "rewardCnt": 9}]})");
    player.user().setActionCount(actions);
    player.user().decreaseRemainHeartActionCount();
    player.user().decreaseRemainHeartActionCount();
    // Two actions against a count of 1 give -1, so the counter doesn't stop at zero.
    EXPECT_EQ(player.user().getRemainHeartActionCount(), -1);
    EXPECT_EQ(player.user().getActionRewardGold(), 50);
    EXPECT_EQ(player.user().getActionRewardHeart(), 3);
}

// --- Farm stays

TEST(FarmStay, EachObjectHasAtMostOneFarmStay)
{
    Player player;
    player.login();
    UserData& user = player.user();
    auto stays = JsonUtil::parse(
        R"({"list": [{"objUid": "5", "fname": "Ben", "fLv": 19, "status": "Q", "time": 1400000000},
        {"objUid": "5", "fLv": 20, "status": "q"}, {"objUid": "6", "status": "Q"}]})");
    // The second entry for object 5 updates the first: level and status change, while name and
    // time, which it lacks, are kept.
    user.addFarmStays(stays->array("list"));
    auto* stay = user.findFarmStayWithObjUid(5);
    ASSERT_TRUE(stay);
    EXPECT_EQ(stay->getFName(), "Ben");
    EXPECT_EQ(stay->getFLv(), 20);
    EXPECT_EQ(stay->getStatus(), 2);
    // The reply gives seconds, the record holds milliseconds.
    EXPECT_EQ(stay->getTime(), 1400000000000);
    user.removeFarmStayWithId(5);
    EXPECT_FALSE(user.findFarmStayWithObjUid(5));
    user.removeFarmStayWithId(5);
    EXPECT_TRUE(user.findFarmStayWithObjUid(6));
}

TEST(FarmStay, TheBonusDependsOnTheFriendsLevel)
{
    Player player;
    player.login();
    dataManager()->setFarmStayBonusLoop(2);
    FarmStayInfo stay;
    stay.setFLv(19);
    // Each list holds the random numbers for one call. A first draw of 6 gives 2 although zeros
    // follow, while after a 5 the later draws decide between 7, 4 and 2.
    struct {
        std::vector<uint32_t> chance;
        int bonus;
    } cases[] = {{{5, 0, 0}, 7}, {{5, 1, 2}, 4}, {{6, 0, 0}, 2}, {{5, 5, 0}, 2}};
    for (auto& [chance, bonus] : cases) {
        player.setRandom(chance);
        EXPECT_EQ(stay.getBonusAmount(), bonus);
    }
    // The draw must lie below the percentage, so 49 passes at 50 but not at 49.
    player.setRandom({49});
    EXPECT_TRUE(stay.randomBoolWithYesPercentage(50));
    EXPECT_FALSE(stay.randomBoolWithYesPercentage(49));
    EXPECT_TRUE(stay.randomBoolWithYesPercentage(100));
}

}  // namespace
