/*
 * Runs the real Desktop loop on SDL events made by hand and checks what reaches touches, lists,
 * text fields, music and the login. A test hands play() a list of steps; next() posts one to the
 * Director, which runs it and then posts the following one, until a quit event ends the loop. An
 * event that a step pushes is handled by the loop later, so its effect is checked in a later step,
 * often with an empty one between. The steps share the test's locals by reference, which works
 * because play() returns after the last of them.
 */
#include "host/desktop/Desktop.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "engine/input/TextField.h"
#include "engine/io/Audio.h"
#include "engine/scene/Director.h"
#include "kit/Game.h"
#include "ui/lists/ScrollingList.h"

using namespace engine;

namespace {

// Plays in the desktop's own window, with SDL's drivers for a machine without a display and a sound device.
class DesktopTest : public testing::Test {
protected:
    using Steps = std::vector<std::function<void()>>;

    DesktopTest()
    {
        // SDL reads these variables when its parts are started, so they must be set before play()
        // builds the Desktop.
        for (const char* driver : {"SDL_VIDEODRIVER", "SDL_AUDIODRIVER"}) setenv(driver, "dummy", 1);
        setenv("SDL_RENDER_DRIVER", "software", 1);
    }

    // Runs each step in a frame of its own, then closes the window.
    void play(const Steps& steps)
    {
        DesktopOptions options;
        options.folder = world.folder();
        Desktop desktop(options);
        // Posted before run(), which doesn't return until the quit event. Without a first step
        // nothing would post that event.
        next(steps, 0);
        EXPECT_EQ(desktop.run(), 0);
    }

    static void happens(SDL_Event event) { SDL_PushEvent(&event); }
    static void happens(SDL_WindowEventID what)
    {
        SDL_Event event{SDL_WINDOWEVENT};
        event.window.event = what;
        happens(event);
    }
    static void compose(const char* text)
    {
        SDL_Event event{SDL_TEXTEDITING};
        // The event holds a small fixed array, so a longer text would be cut, and it ends in a
        // zero either way.
        SDL_strlcpy(event.edit.text, text, sizeof event.edit.text);
        happens(event);
    }
    static void write(const char* text)
    {
        SDL_Event event{SDL_TEXTINPUT};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        happens(event);
    }
    static void press(SDL_Keycode key)
    {
        SDL_Event event{SDL_KEYDOWN};
        event.key.keysym.sym = key;
        happens(event);
    }

    // `x` and 100 are pixels of the window.
    static void useMouse(SDL_EventType what, uint32_t device, int x)
    {
        // The fields below are filled by position, in SDL's order. The 1 after the zero time is
        // the window's number, the one that SDL_GetWindowFromID(1) looks up in the tests.
        SDL_Event event{what};
        if (what == SDL_MOUSEMOTION)
            event.motion = {what, 0, 1, device, SDL_BUTTON_LMASK, x, 100, 0, 0};
        else
            event.button = {what, 0, 1, device, SDL_BUTTON_LEFT, 0, 1, 0, x, 100};
        happens(event);
    }

    // `x` and `y` are shares of the window.
    static void useFinger(SDL_EventType what, int64_t finger, float x, float y)
    {
        SDL_Event event{what};
        // The two zeros after the position are the movement since the last event, so a motion can
        // be understood from its position alone.
        event.tfinger = {what, 0, 1, finger, x, y, 0, 0, 1, 1};
        happens(event);
    }

