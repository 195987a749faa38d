/*
 * Presses menus, toggles and sliders with simulated fingers and checks which callbacks run and
 * what the items show. Buttons append their name to events when activated, and taken() hands over
 * that list and empties it, so a check sees just what happened since the one before. Items are
 * placed from the lower left while the World's touches count from the top of a window 640 high, so
 * a button at height 100 is touched at 540. SliderTest builds on the same fixture and records the
 * values that its slider reports.
 */
#include "engine/input/Menu.h"

#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "kit/Game.h"

using namespace engine;

namespace {

class MenuTest : public testing::Test {
protected:
    // Declared before the scene, so it is constructed first and destroyed last.
    testkit::World world;
    Ref<Scene> scene = make<Scene>();
    std::vector<std::string> events;

    MenuTest() { Director::shared().replaceScene(scene); }

    // A bare node with a size serves as a picture, so that no image file is needed.
    static Ref<Node> picture(float width, float height)
    {
        auto node = make<Node>();
        node->setContentSize({width, height});
        return node;
    }
    // A button of 100 × 50. x and y are its middle, counted from the lower left.
    Ref<ImageItem> button(const std::string& name, float x, float y)
    {
        auto item = make<ImageItem>(picture(100, 50), picture(100, 50), picture(100, 50),
                                    [this, name](Node*) { events.push_back(name); });
        item->setPosition(x, y);
        return item;
    }
    Ref<Menu> add(std::vector<Ref<MenuItem>> items)
    {
        auto menu = make<Menu>(std::move(items));
        scene->addChild(menu);
        return menu;
    }
    void tap(float x, float y)
    {
        // Half a second passes before each tap, which keeps it apart from the one before.
        world.step(0.5f);  // a double tap is something else
        world.tap(x, 640 - y);
    }
    std::vector<std::string> taken() { return std::exchange(events, {}); }
};

using Events = std::vector<std::string>;

}  // namespace

TEST_F(MenuTest, AnItemIsActivatedWhenTheFingerIsLiftedOverIt)
{
    auto a = button("a", 100, 100), b = button("b", 300, 100);
    add({a, b});
    // Takes down, move or up as a pointer to a member and steps once afterwards, so that the touch
    // has been handled when the next check runs. 540 is the height of the buttons, 640 - 100.
    auto touch = [&](void (testkit::World::*what)(int, float, float), float x) {
        (world.*what)(0, x, 540);
        world.step();
    };

    touch(&testkit::World::down, 100);
    EXPECT_TRUE(a->isSelected());
    EXPECT_EQ(taken(), Events{});
    touch(&testkit::World::move, 300);  // the pressed state moves to the item under the finger
    EXPECT_FALSE(a->isSelected());
    EXPECT_TRUE(b->isSelected());
    touch(&testkit::World::up, 300);
    EXPECT_FALSE(b->isSelected());
    EXPECT_EQ(taken(), Events{"b"});

    touch(&testkit::World::down, 100);
    // Button a covers x from 50 to 150 and b from 250 to 350, so a finger lifted at 200 is over
    // neither.
    touch(&testkit::World::up, 200);
    EXPECT_EQ(taken(), Events{});
    EXPECT_FALSE(a->isSelected());
}

TEST_F(MenuTest, AHiddenOrDisabledItemLetsTheTouchThrough)
{
    // This menu is added first and lies behind the other one. It records "below" when a touch gets
    // through.
    add({button("below", 100, 100)});
    auto frame = make<Node>();
    scene->addChild(frame);
    auto item = button("above", 100, 100);
    auto menu = make<Menu>(std::vector<Ref<MenuItem>>{item});
    frame->addChild(menu);

    tap(100, 100);
    EXPECT_EQ(taken(), Events{"above"});

    // allow(false) brings about the state named in `what` and allow(true) ends it. `through` tells
    // whether the button below gets the tap meanwhile: an item that is merely transparent or has
    // no call still takes the touch.
    struct Case {
        const char* what;
        std::function<void(bool)> allow;
        bool through = true;
    };
    for (auto& [what, allow, through] : std::vector<Case>{
             {"menu hidden", [&](bool on) { menu->setVisible(on); }},
             {"menu disabled", [&](bool on) { menu->setEnabled(on); }},
             {"menu's touches off", [&](bool on) { menu->setTouchEnabled(on); }},
             {"ancestor hidden", [&](bool on) { frame->setVisible(on); }},
             {"item hidden", [&](bool on) { item->setVisible(on); }},
             {"item disabled", [&](bool on) { item->setEnabled(on); }},
             {"scaled to nothing", [&](bool on) { item->setScale(on ? 1.0f : 0.0f); }},
             {"see-through", [&](bool on) { menu->setOpacity(on ? 255 : 0); }, false},
             {"without a call",
              [&](bool on) {
                  on ? item->setCall([this](Node*) { events.push_back("above"); }) : item->setCall({});
              },
              false},
         }) {
        allow(false);
        tap(100, 100);
        // Items that keep the touch give either "above" or nothing here, depending on whether they
        // have a call. Both count as not heard below.
        bool heardBelow = taken() == Events{"below"};
        EXPECT_EQ(heardBelow, through) << what;
        allow(true);
        // Now the press begins in the normal state and the state changes before the finger is
        // lifted. Neither button may be activated then, not even the one below, as it didn't get
        // the beginning of the touch.
        world.down(0, 100, 540);
        world.step();
        allow(false);  // while the finger is down
        world.up(0, 100, 540);
        world.step();
        // taken() stands first because it must run in each case: it also empties the list for the
        // tap that follows.
        EXPECT_TRUE(taken().empty() || !through) << what;
        allow(true);
        // Ending the state must leave no trace of the interrupted press.
        tap(100, 100);
        EXPECT_EQ(taken(), Events{"above"}) << what;
    }
}

