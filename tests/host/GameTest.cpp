/*
 * Plays the game as a player would, by tapping buttons that are looked up by name and letting
 * frames pass, and then checks what the game sent out. The requests to the server and the commands
 * to the phone are read back from the test kit's Game, and acts and has reduce the requests to
 * names that are easy to compare. The tests cover a first start, a return to the town with a
 * switch to another app, and the question before leaving.
 */
#include "kit/Game.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "game/flow/GameManager.h"
#include "host/phone/PhoneDialogs.h"

namespace {

using Lines = std::vector<std::string>;

// The names of the acts, without their parameters.
Lines acts(testkit::Game& game)
{
    Lines names;
    // A request reads as its act, a space and the parameters. Without a space, find returns npos
    // and substr keeps the whole text.
    for (auto& request : game.requests()) names.push_back(request.substr(0, request.find(' ')));
    return names;
}

bool has(const Lines& lines, const std::string& line)
{
    return std::ranges::find(lines, line) != lines.end();
}

}  // namespace

TEST(Game, ANewPlayerChoosesALanguageAndStarts)
{
    testkit::Game game({1280, 720});
    game.launch();
    auto play = [&](const std::string& button) {
        // Waits at most 1200 frames for the button, so that a missing one fails at the tap below
        // instead of hanging the test.
        for (int i = 0; i < 1200 && !game.shows(button); ++i) game.frames(1);
        game.frames(30);
        EXPECT_TRUE(game.tap(button)) << button;
    };
    play("language_btnEng_D");
    play("StartHold_btnStart_D");
    for (int i = 0; i < 7200 && !gameManager()->isDataReady(); ++i) game.frames(1);

    Lines expected = {"set_game_language \"0\"",
                      "device_userinfo",
                      "set_change_idp \"4\"",
                      "device_login \"4\"",
                      "device_userinfo",
                      "set_change_idp \"4\"",
                      "device_auth_token",
                      "get_device",
                      "get_imei",
                      "get_macaddress",
                      "get_osversion",
                      "get_uuid",
                      "get_appversion_name",
                      "get_telecom",
                      "get_country",
                      "get_devkey",
                      "get_internet_connection"};
    Lines sent = game.commands();
    // Stops here if too little was sent, as the range below would otherwise reach past the end of
    // sent.
    ASSERT_GT(sent.size(), expected.size());
    EXPECT_EQ(Lines(sent.begin(), sent.begin() + static_cast<long>(expected.size())), expected);
    EXPECT_EQ(acts(game).front(), "setLogin");
}

TEST(Game, AReturningPlayerStartsWithoutQuestionsAndCanSwitchApps)
{
    testkit::Game game;
    ASSERT_TRUE(game.launchToTown());
    EXPECT_TRUE(has(acts(game), "setLogin"));
    game.step(1);
    // Takes away what was sent so far, so that the comparison below sees just the time in the
    // background.
    acts(game);

    game.background();
    game.step(5);
    EXPECT_EQ(acts(game), Lines{});
    game.foreground();
    game.step(5);
    EXPECT_TRUE(has(acts(game), "getRecentData"));
}

TEST(Game, TheGameEndsOnlyWhenThePlayerConfirms)
{
    testkit::Game game;
    ASSERT_TRUE(game.launchToTown());
    game.step(1);  // the first tap would hit the loading sign of the villagers' list
    auto dialogs = make<PhoneDialogs>();
    int left = 0;
    auto ask = [&] {
        dialogs->askToLeave([&] { ++left; });
        game.step();
        return game.shows("Leave the game?");
    };
    EXPECT_TRUE(ask());
    EXPECT_TRUE(game.tap("notifSelect_btnCancle_D"));
    EXPECT_FALSE(game.shows("Leave the game?"));
    EXPECT_TRUE(ask());
    EXPECT_FALSE(ask());  // pressing the back key again closes the question
    EXPECT_EQ(left, 0);
    EXPECT_TRUE(ask());
    EXPECT_TRUE(game.tap("notifSelect_btnOk_D"));
    EXPECT_EQ(left, 1);
}
