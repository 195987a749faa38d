#include "engine/input/Touch.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <memory>

#include "engine/input/WindowStack.h"
#include "engine/scene/Director.h"

namespace engine {

Point Touch::getLocation() const { return toGL(now_); }
Point Touch::getPreviousLocation() const { return toGL(before_); }
Point Touch::getStartLocation() const { return toGL(start_); }

namespace {

template <class H>
struct Registration {
    H* key;  // only for comparing; the handler may be dead
    Weak<H> handler;
    Node* node;  // null for a handler that isn't a node; it is always asked
    int priority;
    uint64_t number;  // increases with each registration
    bool swallows;
    bool gone = false;

    // Returns the handler and keeps it alive, or null if it mustn't be called now. A touch begins only on a
    // visible node; its later events need the node only to be running.
    Held<H> hold(bool lands) const
    {
        auto held = gone ? Held<H>() : handler.hold();
        if (held && node && !(lands ? node->isShown() : node->isRunning())) return {};
        return held;
    }
    bool askedBefore(const Registration& other) const
    {
        return priority != other.priority ? priority < other.priority : number > other.number;
    }
};

// Handlers of one type, in the order in which they are asked. The order doesn't change during an event.
template <class H>
class Registry {
public:
    void add(H* handler, int priority, bool swallows, uint64_t number)
    {
        remove(handler);
        if (all_.size() == all_.capacity()) forgetDead();
        Registration<H> added{handler, handler, as<Node>(handler), priority, number, swallows};
        if (busy_ > 0) {
            coming_.push_back(std::move(added));
            return;
        }
        auto place = std::lower_bound(all_.begin(), all_.end(), added,
                                      [](auto& a, auto& b) { return a.askedBefore(b); });
        all_.insert(place, std::move(added));
    }

    void remove(H* handler)
    {
        std::erase_if(coming_, [handler](auto& one) { return one.key == handler; });
        auto found = std::find_if(all_.begin(), all_.end(),
                                  [handler](auto& one) { return one.key == handler && !one.gone; });
        if (found == all_.end()) return;
        found->gone = true;
        if (busy_ == 0) all_.erase(found);
    }

    void setPriority(H* handler, int priority)
    {
        for (auto* list : {&all_, &coming_}) {
            for (auto& one : *list) {
                if (one.key != handler || one.gone) continue;
                auto moved = one;
                remove(handler);
                moved.priority = priority;
                coming_.push_back(std::move(moved));
                if (busy_ == 0) settle();
                return;
            }
        }
    }

    Registration<H>* find(uint64_t number)
    {
        for (auto* list : {&all_, &coming_}) {
            for (auto& one : *list) {
                if (one.number == number && !one.gone) return &one;
            }
        }
        return nullptr;
    }

    void begin() { ++busy_; }
    void end()
    {
        if (--busy_ == 0) settle();
    }
    auto& all() { return all_; }

private:
    void forgetDead()
    {
        if (busy_ == 0) std::erase_if(all_, [](auto& one) { return one.gone || !one.handler; });
    }
    void settle()
    {
        forgetDead();
        if (coming_.empty()) return;
        std::move(coming_.begin(), coming_.end(), std::back_inserter(all_));
        coming_.clear();
        std::sort(all_.begin(), all_.end(), [](auto& a, auto& b) { return a.askedBefore(b); });
    }

