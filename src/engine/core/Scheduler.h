#pragma once

#include <memory>
#include <vector>

#include "engine/core/Call.h"

namespace engine {

using TimerCall = Call<float>;  // gets the seconds since its last call

inline constexpr int kForever = -1;

// The timers of all objects. A timer belongs to an owner and is told apart by what it calls. Timers of a node
// wait while the node is outside the running scene; those of other objects always run. A timer runs at most
// once a frame and never in the frame that set it: the screen is drawn between a touch and the call that it
// asked for.
class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    // interval 0: every frame. times: exactly so many calls. firstDelay < 0: the first call comes after one
    // interval. Setting a running timer again changes its interval, times and first delay and keeps the time
    // already run.
    void schedule(Object* owner, TimerCall call, float interval = 0, int times = kForever,
                  float firstDelay = -1);
    void scheduleOnce(Object* owner, TimerCall call, float delay)
    {
        schedule(owner, std::move(call), delay, 1);
    }
    void unschedule(Object* owner, const TimerCall& call);
    void unscheduleAll(Object* owner);
    bool isScheduled(Object* owner, const TimerCall& call) const;

    void pause(Object* owner);  // its timers stand still until resumed
    void resume(Object* owner);

    // Marks the start of a frame: what is set from now until the update starts to count where this frame
    // ends.
    void beginFrame(float seconds);
    void update(float seconds);
    int count() const;  // timers that are set, waiting ones included

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
