/*
 * Builds the diamond-shaped ground of the town: the tile map, the cliff and scenery along its two
 * lower edges, and the ground tiles on top. `updateTileMap` loads the map, fits the layer to the
 * background and rebuilds the tiles, while `changeBgTile` loads the map and redraws only the
 * cliff. Both depend on `loadMap`, since positions and lengths are computed from the loaded map.
 * The ground tiles are made from the records of the data manager and are held both as children and
 * in `ground_`, which the searches use.
 */
#include "town/layers/TownTileLayer.h"

#include <cmath>

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "engine/scene/Sprite.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Spot.h"
#include "ui/screens/UIManager.h"

namespace {

std::string fileOf(const std::string& name) { return dataManager()->getAssetFilePath(name + ".png"); }

// The order is the drawing order: the map lies below the cliff, and the ground tiles lie above
// both.
enum Z { Map, Cliff, Ground };
constexpr int kNoTownSoSmall = 10;

// The pieces of scenery along one of the map's lower edges. The first digit of a piece is its length in
// tiles, the second its variant.
std::vector<int> sceneryPieces(int length)
{
    // A length of 11 gives two pieces of 4, then one of 2 because 11 % 4 / 2 is 1, and one of 1
    // because 11 is odd: 4 + 4 + 2 + 1 = 11.
    std::vector<int> pieces(static_cast<size_t>(length / 4), 41);
    if (length % 4 / 2 == 1) pieces.push_back(21 + static_cast<int>(Random::below(2)));
    if (length % 2 == 1) pieces.push_back(11 + static_cast<int>(Random::below(3)));
    // Shuffles from the end, swapping each piece with one at or before its place. Lists of no or
    // one piece skip the loop.
    for (size_t i = pieces.size(); i-- > 1;)
        std::swap(pieces[i], pieces[Random::below(static_cast<uint32_t>(i + 1))]);
    return pieces;
}

}  // namespace

bool TownTileLayer::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    ground_ = make<Array>();
    return true;
}

// ---------------------------------------------------------------- Map

// If the map for the town's size is missing, the next smaller one is loaded.
bool TownTileLayer::loadMap()
{
    // The old map is gone before the new one is looked for, so after a failure there is no map at
    // all.
    discard(map_);
    map_.reset();
    if (dataManager()->getTownSize() > kLargestTownSize) return false;
    while (true) {
        map_ = make<TileMap>(dataManager()->getTownTileName());
        if (map_) break;
        // Sizes go down in steps of 2 and end at 12: from 16, the maps for 16, 14 and 12 are
        // tried. The smaller size is written to the data manager, so it applies beyond this
        // method.
        if (dataManager()->getTownSize() <= kNoTownSoSmall + 2) return false;
        dataManager()->setMapSize(dataManager()->getTownSize() - 2);
    }
    map_->setAnchorPoint({0, 0});
    map_->setPosition(0, 0);
    addChild(map_, Map);
    return true;
}

void TownTileLayer::updateTileMap()
{
    if (!loadMap()) return;
    // The background is scaled before the layer is placed, because `setPositionByBG` relies on the
    // background's top point.
    if (auto* town = as<TownScene>(getParent()); town && town->getBgLayer())
        town->getBgLayer()->setScaleSize();
    setPositionByBG();
    rebuildGround();
}

void TownTileLayer::changeBgTile()
{
    if (loadMap()) updateCliff();
}

void TownTileLayer::setPositionByBG()
{
    setAnchorPoint({0, 0});
    auto* town = as<TownScene>(getParent());
    if (!town || !town->getBgLayer()) return;
    Size map = scaledMapSize();
    // Puts the middle of the map's upper edge on the top point of the background.
    setPosition(town->getBgLayer()->getTopPoint() - Point{map.width / 2, map.height});
}

void TownTileLayer::resetAnchor() { anchorLowerLeft(this); }

Size TownTileLayer::unscaledMapSize() const
{
    return map_ ? map_->getContentSize() * map_->getScale() : Size();
}

