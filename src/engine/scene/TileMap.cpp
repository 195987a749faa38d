/*
 * Loads a square isometric map from XML, tells which tile lies where, and draws the map. The init
 * method fills in the size, the tile sets and the layers in that order, since the limit on layers
 * needs a size that has been checked; drawing and lookups then rely on those values. At the first
 * draw all tiles are painted into one ground texture, or RecentGrounds hands back one it still
 * holds under the same name, and later frames draw just that texture. Without a ground, the same
 * drawTiles that paints the picture draws straight to the screen.
 */
#include "engine/scene/TileMap.h"

#include "engine/core/Log.h"
#include "engine/core/Single.h"
#include "engine/core/Text.h"
#include "engine/graphics/Renderer.h"
#include "engine/io/Files.h"
#include "engine/io/Xml.h"

namespace engine {

namespace {

// Parses tile numbers that are separated by commas and line ends.
std::vector<int> numbers(const std::string& text)
{
    std::vector<int> values;
    // The loop has no step of its own: i jumps to the end of each run of digits. Whatever isn't a
    // digit only separates, so "3,,7" gives 3 and 7, with no zero for the gap.
    for (size_t i = 0; i < text.size();) {
        const size_t from = text.find_first_of("0123456789", i);
        if (from == std::string::npos) break;
        // A number at the very end has no separator after it; min turns npos into the length of
        // the text.
        i = std::min(text.find_first_not_of("0123456789", from), text.size());
        values.push_back(toInt(std::string_view(text).substr(from, i - from)));
    }
    return values;
}

// At the largest side a layer has 1,000,000 cells, so four such layers just fit into kMostCells.
constexpr int kMostSide = 1000, kMostCells = 4'000'000, kMostNumber = 1 << 28, kMostLayers = 16;
// In pixels; the ground of a larger town is painted with fewer pixels per unit.
constexpr float kLargestGround = 4096;

bool isTileSize(Size size)
{
    // Sizes below 1 are refused because init divides by the width; NaN fails both comparisons and
    // is refused too.
    auto fits = [](float side) { return side >= 1 && side <= 2048; };
    return fits(size.width) && fits(size.height);
}

// Keeps the ground pictures of the last two maps, because painting one takes as long as many frames, and
// players switch between two maps.
class RecentGrounds {
public:
    template <class Paint>
    Ref<Texture> get(const std::string& name, Paint paint)
    {
        // A miss swaps first, so the older ground is the one replaced. With B latest and A
        // earlier, asking for C brings A to the front and overwrites it, which leaves C and B.
        if (!latest_ || latest_->name() != name) std::swap(latest_, earlier_);
        if (!latest_ || latest_->name() != name) latest_ = make<Texture>(paint(), name);
        return latest_;
    }

private:
    Ref<Texture> latest_, earlier_;
};

}  // namespace

bool TileMap::init(const std::string& file)
{
    const auto xml = Files::shared().read(file);
    if (!xml) {
        logOnce("no map " + file);
        return false;
    }
    const XmlDocument document(*xml);
    const XmlElement map = document.root();
    columns_ = toInt(map.attribute("width"));
    rows_ = toInt(map.attribute("height"));
    tile_ = {toFloat(map.attribute("tilewidth")), toFloat(map.attribute("tileheight"))};
    // The limit on columns_ holds for rows_ as well, because both must be equal.
    if (map.name() != "map" || columns_ <= 0 || columns_ > kMostSide || rows_ != columns_ ||
        !isTileSize(tile_)) {
        logLine("not a map: %s", file);
        return false;
    }
    // Without a slash, rfind gives npos, and adding 1 wraps it to 0, so the folder is empty.
    // "maps/a.tmx" gives "maps/".
    const std::string folder = file.substr(0, file.rfind('/') + 1);
    for (XmlElement set = map.child("tileset"); set; set = set.next("tileset")) {
        auto texture = TextureCache::shared().add(folder + set.child("image").attribute("source"));
        const Size size{toFloat(set.attribute("tilewidth")), toFloat(set.attribute("tileheight"))};
        // Read with 64 bits so that the range is checked before the number is narrowed to int.
        const int64_t first = toInt64(set.attribute("firstgid"));
        if (!isTileSize(size) || first < 0 || first > kMostNumber) {
            logLine("%s: no tiles %s", file, set.attribute("name"));
            return false;
        }
        // If the picture of a tile set is missing, its tiles aren't drawn. The map still loads, as everything
        // on it needs its coordinates.
        const int columns = texture ? int(texture->size().width / size.width) : 0;
        // At least one column is stored, even without a picture, because drawTiles divides by it.
        sets_.push_back({int(first), std::max(1, columns), size, texture});
    }
    for (XmlElement layer = map.child("layer"); layer; layer = layer.next("layer")) {
        // Counts the layer about to be added, before its text is parsed.
        if (layers_.size() == kMostLayers || (layers_.size() + 1) * columns_ * rows_ > kMostCells) {
            logLine("%s: too many layers", file);
            return false;
        }
        layers_.push_back(numbers(layer.child("data").text()));
        // Short data is filled up with 0 and surplus data is cut off, so tileAt and drawTiles can
        // count on columns_ * rows_ cells.
        layers_.back().resize(size_t(columns_) * rows_, 0);
    }
    file_ = file;
    setContentSize({float(columns_) * tile_.width, float(rows_) * tile_.height});
    return true;
}

Point TileMap::tileTop(int column, int row) const
{
    // With 10 by 10 tiles of 44 by 22 the map is 440 by 220: tile (0, 0) has its top at (220, 220)
    // and tile (3, 1) at (264, 176). The numbers aren't checked against the map's edges.
    const Size size = getContentSize();
    return {size.width / 2 + tile_.width / 2 * float(column - row),
            size.height - tile_.height / 2 * float(column + row)};
}

int TileMap::tileAt(int column, int row) const
{
    // Only the first layer is asked; higher layers are drawn but never reported here.
    if (layers_.empty() || column < 0 || row < 0 || column >= columns_ || row >= rows_) return 0;
    return layers_[0][size_t(row) * columns_ + column];
}

void TileMap::draw()
{
    Renderer& renderer = Renderer::shared();
    if (!renderer.isDrawing()) return;
    const Rect all({}, getContentSize());
    // All tiles are drawn into one picture first. Tiles that are scaled separately show gaps at their edges.
    if (!ground_) {
        // The name holds the stamps of the map and of its pictures, so a changed stamp makes
        // RecentGrounds paint again.
        std::string version = formatText("%s %d", file_, Files::shared().stamp(file_));
        for (const TileSet& set : sets_)
            version += formatText(" %d", set.texture ? Files::shared().stamp(set.texture->name()) : 0);
        ground_ = single<RecentGrounds>()->get(version, [this] { return paintGround(); });
    }
    if (ground_)
        renderer.picture(ground_.get(), all, all, getColor(), getOpacity());
    else
        drawTiles();  // the picture would be too large: draws the tiles one by one
}

Ref<Image> TileMap::paintGround() const
{
    const Size size = getContentSize();
    // The first tile set decides the density. A ground 3000 units wide goes from 2 (6000 pixels)
    // over 1.5 (4500) to 1 (3000). Only the width is compared.
    float density = sets_.empty() || !sets_.front().texture ? 1 : sets_.front().texture->density();
    while (density > 1 && size.width * density > kLargestGround) density -= 0.5f;
    // The matrix scales by the density, so drawTiles can go on working in map units.
    auto image = Renderer::shared().paint(size * density, false, {density, 0, 0, density, 0, 0}, {},
                                          [this] { drawTiles(); });
    if (image) image->setDensity(density);
    return image;
}

void TileMap::drawTiles() const
{
    for (const auto& layer : layers_) {
        for (int i = 0; i < int(layer.size()); ++i) {
            const TileSet* set = nullptr;
            // The last set that begins at or below the number wins, so sets must be stored by
            // rising first number. With sets from 1 and 101, tile 105 has index 4 in the second;
            // at 3 columns that is column 1, row 1.
            for (const TileSet& candidate : sets_) {
                if (layer[i] >= candidate.first) set = &candidate;
            }
            if (layer[i] == 0 || !set || !set->texture) continue;
            const int index = layer[i] - set->first;
            const Point corner{float(index % set->columns) * set->tile.width,
                               float(index / set->columns) * set->tile.height};
            // The picture stands on the lower left corner of its cell, so one taller than the cell
            // rises above it. Cells run from the back of the map to the front, and nearer pictures
            // cover those behind.
            const Point lowerLeft =
                tileTop(i % columns_, i / columns_) - Point{tile_.width / 2, tile_.height};
            Renderer::shared().picture(set->texture.get(), Rect(corner, set->tile),
                                       Rect(lowerLeft, set->tile), kWhite, 255);
        }
    }
}

}  // namespace engine
