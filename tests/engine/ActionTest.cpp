/*
 * Runs actions on nodes of a small scene and checks their state after a given time. Time passes
 * through frame(seconds) and frames(count), where a plain frame lasts 1/60 s, so the expected
 * values can be worked out by hand. Calls made by actions are mostly recorded as words in `told`,
 * which shows which of them happened and in what order. The later tests also start, stop or
 * restart actions and remove nodes from inside such calls.
 */
#include "engine/scene/Action.h"

#include "Stage.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Sprite.h"

using namespace engine;

namespace {

class ActionTest : public Stage {
protected:
    ActionTest() { scene->addChild(node); }
    void TearDown() override
    {
        // Members outlive TearDown, so the node has to be released by hand before the base class
        // takes the stage down.
        node = nullptr;
        Stage::TearDown();
    }
    // Returns an action without duration. It keeps its own copy of the text but writes through
    // `this`, so it mustn't run after the fixture is gone.
    ActionRef tell(std::string what)
    {
        return call(Call<>([this, what] { told.push_back(what); }));
    }
    Ref<Node> node = make<Node>();
};

}  // namespace

TEST_F(ActionTest, EasesChangeTheProgressButNotTheEndValues)
{
    // Each call makes a new move from 0 to 1 in one second, so x is the eased progress itself. For
    // example, easeIn with 3 gives 0.25^3 = 0.015625 after a quarter, and easeOut with 3 gives the
    // cube root, 0.62996. The back eases leave the range from 0 to 1. Reversing both the move and
    // its ease gives 1 - 0.75^3 = 0.57813.
    auto way = [] { return moveBy(1, {1, 0}); };
    struct {
        const char* name;
        ActionRef action;
        float quarter, half;
    } cases[] = {
        {"none", way(), 0.25f, 0.5f},
        {"in 3", easeIn(way(), 3), 0.015625f, 0.125f},
        {"out 3", easeOut(way(), 3), 0.62996f, 0.7937f},
        {"in 0.3", easeIn(way(), 0.3f), 0.65975f, 0.81225f},
        {"out 0.3", easeOut(way(), 0.3f), 0.00984f, 0.0992f},
        {"in-out 2", easeInOut(way(), 2), 0.125f, 0.5f},
        {"in 100", easeIn(way(), 100), 0, 0},
        {"out 0.1", easeOut(way(), 0.1f), 0, 0.00098f},
        {"sine in", easeSineIn(way()), 0.07612f, 0.29289f},
        {"sine out", easeSineOut(way()), 0.38268f, 0.70711f},
        {"exponential in", easeExponentialIn(way()), 0.00552f, 0.03125f},
        {"exponential out", easeExponentialOut(way()), 0.82322f, 0.96875f},
        {"back in", easeBackIn(way()), -0.06414f, -0.0877f},
        {"back out", easeBackOut(way()), 0.8174f, 1.0877f},
        {"bounce in", easeBounceIn(way()), 0.02734f, 0.23438f},
        {"bounce out", easeBounceOut(way()), 0.47266f, 0.76563f},
        {"in 3, backwards", easeIn(way()->reversed(), 3)->reversed(), 0.57813f, 0.875f},
        {"a group, back in", easeBackIn(together({way(), delay(0.5f)})), -0.06414f, -0.0877f},
    };
    for (auto& c : cases) {
        node->setPosition(0, 0);
        node->runAction(c.action);
        EXPECT_EQ(node->getPosition().x, 0) << c.name;
        frame(0.25f);
        EXPECT_NEAR(node->getPosition().x, c.quarter, 2e-4) << c.name;
        frame(0.25f);
        EXPECT_NEAR(node->getPosition().x, c.half, 2e-4) << c.name;
        // The frames now add up to 1.1 s, and the surplus must not carry x past 1.
        frame(0.6f);
        EXPECT_EQ(node->getPosition().x, 1) << c.name;
        EXPECT_EQ(node->getRunningActionCount(), 0) << c.name;
    }
}

