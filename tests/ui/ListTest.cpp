/*
 * Checks scrolling lists, their cells and the wheel for choosing a row, by moving fingers and
 * letting frames pass. Cells stand on each other from the bottom, cell i at i * 150, and the
 * position of a list is the offset of the whole stack: at kTop the last cell is at the top of the
 * box, at 0 the first cell is at its bottom. The cells record taps, drawing and the state of their
 * buttons, and the tests read there what the list has done. Tests that open lists in a loop remove
 * each view before the next one.
 */
#include <cmath>

#include "Lists.h"
#include "data/records/MapObj.h"
#include "engine/input/Menu.h"
#include "quest/tutorial/TutorialTouches.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/lists/kdsCarendarView.h"
#include "ui/lists/kdsScrollView.h"
#include "ui/parts/Card.h"

namespace {

constexpr Size kBox{500, 450};  // as high as three cells
// 20 cells take 3000 units, so this is -2550, where the upper end of the stack meets the upper
// edge of the box.
constexpr float kTop = 450 - 20 * 150;

class List : public Lists {
protected:
    // Cells are 142 high and stand 150 apart, which leaves a gap of 8. A second call replaces
    // `rows` and `view`, but the old view stays in its parent until the test removes it.
    void open(int count, E_SCROLL_DIR direction = E_SCROLL_DIR::Vertical, Size size = {500, 142})
    {
        rows = cells(count, size);
        view = addView<kdsScrollView>(kBox);
        view->initWithLayers(rows, 150, direction, true, {0, 28});
        step();
    }
    float y() const { return view->getScrollView()->getPosition().y; }
    float x() const { return view->getScrollView()->getPosition().x; }

