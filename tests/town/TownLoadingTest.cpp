/*
 * Drives a simulated game with a local server and checks how towns are loaded, visited and left.
 * Records go in as text in a town's mapInfo list and become objects of the town field at the next
 * restart or visit. The player's own town is changed through ownObjects() and town.restart(), a
 * neighbour's town in the reply that visit() prepares. The checks then read the field, the saved
 * records or the number of living objects.
 */
#include <gtest/gtest.h>

#include "data/codes/TownCodes.h"
#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "host/server/LocalNeighbours.h"
#include "kit/Town.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kCorn = 1, kTree = 201, kMill = 16, kBench = 611, kKite = 954;

// Each of these objects is damaged in one way, and is otherwise on free ground.
const std::vector<std::string> kStrangeObjects = {
    "9001|6|987654|false|4|0|0|0|2|17|false|0",                                      // unknown id
    "9002|6|2103|false|4|0|0|0|4|17|false|0",                                        // no picture
    "9003|6|611|false|77|0|0|0|6|17|false|0",                                        // unknown state
    "9004|4|402|false|-3|0|0|0|10|18|false|0",                                       //
    "9005|4|402|false|1|-9223372036854775808|9223372036854775807|1|10|22|false|0",   // absurd times
    "9006|2|201|false|1|9223372036854775807|-9223372036854775808|-1|14|18|false|0",  //
    "9007|5|501|false|13|5|1|9223372036854775807|14|22|false|0",                     //
    "9008|99|611|false|4|0|0|0|17|17|false|0",                                       // unknown type
    "9009|6|611",                                                                    // cut short
};
// Fields nine and ten hold the place. The first three records lie outside the map, one of them at
// both ends of the 32-bit range, where adding a size to the coordinate can overflow.
const std::vector<std::string> kMisplacedObjects = {
    "9101|6|611|false|4|0|0|0|500|500|false|0", "9102|14|645|false|4|0|0|0|-2147483648|2147483647|true|0",
    "9103|21|954|false|4|0|0|0|-5|-5|false|0",
    "9104|6|611|false|4|0|0|0|14|13|false|0",  // on the house
};

class TownLoading : public testing::Test {
protected:
    Array* ownObjects() { return town.account().town("1")->array("mapInfo"); }
    // Visits Tom's town after `change` has altered its map.
    void visit(const std::function<void(Dictionary& map)>& change)
    {
        // The reply is queued before showFriendTown() because that call starts the visit which
        // uses it up. It serves one request, so each visit prepares its own.
        Ref<Dictionary> user = localNeighbour("2002")->town();
        change(*user->array("town")->at<Dictionary>(0));
        auto reply = record({{"retv", true}, {"data", record({{"userInfo", user}})}});
        town->phone().server.replyOnce("visitFriend", JsonUtil::makeString(reply));
        uiManager()->setMenuMode(MenuMode::kFriendTown);
        gameManager()->showFriendTown("2002");
        town->step(2);
        EXPECT_FALSE(uiManager()->hasLoadingScene());
    }

    testkit::Town town;
};

}  // namespace

TEST_F(TownLoading, LoadingALargeTownTakesSeveralFrames)
{
    auto framesFor = [&](int id, int count) {
        ownObjects()->clear();
        // Twelve objects stand in a row, two tiles apart: number 0 at (1, 1), number 13 at (3, 3)
        // and number 119 at (23, 19).
        for (int i = 0; i < count; ++i) town.add(id, 1 + i % 12 * 2, 1 + i / 12 * 2);
        town.restart();
        gameManager()->showMyTown();
        town->frames(1);
        // The call that returns false is not counted. Fixed costs are part of each result, so the
        // checks below compare with `least` instead of a plain number.
        int frames = 0;
        while (town.field().buildMore()) ++frames;
        EXPECT_EQ(town.field().getLimitCount(id), count);
        return frames;
    };
    int least = framesFor(kBench, 10);
    // Frames for creating, sorting and numbering the objects.
    EXPECT_EQ(framesFor(kBench, 120), least + 11 + 5 + 2);
    // The 30 kites more than the 10 benches of `least` take three more frames to create, ten to a
    // frame, just as 110 more benches take eleven.
    EXPECT_EQ(framesFor(kKite, 40), least + 3 + 3 + 2);
    EXPECT_LT(framesFor(kBench, 0), least);
}

