/*
 * Draws sprites and related nodes into small pictures and checks their colours and sizes. The
 * tests build images in memory or save them in the test's folder, pass a node to drawNode() and
 * read pixels counted from the top left, while positions count from the bottom left. A sprite is
 * placed by its middle unless a test moves the anchor to the corner, so a sprite left at position
 * 0 shows just its upper right quarter.
 */
#include "engine/scene/Sprite.h"

#include <gtest/gtest.h>

#include "Pictures.h"
#include "engine/io/Files.h"
#include "kit/Game.h"

using namespace engine;

namespace {

class SpriteTest : public testing::Test {
protected:
    testkit::World world;
};

const Pixel kGray{128, 128, 128, 255};

}  // namespace

TEST_F(SpriteTest, ANewTextureFillsTheAreaOfTheOldOne)
{
    auto avatar = make<Sprite>(make<Texture>(stripes(76, 76, {kRed})));
    avatar->setPosition(38, 38);
    // The new picture is squeezed from 200 by 120 into the old 76 by 76, so its colours meet at
    // column 38.
    avatar->setTexture(make<Texture>(stripes(200, 120, {kGreen, kBlue})));
    EXPECT_EQ(avatar->getContentSize(), (Size{76, 76}));
    auto shot = drawNode(avatar, {80, 80});
    EXPECT_EQ(at(shot, 10, 10), kGreen);
    EXPECT_EQ(at(shot, 74, 70), kBlue);
    EXPECT_EQ(at(shot, 78, 40), kNone);

    avatar->setTexture(nullptr);
    EXPECT_EQ(at(drawNode(avatar, {80, 80}), 10, 10), kNone);
    // The size outlives the time without a texture: 10 by 10 pixels are stretched to 76 by 76.
    avatar->setTexture(make<Texture>(stripes(10, 10, {kRed})));
    EXPECT_EQ(at(drawNode(avatar, {80, 80}), 74, 70), kRed);
}

TEST_F(SpriteTest, ASpriteWithoutASizeTakesTheSizeOfItsFirstPicture)
{
    auto sprite = make<Sprite>();
    EXPECT_EQ(sprite->getContentSize(), Size{});
    sprite->addChild(make<Sprite>(stripes(4, 4, {kRed})));
    // The child is centred on the sprite's corner, so just 2 by 2 of its pixels are in the
    // picture, at the bottom left.
    EXPECT_EQ(at(drawNode(sprite, {4, 4}), 0, 3), kRed);
    sprite->setTexture(make<Texture>(stripes(30, 20, {kRed})));
    EXPECT_EQ(sprite->getContentSize(), (Size{30, 20}));
    sprite->setSpriteFrame(
        make<SpriteFrame>(make<Texture>(stripes(40, 40, {kRed, kBlue})), Rect(20, 5, 12, 9)));
    EXPECT_EQ(sprite->getContentSize(), (Size{12, 9}));
    // The offset of half the size brings the sprite, whose centre is at 0, fully into the picture.
    // The frame starts at column 20 of its texture, where blue begins.
    EXPECT_EQ(at(drawNode(sprite, {12, 9}, 1, {6, 4.5f}), 6, 4), kBlue);
}

TEST_F(SpriteTest, SettingTheContentSizeDoesNotStretchThePicture)
{
    auto sprite = make<Sprite>(stripes(10, 10, {kRed}));
    sprite->setAnchorPoint({0, 0});
    sprite->setContentSize({20, 20});
    auto shot = drawNode(sprite, {20, 20});
    EXPECT_EQ(at(shot, 9, 11), kRed);
    // The picture keeps its 10 by 10 pixels in the lower left corner of the larger content.
    EXPECT_EQ(at(shot, 12, 11), kNone);
}

