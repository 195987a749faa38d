/*
 * Checks how the touch dispatcher hands fingers to layers: in which order they are asked, who gets
 * the later events, and what happens when layers change during a touch. The tests feed finger
 * numbers and positions into the shared dispatcher and compare the lines that the layers add to
 * `told`. A single-touch layer is asked about one finger at a time and claims it by returning true
 * from ccTouchBegan, while a multi-touch layer gets sets of fingers. Time passes only when a test
 * steps a frame, which matters for the double taps.
 */
#include "engine/input/Touch.h"

#include "Stage.h"
#include "engine/input/WindowStack.h"

using namespace engine;

namespace {

// A single-touch layer that records its events.
class Pane : public Layer {
public:
    Pane(std::string name, Told& told) : name_(std::move(name)), told_(told) {}
    void registerWithTouchDispatcher() override
    {
        // Priority and swallowing are handed over here, so changing the fields later has no effect
        // until the layer registers again.
        TouchDispatcher::shared().addTargeted(this, priority, swallows);
    }
    bool ccTouchBegan(Touch* touch) override
    {
        tell("began", touch);
        return claims;
    }
    void ccTouchMoved(Touch* touch) override { tell("moved", touch); }
    void ccTouchEnded(Touch* touch) override { tell("ended", touch); }
    void ccTouchCancelled(Touch* touch) override { tell("cancelled", touch); }

    int priority = 0;
    // `claims` is read at each new touch, so a test can change it between two fingers.
    bool swallows = true, claims = false;
    std::function<void(const std::string&)> then;

private:
    void tell(const std::string& what, Touch* touch)
    {
        // Finger 0 is recorded without its number: "pane began" is finger 0 and "pane began2" is
        // finger 2.
        told_.push_back(name_ + " " + what + (touch->getID() ? std::to_string(touch->getID()) : ""));
        // Runs in the midst of the dispatch, once the line is recorded, so a test can change
        // layers or send further events from here.
        if (then) then(what);
    }
    std::string name_;
    Told& told_;
};

// A multi-touch layer that records its events.
class Field : public Layer {
public:
    explicit Field(Told& told) : told_(told) { setTouchEnabled(true); }
    void ccTouchesBegan(const TouchSet& touches) override { tell("began", touches); }
    void ccTouchesMoved(const TouchSet& touches) override { tell("moved", touches); }
    void ccTouchesEnded(const TouchSet& touches) override { tell("ended", touches); }
    void ccTouchesCancelled(const TouchSet& touches) override { tell("cancelled", touches); }

private:
    void tell(const char* what, const TouchSet& touches)
    {
        std::string line = what;
        for (auto& touch : touches) {
            // Locations have y pointing up, while the positions fed in have it pointing down. A
            // finger that goes from {90, 90} to {91, 88} is therefore recorded as 1.0,2.0.
            Point by = touch->getLocation() - touch->getPreviousLocation();
            line += formatText(" %d:%0.1f,%0.1f", touch->getID(), by.x, by.y);
        }
        told_.push_back(line);
    }
    Told& told_;
};

class TouchTest : public Stage {
protected:
    Ref<Pane> pane(const std::string& name, int priority = 0, Node* parent = nullptr, bool swallows = true)
    {
        auto made = make<Pane>(name, told);
        made->priority = priority;
        made->swallows = swallows;
        // Has to follow the two assignments above, because registering reads both. Without a
        // parent the layer goes straight into the scene.
        made->setTouchEnabled(true);
        (parent ? parent : scene.get())->addChild(made);
        return made;
    }
    // Presses and releases finger 0 and returns just the lines of this tap. Two calls without a
    // frame in between count as a double tap.
    Told tap(Point at = {5, 5})
    {
        told.clear();
        touches().began({{0, at}});
        touches().ended({{0, at}});
        return told;
    }
    static TouchDispatcher& touches() { return TouchDispatcher::shared(); }
};

}  // namespace

TEST_F(TouchTest, TouchesGoToTheLowestPriorityNumberThenToTheNewestHandler)
{
    // A window with several layers, one inside another, all with the same priority.
    auto window = make<Layer>();
    auto shell = pane("window", -128, window);
    auto catcher = pane("catcher", -128, shell);
    auto list = pane("list", -128, shell);
    auto cell = pane("cell", -128, list);
    pane("button", -128, cell);
    pane("town", 0);
    scene->addChild(window);
    // The lower number puts it in front, though the button has the same scene and a deeper place.
    // Within the window the outer layers register before the inner ones, so the innermost is the
    // newest and is asked first.
    pane("dialogue", -228);
    EXPECT_EQ(tap(), (Told{"dialogue began", "button began", "cell began", "list began", "catcher began",
                           "window began", "town began"}));

    // A handler that is enabled again or added again is registered last.
    catcher->setTouchEnabled(false);
    catcher->setTouchEnabled(true);
    scene->removeChild(window, false);
    // Registers the window's layers anew from the outside in, so the catcher, which had just
    // become the newest, falls back behind the list.
    scene->addChild(window);
    // Puts this one layer behind the town's 0, while the layers inside it keep their -128.
    touches().setPriority(shell, 5);
    EXPECT_EQ(tap(), (Told{"dialogue began", "button began", "cell began", "list began", "catcher began",
                           "town began", "window began"}));
}

