#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class TillhavenObject;

// Several products that burst out of an object and fly to the inventory.
class GoodObjectTakeShowInfo : public Node {
public:
    void initWithTillhavenObj(TillhavenObject* /*object*/, int /*amount*/, int) { NOT_BUILT(); }
    void setSubInvenPos(Point /*way*/) { NOT_BUILT(); }
    void setSubPanelPos(Point /*way*/) { NOT_BUILT(); }
};