TEST_F(MenuTest, ATapPressesTheFrontmostItemAtItsScaledSize)
{
    auto back = button("back", 100, 100), front = button("front", 100, 100);
    auto menu = add({front, back});
    // The front button was added first and would lie behind the other. A higher z brings it
    // forward.
    menu->reorderChild(front, 1);
    // At half size it covers x from 75 to 125. The tap at 100 hits it, and the one at 140 misses
    // it but is still within the back button, which reaches to 150.
    front->setScale(0.5f);
    tap(100, 100);
    tap(140, 100);
    EXPECT_EQ(taken(), (Events{"front", "back"}));
}

TEST_F(MenuTest, AMenuFollowsOneFingerUntilItsTouchesAreSwitchedOff)
{
    // This button would record a touch that the menu in front let through.
    add({button("behind b", 300, 100)});
    auto menu = add({button("a", 100, 100), button("b", 300, 100)});
    world.down(0, 100, 540);
    world.step();
    // Finger 0 still holds button a. The second finger must activate neither b nor the button
    // behind it.
    world.down(1, 300, 540);
    world.up(1, 300, 540);
    world.step();
    EXPECT_EQ(taken(), Events{});

    // Switched off and on again while finger 0 is down, so its later lifting must find no press to
    // complete.
    menu->setTouchEnabled(false);
    menu->setTouchEnabled(true);
    world.up(0, 100, 540);
    world.step();
    EXPECT_EQ(taken(), Events{});  // switching touches off has cancelled the press
    // The menu must also have let go of finger 0, or it would ignore this new touch.
    tap(300, 100);
    EXPECT_EQ(taken(), Events{"b"});
}

TEST_F(MenuTest, ACallbackMayRemoveTheWindowWithItsButton)
{
    auto window = make<Node>();
    scene->addChild(window);
    Weak<Menu> menu;
    Weak<MenuItem> pressed;
    {
        // The item and its menu are local to this block. After it only the tree holds them, and
        // the test itself keeps weak references to see them go.
        auto item = make<ImageItem>(picture(100, 50), nullptr, [&](Node* sender) {
            window->removeFromParent();
            // Drops the test's own reference, the last one to the window that the test holds. From
            // here on the menu and the button live only as long as the touch handling holds them.
            window.reset();
            sender->setTag(7);  // the button lives until its callback returns
            events.push_back("closed");
        });
        item->setPosition(100, 100);
        pressed = item;
        auto made = make<Menu>(std::vector<Ref<MenuItem>>{item});
        menu = made;
        window->addChild(made);
    }
    tap(100, 100);
    EXPECT_EQ(taken(), Events{"closed"});
    // Both must be gone as soon as the tap is over: holding them during the callback must not
    // become a leak.
    EXPECT_FALSE(menu);
    EXPECT_FALSE(pressed);
}

