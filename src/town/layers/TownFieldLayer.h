#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "town/layers/DepthList.h"

class MapObj;
class TillhavenObject;
class TownFieldGrid;
class TownScene;
class Villager;

// The placed objects and the villagers of the town on the screen. Every touch on the town arrives here.
class TownFieldLayer : public Layer {
public:
    TownFieldLayer();
    ~TownFieldLayer() override;
    bool init() override;

    // --- Loading: a few objects a frame, under the loading scene (TownFieldLayerLoading.cpp)
    void async_UpdateMapInfo();
    // Does at once what the next frame would do. False when there is nothing left to build.
    bool buildMore();

    // --- Adding, removing and changing objects. Whoever removes an object from a list also removes its node.
    void addTHObject(TillhavenObject* object) { add(ground_, object); }
    void addTHSKYObject(TillhavenObject* object) { add(sky_, object); }
    void removeTHObject(TillhavenObject* object) { remove(ground_, object); }
    void removeTHSKYObject(TillhavenObject* object) { remove(sky_, object); }
    void resetMapList() { ground_.clear(); }
    void expandMap();
    void setPositionByBG();  // moves to the position of the tile layer
    void upgradeLandMark(MapObj* upgraded);
    void upgradeMyHouse(MapObj* upgraded);  // `upgraded` gets the uid and the place of the house

    // --- Finding objects. The lists start with the front-most object.
    const PlacedObjects& getObjList() const { return ground_.objects(); }
    const PlacedObjects& getSkyObjList() const { return sky_.objects(); }
    PlacedObjects allObjects() const;  // ground, then sky; a copy, for loops that change the town
    TillhavenObject* findTHObjet(int64_t uid) const;
    Ref<Array> findTHObjectsByType(OBJECT_TYPE type) const;
    Ref<Array> findTHObjectsByObjId(int objectId) const;
    int getCropFieldCount() const;
    int getLimitCount(int objectId) const;
    bool hasRestaurant() const;
    void lookAt(const TillhavenObject& object);  // scrolls it as near to the middle as the map allows
    void glideBy(Point way);  // scrolls the town within a moment, unless the player touches it
    Point getObjectLocWithUID(int64_t uid) const;

    // --- All objects at once
    bool getIsFlatMode() const { return flatMode_; }
    void setIsFlatMode(bool flat) { flatMode_ = flat; }
    void setFlatMode(bool flat);
    void setSkyObjectFlatMode(bool flat);
    void setAllObjectOpacity(int opacity);
    void showStatePanel(bool show);
    void closeAllStatePanel();
    void closeAllObjectInfoPanel();
    void resumePulse();
    void updateReviveHelp();
    void updateFarmStayPanel();
    void updateFarmStayPanel(int64_t uid);
    void setSecretFarmStay(int64_t uid);
    void removeFarmStayRequestPanels();
    void removeFarmStayAcceptPanel();
    void showArrow(int objectId);  // the tutorial's arrow

    // --- Bulk actions paid in hearts (TownFieldLayerBulk.cpp)
    Ref<Dictionary> getAtOnceDoObjectInfo() const;
    void atOnceAll(Dictionary* action);
    Ref<Dictionary> doGetActionAllObjectInfoData(int state);
    Ref<Dictionary> doAcceptFarmstayAllObjectInfoData();
    Ref<Dictionary> doGetHeartAllObjectInfoData();
    Ref<Dictionary> doCropAllObjectInfoData();

    // --- The grid, and the signs to the other towns (TownFieldLayerSigns.cpp)
    void updateGrid();
    void showGrid(bool show, bool fieldLines);
    void setMultiTownMenu(Point left, Point right, float scale);
    void showMultiTownMenu() { showSigns(true); }
    void hideMultiTownMenu() { showSigns(false); }

