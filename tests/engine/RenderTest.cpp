/*
 * Draws small scenes and checks single pixels, or whole pictures, of the result. Some tests pass a
 * node to drawNode() and read the returned image with at(); others put a Screen under the shared
 * renderer, let the Director run a frame and read the surface. Nodes count y from the bottom and
 * images count rows from the top, so height 0 in a picture 60 pixels high is row 59. Renderer and
 * Director are shared objects, so a setting changed in one test stays until it is put back.
 */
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
        // The clip covers this node's own drawing and its children, and is popped afterwards so
        // that later siblings are drawn without it. clip has to stay set, or unset, throughout the
        // visit, or pushes and pops no longer match.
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
    // Together the clips leave x from 30 to 50: the outer one ends at 10 + 40, while the inner one
    // would go on to 130.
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
    // Green with alpha 128 over opaque red: 128 of the green and 127 of the red remain. The blue
    // child, which has the default z, lies above the parent in rows 15 to 19.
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
    // The line is 2 wide around y = 5, so with scale 2 and position 10 it covers heights 18 to 22.
    // Row 41 has its middle at 18.5; row 37 has it at 22.5, just above the line, where the half
    // transparent square shows.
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
    // The clip is given in window coordinates: the parent's 50 plus 3 times the canvas's 4. It is
    // a 10 by 10 square in the canvas, so at the picture's scale of 2 it spans columns 8 to 27 and
    // rows 20 to 39.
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
    // Runs in the middle of the frame, while the canvas's clip is active. The inner picture must
    // ignore that clip, hence blue at column 99, and the clip must still hold for the red child
    // drawn next, hence the background at column 50.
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

