/*
 * Feeds the quest manager with made-up replies and actions and compares its lists and reports as
 * short texts. A task "8:5 2/3" asks for action 8 on object 5 and stands at 2 of 3; a report "1.1
 * 1/3 N" names quest, task, count and whether it is complete, and "1 is 2" a quest's new status.
 * The first tests cover merging, expiry and weekly missions. The later ones log in with a small
 * town, from which some counts are derived without an action.
 */
#include "quest/Quests.h"

#include "quest/tutorial/TutorialManager.h"
#include "ui/screens/UIManager.h"

using Lines = std::vector<std::string>;

TEST_F(Quests, AReplyAddsQuestsAndOnlyRaisesTheirCounts)
{
    tell({quest(9, {"8:5 2/3"}), quest(4, {"8:5 0/3", "8:6 1/3"})});
    EXPECT_EQ(counts(), "4:0/3,1/3 9:2/3");
    // A known quest takes over only higher counts: quest 4 rises to 2 and 3, while quest 9 keeps
    // its 2, its goal of 3 and its empty title. Status 4 isn't taken over either. Entries without
    // a number or that are mere text are passed over.
    tell({quest(9, {"8:5 1/99"}, R"("title":"new")"), quest(4, {"8:5 2/3", "8:6 3/3"}, R"("status":4)"),
          quest(1, {}), R"({"title":"nobody"})", R"("text")"});
    EXPECT_EQ(counts(), "1 4:2/3,3/3 9:2/3");
    EXPECT_EQ(manager().findQuest(4)->getQStatus(), 1);
    EXPECT_EQ(manager().findQuest(9)->getTitle(), "");

    manager().removeQuest(4);
    // Removing a quest that isn't there changes nothing.
    manager().removeQuest(5);
    EXPECT_EQ(counts(), "1 9:2/3");
    manager().reset();
    EXPECT_EQ(manager().getCount(), 0);
}

TEST_F(Quests, AnExpiredQuestIsOnlyAddedWhenItIsComplete)
{
    int64_t now = store().getServerTimeByMSec() / 1000;
    auto until = [=](int64_t left) { return formatText(R"("expire":"%lld")", now + left); };
    // Quest 1 ended a second ago with work left and is dropped. Quest 2 ended too, but its reward
    // can still be claimed. The negative time of quest 4 means no limit.
    tell({quest(1, {"8:5 0/3"}, until(-1)), quest(2, {"8:5 3/3"}, until(-1)),
          quest(3, {"8:5 0/3"}, until(60)), quest(4, {"8:5 0/3"}, R"("expire":"-9")")});
    EXPECT_EQ(counts(), "2:3/3 3:0/3 4:0/3");
}

// The game reports work on the field only when the player pauses.
TEST_F(Quests, WhatIsReportedLongAfterTheTimeLimitDoesNotCount)
{
    const int64_t end = store().getServerTimeByMSec() / 1000 + 60;
    tell({quest(1, {"8:5 0/9"}, formatText(R"("expire":"%lld")", end))});
    // An action 30 s after the end still counts and raises 1 to 2, but one 90 s after it doesn't.
    for (auto [late, count] : {std::pair{-1, "1:1/9"}, {30, "1:2/9"}, {90, "1:2/9"}}) {
        setClock(end + late);
        act(8, 5, 1);
        EXPECT_EQ(counts(), count) << late << " s after the end";
    }
}

TEST_F(Quests, AnActionIsReportedOnceForEachChangedQuest)
{
    // Quest 2 accepts object 5 or 6 and lacks one piece. Quest 3 wants only object 6 and belongs
    // to town 1, so the actions on object 5 leave it alone.
    tell({quest(1, {"8:5 0/3"}), quest(2, {"8:5,6 2/3"}), quest(3, {"8:6 0/3"}, R"("town":1)")});
    EXPECT_EQ(act(8, 5, 1), "1.1 1/3 N 2.1 3/3 Y");
    EXPECT_EQ(reports(), (Lines{"1 is 2"})) << "a quest that has begun is marked";
    EXPECT_EQ(manager().findQuest(1)->getQStatus(), 2);
    EXPECT_EQ(act(8, 9, 1), "-");
    EXPECT_EQ(act(8, 5, 2), "1.1 3/3 Y");
    // A full task takes no more and causes no report.
    EXPECT_EQ(act(8, 5, 2), "-");
    EXPECT_EQ(manager().getQuests(1).size(), 1u);
    EXPECT_EQ(manager().getQuests(0).size(), 2u);
}

TEST_F(Quests, NoQuestCountsDuringTheTutorial)
{
    tell({quest(1, {"8:5 0/3"})});
    // Step 3 together with level 1 is what makes the check below start the tutorial. The quest was
    // added before that, yet the lists come back empty.
    store().setTutorialStep(3);
    store().setUserLevel("1");
    gameManager()->tutorialCheck();
    ASSERT_TRUE(gameManager()->isTutorial());
    EXPECT_EQ(act(8, 5, 1), "-");
    EXPECT_TRUE(manager().getQuests().empty());
    EXPECT_TRUE(manager().getQuests(0).empty());
}