TEST_F(ActionTest, ActionsReachTheirEndValuesExactlyAtAnyFrameRate)
{
    // Every case starts from position (100, 50), scale 1.5, rotation 10 and opacity 100, so three
    // turns of 180 end at 10 + 540 = 550. A null step in a sequence is skipped.
    struct {
        ActionRef action;
        Point position;
        float x, y, rotation;
        int opacity;
    } cases[] = {
        {moveTo(0.7f, {0.1f, 333.3f}), {0.1f, 333.3f}, 1.5f, 1.5f, 10, 100},
        {moveBy(0.7f, {-70, 0.25f}), {30, 50.25f}, 1.5f, 1.5f, 10, 100},
        {jumpBy(0.5f, {0, 0}, 30, 1), {100, 50}, 1.5f, 1.5f, 10, 100},
        {bezierTo(0.8f, {500, 9}, {500, 9}, {0.3f, 0.7f}), {0.3f, 0.7f}, 1.5f, 1.5f, 10, 100},
        {scaleTo(0.01f, 1, 1.6f), {100, 50}, 1, 1.6f, 10, 100},
        {scaleBy(0.3f, 2), {100, 50}, 3, 3, 10, 100},
        {rotateTo(1, 640), {100, 50}, 1.5f, 1.5f, 640, 100},
        {repeat(rotateBy(0.75f, 180), 3), {100, 50}, 1.5f, 1.5f, 550, 100},
        {fadeIn(0.33f), {100, 50}, 1.5f, 1.5f, 10, 255},
        {fadeOut(0.33f), {100, 50}, 1.5f, 1.5f, 10, 0},
        {fadeTo(0, 204), {100, 50}, 1.5f, 1.5f, 10, 204},
        {sequence({moveBy(0.1f, {5, 5}), nullptr, moveBy(0.1f, {5, 5})->reversed()}),
         {100, 50},
         1.5f,
         1.5f,
         10,
         100},
        {sequence({scaleBy(0.2f, 2), scaleBy(0.2f, 2)->reversed()}), {100, 50}, 1.5f, 1.5f, 10, 100},
    };
    for (auto& c : cases) {
        for (auto& action : {c.action, c.action->copy()}) {
            node->setPosition(100, 50);
            node->setScale(1.5f);
            node->setRotation(10);
            node->setOpacity(100);
            node->runAction(action);
            // The limit of 500 frames, 6.85 s, ends the loop even if an action never finishes; the
            // longest here takes 2.25 s.
            for (int i = 0; node->getRunningActionCount() > 0 && i < 500; ++i) frame(0.0137f);
            EXPECT_EQ(node->getPosition(), c.position);
            EXPECT_EQ(node->getScaleX(), c.x);
            EXPECT_EQ(node->getScaleY(), c.y);
            EXPECT_EQ(node->getRotation(), c.rotation);
            EXPECT_EQ(node->getOpacity(), c.opacity);
        }
    }
}

TEST_F(ActionTest, JumpsAndBezierMovesPassTheirHighestPoint)
{
    node->runAction(jumpBy(1, {40, 0}, 30, 2));
    // Two jumps share the second, so the first is at its top after 0.25 s and lands after 0.5 s.
    frame(0.25f);
    EXPECT_EQ(node->getPosition(), (Point{10, 30}));
    frame(0.25f);
    EXPECT_EQ(node->getPosition(), (Point{20, 0}));
    node->stopAllActions();
    node->setPosition(0, 0);
    node->runAction(bezierTo(1, {0, 80}, {80, 80}, {80, 0}));
    frame(0.5f);
    // Halfway, the four points weigh 1/8, 3/8, 3/8 and 1/8: x = (3 * 80 + 80) / 8 = 40 and y = (3
    // * 80 + 3 * 80) / 8 = 60.
    EXPECT_EQ(node->getPosition(), (Point{40, 60}));
}

TEST_F(ActionTest, TimeLeftByAStepIsUsedByTheNextStep)
{
    ActionList steps;
    float all = 0;
    // Several of these times aren't whole frames, and 0.01 s is shorter than one. If each step
    // waited for a new frame to begin, the end would come later than 3.31 s.
    for (float seconds :
         {0.2f, 0.13f, 0.01f, 0.7f, 0.05f, 0.3f, 0.11f, 0.4f, 0.07f, 0.02f, 0.5f, 0.17f, 0.25f, 0.4f}) {
        steps.push_back(together({moveBy(seconds, {1, 0}), delay(seconds / 2)}));
        all += seconds;
    }
    EXPECT_NEAR(all, 3.31f, 1e-5);
    steps.push_back(tell("end"));
    node->runAction(sequence(steps));
    frames(198);  // 3.30 s
    EXPECT_TRUE(told.empty());
    frame();
    EXPECT_EQ(told, Told{"end"});
    EXPECT_EQ(node->getPosition().x, 14);

    // All of it ends within one frame, and the rest of that frame goes to the endless rotation.
    node->setPosition(0, 0);
    node->runAction(sequence({sequence(steps)->copy(), forever(moveBy(1, {10, 0}))}));
    frame(5);
    // After the steps 5 - 3.31 = 1.69 s remain, which at 10 per second gives 16.9.
    EXPECT_NEAR(node->getPosition().x, 14 + 16.9f, 1e-3);
}

