/*
 * Tests the store behind dataManager(): what it accepts at login, the limits of its amounts, and
 * which values belong to the player and which to the town on screen. Each test first makes a World
 * or a logged-in Player and then works on the shared store. A visit swaps the town's values in,
 * and loadMyTown() brings the player's own back. The rest covers server time, support addresses,
 * notices, logging out and defaults.
 */
#include "data/store/DataManager.h"

#include <gtest/gtest.h>

#include "data/store/KDSettings.h"
#include "data/store/ServerConfig.h"
#include "engine/core/Clock.h"
#include "kit/Player.h"

namespace {

using testkit::Player;

// A complete login. The first test removes one key at a time from it; "host" names an entry in the
// host table, not an address.
const char kLogin[] = R"({"host": "one", "uid": "me", "lv": 5, "exp": 100, "homeLv": 3, "homeTc": 100,
    "gold": 1000, "cash": 20, "heart": 30, "coupon": 0, "market": 0, "nick": "Mia", "pic": "", "town": []})";
const char kFriend[] = R"({"uid": "ann", "lv": 30, "exp": 70000, "town": []})";

TEST(DataStore, AnIncompleteLoginIsRefused)
{
    Player player;
    auto* data = dataManager();
    EXPECT_EQ(data->getUserID(), "");
    EXPECT_FALSE(data->isMyTown());
    // The town count is 1 even before a login.
    EXPECT_EQ(data->getMyTownCount(), 1);

    auto login = JsonUtil::parse(kLogin);
    EXPECT_FALSE(data->setUserInfo(login));  // the hosts aren't set yet
    // A host that is listed with an empty address is refused like one that isn't listed.
    data->setKDHost(JsonUtil::parse(R"({"one": ""})").get());
    EXPECT_FALSE(data->setUserInfo(login)) << "no request could be sent";
    // The table also holds an object, "notice", which is read through getNoticeHost() and not as
    // an address.
    data->setKDHost(JsonUtil::parse(R"({"one": "http://one", "notice": {"url": "http://n"}})").get());
    for (const char* key : {"host", "uid", "lv", "homeLv"}) {
        // Each round cuts a fresh copy, so exactly one key is missing at a time.
        auto cut = login->copy();
        cut->remove(key);
        EXPECT_FALSE(data->setUserInfo(cut)) << key;
        EXPECT_TRUE(data->isMyTown());
    }
    EXPECT_TRUE(data->setUserInfo(login));
    EXPECT_EQ(data->getUserID(), "me");
    EXPECT_EQ(data->getUserHost(), "http://one");
    EXPECT_EQ(data->getHouseLevel(), 3);
    EXPECT_EQ(data->getMyhouseSkinTheme(), "100");
    EXPECT_EQ(data->getNoticeHost()->text("url"), "http://n");
}

TEST(DataStore, CurrenciesStayWithinTheirLimits)
{
    Player player;
    player.login();
    auto* data = dataManager();
    data->setUserGold("999999990");
    // 999999990 + 100 would be 1000000090 and is held at 999999999. The withdrawal after it would
    // go far below zero and stops at 0.
    data->plusUserGold(100);
    EXPECT_EQ(data->getUserGold(), 999999999);
    data->plusUserGold(-2000000000);
    EXPECT_EQ(data->getUserGold(), 0);
    data->setUserCash("2147483000");
    // The sum, 2147485000, is beyond a 32-bit int. Without the cap at 2147483647 it would wrap to
    // a negative amount.
    data->plusUserCash(2000);
    EXPECT_EQ(data->getUserCash(), 2147483647);
    data->plusUserCash(-2147483647);
    data->plusUserCash(-1);
    EXPECT_EQ(data->getUserCash(), 0);
    data->plusUserHeart(10000);
    EXPECT_EQ(data->getUserHeart(), 5000);
    // The limit drops below the 5000 hearts held. The next change cuts them to 70, though it adds
    // one.
    data->setMaxHeartCount(70);
    data->plusUserHeart(1);
    EXPECT_EQ(data->getUserHeart(), 70);
    data->plusUserHeart(-71);
    EXPECT_EQ(data->getUserHeart(), 0);
    // A negative limit leaves room for no hearts at all, and the amount stays at 0 instead of
    // following it down.
    data->setMaxHeartCount(-1);
    data->plusUserHeart(1);
    EXPECT_EQ(data->getUserHeart(), 0);
    data->setUserGold("3000000000");
    EXPECT_EQ(data->getUserGold(), 2147483647);  // a negative amount would be enough for any price
    // Experience has no lower limit, unlike the currencies: 100 - 101 gives -1.
    data->plusUserExp(-101);
    EXPECT_EQ(data->getUserExp(), -1);
    EXPECT_EQ(data->getUserMarket(), 4);
    data->setUserPic("x");
    EXPECT_EQ(data->getUserPic(), "");
}

TEST(DataStore, TheOwnTownReturnsAfterAVisit)
{
    Player player;
    player.login(R"("town": [{"id": "a", "flag": 1}])");
    auto* data = dataManager();
    EXPECT_EQ(data->getMyTownCountForGift(), 1);

    auto visited = JsonUtil::parse(kFriend);
    // The visited town is handed over first; updateTownData() then has to run before the getters
    // are read.
    data->updateFriendTown(visited);
    data->updateTownData();
    EXPECT_FALSE(data->isMyTown());
    EXPECT_EQ(data->getFUID(), "ann");
    // During a visit getFUID() names the town's owner while getUserID() still names the player. In
    // the same way getUserLevel() belongs to the town and getMyLevel() to the player.
    EXPECT_EQ(data->getUserID(), "me");
    EXPECT_EQ(data->getUserLevel(), 30);
    EXPECT_EQ(data->getMyLevel(), 5);
    EXPECT_EQ(data->getUserHeart(), 0);
    EXPECT_EQ(data->getMyTownCountForGift(), 1);
    // These three setters must not reach the player's own values, which the checks after
    // loadMyTown() confirm.
    data->setUserHeart("7");
    data->setUserExp("7");
    data->setDailyCount("7");
    data->plusUserHeart(1);
    data->setHouseLevel("6");  // a visit sets the house level of the town on screen
    EXPECT_EQ(data->getHouseLevel(), 6);

    data->loadMyTown();
    EXPECT_TRUE(data->isMyTown());
    // Of the changes during the visit only plusUserHeart(1) counts for the player: 30 + 1 = 31,
    // and the 7 from setUserHeart() is gone.
    EXPECT_EQ(data->getUserHeart(), 31);
    EXPECT_EQ(data->getUserExp(), 100);
    EXPECT_EQ(data->getDailyCount(), 0);
}

TEST(DataStore, TheBuiltInNeighboursTownIsShown)
{
    Player player;
    player.login();
    auto* data = dataManager();
    data->updateZarerTown();  // the neighbour's file is missing
    EXPECT_TRUE(data->isMyTown());
    // The text breaks off in the middle. Like the missing file, it leaves the player's own town on
    // the screen.
    player.writeFile("assets/NPC_Town.json", "{\"userInfo\": ");
    data->updateZarerTown();
    EXPECT_TRUE(data->isMyTown());

    // The levels here are partly texts, such as "2", and have to be read like numbers.
    player.writeFile("assets/NPC_Town.json", R"({"userInfo": {"uid": "-1", "lv": 9, "exp": 1, "homeLv": "2",
        "homeTc": "100", "town": [], "villagerInfo": ["12|3", ""]}, "objextend": []})");
    data->updateZarerTown();
    EXPECT_FALSE(data->isMyTown());
    EXPECT_EQ(data->getUserLevel(), 9);
    EXPECT_EQ(data->getHouseLevel(), 2);
    EXPECT_TRUE(data->getUpdateNPCTown());
    auto villagers = data->getVillagerData();
    // "12|3" is split at the bar into villager 12 and outfit 3. The empty entry is skipped, which
    // leaves one villager; its flag and count are filled in with "Y" and "0".
    ASSERT_EQ(villagers->count(), 1);
    auto* villager = villagers->at<Dictionary>(0);
    EXPECT_EQ(villager->text("villager"), "12");
    EXPECT_EQ(villager->text("clothSeq"), "3");
    EXPECT_EQ(villager->text("flag"), "Y");
    EXPECT_EQ(villager->text("aCnt"), "0");
}