    std::vector<Registration<H>> all_, coming_;
    int busy_ = 0;
};

bool isStack(const Node* node) { return as<const Scene>(node) || as<const WindowStack>(node); }

// The windows that a node lies in, from the outermost on, each by its place among the windows beside it.
using Windows = std::vector<size_t>;
Windows windowsOf(const Node* node)
{
    Windows places;
    for (const Node* parent; node && (parent = node->getParent()); node = parent) {
        if (!isStack(parent)) continue;
        const auto all = parent->getChildren();
        places.push_back(size_t(std::ranges::find(all, node) - all.begin()));
    }
    std::ranges::reverse(places);
    return places;
}

// A finger that is down, with the handlers that get its events.
struct Down {
    Ref<Touch> touch;
    std::vector<uint64_t> claimers;   // numbers of the single-touch handlers that claimed the finger
    std::vector<uint64_t> listeners;  // numbers of the multi-touch handlers that got its first event
    bool lifted = false, cancelled = false;
};
using DownRef = std::shared_ptr<Down>;

void call(std::function<void(Touch*)> hook,
          const std::vector<DownRef>& fingers)  // a copy, because the hook may replace itself
{
    if (!hook) return;
    for (auto& finger : fingers) hook(finger->touch);
}

bool has(const std::vector<uint64_t>& numbers, uint64_t number)
{
    return std::find(numbers.begin(), numbers.end(), number) != numbers.end();
}

// The second tap of a double tap is meant for what the first one hit. If that has closed, or opened something
// over itself, another handler would get it: the player would press a button unseen. The time is that of the
// frames, as a second tap waits while a busy machine opens something.
class DoubleTap {
public:
    void pass(float seconds)
    {
        sinceDown_ += seconds;
        sinceUp_ += seconds;
    }
    // Whether this touch follows the last one so closely that only the same handler may have it.
    bool isSecond(const Touch& touch) const
    {
        return (sinceDown_ < kLongest || sinceUp_ < kUnseen) && wayTo(touch) < kFarthest;
    }
    // A multi-touch handler may show small things side by side. A tap on the next one is no double tap.
    bool isAtSamePlace(const Touch& touch) const { return wayTo(touch) < kSamePlace; }
    bool hitSame(const TargetedTouchHandler* handler) const { return key_ == handler && (!key_ || handler_); }
    // `handler` is null when nothing swallowed the touch.
    void begin(const Ref<Touch>& touch, TargetedTouchHandler* handler)
    {
        sinceDown_ = 0;
        at_ = touch->getStartLocation();
        touch_ = touch;
        handler_ = key_ = handler;
        part_ = nullptr;
    }
    void setPart(const Node* part) { part_ = part; }
    bool hitOtherPart(const Node* part) const { return part_ && part_ != part; }
    void end(const Ref<Touch>& touch)
    {
        if (touch == touch_ && touch->getLocation() == at_) sinceUp_ = 0;
    }

private:
    float wayTo(const Touch& touch) const
    {
        const Point way = touch.getStartLocation() - at_;
        return std::hypot(way.x, way.y);
    }

    static constexpr float kLongest = 0.4f;  // seconds
    static constexpr float kUnseen = 0.3f;   // after a slow press, which acts only when it ends
    static constexpr float kFarthest = 30, kSamePlace = 15;

    float sinceDown_ = kLongest, sinceUp_ = kUnseen;
    Point at_;
    Ref<Touch> touch_;
    TargetedTouchHandler* key_ = nullptr;  // only for comparing
    Weak<TargetedTouchHandler> handler_;
    const Node* part_ = nullptr;  // of a multi-touch handler; only for comparing
};

}  // namespace

struct TouchDispatcher::Impl {
    Registry<TargetedTouchHandler> targeted;
    Registry<MultiTouchHandler> multi;
    std::vector<DownRef> fingers;
    std::vector<DownRef> ending;  // lifted in the present event, and not yet reported to their handlers
    uint64_t registrations = 0;
    bool enabled = true;
    DoubleTap lastTap, firstTap;  // firstTap: what lastTap was before the second tap of a double tap landed

    struct Event {
        explicit Event(Impl& impl) : impl(impl)
        {
            impl.targeted.begin();
            impl.multi.begin();
        }
        ~Event()
        {
            impl.targeted.end();
            impl.multi.end();
        }
        Impl& impl;
    };

    DownRef find(int id) const
    {
        for (auto& finger : fingers) {
            if (finger->touch->getID() == id) return finger;
        }
        return nullptr;
    }

    struct Asked {
        Registration<TargetedTouchHandler>* registration;
        std::shared_ptr<const Windows> windows;
        bool operator<(const Asked& other) const
        {
            const int mine = registration->priority, others = other.registration->priority;
            return mine != others ? mine < others : windows != other.windows && *windows > *other.windows;
        }
    };

    // The single-touch handlers in the order in which they are asked.
    std::vector<Asked> inOrder()
    {
        std::vector<Asked> all;
        const Node* list = nullptr;  // the last parent, if all its children lie in the same windows
        for (auto& one : targeted.all()) {
            if (one.gone || !one.handler) continue;
            const Node* parent = one.node ? one.node->getParent() : nullptr;
            const bool isBeside = parent && parent == list;
            all.push_back(
                {&one, isBeside ? all.back().windows : std::make_shared<Windows>(windowsOf(one.node))});
            if (!isBeside) list = isStack(parent) ? nullptr : parent;
        }
        if (!std::ranges::is_sorted(all, std::less())) std::ranges::stable_sort(all, std::less());
        return all;
    }

