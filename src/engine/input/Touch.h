#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

namespace engine {

// One finger from its landing to its lifting. The first finger on the screen has id 0.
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

// Asked finger by finger. One that returns true from ccTouchBegan has claimed the finger and gets its later
// events. Lists call these of their cells by hand; the touch may then be null (cancels a tap).
class TargetedTouchHandler {
public:
    virtual ~TargetedTouchHandler() = default;
    virtual bool ccTouchBegan(Touch*) { return false; }
    virtual void ccTouchMoved(Touch*) {}
    virtual void ccTouchEnded(Touch*) {}
    virtual void ccTouchCancelled(Touch*) {}
};

// Gets all fingers that nobody swallowed: began {new ones}, moved {all that are down}, ended {lifted}.
class MultiTouchHandler {
public:
    virtual ~MultiTouchHandler() = default;
    virtual void ccTouchesBegan(const TouchSet&) {}
    virtual void ccTouchesMoved(const TouchSet&) {}
    virtual void ccTouchesEnded(const TouchSet&) {}
    virtual void ccTouchesCancelled(const TouchSet&) {}
};

// Lower priority first; at equal priority the one registered last. A handler is asked only while its node is
// shown in the running scene. Handlers are known weakly, may come and go during an event (new ones get the
// next event), and stay alive while they are being called.
class TouchDispatcher {
public:
    TouchDispatcher();
    ~TouchDispatcher();
    static TouchDispatcher& shared();

    // Adding a handler again counts as a new registration.
    void addTargeted(TargetedTouchHandler* handler, int priority, bool swallows);
    void addMulti(MultiTouchHandler* handler, int priority);  // always after the claimers
    void remove(TargetedTouchHandler* handler);
    void remove(MultiTouchHandler* handler);
    void setPriority(TargetedTouchHandler* handler, int priority);
    void setEnabled(bool enabled);
    bool isEnabled() const;

    // Fingers of one frame, by id, in window points from the top left.
    struct Finger {
        int id;
        Point at;
    };
    enum class Claims { Allowed, Forbidden };  // forbidden: only multi-touch handlers get these fingers
    void began(const std::vector<Finger>& fingers, Claims claims = Claims::Allowed);
    void moved(const std::vector<Finger>& fingers);
    void ended(const std::vector<Finger>& fingers);
    void cancelled();  // all fingers, as when the app goes away

    // What a game may put around each event; empty by default.
    struct Hooks {
        std::function<void(Touch*)> beforeBegan, beforeEnded, afterEnded;
    };
    Hooks hooks;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
