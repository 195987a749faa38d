#include "villager/walking/Villager.h"

void Villager::ccTouchesBegan(const TouchSet&) { NOT_BUILT(); }
void Villager::ccTouchesMoved(const TouchSet&) { NOT_BUILT(); }
void Villager::ccTouchesEnded(const TouchSet&) { NOT_BUILT(); }
void Villager::forceDropVillager() { NOT_BUILT(); }
void Villager::releaseShadow() { NOT_BUILT(); }

Rect Villager::getObjectRect() const
{
    NOT_BUILT();
    return {};
}

bool Villager::checkTouchPoint(Point) const
{
    NOT_BUILT();
    return {};
}

bool Villager::isEditMode() const
{
    NOT_BUILT();
    return {};
}

Point Villager::getDropPoint() const
{
    NOT_BUILT();
    return {};
}

VillagerShadow* Villager::getShadow() const
{
    NOT_BUILT();
    return {};
}
