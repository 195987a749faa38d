#include "engine/core/Scheduler.h"

#include <algorithm>
#include <unordered_map>

#include "engine/scene/Node.h"

namespace engine {

namespace {

// Tolerance in seconds, as the sum of frame times is never exact: a timer that is due this soon after a frame
// runs in that frame.
constexpr double kTolerance = 1e-5;

struct Owner;

struct Timer {
    Owner* owner;  // null: the timer has ended and waits to be removed
    TimerCall call;
    float interval = 0;
    float due = 0;        // the `elapsed` at which the next call is due
    int left = kForever;  // how many calls are left
    double elapsed = 0;
    double carried = 0;  // the part of `elapsed` that passed before the last call
    bool first = true;   // whether the first call is still to come
    bool fresh = false;  // set in this frame, so it must not run yet
    bool calling = false;
};

struct Owner {
    Weak<Object> object;
    Node* node = nullptr;  // `object` as a Node; null if it is none
    bool paused = false;
    std::vector<Timer*> timers;
};

}  // namespace

struct Scheduler::Impl {
    std::vector<std::unique_ptr<Timer>> timers;  // in the order in which they were scheduled
    std::unordered_map<const Object*, Owner> owners;
    size_t ended = 0;
    float begun = 0;
    bool updating = false;

    Owner& ownerFor(Object* object)
    {
        auto found = owners.find(object);
        // A new object has the address of a dead one.
        if (found != owners.end() && !found->second.object) endAll(object);
        Owner& owner = owners[object];
        if (!owner.object) owner = {object, as<Node>(object), false, {}};
        return owner;
    }

    Timer* find(const Object* object, const TimerCall& call) const
    {
        auto found = owners.find(object);
        if (found == owners.end() || !found->second.object) return nullptr;
        for (Timer* timer : found->second.timers) {
            if (timer->call.same(call)) return timer;
        }
        return nullptr;
    }

    void end(Timer& timer)
    {
        std::erase(timer.owner->timers, &timer);
        timer.owner = nullptr;
        ++ended;
        // Destroyed last, as the objects that it captured may call the scheduler.
        TimerCall dying = std::move(timer.call);
    }

    void endAll(const Object* object)
    {
        auto found = owners.extract(object);
        if (!found) return;
        std::vector<TimerCall> dying;
        for (Timer* timer : found.mapped().timers) {
            timer->owner = nullptr;
            dying.push_back(std::move(timer->call));
        }
        ended += dying.size();
        if (ended > 64 && ended * 2 > timers.size()) sweep();
    }

    void sweep()
    {
        if (updating) return;
        ended = 0;
        std::erase_if(timers, [](auto& timer) { return !timer->owner; });
        std::erase_if(owners, [](auto& entry) {
            auto& owner = entry.second;
            return owner.timers.empty() && (!owner.paused || !owner.object);
        });
    }
};

Scheduler::Scheduler() : impl_(std::make_unique<Impl>()) {}
Scheduler::~Scheduler() = default;

void Scheduler::schedule(Object* object, TimerCall call, float interval, int times, float firstDelay)
{
    if (!object || !call || times == 0) return;
    Timer* timer = impl_->find(object, call);
    if (!timer) {
        Owner& owner = impl_->ownerFor(object);
        impl_->timers.push_back(std::make_unique<Timer>(Timer{.owner = &owner, .call = std::move(call)}));
        timer = impl_->timers.back().get();
        timer->elapsed = -impl_->begun;
        timer->fresh = !impl_->updating;
        owner.timers.push_back(timer);
    } else if (timer->calling) {
        timer->elapsed = timer->carried = 0;
        timer->first = true;
    }
    timer->interval = interval;
    timer->left = times;
    timer->due = timer->first && firstDelay >= 0 ? firstDelay : interval;
}

void Scheduler::unschedule(Object* object, const TimerCall& call)
{
    if (Timer* timer = impl_->find(object, call)) impl_->end(*timer);
}

void Scheduler::unscheduleAll(Object* object) { impl_->endAll(object); }

bool Scheduler::isScheduled(Object* object, const TimerCall& call) const
{
    return impl_->find(object, call) != nullptr;
}

void Scheduler::pause(Object* object)
{
    if (object) impl_->ownerFor(object).paused = true;
}

void Scheduler::resume(Object* object)
{
    if (auto found = impl_->owners.find(object); found != impl_->owners.end()) found->second.paused = false;
}

void Scheduler::beginFrame(float seconds) { impl_->begun = seconds; }

void Scheduler::update(float seconds)
{
    auto& timers = impl_->timers;
    impl_->begun = 0;
    impl_->updating = true;
    for (size_t i = 0, count = timers.size(); i < count; ++i) {
        Timer& timer = *timers[i];
        if (!timer.owner) continue;
        if (!timer.owner->object || !timer.call) {
            impl_->end(timer);
            continue;
        }
        if (timer.owner->paused || (timer.owner->node && !timer.owner->node->isActive())) continue;
        timer.elapsed += seconds;
        if (std::exchange(timer.fresh, false) || timer.elapsed + kTolerance < timer.due) continue;

        auto since = static_cast<float>(timer.elapsed - timer.carried);
        // The time since the call was due counts towards the next call. Missed calls are not made up for.
        double rest = timer.elapsed - timer.due;
        timer.elapsed = timer.carried = rest > 0 && rest < timer.interval ? rest : 0;
        timer.due = timer.interval;
        timer.first = false;
        Ref<Object> owner = timer.owner->object.get();
        if (timer.left != kForever && --timer.left == 0) {
            TimerCall last = timer.call;  // a copy, because the function may schedule itself again
            impl_->end(timer);
            last(since);
        } else {
            timer.calling = true;
            timer.call(since);
            timer.calling = false;
        }
    }
    impl_->updating = false;
    if (impl_->ended > 0) impl_->sweep();
}

int Scheduler::count() const { return static_cast<int>(impl_->timers.size() - impl_->ended); }

}  // namespace engine