TEST(DataStore, TimesAreGivenInServerTime)
{
    testkit::World world;
    auto* data = dataManager();
    world.setClock(1400000100);
    // The device clock is 100 seconds ahead at this moment, and the store has to keep that
    // difference. When the clock reads 1400000110, the server's time is 1400000010, given in
    // milliseconds.
    data->setServerTime("1400000000");
    EXPECT_EQ(data->getServerTimeByMSec(), 1400000000000);
    world.setClock(1400000110);
    EXPECT_EQ(data->getServerTimeByMSec(), 1400000010000);

    // The server's time is now 1400000010. A membership must end later than that, so the same
    // second no longer counts.
    const std::pair<int64_t, bool> kMemberships[] = {
        {0, false}, {-1, false}, {1400000010, false}, {1400000011, true}, {1400000009, false}};
    for (auto [end, member] : kMemberships) {
        data->setUnionExpireTime(end);
        EXPECT_EQ(data->unionMember(), member) << end;
        EXPECT_EQ(data->getIsUnionMember(), member);
    }

    // Before any data has come, the remaining time is negative, which differs from a running
    // offer. With the data it is 1400000070 - 1400000010 = 60 seconds.
    EXPECT_LT(data->getTapJoyTimeRemain(), 0);
    data->setTapJoyInfoData(JsonUtil::parse(R"({"expireTime": 1400000070})").get());
    EXPECT_EQ(data->getTapJoyTimeRemain(), 60);
    // The type of the argument matters: a number is taken as seconds and becomes 5000, while a
    // text is stored as it is.
    data->setVilActServerTime(int64_t{5});
    EXPECT_EQ(data->getVillActserverTime(), 5000);
    data->setVilActServerTime("5");
    EXPECT_EQ(data->getVillActserverTime(), 5);
}

