#include "engine/graphics/Renderer.h"

#include <gtest/gtest.h>

#include "Pictures.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"

using namespace engine;

namespace {

// Draws with a given function, and can clip itself and its children.
class Canvas : public Node {
public:
    std::function<void()> drawing;
    std::optional<Rect> clip;
    void draw() override
    {
        if (drawing) drawing();
    }
    void visit() override
    {
        if (clip) Renderer::shared().pushClip(*clip);
        Node::visit();
        if (clip) Renderer::shared().popClip();
    }
};

class RenderTest : public testing::Test {
protected:
    Ref<Sprite> picture(int width, int height, Pixel color, Point corner = {})
    {
        auto sprite = make<Sprite>(stripes(width, height, {color}));
        sprite->setAnchorPoint({0, 0});
        sprite->setPosition(corner);
        return sprite;
    }
    testkit::World world{{100, 60}};
};

}  // namespace

TEST_F(RenderTest, ANestedClipIsLimitedToTheOuterClip)
{
    auto root = make<Node>();
    auto outer = make<Canvas>(), inner = make<Canvas>();
    outer->clip = Rect(10.9f, 10, 40, 40);  // rounded down to integers
    inner->clip = Rect(30, 0, 100, 100);
    outer->addChild(picture(100, 60, kRed));
    outer->addChild(inner);
    inner->addChild(picture(100, 60, kGreen));
    outer->addChild(picture(5, 60, kBlue, {12, 0}));
    root->addChild(outer);
    root->addChild(picture(100, 5, kBlue));
    auto shot = drawNode(root, {100, 60});
    EXPECT_EQ(at(shot, 9, 30), kNone);
    EXPECT_EQ(at(shot, 10, 30), kRed);
    EXPECT_EQ(at(shot, 29, 30), kRed);
    EXPECT_EQ(at(shot, 30, 30), kGreen);
    EXPECT_EQ(at(shot, 49, 30), kGreen);
    EXPECT_EQ(at(shot, 50, 30), kNone);
    EXPECT_EQ(at(shot, 35, 9), kNone);  // above the clip
    EXPECT_EQ(at(shot, 35, 10), kGreen);
    EXPECT_EQ(at(shot, 14, 12), kBlue);  // drawn after the inner clip has ended
    EXPECT_EQ(at(shot, 14, 8), kNone);
    EXPECT_EQ(at(shot, 90, 58), kBlue);  // drawn after both clips have ended
}

TEST_F(RenderTest, ChildrenWithANegativeZAreDrawnUnderTheirParentsPicture)
{
    auto parent = picture(20, 20, {0, 255, 0, 128});
    parent->addChild(picture(10, 20, kRed), -1);
    parent->addChild(picture(20, 5, kBlue));
    auto shot = drawNode(parent, {30, 20});
    EXPECT_EQ(at(shot, 5, 5), (Pixel{127, 128, 0, 255}));
    // Blending onto a transparent background doesn't darken the colour.
    EXPECT_EQ(at(shot, 15, 5), (Pixel{0, 255, 0, 128}));
    EXPECT_EQ(at(shot, 5, 17), kBlue);
}

TEST_F(RenderTest, ShapesAreDrawnInTheNodesSpaceWithTheirAlpha)
{
    auto canvas = make<Canvas>();
    canvas->setPosition(10, 10);
    canvas->setScale(2);
    canvas->drawing = [] {
        auto& renderer = Renderer::shared();
        renderer.rectangle({0, 0, 20, 20}, {1, 0, 0, 0.5f});
        renderer.polygon({{20, 10}, {30, 0}, {40, 10}, {30, 20}}, {0, 1, 0, 1});
        renderer.line({0, 5}, {10, 5}, 2, {0, 0, 1, 1});
    };
    auto shot = drawNode(canvas, {100, 60});
    EXPECT_EQ(at(shot, 9, 20), kNone);
    EXPECT_EQ(at(shot, 11, 11), (Pixel{255, 0, 0, 128}));
    EXPECT_EQ(at(shot, 70, 30), kGreen);
    EXPECT_EQ(at(shot, 54, 14), kNone);
    EXPECT_EQ(at(shot, 20, 60 - 10 - 9), kBlue);
    EXPECT_EQ(at(shot, 20, 60 - 10 - 13), (Pixel{255, 0, 0, 128}));
}

