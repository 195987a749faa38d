#pragma once

#include "engine/graphics/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

// An isometric map of N × N tiles from a ".tmx" file: its tile sets with a picture beside the file, its
// layers as numbers between commas. Made with make<TileMap>(path): null when it can't be loaded.
class TileMap : public Node {
public:
    using Node::init;
    bool init(const std::string& file);
    int getMapSize() const { return columns_; }
    Size getTileSize() const { return tile_; }
    Point tileTop(int column, int row) const;  // top corner: (W/2 + 22 (col − row), H − 11 (col + row))
    int tileAt(int column, int row) const;     // global tile number, 0: none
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
    Ref<Texture> ground_;  // all tiles together, made when they are first drawn
};

}  // namespace engine
