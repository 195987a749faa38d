/*
 * Keeps a floating panel's weak links to its owner, passes opacity on to the children, and tests
 * whether a touch falls on a child.
 */
#include "hud/panels/THStatePanel.h"

#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "villager/walking/Villager.h"

void THStatePanel::setOpacity(int opacity)
{
    ColorLayer::setOpacity(opacity);
    for (auto& child : getChildren()) child->setOpacity(opacity);
}

void THStatePanel::setEObj(TillhavenObject* object)
{
    if (object) object_ = object;
}

void THStatePanel::setVilObj(Villager* villager)
{
    if (villager) villager_ = villager;
}

bool THStatePanel::covers(const Node* child, Point inWorld) const
{
    const auto* layer = as<const TownPanelLayer>(getParent());
    // The child's box is in this panel's coordinates, so the world point is converted first. Under
    // a parent that is no TownPanelLayer, only the box decides.
    return child && (!layer || layer->takesTouches()) &&
           child->getBoundingBox().contains(convertToNodeSpace(inWorld));
}