// Draws each scene with and without the pictures that others hide completely.
TEST_F(RenderTest, LeavingOutHiddenPicturesChangesNoPixel)
{
    constexpr int kWidth = 300, kHeight = 200;
    constexpr Pixel kGlass{0, 0, 255, 128};
    const Ref<Image> plain = stripes(kWidth, kHeight, {kRed, kBlue}),
                     holed = stripes(kWidth, kHeight, {kRed, kBlue}),
                     framed = stripes(kWidth, kHeight, {kRed, kBlue});
    holed->pixel(150, 100)[3] = 254;
    for (int x = 0; x < kWidth; ++x) {
        for (int y = 0; y < kHeight; ++y) {
            // The outer 9 pixels get many different alpha values: x + y is cut to a byte, so 255
            // stays opaque and 256 becomes 0. The inside stays opaque.
            if (std::min({x, y, kWidth - 1 - x, kHeight - 1 - y}) < 9)
                framed->pixel(x, y)[3] = uint8_t(x + y);
        }
    }
    auto cover = [](const Ref<Image>& image, float scale = 1, Point at = {}) {
        auto sprite = make<Sprite>(image);
        sprite->setAnchorPoint({0, 0});
        sprite->setScale(scale);
        sprite->setPosition(at);
        return sprite;
    };
    auto half = [&](float x, float width) {
        auto sprite = make<Sprite>(make<Texture>(plain), Rect(x, 0, width, kHeight));
        sprite->setAnchorPoint({0, 0});
        sprite->setPosition(x, 0);
        return sprite;
    };
    auto clipped = [&](Rect clip) {
        auto canvas = make<Canvas>();
        canvas->clip = clip;
        canvas->addChild(cover(plain));
        return canvas;
    };
    auto colored = [](float alpha) {
        auto canvas = make<Canvas>();
        canvas->drawing = [=] { Renderer::shared().rectangle({0, 0, kWidth, kHeight}, {1, 1, 0, alpha}); };
        return canvas;
    };
    const std::vector<std::pair<const char*, std::function<void(Node*)>>> cases = {
        {"opaque", [&](Node* scene) { scene->addChild(cover(plain)); }},
        {"one pixel nearly opaque", [&](Node* scene) { scene->addChild(cover(holed)); }},
        {"half transparent",
         [&](Node* scene) {
             scene->addChild(cover(stripes(kWidth, kHeight, {kRed, kGlass})));
         }},
        {"see-through frame", [&](Node* scene) { scene->addChild(cover(framed)); }},
        {"see-through frame, enlarged",
         [&](Node* scene) {
             // The frame is now 9.9 pixels wide. On the left it ends at -12 + 9.9 = -2.1, but at
             // the bottom at -9 + 9.9 = 0.9, so it still reaches into the window there.
             scene->addChild(cover(framed, 1.1f, {-12, -9}));
         }},
        {"enlarged until the frame is outside",
         [&](Node* scene) {
             // At this scale the frame is 11.7 wide. It ends at -28.3 and -18.3, and on the far
             // sides begins at 338.3 and 218.3, so the window shows just the opaque inside.
             scene->addChild(cover(framed, 1.3f, {-40, -30}));
         }},
        {"smaller", [&](Node* scene) { scene->addChild(cover(plain, 0.99f)); }},
        {"moved by less than a pixel",
         [&](Node* scene) {
             scene->addChild(cover(plain, 1, {0.6f, 0}));
         }},
        {"faded",
         [&](Node* scene) {
             scene->addChild(cover(plain));
             scene->getChildren().back()->setOpacity(254);
         }},
        {"turned",
         [&](Node* scene) {
             scene->addChild(cover(plain, 1.2f));
             scene->getChildren().back()->setRotation(5);
         }},
        {"turned by half",
         [&](Node* scene) {
             scene->addChild(cover(plain, 1, {kWidth, kHeight}));
             scene->getChildren().back()->setRotation(180);
         }},
        {"mirrored",
         [&](Node* scene) {
             scene->addChild(cover(framed, -1.3f, {kWidth + 40, kHeight + 30}));
         }},
        {"clipped",
         [&](Node* scene) {
             scene->addChild(clipped({0, 0, kWidth - 1, kHeight}));
         }},
        {"clipped to the whole window",
         [&](Node* scene) {
             scene->addChild(clipped({0, 0, kWidth, kHeight}));
         }},
        {"two halves",
         [&](Node* scene) {
             scene->addChild(half(0, 120));
             // Lies across the seam at 120, from x = 100 to 150. The second half hides its right
             // part, while the left 20 columns stay visible.
             scene->addChild(cover(stripes(50, 50, {kGlass}), 1, {100, 50}));
             scene->addChild(half(120, 180));
         }},
        {"two halves with a gap",
         [&](Node* scene) {
             scene->addChild(half(0, 120));
             scene->addChild(half(121, 179));
         }},
        {"a half with something on it, then the other half and the whole",
         [&](Node* scene) {
             // The last two parts leave x from 100 to 150 open, where the see-through colour over
             // this first part must survive.
             scene->addChild(half(0, 200));
             scene->addChild(colored(0.5f));
             scene->addChild(half(150, 150));
             scene->addChild(half(0, 100));
         }},
        {"a colour", [&](Node* scene) { scene->addChild(colored(1)); }},
        {"a see-through colour", [&](Node* scene) { scene->addChild(colored(0.999f)); }},
        {"drawn into a picture meanwhile",
         [&](Node* scene) {
             auto canvas = make<Canvas>();
             canvas->drawing = [other = cover(plain)] {
                 // gone is released when this function returns, though the frame that uses it
                 // isn't finished yet, so the renderer can't rely on the caller to keep the
                 // texture.
                 const auto gone = make<Texture>(drawNode(other, {100, 60}));  // before the frame is shown
                 Renderer::shared().picture(gone, {0, 0, 100, 60}, {9, 9, 100, 60}, kWhite, 255);
             };
             scene->addChild(canvas);
             scene->addChild(half(0, 200));
         }},
    };
    auto shoot = [](const Ref<Scene>& scene, bool all) {
        Screen screen(kWidth, kHeight);
        // Has to be set before the frame is drawn. The renderer is shared, so the end of this
        // function switches it off again for later drawing.
        Renderer::shared().setDrawsHidden(all);
        Director::shared().setWinSize({kWidth, kHeight});
        Director::shared().replaceScene(scene);
        Director::shared().step(0);
        std::string pixels;
        for (int i = 0; i < kWidth * kHeight; ++i) {
            const Pixel p = screen.at(i % kWidth, i / kWidth);
            pixels += {char(p.r), char(p.g), char(p.b)};
        }
        const Ref<Image> image = drawNode(scene, {kWidth, kHeight});
        Renderer::shared().setDrawsHidden(false);
        return pixels + std::string(image->pixels().begin(), image->pixels().end());
    };
    for (auto& [name, addTo] : cases) {
        auto scene = make<Scene>();
        scene->addChild(cover(stripes(kWidth, kHeight, {kGreen, kGlass, kGreen, kBlue, kRed})));
        addTo(scene);
        scene->addChild(cover(stripes(60, 40, {kGlass, kGreen}), 1, {20, 20}));
        // Compares the bytes exactly, without the tolerance of Pixel. EXPECT_TRUE keeps a failure
        // short: the case's name instead of two strings of 420000 bytes each.
        EXPECT_TRUE(shoot(scene, false) == shoot(scene, true)) << name;
    }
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
    // Destroying an SDL renderer also destroys its textures, so the scene's picture needs a new
    // texture before this screen can show it.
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
        // Smoothing leaves some half transparent columns around the seam at 32. Their alpha drops,
        // but their red must stay above 240.
        if (pixel.a > 20 && pixel.a < 235) ++half;
        EXPECT_TRUE(pixel.a <= 20 || pixel.r > 240) << x;
    }
    EXPECT_GT(half, 0);
    sprite->getTexture()->setSmooth(false);
    shot = drawNode(sprite, {64, 64});
    EXPECT_EQ(at(shot, 31, 32), kRed);
    EXPECT_EQ(at(shot, 32, 32), kNone);
}

