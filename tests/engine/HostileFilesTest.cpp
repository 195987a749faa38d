/*
 * Feeds the XML, tile map, picture and download code with input that is malformed or claims absurd
 * sizes, and expects a refusal instead of a crash or a huge allocation. Most tests also load a
 * harmless variant of the same input, so that a refusal can be traced to the one value that was
 * changed.
 */
#include <gtest/gtest.h>
#include <zlib.h>

#include "engine/core/Text.h"
#include "engine/io/Download.h"
#include "engine/io/Files.h"
#include "engine/io/Xml.h"
#include "engine/scene/TileMap.h"
#include "kit/Game.h"
#include "kit/WebServer.h"

using namespace engine;

namespace {

std::string repeated(const std::string& text, int times)
{
    std::string all;
    while (times-- > 0) all += text;
    return all;
}

}  // namespace

TEST(HostileFiles, MalformedXmlIsRefused)
{
    // Closing signs inside attributes, comments and CDATA close nothing, so those elements nest
    // 50000 deep although a simple count of tags looks balanced. The explicit length 9 keeps the
    // zero byte within the text.
    for (const std::string& xml :
         {std::string("<a>\xF0"), std::string("<a>\xE2\0</a>", 9), repeated("<a b=\"/>\">", 50000),
          repeated("<a><!-- </a> -->", 50000), repeated("<a><![CDATA[</a>]]>", 50000),
          repeated("</a>", 50000) + repeated("<a>", 50000), "<!x \">" + repeated("<a>", 50000) + "\">",
          repeated("<a>&#x</a>x41;", 50000)})
        EXPECT_FALSE(XmlDocument(xml).root()) << xml.substr(0, 30);
    EXPECT_EQ(XmlDocument("<a>&#x</a>").root().text(), "&#x");
    EXPECT_EQ(XmlDocument("<?xml version=\"1.0\"?><!-- it's fine --><a b=\"/>\">é</a>").root().text(), "é");
}

TEST(HostileFiles, MapsWithImpossibleSizesAreRefused)
{
    testkit::World world;
    make<Image>(44, 22)->save(world.folder() + "tiles.png");
    // Fills one template, so only the arguments differ between an accepted and a refused map.
    auto loads = [&](const char* tileWidth, const char* first, int layers) {
        return bool(make<TileMap>(world.writeFile(
            "map.tmx",
            formatText(R"(<map width="60" height="60" tilewidth="%s" tileheight="22"><tileset firstgid="%s" )"
                       R"(tilewidth="44" tileheight="22"><image source="tiles.png"/></tileset>%s</map>)",
                       tileWidth, first, repeated("<layer/>", layers)))));
    };
    EXPECT_TRUE(loads("44", "1", 2));
    for (const char* width : {"1e39", "1e-39", "999999999", "nan"})
        EXPECT_FALSE(loads(width, "1", 1)) << width;
    // This is 2^31, one more than a signed 32-bit number can hold.
    EXPECT_FALSE(loads("44", "2147483648", 1));
    EXPECT_FALSE(loads("44", "1", 250));
}

TEST(HostileFiles, ASmallFileThatClaimsAHugePictureIsNotDecoded)
{
    testkit::World world;
    make<Image>(8, 8)->save(world.folder() + "small.png");
    std::string png = *Files::shared().read(world.folder() + "small.png");
    // A PNG stores width and height at bytes 16 and 20, highest byte first, and at 29 a checksum
    // of the 17 bytes from 12 on. It is renewed so that the size, not a wrong checksum, causes the
    // refusal. Calls may follow each other because all three fields are overwritten.
    auto withSide = [&](uint32_t side) {
        auto put = [&](size_t at, uint32_t value) {
            for (size_t i = 0; i < 4; ++i) png[at + i] = char(value >> (24 - 8 * i));
        };
        put(16, side);
        put(20, side);
        put(29, crc32(0, reinterpret_cast<const Bytef*>(png.data()) + 12, 17));
        return Image::decode(png);
    };
    EXPECT_TRUE(withSide(8));
    EXPECT_FALSE(withSide(8192));
    EXPECT_FALSE(withSide(4096));
}

TEST(HostileFiles, ADownloadAboveItsSizeLimitFailsAndLeavesNoFile)
{
    testkit::World world;
    testkit::WebServer web;
    web.offer("large", std::string(5000, 'x'));
    // The limit is one byte less than the 5000 bytes offered.
    Download download(web.address() + "/large", world.folder() + "large", 4999);
    ASSERT_TRUE(world.waitFor([&] { return !download.isRunning(); }));
    EXPECT_TRUE(download.hasFailed());
    EXPECT_FALSE(Files::shared().exists(world.folder() + "large"));
}
