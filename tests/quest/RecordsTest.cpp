/*
 * Checks how a THQuest is built from a reply and how it then counts, rates itself and expires. The
 * tests work on single quests and leave the shared manager alone. Most of them run a table: each
 * row becomes JSON through the fixture's `quest`, `read` turns that into a fresh record, and the
 * result is compared with the row. So no count carries over from one row to the next.
 */
#include <cmath>

#include "quest/Quests.h"

namespace {

// `told` keeps the parsed tree alive while the constructor reads from the plain pointer that it
// gets.
Ref<THQuest> read(const std::string& json)
{
    auto told = JsonUtil::parse(json);
    return make<THQuest>(told.get());
}

}  // namespace

TEST_F(Quests, AQuestIsReadFromAReply)
{
    // Tasks 3 and 4 lack passCash and objSeq, and the bare string is no task at all. Task 2 lacks
    // both counts and is still kept, so the counts are optional.
    auto quest =
        read(R"({"quest": 7, "npc": 700002, "title": "Corn", "type": "we", "town": 1, "desc": "Help!",
        "cmplt_desc": "Thanks!", "view": "Y", "status": 2, "start": 12345678901, "expire": 0,
        "articles": [{"no": 1, "req": 8, "objSeq": "5", "passCash": 3, "cnt": 4, "userCnt": 1},
                     {"no": 2, "req": 9, "objSeq": "6,7", "passCash": 0, "title": "Clean", "linkShopId": 6},
                     {"no": 3, "req": 9, "objSeq": "6"}, "what", {"no": 4, "req": 9, "passCash": 1},
                     {"no": 1, "req": 10, "objSeq": "8", "passCash": -1, "cnt": 2}],
        "rewards": [{"no": 1, "type": "VC", "item": 9, "cnt": 1}, {"no": 1, "type": "G", "cnt": 5},
                    {"no": 2, "type": "g", "cnt": 6}],
        "cinema": [{"act": "I", "position": "L", "villager": 700002, "text": "Hello"}, {"act": "talk"},
                   {"act": "O", "position": "R"}]})");
    EXPECT_EQ(quest->getQuestId(), 7);
    EXPECT_EQ(quest->getQuestNPC() + quest->getTitle() + quest->getDesc() + quest->getCompleteDesc(),
              "700002CornHelp!Thanks!");
    EXPECT_EQ(quest->getQuestType(), 5);
    EXPECT_EQ(quest->getQTown(), 1);
    EXPECT_TRUE(quest->getIsShowScene());
    EXPECT_EQ(quest->getQStatus(), 2);
    // The start doesn't fit into 32 bits, so a narrower type on the way would change it.
    EXPECT_EQ(quest->getStartTime(), 12345678901);
    // An expiry of 0 stands for a quest without a time limit, not for one that ended long ago.
    EXPECT_FALSE(quest->getIsTimeLimitQuest());

    // A repeated task replaces the first one and moves to the end. A task without all its members is left
    // out.
    ASSERT_EQ(quest->getArticles().size(), 2u);
    // Tasks 1, 2 and again 1 leave the order 2, 1, which is why `clean` comes first.
    auto *clean = quest->getArticles()[0].get(), *sow = quest->getArticles()[1].get();
    EXPECT_EQ(clean->getTitle() + clean->getLinkId(), "Clean6");
    EXPECT_TRUE(clean->containObjectId(7) && !clean->containObjectId(8));
    EXPECT_EQ(sow->getArticleNo(), 1);
    EXPECT_EQ(sow->getCode(), 10);
    EXPECT_EQ(sow->getPassCash(), -1);
    EXPECT_EQ(quest->findArticleById(2), clean);
    EXPECT_FALSE(quest->findArticleById(3));

    // Number 1 is used by two of the three rewards, and only one of them remains.
    ASSERT_EQ(quest->getRewards().size(), 2u);
    EXPECT_EQ(quest->getRewards()[0]->getCode(), 8);
    EXPECT_EQ(quest->getRewards()[1]->getCode(), 0);

    ASSERT_TRUE(quest->hasScenes());
    auto& scene = *quest->getCinematicScenes()[0];
    // The second round proves that resetIndex starts the scene again after getNext has returned
    // null. In the digits, I, talk and O become 0, 2 and 1. L becomes 0, and R as well as a
    // missing position becomes 1.
    for (int round = 0; round < 2; ++round) {
        std::string lines;
        while (auto* action = scene.getNext())
            lines += formatText("%d%d%s ", action->getCsAction(), action->getCsPosition(), action->getText());
        EXPECT_EQ(lines, "00Hello 21 11 ");
        scene.resetIndex();
    }
}