TEST_F(TownLoading, ThePictureAndTheTipOfALoadingSceneAreNotJustFlashes)
{
    constexpr float kQuick = 0.6f, kLong = 2.6f, kRead = 2;
    auto secondsOfVisit = [&](float replyDelay) {
        town->phone().platform.script.replyDelay = replyDelay;
        uiManager()->setMenuMode(MenuMode::kFriendTown);
        gameManager()->showFriendTown("2002");
        bool hadTip = false;
        int frames = 0;
        // 600 frames are ten seconds. The limit ends the loop if the loading scene stays for good.
        for (; uiManager()->hasLoadingScene() && frames < 600; ++frames) {
            town->frames(1);
            hadTip = hadTip || town->shows("loadingTitle_tip");
        }
        EXPECT_EQ(hadTip, replyDelay == kLong);
        return float(frames) / 60;
    };
    EXPECT_NEAR(secondsOfVisit(0), kQuick, 0.1f);
    EXPECT_LT(secondsOfVisit(1.1f), 2) << "nobody waits for a tip";
    // The reply comes after 2.6 seconds, yet the scene stays until about 4.5, so that a tip which
    // has come up can be read for two seconds.
    EXPECT_NEAR(secondsOfVisit(kLong), 2.5f + kRead, 0.1f);
}

TEST_F(TownLoading, DamagedObjectsInThePlayersTownAreNeitherSoldNorStored)
{
    size_t before = town.field().allObjects().size();
    for (auto& object : kStrangeObjects) ownObjects()->add(object);
    town.restart();
    // At least five of the nine records must become objects. The others may be left out of the
    // field, but not out of the saved list, which is counted at the end.
    EXPECT_GE(town.field().allObjects().size(), before + 5);
    for (auto& object : town.field().allObjects()) {
        if (object->getMapObj()->getUid() < 9000) continue;
        town.tap(object);
        town->back();
        town->step(0.5f);
        town.closeWindows();
    }
    town.wait(5);
    town.restart();
    EXPECT_EQ(size_t(ownObjects()->count()), before + kStrangeObjects.size());
    EXPECT_TRUE(town.account().user()->array("storage")->empty());
}

TEST_F(TownLoading, AFriendsTownLoadsEvenWithDamagedObjects)
{
    visit([](Dictionary& map) {
        for (auto* objects : {&kStrangeObjects, &kMisplacedObjects}) {
            for (auto& object : *objects) map.array("mapInfo")->add(object);
        }
    });
    EXPECT_FALSE(dataManager()->isMyTown());
    EXPECT_NE(town.object(kHouseId), nullptr);
    town->drag(600, 400, 700, 450, 0.2f);
    town->tap(640, 400);
    EXPECT_FALSE(town.asked("recovery"));
}

TEST_F(TownLoading, AnInvalidTownSizeEndsTheVisitAndLeadsHome)
{
    // One size is far too large, one is the smallest 32-bit number and one is zero. After each of
    // them visit() also checks that the loading scene has gone.
    for (const char* size : {"19849001", "-2147483648", "0"}) {
        visit([&](Dictionary& map) { map.set("mapSize", size); });
        EXPECT_TRUE(dataManager()->isMyTown()) << size;
        EXPECT_NE(town.object(kMill), nullptr);
        town.closeWindows();
    }
}

TEST_F(TownLoading, SettingTheClockBackOrFarAheadLosesNoHarvest)
{
    constexpr int64_t kYear = 365 * 86400;
    town.tap(town.objectAt(20, 10));
    town.wait(-kYear);
    EXPECT_EQ(town.objectAt(20, 10)->getMapObj()->getState(), osSeed);
    // Starting one year back, 30 years forward end 29 years after the first tap. The harvest is
    // counted after a restart, so it must have been saved too.
    town.wait(30 * kYear);
    town.tap(town.objectAt(20, 10));
    town.restart();
    EXPECT_EQ(dataManager()->existItemInInven("2201"), 2);
}

TEST_F(TownLoading, LeavingATownFreesItsObjects)
{
    town.set("lv", 5).add(kCorn, 3, 17, osSeed, 600).add(kKite, 6, 17).restart();
    auto goAndReturn = [&] {
        town.tap(town.object(kTree), 0.1f);  // the player leaves while the tree's icon plays
        // Weak references do not keep the objects alive, so both must be empty once the visit has
        // replaced the field.
        Weak<TillhavenObject> corn = town.object(kCorn), tree = town.object(kTree);
        visit([](Dictionary&) {});
        EXPECT_FALSE(corn || tree);
        gameManager()->showMyTown();
        town->step(2);
        // Windows are closed and get time to go before the count, or their objects would be
        // included in it.
        town.closeWindows();
        town->step(3);
        return Object::living();
    };
    long living = 0;  // the highest number of living objects, which grows until all caches are filled
    for (int round = 0; round < 6; ++round) living = std::max(living, goAndReturn());
    // The seventh round may not exceed the highest count of the first six. Objects left behind by
    // each visit would push it higher.
    EXPECT_LE(goAndReturn(), living);
}