    // Offers a new finger to the single-touch handlers. Returns whether one swallowed it.
    bool offer(Down& finger)
    {
        const bool isSecondTap = fingers.size() == 1 && lastTap.isSecond(*finger.touch);
        for (auto& [registration, _] : inOrder()) {
            if (finger.lifted) return true;
            auto& one = *registration;
            auto handler = one.hold(true);
            if (!handler || !handler->ccTouchBegan(finger.touch)) continue;
            finger.claimers.push_back(one.number);
            if (!one.swallows) continue;
            if (isSecondTap && !lastTap.hitSame(one.key)) return drop(finger);
            lastTap.begin(finger.touch, one.key);
            return true;
        }
        if (isSecondTap && !lastTap.hitSame(nullptr)) return drop(finger);
        if (isSecondTap && lastTap.isAtSamePlace(*finger.touch)) firstTap = lastTap;
        lastTap.begin(finger.touch, nullptr);
        return finger.lifted;
    }

    bool drop(Down& finger)
    {
        notifyClaimers(finger, &TargetedTouchHandler::ccTouchCancelled);
        finger.claimers.clear();
        return true;
    }

    void notifyClaimers(const Down& finger, void (TargetedTouchHandler::*event)(Touch*))
    {
        for (auto number : std::vector(finger.claimers)) {
            auto* one = targeted.find(number);
            if (!one) continue;
            if (auto handler = one->hold(false)) (handler.get()->*event)(finger.touch);
        }
    }

    // Calls the multi-touch handlers, each with those of the fingers whose first event it got.
    void notifyListeners(const std::vector<DownRef>& some, void (MultiTouchHandler::*event)(const TouchSet&))
    {
        for (auto& one : multi.all()) {
            TouchSet followed;
            for (auto& finger : some) {
                if (has(finger->listeners, one.number)) followed.push_back(finger->touch);
            }
            if (followed.empty()) continue;
            if (auto handler = one.hold(false)) (handler.get()->*event)(followed);
        }
    }

