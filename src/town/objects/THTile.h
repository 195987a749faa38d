#pragma once

#include "town/objects/TillhavenObject.h"

// A floor tile. The tile layer sets its picture and its orientation so that it joins its neighbours.
class THTile : public TillhavenObject {
public:
    using TillhavenObject::TillhavenObject;
    void initStateView() override { initObjectBodyView(); }
    void setBodyImage(const std::string& path) override;
    void setBodyFlip(Tile_Flip_Type flip) override;
    void ccTouchEnded(Touch* touch) override;
};
