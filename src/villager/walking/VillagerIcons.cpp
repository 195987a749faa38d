/*
 * Plays the small effects over a villager: icons that run through a series of frames, and the
 * clouds and rain of a bad mood. The icons only choose their frames and how they play. The rain
 * effect is set up once by initVillagerAction() and then repeats itself, because the last action
 * of startAnimation() calls it again.
 */
#include "villager/walking/VillagerIcons.h"

#include "data/util/Items.h"
#include "data/util/SoundUtil.h"
#include "ui/kit/Kit.h"
#include "villager/walking/Villager.h"

namespace {

constexpr float kFrame = 1 / 30.0f;

// The clouds appear in this order, and the last one is the one that thins out after the rain.
constexpr struct {
    const char* picture;
    Point offset;
} kClouds[] = {{"villagerFeel_resBad_02.png", {20, 25}},
               {"villagerFeel_resBad_01.png", {-8, 25}},
               {"villagerFeel_resBad_03.png", {-2, 19}}};
// The rain has the lower depth, so the drops fall behind the clouds.
constexpr int kRainFrames = 21, kRainZ = 1, kCloudZ = 20;
constexpr float kGather = 0.2f, kShower = 0.6f;

}  // namespace

void VillagerHappyIcon::DoInitialActionAnimation()
{
    if (animates()) SoundUtil::playSound("effect_obj_villager_satisfaction");
    DoInitActionAnimationIcon("villagerFeel_good", kFrame, 2);
}

void VillagerTouchActionIcon::DoInitialActionAnimation()
{
    DoInitActionAnimationIcon("villagerState_effTouch", kFrame, getIItems());
}

void VillagerSocialIcon::DoInitialActionAnimation()
{
    DoInitActionAnimationIcon("friendsProfile_effReady", kFrame, getIItems());
}

void VillagerSocialEndIcon::DoInitialActionAnimation()
{
    DoInitActionAnimationIcon("friendsProfile_effPress", kFrame, 1);
}

// ---------------------------------------------------------------- Clouds and rain

void VillagerActBadEffectAni::initVillagerAction(Villager* villager)
{
    villager_ = villager;
    SpriteFrameCache::shared().addSheet(pictureFile("villagerFee_bad.plist"));
    auto frames = all<SpriteFrame>(Util::getSpriteFrameList("villagerFee_bad_%02d.png", kRainFrames));
    // The shower lasts 0.6 seconds however many frames were found; with all 21, each is shown for
    // about 0.029. Without frames rain_ stays null, and the clouds play alone.
    if (!frames.empty()) rain_ = make<Animation>(frames, kShower / float(frames.size()));
    for (auto& [name, offset] : kClouds) clouds_.push_back(hang(pictureOrBlank(name), offset, kCloudZ));
    startAnimation();
}

// Adds a sprite with its top left corner at the villager's, moved by `offset`.
Node* VillagerActBadEffectAni::hang(Ref<Sprite> sprite, Point offset, int z)
{
    Size own = sprite->getContentSize(), villager = villager_->getVillagerSize();
    // A cloud of 40 x 20 on a villager of 60 x 80 has its middle at (-10, 30) when the corners
    // meet; an offset of {20, 25} makes that (10, 55).
    Point middle = Point{own.width - villager.width, villager.height - own.height} * 0.5f + offset;
    return place(this, sprite, middle, Anchor::kMiddle, z);
}

void VillagerActBadEffectAni::startAnimation()
{
    float wait = 0;
    for (auto& cloud : clouds_) {
        cloud->stopAllActions();
        cloud->setOpacity(0);
        cloud->setScale(0);
        cloud->runAction(sequence({delay(wait), together({fadeIn(kGather), scaleTo(kGather, 1)})}));
        wait += kGather;
    }
    auto thinOut = [this] {
        clouds_.back()->runAction(together({fadeOut(kGather), scaleTo(kGather, 0.1f)}));
    };
    // One round takes 1.4 seconds: the clouds start at 0, 0.2 and 0.4, the villager turns grey at
    // 0.2, rain falls from 0.6 to 1.2, and the grey ends at 1.4.
    runAction(sequence({delay(kGather), call({this, [this] { setGray(true); }}), delay(wait - kGather),
                        call({this, &VillagerActBadEffectAni::rain}), delay(kShower), call({this, thinOut}),
                        delay(kGather), call({this, [this] { setGray(false); }}),
                        call({this, &VillagerActBadEffectAni::startAnimation})}));
}

void VillagerActBadEffectAni::rain()
{
    if (!rain_) return;
    Node* drops = hang(make<Sprite>(rain_->frames().front().picture), {-3, 5}, kRainZ);
    // The drops remove themselves after their last frame, as each round adds a new sprite.
    drops->runAction(sequence({animate(rain_), callWithNode([](Node* node) { node->removeFromParent(); })}));
}

void VillagerActBadEffectAni::setGray(bool gray)
{
    if (villager_) villager_->setGrayColor(gray);
}
