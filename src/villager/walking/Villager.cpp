/*
 * Builds a villager out of a body, a talk panel and marks on the ground, and moves the villager
 * along the roads tile by tile. waiting() schedules setOff(), which calls walk(); from then on
 * step() turns frame time into small advances until tire() has set tired_ and the next tile is
 * reached, which leads back to waiting(). direction_ and target_ hold the current stretch of road,
 * and target_ must be set anew whenever direction_ is chosen. The shadow and the move icon are
 * children of the field, not of the villager, so they have to be moved and removed separately.
 */
#include "villager/walking/Villager.h"

#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerAction.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/VillagerShadow.h"
#include "villager/walking/VillagerSocialPanel.h"
#include "villager/walking/VillagerTalkPanel.h"

namespace {

using enum Villager_Direction;

constexpr Point kAboveTile{0, 10}, kBodyAt{0, 15};
constexpr float kUntouchable = 0.5f, kTick = 0.01f;
// 22 / 88 is 0.25 and 11 / 88 is 0.125. advance() compares the position with the target by ==, so
// a number that gives inexact steps could let a villager walk past the tile.
constexpr float kStepsATile = 88;  // steps have a length of 1/4 and 1/8 unit, which floats add exactly

// The distance to the next tile in a direction.
Point wayOf(Villager_Direction direction)
{
    // Indexed by the enum's value, so the entries must keep the order of Villager_Direction.
    constexpr Point kWays[] = {{0, 0}, {-22, -11}, {22, 11}, {-22, 11}, {22, -11}, {0, 0}, {0, 0}};
    return kWays[size_t(direction)];
}

// Waiting lasts 10 to 39 seconds, walking 3 to 19 seconds plus the rest of the way to the next
// tile.
float secondsToWait() { return float(10 + Random::below(30)); }
float secondsToWalk() { return float(3 + Random::below(17)); }

}  // namespace

Villager::Villager(std::string id, Point tile)
    : id_(std::move(id)), sheet_(villagerManager()->getPictureId(id_))
{
    if (!sheet_) return;
    setLocOnTile(tile);
    setVillagerType(sheet_.type());
    body_ = make<Sprite>(Ref<SpriteFrame>(sheet_.firstFrame(Standing)));
    place(this, body_, kBodyAt, Anchor::kMiddle, kBodyZ);
    // The size has to be known before the talk panel and the shadow are placed, as both take their
    // height from it.
    setVillagerSize(body_->getContentSize());
    DoSetDirectionAnimate(Standing);

    talkPanel_ = place(this, make<VillagerTalkPanel>(), {0, 25 + getVillagerSize().height / 2},
                       Anchor::kMiddle, kAboveBodyZ);
    talkPanel_->initWithVillager(this);
    addGroundMarks();
    scheduleOnce(&Villager::touchInit, kUntouchable);
}

Villager::~Villager()
{
    releaseShadow();
    removeMoveIcon();
    removeSocialPanel();
}

void Villager::addGroundMarks()
{
    shadow_ = make<VillagerShadow>();
    shadow_->initWithFile(formatText("villagerMove_iconShadow_%d.png", sheet_.shadow()));
    // Also computes dropPoint_, which the move icon needs a few lines below.
    setShadowPosition(getPosition());
    moveIcon_ = make<VillagerMoveIcon>();
    moveIcon_->initWithFile("villagerMove_iconPoint.png");
    moveIcon_->setPosition(dropPoint_);
    if (Node* field = callIf(uiManager()->getTownScene(), &TownScene::getFdLayer)) {
        field->addChild(shadow_, kCarriedZ);
        field->addChild(moveIcon_, kCarriedZ);
    }
}

void Villager::removeVillager()
{
    DoAllUnSchedule();
    releaseShadow();
    removeMoveIcon();
    removeSocialPanel();
    removeStatePanel();
    removeFromParent();
}

void Villager::showCaught()
{
    DoAllUnSchedule();
    releaseShadow();
    // The end of the animation is what removes the villager, so without one the removal has to
    // happen here.
    if (!sheet_.firstFrame(Caught) || !sheet_.animation(Caught)) return doRemoveVillager();
    DoSetDirectionAnimate(Caught);
}

void Villager::doRemoveVillager()
{
    villagerManager()->happyVillager();
    // Comes last, because it may release the final reference to this villager.
    villagerManager()->removeVillager(this);
}

// ---------------------------------------------------------------- Place

void Villager::setPosition(Point position)
{
    Node::setPosition(position);
    if (socialPanel_) uiManager()->moveSocialPanel(socialPanel_);
    if (action_) uiManager()->moveSocialPanel(action_->getVilActionPanel());
}

void Villager::setLocOnTile(Point tile)
{
    target_ = uiManager()->getLocWithFieldLocInfo(tile) + kAboveTile;
    setPosition(target_);
}

void Villager::setDepth(Node* field, int z)
{
    if (shadow_ && shadow_->getZOrder() != z - 1) field->reorderChild(shadow_, z - 1);
    if (getZOrder() != z) field->reorderChild(this, z);
}

