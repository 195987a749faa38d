#pragma once

#include "data/Prelude.h"
#include "data/codes/BulkActions.h"
#include "engine/scene/Sprite.h"
#include "ui/dialogs/ITHAlertView.h"

class AnimationIcon;
class FarmStayInfo;
class FrameSheet;
class MapObj;
class ObjectEcoInfoPanel;
class ObjectInfoPanel;
class ObjectProductionStatePanel;
class ObjectRectTile;
class RevivalPhoto;
class RevivalPicket;
class ReviveData;
class SecretFarmStayInfo;

// Why an object's footprint is shown. In the flat view this depends on the object's type.
using BASE_TILE_COLOR = int;
enum : int { btNone = 0, btPlaceable, btTaken, btFlatTree, btFlatFactory, btFlatObject };

using Tile_Flip_Type = int;  // a sum of the values below
enum : int { tfHorizontal = 1, tfVertical = 2 };

// Base class of everything that is placed in a town. An object's position is the top corner of its lowest
// tile. It has its own copy of its record. Subclasses (THCrop, THFactory, ...) define what happens over time
// and at a tap.
class TillhavenObject : public Sprite, public ITHAlertView {
public:
    explicit TillhavenObject(MapObj* record);
    ~TillhavenObject() override;
    bool init() override;

    // ================ Record and place (TillhavenObject.cpp)
    MapObj* getMapObj() const { return mapObj_.get(); }
    void setMapObj(MapObj* record);                          // keeps a copy
    int getMapOrderIndex() const { return mapOrderIndex_; }  // the object's z on the field
    void setMapOrderIndex(int index);
    int getThWidth() const { return thWidth_; }  // the footprint in tiles, as the object is turned
    void setThWidth(int tiles) { thWidth_ = tiles; }
    int getThHeight() const { return thHeight_; }
    void setThHeight(int tiles) { thHeight_ = tiles; }
    float getHeight() const;
    // In the field's space. The origin is the rectangle's top left corner.
    virtual Rect getObjectRect() const;
    bool isHidden() const;
    Rect getObjectRectName(const std::string& picture) const;
    void onEnter() override;

    // --- Time
    virtual void initState() {}          // brings the stored state up to the present
    virtual void initStateWithTime() {}  // moves on to the stage that the clock has reached
    virtual void initStateView() {}      // builds picture, animation and bubble of the state
    void setIgnorePulse(bool ignore) { ignorePulse_ = ignore; }
    void onPulse();
    virtual void resumePulse() {}

    // --- Actions of the player. "start…" shows an icon; when the icon ends, it calls "after…".
    virtual void touchAction() {}
    virtual void sowing() {}
    virtual void startWatering() {}
    virtual void afterWatering() {}  // also called when a production has started
    virtual void harvest() {}
    virtual void clean() {}
    virtual void revive() {}
    virtual void completeNow();
    virtual void afterCompleteNow() {}
    bool hasEnoughStuff() const;
    void dropBeginnersExp();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

    // --- Bulk actions. They show no icon and send no requests of their own.
    virtual AtOnce_Do_Type atOnceDoType() const { return BulkAction::kNone; }
    virtual void onOnceWater() {}
    virtual void onOnceHarvest() {}
    virtual void onOnceClean() {}

    // ================ Picture and animation (TillhavenObjectView.cpp)
    Sprite* getBody() const { return body_.get(); }
    virtual std::string getSpriteFrameName(bool offsetName) const;
    virtual bool existBody() const;
    virtual void initObjectBodyView();
    void releaseBody();
    virtual void hideBody(bool hide);
    virtual void flipItem();
    virtual void setBodyImage(const std::string& /*path*/) {}
    virtual void setBodyFlip(Tile_Flip_Type /*flip*/) {}
    virtual void setFlatMode(bool flat);
    using Sprite::setPosition;
    void setPosition(Point position) override;
    void setOpacity(int opacity) override;

    virtual void initAnimation();
    virtual void reloadAnimation();
    void releaseAnimation();
    virtual void enableAnimation(bool on);
    virtual void animateWithState() { enableAnimation(true); }

