#include <gtest/gtest.h>

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "kit/Game.h"
#include "ui/screens/UIManager.h"

namespace {

DataManager& store() { return *dataManager(); }

class Visit : public testing::Test {
protected:
    Visit() : game({1280, 720})
    {
        EXPECT_TRUE(game.launchToTown());
        game.requests();
    }
    // As the friends' window does it.
    void visit(const std::string& userId, int mode)
    {
        uiManager()->setMenuMode(mode);
        gameManager()->showFriendTown(userId);
        game.step(4);
    }
    bool asked(const std::string& act)
    {
        bool found = false;
        for (auto& request : game.requests()) found = found || request.starts_with(act + " ");
        return found;
    }
    static void expectHome(bool home)
    {
        EXPECT_EQ(store().isMyTown(), home);
        EXPECT_EQ(uiManager()->getIsMyTown(), home);
        EXPECT_FALSE(uiManager()->hasLoadingScene());
    }

    testkit::Game game;
};

}  // namespace

TEST_F(Visit, TheNeighboursTownNeedsNoServer)
{
    visit("Zarer", MenuMode::kNeighbourTown);
    expectHome(false);
    EXPECT_FALSE(asked("visitFriend"));
    gameManager()->showMyTown();
    game.step(4);
    expectHome(true);
}

TEST_F(Visit, AFriendsTownComesFromTheServerAndTheBackgroundLeadsHome)
{
    visit("2001", MenuMode::kFriendTown);
    EXPECT_TRUE(asked("visitFriend"));
    expectHome(false);
    EXPECT_EQ(store().getFUID(), "2001");
    game.background();
    game.foreground();
    game.step(6);
    expectHome(true);
}

TEST_F(Visit, OnlyOwnTownsOpenWithoutAPurchase)
{
    constexpr int kNotOwned = 92005;
    gameManager()->openMultiTown(kNotOwned);
    game.step(1);
    expectHome(true);
    EXPECT_TRUE(uiManager()->isOpen(Window::MultiTown)) << game.tree();
}
