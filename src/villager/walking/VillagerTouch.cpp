/*
 * Turns touches on a villager into a tap or a carry. `ccTouchesBegan` stops the villager and
 * assumes a tap, and the first accepted move cancels that and picks the villager up. Each move
 * then updates the drop point and its marks. On release, `handleTap` runs the villager's action or
 * lets the walk resume, while `drop` hands a carried villager and the chosen tile to the field.
 */
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerAction.h"
#include "villager/walking/Villager.h"
#include "villager/walking/VillagerShadow.h"
#include "villager/walking/VillagerSocialPanel.h"
#include "villager/walking/VillagerTalkPanel.h"

namespace {

constexpr Point kLift{-30, 60};  // moves a carried villager out from under the finger
constexpr Point kFeetOfCarried{0, -40}, kHitCorner{-20, -20};

bool isNear(const Node* node, Size size, Point inWorld)
{
    // The area begins 20 left of and 20 below the node's origin, so a width of 60 reaches x = 40.
    return Rect(kHitCorner, size).contains(node->convertToNodeSpace(inWorld));
}

std::string voiceOf(const std::string& id)
{
    for (auto& definition : all<Dictionary>(dataManager()->getVillagerInfoList())) {
        if (definition->view("id") == id) return definition->text("hSound_id");
    }
    return {};
}

}  // namespace

bool Villager::checkTouchPoint(Point inWorld) const
{
    // Comes first because a carry clears `touchable_`, yet the carried villager must keep
    // receiving the touch.
    if (dragging_) return true;
    if (!touchable_) return false;
    if (action_ && (action_->isTouchObjectProductionStatePanel(inWorld) ||
                    action_->isTouchObjectTalkStatePanel(inWorld)))
        return true;
    return (socialPanel_ && socialPanel_->isHit(inWorld)) || isNear(this, getVillagerSize(), inWorld);
}

bool Villager::ccTouchesBegan(const TouchSet&)
{
    pressed_ = tap_ = touchable_ && !getIsRemoveing() && !getIsBadVilRemveIng();
    if (!pressed_) return false;
    if (!dragging_) {
        unschedule(&Villager::step);
        DoSetDirectionAnimate(Villager_Direction::Standing);
        uiManager()->setEditVillager(this);
    }
    // Starts the drop point at the villager's own shadow, so there is a valid value before the
    // finger passes a road.
    if (shadow_) dropPoint_ = shadow_->getPosition() + Point{0, 11};
    firstMove_ = true;
    return true;
}

// ---------------------------------------------------------------- Being carried

void Villager::ccTouchesMoved(const TouchSet& touches)
{
    if (!pressed_ || getIsBadVillager() || uiManager()->getIsVilDropIng() || !shadow_) return;
    if (!dragging_) pickUp();
    tap_ = touchable_ = false;
    for (Node* part : std::initializer_list<Node*>{shadow_, moveIcon_, this}) part->setZOrder(kCarriedZ);
    follow(touches.front());
    findDropPoint();
    playCarrySound();
    markDropPoint();
    DoAllUnSchedule();
}

void Villager::pickUp()
{
    dragging_ = true;
    // Stored before the lift is added, because `ccTouchesEnded` falls back to this place when the
    // drop point is not on a road.
    pickUpPosition_ = getPosition();
    setPosition(pickUpPosition_ + kLift);
    DoSetDirectionAnimate(Villager_Direction::Held);
    removeChild(talkPanel_);
}

void Villager::follow(const Touch* touch)
{
    Point moved = touch->getLocation() - touch->getPreviousLocation();
    // Finger movement is in screen units and the town is scaled: 10 units at a scale of 0.5 move
    // the villager by 20.
    setPosition(getPosition() + moved * (1 / uiManager()->getFieldScale()));
}

// A villager who is dropped anywhere but on a road lands on the last road tile that the finger passed.
void Villager::findDropPoint()
{
    Point tile = uiManager()->getLocationByTileInfo(getPosition() + kFeetOfCarried);
    // Off the road `dropPoint_` keeps its value, which is how the last road tile is remembered.
    if (dataManager()->canPlaceVillager(tile)) dropPoint_ = uiManager()->getLocWithFieldLocInfo(tile);
    if (shadow_) shadow_->setCanPlace(true);
}

void Villager::playCarrySound()
{
    // Runs before `markDropPoint` shows the icon, so the first move plays the lifting sound and
    // the next one the voice, once per carry.
    if (!moveIcon_->isEnable()) return SoundUtil::playSound("effect_obj_villager_handlingUp");
    if (std::exchange(voicePlayed_, true)) return;
    if (std::string voice = voiceOf(id_); !voice.empty()) SoundUtil::playSound(voice);
}

void Villager::markDropPoint()
{
    Point ground = dropPoint_ - Point{0, getVillagerSize().height / 2};
    // After the first move, the marks are left alone while the shadow's x already matches, so
    // their animations are not restarted at every move.
    if (!std::exchange(firstMove_, false) && shadow_->getPosition().x == ground.x) return;
    moveIcon_->updateLoc(dropPoint_);
    moveIcon_->setEnable(true);
    shadow_->stopMoving();
    // The pulse scales by 2 relative to the current size, so this reset makes it run between 0.5
    // and 1 each time.
    shadow_->setScale(0.5f);
    shadow_->updateLoc(ground);
    shadow_->shadowAniStart();
}

// ---------------------------------------------------------------- Being let go

void Villager::ccTouchesEnded(const TouchSet& touches)
{
    auto* ui = uiManager();
    // Makes a repeated release harmless: only the first call after a press goes on.
    if (!std::exchange(pressed_, false)) return;
    if (tap_) handleTap();
    if (dragging_) {
        ui->setIsVilDropIng(true);
        if (!touches.empty()) follow(touches.front());
        findDropPoint();
        Point tile = ui->getLocationByTileInfo(dropPoint_);
        drop(dataManager()->canPlaceVillager(tile) ? tile : ui->getLocationByTileInfo(pickUpPosition_));
    }
    ui->unSelectFieldObject();
}

void Villager::forceDropVillager()
{
    if (!dragging_) return letGo();
    // Sends the release through `handleTap`, which also hides the landing icon.
    tap_ = true;
    ccTouchesEnded({});
}

void Villager::letGo()
{
    // Clearing `tap_` first makes the release below skip `handleTap`, so letting go does not
    // trigger the villager's action.
    if (pressed_ && std::exchange(tap_, false)) walkOn();
    ccTouchesEnded({});
}

// The touch has stopped the villager, who walks on later unless a question is open.
void Villager::walkOn()
{
    const bool asking = getActionMode() && tapHandled_;
    if (!asking && !dragging_) waiting();
}

void Villager::handleTap()
{
    if (moveIcon_) moveIcon_->setEnable(false);
    // A tap that was already used, or that nothing accepts, only lets the villager walk on.
    if (tapHandled_ || !actionResult()) return walkOn();
    tapHandled_ = true;
    if (!getActionMode() && !uiManager()->getIsMyTown())
        userState()->visitGetHeart(id_, getSocialRewardType(), getSocialRewardCnt());
}

// The field shows the villager's fall, then replaces this villager with a new one.
void Villager::drop(Point tile)
{
    dragging_ = voicePlayed_ = false;
    uiManager()->setVillager(this, tile);
}
