/*
 * Checks writing and reading of files, property lists, XML, ZIP archives and downloads, both for
 * good input and for input that must fail with false or null. Each test owns a World, whose folder
 * receives the files, while `files` refers to the one shared Files object. Round trips use bytes
 * that are easily lost, such as zeros and markup signs. The ZIP test builds its archives by hand,
 * so that checksum and length can be wrong on purpose.
 */
#include "engine/io/Files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "engine/io/Download.h"
#include "engine/io/Xml.h"
#include "kit/Game.h"

using namespace engine;

namespace {

struct FilesTest : testing::Test {
    testkit::World world;
    Files& files = Files::shared();
};

TEST_F(FilesTest, WritingAFileMakesItsFolderAndReplacesTheOldFile)
{
    std::string path = world.folder() + "assets/cache/setting";
    ASSERT_TRUE(files.write(path, "first line\r\nsecond", true));
    EXPECT_EQ(files.readLine(path), "first line");
    // The explicit length keeps the zero byte and what follows it; a plain literal would end after
    // "a".
    ASSERT_TRUE(files.write(path, std::string("a\0b", 3), true));
    EXPECT_EQ(files.read(path), std::string("a\0b", 3));
    struct stat info {};
    ASSERT_EQ(::stat(path.c_str(), &info), 0);
    // The mask removes the file type bits. Only the owner may read and write the file.
    EXPECT_EQ(info.st_mode & 0777, 0600u);
    EXPECT_FALSE(files.exists(path + ".new"));

    // The first write created "assets" as a folder. A failed write must leave the folder and its
    // content alone.
    EXPECT_FALSE(files.write(world.folder() + "assets", "a folder stands there"));
    EXPECT_TRUE(files.exists(path));
    EXPECT_TRUE(files.remove(path));
    // Removing a file that is already gone counts as success.
    EXPECT_TRUE(files.remove(path));
    EXPECT_FALSE(files.read(path));
}

TEST_F(FilesTest, TheWritableFolderMayBeARelativePath)
{
    std::string folder = std::filesystem::relative(world.folder()).string();
    ASSERT_NE(folder.front(), '/');
    files.setWritableFolder(folder);
    ASSERT_TRUE(files.write(files.writablePath() + "town", "here"));
    EXPECT_EQ(files.read(files.writablePath() + "town"), "here");
}

TEST_F(FilesTest, PropertyListsAreReadAsTheyWereWritten)
{
    auto list = make<Dictionary>();
    list->set("name", "Bread & <Butter>");
    // Zero and 0xff can't stand in XML text as they are, so this row shows that data is encoded
    // and restored byte by byte.
    list->set("row", make<Data>(std::string("\0\xff\x01 bytes", 9)));
    auto towns = make<Array>();
    towns->add("one");
    towns->add(make<Dictionary>());
    list->set("towns", towns);
    auto read = as<Dictionary>(parsePropertyList(writePropertyList(list)));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->text("name"), "Bread & <Butter>");
    EXPECT_EQ(read->get<Data>("row")->bytes(), std::string("\0\xff\x01 bytes", 9));
    EXPECT_EQ(read->array("towns")->count(), 2);
}

TEST_F(FilesTest, NumbersAndBooleansInAPropertyListBecomeTexts)
{
    auto list = as<Dictionary>(parsePropertyList(
        "<?xml version=\"1.0\"?>\r\n<plist><dict><key>i</key><integer>9007199254740993</integer><key>r</key>"
        "<real>0.5</real><key>t</key><true/><key>f</key><false/><key>gone</key></dict></plist>"));
    ASSERT_TRUE(list);
    // This is 2^53 + 1, which a double can't hold. A detour through double would give a number
    // ending in 992.
    EXPECT_EQ(list->integer64("i"), 9007199254740993);
    EXPECT_EQ(list->real("r"), 0.5f);
    EXPECT_TRUE(list->boolean("t"));
    EXPECT_FALSE(list->boolean("f"));
    // A key without a value is left out and doesn't spoil the rest of the list.
    EXPECT_FALSE(list->has("gone"));
}

TEST_F(FilesTest, InvalidPropertyListsGiveNull)
{
    std::string deep;
    // Reading with one nested call per level and no limit would exhaust the stack here. The result
    // doesn't matter, only the return.
    for (int i = 0; i < 200000; ++i) deep += "<array>";
    for (auto& bytes : {std::string(), std::string("\x89PNG\r\n"), std::string("<plist><dict><key>a</key>"),
                        std::string(10000, '<')}) {
        EXPECT_FALSE(parsePropertyList(bytes));
    }
    parsePropertyList(deep);  // must return without a crash
    EXPECT_FALSE(readDictionary(world.folder() + "missing.plist"));
}