TEST_F(TouchTest, AListThatComesLateStaysBehindTheWindowInFront)
{
    class Windows : public Layer, public WindowStack {};
    auto windows = make<Windows>();
    scene->addChild(windows);
    auto profile = make<Layer>(), alert = make<Layer>();
    windows->addChild(alert, 2);
    pane("answer", -128, alert);
    // Comes later but lower than the alert. By age alone its list would be asked before the
    // answer, so the order 2 before 1 within the window stack has to decide.
    windows->addChild(profile, 1);
    pane("list", -128, profile);
    EXPECT_EQ(tap(), (Told{"answer began", "list began"}));
}

TEST_F(TouchTest, AHandlerThatClaimsATouchGetsItsLaterEvents)
{
    auto below = pane("below");
    auto list = pane("list");
    auto cell = pane("cell", 0, nullptr, false);  // doesn't swallow, so the list gets the same finger
    scene->addChild(make<Field>(told));
    below->claims = list->claims = cell->claims = true;
    touches().began({{0, {5, 5}}});
    // Even a quarter of a unit is passed on as a movement.
    touches().moved({{0, {5, 5.25f}}});
    touches().cancelled();
    // The list swallows the finger, so neither the layer below nor the multi-touch layer hears of
    // it, although the former would claim it.
    EXPECT_EQ(told, (Told{"cell began", "list began", "cell moved", "list moved", "cell cancelled",
                          "list cancelled"}));
}

TEST_F(TouchTest, TheDispatcherKnowsWhichNodeTookAFinger)
{
    auto window = pane("window", -1), town = pane("town");
    window->claims = true;
    touches().began({{0, {5, 5}}});
    EXPECT_EQ(touches().takerOf(0), window);
    scene->removeChild(window, true);
    window = nullptr;
    // The dispatcher must not hand out a pointer to the removed window, even though the finger is
    // still down.
    EXPECT_EQ(touches().takerOf(0), nullptr);
    touches().ended({{0, {5, 5}}});
    touches().began({{0, {5, 5}}});
    EXPECT_EQ(touches().takerOf(0), nullptr) << "the town let the finger pass";
}

TEST_F(TouchTest, HiddenHandlersGetNoTouches)
{
    // `asked` tells whether the pane still gets the touch. Full transparency doesn't keep it from
    // being asked, unlike the other four ways.
    struct {
        const char* name;
        std::function<void(Pane*)> hide;
        bool asked;
    } cases[] = {
        {"hidden", [](Pane* pane) { pane->setVisible(false); }, false},
        {"in a hidden one", [](Pane* pane) { pane->getParent()->setVisible(false); }, false},
        {"transparent", [](Pane* pane) { pane->setOpacity(0); }, true},
        {"switched off", [](Pane* pane) { pane->setTouchEnabled(false); }, false},
        {"taken out", [](Pane* pane) { pane->removeFromParent(); }, false},
    };
    for (auto& c : cases) {
        auto parent = make<Node>();
        scene->addChild(parent);
        auto one = pane("pane", 0, parent);
        c.hide(one);
        EXPECT_EQ(tap().size(), c.asked ? 1u : 0u) << c.name;
        parent->removeFromParent();
    }
    auto never = make<Pane>("never shown", told);  // registered, but not in the scene yet
    never->registerWithTouchDispatcher();
    EXPECT_EQ(tap(), Told{});
    scene->addChild(never);
    // Entering the scene is enough, as the earlier registration is still there.
    EXPECT_EQ(tap(), Told{"never shown began"});
}

TEST_F(TouchTest, HandlersMayBeAddedAndRemovedDuringAnEvent)
{
    auto below = pane("below");
    auto window = pane("window");
    window->claims = true;
    window->then = [&](const std::string& what) {
        // The new pane must not be asked about the touch during which it is added.
        if (what == "began") pane("new");
        if (what != "ended") return;
        below->removeFromParent();
        below = nullptr;
        window->removeFromParent();
        window = nullptr;  // the window lives until its callback returns
        pane("next");
    };
    EXPECT_EQ(tap(), (Told{"window began", "window ended"}));
    // "next" was added after "new" and is therefore asked first.
    EXPECT_EQ(tap(), (Told{"next began", "new began"}));
}

