#pragma once

#include "data/util/Field.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"
#include "villager/walking/VillagerSheet.h"

class VillagerAction;
class VillagerMoveIcon;
class VillagerShadow;
class VillagerSocialPanel;
class VillagerTalkPanel;

namespace HappyKind {
inline constexpr int kRelieved = 2, kPleased = 3;
}

// A villager on the field, who waits, walks on the roads and can be carried. The villager owns the panels
// that show wishes and visitors' gifts.
class Villager : public Node {
    FIELD(Size, VillagerSize);
    FIELD(VILLAGER_TYPE, VillagerType, 0);
    FIELD(int, ZOrderTargetId, 0);  // the object in front of or behind which the villager stands
    FIELD(bool, IsMessageIng, false);

    FIELD(bool, ActionMode, false);
    FIELD(int, ActionType, 0);
    FIELD(int, VilActIndex, 0);
    FIELD(bool, ActionAgain, false);  // the villager has another action today
    FIELD(bool, IsRemoveing, false);  // the result of a tap is on its way, so the villager takes no touch
    FIELD(bool, IsBadVillager, false);
    FIELD(bool, IsBadVilRemveIng, false);

    FIELD(bool, SocialMode, false);
    FIELD(int, SocialNowCount, 0);
    FIELD(std::string, SocialRewardType);
    FIELD(int, SocialRewardCnt, 0);  // the amount of the gift, or the id of a thing
    FIELD(std::string, SocialURL);   // photo, id and level of the visitor
    FIELD(std::string, SocialFUid);
    FIELD(std::string, SocialFLv);

public:
    static constexpr int kFullGauge = 10;  // number of visitors' touches that fills the gauge

    Villager(std::string id, Point tile);
    ~Villager() override;
    // False when the pictures are missing: the villager can't be used.
    bool isParseOK() const { return bool(sheet_); }
    const std::string& getVillagerId() const { return id_; }
    void removeVillager();    // removes the villager and all its parts from the field
    void doRemoveVillager();  // removes a bad villager who was caught

    // --- Place
    using Node::setPosition;
    void setPosition(Point position) override;  // also moves the villager's panels
    void setLocOnTile(Point tile);
    void setDepth(Node* field, int z);  // the shadow lies just below the villager
    // The depth that the field found last. It is valid while the villager's tile and the field's objects stay
    // the same.
    struct KnownDepth {
        Point tile;
        int revision = -1, z = 0;
    };
    KnownDepth& knownDepth() { return knownDepth_; }
    Rect getObjectRect() const;
    VillagerShadow* getShadow() const { return shadow_; }
    void setShadowPosition(Point position);
    void releaseShadow();
    void removeMoveIcon();

    // --- Walking
    Villager_Direction getDirection() const { return direction_; }
    void waiting();
    void walk();
    void DoAllUnSchedule();
    void DoSetDirection();
    void DoSetTargetLoc();
    void DoSetDirectionAnimate(Villager_Direction direction);

    // --- A finger taps or carries the villager (VillagerTouch.cpp)
    bool checkTouchPoint(Point inWorld) const;
    bool ccTouchesBegan(const TouchSet& touches);  // false when the villager doesn't take the touch
    void ccTouchesMoved(const TouchSet& touches);
    void ccTouchesEnded(const TouchSet& touches);
    void forceDropVillager();
    void letGo();  // ends a touch that was no tap
    void touchInit() { touchable_ = true; }
    bool isEditMode() const { return dragging_; }
    Point getDropPoint() const { return dropPoint_; }

    // --- The villager's wish (VillagerPanels.cpp)
    Dictionary* getVillagerActInfo() const { return actionInfo_; }
    void setVillagerActInfo(const Dictionary* information);
    void setVillagerAction();
    void againActionCheck();
    bool actionResult();  // false when the tap had no effect
    void doRemovePanelAfter();
    void removeStatePanel();
    void checkObjectAmount(int itemId);
    void changeIndex(int doneIndex);

    // --- Hearts (VillagerPanels.cpp)
    void showSocialPanel();
    void resetSocialPanel();
    void removeSocialPanel();
    // The visitor's card, or a friend's heart, until its reward is given. Null without one.
    const Node* getSocialPanel() const;
    void doRemoveSocialPanelAfter();

    // --- What the villager says, and the villager's moods (VillagerPanels.cpp)
    void setTalkPanelPosition(Point position);
    void setTalkPanelVisible(bool visible);
    void setTalkPanelMsg(const std::string& text);
    bool checkTalkPanelHit(Point inWorld) const;
    const Node* speechBubble() const;  // null while the villager says nothing
    void setHappyIcon(int kind);
    void setTouchIcon(int times);
    void setBadVillagerAction();  // shows the rain that a bad villager brings to the others
    void badVillagerActionResult();
    void setGrayColor(bool gray);
    void showCaught();  // plays the animation of a caught villager, and removes the villager at its end

private:
    static constexpr int kCarriedZ = 41000, kBodyZ = 1, kAboveBodyZ = 2;

    void addGroundMarks();
    void setOff();
    void step(float seconds);
    void advance();
    void tire() { tired_ = true; }

    void pickUp();
    void follow(const Touch* touch);
    void findDropPoint();
    void playCarrySound();
    void markDropPoint();
    void handleTap();
    void walkOn();
    void drop(Point tile);

    bool giveVisitReward();

    std::string id_;
    VillagerSheet sheet_;
    Ref<Sprite> body_;
    Villager_Direction direction_ = Villager_Direction::Standing;
    Point target_;
    KnownDepth knownDepth_;
    bool tired_ = false;    // the villager stops at the next tile
    float partOfStep_ = 0;  // what the last frame's time left over

    Ref<VillagerShadow> shadow_;
    Ref<VillagerMoveIcon> moveIcon_;
    Point dropPoint_, pickUpPosition_;
    bool touchable_ = false, pressed_ = false, tap_ = false, tapHandled_ = false;
    bool dragging_ = false, firstMove_ = false, voicePlayed_ = false;

    Ref<Dictionary> actionInfo_;
    Ref<VillagerAction> action_;
    Ref<VillagerSocialPanel> socialPanel_;
    Weak<VillagerTalkPanel> talkPanel_;
    Weak<Node> touchIcon_, clouds_;
};
