/*
 * Checks how gold, hearts, eco points and experience get from the stored record to the bars on the
 * screen, and what a change of level causes besides. The tests on Purse write a value to the
 * store, call the rule that refreshes it and then read the bars. The test on Experience plays
 * through the windows of a restarted town instead. Values stay in the store from one case to the
 * next until they are overwritten.
 */
#include <gtest/gtest.h>

#include "Bars.h"
#include "data/codes/ShopCodes.h"
#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/Home.h"
#include "kit/Game.h"
#include "quest/model/QuestManager.h"

namespace {

DataManager& store() { return *dataManager(); }
UserStateManager& rules() { return *userState(); }

class Purse : public testing::Test {
protected:
    void SetUp() override
    {
        ASSERT_TRUE(game.launchToTown());
        bars = Bars::shown();
    }
    // Returns the commands to the phone's side after a level-up, without the two that every level causes.
    std::string reported(int from, int to)
    {
        store().setUserLevel(std::to_string(from));
        // Takes away the commands gathered so far, so that the loop below sees just those that
        // setLevel causes.
        game.commands();
        gameManager()->setLevel(to, true);
        std::string all;
        for (auto& command : game.commands()) {
            bool opens = command.starts_with("google_play_unlock_achievement");
            if (!opens && !command.starts_with("plugin_adx_achieve")) continue;
            // Cuts from the first "level" up to the last quote, which leaves level_15 or level16.
            // Neither prefix contains the word "level", so the search can't stop too early.
            auto name = command.find("level");
            all += (opens ? " open:" : " event:") + command.substr(name, command.rfind('"') - name);
        }
        return all;
    }

    testkit::Game game{{1280, 720}};
    Ref<Bars> bars;
};

}  // namespace

TEST_F(Purse, AmountsInTheHudAreLimited)
{
    store().setMaxHeartCount(500);
    struct {
        const char *gold, *hearts;
        // Gold is shown up to 999999999 and hearts up to the maximum set above: 1000000500 and 501
        // become 999999999 and 500, while amounts at the limit pass unchanged.
        int shownGold, shownHearts;
    } cases[] = {
        {"12", "30", 12, 30}, {"999999999", "500", 999999999, 500}, {"1000000500", "501", 999999999, 500}};
    for (auto& it : cases) {
        store().setUserGold(it.gold);
        store().setUserHeart(it.hearts);
        rules().updateUserGold();
        rules().updateUserHeart();
        EXPECT_EQ(bars->gold, it.shownGold);
        EXPECT_EQ(bars->hearts, it.shownHearts);
        EXPECT_EQ(store().getUserGold(), std::stoi(it.gold)) << "the record keeps all of it";
    }
}

TEST_F(Purse, EcoPointsAreShownAsTheUsedPartOfAll)
{
    rules().updateUserEco();
    EXPECT_EQ(bars->eco, store().getUsedEcoPoint());
    EXPECT_GT(bars->ecoRatio, 0);
    EXPECT_LT(bars->ecoRatio, 1);
    // This record has no town objects, so the total that the ratio refers to becomes 0. The ratio
    // must then be 0 as well: the NaN of a plain 0/0 would fail the last check.
    auto townless = JsonUtil::parse(R"({"host": "game", "uid": "me", "lv": 1, "exp": 0, "homeLv": 1,
        "homeTc": 0, "gold": 0, "cash": 0, "heart": 0, "coupon": 0, "market": 0, "nick": "", "pic": ""})");
    store().setUserInfo(townless);
    store().updateTownData();
    ASSERT_EQ(store().getEcoPoint(), 0);
    rules().updateUserEco();
    EXPECT_EQ(bars->ecoRatio, 0);
}

TEST_F(Purse, TheLevelBarShowsTheProgressToTheNextLevel)
{
    struct {
        int level;
        const char* exp;
        // The part of the way from the start of this level to the next one, not of all experience:
        // 140550 is where level 39 begins and gives 0, and 45 of the 60 points of level 1 give
        // 0.75.
        float ratio;
    } cases[] = {{1, "0", 0}, {1, "45", 0.75f}, {3, "240", 0.5f}, {39, "140550", 0}};
    for (auto& it : cases) {
        store().setUserLevel(std::to_string(it.level));
        store().setUserExp(it.exp);
        rules().updateUserExp();
        EXPECT_EQ(bars->level, it.level);
        EXPECT_FLOAT_EQ(bars->levelRatio, it.ratio) << it.level << " " << it.exp;
    }
}

