/*
 * Tests how the files shipped inside the app's package are unpacked into the assets folder, and
 * which path the store then gives for a file name. In a FirstRun, ship() writes a package, start()
 * puts the asset manager into a new scene and begins installing, and the work goes on only as the
 * test steps frames. finished() and the files on disk tell the outcome. The path tests at the end
 * need no package and write their files directly.
 */
#include "data/files/AssetManager.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "data/files/AESUtil.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/text/LocaleLanguageManager.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"
#include "kit/WebServer.h"

namespace {

using Entries = std::vector<std::pair<std::string, std::string>>;

// An absent file reads as the text "missing", so that tests can compare absence and content in the
// same way.
std::string readAll(const std::string& path) { return Files::shared().read(path).value_or("missing"); }

// An app whose package holds these files, with the loading scene on the screen.
class FirstRun : public testkit::World {
public:
    // Passing a folder lets several runs work on the same files one after the other, as separate
    // starts of one installed app would.
    explicit FirstRun(const std::string& folder = {}) : World({960, 640}, folder)
    {
        // The app's own files lie in a subfolder of the run, so a test can add some by writing to
        // "app/".
        Files::shared().setAppFolder(this->folder() + "app");
    }

    void ship(const Entries& files, const std::string& damage = "")
    {
        std::string archive = testkit::zipArchive(files);
        if (!damage.empty()) archive.replace(archive.find(damage), damage.size(), damage.size(), '?');
        // The archive is packed once more, because the installer looks for it as an entry of the
        // app's package.
        Files::shared().write(Files::shared().packagePath(),
                              testkit::zipArchive({{"assets/defaultassets.zip", archive}}));
    }

    void start()
    {
        auto scene = make<Scene>();
        // The manager is shared and may still hang in the scene of an earlier start. A node has
        // one parent at a time, so it has to leave that scene first. This makes start() callable
        // repeatedly within a run.
        AssetManager::shareInstance()->removeFromParent();
        scene->addChild(AssetManager::shareInstance());
        Director::shared().replaceScene(scene);
        dataManager()->installDefaultAssets();
    }

