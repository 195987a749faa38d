#pragma once

#include "data/Prelude.h"

class MapObj;

// The outline of every object's picture, for deciding whether a touch hits the drawn object, and the height
// at which icons stand over it.
class HitRangeManager : public Object {
public:
    static HitRangeManager* shareInstance();
    void init() { reloadData(); }
    void reloadData();

    int getObjectHeight(const std::string& picture) const;  // 0 for an unknown picture
    bool isHit(Point point, const Node* picture,
               const MapObj* object) const;  // `point` counts from the picture's own corner
    bool DoIsHitRange(Point point, const Node* picture, bool flipped) const;

private:
    const Array* outlineOf(const Node* picture) const;

    Ref<Dictionary> outlines_;  // by picture name: corners, as dictionaries of "x" and "y"
};