    Ref<Array> rows;
    Ref<kdsScrollView> view;
};

TEST_F(List, AListOpensAtItsTopAndFollowsTheFingerOneEventLater)
{
    open(20);
    EXPECT_FLOAT_EQ(y(), kTop);
    touch({300, 200});
    drag({300, 218});
    // Each event applies the movement of the one before. The first 18 units count half because the
    // list stands at its end, which gives 9. The next 18 count in full, 9 + 18 = 27, and the last
    // event finds no movement left to apply.
    EXPECT_FLOAT_EQ(y(), kTop);
    drag({300, 236});
    EXPECT_NEAR(y(), kTop + 9, 0.01);  // beyond its end the list moves half as far as the finger
    drag({300, 236});
    EXPECT_NEAR(y(), kTop + 27, 0.01);
    drag({300, 236});
    EXPECT_NEAR(y(), kTop + 27, 0.01);
}

// A throw moves the list by 20 times the finger's last movement in window points, within 60 frames. If the
// finger was down for longer, the factor is smaller.
TEST_F(List, TheLengthOfAThrowDependsOnTheLastMoveAndTheTime)
{
    // The factors fit 20 / (1 + seconds): one second gives 10 and three give 5. A clock that was
    // set back must count as no time at all and not as a negative one.
    const struct {
        const char* name;
        int clock;  // seconds by which the clock changes while the finger is down
        float times;
    } kCases[] = {
        {"within a second", 0, 20}, {"over a second", 1, 10}, {"clock set back", -5000, 20}, {"held", 3, 5}};
    const int64_t start = 1714996800;
    for (auto& one : kCases) {
        SCOPED_TRACE(one.name);
        open(60);
        setClock(start);
        // 60 cells can be scrolled from -8550 to 0, so the throw starts far from both ends and is
        // not cut short.
        view->getScrollView()->setPosition(0, -4000);
        touch({300, 200});
        drag({300, 209});
        setClock(start + one.clock);
        float points = 9 / UINode::UI_CONTENT_SCALE_FACTOR();
        lift({300, 209});
        frames(9);
        // The drag itself has not moved the list, since movements are applied one event late, so
        // the whole distance belongs to the throw. About 65 percent of it is covered after 9 of 60
        // frames: the list starts fast and slows down.
        float early = y() + 4000;
        frames(60);
        EXPECT_NEAR(y() + 4000, points * one.times, 0.5);
        EXPECT_NEAR(early / (points * one.times), 0.648, 0.05);
        view->removeFromParent();
    }
}

TEST_F(List, TheMouseWheelScrollsTheListUnderItUpToItsEnds)
{
    open(20);
    const Point inside = layer->convertToWorldSpace({300, 200}),
                beside = layer->convertToWorldSpace({900, 200});
    EXPECT_FALSE(ScrollingList::at(beside));
    ASSERT_EQ(ScrollingList::at(inside), view->getScrollView());
    // The list is at its beginning, so a negative amount has no effect. The 5000 further down are
    // cut to the distance that is left.
    view->getScrollView()->scrollOn(-90);
    EXPECT_FLOAT_EQ(y(), kTop);
    view->getScrollView()->scrollOn(90);
    EXPECT_FLOAT_EQ(y(), kTop + 90);
    view->getScrollView()->scrollOn(5000);
    EXPECT_FLOAT_EQ(y(), 0);
    // A list under a dimmer is no longer found, so the mouse wheel does not scroll what lies
    // behind a window.
    addDimmer(layer, 10);
    EXPECT_FALSE(ScrollingList::at(inside));
}

TEST_F(List, AListSpringsBackFromBeyondItsEnds)
{
    open(20);
    // The finger pulls 300 units past the beginning. Even at half speed the list goes more than
    // 100 beyond its end.
    pull({300, 400}, {300, 100});
    EXPECT_LT(y(), kTop - 100);
    lift({300, 100});
    step(0.5f);
    EXPECT_FLOAT_EQ(y(), kTop);

    pull({300, 400}, {300, 100});
    // A cancelled touch comes without a lift, so the list has to spring back in this case as well.
    TouchDispatcher::shared().cancelled();  // the player is called away
    step(0.5f);
    EXPECT_FLOAT_EQ(y(), kTop);

    view->getScrollView()->setPosition(0, 0);
    pull({300, 100}, {300, 400});
    lift({300, 400});
    step(0.5f);
    EXPECT_FLOAT_EQ(y(), 0);
}

TEST_F(List, ShortListsStayAtTheirBeginning)
{
    open(2);
    // Two cells are 300 high, and 450 - 300 = 150 puts their upper end at the top of the box.
    EXPECT_FLOAT_EQ(y(), 150);
    EXPECT_FALSE(view->getScrollView()->getScrollBar());
    pull({300, 400}, {300, 200});
    lift({300, 200});
    step(0.5f);
    EXPECT_FLOAT_EQ(y(), 150);

    // A list without cells must survive being dragged, and it counts no screens.
    open(0);
    pull({300, 400}, {300, 200});
    lift({300, 200});
    step(0.5f);
    EXPECT_EQ(view->getScrollView()->getTotalScreens(), 0);
}

TEST_F(List, ATapReachesOnlyTheCellUnderTheFinger)
{
    open(20);
    const Point top{300, 450};  // on the last cell
    touch(top);
    lift(top);
    EXPECT_EQ(cell(rows, 19)->taps, 1);
    EXPECT_EQ(cell(rows, 18)->taps, 0);

    touch(top);
    drag(top + Point{0, 1});
    lift(top);
    EXPECT_EQ(cell(rows, 19)->taps, 1) << "a finger that moved taps nothing";

    touch(top);
    touch({300, 250}, 1);
    lift({300, 250}, 1);
    lift(top);
    EXPECT_EQ(cell(rows, 19)->taps, 1) << "two fingers tap nothing";

    touch({300, 600});  // above the list's box, where the next cell would be
    lift({300, 600});
    EXPECT_EQ(cell(rows, 19)->taps, 1);
}

TEST_F(List, ATapThatStopsAThrownListReachesNeitherACellNorItsButton)
{
    constexpr float kFar = -4000, kNearEnd = -200;  // from the second place, the list soon springs back
    constexpr float kOnCell = 300, kOnButton = 550;
    installTouchHooks();
    // A throw takes up to 60 frames. After 0.1 seconds the list still moves and the touch just
    // stops it, so no tap is expected; after a full second it rests and exactly one is. The
    // comparison `pause == 1` serves as that number, 0 or 1.
    for (auto [from, pause, x] : {std::tuple{kFar, 0.1f, kOnCell},
                                  {kFar, 0.1f, kOnButton},
                                  {kNearEnd, 0.1f, kOnCell},
                                  {kFar, 1.0f, kOnCell},
                                  {kFar, 1.0f, kOnButton}}) {
        open(60);
        int taps = 0;
        for (int i = 0; i < 60; ++i) {
            // The buttons count into the same variable to which the taps of the cells are added
            // later. A tap that reached both a button and its cell would give 2 and fail.
            auto button = make<MenuItem>(ItemCall([&](Node*) { ++taps; }));
            button->setContentSize({100, 142});
            button->setPosition(450, 71);
            cell(rows, i)->addChild(make<Menu>(std::vector<Ref<MenuItem>>{button}));
        }
        view->getScrollView()->setPosition(0, from);
        touch({300, 200});
        drag({300, 230});
        lift({300, 230});
        step(pause);
        touch({x, 400});
        lift({x, 400});
        for (int i = 0; i < 60; ++i) taps += cell(rows, i)->taps;
        EXPECT_EQ(taps, pause == 1) << from << ' ' << pause << ' ' << x;
        view->removeFromParent();
        step(1);
    }
}

TEST_F(List, LiftingASecondFingerDoesNotReleaseTheList)
{
    open(20);
    pull({300, 100}, {300, 300});
    float held = y();
    // The first finger is still down. If lifting the second one released the list, the throw would
    // move it within the 30 frames.
    touch({300, 200}, 1);
    lift({300, 200}, 1);
    frames(30);
    EXPECT_FLOAT_EQ(y(), held);
}

TEST_F(List, OnlyVisibleCellsAreDrawnAndGetTouches)
{
    open(20);
    view->getScrollView()->setPosition(0, -1000);  // the visible part is 1000 to 1450
    for (int i = 0; i < 20; ++i) cell(rows, i)->drawn = 0;
    step();
    // Cell i reaches from i * 150 to i * 150 + 142. Cell 6 ends at 1042 and cell 9 begins at 1350,
    // both inside the visible part. Cell 5 ends at 892 and cell 10 begins at 1500, both outside.
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(cell(rows, i)->drawn > 0, i >= 6 && i <= 9) << i;
        EXPECT_EQ(cell(rows, i)->isShown(), i >= 6 && i <= 9) << i;
    }
}

