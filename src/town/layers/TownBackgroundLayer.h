#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class TownFieldLayer;
class TownScene;
class TownTileLayer;

// The scenery picture, and the camera of the town: its scale is the zoom and its position the pan, and the
// layers above follow it.
class TownBackgroundLayer : public Layer {
public:
    bool init() override;

    float getMinScale() const { return minScale_; }
    float getMaxScale() const { return maxScale_; }
    void setScaleSize();                    // limits and picture, once the map is loaded
    void setMinScaleBackground();           // zoomed out as far as it goes, the map in the middle
    void setChangeBackgroundImage(int id);  // only to look at it
    void setScreenShotPosition(Size picture);

    Point getTopPoint() const;                // where the map's top corner sits
    void setMove(Point position, Point way);  // goes as far as the map allows
    Point movePoint(Point way) const;
    void resetAnchor();
    void syncScaleAndPos();

private:
    TownScene* town() const;
    TownTileLayer* tiles() const;
    TownFieldLayer* field() const;
    Size pictureSize() const;  // as it lies in this layer
    Point centred(float scale, Size screen) const;
    void showSurroundings(int id);

    Ref<Sprite> picture_;
    float minScale_ = 0.5f, maxScale_ = 0;
};

// Puts a layer's anchor to its lower left corner and leaves it where it is on the screen, on whole units.
void anchorLowerLeft(Node* layer);