// Whatever a callback does to its own button, the next tap presses once the button that is there by then.
TEST_F(MenuTest, ACallbackMayReplaceItsButton)
{
    Ref<Menu> menu;
    Ref<ImageItem> item;
    // `act` runs inside the callback of the old button, and `next` is what a second tap at the
    // same place must record.
    struct Case {
        const char* what;
        std::function<void()> act;
        Events next;
    };
    for (auto& [what, act, next] : std::vector<Case>{
             {"replaces the button",
              [&] {
                  item->removeFromParent();
                  menu->addChild(button("new", 100, 100));
              },
              {"new"}},
             {"replaces the menu",
              [&] {
                  menu->removeFromParent();
                  add({button("new", 100, 100)});
              },
              {"new"}},
             {"adds a menu above", [&] { add({button("new", 100, 100)}); }, {"new"}},
             {"disables its menu", [&] { menu->setEnabled(false); }, {}},
             {"hides its menu", [&] { menu->setVisible(false); }, {}},
             {"replaces the scene",
              [&] {
                  // add() puts its menu into the member `scene`, so that is set first. The
                  // following case then also clears and uses the new scene.
                  scene = make<Scene>();
                  add({button("new", 100, 100)});
                  Director::shared().replaceScene(scene);
              },
              {"new"}},
         }) {
        // Removes what the case before has left, or its buttons could take the taps of this one.
        scene->removeAllChildren();
        item = button("old", 100, 100);
        item->setCall([&](Node* sender) {
            act();
            // Recorded after `act`, so the sender must still be valid once its button has been
            // removed. No case assigns `item` anew, so it still names the old button.
            events.push_back(sender == item.get() ? "old" : "?");
        });
        menu = add({item});
        tap(100, 100);
        EXPECT_EQ(taken(), Events{"old"}) << what;
        // A button that appeared under the finger during the first tap must not have been pressed
        // by it, but must react to this one.
        tap(100, 100);
        EXPECT_EQ(taken(), next) << what;
    }
}

TEST_F(MenuTest, AnItemShowsOnePictureForEachState)
{
    auto item = button("a", 100, 100);
    auto shown = [&] {
        return std::vector<bool>{item->getNormalImage()->isVisible(), item->getSelectedImage()->isVisible(),
                                 item->getDisabledImage()->isVisible()};
    };
    using Shown = std::vector<bool>;
    EXPECT_EQ(shown(), (Shown{true, false, false}));
    item->selected();
    EXPECT_EQ(shown(), (Shown{false, true, false}));
    // The item is still selected here. Being disabled takes precedence, and the selected picture
    // is hidden again.
    item->setEnabled(false);
    EXPECT_EQ(shown(), (Shown{false, false, true}));

    // With one node as both the normal and the selected picture, hiding the normal one for the
    // pressed state would hide the button altogether.
    auto one = picture(80, 30);
    auto plain = make<ImageItem>(one, one);
    plain->selected();
    EXPECT_TRUE(one->isVisible());
    EXPECT_EQ(plain->getContentSize(), (Size{80, 30}));
}

TEST_F(MenuTest, ANewPictureStaysBehindTheItemsOtherChildren)
{
    auto item = button("a", 100, 100);
    auto label = make<Node>(), price = make<Node>();
    item->addChild(label);
    item->addChild(price);
    item->setNormalImage(picture(60, 60));
    auto children = item->getChildren();
    // Three pictures and two other children. The new picture has replaced the old one, so the
    // count stays at five, with the pictures at 0 to 2.
    EXPECT_EQ(children.size(), 5u);
    EXPECT_EQ(children[3], label);
    EXPECT_EQ(children[4], price);
    EXPECT_EQ(item->getContentSize(), (Size{60, 60}));
}

TEST_F(MenuTest, AMenusOpacityChangesTheItemsPicturesButNotTheirLabels)
{
    auto item = button("a", 100, 100);
    auto label = make<Node>();
    item->addChild(label);
    // The label is a child of the item just as the pictures are, so passing the opacity on to all
    // children would fail below.
    add({item})->setOpacity(40);
    EXPECT_EQ(item->getNormalImage()->getOpacity(), 40);
    EXPECT_EQ(item->getDisabledImage()->getOpacity(), 40);
    EXPECT_EQ(label->getOpacity(), 255);
}

TEST_F(MenuTest, AToggleShowsItsNextItemBeforeItsCallback)
{
    std::vector<int> seen;
    // The callback reads the index at the time it is called. It sees 1 and then 0, so the toggle
    // has already moved on, and from the last item it returns to the first.
    auto toggle =
        make<ToggleItem>(std::vector<Ref<MenuItem>>{make<ImageItem>(picture(100, 50), nullptr),
                                                    make<ImageItem>(picture(40, 20), nullptr)},
                         [&](Node* sender) { seen.push_back(as<ToggleItem>(sender)->getSelectedIndex()); });
    toggle->setPosition(100, 100);
    add({toggle});
    EXPECT_EQ(toggle->getSelectedIndex(), 0);
    tap(100, 100);
    EXPECT_EQ(toggle->getContentSize(), (Size{40, 20}));
    tap(100, 100);
    EXPECT_EQ(seen, (std::vector{1, 0}));
    // Setting the index from code shows the item but doesn't call the callback, so `seen` keeps
    // its two entries.
    toggle->setSelectedIndex(1);
    EXPECT_EQ(seen.size(), 2u);

    MenuItem* small = toggle->selectedItem();
    world.down(0, 100, 540);
    world.step();
    EXPECT_TRUE(small->isSelected());
    toggle->setSelectedIndex(0);  // changed while the finger is down: the new sub-item is shown as pressed
    EXPECT_FALSE(small->isSelected());
    EXPECT_TRUE(toggle->selectedItem()->isSelected());
}

