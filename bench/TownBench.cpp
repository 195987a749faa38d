#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cmath>

#include "Screen.h"
#include "Work.h"
#include "data/codes/HouseCodes.h"
#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "game/flow/GameManager.h"
#include "game/timers/PulseManager.h"
#include "kit/Town.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

namespace {

constexpr int kWidth = 1280, kHeight = 720, kSize = 60, kBench = 611;
constexpr int64_t kWeek = 7 * 86400;

// 2,000 objects, the largest first. 300 are on the pulse, and the 100 factories show their bubbles.
constexpr struct {
    int id, count, state;
    int64_t end, expire;
} kContents[] = {
    {402, 100, osComplete, -1, kWeek}, {901, 1, osComplete, 0, 0},   {645, 3, osComplete, 0, 0},
    {201, 140, osSeed, kWeek, 0},      {1, 60, osSeed, kWeek, 0},    {951, 10, osComplete, 0, 0},
    {701, 785, osComplete, 0, 0},      {318, 450, osComplete, 0, 0}, {kBench, 450, osComplete, 0, 0},
};

// The largest town, full, on a screen that takes every drawing call and fills no pixel.
struct FullTown : testkit::Town {
    FullTown()
    {
        Dictionary* map = account().town("1");
        map->set("mapSize", std::to_string(kSize));
        for (Array* objects = map->array("mapInfo"); objects->count() > 1;) objects->removeLast();
        set("lv", 40).restart();
        for (auto& kind : kContents) {
            Ref<MapObj> object = MapObj::mapObjWithID(kind.id);
            for (int cell = 0, left = kind.count; left > 0 && cell < kSize * kSize; ++cell) {
                object->setCol(cell % kSize);
                object->setRow(cell / kSize);
                if (!dataManager()->isEmptyLoc(object)) continue;
                dataManager()->insertMapObject(object);
                add(kind.id, object->getCol(), object->getRow(), kind.state, kind.end, kind.expire);
                --left;
            }
        }
        restart();
        Renderer::shared().setScreen(screen.renderer);
        look(kSize / 2, kSize / 2);
        game().frames(2);  // the ground is painted once
    }
    ~FullTown() { Renderer::shared().setScreen(nullptr); }

    Screen screen{kWidth, kHeight, Screen::Fill::Skipped};
};

// The longest frames in milliseconds: the first, which decodes and uploads the loading picture, the scenery
// and the ground, and of all others.
struct Longest {
    double first = 0, other = 0;
};

void reload(FullTown& town, Longest& longest)
{
    auto measure = [](double& most, auto work) {
        double before = workedMs();
        work();
        most = std::max(most, workedMs() - before);
    };
    measure(longest.other, [] { gameManager()->showMyTown(); });
    measure(longest.first, [&] { town->frames(1); });
    while (uiManager()->hasLoadingScene()) measure(longest.other, [&] { town->frames(1); });
}

// From the launch of a game that was played before until its town stands. Frames follow each other at once,
// so the logo's fixed times cost nothing. The goal is under 3 s.
void secondStart(benchmark::State& state)
{
    FullTown town;
    for (auto _ : state) town.restart();
    state.counters["objects"] = double(town.field().allObjects().size());
}
BENCHMARK(secondStart)->Unit(benchmark::kMillisecond);

// One frame while a finger moves the town. The goal is 2 ms.
void panTown(benchmark::State& state)
{
    FullTown town;
    town->down(0, kWidth / 2, kHeight / 2);
    float turn = 0;
    for (auto _ : state) {
        turn += 0.05f;
        town->move(0, kWidth / 2 + 50 * std::sin(turn), kHeight / 2 + 30 * std::cos(turn));
        town->frames(1);
    }
}
BENCHMARK(panTown)->Unit(benchmark::kMicrosecond);

// One frame with so many villagers on their way. The goal: 15 add at most 0.5 ms.
void walkVillagers(benchmark::State& state)
{
    FullTown town;
    Ref<Array> roads = dataManager()->getWalkList();
    villagerManager()->removeAllVillager();
    for (int i = 0; i < state.range(0); ++i) {
        auto* road = roads->at<Dictionary>(i * roads->count() / 15);
        villagerManager()->createVillager(std::to_string(700002 + i), {road->real("x"), road->real("y")},
                                          &town.field());
    }
    town->frames(2);  // their pictures are decoded
    int frame = 0;
    for (auto _ : state) {
        if (++frame % 120 == 0) {  // before any of them gets tired
            for (auto& villager : villagerManager()->getVillagers()) villager->walk();
        }
        town->frames(1);
    }
}
BENCHMARK(walkVillagers)->Arg(0)->Arg(15)->Unit(benchmark::kMicrosecond);

// The goal is 16 ms.
void openAlbum(benchmark::State& state)
{
    testkit::Town town;
    uiManager()->setSelectedMyHouseTabType(HouseTab::kAlbum);
    for (auto _ : state) {
        uiManager()->openMyHouse();
        uiManager()->closeMyHouse(false);
    }
}
BENCHMARK(openAlbum)->Unit(benchmark::kMillisecond);

// The goal is 1 ms.
void pulse(benchmark::State& state)
{
    FullTown town;
    PulseManager* manager = nullptr;
    for (auto& child : uiManager()->getUILayer()->getChildren())
        manager = manager ? manager : as<PulseManager>(child);
    for (auto _ : state) manager->onPluse();
}
BENCHMARK(pulse)->Unit(benchmark::kMicrosecond);

// The worst place: beside the town, so that every bubble and object is asked. The goal is 0.2 ms.
void findTouchedObject(benchmark::State& state)
{
    FullTown town;
    TownPanelLayer* panels = uiManager()->getTownScene()->getPnLayer();
    for (auto _ : state) {
        if (panels->getTouchedObject({5, 5}) || town.field().getTouchedObject({5, 5}))
            state.SkipWithError("hit");
    }
}
BENCHMARK(findTouchedObject)->Unit(benchmark::kMicrosecond);

// Picking an object up isn't counted; putting it down is, with the new order of the nodes. The goal is 4 ms.
void moveObject(benchmark::State& state)
{
    FullTown town;
    uiManager()->setMoveMode();
    Ref<TillhavenObject> bench = town.object(kBench);
    for (auto _ : state) {
        state.PauseTiming();
        uiManager()->setEditObject(bench);
        bench->startEditMode();
        state.ResumeTiming();
        bench->editOK();
        benchmark::DoNotOptimize(town.field().getChildren());
    }
}
BENCHMARK(moveObject)->Unit(benchmark::kMicrosecond);

// The goals: no frame but the first above 16 ms, and neither objects nor memory left behind after 20 loads.
void loadTown(benchmark::State& state)
{
    FullTown town;
    auto settle = [&] {
        town.closeWindows();
        return std::pair(double(Object::living()), double(mallinfo2().uordblks) / 1024);
    };
    Longest longest;
    for (int i = 0; i < 12; ++i) reload(town, longest);  // until every loading picture is in the cache
    auto [objects, memory] = settle();
    longest = {};
    for (auto _ : state)
        for (int i = 0; i < 12; ++i) reload(town, longest);  // until every loading picture is in the cache
    auto [objectsAfter, memoryAfter] = settle();
    state.counters["longest_ms"] = longest.other;
    state.counters["first_ms"] = longest.first;
    state.counters["objects_left"] = objectsAfter - objects;
    state.counters["KiB_left"] = memoryAfter - memory;
}
BENCHMARK(loadTown)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
