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

// A villager on the field: waits, walks the roads, can be carried about, and hosts the panels of its wish and
// of its visitors.
class Villager : public Node {
    FIELD(Size, VillagerSize);
    FIELD(VILLAGER_TYPE, VillagerType, 0);
    FIELD(int, ZOrderTargetId, 0);  // the object in front of or behind which it stands
    FIELD(bool, IsMessageIng, false);

    FIELD(bool, ActionMode, false);
    FIELD(int, ActionType, 0);
    FIELD(int, VilActIndex, 0);
    FIELD(bool, ActionAgain, false);  // it has another action today
    FIELD(bool, IsRemoveing, false);  // a tap's result is on its way: it takes no touch
    FIELD(bool, IsBadVillager, false);
    FIELD(bool, IsBadVilRemveIng, false);

    FIELD(bool, SocialMode, false);
    FIELD(int, SocialNowCount, 0);
    FIELD(std::string, SocialRewardType);
    FIELD(int, SocialRewardCnt, 0);  // an amount, or the id of a thing
    FIELD(std::string, SocialURL);   // these three: of the visitor
    FIELD(std::string, SocialFUid);
    FIELD(std::string, SocialFLv);

public:
    static constexpr int kFullGauge = 10;  // touches of visitors

    Villager(std::string id, Point tile);
    ~Villager() override;
    bool isParseOK() const { return bool(sheet_); }  // false: its pictures are missing, and it is of no use
    const std::string& getVillagerId() const { return id_; }
    void removeVillager();    // from the field, with all that belongs to it
    void doRemoveVillager();  // a caught one is gone

    // --- Place
    using Node::setPosition;
    void setPosition(Point position) override;  // its panels follow
    void setLocOnTile(Point tile);
    void setDepth(Node* field, int z);  // its shadow lies just below
    // What the field found last among its objects. It holds while the tile and the objects stay the same.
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

    // --- A finger taps or carries it (VillagerTouch.cpp)
    bool checkTouchPoint(Point inWorld) const;
    bool ccTouchesBegan(const TouchSet& touches);  // false: refused
    void ccTouchesMoved(const TouchSet& touches);
    void ccTouchesEnded(const TouchSet& touches);
    void forceDropVillager();
    void touchInit() { touchable_ = true; }
    bool isEditMode() const { return dragging_; }
    Point getDropPoint() const { return dropPoint_; }

    // --- Its wish (VillagerPanels.cpp)
    Dictionary* getVillagerActInfo() const { return actionInfo_; }
    void setVillagerActInfo(const Dictionary* information);
    void setVillagerAction();
    void againActionCheck();
    bool actionResult();  // false: nothing came of the tap
    void doRemovePanelAfter();
    void removeStatePanel();
    void checkObjectAmount(int itemId);
    void changeIndex(int doneIndex);

    // --- Hearts (VillagerPanels.cpp)
    void showSocialPanel();
    void resetSocialPanel();
    void removeSocialPanel();
    void doRemoveSocialPanelAfter();

    // --- Its line and its moods (VillagerPanels.cpp)
    void setTalkPanelPosition(Point position);
    void setTalkPanelVisible(bool visible);
    void setTalkPanelMsg(const std::string& text);
    bool checkTalkPanelHit(Point inWorld) const;
    void setHappyIcon(int kind);
    void setTouchIcon(int times);
    void setBadVillagerAction();  // it rains on everybody else
    void badVillagerActionResult();
    void setGrayColor(bool gray);
    void showCaught();  // and is gone at the end

private:
    static constexpr int kCarriedZ = 41000, kBodyZ = 1, kAboveBodyZ = 2;

    void addGroundMarks();
    void setOff();
    void step();
    void tire() { tired_ = true; }

    void pickUp();
    void follow(const Touch* touch);
    void findDropPoint();
    void playCarrySound();
    void markDropPoint();
    void handleTap();
    void drop(Point tile);

    bool giveVisitReward();

    std::string id_;
    VillagerSheet sheet_;
    Ref<Sprite> body_;
    Villager_Direction direction_ = Villager_Direction::Standing;
    Point target_;
    KnownDepth knownDepth_;
    bool tired_ = false;  // stops at the next tile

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
