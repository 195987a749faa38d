#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Sprite.h"

class FrameSheet;
class TillhavenObject;
class Villager;

// A small frame animation on an object or a villager. The animation "N" has the sheet "NIcon" with the frames
// "N_01", "N_02" and so on. Each init function calls one virtual function (DoInitial and the like), in which
// the subclass starts its animation.
//
// The icon is a child of its owner, so it refers to the owner weakly.
class AnimationIcon : public Node {
    FIELD(Weak<Sprite>, SpriteIcon);  // the product that flies
    FIELD(bool, IsAnimatePoint, false);
    FIELD(bool, ObjectInfo, false);  // for use by subclasses

public:
    // With `animate` false the icon shows a still picture or nothing, plays no sound and never ends.
    void initWithEnabledActionAnimate(bool animate, TillhavenObject* object);
    void initWithEnabledActionAnimate(bool animate, Villager* villager, int items);
    void initWithEnabledAnimate(bool animate, TillhavenObject* object);
    void initWithEnabledAnimateDuration(bool animate, TillhavenObject* object);
    void initWithEffectEnabledAnimate(bool animate, TillhavenObject* object, Point start, Point end);

    int getIItems() const { return items_; }  // how often a villager's icon repeats
    void setIItems(int items) { items_ = items; }
    // The size of the first frame, with width and height swapped.
    Size getContentTempSize() const { return frameSize_; }
    void setContentTempSize(Size size) { frameSize_ = size; }

protected:
    virtual void DoInitialActionAnimation() {}
    virtual void DoInitial() {}
    virtual void DoInitialWithDuration() {}
    virtual void DoAction() {}
    virtual void DoCallBackAnimationEnd();  // removes the animation; the icon stays as an empty node

    // Functions that start an animation. With `repeat` 0 it loops for ever, else it ends with
    // DoCallBackAnimationEnd. The two "…ActionAnimationIcon" functions also show a still picture when
    // `animate` is false, and call DoAction after a second of looping.
    void DoInitActionAnimationIcon(const std::string& name, float delay, int repeat);
    void DoInitEffectActionAnimationIcon(const std::string& name, float delay, int repeat);
    void DoInitAnimationIcon(const std::string& name, float delay, int repeat);
    // Loops for `duration` seconds. The frame list of the sheet is encrypted.
    void DoInitAnimationIcon(const std::string& name, float delay, float duration);
    // Holds the last frame of each round for `lastDelay`, and ends with DoAction.
    void DoInitSetDealyAnimationIcon(const std::string& name, float delay, float lastDelay, int repeat);

    // The object's product hops out and flies with a trail of stars. The name of its picture is `prefix`
    // followed by the product's id.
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
