#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Sprite.h"

class FrameSheet;
class TillhavenObject;
class Villager;

// A small frame animation on an object or a villager. The animation N has the sheet "NIcon" with the frames
// "N_01" onwards. An initialiser calls one start hook of the kind, which picks one of the players below.
//
// The icon hangs below its owner, so it knows the owner without keeping it alive.
class AnimationIcon : public Node {
    FIELD(Weak<Sprite>, SpriteIcon);  // the product that flies
    FIELD(bool, IsAnimatePoint, false);
    FIELD(bool, ObjectInfo, false);  // free for the kinds

public:
    // Without `animate` it shows a still picture or nothing, plays no sound and never ends.
    void initWithEnabledActionAnimate(bool animate, TillhavenObject* object);
    void initWithEnabledActionAnimate(bool animate, Villager* villager, int items);
    void initWithEnabledAnimate(bool animate, TillhavenObject* object);
    void initWithEnabledAnimateDuration(bool animate, TillhavenObject* object);
    void initWithEffectEnabledAnimate(bool animate, TillhavenObject* object, Point start, Point end);

    int getIItems() const { return items_; }  // how often a villager's icon repeats
    void setIItems(int items) { items_ = items; }
    Size getContentTempSize() const { return frameSize_; }  // of its first frame, height first
    void setContentTempSize(Size size) { frameSize_ = size; }

protected:
    virtual void DoInitialActionAnimation() {}
    virtual void DoInitial() {}
    virtual void DoInitialWithDuration() {}
    virtual void DoAction() {}
    virtual void DoCallBackAnimationEnd();  // takes the animation away; the empty node stays

    // Players. A repeat of 0 loops for ever; any other ends with DoCallBackAnimationEnd.
    // These two have a still picture, and call DoAction after a second of looping.
    void DoInitActionAnimationIcon(const std::string& name, float delay, int repeat);
    void DoInitEffectActionAnimationIcon(const std::string& name, float delay, int repeat);
    void DoInitAnimationIcon(const std::string& name, float delay, int repeat);
    // Loops until the duration is over. Its sheet's list is encrypted.
    void DoInitAnimationIcon(const std::string& name, float delay, float duration);
    // Rests on the last frame of each round, and ends with DoAction instead.
    void DoInitSetDealyAnimationIcon(const std::string& name, float delay, float lastDelay, int repeat);

    // The object's product hops out and flies with a trail of stars. Its picture is "PREFIX" and the id.
    void DoInitEffectAnimationIcon(const std::string& prefix, float duration);
    void DoParticleAni();
    virtual void setEmitterPosition();

    bool animates() const { return animate_; }
    TillhavenObject* object() const { return object_.get(); }
    Villager* villager() const { return villager_.get(); }

private:
    struct Player;
    void play(const Player& player, const std::string& name, float delay, int repeat);
    Node* addFrame(const Player& player, const FrameSheet& sheet, const std::string& name,
                   const char* frameName);
    void run(Node* frame, Animation* round, int times, Call<> end);

    Weak<TillhavenObject> object_;
    Weak<Villager> villager_;
    Weak<Node> emitter_;
    Point startPoint_, endPoint_;
    Size frameSize_;
    bool animate_ = false;
    int items_ = 0;
};