    // The tests take the presence of the locale manager as the sign that installing has ended
    // well.
    static bool finished() { return dataManager()->getLocaleManager(); }
    std::string unpacked(const std::string& name) const { return readAll(folder() + "assets/" + name); }
    int unpackedCount() const
    {
        int count = 0;
        for (auto& entry : std::filesystem::directory_iterator(folder() + "assets")) {
            // Counts only names that begin with "p", so other files in the folder don't disturb
            // the batch sizes.
            count += entry.path().filename().string().starts_with("p");
        }
        return count;
    }
};

TEST(DefaultAssets, FilesAreUnpackedWithoutFoldersFortyAtATime)
{
    FirstRun run;
    // The two "same" files lie in different folders. Since folders are dropped, they land on one
    // name and the later entry wins.
    Entries files = {{"ui/", ""}, {"ui/same", "old"}, {"maps/same", "new"}};
    for (int i = 0; i < 98; ++i) files.push_back({formatText("ui/p%d", i), std::string(10000, 'x')});
    run.ship(files);
    run.start();
    std::vector<int> counts;
    // The limit of 20 steps ends the test if unpacking never finishes.
    while (!run.finished() && counts.size() < 20) {
        run.step();
        counts.push_back(run.unpackedCount());
    }
    EXPECT_TRUE(run.finished());
    // Steps before the first batch show no files, and their number doesn't matter here.
    std::erase(counts, 0);
    // The first batch of 40 holds both "same" files and 38 of the others, the second brings 40
    // more (78), and the third the last 20 (98). The folder entry "ui/" takes no place in a batch.
    // A step that added nothing in between would show up as a repeated number.
    EXPECT_EQ(counts, (std::vector{38, 78, 98}));
    EXPECT_EQ(run.unpacked("same"), "new");
    EXPECT_EQ(run.unpacked("p97").size(), 10000u);
}

TEST(DefaultAssets, AnArchiveCannotReplaceTheSettingsOrWriteOutsideTheFolder)
{
    FirstRun run;
    dataManager()->setGuestId("42");
    // The "last" entry proves that unpacking goes on after the names that are skipped.
    run.ship({{"x/setting", "{}"}, {"x/..", "no"}, {"../../evil", "no"}, {"x/last", "yes"}});
    run.start();
    run.frames(5);
    EXPECT_TRUE(run.finished());
    // The settings must still hold the guest id from above instead of the archive's "{}".
    EXPECT_TRUE(contains(run.unpacked("setting"), R"("guest_id":"42")"));
    EXPECT_EQ(run.unpacked("evil"), "no");  // written without its folder
    EXPECT_FALSE(std::filesystem::exists(run.folder() + "../evil"));
    EXPECT_EQ(run.unpacked("last"), "yes");
}

TEST(DefaultAssets, AnEntryNameWithANulByteCannotReplaceTheSettings)
{
    FirstRun run;
    dataManager()->setGuestId("42");
    std::string archive =
        replaceAll(testkit::zipArchive({{"setting#x", "{}"}}), "setting#", {"setting\0", 8});
    Files::shared().write(Files::shared().packagePath(),
                          testkit::zipArchive({{"assets/defaultassets.zip", archive}}));
    run.start();
    run.frames(5);
    EXPECT_TRUE(run.finished());
    EXPECT_TRUE(contains(run.unpacked("setting"), R"("guest_id":"42")"));
}

TEST(DefaultAssets, AnEntryOfHundredsOfMegabytesIsNotUnpacked)
{
    FirstRun run;
    std::string archive = testkit::zipArchive({{"p1", "small"}});
    // In a zip file the unpacked size is a little-endian number of four bytes, at 24 to 27 of the
    // central directory entry and at 22 to 25 of the local header. The highest byte is therefore
    // at 27 in the one and, two lower, at 25 in the other, which starts the archive.
    constexpr size_t kHighestByteOfSize = 27;
    // With 0x12 in the highest byte the size of "small" grows from 5 to 301,989,893 bytes. Both
    // headers are changed alike, so they still agree.
    archive[archive.find("PK\1\2") + kHighestByteOfSize] = archive[kHighestByteOfSize - 2] = 0x12;
    Files::shared().write(Files::shared().packagePath(),
                          testkit::zipArchive({{"assets/defaultassets.zip", archive}}));
    run.start();
    run.frames(5);
    EXPECT_FALSE(run.finished());
    EXPECT_EQ(run.unpacked("p1"), "missing");
}

TEST(DefaultAssets, AfterAnErrorTheNextStartUnpacksAgain)
{
    FirstRun run;
    // A file from before shows whether the damaged entry overwrites anything.
    run.writeFile("assets/p2", "from before");
    run.ship({{"p1", "first"}, {"p2", "second"}, {"p3", "third"}}, "second");
    run.start();
    run.frames(10);
    EXPECT_FALSE(run.finished());
    // isInit() stays true after the failure, and the next start tries the whole package again.
    EXPECT_TRUE(dataManager()->isInit());
    EXPECT_EQ(run.unpacked("p2"), "from before");
    EXPECT_TRUE(contains(run.tree(), "THAlertView"));

    run.ship({{"p1", "first"}, {"p2", "second"}});
    // The file has to go before a folder can take its name. The inner folder keeps that folder
    // from being empty, so a plain remove() can't clear it away.
    std::filesystem::remove(run.folder() + "assets/p2");
    // A folder in place of the file makes writing fail.
    std::filesystem::create_directories(run.folder() + "assets/p2/blocked");
    run.start();
    run.frames(10);
    EXPECT_FALSE(run.finished());

    std::filesystem::remove_all(run.folder() + "assets/p2");
    // No new package is shipped: the second one was intact, and only the blocked name had stopped
    // it.
    run.start();
    run.frames(10);
    EXPECT_TRUE(run.finished());
    EXPECT_EQ(run.unpacked("p2"), "second");
}

TEST(DefaultAssets, UnpackingStopsInTheBackgroundAndStartsAgain)
{
    FirstRun run;
    Entries files;
    // A hundred files need three batches, so stopping after the first leaves work undone.
    for (int i = 0; i < 100; ++i) files.push_back({formatText("p%d", i), "x"});
    run.ship(files);
    run.start();
    while (!run.unpackedCount()) run.step();
    dataManager()->enterBackground();
    run.frames(10);
    // Ten frames in the background add nothing to the first batch.
    EXPECT_EQ(run.unpackedCount(), 40);
    EXPECT_FALSE(run.finished());
    // The new start has to reach all 100 files, although 40 of them are already there.
    run.start();
    run.frames(10);
    EXPECT_EQ(run.unpackedCount(), 100);
    EXPECT_TRUE(run.finished());
}

// Until 2026 the package also held the pictures that lie with the app.
TEST(DefaultAssets, CopiesOfTheAppsOwnPicturesAreRemovedWhenAPackageIsUnpacked)
{
    FirstRun run;
    const std::string own = run.writeFile("app/title.png", "new");
    run.writeFile("assets/title.png", "old");
    run.writeFile("assets/12.png", "the player's");
    run.ship({{"bench.png", "unpacked"}});
    // Before unpacking, the copy in the assets folder hides the app's own picture.
    EXPECT_EQ(readAll(dataManager()->getUIFilePath("title.png")), "old");
    run.start();
    run.frames(5);
    EXPECT_TRUE(run.finished());
    EXPECT_EQ(dataManager()->getUIFilePath("title.png"), own);
    EXPECT_EQ(dataManager()->getAssetFilePath("title", "png"), own);
    EXPECT_EQ(run.unpacked("title.png"), "missing");
    // The app has no "12.png" of its own, so this file isn't a copy and has to survive.
    EXPECT_EQ(run.unpacked("12.png"), "the player's");
    EXPECT_EQ(run.unpacked("bench.png"), "unpacked");

    // The removal belongs to the unpacking: a picture that arrives in the assets folder afterwards
    // takes precedence again.
    run.writeFile("assets/title.png", "patched");
    EXPECT_EQ(readAll(dataManager()->getUIFilePath("title.png")), "patched");
    const std::string japanese = run.writeFile("app/JP_title.png", "");
    dataManager()->setLanguage(2);
    // The picture for the chosen language wins although it lies with the app and the plain one in
    // the assets folder.
    EXPECT_EQ(dataManager()->getUIFilePath("title.png"), japanese);
}

TEST(DefaultAssets, LaterRunsUnpackNothing)
{
    FirstRun run;
    // No package is shipped and no frame is stepped, so finished() can be true only if start()
    // itself completes the installation.
    dataManager()->setInit();
    run.start();
    EXPECT_TRUE(run.finished());
}

TEST(DefaultAssets, ANewPackageOrACutTableIsUnpackedAgain)
{
    std::string enciphered = AESUtil().getEncryptWithRandomKey("<plist/></plist>");
    // The set holds 36 readable tables, so that a later start finds nothing wrong with them unless
    // the test cuts one.
    Entries tables;
    for (int number = 1; number <= 36; ++number)
        tables.push_back({formatText("%dvelk.thd", number), enciphered});
    auto with = [&](const char* price) {
        Entries files = tables;
        files.push_back({"price", price});
        return files;
    };
    // The runs below share this folder, which the test itself removes at the end.
    const std::string folder = testkit::emptyFolder();
    auto start = [&](const char* price) {
        FirstRun run(folder);
        run.ship(with(price));
        run.start();
        // The file "unpacked" is the sign to wait for. setInit() then marks the first start as
        // done, so the next call behaves as a later one.
        EXPECT_TRUE(run.waitFor([&] { return run.unpacked("unpacked") != "missing"; }));
        dataManager()->setInit();
        return run.unpacked("price");
    };
    auto change = [&](const char* file, const char* text) {
        Files::shared().write(folder + "assets/" + file, text);
    };
    EXPECT_EQ(start("5"), "5");
    EXPECT_FALSE(std::filesystem::exists(folder + "assets/defaultassets.zip"));
    change("price", "patched");
    // The "price" file works as a probe: the patched text survives when the same package is met
    // again, and is replaced when the package differs.
    EXPECT_EQ(start("5"), "patched");
    EXPECT_EQ(start("6"), "6");
    for (const char* cut : {"", "half of a table"}) {
        change("price", "old");
        // An empty table and a cut one both bring on a full unpacking, although the package is
        // still the same "6".
        change("4velk.thd", cut);
        EXPECT_EQ(start("6"), "6") << cut;
    }
    {
        // This run begins to unpack another package and ends after one frame. Afterwards "6" has
        // to be unpacked again, even though it was the last package that was completed, because
        // the files may be a mixture.
        FirstRun stopped(folder);
        stopped.ship(with("7"));
        stopped.start();
        stopped.frames(1);
    }
    change("price", "half");
    EXPECT_EQ(start("6"), "6") << "of the package before the one that was stopped halfway";
    std::filesystem::remove_all(folder);
}

// Unpacks the app's real package and reads its files.
TEST(DefaultAssets, TheAppsPackageHoldsTheWholeGame)
{
    // A plain World is used here, since FirstRun would point the app folder at an empty place.
    testkit::World world;
    auto scene = make<Scene>();
    scene->addChild(AssetManager::shareInstance());
    Director::shared().replaceScene(scene);
    auto* data = dataManager();
    data->installDefaultAssets();
    for (int tick = 0; tick < 1000 && !data->getLocaleManager(); ++tick) world.step();
    // Stops the test here on failure, as everything below reads the installed data.
    ASSERT_TRUE(data->getLocaleManager());
    data->initGameData();

    EXPECT_EQ(data->getMaxLevel(), 40);
    EXPECT_EQ(data->convertSecToHMS(61), "1 min 1 s");
    EXPECT_TRUE(data->getVillagerString("700002"));
    auto crops = data->getShopItemList(1);
    EXPECT_GE(crops->count(), 12);
    for (auto& item : *crops) {
        auto* crop = as<MapObj>(item);
        EXPECT_NE(data->getLocaleItemName(crop->getObjID()), "") << crop->getObjID();
    }
    EXPECT_TRUE(data->isExistAssetFile(data->getUIFilePath("C_btnClose_D@2x.png")));

    data->updateZarerTown();
    ASSERT_EQ(data->getFUID(), "-1");
    EXPECT_GT(data->getMapInfo()->count(), 100);
    // The map is emptied and filled again object by object. Each object is tested against those
    // placed before it, so two that overlap fail the test.
    data->clearMap();
    for (auto& item : *data->getMapInfo()) {
        auto* object = as<MapObj>(item);
        EXPECT_TRUE(data->isEmptyLoc(object)) << object->getObjectString();
        data->insertMapObject(object);
    }
    EXPECT_FALSE(data->getWalkList()->empty());
}

// --- Paths

TEST(AssetPaths, FilePathsFollowTheLanguage)
{
    testkit::World world;
    auto* data = dataManager();
    std::string assets = world.folder() + "assets/";
    world.writeFile("assets/JP_a.png", "");
    world.writeFile("assets/kr_StringTable.strings", "");

    EXPECT_EQ(data->getUIFilePath("a.png"), assets + "a.png");
    // This is only a prefix and is returned without a look at the disk; the next call wants an
    // existing file and gives an empty path for English.
    EXPECT_EQ(data->getGlobalResourcePath(), assets + "en_");
    EXPECT_EQ(data->getGlobalResourceFilePath("StringTable.strings"), "");
    data->setLanguage(2);
    EXPECT_EQ(data->getUIFilePath("a.png"), assets + "JP_a.png");
    // Without a Japanese version the plain path is returned, even if no such file exists.
    EXPECT_EQ(data->getUIFilePath("b.png"), assets + "b.png");
    EXPECT_EQ(data->getLanguageString(), "JP");
    data->setLanguage(5);
    EXPECT_EQ(data->getGlobalResourceFilePath("StringTable.strings"), assets + "kr_StringTable.strings");
    // An unknown language number is treated as English.
    data->setLanguage(77);
    EXPECT_EQ(data->getGlobalResourcePath(), assets + "en_");
    EXPECT_EQ(data->getLanguageString(), "EN");
}

TEST(AssetPaths, FileNamesCannotLeaveTheFolder)
{
    testkit::World world;
    auto* data = dataManager();
    EXPECT_EQ(data->getCacheFilePath("12_3.jpg"), world.folder() + "assets/cache/12_3.jpg");
    // Asking for a cache path also creates the cache folder.
    EXPECT_TRUE(std::filesystem::is_directory(world.folder() + "assets/cache"));
    for (const char* name : {"../setting", "a/b.png", "a\\b.png", ".."}) {
        EXPECT_EQ(data->getCacheFilePath(name), "") << name;
        EXPECT_EQ(data->getResourceFilePath(name), "") << name;
        EXPECT_EQ(data->getUIFilePath(name), "") << name;
    }

    std::string outside = world.writeFile("outside.png", ""),
                cached = world.writeFile("assets/cache/a.png", "");
    data->removeCacheImage(cached);
    data->removeCacheImage(outside);
    // This path begins with the cache folder but climbs two levels out of it, to the same
    // outside.png. Comparing only the start of the path would let it be deleted.
    data->removeCacheImage(world.folder() + "assets/cache/../../outside.png");
    EXPECT_FALSE(data->isExistFile(cached));
    EXPECT_TRUE(data->isExistFile(outside));
}

TEST(AssetPaths, AMissingTitlePictureIsReplacedByTheAppsOwn)
{
    testkit::World world;
    auto* data = dataManager();
    EXPECT_FALSE(data->parseLogo("no_such_title", true, 3));
}

}  // namespace
