/*
 * Works through the options window: its switches, the pages and windows behind its buttons,
 * linking an account, logging out and deleting the game. The fixture's town is shared by the
 * helpers; open() brings up the window and clears the recorded commands and sounds, so the checks
 * after it see only what the test itself causes. Several tests make the phone or the server
 * withhold or refuse an answer and then check that the player can go on.
 */
#include <gtest/gtest.h>

#include "data/codes/AuthTypes.h"
#include "data/store/DataManager.h"
#include "game/windows/OptionView.h"
#include "host/phone/Phone.h"
#include "host/server/LocalContent.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "ui/screens/UIManager.h"

namespace {

class Options : public testing::Test {
protected:
    void tap(const std::string& what) { testkit::press(town.game(), what); }
    void open()
    {
        // The tool box may still be open from an earlier round, and then its button must not be
        // tapped again.
        if (!town->shows("gnv_ex_btnOp_D")) tap("gnv_btnTool_D");
        tap("gnv_ex_btnOp_D");
        town->commands();
        town->sounds();
    }
    // Taps the switch below this title.
    void flip(const std::string& title)
    {
        // The point lies 80 to the right of the title's origin and 30 below it. Scene coordinates
        // count upwards and taps downwards on a screen 720 high, so a y of 300 becomes 420.
        Point at = town->find(title)->convertToWorldSpace({80, -30});
        town->tap(at.x, 720 - at.y);
        town->step(0.6f);
    }
    float xOf(const std::string& button) { return town->find(button)->getParent()->getPosition().x; }
    static bool has(const std::vector<std::string>& lines, const std::string& part)
    {
        return std::ranges::any_of(lines, [&](auto& line) { return contains(line, part); });
    }

    testkit::Town town;
};

}  // namespace

TEST_F(Options, SwitchesKeepTheirState)
{
    open();
    flip("option_titleBgm");
    flip("option_titleAlim_aos");
    EXPECT_TRUE(has(town->commands(), R"(gcm_connect "NO")"));
    tap("C_btnClose_D");
    EXPECT_TRUE(uiManager()->isTownTouchable());
    town.restart();
    EXPECT_FALSE(has(town->sounds(), "BGM"));
    // Music and notifications were switched off and stay off; the effects, which nobody touched,
    // are still on.
    EXPECT_EQ(
        std::tuple(dataManager()->getBGMMode(), dataManager()->getEffMode(), dataManager()->getAlarmMode()),
        std::tuple(false, true, false));

    open();
    flip("option_titleSound");
    // Drops the sounds of switching the effects off. The next tap must bring the music back
    // without a click.
    town->sounds();
    flip("option_titleBgm");
    auto heard = town->sounds();
    EXPECT_TRUE(has(heard, "BGM"));
    EXPECT_FALSE(has(heard, "UI_click"));
}