TEST_F(Purse, NewLevelsUnlockAchievementsAndAreReported)
{
    struct {
        int from, to;
        // A jump that ends on a multiple of five opens just that one: 14 to 20 leaves out
        // level_15. From 14 to 22 both that were passed are opened, but 14 to 27 and 35 to 41 open
        // none. The event names the level reached, and not each level has one: 16 does, 22
        // doesn't.
        const char* reported;
    } cases[] = {
        {14, 15, " open:level_15"},
        {14, 20, " open:level_20"},
        {14, 22, " open:level_15 open:level_20"},
        {15, 22, " open:level_20"},
        {12, 16, " open:level_15 event:level16"},
        {24, 26, " open:level_25 event:level26"},
        {30, 38, " open:level_35"},
        {36, 41, " open:level_40"},
        {14, 27, ""},
        {35, 41, ""},
        {1, 2, " event:level2"},
        {20, 20, ""},
    };
    constexpr int kWithGameService = 2;
    store().setAuthType(kWithGameService);
    for (auto& it : cases) EXPECT_EQ(reported(it.from, it.to), it.reported) << it.from << " " << it.to;
    store().setAuthType(0);
    EXPECT_EQ(reported(12, 16), " event:level16");
}

TEST_F(Purse, OnlyTheServerCanLowerTheLevel)
{
    constexpr int kOld = 39;
    struct {
        int mode, level;
        bool fromServer;
        // By itself the game can raise the level in the player's own town but not lower it, and in
        // another's town even a rise is ignored. The server's level counts in both, except for 0.
        int then;
    } cases[] = {
        {MenuMode::kTown, 40, false, 40},         {MenuMode::kTown, 38, false, kOld},
        {MenuMode::kFriendTown, 40, false, kOld}, {MenuMode::kNeighbourTown, 40, false, kOld},
        {MenuMode::kFriendTown, 40, true, 40},    {MenuMode::kTown, 38, true, 38},
        {MenuMode::kTown, 0, true, kOld},
    };
    for (auto& it : cases) {
        store().setUserLevel(std::to_string(kOld));
        uiManager()->setMenuMode(it.mode);
        bars->cookingRefreshed = bars->trainRefreshed = 0;
        gameManager()->setLevel(it.level, it.fromServer);
        EXPECT_EQ(store().getMyLevel(), it.then) << it.mode << " " << it.level;
        EXPECT_EQ(bars->level, it.then);
        // Compared with a bool: 1 after a rise to 40, otherwise 0, also after the server's drop to
        // 38. The cooking refresh comes even when the level stays.
        EXPECT_EQ(bars->trainRefreshed, it.then == 40);
        EXPECT_EQ(bars->cookingRefreshed, 1);
    }
}

TEST_F(Purse, MissingCashLeadsToTheCashShop)
{
    rules().openCashShop();
    game.step(1);
    auto* ui = uiManager();
    ASSERT_TRUE(ui->isOpen(Window::Npc));
    ui->setScrollingShopItemID(3);
    rules().npcBtnSelected();
    EXPECT_FALSE(ui->isOpen(Window::Npc));
    EXPECT_TRUE(ui->isOpen(Window::Shop));
    EXPECT_EQ(ui->getSelectedShopTabType(), 7);
    EXPECT_EQ(ui->getScrollingShopItemID(), -1);
}

class Experience : public Home {
public:
    // The second mission of the week gives experience.
    void completeTwoMissions()
    {
        for (int mission = 0; mission < 2; ++mission) {
            uiManager()->closeWeeklyQuestView(false);
            store().setScrollBarPosition(ScrollMemory::kWeeklyQuests, {});
            uiManager()->openWeeklyQuestView();
            town->step(0.1f);
            for (auto* button :
                 {"weeklyMission_btn_pass_D", "notifSelect_btnOk_D", "weeklyMission_btn_comp_D"})
                press(button);
        }
    }
    void useCoupon()
    {
        openHouse("MyHouse_Menu_Tab_05");
        press("coupon_SubMenu_Tab_02");
        press("coupon_btnUse_D");
        confirm();
        confirm();
    }
};

TEST_F(Experience, ANewLevelBringsItsQuestsWhateverGaveTheExperience)
{
    constexpr int kLevel = 35, kItsQuest = 1052, kCoupon = 410101;
    const std::pair<const char*, void (Experience::*)()> cases[] = {
        {"a weekly mission", &Experience::completeTwoMissions}, {"a coupon", &Experience::useCoupon}};
    town.account().list("couponbook")->add(formatText("7001|%d|50|A|1|0", kCoupon));
    for (auto& [source, gain] : cases) {
        SCOPED_TRACE(source);
        // One point short of level 35, so the smallest gain is enough. Each round sets this anew,
        // because the round before left the account at the higher level.
        town.set("lv", kLevel - 1).set("exp", store().requiredExpToCurrentLevel(kLevel) - 1).set("cash", 100);
        town.restart();
        ASSERT_FALSE(questManager()->findQuest(kItsQuest));
        (this->*gain)();
        town->step(2);
        EXPECT_TRUE(questManager()->findQuest(kItsQuest));
        EXPECT_TRUE(uiManager()->isOpen(Window::LevelUp));
        press("C_btnClose_D");
        town->step(12);
        EXPECT_FALSE(uiManager()->isOpen(Window::LevelUp)) << "opens a second time";
    }
}
