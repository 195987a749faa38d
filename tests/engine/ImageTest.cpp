/*
 * Checks saving and decoding of pictures, grey copies and the texture cache. Tests build small
 * striped images, send them through files in the World's folder or directly through the decoder,
 * and compare pixels. Broken input has to give null for images and sprites alike. The cache tests
 * depend on who still holds a texture: sprites keep theirs alive, whatever the cache does.
 */
#include "engine/graphics/Image.h"

#include <SDL_image.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "Pictures.h"
#include "engine/io/Files.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"

using namespace engine;

namespace {

class ImageTest : public testing::Test {
protected:
    // Returns the full path so that the call can stand directly where a path is needed. A failed
    // save marks the test as failed but lets it go on.
    std::string save(const char* name, const Ref<Image>& image)
    {
        const std::string path = world.folder() + name;
        EXPECT_TRUE(image->save(path));
        return path;
    }
    testkit::World world;
};

}  // namespace

TEST_F(ImageTest, SavedImagesAreReadAsTheyWereSaved)
{
    const auto image = stripes(8, 4, {kRed, {10, 20, 30, 128}});
    const auto png = make<Image>(save("a.png", image));
    EXPECT_EQ(png->pixels(), image->pixels());
    // JPEG loses detail, so a single colour is used and only a pixel in the middle is compared.
    const auto jpg = make<Image>(save("a.jpg", stripes(32, 32, {kGreen})));
    ASSERT_TRUE(jpg);
    EXPECT_EQ(at(jpg, 16, 16), kGreen);
}

TEST_F(ImageTest, APictureThatTheDiskHasNoRoomForIsNotSaved)
{
    // By default this signal ends the process when a file grows past the limit. Ignored, it lets
    // the write fail with an error that `save` can report.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    for (const char* name : {"a.png", "a.jpg"}) {
        const std::string path = world.folder() + name;
        // Only the soft limit is lowered. The hard limit stays, because an ordinary process
        // couldn't raise it again.
        const rlimit full{50, usual.rlim_max};  // bytes
        setrlimit(RLIMIT_FSIZE, &full);
        const bool saved = stripes(64, 64, {kRed, kGreen})->save(path);
        // Restored before the checks, since their messages may go to a file as well.
        setrlimit(RLIMIT_FSIZE, &usual);
        EXPECT_FALSE(saved) << name;
        EXPECT_FALSE(Files::shared().exists(path)) << name;
    }
}

// The game's own PNGs are read by a decoder of their own.
TEST_F(ImageTest, TheGamesOwnPicturesDecodeAsTheLibraryReadsThem)
{
    const std::string path = Files::shared().fullPath("notifSide_bg@2x.png");
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> expected(IMG_Load(path.c_str()),
                                                                            SDL_FreeSurface);
    ASSERT_TRUE(expected);
    const auto* pixels = static_cast<const uint8_t*>(expected->pixels);
    // Compares whole buffers, which works only if both have the same channel order and no padding
    // at the row ends.
    EXPECT_TRUE(make<Image>(path)->pixels() == std::vector(pixels, pixels + expected->pitch * expected->h));
}

