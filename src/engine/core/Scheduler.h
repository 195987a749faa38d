#pragma once

#include <memory>
#include <vector>

#include "engine/core/Call.h"

namespace engine {

using TimerCall = Call<float>;  // gets the seconds since the timer's last call

inline constexpr int kForever = -1;

// The timers of all objects. A timer is identified by its owner and the function that it calls. Timers of a
// node wait while the node is outside the running scene; timers of other objects always run. A timer runs at
// most once a frame, and never in the frame that set it, so the screen is drawn once between a touch and the
// timer that the touch set.
class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    // Interval 0 calls every frame. `times` is the exact number of calls. With firstDelay < 0 the first call
    // comes after one interval. Scheduling a running timer again changes its interval, times and first delay,
    // and keeps the time that has already passed.
    void schedule(Object* owner, TimerCall call, float interval = 0, int times = kForever,
                  float firstDelay = -1);
    void scheduleOnce(Object* owner, TimerCall call, float delay)
    {
        schedule(owner, std::move(call), delay, 1);
    }
    void unschedule(Object* owner, const TimerCall& call);
    void unscheduleAll(Object* owner);
    bool isScheduled(Object* owner, const TimerCall& call) const;

    void pause(Object* owner);  // stops the timers of this owner until resume
    void resume(Object* owner);

    // Marks the start of a frame. Timers set between this call and the update start counting at the end of
    // the frame.
    void beginFrame(float seconds);
    void update(float seconds);
    int count() const;  // the number of timers, including waiting ones

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
