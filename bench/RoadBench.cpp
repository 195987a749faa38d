#include <benchmark/benchmark.h>

#include <chrono>
#include <cmath>
#include <filesystem>

#include "Screen.h"
#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "game/flow/GameManager.h"
#include "kit/Game.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

using namespace engine;

namespace {

constexpr int kWidth = 1280, kHeight = 720;
constexpr int kLargestTown = 60;

// From the launch of a game that was played before until its town stands. Frames follow each other at once,
// so the logo's fixed times cost nothing. The goal is under 3 s.
void secondStart(benchmark::State& state)
{
    std::string folder = (std::filesystem::temp_directory_path() / "tillhaven_bench").string();
    testkit::Game({kWidth, kHeight}, folder).launchToTown();
    for (auto _ : state) {
        Screen screen(1, 1);
        testkit::Game game({kWidth, kHeight}, folder);
        Renderer::shared().setScreen(screen.renderer);
        auto start = std::chrono::steady_clock::now();
        if (!game.launchToTown()) state.SkipWithError("no town");
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        Renderer::shared().setScreen(nullptr);
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(secondStart)->UseManualTime()->Unit(benchmark::kMillisecond);

// One frame while a finger moves the largest town. The goal is far under 16 ms.
void panTown(benchmark::State& state)
{
    Screen screen(1, 1);
    testkit::Game game({kWidth, kHeight});
    Renderer::shared().setScreen(screen.renderer);
    if (!game.launchToTown()) state.SkipWithError("no town");
    auto* town = uiManager()->getTownScene();
    dataManager()->setMapSize(kLargestTown);
    town->getTileLayer()->updateTileMap();
    town->getTileLayer()->updateCliff();
    town->getBgLayer()->setMinScaleBackground();

    game.down(0, kWidth / 2, kHeight / 2);
    game.frames(2);  // the ground is painted once
    float turn = 0;
    for (auto _ : state) {
        turn += 0.05f;
        game.move(0, kWidth / 2 + 200 * std::sin(turn), kHeight / 2 + 100 * std::cos(turn));
        game.frames(1);
    }
    Renderer::shared().setScreen(nullptr);
}
BENCHMARK(panTown)->Unit(benchmark::kMicrosecond);

}  // namespace