TEST_F(Quests, QuestTypesAreRecognisedByTheirExactLetters)
{
    const char* letters[] = {"", "ev", "ma", "mi", "tt", "we"};
    THQuest quest(1);
    // The index in `letters` is the expected number, with 0 for the empty text.
    for (int i = 0; i < 6; ++i) {
        quest.setQuestType(letters[i]);
        EXPECT_EQ(quest.getQuestType(), i);
    }
    // The quest still has type 5 from the loop, so this also shows that unknown letters reset the
    // type instead of keeping the old one.
    quest.setQuestType("WE");
    EXPECT_EQ(quest.getQuestType(), 0);
}

TEST_F(Quests, AnActionCountsInTheFirstMatchingTask)
{
    // Most codes add the amount and keep the result between 0 and the required count: 8 + 5 of 10
    // gives 10, and 1 - 3 gives 0. The sum with 2147483647 must not overflow before it is limited.
    // Codes 19 and 29 replace the count instead: 4 becomes 6, not 10, and -2 gives 0. A full task
    // takes nothing more.
    struct {
        const char* task;
        ARTICLE_CODE code;
        int object, amount;
        // The task's number, its new count and whether it is complete, or "-" when updateQuest
        // returns null. Code 3 with amount 0 still yields a record, while code 29 with an equal
        // count yields none.
        const char* change;
    } cases[] = {
        {"8:5,6 0/3", 8, 6, 2, "1 2/3 N"},
        {"8:5,6 0/3", 8, 7, 2, "-"},
        {"8:5,6 0/3", 9, 5, 2, "-"},
        {"8:5 3/3", 8, 5, 1, "-"},
        {"8:5 8/10", 8, 5, 5, "1 10/10 Y"},
        {"27:5 1/3", 27, 5, -3, "1 0/3 N"},
        {"8:5 5/2000000000", 8, 5, 2147483647, "1 2000000000/2000000000 Y"},
        {"19:0 4/9", 19, 0, 6, "1 6/9 N"},
        {"19:0 4/9", 19, 0, -2, "1 0/9 N"},
        {"29:0 4/9", 29, 0, 12, "1 9/9 Y"},
        {"29:0 4/9", 29, 0, 4, "-"},
        {"3:0 0/1", 3, 0, 0, "1 0/1 N"},
        {"8:5 -3/9", 8, 5, 5, "1 2/9 N"},
    };
    for (auto& c : cases) {
        auto quest = read(Quests::quest(1, {c.task}));
        Ref<Dictionary> change = quest->updateQuest(c.code, c.object, c.amount);
        std::string line = change ? formatText("%s %s/%s %s", change->text("no"), change->text("userCnt"),
                                               change->text("cnt"), change->text("complete"))
                                  : "-";
        EXPECT_EQ(line, c.change) << c.task << " after " << c.code << ":" << c.object << "*" << c.amount;
    }
    // Both tasks want the same action. The first call fills task 1, so the second call has to pass
    // it over and reach task 2.
    auto quest = read(Quests::quest(1, {"8:5 0/1", "8:5 0/1"}));
    EXPECT_EQ(quest->updateQuest(8, 5, 1)->text("no"), "1");
    EXPECT_EQ(quest->updateQuest(8, 5, 1)->text("no"), "2");
    // Unchanged eco points don't prevent other tasks from being counted.
    quest = read(Quests::quest(1, {"29:0 2/9", "8:5 0/9"}));
    // The amount 2 replaces a count that is already 2, so there is no change to report.
    EXPECT_FALSE(quest->updateQuest(29, 0, 2));
    EXPECT_TRUE(quest->updateQuest(8, 5, 2));
}

