#pragma once

#include "engine/graphics/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

// A square isometric map from a ".tmx" file. The pictures of its tile sets lie beside the file; its layers
// must be stored as comma-separated numbers. make<TileMap>(path) returns null if the map can't be loaded.
class TileMap : public Node {
public:
    using Node::init;
    bool init(const std::string& file);
    int getMapSize() const { return columns_; }
    Size getTileSize() const { return tile_; }
    // The top corner of a tile: (W/2 + 22 (column − row), H − 11 (column + row)).
    Point tileTop(int column, int row) const;
    int tileAt(int column, int row) const;  // the global tile number; 0 if there is no tile
    void draw() override;
    std::string describe() const override { return file_; }

private:
    Ref<Image> paintGround() const;
    void drawTiles() const;
    struct TileSet {
        int first, columns;
        Size tile;
        Ref<Texture> texture;
    };
    std::string file_;
    int columns_ = 0, rows_ = 0;
    Size tile_;
    std::vector<std::vector<int>> layers_;
    std::vector<TileSet> sets_;
    Ref<Texture> ground_;  // one picture of all tiles, painted when the map is first drawn
};

}  // namespace engine
