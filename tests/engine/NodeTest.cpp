/*
 * Checks the scene tree: drawing order, placement, conversion between spaces, entering and
 * leaving, and changes made during callbacks. A Witness appends its name to the shared list
 * `told`, with "+" on entering, "-" on leaving and nothing on drawing. drawn() empties the list,
 * draws once and returns it, so it also shows nodes that entered or left in the course of drawing.
 * By its `when` and `then` a Witness can change the tree at an exact point, from inside the
 * callback that has just been recorded.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "Stage.h"
#include "engine/scene/Sprite.h"

using namespace engine;

namespace {

// Records its callbacks.
class Witness : public Node {
public:
    Witness(std::string name, Told& told) : name_(std::move(name)), told_(told) {}
    // Neither this nor onExit() calls the version of Node. The tests still expect children to
    // enter and leave, so that must not depend on these hooks.
    void onEnter() override { tell("+"); }
    void onExit() override { tell("-"); }
    void draw() override { tell(""); }
    void tell(const char* what)
    {
        // Recorded before `then` runs, so whatever `then` causes follows this entry in the list.
        told_.push_back(what + name_);
        if (told_.back() == when) then();
    }

    std::string when;  // `then` is called once this has been recorded
    std::function<void()> then;

private:
    std::string name_;
    Told& told_;
};

class NodeTest : public Stage {
protected:
    Ref<Witness> witness(const std::string& name) { return make<Witness>(name, told); }
    Ref<Witness> add(Node* parent, const std::string& name, int z = 0)
    {
        auto node = witness(name);
        parent->addChild(node, z);
        return node;
    }
    Told drawn()
    {
        told.clear();
        Director::shared().draw();
        return told;
    }
};

void expectNear(Point a, Point b)
{
    EXPECT_NEAR(a.x, b.x, 1e-3);
    EXPECT_NEAR(a.y, b.y, 1e-3);
}

}  // namespace

TEST_F(NodeTest, ChildrenAreDrawnByTheirZThenInTheOrderOfAdding)
{
    auto body = add(scene, "body");
    add(body, "badge", 5);
    add(body, "shadow", -5);
    auto first = add(body, "first");
    add(body, "second");
    add(body, "deep", -370000);
    add(body, "top", 1'000'000'000);
    // A node is drawn among its children: after those with a negative z and before those with z 0
    // or more.
    EXPECT_EQ(drawn(), (Told{"deep", "shadow", "body", "first", "second", "badge", "top"}));

    body->reorderChild(first, 0);  // the same z again moves the child to the front of its equals
    EXPECT_EQ(drawn(), (Told{"deep", "shadow", "body", "second", "first", "badge", "top"}));
}

TEST_F(NodeTest, ReorderedChildrenAreInTheSameOrderAsAfterAFullSort)
{
    // A plain model of the order: by z, then by arrival. Each reorder gives a new arrival number,
    // even if z stays the same.
    struct Expected {
        int z, arrival;
        Node* node;
    };
    std::vector<Expected> expected;
    std::mt19937 random(7);
    int arrival = 0;
    for (int i = 0; i < 300; ++i) {
        // 300 nodes share 40 values of z, from -10 to 29, so many are equal and the order among
        // equals is tested too.
        int z = static_cast<int>(random() % 40) - 10;
        auto node = make<Node>();
        scene->addChild(node, z);
        expected.push_back({z, arrival++, node.get()});
    }
    for (int round = 0; round < 30; ++round) {
        for (int i = 0; i < 40; ++i) {
            auto& one = expected[random() % expected.size()];
            one.z = static_cast<int>(random() % 40) - 10;
            one.arrival = arrival++;
            scene->reorderChild(one.node, one.z);
        }
        auto& removed = expected[random() % expected.size()];
        // This may destroy the node. The model's pointer to it is dropped right after and not used
        // again.
        scene->removeChild(removed.node);
        std::swap(removed, expected.back());
        expected.pop_back();

        // Arrival numbers are unique, so no two entries are equal and the sort needn't be stable.
        std::sort(expected.begin(), expected.end(),
                  [](auto& a, auto& b) { return a.z != b.z ? a.z < b.z : a.arrival < b.arrival; });
        auto children = scene->getChildren();
        ASSERT_TRUE(std::equal(children.begin(), children.end(), expected.begin(), expected.end(),
                               [](auto& child, auto& one) { return child.get() == one.node; }));
    }
}

TEST_F(NodeTest, LayersArePlacedByTheirCornerAndOtherNodesByTheirAnchor)
{
    auto layer = [](Size size, Point anchor) {
        auto made = make<Layer>();
        made->setContentSize(size);
        made->setAnchorPoint(anchor);
        return Ref<Node>(made);
    };
    auto node = [](Size size, Point anchor) {
        auto made = make<Node>();
        made->setContentSize(size);
        made->setAnchorPoint(anchor);
        return made;
    };
    // A layer's position is its lower left corner whatever its anchor, but it is scaled around the
    // anchor: 960 × 640 at half size around the middle begins at (240, 160). For other nodes the
    // position is that of the anchor: with the anchor at the top, y 544 and height 40 the box
    // begins at 504.
    struct {
        Ref<Node> node;
        Point position;
        float scale;
        Rect box;
    } cases[] = {
        {layer({960, 640}, {0, 1}), {0, 0}, 1, {0, 0, 960, 640}},
        {layer({900, 86}, {0, 1}), {0, 506}, 1, {0, 506, 900, 86}},
        {layer({960, 640}, {0.5f, 0.5f}), {0, 0}, 0.5f, {240, 160, 480, 320}},
        {layer({960, 640}, {0, 0}), {0, 0}, 0.5f, {0, 0, 480, 320}},
        {node({100, 40}, {0, 1}), {20, 544}, 1, {20, 504, 100, 40}},
        {node({100, 40}, {0.5f, 0.5f}), {50, 20}, 2, {-50, -20, 200, 80}},
        {node({100, 40}, {0, 0}), {7, 8}, 1, {7, 8, 100, 40}},
    };
    for (auto& c : cases) {
        c.node->setPosition(c.position);
        c.node->setScale(c.scale);
        EXPECT_EQ(c.node->getBoundingBox(), c.box) << c.box.origin.x << " " << c.box.origin.y;
    }
}

TEST_F(NodeTest, ANodeTurnsClockwiseAroundItsAnchor)
{
    auto bar = make<Node>();
    bar->setContentSize({100, 16});
    // The anchor is the upper left corner, so the bar first extends 100 to the right and 16 down.
    // After a quarter turn clockwise it extends 100 down and 16 to the left, from (50, 300) to
    // (34, 200).
    bar->setAnchorPoint({0, 1});
    bar->setPosition(50, 300);
    bar->setRotation(90);
    Rect box = bar->getBoundingBox();  // extends down and to the left from its anchor
    expectNear(box.origin, {34, 200});
    expectNear({box.size.width, box.size.height}, {16, 100});
}

TEST_F(NodeTest, ConvertingBetweenSpacesIncludesTheScalesOfAllAncestors)
{
    auto field = make<Layer>();
    field->setAnchorPoint({0, 0});
    field->setPosition(-100, -50);
    field->setScale(0.5f);
    scene->setScale(2);
    scene->addChild(field);
    auto tile = make<Node>();
    // In the scene this is (660 / 2 - 100, 374 / 2 - 50) = (230, 137). Doubling the distance from
    // the window's middle (480, 320) then gives (-20, -46).
    tile->setPosition(660, 374);
    field->addChild(tile);
    // The scene is scaled around the window's middle.
    expectNear(tile->convertToWorldSpace({0, 0}), {(230 - 480) * 2 + 480, (137 - 320) * 2 + 320});
    expectNear(tile->convertToNodeSpace(tile->convertToWorldSpace({12, -7})), {12, -7});

    field->setScale(0);  // with scale 0 the result has no meaning, but must be finite
    EXPECT_TRUE(std::isfinite(tile->convertToNodeSpace({5, 5}).x));
}

TEST_F(NodeTest, ANodeEntersAndLeavesBeforeItsChildren)
{
    auto window = witness("window");
    add(window, "front", 1);
    add(window, "back", -1);
    // The window isn't in a running scene yet, so adding children to it enters nobody.
    EXPECT_TRUE(told.empty());
    scene->addChild(window);
    // The children follow in drawing order, not in the order of adding: "back" was added last but
    // has z -1.
    EXPECT_EQ(told, (Told{"+window", "+back", "+front"}));
    told.clear();
    scene->removeChild(window);
    EXPECT_EQ(told, (Told{"-window", "-back", "-front"}));
    EXPECT_EQ(window->getParent(), nullptr);
    window->removeFromParent();  // removing it twice does nothing
    EXPECT_EQ(told.size(), 3u);
}

TEST_F(NodeTest, ANodeMayRemoveItselfInAnyCallback)
{
    for (std::string when : {"+self", "-self", "self"}) {
        told.clear();
        auto self = witness("self");
        add(self, "child");
        self->when = when;
        // Captures a plain pointer. A Ref here would make the node hold itself and never be
        // destroyed.
        self->then = [node = self.get()] { node->removeFromParent(); };
        scene->addChild(self);
        add(scene, "next");
        drawn();
        // Whichever callback removed the node, the sibling after it must still be drawn.
        EXPECT_EQ(told.back(), "next") << when;
        // Here the "-self" case happens: the node removes itself while it is already being
        // removed.
        scene->removeAllChildren();
        EXPECT_FALSE(self->isRunning()) << when;
        EXPECT_FALSE(self->getChildren()[0]->isRunning()) << when;
    }
}

TEST_F(NodeTest, ANodeRemovedWhileItsSiblingsAreDrawnIsNotDrawn)
{
    auto first = add(scene, "first");
    auto second = add(scene, "second");
    add(scene, "third");
    first->when = "first";
    // Runs while the scene is going through its children. The removed sibling is skipped, the
    // reordered node isn't drawn a second time, and the new one enters at once but is not drawn in
    // this pass.
    first->then = [&] {
        scene->removeChild(second);
        scene->reorderChild(first, 7);
        add(scene, "new");
    };
    EXPECT_EQ(drawn(), (Told{"first", "-second", "+new", "third"}));
}

TEST_F(NodeTest, HiddenChildrenAreVisitedAndMayShowThemselves)
{
    class Cell : public Witness {
    public:
        using Witness::Witness;
        void visit() override
        {
            // Hides the cell on its first visit and shows it from the second on. A cell that was
            // skipped for being hidden could never do this.
            setVisible(++visits_ > 1);
            Witness::visit();
        }
        int visits_ = 0;
    };
    auto cell = make<Cell>("cell", told);
    cell->setVisible(false);
    scene->addChild(cell);
    add(cell, "label");
    EXPECT_EQ(drawn(), Told{});
    EXPECT_EQ(drawn(), (Told{"cell", "label"}));
}

TEST_F(NodeTest, TheFirstChildWithATagIsFoundInDrawingOrder)
{
    auto late = make<Node>(), early = make<Node>();
    scene->addChild(late, 3, 4321);
    // Added second, but its lower z puts it first in drawing order.
    scene->addChild(early, 1, 4321);
    EXPECT_EQ(scene->getChildByTag(4321), early);
    // Removes just the first match, so the other node with this tag is found next.
    scene->removeChildByTag(4321);
    EXPECT_EQ(scene->getChildByTag(4321), late);
    scene->removeChildByTag(987678765);  // an unknown tag does nothing
    scene->removeChildByTag(4321);
    EXPECT_EQ(scene->getChildrenCount(), 0);
}

TEST_F(NodeTest, AChildMayOutliveItsParent)
{
    auto child = make<Node>();
    {
        auto parent = make<Node>();
        parent->addChild(child);
    }
    // The parent was destroyed at the end of the block. It must have cleared the child's pointer
    // to it, or the child would point to a dead node and couldn't be added elsewhere.
    EXPECT_EQ(child->getParent(), nullptr);
    scene->addChild(child);
    child->addChild(scene);  // a node can't be added to its own descendant
    EXPECT_EQ(scene->getParent(), nullptr);
}

TEST_F(NodeTest, ANodeRemovedWithoutCleanupKeepsItsTimersAndActions)
{
    for (bool cleanup : {false, true}) {
        int ticks = 0;
        // The timer and the action belong to the icon, while the panel is what gets removed, so
        // cleanup must reach the children too.
        auto panel = make<Node>(), icon = make<Node>();
        panel->addChild(icon);
        scene->addChild(panel);
        icon->schedule(TimerCall([&](float) { ++ticks; }));
        icon->runAction(moveBy(1, {60, 0}));
        // The move covers 60 units in 60 frames and stands at 31 after these. The timer has one
        // tick fewer, 30, as its first frame only starts it.
        frames(31);
        scene->removeChild(panel, cleanup);
        // Outside the scene neither of them advances, whether they were kept or not.
        frames(10);
        EXPECT_EQ(ticks, 30);
        EXPECT_FLOAT_EQ(icon->getPosition().x, 31);
        scene->addChild(panel, 5);
        // If kept, the timer ticks 60 more times, to 90, and the move ends at 60 after its
        // remaining 29 frames. After a cleanup both stay where they were.
        frames(60);
        EXPECT_EQ(ticks, cleanup ? 30 : 90);
        EXPECT_FLOAT_EQ(icon->getPosition().x, cleanup ? 31 : 60);
        // The timer refers to `ticks`, which ends with this round of the loop, so the panel is
        // taken out first.
        scene->removeChild(panel);
    }
}