TEST_F(ImageTest, DamagedOrIncompletePicturesGiveNull)
{
    const std::string png = *Files::shared().read(save("a.png", stripes(64, 64, {kRed, kGreen, kBlue})));
    const std::string jpg = *Files::shared().read(save("a.jpg", stripes(64, 64, {kRed, kGreen, kBlue})));
    ASSERT_TRUE(Image::decode(png));
    ASSERT_TRUE(Image::decode(jpg));
    std::string damaged = png, endless = png, huge = png;
    damaged[damaged.size() / 2] ^= 1;
    // Byte 33 follows the 8 signature bytes and the 25 of the header chunk, and is the highest
    // byte of the next chunk's length.
    endless[33] = '\x7f';          // a chunk that is longer than the file
    huge[16] = huge[20] = '\x7f';  // a size of billions of pixels
    std::string hugeJpg = jpg;
    // In a JPEG frame header the height starts 5 bytes after the marker and the width 7 bytes.
    // Replacing the high bytes turns 64 into 0x3f40 = 16192 for both.
    const size_t frame = jpg.find("\xFF\xC0");
    ASSERT_NE(frame, std::string::npos);
    hugeJpg[frame + 5] = hugeJpg[frame + 7] = '\x3f';  // a size of 260 million pixels
    const std::string cases[] = {"",
                                 "<html>not found</html>",
                                 png.substr(0, png.size() / 2),
                                 png.substr(0, 20),
                                 damaged,
                                 endless,
                                 huge,
                                 jpg.substr(0, 20),
                                 jpg.substr(0, jpg.size() - 40),
                                 hugeJpg};
    for (const std::string& bytes : cases) {
        EXPECT_FALSE(Image::decode(bytes)) << bytes.size() << " bytes";
        EXPECT_FALSE(make<Sprite>(world.writeFile("broken.png", bytes)));
    }
    EXPECT_FALSE(make<Sprite>(std::string("nowhere.png")));
    EXPECT_FALSE(make<Sprite>(world.folder()));
}

TEST_F(ImageTest, GreyCopiesTruncateColoursAndKeepAlpha)
{
    const auto gray = stripes(2, 1, {{100, 50, 201, 77}, {255, 255, 255, 255}})->gray(0.3f, 0.59f, 0.11f);
    // The sum 81.61 is cut to 81; rounding would give 82.
    EXPECT_EQ(gray->pixel(0, 0)[0], 81);  // 30 + 29.5 + 22.11
    EXPECT_EQ(gray->pixel(0, 0)[2], 81);
    EXPECT_EQ(gray->pixel(0, 0)[3], 77);
    // 76.5 + 99.45 + 28.05 = 204. The products must be added before cutting, as cutting each one
    // would give 203.
    EXPECT_EQ(stripes(1, 1, {{255, 255, 255, 255}})->gray(0.3f, 0.39f, 0.11f)->pixel(0, 0)[0], 204);
}

TEST_F(ImageTest, ARemovedTextureIsReadAgainWhileItsSpriteKeepsTheOldOne)
{
    auto& cache = TextureCache::shared();
    const std::string path = save("a.png", stripes(4, 4, {kRed}));
    const auto sprite = make<Sprite>(path);
    EXPECT_EQ(sprite->getTexture(), cache.get(path));
    save("a.png", stripes(8, 4, {kBlue}));
    // The cache goes by the path and doesn't notice the new file until the entry is removed.
    EXPECT_EQ(cache.add(path)->width(), 4);
    cache.remove(path);
    cache.remove("missing");
    EXPECT_EQ(cache.add(path)->width(), 8);
    EXPECT_EQ(at(sprite->getTexture()->image(), 0, 0), kRed);

    auto shown = make<Sprite>(cache.add("33", stripes(2, 2, {kRed})));
    // The new 8 pixel wide texture has no sprite, as `sprite` still shows the old one, so its
    // entry goes while "33" stays.
    cache.removeUnused();
    EXPECT_FALSE(cache.get(path));
    EXPECT_EQ(cache.get("33"), shown->getTexture());
}

TEST_F(ImageTest, GeneratedTexturesThatNoSpriteShowsAreDropped)
{
    auto& cache = TextureCache::shared();
    const auto first = make<Sprite>(cache.add("first", stripes(1, 1, {kRed})));
    const long before = Object::living();
    for (int i = 0; i < 5000; ++i) cache.add(formatText("%d_label_24_1", i), stripes(1, 1, {kRed}));
    // The number of living objects must stay far below the 5000 textures added. The latest hundred
    // remain available, and "first" survives as the oldest because a sprite shows it.
    EXPECT_LT(Object::living() - before, 2000);
    EXPECT_TRUE(cache.get("4999_label_24_1"));
    EXPECT_TRUE(cache.get("4900_label_24_1"));
    EXPECT_EQ(cache.get("first"), first->getTexture());
}