TEST_F(SpriteTest, PartsCountFromThePicturesTopLeft)
{
    auto picture = stripes(20, 20, {kRed, kGreen});
    // Rows 16 to 19 become grey: 4 rows of 20 pixels with 4 bytes each. The loop then makes them
    // opaque again.
    std::fill(picture->pixel(0, 16), picture->pixel(0, 16) + 20 * 4 * 4, 128);
    for (int i = 3; i < 20 * 4 * 4; i += 4) picture->pixel(0, 16)[i] = 255;
    auto sprite = make<Sprite>(make<Texture>(picture), Rect(5, 10, 10, 10));
    sprite->setAnchorPoint({0, 0});
    auto shot = drawNode(sprite, {10, 10});
    EXPECT_EQ(at(shot, 4, 0), kRed);
    EXPECT_EQ(at(shot, 5, 0), kGreen);
    EXPECT_EQ(at(shot, 5, 5), kGreen);
    // Row 6 of the part is row 16 of the picture, since the part starts at row 10.
    EXPECT_EQ(at(shot, 5, 6), kGray);

    // Nothing is drawn where the part extends beyond its picture.
    auto beyond = make<Sprite>(make<Texture>(picture), Rect(10, 0, 20, 20));
    beyond->setAnchorPoint({0, 0});
    EXPECT_EQ(beyond->getContentSize(), (Size{20, 20}));
    shot = drawNode(beyond, {20, 20});
    EXPECT_EQ(at(shot, 9, 3), kGreen);
    EXPECT_EQ(at(shot, 11, 3), kNone);
}

TEST_F(SpriteTest, FlippingMirrorsThePictureButNotTheChildren)
{
    auto sprite = make<Sprite>(stripes(20, 10, {kRed, kGreen}));
    sprite->setAnchorPoint({0, 0});
    auto child = make<Sprite>(stripes(4, 4, {kBlue}));
    child->setPosition(2, 2);
    sprite->addChild(child);
    sprite->setFlipX(true);
    auto shot = drawNode(sprite, {20, 10});
    EXPECT_EQ(at(shot, 8, 2), kGreen);
    EXPECT_EQ(at(shot, 12, 2), kRed);
    // The child still covers columns 0 to 3; mirrored, it would be at 16 to 19.
    EXPECT_EQ(at(shot, 1, 8), kBlue);
    sprite->setFlipX(false);
    sprite->setFlipY(true);
    EXPECT_EQ(at(drawNode(sprite, {20, 10}), 8, 2), kRed);
}

TEST_F(SpriteTest, NineSlicePicturesStretchOnlyInTheMiddle)
{
    struct Case {
        Size picture;
        std::optional<Rect> centre;
        Size drawn;
        float left, right;  // width of the left and right end after stretching
    };
    const Case cases[] = {
        {{20, 526}, Rect(6, 0, 10, 526), {200, 526}, 6, 4},
        {{704, 20}, Rect(20, 0, 660, 20), {704, 640}, 20, 24},
        {{920, 86},
         Rect(95, 0, 280, 86),
         {400, 86},
         95 * 400 / 640.0f,
         545 * 400 / 640.0f},  // the target is narrower than both ends together
        {{612, 85}, Rect(27, 56, 568, 10), {700, 300}, 27, 17},
        {{90, 30}, std::nullopt, {300, 60}, 30, 30},
    };
    for (const Case& c : cases) {
        // Without a given centre the picture is cut into thirds, here 30 by 10 of 90 by 30.
        const Rect centre = c.centre.value_or(Rect(30, 10, 30, 10));
        auto picture = make<Image>(int(c.picture.width), int(c.picture.height));
        for (int y = 0; y < picture->height(); ++y) {
            for (int x = 0; x < picture->width(); ++x) {
                uint8_t* p = picture->pixel(x, y);
                p[float(x) < centre.minX() ? 0 : float(x) < centre.maxX() ? 1 : 2] = p[3] = 255;
            }
        }
        const std::string file = world.folder() + formatText("%f.png", c.picture.width);
        ASSERT_TRUE(picture->save(file));
        auto slice = make<NineSlice>(file, c.centre);
        ASSERT_TRUE(slice);
        slice->setAnchorPoint({0, 0});
        slice->setContentSize(c.drawn);
        auto shot = drawNode(slice, c.drawn);
        const int middle = int(c.drawn.height / 2), left = int(c.left), right = int(c.drawn.width - c.right);
        EXPECT_EQ(at(shot, 1, middle), kRed) << file;
        EXPECT_EQ(at(shot, left - 2, middle), kRed) << file;
        // Without room for the middle there is no green to check. In the third case the ends, 95 +
        // 545 = 640, shrink to 400 in all: 59.4 and 340.6.
        if (right > left + 8) {
            EXPECT_EQ(at(shot, left + 2, middle), kGreen) << file;
            EXPECT_EQ(at(shot, right - 3, middle), kGreen) << file;
        }
        EXPECT_EQ(at(shot, right + 2, middle), kBlue) << file;
        EXPECT_EQ(at(shot, int(c.drawn.width) - 1, int(c.drawn.height) - 1), kBlue) << file;
    }
    EXPECT_FALSE(make<NineSlice>(std::string("nowhere.png")));
}