Point TownTileLayer::getLocWithFieldLocInfo(Point tile) const
{
    Size map = unscaledMapSize();
    if (map.width <= 0 || map.height <= 0) return {};
    Size cell = map_->getTileSize();
    // Tile (0, 0) is at the top corner; columns run down to the right and rows down to the left.
    // On a map of 1000 by 500 with cells of 100 by 50, tile (3, 1) is at x 500 + 2 * 50 = 600 and
    // y 500 - 4 * 25 = 400.
    return {map.width / 2 + (tile.x - tile.y) * cell.width / 2,
            map.height - (tile.x + tile.y) * cell.width / 4};
}

Point TownTileLayer::getLocOnTile(Point onField) const
{
    Size map = unscaledMapSize();
    if (map.width <= 0 || map.height <= 0) return {};
    Size cell = map_->getTileSize();
    // Reverses the method above, with rounding to whole tiles. For (600, 400) on the same map, dx
    // is 100, dy is -125 and k is 12.5 - 175 = -162.5. That gives 3.25 and 1.25, which round to
    // tile (3, 1).
    float dx = onField.x - map.width / 2, dy = onField.y - cell.height / 2 - map.height;
    float k = cell.height / 4 + (2 * dy - dx) / 2;
    return {-std::round(k / (cell.width / 2)), -std::round((dx + k) / (cell.width / 2))};
}

// ---------------------------------------------------------------- Cliff

void TownTileLayer::addCliff(const std::string& picture, Point at, Point anchor)
{
    auto sprite = make<Sprite>(fileOf(picture));
    // A missing picture leaves a gap in the cliff but does not stop the rest.
    if (!sprite) return;
    sprite->setAnchorPoint(anchor);
    sprite->setPosition(at);
    addChild(sprite, Cliff);
    cliff_.push_back(sprite);
}

void TownTileLayer::addEdge(const std::string& picture, Point from, Point step, Point anchor, int count)
{
    for (int i = 0; i < count; ++i) addCliff(picture, from + step * static_cast<float>(i), anchor);
}

void TownTileLayer::updateCliff()
{
    // Only pieces listed in `cliff_` are removed, which is why `addCliff` records each sprite it
    // adds.
    for (auto& piece : cliff_) piece->removeFromParent();
    cliff_.clear();
    if (!map_) return;
    int size = map_->getMapSize(), tile = dataManager()->getTownTileID();
    Size cell = map_->getTileSize();
    Point origin = map_->getPosition();
    float half = static_cast<float>(size) / 2;
    Point left = origin + Point{0, half * cell.height};
    Point right = origin + Point{static_cast<float>(size) * cell.width, half * cell.height};
    Point bottom = origin + Point{half * cell.width, cell.height};

    // Neighbouring tiles are half a cell apart, so a step of one whole cell spans two tiles. The
    // division rounds up, so an odd size is covered too: 25 tiles take 13 segments.
    int segments = (size + 1) / 2;
    addEdge(formatText("%d_l", tile), left + Point{-13, 2}, {cell.width, -cell.height}, Anchor::kTopLeft,
            segments);
    addEdge(formatText("%d_r", tile), right + Point{13, 2}, {-cell.width, -cell.height}, Anchor::kTopRight,
            segments);
    addCliff(formatText("%d_c", tile), bottom - Point{0, 20}, Anchor::kTop);
    addScenery(left, right);
    addCliff(formatText("%d_c", dataManager()->getTownBgID()), bottom - Point{0, 2}, Anchor::kTop);
    if (dataManager()->isMyTown() || dataManager()->hasMultiTown()) placeSigns(origin, cell, size);
}

void TownTileLayer::addScenery(Point left, Point right)
{
    int scenery = dataManager()->getTownBgID();
    Size cell = map_->getTileSize();
    // Both edges use the same shuffled list, so they mirror each other. A size of 24 gives a
    // length of 11.
    auto pieces = sceneryPieces((map_->getMapSize() - 2) / 2);
    addCliff(formatText("%d_l_0", scenery), left + Point{1, 5}, Anchor::kTopRight);
    addCliff(formatText("%d_r_0", scenery), right + Point{-1, 5}, Anchor::kTopLeft);
    Point atLeft = left - Point{0, 4}, atRight = right - Point{0, 4};
    for (int piece : pieces) {
        int length = piece / 10, variant = piece % 10;
        addCliff(formatText("%d_l_%d_%d", scenery, length, variant), atLeft, Anchor::kTopLeft);
        addCliff(formatText("%d_r_%d_%d", scenery, length, variant), atRight, Anchor::kTopRight);
        // The next piece starts where this one ends: piece 41 has length 4 and variant 1, and
        // moves the start by four cells across and four down.
        atLeft = atLeft + Point{cell.width, -cell.height} * static_cast<float>(length);
        atRight = atRight + Point{-cell.width, -cell.height} * static_cast<float>(length);
    }
}

