/*
 * Draws nodes into images and examines the pixels, to check that pictures and texts stay sharp
 * when enlarged. Other tests cover how TextureCache drops and brings back textures, and what a
 * TextField shows while text is being composed. Each test opens with a testkit::World, and one of
 * them switches the shared Renderer to an SDL renderer and back.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/graphics/Renderer.h"
#include "engine/input/TextField.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"

using namespace engine;

namespace {

// Black and white columns, each one pixel wide.
Ref<Image> stripes(int side, float density)
{
    auto image = make<Image>(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            std::fill_n(image->pixel(x, y), 3, x % 2 ? 255 : 0);
            image->pixel(x, y)[3] = 255;
        }
    }
    image->setDensity(density);
    return image;
}

Ref<Image> drawn(Node* node, float scale)
{
    // With the anchor at the origin, the node fills the image exactly.
    node->setAnchorPoint({0, 0});
    return drawNode(node, node->getContentSize() * scale, scale);
}

// The share of visible pixels that are partly transparent.
double blur(const Ref<Image>& image)
{
    // Alpha is the fourth byte of each pixel. An image without visible pixels gives NaN, which
    // fails the comparison made with it.
    int soft = 0, all = 0;
    for (size_t i = 3; i < image->pixels().size(); i += 4) {
        all += image->pixels()[i] > 20;
        soft += image->pixels()[i] > 20 && image->pixels()[i] < 235;
    }
    return double(soft) / all;
}

}  // namespace

TEST(Density, ADensePictureKeepsItsSizeAndShowsMoreDetailWhenEnlarged)
{
    testkit::World world;
    auto sprite = make<Sprite>(stripes(64, 4));
    EXPECT_EQ(sprite->getContentSize(), Size(16, 16));
    EXPECT_EQ(sprite->getTexture()->image()->gray(1, 0, 0)->size(), Size(16, 16));

    auto small = drawn(sprite, 1), large = drawn(sprite, 4);
    // Each pixel averages four columns, two black and two white, hence about 128. Enlarged four
    // times, every column gets a pixel of its own.
    for (int x = 0; x < 16; ++x) EXPECT_NEAR(small->pixel(x, 8)[0], 128, 2);
    EXPECT_EQ(large->pixel(10, 8)[0], 0);
    EXPECT_EQ(large->pixel(11, 8)[0], 255);
}

TEST(Density, EnlargedTextsStaySharp)
{
    testkit::World world;
    const Ref<Node> texts[] = {make<Label>("Harvest"),
                               make<Sprite>(outlinedTexture("Harvest", {}, kWhite, kBlack, 2))};
    for (auto& text : texts) {
        const Size size = text->getContentSize();
        const double small = blur(drawn(text, 1));
        // The soft edge stays about one pixel wide while the letters grow, so its share falls. A
        // stretched picture would keep its share.
        EXPECT_LT(blur(drawn(text, 4)), small / 2);
        EXPECT_EQ(text->getContentSize(), size);
    }
}

// Read by the leak sanitizer. Some graphics drivers never free all their memory.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium"; }

TEST(Density, AGraphicsCardDrawsTextsSharpWhereverTheyLie)
{
    testkit::World world;
    // The video driver has to be chosen before SDL_Init, and the render driver before
    // SDL_CreateRenderer.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ASSERT_EQ(SDL_Init(SDL_INIT_VIDEO), 0) << SDL_GetError();
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 200, 60, SDL_WINDOW_HIDDEN);
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_Renderer* card = SDL_CreateRenderer(window, -1, 0);
    ASSERT_TRUE(card) << SDL_GetError();
    Renderer::shared().setScreen(card);
    const Ref<Node> texts[] = {make<Label>("Harvest"),
                               make<Sprite>(outlinedTexture("Harvest", {}, kWhite, kBlack, 2))};
    for (auto& text : texts) {
        text->setAnchorPoint({0, 0});
        auto drawnAt = [&](Point place) { return drawNode(text, {200, 60}, 1, place)->pixels(); };
        // A position between pixels must be rounded, as spreading the text over neighbouring
        // pixels would blur it.
        EXPECT_TRUE(drawnAt({10.4f, 20.3f}) == drawnAt({10, 20}));
    }
    // In a window that is 900 pixels high, a text isn't a whole number of pixels wide. Before, the window was
    // larger.
    constexpr float kScale = 900 / 640.0f, kTop = 5;
    Director::shared().setWinSize({1920, 1080});
    // Draws the text at the larger scale, 1.6875, first; the result must not be reused for
    // 1.40625.
    drawNode(texts[1], {200, 60}, 1080 / 640.0f);
    Director::shared().setWinSize({1600, 900});
    const Ref<Image> painted = outlinedText("Harvest", {}, kWhite, kBlack, 2, kScale);
    const float height = texts[1]->getContentSize().height * kScale;
    // Nodes are placed from the bottom, while image rows count from the top; this puts the text's
    // top edge 5 rows down.
    const Ref<Image> shown = drawNode(texts[1], {200, 60}, kScale, {0.4f, 60 - kTop - height});
    for (int y = 0; y < painted->height(); ++y) {
        for (int x = 0; x < painted->width(); ++x)
            ASSERT_EQ(shown->pixel(x, y + int(kTop))[3], painted->pixel(x, y)[3]) << x << ", " << y;
    }
    Renderer::shared().setScreen(nullptr);  // the driver stays, as it would leak memory if it were unloaded
}

TEST(Density, BeyondTheBudgetTheLeastRecentlyUsedTexturesAreDropped)
{
    testkit::World world;
    auto& cache = TextureCache::shared();
    // Room for four pictures of 64 x 64 pixels with 4 bytes each.
    cache.setBudget(4 * 64 * 64 * 4);
    auto shown = make<Sprite>(cache.add("shown", stripes(64, 1)));
    for (int i = 0; i < 20; ++i) {
        cache.add(std::to_string(i), stripes(64, 1));
        ASSERT_TRUE(cache.get("0"));
    }
    // The sprite still holds this texture, so it stays although nobody has asked the cache for it
    // since. 0 stays because each round asks for it, while 5 was left alone and made room.
    EXPECT_TRUE(cache.get("shown"));
    EXPECT_TRUE(cache.get("19"));
    EXPECT_FALSE(cache.get("5"));
}

TEST(Density, ARemovedTextureIsDecodedAgainOnlyIfItsFileHasChanged)
{
    testkit::World world;
    auto& cache = TextureCache::shared();
    const std::string file = world.folder() + "picture.png";
    stripes(8, 1)->save(file);
    // Weak, since an ordinary reference would keep the texture in use, and then removeUnused
    // wouldn't remove it.
    const Weak<Texture> first = cache.add(file);
    cache.removeUnused();
    EXPECT_FALSE(cache.get(file));
    // The same object comes back, so the unchanged file wasn't decoded anew.
    EXPECT_EQ(cache.add(file).get(), first.get());

    cache.removeUnused();
    stripes(16, 1)->save(file);
    EXPECT_EQ(cache.add(file)->size(), Size(16, 16));
}

TEST(TextEntry, TextThatIsStillBeingComposedIsShownButNotReturned)
{
    testkit::World world;
    auto field = make<TextField>("Name", TextStyle{});
    field->insertText("a");
    field->setComposing("に");
    EXPECT_EQ(field->describe(), "aに");
    EXPECT_EQ(field->getText(), "a");
    // The inserted text takes the place of the one being composed.
    field->insertText("日");
    EXPECT_EQ(field->describe(), "a日");
    field->attachWithIME();
    field->setComposing("本");
    field->detachWithIME();  // the player has clicked elsewhere
    EXPECT_EQ(field->getText(), "a日本");
}