TEST_F(SpriteTest, AProgressBarShowsItsLeftPart)
{
    auto bar = make<ProgressBar>(stripes(100, 4, {kRed, kGreen}));
    bar->setAnchorPoint({0, 0});
    EXPECT_EQ(at(drawNode(bar, {100, 4}), 0, 1), kNone);
    // Cuts the picture after 75 of its 100 columns without squeezing it, so the colours still meet
    // at column 50.
    bar->setPercentage(75);
    auto shot = drawNode(bar, {100, 4});
    EXPECT_EQ(at(shot, 49, 1), kRed);
    EXPECT_EQ(at(shot, 74, 1), kGreen);
    EXPECT_EQ(at(shot, 76, 1), kNone);
    bar->setPercentage(150);
    EXPECT_EQ(bar->getPercentage(), 100);
}

TEST_F(SpriteTest, SpriteFramesAreFoundByTheirNames)
{
    const char* const list = R"(<plist version="1.0"><dict><key>frames</key><dict>
        <key>step_01</key><dict><key>frame</key><string>{{0,0},{10,20}}</string></dict>
        <key>step_02</key><dict><key>frame</key><string>{{10, 0}, {10, 20}}</string></dict>
        <key>bad</key><dict><key>frame</key><string>here</string></dict>
        </dict></dict></plist>)";
    auto& cache = SpriteFrameCache::shared();
    const std::string sheet = world.writeFile("walk.plist", list);
    EXPECT_FALSE(cache.addSheet(sheet));  // the sheet's picture is missing
    ASSERT_TRUE(stripes(20, 20, {kRed, kGreen})->save(world.folder() + "walk.png"));
    EXPECT_TRUE(cache.addSheet(sheet));
    SpriteFrame* frame = cache.get("step_02");
    ASSERT_TRUE(frame);
    // Adding a sheet twice keeps its frames, so a pointer from the first time still matches.
    EXPECT_TRUE(cache.addSheet(sheet));
    EXPECT_EQ(cache.get("step_02"), frame);
    EXPECT_EQ(frame->part(), Rect(10, 0, 10, 20));
    // An unreadable frame is left out without rejecting the sheet.
    EXPECT_FALSE(cache.get("bad"));
    EXPECT_FALSE(Sprite::withFrameName("step_03"));

    // A sprite with another picture is drawn normally in a batch.
    auto batch = make<SpriteBatch>(frame->texture(), 8);
    auto own = Sprite::withFrameName("step_02"), stranger = make<Sprite>(stripes(10, 10, {kBlue}));
    // Added first but with the higher z, so it is drawn on top. Both are centred on the corner:
    // the blue one reaches up to height 5, the green one to 10.
    batch->addChild(stranger, 2);
    batch->addChild(own, 1);
    auto shot = drawNode(batch, {5, 10});
    EXPECT_EQ(at(shot, 2, 7), kBlue);
    EXPECT_EQ(at(shot, 2, 2), kGreen);

    cache.purge();
    EXPECT_FALSE(cache.get("step_01"));
    EXPECT_TRUE(cache.addSheet(sheet));
    EXPECT_TRUE(cache.get("step_01"));
    EXPECT_FALSE(cache.addSheet(world.writeFile("broken.plist", "<plist><dict>")));
    EXPECT_FALSE(cache.addSheet("missing.plist"));
}
