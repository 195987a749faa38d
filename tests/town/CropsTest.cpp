/*
 * Follows crops and trees from seed to harvest, and checks what spoils, revives or interrupts them
 * and which object a tap reaches. Many tests play in the running town: they choose a seed, sow,
 * leave the sowing mode, water, and let simulated time pass. Others skip the play and build map
 * records by hand, to check the stage or the picture name that follows from them. Taps on raw
 * pixels are used where the question is which of several overlapping things takes the touch.
 */
#include "ObjectJourneys.h"
#include "data/codes/texts/Town.h"
#include "host/phone/Phone.h"
#include "town/objects/ObjectCreator.h"

namespace {

// Crop and goods have different ids: kCorn is what stands on the field, kCornCobs what the harvest
// puts into the stock.
constexpr int kCorn = 1, kCornCobs = 2103, kSunflower = 109, kAppleTree = 201, kApples = 2201;

class Crops : public ObjectJourney {
protected:
    // Looks the field up on every call, so the result is also right after a restart or a visit.
    // The town must have a field at this place.
    TillhavenObject* field() const { return town.objectAt(13, 3); }

    // The field must be empty, because a tap on an empty field opens the shop with the seeds.
    // Afterwards the town is in sowing mode, and the next tap on a field sows.
    void chooseSeed(const std::string& name)
    {
        town.tap(field());
        press(name);
    }
    // Leaves the field watered and growing. The finish button comes between the two taps on the
    // field: the first one sows, and the second waters once the sowing mode is over.
    void sowAndWater()
    {
        chooseSeed("Corn");
        town.tap(field());
        press("edit_btnFinish_D");
        town.tap(field());
    }
};

TEST_F(Crops, CornGoesThroughItsStagesAndYieldsTwoCobs)
{
    noLuck();
    int gold = dataManager()->getUserGold();
    chooseSeed("Corn");
    town.tap(field());
    press("edit_btnFinish_D");
    EXPECT_EQ(dataManager()->getUserGold(), gold - 5);
    EXPECT_TRUE(town->shows("stateFarm_effWaterWait"));

    town.tap(field());
    EXPECT_EQ(pictureOf(field()), "Seed");
    // The waits add up, so the pictures are checked about 20, 40 and 60 seconds after watering,
    // and corn is ripe at the last one.
    for (auto [seconds, picture] : {std::pair{20, "Sprout"}, {20, "103_1"}, {20, "103"}}) {
        town.wait(seconds);
        EXPECT_EQ(pictureOf(field()), picture);
    }
    town.tap(field(), 0.2f);
    EXPECT_EQ(pictureOf(field()), "103") << "it stands until the basket is full";
    // This second tap comes 0.2 seconds after the harvesting one, while the basket is still there.
    // If it fell through to the emptied field, the shop would open.
    town.tap(field(), 8);
    EXPECT_FALSE(uiManager()->isOpen(Window::Shop)) << "a tap on the basket is no tap on the empty field";
    EXPECT_EQ(pictureOf(field()), "");

    // Stock, gold, experience and state are read after a reload, so they show what was kept and
    // not merely what was on the screen.
    town.restart();
    EXPECT_EQ(goods(kCornCobs), 2);
    EXPECT_EQ(dataManager()->getUserGold(), gold - 5);
    EXPECT_EQ(dataManager()->getUserExp(), 3);
    EXPECT_EQ(stateOf(field()), osEmpty);
}

TEST_F(Crops, ATapWatersTheFieldUnderTheFinger)
{
    town.add(kCorn, 20, 20, osWater).add(kCorn, 20, 22, osWater).add(kCorn, 22, 20, osWater).restart();
    for (auto [col, row] : {std::pair{20, 20}, {20, 22}, {22, 20}}) {
        auto* crop = town.objectAt(col, row);
        town.look(float(col), float(row));
        // An object's column and row name the far edge of its footprint, not its middle. Fields
        // stand two tiles apart, so the one at (20, 20) has its middle at (19.5, 19.5). The tap
        // goes to that pixel, which leaves it to the town to find the field.
        const Point middle = town.pixelOf(float(col) - 0.5f, float(row) - 0.5f);
        town->tap(middle.x, middle.y);
        town->step(1.5f);
        EXPECT_NE(stateOf(crop), osWater) << col << ", " << row;
    }
}

TEST_F(Crops, ATapHarvestsTheFieldUnderTheFingerBesideADryOrWitheredOne)
{
    for (int due : {osWater, osWither}) {
        town.set("lv", 10).clear().add(kCorn, 20, 20, due);
        // Eight ripe fields form a ring around the one at (20, 20). Without a state argument add
        // places a ripe crop. After eight harvests the middle field must still be as it was, so no
        // tap may have gone to it.
        const std::pair<int, int> ripe[] = {{18, 18}, {18, 20}, {18, 22}, {20, 18},
                                            {20, 22}, {22, 18}, {22, 20}, {22, 22}};
        for (auto [col, row] : ripe) town.add(kCorn, col, row);
        town.restart();
        town.look(20, 20);
        for (auto [col, row] : ripe) {
            const Point middle = town.pixelOf(float(col) - 0.5f, float(row) - 0.5f);
            town->tap(middle.x, middle.y);
            town->step(1.5f);
            EXPECT_EQ(stateOf(town.objectAt(col, row)), osEmpty) << col << ", " << row << " beside " << due;
        }
        EXPECT_EQ(stateOf(town.objectAt(20, 20)), due);
    }
}

TEST_F(Crops, ATapOnADropOrADryTreeWatersItAndLeavesWhatLiesBehind)
{
    for (int dry : {kCorn, kAppleTree}) {
        // Id 0 is an empty field. A tap that goes astray would harvest the corn behind or, with an
        // empty field, open the shop; the checks below cover both.
        for (int behind : {kCorn, 0}) {
            town.clear()
                .add(dry, 20, 20, osWater)
                .add(behind, 18, 18)
                .add(behind, 20, 18)
                .add(behind, 18, 20);
            town.restart();
            town.look(20, 20);
            const Node* drop = town->find("stateFarm_effWaterWait");
            ASSERT_TRUE(drop);
            const Rect box = drop->worldTransform().apply(Rect({}, drop->getContentSize()));
            // Aims at the upper part of the drop, a quarter of its height above the middle, where
            // it may cover what lies behind. World y grows upwards and tap y downwards on a screen
            // 720 high: with the middle at 400 and a height of 40, the tap goes to 720 - 410 =
            // 310.
            town->tap(box.middle().x, 720 - (box.middle().y + box.size.height / 4));
            town->step(1.5f);
            EXPECT_NE(stateOf(town.objectAt(20, 20)), osWater) << dry << " before " << behind;
            EXPECT_FALSE(uiManager()->isOpen(Window::Shop));
            EXPECT_EQ(stateOf(town.objectAt(18, 18)), behind ? osComplete : osEmpty);
        }
    }
}

TEST_F(Crops, ATapOnTheFinishButtonTouchesNothingElseWhenSowingEndsByItself)
{
    // With a single empty field, sowing it leaves nothing to sow, and the mode ends without the
    // button.
    town.clear().add(0, 20, 20).restart();
    town.tap(town.objectAt(20, 20));
    press("Corn");
    const Node* button = town->find("edit_btnFinish_D");
    // The place is worked out while the button is still on the screen, because it is tapped again
    // after the mode has ended.
    const Point finish = button->worldTransform().apply(Rect({}, button->getContentSize())).middle();
    town.tap(town.objectAt(20, 20), 0.3f);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    // Shortly after the mode has ended by itself, the button still takes the tap, so a player who
    // was about to press it hits nothing behind it. A second later the place is free.
    town->tap(finish.x, 720 - finish.y);
    EXPECT_EQ(town->tapTaker(), "MenuItem");
    town->step(1);
    town->tap(finish.x, 720 - finish.y);
    EXPECT_NE(town->tapTaker(), "MenuItem");
}

TEST_F(Crops, TheHudTakesTapsAtOnceAfterThePlayerHasFinishedSowing)
{
    chooseSeed("Corn");
    const Node* button = town->find("edit_btnFinish_D");
    const Point finish = button->worldTransform().apply(Rect({}, button->getContentSize())).middle();
    // Here the player pressed the button, so no second press is expected and its place must be
    // free after half a second.
    press("edit_btnFinish_D", 0.5f);
    town->tap(finish.x, 720 - finish.y);
    EXPECT_NE(town->tapTaker(), "MenuItem");
}

TEST_F(Crops, ACropThatWasJustWateredTakesTapsAfterARestart)
{
    sowAndWater();
    town.restart();
    EXPECT_EQ(pictureOf(field()), "Seed");
    town.tap(field());
    EXPECT_TRUE(town->shows("makeNow_btnFinish"));
}

TEST_F(Crops, CornThatIsNotHarvestedRotsAndCanBeCleanedAway)
{
    sowAndWater();
    town.wait(MapObj::mapObjWithID(kCorn)->getTime_growth());
    // The record keeps milliseconds while the clock and wait use seconds. Waiting for the
    // difference reaches the expiry exactly, whatever time the taps took.
    int64_t expiry = field()->getMapObj()->getExpireTime() / 1000;
    town.wait(expiry - Clock::now().seconds);
    EXPECT_EQ(pictureOf(field()), "103_2");
    EXPECT_TRUE(town->shows("stateFarm_Rot"));

    town.tap(field(), 0.2f);
    EXPECT_TRUE(town->shows("stateFarm_effCleaning"));
    town->step(3);
    EXPECT_FALSE(town->shows("stateFarm_Rot"));
    town.restart();
    EXPECT_EQ(stateOf(field()), osEmpty);
    EXPECT_EQ(goods(kCornCobs), 0);
}

TEST_F(Crops, ANeighbourRevivesACropThatWitheredWhileThePlayerWasAway)
{
    noLuck();
    sowAndWater();
    // Four hours are long enough for the corn to wither. The visit and the way back give the
    // neighbour the occasion to revive it, and it then stands ripe again.
    town.wait(4 * kHour);
    visit("2002");
    press("gnvFriend_btnBackhome_D", 4);
    town.closeWindows();
    EXPECT_EQ(pictureOf(field()), "103");
    EXPECT_TRUE(town->shows("friendsProfile_iconRevive"));
    town.tap(field(), 3);
    EXPECT_FALSE(town->shows("friendsProfile_iconRevive"));
    town.restart();
    EXPECT_EQ(goods(kCornCobs), 2);
}

TEST_F(Crops, StagesEndAtWholeSecondsOfTheDuration)
{
    struct Case {
        int64_t duration, passed;  // milliseconds
        int state;
    };
    // Sprout begins at 30 percent of the duration and growing at 70, after the duration is cut to
    // whole seconds. 1'999 ms count as 1'000, so 300 ms already give a sprout; 30 percent of the
    // full value would be about 600. A negative duration counts as over. The extreme values are
    // halved so that adding the start time cannot overflow.
    for (auto [duration, passed, state] : {Case{100'000, 29'999, osSeed},
                                           {100'000, 30'000, osSprout},
                                           {100'000, 69'999, osSprout},
                                           {100'000, 70'000, osGrowing},
                                           {100'000, 100'000, osComplete},
                                           {1'999, 300, osSprout},
                                           {1'999, 700, osGrowing},
                                           {INT64_MIN / 2, 0, osComplete},
                                           {INT64_MAX / 2, 0, osSeed}}) {
        Ref<MapObj> record = MapObj::mapObjWithID(kCorn);
        record->setState(osWatering);
        record->setStartTime(dataManager()->getServerTimeByMSec() - passed);
        record->setEndTime(record->getStartTime() + duration);
        EXPECT_EQ(stateOf(uiManager()->makeObjectWithMapObj(record).get()), state)
            << duration << " " << passed;
    }
}

TEST_F(Crops, ASeedIsSownOnlyWhenThePlayerPaysForIt)
{
    town.set("lv", 20).set("cash", 1).restart();
    // Starts sowing directly, without the way through the shop. Cancelling the purchase keeps this
    // mode, so the next tap on the field asks again.
    uiManager()->startSow(MapObj::mapObjWithID(kSunflower).get());
    town.tap(field());
    press("notifSelect_btnCancle");
    EXPECT_EQ(stateOf(field()), osEmpty);

    town.tap(field());
    press("notifSelect_btnOk", 1.5f);
    EXPECT_EQ(stateOf(field()), osWater);
    EXPECT_EQ(dataManager()->getUserCash(), 0);

    // The only cash went into the first seed. The second field stays empty, and the failed
    // purchase also ends the sowing mode.
    town.tap(town.objectAt(15, 3));
    EXPECT_TRUE(town->shows(dataManager()->getLocaleString(Text::kNotEnoughCashForSeed)));
    EXPECT_EQ(stateOf(town.objectAt(15, 3)), osEmpty);
    EXPECT_NE(uiManager()->getMenuMode(), MenuMode::kSow);
}

TEST_F(Crops, AGoodCropComesInABoxThatOpensByItselfAfterAWhile)
{
    town.add(kCorn, 16, 20, osComplete, -1, kHour).restart();
    // A draw of 0 makes this harvest a good one. It is set after the restart and right before the
    // tap, so that the harvest gets it.
    town->setRandom({0});
    town.tap(town.objectAt(16, 20), 3);
    EXPECT_TRUE(town->shows("takeItemBonus_btnBox"));
    EXPECT_FALSE(town->shows("2103@2x"));
    town->step(3.5f);
    EXPECT_FALSE(town->shows("takeItemBonus_btnBox"));
    EXPECT_TRUE(town->shows("2103@2x"));
    town->step(7);
    // The whole display must be gone from the node tree, not just be invisible.
    EXPECT_EQ(town->tree().find("GoodObjectTakeShowInfo"), std::string::npos);
    town.restart();
    EXPECT_EQ(goods(kCornCobs), dataManager()->getGoodCrop());
}

TEST_F(Crops, AFriendsWitheredCropIsRevivedForAHeart)
{
    int hearts = dataManager()->getUserHeart();
    visit("2002");
    TillhavenObject* withered = town.objectAt(13, 5);
    ASSERT_EQ(stateOf(withered), osWither);
    // A villager who walks in front of the crop may take the tap and give a heart.
    for (int taps = 0; taps < 4 && pictureOf(withered) != "101"; ++taps) town.tap(withered, 3);
    EXPECT_EQ(pictureOf(withered), "101");
    EXPECT_TRUE(town->shows("friendsProfile_iconRevive"));
    town.restart();
    // Compared with greater, since a villager may have added a heart of his own.
    EXPECT_GT(dataManager()->getUserHeart(), hearts);
}

class Trees : public ObjectJourney {
protected:
    TillhavenObject* tree() const { return town.objectAt(16, 20); }
};

TEST_F(Trees, AnAppleTreeGrowsBearsFruitAndThenNeedsWaterAgain)
{
    town.add(kAppleTree, 16, 20, osWater).restart();
    town.tap(tree());
    EXPECT_EQ(pictureOf(tree()), "201_1");
    town.wait(15 * kMinute);
    EXPECT_EQ(pictureOf(tree()), "201_2");
    // A month later the fruit still hangs: unlike corn, this tree does not rot. The harvest takes
    // it back to the first picture and to needing water, without new sowing.
    town.wait(30 * kDay);
    EXPECT_EQ(pictureOf(tree()), "201");
    town.tap(tree());
    EXPECT_EQ(pictureOf(tree()), "201_1");
    town.restart();
    EXPECT_EQ(goods(kApples), 2);
    EXPECT_EQ(stateOf(tree()), osWater);
}

TEST_F(Trees, ANewLevelThatComesWhileThePlayerSowsIsAnnouncedAfterwards)
{
    town.add(kAppleTree, 16, 20, osWater).set("lv", 3).set("gold", 100);
    // One point below level 4, so that the next experience reaches it. The tap on the tree is
    // followed by sowing after 0.1 seconds; the level rises at once, but its window waits until
    // the sowing mode ends.
    town.set("exp", dataManager()->requiredExpToCurrentLevel(4) - 1).restart();
    town.tap(tree(), 0.1f);
    town.tap(town.objectAt(13, 3), 1);
    press("Corn");
    town.tap(town.objectAt(13, 3), 2);
    EXPECT_EQ(dataManager()->getMyLevel(), 4);
    EXPECT_FALSE(town->shows("lvUp_title"));
    press("edit_btnFinish_D", 1);
    EXPECT_TRUE(town->shows("lvUp_title"));
}

TEST_F(Trees, ATreeHarvestedJustAfterTheAppReturnsIsNotRipeAgain)
{
    town.add(kAppleTree, 16, 20, osComplete).restart();
    tree()->resumePulse();
    town.tap(tree(), 3);
    EXPECT_EQ(stateOf(tree()), osWater);
}

TEST_F(Trees, ThePictureNameDependsOnTypeStateAndSeedType)
{
    struct Case {
        int type, state, seedType;
        // The offset name equals the picture unless a case gives its own, as the growing tree
        // does: it shows 1203_2 but takes its offset from 1203.
        const char *picture, *offset = picture;
    };
    // The seed type decides whether a stage has a picture of its own or a shared one: sprouts of
    // type 2 use Sprout_P, those of type 3 use 1203_Sprout_P. The vault under construction gets
    // its name from width 2, height 3 and step 1, while an otObject keeps its plain id.
    for (auto& [type, state, seedType, picture, offset] : {Case{otCrop, osWatering, 1, "1203_Seed"},
                                                           {otCrop, osSprout, 2, "Sprout_P"},
                                                           {otCrop, osSprout, 3, "1203_Sprout_P"},
                                                           {otCrop, osGrowing, 3, "1203_1"},
                                                           {otCrop, osPlowing, 0, "0"},
                                                           {otTree, osGrowing, 0, "1203_2", "1203"},
                                                           {otVault, osBuilding, 0, "Building_2_3_01"},
                                                           {otObject, osBuilding, 0, "1203"}}) {
        auto record = make<MapObj>();
        record->setObjType(type);
        record->setState(state);
        record->setSeed_type(seedType);
        record->setRes_id(1203);
        record->setObjWidth(2);
        record->setObjHeight(3);
        record->setConstructionStep(1);
        EXPECT_EQ(ObjectCreator::objectViewName(record), picture);
        EXPECT_EQ(ObjectCreator::objectOffsetViewName(record), offset);
    }
}

TEST_F(Crops, TheTimesOfAServerThatKeepsItsOwnAreTakenOver)
{
    town.tap(town.objectAt(20, 10), 0.3f);  // waters a tree
    // A copy made through the text form, so the changes below leave the object in the town alone.
    // It is taken after the tap because it needs the times which the watering has set.
    auto record = MapObj::mapObjWithString(town.objectAt(20, 10)->getMapObj()->getObjectString());
    // Both times move by 250 ms, so the duration stays the same and just the moment differs from
    // the town's own.
    record->setStartTime(record->getStartTime() + 250);
    record->setEndTime(record->getEndTime() + 250);
    town->phone().server.replyOnce(
        "fieldActs", formatText(R"({"retv":"true","data":{"obj":["%s"]}})", record->getObjectString()));
    town->requests();
    town->step(3);
    EXPECT_FALSE(town.asked("getRecentData")) << "loads the town anew";
    EXPECT_EQ(town.objectAt(20, 10)->getMapObj()->getEndTime(), record->getEndTime());
}

}  // namespace