// Only what is near the window is scaled.
TEST_F(RenderTest, AnEnlargedPictureKeepsItsPlaceHoweverItIsMoved)
{
    constexpr int kWidth = 100, kSide = 2000;
    constexpr float kScale = 1.37f;
    std::vector<Pixel> colors;
    // Neighbouring stripes differ by 255 in blue, so a picture that is off by one stripe is
    // noticed, although red and green change by just 1, which Pixel treats as equal.
    for (int i = 0; i < kSide / 10; ++i) colors.push_back({i, 255 - i, i % 2 * 255, 255});
    auto sprite = make<Sprite>(stripes(kSide, 300, colors));
    sprite->setAnchorPoint({0, 0});
    sprite->setScale(kScale);
    for (int moved = 0; moved < 2600; moved += 13) {
        sprite->setPosition(float(-moved), -20);
        auto shot = drawNode(sprite, {kWidth, 60});
        for (float x = 5; x < kWidth; x += 30) {
            // Near the edge of a stripe the colours are mixed.
            const float column = (float(moved) + x + 0.5f) / kScale, inStripe = std::fmod(column, 10.0f);
            // For moved = 13 and x = 5 the column is 18.5 / 1.37 = 13.5, which is 3.5 into stripe
            // 1. The added 0.5 is the middle of the pixel.
            if (inStripe < 2 || inStripe > 8 || column >= kSide) continue;
            EXPECT_EQ(at(shot, int(x), 30), colors[size_t(column / 10)]) << moved << " " << x;
        }
    }
}

// The picture's triangles are larger than the software renderer's 32-bit numbers allow.
TEST_F(RenderTest, ALargeRotatedPictureIsDrawnWithoutGaps)
{
    auto sprite = picture(512, 512, kRed);
    sprite->setAnchorPoint({0.5f, 0.5f});
    sprite->setPosition(960, 540);
    // A side of 2560 reaches at least 1280 from the centre in each direction, more than the 1101
    // to the window's corners, so the picture covers the window at any angle.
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