TEST_F(Quests, WeeklyMissionsOpenOneAfterTheOther)
{
    int64_t end = store().getServerTimeByMSec() / 1000 + 60;
    std::string weekly = formatText(R"("type":"we","expire":"%lld")", end);
    // Missions 90 and 91 both accept object 5, so the actions below show which of them is open.
    // Quest 1 stands beside the chain as an ordinary quest.
    tell({quest(90, {"8:5 0/2"}, weekly), quest(91, {"8:5,6 0/2"}, weekly), quest(92, {"25:0 0/1"}, weekly),
          quest(1, {"8:7 0/1"})});
    EXPECT_EQ(manager().getWeekEventCnt(), 1);
    EXPECT_EQ(manager().getFirstWeekQuest()->getQuestId(), 90);
    // Object 6 would fit mission 91, but that one is still closed behind 90.
    EXPECT_EQ(act(8, 6, 1), "-");
    EXPECT_EQ(act(8, 5, 2), "90.1 2/2 Y");
    EXPECT_EQ(act(8, 5, 1), "-") << "the reward wasn't taken yet";
    EXPECT_EQ(manager().getWeeklyProgressIndex(), 0);

    // The test sets both states by hand: a mission counts only once it is running, and the one
    // before it has been rewarded.
    manager().findQuest(90)->setQStatus(THQuest::Rewarded);
    manager().findQuest(91)->setQStatus(THQuest::Running);
    EXPECT_EQ(act(8, 5, 2), "91.1 2/2 Y");
    EXPECT_EQ(manager().getWeeklyProgressIndex(), 1);
    EXPECT_FALSE(manager().getExistCompletedQuest());
    manager().removeQuest(1);
    EXPECT_EQ(manager().getFirstWeekQuest()->getQuestId(), 90) << "the chain begins where it did";

    manager().findQuest(91)->setQStatus(THQuest::Rewarded);
    manager().findQuest(92)->setQStatus(THQuest::Running);
    EXPECT_EQ(act(25, 0, 1), "92.1 1/1 Y");
    EXPECT_TRUE(manager().getExistCompletedQuest());
    // A complete last mission isn't enough; the reward for the whole week waits until that
    // mission's own reward is taken.
    EXPECT_FALSE(manager().getWeekAllClearReward());
    manager().findQuest(92)->setQStatus(THQuest::Rewarded);
    EXPECT_TRUE(manager().getWeekAllClearReward());

    // The next reply removes the expired missions.
    tell({quest(1, {"8:7 0/1"})});
    EXPECT_EQ(manager().getCount(), 4);
    setClock(end);
    auto none = make<Array>();
    // An empty reply is enough to clear out what has expired, and the second of the end itself
    // already counts as over. The ordinary quest has no limit and stays.
    gameManager()->setQuestData(none);
    EXPECT_EQ(counts(), "1:0/1");
    EXPECT_EQ(manager().getWeekEventCnt(), -1);
}

TEST_F(Quests, WeeklyMissionsWithoutAnEndNeverExpire)
{
    tell({quest(90, {"8:5 0/2"}, R"("type":"we")")});
    EXPECT_EQ(act(8, 5, 1), "90.1 1/2 N");
    auto none = make<Array>();
    gameManager()->setQuestData(none);
    EXPECT_EQ(counts(), "90:1/2");
}

TEST_F(Quests, AWebPageOpensWhenItsTaskIsReported)
{
    auto linked = [](int id, const std::string& address) {
        // The link is put in behind every passCash, so both tasks of a quest carry it and only
        // their action codes tell them apart.
        return replaceAll(quest(id, {"30:0 0/1", "8:0 0/1"}), R"("passCash":"2")",
                          R"("passCash":"2","linkShopId":")" + address + "\"");
    };
    tell({linked(1, "http://localhost/news"), linked(2, "TILLHAVENAPP"), linked(3, "")});
    Lines opened;
    // Only the first two quests open a page, and only for their first task. The second task has
    // another action, quest 3 has an empty link and quest 4 doesn't exist.
    for (auto [id, task] : {std::pair{1, 1}, {1, 2}, {2, 1}, {3, 1}, {4, 1}}) {
        wire.commands.clear();
        manager().questAction(id, task);
        for (auto& command : wire.commands) opened.push_back(command.name + " " + command.texts.at(0));
    }
    ASSERT_EQ(opened.size(), 2u);
    EXPECT_EQ(opened[0], "open_browser_url http://localhost/news");
    // The word in the link is replaced by a real address, of which only the beginning is checked.
    EXPECT_TRUE(opened[1].starts_with("open_browser_url http")) << opened[1];
}

// --- Counts derived from the towns

