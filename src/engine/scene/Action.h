#pragma once

#include <vector>

#include "engine/core/Call.h"
#include "engine/core/Geometry.h"

namespace engine {

class Animation;
class Node;

// Something a node does over time. One action object can be stopped and run again: it starts afresh. Ends are
// exact, and what is left of a frame goes on into the next step.
class Action : public Object {
public:
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    virtual float duration() const = 0;    // seconds; endless: infinity
    virtual Ref<Action> copy() const = 0;  // for another node, not started
    // Of relative moves, scales and rotations, of jumps, fades and their groups; null for the rest.
    virtual Ref<Action> reversed() const { return nullptr; }

    // --- For the action manager and for actions that hold others.
    virtual void start(Node* node) = 0;
    // Goes on by so many seconds. Returns what it did not use once it has ended, else a negative number.
    virtual float advance(Node* node, float seconds) = 0;
    // For an ease: sets it to this part of its way, 0 to 1 and with some eases a little beyond.
    virtual void follow(Node* node, float part) = 0;
    virtual void stop() {}  // nothing that is still to come happens, not even in this frame

private:
    int tag_ = -1;
};

using ActionRef = Ref<Action>;
using ActionList = std::vector<ActionRef>;

ActionRef moveTo(float seconds, Point to);
ActionRef moveBy(float seconds, Point by);  // adds to whatever else moves the node meanwhile
ActionRef scaleTo(float seconds, float x, float y);
inline ActionRef scaleTo(float seconds, float scale) { return scaleTo(seconds, scale, scale); }
ActionRef scaleBy(float seconds, float x, float y);
inline ActionRef scaleBy(float seconds, float factor) { return scaleBy(seconds, factor, factor); }
ActionRef rotateTo(float seconds, float degrees);  // the angle as given, no short way
ActionRef rotateBy(float seconds, float degrees);
ActionRef fadeIn(float seconds);   // 0 to 255, whatever the opacity was
ActionRef fadeOut(float seconds);  // 255 to 0
ActionRef fadeTo(float seconds, int opacity);
ActionRef jumpBy(float seconds, Point by, float height, int jumps);
ActionRef bezierTo(float seconds, Point control1, Point control2, Point to);
ActionRef delay(float seconds);
ActionRef call(Call<> what);               // once, in order, in the frame in which its turn comes
ActionRef callWithNode(Call<Node*> what);  // gets the node that the action runs on
ActionRef show();
ActionRef hide();
ActionRef animate(Animation* animation);  // one play; a missing animation: null

ActionRef sequence(ActionList steps);    // null steps are left out
ActionRef together(ActionList actions);  // ends with its longest member
ActionRef repeat(ActionRef action, int times);
ActionRef forever(ActionRef action);

ActionRef easeIn(ActionRef action, float rate);   // t^rate
ActionRef easeOut(ActionRef action, float rate);  // t^(1/rate)
ActionRef easeInOut(ActionRef action, float rate);
ActionRef easeSineIn(ActionRef action);
ActionRef easeSineOut(ActionRef action);
ActionRef easeExponentialIn(ActionRef action);
ActionRef easeExponentialOut(ActionRef action);
ActionRef easeBackIn(ActionRef action);
ActionRef easeBackOut(ActionRef action);
ActionRef easeBounceIn(ActionRef action);
ActionRef easeBounceOut(ActionRef action);

}  // namespace engine
