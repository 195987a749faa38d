/*
 * Checks the exact commands, and their order, that the invitations send to the phone.
 */
#include <gtest/gtest.h>

#include "data/store/DataManager.h"
#include "game/platform/PlatformInviteManager.h"
#include "kit/Game.h"

TEST(Invites, InvitationsAreSentThroughThePhone)
{
    testkit::Game game({1280, 720});
    ASSERT_TRUE(game.launchToTown());
    auto* invites = PlatformInviteManager::getInstance();
    // Takes away the commands of the launch, so that the comparison below sees only those of the
    // invitations.
    game.commands();
    // The second question is asked only because the first answer is false; both commands are
    // expected below.
    EXPECT_FALSE(invites->isInstalledLine() || invites->isInstalledKakao());
    invites->inviteLine("milk & honey");
    invites->inviteKakao("55");
    invites->inviteFacebook();

    auto text = [](const char* key) { return dataManager()->getLocaleString(key); };
    // In the link, "milk & honey" has its spaces as "+" and its "&" as "%26", since a bare "&"
    // would end the text parameter.
    const std::vector<std::string> expected = {
        "is_installed_line",
        "is_installed_kakao",
        R"(open_browser_url "https://tillhaven.example/line?text=milk+%26+honey")",
        formatText(R"(invite_kakao "55" "%s" "%s")", text("5010"), text("5011")),
        formatText(R"(invite_facebook "%s" "%s" "%s" "%s")", text("9281"), text("9288"), text("9282"),
                   text("9283")),
    };
    EXPECT_EQ(game.commands(), expected);
}
