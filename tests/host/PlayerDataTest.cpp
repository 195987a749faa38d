/*
 * Damages, blocks or cuts short the files in a player's folder and checks that progress isn't lost
 * and that the player is told. Some tests use the storage classes PlayerFolder, SavedDocument and
 * KDSettings directly, while others run a whole game in a temporary world and look for messages in
 * its node tree. Many depend on scopes: an object must be gone, with its file written or its claim
 * given up, before the next one opens the same folder. Blocking a file means putting a folder
 * where its ".new" version would go, and each block is lifted before recovery is checked.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "data/store/DataManager.h"
#include "data/store/KDSettings.h"
#include "engine/io/Files.h"
#include "game/platform/InAppPurchaseManager.h"
#include "host/desktop/DesktopOptions.h"
#include "host/desktop/PlayerFolder.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"

namespace fs = std::filesystem;

namespace {

// A file that can't be read yields "(none)", so a missing file fails a comparison with readable
// text instead of ending the test.
std::string contentOf(const std::string& path) { return Files::shared().read(path).value_or("(none)"); }

// Makes writing the file fail. A folder with the name of the new file also stops the superuser, who often
// runs the tests and ignores file permissions.
void blockWriting(const std::string& file) { fs::create_directories(file + ".new/blocked"); }
// The folder isn't empty, so a plain remove would fail. It is no error if the folder doesn't
// exist.
void allowWriting(const std::string& file) { fs::remove_all(file + ".new"); }

bool showsText(testkit::World& world, const std::string& part) { return contains(world.tree(), part); }

}  // namespace

TEST(PlayerData, AFreshStartKeepsThePreviousPlayersFiles)
{
    testkit::World world;
    // The name "old" is already taken by the player's own folder, so the first retired player must
    // go to "old-2" and the second to "old-3".
    world.writeFile("old/notes.txt", "mine");
    for (const char* player : {"first", "second"}) {
        world.writeFile("server/account.json", player);
        // Leaves scope after each round and so gives up its claim. Otherwise the claim of the
        // second round would be refused.
        PlayerFolder folder;
        ASSERT_EQ(folder.claim(world.folder()), "");
        ASSERT_EQ(folder.retirePlayer(), "");
        EXPECT_FALSE(fs::exists(world.folder() + "server"));
    }
    EXPECT_EQ(contentOf(world.folder() + "old/notes.txt"), "mine");
    EXPECT_EQ(contentOf(world.folder() + "old-2/server/account.json"), "first");
    EXPECT_EQ(contentOf(world.folder() + "old-3/server/account.json"), "second");
}

TEST(PlayerData, OnlyOneGameAtATimeCanUseAPlayersFolder)
{
    testkit::World world;
    {
        PlayerFolder first, second;
        ASSERT_EQ(first.claim(world.folder()), "");
        EXPECT_TRUE(contains(second.claim(world.folder()), "already open"));
        // A claim that depended only on a file inside the folder would be lost here, and the next
        // game could claim the new folder.
        fs::remove_all(world.folder());  // the first game makes it anew when it saves
        EXPECT_TRUE(contains(PlayerFolder().claim(world.folder()), "already open"));
    }
    // Both objects of the inner scope are gone, so the folder is free again, even though it was
    // deleted in the meantime.
    EXPECT_EQ(PlayerFolder().claim(world.folder()), "");
}

TEST(PlayerData, TheUsualFolderLiesInTheHomeFolder)
{
    struct Case {
        const char *data, *home, *folder;
    };
    // Only an absolute data folder counts. A relative or empty one is passed over for .local/share
    // in the home folder.
    const Case cases[] = {{"/data", "/home/jo", "/data/tillhaven/"},
                          {"relative", "/home/jo", "/home/jo/.local/share/tillhaven/"},
                          {"", "/home/jo", "/home/jo/.local/share/tillhaven/"}};
    // Copied into a string at once, because setenv may invalidate the pointer that getenv
    // returned.
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
    for (auto& [data, from, folder] : cases) {
        setenv("XDG_DATA_HOME", data, 1);
        setenv("HOME", from, 1);
        EXPECT_EQ(PlayerFolder::usual(), folder);
    }
    // With neither variable set, the path must still be absolute, so that it doesn't depend on the
    // folder the game was started from.
    unsetenv("XDG_DATA_HOME");
    unsetenv("HOME");
    EXPECT_TRUE(PlayerFolder::usual().starts_with("/"));
    if (!home.empty()) setenv("HOME", home.c_str(), 1);
}

TEST(PlayerData, AnAccountMayLieBehindALink)
{
    testkit::World world;
    fs::create_directories(world.folder() + "synchronised");
    const std::string file = world.folder() + "account.json",
                      target = world.folder() + "synchronised/account.json";
    // A relative target is resolved from the folder of the link, not from the working folder.
    fs::create_symlink("synchronised/account.json", file);
    Files::shared().write(target, R"({"gold":"5"})");
    for (const char* gold : {"10", "20"}) {
        // Opened anew in each round, so the second save starts from what the first one wrote
        // through the link.
        SavedDocument account(file);
        account.root()->set("gold", gold);
        account.change();
    }
    // Saving by renaming a new file over the link would leave an ordinary file here and the
    // synchronised one unchanged. The previous save, with 10 gold, lies beside the link and not
    // beside its target.
    EXPECT_TRUE(fs::is_symlink(file));
    EXPECT_TRUE(contains(contentOf(target), R"("gold":"20")"));
    EXPECT_TRUE(contains(contentOf(file + ".previous"), R"("gold":"10")"));
}

TEST(PlayerData, AnAccountThatCantBeReadIsNeverReplaced)
{
    testkit::World world;
    const std::string file = world.folder() + "account.json";
    // Following this link finds nothing, which looks much like a first start without an account.
    // The account has to tell the two apart, or it would save an empty town over the link.
    fs::create_symlink("/a/disk/that/is/not/mounted", file);
    {
        SavedDocument account(file);
        EXPECT_TRUE(account.isUnreadable());
        account.root()->set("gold", "1");
        account.change();
    }
    // Looks at the link itself, so it holds although the target doesn't exist.
    EXPECT_TRUE(fs::is_symlink(file));
}

TEST(PlayerData, EveryDamagedAccountIsKept)
{
    testkit::World world;
    // Both texts break off inside a string, so neither can be parsed. The second account is
    // damaged while the copy of the first still exists and therefore needs another name for its
    // own copy.
    for (const char* text : {R"({"gold":"1)", R"({"gold":"2)"})
        EXPECT_EQ(
            contentOf(world.folder() + SavedDocument(world.writeFile("account.json", text)).damagedCopy()),
            text);
    EXPECT_EQ(contentOf(world.folder() + "account.json.damaged"), R"({"gold":"1)");
}

TEST(PlayerData, ADamagedAccountIsReplacedByThePreviousSave)
{
    testkit::World world;
    const std::string file = world.folder() + "account.json";
    // Two saves are needed: afterwards the file holds 20 and the previous save holds 10.
    for (const char* gold : {"10", "20"}) {
        SavedDocument account(file);
        account.root()->set("gold", gold);
        account.change();
    }
    // Nine bytes can't hold the complete object, so parsing fails and the previous save has to
    // step in.
    fs::resize_file(file, 9);
    for (int start = 1; start <= 2; ++start) {  // the player may quit before reading the message
        SavedDocument account(file);
        EXPECT_EQ(account.root()->text("gold"), "10");
        // The second start names the same copy as the first: the damage stays on record until
        // forgetDamage is called, and no further copy is made for it.
        EXPECT_EQ(account.damagedCopy(), "account.json.damaged");
        EXPECT_TRUE(account.wasRestored());
        if (start == 2) account.forgetDamage();
    }
    EXPECT_EQ(SavedDocument(file).damagedCopy(), "");
}

TEST(PlayerData, AnAccountOfANewerGameIsNeverReplaced)
{
    testkit::World world;
    // Besides the higher format, the gold is an object here instead of a text, so an older game
    // that saved it would lose the coins.
    const std::string text = R"({"format":"2","gold":{"coins":"7"}})",
                      file = world.writeFile("account.json", text);
    {
        SavedDocument account(file);
        EXPECT_TRUE(account.isNewer() && account.isUnreadable());
        account.root()->set("gold", "1");
        account.change();
    }
    EXPECT_EQ(contentOf(file), text);
}

TEST(PlayerData, TheGameStartsAfterThePlayerHasReadAboutTheDamagedTown)
{
    testkit::World place;
    place.writeFile("server/account.json", R"({"userInfo":{"uid":"1001")");
    // In the first round the player quits without confirming, so the message must come back in the
    // second.
    for (bool reads : {false, true}) {
        testkit::Game game({1280, 720}, place.folder());
        game.launch();
        game.step(6);
        EXPECT_TRUE(showsText(game, "Your saved town couldn't be read"));
        Node* title = game.find("loadingTitle_imgTitle_aos.png");
        ASSERT_TRUE(title);
        EXPECT_EQ(title->worldTransform().apply(Point{}), Point());  // fills the window
        // The start has to wait behind the message. Going on could save a new town before the
        // player knows about the damaged one.
        EXPECT_FALSE(game.shows("language_btnEng_D"));
        if (reads) game.tap("notifSelect_btnOk_D");
        game.step(6);
        EXPECT_EQ(game.shows("language_btnEng_D"), reads);
    }
    // After the confirmation, the next start reaches the choice of language in the same six
    // seconds without a tap.
    testkit::Game game({1280, 720}, place.folder());
    game.launch();
    game.step(6);
    EXPECT_TRUE(game.shows("language_btnEng_D"));
}

TEST(PlayerData, AGuestKeepsTheLoginWhenTheSettingsAreCutShort)
{
    testkit::World world;
    {
        // The inner scope ends before the file is read, so both values have been written by then.
        KDSettings settings;
        settings.setGuestId("guest-7");
        settings.setAutoLogin(true);
    }
    const std::string cut = contentOf(world.folder() + "assets/setting").substr(0, 40);
    world.writeFile("assets/setting", cut);

    // Must find both values although only the first 40 characters of the file are left, and must
    // set the cut text aside.
    KDSettings settings;
    EXPECT_EQ(settings.getGuestId(), "guest-7");
    EXPECT_TRUE(settings.getAutoLogin());
    EXPECT_EQ(contentOf(world.folder() + "assets/setting.damaged"), cut);
}

TEST(PlayerData, AFailedSaveIsReportedWithItsCauseAndRepeated)
{
    testkit::Game game;
    ASSERT_TRUE(game.launchToTown());
    LocalAccount& account = game.phone().server.account();
    const std::string settings = game.folder() + "assets/setting";
    // Waits for the first complete save, so that the block below hits a later one.
    ASSERT_TRUE(game.waitFor([&] { return contains(contentOf(account.file()), "userInfo"); }));
    for (auto& file : {account.file(), settings}) blockWriting(file);
    account.root()->set("mark", "not lost");
    account.change();
    account.save();
    dataManager()->setGuestId("guest-9");
    // The words in brackets are the system's text for EEXIST, which shows that the real cause
    // reaches the player.
    EXPECT_TRUE(game.waitFor(
        [&] { return account.hasFailed() && showsText(game, "can't be saved right now (File exists)"); }));

    // From here on the test asks for no save. Both files must be written by the game's own
    // repeated attempts.
    for (auto& file : {account.file(), settings}) allowWriting(file);
    EXPECT_TRUE(game.waitFor([&] {
        return contains(contentOf(account.file()), "not lost") && contains(contentOf(settings), "guest-9");
    }));
}

TEST(PlayerData, APhotoThatCantBeSavedIsNotReportedAsSaved)
{
    testkit::Game game;
    ASSERT_TRUE(game.launchToTown());
    // An ordinary file takes the folder's name, so no picture can be created in it.
    game.writeFile("pictures", "not a folder");
    game.step(5);
    ASSERT_TRUE(game.tap("gnv_btnTool_D"));
    game.step(1);
    ASSERT_TRUE(game.tap("gnv_ex_btnSc_D"));
    game.step(0.6f);
    // Checked early as well, to catch a success message that doesn't wait for the result of
    // writing.
    EXPECT_FALSE(showsText(game, "Photo saved."));
    game.step(2);
    EXPECT_TRUE(showsText(game, "can't be saved right now"));
}

TEST(PlayerData, APurchaseOnAFullDiskIsCreditedOnceThereIsRoomAgain)
{
    constexpr int kPack = 41008, kPackCash = 55;
    testkit::World place;
    std::unique_ptr<testkit::Game> game;
    // The old game must be gone before the next one opens the same folder, so it is reset first.
    const auto start = [&] {
        game.reset();
        game = std::make_unique<testkit::Game>(engine::Size{1280, 720}, place.folder());
        ASSERT_TRUE(game->launchToTown());
        game->step(1);
    };
    start();
    int cash = dataManager()->getUserCash();
    const std::vector<std::string> account = {"server/account.json"},  // by far the largest file
        all = {"server/account.json", "phone.json", "assets/setting"};
    // The store reports the purchase after one second, and its consumption after another.
    for (float paid : {0.5f, 1.5f}) {
        for (auto* files : {&account, &all}) {
            for (bool ends : {false, true}) {
                SCOPED_TRACE(formatText("after %0.1f seconds, %d files, %d", paid, files->size(), ends));
                // Set in each round, because every restart creates a new phone.
                game->phone().platform.script.storeDelay = 1;
                purchaseManager()->begin(kPack);
                game->step(paid);
                for (auto& file : *files) blockWriting(place.folder() + file);
                game->step(4);
                // The game ends while the files are still blocked, so it can't rescue the purchase
                // with a last save.
                if (ends) game.reset();
                for (auto& file : *files) allowWriting(place.folder() + file);
                if (ends) start();
                game->step(20);
                // Starts once more so that the cash comes from the files and not from memory.
                start();
                // Exactly one pack per round: a lost purchase adds 0 and one credited twice adds
                // 110. The next line takes the real amount, so one failed round doesn't fail the
                // rest.
                EXPECT_EQ(dataManager()->getUserCash(), cash += kPackCash);
                cash = dataManager()->getUserCash();
            }
        }
    }
}

TEST(PlayerData, AFirstStartThatCantWriteItsFilesContinuesOnceItCan)
{
    testkit::Game game;
    game.writeFile("assets/setting", R"({"languageset":"1","auto_login":"1"})");
    blockWriting(game.folder() + "assets/defaultassets.zip");
    game.launch();
    game.passIntro();
    // Gives the message up to 120 steps of half a second, or 60 seconds of game time.
    for (int i = 0; i < 120 && !showsText(game, "can't be saved"); ++i) game.step(0.5f);
    ASSERT_TRUE(showsText(game, "can't be saved right now (Is a directory)"));

    allowWriting(game.folder() + "assets/defaultassets.zip");
    game.step(1);
    ASSERT_TRUE(game.tap("notifSelect_btnOk_D"));
    game.step(10);
    // This isn't the blocked file, so the start must have gone on past the archive.
    EXPECT_TRUE(fs::exists(game.folder() + "assets/0.png"));
}

TEST(DesktopOptions, AnInvalidOptionIsNamedInTheError)
{
    // Each case pairs the words with a part of the expected error. In the second, "--fresh" must
    // not be taken as the folder for "--data".
    const std::pair<std::vector<std::string>, const char*> kCases[] = {
        {{"--colour"}, "no option --colour"},
        {{"--data", "--fresh"}, "--data needs a value"},
        {{"--size"}, "--size needs a value"},
        {{"--size", "720x1280"}, "1280x720"},
        {{"--size", "99999x99999"}, "7680x4320"},
        {{"--size", "1280x720x3"}, "can't be used"},
        {{"--server", "file:///etc"}, "isn't an http://"},
    };
    for (auto& [words, error] : kCases)
        EXPECT_TRUE(contains(DesktopOptions::parse(words).error, error)) << error;

    auto options = DesktopOptions::parse({"--size", "2560x1080", "--fresh", "--data", "here"});
    EXPECT_EQ(options.error, "");
    EXPECT_EQ(std::tuple(options.width, options.height, options.fresh, options.folder),
              std::tuple(2560, 1080, true, "here"));
}