TEST_F(ActionTest, CallsInASequenceRunOnceAfterThePreviousStepHasEnded)
{
    Point seen;
    node->runAction(sequence({tell("a"), moveTo(0.5f, {3, 4}), callWithNode(Call<Node*>([&](Node* who) {
                                  seen = who->getPosition();
                                  told.push_back("b");
                              })),
                              delay(0), tell("c"), delay(0.1f), tell("d")}));
    EXPECT_TRUE(told.empty());  // runAction itself calls nothing
    frame();
    EXPECT_EQ(told, Told{"a"});
    frame(0.5f);
    // The steps b, delay(0) and c take no time, so they follow in the same frame in which the move
    // ends.
    EXPECT_EQ(told, (Told{"a", "b", "c"}));
    EXPECT_EQ(seen, (Point{3, 4}));
    frames(60);
    EXPECT_EQ(told, (Told{"a", "b", "c", "d"}));
}

TEST_F(ActionTest, RelativeMovesAddUpWithOtherMovementsOfTheNode)
{
    node->runAction(moveBy(1, {100, 0}));
    node->runAction(jumpBy(1, {0, 0}, 20, 1));
    // The test itself lifts the node by 60 * 0.125 = 7.5. The actions may add just their change
    // since the last frame; setting a position worked out from the start would wipe this out.
    for (int i = 0; i < 60; ++i) {
        node->setPosition(node->getPosition().x, node->getPosition().y + 0.125f);
        frame();
    }
    EXPECT_NEAR(node->getPosition().x, 100, 1e-3);
    EXPECT_NEAR(node->getPosition().y, 7.5f, 1e-3);
}

TEST_F(ActionTest, ANodeThatFadesInIsInvisibleInTheFirstFrame)
{
    int drawn = -1;
    node->schedule(TimerCall([&](float) {
        // The second tick sees what the first frame left behind. Had the fade already been given
        // that frame's 1/60 s, the opacity would be about 4 instead of 0.
        if (drawn < 0) node->runAction(fadeIn(1));
        drawn = node->getOpacity();
    }));
    frames(2);
    EXPECT_EQ(drawn, 0);
}

TEST_F(ActionTest, EndlessActionsWithoutDurationRunOnceAFrame)
{
    int offs = 0, ons = 0;
    node->runAction(forever(sequence({call(Call<>([&] { ++offs; })), fadeOut(0), delay(0.5f),
                                      call(Call<>([&] { ++ons; })), fadeIn(0), delay(0.5f)})));
    // One round lasts 1 s, so 59 frames see both calls once, and 119 frames see the second round
    // begin.
    frames(59);
    EXPECT_EQ(offs, 1);
    EXPECT_EQ(ons, 1);
    frames(60);
    EXPECT_EQ(offs, 2);
    node->stopAllActions();

    // A round without duration could repeat endlessly within one frame, and one of 1e-7 s about
    // 166,000 times. The action has to stop after one round per frame.
    for (float hardlyAnyTime : {0.0f, 1e-7f}) {
        ons = 0;
        node->runAction(forever(sequence({call(Call<>([&] { ++ons; })), delay(hardlyAnyTime)})));
        frames(10);
        EXPECT_EQ(ons, 10);
        node->stopAllActions();
    }
}

TEST_F(ActionTest, AnActionStoppedByItsTagLeavesTheNodeInPlaceAndMakesNoFurtherCalls)
{
    for (int tag : {100, 100, 1999}) {
        auto action = sequence({moveBy(1, {60, 0}), tell("end")});
        action->setTag(tag);
        node->runAction(action);
    }
    frames(10);
    ASSERT_NE(node->getActionByTag(100), nullptr);
    // Both actions with tag 100 are stopped. Until here three moves have added 3 * 10 = 30; the
    // one left adds its remaining 50, giving 80.
    node->stopActionByTag(100);
    EXPECT_EQ(node->getActionByTag(100), nullptr);
    EXPECT_FLOAT_EQ(node->getPosition().x, 30);
    frames(60);
    EXPECT_EQ(told, Told{"end"});
    EXPECT_NEAR(node->getPosition().x, 80, 1e-3);
}

TEST_F(ActionTest, AStepMayStopItsOwnSequence)
{
    auto panel = make<Node>();
    // Each of these interrupts the sequence from inside a group. Neither the group's other member
    // nor the step after the group may run then.
    struct {
        const char* name;
        std::function<void()> act;
    } cases[] = {
        {"stops it", [&] { panel->stopAllActions(); }},
        {"removes the node", [&] { panel->removeFromParent(); }},
        {"takes it out", [&] { panel->removeFromParent(false); }},
        {"removes the parent", [&] { node->removeFromParent(); }},
        {"pauses it", [&] { panel->pauseSchedulerAndActions(); }},
        {"drops the last hold",
         [&] {
             // After these two lines the test no longer holds the panel, so it may be destroyed
             // while its own action is still running.
             node->removeAllChildren();
             panel = nullptr;
         }},
    };
    for (auto& c : cases) {
        told.clear();
        // Some cases take nodes out of the tree, so it is put together again first.
        if (!node->getParent()) scene->addChild(node);
        if (!panel->getParent()) node->addChild(panel);
        auto last = tell("after");
        panel->runAction(sequence({delay(0.1f), together({call(Call<>(c.act)), last}), tell("after")}));
        frames(20);
        EXPECT_EQ(told, Told{}) << c.name;
        if (panel) panel->stopAllActions();
    }
}