TEST_F(MenuTest, HooksMayRefuseATouchOrItsCallback)
{
    auto item = button("a", 100, 100);
    add({item});
    bool claim = false, act = false;
    // The hooks are shared by all menus. This one must be asked before the item is shown as
    // pressed, otherwise it records "late". If it refuses, neither the ended hook nor the item's
    // callback runs.
    Menu::hooks().began = [&](Menu*, MenuItem* pressed) {
        events.push_back(pressed->isSelected() ? "late" : "began");
        return claim;
    };
    // By now the item must no longer be shown as pressed, otherwise this records "pressed".
    // Returning false holds back just the item's callback.
    Menu::hooks().ended = [&](Menu*, MenuItem* pressed) {
        events.push_back(pressed->isSelected() ? "pressed" : "ended");
        return act;
    };
    tap(100, 100);
    EXPECT_EQ(taken(), Events{"began"});
    claim = true;
    tap(100, 100);
    EXPECT_EQ(taken(), (Events{"began", "ended"}));
    act = true;
    tap(100, 100);
    EXPECT_EQ(taken(), (Events{"began", "ended", "a"}));
    // Clears the hooks, itself included, while it runs, and then reads a string it captured. That
    // works only if the menu keeps the function alive until it returns. It also removes the first
    // hook, which refers to locals of this test. The second tap then meets no hooks and gives a
    // plain "a".
    Menu::hooks().ended = [this, last = std::string("the last one")](Menu*, MenuItem*) {
        Menu::hooks() = {};
        events.push_back(last);
        return true;
    };
    tap(100, 100);
    tap(100, 100);
    EXPECT_EQ(taken(), (Events{"began", "the last one", "a", "a"}));
}

namespace {

class SliderTest : public MenuTest {
protected:
    Ref<Slider> slider;
    std::vector<float> values;

    SliderTest()
    {
        // The slider loads its pictures from files, so they are first written to the World's
        // folder. The widths matter to the tests: a track of 200 around x 480 reaches from 380 to
        // 580.
        for (auto [name, width, height] :
             {std::tuple{"track", 200, 10}, {"fill", 200, 10}, {"thumb", 40, 40}}) {
            auto image = make<Image>(width, height);
            image->save(world.folder() + name + ".png");
        }
        slider = make<Slider>(world.folder() + "track.png", world.folder() + "fill.png",
                              world.folder() + "thumb.png");
        slider->setPosition(480, 320);
        slider->setMinimumValue(2);
        slider->setMaximumValue(5);
        // Set after the range, so that setting up the range isn't recorded.
        slider->setCall([this](Node* sender) { values.push_back(as<Slider>(sender)->getValue()); });
        scene->addChild(slider);
    }
};

using Values = std::vector<float>;

}  // namespace

TEST_F(SliderTest, ASliderReportsEveryValueWithinItsRange)
{
    slider->setValue(3);
    slider->setValue(3);
    slider->setValue(1);
    slider->setValue(9);
    // Setting the same value again is reported again. Values outside the range are reported as its
    // nearest end: 1 becomes 2 and 9 becomes 5.
    EXPECT_EQ(values, (Values{3, 3, 2, 5}));
}

TEST_F(SliderTest, ASliderFollowsTheFingerAlongItsTrack)
{
    // Goes from the left end of the track to its middle, so the value becomes 2 + 0.5 * (5 - 2) =
    // 3.5. The next drag leaves the track and stops at the maximum.
    world.drag(380, 320, 480, 320, 1 / 60.0f);
    EXPECT_EQ(values.front(), 2);
    EXPECT_FLOAT_EQ(slider->getValue(), 3.5f);
    world.drag(480, 320, 900, 320, 1 / 60.0f);
    EXPECT_EQ(slider->getValue(), 5);

    // The thumb is 40 wide and stands at 580, so it reaches to 600.
    world.tap(595, 320);  // a part of the thumb that extends beyond the track can be touched too
    EXPECT_EQ(slider->getValue(), 5);
    values.clear();
    slider->setEnabled(false);
    tap(400, 320);
    // The slider is disabled for the first tap and enabled for the second, where this hook alone
    // keeps it from moving.
    Slider::mayMove() = [](Slider*) { return false; };
    slider->setEnabled(true);
    tap(400, 320);
    EXPECT_EQ(values, Values{});
}

TEST_F(SliderTest, ASliderWithASingleValueDoesNotMove)
{
    // Minimum and maximum are now both 2. A range of width 0 can't be divided by to place the
    // thumb or to find a value.
    slider->setMaximumValue(2);
    slider->setValue(2);
    values.clear();
    world.drag(400, 320, 560, 320, 1 / 60.0f);
    EXPECT_EQ(values, Values{});
    EXPECT_EQ(slider->getValue(), 2);
}