TEST_F(TouchTest, AHandlerWhosePriorityChangesDuringATouchStillGetsItsEnd)
{
    auto below = pane("below");
    auto above = pane("above", 0, nullptr, false);
    below->claims = above->claims = true;
    above->then = [&](const std::string& what) {
        // Changes the order while the end of the touch is being handed out. The layer must neither
        // be skipped nor told twice.
        if (what == "ended") touches().setPriority(below, -128);
    };
    EXPECT_EQ(tap(), (Told{"above began", "below began", "above ended", "below ended"}));
    // Now in front and swallowing, the lower layer leaves nothing for the other one.
    EXPECT_EQ(tap(), (Told{"below began", "below ended"}));
}

TEST_F(TouchTest, AHandlerDisabledDuringATouchGetsNoMoreOfItsEvents)
{
    auto field = make<Field>(told);
    scene->addChild(field);
    auto one = pane("pane", 0, nullptr, false);
    one->claims = true;
    touches().began({{0, {5, 5}}});
    // One line from each, because the pane claims the finger without swallowing it.
    EXPECT_EQ(told.size(), 2u);
    told.clear();
    for (Layer* layer : {static_cast<Layer*>(one), static_cast<Layer*>(field)}) {
        layer->setTouchEnabled(false);
        // The layer is registered again, but the new registration has no share in the finger that
        // is already down.
        layer->setTouchEnabled(true);
    }
    touches().moved({{0, {6, 6}}});
    touches().ended({{0, {6, 6}}});
    EXPECT_EQ(told, Told{});
    touches().began({{0, {5, 5}}});
    EXPECT_EQ(told, (Told{"pane began", "began 0:0.0,0.0"}));
}

TEST_F(TouchTest, MultiTouchHandlersGetAllFingersThatWereNotSwallowed)
{
    auto field = make<Field>(told);
    scene->addChild(field);
    auto button = pane("button", -128);
    touches().began({{0, {10, 10}}, {1, {90, 90}}});
    told.clear();
    // Claims finger 2 alone, so the multi-touch layer never hears of that one.
    button->claims = true;
    touches().began({{2, {50, 50}}});
    button->claims = false;
    // A movement reports all fingers that the multi-touch layer holds, so finger 0 is listed with
    // 0.0,0.0. Beginnings and ends list just the fingers they concern.
    touches().moved({{1, {91, 88}}});
    touches().moved({{0, {11, 10}}, {1, {91, 88}}});
    touches().moved({{2, {51, 50}}});
    touches().began({{3, {1, 1}}});
    touches().ended({{0, {11, 10}}, {2, {51, 50}}});
    // Fingers 1 and 3 are still down and get cancelled together.
    touches().cancelled();
    EXPECT_EQ(told, (Told{"button began2", "moved 0:0.0,0.0 1:1.0,2.0", "moved 0:1.0,0.0 1:0.0,0.0",
                          "button moved2", "button began3", "began 3:0.0,0.0", "button ended2",
                          "ended 0:0.0,0.0", "cancelled 1:0.0,0.0 3:0.0,0.0"}));
}

TEST_F(TouchTest, ATouchIsOneObjectWithItsPreviousLocations)
{
    Ref<Touch> first;
    touches().hooks.beforeBegan = [&](Touch* touch) { first = touch; };
    touches().hooks.afterEnded = [&](Touch* touch) {
        EXPECT_EQ(touch, first);
        EXPECT_EQ(touch->getLocationInView(), (Point{30, 50}));
        // The view is 640 high, so 640 - 50 = 590. In the same way the previous y of 40 becomes
        // 600 and the first y of 20 becomes 620. The end brings a new position of its own, without
        // a movement before it.
        EXPECT_EQ(touch->getLocation(), (Point{30, 590}));
        EXPECT_EQ(touch->getPreviousLocation(), (Point{30, 600}));
        EXPECT_EQ(touch->getStartLocation(), (Point{10, 620}));
        told.push_back("after");
    };
    pane("pane");
    touches().began({{0, {10, 20}}});
    touches().moved({{0, {30, 40}}});
    touches().ended({{0, {30, 50}}});
    // The pane didn't claim the finger and hears nothing after the beginning, yet the hooks still
    // run.
    EXPECT_EQ(told, (Told{"pane began", "after"}));
}