    testkit::World world;

private:
    static void next(const Steps& steps, size_t step)
    {
        // `steps` is kept by reference and lives until play() ends; `step` is copied, because this
        // call is over before the lambda runs. With three steps, numbers 0 to 2 run and number 3
        // quits.
        Director::shared().post([&steps, step] {
            if (step == steps.size()) return happens(SDL_Event{SDL_QUIT});
            steps[step]();
            next(steps, step + 1);
        });
    }
};

// Takes every touch, and knows whether the game would have seen the last one move.
class Taker : public Object, public TargetedTouchHandler {
public:
    bool moved = false;
    bool ccTouchBegan(Touch*) override
    {
        // Forgets the touch before, so that one hand's drag isn't counted for the next.
        moved = false;
        return true;
    }
    void ccTouchMoved(Touch*) override { moved = true; }
};

// A list that fills the window.
class Strip : public Layer, public Scrollable {
public:
    // The sum of the scrolling so far; the test takes it and sets it back to 0 after a swipe.
    float way = 0;
    bool covers(Point) const override { return true; }
    void scrollOn(float on) override { way += on; }
};

// Knows the fingers that are down, by their numbers.
class Watcher : public Object, public MultiTouchHandler {
public:
    // Holds an entry from a finger's beginning to its end, so an empty map means that no touch was
    // left hanging.
    std::map<int, Point> fingers;
    void ccTouchesBegan(const TouchSet& touches) override { ccTouchesMoved(touches); }
    void ccTouchesMoved(const TouchSet& touches) override
    {
        for (auto& touch : touches) fingers[touch->getID()] = touch->getLocationInView();
    }
    void ccTouchesEnded(const TouchSet& touches) override
    {
        for (auto& touch : touches) fingers.erase(touch->getID());
    }
};

}  // namespace

// A mouse starts to drag somewhere between 5 and 8 pixels of the window, a fingertip between 15
// and 18. The limit can't be in units of the game: in the half-size window 5 pixels are 10 of the
// usual size and must not drag, while in the double one 8 pixels are just 4 and must.
TEST_F(DesktopTest, AHandTremblesByPixelsOfTheScreenAndAFingertipMoreThanAMouse)
{
    constexpr uint32_t kMouse = 0;
    const struct {
        float windowScale;
        uint32_t device;
        int slips;
        bool drags;
    } hands[] = {{1, kMouse, 5, false},
                 {1, kMouse, 8, true},
                 {0.5f, kMouse, 5, false},
                 {0.5f, kMouse, 8, true},
                 {2, kMouse, 5, false},
                 {2, kMouse, 8, true},
                 {1, SDL_TOUCH_MOUSEID, 15, false},
                 {1, SDL_TOUCH_MOUSEID, 18, true}};
    auto taker = make<Taker>();
    Steps steps{[&] { TouchDispatcher::shared().addTargeted(taker, -1000, true); }};
    for (auto& hand : hands) {
        // `hand` names an element of `hands`, which outlives play(), so the reference is still
        // good when the step runs after this loop.
        steps.push_back([&] {
            const DesktopOptions usual;
            SDL_SetWindowSize(SDL_GetWindowFromID(1), int(float(usual.width) * hand.windowScale),
                              int(float(usual.height) * hand.windowScale));
        });
        steps.push_back([&] {
            useMouse(SDL_MOUSEBUTTONDOWN, hand.device, 100);
            useMouse(SDL_MOUSEMOTION, hand.device, 100 + hand.slips);
            useMouse(SDL_MOUSEBUTTONUP, hand.device, 100 + hand.slips);
        });
        steps.push_back([] {});
        steps.push_back([&] {
            EXPECT_EQ(taker->moved, hand.drags) << hand.slips << " pixels, window x" << hand.windowScale;
        });
    }
    play(steps);
}

