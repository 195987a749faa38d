/*
 * Plays a harvest of several products in stages driven by timers. The initialisation creates all
 * pictures; a good crop then tosses a box, while any other harvest goes straight to
 * OnBoxSelected(). From there doIconLeftRight() throws out one product per tick, doIconMoveStart()
 * plans the departures, and doMoveIcon() sends a random product to the inventory. The counters
 * tossed_, flown_ and arrived_ link these stages, and the last arrival removes the effect.
 */
#include "town/effects/GoodObjectTakeShowInfo.h"

#include <algorithm>

#include "data/records/MapObj.h"
#include "data/util/SoundUtil.h"
#include "engine/core/Clock.h"
#include "game/rules/HarvestYield.h"
#include "game/timers/HeartBeat.h"
#include "hud/bars/MenuObj.h"
#include "town/icons/StatusIcons.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {

// Product i is drawn at 999 - i. With at most 999 pictures the lowest is 1, and all stay below the
// experience, the box and the burst.
constexpr int kFirstProductZ = 999, kOverProductsZ = 1004, kBoxZ = 1009, kBurstZ = 2000;
constexpr float kBoxOpensAfter = 3, kProductsLeaveAfter = 2;  // seconds

// The path of one product. After twenty products the paths repeat.
struct Way {
    // Seconds between doIconMoveStart() and a departure. The twenty values are all different and
    // 0.1 s apart when sorted, so up to twenty products leave singly.
    float delay;
    Point hop;
    // How far the flight swings out; doMoveIcon() adds 200 to it.
    float curve;
};
constexpr Way kWays[] = {
    {0.2f, {-30, 0}, 50},    {0.4f, {-40, 10}, 70},   {0.6f, {-50, 20}, 90}, {0.8f, {-65, -20}, 100},
    {1.0f, {-80, -10}, 130}, {1.2f, {-100, 0}, 60},   {1.4f, {-90, 10}, 30}, {1.6f, {-10, 20}, 120},
    {1.8f, {-55, -20}, 160}, {2.0f, {-85, -10}, 200}, {0.3f, {30, 10}, 35},  {0.5f, {40, 20}, 85},
    {0.7f, {50, 30}, 135},   {0.9f, {65, -15}, 175},  {1.1f, {80, -20}, 85}, {1.3f, {100, -30}, 15},
    {1.5f, {90, 0}, 75},     {1.7f, {10, 10}, 115},   {1.9f, {55, 20}, 85},  {2.1f, {85, 30}, 105},
};

const Way& wayOf(int product) { return kWays[product % std::size(kWays)]; }

}  // namespace

void GoodObjectTakeShowInfo::initWithTillhavenObj(TillhavenObject* object, int count, int)
{
    const MapObj* record = object->getMapObj();
    // Copied now, since the later stages run from timers and the object may be gone by then.
    productId_ = record->getProduct_id();
    exp_ = harvestExperience(record);
    for (int i = 0; i < std::min(count, kMostPictures); ++i) {
        waiting_.push_back(addPicture(goodsPicture(productId_), kFirstProductZ - i));
        waiting_.back()->setVisible(false);
    }
    expPicture_ = addPicture(picture("C_iconField_exp@2x.png"), kOverProductsZ);
    expPicture_->setVisible(record->getExp_harvesting() >= 1);
    expPicture_->runAction(hop({-60, 0}, {-30, 0}));
    addBox();

    auto burst = make<GoodHarvestProductIcon>();
    burst->initWithEnabledActionAnimate(true, object);
    addChild(burst, kBurstZ);
    SoundUtil::playSound("effect_GoodCrop");

    // Without a good crop the box is hidden again within this same call, so the player doesn't see
    // it. addBox() must still run first, because OnBoxSelected() uses its pictures.
    if (record->getIsGoodCrop()) return tossBox();
    runAction(sequence({delay(2), call({this, &GoodObjectTakeShowInfo::doExpIconMoveStart})}));
    OnBoxSelected();
}

void GoodObjectTakeShowInfo::doExpIconMoveStart()
{
    flyExp(expPicture_, {this, [this] {
                             // The picture flies even when it is invisible, so the panel is
                             // skipped here if there is nothing to add.
                             if (exp_ >= 1) uiManager()->showNewExpInfoPanel(exp_);
                         }});
}

// ---------------------------------------------------------------- The box

