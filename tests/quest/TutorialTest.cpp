/*
 * Plays the whole tutorial through a simulated newcomer who does what the current step asks for,
 * and checks that it can be finished whatever happens on the way. playUntil brings the player to a
 * chosen step, where a test interferes, and a second playUntil shows that the game recovers.
 * Nearly all tests then share expectRewardedOnce, which looks for rewards that are missing or were
 * given twice. The last test covers the intro that comes before the tutorial.
 */
#include <gtest/gtest.h>

#include "data/codes/TutorialSteps.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"
#include "kit/Newcomer.h"
#include "kit/Possessions.h"
#include "kit/Town.h"
#include "kit/TutorialGesture.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

using namespace TutorialStep;
using testkit::Newcomer;

namespace {

// Looks at the server's account as well as the game's own data, since a lost or repeated request
// can leave the two apart.
void expectRewardedOnce(Newcomer& player)
{
    auto& account = player.game->phone().server.account();
    player.game->step(2);
    EXPECT_FALSE(gameManager()->isTutorial());
    EXPECT_EQ(account.user()->text("tutorial"), "1000");
    EXPECT_EQ(account.user()->text("homeLv"), "2");
    // The division drops the last three digits, so any sum from 16,000 to 16,999 passes. A second
    // reward would lift it far above that.
    EXPECT_EQ(account.has("G") / 1000, 16);  // 2,000 at the start and 15,000 as a reward, minus the purchases
    EXPECT_EQ(dataManager()->getUserGold(), account.has("G"));
    EXPECT_EQ(account.has("C"), 20);  // 20 at the start and 2 as a reward, minus a product that was hurried
    // The count must be exactly 1, as a repeated reward would store a second present.
    for (int present : TutorialObject::kRewards) {
        EXPECT_EQ(account.count("storage", present), 1);
        EXPECT_TRUE(dataManager()->haveItemInStorage(present));
    }
}

TEST(Tutorial, FollowingTheArrowsFinishesTheTutorialAndOpensTheFirstCutScene)
{
    // One window has the ratio 3:2 and the other 16:9, so the arrows must point at the right
    // places in both.
    for (Size window : {Size{960, 640}, Size{1280, 720}}) {
        Newcomer player(window);
        ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
        expectRewardedOnce(player);
        EXPECT_TRUE(uiManager()->isOpen(Window::CutScene));
        // An undisturbed player must never cause a request that the server turns down.
        EXPECT_EQ(player.game->phone().server.takeRefusals(), std::vector<std::string>());
        // The next login must neither repeat the reward nor start the tutorial again.
        player.restart();
        expectRewardedOnce(player);
    }
}

TEST(Tutorial, TheObjectThatThePlayerDragsStaysUnderTheFinger)
{
    Newcomer player;
    ASSERT_TRUE(player.playUntil(kPlaceObject)) << player.step();
    player.game->step(1);
    const TillhavenObject* object = nullptr;
    // The object that is being placed is recognised by its edit mode, as other objects may stand
    // on the field too.
    for (auto& child : testkit::Town::field().getChildren()) {
        auto* one = as<TillhavenObject>(child);
        if (one && one->getIsEditMode()) object = one;
    }
    ASSERT_TRUE(object);
    // Reads the object's present place at each call and turns it into the coordinates that the
    // finger uses.
    const auto pixel = [&] { return toGL(object->convertToWorldSpace({0, 20})); };
    const Point from = pixel();
    player.game->down(0, from.x, from.y);
    // Moves in small steps with frames in between, as a real finger does, and checks the distance
    // after each step, not only at the end.
    for (int moved = 0; moved <= 200; moved += 4) {  // to below the guide's message
        player.game->move(0, from.x, from.y + float(moved));
        player.game->frames(3);
        EXPECT_NEAR(pixel().x, from.x, 50) << moved;
        EXPECT_NEAR(pixel().y, from.y + float(moved), 40) << moved;
    }
    player.game->up(0, from.x, from.y + 200);
}

// Something that happens to the player at each step of the tutorial. It is a plain function
// pointer, so the lambdas in the table can't capture anything.
struct Disturbance {
    // Becomes part of the test's name, so it must be unique and consist of letters and digits
    // only.
    const char* name;
    void (*happens)(Newcomer&);
};

// The server is away for a single turn, so whatever that turn sends is lost. It is back before the
// function returns, and the game has to recover by itself.
void loseConnection(Newcomer& player)
{
    player.game->phone().server.unreachable = true;
    player.takeTurn();
    player.game->phone().server.unreachable = false;
}

void turnAway(Newcomer& player)
{
    player.game->background();
    // The clock moves while the game is in the background, so the game finds ten minutes gone when
    // it returns.
    player.game->setClock(Clock::now().seconds + 600);
    player.game->foreground();
    player.game->step(2);
}

// Random taps may buy, open or move things that the tutorial didn't ask for, and the back key may
// close what it needs.
void fumble(Newcomer& player)
{
    auto anywhere = [](uint32_t extent) { return static_cast<float>(Random::below(extent)); };
    for (int i = 0; i < 25; ++i) player.game->tap(anywhere(960), anywhere(640));
    player.game->drag(anywhere(960), anywhere(640), anywhere(960), anywhere(640), 0.2f);
    player.wandered = true;
    player.game->back();
    player.game->step(1);
}

void tapTwice(Newcomer& player)
{
    // The place is read once, so the second tap lands on the same spot even if the first one has
    // already changed the screen.
    const Point at = testkit::tutorialGesture(*player.game, 0).from;
    for (int i = 0; i < 2; ++i) player.game->tap(at.x, at.y);
    player.game->step(1);
}

// Taps the button or object that the step waits for while the HUD is still sliding in.
void hurryAfterRestart(Newcomer& player)
{
    // Switched off for the restart only, so that the taps below come as early as possible.
    player.looksAround = 0;
    player.restart();
    player.looksAround = 1;
    for (int i = 0; i < 40; ++i) {
        // Asked again for every tap, because the target moves while the HUD slides.
        const Point at = testkit::tutorialGesture(*player.game, 0).from;
        player.game->tap(at.x, at.y);
    }
    player.game->step(1);
}

// Drops the object on places where it can't stand: beside the land, and below the buttons, the guide's
// message and the screen's edges.
void dropOffTheLand(Newcomer& player)
{
    for (Point to : {Point{480, 635}, {100, 600}, {900, 600}, {5, 320}, {480, 5}}) {
        // Leaves at once in steps that place nothing, and also when a drop has moved the tutorial
        // on.
        if (!testkit::isPlacing(player.step())) return;
        // The previous drop may have left the object elsewhere, so the drag starts from where it
        // is now.
        const Point from = testkit::tutorialGesture(*player.game, 0).from;
        player.game->drag(from.x, from.y, to.x, to.y, 0.2f);
        player.game->step(0.5f);
    }
    player.wandered = true;
}

// Each entry becomes a test of its own that plays the tutorial from the beginning.
const Disturbance kDisturbances[] = {
    {"Restart", [](Newcomer& player) { player.restart(); }},
    {"LeavingForADay", [](Newcomer& player) { player.game->background(), player.restart(86400); }},
    {"AnotherApp", turnAway},
    {"AnotherAppWhileTheTownLoads",
     [](Newcomer& player) {
         // Gives 1 to 10, for example 4 at step 23. Over the steps, the player leaves at different
         // moments of loading.
         player.turnsAwayAfter = 1 + player.step() % 10;
         player.restart();
     }},
    {"ClockSetBack", [](Newcomer& player) { player.game->setClock(Clock::now().seconds - 60); }},
    {"LostConnection", loseConnection},
    {"DoubleTaps", tapTwice},
    {"HurryAfterARestart", hurryAfterRestart},
    {"DropsOffTheLand", dropOffTheLand},
    {"Fumbling", fumble},
};

class DisturbedTutorial : public ::testing::TestWithParam<Disturbance> {};

TEST_P(DisturbedTutorial, TheTutorialCanBeFinishedDespiteADisturbanceAtEveryStep)
{
    Newcomer player;
    for (int step = kWelcome; step < kCount; ++step) {
        ASSERT_TRUE(player.playUntil(step)) << "stuck at " << player.step() << " on the way to " << step;
        // A disturbance can carry the player past the next step. Such a step is skipped, as it
        // can't be reached again.
        if (player.step() == step) GetParam().happens(player);
    }
    ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
    // If the guide's window is still open, it is confirmed and the game is restarted right away,
    // which must not cost or double the reward.
    if (player.game->tap("notifNpc_btnOk_D")) player.restart();
    ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
    expectRewardedOnce(player);
}

INSTANTIATE_TEST_SUITE_P(Tutorial, DisturbedTutorial, ::testing::ValuesIn(kDisturbances),
                         [](auto& one) { return one.param.name; });

// A login without a connection keeps the shop's tab. The arrow then points at the tab that is already open.
TEST(Tutorial, TheFlowerBedCanBeBoughtWhenTheShopAlreadyShowsItsTab)
{
    Newcomer player;
    ASSERT_TRUE(player.playUntil(kPlaceObject)) << player.step();
    int& connection = player.game->phone().platform.script.connection;
    // Only the login within turnAway runs without a connection. The usual value is put back before
    // the player goes on.
    const int usual = std::exchange(connection, 0);
    turnAway(player);
    connection = usual;
    // The number of turns is limited, so that a game that is stuck fails the check below instead
    // of running for ever.
    for (int turns = 0; turns < 9 && player.step() != kReadAboutShop; ++turns) player.takeTurn();
    ASSERT_EQ(player.step(), kReadAboutShop);
    // The product is tapped by its label, because the arrow points at the tab and not at the bed.
    ASSERT_TRUE(player.game->tap("Rose bed"));
    ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
    expectRewardedOnce(player);
}

TEST(Tutorial, ThePresentsArriveAfterALoginThatFollowsALostConnection)
{
    Newcomer player;
    ASSERT_TRUE(player.playUntil(kTakeReward)) << player.step();
    // The connection fails in the very turn that takes the reward.
    loseConnection(player);
    // OK in the message, the login, and the gift card once more
    for (int turns = 0; turns < 9 && player.game->phone().server.account().user()->text("tutorial") != "1000";
         ++turns)
        player.takeTurn();
    expectRewardedOnce(player);
}

// In the tutorial one grain of wheat is enough for the mill.
TEST(Tutorial, AfterATutorialWithAPauseTheMillTakesWhatItSays)
{
    Newcomer player;
    ASSERT_TRUE(player.playUntil(kOpenInventoryToSell)) << player.step();
    // This restart is the pause. The mill's lower need during the tutorial must not outlast it.
    player.restart();
    ASSERT_TRUE(player.playUntil(kFinished)) << player.step();
    // The town takes over the game, so `player` has none from here on.
    testkit::Town town(std::move(player.game));
    town.closeWindows();
    Ref<MapObj> wheat = MapObj::mapObjWithID(TutorialObject::kIngredient);
    // The wheat is added to the game and to the account alike, or the comparison at the end would
    // find a difference.
    dataManager()->addItemToInven(wheat, 5);
    town.put("inven", TutorialObject::kIngredient, 5);
    town.tap(town.object(TutorialObject::kFactory));
    // The mill takes 2 of the 5 grains, no longer the single one of the tutorial.
    EXPECT_EQ(dataManager()->existItemInInven(std::to_string(TutorialObject::kIngredient)), 3);
    EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
}

TEST(Tutorial, APurseThatLacksTheFirstSeedsPriceIsCorrected)
{
    Newcomer player;
    ASSERT_TRUE(player.playUntil(kSow));
    // Changes only the game's own purse and not the account. The seeds can be bought only after
    // the game has corrected it.
    dataManager()->setUserGold("1");
    EXPECT_TRUE(player.playUntil(kWater)) << player.step();
}

// Otherwise the player would water a field that is empty for the server, or harvest a dry one, and wait for
// the crop for ever.
TEST(Tutorial, FieldWorkThatASlowServerRefusesIsDoneAgain)
{
    for (auto [work, delay] : {std::pair{kEndSowing, 2}, {kWater, 5}}) {
        Newcomer player;
        ASSERT_TRUE(player.playUntil(work)) << player.step();
        player.game->phone().platform.script.replyDelay = float(delay);
        // Only one request is refused, but the delay stays until the end. The game has therefore
        // moved on by the time it hears of the refusal.
        player.game->phone().server.refusalsToCome = 1;
        EXPECT_TRUE(player.playUntil(kFinished)) << player.step();
    }
}

TEST(Intro, TheIntroShowsFiveSlidesBeforeTheLoadingScreen)
{
    testkit::Game game;
    game.writeFile("assets/setting", R"({"languageset":"1","auto_login":"1"})");
    game.launch();
    game.passProfile();
    for (int i = 0; i < 600 && !gameManager()->getPlayingIntro(); ++i) game.frames(1);
    game.frames(2);
    game.tap(5, 5);  // too early: the tap is ignored
    game.step(0.4f);
    // The last slide is listed twice because the first tap on it doesn't end it. The second tap
    // comes while the intro is closing or about to close.
    for (const char* slide : {"intro_S1", "intro_S2", "intro_S3", "intro_S4", "intro_S5", "intro_S5"}) {
        EXPECT_TRUE(game.shows(slide)) << slide;
        game.tap(950, 630);
    }
    // The bell rings once, although the last slide was tapped twice.
    EXPECT_EQ(
        std::ranges::count_if(game.sounds(), [](auto& sound) { return contains(sound, "effect_Bell"); }), 1);
    game.step(1.7f);
    EXPECT_FALSE(gameManager()->getPlayingIntro());
    EXPECT_TRUE(game.waitFor([] { return gameManager()->isTutorial(); }));
}

}  // namespace