TEST_F(Quests, TheStatusOfAQuestFollowsItsTasks)
{
    // The member "status" in `more` follows the one that the builder wrote as 1, and the later one
    // counts. A sent 4 stays. Otherwise the sums decide: 1 of 3 gives 2, and 9 of 6 gives 3.
    // Without progress a sent 1 stays 1 and a sent 3 falls to 0, or to 1 if there are scenes that
    // aren't marked as viewed.
    struct {
        std::vector<std::string> tasks;
        const char* more;
        int status;
    } cases[] = {
        {{"8:5 0/3"}, R"("status":1)", 1},
        {{"8:5 0/3"}, R"("status":3)", 0},
        {{"8:5 1/3"}, R"("status":1)", 2},
        {{"8:5 1/3", "8:6 9/9"}, R"("status":3)", 2},
        {{"8:5 3/3"}, R"("status":1)", 3},
        {{"8:5 3/3"}, R"("status":4)", 4},
        {{"8:5 0/3"}, R"("status":4)", 4},
        {{"8:5 9/3", "8:6 0/3"}, R"("status":3)", 3},  // only the sums of the counts matter
        {{"8:5 -1/3", "8:6 0/3"}, R"("status":3)", 0},
        {{"8:5 2/0"}, R"("status":3)", 0},
        {{}, R"("status":1)", 1},
        {{}, R"("status":3)", 0},
        {{}, R"("status":3, "cinema":[{"act":"I"}])", 1},
        {{}, R"("status":3, "cinema":[{"act":"I"}], "view":"Y")", 0},
        {{"8:5 0/0"}, R"("status":3)", 0},
    };
    for (auto& c : cases) {
        auto quest = read(Quests::quest(1, c.tasks, c.more));
        EXPECT_EQ(quest->getStatus(), c.status) << c.more << " " << (c.tasks.empty() ? "" : c.tasks[0]);
    }
    // Without tasks the progress is 0 divided by 0. Code that compares it must expect that every
    // ordering comparison with NaN is false.
    EXPECT_TRUE(std::isnan(read(Quests::quest(1, {}))->getProgress()));
    // (1 + 2) / (3 + 3) = 0.5
    EXPECT_FLOAT_EQ(read(Quests::quest(1, {"8:5 1/3", "8:6 2/3"}))->getProgress(), 0.5f);
}

TEST_F(Quests, TheRemainingTimeIsCountedInWholeSeconds)
{
    int64_t now = store().getServerTimeByMSec() / 1000;
    // 90061 is 86400 + 3600 + 60 + 1, one of each unit. A time in the past shows zeros, not
    // negative parts.
    struct {
        int64_t left;
        int days, hours, minutes, seconds;
    } cases[] = {
        {90061, 1, 1, 1, 1}, {86399, 0, 23, 59, 59}, {1, 0, 0, 0, 1}, {0, 0, 0, 0, 0}, {-5, 0, 0, 0, 0}};
    for (auto& c : cases) {
        THQuest quest(1);
        quest.setExpireTime(now + c.left);
        // Splits the time left into the parts that the getters below return, so it has to come
        // before them.
        quest.getRemainTime();
        EXPECT_EQ(quest.getRemainDay(), c.days) << c.left;
        EXPECT_EQ(quest.getRemainHour(), c.hours) << c.left;
        EXPECT_EQ(quest.getRemainMin(), c.minutes) << c.left;
        EXPECT_EQ(quest.getRemainSec(), c.seconds) << c.left;
        // A quest with exactly 0 seconds left has already expired.
        EXPECT_EQ(quest.getIsExpired(), c.left < 1) << c.left;
    }
}
