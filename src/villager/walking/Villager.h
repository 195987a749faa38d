#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

class VillagerShadow;

// A villager who walks the town.
class Villager : public Node {
    FIELD(std::string, VillagerID);
    FIELD(Size, VillagerSize);
    FIELD(int, VillagerType, 0);
    FIELD(int, ZOrderTargetId, 0);  // the object in front of or behind which it stands

public:
    Rect getObjectRect() const;
    bool checkTouchPoint(Point inWorld) const;
    void ccTouchesBegan(const TouchSet& touches);
    void ccTouchesMoved(const TouchSet& touches);
    void ccTouchesEnded(const TouchSet& touches);
    bool isEditMode() const;  // it is being carried
    void forceDropVillager();
    Point getDropPoint() const;
    VillagerShadow* getShadow() const;
    void releaseShadow();
};
