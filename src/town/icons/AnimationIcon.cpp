/*
 * Plays sprite-sheet animations on a node and calls a virtual hook when they end. An init function
 * stores the owner and the `animate` flag first, then calls the subclass's hook, which picks a
 * starter. The frame starters load a FrameSheet, put one frame into a batch through addFrame() and
 * hand the animation to run(), which loops it, or repeats it and then calls the end hook. The
 * product's flight is separate: it moves a plain sprite and adds a star emitter for the last leg.
 * object() and villager() return null when that kind of owner wasn't given or is gone.
 */
#include "town/icons/AnimationIcon.h"

#include <algorithm>

#include "data/records/MapObj.h"
#include "engine/scene/Particles.h"
#include "game/timers/HeartBeat.h"
#include "town/icons/FrameSheet.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "villager/walking/Villager.h"

// The fixed traits of a starter. The names in both lists are compared without the "Icon" ending.
struct AnimationIcon::Player {
    int batchTag, frameTag;
    bool timed;  // with `animate` false shows a still picture, else calls DoAction after a second of looping
    // `highResolution`: animations with an "-hd" sheet; `doubled`: those shown at twice their size
    std::vector<std::string_view> highResolution, doubled;
};

namespace {

constexpr int kBatchTag = 103, kFrameTag = 104, kEffectBatchTag = 127, kEffectFrameTag = 128;
constexpr int kEmitterZ = 10;
constexpr float kLoopSeconds = 1;

bool isAmong(const std::vector<std::string_view>& names, const std::string& name)
{
    return std::ranges::find(names, name) != names.end();
}

// For example "Broom" gives the sheet "BroomIcon", while "Waiting", which DoInitAnimationIcon
// lists as high resolution, gives "WaitingIcon-hd".
FrameSheet sheetOf(const std::string& name, const std::vector<std::string_view>& highResolution)
{
    return FrameSheet(name + (isAmong(highResolution, name) ? "Icon-hd" : "Icon"));
}

}  // namespace

void AnimationIcon::initWithEnabledActionAnimate(bool animate, TillhavenObject* object)
{
    animate_ = animate;
    object_ = object;
    DoInitialActionAnimation();
}

void AnimationIcon::initWithEnabledActionAnimate(bool animate, Villager* villager, int items)
{
    animate_ = animate;
    villager_ = villager;
    // Must come before the hook, as a subclass may read getIItems() there.
    setIItems(items);
    DoInitialActionAnimation();
}

void AnimationIcon::initWithEnabledAnimate(bool animate, TillhavenObject* object)
{
    animate_ = animate;
    object_ = object;
    DoInitial();
}

void AnimationIcon::initWithEnabledAnimateDuration(bool animate, TillhavenObject* object)
{
    animate_ = animate;
    object_ = object;
    setIsAnimatePoint(true);
    DoInitialWithDuration();
}

void AnimationIcon::initWithEffectEnabledAnimate(bool animate, TillhavenObject* object, Point start,
                                                 Point end)
{
    // Flag and points must be set before the call below, since that already runs DoInitial(). A
    // flight started there reads endPoint_ at once.
    setIsAnimatePoint(true);
    startPoint_ = start;
    endPoint_ = end;
    initWithEnabledAnimate(animate, object);
}

// ---------------------------------------------------------------- Players

void AnimationIcon::DoInitActionAnimationIcon(const std::string& name, float delay, int repeat)
{
    play({kBatchTag, kFrameTag, true, {"friendsProfile_effReady"}, {"Broom", "FinishEffect"}}, name, delay,
         repeat);
}

void AnimationIcon::DoInitEffectActionAnimationIcon(const std::string& name, float delay, int repeat)
{
    play({kEffectBatchTag,
          kEffectFrameTag,
          true,
          {"friendsProfile_effReady"},
          {"friendsProfile_effReady", "bonusEffect", "friendsProfile_effPress"}},
         name, delay, repeat);
}

void AnimationIcon::DoInitAnimationIcon(const std::string& name, float delay, int repeat)
{
    play({kBatchTag, kFrameTag, false, {"Waiting", "stateFarm_Rot"}, {}}, name, delay, repeat);
}

void AnimationIcon::DoInitAnimationIcon(const std::string& name, float delay, float duration)
{
    const FrameSheet sheet = FrameSheet::encrypted(name + "Icon");
    Node* frame = addFrame({kBatchTag, kFrameTag, true, {}, {}}, sheet, name, animate_ ? "01" : "Wait");
    if (!animate_) return;
    const Ref<Animation> round = sheet.animation(name, sheet.count(), delay);
    // Zero repeats means a loop, for which run() ignores the end call, hence the empty one. The
    // timer below ends the show instead, even if no picture was found.
    run(frame, round, 0, {});
    scheduleOnce(&AnimationIcon::DoCallBackAnimationEnd, duration);
}

