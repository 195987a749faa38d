/*
 * Plays quests in the whole game against the local server, from launch to claimed reward. Tests
 * send requests or call the game manager directly, step the game so that replies can arrive, and
 * then compare the quest manager's counts with what was sent or paid. A check that depends on the
 * server therefore needs a step before it. A new login empties the quest manager, so what it holds
 * afterwards has come from the server's account.
 */
#include <gtest/gtest.h>

#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "engine/scene/Sprite.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "host/server/LocalQuests.h"
#include "host/server/Records.h"
#include "kit/Game.h"
#include "kit/Steps.h"
#include "net/requests/GameRequest.h"
#include "quest/model/QuestManager.h"
#include "quest/model/THReward.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/screens/UIManager.h"

namespace {

QuestManager& manager() { return *QuestManager::shareInstance(); }

// The whole game with its shipped tables, connected to the local server.
class QuestFlow : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(game.launchToTown()); }

    static GameRequest& requests() { return *userState()->getGameRequest(); }
    // The list is wrapped in an object under a key of its own, so that it can be taken out again
    // as an array.
    static Ref<Array> actions(const std::string& json)
    {
        auto envelope = JsonUtil::parse("{\"list\":" + json + "}");
        return envelope->array("list");
    }
    // The parameters of the last request of this kind since the last call
    Ref<Dictionary> sent(const std::string& act)
    {
        auto all = testkit::sent(game, act);
        return all.empty() ? nullptr : all.back();
    }
    // The manager has to be empty right after the restart, because the loop takes a count above
    // zero as the sign that the new quests have arrived. It gives up after 1800 frames, and the
    // caller's checks then fail.
    void loginAgain()
    {
        gameManager()->reInitGame();
        EXPECT_EQ(manager().getCount(), 0);
        for (int i = 0; i < 1800 && manager().getCount() == 0; ++i) game.frames(1);
        game.step(1);
    }
    // An unknown quest gives -1, which no check can mistake for a quest without progress. The task
    // number must exist in a known quest, as the found article isn't tested for null.
    static int count(int quest, int task)
    {
        auto* known = manager().findQuest(quest);
        return known ? known->findArticleById(task)->getUsrCount() : -1;
    }
    LocalAccount& account() { return game.phone().server.account(); }

    testkit::Game game{{1280, 720}};
};

}  // namespace

TEST_F(QuestFlow, QuestProgressIsKeptAfterTheNextLogin)
{
    constexpr int kHens = 1001, kNeighbours = 1003;
    ASSERT_EQ(manager().getCount(), 2);
    EXPECT_EQ(count(kHens, 1), 0);
    EXPECT_TRUE(manager().findQuest(kHens)->hasScenes());

    // Two fields are sown with corn.
    game.requests();
    auto sown = actions(R"([{"objData":"4|1|1|true|1|1|2|0|13|3|false|0"},
                                       {"objData":"5|1|1|true|1|1|2|0|15|3|false|0"}])");
    requests().sendSowData(sown);
    game.step(1);
    auto request = sent("actSow");
    ASSERT_TRUE(request && request->array("questInfo"));
    // The sow request itself carries the progress. Two sown fields make 2 of 4, so neither the
    // task nor the pass is marked with Y.
    EXPECT_EQ(JsonUtil::makeSubString(request->array("questInfo")->at(0)),
              R"({"quest":"1001","articles":{"no":"1","complete":"N","cnt":"4","userCnt":"2","pass":"N"}})");
    EXPECT_EQ(count(kHens, 1), 2);

    // The server counts visits and returns the count with its next list of quests.
    uiManager()->setMenuMode(MenuMode::kFriendTown);
    gameManager()->showFriendTown("2001");
    // Still 0 right after the call, as the game doesn't count the visit itself; the 1 comes only
    // with the reply.
    EXPECT_EQ(count(kNeighbours, 1), 0);
    game.step(4);
    EXPECT_EQ(count(kNeighbours, 1), 1);
    gameManager()->showMyTown();
    game.step(4);

    loginAgain();
    // The manager was emptied by the login, so this 2 can only come from what the server stored
    // with the sow request.
    EXPECT_EQ(count(kHens, 1), 2);
    EXPECT_TRUE(manager().findQuest(kNeighbours)->isQuestComplete());

    gameManager()->rewardQuest(manager().findQuest(kNeighbours));
    game.step(1);
    EXPECT_FALSE(manager().existQuest(kNeighbours));
}

