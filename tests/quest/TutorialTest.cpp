#include <gtest/gtest.h>

#include <filesystem>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"
#include "kit/Town.h"
#include "quest/tutorial/TutorialArrow.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

using namespace TutorialStep;

namespace {

void findArrows(Node* node, std::vector<TutorialArrow*>& found)
{
    if (auto* arrow = as<TutorialArrow>(node); arrow && arrow->isShown()) found.push_back(arrow);
    for (auto& child : node->getChildren()) findArrows(child, found);
}

// A new player who does what the tutorial shows, and knows nothing else.
class Newcomer {
public:
    explicit Newcomer(Size window = {960, 640}) : window_(window)
    {
        folder_ = testkit::World().folder();  // a fresh name
        game = std::make_unique<testkit::Game>(window_, folder_);
        game->installAssets();
        game->writeFile("assets/setting", R"({"languageset":"1","auto_login":"1","init":"1"})");
        launch();
    }
    ~Newcomer()
    {
        game.reset();
        std::filesystem::remove_all(folder_);
    }

    static int step() { return gameManager()->tutorialStep(); }
    void restart(int64_t pause = 60)  // without a goodbye: what is queued is lost
    {
        int64_t now = Clock::now().seconds;
        game.reset();
        game = std::make_unique<testkit::Game>(window_, folder_);
        game->setClock(now + pause);
        launch();
    }

    // False: it is stuck.
    bool playUntil(int goal)
    {
        while (misses_ < 9 && step() < goal) takeTurn();
        return step() >= goal;
    }

    void takeTurn()
    {
        int before = step();
        for (const char* wayBack : {"notifNpc_btnOk_D", "StartHold_btnStart_D"}) {  // after a failed request
            if (game->tap(wayBack)) return ++misses_, waitForTown();
        }
        if (before == kPlaceObject || before == kConfirmHouseSize) findFreeGround();
        if (game->shows("notifSelect_item_bg") && before != kConfirmUpgrade) game->back(), game->step(1);
        if (auto unmarked = kWithoutArrow.find(before); unmarked != kWithoutArrow.end())
            game->tap(unmarked->second);
        else if (!followArrow())
            game->tap(window_.width / 2, 130);
        for (int i = 0; i < 40 && step() == before; ++i) game->step(0.1f);
        misses_ = step() == before ? misses_ + 1 : 0;
        game->step(0.8f);
    }

    std::unique_ptr<testkit::Game> game;
    bool wandered = false;  // the view may be anywhere

private:
    // Steps at which the message alone names the button.
    inline static const std::map<int, const char*> kWithoutArrow = {{kPlaceObject, "edit_circleBtnOk_D"},
                                                                    {kConfirmHouseSize, "edit_circleBtnOk_D"},
                                                                    {kTakeReward, "getItem_btnOk_D"}};