void AnimationIcon::DoInitSetDealyAnimationIcon(const std::string& name, float delay, float lastDelay,
                                                int repeat)
{
    if (!animate_) return;
    // Nothing is cached here: the longer last frame belongs to this icon, while play() shares one
    // animation among all icons that use the same name.
    const Player player{kBatchTag, kFrameTag, false, {"stateFactory_Ready", "stateFarm_effWaterWait"}, {}};
    FrameSheet sheet = sheetOf(name, player.highResolution);
    Ref<Animation> round;
    // If no frames are found, `round` stays null and run() goes straight to the end call, provided
    // `repeat` isn't 0.
    if (Ref<Animation> even = sheet.animation(name, sheet.count(), delay)) {
        round = make<Animation>();
        // The last frame is recognised by its address. With 5 frames, a delay of 0.033 and a last
        // delay of 0.165, a round takes 4 * 0.033 + 0.165 = 0.297 seconds.
        for (auto& frame : even->frames())
            round->addFrame(frame.picture, &frame == &even->frames().back() ? lastDelay : delay);
    }
    Node* frame = addFrame(player, sheet, name, "01");
    if (frame) frameSize_ = {frame->getContentSize().height, frame->getContentSize().width};
    // With `repeat` 0 DoAction is not called from here, as this starter sets no timer.
    run(frame, round, repeat, {this, &AnimationIcon::DoAction});
}

// The first icon that plays an animation creates it. Later icons reuse the same animation, with the delay of
// the first one.
void AnimationIcon::play(const Player& player, const std::string& name, float delay, int repeat)
{
    // Only a timed player has a still picture for an icon that doesn't animate: the "_Wait" frame.
    if (!animate_ && !player.timed) return;
    FrameSheet sheet = sheetOf(name, player.highResolution);
    Node* frame = addFrame(player, sheet, name, animate_ ? "01" : "Wait");
    if (!animate_) return;

    auto& cache = AnimationCache::shared();
    if (!cache.get(name)) cache.add(name, sheet.animation(name, sheet.count(), delay));
    run(frame, cache.get(name), repeat, {this, &AnimationIcon::DoCallBackAnimationEnd});
    // The timer doesn't depend on run(), so DoAction comes after a second even when the pictures
    // are missing. It doesn't stop the loop by itself.
    if (repeat == 0 && player.timed) scheduleOnce(&AnimationIcon::DoAction, kLoopSeconds);
}

Node* AnimationIcon::addFrame(const Player& player, const FrameSheet& sheet, const std::string& name,
                              const char* frameName)
{
    // Null when the sheet didn't load or the frame has no sprite; callers must expect that.
    Ref<Sprite> frame = sheet ? Sprite::withFrameName(name + "_" + frameName) : nullptr;
    if (!frame) return nullptr;
    if (animate_ && isAmong(player.doubled, name)) frame->setScale(2);
    // A batch draws children of a single texture, so it is made from the frame's own.
    auto batch = make<SpriteBatch>(frame->getTexture());
    batch->addChild(frame, 0, player.frameTag);
    addChild(batch, 0, player.batchTag);
    return frame;
}

// An icon without pictures still has to end, because its object waits for that.
void AnimationIcon::run(Node* frame, Animation* round, int times, Call<> end)
{
    // Only a finite animation reports its end. A loop without pictures does nothing here.
    if (!frame || !round) {
        if (times > 0) runAction(call(std::move(end)));
        return;
    }
    frame->runAction(times == 0 ? forever(animate(round))
                                : sequence({repeat(animate(round), times), call(std::move(end))}));
}

void AnimationIcon::DoCallBackAnimationEnd()
{
    HeartBeat::shareManager()->setTouch();
    removeAllChildren();
}

// ---------------------------------------------------------------- The flying product

void AnimationIcon::DoInitEffectAnimationIcon(const std::string& prefix, float duration)
{
    if (!animate_ || !object()) return;
    const int id = object()->getMapObj()->getProduct_id();
    // Three sources are tried in turn: the prefixed picture, the goods picture and an empty
    // sprite. So the sequence below has something to run on and can reach its end call.
    Ref<Sprite> product = fieldIcon(formatText("%s%d.png", prefix, id));
    if (!product) product = goodsPicture(id);
    if (!product) product = make<Sprite>();
    product->setScale(0.8f);
    addChild(product, 0, kFrameTag);
    setSpriteIcon(product);
    // With a height of 80 a quarter is 20: the product drops 40, hops up 20 and drops 20, which
    // leaves it 40 below its start. The stars begin after a pause of 0.3 seconds, together with
    // the last leg.
    const float quarter = object()->getHeight() / 4;
    product->runAction(
        sequence({moveBy(duration, {0, -2 * quarter}), moveBy(duration, {0, quarter}),
                  moveBy(duration, {0, -quarter}), delay(0.3f), call({this, &AnimationIcon::DoParticleAni}),
                  moveBy(0.5f, endPoint_), call({this, &AnimationIcon::DoCallBackAnimationEnd})}));
}

void AnimationIcon::DoParticleAni()
{
    auto emitter = make<ParticleFlower>(pictureFile("stars-grayscale.png"));
    if (!emitter) return;
    // The emitter must sit exactly at startPoint_ when setEmitterPosition() runs, as that moves it
    // only from there.
    emitter->setPosition(startPoint_);
    emitter_ = emitter;
    setEmitterPosition();
    // Takes 0.5 seconds like the product's last leg, so both stop at the same time.
    emitter->runAction(moveTo(0.5f, endPoint_));
    addChild(emitter, kEmitterZ);
}

void AnimationIcon::setEmitterPosition()
{
    // While the emitter is away from startPoint_, a call changes nothing, so a trail under way
    // isn't pulled back to the product.
    if (emitter_ && getSpriteIcon() && emitter_->getPosition() == startPoint_)
        emitter_->setPosition(getSpriteIcon()->getPosition());
}
