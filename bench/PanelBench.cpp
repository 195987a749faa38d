#include <benchmark/benchmark.h>

#include "Screen.h"
#include "Work.h"
#include "data/codes/BulkActions.h"
#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "kit/Town.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kCarrot = 102, kBakery = 402, kClockTower = 901, kDay = 86400;

// On a screen that takes every drawing call and fills no pixel.
struct DrawnTown : testkit::Town {
    void start()
    {
        Renderer::shared().setScreen(nullptr);
        restart();
        Renderer::shared().setScreen(screen.renderer);
        game().frames(2);
    }
    ~DrawnTown() { Renderer::shared().setScreen(nullptr); }

    Screen screen{1280, 720, Screen::Fill::Skipped};
};

// An object's window and its first frame. The goal is 16 ms.
void openObjectWindow(benchmark::State& state, int id)
{
    DrawnTown town;
    town.clear().add(id, 7, 3, id == kBakery ? osCompleteBuilding : osComplete);
    town.start();
    for (auto _ : state) {
        town.object(id)->showObjectInfoPanel();
        town->frames(1);
        town.object(id)->removeObjectInfoPanel();
    }
}
BENCHMARK_CAPTURE(openObjectWindow, bakery, kBakery)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openObjectWindow, landmark, kClockTower)->Unit(benchmark::kMillisecond);

// The longest frame from the Go button to the result card, with 300 ripe fields. The local server answers in
// one of these frames. The goal is 16 ms.
void harvestAll(benchmark::State& state)
{
    DrawnTown town;
    for (auto _ : state) {
        town.clear().set("lv", 40).set("heart", 10).account().town("1")->set("mapSize", "60");
        for (int i = 0; i < 300; ++i)
            town.add(kCarrot, 21 + i % 20 * 2, 21 + i / 20 * 2, osComplete, -1, kDay);
        town.start();
        uiManager()->openAtOnceDoing(BulkAction::kHarvest);
        double longest = 0;
        for (int frame = 0; frame < 240; ++frame) {
            double before = workedMs();
            town->frames(1);
            longest = std::max(longest, workedMs() - before);
        }
        if (!uiManager()->isOpen(Window::AtOnceResult)) state.SkipWithError("no result");
        state.SetIterationTime(longest / 1000);
    }
}
BENCHMARK(harvestAll)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