TEST_F(List, ARaisedCellIsDrawnOverTheNextOne)
{
    open(3);
    cell(rows, 0)->setZOrder(50);
    step();
    // The cell drawn later has the greater turn and lies on top.
    EXPECT_GT(cell(rows, 0)->turn, cell(rows, 1)->turn);
}

// A cell's buttons work until the cell extends more than 17 units above the list.
TEST_F(List, ButtonsAreDisabledOutsideTheList)
{
    open(20);
    auto* list = view->getScrollView();
    for (auto [out, works] : {std::pair{17.0f, true}, {18.0f, false}}) {
        // For 17 the position is -1033, which puts the upper end of the cell at 1500 - 1033 = 467,
        // just 17 above the box of 450. ItemRangeOut() is called directly, so no frame has to pass
        // before the check.
        list->setPosition(0, out - 1050);  // the upper end of the tenth cell is at 1500
        list->ItemRangeOut();
        EXPECT_EQ(cell(rows, 9)->buttons, works) << out;
    }
}

TEST_F(List, TheScrollBarShowsThePositionOfTheList)
{
    for (auto direction : {E_SCROLL_DIR::Vertical, E_SCROLL_DIR::Horizontal}) {
        bool isVertical = direction == E_SCROLL_DIR::Vertical;
        open(20, direction, {142, 142});
        auto* list = view->getScrollView();
        auto* bar = list->getScrollBar();
        ASSERT_TRUE(bar);
        // The bar is to the box what the box is to the content: 450 * 450 / 3000 = 67.5 for the
        // vertical list and 500 * 500 / 3008, about 83.1, for the horizontal one. A vertical bar
        // is placed by its upper end, so it runs from 67.5 to 450. A horizontal bar is placed by
        // its left end and runs from 0 to about 416.9.
        float box = isVertical ? 450 : 500, content = isVertical ? 3000 : 3008, length = box * box / content;
        auto along = [&] { return isVertical ? bar->getPosition().y : bar->getPosition().x; };
        list->setPosition(0, 0);
        step();
        EXPECT_NEAR(along(), isVertical ? length : 0, 0.01);
        list->setPosition(isVertical ? Point{0, box - content} : Point{box - content, 0});
        step();
        EXPECT_NEAR(along(), isVertical ? box : box - length, 0.01);
        view->removeFromParent();
    }
}

