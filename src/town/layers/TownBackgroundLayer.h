#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class TownFieldLayer;
class TownScene;
class TownTileLayer;

// The scenery picture, and the camera of the town: this layer's scale is the zoom, its position is the pan,
// and the layers above follow both.
class TownBackgroundLayer : public Layer {
public:
    bool init() override;

    float getMinScale() const { return minScale_; }
    float getMaxScale() const { return maxScale_; }
    void setScaleSize();                    // sets zoom limits and picture; needs a loaded map
    void setMinScaleBackground();           // zooms out completely, with the map in the middle
    void setChangeBackgroundImage(int id);  // shows a scenery without applying it
    void setScreenShotPosition(Size picture);

    Point getTopPoint() const;                // the position of the map's top corner
    void setMove(Point position, Point way);  // moves from `position` by `way`, within the map's limits
    Point movePoint(Point way) const;
    void resetAnchor();
    void syncScaleAndPos();

private:
    TownScene* town() const;
    TownTileLayer* tiles() const;
    TownFieldLayer* field() const;
    Size pictureSize() const;  // in this layer's units
    Point centred(float scale, Size screen) const;
    void showSurroundings(int id);

    Ref<Sprite> picture_;
    float minScale_ = 0.5f, maxScale_ = 0;
};

// Moves a layer's anchor to its lower left corner. The layer keeps its place on the screen, rounded to whole
// units.
void anchorLowerLeft(Node* layer);
