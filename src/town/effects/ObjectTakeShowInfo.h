#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class MapObj;
class TillhavenObject;

// A harvested product that flies to the inventory.
class ObjectTakeShowInfo : public Node {
public:
    void initWithMapObj(MapObj* /*item*/) { NOT_BUILT(); }
    void initWithTHObj(TillhavenObject* /*object*/) { NOT_BUILT(); }
    virtual void setSubInvenPos(Point /*way*/) { NOT_BUILT(); }  // from where it stands
    virtual void setSubPanelPos(Point /*way*/) { NOT_BUILT(); }
};