Rect Villager::getObjectRect() const
{
    Size size = getVillagerSize();
    return {getPosition() + Point{27 - size.width / 2, 19 + size.height / 2}, size};
}

void Villager::setShadowPosition(Point position)
{
    // The ground point lies half the villager's height plus 4 below the position: with a height of
    // 60, y = 200 gives 166. It is kept up to date even when there is no shadow.
    dropPoint_ = position - Point{0, getVillagerSize().height / 2 + 4};
    if (shadow_) shadow_->updateLoc(dropPoint_);
}

// The member is emptied first, so the destructor finds nothing left to discard after
// removeVillager().
void Villager::releaseShadow() { discard(std::exchange(shadow_, nullptr).get()); }
void Villager::removeMoveIcon() { discard(std::exchange(moveIcon_, nullptr).get()); }

// ---------------------------------------------------------------- Walking

void Villager::waiting()
{
    DoAllUnSchedule();
    DoSetDirectionAnimate(Standing);
    setShadowPosition(getPosition());
    scheduleOnce(&Villager::setOff, secondsToWait());
}

void Villager::setOff()
{
    // If this stayed set, the villager would stop again after a single tile.
    tired_ = false;
    walk();
}

void Villager::walk()
{
    if (dragging_) return;
    DoSetDirection();
    DoSetTargetLoc();
    DoSetDirectionAnimate(direction_);
    // DoSetDirection() found no road and has already called waiting(). Returning here keeps the
    // setOff() it scheduled, so the villager tries again later.
    if (direction_ == Standing) return;
    unschedule(&Villager::setOff);
    schedule(&Villager::step, kTick);
    scheduleOnce(&Villager::tire, secondsToWalk());
}

// The feet move by time, so a frame that lasts longer needs more steps.
void Villager::step(float seconds)
{
    constexpr float kStepsASecond = 60;
    constexpr long kMost = 6;
    // Rounding may run ahead, and the debt is carried over. A frame of 0.025 seconds makes 1.5
    // due: 2 steps are taken and -0.5 is kept, so the next such frame takes 1. From 6 steps on the
    // remainder is dropped, so that a villager doesn't race after a long pause.
    const float due = partOfStep_ + seconds * kStepsASecond;
    const long steps = std::min(std::lround(due), kMost);
    partOfStep_ = steps < kMost ? due - float(steps) : 0;
    // advance() can end the walk through waiting(), which unschedules step(); the remaining steps
    // must then not be taken.
    for (long i = 0; i < steps && isScheduled(&Villager::step); ++i) advance();
}

void Villager::advance()
{
    if (getPosition() == target_) {
        if (tired_) return waiting();
        Villager_Direction before = direction_;
        DoSetDirection();
        DoSetTargetLoc();
        // Restarting the same animation at every tile would make the feet jump back to the first
        // picture.
        if (direction_ != before) DoSetDirectionAnimate(direction_);
    }
    Point way = wayOf(direction_);
    setPosition(getPosition() + Point{way.x / kStepsATile, way.y / kStepsATile});
    setShadowPosition(getPosition());
    uiManager()->villagerZOrder(this);
}

void Villager::DoAllUnSchedule()
{
    unschedule(&Villager::tire);
    unschedule(&Villager::setOff);
    unschedule(&Villager::step);
}

// A villager walks straight on where possible, and turns back only in a dead end.
void Villager::DoSetDirection()
{
    std::vector<Villager_Direction> choices;
    for (auto& way :
         idsOf(dataManager()->getDirectionInfo(uiManager()->getLocationByTileInfo(getPosition()))))
        choices.push_back(Villager_Direction(toInt(way)));
    if (choices.empty()) {
        direction_ = Standing;
        return waiting();
    }
    // The current direction is still open, so the villager goes straight on.
    if (std::ranges::count(choices, direction_)) return;
    // Opposite ways add up to zero, such as {-22, -11} and {22, 11}. The way back is struck out
    // only when there is another choice.
    if (choices.size() > 1)
        std::erase_if(choices, [this](auto choice) { return wayOf(choice) + wayOf(direction_) == Point{}; });
    direction_ = choices[Random::below(uint32_t(choices.size()))];
}

void Villager::DoSetTargetLoc() { target_ = getPosition() + wayOf(direction_); }

void Villager::DoSetDirectionAnimate(Villager_Direction direction)
{
    if (!sheet_.firstFrame(direction)) return;
    body_->stopAllActions();
    body_->setSpriteFrame(sheet_.firstFrame(direction));
    // The pictures are mirrored for the two ways to the right.
    body_->setFlipX(direction == UpRight || direction == DownRight);
    // The caught animation runs once and then removes the villager. The others repeat, except
    // those without a duration, where the first frame simply stays.
    ActionRef once = animate(sheet_.animation(direction));
    if (direction == Caught)
        body_->runAction(sequence({once, call({this, &Villager::doRemoveVillager})}));
    else if (once && once->duration() > 0)
        body_->runAction(forever(once));
}
