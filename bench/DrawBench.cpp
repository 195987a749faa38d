#include <benchmark/benchmark.h>

#include "Screen.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"

using namespace engine;

namespace {

constexpr int kSprites = 2000, kPictures = 40, kMoving = 300, kWidth = 1280, kHeight = 720;

// Round, with a soft edge, as the game's pictures are.
Ref<Image> picture(int number, int side)
{
    auto image = make<Image>(side, side);
    const float middle = float(side - 1) / 2;
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            const float far = std::hypot(float(x) - middle, float(y) - middle);
            uint8_t* pixel = image->pixel(x, y);
            pixel[0] = uint8_t(number * 6);
            pixel[1] = 200;
            pixel[2] = uint8_t(255 - number * 6);
            pixel[3] = uint8_t(std::clamp(middle + 1 - far, 0.0f, 1.0f) * 255);
        }
    }
    return image;
}

Point place(int sprite) { return {float(sprite * 7919 % kWidth), float(sprite * 104729 % kHeight)}; }

// The same quads in the same order, each sent as it comes. The goal for `scene` is 1.2 times this.
void bareLoop(benchmark::State& state)
{
    const int side = int(state.range(0));
    Screen screen(kWidth, kHeight);
    std::vector<SDL_Texture*> textures;
    for (int i = 0; i < kPictures; ++i) {
        SDL_Texture* texture =
            SDL_CreateTexture(screen.renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, side, side);
        SDL_UpdateTexture(texture, nullptr, picture(i, side)->pixels().data(), side * 4);
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
        textures.push_back(texture);
    }
    std::vector<Point> places;
    for (int i = 0; i < kSprites; ++i) places.push_back(place(i));
    const int indices[] = {0, 1, 2, 0, 2, 3};
    const SDL_Color white{255, 255, 255, 255};
    float moved = 0;
    for (auto _ : state) {
        SDL_SetRenderDrawColor(screen.renderer, 0, 0, 0, 255);
        SDL_RenderClear(screen.renderer);
        moved = moved < 100 ? moved + 1 : 0;
        for (int i = 0; i < kSprites; ++i) {
            const float x = std::round(places[i].x - float(side) / 2 + (i < kMoving ? moved : 0));
            const float y = std::round(float(kHeight) - places[i].y - float(side) / 2), end = float(side);
            const SDL_Vertex corners[] = {{{x, y}, white, {0, 0}},
                                          {{x + end, y}, white, {1, 0}},
                                          {{x + end, y + end}, white, {1, 1}},
                                          {{x, y + end}, white, {0, 1}}};
            SDL_RenderGeometry(screen.renderer, textures[i % kPictures], corners, 4, indices, 6);
        }
        SDL_RenderPresent(screen.renderer);
    }
}
BENCHMARK(bareLoop)->Arg(8)->Arg(48)->Unit(benchmark::kMillisecond);

void scene(benchmark::State& state)
{
    Screen screen(kWidth, kHeight);
    testkit::World world({kWidth, kHeight});
    Renderer::shared().setScreen(screen.renderer);
    auto scene = make<Scene>();
    std::vector<Ref<Texture>> textures;
    for (int i = 0; i < kPictures; ++i) textures.push_back(make<Texture>(picture(i, int(state.range(0)))));
    for (int i = 0; i < kSprites; ++i) {
        auto sprite = make<Sprite>(textures[i % kPictures]);
        sprite->setPosition(place(i));
        if (i < kMoving) sprite->runAction(forever(sequence({moveBy(2, {100, 0}), moveBy(2, {-100, 0})})));
        scene->addChild(sprite);
    }
    Director::shared().replaceScene(scene);
    for (auto _ : state) Director::shared().step(1 / 60.0f);
    Renderer::shared().setScreen(nullptr);
}
BENCHMARK(scene)->Arg(8)->Arg(48)->Unit(benchmark::kMillisecond);

// Twelve characters, another text each time: under 0.5 ms.
void outlinedLabel(benchmark::State& state)
{
    testkit::World world;
    TextStyle style;
    int number = 0;
    for (auto _ : state) {
        auto text = outlinedText(format("%04d 농장 Farm", number++ % 10000), style, kWhite, kBlack, 2);
        benchmark::DoNotOptimize(text);
    }
}
BENCHMARK(outlinedLabel)->Unit(benchmark::kMicrosecond);

void measuredText(benchmark::State& state)
{
    testkit::World world;
    TextStyle style;
    style.box.width = 300;
    for (auto _ : state) {
        Size size = measureText(
            "Your villagers are waiting for the harvest. 마을 사람들이 기다리고 있습니다.", style);
        benchmark::DoNotOptimize(size);
    }
}
BENCHMARK(measuredText)->Unit(benchmark::kMicrosecond);

}  // namespace
