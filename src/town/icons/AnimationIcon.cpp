#include "town/icons/AnimationIcon.h"

#include <algorithm>

#include "game/timers/HeartBeat.h"
#include "town/icons/FrameSheet.h"
#include "town/objects/TillhavenObject.h"
#include "villager/walking/Villager.h"

struct AnimationIcon::Player {
    int batchTag, frameTag;
    bool timed;  // has a still picture, and calls DoAction after a second of looping
    std::vector<std::string_view> highResolution,
        doubled;  // animations whose sheet is "-hd"; that are enlarged
};

namespace {

constexpr int kBatchTag = 103, kFrameTag = 104, kEffectBatchTag = 127, kEffectFrameTag = 128;
constexpr float kLoopSeconds = 1;

bool isAmong(const std::vector<std::string_view>& names, const std::string& name)
{
    return std::ranges::find(names, name) != names.end();
}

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
    DoInitialWithDuration();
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

void AnimationIcon::DoInitSetDealyAnimationIcon(const std::string& name, float delay, float lastDelay,
                                                int repeat)
{
    if (!animate_) return;
    const Player player{kBatchTag, kFrameTag, false, {"stateFactory_Ready", "stateFarm_effWaterWait"}, {}};
    FrameSheet sheet = sheetOf(name, player.highResolution);
    Ref<Animation> round;
    if (Ref<Animation> even = sheet.animation(name, sheet.count(), delay)) {
        round = make<Animation>();
        for (auto& frame : even->frames())
            round->addFrame(frame.picture, &frame == &even->frames().back() ? lastDelay : delay);
    }
    Node* frame = addFrame(player, sheet, name, "01");
    if (frame) frameSize_ = {frame->getContentSize().height, frame->getContentSize().width};
    run(frame, round, repeat, {this, &AnimationIcon::DoAction});
}

// The first icon that plays an animation builds it; later ones reuse it, with its delay.
void AnimationIcon::play(const Player& player, const std::string& name, float delay, int repeat)
{
    if (!animate_ && !player.timed) return;
    FrameSheet sheet = sheetOf(name, player.highResolution);
    Node* frame = addFrame(player, sheet, name, animate_ ? "01" : "Wait");
    if (!animate_) return;

    auto& cache = AnimationCache::shared();
    if (!cache.get(name)) cache.add(name, sheet.animation(name, sheet.count(), delay));
    run(frame, cache.get(name), repeat, {this, &AnimationIcon::DoCallBackAnimationEnd});
    if (repeat == 0 && player.timed) scheduleOnce(&AnimationIcon::DoAction, kLoopSeconds);
}

Node* AnimationIcon::addFrame(const Player& player, const FrameSheet& sheet, const std::string& name,
                              const char* frameName)
{
    Ref<Sprite> frame = sheet ? Sprite::withFrameName(name + "_" + frameName) : nullptr;
    if (!frame) return nullptr;
    if (animate_ && isAmong(player.doubled, name)) frame->setScale(2);
    auto batch = make<SpriteBatch>(frame->getTexture());
    batch->addChild(frame, 0, player.frameTag);
    addChild(batch, 0, player.batchTag);
    return frame;
}

// Without its pictures an icon still ends: its object waits for that.
void AnimationIcon::run(Node* frame, Animation* round, int times, Call<> end)
{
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
