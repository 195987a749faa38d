/*
 * Declares the calls through which other code addresses the placed objects and villagers of a
 * town. Objects are passed as pointers and looked up by uid, object id or type. Each method calls
 * NOT_BUILT(), and those with a result then return a value-initialised one. The class adds no
 * fields to Layer, so the calls share no state here and need no order among themselves.
 */
#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// Forward declarations are enough while these types appear only as pointers. An inline body that
// uses their members would need the full headers.
class MapObj;
class TillhavenObject;
class Villager;

// The placed objects and the villagers.
class TownFieldLayer : public Layer {
public:
    void resetMapList() { NOT_BUILT(); }
    void async_UpdateMapInfo() { NOT_BUILT(); }
    void resumePulse() { NOT_BUILT(); }
    void expandMap() { NOT_BUILT(); }
    void setAllObjectOpacity(int /*opacity*/) { NOT_BUILT(); }
    void showGrid(bool /*show*/, bool /*onField*/) { NOT_BUILT(); }
    void showStatePanel(bool /*show*/) { NOT_BUILT(); }
    void setSkyObjectFlatMode(bool /*flat*/) { NOT_BUILT(); }
    bool getIsFlatMode() const
    {
        NOT_BUILT();
        return {};
    }
    void setFlatMode(bool /*flat*/) { NOT_BUILT(); }
    void placeShopItem(MapObj* /*item*/, bool /*snap*/) { NOT_BUILT(); }
    void installObject(MapObj* /*item*/, bool /*snap*/) { NOT_BUILT(); }
    void addTHObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void addTHSKYObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void removeTHObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void removeTHSKYObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void unselectObject() { NOT_BUILT(); }
    void doUnSelectObject() { NOT_BUILT(); }
    void unSelectVillager() { NOT_BUILT(); }
    // The two overloads differ in their result: this one returns a bool, the one for a villager
    // nothing. A bare nullptr fits both and does not compile, so a null argument needs a typed
    // pointer.
    bool setEditObject(TillhavenObject* /*object*/)
    {
        NOT_BUILT();
        return {};
    }
    void setEditObject(Villager* /*villager*/) { NOT_BUILT(); }
    void startEditMode() { NOT_BUILT(); }
    // Returns a null pointer, so test the result before using it. The uid has 64 bits and must not
    // be stored in an int on the way here.
    TillhavenObject* findTHObjet(int64_t /*uid*/) const
    {
        NOT_BUILT();
        return {};
    }
    // The result is an empty Ref, which is not the same as an Array without elements.
    Ref<Array> findTHObjectsByType(OBJECT_TYPE /*type*/) const
    {
        NOT_BUILT();
        return {};
    }
    Ref<Array> findTHObjectsByObjId(int /*objectId*/) const
    {
        NOT_BUILT();
        return {};
    }
    int getCropFieldCount() const
    {
        NOT_BUILT();
        return {};
    }
    int getLimitCount(int /*objectId*/) const
    {
        NOT_BUILT();
        return {};
    }
    bool hasRestaurant() const
    {
        NOT_BUILT();
        return {};
    }
    Point getObjectLocWithUID(int64_t /*uid*/) const
    {
        NOT_BUILT();
        return {};
    }
    void updateReviveHelp() { NOT_BUILT(); }
    Ref<Dictionary> getAtOnceDoObjectInfo() const
    {
        NOT_BUILT();
        return {};
    }
    void atOnceAll(Dictionary* /*action*/) { NOT_BUILT(); }
    void closeAllStatePanel() { NOT_BUILT(); }
    void closeAllObjectInfoPanel() { NOT_BUILT(); }
    // The static type of the argument picks the overload, here and in removeVillagerObject(). As
    // with setEditObject(), a bare nullptr is ambiguous.
    void addVillagerObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void addVillagerObject(MapObj* /*record*/) { NOT_BUILT(); }
    void removeVillagerObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void removeVillagerObject(MapObj* /*record*/) { NOT_BUILT(); }
    void villagerZOrder(Villager* /*villager*/) { NOT_BUILT(); }
    void setVillager(Villager* /*villager*/, Point /*tile*/) { NOT_BUILT(); }
    void forceDropVillager() { NOT_BUILT(); }
    void showVillager() { NOT_BUILT(); }
    void showVillagerInstantMessage(Dictionary* /*message*/) { NOT_BUILT(); }
    void updateFarmStayPanel() { NOT_BUILT(); }
    // An argument of 0 still selects this overload, not the one without parameters.
    void updateFarmStayPanel(int64_t /*uid*/) { NOT_BUILT(); }
    void removeFarmStayRequestPanels() { NOT_BUILT(); }
    void removeFarmStayAcceptPanel() { NOT_BUILT(); }
    void setSecretFarmStay(int64_t /*uid*/) { NOT_BUILT(); }
    void upgradeMyHouse(MapObj* /*house*/) { NOT_BUILT(); }
    void upgradeLandMark(MapObj* /*landmark*/) { NOT_BUILT(); }
    void showArrow(int /*kind*/) { NOT_BUILT(); }
    void showMultiTownMenu() { NOT_BUILT(); }
    void hideMultiTownMenu() { NOT_BUILT(); }
    void setMultiTownMenu(Point /*left*/, Point /*right*/, float /*scale*/) { NOT_BUILT(); }
};