TEST_F(QuestFlow, ARewardIsNamedAfterWhatIsPaid)
{
    // An item is named with its number, so 4 apples give "Apple x4". The clothing has the same cnt
    // of 4 but shows a plus sign and no number.
    for (auto& [type, item, text] :
         {std::tuple("P", 201, "Apple x4"), {"VC", 700003002, "+Sunday waistcoat"}}) {
        auto fields = record({{"type", type}, {"item", item}, {"cnt", 4}});
        EXPECT_EQ(make<THReward>(1, fields.get())->getRewardText(), text);
    }
}

TEST_F(QuestFlow, EveryQuestCanBeShownAndCompleted)
{
    // The account is changed on the server's side, so a new login has to follow before the game
    // knows the level and the cash that pays for the passes.
    account().user()->set("lv", "40");
    account().user()->set("cash", "1000");
    loginAgain();
    int shown = 0;
    // Claiming a reward can bring further quests, so the list is walked again until a pass finds
    // none that is unclaimed. `shown` counts the quests handled and must equal the size of the
    // server's table in the end.
    for (bool more = true; more;) {
        more = false;
        // The Ref keeps the quest alive while claiming its reward takes it out of the manager.
        for (Ref<THQuest> quest : manager().getQuests()) {
            if (quest->getStatus() == THQuest::Rewarded) continue;
            more = true;
            ++shown;
            int id = quest->getQuestId();
            EXPECT_TRUE(quest->getNPCThumbImage()) << id;
            EXPECT_FALSE(quest->getNPCTitleString().empty() || quest->getTitle().empty()) << id;
            EXPECT_FALSE(quest->getRewards().empty()) << id;
            for (auto& reward : quest->getRewards()) {
                EXPECT_TRUE(reward->getRewardImage()) << id;
                EXPECT_FALSE(reward->getRewardText().empty()) << id;
            }
            for (auto& article : quest->getArticles()) {
                EXPECT_FALSE(article->getTitle().empty()) << id;
                EXPECT_TRUE(article->getRequireItemImage()) << id << " " << article->getArticleNo();
                if (!article->isFull()) requests().sendQuestPass(id, article->getArticleNo());
            }
            game.step(1);
            EXPECT_TRUE(quest->isQuestComplete()) << id;
            // Weekly missions stay in the list after the claim, unlike other quests. No window is
            // open here to set their status, and without it the outer loop would find them again
            // and again.
            if (quest->isWeekly()) {
                gameManager()->rewardWeeklyQuest(quest, nullptr);
                quest->setQStatus(THQuest::Rewarded);  // as the window does
            } else {
                gameManager()->rewardQuest(quest);
            }
            game.step(1);
            // An assertion rather than an expectation, because a quest that can't be claimed could
            // keep the outer loop running.
            ASSERT_TRUE(game.phone().server.takeRefusals().empty()) << id;
        }
    }
    EXPECT_EQ(shown, std::ssize(local_quests::all()));
    EXPECT_TRUE(manager().getWeekAllClearReward());

    // A new week brings new missions.
    game.setClock(manager().getFirstWeekQuest()->getExpireTime());
    loginAgain();
    ASSERT_TRUE(manager().getFirstWeekQuest());
    EXPECT_EQ(manager().getFirstWeekQuest()->getStatus(), THQuest::New);
}

TEST_F(QuestFlow, RecipesCountForQuestsOnceTheyAreLearned)
{
    auto recipes = CookManager::shareInstance()->getReceiptList();
    ASSERT_TRUE(recipes && recipes->count() > 0);
    auto* recipe = recipes->at<ReceiptItem>(0);
    // The tasks have no userCnt, so the counts checked below are worked out from the recipe's own
    // state whenever the list is handed over.
    auto told = actions(formatText(R"([{"quest": 5000, "status": 3, "articles": [
        {"no": 1, "req": 37, "objSeq": "%d", "cnt": 1, "passCash": 1},
        {"no": 2, "req": 40, "objSeq": "%d", "cnt": 3, "passCash": 1}]}])",
                                   recipe->getID(), recipe->getID()));
    // A closed recipe counts for nothing, even at step 2. Once it is open, the first task has 1
    // and the second follows the step up to 3 of 3. The row with step 1 comes twice to show that
    // the same state isn't added a second time.
    struct {
        bool open;
        int step, unlocked, improved;
    } cases[] = {{false, 2, 0, 0}, {true, 0, 1, 0}, {true, 1, 1, 1},
                 {true, 1, 1, 1},  {true, 2, 1, 2}, {true, 3, 1, 3}};
    for (auto& c : cases) {
        recipe->setIsOpen(c.open);
        recipe->setUpgradeStep(c.step);
        manager().setQuestData(told);
        EXPECT_EQ(count(5000, 1), c.unlocked) << c.step;
        EXPECT_EQ(count(5000, 2), c.improved) << c.step;
    }
}
