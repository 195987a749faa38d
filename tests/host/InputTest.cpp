/*
 * Checks how presses, moves and releases become touch events in a scene, and how a mouse and its
 * wheel act as fingers. The fixture puts a Field into the running scene, and the tests compare
 * what it recorded. Input comes in three ways: through World, whose events arrive with the next
 * step, through a Fingers object, which hands them over on deliver, and through a Pinch, which
 * plays a turn of the wheel frame by frame with two fingers. Tests about lists replace the Field
 * with a List before the first press.
 */
#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/input/Menu.h"
#include "engine/scene/Director.h"
#include "host/desktop/Pinch.h"
#include "kit/Game.h"
#include "ui/lists/Scrollable.h"

using namespace engine;

namespace {

// Records the touch events of all fingers, where the first one is and how far it moves, and the distance
// between the first two.
class Field : public Layer {
public:
    std::vector<std::string> heard;
    Point at;
    std::vector<float> moves, distances;

    Field() { setTouchEnabled(true); }
    void ccTouchesBegan(const TouchSet& touches) override { hear("began", touches); }
    void ccTouchesMoved(const TouchSet& touches) override
    {
        hear("moved", touches);
        // Follows just the first touch of the event, and sideways: the way from its previous place
        // to the present one.
        moves.push_back(touches[0]->getLocation().x - touches[0]->getPreviousLocation().x);
        // The distance is signed, so the tests put the second finger to the right of the first.
        if (touches.size() == 2)
            distances.push_back(touches[1]->getLocation().x - touches[0]->getLocation().x);
    }
    void ccTouchesEnded(const TouchSet& touches) override { hear("ended", touches); }

private:
    void hear(const char* what, const TouchSet& touches)
    {
        heard.push_back(formatText("%s %d", what, touches.size()));
        at = touches.front()->getLocationInView();
    }
};

// The mouse takes it for a list.
class List : public Field, public Scrollable {
    // Covers any point, so a press counts as one on a list wherever it lands.
    bool covers(Point) const override { return true; }
    void scrollOn(float) override {}
};

class InputTest : public testing::Test {
protected:
    // Declared first, so that the world stands before the scene and the field are made and
    // outlives them.
    testkit::World world;
    Ref<Scene> scene = make<Scene>();
    Ref<Field> field = make<Field>();

    InputTest()
    {
        Director::shared().replaceScene(scene);
        scene->addChild(field);
    }
    using Heard = std::vector<std::string>;
};

}  // namespace

TEST_F(InputTest, FingersThatLandInOneFrameShareOneEvent)
{
    world.down(0, 100, 100);
    world.down(1, 200, 100);
    // Nothing is heard before the frame ends. This is what lets the second finger join the first
    // one's event.
    EXPECT_EQ(field->heard, Heard{});
    world.step();
    world.move(0, 90, 100);
    world.move(1, 210, 100);
    world.up(0, 90, 100);
    world.step();
    world.down(0, 50, 50);
    world.step();
    // The moves and the release fall into one frame, yet the move of both fingers is told before
    // the first one ends. After that, finger 0 can land again as a new touch.
    EXPECT_EQ(field->heard, (Heard{"began 2", "moved 2", "ended 1", "began 1"}));
}

TEST_F(InputTest, AMouseThatReportsManyPlacesInOneFrameMovesOnce)
{
    world.down(0, 100, 100);
    for (float x = 101; x <= 116; ++x) world.move(0, x, 100);
    world.step();
    EXPECT_EQ(field->heard, (Heard{"began 1", "moved 1"}));
    EXPECT_EQ(field->at, (Point{116, 100}));
}

TEST_F(InputTest, AHandThatTremblesOnTheMouseStillClicks)
{
    Fingers mouse;
    auto moveTo = [&](float x) { mouse.move(0, {x, 101}), mouse.deliver(); };
    // The 6 is how far the hand may stray before it drags. The places 101, 103 and 99 stay within
    // it, while 107 is 7 points away.
    mouse.down(0, {100, 100}, 6);
    for (float x : {101, 103, 99}) moveTo(x);
    EXPECT_EQ(field->heard, (Heard{"began 1"}));
    for (float x : {107, 109}) moveTo(x);  // once it drags, each step counts
    mouse.up(0, {109, 101});
    mouse.deliver();
    EXPECT_EQ(field->heard, (Heard{"began 1", "moved 1", "moved 1", "ended 1"}));
    // The first movement counts from the place of the press, 107 - 100 = 7, and the next from
    // there, 109 - 107 = 2.
    EXPECT_EQ(field->moves, (std::vector<float>{7, 2}));
}

