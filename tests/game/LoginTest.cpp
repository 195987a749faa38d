/*
 * Takes the player out of the town by errors, logouts, lost connections and account choices, and
 * checks that a login leads back. The fixture starts in the town, and most tests end there again,
 * through starts() or by waiting for inTown(). Trouble is prepared on the simulated phone and
 * server: the platform script sets connection, reply delay and maintenance, and replyOnce()
 * replaces one answer of the server. Results are read from the screen and from commands() and
 * requests(). These two hand over what has gathered since their last call, so a call whose result
 * is dropped clears the list before the step under test.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "data/codes/LoginReasons.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"
#include "kit/Steps.h"
#include "ui/screens/UIManager.h"

namespace {

using Lines = std::vector<std::string>;

DataManager& store() { return *dataManager(); }
UIManager& ui() { return *uiManager(); }
GameManager& controller() { return *gameManager(); }
PlatformManager& platform() { return *controller().getPlatformManager(); }

const char* const kStart = "StartHold_btnStart_D";

using testkit::countStarting;

// A town scene alone is not enough: a loading scene may still be up, or the login view may cover
// the town.
bool inTown() { return ui().getTownScene() && !ui().hasLoadingScene() && !platform().getPlatFormView(); }

// Starts with the player in the player's town.
class Login : public testing::Test {
protected:
    // EXPECT instead of ASSERT, because GoogleTest's ASSERT macros return from the function and
    // cannot be used in a constructor.
    Login() : game({1280, 720}) { EXPECT_TRUE(game.launchToTown()); }

    // Stops at the first frame that shows `what`, so the test goes on while a passing message is
    // still there. The frames are an upper limit, not a fixed wait, and something that arrives
    // with the last frame still counts.
    bool appears(const std::string& what, int frames = 600)
    {
        for (int i = 0; i < frames && !game.shows(what); ++i) game.frames(1);
        return game.shows(what);
    }
    // Presses the start button and waits for the town.
    bool starts()
    {
        if (!appears(kStart)) return false;
        game.tap(kStart);
        // The loop ends as soon as the town is there; 1800 frames only bound a login that never
        // finishes.
        for (int i = 0; i < 1800 && !inTown(); ++i) game.frames(1);
        // The town is checked again after this pause, so one that is left again at once counts as
        // a failure.
        game.step(0.5f);
        return inTown();
    }

    testkit::Game game;
};

}  // namespace

TEST_F(Login, TheLoginWindowGivesItsReasonAndLetsThePlayerStart)
{
    // `message` is the key of the text for the reason, and `said` tells whether the login window
    // itself shows it. The last reason has no text at all.
    struct {
        int reason;
        const char* message;
        bool said;
    } cases[] = {{4, "D011", false},  // the error over the town has shown this message already
                 {3, "D010", true},  {6, "D012", true},  {7, "D014", true},
                 {11, "D016", true}, {12, "D013", true}, {10, "", false}};
    for (auto& [reason, message, said] : cases) {
        SCOPED_TRACE(reason);
        platform().platformAuthWithType(reason, false);
        game.step(1.5f);
        std::string text = store().getDefineString(message);
        // An empty text is ruled out first, so that for reason 10 the result does not depend on
        // what shows() makes of an empty string.
        EXPECT_EQ(!text.empty() && game.shows(text), said);
        // At this moment a reason with a text still holds the start button back, even reason 4,
        // whose text is not repeated. Without a text the button is there already. The next line
        // lets the other reasons catch up.
        EXPECT_EQ(game.shows(kStart), text.empty());
        EXPECT_TRUE(appears(kStart));
    }
    EXPECT_TRUE(starts());
}

TEST_F(Login, ReturningFromTheBackgroundOnTheStartScreenLeadsToTheTown)
{
    platform().platformAuthWithType(4, false);
    EXPECT_TRUE(appears(kStart));
    game.background();
    game.foreground();
    // Nobody taps the start button here: coming back to the game has to log in by itself.
    for (int i = 0; i < 600 && !inTown(); ++i) game.frames(1);
    EXPECT_TRUE(inTown());
}

TEST_F(Login, AfterALostConnectionInTheShopTheLoginLeadsToTheTown)
{
    ui().setMenuMode(MenuMode::kShop);
    game.background();
    // The connection is cut while the game is in the background, so it is the return that finds it
    // missing.
    game.phone().platform.script.connection = 0;
    game.foreground();
    EXPECT_TRUE(appears(kStart));
    game.phone().platform.script.connection = 1;
    EXPECT_TRUE(starts());
}

TEST_F(Login, AnObjectBoughtWithoutAConnectionDoesNotBlockTheNextLogin)
{
    game.step(1);
    testkit::press(game, "gnv_btnShop_D", 1);
    // Places on the fixture's 1280 by 720 screen, tapped in this order. They hold only for that
    // size and for the shop's present layout.
    constexpr engine::Point kShop{1010, 540}, kDecor{424, 180}, kFirstCard{160, 380};
    for (auto [x, y] : {kShop, kDecor, kFirstCard}) {
        game.tap(x, y);
        game.step(2);
    }
    testkit::press(game, "edit_circleBtnOk_D", 1);
    auto& script = game.phone().platform.script;
    // Delay and lost connection must be set before background(), since that call sends the
    // purchase, which is then caught without an answer.
    script.replyDelay = 4;
    script.connection = Network::kNone;
    game.background();  // sends the purchase
    game.foreground();
    ASSERT_TRUE(appears(kStart));
    script.connection = Network::kWifi;
    script.replyDelay = 0;
    game.tap(kStart);
    game.step(6);
    // Either the tap has led to the town by now, or a second start must do so. starts() is not run
    // when the town is already there, as it would wait in vain for its button.
    EXPECT_TRUE(inTown() || starts());
}

TEST_F(Login, TurningAwayDuringALoginLeadsToACompleteTown)
{
    // A request to an unreachable server is the way to the start screen here: it fails, the error
    // is shown, and its OK button leads to the login. The server is reachable again before that
    // button is tapped.
    game.phone().server.unreachable = true;
    controller().getRecentTime();
    ASSERT_TRUE(appears("notifNpc_btnOk_D"));
    game.phone().server.unreachable = false;
    game.tap("notifNpc_btnOk_D");
    ASSERT_TRUE(appears(kStart));
    // With delayed replies the login is still under way one step after the tap, which is when the
    // player turns away.
    game.phone().platform.script.replyDelay = 3;
    game.tap(kStart);
    game.step(1);
    game.background();
    game.foreground();
    game.phone().platform.script.replyDelay = 0;
    // The return may continue the login or show the start screen again. Both are allowed, so the
    // button is tapped only if it appears.
    if (appears(kStart, 300)) game.tap(kStart);
    // A town can be on the screen before its data has arrived, so both are awaited. The name of
    // item 1 then shows that the texts have been loaded too.
    for (int i = 0; i < 1800 && !(inTown() && controller().isDataReady()); ++i) game.frames(1);
    EXPECT_TRUE(inTown() && controller().isDataReady());
    EXPECT_NE(store().getLocaleItemName(1), "");
}

TEST_F(Login, TheLoginContinuesAfterTheMaintenance)
{
    auto& script = game.phone().platform.script;
    script.maintenance = "Back soon";
    script.maintenanceStart = "10:00";
    script.maintenanceEnd = "11:00";
    platform().platformAuthWithType(1, false);
    game.step(1);
    EXPECT_TRUE(game.tap("notifNpc_btnOk_D"));
    game.step(1);
    // While the maintenance lasts, OK asks again and the same window comes back. Once the script's
    // text is empty, the same button leads to the town without the start screen.
    EXPECT_TRUE(game.shows("notifNpc_btnOk_D"));
    script.maintenance = "";
    EXPECT_TRUE(game.tap("notifNpc_btnOk_D"));
    for (int i = 0; i < 600 && !inTown(); ++i) game.frames(1);
    EXPECT_TRUE(inTown());
}

TEST_F(Login, TheLoginUsesTheChosenProvider)
{
    struct {
        const char* button;
        const char* command;
    } cases[] = {{"StartHold_btnKakao_D", "facebook_login \"4\""},
                 {"StartHold_btnGoogle_D", "google_login \"4\""},
                 {"StartHold_btnTwitter_D", "twitter_login \"4\""},
                 {"StartHold_btnLine_D", "line_login \"4\""}};
    for (auto& [button, command] : cases) {
        SCOPED_TRACE(button);
        // This view offers the providers without the plain start button.
        platform().showLoginView(13, -1);
        game.step(0.1f);
        EXPECT_FALSE(game.shows(kStart));
        game.phone().platform.script.connection = 0;
        // Clears the list, so that the count after the tap shows that no login command goes out
        // without a connection.
        game.commands();
        EXPECT_TRUE(game.tap(button));
        EXPECT_EQ(countStarting(game.commands(), command), 0);
        EXPECT_TRUE(appears(store().getDefineString(StartText::kNoConnection)));
        EXPECT_TRUE(game.tap("notifNpc_btnOk_D"));

        game.phone().platform.script.connection = 1;
        // The view is opened anew after the error. The wait for the town at the end of the round
        // gives the next provider the same starting point.
        platform().showLoginView(13, -1);
        game.step(0.1f);
        EXPECT_TRUE(game.tap(button));
        game.step(0.1f);
        EXPECT_EQ(countStarting(game.commands(), command), 1);
        for (int i = 0; i < 1800 && !inTown(); ++i) game.frames(1);
        EXPECT_TRUE(inTown());
    }
}

// Each row is a server error with the text the player must see and what follows its OK button. The
// server's message is shown as it is, with three exceptions: an empty one becomes the text about
// the connection, "ER0021" is replaced by the text it stands for, and with the code ER000 the
// message is ignored. A new login can follow from the code or from the message: ER777 leaves the
// player in the town, but together with "ER0021" it does not.
TEST_F(Login, SomeServerErrorsLeadToANewLogin)
{
    struct {
        const char *code, *message;
        std::string said;
        bool loginAgain, logout;
    } cases[] = {
        {"ER777", "The barn is full", "The barn is full", false, false},
        {"ER777", "", store().getDefineString(StartText::kNoConnection), false, false},
        {"ER777", "ER0021", store().getDefineString(StartText::kSessionEnded), true, false},
        {"ER000", "The barn is full", store().getDefineString(StartText::kNoConnection), true, false},
        {"ER001", "The barn is full", "The barn is full", true, false},
        {"ER002", "The barn is full", "The barn is full", true, false},
        {"ERLOGIN", "The barn is full", "The barn is full", true, false},
        {"ERBLOCK", "The barn is full", "The barn is full", true, false},
        {"ERLIMIT", "The barn is full", "The barn is full", true, true},
    };
    for (auto& [code, message, said, loginAgain, logout] : cases) {
        SCOPED_TRACE(std::string(code) + " " + message);
        controller().setRequestError(code, message, false, 0);
        game.step(1);
        EXPECT_TRUE(game.shows(said));
        game.commands();
        EXPECT_TRUE(game.tap("notifNpc_btnOk_D"));
        game.step(0.5f);
        EXPECT_EQ(inTown(), !loginAgain);
        // `logout` is compared as a number: true asks for exactly one command, false for none.
        EXPECT_EQ(countStarting(game.commands(), "device_logout"), logout);
        // These two lines check only the rows they concern. starts() also brings the player back
        // to the town, where the next row has to begin.
        EXPECT_TRUE(!logout || appears(store().getDefineString(StartText::kServerFull)));
        EXPECT_TRUE(!loginAgain || starts());
    }
}

// Does without the fixture, whose launch would already have logged in. The settings and the
// refusal have to be in place before launch(), as the first login is sent during it.
TEST(FirstLogin, ARefusedFirstLoginCanBeRepeated)
{
    testkit::Game game({1280, 720});
    game.writeFile("assets/setting", R"({"languageset":"1","auto_login":"1"})");
    game.phone().server.replyOnce("setLogin",
                                  R"({"retv":"false","data":{"errcode":"ER009","message":"D016"}})");
    game.launch();
    auto refused = [&] { return game.shows(store().getDefineString(StartText::kServerFull)); };
    for (int i = 0; i < 600 && !refused(); ++i) game.frames(1);
    EXPECT_TRUE(refused());
    game.step(1);
    // The refusal was good for one answer only, so the login started by the next taps is accepted.
    EXPECT_TRUE(game.tap("notifSelect_btnOk_D"));
    game.step(1);
    EXPECT_TRUE(game.tap(kStart));
    game.passIntro();
    EXPECT_TRUE(game.waitFor([] { return controller().isDataReady() && inTown(); }));
}

// Goes through a logout, a deletion that is cancelled and one that is confirmed. After the logout
// and after the confirmed deletion it must be possible to start again.
TEST_F(Login, ThePlayerCanLogInAgainAfterALogout)
{
    game.commands();
    controller().setLogout();
    EXPECT_TRUE(appears(store().getDefineString(StartText::kLoggedOut)));
    EXPECT_EQ(countStarting(game.commands(), "device_logout"), 1);
    EXPECT_TRUE(starts());

    controller().setUnRegister();
    game.step(0.5f);
    EXPECT_TRUE(game.shows(store().getLocaleString(Text::kDeleteGame)));
    EXPECT_TRUE(game.tap("notifSelect_btnCancle_D"));
    // Clears the requests, so that the next count shows that cancelling sends no withdrawal, not
    // even a moment later.
    game.requests();
    game.step(1);
    EXPECT_EQ(countStarting(game.requests(), "setwithdrawal"), 0);

    controller().setUnRegister();
    game.step(0.5f);
    EXPECT_TRUE(game.tap("notifSelect_btnOk_D"));
    EXPECT_TRUE(appears(store().getDefineString(StartText::kGameDeleted)));
    EXPECT_EQ(countStarting(game.requests(), "setwithdrawal"), 1);
    EXPECT_EQ(countStarting(game.commands(), "device_unregister"), 1);
    EXPECT_TRUE(starts());
}

// ERLIMIT logs the player out with the text about the full server, as the table of errors above
// shows. If that logout fails, its text must not turn up at a later, ordinary logout.
TEST_F(Login, AFailedLogoutLeavesNoReasonForTheNext)
{
    controller().setRequestError("ERLIMIT", "", false, 0);
    game.phone().platform.deliversToGame = false;  // instead of the logout's success, a failure is reported
    // Answers the error directly, in place of a tap on its OK button.
    controller().npcBtnSelected();
    // The logout's success has to be dropped within these frames, before delivery is switched on
    // again and the failure is reported in its place.
    game.frames(3);
    game.phone().platform.deliversToGame = true;
    controller().resultPlatformLogout(false, false);
    ASSERT_TRUE(starts());
    controller().setLogout();
    EXPECT_TRUE(appears(store().getDefineString(StartText::kLoggedOut)));
}

TEST_F(Login, StartWithoutAConnectionSaysSo)
{
    game.phone().platform.script.connection = Network::kNone;
    platform().logout();
    ASSERT_TRUE(appears(kStart));
    game.tap(kStart);
    // Only 60 frames instead of the usual 600: the message has to come promptly after the tap.
    EXPECT_TRUE(appears(store().getDefineString(StartText::kNoConnection), 60));
    game.phone().platform.script.connection = Network::kWifi;
    EXPECT_TRUE(starts());
}

TEST_F(Login, TheLanguageChangesOnlyWhenConfirmed)
{
    game.requests();
    ui().showLanguageSettingView(false);
    game.step(0.5f);
    EXPECT_TRUE(game.tap("language_btnDeu_D"));
    game.step(0.5f);
    EXPECT_TRUE(game.tap("notifSelect_btnCancle_D"));
    game.step(0.5f);
    // This also empties the list for the count after the refusal.
    EXPECT_EQ(countStarting(game.requests(), "setLanguage"), 0);
    game.phone().server.replyOnce("setLanguage", R"({"retv":"false","data":{"errcode":"ER777"}})");
    EXPECT_TRUE(game.tap("language_btnTha_D"));
    game.step(0.5f);
    EXPECT_TRUE(game.tap("notifSelect_btnOk_D"));
    game.step(0.5f);
    EXPECT_TRUE(game.tap("notifNpc_btnOk_D"));  // the server refuses, and the player can choose again
    game.step(0.5f);
    // Since the cancelled question, the refused setLanguage is the only request: a refusal must
    // not start a login.
    EXPECT_EQ(game.requests().size(), 1u);
    EXPECT_TRUE(game.tap("language_btnTha_D"));
    game.step(0.5f);
    EXPECT_TRUE(game.tap("notifSelect_btnOk_D"));
    // Both conditions are needed, since the old town is still on the screen right after the tap. 8
    // is the number of the language chosen with this button.
    for (int i = 0; i < 1800 && !(store().getLanguage() == 8 && inTown()); ++i) game.frames(1);
    EXPECT_EQ(store().getLanguage(), 8);
    EXPECT_TRUE(inTown());
    Lines sent = game.requests();
    // An accepted change is sent once and is followed by exactly one new login.
    EXPECT_EQ(countStarting(sent, "setLanguage"), 1);
    EXPECT_EQ(countStarting(sent, "setLogin"), 1);
}

// The account in use has the id "mine". Keeping the game on the device sends "Y", keeping the
// other one sends "N", and closing the window asks for a reload. If the other game's provider is
// "mine.facebook" rather than "other", keeping the game on the device sends a withdrawal as well.
TEST_F(Login, ThePlayerChoosesWhichOfTwoGamesToKeep)
{
    auto profile = [](const char* name, const char* provider) {
        auto game = make<Dictionary>();
        for (auto& [key, value] :
             std::initializer_list<std::pair<const char*, const char*>>{{"uid", "1001"},
                                                                        {"nick", name},
                                                                        {"lv", "12"},
                                                                        {"gold", "34500"},
                                                                        {"cash", "20"},
                                                                        {"idpid", provider}})
            game->set(key, value);
        return game;
    };
    struct {
        const char *button, *provider;
        Lines sent;
    } cases[] = {
        {"selData_btnDV_D", "other", {"state_change_auth \"Y\""}},
        {"selData_btnDV_D", "mine.facebook", {"setwithdrawal", "state_change_auth \"Y\""}},
        {"selData_btnFB_D", "mine.facebook", {"state_change_auth \"N\""}},
        {"C_btnClose_D", "mine.facebook", {"reload_device_login"}},
    };
    store().setIdpId("mine");
    for (auto& [button, provider, sent] : cases) {
        SCOPED_TRACE(std::string(button) + " " + provider);
        Ref<Dictionary> here = profile("Here", ""), there = profile("There", provider);
        ui().showAuthSelectView(here, there, "5");
        game.step(0.5f);
        EXPECT_TRUE(game.shows("There"));
        game.commands();
        game.requests();
        EXPECT_TRUE(game.tap(button));
        game.step(0.5f);
        // The result is not checked, because closing the window need not bring up a question to
        // confirm.
        game.tap("notifSelect_btnOk_D");
        game.step(0.5f);
        // Commands to the phone and requests to the server are joined, so that a row can name
        // both. Their order is not compared.
        Lines all = game.commands();
        for (auto& request : game.requests()) all.push_back(request);
        // Lines that a row does not name must be absent. "device_unregister" is in no row, so
        // keeping one of two games must never send it.
        for (const char* line : {"setwithdrawal", "state_change_auth \"Y\"", "state_change_auth \"N\"",
                                 "reload_device_login", "device_unregister"})
            EXPECT_EQ(countStarting(all, line), std::ranges::count(sent, line)) << line;
        for (int i = 0; i < 1800 && !inTown(); ++i) game.frames(1);
        // The login may have replaced the id, and each row has to start with the same one.
        store().setIdpId("mine");
    }
}

TEST_F(Login, TheChoiceBetweenTwoGamesCanBeMadeOnTheTitlePage)
{
    // Leaves the town for the title page first. There the choice has to lead on to the town by
    // itself, without a tap on the start button.
    platform().platformAuthWithType(LoginReason::kAfterError, false);
    ASSERT_TRUE(appears(kStart));
    controller().requestAuthUsersInfo("5");
    game.step(1);
    for (const char* button : {"selData_btnFB_D", "notifSelect_btnOk_D"}) testkit::press(game, button);
    for (int i = 0; i < 1800 && !inTown(); ++i) game.frames(1);
    EXPECT_TRUE(inTown());
}

// The error opens above the options, which then close beneath it. The back key must still go to
// the error and not ask the phone for its own back key window. ER000 requires a new login, hence
// starts().
TEST_F(Login, TheBackKeyAnswersAnErrorAlsoAfterTheWindowBelowHasClosed)
{
    ui().showOptionView(true, "", "");
    controller().setRequestError("ER000", "", false, 0);
    ui().closeOptionView();
    game.step(1);
    game.commands();
    game.back();
    EXPECT_EQ(countStarting(game.commands(), "open_backkey_popup"), 0);
    EXPECT_TRUE(starts());
}

// By itself, ER000 leads to the start screen, as in the table of errors. While an essential update
// is demanded, OK must open the browser once and the login view must stay away, even some seconds
// later.
TEST_F(Login, AnErrorDoesNotLiftTheBlockOfAnEssentialUpdate)
{
    controller().openUpdateEssentialPopup();
    controller().setRequestError("ER000", "", false, 0);
    game.step(1);
    game.commands();
    EXPECT_TRUE(game.tap("notifSelect_btnOk_D"));
    game.step(5);
    EXPECT_EQ(countStarting(game.commands(), "open_browser_url"), 1);
    EXPECT_FALSE(platform().getPlatFormView());
}

// The start screen takes the place of the town while the shop is open. If the shop still counted
// as open afterwards, the new town would not accept touches.
TEST_F(Login, AShopThatTheStartScreenReplacedDoesNotBlockTheNextTown)
{
    ui().openShop();
    game.step(1);
    game.phone().platform.script.connection = Network::kNone;
    game.background();
    game.foreground();
    ASSERT_TRUE(appears(kStart));
    game.phone().platform.script.connection = Network::kWifi;
    ASSERT_TRUE(starts());
    EXPECT_FALSE(ui().isOpen(Window::Shop));
    EXPECT_TRUE(ui().isTownTouchable());
}
