/*
 * Checks the parts that windows are built from, and the effects that rise over the town, by
 * sending touches and letting simulated time pass. A TestWindow receives the callbacks and writes
 * each as a word into a log; KitTest::heard() hands out that log and empties it, so a check sees
 * what happened since the last one. Pictures are looked up by their file names without the ending.
 * Touches count their height from the top of a screen 640 units high, while nodes count from the
 * bottom. The tests on Town need an entered town instead of a bare scene.
 */
#include "Town.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "town/effects/RisingAmount.h"
#include "town/effects/ShowCashEffect.h"
#include "town/icons/StatusIcons.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Countdown.h"
#include "ui/kit/ModalView.h"
#include "ui/kit/Popover.h"
#include "ui/kit/TabBar.h"
#include "ui/kit/TimeTexts.h"
#include "ui/kit/UIKitSimpleImageButton.h"
#include "ui/kit/UINode.h"

namespace {

using Heard = std::vector<std::string>;

class TestWindow : public ModalView {
public:
    bool init() override { return ModalView::init("notifSelect_item_bg@2x.png"); }
    void closed() { heard.push_back("closed"); }
    void pressed(Node* button) { heard.push_back("pressed " + std::to_string(button->getTag())); }
    void switched(bool on) { heard.push_back(on ? "on" : "off"); }
    void ticked(int64_t seconds) { heard.push_back(std::to_string(seconds)); }
    void act() { heard.push_back("act"); }
    void undo() { heard.push_back("undo"); }
    void letGo() { heard.push_back("release"); }

    Heard heard;
};

class KitTest : public testing::Test, public testkit::World {
protected:
    // Bases and members are set up before this body runs, so the World exists before the window is
    // made, and the window before it is added to the scene.
    KitTest()
    {
        auto scene = make<Scene>();
        Director::shared().replaceScene(scene);
        scene->addChild(window);
    }
    Heard heard() { return std::exchange(window->heard, {}); }

