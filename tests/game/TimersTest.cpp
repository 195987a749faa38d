/*
 * Lets the game's clock run and checks what it sets off: the pulse of town objects, the
 * notifications scheduled when the player leaves, the hiding of the town menu and the daily
 * notice. The tests prepare a town, move time with step() or wait(), and look at counters, at the
 * commands sent to the phone or at the screen. Counting is an object that records its pulses and
 * can unregister another one meanwhile.
 */
#include <gtest/gtest.h>

#include "data/codes/texts/General.h"
#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/timers/PulseManager.h"
#include "game/timers/globalNoticeManager.h"
#include "kit/Town.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

using Texts = std::vector<std::string>;

struct Counting : TillhavenObject {
    using TillhavenObject::TillhavenObject;
    void pulse() override
    {
        ++pulses;
        if (other) gameManager()->unRegistPulse(other);
    }
    int pulses = 0;
    // Weak, because an object may name itself here, as `third` does below. A strong reference
    // would then keep it alive for good.
    Weak<Counting> other;  // unregistered by this object during the pulse
};

class Timers : public testing::Test {
protected:
    Texts alarmsOnLeaving()
    {
        // Drops the commands sent so far, so that the result holds only those caused by going to
        // the background.
        town->commands();
        town->background();
        Texts alarms = town->commands();
        std::erase_if(alarms, [](auto& command) { return command.find("_alarm") == std::string::npos; });
        return alarms;
    }
    bool hudShown() { return town->shows("gnv_btnTool_D"); }

    testkit::Town town;
};

}  // namespace

TEST_F(Timers, ObjectsCanUnregisterDuringAPulse)
{
    Ref<MapObj> bench = MapObj::mapObjWithID(611);
    auto first = make<Counting>(bench), second = make<Counting>(bench), third = make<Counting>(bench);
    first->other = second;
    third->other = third;
    for (auto& object : {first, first, second, third}) gameManager()->registPulse(object);
    gameManager()->registPulse(make<Counting>(bench).get());  // the object is destroyed at once
    town->step(3.1f);
    // Three pulses fall into 3.1 seconds. `first` counts 3 and not 6, although it was registered
    // twice. It removes `second` before that one's first turn, which leaves 0, and `third` removes
    // itself in its first pulse, which leaves 1.
    EXPECT_EQ(std::tuple(first->pulses, second->pulses, third->pulses), std::tuple(3, 0, 1));

    gameManager()->unRegistPulse(first);
    town->step(2);
    gameManager()->registPulse(second);
    town->step(1.1f);
    EXPECT_EQ(std::pair(first->pulses, second->pulses), std::pair(3, 1));
}

TEST_F(Timers, LeavingTheGameSchedulesANotificationForGrowingCorn)
{
    town.set("lv", 5).add(1, 3, 17, osWater).restart();
    town.tap(town.object(1), 2);
    Texts alarms = alarmsOnLeaving();
    ASSERT_EQ(alarms.size(), 2u);
    EXPECT_TRUE(contains(alarms[0], "add_alarm") && contains(alarms[0], "Corn: ready")) << alarms[0];
    EXPECT_TRUE(alarms[1].starts_with("start_alarm"));
}

TEST_F(Timers, LeavingFromAVisitSchedulesTheSameNotifications)
{
    town.add(202, 3, 17, osSeed, 4 * 60).restart();
    const Texts atHome = alarmsOnLeaving();
    town.restart();
    dataManager()->setFriendSeq("2002");
    uiManager()->setMenuMode(MenuMode::kFriendTown);
    gameManager()->showFriendTown("2002");
    town->step(4);
    ASSERT_FALSE(dataManager()->isMyTown());
    EXPECT_EQ(alarmsOnLeaving().size(), atHome.size());
}

TEST_F(Timers, NotificationsAreFiveMinutesApartAndCanBeSwitchedOff)
{
    // The bakery is due after 2 minutes and comes first. The crop after 4 minutes is less than
    // five minutes behind it and gets no notification of its own; the gold after 9 minutes does.
    // The crop added below, at -60, is already due. Two notifications and the closing start_alarm
    // make the 3 commands.
    town.add(501, 10, 20, osSeed, 9 * 60, 86400)
        .add(202, 3, 17, osSeed, 4 * 60)
        .add(402, 14, 20, osBuilding, 2 * 60);
    town.add(203, 6, 17, osSeed, -60).restart();
    Texts alarms = alarmsOnLeaving();
    ASSERT_EQ(alarms.size(), 3u);
    EXPECT_TRUE(contains(alarms[0], "Bakery")) << alarms[0];
    EXPECT_TRUE(contains(alarms[1], dataManager()->getLocaleString(Text::kGold))) << alarms[1];

    town.restart();
    dataManager()->setAlaramMode(false);
    EXPECT_EQ(alarmsOnLeaving(), Texts());
}

TEST_F(Timers, TheTownMenuHidesAfterEightIdleSecondsAndReturnsAtATap)
{
    for (int round = 0; round < 2; ++round) {
        town->tap(380, 130);
        town->step(6.9f);
        EXPECT_TRUE(hudShown() && town->shows("ballon_itemBg"));
        town->step(1.5f);
        EXPECT_FALSE(hudShown() || town->shows("ballon_itemBg"));
    }
    town->tap(380, 130);
    town->step(6);
    // By the last check 12 seconds have passed since the tap on the town but only 6 since this
    // one, so the menu stays only if the button restarts the idle time.
    town->tap("gnv_btnTool_D");
    town->step(6);
    EXPECT_TRUE(town->shows("gnv_ex_btnOp_D")) << "a button counts as a touch";
}

TEST_F(Timers, TheGlobalNoticeOpensOnceADay)
{
    dataManager()->setKDGlobalNotice(JsonUtil::parse(R"({"notices": [{"text": "News"}]})")->array("notices"));
    globalNoticeManager().checkNoticeEvent();
    dataManager()->setGlobalNoticeAlways(false);  // the player ticks the box
    town.closeWindows();
    EXPECT_FALSE(globalNoticeManager().checkNoticeEvent());
    town.wait(86400);
    EXPECT_TRUE(globalNoticeManager().checkNoticeEvent());
    EXPECT_TRUE(uiManager()->isOpen(Window::GlobalNotice));
    town.closeWindows();
    dataManager()->setGlobalNoticeAlways(true);
    EXPECT_TRUE(globalNoticeManager().checkNoticeEvent());
}