TEST_F(List, FadingEdgesShowWhereTheListCanBeScrolled)
{
    using enum E_SCROLL_DIR;
    // A vertical list begins at kTop and ends at 0, a horizontal one begins at 0 and ends at 500 -
    // 3008 = -2508. Two cells fit into the box, so neither edge is shown for them.
    const struct {
        E_SCROLL_DIR direction;
        int cells;
        Point position;
        bool before, behind;
    } cases[] = {
        {Vertical, 20, {0, kTop}, false, true}, {Vertical, 20, {0, -100}, true, true},
        {Vertical, 20, {0, 0}, true, false},    {Vertical, 2, {0, 150}, false, false},
        {Horizontal, 20, {0, 0}, false, true},  {Horizontal, 20, {500 - 3008, 0}, true, false},
    };
    // The same two nodes serve each case in turn, so a list has to set both, whatever the one
    // before has left.
    auto before = make<Node>(), behind = make<Node>();
    for (auto& one : cases) {
        SCOPED_TRACE(one.position.x + one.position.y);
        open(one.cells, one.direction, {142, 142});
        view->setShades(before, behind);
        view->getScrollView()->setPosition(one.position);
        step();
        EXPECT_EQ(before->isVisible(), one.before);
        EXPECT_EQ(behind->isVisible(), one.behind);
        view->removeFromParent();
    }
}

TEST_F(List, ATapMayCloseItsList)
{
    struct Closing : TestCell {
        void ccTouchEnded(Touch*) override
        {
            if (!isTap()) return;
            view->removeFromParent();
            view.reset();
        }
        // Since the view holds its cells, this reference closes a cycle. The tap breaks it with
        // reset().
        Ref<Node> view;
    };
    rows = make<Array>();
    auto cell = make<Closing>();
    rows->add(cell);
    view = addView<kdsScrollView>(kBox);
    view->initWithLayers(rows, 150, E_SCROLL_DIR::Vertical, true, {0, 28});
    cell->view = view;
    // The test gives up its own references, so that the tap can drop the last ones while the list
    // is still passing on the touch. If one were kept here, the list could not be freed and `gone`
    // would stay set.
    cell.reset();
    rows.reset();
    Weak<Node> gone = view;
    view.reset();
    step();
    touch({300, 450});
    lift({300, 450});
    step();
    EXPECT_FALSE(gone);
}

// ---------------------------------------------------------------- Cells

TEST_F(Lists, TheLengthOfACellIncludesTheGapToTheNextOne)
{
    auto cell = make<TestCell>(Size{500, 150});
    // The gap of 8 is added along the direction of scrolling: 150 + 8 and 500 + 8. A cell without
    // a size has the length 0 and not 8, so it takes no room.
    EXPECT_EQ(cell->getBGContentSize(E_SCROLL_DIR::Vertical), 158);
    EXPECT_EQ(cell->getBGContentSize(E_SCROLL_DIR::Horizontal), 508);
    EXPECT_EQ(make<TestCell>(Size())->getBGContentSize(E_SCROLL_DIR::Vertical), 0);
}

TEST_F(Lists, ABulletsTextIsCentredBesideItsIcon)
{
    auto card = make<Card>();
    installAssets();
    auto last = [&] { return card->getChildren().back(); };
    // The icon is added first and the text last, which is how the two are told apart below. The
    // text is placed 50 to the right of the icon, -134 + 50 = -84.
    card->DoCreateBulletIconText(1, 77, {200, 24}, 1, true);
    auto text = last();
    auto icon = card->getChildren().front();
    EXPECT_EQ(icon->getPosition(), (Point{-134, 130}));
    EXPECT_FLOAT_EQ(text->getPosition().x, -84);
    EXPECT_FLOAT_EQ(text->getBoundingBox().middle().y, icon->getBoundingBox().middle().y);

    int before = card->getChildrenCount();
    // Without an icon just the text is added, and it is centred on the height where the icon would
    // have been.
    card->DoCreateBulletIconText(UIIcon::kNone, 77, {200, 24}, 1, true);
    EXPECT_EQ(card->getChildrenCount(), before + 1);
    EXPECT_FLOAT_EQ(last()->getBoundingBox().middle().y, 130);
}

