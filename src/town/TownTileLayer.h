#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

class TillhavenObject;

// The tile map, the cliff and the ground tiles.
class TownTileLayer : public Layer {
public:
    void updateTileMap() { NOT_BUILT(); }
    void expandMap() { NOT_BUILT(); }
    void refreshObject() { NOT_BUILT(); }
    void addObject(TillhavenObject* /*tile*/) { NOT_BUILT(); }
    void removeObject(TillhavenObject* /*tile*/) { NOT_BUILT(); }
    void setAllObjectOpacity(int /*opacity*/) { NOT_BUILT(); }
    void updateCliff() { NOT_BUILT(); }
    void changeBgTile() { NOT_BUILT(); }
    Point getLocOnTile(Point /*onField*/) const
    {
        NOT_BUILT();
        return {};
    }
    Point getLocWithFieldLocInfo(Point /*tile*/) const
    {
        NOT_BUILT();
        return {};
    }
};
