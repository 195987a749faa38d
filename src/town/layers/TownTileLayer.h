#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "engine/scene/TileMap.h"

class TillhavenObject;
class TownBackgroundLayer;

// The isometric map with its cliff, and the ground tiles that players lay. Knows which tile lies where.
class TownTileLayer : public Layer {
public:
    bool init() override;

    void updateTileMap();  // the shown town's map, then its ground tiles
    void changeBgTile();   // the ground alone has changed
    void updateCliff();
    void expandMap();
    void refreshObject();  // each ground tile as its neighbours ask for
    void setPositionByBG();
    void resetAnchor();

    TileMap* getFieldTileMap() const { return map_.get(); }
    Size unscaledMapSize() const;
    Size scaledMapSize() const { return unscaledMapSize() * getScale(); }

    // Tile to the position of its top corner on the field, and back. Without a map: (0, 0).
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
