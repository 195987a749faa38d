/*
 * Moves, zooms and resizes the view of a town and checks the geometry that results. The camera is
 * the background layer; the tile and field layers have to follow its position and scale, which
 * expectAligned() compares. Tests drive it with fingers through the game, as pinch() does, or call
 * the layers directly, and show() rebuilds the town for another size. The cliff and its scenery
 * are checked piece by piece, from the names and positions of the tile layer's pictures.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "game/flow/TillhavenApplication.h"
#include "hud/menus/FTownMenuLayer.h"
#include "kit/Town.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kWidth = 1280, kHeight = 720;
constexpr float kTile = 44;
// The way from one tile to the next along the town's lower left edge: 44 to the right and 22 down.
constexpr Point kAlongEdge{kTile, -kTile / 2};

UIManager& ui() { return *uiManager(); }

// The player's own town of 24 × 24 tiles, zoomed out: 1280 × 640 on the screen, its left corner at the edge.
class TownView : public testing::Test {
protected:
    static TownBackgroundLayer& camera() { return *ui().getTownScene()->getBgLayer(); }
    static TownTileLayer& tiles() { return *ui().getTownScene()->getTileLayer(); }
    static TownFieldLayer& field() { return *ui().getTownScene()->getFdLayer(); }

    static void show(int townSize)
    {
        // The new size has to be stored before the layers are rebuilt for it, and the smallest
        // scale is set last, when the town has its new extent.
        dataManager()->setMapSize(townSize);
        tiles().updateTileMap();
        tiles().updateCliff();
        camera().setMinScaleBackground();
    }
    // Moves two fingers from their first to their second positions, in `steps` steps.
    void pinch(std::pair<Point, Point> from, std::pair<Point, Point> to, int steps = 10)
    {
        game.down(0, from.first.x, from.first.y);
        game.down(1, from.second.x, from.second.y);
        game.step();
        for (int i = 1; i <= steps; ++i) {
            float part = static_cast<float>(i) / static_cast<float>(steps);
            Point a = from.first + (to.first - from.first) * part,
                  b = from.second + (to.second - from.second) * part;
            game.move(0, a.x, a.y);
            game.move(1, b.x, b.y);
            game.step();
        }
        game.up(0, to.first.x, to.first.y);
        game.up(1, to.second.x, to.second.y);
        game.step();
    }
    static void expectAligned()
    {
        for (Node* layer : {static_cast<Node*>(&tiles()), static_cast<Node*>(&field())}) {
            EXPECT_FLOAT_EQ(layer->getScale(), camera().getScale());
            EXPECT_EQ(layer->getPosition(), tiles().getPosition());
        }
    }

    testkit::Town town{{kWidth, kHeight}};
    testkit::Game& game = town.game();
};

struct Piece {
    std::string file;
    Point at;
};

// Returns the cliff's pictures whose names begin with `start`, in the order in which they were added.
std::vector<Piece> pieces(const TownTileLayer& tiles, const std::string& start)
{
    std::vector<Piece> found;
    for (auto& child : tiles.getChildren()) {
        std::string file = child->describe();
        // For a name without a slash, rfind returns npos, and npos + 1 wraps to 0, so the whole
        // name is kept.
        file = file.substr(file.rfind('/') + 1);
        if (file.starts_with(start)) found.push_back({file, child->getPosition()});
    }
    return found;
}

}  // namespace

TEST_F(TownView, PanningStopsAtTheTownsEdge)
{
    // 230 tile units are 278.8 on the screen, 480 are 581.8. A step that would pass an edge is ignored
    // completely.
    struct {
        std::vector<Point> steps;  // movements of one finger, to the right and up
        // The sum of the accepted steps. In the second case 200 + 70 = 270 stays below 278.8, but
        // 10 more would make 280, so that step is dropped as a whole and not shortened to 8.8. In
        // the last case 250 + 40 is too far to the right, while 100 + 20 upwards is accepted.
        Point moved;
    } cases[] = {
        {{{200, 0}}, {200, 0}},
        {{{200, 0}, {70, 0}, {10, 0}}, {270, 0}},
        {{{-200, 0}, {-70, 0}, {-10, 0}}, {-270, 0}},
        {{{0, 200}, {0, 100}, {0, 10}}, {0, 300}},
        {{{0, -200}, {0, -270}, {0, -10}}, {0, -470}},
        {{{250, 100}, {40, 20}}, {250, 120}},  // each direction is limited separately
    };
    for (auto& [steps, moved] : cases) {
        // Puts the view back to where it began. The limits belong to the town and not to the
        // gesture, so a case that started where the last one ended would stop elsewhere.
        camera().setMinScaleBackground();
        Point start = tiles().getPosition(), finger{640, 360};
        game.down(0, finger.x, finger.y);
        game.step();
        for (Point step : steps) {
            // Finger positions count downwards from the top and the steps upwards, hence the
            // minus.
            finger = finger + Point{step.x, -step.y};
            game.move(0, finger.x, finger.y);
            game.step();
        }
        game.up(0, finger.x, finger.y);
        game.step();
        Point way = tiles().getPosition() - start;
        EXPECT_NEAR(way.x, moved.x, 1) << steps.size() << " steps, first " << steps[0].x << ' ' << steps[0].y;
        EXPECT_NEAR(way.y, moved.y, 1) << steps.size() << " steps, first " << steps[0].x << ' ' << steps[0].y;
        expectAligned();
    }
}

// In a tall window the town must begin low enough, or the picture would end above the window's lower edge.
TEST_F(TownView, TheTownFillsATallWindow)
{
    TillhavenApplication::rendererResize(1024, 768);
    for (int size : {24, 40, 60}) {
        show(size);
        EXPECT_LE(tiles().getPosition().y, 230 * tiles().getScale() + 1) << size;
        expectAligned();
    }
}

TEST_F(TownView, PinchingZoomsAroundTheFingersWithinLimits)
{
    // The point between the fingers stays in place.
    Point middle{640, 360};
    // The middle of a window 720 high is at 360 from either edge, so the same point serves for the
    // fingers and for the scene, whose y axes run in opposite directions.
    Point before = tiles().convertToNodeSpace(middle);
    // The fingers go from 200 to 400 apart, which must double the starting scale of 1280 / 1056 =
    // 1.21 to 2.42.
    pinch({{540, 360}, {740, 360}}, {{440, 360}, {840, 360}});
    EXPECT_NEAR(camera().getScale(), 2 * kWidth / (24 * kTile), 0.01);
    Point after = tiles().convertToNodeSpace(middle);
    EXPECT_NEAR(after.x, before.x, 1);
    EXPECT_NEAR(after.y, before.y, 1);
    expectAligned();

    // From 20 to 960 apart would be a zoom of 48, so the upper limit holds: 720 / 320 * 1.8 =
    // 4.05. The way back ends at the lower limit, 1.21, at which the town is as wide as the
    // window.
    pinch({{630, 360}, {650, 360}}, {{160, 360}, {1120, 360}}, 40);
    EXPECT_FLOAT_EQ(camera().getScale(), kHeight / 320 * 1.8f);
    pinch({{160, 360}, {1120, 360}}, {{630, 360}, {650, 360}}, 40);
    EXPECT_FLOAT_EQ(camera().getScale(), kWidth / (24 * kTile));
    expectAligned();
}

TEST_F(TownView, TheCliffRunsAlongTownsOfEverySize)
{
    for (int size : {12, 14, 16, 18, 24, 40}) {
        SCOPED_TRACE(size);
        show(size);
        // `corner` is the height of the cliff's corner on the map.
        float width = static_cast<float>(size) * kTile, corner = width / 4;

        auto left = pieces(tiles(), "1101_l."), right = pieces(tiles(), "1101_r.");
        ASSERT_EQ(left.size(), static_cast<size_t>(size / 2));
        ASSERT_EQ(right.size(), left.size());
        // For 24 tiles the width is 1056 and the corner lies at 264, so the first of the 12 pieces
        // is at (-13, 266) and the last, 11 steps further, at (471, 24). The right side mirrors x:
        // 1056 + 13 = 1069 for the first.
        EXPECT_EQ(left.front().at, Point(-13, corner + 2));
        for (size_t i = 0; i < left.size(); ++i) {
            Point step = kAlongEdge * static_cast<float>(i);
            EXPECT_EQ(left[i].at, left.front().at + step);
            EXPECT_EQ(right[i].at, Point(width - left[i].at.x, left[i].at.y));
        }

        // In front of the cliff lie pieces of scenery, 4, 2 or 1 tiles wide, without gaps and equal on both
        // sides.
        left = pieces(tiles(), "1001_l_");
        right = pieces(tiles(), "1001_r_");
        ASSERT_EQ(right.size(), left.size());
        int covered = 0;
        for (size_t i = 1; i < left.size(); ++i) {  // piece 0 is the corner
            // `covered` counts the tiles that the pieces before this one take up. After a first
            // piece of 4 tiles the next must begin at 4 * (44, -22) from the start, or there would
            // be a gap or an overlap.
            EXPECT_EQ(left[i].at, Point(0, corner - 4) + kAlongEdge * static_cast<float>(covered));
            EXPECT_EQ(right[i].at, Point(width - left[i].at.x, left[i].at.y));
            EXPECT_EQ(right[i].file.substr(7), left[i].file.substr(7));
            // The prefix has 7 characters, so the digit behind it is the piece's width in tiles.
            // For a town of 24 the widths must add up to 11.
            covered += left[i].file[7] - '0';
        }
        EXPECT_EQ(covered, (size - 2) / 2);
        EXPECT_EQ(pieces(tiles(), "1001_c").size(), 1u);
    }
}

TEST_F(TownView, TheSceneryCoversTheWholeScreen)
{
    for (Size window : {Size{960, 640}, Size{kWidth, kHeight}, Size{1920, 1080}}) {
        Director::shared().setWinSize(window);
        for (int size : {12, 24, 40, 60}) {
            for (Point way : {Point{25, 0}, Point{-25, 0}, Point{0, 25}, Point{0, -25}}) {
                show(size);
                // 200 steps of 25 add up to 5000, far more than any of the windows measures, so
                // the view ends up at the town's edge. setMove() moves only the camera;
                // setPositionByBG() makes the tiles follow.
                for (int i = 0; i < 200; ++i)
                    camera().setMove(camera().getPosition(), way), tiles().setPositionByBG();
                Node* wide = camera().getChildByTag(100)->getChildByTag(101);
                Size seen = wide->getContentSize();
                Point from = wide->convertToWorldSpace({0, 0});
                Point to = wide->convertToWorldSpace({seen.width, seen.height});
                EXPECT_TRUE(from.x <= 0 && from.y <= 0 && to.x >= window.width && to.y >= window.height)
                    << "town " << size << " in " << window.width << ", " << way.x << ' ' << way.y << ": "
                    << from.x << ' ' << from.y << " to " << to.x << ' ' << to.y;
            }
        }
    }
}

TEST_F(TownView, AMissingMapIsReplacedByASmallerOne)
{
    show(64);
    int size = dataManager()->getTownSize();
    // The stored size must change along with the map, since the conversions between tiles and
    // positions checked below depend on both agreeing.
    EXPECT_EQ(size, 60);
    ASSERT_TRUE(tiles().getFieldTileMap());
    EXPECT_EQ(tiles().getFieldTileMap()->getMapSize(), size);
    for (Point tile : {Point{0, 0}, Point{3, 7}, Point{12, 1}}) {
        EXPECT_EQ(tiles().getLocOnTile(tiles().getLocWithFieldLocInfo(tile)), tile)
            << tile.x << ' ' << tile.y;
    }
}

TEST_F(TownView, InitialisingTheTownAgainDoublesNoLayer)
{
    TownScene& town = *ui().getTownScene();
    // Counts the layers with this tag. getChildByTag() alone would return one layer and hide that
    // there are two.
    auto at = [&](int place) {
        return std::ranges::count_if(town.getChildren(),
                                     [&](auto& child) { return child->getTag() == place; });
    };
    town.initTownLayers();
    town.initTownLayers();
    town.setFriendTown();
    for (int place = 0; place <= 5; ++place) {
        EXPECT_EQ(at(place), 1) << place;
        EXPECT_EQ(town.getChildByTag(place)->getZOrder(), place);
    }
    EXPECT_TRUE(as<FTownMenuLayer>(town.getMnLayer()));
}
