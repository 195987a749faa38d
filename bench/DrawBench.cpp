/*
 * Measures how long frames of 2,000 sprites take, and how long a new outlined label takes.
 * `sceneOf` builds the engine's side and `BareLoop` the plain SDL side. Both use `picture` and
 * `place`, so they show equal images at equal starting points, and the ratio tells what the engine
 * adds. A second comparison keeps the sprites and changes only the number of textures.
 */
#include "Measure.h"
#include "Screen.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"

using namespace engine;

namespace {

constexpr int kSprites = 2000, kPictures = 40, kMoving = 300, kWidth = 1280, kHeight = 720;

// A round picture with a soft edge, like the game's own pictures.
Ref<Image> picture(int number, int side)
{
    auto image = make<Image>(side, side);
    // The alpha falls from full to zero within about a pixel of the rim. With a side of 8, middle
    // is 3.5: a pixel at distance 3.54 gets 0.96 of full alpha, and a corner at 4.95 gets none.
    const float middle = float(side - 1) / 2;
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            const float distance = std::hypot(float(x) - middle, float(y) - middle);
            uint8_t* pixel = image->pixel(x, y);
            pixel[0] = uint8_t(number * 6);
            pixel[1] = 200;
            pixel[2] = uint8_t(255 - number * 6);
            pixel[3] = uint8_t(std::clamp(middle + 1 - distance, 0.0f, 1.0f) * 255);
        }
    }
    return image;
}

// Scatters the sprites without random numbers, so every run draws the same frame. Sprite 1 lands
// at 7919 % 1280 = 239 and 104729 % 720 = 329. The largest product, for sprite 1999, still fits an
// int.
Point place(int sprite) { return {float(sprite * 7919 % kWidth), float(sprite * 104729 % kHeight)}; }

// Draws the same quads as the scene, in the same order, each with its own SDL call.
class BareLoop {
public:
    BareLoop(SDL_Renderer* renderer, int side) : renderer_(renderer), side_(float(side))
    {
        for (int i = 0; i < kPictures; ++i) {
            SDL_Texture* texture =
                SDL_CreateTexture(renderer, SDL_PIXELFORMAT_BGRA32, SDL_TEXTUREACCESS_STATIC, side, side);
            // SDL copies the pixels during this call, so the temporary image may go right after
            // it.
            SDL_UpdateTexture(texture, nullptr, picture(i, side)->pixels().data(), side * 4);
            SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
            SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
            textures_.push_back(texture);
        }
    }

    void frame()
    {
        constexpr int kIndices[] = {0, 1, 2, 0, 2, 3};
        constexpr SDL_Color kPlain{255, 255, 255, 255};
        SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
        SDL_RenderClear(renderer_);
        moved_ = moved_ < 100 ? moved_ + 1 : 0;
        for (int i = 0; i < kSprites; ++i) {
            const float x = std::round(place(i).x - side_ / 2 + (i < kMoving ? moved_ : 0));
            // `place` gives a centre with y pointing up, while SDL wants the top left corner with
            // y pointing down. For sprite 1 with a side of 8, y is 720 - 329 - 4 = 387.
            const float y = std::round(float(kHeight) - place(i).y - side_ / 2);
            const SDL_Vertex corners[] = {{{x, y}, kPlain, {0, 0}},
                                          {{x + side_, y}, kPlain, {1, 0}},
                                          {{x + side_, y + side_}, kPlain, {1, 1}},
                                          {{x, y + side_}, kPlain, {0, 1}}};
            // Neighbouring sprites have different textures, so SDL can't join their quads into one
            // batch by texture.
            SDL_RenderGeometry(renderer_, textures_[i % kPictures], corners, 4, kIndices, 6);
        }
        SDL_RenderPresent(renderer_);
    }

private:
    SDL_Renderer* renderer_;
    std::vector<SDL_Texture*> textures_;  // destroyed together with the renderer
    float side_, moved_ = 0;
};

Ref<Scene> sceneOf(int pictures, int side)
{
    auto scene = make<Scene>();
    std::vector<Ref<Texture>> textures;
    for (int i = 0; i < pictures; ++i) textures.push_back(make<Texture>(picture(i, side)));
    for (int i = 0; i < kSprites; ++i) {
        auto sprite = make<Sprite>(textures[i % pictures]);
        sprite->setPosition(place(i));
        // The way back cancels the way out, so sprites don't drift away however long the benchmark
        // runs.
        if (i < kMoving) sprite->runAction(forever(sequence({moveBy(2, {100, 0}), moveBy(2, {-100, 0})})));
        scene->addChild(sprite);
    }
    return scene;
}

void drawSprites(benchmark::State& state)
{
    const int side = int(state.range(0));
    testkit::World world({kWidth, kHeight});
    Screen screen({kWidth, kHeight}, Screen::Fill::Done);
    Director::shared().replaceScene(sceneOf(kPictures, side));
    BareLoop bare(screen.renderer(), side);
    const Comparison took = compare(
        state, [&] { world.frames(1); }, [&] { bare.frame(); });
    report(formatText("frame of 2,000 sprites of %d pixels, against a bare SDL loop", side), took.times(),
           1.2, "times");
}
MEASURE(drawSprites, 60)->Arg(8)->Arg(48);

void drawManyPictures(benchmark::State& state)
{
    testkit::World world({kWidth, kHeight});
    DriverScreen screen;
    if (!screen.works()) return state.SkipWithError("no OpenGL");
    const Ref<Scene> many = sceneOf(kPictures, 48), one = sceneOf(1, 48);
    auto frameOf = [&](const Ref<Scene>& scene) {
        // Both sides change the scene before each frame, so the cost of the change falls on both
        // alike.
        Director::shared().replaceScene(scene);
        world.frames(1);
    };
    // Shows each scene 50 times before timing starts, so that work done only for first frames
    // stays out of the figures.
    for (int i = 0; i < 100; ++i) frameOf(i % 2 ? many : one);
    const Comparison took = compare(
        state, [&] { frameOf(many); }, [&] { frameOf(one); });
    report("frame of 2,000 sprites of 40 pictures, against one picture", took.times(), 2, "times");
}
MEASURE(drawManyPictures, 200);

void outlinedLabel(benchmark::State& state)
{
    testkit::World world;
    int number = 0;
    const double took = medianMs(state, [&] {
        // The number makes each text new, so no call can take over the label of an earlier one.
        benchmark::DoNotOptimize(outlinedText(formatText("%04d 농장 Farm", number++), {}, kWhite, kBlack, 2));
    });
    report("new outlined label of 12 characters", took, 0.5);
}
MEASURE(outlinedLabel, 500);

}  // namespace