    void launch()
    {
        const bool isNew = !game->phone().server.account().user();
        game->launch();
        if (isNew) game->passProfile();
        waitForTown();
    }
    void waitForTown()
    {
        game->step(0.5f);
        for (int i = 0; i < 600 && (!gameManager()->isDataReady() || uiManager()->hasLoadingScene()); ++i)
            game->step(0.1f);
        game->step(1);
    }
    void findFreeGround()
    {
        using testkit::Town;
        auto children = Town::field().getChildren();
        for (auto& child : std::vector(children.begin(), children.end())) {
            auto* object = as<TillhavenObject>(child);
            if (!object || !object->getIsEditMode()) continue;
            auto foot = [record = object->getMapObj()] {
                float col = float(record->getCol() + record->endCol()) / 2;
                float row = float(record->getRow() + record->endRow()) / 2;
                Town::look(col, row);
                return Town::pixelOf(col, row);
            };
            for (int row = 20; row > 0 && !object->isPlace(); row -= 2) {
                Point from = foot(), to = Town::pixelOf(10, float(row));
                game->drag(from.x, from.y, to.x, to.y, 0.1f);
            }
            if (misses_ > 0) foot();
        }
    }
    bool followArrow()
    {
        float reach = misses_ % 2 == 0 ? 70 : 110;  // from the arrow's middle; a badge may lie in between
        constexpr Point kWays[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
        std::vector<TutorialArrow*> arrows;
        findArrows(Director::shared().getRunningScene(), arrows);
        if (arrows.empty()) return false;
        Point at = toGL(arrows.back()->convertToWorldSpace(kWays[arrows.back()->getDirection()] * reach));
        if (wandered && misses_ > 1) {  // pulls the town back into view
            Point way = (Point{window_.width / 2, window_.height / 2} - at) * 0.3f;
            game->drag(window_.width / 2, 200, window_.width / 2 + way.x, 200 + way.y, 0.2f);
            at = toGL(arrows.back()->convertToWorldSpace(kWays[arrows.back()->getDirection()] * reach));
        }
        EXPECT_TRUE(wandered || Rect({}, window_).contains(at)) << "step " << step();
        game->tap(at.x, at.y);
        return true;
    }

    Size window_;
    int misses_ = 0;
    std::string folder_;
};

void expectRewardedOnce(Newcomer& player)
{
    auto& account = player.game->phone().server.account();
    player.game->step(2);
    EXPECT_FALSE(gameManager()->isTutorial());
    EXPECT_EQ(account.user()->text("tutorial"), "1000");
    EXPECT_EQ(account.user()->text("homeLv"), "2");
    EXPECT_EQ(account.has("G") / 1000, 16);  // 2,000 at the start, less the purchases, and 15,000
    EXPECT_EQ(dataManager()->getUserGold(), account.has("G"));
    for (int present : TutorialObject::kRewards) {
        EXPECT_EQ(account.count("storage", present), 1);
        EXPECT_TRUE(dataManager()->haveItemInStorage(present));
    }
}

TEST(Tutorial, CanBeFinishedByItsArrowsAndLeadsToTheFirstCutScene)
{
    for (Size window : {Size{960, 640}, Size{1280, 720}}) {
        Newcomer player(window);
        ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
        expectRewardedOnce(player);
        EXPECT_TRUE(uiManager()->isOpen(Window::CutScene));
        EXPECT_EQ(player.game->phone().server.takeRefusals(), std::vector<std::string>());
        player.restart();
        expectRewardedOnce(player);
    }
}

struct Disturbance {
    const char* name;
    void (*happens)(Newcomer&);
};

void loseConnection(Newcomer& player)
{
    player.game->phone().server.unreachable = true;
    player.takeTurn();
    player.game->phone().server.unreachable = false;
}

void turnAway(Newcomer& player)
{
    player.game->background();
    player.game->setClock(Clock::now().seconds + 600);
    player.game->foreground();
    player.game->step(2);
}

void fumble(Newcomer& player)
{
    auto anywhere = [](uint32_t extent) { return static_cast<float>(Random::below(extent)); };
    for (int i = 0; i < 25; ++i) player.game->tap(anywhere(960), anywhere(640));
    player.game->drag(anywhere(960), anywhere(640), anywhere(960), anywhere(640), 0.2f);
    player.wandered = true;
    player.game->back();
    player.game->step(1);
}

const Disturbance kDisturbances[] = {
    {"Restart", [](Newcomer& player) { player.restart(); }},
    {"LeavingForADay", [](Newcomer& player) { player.game->background(), player.restart(86400); }},
    {"AnotherApp", turnAway},
    {"LostConnection", loseConnection},
    {"Fumbling", fumble},
};

class DisturbedTutorial : public ::testing::TestWithParam<Disturbance> {};

TEST_P(DisturbedTutorial, CanBeFinishedWhenItHappensAtEveryStep)
{
    Newcomer player;
    for (int step = kWelcome; step < kCount; ++step) {
        ASSERT_TRUE(player.playUntil(step)) << "stuck at " << player.step() << " on the way to " << step;
        if (player.step() == step) GetParam().happens(player);
    }
    ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
    if (player.game->tap("notifNpc_btnOk_D")) player.restart();
    ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
    expectRewardedOnce(player);
}

INSTANTIATE_TEST_SUITE_P(Tutorial, DisturbedTutorial, ::testing::ValuesIn(kDisturbances),
                         [](auto& one) { return one.param.name; });

TEST(Intro, FiveSlidesLeadToTheLoading)
{
    testkit::Game game;
    game.writeFile("assets/setting", R"({"languageset":"1","auto_login":"1"})");
    game.launch();
    game.passProfile();
    for (int i = 0; i < 600 && !gameManager()->getPlayingIntro(); ++i) game.frames(1);
    game.frames(2);
    game.tap(5, 5);  // too early
    game.step(0.4f);
    for (const char* slide : {"intro_S1", "intro_S2", "intro_S3", "intro_S4", "intro_S5", "intro_S5"}) {
        EXPECT_TRUE(game.shows(slide)) << slide;
        game.tap(950, 630);
    }
    EXPECT_EQ(
        std::ranges::count_if(game.sounds(), [](auto& sound) { return contains(sound, "effect_Bell"); }), 1);
    game.step(1.7f);
    EXPECT_FALSE(gameManager()->getPlayingIntro());
    EXPECT_TRUE(game.waitFor([] { return gameManager()->isTutorial(); }));
}

}  // namespace