TEST_F(Options, EachButtonOpensItsWindowOrPage)
{
    // A row names either a command or a window: `opens` is read only where `command` is null.
    // `stays` tells whether the options remain open beneath.
    struct {
        const char *button, *command;
        std::optional<Window> opens;
        bool stays;
    } cases[] = {
        {"option_101_btnID_D", "id_copy", {}, true},
        {"option_101_btnPolicy_D", R"(open_browser_url "https://)", {}, false},
        {"option_101_btnCoupon_D", "board", {}, false},
        {"option_btnContc_D", "board", {}, true},
        {"option_btnblock_D", nullptr, Window::BlockList, true},
        {"option_btnLang_D", nullptr, Window::Language, true},
        {"option_btnSns_aos_D", nullptr, Window::SnsSelect, true},
    };
    for (auto& [button, command, opens, stays] : cases) {
        SCOPED_TRACE(button);
        open();
        tap(button);
        EXPECT_TRUE(command ? has(town->commands(), command) : uiManager()->isOpen(*opens));
        EXPECT_EQ(uiManager()->isOpen(Window::Option), stays);
        auto covered = [&] {
            return uiManager()->isOpen(Window::Option) || town->shows("notifSelect_btnOk_D");
        };
        // Up to three back keys clear what the button opened. Each press comes only after a check
        // that something still covers the town, so the key is not sent to the bare town.
        for (int i = 0; i < 3 && covered(); ++i, town->step(0.6f)) town->back();
        EXPECT_TRUE(uiManager()->isTownTouchable());
    }
}

TEST_F(Options, TheTermsAreShownWhileTheirPageIsAPlaceholder)
{
    open();
    tap("option_101_btnPolicy_D");
    EXPECT_TRUE(town->shows(localText("policy.terms")));
}

TEST_F(Options, ADoubleTapOnAProviderLinksTheAccountOnce)
{
    town->background();
    town->foreground();
    town->step(3);
    open();
    tap("option_btnSns_aos_D");
    // These taps go straight to the game with no time between them, so the second comes before the
    // first login can finish.
    for (int i = 0; i < 2; ++i) town->tap("option_btnLoginGG_D");
    town->step(8);
    const auto sent = town->commands();
    EXPECT_EQ(std::ranges::count_if(sent, [](auto& line) { return line.starts_with("google_login"); }), 1);
    EXPECT_TRUE(town->isQuiet() && uiManager()->isTownTouchable());
}

TEST_F(Options, WhoLeavesAProvidersPageCanLinkTheAccountToAnother)
{
    open();
    tap("option_btnSns_aos_D");
    auto& platform = town->phone().platform;
    platform.deliversToGame = false;  // the page closes without an answer
    tap("option_btnLoginLI_D");
    town->step(1);
    platform.deliversToGame = true;
    // The first provider never answered. That must not keep the second one from being used.
    tap("option_btnLoginGG_D");
    town->step(8);
    EXPECT_EQ(dataManager()->getAuthType(), AuthType::kGoogle);
    EXPECT_TRUE(town->isQuiet() && uiManager()->isTownTouchable());
}

// The return logs in silently, while the login with the provider has already forgotten the old data.
TEST_F(Options, WhoTurnsAwayWhileAnAccountIsBeingLinkedIsStillToldOfANewLevel)
{
    constexpr int kCorn = 1;
    // One point short of level 4, so that harvesting the corn is enough for a new level.
    town.set("lv", 3).set("exp", dataManager()->requiredExpToCurrentLevel(4) - 1);
    town.clear().add(kCorn, 17, 4, osComplete, -60, 86'400).restart();
    open();
    tap("option_btnSns_aos_D");
    town->tap("option_btnLoginGG_D");
    // Two frames after the tap the linking is still under way, which is when the player has to
    // turn away.
    town->frames(2);
    town->background();
    town->foreground();
    town->step(8);
    town.closeWindows();
    town.tap(town.objectAt(17, 4), 3);
    EXPECT_TRUE(uiManager()->isOpen(Window::LevelUp));
}

TEST_F(Options, WithoutCouponsTheirButtonIsHiddenAndALinkedAccountCanLogOut)
{
    dataManager()->setAuthType(2);
    // Has to be set before open(), which is what requests the options.
    town->phone().server.replyOnce("optView", R"({"retv":"true","data":{"options":{"coupon":"false"}}})");
    open();
    EXPECT_FALSE(town->shows("option_101_btnCoupon_D") || town->shows("option_btnContc_D"));
    EXPECT_FALSE(town->shows("option_btnSns_aos_D"));
    // With the coupon button hidden, the remaining buttons are placed anew, here 100 apart.
    EXPECT_EQ(xOf("option_101_btnID_D"), 462);
    EXPECT_EQ(xOf("option_101_btnPolicy_D"), 562);
    EXPECT_EQ(xOf("option_btnLogoutGG_D"), 423);
    tap("option_btnLogoutGG_D");
    EXPECT_TRUE(town.asked("setLogOut"));
}

TEST_F(Options, HelpOpensInTheGameAndTheServersTextAsksBeforeDeletion)
{
    uiManager()->showOptionView(true, "Really leave Tillhaven?", "");
    auto* options = as<OptionView>(uiManager()->getWindow(Window::Option));
    town->commands();
    options->openHelp();
    EXPECT_TRUE(has(town->commands(), R"(open_webview_url "https://)"));
    // The check above has already taken the first command, so the one found below must come from
    // this call.
    options->openHelpBesideToolBox();
    town->step(0.6f);
    EXPECT_TRUE(has(town->commands(), "open_webview_url") && town->shows("gnv_ex_btnOp_D"));

    options->unregister();
    town->step(0.6f);
    EXPECT_TRUE(town->shows("Really leave Tillhaven?"));
    town->requests();
    tap("notifSelect_btnOk_D");
    EXPECT_TRUE(town.asked("setwithdrawal"));
}

// The other game has the same provider id as the account in use, so keeping the game on the device
// asks for a withdrawal. The server refuses the first one, and once the message is closed the same
// two taps must send another.
TEST_F(Options, AMessageOverTheChoiceBetweenTwoGamesCanBeClosedAndTheChoiceGoesOn)
{
    const auto game = [](const char* nick) {
        return record({{"nick", nick}, {"lv", 3}, {"uid", "7"}, {"idpid", dataManager()->getIdpId()}});
    };
    uiManager()->showAuthSelectView(game("Farmer").get(), game("Hazel").get(), "5");
    town->step(1);
    town->phone().server.replyOnce("setwithdrawal", R"({"retv":"false","data":{"message":"ER0100"}})");
    for (const char* button : {"selData_btnDV_D", "notifSelect_btnOk_D", "notifNpc_btnOk_D"}) tap(button);
    // Drops the refused request, so that only a second one can satisfy the check.
    town->requests();
    for (const char* button : {"selData_btnDV_D", "notifSelect_btnOk_D"}) tap(button);
    EXPECT_TRUE(town.asked("setwithdrawal"));
}
