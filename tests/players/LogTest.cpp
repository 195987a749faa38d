/*
 * Runs the separate program `drive` on a scripted walk through the game's windows and checks that
 * it ends normally, answers without errors and leaves its log empty.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "data/Prelude.h"
#include "engine/io/Files.h"
#include "kit/Folders.h"
#include "kit/Game.h"

namespace {

// A walk through the windows, as commands of the program `drive`.
constexpr const char* kWalk[] = {
    "tap \"gnv_btnShop_D\"",
    "tap \"gnv_btnShop_tip_btnShop_D\"",
    "tap \"Shop_Menu_Tab_08\"",
    "tap 140 450",  // the first pack of cash
    "tap \"notifSelect_btnOk_D\"",
    "back",
    "tap \"gnv_btnTrade_D\"",
    "back",
    "tap \"gnv_btnMessage_D\"",
    "tap \"msgCenter_btnClose_D\"",
    "tap \"gnv_btnFriend2_D\"",
    "tap 716 600",  // the last friend
    "tap \"gnvFriend_btnBackhome_D\"",
    "tap \"gnv_btnTool_D\"",
    "tap \"gnv_ex_btnStorage_D\"",
    "back",
    "tap \"gnv_btnTool_D\"",
    "tap \"gnv_ex_btnAlbum_D\"",
    "tap \"VillagerItem_700002\"",
};

}  // namespace

// `drive` writes the game's log to its error output.
TEST(Log, OrdinaryPlayLogsNothing)
{
    // File names are appended directly, so the folder's path must end with a separator.
    const std::string folder = testkit::emptyFolder(),
                      drive = testkit::quoted(testkit::programFolder() + "/drive");
    // Each tap is followed by three steps, which give the window time to open or close before the
    // next command.
    std::string commands = "town\nstep 2\n";
    for (const char* command : kWalk) commands += formatText("%s\nstep 3\n", command);
    Files::shared().write(folder + "commands", commands + "quit\n");

    EXPECT_EQ(
        std::system(formatText("%s <%scommands >%sanswers 2>%slog", drive, folder, folder, folder).c_str()),
        0);
    // The fallback contains "error:", so a missing file fails the next check.
    const std::string answers = Files::shared().read(folder + "answers").value_or("error: no answers");
    EXPECT_FALSE(contains(answers, "error:")) << answers;
    // A log that can't be read becomes "no log", which differs from an empty one and fails too.
    EXPECT_EQ(Files::shared().read(folder + "log").value_or("no log"), "");
    std::filesystem::remove_all(folder);
}