void TownTileLayer::placeSigns(Point origin, Size cell, int size)
{
    Size map{static_cast<float>(size) * cell.width, static_cast<float>(size) * cell.height};
    // A quarter of the width and height is the middle of the lower left edge, which runs from (0,
    // 1/2) to (1/2, 0) of the map. The other sign mirrors it.
    Point left = origin + Point{map.width * 0.25f, map.height * 0.25f};
    Point right = origin + Point{map.width * 0.75f, map.height * 0.25f};
    uiManager()->setMultiTownMenu(left, right, static_cast<float>(dataManager()->getTownSize()) / 25);
}

// ---------------------------------------------------------------- Ground tiles

void TownTileLayer::rebuildGround()
{
    for (auto& tile : ground_->snapshot()) as<Node>(tile)->removeFromParent();
    ground_ = make<Array>();
    auto* records = dataManager()->getTileInfo();
    // Without records the ground stays empty, as the old tiles have already been removed.
    if (!records) return;
    for (auto& record : records->snapshot()) {
        auto* known = as<MapObj>(record);
        Ref<TillhavenObject> tile = known ? uiManager()->makeObjectWithMapObj(known) : nullptr;
        if (!tile) continue;
        tile->setPosition(getLocWithFieldLocInfo(known->getLocInfo()));
        ground_->add(tile);
        addChild(tile, Ground);
    }
}

void TownTileLayer::refreshObject()
{
    for (auto& item : ground_->snapshot()) {
        auto* tile = as<TillhavenObject>(item);
        auto [shape, turns] = dataManager()->getTileType(tile->getMapObj());
        // The shape is padded to two digits: resource 7 with shape 3 gives "7_03.png".
        tile->setBodyImage(fileOf(formatText("%d_%02d", tile->getMapObj()->getRes_id(), shape)));
        tile->setBodyFlip(turns);
    }
}

void TownTileLayer::expandMap()
{
    auto* records = dataManager()->getTileInfo();
    for (int i = 0; records && i < records->count(); ++i) {
        if (auto* record = records->at<MapObj>(i)) dataManager()->insertTile(record);
    }
}

void TownTileLayer::addObject(TillhavenObject* tile)
{
    // Removing the tile first keeps it from being listed twice and moves it to the end. Only the
    // list changes here; the tile does not become a child of the layer.
    ground_->remove(tile);
    ground_->add(Ref<Object>(tile));
}

void TownTileLayer::removeObject(TillhavenObject* tile)
{
    uiManager()->unSelectFieldObject();
    // The tile is looked up by its record's uid, so the listed tile is removed even if the caller
    // passes another object with the same uid.
    ground_->remove(findTHObject(tile->getMapObj()->getUid()));
}

TillhavenObject* TownTileLayer::findTHObject(int64_t uid) const
{
    for (auto& item : *ground_) {
        auto* tile = as<TillhavenObject>(item);
        if (tile->getMapObj() && tile->getMapObj()->getUid() == uid) return tile;
    }
    return nullptr;
}

TillhavenObject* TownTileLayer::getTouchedObject(Point inWorld) const
{
    for (auto& item : *ground_) {
        auto* tile = as<TillhavenObject>(item);
        // The first hit in list order wins; depth plays no part.
        if (tile->checkTouchPoint(inWorld)) return tile;
    }
    return nullptr;
}

void TownTileLayer::setAllObjectOpacity(int opacity)
{
    for (auto& item : *ground_) as<Node>(item)->setOpacity(opacity);
}