    // --- One finger taps, holds, drags or pans; two zoom (TownFieldLayerTouch.cpp)
    void ccTouchesBegan(const TouchSet& touches) override;
    void ccTouchesMoved(const TouchSet& touches) override;
    void ccTouchesEnded(const TouchSet& touches) override;
    void ccTouchesCancelled(const TouchSet&) override;
    void abandonTouch();  // for when touches are switched off, as no touch-up will come
    Node* getObjectOnGround(Point inWorld) const;  // the object whose tiles contain this point
    Node* getTouchedObject(Point inWorld) const;   // the front-most object or villager at this point
    void handlePinch();

    // --- The one object or villager that is being moved (TownFieldLayerTouch.cpp)
    bool setEditObject(TillhavenObject* object);  // false while another object is edited
    void setEditObject(Villager* villager);
    void startEditMode();  // edits the object on which a finger rests
    void placeShopItem(MapObj* item, bool onField);
    void installObject(MapObj* item, bool onField);
    void unselectObject();
    void doUnSelectObject();  // also undoes changes that weren't confirmed
    void unSelectVillager();

    // --- Villagers (TownFieldLayerVillagers.cpp)
    void showVillager();
    void addVillagerObject(TillhavenObject* object);
    void addVillagerObject(MapObj* record);
    void removeVillagerObject(TillhavenObject* object);
    void removeVillagerObject(MapObj* record);
    void showVillagerInstantMessage(Dictionary* message);
    void resetSocialPanels();
    void villagerZOrder(Villager* villager);
    // The player has dropped the villager, who falls onto this tile.
    void setVillager(Villager* villager, Point dropTile);
    void forceDropVillager();

private:
    TownScene* town() const;
    void add(DepthList& list, TillhavenObject* object);
    void remove(DepthList& list, TillhavenObject* object);
    void show(TillhavenObject* object);
    void putOnItsTile(TillhavenObject* object);

    using LoadStep = void (TownFieldLayer::*)();
    void continueWith(LoadStep step);
    void async_createTHObject();
    void async_addAllTHObject();
    void async_zOrderCompare();
    void async_zOrderCompareComplete();
    void async_zOrderSkyCompare();
    void async_zOrderSkyCompareComplete();
    void ReorderMapData();
    void ReorderSkyMapData();
    void closeLoading();
    void onNoneMapData();
    bool insertSome(DepthList& list, const PlacedObjects& created, size_t budget);
    bool numberSome(DepthList& list, size_t budget);
    void finishGround();

    void showSigns(bool shown);
    Ref<Sprite> addSign(const std::string& picture, Point anchor, Point at, float scale);
    void tapSigns(Point inWorld);

    bool hasCamera() const;
    void touchDown(const TouchSet& touches);
    void touchObject(TillhavenObject* object, const TouchSet& touches);
    void releaseTouchedVillager();
    void pinch(const TouchSet& touches);
    void drag(const TouchSet& touches);
    void pan(const Touch* touch);
    void followCamera();
    void glide(float seconds);
    Ref<TillhavenObject> offer(MapObj* item, bool onField);

    void villagerDropEnd();

    DepthList ground_{DepthList::Level::Ground}, sky_{DepthList::Level::Sky};
    bool flatMode_ = false;

    struct Loading {
        std::vector<Ref<Object>> records;
        PlacedObjects created, ground, sky;
        LoadStep step = nullptr;
        size_t done = 0;  // the number of objects that the running step has finished
        int nextIndex = 0;
    } loading_;

    Ref<TownFieldGrid> grid_;
    bool gridShown_ = false, signsShown_ = true;
    Ref<Sprite> leftSign_, rightSign_;

    Point restOfGlide_;
    TouchSet pinched_;
    int tapFinger_ = 0;  // the finger that holds the touched object or villager
    bool pinching_ = false, tapPending_ = false, dragging_ = false;
    Ref<TillhavenObject> touchedObject_, editedObject_;
    Weak<Villager> touchedVillager_, editedVillager_, droppedVillager_;
    Point dropTile_;
};
