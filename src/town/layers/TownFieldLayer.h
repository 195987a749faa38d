#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class MapObj;
class TillhavenObject;
class TownFieldGrid;
class TownScene;
class Villager;

// The placed objects and the villagers.
class TownFieldLayer : public Layer {
public:
    TownFieldLayer();
    ~TownFieldLayer() override;
    bool init() override;

    // --- Loading: a few things a frame, under the loading scene
    void async_UpdateMapInfo();
    void resetMapList() { objects_ = make<Array>(); }
    void setPositionByBG();  // where the tile layer lies

    // --- Grid, and the signs to the player's other towns
    void showGrid(bool show, bool fieldLines);
    void setMultiTownMenu(Point left, Point right, float scale);
    void showMultiTownMenu() { showSigns(true); }
    void hideMultiTownMenu() { showSigns(false); }

    // --- One finger pans, two zoom
    void ccTouchesBegan(const TouchSet& touches) override;
    void ccTouchesMoved(const TouchSet& touches) override;
    void ccTouchesEnded(const TouchSet& touches) override;
    void handlePinch();
    bool getIsFlatMode() const { return flatMode_; }
    void setFlatMode(bool flat) { flatMode_ = flat; }

    void resumePulse() { NOT_BUILT(); }
    void expandMap() { NOT_BUILT(); }
    void setAllObjectOpacity(int /*opacity*/) { NOT_BUILT(); }
    void showStatePanel(bool /*show*/) { NOT_BUILT(); }
    void setSkyObjectFlatMode(bool /*flat*/) { NOT_BUILT(); }
    void placeShopItem(MapObj* /*item*/, bool /*snap*/) { NOT_BUILT(); }
    void installObject(MapObj* /*item*/, bool /*snap*/) { NOT_BUILT(); }
    void addTHObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void addTHSKYObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void removeTHObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void removeTHSKYObject(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void unselectObject() { NOT_BUILT(); }
    void doUnSelectObject() { NOT_BUILT(); }
    void unSelectVillager() { NOT_BUILT(); }
    void resetSocialPanels() { NOT_BUILT(); }
    bool setEditObject(TillhavenObject* /*object*/)
    {
        NOT_BUILT();
        return {};
    }
    void setEditObject(Villager* /*villager*/) { NOT_BUILT(); }
    void startEditMode() { NOT_BUILT(); }
    TillhavenObject* findTHObjet(int64_t /*uid*/) const
    {
        NOT_BUILT();
        return {};
    }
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
    void updateFarmStayPanel(int64_t /*uid*/) { NOT_BUILT(); }
    void removeFarmStayRequestPanels() { NOT_BUILT(); }
    void removeFarmStayAcceptPanel() { NOT_BUILT(); }
    void setSecretFarmStay(int64_t /*uid*/) { NOT_BUILT(); }
    void upgradeMyHouse(MapObj* /*house*/) { NOT_BUILT(); }
    void upgradeLandMark(MapObj* /*landmark*/) { NOT_BUILT(); }
    void showArrow(int /*kind*/) { NOT_BUILT(); }

private:
    TownScene* town() const;
    void loadObjects() { NOT_BUILT(); }  // of the shown town; until then its ground stays empty
    void onNoneMapData();
    void updateGrid();
    void pinch(const TouchSet& touches);
    void pan(const Touch* touch);
    void followCamera();
    void showSigns(bool shown);
    Ref<Sprite> addSign(const std::string& picture, Point anchor, Point at, float scale);
    bool openSign(Node* sign, int town, Point inWorld);

    Ref<Array> objects_;  // front-most first
    Ref<TownFieldGrid> grid_;
    bool gridShown_ = false, flatMode_ = false;
    Ref<Sprite> leftSign_, rightSign_;
    TouchSet pinched_;
    bool pinching_ = false, tapPending_ = false;
};
