#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "engine/scene/TileMap.h"

class TillhavenObject;
class TownBackgroundLayer;

// The isometric map with its cliff, and the ground tiles that players lay. Converts between tiles and
// positions on the field.
class TownTileLayer : public Layer {
public:
    bool init() override;

    void updateTileMap();  // loads the map of the shown town, then its ground tiles
    void changeBgTile();   // loads the map, but leaves the ground tiles
    void updateCliff();
    void expandMap();
    void refreshObject();  // redraws each ground tile to join its neighbours
    void setPositionByBG();
    void resetAnchor();

    TileMap* getFieldTileMap() const { return map_.get(); }
    Size unscaledMapSize() const;
    Size scaledMapSize() const { return unscaledMapSize() * getScale(); }

    // Converts a tile to the position of its top corner on the field, and a position to its tile. Both return
    // (0, 0) without a map.
    Point getLocWithFieldLocInfo(Point tile) const;
    Point getLocOnTile(Point onField) const;

    // --- Ground tiles
    void addObject(TillhavenObject* tile);
    void removeObject(TillhavenObject* tile);
    TillhavenObject* findTHObject(int64_t uid) const;
    TillhavenObject* getTouchedObject(Point inWorld) const;
    Array* getObjList() const { return ground_.get(); }
    void setAllObjectOpacity(int opacity);

private:
    bool loadMap();
    void rebuildGround();
    void addCliff(const std::string& picture, Point at, Point anchor);
    void addEdge(const std::string& picture, Point from, Point step, Point anchor, int count);
    void addScenery(Point left, Point right);
    void placeSigns(Point origin, Size tile, int size);

    Ref<TileMap> map_;
    Ref<Array> ground_;
    std::vector<Ref<Sprite>> cliff_;
};
