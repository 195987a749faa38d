#pragma once

#include "data/Prelude.h"

class MapObj;

// The drawn outline of every object's picture, so that a touch beside it isn't one on it, and how high icons
// stand.
class HitRangeManager : public Object {
public:
    static HitRangeManager* shareInstance();
    void init() { reloadData(); }
    void reloadData();

    int getObjectHeight(const std::string& picture) const;  // 0 for an unknown one
    bool isHit(Point point, const Node* picture,
               const MapObj* object) const;  // the point in the picture's own space
    bool DoIsHitRange(Point point, const Node* picture, bool flipped) const;

private:
    const Array* outlineOf(const Node* picture) const;

    Ref<Dictionary> outlines_;  // by picture name: corners, as dictionaries of "x" and "y"
};