TEST_F(FilesTest, AParsedPropertyListIsReadAgainWhenItsFileHasChanged)
{
    std::string path =
        world.writeFile("Villagers.plist", "<plist><dict><key>a</key><string>1</string></dict></plist>");
    auto first = readDictionary(path);
    // Compares references: an unchanged file gives the same object again.
    EXPECT_EQ(readDictionary(path), first);
    // The new content is as long as the old one, so the file size alone can't reveal the change.
    // Lists handed out earlier keep their old values.
    world.writeFile("Villagers.plist", "<plist><dict><key>a</key><string>2</string></dict></plist>");
    EXPECT_EQ(readDictionary(path)->text("a"), "2");
    EXPECT_EQ(first->text("a"), "1");
}

TEST_F(FilesTest, XmlKeepsTextAndCountsEveryLineEndOnce)
{
    XmlDocument document("<a><b x='1'>one\r\ntwo\rthree</b><c/><b>four</b></a>");
    XmlElement b = document.root().child("b");
    EXPECT_EQ(b.text(), "one\ntwo\nthree");
    EXPECT_EQ(b.attribute("x"), "1");
    // `next("b")` passes over the `c` element in between.
    EXPECT_EQ(b.next("b").text(), "four");
    EXPECT_FALSE(b.next("b").next());
    EXPECT_FALSE(XmlDocument("no xml").root());
}

// An uncompressed archive with one entry, written by hand so that single bytes can be damaged.
std::string archive(const std::string& name, const std::string& content, uint32_t checksum)
{
    // Writes the lowest byte first, as ZIP requires: number(10, 2) gives the bytes 10 and 0.
    auto number = [](uint32_t value, int bytes) {
        std::string written;
        for (int i = 0; i < bytes; ++i) written += static_cast<char>(value >> (8 * i));
        return written;
    };
    uint32_t size = static_cast<uint32_t>(content.size());
    // These 24 bytes are the same in the local header and in the directory. Method 0 means stored,
    // so both sizes are the content's length.
    std::string common = number(0, 2) + number(0, 2) + number(0, 4) + number(checksum, 4) + number(size, 4) +
                         number(size, 4) + number(static_cast<uint32_t>(name.size()), 2) + number(0, 2);
    std::string local = "PK\3\4" + number(10, 2) + common + name + content;
    std::string central = "PK\1\2" + number(10, 2) + number(10, 2) + common + number(0, 2) + number(0, 2) +
                          number(0, 2) + number(0, 4) + number(0, 4) + name;
    // The closing record gives the directory's size and its offset, which is the length of
    // everything before it.
    return local + central + "PK\5\6" + number(0, 4) + number(1, 2) + number(1, 2) +
           number(static_cast<uint32_t>(central.size()), 4) + number(static_cast<uint32_t>(local.size()), 4) +
           number(0, 2);
}

TEST_F(FilesTest, AZipReaderDistinguishesTheEndFromAnError)
{
    constexpr uint32_t kChecksumOfHello = 0x3610A686;
    ZipReader zip;
    ASSERT_TRUE(zip.open(world.writeFile("good.zip", archive("assets/a.txt", "hello", kChecksumOfHello))));
    EXPECT_EQ(zip.count(), 1);
    ASSERT_EQ(zip.first(), ZipReader::Step::Entry);
    EXPECT_EQ(zip.name(), "assets/a.txt");
    EXPECT_EQ(zip.readEntry(), "hello");
    EXPECT_EQ(zip.next(), ZipReader::Step::End);
    EXPECT_EQ(zip.find("missing"), ZipReader::Step::End);

    // The wrong checksum is noticed only when the content is read; opening and stepping still
    // work.
    ASSERT_TRUE(zip.open(world.writeFile("bad.zip", archive("a", "hello", 1))));
    ASSERT_EQ(zip.first(), ZipReader::Step::Entry);
    EXPECT_FALSE(zip.readEntry());

    // The local part takes 30 + 1 + 5 = 36 bytes, so 40 bytes cut the directory after its
    // signature and lose the closing record. The reader must then report an error, not the entry
    // of the previous archive.
    EXPECT_FALSE(zip.open(world.writeFile("cut.zip", archive("a", "hello", 1).substr(0, 40))));
    EXPECT_EQ(zip.first(), ZipReader::Step::Error);
}

TEST_F(FilesTest, AFailedDownloadStopsAndReportsItsFailure)
{
    Download download("http://127.0.0.1:1/picture.jpg", world.folder() + "picture.jpg");
    EXPECT_TRUE(world.waitFor([&] { return !download.isRunning(); }));
    EXPECT_TRUE(download.hasFailed());
    // Only the failure counts here: a file URL must not copy a local file.
    Download local("file:///etc/hostname", world.folder() + "stolen");
    EXPECT_TRUE(world.waitFor([&] { return !local.isRunning(); }));
    EXPECT_TRUE(local.hasFailed());
}

}  // namespace