void GoodObjectTakeShowInfo::addBox()
{
    constexpr const char* kBox = "takeItemBonus_btnBox@2x.png";
    auto box = make<ImageItem>(pictureOrBlank(kBox), sunkPicture(kBox),
                               ItemCall(this, &GoodObjectTakeShowInfo::OnBoxSelected));
    // Stays disabled until tossBox() has let it land, so a tap can't open it in the air.
    box->setEnabled(false);
    box_ = box;
    addChild(make<Menu>(std::vector<Ref<MenuItem>>{box}), kBoxZ);

    light_ = addPicture(picture("takeItemBonus_effLight@2x.png"), kOverProductsZ);
    light_->setVisible(false);
    light_->runAction(forever(rotateBy(1, 360)));
    bonusLabel_ = addPicture(picture("takeItemBonus_effBonus@2x.png"), kOverProductsZ);
    bonusLabel_->setVisible(false);
    bonusLabel_->setScale(0.5f);
}

void GoodObjectTakeShowInfo::tossBox()
{
    // Light, label and box each get their own copy of the same movement and so stay together. The
    // box lands and can be tapped after 1.3 s, the experience leaves at 1.8 s, and the box opens
    // by itself at 4.8 s.
    auto toss = [] { return sequence({delay(0.3f), hop({-60, -60}, {-30, -30})}); };
    light_->runAction(sequence({toss(), show()}));
    bonusLabel_->runAction(toss());
    box_->runAction(sequence({toss(), call({this, [this] { box_->setEnabled(true); }}), delay(0.5f),
                              call({this, &GoodObjectTakeShowInfo::doExpIconMoveStart}),
                              call({HeartBeat::shareManager(), &HeartBeat::setTouch}), delay(kBoxOpensAfter),
                              call({this, &GoodObjectTakeShowInfo::OnBoxSelected})}));
}

void GoodObjectTakeShowInfo::OnBoxSelected()
{
    // Both a tap and the timer of tossBox() end up here. Only the first may start the products.
    if (std::exchange(opened_, true)) return;
    HeartBeat::shareManager()->setTouch();
    light_->setVisible(false);
    box_->setVisible(false);
    bonusLabel_->setVisible(true);
    bonusLabel_->runAction(
        sequence({together({easeOut(moveBy(0.3f, {0, 100}), 0.3f), fadeTo(0.3f, 255), scaleTo(0.3f, 1.3f)}),
                  scaleTo(0.1f, 1), delay(0.8f), together({moveBy(0.3f, {0, 20}), fadeOut(0.3f)})}));
    schedule(&GoodObjectTakeShowInfo::doIconLeftRight, 0.005f);
}

// ---------------------------------------------------------------- The products

void GoodObjectTakeShowInfo::doIconLeftRight()
{
    // The check also covers an empty list. Product 0 hops by -60 and then -30, twice its table
    // value plus a fixed step to the same side.
    if (tossed_ < int(waiting_.size())) {
        Point way = wayOf(tossed_).hop;
        waiting_[tossed_]->setVisible(true);
        waiting_[tossed_++]->runAction(hop(way * 2, {way.x < 0 ? -30.0f : 30.0f, 0}));
    }
    if (tossed_ < int(waiting_.size())) return;
    unschedule(&GoodObjectTakeShowInfo::doIconLeftRight);
    scheduleOnce(&GoodObjectTakeShowInfo::doIconMoveStart, kProductsLeaveAfter);
}

void GoodObjectTakeShowInfo::doIconMoveStart()
{
    // Without products there is no arrival to remove the effect, so it ends itself. The extra
    // second lets the experience finish its flight.
    if (waiting_.empty()) runAction(sequence({delay(1), call({this, [this] { removeFromParent(); }})}));
    // One call per product. Each call removes one entry from waiting_, so the random choice never
    // meets an empty list.
    for (int i = 0; i < tossed_; ++i)
        runAction(sequence({delay(wayOf(i).delay), call({this, &GoodObjectTakeShowInfo::doMoveIcon})}));
}

void GoodObjectTakeShowInfo::doMoveIcon()
{
    auto chosen = waiting_.begin() + Random::below(uint32_t(waiting_.size()));
    // The first flight swings out by 50 + 200 = 250. Its second control point is at -200, and the
    // sign alternates from flight to flight.
    float curve = wayOf(flown_).curve + 200;
    (*chosen)->runAction(
        sequence({bezierTo(0.8f, {-curve, curve}, {200, flown_ % 2 ? 200.0f : -200.0f}, subInvenPos_), hide(),
                  call({this, &GoodObjectTakeShowInfo::DoInvenAni})}));
    waiting_.erase(chosen);
    ++flown_;
}

void GoodObjectTakeShowInfo::DoInvenAni()
{
    uiManager()->invenShakeAniStart();
    uiManager()->showHarvestInfoPanel(productId_, 1);
    // tossed_ is final by now, because no product leaves before all have been thrown out.
    if (++arrived_ == tossed_) removeFromParent();
}