    Ref<TestWindow> window = make<TestWindow>();
};

TEST_F(KitTest, AWindowClosesOnlyOnce)
{
    addButtons(window->panel(), window.get(),
               {{"notifSelect_btnOk", {29, 26}, &TestWindow::pressed, Anchor::kTopLeft, 1}});
    window->slideIn(ModalView::Side::Below);
    Point home = UINode::getCenterPoint();
    EXPECT_NE(window->panel()->getPosition(), home);
    step(0.4f);
    EXPECT_EQ(window->panel()->getPosition(), home);
    tap("notifSelect_btnOk_D");
    EXPECT_EQ(heard(), Heard{"pressed 1"});

    // From here on the window is closing. Its button no longer answers, and the second closing is
    // dropped together with its callback, so "closed" is heard once and not twice.
    window->slideOut(ModalView::Side::Left, {window.get(), &TestWindow::closed});
    step(0.05f);
    tap("notifSelect_btnOk_D");
    window->shrink({window.get(), &TestWindow::closed});
    step(0.5f);
    EXPECT_EQ(heard(), Heard{"closed"});
}

TEST_F(KitTest, ButtonsShowTheirState)
{
    auto* plain = addButton(window->panel(), window.get(), {"notifSelect_btnOk", {29, 26}});
    auto* grey = addButton(window->panel(), window.get(),
                           {"notifSelect_btnOk", {234, 26}, &TestWindow::act, {0, 1}, 2, true});
    // A full file name gives the button a single picture. There is no pressed one to swap to, so
    // the normal picture must stay visible when the button is selected.
    auto* one =
        addButton(window->panel(), window.get(), {"Screen_Hide_Bg.png", fromTop(0, 0), &TestWindow::act});
    EXPECT_FALSE(addButton(window->panel(), window.get(), {"no_btnSuch", {0, 0}}));
    Node* normal = plain->getNormalImage();
    plain->selected();
    EXPECT_FALSE(normal->isVisible());
    // Grey is a matter of the picture: the button stays enabled, so a press can still reach its
    // action.
    EXPECT_TRUE(grey->isEnabled());
    EXPECT_NE(grey->getNormalImage()->describe(), normal->describe());
    one->selected();
    EXPECT_TRUE(one->getNormalImage()->isVisible());
}

TEST_F(KitTest, ALeftOutButtonAndALeftOutPictureAreLoggedOnce)
{
    testing::internal::CaptureStderr();
    for (int time = 0; time < 2; ++time) {
        addButton(window->panel(), window.get(), {"lost_btnOk", {0, 0}});
        place(window->panel(), "lost_title@2x.png", {0, 0});
        place(window->panel(), "", {0, 0});  // nothing was meant to stand here
    }
    const std::string log = testing::internal::GetCapturedStderr();
    // Two rounds with two missing pictures give two lines instead of four, and the empty name adds
    // none. The count relies on each message being a single line.
    EXPECT_EQ(std::ranges::count(log, '\n'), 2) << log;
    EXPECT_TRUE(contains(log, "lost_btnOk") && contains(log, "lost_title@2x.png")) << log;
}

TEST_F(KitTest, TogglesAndTabsReportTheChoice)
{
    addToggle(window->panel(), window.get(),
              {"notifSelect_btnOk", "notifSelect_btnCancle", {29, 96}, &TestWindow::switched});
    step();
    // The toggle starts switched on and shows its first picture. This tap reports "off" and brings
    // up the second picture, which is why the next tap aims at that one.
    tap("notifSelect_btnOk_D");
    tap("notifSelect_btnCancle_D");
    EXPECT_EQ(heard(), (Heard{"off", "on"}));

    // The last argument is the number of the tab chosen at the start. A chosen tab shows its
    // second picture, and tapping it again reports nothing.
    auto* tabs = addTabs(window->panel(), window.get(),
                         {{"C_btnClose_D@2x.png", "C_btnClose_P@2x.png", {20, 100}, 1},
                          {"notifDef_icon_def@2x.png", "notifSelect_icon_Select@2x.png", {300, 200}, 2}},
                         &TestWindow::pressed, 1);
    EXPECT_TRUE(shows("C_btnClose_P"));
    tap("C_btnClose_P");
    EXPECT_EQ(heard(), Heard{});
    tap("notifDef_icon_def");
    EXPECT_EQ(heard(), Heard{"pressed 2"});
    EXPECT_EQ(tabs->getChosen(), 2);
    EXPECT_TRUE(shows("C_btnClose_D") && shows("notifSelect_icon_Select"));
    tap("notifSelect_icon_Select");
    EXPECT_TRUE(shows("notifSelect_icon_Select"));
    EXPECT_EQ(heard(), Heard{});
}

TEST_F(KitTest, PopoversCloseAfterAChoiceOrATouchOutside)
{
    // A null button stands for a touch outside the popover, which must close it without reporting
    // an order. Of the expected orders, 18 and 19 belong to the second row below, and 1 to neither
    // row.
    const struct {
        const char* button;
        Heard heard;
    } cases[] = {{"Shop_Object_filter_btnNone_D", {"1"}},
                 {"Shop_Object_filter_btnUp_D", {"18"}},
                 {"Shop_Object_filter_btnDown_D", {"19"}},
                 {nullptr, {}}};
    installAssets();
    for (auto& one : cases) {
        // Hides the fixture's heard() inside the loop, since a popover reports to the function
        // given to it and not to the window.
        Heard heard;
        static constexpr SortPopover::Row kRows[] = {{"0388", 12, 13}, {"0478", 18, 19}};
        addPopover<SortPopover>(window, "Shop_Build_filter_bg@2x.png", 160.0f, 1, kRows,
                                [&](int order) { heard.push_back(std::to_string(order)); });
        step(0.4f);
        if (one.button)
            tap(one.button);
        else
            tap(100, 600);
        EXPECT_EQ(heard, one.heard);
        EXPECT_FALSE(shows("Shop_Build_filter_bg"));
    }
}

TEST_F(KitTest, NoFingerPressesWhatAWindowDims)
{
    // The window is removed so that it cannot be what keeps the touches from the item. The dimmer
    // has to do it alone.
    window->removeFromParent();
    int pressed = 0;
    auto item = make<MenuItem>(ItemCall([&](Node*) { ++pressed; }));
    item->setContentSize({100, 100});
    Node* scene = Director::shared().getRunningScene();
    scene->addChild(make<Menu>(std::vector<Ref<MenuItem>>{item}));
    // The finger lands 640 - 630 = 10 units above the lower edge, on the item, while nothing
    // covers it yet. The dimmer comes before the finger is lifted, and the lift must then press
    // nothing.
    down(0, 10, 630);
    step();
    auto opened = make<Layer>();
    addDimmer(opened);
    scene->addChild(opened);
    step();
    up(0, 10, 630);
    step(0.5f);
    EXPECT_EQ(pressed, 0) << "the finger landed before the window opened";

    // The dimmer is still there. This finger stays down far from the item, so the next one arrives
    // as an additional touch and must be held back as well.
    down(0, 900, 10);
    step();
    down(1, 10, 630);
    step();
    up(1, 10, 630);
    step();
    EXPECT_EQ(pressed, 0) << "another finger rests on the screen";
}

TEST_F(KitTest, PicturesAreScaledToFitTheirBoxes)
{
    // The scale is the smaller ratio of box to picture: for {100, 160} it is min(80 / 100, 60 /
    // 160) = 0.375. shrinkInto() stops at 1, so {40, 20} keeps its size, while fitInto() doubles
    // it. A picture without a size gets scale 1, as there is nothing to divide by.
    const struct {
        Size size;
        float shrunk, fitted;
    } cases[] = {{{40, 20}, 1, 2}, {{200, 100}, 0.4f, 0.4f}, {{100, 160}, 0.375f, 0.375f}, {{0, 0}, 1, 1}};
    for (auto& one : cases) {
        auto node = make<Node>();
        node->setContentSize(one.size);
        shrinkInto(node, {80, 60});
        EXPECT_FLOAT_EQ(node->getScale(), one.shrunk);
        // The node still has the scale from the call before, and the result must not build on it.
        fitInto(node, {80, 60});
        EXPECT_FLOAT_EQ(node->getScale(), one.fitted);
    }
}

TEST_F(KitTest, ATextInABoxGetsSmallerBeforeAWordBreaks)
{
    constexpr LabelStyle kBox{.width = 90, .height = 60};
    auto lines = [&](const char* text) {
        Label* label = addLabel(window->panel(), text, {0, 0}, kBox);
        // The height is divided by the font size the label ended up with, so this counts lines
        // even if the text was made smaller. Rounding absorbs what a line is higher than its font
        // size.
        return std::lround(label->getContentSize().height / label->getStyle().size);
    };
    // A single word has to stay on one line, at a smaller size if it is too wide. Two words may be
    // parted at the space.
    EXPECT_EQ(lines("Unlocked"), 1);
    EXPECT_EQ(lines("Usual price"), 2);
    EXPECT_EQ(lines("友達からのプレゼント"), 2);  // may break anywhere
}

TEST_F(KitTest, SlidersReportTheirValue)
{
    installAssets();
    // The three numbers are the lowest value, the highest value and the one at the start. Setting
    // the first value must not call the action; a tap on the right end does, and selects 5.
    auto* slider = addSlider(window->panel(), window.get(), {220, 140}, {2, 5, 3}, &TestWindow::act);
    EXPECT_EQ(heard(), Heard{});
    EXPECT_EQ(slider->getValue(), 3);
    Point right = slider->convertToWorldSpace({slider->getContentSize().width, 5});
    step();
    tap(right.x, 640 - right.y);
    EXPECT_EQ(heard(), Heard{"act"});
    EXPECT_EQ(slider->getValue(), 5);
}

TEST_F(KitTest, CountdownsEndWithZero)
{
    step();
    // The end is two seconds away. Although five seconds pass, the callback comes for 2, 1 and 0
    // and then stops, so it reports no negative number.
    Countdown::add(window, dataManager()->getServerTimeByMSec() + 2000, {window.get(), &TestWindow::ticked});
    step(5);
    EXPECT_EQ(heard(), (Heard{"2", "1", "0"}));
}

TEST(TimeTexts, TimeSpansAreWrittenInWords)
{
    testkit::Game game;
    ASSERT_TRUE(game.launchToTown());
    // minutesText() leaves whole hours out: 7200 gives "0 s", and 180'300, which is 50 hours and
    // 300 seconds, gives "5 min". The next text stops after two units, so 7201 becomes "2 h 0 min"
    // without its last second. The third rounds down to the largest unit, which turns 50 hours
    // into "2 days".
    const struct {
        int64_t seconds;
        const char *minutes, *twoUnits, *largest;
    } cases[] = {
        {0, "0 s", "0 s", "Less than a minute"},
        {59, "59 s", "59 s", "Less than a minute"},
        {120, "2 min", "2 min", "2 min"},
        {125, "2 min 5 s", "2 min 5 s", "2 min"},
        {7200, "0 s", "2 h", "2 h"},
        {7201, "1 s", "2 h 0 min", "2 h"},
        {180'300, "5 min", "50 h 5 min", "2 days"},
    };
    for (auto& one : cases) {
        EXPECT_EQ(minutesText(one.seconds), one.minutes);
        EXPECT_EQ(convertSecToGenerateHMS(one.seconds), one.twoUnits);
        EXPECT_EQ(largestUnitText(one.seconds), one.largest);
    }
    EXPECT_EQ(convertSecToGenerateHMS(-1), "");
    EXPECT_EQ(largestUnitText(-1), "Expired");
}

TEST_F(KitTest, ImageButtonsRunTheirActionWhenTheFingerLands)
{
    enum Step { kDown, kUp, kAway, kUpAway, kCancelled };
    // Type 0 is pressed while the finger is down and reports the release wherever the finger is
    // lifted. Type 1 stays pressed after a tap, and the next tap undoes it; if the finger is
    // lifted elsewhere, no release is reported and the next touch acts again. Type 2 reports
    // nothing here. A cancelled touch brings back the normal picture without a release, and type 1
    // also undoes its action.
    const struct {
        BTN_TYPE type;
        std::vector<Step> steps;
        Heard heard;
        bool pressedShown;
    } cases[] = {
        {0, {kDown}, {"act"}, true},
        {0, {kDown, kUp}, {"act", "release"}, false},
        {0, {kDown, kAway, kUpAway}, {"act", "release"}, false},
        {1, {kDown, kUp}, {"act", "release"}, true},
        {1, {kDown, kUp, kDown, kUp}, {"act", "release", "undo"}, false},
        {1, {kDown, kAway, kUpAway, kDown}, {"act", "act"}, true},
        {2, {kDown, kUp}, {}, false},
        {0, {kDown, kCancelled}, {"act"}, false},
        {1, {kDown, kCancelled}, {"act", "undo"}, false},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.type << " with " << one.steps.size() << " steps");
        auto button = make<UIKitSimpleImageButton>();
        ASSERT_TRUE(button->initWithImage("C_btnClose_D@2x.png", "C_btnClose_P@2x.png",
                                          {window.get(), &TestWindow::act}, {window.get(), &TestWindow::undo},
                                          one.type));
        button->touchOutAction({window.get(), &TestWindow::letGo});
        auto cell = make<Node>();
        cell->setPosition(100, 300);
        // The scaled cell checks that touches are converted to the button's own units. The button
        // stands at 100 + 40 * 0.5 = 120 and at height 300. The finger at (130, 350) has the
        // height 640 - 350 = 290, so it lands 20 of the button's units to the right of that point
        // and 20 below it.
        cell->setScale(0.5f);
        button->setPosition(40, 0);
        cell->addChild(button);
        Director::shared().getRunningScene()->addChild(cell);
        window->setVisible(false);
        step(0.5f);  // no double tap with the last case
        for (Step move : one.steps) {
            if (move == kDown) down(0, 130, 350);
            if (move == kUp) up(0, 130, 350);
            // `this->` is needed because the loop variable hides the method move().
            if (move == kAway) this->move(0, 400, 100);
            if (move == kUpAway) up(0, 400, 100);
            if (move == kCancelled) TouchDispatcher::shared().cancelled();
            step();
        }
        EXPECT_EQ(heard(), one.heard);
        EXPECT_EQ(shows("C_btnClose_P"), one.pressedShown);
        // Some cases end with the finger still down. It is lifted here and whatever that reports
        // is thrown away, so the next case starts without a finger and with an empty log.
        up(0, 0, 0);
        step();
        heard();
        cell->removeFromParent();
    }
}

// ---------------------------------------------------------------- Effects over the town

class Barn : public TillhavenObject {
public:
    explicit Barn(MapObj* record) : TillhavenObject(record) {}
    // A fixed rectangle makes the place of an effect predictable.
    Rect getObjectRect() const override { return {100, 300, 80, 60}; }
};

TEST_F(Town, GainsRiseAboveTheirObject)
{
    writeObjects({"id=120 type=4", "id=1001 type=30", "id=1101 type=40"});
    Director::shared().setWinSize({1280, 720});
    enter();
    auto* field = ui().getTownScene()->getFdLayer();
    field->setScale(0.5f);
    Point corner = field->getBoundingBox().origin;
    // 140 is the middle of the barn's width, 100 + 80 / 2, and 270 is half its height below the
    // rectangle's origin, 300 - 60 / 2. At half scale the effect is thus (70, 135) away from the
    // field's corner, before the conversion to the units of the UI layer. For the records of types
    // 30 and 40 the gain appears in the middle of the screen.
    const struct {
        const char* record;
        Point at;
    } cases[] = {
        {"id=120 type=4", (corner + Point{140, 270} * 0.5f) * UINode::UI_CONTENT_SCALE_FACTOR()},
        {"id=1001 type=30", UINode::getCenterPoint()},
        {"id=1101 type=40", UINode::getCenterPoint()},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.record);
        auto record = object(one.record);
        auto barn = make<Barn>(record);
        ui().showGoldInfoPanel(barn, 5);
        // The newest child of the UI layer is taken for the effect, so showGoldInfoPanel() must
        // add nothing after it.
        auto effect = ui().getUILayer()->getChildren().back();
        ASSERT_TRUE(as<ShowGoldInfo>(effect));
        EXPECT_NEAR(effect->getPosition().x, one.at.x, 0.01f);
        EXPECT_NEAR(effect->getPosition().y, one.at.y, 0.01f);
        effect->removeFromParent();
    }
    // There may be no object to rise from, and the call must cope with that.
    ui().showGoldInfoPanel(nullptr, 5);

    auto record = object("id=120 type=4");
    auto barn = make<Barn>(record);
    // The second call for the same object must not add another clock icon.
    for (int i = 0; i < 2; ++i) ui().completeNowEffect(barn, 3);
    int clocks = 0;
    for (auto& child : ui().getUILayer()->getChildren()) clocks += as<QuickFinishIcon>(child) != nullptr;
    EXPECT_EQ(clocks, 1);
}

TEST_F(Town, ThePriceOfAMarketPlaceRisesAndFades)
{
    auto effect = make<ShowCashEffect>(-1500, 3, 1);
    effect->setPosition(300, 300);
    ui().addUIChild(effect);
    // The effect is still there after 1.7 seconds and gone after 1.9, so its life has to end
    // between the two.
    step(1.7f);
    EXPECT_TRUE(shows("C_StatusIcon_Cash-"));
    step(0.2f);
    EXPECT_FALSE(shows("C_StatusIcon_Cash-"));
}

}  // namespace
