/*
 * Opens the saved folder of an earlier player with the current game and checks that level, gold,
 * texts and settings survive. The fixture works on a copy of the folder, so a test can write to it
 * freely, and start() launches a game on that copy. A second start() goes on from what the first
 * one left there, which lets a test pass from one app package to the next. The other test hands
 * the started game to a Town and plays on to the next level.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "data/records/UserData.h"
#include "data/store/DataManager.h"
#include "engine/io/Files.h"
#include "game/flow/GameManager.h"
#include "kit/Folders.h"
#include "players/Farmer.h"
#include "ui/screens/UIManager.h"

namespace fs = std::filesystem;

namespace {

constexpr int kCorn = 1;

// A player's folder from December 2026 (see returning/README.md), opened by the current game.
class ReturningPlayer : public testing::Test {
protected:
    ReturningPlayer() : folder_(testkit::emptyFolder())
    {
        fs::copy(testkit::sourceFolder() + "/tests/players/returning", folder_, fs::copy_options::recursive);
    }
    // Deletes the links that nextApp() made without following them, so the real app folder stays
    // whole.
    ~ReturningPlayer() override { fs::remove_all(folder_); }

    // Starts the game, and checks that it shows neither the profile form nor the intro of a new player.
    void start(const std::string& app = testkit::appFolder())
    {
        constexpr int64_t kLeft = 1715597369, kHour = 3600;
        // Destroys the old game first. The assignment below alone would construct the new one
        // while the old one still existed.
        game = nullptr;
        game = std::make_unique<testkit::Game>(Size{1280, 720}, folder_);
        // The first start comes 3600 seconds after kLeft, the second 7200, so time never runs
        // backwards between launches.
        game->setClock(kLeft + kHour * ++starts_);
        Files::shared().setAppFolder(app);
        game->launch();
        // Remembers a greeting across the polls, as one that closed before the data was ready
        // would escape a single check at the end.
        bool isGreetedAsNew = false;
        EXPECT_TRUE(game->waitFor([&] {
            isGreetedAsNew = isGreetedAsNew || gameManager()->getPlayingIntro() ||
                             uiManager()->isOpen(Window::NewProfile) || game->shows("StartHold_btnStart_D");
            return gameManager()->isDataReady() && !uiManager()->hasLoadingScene();
        }));
        EXPECT_FALSE(isGreetedAsNew);
    }

    // Creates an app package in which corn has another name, with the tool that makes every package.
    std::string nextApp() const
    {
        const std::string next = folder_ + "next", file = "en_CropNameTable.strings";
        const std::string names = Files::shared().read(folder_ + "assets/" + file).value_or("");
        Files::shared().write(next + "/game/" + file, replaceAll(names, "Corn", "Maize"));
        const std::string pack =
            formatText("%s %s/app game %s/game >%s/log",
                       testkit::quoted(testkit::programFolder() + "/pack_app"), next, next, next);
        EXPECT_EQ(std::system(pack.c_str()), 0);
        // Fills the package up with the files that the tool didn't write. Those it did write are
        // skipped, so the renamed table wins.
        for (auto& own : fs::directory_iterator(testkit::appFolder())) {
            const fs::path link = next + "/app/" + own.path().filename().string();
            if (!fs::exists(link)) fs::create_symlink(own.path(), link);
        }
        return next + "/app";
    }

    std::unique_ptr<testkit::Game> game;

private:
    std::string folder_;
    int starts_ = 0;
};

}  // namespace

TEST_F(ReturningPlayer, AnOldPlayersTownIsKeptAndTheFilesAreUpdated)
{
    start();
    EXPECT_EQ(dataManager()->getMyUserData()->getNick(), "Farmer");
    EXPECT_EQ(dataManager()->getMyLevel(), 22);
    EXPECT_EQ(dataManager()->getUserGold(), 164385);
    EXPECT_EQ(dataManager()->getLocaleItemName(kCorn), "Corn");

    dataManager()->setBGMMode(false);
    start(nextApp());
    EXPECT_EQ(dataManager()->getLocaleItemName(kCorn), "Maize");
    EXPECT_EQ(dataManager()->getMyLevel(), 22);
    EXPECT_FALSE(dataManager()->getBGMMode());
    EXPECT_FALSE(uiManager()->getLvUpView());  // the level isn't new
}

TEST_F(ReturningPlayer, AnOldPlayerCanContinueToPlay)
{
    start();
    // The town owns the game from here on, and the fixture's pointer is null.
    testkit::Town town(std::move(game));
    town.setFrameRate(20);
    Farmer farmer(town);
    farmer.comeBack();
    farmer.use("the fields of then", &Farmer::workAllFieldsAtOnce);
    farmer.playUntil(23);
    farmer.comeBack();
}
