/*
 * Plays the train platforms as a player would, with taps on named buttons and on wagons at
 * computed positions, and then looks at the screen, the game's data and the requests sent. Each
 * test starts from a restarted town with level 40 and 100 cash, on which the expected cash amounts
 * rest. Steps let animations finish, which matters because a moving train takes no taps, while
 * waits let hours of travel pass.
 */
#include "data/files/JsonUtil.h"
#include "data/records/TrainArticle.h"
#include "data/records/TrainInfo.h"
#include "engine/core/Clock.h"
#include "quest/Journey.h"
#include "ui/kit/Kit.h"

namespace {

class Station : public Journey {
protected:
    void SetUp() override { town.set("lv", 40).set("cash", 100).restart(); }
    static Ref<TrainInfo> train(int slot = 0) { return TrainInfo::ofSlot(slot); }
    // Wagons count from 1 and slots from 0. Where a train stands depends on its length, so the
    // record has to be read first. Wagon 1 of a train with length index 0 in slot 0 is at x = 60 +
    // 142 + 82 + 130 = 414 and y = 180.
    void tapWagon(int slot, int wagon)
    {
        constexpr float kStanding[] = {142, 78, 12};
        town->tap(60 + kStanding[train(slot)->lengthIndex()] + 82 + 130 * float(wagon),
                  180 + 160 * float(slot));
        town->step(0.4f);
    }
};

TEST_F(Station, ATrainIsLoadedLeavesReturnsAndMakesRoomForTheNext)
{
    // The reference keeps the first train's record, so its number can still be compared after the
    // next train has taken the slot.
    Ref<TrainInfo> first = train();
    TrainArticle* wanted = first->articleAt(1);
    // Exactly the needed amount, so that nothing may be left after loading.
    town.put("inven", wanted->getObjID(), wanted->getNeedCnt()).restart();
    int gold = dataManager()->getUserGold(), wagons = first->wagonCount();
    press("gnv_btnTrain_D");
    tapWagon(0, 1);
    town->tap("train_btnCarry_D");
    press("train_btnCarry_D", 1);
    EXPECT_EQ(sent("setTrainQuestArticle"), 1);
    EXPECT_GT(dataManager()->getUserGold(), gold);
    EXPECT_EQ(dataManager()->existItemInInven(std::to_string(wanted->getObjID())), 0);
    EXPECT_TRUE(town->shows("train_itemCheck_2"));
    // The player has no goods for these wagons and pays cash to pass each of them. The last one
    // sends the train off.
    for (int wagon = 2; wagon <= wagons; ++wagon) {
        tapWagon(0, wagon);
        EXPECT_TRUE(town->shows("train_btnMarket_D"));
        press("train_btnPass_D");
        press("notifSelect_btnOk_D", 1);
    }
    town->step(4.5f);
    EXPECT_FALSE(town->shows("train_itemCheck_2"));

    press("train_btnFinish_D");
    press("notifSelect_btnOk_D", 1);
    // Each passed wagon costs 5 and the early return 4. With 3 wagons, 100 - 10 - 4 = 86 remain.
    EXPECT_EQ(dataManager()->getUserCash(), 100 - 5 * (wagons - 1) - 4);
    tapWagon(0, 1);  // the train is still moving, so the tap is ignored
    EXPECT_EQ(sent("setTrainQuestReward"), 0);
    town->step(4);
    // One tap collects one wagon's reward, and emptying the last wagon makes room for the next
    // train.
    for (int wagon = 1; wagon <= wagons; ++wagon) tapWagon(0, wagon);
    EXPECT_EQ(sent("setTrainQuestReward"), wagons);
    town->step(8.5f);
    tapWagon(0, 1);
    EXPECT_TRUE(town->shows("train_btnPass_D"));

    int64_t next = train()->getTrainID();
    EXPECT_NE(next, first->getTrainID());
    // The next train must come from the server's record and not be drawn anew at each login.
    town.restart();
    EXPECT_EQ(train()->getTrainID(), next);
}

TEST_F(Station, TheSecondPlatformCostsCashAndTheThirdIsForMembers)
{
    press("gnv_btnTrain_D");
    // The third platform's row is at y = 180 + 160 * 2 = 500, and the second one's at 340.
    town->tap(740, 510);
    town->step(0.5f);
    EXPECT_TRUE(town->shows("This platform is for club members."));
    press("notifSelect_btnOk_D");
    town->tap(740, 350);
    town->step(0.5f);
    press("notifSelect_btnOk_D", 4.5f);
    EXPECT_EQ(dataManager()->getUserCash(), 90);
    tapWagon(1, 1);
    EXPECT_TRUE(town->shows("train_btnPass_D"));

    // The membership ends 600 seconds from now. The platform is opened within that time and must
    // be closed again afterwards, although it was opened properly.
    town.set("grade_end", Clock::now().seconds + 600).restart();
    press("gnv_btnTrain_D");
    press("train_btnOpen_D");
    press("notifSelect_btnOk_D", 4.5f);
    EXPECT_FALSE(town->shows("Club members only"));
    town.restart();
    town.wait(600);
    town.restart();
    press("gnv_btnTrain_D");
    EXPECT_TRUE(town->shows("Club members only"));
    tapWagon(2, 1);
    EXPECT_FALSE(town->shows("train_btnPass_D"));
}

TEST_F(Station, ATrainThatArrivesWhileThePlayerIsInTheTownIsAnnouncedThere)
{
    press("gnv_btnTrain_D");
    for (int wagon = 1; wagon <= train()->wagonCount(); ++wagon) {
        tapWagon(0, wagon);
        press("train_btnPass_D");
        press("notifSelect_btnOk_D", 1);
    }
    press("C_btnClose_D");
    const Node* picture = town->find("gnv_btnTrain_D");
    ASSERT_TRUE(picture);
    // The badge has no name to search for, so it is reached through the label inside it, beside
    // the button's picture.
    const Node* badge = testkit::findNode<OutlinedLabel>(picture->getParent())->getParent();
    // The arrival has to fall between the two waits, after 7100 seconds but by 7200.
    town.wait(7100);
    EXPECT_FALSE(badge->isVisible());
    town.wait(100);
    EXPECT_TRUE(badge->isVisible());
}

TEST_F(Station, ATrainArrivesOnTimeEvenWithAnIncompleteRecord)
{
    int64_t now = dataManager()->getServerTimeByMSec();
    // The tasks are empty and only wagon 1 has a reward. The arrival is given in milliseconds,
    // 1801 seconds ahead, which the view shows as 30 min 1 s.
    auto reply = JsonUtil::parse(formatText(
        R"({"open":["1","2","3"],"trains":{"1":{"train_id":"5","start_time":"1","arrive_time":"%lld",
        "article":{"1":{},"2":{},"3":{}},"reward":{"1":{"reward_type":"H","reward_count":"4990"}}}}})",
        now + 1801'000));
    dataManager()->setTrainInfo(reply->dictionary("trains"));
    dataManager()->setTrainOpenInfo(reply->array("open"));
    uiManager()->openTrainQuestView();
    EXPECT_TRUE(town->shows("30 min 1 s"));
    EXPECT_TRUE(town->find("train_btnFinish_D"));
    town.wait(1801);
    town->step(4);
    uiManager()->trainWagonFulltoEmptyChange(0, 3, 3);
    tapWagon(0, 1);
    // The 4990 hearts would take the player above the limit of 5000, so the game asks before it
    // hands them out.
    EXPECT_TRUE(town->shows("You can hold 5000 hearts at most. The rest will be lost. Continue?"));
}

}  // namespace
