/*
 * Plays a new player from an empty folder through the tutorial, then on to level five by taps,
 * with two returns to the game on the way.
 */
#include <gtest/gtest.h>

#include "data/codes/TutorialSteps.h"
#include "data/records/UserData.h"
#include "data/store/DataManager.h"
#include "kit/Newcomer.h"
#include "players/Farmer.h"
#include "ui/screens/UIManager.h"

namespace {

using testkit::Newcomer;

TEST(Newcomer, ANewPlayerReachesLevelFiveByTapsAlone)
{
    Newcomer newcomer({1280, 720}, Newcomer::Start::OnAnEmptyFolder);
    ASSERT_TRUE(newcomer.playUntil(TutorialStep::kFinished)) << newcomer.step();

    newcomer.game->step(3);
    EXPECT_TRUE(uiManager()->isOpen(Window::CutScene));
    EXPECT_FALSE(uiManager()->isOpen(Window::GlobalNotice)) << "it would hide the cut-scene";

    // The running game moves into the town, so `newcomer` no longer has one after this line.
    testkit::Town town(std::move(newcomer.game));
    town.setFrameRate(20);
    Farmer farmer(town);
    farmer.playUntil(3);
    farmer.comeBack();
    farmer.playUntil(5);
    farmer.comeBack();
    EXPECT_EQ(dataManager()->getMyUserData()->getNick(), "Farmer");
}

}  // namespace