// SDL names each finger anew, and reports the first one as the mouse, too.
TEST_F(DesktopTest, TwoFingersOnATouchScreenAreTwoInTheGameAlsoInAWindowWithBars)
{
    const DesktopOptions usual;
    const Point first{100, 100}, second{float(usual.width) * 0.75f, float(usual.height) * 0.5f};
    using Fingers = std::map<int, Point>;
    auto watcher = make<Watcher>();
    Steps steps{[&] { TouchDispatcher::shared().addMulti(watcher, 0); }};
    // Counts on through both rounds, so the fingers are 57 and 58, then 59 and 60. The game must
    // still number them 0 and 1.
    int64_t name = 56;
    // Both rounds put the second finger on the same point of the game. With bars of half the usual
    // width the window is twice as wide, so 0.625 of it is 1.25 widths, and less the left bar of
    // 0.5 that leaves 0.75.
    for (auto [bar, x] : {std::pair{0, 0.75f}, {usual.width / 2, 0.625f}}) {
        steps.push_back(
            [&, bar] { SDL_SetWindowSize(SDL_GetWindowFromID(1), usual.width + 2 * bar, usual.height); });
        // `bar` and `x` are copied because they end with the loop's pass, before the step runs.
        // The first finger comes twice, as the mouse and as a finger, but may appear just once, at
        // the mouse's place.
        steps.push_back([&, bar, x] {
            useMouse(SDL_MOUSEBUTTONDOWN, SDL_TOUCH_MOUSEID, bar + 100);
            useFinger(SDL_FINGERDOWN, ++name, 0.1f, 0.1f);
            useFinger(SDL_FINGERDOWN, ++name, x, 0.5f);
        });
        steps.push_back([] {});
        steps.push_back([&, x] {
            EXPECT_EQ(watcher->fingers, (Fingers{{0, first}, {1, second}}));
            useFinger(SDL_FINGERMOTION, name, x, 0.75f);
        });
        steps.push_back([] {});
        steps.push_back([&, bar, x] {
            EXPECT_NEAR(watcher->fingers[1].y, float(usual.height) * 0.75f, 20);
            useMouse(SDL_MOUSEBUTTONUP, SDL_TOUCH_MOUSEID, bar + 100);
            // The steps share `name`, which by now is the second finger's number, so the first
            // finger's is one less.
            useFinger(SDL_FINGERUP, name - 1, 0.1f, 0.1f);
            useFinger(SDL_FINGERUP, name, x, 0.75f);
        });
        steps.push_back([] {});
        steps.push_back([&] { EXPECT_EQ(watcher->fingers, Fingers{}); });
    }
    play(steps);
}

TEST_F(DesktopTest, ATouchpadScrollsAListInTheMainDirectionOfTheSwipe)
{
    // The larger share decides and the other is dropped: (-0.9, -1) counts as vertical and gives
    // one notch, (1, 0.5) as horizontal. The vertical sign is turned round, the horizontal one is
    // kept.
    const struct {
        float x, y;
        int notches;  // towards the lower or right end
    } kSwipes[] = {{0, -1, 1}, {0, 1, -1}, {1, 0, 1}, {-1, 0, -1}, {-0.9f, -1, 1}, {1, 0.5f, 1}};
    auto list = make<Strip>();
    Steps steps{[&] {
        list->setTouchEnabled(true);
        // The high order puts the list above the rest of the scene.
        Director::shared().getRunningScene()->addChild(list, 1000000);
    }};
    for (auto& swipe : kSwipes) {
        steps.push_back([&] {
            // Just the precise values are set, as the fractions of a touchpad don't fit the
            // event's whole numbers.
            SDL_Event event{SDL_MOUSEWHEEL};
            event.wheel.preciseX = swipe.x;
            event.wheel.preciseY = swipe.y;
            happens(event);
        });
        steps.push_back([] {});
        steps.push_back([&] {
            EXPECT_FLOAT_EQ(std::exchange(list->way, 0), float(swipe.notches) * ScrollingList::kMouseNotch)
                << swipe.x << ' ' << swipe.y;
        });
    }
    play(steps);
}

// Losing the focus must turn the composed syllable into text of the field. Otherwise the empty
// composition that follows would erase it, and just the second syllable would be left.
TEST_F(DesktopTest, AWordThatIsBeingComposedStaysWhenAnotherWindowGetsTheFocus)
{
    auto field = make<TextField>("", TextStyle{});
    play({[&] { field->attachWithIME(); }, [] { compose("민"); },
          [] {
              happens(SDL_WINDOWEVENT_FOCUS_LOST);
              compose("");  // the input method begins anew
          },
          [] { happens(SDL_WINDOWEVENT_FOCUS_GAINED); }, [] { compose("수"); },
          [&] { EXPECT_EQ(field->describe(), "민수"); }});
}