    // ================ Touch and editing (TillhavenObjectEdit.cpp)
    bool checkTouchPoint(Point world) const { return checkTouchPoint(world, convertToNodeSpace(world)); }
    // For callers that have the point in both spaces.
    bool checkTouchPoint(Point world, Point inObject) const;
    virtual bool doIsOnBaseTile(Point inObject) const;
    virtual bool ccTouchBegan(Touch* touch);
    void ccTouchMoved(Touch* touch);
    void moveBy(Point way);  // moves the object that is being placed
    virtual void ccTouchEnded(Touch* touch);
    void doTouchDownAction();

    bool getIsEditMode() const { return isEditMode_; }
    bool isPlace() const;  // whether the ground under the object is free
    void setSelected();
    void startEditMode();
    void placeFromShop();
    void placeFromStore();
    void doSetOldLoc();
    void doCheckIsEmpty();
    void turnFieldItem();
    void sellFieldItem(int gold);
    void storeFieldItem();
    void undoEditFieldItem();
    void closeEditPanel();
    virtual void editCancel();
    virtual void editOK();
    virtual void placeOK();
    virtual void installOK();
    virtual void onPurchase();

    // --- The footprint
    BASE_TILE_COLOR getBaseTileColor() const { return baseTileColor_; }
    void setBaseTileColor(BASE_TILE_COLOR color) { baseTileColor_ = color; }
    void doSetBaseTileColor();
    void setBaseTileDelegate(ObjectRectTile* marker);
    void removeBaseTile();
    void draw() override;

    // ================ Panels over the object (TillhavenObjectPanels.cpp)
    ObjectProductionStatePanel* getStatePanel() const { return statePanel_.get(); }
    void initObjectStatePanel(bool animate);
    void closeObjectStatePanel();
    void DoCloseObjectStatePanel();  // without an animation
    virtual void viewObjectPanel(bool /*show*/) {}

    virtual void openObjectEcoInfoPanel();
    void closeObjectEcoInfoPanel() { removeObjectEcoInfoPanel(); }
    void viewObjectEcoInfoPanel();
    void initObjectEcoInfoPanel();
    void removeObjectEcoInfoPanel();

    ObjectInfoPanel* getObjectInfoPanel() const { return objectInfoPanel_.get(); }
    virtual void showObjectInfoPanel();
    void showRequireStuffPanel();
    void updateObjectInfoPanel(int64_t secondsLeft);
    virtual void closeObjectInfoPanel();
    virtual void removeObjectInfoPanel();  // called by the panel when it has left the screen

    // --- Revival. Functions named "remove…" play the closing animation, those named "close…" end at once.
    void showRevivalPicket();
    void removeRevivalPicket();
    void closeRevivalPicket();
    void doShowRevivalPicket(bool visible);
    void showRevivalPhoto(const ReviveData* reviver);
    void showRevivalPhoto(int level, const std::string& picture, const std::string& userId);
    void removeRevivalPhoto();
    void closeRevivalPhoto();
    void doShowRevivalPhoto(bool visible);
    std::string getReviveUrl() const;
    std::string getReviveFUID() const;
    int getReviveLevel() const;

    // --- Farm stays: only a FarmStayObject takes guests
    virtual void setFarmStayInfo(FarmStayInfo* /*stay*/) {}
    virtual FarmStayInfo* getFarmStayInfo() const { return nullptr; }
    virtual void setSecretFarmStayInfo(SecretFarmStayInfo* /*stay*/) {}
    virtual SecretFarmStayInfo* getSecretFarmStayInfo() const { return nullptr; }
    virtual void updateFarmStayPanel() {}
    virtual void updateSecretFarmStay() {}
    virtual bool matchFarmStayPassword() { return false; }
    virtual void showObjectFarmStayInfoPanel() {}
    virtual void closeObjectFarmStayInfoPanel() {}
    virtual void removeObjectFarmStayInfoPanel() {}
    virtual void showFarmStayStatusPanel() {}
    virtual void removeFarmStayStatusPanel() {}
    virtual void closeFarmStayStatusPanel() {}
    virtual void doShowFarmStayStatusPanel() {}
    virtual void showFarmStayRequestPanel() {}
    virtual void removeFarmStayRequestPanel() {}
    virtual void closeFarmStayRequestPanel() {}
    virtual void doShowFarmStayRequestPanel() {}
    virtual void removeFarmStayAcceptPanel() {}
    virtual void showFarmStayCompletePanel() {}
    virtual void removeFarmStayCompletePanel() {}
    virtual void closeFarmStayCompletePanel() {}

protected:
    int type() const;
    int state() const;
    void setState(int state);
    bool isPreview() const;  // comes from the shop or the storage and isn't placed yet
    float anchorHeight(float usual) const;