// ---------------------------------------------------------------- Wheel

class Wheel : public Lists {
protected:
    Wheel()
    {
        // Rows are 29 high and stand 37 apart. The box is 130 high, so the middle of the chosen
        // row has to come to rest at 65.
        rows = cells(20, {150, 29});
        view = addView<kdsCarendarView>({150, 130});
        view->initWithLayers(rows, 37, E_SCROLL_DIR::Vertical, false, -128);
        step();
    }
    // Gives the first row marked as the middle one, or -1 if none is, as in a disabled wheel.
    int chosen() const
    {
        for (int i = 0; i < 20; ++i) {
            if (cell(rows, i)->getMid()) return i;
        }
        return -1;
    }

    Ref<Array> rows;
    Ref<kdsCarendarView> view;
};

TEST_F(Wheel, TheChosenRowStopsInTheMiddle)
{
    // Row r rests where the position plus r * 37 + 18.5 is 65; for row 8 that is -249.5. The wheel
    // must settle on such a place by itself after the throw.
    view->getScrollView()->setScrollPosition({0, -300});
    pull({150, 100}, {150, 130}, 6);
    lift({150, 130});
    step(1.2f);
    int row = chosen();
    ASSERT_GT(row, 2);
    EXPECT_NEAR(view->getScrollView()->getPosition().y + float(row) * 37 + 18.5f, 65, 0.01);

    // Row 2 rests at 65 - 2.5 * 37 = -27.5. The wheel starts beyond that, at -10, and is pulled
    // further still, so it has to come back.
    view->getScrollView()->setScrollPosition({0, -10});
    pull({150, 60}, {150, 150});
    lift({150, 150});
    step(0.5f);
    EXPECT_EQ(chosen(), 2) << "the last that can be chosen";
    EXPECT_NEAR(view->getScrollView()->getPosition().y + 2.5f * 37, 65, 0.01);
}

TEST_F(Wheel, ANotchOfTheMouseWheelTurnsItByOneRow)
{
    constexpr float kNotch = ScrollingList::kMouseNotch;
    constexpr int kFirst = 2, kLast = 17;  // of those that can be chosen
    view->getScrollView()->setScrollPosition({0, -300});
    int row = chosen();
    // Each pair holds a movement and the number of rows it should add. The first half notch leaves
    // the wheel where it is but is remembered, so the second one completes a notch. `rows` hides
    // the fixture's member in this loop, while chosen() still reads the member.
    for (auto [way, rows] : std::initializer_list<std::pair<float, int>>{
             {kNotch, -1}, {-kNotch, 1}, {-3 * kNotch, 3}, {kNotch / 2, 0}, {kNotch / 2, -1}}) {
        view->getScrollView()->scrollOn(way);
        row += rows;
        EXPECT_EQ(chosen(), row) << "after " << way;
        EXPECT_NEAR(view->getScrollView()->getPosition().y + float(row) * 37 + 18.5f, 65, 0.01);
    }
    // However far the wheel is turned, rows 0 and 1 at one end and 18 and 19 at the other stay out
    // of reach.
    view->getScrollView()->scrollOn(99 * kNotch);
    EXPECT_EQ(chosen(), kFirst);
    view->getScrollView()->scrollOn(-99 * kNotch);
    EXPECT_EQ(chosen(), kLast);
}

TEST_F(Wheel, ADisabledWheelDoesNotMove)
{
    view->getScrollView()->setScrollPosition({0, -300});
    // The argument false switches the wheel off and true switches it on. While it is off no row is
    // marked, and a pull leaves the position alone.
    view->SetDiable(false);
    EXPECT_EQ(chosen(), -1);
    pull({150, 100}, {150, 160});
    lift({150, 160});
    step(1);
    EXPECT_FLOAT_EQ(view->getScrollView()->getPosition().y, -300);
    EXPECT_EQ(chosen(), -1);
    view->SetDiable(true);
    EXPECT_NE(chosen(), -1);
}

}  // namespace
