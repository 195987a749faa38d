/*
 * Tests two ways of downloading. For pictures the manager sends a command to the phone's side:
 * ask() queues a picture, asked() collects the commands with their download indices, and finish()
 * reports one of these as complete, so asked() has to run before finish(). Whether a picture
 * arrived is decided by the file in the cache, not by the report. The other tests fetch files over
 * HTTP, mostly from a local web server, and look at what is on the disk afterwards.
 */
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "engine/graphics/Image.h"
#include "engine/io/Download.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "kit/WebServer.h"
#include "net/Wire.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "net/downloads/ResourceDownLoadThumImage.h"
#include "net/downloads/ResourceDownload.h"

namespace {

enum : THUM_IMAGE_TYPE { kGeneral, kFriends, kFollowers };

// Downloads of players' pictures. The test plays the part of the phone's side.
class PicturesTest : public Online {
protected:
    // Puts the shared manager into the current scene and starts its schedule, then drops the
    // commands sent so far, so that asked() begins with none.
    PicturesTest()
    {
        auto scene = make<Scene>();
        scene->addChild(manager());
        Director::shared().replaceScene(scene);
        manager()->runSchedule();
        frames(2);
        wire.commands.clear();
    }
    static ResourceDownLoadManager* manager() { return ResourceDownLoadManager::ShareInstance(); }
    static Ref<ResourceDownLoadThumImage> ask(const std::string& url, THUM_IMAGE_TYPE type,
                                              bool useCache = true)
    {
        auto picture = make<ResourceDownLoadThumImage>(url, 9, useCache, type);
        // A picture that came from the cache, or whose address gives no usable name, isn't running
        // and has nothing to wait for in a queue.
        if (picture->getRunning()) manager()->PushQue(picture);
        return picture;
    }
    static void savePicture(const std::string& name)
    {
        auto image = make<Image>();
        ASSERT_TRUE(image->init(4, 4) && image->save(store().getCacheFilePath(name)));
    }
    // Returns the pictures requested from the phone's side since the last call.
    std::string asked()
    {
        std::string names;
        // Takes all commands and leaves the list empty, so none is counted twice; commands of
        // other kinds are dropped, too.
        for (auto& command : std::exchange(wire.commands, {})) {
            if (command.name != "thumnail_download") continue;
            names += command.texts.at(1) + " ";
            indices.push_back(static_cast<int>(command.numbers.at(0)));
        }
        return names;
    }
    // The argument counts from 0 in the order in which asked() met the commands, over all its
    // calls. After thum_1 and thum_3, then thum_2, finish(2) completes thum_2.
    void finish(size_t download)
    {
        tovakNative::nativethumbnailDownloadComplete(indices.at(download));
        frames(2);
    }

    std::vector<int> indices;
};

}  // namespace

TEST_F(PicturesTest, APicturesAddressCannotNameAFolder)
{
    const std::pair<const char*, const char*> cases[] = {
        {"http://host/a/thum_12.jpg?size=2", "thum_12.jpg"},
        {"http://host/a/photo.png", "photo.png"},
        {"http://a.jpg/thum_12", "thum_12"},
        {"http://host/thum_/../../setting.jpg", "setting.jpg"},
        {"http://host/thum_/..", ""},
        {"http://host/..\\x.jpg", ""},
        {"http://host/", ""},
        {"", ""},
    };
    for (auto& [url, name] : cases) EXPECT_EQ(ResourceDownLoadThumImage::fileNameOf(url), name) << url;
    EXPECT_FALSE(ask("http://host/", kGeneral)->getRunning());
}

TEST_F(PicturesTest, EachQueueDownloadsOnePictureAtATimeAndNoneTwice)
{
    auto first = ask("http://host/thum_1.jpg", kFriends), again = ask("http://host/thum_1.jpg", kFriends);
    auto second = ask("http://host/thum_2.jpg", kFriends), other = ask("http://host/thum_3.jpg", kFollowers);
    EXPECT_EQ(asked(), "thum_1.jpg thum_3.jpg ");

    // The file has to be there before the report. One download then ends both requests for the
    // same address, and the friends' queue moves on while the followers' download is still open.
    savePicture("thum_1.jpg");
    finish(0);
    EXPECT_FALSE(first->getRunning());
    EXPECT_FALSE(again->getRunning());
    EXPECT_TRUE(again->getImage());
    EXPECT_TRUE(second->getRunning());
    EXPECT_TRUE(other->getRunning());
    EXPECT_EQ(asked(), "thum_2.jpg ");

    // The download fails: there is no picture, and the next download starts.
    auto last = ask("http://host/thum_4.jpg", kFriends);
    finish(2);
    EXPECT_FALSE(second->getRunning());
    EXPECT_FALSE(second->getImage());
    EXPECT_EQ(asked(), "thum_4.jpg ");
}