TEST_F(RenderTest, ANodeIsDrawnIntoAPictureWithoutItsParentsPosition)
{
    // The parent's position doesn't matter, the node's own does. Clips are converted to the picture.
    auto parent = make<Node>();
    parent->setPosition(50, 50);
    parent->setScale(3);
    auto canvas = make<Canvas>();
    canvas->setPosition(4, 0);
    canvas->clip = Rect(50 + 3 * 4, 50, 3 * 10, 3 * 10);
    canvas->addChild(picture(40, 20, kRed));
    parent->addChild(canvas);
    auto shot = drawNode(canvas, {60, 40}, 2);
    EXPECT_EQ(at(shot, 7, 39), kNone);
    EXPECT_EQ(at(shot, 8, 39), kRed);
    EXPECT_EQ(at(shot, 27, 20), kRed);
    EXPECT_EQ(at(shot, 29, 20), kNone);
    EXPECT_EQ(at(shot, 20, 18), kNone);

    EXPECT_FALSE(drawNode(canvas, {0, 10}));
    EXPECT_FALSE(drawNode(canvas, {float(Renderer::shared().maxTextureSize() + 1), 10}));
    EXPECT_FALSE(drawNode(nullptr, {10, 10}));
}

TEST_F(RenderTest, DrawingANodeIntoAPictureDoesNotDisturbTheFrame)
{
    Screen screen(100, 60);
    auto scene = make<Scene>();
    Ref<Image> inside;
    auto canvas = make<Canvas>();
    canvas->clip = Rect(0, 0, 50, 60);
    auto other = picture(100, 60, kBlue);
    canvas->drawing = [&] { inside = drawNode(other, {100, 60}); };
    canvas->addChild(picture(100, 60, kRed));
    scene->addChild(canvas);
    Director::shared().replaceScene(scene);
    world.frames(1);
    EXPECT_EQ(at(inside, 99, 0), kBlue);
    EXPECT_EQ(screen.at(49, 0), kRed);
    EXPECT_EQ(screen.at(50, 0), kBackground);
    EXPECT_EQ(at(drawWindow(), 49, 0), kRed);
    EXPECT_EQ(at(drawWindow(), 50, 0), kBackground);
}

TEST_F(RenderTest, PicturesAreShownAgainAfterTheRendererWasLost)
{
    auto scene = make<Scene>();
    scene->addChild(picture(100, 60, kRed));
    Director::shared().replaceScene(scene);
    world.frames(1);  // without a screen nothing is drawn
    EXPECT_EQ(at(drawWindow(), 5, 5), kRed);
    {
        Screen screen(100, 60);
        world.frames(1);
        EXPECT_EQ(screen.at(5, 5), kRed);
        Renderer::shared().setScreen(screen.renderer());
        world.frames(1);
        EXPECT_EQ(screen.at(5, 5), kRed);
    }
    Screen another(100, 60);
    world.frames(1);
    EXPECT_EQ(another.at(5, 5), kRed);
}

TEST_F(RenderTest, EnlargedPicturesKeepTheirColourUpToTheEdge)
{
    // Transparent pixels are black, which must not show as a dark edge.
    auto sprite = make<Sprite>(stripes(8, 8, {kRed, kNone}));
    sprite->setAnchorPoint({0, 0});
    sprite->setScale(8);
    auto shot = drawNode(sprite, {64, 64});
    int half = 0;
    for (int x = 0; x < 64; ++x) {
        const Pixel pixel = at(shot, x, 32);
        if (pixel.a > 20 && pixel.a < 235) ++half;
        EXPECT_TRUE(pixel.a <= 20 || pixel.r > 240) << x;
    }
    EXPECT_GT(half, 0);
    sprite->getTexture()->setSmooth(false);
    shot = drawNode(sprite, {64, 64});
    EXPECT_EQ(at(shot, 31, 32), kRed);
    EXPECT_EQ(at(shot, 32, 32), kNone);
}

// The picture's triangles are larger than the software renderer's 32-bit numbers allow.
TEST_F(RenderTest, ALargeRotatedPictureIsDrawnWithoutGaps)
{
    auto sprite = picture(512, 512, kRed);
    sprite->setAnchorPoint({0.5f, 0.5f});
    sprite->setPosition(960, 540);
    sprite->setScale(5);
    for (float angle : {10.0f, 45.0f, 100.0f}) {
        sprite->setRotation(angle);
        auto shot = drawNode(sprite, {1920, 1080});
        for (int x = 0; x < 1920; x += 7) {
            for (int y = 0; y < 1080; y += 7)
                ASSERT_EQ(at(shot, x, y), kRed) << angle << ": " << x << ", " << y;
        }
    }
}
