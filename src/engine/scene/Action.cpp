/*
 * Changes nodes over time through small actions that can be nested. After start(), each advance()
 * takes the time passed and returns -1 while the action still runs, or the time left over once it
 * has ended, which a sequence hands to its next step. Timed actions turn time into a part from 0
 * to 1 and apply it in follow(); eases bend that part, and groups turn it back into time or pass
 * it on. Actions hold the state of one run, so copy() is needed to run the same one twice at once.
 */
#include "engine/scene/Action.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "engine/scene/Animation.h"
#include "engine/scene/Sprite.h"

namespace engine {

namespace {

// Tolerance in seconds, as the sum of frame times is never exact: an action that ends this soon after a frame
// ends in that frame.
constexpr double kTolerance = 1e-5;

// At part 1 returns the target itself, as the sum could miss it by rounding. A part outside 0 to
// 1, as some eases give, goes beyond the two ends.
float between(float from, float to, float part) { return part == 1 ? to : from + (to - from) * part; }

// --- Actions with a duration, which can be set to any part of it.
class Timed : public Action {
public:
    explicit Timed(float seconds) : seconds_(std::max(seconds, 0.0f)) {}
    float duration() const override { return seconds_; }
    void start(Node* node) override
    {
        elapsed_ = 0;
        begin(node);
    }
    // With a duration of 1 s and 0.9 s elapsed, a step of 0.3 s calls follow() with part 1 and
    // returns 0.2. With a duration of 0 the first step already ends the action, so the division
    // isn't reached.
    float advance(Node* node, float seconds) override
    {
        elapsed_ += seconds;
        double rest = elapsed_ - seconds_;
        follow(node, rest < -kTolerance ? static_cast<float>(elapsed_ / seconds_) : 1.0f);
        return rest < -kTolerance ? -1.0f : std::max(static_cast<float>(rest), 0.0f);
    }

protected:
    virtual void begin(Node*) {}

private:
    float seconds_;
    double elapsed_ = 0;
};

class Delay : public Timed {
public:
    using Timed::Timed;
    ActionRef copy() const override { return make<Delay>(duration()); }
    ActionRef reversed() const override { return copy(); }
    void follow(Node*, float) override {}
};

class MoveTo : public Timed {
public:
    MoveTo(float seconds, Point to) : Timed(seconds), to_(to) {}
    ActionRef copy() const override { return make<MoveTo>(duration(), to_); }
    void begin(Node* node) override { from_ = node->getPosition(); }
    void follow(Node* node, float part) override
    {
        node->setPosition(Point{between(from_.x, to_.x, part), between(from_.y, to_.y, part)});
    }

private:
    Point from_, to_;
};

// Moves or jumps a node relative to its present position, so that other movements at the same time are added.
class MoveBy : public Timed {
public:
    MoveBy(float seconds, Point by, float height = 0, int jumps = 0)
        : Timed(seconds), by_(by), height_(height), jumps_(jumps)
    {}
    ActionRef copy() const override { return make<MoveBy>(duration(), by_, height_, jumps_); }
    ActionRef reversed() const override { return make<MoveBy>(duration(), by_ * -1, height_, jumps_); }
    void begin(Node* node) override { from_ = last_ = node->getPosition(); }
    void follow(Node* node, float part) override
    {
        // Adds whatever others moved the node since the last step. With a way of 100 from 0, part
        // 0.5 gives 50; if something then pushes the node to 53, the start becomes 3 and part 0.6
        // gives 63.
        from_ = from_ + (node->getPosition() - last_);
        Point now = from_ + by_ * part;
        if (jumps_ > 0 && part != 1) {
            // `jump` is the part of the current jump, and 4 * jump * (1 - jump) is a parabola from
            // 0 over 1 to 0. With 2 jumps, part 0.25 is the middle of the first, at full height.
            float jump = part * static_cast<float>(jumps_);
            jump -= std::floor(jump);
            now.y += height_ * 4 * jump * (1 - jump);
        }
        node->setPosition(now);
        last_ = node->getPosition();
    }

private:
    Point by_, from_, last_;
    float height_;
    int jumps_;
};

class BezierTo : public Timed {
public:
    BezierTo(float seconds, Point control1, Point control2, Point to)
        : Timed(seconds), control1_(control1), control2_(control2), to_(to)
    {}
    ActionRef copy() const override { return make<BezierTo>(duration(), control1_, control2_, to_); }
    void begin(Node* node) override { from_ = node->getPosition(); }
    void follow(Node* node, float t) override
    {
        float u = 1 - t;
        // The weights of a cubic Bezier curve. The control points are positions like the end, not
        // offsets from the start.
        node->setPosition(from_ * (u * u * u) + control1_ * (3 * t * u * u) + control2_ * (3 * t * t * u) +
                          to_ * (t * t * t));
    }

private:
    Point from_, control1_, control2_, to_;
};

class Scale : public Timed {
public:
    Scale(float seconds, float x, float y, bool relative) : Timed(seconds), x_(x), y_(y), relative_(relative)
    {}
    ActionRef copy() const override { return make<Scale>(duration(), x_, y_, relative_); }
    ActionRef reversed() const override
    {
        // Only a relative scale can be undone without knowing the start: a factor of 2 becomes
        // 0.5. A factor of 0 has no inverse.
        if (!relative_ || x_ == 0 || y_ == 0) return nullptr;
        return make<Scale>(duration(), 1 / x_, 1 / y_, true);
    }
    void begin(Node* node) override
    {
        fromX_ = node->getScaleX();
        fromY_ = node->getScaleY();
        toX_ = relative_ ? fromX_ * x_ : x_;
        toY_ = relative_ ? fromY_ * y_ : y_;
    }
    void follow(Node* node, float part) override
    {
        float x = between(fromX_, toX_, part), y = between(fromY_, toY_, part);
        if (x == y)
            node->setScale(x);
        else
            node->setScale(x, y);
    }

private:
    float x_, y_, fromX_ = 1, fromY_ = 1, toX_ = 1, toY_ = 1;
    bool relative_;
};

class Rotate : public Timed {
public:
    Rotate(float seconds, float degrees, bool relative)
        : Timed(seconds), degrees_(degrees), relative_(relative)
    {}
    ActionRef copy() const override { return make<Rotate>(duration(), degrees_, relative_); }
    ActionRef reversed() const override
    {
        return relative_ ? ActionRef(make<Rotate>(duration(), -degrees_, true)) : nullptr;
    }
    // A relative rotation first drops whole turns, 3600 degrees at a time: 3700 becomes 100, which
    // looks the same.
    void begin(Node* node) override
    {
        from_ = node->getRotation();
        // An endless rotation would lose precision as its angle grows.
        if (relative_) from_ = std::fmod(from_, 3600.0f);
        to_ = relative_ ? from_ + degrees_ : degrees_;
    }
    void follow(Node* node, float part) override { node->setRotation(between(from_, to_, part)); }

private:
    float degrees_, from_ = 0, to_ = 0;
    bool relative_;
};

class Fade : public Timed {
public:
    static constexpr int kPresent = -1;  // stands for the node's present opacity
    Fade(float seconds, int from, int to) : Timed(seconds), from_(from), to_(std::clamp(to, 0, 255)) {}
    ActionRef copy() const override { return make<Fade>(duration(), from_, to_); }
    ActionRef reversed() const override
    {
        // Without a fixed start there is nothing to go back to, so fadeTo() has no reverse.
        return from_ == kPresent ? nullptr : ActionRef(make<Fade>(duration(), to_, from_));
    }
    void begin(Node* node) override
    {
        start_ = from_ == kPresent ? node->getOpacity() : from_;
        // Set at once. Otherwise the node would be drawn once with its old opacity before the first step.
        if (from_ != kPresent) node->setOpacity(start_);
    }
    void follow(Node* node, float part) override
    {
        node->setOpacity(
            static_cast<int>(between(static_cast<float>(start_), static_cast<float>(to_), part)));
    }

private:
    int from_, to_, start_ = 0;
};

class Animate : public Timed {
public:
    explicit Animate(Ref<Animation> animation)
        : Timed(animation->duration()), animation_(std::move(animation))
    {}
    ActionRef copy() const override { return make<Animate>(animation_); }
    void begin(Node* node) override
    {
        shown_ = -1;
        follow(node, 0);
    }
    void follow(Node* node, float part) override
    {
        auto& frames = animation_->frames();
        double left = double(part) * duration() + kTolerance;
        int frame = 0;
        // Takes off the length of each frame that has passed. With frames of 0.1 s, 0.25 s leaves
        // 0.15, then 0.05 in frame 2, counted from 0.
        while (frame + 1 < static_cast<int>(frames.size()) &&
               left >= frames[static_cast<size_t>(frame)].seconds) {
            left -= frames[static_cast<size_t>(frame++)].seconds;
        }
        if (frame == shown_ || frames.empty()) return;
        shown_ = frame;
        auto& picture = frames[static_cast<size_t>(frame)].picture;
        if (auto* sprite = as<Sprite>(node); sprite && picture) sprite->setSpriteFrame(picture);
    }

private:
    Ref<Animation> animation_;
    int shown_ = -1;
};

class CallWith : public Action {
public:
    explicit CallWith(Call<Node*> what) : what_(std::move(what)) {}
    float duration() const override { return 0; }
    ActionRef copy() const override { return make<CallWith>(what_); }
    ActionRef reversed() const override { return copy(); }
    void start(Node*) override { called_ = false; }
    float advance(Node* node, float seconds) override
    {
        // Marked as called before the call, so an advance() from inside the callback doesn't call
        // it again. All the time is handed back, as a call takes none.
        if (!std::exchange(called_, true)) what_(node);
        return seconds;
    }
    void follow(Node* node, float part) override
    {
        if (part >= 1) advance(node, 0);
    }

private:
    Call<Node*> what_;
    bool called_ = false;
};

// --- Actions that contain others. A step may stop or restart the whole action or remove its node, so each
// action compares `run_` after every step.
class Group : public Action {
public:
    float duration() const override { return seconds_; }
    void start(Node* node) override
    {
        ++run_;
        followed_ = 0;
        begin(node);
    }
    void stop() override { ++run_; }
    // Turns a part into time for advance(). In a group of 2 s, part 0.25 advances by 0.5 s,
    // falling back to 0.2 does nothing, and 0.5 advances by another 0.5 s. Part 1 aims a second
    // past the end, so rounding can't leave the last step unfinished.
    void follow(Node* node, float part) override
    {
        // An ease may swing back, but steps are never undone: only progress beyond the furthest point so far
        // counts.
        double time = part >= 1 ? seconds_ + 1 : double(part) * seconds_;
        if (time <= followed_) return;
        advance(node, static_cast<float>(time - std::exchange(followed_, time)));
    }

protected:
    virtual void begin(Node* node) = 0;
    // Changes at each start and stop. A method that finds another value after a step must return
    // without touching its state, which may belong to a new run.
    unsigned run_ = 0;
    float seconds_ = 0;

private:
    double followed_ = 0;
};

ActionList copies(const ActionList& actions)
{
    ActionList copied;
    for (auto& action : actions) copied.push_back(action->copy());
    return copied;
}

class Sequence : public Group {
public:
    explicit Sequence(ActionList steps) : steps_(std::move(steps))
    {
        for (auto& step : steps_) seconds_ += step->duration();
    }
    ActionRef copy() const override { return make<Sequence>(copies(steps_)); }
    ActionRef reversed() const override
    {
        ActionList back;
        for (auto step = steps_.rbegin(); step != steps_.rend(); ++step) back.push_back((*step)->reversed());
        return sequence(std::move(back));
    }
    // Starts only the first step. The others start when their turn comes, so that they read the
    // node's position or scale as the steps before left it.
    void begin(Node* node) override
    {
        at_ = 0;
        started_ = !steps_.empty();
        if (started_) steps_[0]->start(node);
    }
    void stop() override
    {
        Group::stop();
        if (at_ < steps_.size()) steps_[at_]->stop();
    }
    // One call can pass through several steps. With steps of 0.5 s and 1 s, 0.7 s ends the first
    // with 0.2 s left, which the second then uses. An empty sequence returns all the time.
    float advance(Node* node, float seconds) override
    {
        unsigned run = run_;
        while (at_ < steps_.size()) {
            if (!std::exchange(started_, true)) steps_[at_]->start(node);
            float rest = steps_[at_]->advance(node, seconds);
            // The run is compared first: a restart has already set at_ back to 0, and the lines
            // below would skip its first step.
            if (run != run_ || rest < 0) return -1;
            seconds = rest;
            ++at_;
            started_ = false;
            // Once a step leaves the node inactive, the next one waits for a later call. After the
            // last step the sequence counts as ended even so.
            if (!node->isActive() && at_ < steps_.size()) return -1;
        }
        return seconds;
    }

private:
    ActionList steps_;
    size_t at_ = 0;
    bool started_ = false;
};

class Together : public Group {
public:
    explicit Together(ActionList actions) : actions_(std::move(actions)), ended_(actions_.size())
    {
        for (auto& action : actions_) seconds_ = std::max(seconds_, action->duration());
    }
    ActionRef copy() const override { return make<Together>(copies(actions_)); }
    ActionRef reversed() const override
    {
        ActionList back;
        for (auto& action : actions_) back.push_back(action->reversed());
        return together(std::move(back));
    }
    void begin(Node* node) override
    {
        std::fill(ended_.begin(), ended_.end(), false);
        for (auto& action : actions_) action->start(node);
    }
    void stop() override
    {
        Group::stop();
        for (auto& action : actions_) action->stop();
    }
    // The time left over is that of the action that ended last: actions of 0.3 s and 0.5 s leave
    // 0.3 and 0.1 of a step of 0.6 s, so 0.1 is returned. Actions that ended in earlier steps are
    // skipped.
    float advance(Node* node, float seconds) override
    {
        unsigned run = run_;
        float rest = seconds;
        bool all = true;
        for (size_t i = 0; i < actions_.size(); ++i) {
            if (ended_[i]) continue;
            float left = actions_[i]->advance(node, seconds);
            if (run != run_) return -1;
            ended_[i] = left >= 0;
            all = all && ended_[i];
            rest = std::min(rest, left);
            if (!node->isActive()) return -1;
        }
        return all ? rest : -1;
    }
    // Passes the part on instead of turning it into time, so that an ease can make the longest
    // actions swing back or overshoot. With 2 s in all, an action of 0.5 s gets 0.4 at part 0.1
    // and is complete at 0.25. It then stays complete, even if the ease swings back.
    void follow(Node* node, float part) override
    {
        unsigned run = run_;
        for (size_t i = 0; i < actions_.size() && run == run_; ++i) {
            float own = actions_[i]->duration();
            if (own >= seconds_) {
                actions_[i]->follow(node, part);
            } else if (!ended_[i]) {
                float ownPart = own > 0 ? std::min(part * seconds_ / own, 1.0f) : 1.0f;
                ended_[i] = ownPart == 1;
                actions_[i]->follow(node, ownPart);
            }
        }
    }

private:
    ActionList actions_;
    // Must stay declared after actions_, whose size its initializer reads.
    std::vector<bool> ended_;
};

class Repeat : public Group {
public:
    static constexpr int kEndless = -1;
    Repeat(ActionRef action, int times) : action_(std::move(action)), times_(times)
    {
        seconds_ = times == kEndless ? std::numeric_limits<float>::infinity()
                                     : action_->duration() * static_cast<float>(times);
    }
    ActionRef copy() const override { return make<Repeat>(action_->copy(), times_); }
    ActionRef reversed() const override
    {
        auto back = action_->reversed();
        return back ? ActionRef(make<Repeat>(back, times_)) : nullptr;
    }
    void begin(Node* node) override
    {
        done_ = 0;
        started_ = true;
        action_->start(node);
    }
    void stop() override
    {
        Group::stop();
        action_->stop();
    }
    // Runs as many rounds as fit: endless rounds of 0.5 s use up 1.2 s as two whole rounds and the
    // first 0.2 s of a third.
    float advance(Node* node, float seconds) override
    {
        constexpr float kShortestRound = 0.001f;
        unsigned run = run_;
        while (times_ == kEndless || done_ < times_) {
            if (!std::exchange(started_, true)) action_->start(node);
            float rest = action_->advance(node, seconds);
            if (run != run_ || rest < 0) return -1;
            // Without this check, an endless round that uses no time would keep the loop going for
            // ever.
            bool tookNoTime = rest >= seconds || action_->duration() < kShortestRound;
            seconds = rest;
            started_ = false;
            if (times_ != kEndless) ++done_;
            // A round that takes hardly any time runs only once a frame if it repeats for ever.
            if ((times_ == kEndless && tookNoTime) || (!node->isActive() && done_ != times_)) return -1;
        }
        return seconds;
    }

private:
    ActionRef action_;
    int times_, done_ = 0;
    bool started_ = false;
};

// --- Eases

using Curve = float (*)(float t, float rate);

class Ease : public Timed {
public:
    Ease(ActionRef action, Curve curve, float rate, bool backwards = false)
        : Timed(action->duration()),
          action_(std::move(action)),
          curve_(curve),
          rate_(rate),
          backwards_(backwards)
    {}
    ActionRef copy() const override { return make<Ease>(action_->copy(), curve_, rate_, backwards_); }
    ActionRef reversed() const override
    {
        auto back = action_->reversed();
        // Flipping backwards_ makes the reversed action pass through the same states in the
        // opposite order, which the plain curve wouldn't do.
        return back ? ActionRef(make<Ease>(back, curve_, rate_, !backwards_)) : nullptr;
    }
    void begin(Node* node) override { action_->start(node); }
    void stop() override { action_->stop(); }
    void follow(Node* node, float part) override
    {
        // Exactly 0 and 1 skip the curve, as some curves miss the ends: easeExponentialIn() would
        // start at about 0.001 instead of 0. Backwards mirrors the curve: squaring then turns 0.25
        // into 1 - 0.75 * 0.75 = 0.4375.
        if (part > 0 && part < 1) part = backwards_ ? 1 - curve_(1 - part, rate_) : curve_(part, rate_);
        action_->follow(node, part);
    }

private:
    ActionRef action_;
    Curve curve_;
    float rate_;
    bool backwards_;
};

ActionRef ease(ActionRef action, Curve curve, float rate = 1)
{
    // An endless action has no progress that an ease could change.
    if (!action || std::isinf(action->duration())) return action;
    return make<Ease>(std::move(action), curve, rate);
}

// Four parabolas of equal steepness, each meeting 1 where it joins the next. middle / 2.75 is
// where a rebound is lowest and `floor` its value there: t = 1.5 / 2.75 gives 0.75.
float bounceOut(float t, float)
{
    constexpr float k = 7.5625f;
    if (t < 1 / 2.75f) return k * t * t;
    float middle = t < 2 / 2.75f ? 1.5f : t < 2.5f / 2.75f ? 2.25f : 2.625f;
    float floor = t < 2 / 2.75f ? 0.75f : t < 2.5f / 2.75f ? 0.9375f : 0.984375f;
    t -= middle / 2.75f;
    return k * t * t + floor;
}

constexpr float kOvershoot = 1.70158f;
// Falls below 0 before it rises to 1: 0.5 gives about -0.088, and the curve is back at 0 near
// 0.63. So the node first moves a little the wrong way.
float backIn(float t, float) { return t * t * ((kOvershoot + 1) * t - kOvershoot); }

constexpr float kQuarterTurn = std::numbers::pi_v<float> / 2;

// The constructors of the groups use each action without a check, so null ones are taken out
// first.
ActionList withoutNull(ActionList actions)
{
    std::erase_if(actions, [](const ActionRef& action) { return !action; });
    return actions;
}

}  // namespace

ActionRef moveTo(float seconds, Point to) { return make<MoveTo>(seconds, to); }
ActionRef moveBy(float seconds, Point by) { return make<MoveBy>(seconds, by); }
ActionRef scaleTo(float seconds, float x, float y) { return make<Scale>(seconds, x, y, false); }
ActionRef scaleBy(float seconds, float x, float y) { return make<Scale>(seconds, x, y, true); }
ActionRef rotateTo(float seconds, float degrees) { return make<Rotate>(seconds, degrees, false); }
ActionRef rotateBy(float seconds, float degrees) { return make<Rotate>(seconds, degrees, true); }
ActionRef fadeIn(float seconds) { return make<Fade>(seconds, 0, 255); }
ActionRef fadeOut(float seconds) { return make<Fade>(seconds, 255, 0); }
ActionRef fadeTo(float seconds, int opacity) { return make<Fade>(seconds, Fade::kPresent, opacity); }
ActionRef jumpBy(float seconds, Point by, float height, int jumps)
{
    return make<MoveBy>(seconds, by, height, jumps);
}
ActionRef bezierTo(float seconds, Point control1, Point control2, Point to)
{
    return make<BezierTo>(seconds, control1, control2, to);
}
ActionRef delay(float seconds) { return make<Delay>(seconds); }
ActionRef call(Call<> what)
{
    return callWithNode([what = std::move(what)](Node*) { what(); });
}
ActionRef callWithNode(Call<Node*> what) { return make<CallWith>(std::move(what)); }
ActionRef show()
{
    return callWithNode([](Node* node) { node->setVisible(true); });
}
ActionRef hide()
{
    return callWithNode([](Node* node) { node->setVisible(false); });
}
// The constructor already asks the animation for its duration, so null is turned away here.
ActionRef animate(Animation* animation) { return animation ? ActionRef(make<Animate>(animation)) : nullptr; }

ActionRef sequence(ActionList steps) { return make<Sequence>(withoutNull(std::move(steps))); }
ActionRef together(ActionList actions) { return make<Together>(withoutNull(std::move(actions))); }
ActionRef repeat(ActionRef action, int times)
{
    // A negative count becomes 0; -1 would otherwise mean endless.
    return action ? ActionRef(make<Repeat>(std::move(action), std::max(times, 0))) : nullptr;
}
ActionRef forever(ActionRef action)
{
    return action ? ActionRef(make<Repeat>(std::move(action), Repeat::kEndless)) : nullptr;
}

ActionRef easeIn(ActionRef action, float rate)
{
    // A curve is a plain function pointer, so the lambda can't capture the rate and gets it as an
    // argument. Rate 2 turns 0.5 into 0.25.
    return ease(
        std::move(action), [](float t, float r) { return std::pow(t, r); }, rate);
}
ActionRef easeOut(ActionRef action, float rate)
{
    return ease(
        std::move(action), [](float t, float r) { return std::pow(t, 1 / r); }, rate);
}
ActionRef easeInOut(ActionRef action, float rate)
{
    // Each half is a shrunken easeIn(), the second one mirrored, and they meet at 0.5. Rate 2
    // turns 0.25 into 0.125 and 0.75 into 0.875.
    return ease(
        std::move(action),
        [](float t, float r) { return t < 0.5f ? std::pow(2 * t, r) / 2 : 1 - std::pow(2 * (1 - t), r) / 2; },
        rate);
}
ActionRef easeSineIn(ActionRef action)
{
    return ease(std::move(action), [](float t, float) { return 1 - std::cos(t * kQuarterTurn); });
}
ActionRef easeSineOut(ActionRef action)
{
    return ease(std::move(action), [](float t, float) { return std::sin(t * kQuarterTurn); });
}
ActionRef easeExponentialIn(ActionRef action)
{
    return ease(std::move(action), [](float t, float) { return std::exp2(10 * (t - 1)); });
}
ActionRef easeExponentialOut(ActionRef action)
{
    return ease(std::move(action), [](float t, float) { return 1 - std::exp2(-10 * t); });
}
ActionRef easeBackIn(ActionRef action) { return ease(std::move(action), backIn); }
ActionRef easeBackOut(ActionRef action)
{
    // Mirrors backIn() in time and value, so it overshoots the target before the end: 0.5 gives
    // about 1.088.
    return ease(std::move(action), [](float t, float) { return 1 - backIn(1 - t, 1); });
}
ActionRef easeBounceIn(ActionRef action)
{
    return ease(std::move(action), [](float t, float) { return 1 - bounceOut(1 - t, 1); });
}
ActionRef easeBounceOut(ActionRef action) { return ease(std::move(action), bounceOut); }

}  // namespace engine