TEST(DataStore, APlayersNameCannotChangeTheSupportAddress)
{
    testkit::World world;
    auto* data = dataManager();
    // Without the first address, the second isn't used either.
    data->setHelpUrl(JsonUtil::parse(R"({"url2": "https://b"})").get());
    EXPECT_EQ(data->getHelpUrl() + data->getHelpUrl2(), "");

    // The user number is 2 to the power of 53 plus 1, the first whole number that a double can't
    // hold, so it must not pass through one. The nick holds "&", "=" and "#", which would add a
    // second userNo if they weren't escaped.
    auto support = JsonUtil::parse(R"({"url": "https://a", "gameCode": 1, "requestType": 2, "authToken": 3,
        "userNo": 9007199254740993, "appID": "t.h", "deviceID": "d", "osID": 4, "osVersion": 5, "platformCode": 6,
        "reqMessage": "a b", "nick": "x&userNo=1#", "smsCode": 7, "boardId": "b", "cateId": 8, "cateId2": 9})");
    std::string parameters =
        "?gameCode=1&requestType=2&authToken=3&userNo=9007199254740993&appID=t%2eh&deviceID=d&osID=4&"
        "osVersion=5"
        "&platformCode=6&reqMessage=a+b&nick=x%26userNo%3d1%23&smsCode=7";
    data->setHelpUrl(support);
    EXPECT_EQ(data->getHelpUrl(), "https://a" + parameters);
    EXPECT_EQ(data->getHelpUrl2(), "");
    support->set("url2", "https://b");
    data->setHelpUrl(support);
    // The second address repeats the parameters of the first and adds three of its own.
    EXPECT_EQ(data->getHelpUrl2(), "https://b" + parameters + "&boardId=b&cateId=8&cateId2=9");
}

TEST(DataStore, ThePushTokenIsRegisteredOnce)
{
    testkit::World world;
    auto* data = dataManager();
    data->setPushToken("abc");
    EXPECT_EQ(data->getPushToken(), "abc");
    data->setPushTokenRegisterd();
    // An empty token means that there is nothing to register. Switching the alarm mode on or
    // setting a new token makes the getter return it again.
    EXPECT_EQ(data->getPushToken(), "");
    data->setAlaramMode(true);
    EXPECT_EQ(data->getPushToken(), "abc");
    data->setPushTokenRegisterd();
    data->setPushToken("def");
    EXPECT_EQ(data->getPushToken(), "def");
}

TEST(DataStore, NoticesAreCopied)
{
    testkit::World world;
    auto* data = dataManager();
    auto notices = make<Array>();
    auto notice = JsonUtil::parse(R"({"title": "Hi", "list": []})");
    notices->add(notice);
    // A text among the notices isn't a dictionary and is dropped, so one notice remains.
    notices->add("no notice");
    data->setKDGlobalNotice(notices);
    // A null list changes nothing; the notices from the line before stay.
    data->setKDGlobalNotice(nullptr);
    // The original is changed after it was handed over, which would show in the store if the
    // notice were shared. The copy also leaves out the nested list.
    notice->set("title", "changed");
    ASSERT_EQ(data->getKDGlobalNotice()->count(), 1);
    auto* copy = data->getKDGlobalNotice()->at<Dictionary>(0);
    EXPECT_EQ(copy->text("title"), "Hi");
    EXPECT_FALSE(copy->has("list"));
}

TEST(DataStore, LoggingOutForgetsThePlayerButNotTheServer)
{
    Player player;
    // The object table is written before the login, whose inventory refers to object 120.
    player.writeObjects({"id=120 type=100"});
    player.login(R"("inven": ["120|0|5"])");
    auto* data = dataManager();
    data->setFRewardCount(3);
    data->setAccessToken("token");
    // An empty token doesn't replace the one that is set. Token and host table outlive reset(),
    // while the player's id, inventory and reward count don't.
    data->setAccessToken("");
    data->reset();
    EXPECT_EQ(data->getUserID(), "");
    EXPECT_EQ(data->existItemInInven("120"), 0);
    EXPECT_EQ(data->getFRewardCount(), -1);
    EXPECT_EQ(data->getAccessToken(), "token");
    EXPECT_EQ(data->getHostByHostName("one"), "http://localhost");
}

TEST(DataStore, LimitsHaveDefaultsBeforeTheFirstLogin)
{
    testkit::World world;
    auto* data = dataManager();
    EXPECT_EQ(data->getVillActResetTime(), 3);
    EXPECT_EQ(data->getMaxHeartCount(), 5000);
    EXPECT_EQ(data->getFarmStayBonusLoop(), 5);
    EXPECT_EQ(data->getMaxFrnCount(), 150);
    // A place in the inventory that was never set gives 0.
    EXPECT_EQ(data->getInventoryPozObjID(4), 0);
    data->setInventoryPozObjID(4, 120);
    EXPECT_EQ(data->getInventoryPozObjID(4), 120);
    EXPECT_EQ(data->getIdpId(), ".facebook");
    data->setInitLanguage(true);
    EXPECT_TRUE(data->getInitLanguage());

    std::string own = ServerConfig::getPolicySVR();
    EXPECT_FALSE(own.empty());
    // An empty argument leaves that server as it was. The game server still equals the policy
    // address here, since both begin with the same one.
    data->setServerInfo("", "https://r");
    EXPECT_EQ(ServerConfig::getGameSVR(), own);
    EXPECT_EQ(ServerConfig::getRscSVR(), "https://r");
    data->setServerInfo("https://g", "");
    EXPECT_EQ(ServerConfig::getGameSVR(), "https://g");
    // Changing the game server must not move the policy address along with it.
    EXPECT_EQ(ServerConfig::getPolicySVR(), own);
}

}  // namespace
