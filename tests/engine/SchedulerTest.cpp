/*
 * Checks when the scheduler calls timers, and how often. Clockwork notes the Director's frame
 * counter at each tick; the tests set timers, let Stage run frames and compare the noted numbers.
 * A frame takes a sixtieth of a second unless a test passes its own time. A timer waits out the
 * frame that set it, or the next one if it was set between frames. Timers also wait, pause and end
 * with their owner.
 */
#include "engine/core/Scheduler.h"

#include "Stage.h"

using namespace engine;

namespace {

class Clockwork : public Node {
public:
    void tick(float seconds)
    {
        calls.push_back(Director::shared().frames());
        elapsed = seconds;
        // Runs last, so that it sees this call already counted.
        if (then) then();
    }
    void tock() { ++tocks; }

    std::vector<long> calls;  // the frames in which tick was called
    float elapsed = 0;
    int tocks = 0;
    std::function<void()> then;
};

class SchedulerTest : public Stage {
protected:
    SchedulerTest() { scene->addChild(clock); }
    void TearDown() override
    {
        // Otherwise this reference would keep the node alive during Stage's TearDown.
        clock = nullptr;
        Stage::TearDown();
    }
    Ref<Clockwork> clock = make<Clockwork>();
};

using Frames = std::vector<long>;

}  // namespace

TEST_F(SchedulerTest, ATimerCallsAfterItsIntervalAndTheGivenNumberOfTimes)
{
    struct {
        float interval;
        int times;
        float firstDelay;
        int frames;
        Frames calls;
    } cases[] = {
        {0, kForever, -1, 4, {2, 3, 4}},      // every frame, except the one that set the timer
        {0.01f, kForever, -1, 4, {2, 3, 4}},  // at most once a frame
        {0, 1, -1, 9, {2}},
        {0.1f, 3, -1, 40, {6, 12, 18}},
        {0.03f, 5, -1, 40, {2, 4, 6, 8, 9}},  // the average interval is exact
        {1, kForever, -1, 200, {60, 120, 180}},
        {1, kForever, 0.001f, 150, {2, 61, 121}},
        {0.12f, 2, 0.14f, 60, {9, 16}},
        {2.5f, 1, -1, 200, {150}},
        {1, 0, -1, 100, {}},
    };
    for (auto& c : cases) {
        clock->calls.clear();
        long before = Director::shared().frames();
        // A first delay of -1 means one interval. Due times add up from the start, not from the
        // last call: 0.03 s is 1.8 frames, so calls are due at 1.8, 3.6, 5.4, 7.2 and 9 and come
        // in frames 2, 4, 6, 8 and 9.
        clock->schedule(&Clockwork::tick, c.interval, c.times, c.firstDelay);
        frames(c.frames);
        for (auto& call : clock->calls) call -= before;
        EXPECT_EQ(clock->calls, c.calls) << c.interval << " s, " << c.times << " times";
        EXPECT_EQ(clock->isScheduled(&Clockwork::tick), c.times == kForever);
        clock->unschedule(&Clockwork::tick);
    }
}

TEST_F(SchedulerTest, ALongFrameCausesASingleTimerCall)
{
    clock->schedule(&Clockwork::tick, 1);
    frame(0.5f);
    // More than three intervals late, the timer calls once with the whole 4.25 seconds. The next
    // call is due a full second later, at 5.25, which 0.9 doesn't reach and 0.1 more does.
    frame(3.75f);
    EXPECT_EQ(clock->calls.size(), 1u);
    EXPECT_FLOAT_EQ(clock->elapsed, 4.25f);
    frame(0.9f);
    EXPECT_EQ(clock->calls.size(), 1u);
    frame(0.1f);
    EXPECT_EQ(clock->calls.size(), 2u);
    EXPECT_FLOAT_EQ(clock->elapsed, 1);
}

TEST_F(SchedulerTest, ATimerDoesNotRunInTheFrameThatSetIt)
{
    auto set = [this] { clock->scheduleOnce(&Clockwork::tick, 0); };
    Director::shared().post(Call<>(set));
    frame();
    EXPECT_EQ(clock->calls, Frames{});
    scene->runAction(call(Call<>(set)));  // set again while it waits: still only one call
    frame();
    EXPECT_EQ(clock->calls, Frames{2});
    frames(3);
    EXPECT_EQ(clock->calls, Frames{2});
    // A call that schedules the next call: one call per frame.
    clock->then = [&] {
        // The fifth call doesn't set another one. The timer set after frame 5 skips frame 6 and is
        // first called in frame 7.
        if (clock->calls.size() < 5) set();
    };
    set();
    frames(10);
    EXPECT_EQ(clock->calls, (Frames{2, 7, 8, 9, 10}));
}

