/*
 * Follows the game from its launch to the town, with a first start, a refused login, notices about
 * a newer app, a tutorial, patches and interruptions on the way. The phone's script and the
 * server's account are generally prepared before the launch, because start-up acts on them. The
 * waiting helpers advance the game until a condition holds and give up after a limit, so that a
 * blocked start fails instead of hanging. Patches adds a local web server that hands out the list
 * of versions and the archives.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "engine/io/Files.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"
#include "kit/Steps.h"
#include "kit/WebServer.h"
#include "ui/screens/UIManager.h"
#include "villager/Villagers.h"

namespace {

using Lines = std::vector<std::string>;

DataManager& store() { return *dataManager(); }

using testkit::countStarting;

// Starts with a player who has played before.
class StartUp : public testing::Test {
protected:
    StartUp() : game({1280, 720})
    {
        game.installAssets();
        game.phone().server.account().skipsTutorial = true;
        // These settings make the player a returning one, with a language chosen and automatic
        // login. The version is the one from which the patch tests start.
        game.writeFile("assets/setting",
                       R"({"init":"1","languageset":"1","auto_login":"1","version":"1.0.0.0"})");
    }

    // Both are needed, since the data can be ready while the loading scene still covers the town.
    static bool inTown() { return gameManager()->isDataReady() && !uiManager()->hasLoadingScene(); }
    bool reachesTown()
    {
        for (int i = 0; i < 1800 && !inTown(); ++i) game.frames(1);
        return inTown();
    }
    bool appears(const std::string& what)
    {
        for (int i = 0; i < 1800 && !game.shows(what); ++i) game.frames(1);
        // Looks again a second later, so that a text that only flashes up doesn't count and a
        // window has time to open before it is tapped.
        game.step(1);
        return game.shows(what);
    }
    PlatformScript& phone() { return game.phone().platform.script; }

    testkit::Game game;
};

}  // namespace

TEST(FirstStart, TheFirstStartLeadsToTheTownAndTheNextAsksNothing)
{
    std::string folder;
    {
        // This game serves only to obtain a folder. The two games below share it, so the second
        // finds what the first has saved, and the test has to delete it at the end.
        testkit::Game game({1280, 720});
        folder = game.folder();
    }
    for (bool first : {true, false}) {
        testkit::Game game({1280, 720}, folder);
        game.launch();
        game.step(4);
        // A tap tells whether the button was there. So this expects the question at the first
        // start and its absence at the second.
        EXPECT_EQ(game.tap("language_btnKor_D"), first);
        game.step(1);
        EXPECT_EQ(game.tap("StartHold_btnStart_D"), first);
        EXPECT_TRUE(game.launchToTown());
        EXPECT_EQ(store().getLanguage(), 5);
        Lines requests = game.requests();
        EXPECT_EQ(countStarting(requests, "setLogin"), 1);
        EXPECT_NE(requests.front().find(R"("language":"KR")"), std::string::npos) << requests.front();
    }
    std::filesystem::remove_all(folder);
}

TEST_F(StartUp, ARefusedLoginCanBeRepeated)
{
    game.phone().server.replyOnce("setLogin",
                                  R"({"retv":"false","data":{"errcode":"ER009","message":"D016"}})");
    game.launch();
    ASSERT_TRUE(appears(store().getDefineString(StartText::kServerFull)));
    // Either kind of dialog will do; the second button is tried only if the first is not there.
    EXPECT_TRUE(game.tap("notifNpc_btnOk_D") || game.tap("notifSelect_btnOk_D"));
    EXPECT_TRUE(appears("StartHold_btnStart_D"));
    game.tap("StartHold_btnStart_D");
    EXPECT_TRUE(reachesTown());
}

TEST_F(StartUp, ANewerAppIsOfferedOnce)
{
    phone().updateStatus = 1;
    game.launch();
    ASSERT_TRUE(appears(store().getDefineString(StartText::kUpdateOffered)));
    EXPECT_FALSE(inTown());
    game.commands();
    game.tap("notifSelect_btnCancle_D");
    EXPECT_TRUE(reachesTown());
    EXPECT_EQ(countStarting(game.commands(), "open_browser_url"), 0);
}

TEST_F(StartUp, AnOutdatedAppLeadsOnlyToTheStore)
{
    phone().essentialUpdate = true;
    game.launch();
    ASSERT_TRUE(appears(store().getDefineString(StartText::kUpdateNeeded)));
    // Leaving and returning must not be a way round the notice, and neither must the visit to the
    // store below.
    game.background();
    game.foreground();
    game.step(5);
    EXPECT_TRUE(game.shows(store().getDefineString(StartText::kUpdateNeeded)));
    game.commands();
    EXPECT_TRUE(game.tap("notifSelect_btnOk_D"));
    EXPECT_EQ(countStarting(game.commands(), "open_browser_url"), 1);
    game.step(1);
    EXPECT_TRUE(game.shows(store().getDefineString(StartText::kUpdateNeeded)));
    EXPECT_EQ(countStarting(game.requests(), "setLogin"), 0);
}

TEST_F(StartUp, ANewPlayerReachesTheTown)
{
    ASSERT_TRUE(game.launchToTown());
    // The town is reached as an ordinary player first. Only then is the account marked as new, so
    // that checkNewAccount starts the profile step by itself.
    store().setNewAccount(true);
    gameManager()->checkNewAccount();
    game.passProfile();
    EXPECT_TRUE(reachesTown());
    EXPECT_FALSE(uiManager()->isOpen(Window::NewProfile));
    EXPECT_FALSE(store().isNewAccount());
}

TEST_F(StartUp, APlayerInTheTutorialReachesTheTown)
{
    ASSERT_TRUE(game.launchToTown());
    store().setTutorialStep(3);
    store().setUserLevel("1");
    gameManager()->tutorialCheck();
    EXPECT_TRUE(gameManager()->isTutorial());
    EXPECT_TRUE(reachesTown());
    EXPECT_EQ(gameManager()->tutorialStep(), 3);
}

// --- Patches

class Patches : public StartUp {
protected:
    Patches()
    {
        phone().resourceServer = web.address();
        phone().resourceVersion = "1.0.10.0";
        list({"1.0.0.0", "1.0.2.0", "1.0.10.0", "1.0.11.0"});
        offer("1.0.2.0", "two");
        offer("1.0.10.0", "ten");
    }
    void list(const Lines& versions)
    {
        std::string entries;
        for (auto& version : versions)
            entries += "<dict><key>version</key><string>" + version + "</string></dict>";
        web.offer("RscVersionList.plist",
                  "<plist><dict><key>versionList</key><array>" + entries + "</array></dict></plist>");
    }
    static std::string archive(const std::string& text)
    {
        // Each patch overwrites news.txt, which shows the one installed last, and adds a file
        // named after its text, which shows that it was installed at all.
        return testkit::zipArchive({{"assets/news.txt", text}, {"assets/only_" + text, text}});
    }
    void offer(const std::string& version, const std::string& text)
    {
        web.offer("Assets_" + version + ".zip", archive(text));
    }
    std::string installed(const std::string& name) const
    {
        // A missing file reads as empty text, so a check for the content also covers a patch that
        // was not installed.
        return Files::shared().read(game.folder() + "assets/" + name).value_or("");
    }

    testkit::WebServer web;
};

TEST_F(Patches, PatchesAreInstalledInOrderUpToTheAnnouncedVersion)
{
    game.launch();
    // Three newer versions are listed. Downloading and unpacking them are six steps in the first half of the
    // bar, so each step is one twelfth.
    bool moved = false;
    ASSERT_TRUE(game.waitFor([&] {
        // Two steps of six in half a bar are 2/12, or 16.67 %, and three are 25.00 %. Seeing
        // either is enough, since the bar may pass one of them between two looks.
        moved = moved || game.shows("16.67%") || game.shows("25.00%");
        return inTown();
    }));
    EXPECT_TRUE(moved);
    EXPECT_EQ(web.asked(), (Lines{"RscVersionList.plist", "Assets_1.0.2.0.zip", "Assets_1.0.10.0.zip"}));
    EXPECT_EQ(installed("news.txt"), "ten");
    EXPECT_EQ(installed("only_two"), "two");
    EXPECT_EQ(store().getVersion(), "1.0.10.0");
}

TEST_F(Patches, ADamagedPatchIsDownloadedAgain)
{
    std::string damaged = archive("ten");
    // Searches from the name news.txt onwards to hit the content, and flips one bit, which turns
    // "ten" into "Ten". The length and structure stay intact, so only the checksum in the archive
    // gives the damage away.
    damaged[damaged.find("ten", damaged.find("news.txt"))] ^= 0x20;
    web.offer("Assets_1.0.10.0.zip", damaged);
    game.launch();
    ASSERT_TRUE(game.waitFor([&] { return countStarting(web.asked(), "Assets_1.0.10.0.zip") == 3; }));
    game.step(1);
    EXPECT_FALSE(inTown());
    EXPECT_EQ(store().getVersion(), "1.0.2.0");

    offer("1.0.10.0", "ten");  // the game logs in again and continues the update
    ASSERT_TRUE(game.waitFor([&] {
        if (game.shows("StartHold_btnStart_D")) game.tap("StartHold_btnStart_D");
        return inTown();
    }));
    EXPECT_EQ(store().getVersion(), "1.0.10.0");
    EXPECT_EQ(countStarting(web.asked(), "Assets_1.0.2.0.zip"), 1);
}

TEST_F(Patches, AnInvalidListOfVersionsEndsTheUpdate)
{
    // The first list lacks the installed version, the second lacks the announced one, and the
    // third ends in a path instead of a version. In each case the game has to reach the town
    // without asking for an archive.
    for (auto& versions :
         {Lines{"1.0.2.0", "1.0.10.0"}, Lines{"1.0.0.0", "1.0.11.0"}, Lines{"1.0.0.0", "../../x"}}) {
        list(versions);
        testkit::Game other({1280, 720}, game.folder());
        // The new game has a phone of its own, so it needs the address and the announced version
        // from the fixture's script.
        other.phone().platform.script = phone();
        other.phone().server.account().skipsTutorial = true;
        other.launch();
        EXPECT_TRUE(other.waitFor(inTown)) << versions.back();
    }
    EXPECT_EQ(countStarting(web.asked(), "Assets"), 0);
}

// --- To the background and back

TEST_F(StartUp, LeavingTheGameDuringStartUpNeverBlocksTheWayToTheTown)
{
    // The moments are spread over the first six seconds, so that the interruption hits different
    // stages of start-up.
    for (float after : {0.1f, 1.0f, 2.23f, 2.5f, 3.2f, 3.6f, 4.5f, 6.0f}) {
        testkit::Game other({1280, 720}, game.folder());
        other.phone().server.account().skipsTutorial = true;
        other.launch();
        other.step(after);
        other.background();
        other.foreground();
        for (int i = 0; i < 1800 && !inTown(); ++i) other.frames(1);
        EXPECT_TRUE(inTown()) << "away after " << after << " s\n" << other.tree();
        other.step(2);
        EXPECT_FALSE(uiManager()->getIndicatorView()) << after;
        // One such request belongs to each town that is built. A second would mean that the return
        // started another load beside the first.
        EXPECT_EQ(countStarting(other.requests(), "getAndpk"), 1)
            << "towns built when away after " << after << " s";
    }
}

TEST_F(StartUp, RequestsMadeJustBeforeTheBackgroundAreSent)
{
    ASSERT_TRUE(game.launchToTown());
    game.step(1);
    game.requests();
    // No step lies between the request and the background, so leaving the game itself has to send
    // it.
    userState()->requestSetLanguage("KR");
    game.background();
    EXPECT_EQ(countStarting(game.requests(), "setLanguage"), 1);
}

TEST_F(Villagers, AReturnToAnOpenWindowBringsTheVillagersBackUnlessTheTownIsEdited)
{
    // The number is how many villagers walk about both before leaving and after the return.
    // Without taps, the level-up is triggered directly instead.
    const struct {
        const char* left;
        std::vector<const char*> taps;
        int villagers;
    } cases[] = {{"the shop", {"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D"}, 3},
                 {"a wardrobe",
                  {"gnv_btnTool_D", "gnv_ex_btnAlbum_D", "VillagerItem_700002", "albumProfile_btnClothes_D"},
                  3},
                 {"the level-up window", {}, 3},
                 {"the edit mode", {"gnv_btnTool_D", "gnv_ex_btnEdit_D"}, 0}};
    for (auto& [left, taps, villagers] : cases) {
        SCOPED_TRACE(left);
        restartUnvisited();
        for (const char* button : taps) testkit::press(town.game(), button, 1);
        if (taps.empty()) gameManager()->setLevel(store().getMyLevel() + 1, true);
        town->step(1);
        // Checked before leaving as well, since otherwise a return that changes nothing could not
        // be told from villagers that were never there.
        ASSERT_EQ(walking(), villagers);
        town->background();
        town->foreground();
        town->step(3);
        EXPECT_EQ(walking(), villagers);
    }
}