TEST_F(PicturesTest, ACachedPictureIsAvailableAtOnce)
{
    savePicture("thum_1.jpg");
    EXPECT_FALSE(ask("http://host/thum_1.jpg", kGeneral)->getRunning());
    EXPECT_EQ(asked(), "");
    EXPECT_TRUE(ask("http://host/thum_1.jpg", kGeneral, false)->getRunning());  // ignores the cached picture
    EXPECT_FALSE(Files::shared().exists(store().getCacheFilePath("thum_1.jpg")));
    EXPECT_EQ(asked(), "thum_1.jpg ");

    // A cached file that can't be decoded gives no image and is removed from the cache.
    std::string path = writeFile("assets/cache/thum_2.jpg", "no picture");
    EXPECT_FALSE(ask("http://host/thum_2.jpg", kGeneral)->getImage());
    EXPECT_FALSE(Files::shared().exists(path));
}

TEST_F(PicturesTest, AnUnexpectedDownloadReportIsIgnored)
{
    auto photo = ask("http://host/thum_1.jpg", kGeneral);
    ask("http://host/thum_2.jpg", kGeneral);
    EXPECT_EQ(asked(), "thum_1.jpg ");
    // Gives another index in the range 1 to 2000: 1 becomes 2, and 2000 becomes 1, so it never
    // equals the one in use.
    tovakNative::nativethumbnailDownloadComplete(indices[0] % 2000 + 1);
    frames(2);
    EXPECT_TRUE(photo->getRunning());
    EXPECT_EQ(asked(), "");
    finish(0);
    EXPECT_EQ(asked(), "thum_2.jpg ");
}

TEST_F(PicturesTest, AllTwoThousandDownloadIndicesCanBeUsed)
{
    auto waiting = make<Dictionary>();
    // One more than 2000, so that an index serves directly as the position and 0 stays unused. The
    // range is tested first in the && chain below, so taken isn't read outside its bounds.
    std::vector<bool> taken(2001);
    for (int i = 0; i < 2000; ++i) {
        int index = manager()->getThumbnailDownloadIndex(waiting);
        ASSERT_TRUE(index >= 1 && index <= 2000 && !taken[index]) << index;
        taken[index] = true;
    }
    EXPECT_EQ(manager()->getThumbnailDownloadIndex(waiting), -1);
}

TEST_F(Online, AFileAppearsOnlyWhenItsDownloadIsComplete)
{
    testkit::WebServer web;
    web.offer("list.plist", "versions");
    // Waits for the end of the download, good or bad, and returns what is on the disk; "none"
    // stands for no readable file.
    auto fetch = [&](const std::string& name, const std::string& path) {
        auto download = ResourceDownload::downloadWithURL(web.address() + "/" + name, 0, path, name);
        EXPECT_TRUE(waitFor([&] { return !download->getRunning(); }));
        return Files::shared().read(path).value_or("none");
    };
    std::string path = writeFile("list", "old");
    EXPECT_EQ(fetch("list.plist", path), "versions");
    EXPECT_EQ(fetch("missing", path), "none");  // the old file is removed, too
    EXPECT_EQ(fetch("list.plist", folder() + "no/such/folder"), "none");
    EXPECT_EQ(fetch("list.plist", ""), "none");

    // Cancelling a download doesn't disturb another download of the same file.
    auto other = ResourceDownload::downloadWithURL(web.address() + "/list.plist", 0, path, "");
    auto kept = ResourceDownload::downloadWithURL(web.address() + "/list.plist", 0, path, "");
    other.reset();
    EXPECT_TRUE(waitFor([&] { return !kept->getRunning(); }));
    EXPECT_EQ(Files::shared().read(path), "versions");

    // Writing fails, as on a full disk.
    web.offer("large", std::string(300'000, 'x'));
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // A write beyond RLIMIT_FSIZE raises SIGXFSZ, which by default ends the process. With the
    // signal ignored the write fails with an error instead, as 300,000 bytes don't fit into
    // 100,000.
    auto* ended = std::signal(SIGXFSZ, SIG_IGN);
    // The hard limit is kept, since a process without privileges couldn't raise it again
    // afterwards.
    rlimit small = {100'000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    EXPECT_EQ(fetch("large", path), "none");
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, ended);
    EXPECT_EQ(fetch("large", path).size(), 300'000u);
    // No partial file may be left by the finished, failed or cancelled downloads above.
    for (auto& file : std::filesystem::directory_iterator(folder()))
        EXPECT_EQ(file.path().string().find(".part"), std::string::npos) << file.path();

    // With no name given, it is taken from the end of the address; this check doesn't need the
    // download to succeed.
    auto named = ResourceDownload::downloadWithURL("http://127.0.0.1:1/a/b.zip", 0, "", "");
    EXPECT_EQ(named->getFileName(), "b.zip");
}

TEST_F(Online, ADownloadFollowsRedirectsButNotInACircle)
{
    // A generous bound for both downloads together: it shows that the circle is left, not after
    // how many steps.
    constexpr size_t kFewRequests = 50;
    testkit::WebServer web;
    web.offer("new.jpg", "picture");
    web.redirect("old.jpg", "new.jpg");
    web.redirect("circle.jpg", "circle.jpg");
    for (auto [name, content] : {std::pair{"old.jpg", "picture"}, {"circle.jpg", "none"}}) {
        const std::string path = folder() + name;
        engine::Download download(web.address() + "/" + name, path);
        EXPECT_TRUE(waitFor([&] { return !download.isRunning(); }));
        EXPECT_EQ(Files::shared().read(path).value_or("none"), content);
    }
    EXPECT_LT(web.asked().size(), kFewRequests);
}
