#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

class ObjectMenuPanel;
class THStatePanel;
class TillhavenObject;

// Panels and menus over placed objects and villagers.
class TownPanelLayer : public Layer {
public:
    void DoOpenObjectMenu(OBJECT_MENU_TYPE /*type*/, TillhavenObject* /*object*/) { NOT_BUILT(); }
    void DoCloseObjectMenu() { NOT_BUILT(); }
    void DoRemoveObjectMenu() { NOT_BUILT(); }
    bool isObjectMenu() const
    {
        NOT_BUILT();
        return {};
    }
    bool circleBoxTouch(Point /*at*/)
    {
        NOT_BUILT();
        return {};
    }
    void moveObjectMenu() { NOT_BUILT(); }
    void vilOnlyMoveObjectMenu() { NOT_BUILT(); }
    void moveSocialPanel(THStatePanel* /*panel*/) { NOT_BUILT(); }
    void disableObjectMenu(OBJECT_MENU_BUTTONS /*button*/, bool /*on*/) { NOT_BUILT(); }
    void DoOpenObjectEcoInfoPanel(TillhavenObject* /*object*/, Ref<Sprite> /*popup*/, int /*offset*/)
    {
        NOT_BUILT();
    }
    void removeObjectEcoInfoPanel() { NOT_BUILT(); }
    void addStatePanel(THStatePanel* /*panel*/) { NOT_BUILT(); }
    void removeStatePanel(THStatePanel* /*panel*/) { NOT_BUILT(); }
    void addVillagerStatePanel(THStatePanel* /*panel*/) { NOT_BUILT(); }
    void removeVillagerStatePanel(THStatePanel* /*panel*/) { NOT_BUILT(); }
    void removeAllStatePanel() { NOT_BUILT(); }
    void removeSelectedStatePanel() { NOT_BUILT(); }
    void showSelectedStatePanel(bool /*show*/) { NOT_BUILT(); }
    void showStatePanel(bool /*show*/) { NOT_BUILT(); }
    void hideArrow() { NOT_BUILT(); }
    ObjectMenuPanel* getObjectMenuPanel() const
    {
        NOT_BUILT();
        return {};
    }
};
