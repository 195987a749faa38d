/*
 * Checks how the director swaps, pushes and pops scenes, runs timers and posted calls, and hands
 * out the back key. Rooms append a sign and their name to the list `told` when they enter, exit,
 * tick or die, and the tests compare that list after a known number of frames. Requests made
 * between frames take effect when the next frame runs, so the order of requests and `frame()`
 * calls decides each expected list. The list, the starting `scene` and the frame helpers are
 * inherited from Stage.
 */
#include "engine/scene/Director.h"

#include <thread>

#include "Stage.h"

using namespace engine;

namespace {

class Room : public Scene {
public:
    Room(std::string name, Told& told) : name_(std::move(name)), told_(told) {}
    ~Room() override { told_.push_back("~" + name_); }
    void onEnter() override { told_.push_back("+" + name_); }
    void onExit() override { told_.push_back("-" + name_); }
    void tick(float) { told_.push_back(name_); }
    // Records the room instead of drawing it. The value is static, so it outlives the room and
    // shows which one was drawn last.
    void visit() override { shown = name_; }

    static inline std::string shown;

private:
    std::string name_;
    Told& told_;
};

class DirectorTest : public Stage {
protected:
    Director& director = Director::shared();
    Ref<Scene> room(const std::string& name)
    {
        auto made = make<Room>(name, told);
        // The expected lists show that the frame in which a new room enters brings no tick yet:
        // two frames give "+logo" and one "logo".
        made->schedule(&Room::tick, 1 / 60.0f);
        return made;
    }
};

}  // namespace

TEST_F(DirectorTest, ASceneIsReplacedAtTheNextFrame)
{
    director.replaceScene(room("logo"));
    EXPECT_EQ(director.getRunningScene(), scene);
    frames(2);
    EXPECT_EQ(told, (Told{"+logo", "logo"}));
    // The old scene runs until the next frame. Of several requested scenes the last one is used.
    director.replaceScene(room("never"));
    director.replaceScene(room("town"));
    director.getRunningScene()->addChild(make<Node>(), 100, 30010);
    // The test keeps no reference to the room, so a request that is overridden destroys it at
    // once, before any frame and without entering it.
    EXPECT_EQ(told.back(), "~never");
    frames(2);
    EXPECT_EQ(told, (Told{"+logo", "logo", "~never", "-logo", "~logo", "+town", "town"}));
}

// Otherwise nodes that the new scene took from the old one would be missing in this frame's picture.
TEST_F(DirectorTest, ASceneReplacedAtTheStartOfAFrameIsDrawnInThatFrame)
{
    director.replaceScene(room("loading"));
    frame();
    EXPECT_EQ(Room::shown, "loading");
    director.post(Call<>([this] { director.replaceScene(room("town")); }));
    frame();
    EXPECT_EQ(Room::shown, "town");
}

// A popped scene is destroyed, while a paused one stays alive and keeps its timer. That is why
// "town" ticks in both frames after its return.
TEST_F(DirectorTest, APushedScenePausesTheOldSceneUntilItIsPopped)
{
    director.replaceScene(room("town"));
    frames(2);
    told.clear();
    director.pushScene(room("photos"));
    frames(3);
    EXPECT_EQ(told, (Told{"-town", "+photos", "photos", "photos"}));
    told.clear();
    director.popScene();
    frames(2);
    EXPECT_EQ(told, (Told{"-photos", "~photos", "+town", "town", "town"}));
    told.clear();
    director.popScene();  // the last scene can't be popped
    director.pushScene(room("photos"));
    frame();
    director.popScene();
    // "town" is dropped here before it could enter again, hence "~town" ahead of "-photos".
    director.replaceScene(room("login"));  // replaces both scenes
    frame();
    EXPECT_EQ(told, (Told{"-town", "+photos", "~town", "-photos", "~photos", "+login"}));
}

// A frame lasts 1/60 s, so the move of 60 per second reaches x = 1 after one frame despite the
// hundred paused ones. The timer's first call reports two running frames, 0.033 s, printed as
// 0.03.
TEST_F(DirectorTest, TimersDoNotMakeUpForAPause)
{
    scene->schedule(TimerCall([this](float seconds) { told.push_back(formatText("%0.2f", seconds)); }));
    scene->runAction(moveBy(1, {60, 0}));
    director.post(Call<>([this] { told.push_back("answer"); }));
    director.pause();
    director.pause();
    frames(100);
    EXPECT_EQ(told, Told{});
    director.resume();
    director.resume();
    frame();
    EXPECT_EQ(told, Told{"answer"});
    EXPECT_NEAR(scene->getPosition().x, 1, 1e-4);
    director.stopAnimation();
    long before = director.frames();
    frames(10);
    EXPECT_EQ(director.frames(), before);
    director.startAnimation();
    frame();
    EXPECT_EQ(told, (Told{"answer", "0.03"}));
}

// The first frame only starts the timer. A call posted by a running call waits for the following
// frame, so "third" comes after the first "timer".
TEST_F(DirectorTest, PostedCallsRunInOrderAtTheStartOfTheNextFrame)
{
    scene->schedule(TimerCall([this](float) { told.push_back("timer"); }));
    frame();
    director.post(Call<>([this] {
        told.push_back("first");
        director.post(Call<>([this] { told.push_back("third"); }));
    }));
    director.post(Call<>([this] { told.push_back("second"); }));
    // Joining before the frame makes the position of "thread" in the list certain.
    std::thread([this] { director.postFromThread([this] { told.push_back("thread"); }); }).join();
    EXPECT_EQ(told, Told{});
    frame();
    EXPECT_EQ(told, (Told{"first", "second", "thread", "timer"}));
    frame();
    EXPECT_EQ(told, (Told{"first", "second", "thread", "timer", "third", "timer"}));
}

TEST_F(DirectorTest, TheBackKeyGoesToTheLayersThatListen)
{
    class Window : public Layer {
    public:
        Window(std::string name, Told& told) : name_(std::move(name)), told_(told) {}
        void keyBackClicked() override
        {
            told_.push_back(name_);
            removeFromParent();
            // `below` is read after the window has left its parent, so the caller must keep the
            // window alive until the handler returns.
            if (below) below->removeFromParent();
        }
        Ref<Node> below;

    private:
        std::string name_;
        Told& told_;
    };
    std::vector<Ref<Window>> windows;
    for (auto* name : {"town", "closed with it", "front", "deaf", "elsewhere"}) {
        windows.push_back(make<Window>(name, told));
        windows.back()->setKeypadEnabled(name != std::string("deaf"));
        if (name != std::string("elsewhere")) scene->addChild(windows.back());
    }
    windows[2]->below = windows[1];
    // From here the test holds no window. "front" hears the key before "town", and the window it
    // removes is skipped although it was listening.
    windows.clear();
    director.backKey();
    EXPECT_EQ(told, (Told{"front", "town"}));
}

// Children are indented by two spaces, and "hidden" is added only for invisible nodes.
TEST_F(DirectorTest, ThePrintedTreeDescribesEachNode)
{
    auto node = make<Node>();
    node->setPosition(1.5f, -2);
    node->setVisible(false);
    scene->addChild(node, -5, 20070);
    EXPECT_EQ(director.printTree(),
              "Scene tag -1 z 0 at 0.00,0.00 size 960.00x640.00 scale 1.000,1.000 opacity 255\n"
              "  Node tag 20070 z -5 at 1.50,-2.00 size 0.00x0.00 scale 1.000,1.000 opacity 255 hidden\n");
}
