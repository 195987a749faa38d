/*
 * Loads small isometric maps and checks their geometry, the tiles they draw and what happens when
 * a map or its picture is missing. write() puts a map file into the world's folder, and its result
 * is what the map is made from. The picture has to be saved as tiles.png in the same folder before
 * the map is made.
 */
#include "engine/scene/TileMap.h"

#include <gtest/gtest.h>

#include "Pictures.h"
#include "engine/core/Text.h"
#include "kit/Game.h"

using namespace engine;

namespace {

class TileMapTest : public testing::Test {
protected:
    // Writes a map of n × n tiles. All have the number 1, except the first tile of the second row, which has
    // 2.
    std::string write(int n, const std::string& picture = "tiles.png")
    {
        std::string tiles;
        // The line break follows the first tile of each row, so the reader must skip white space
        // between numbers. For n = 2 the rows come out as "1", ",1,2" and ",1".
        for (int i = 0; i < n * n; ++i)
            tiles += (i ? "," : "") + std::string(i == n ? "2" : "1") + (i % n ? "" : "\n");
        return world.writeFile(
            "a.tmx",
            formatText(
                R"(<?xml version="1.0"?><map orientation="isometric" width="%d" height="%d" tilewidth="44" tileheight="22">
            <tileset firstgid="1" name="ground" tilewidth="44" tileheight="22"><image source="%s"/></tileset>
            <layer name="a" width="%d" height="%d"><data encoding="csv">%s</data></layer></map>)",
                n, n, picture, n, n, tiles));
    }
    testkit::World world;
};

}  // namespace

TEST_F(TileMapTest, TilesArePlacedIsometrically)
{
    // Each stripe is 44 wide, one tile, so number 1 is red and number 2 is green.
    ASSERT_TRUE(stripes(88, 22, {kRed, kGreen})->save(world.folder() + "tiles.png"));
    auto map = make<TileMap>(write(24));
    ASSERT_TRUE(map);
    EXPECT_EQ(map->getMapSize(), 24);
    EXPECT_EQ(map->getTileSize(), (Size{44, 22}));
    EXPECT_EQ(map->getContentSize(), (Size{1056, 528}));
    // With y pointing up, x = 1056 / 2 + (10 - 4) * 22 = 660 and y = 528 - (10 + 4) * 11 = 374.
    EXPECT_EQ(map->tileTop(10, 4), (Point{660, 374}));
    EXPECT_EQ(map->tileAt(0, 1), 2);
    // Row 24 is one past the last, and outside the map the answer is 0.
    EXPECT_EQ(map->tileAt(0, 24), 0);

    auto small = make<TileMap>(write(2));
    auto shot = drawNode(small, {88, 44});
    // The top tile, column 0 and row 0, covers x from 22 to 66.
    EXPECT_EQ(at(shot, 44, 5), kRed);
    EXPECT_EQ(at(shot, 10, 22), kGreen);  // column 0, row 1 is on the left
    EXPECT_EQ(at(shot, 70, 22), kRed);
    EXPECT_EQ(at(shot, 1, 1), kNone);
}

TEST_F(TileMapTest, AReloadedMapShowsItsNewTiles)
{
    const std::string file = write(2), tiles = world.folder() + "tiles.png";
    int height = 22;  // changes the file's size, because both files may get the same time stamp
    for (auto colour : {kRed, kBlue}) {
        ASSERT_TRUE(stripes(88, height++, {colour})->save(tiles));
        // The path stays the same, so the old texture has to leave the cache first.
        TextureCache::shared().remove(tiles);
        EXPECT_EQ(at(drawNode(make<TileMap>(file).get(), {88, 44}), 44, 5), colour);
    }
}

TEST_F(TileMapTest, TilesWithoutAPictureAreNotDrawn)
{
    auto map = make<TileMap>(write(2, "missing.png"));
    // A missing picture doesn't make the map itself fail.
    ASSERT_TRUE(map);
    EXPECT_EQ(at(drawNode(map, {88, 44}), 44, 5), kNone);
}

TEST_F(TileMapTest, AMissingOrInvalidMapGivesNull)
{
    EXPECT_FALSE(make<TileMap>(std::string("24_24.tmx")));
    // Empty, cut off, without a size, with the wrong root element, and with an absurd height.
    for (const char* xml : {"", "<map", "<map/>", "<maps width=\"2\" height=\"2\"/>",
                            "<map width=\"2\" height=\"99999999\" tilewidth=\"4\" tileheight=\"4\"/>"})
        EXPECT_FALSE(make<TileMap>(world.writeFile("b.tmx", xml))) << xml;
}