TEST_F(InputTest, TwoFingersBeginToZoomWithoutAJump)
{
    Fingers hand;
    hand.down(0, {300, 100}, 16);
    hand.down(1, {400, 100}, 16);
    // Both fingers move 4 points a round, so the distance grows by 8, from 100 to 180 in the end.
    for (float way = 0; way <= 40; way += 4) {
        hand.move(0, {300 - way, 100});
        hand.move(1, {400 + way, 100});
        hand.deliver();
    }
    ASSERT_GT(field->distances.size(), 3u);
    float before = 100;
    // The exchange returns the distance before and stores the new one, so each step is compared
    // with its predecessor and the first with the 100 of the press. Had the movement been held
    // back and then made up for at once, one step would exceed 8.
    for (float distance : field->distances) EXPECT_LE(distance - std::exchange(before, distance), 8);
    EXPECT_GT(before, 140);
}

// A list glides by the length of the last movement.
TEST_F(InputTest, AListIsThrownAsFastAsTheHandMovesWhateverTheMouseAndTheMachine)
{
    constexpr float kWay = 480, kSpeed = 600, kPhone = 60;  // points, points a second, frames a second
    constexpr struct {
        float frame;  // in seconds
        int reports;  // of the mouse, in a frame
        float pause;  // before it lets go
        // The expected length of the last movement in points: 600 / 60 = 10 for a moving hand, and
        // 0 after a rest.
        float last;
    } kHands[] = {
        {1 / 60.0f, 1, 0, kSpeed / kPhone},
        {1 / 60.0f, 16, 0, kSpeed / kPhone},
        {0.1f, 1, 0, kSpeed / kPhone},
        {0.2f, 200, 0, kSpeed / kPhone},
        {1 / 60.0f, 2, 0.2f, 0},
    };
    scene->removeChild(field);
    // The assertions read the record through field, so it has to point to the new list.
    scene->addChild(field = make<List>());
    for (auto& [frame, reports, pause, last] : kHands) {
        SCOPED_TRACE(formatText("%d reports in frames of %g s", reports, frame));
        Fingers mouse;
        auto pass = [&](float seconds) { world.step(seconds), mouse.deliver(); };
        mouse.down(0, {100, 100}, 6);
        pass(1);
        float x = 100;
        while (x < 100 + kWay) {
            pass(frame);
            // Spreads the way of a frame over the reports. In a frame of 0.1 s a single report
            // jumps 60 points, and the last movement must still come out as 10.
            for (int i = 0; i < reports; ++i) mouse.move(0, {x += kSpeed * frame / float(reports), 100});
        }
        if (pause > 0) pass(pause);
        mouse.up(0, {x, 100});
        mouse.deliver();
        EXPECT_NEAR(field->moves.back(), last, 1);
        EXPECT_NEAR(field->at.x, x, 0.01f);
    }
}

TEST_F(InputTest, AListDoesntFlyAwayWhenTheClockIsSetBackOrAFrameTakesLong)
{
    scene->removeChild(field);
    scene->addChild(field = make<List>());
    Fingers mouse;
    mouse.down(0, {100, 100}, 6);
    for (float x : {200, 300, 310, 320}) {
        // Sets the clock back by a second between two movements, so the time that passed appears
        // negative.
        if (x == 310) world.setClock(Clock::now().seconds - 1);
        mouse.move(0, {x, 100});
        world.step(), mouse.deliver();
    }
    mouse.up(0, {330, 100});
    mouse.deliver();
    EXPECT_NEAR(field->moves.back(), 10, 1);

    world.step(0.1f);  // the mouse's events of that time arrive together
    mouse.down(0, {100, 100}, 6);
    mouse.up(0, {160, 100});
    mouse.deliver();
    // 60 points in 0.1 s are 600 a second, which makes 10 points in a frame of a sixtieth of a
    // second.
    EXPECT_NEAR(field->moves.back(), 10, 1);
}

TEST_F(InputTest, WhatIsDraggedFollowsTheMouseToWhereItLetsGo)
{
    Fingers mouse;
    mouse.down(0, {100, 100}, 6);
    for (float x : {130, 160, 180}) {
        mouse.deliver();
        // The last report of a round changes just the height. The sideways way up to it must still
        // be counted.
        for (Point at : {Point{x - 5, 100}, Point{x, 100}, Point{x, 101}}) mouse.move(0, at);
    }
    mouse.up(0, {180, 100});
    mouse.deliver();
    // The rounds deliver what the round before reported: 100 to 130, then 130 to 160. The last 20
    // points arrive together with the release at 180.
    EXPECT_EQ(field->moves, (std::vector<float>{30, 30, 20}));
}