TEST_F(ActionTest, WhenActionsEndTogetherTheFirstMayRemoveTheOtherNodes)
{
    std::vector<Ref<Node>> hearts{make<Node>(), make<Node>(), make<Node>()};
    for (auto& heart : hearts) {
        scene->addChild(heart);
        heart->runAction(sequence({moveTo(0.6f, {5, 5}), callWithNode(Call<Node*>([&](Node*) {
                                       told.push_back("arrived");
                                       // All three moves end in the same frame, yet the first
                                       // callback must keep the other two from being made.
                                       // `hearts` still holds the nodes.
                                       for (auto& each : hearts) each->removeFromParent();
                                   }))}));
    }
    frames(60);
    EXPECT_EQ(told, Told{"arrived"});
}

TEST_F(ActionTest, AnActionCanBeRestartedEvenFromItsOwnCallback)
{
    int rounds = 0;
    ActionRef kept;
    kept = sequence({moveBy(0.5f, {10, 0}), call(Call<>([&] {
                         if (++rounds < 3) node->runAction(kept);
                     })),
                     tell("after")});
    node->runAction(kept);
    frames(15);
    node->runAction(kept);  // starts again from the beginning
    EXPECT_EQ(node->getRunningActionCount(), 1);
    frames(29);
    EXPECT_EQ(rounds, 0);
    frames(61);
    // The 90 frames since the restart make three rounds of 0.5 s. Rounds one and two restart the
    // action in its callback, so `after` is reached in the third alone.
    EXPECT_EQ(rounds, 3);
    EXPECT_EQ(told, Told{"after"});
    // The 15 frames before the restart gave 5, and the three rounds 10 each.
    EXPECT_NEAR(node->getPosition().x, 35, 1e-3);
    node->runAction(kept);
    frames(30);
    EXPECT_EQ(rounds, 4);
    kept = nullptr;
}

TEST_F(ActionTest, ActionsStartedByACallbackBeginAtTheEndOfTheFrame)
{
    std::vector<Ref<Node>> others{make<Node>(), make<Node>(), make<Node>()};
    for (auto& other : others) scene->addChild(other);
    others[0]->runAction(delay(2));  // is before `node` in the manager's list; others[1] is after it
    node->runAction(sequence({delay(0.5f), call(Call<>([&] {
                                  for (auto& other : others) other->runAction(moveBy(0.5f, {30, 0}));
                              }))}));
    others[1]->runAction(delay(2));
    frames(30);
    // The call comes in frame 30, and the new moves get none of that frame's time, wherever their
    // nodes stand in the list. So 15 frames later they are all halfway.
    for (auto& other : others) EXPECT_EQ(other->getPosition().x, 0);
    frames(15);
    for (auto& other : others) EXPECT_NEAR(other->getPosition().x, 15, 1e-3);
    frames(15);
    for (auto& other : others) EXPECT_EQ(other->getPosition().x, 30);
}

TEST_F(ActionTest, AnAnimationShowsEachPictureForItsTime)
{
    auto sprite = make<Sprite>();
    scene->addChild(sprite);
    auto texture = make<Texture>(make<Image>(8, 8));
    auto picture = [&](float width) { return make<SpriteFrame>(texture, Rect(0, 0, width, 1)); };
    auto animation = make<Animation>(std::vector{picture(1), picture(2), picture(3)}, 0.1f);
    animation->addFrame(nullptr, 0.2f);  // null shows no new picture, but its time still passes
    sprite->runAction(sequence({animate(animation), tell("end")}));
    std::vector<float> shown{sprite->getContentSize().width};
    // Samples are taken at frames 5, 11, 17 and so on, each one frame before a multiple of 0.1 s.
    // The entry read before any frame shows that runAction sets the first picture at once.
    for (int i = 0; i < 6; ++i) {
        frames(5);
        shown.push_back(sprite->getContentSize().width);
        frames(1);
    }
    EXPECT_EQ(shown, (std::vector<float>{1, 1, 2, 3, 3, 3, 3}));
    EXPECT_EQ(told, Told{"end"});
    sprite->runAction(sequence({animate(nullptr), tell("end")}));  // a missing animation is skipped
    frames(1);
    EXPECT_EQ(told.size(), 2u);
}
