#pragma once

#include <vector>

#include "engine/core/Call.h"
#include "engine/core/Geometry.h"

namespace engine {

class Animation;
class Node;

// Something that a node does over time. An action object can be run again after it has ended or been stopped;
// it then starts from the beginning. Actions reach their end values exactly, and the next step of a sequence
// begins with the time that is left in the frame.
class Action : public Object {
public:
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    virtual float duration() const = 0;    // in seconds; infinity for an endless action
    virtual Ref<Action> copy() const = 0;  // a copy that hasn't started, for use with another node
    // The action backwards. Null for actions that can't be reversed: only relative moves, scales and
    // rotations, jumps, fades and groups of these can.
    virtual Ref<Action> reversed() const { return nullptr; }

    // --- Called by the action manager and by actions that contain others.
    virtual void start(Node* node) = 0;
    // Advances by so many seconds. Returns a negative number while the action goes on; once it has ended, the
    // seconds that it didn't use.
    virtual float advance(Node* node, float seconds) = 0;
    // Used by eases: sets the action to a part of its duration, 0 to 1. Some eases go slightly beyond this
    // range.
    virtual void follow(Node* node, float part) = 0;
    virtual void stop() {}  // cancels all further steps and calls, also in this frame

private:
    int tag_ = -1;
};

using ActionRef = Ref<Action>;
using ActionList = std::vector<ActionRef>;

ActionRef moveTo(float seconds, Point to);
ActionRef moveBy(float seconds, Point by);  // other movements of the node during this time are added
ActionRef scaleTo(float seconds, float x, float y);
inline ActionRef scaleTo(float seconds, float scale) { return scaleTo(seconds, scale, scale); }
ActionRef scaleBy(float seconds, float x, float y);
inline ActionRef scaleBy(float seconds, float factor) { return scaleBy(seconds, factor, factor); }
// Turns directly to the given angle, which may be the longer way round.
ActionRef rotateTo(float seconds, float degrees);
ActionRef rotateBy(float seconds, float degrees);
ActionRef fadeIn(float seconds);   // from 0 to 255, whatever the opacity was before
ActionRef fadeOut(float seconds);  // from 255 to 0, whatever the opacity was before
ActionRef fadeTo(float seconds, int opacity);
ActionRef jumpBy(float seconds, Point by, float height, int jumps);
ActionRef bezierTo(float seconds, Point control1, Point control2, Point to);
ActionRef delay(float seconds);
ActionRef call(Call<> what);               // calls `what` once, in the frame in which this step is reached
ActionRef callWithNode(Call<Node*> what);  // passes the node that runs the action
ActionRef show();
ActionRef hide();
ActionRef animate(Animation* animation);  // plays the animation once; null if `animation` is null

ActionRef sequence(ActionList steps);    // ignores null steps
ActionRef together(ActionList actions);  // runs all actions at once and ends with the longest
ActionRef repeat(ActionRef action, int times);
ActionRef forever(ActionRef action);

ActionRef easeIn(ActionRef action, float rate);   // progress is t^rate
ActionRef easeOut(ActionRef action, float rate);  // progress is t^(1/rate)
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
