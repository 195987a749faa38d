#pragma once

#include <array>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class MapObj;

// The rhombus that an object covers on the ground, in the object's own space.
struct Footprint {
    Footprint(int width, int height);  // in tiles
    bool contains(Point point) const;
    void draw(Color fill, bool withEdge) const;

    std::array<Point, 4> corners;  // bottom, left, top, right
};

// The footprint of the object that is being edited: green on free ground, red on taken ground. It snaps to
// the tiles while the object follows the finger.
class ObjectRectTile : public Node {
public:
    explicit ObjectRectTile(MapObj* record);
    void updateLoc(Point onField) { setPosition(onField); }
    void draw() override;
    std::string describe() const override;

private:
    Weak<MapObj> record_;
};