TEST_F(SchedulerTest, ATimerThatIsSetAgainKeepsTheTimeThatHasPassed)
{
    clock->schedule(&Clockwork::tick, 10);
    frames(300);
    // Setting the same timer again after 5 of its 10 seconds doesn't restart it, so the call comes
    // in frame 600.
    clock->schedule(&Clockwork::tick, 10);
    frames(300);
    EXPECT_EQ(clock->calls, Frames{600});

    clock->unschedule(&Clockwork::tick);  // removed and set again, so the time starts again
    clock->schedule(&Clockwork::tick, 1);
    frames(30);
    clock->unschedule(&Clockwork::tick);
    clock->schedule(&Clockwork::tick, 1);
    frames(59);
    EXPECT_EQ(clock->calls.size(), 1u);
    frame();
    EXPECT_EQ(clock->calls.size(), 2u);
}

TEST_F(SchedulerTest, ATimerMayChangeItsOwnInterval)
{
    // From the third call on the interval is 60 frames instead of 24: 72 + 60 = 132.
    clock->then = [&] { clock->schedule(&Clockwork::tick, clock->calls.size() < 3 ? 0.4f : 1.0f); };
    clock->schedule(&Clockwork::tick, 0.4f);
    frames(200);
    EXPECT_EQ(clock->calls, (Frames{24, 48, 72, 132, 192}));
}

TEST_F(SchedulerTest, ATimerStoppedEarlierInTheFrameIsNotCalled)
{
    auto other = make<Clockwork>();
    scene->addChild(other);
    // Set first, so it runs before the other node's timer and can still stop that one in the same
    // frame.
    clock->schedule(&Clockwork::tick);
    other->schedule(&Clockwork::tick);
    clock->then = [&] { other->removeFromParent(); };
    frames(3);
    EXPECT_EQ(clock->calls.size(), 2u);
    EXPECT_EQ(other->calls.size(), 0u);
}

TEST_F(SchedulerTest, TimersAreIdentifiedByNodeAndFunction)
{
    auto manager = make<Clockwork>();  // a node outside the scene, called by timers of nodes inside it
    scene->schedule(TimerCall(manager.get(), &Clockwork::tick));
    // Same target and function as the scene's timer but another owner, so both count: two ticks
    // and one tock in frame 2.
    clock->schedule(TimerCall(manager.get(), &Clockwork::tick));
    clock->schedule(TimerCall(manager.get(), &Clockwork::tock));
    frames(2);
    EXPECT_EQ(manager->calls.size(), 2u);
    EXPECT_EQ(manager->tocks, 1);
    scene->unschedule(TimerCall(manager.get(), &Clockwork::tick));
    frame();
    EXPECT_EQ(manager->calls.size(), 3u);
    EXPECT_EQ(manager->tocks, 2);
    manager = nullptr;  // its timers end with it
    frames(2);
    EXPECT_EQ(Director::shared().scheduler().count(), 0);
}

TEST_F(SchedulerTest, TimersWaitOutsideTheRunningSceneAndWhilePaused)
{
    auto late = make<Clockwork>();
    late->scheduleOnce(&Clockwork::tick, 0.5f);
    frames(100);
    scene->addChild(late);
    late->setVisible(false);  // timers of hidden nodes go on
    frames(20);
    late->pauseSchedulerAndActions();
    frames(100);
    // Without cleanup the timer survives the removal and stays paused. Just the 20 frames before
    // the pause have counted so far, so 10 more make up the half second.
    scene->removeChild(late, false);
    scene->addChild(late);
    frames(100);
    EXPECT_EQ(late->calls, Frames{});
    late->resumeSchedulerAndActions();
    frames(9);
    EXPECT_EQ(late->calls, Frames{});
    frame();
    EXPECT_EQ(late->calls.size(), 1u);
}

TEST_F(SchedulerTest, TimersOfOtherObjectsRunWithoutASceneUntilTheObjectDies)
{
    class Manager : public Object {
    public:
        explicit Manager(int& polls) : polls_(polls) {}
        void poll() { ++polls_; }

    private:
        int& polls_;
    };
    int polls = 0;
    auto manager = make<Manager>(polls);
    auto& scheduler = Director::shared().scheduler();
    scheduler.schedule(manager, {manager.get(), &Manager::poll});
    frames(3);
    scheduler.pause(manager);
    frames(3);
    scheduler.resume(manager);
    frames(1);
    EXPECT_EQ(polls, 3);
    // This call destroys the timer's owner, so it is the last.
    scheduler.schedule(manager, TimerCall([&](float) { manager = nullptr; }));
    // The new timer skips the first frame. In the second, poll was set earlier and still runs
    // before it, which gives 2 more polls.
    frames(3);
    EXPECT_EQ(polls, 5);
    EXPECT_EQ(scheduler.count(), 0);
}

TEST_F(SchedulerTest, ATimerMayMoveItsNodeAndSetAnotherTimer)
{
    auto elsewhere = make<Node>();
    scene->addChild(elsewhere);
    clock->then = [&] {
        Ref<Node> moved = clock;
        clock->removeFromParent();
        elsewhere->addChild(moved);
        // Set after the move, because removing the node ends its timers, as the single tick shows.
        clock->scheduleOnce(&Clockwork::tock, 0.01f);
    };
    clock->schedule(&Clockwork::tick);
    frames(5);
    EXPECT_EQ(clock->calls.size(), 1u);
    EXPECT_EQ(clock->tocks, 1);
}