    virtual void pulse() {}  // once a second, between joinPulse and leavePulse
    void joinPulse();
    void leavePulse();
    // The record's construction step holds the stage that is drawn, so that each stage is drawn only once.
    void showStage(int stage, int state);
    void redrawAs(int stage, int state);

    // Plays an action icon on the object, which takes no taps until the icon ends.
    template <class Icon>
    Icon* playIcon()
    {
        auto icon = make<Icon>();
        icon->initWithEnabledActionAnimate(true, this);
        startIcon(icon);
        return icon;
    }
    void startIcon(Ref<AnimationIcon> icon, int tag = 0);
    void removeIcon();

    void showBody(const std::string& picture, int tag);
    static Point offsetOf(const std::string& picture);
    Point pictureOffset() const { return offsetOf(getSpriteFrameName(true)); }
    // Moves the offset of an object in the sky up to the height at which all of them float.
    Point lifted(Point offset) const;
    void showBodyWhenFlat();
    void hideBodyWhenFlat();

    int animationKind() const;
    void loadOwnParts();
    void loadParts(const std::string& sheetName, bool mirrored);
    bool hasParts() const { return bool(aniBatchNode_); }
    virtual Ref<Animation> partAnimation(const std::string& name, int index) const;

    static bool inEditingMode();
    static bool showsEcoOnTouch();
    void returnToOldPlace();
    void putDown();
    static void endEditing();

    void showBubble(bool show, bool waits);
    void openEcoInfoAnywhere();
    RevivalPhoto* revivalPhoto() const { return revivalPhoto_.get(); }
    // Removes a node from its parent and clears `node`. Can be called in a destructor, as it uses no manager.
    template <class T>
    static void drop(Ref<T>& node)
    {
        takeOff(std::exchange(node, nullptr));
    }

private:
    static void takeOff(Ref<Node> node);
    void measureFootprint();
    Rect rectAround(Point offset, float top, float pictureHeight) const;

    void replaceBody(const std::string& picture, int tag);
    void placeBodyAndParts();
    bool showsMirroredArt() const;
    bool isFlatAnyway() const;
    int animationId() const;
    std::string ownSheet() const;
    void loadOverlay();
    void addParts(const FrameSheet& sheet, const std::vector<Ref<Sprite>>& parts);
    Ref<Sprite> getAniSprite(const Dictionary* entry, int index) const;
    static Ref<Sprite> makePart(const Ref<Animation>& animation, const Dictionary* offset);

    bool hitsBody(Point inObject) const;
    void enterField();
    bool findTile();
    bool isOnFreeGround() const;
    void leaveField();
    void openMenuFor(int userAction, OBJECT_MENU_TYPE menu);
    void setTile(Point tile);
    void moveToTile();
    void objectPosChange();
    int editOpacity() const;
    void hideFootprint();
    void openInfoPanel(bool lacksIngredients);

    Ref<MapObj> mapObj_;
    int mapOrderIndex_ = -1;
    int thWidth_ = 0, thHeight_ = 0;
    bool ignorePulse_ = true;

    Ref<Sprite> body_;
    Ref<Node> aniBatchNode_;
    Ref<AnimationIcon> actionIcon_;
    Point spriteOffset_;

    bool isEditMode_ = false, drawBaseTile_ = true;
    BASE_TILE_COLOR baseTileColor_ = btNone;
    Ref<ObjectRectTile> baseTileDelegate_;
    bool oldFlip_ = false;
    int oldCol_ = 0, oldRow_ = 0;

    Ref<ObjectProductionStatePanel> statePanel_;
    bool statePanelClosable_ = true;
    Ref<ObjectEcoInfoPanel> ecoInfoPanel_;
    Ref<ObjectInfoPanel> objectInfoPanel_;
    Ref<RevivalPicket> revivalPicket_;
    Ref<RevivalPhoto> revivalPhoto_;
    Ref<const ReviveData> reviveData_;
};