// The key and its space arrive before the word they end. Taken in the order of arrival, the text
// would begin with the space. The same goes for Return: the last syllable must get into the field
// before the key detaches it.
TEST_F(DesktopTest, TheSpaceThatEndsAKoreanWordFollowsIt)
{
    auto field = make<TextField>("", TextStyle{});
    play({[&] { field->attachWithIME(); }, [] { compose("안"); },
          [] {
              press(SDLK_SPACE);
              write(" ");
              write("안");  // the input method delivers the word only now
              compose("");
          },
          [] { compose("녕"); },
          [] {
              press(SDLK_RETURN);
              write("녕");
          },
          [&] {
              EXPECT_EQ(field->getText(), "안 녕");
              EXPECT_FALSE(field->isAttached());
          }});
}

// No word follows this Return, since the composition ends empty. If the key were held back until
// the next text, it would come out with "x" or "好" and detach the field.
TEST_F(DesktopTest, AKeyThatEndsNoWordDoesNotWaitForTheNextOne)
{
    auto field = make<TextField>("", TextStyle{});
    play({[&] { field->attachWithIME(); }, [] { compose("ni"); }, [] { press(SDLK_RETURN); },
          [] {
              press(SDLK_x);
              write("x");
          },
          [] { compose(""); }, [] { compose("hao"); }, [] { write("好"); },
          [&] {
              EXPECT_EQ(field->getText(), "x好");
              EXPECT_TRUE(field->isAttached());
          }});
}

TEST_F(DesktopTest, ATextIsFinishedBeforeTheNewDayBegins)
{
    auto field = make<TextField>("", TextStyle{});
    // Read before the clock is replaced, so the new clock gives a fixed time two days ahead.
    const int64_t now = Clock::now().seconds;
    play({[&] { field->attachWithIME(); },
          [&] {
              Clock::replace([=] { return Clock::Time{now + 2 * kDay, 0}; });
              write("a");
          },
          [] {}, [] {},
          [&] {
              // The day has changed, but the login screen has to wait while the field is attached,
              // or the text being typed would be lost. Once it is detached and another key is
              // pressed, the screen appears.
              EXPECT_FALSE(world.shows("language_btnEng_D"));
              EXPECT_EQ(field->getText(), "a");
              field->detachWithIME();
              press(SDLK_a);
          },
          [] {}, [] {}, [&] { EXPECT_TRUE(world.shows("language_btnEng_D")); }});
}

TEST_F(DesktopTest, MusicBeginsAgainWhenTheSoundServerReturns)
{
    play({[] {
              Audio::shared().playMusic("BGM.ogg");
              EXPECT_TRUE(Mix_PlayingMusic());
              Mix_HaltMusic();  // the server has ended
              SDL_Event event{SDL_AUDIODEVICEREMOVED};
              // SDL keeps number 1 for its older way of opening sound, so 2 is the first device
              // opened the newer way, as SDL_mixer does.
              event.adevice.which = 2;
              happens(event);
          },
          [] {}, [] { EXPECT_TRUE(Mix_PlayingMusic()); }});
}

TEST_F(DesktopTest, AWindowThatIsShownAgainWithoutTheFocusLogsInAgain)
{
    // An SDL timer calls this again for as long as it returns the interval, and 0 ends it. It
    // waits until hiding the window has paused the game, then shows the window from outside the
    // game's steps.
    auto showOnceAway = [](uint32_t interval, void* window) -> uint32_t {
        if (!Director::shared().isPaused()) return interval;
        SDL_ShowWindow(static_cast<SDL_Window*>(window));
        return 0;
    };
    play({[&] {
              EXPECT_FALSE(world.shows("language_btnEng_D"));
              SDL_Window* window = SDL_GetWindowFromID(1);
              // No event gives the focus back later, so being shown must be enough to resume the
              // game and bring up the login.
              happens(SDL_WINDOWEVENT_FOCUS_LOST);
              SDL_HideWindow(window);
              SDL_AddTimer(10, showOnceAway, window);
          },
          [] {}, [] {}, [&] { EXPECT_TRUE(world.shows("language_btnEng_D")); }});
}