    void lift(const std::vector<DownRef>& lifted)
    {
        for (auto& finger : lifted) finger->lifted = true;
        std::erase_if(fingers, [](auto& finger) { return finger->lifted; });
    }
};

TouchDispatcher::TouchDispatcher() : impl_(std::make_unique<Impl>()) {}
TouchDispatcher::~TouchDispatcher() = default;

TouchDispatcher& TouchDispatcher::shared() { return Director::shared().touches(); }

void TouchDispatcher::addTargeted(TargetedTouchHandler* handler, int priority, bool swallows)
{
    if (handler) impl_->targeted.add(handler, priority, swallows, ++impl_->registrations);
}

void TouchDispatcher::addMulti(MultiTouchHandler* handler, int priority)
{
    if (handler) impl_->multi.add(handler, priority, false, ++impl_->registrations);
}

void TouchDispatcher::remove(TargetedTouchHandler* handler) { impl_->targeted.remove(handler); }

void TouchDispatcher::remove(MultiTouchHandler* handler) { impl_->multi.remove(handler); }

void TouchDispatcher::setPriority(TargetedTouchHandler* handler, int priority)
{
    impl_->targeted.setPriority(handler, priority);
}

void TouchDispatcher::setEnabled(bool enabled)
{
    if (!enabled) cancelled();
    impl_->enabled = enabled;
}

bool TouchDispatcher::isEnabled() const { return impl_->enabled; }

Node* TouchDispatcher::takerOf(int id) const
{
    auto nodeOf = [](auto* handler) { return handler && handler->hold(false) ? handler->node : nullptr; };
    auto finger = impl_->find(id);
    if (!finger) return nullptr;
    if (!finger->claimers.empty()) return nodeOf(impl_->targeted.find(finger->claimers.back()));
    return finger->listeners.empty() ? nullptr : nodeOf(impl_->multi.find(finger->listeners.front()));
}

void TouchDispatcher::forgetTapOn(const TargetedTouchHandler* handler)
{
    if (impl_->lastTap.hitSame(handler)) impl_->lastTap = {};
}

void TouchDispatcher::beginFrame(float seconds) { impl_->lastTap.pass(seconds); }

bool TouchDispatcher::mayHit(const Node* part)
{
    const bool may = !impl_->firstTap.hitOtherPart(part);
    if (may)
        impl_->lastTap.setPart(part);
    else
        impl_->lastTap = impl_->firstTap;
    return may;
}

void TouchDispatcher::began(const std::vector<Finger>& fingers, Claims claims)
{
    if (!impl_->enabled || Director::shared().isPaused()) return;
    Impl::Event event(*impl_);
    impl_->firstTap = {};
    std::vector<DownRef> landed;
    for (auto& [id, at] : fingers) {
        if (auto lost = impl_->find(id)) {  // a finger with this id is still down: its end was never reported
            impl_->lift({lost});
            impl_->notifyClaimers(*lost, &TargetedTouchHandler::ccTouchCancelled);
            impl_->notifyListeners({lost}, &MultiTouchHandler::ccTouchesCancelled);
        }
        landed.push_back(std::make_shared<Down>(Down{make<Touch>(id, at), {}, {}}));
        impl_->fingers.push_back(landed.back());
    }
    call(hooks.beforeBegan, landed);
    if (claims == Claims::Allowed)
        std::erase_if(landed, [this](auto& finger) { return impl_->offer(*finger); });
    for (auto& one : impl_->multi.all()) {
        std::erase_if(landed, [](auto& finger) { return finger->lifted; });
        auto handler = one.hold(true);
        if (landed.empty() || !handler) continue;
        TouchSet touches;
        for (auto& finger : landed) {
            finger->listeners.push_back(one.number);
            touches.push_back(finger->touch);
        }
        handler->ccTouchesBegan(touches);
    }
}

void TouchDispatcher::moved(const std::vector<Finger>& fingers)
{
    Impl::Event event(*impl_);
    std::vector<DownRef> moving;
    auto down = impl_->fingers;
    for (auto& finger : down) {
        auto& touch = *finger->touch;
        auto moved =
            std::find_if(fingers.begin(), fingers.end(), [&](auto& one) { return one.id == touch.getID(); });
        // For a finger that hasn't moved, the previous location becomes equal to the present one.
        touch.moveTo(moved == fingers.end() ? touch.getLocationInView() : moved->at);
        if (moved != fingers.end()) moving.push_back(finger);
    }
    for (auto& finger : moving) {
        if (!finger->lifted) impl_->notifyClaimers(*finger, &TargetedTouchHandler::ccTouchMoved);
    }
    // Multi-touch handlers get a move event only if a finger moved that one of them follows.
    bool isFollowed =
        std::any_of(moving.begin(), moving.end(), [](auto& finger) { return !finger->listeners.empty(); });
    if (isFollowed) impl_->notifyListeners(down, &MultiTouchHandler::ccTouchesMoved);
}

void TouchDispatcher::ended(const std::vector<Finger>& fingers)
{
    Impl::Event event(*impl_);
    std::vector<DownRef> lifted;
    for (auto& [id, at] : fingers) {
        auto finger = impl_->find(id);
        if (!finger) continue;
        finger->touch->moveTo(at);
        impl_->lastTap.end(finger->touch);
        lifted.push_back(finger);
    }
    impl_->lift(lifted);
    impl_->ending = lifted;
    call(hooks.beforeEnded, lifted);
    for (auto& finger : lifted) {
        std::erase(impl_->ending, finger);
        impl_->notifyClaimers(*finger, finger->cancelled ? &TargetedTouchHandler::ccTouchCancelled
                                                         : &TargetedTouchHandler::ccTouchEnded);
    }
    auto isCancelled = [](auto& finger) { return finger->cancelled; };
    const auto rest = std::ranges::stable_partition(lifted, isCancelled).begin();
    impl_->notifyListeners({lifted.begin(), rest}, &MultiTouchHandler::ccTouchesCancelled);
    impl_->notifyListeners({rest, lifted.end()}, &MultiTouchHandler::ccTouchesEnded);
    call(hooks.afterEnded, lifted);
}

void TouchDispatcher::cancelled()
{
    Impl::Event event(*impl_);
    for (auto& finger : impl_->ending) finger->cancelled = true;
    auto lifted = impl_->fingers;
    impl_->lift(lifted);
    for (auto& finger : lifted) impl_->notifyClaimers(*finger, &TargetedTouchHandler::ccTouchCancelled);
    impl_->notifyListeners(lifted, &MultiTouchHandler::ccTouchesCancelled);
}

}  // namespace engine