TEST_F(TouchTest, ANewSceneOrAPauseEndsAllTouches)
{
    auto old = pane("old");
    old->claims = true;
    touches().began({{0, {5, 5}}});
    Director::shared().replaceScene(make<Scene>());
    // The scene has changed after this frame. The old layer gets neither an end nor a
    // cancellation.
    frame();
    touches().ended({{0, {5, 5}}});
    EXPECT_EQ(told, Told{"old began"});

    told.clear();
    // pane() adds to `scene`, so it has to be the scene that now runs.
    scene = Director::shared().getRunningScene();
    pane("new")->claims = true;
    touches().began({{0, {5, 5}}});
    // Pausing cancels the finger at once. The touch that begins during the pause is ignored, and
    // so is its end after the pause.
    Director::shared().pause();
    touches().ended({{0, {5, 5}}});
    touches().began({{0, {5, 5}}});
    Director::shared().resume();
    touches().ended({{0, {5, 5}}});
    EXPECT_EQ(told, (Told{"new began", "new cancelled"}));
}

TEST_F(TouchTest, TheSecondTapOfADoubleTapOnlyReachesWhatTheFirstOneHit)
{
    auto button = pane("button");
    button->claims = true;
    EXPECT_EQ(tap(), (Told{"button began", "button ended"}));
    EXPECT_EQ(tap(), (Told{"button began", "button ended"}));

    auto opened = pane("opened");
    opened->claims = true;
    // The tap before hit the button, so this one may begin but is cancelled instead of ended, and
    // the layer doesn't act on it.
    EXPECT_EQ(tap(), (Told{"opened began", "opened cancelled"}));
    frame(1);
    EXPECT_EQ(tap(), (Told{"opened began", "opened ended"}));

    scene->addChild(make<Field>(told));
    opened->setTouchEnabled(false);
    button->setTouchEnabled(false);
    // The tap before went to `opened`, which is now disabled. The multi-touch layer behind it
    // isn't told anything, not even a beginning.
    EXPECT_EQ(tap(), Told{}) << "the town got the tap that closed a window";
    frame(1);
    EXPECT_EQ(tap(), (Told{"began 0:0.0,0.0", "ended 0:0.0,0.0"}));
}

TEST_F(TouchTest, ATapSoonAfterASlowPressDoesNotReachWhatThePressOpened)
{
    pane("button")->claims = true;
    touches().began({{0, {5, 5}}});
    frame(1);
    // The time that counts starts with this release: the press itself lasted a second, yet a tap
    // 0.2 seconds later is still refused.
    touches().ended({{0, {5, 5}}});

    pane("opened")->claims = true;
    frame(0.2f);
    EXPECT_EQ(tap(), (Told{"opened began", "opened cancelled"}));
    frame(0.2f);
    EXPECT_EQ(tap(), (Told{"opened began", "opened ended"}));
}

TEST_F(TouchTest, TheSecondTapOfADoubleTapHitsNothingElseInAMultiTouchHandlerEither)
{
    struct Town : Layer {
        // A multi-touch handler finds out by itself what lies under the finger, so it has to ask
        // the dispatcher whether that may be hit. Null stands for nothing in particular.
        void ccTouchesBegan(const TouchSet&) override { wasHit = touches().mayHit(under); }
        const Node* under = nullptr;
        bool wasHit = false;
    };
    auto town = make<Town>();
    town->setTouchEnabled(true);
    scene->addChild(town);
    const auto villager = make<Node>(), other = make<Node>();
    // The rows run in order, 0.3 seconds apart, and each result depends on the taps before. In the
    // fourth row the villager was hit shortly before at the same place, so the other node is
    // refused. The last tap lies 20 units to the right, too far away to be the second half of a
    // double tap.
    struct {
        const Node* under;
        bool isHit;
        const char* why;
        Point at{5, 5};
    } taps[] = {{nullptr, true, "the first tap"},
                {villager, true, "the tap before hit nothing that can vanish"},
                {villager, true, "the same"},
                {other, false, "the tap before was for the villager"},
                {nullptr, true, "a refused tap isn't the first one of a double tap"},
                {villager, true, "the tap before hit nothing"},
                {other, true, "it stands beside the villager", {25, 5}}};
    for (auto& one : taps) {
        town->under = one.under;
        tap(one.at);
        EXPECT_EQ(town->wasHit, one.isHit) << one.why;
        frame(0.3f);
    }
}

TEST_F(TouchTest, WhatAnEndingTouchCancelsDoesNotEndInTheSameFrame)
{
    auto button = pane("button");
    button->claims = true;
    button->then = [](const std::string& event) {
        // Cancels finger 1 while the ends of both fingers are being handed out. It must then get
        // no end as well.
        if (event == "ended") touches().cancelled();
    };
    touches().began({{0, {5, 5}}, {1, {9, 9}}});
    touches().ended({{0, {5, 5}}, {1, {9, 9}}});
    EXPECT_EQ(told, (Told{"button began", "button began1", "button ended", "button cancelled1"}));
}
