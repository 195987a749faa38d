#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class MapObj;

// One of the things that a villager wants to see in the town: what it costs and asks for, and the way to
// where it is sold. Its origin is its top left corner.
class VObjectItem : public Layer {
public:
    static constexpr float kWidth = 192;

    using Layer::init;
    bool init(MapObj* object, bool enough);  // null: an empty cell
    void setGoEnabled(bool enabled);

private:
    void setObjectInfo(const MapObj* object, bool enough);
    void addPrice(const MapObj* object);
    void doOnSelect();

    int objectId_ = 0, objectType_ = 0;
    Weak<MenuItem> go_;
};
