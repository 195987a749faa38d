#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

namespace engine {

class Node;

// One finger from touching the screen until it is lifted. The first finger on the screen has id 0.
class Touch : public Object {
public:
    Touch() = default;
    Touch(int id, Point inView) : id_(id), now_(inView), before_(inView), start_(inView) {}
    int getID() const { return id_; }
    Point getLocationInView() const { return now_; }  // window points, origin top left
    Point getLocation() const;                        // world points, origin bottom left
    Point getPreviousLocation() const;
    Point getStartLocation() const;
    void moveTo(Point inView)
    {
        before_ = now_;
        now_ = inView;
    }

private:
    int id_ = 0;
    Point now_, before_, start_;
};

using TouchSet = std::vector<Ref<Touch>>;

// Gets the events of single fingers. A handler that returns true from ccTouchBegan claims the finger and gets
// its later events. Lists call these functions of their cells directly; the touch is then null if a tap is
// cancelled.
class TargetedTouchHandler {
public:
    virtual ~TargetedTouchHandler() = default;
    virtual bool ccTouchBegan(Touch*) { return false; }
    virtual void ccTouchMoved(Touch*) {}
    virtual void ccTouchEnded(Touch*) {}
    virtual void ccTouchCancelled(Touch*) {}
};

// Gets all fingers that no TargetedTouchHandler swallowed. Each call passes a set: the new fingers (began),
// all fingers that are down (moved), or the lifted fingers (ended).
class MultiTouchHandler {
public:
    virtual ~MultiTouchHandler() = default;
    virtual void ccTouchesBegan(const TouchSet&) {}
    virtual void ccTouchesMoved(const TouchSet&) {}
    virtual void ccTouchesEnded(const TouchSet&) {}
    virtual void ccTouchesCancelled(const TouchSet&) {}
};

// Passes touches to handlers: the lowest priority number first; at equal priority the handler registered last
// first. A handler that is a node is asked only while it is shown in the running scene. The dispatcher holds
// handlers weakly. Handlers may be added and removed during an event (a new handler gets the next event), and
// stay alive while they are being called.
class TouchDispatcher {
public:
    TouchDispatcher();
    ~TouchDispatcher();
    static TouchDispatcher& shared();

    // Adding a handler again counts as registering it anew.
    void addTargeted(TargetedTouchHandler* handler, int priority, bool swallows);
    // Multi-touch handlers always come after the targeted ones.
    void addMulti(MultiTouchHandler* handler, int priority);
    void remove(TargetedTouchHandler* handler);
    void remove(MultiTouchHandler* handler);
    void setPriority(TargetedTouchHandler* handler, int priority);
    void setEnabled(bool enabled);
    bool isEnabled() const;

    // A finger's position in one frame, in window points from the top left.
    struct Finger {
        int id;
        Point at;
    };
    enum class Claims { Allowed, Forbidden };  // Forbidden: only multi-touch handlers get these fingers
    void began(const std::vector<Finger>& fingers, Claims claims = Claims::Allowed);
    void moved(const std::vector<Finger>& fingers);
    void ended(const std::vector<Finger>& fingers);
    // Cancels all touches, also those that are ending: when the app goes to the background, or when a window
    // opens over what the fingers hold.
    void cancelled();

    void beginFrame(float seconds);  // double taps are measured in the time of the frames

    // The node that claimed this finger, otherwise the first multi-touch handler that follows it; null for
    // neither.
    Node* takerOf(int finger) const;
    // For a handler on which a tap did nothing: the next tap, on what lies below, isn't dropped as the second
    // one of a double tap. Null: a tap that no handler swallowed.
    void forgetTapOn(const TargetedTouchHandler* handler);
    // A multi-touch handler asks this about what it finds under the finger that has just landed. False: this
    // is the second tap of a double tap, and the first one hit another `part`. A refused tap doesn't count,
    // so whoever goes on tapping quickly soon gets through. `part` is null for what a tap doesn't remove: the
    // next tap may then hit anything.
    bool mayHit(const Node* part);

    // Callbacks that a game may set around each event; empty by default.
    struct Hooks {
        std::function<void(Touch*)> beforeBegan, beforeEnded, afterEnded;
    };
    Hooks hooks;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