class TownQuests : public Quests {
protected:
    TownQuests()
    {
        // The object table is written before the login, because the towns in the login's answer
        // refer to these objects.
        writeObjects({"id=0 type=0 width=2 height=2", "id=6 type=6 width=1 height=1 eco=7",
                      "id=120 type=100 product=120", "id=121 type=100 product=121"});
        login(R"("inven": ["120|0|5"], "homeLv": 3,
            "town": [{"id": "a", "flag": 1, "objId": 0, "mapSize": 26, "tile": 1, "bg": 1, "tileInfo": [],
            "mapInfo": ["1|6|6|true|14|0|0|0|1|1|false|0", "2|6|6|true|14|0|0|0|3|1|false|0",
                        "3|0|0|true|12|0|0|0|7|7|false|0"]}])");
    }
};

TEST_F(TownQuests, TheStateOfTheTownsIsReportedWithoutAnAction)
{
    // With 5 pieces of object 120 in the inventory, a goal of 4 is reported as 4 of 4. Two objects
    // of kind 6 with eco 7 each give 14, which also lowers a count of 20. A count that already
    // agrees with the town isn't reported.
    struct {
        const char* task;
        std::vector<std::string> reported;
        const char* visiting = "";
    } cases[] = {
        {"2:121,120 0/9", {"1.1 5/9 N"}, "1.1 5/9 N"},
        {"2:120 0/4", {"1.1 4/4 Y"}, "1.1 4/4 Y"},
        {"2:121 3/9", {"1.1 0/9 N"}, "1.1 0/9 N"},
        {"12:26 0/1", {"1.1 1/1 Y"}},
        {"12:28 0/1", {}},
        {"14:3,4 0/1", {"1.1 1/1 Y"}},
        {"14:4 0/1", {}},
        {"19:0 0/3", {"1.1 1/3 N"}},
        {"19:0 1/3", {}},
        {"27:6,5 1/3", {"1.1 2/3 N"}},
        {"27:6 2/3", {}},
        {"27:5 0/3", {}},
        {"29:0 0/100", {"1.1 14/100 N"}},
        {"29:0 20/100", {"1.1 14/100 N"}},
        {"8:5 0/3", {}},
    };
    auto* screens = uiManager();
    for (auto& c : cases) {
        for (bool visiting : {false, true}) {
            screens->setMenuMode(visiting ? MenuMode::kFriendTown : MenuMode::kTown);
            // Without the reset the quest would keep the counts of the case before.
            manager().reset();
            tell({quest(1, {c.task}, R"("status":3)")});
            Lines reported;
            for (auto& report : reports()) {
                // The mark for a begun quest is left out, so that the table lists only counts.
                if (!report.ends_with("is 2")) reported.push_back(report);
            }
            // In a friend's town only the tasks on the inventory, those with action 2, are still
            // reported.
            Lines expected = !visiting ? c.reported : *c.visiting ? Lines{c.visiting} : Lines();
            EXPECT_EQ(reported, expected) << c.task << (visiting ? " in a friend's town" : "");
        }
    }
}

TEST_F(TownQuests, CountsDerivedFromTheTownsAreKeptForEachQuest)
{
    // Both quests ask for the same things, and each gets the full number rather than a share of
    // it.
    tell({quest(1, {"2:120 0/9", "27:6 0/3"}), quest(2, {"2:120 0/9", "27:6 1/3"})});
    EXPECT_EQ(counts(), "1:5/9,2/3 2:5/9,2/3");
}

TEST_F(TownQuests, ACountThatTheServerRejectsIsNotReportedForever)
{
    // Every reply repeats the old counts 0 and 20, while the game derives 5 and 14. If each reply
    // set off another report, the two sides would never stop.
    auto answer = quest(1, {"2:120 0/9", "29:0 20/100"}, R"("status":3)");
    int asked = 0, marked = 0;
    tell({answer});
    for (int i = 0; i < 10; ++i) {
        frames(2);
        auto sent = std::exchange(wire.sent, {});
        for (auto& each : sent) {
            asked += each.act == "setUserQuestArticle";
            marked += each.act == "setQuestStatus";
            // Requests are answered one at a time, so only the current one is put back before the
            // reply.
            wire.sent = {each};
            wire.reply(R"({"retv":"true","data":{"questInfo":[)" + answer + "]}}");
        }
        wire.sent.clear();
    }
    // Ten rounds bring one report for each of the two tasks, and each comes with a mark for the
    // quest.
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(marked, 2);
    EXPECT_EQ(counts(), "1:5/9,14/100");
    // This call lifts the restraint, so a rejected count is reported once more.
    manager().updateQuest();
    EXPECT_EQ(reports(), (Lines{"1 is 2", "1.1 5/9 N"})) << "the town was opened anew";
    tell({answer});
    EXPECT_EQ(reports(), (Lines{"1 is 2", "1.1 5/9 N", "1 is 2", "1.2 14/100 N"}))
        << "another act brought the quests";
}
