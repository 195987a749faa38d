/*
 * Runs the scene tree through random changes made from inside its own callbacks. Drawing, timers,
 * keys and touches go through called(), which checks that the monkey is running and then calls
 * act(); act() makes one random change to itself or to another monkey. All monkeys share one Zoo,
 * which holds the random numbers, the weak list to pick from and the budget that limits the
 * changes of a frame. The test refills the budget, sends touches and the back key, steps a frame
 * and checks the running scene's children. The seed is the test parameter, so a case repeats the
 * same numbers.
 */
#include <random>

#include "Stage.h"

using namespace engine;

namespace {

class Monkey;

struct Zoo {
    std::mt19937 random;
    std::vector<Weak<Monkey>> known;
    int calls = 0, budget = 0;
    // Gives 0 to limit - 1. The limit must be above 0, since it is a divisor.
    int below(int limit) { return static_cast<int>(random() % static_cast<unsigned>(limit)); }
    Monkey* any();
};

// A layer that changes the tree at random in each of its callbacks. It also checks that it is only called
// while it is running.
class Monkey : public Layer {
public:
    explicit Monkey(Zoo& zoo) : zoo_(zoo) {}
    bool init() override
    {
        // The list is weak, so being known here doesn't keep a monkey alive.
        zoo_.known.emplace_back(this);
        setTouchEnabled(true);
        setKeypadEnabled(true);
        return Layer::init();
    }
    void registerWithTouchDispatcher() override
    {
        // Both kinds of registration are needed for both the ccTouch and the ccTouches callbacks
        // to be reached.
        if (zoo_.below(2)) return TouchDispatcher::shared().addMulti(this, zoo_.below(3));
        TouchDispatcher::shared().addTargeted(this, zoo_.below(3), zoo_.below(4) == 0);
    }
    void onEnter() override
    {
        Layer::onEnter();
        act();
    }
    void onExit() override
    {
        Layer::onExit();
        // This calls act() and not called(), because a node that has just left is not expected to
        // be running.
        act();
    }
    void draw() override { called(); }
    void tick(float) { called(); }
    void keyBackClicked() override { called(); }
    bool ccTouchBegan(Touch*) override
    {
        called();
        return true;
    }
    void ccTouchMoved(Touch*) override { called(); }
    void ccTouchEnded(Touch*) override { called(); }
    void ccTouchesBegan(const TouchSet&) override { called(); }
    void ccTouchesMoved(const TouchSet&) override { called(); }
    void ccTouchesEnded(const TouchSet&) override { called(); }

private:
    void called()
    {
        EXPECT_TRUE(isRunning());
        // Checking and counting come before act(), which may remove this very monkey.
        ++zoo_.calls;
        act();
    }
    void act()
    {
        // Adding a child can enter it and so call act() again inside this one. The budget ends
        // such nesting.
        if (zoo_.budget <= 0) return;
        --zoo_.budget;
        // Holds the other monkey while it is changed, even if the change takes it out of the tree.
        Ref<Monkey> other = zoo_.any();
        float seconds = static_cast<float>(zoo_.below(4)) / 60;
        switch (zoo_.below(16)) {
            case 0:
                return removeFromParent(zoo_.below(2));
            case 1:
                return other->removeFromParent(zoo_.below(2));
            case 2:
                return other->removeAllChildren(zoo_.below(2));
            case 3:
            case 4:
            case 5:
                // z is -2 to 2 and the tag 0 to 4, the same tags that case 13 removes by. Three of
                // the sixteen cases add, to make up for the removals.
                return other->addChild(make<Monkey>(zoo_), zoo_.below(5) - 2, zoo_.below(5));
            case 6: {
                // A node must not move below itself, so nothing happens if the other monkey is
                // this one or one of its ancestors.
                for (Node* above = this; above; above = above->getParent()) {
                    if (above == other.get()) return;
                }
                Ref<Node> moved = other;
                moved->removeFromParent(false);
                return addChild(moved, zoo_.below(5) - 2);
            }
            case 7:
                return other->setZOrder(zoo_.below(5) - 2);
            case 8:
                return other->schedule(&Monkey::tick, seconds, zoo_.below(4) - 1);
            case 9:
                return other->unschedule(&Monkey::tick);
            case 10:
                other->runAction(
                    repeat(sequence({delay(seconds), callWithNode(Call<Node*>([](Node* node) {
                                         static_cast<Monkey*>(node)->called();
                                     })),
                                     together({moveBy(seconds, {1, 1}), call({other.get(), &Monkey::act})})}),
                           zoo_.below(3)));
                return;
            case 11:
                return other->stopAllActions();
            case 12:
                return other->setTouchEnabled(zoo_.below(2));
            case 13:
                return removeChildByTag(zoo_.below(5));
            case 14:
                return other->setVisible(zoo_.below(4) > 0);
            default:
                auto next = make<Scene>();
                // Replaces the scene in one of 30 visits to this case, which is one of 480
                // changes, and only if the other monkey has a parent.
                if (Node* top = zoo_.below(30) ? nullptr : other->getParent()) {
                    top->removeChild(other, false);
                    next->addChild(other);
                    Director::shared().replaceScene(next);
                }
        }
    }
    Zoo& zoo_;
};

// Picks entries until one is alive and drops each dead one on the way by swapping it to the end.
// At least one monkey must be alive: with an empty list below() would divide by 0.
Monkey* Zoo::any()
{
    for (;;) {
        auto& one = known[static_cast<size_t>(below(static_cast<int>(known.size())))];
        if (one) return one;
        std::swap(one, known.back());
        known.pop_back();
    }
}

}  // namespace

// Callbacks of touches, timers, actions and keys constantly remove, move and rebuild the nodes that called
// them.
class Lifetimes : public Stage, public testing::WithParamInterface<unsigned> {
protected:
    Zoo zoo{std::mt19937(GetParam()), {}, 0, 0};
};

TEST_P(Lifetimes, CallbacksMayChangeTheTreeInAnyWay)
{
    auto keeper = make<Monkey>(zoo);  // the test holds this one, so there is always a monkey
    for (int frame = 0; frame < 300; ++frame) {
        // Looked up anew in each frame, as a callback may have replaced the scene.
        Scene* running = Director::shared().getRunningScene();
        if (!keeper->isRunning()) {
            // The keeper may still hang in a tree that isn't running, so it leaves its parent
            // before it is added here.
            keeper->removeFromParent();
            running->addChild(keeper);
        }
        if (running->getChildrenCount() > 60) running->removeAllChildren();
        zoo.budget = 60;
        auto& touches = TouchDispatcher::shared();
        // Finger frame % 3 goes down here and is lifted two frames later: finger 0 goes down in
        // frame 0 and up in frame 2, where (2 + 1) % 3 is 0. So fingers stay down across frames,
        // and some moves and lifts have no press before them.
        touches.began({{frame % 3, {5, 5}}});
        touches.moved({{0, {6, 6}}, {1, {7, 7}}});
        Director::shared().backKey();
        Stage::frame();
        touches.ended({{(frame + 1) % 3, {5, 5}}});
        for (auto& child : Director::shared().getRunningScene()->getChildren())
            EXPECT_TRUE(child->isRunning());
    }
    // Without this the test would also pass if hardly any callback ran.
    EXPECT_GT(zoo.calls, 100);
    // The keeper goes at the end of this body. With no budget left, act() returns before any()
    // would look for a living monkey.
    zoo.budget = 0;
}
// The end of the range is excluded, so the seeds are 1 to 20.
INSTANTIATE_TEST_SUITE_P(Seeds, Lifetimes, testing::Range(1u, 21u));