TEST_F(InputTest, AClickThatSlipsOffAButtonStillPressesItAndADragDoesNot)
{
    std::string pressed;
    auto menu = make<Menu>();
    for (float x : {100, 200}) {
        auto picture = make<Node>();
        picture->setContentSize({100, 100});
        auto item = make<ImageItem>(picture, nullptr,
                                    [&pressed, x](Node*) { pressed += x == 100 ? "left " : "right "; });
        item->setPosition(x, 320);
        menu->addChild(item);
    }
    scene->addChild(menu);
    Fingers mouse;
    // Both presses begin on the left button, 2 points from its edge at 150. The release at 152 is
    // a slip of 4 points and presses the left one. The release at 170 is a drag of 22 points, so
    // the button under its end is pressed instead.
    for (float end : {152, 170}) {
        mouse.down(0, {148, 320}, 6);
        mouse.up(0, {end, 320});
        mouse.deliver();
        world.step(0.5f);
    }
    EXPECT_EQ(pressed, "left right ");
}

TEST_F(InputTest, TheMouseWheelPinchesInSmallSteps)
{
    Pinch pinch;
    pinch.turn({480, 320}, 1, 0.5f, 2);
    while (pinch.isDown()) pinch.frame();
    EXPECT_EQ(field->heard.front(), "began 2");
    EXPECT_EQ(field->heard.back(), "ended 2");
    auto& distances = field->distances;
    ASSERT_GT(distances.size(), 3u);
    // No step may enlarge the picture by 5 percent or more, although the whole notch brings over 8
    // percent.
    for (size_t i = 1; i < distances.size(); ++i) EXPECT_LT(distances[i] / distances[i - 1], 1.05f);
    EXPECT_GT(distances.back() / distances.front(), 1.08f);

    distances.clear();
    pinch.turn({480, 320}, -2, 0.5f, 2);
    while (pinch.isDown()) pinch.frame();
    EXPECT_LT(distances.back() / distances.front(), 0.85f);
}

TEST_F(InputTest, ScrollingSidewaysTouchesNothingInTheTown)
{
    Pinch pinch;
    pinch.turn({480, 320}, 0, 0.5f, 2);
    pinch.frame();
    EXPECT_EQ(field->heard, Heard{});
}

TEST_F(InputTest, AWheelThatTurnsBackTakesBackItsNotchesFromTheLargestPictureOnwards)
{
    constexpr float kNotch = 1.15f, kLargest = 2;
    // Notches beyond the limit must not be stored up. After 35 forward the size stands at 2, and
    // one back gives 2 / 1.15, about 1.74. Within the limits the notches add up: 4 forward and 1
    // back leave 1.15 to the third power, about 1.52.
    for (auto [forward, back, size] : {std::tuple{35.0f, -1.0f, kLargest / kNotch},
                                       {-35.0f, 1.0f, kNotch / kLargest},
                                       {4.0f, -1.0f, std::pow(kNotch, 3.0f)},
                                       {1.0f, -1.0f, 1.0f}}) {
        SCOPED_TRACE(forward);
        field->distances.clear();
        Pinch pinch;
        // Both turns come before the first frame, so the second one meets a pinch that is still
        // under way.
        for (float notches : {forward, back}) pinch.turn({480, 320}, notches, 1 / kLargest, kLargest);
        while (pinch.isDown()) pinch.frame();
        ASSERT_FALSE(field->distances.empty()) << "two fingers that don't move tap";
        // A size of 1 stands for a distance of 16 points, so the first case ends at about 27.8.
        EXPECT_NEAR(field->distances.back(), 16 * size, 0.1f);
    }
}

TEST_F(InputTest, TheMouseWheelPressesNoButton)
{
    int pressed = 0;
    auto picture = make<Node>();
    picture->setContentSize({200, 100});
    auto item = make<ImageItem>(picture, nullptr, [&](Node*) { ++pressed; });
    item->setPosition(480, 320);
    scene->addChild(make<Menu>(std::vector<Ref<MenuItem>>{item}));
    Pinch pinch;
    pinch.turn({480, 320}, 1, 0.5f, 2);
    while (pinch.isDown()) pinch.frame();
    EXPECT_EQ(pressed, 0);
    EXPECT_FALSE(item->isSelected());
    // A real tap at the same place shows that the button can be pressed, without which the zero
    // above would prove nothing.
    world.tap(480, 320);
    EXPECT_EQ(pressed, 1);
}
