#include <cmath>

#include "Measure.h"
#include "Screen.h"
#include "data/codes/BulkActions.h"
#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/PulseManager.h"
#include "host/desktop/Desktop.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

namespace {

constexpr int kSize = 60, kCarrot = 102, kBench = 611;
constexpr int64_t kDay = 86400, kWeek = 7 * kDay;

// 2,000 objects, the largest first. Each line gives a number of objects and a range of ids, which are used in
// turn. 300 of them need the periodic update, and the 100 factories show their bubbles.
constexpr struct {
    int firstKind, lastKind, count, state;
    int64_t end, expire;
} kContents[] = {
    {402, 419, 100, osComplete, -1, kWeek}, {901, 905, 5, osComplete, 0, 0},
    {645, 645, 3, osComplete, 0, 0},        {201, 213, 140, osSeed, kWeek, 0},
    {102, 120, 60, osSeed, kWeek, 0},       {951, 956, 10, osComplete, 0, 0},
    {701, 706, 785, osComplete, 0, 0},      {601, 629, 800, osComplete, 0, 0},
    {651, 654, 90, osComplete, 0, 0},       {671, 671, 6, osComplete, 0, 0},
};

// The largest possible town, completely full.
struct FullTown : DrawnTown {
    FullTown()
    {
        Dictionary* map = account().town("1");
        map->set("mapSize", std::to_string(kSize));
        for (Array* objects = map->array("mapInfo"); objects->count() > 1;) objects->removeLast();
        set("lv", 40).restart();
        for (auto& row : kContents) {
            std::vector<Ref<MapObj>> kinds;
            for (int id = row.firstKind; id <= row.lastKind; ++id) {
                auto kind = MapObj::mapObjWithID(id);
                if (kind && kind->getObjID() == id) kinds.push_back(kind);
            }
            for (int cell = 0, placed = 0; placed < row.count && cell < kSize * kSize; ++cell) {
                Ref<MapObj> object = kinds[size_t(placed) % kinds.size()];
                object->setCol(cell % kSize);
                object->setRow(cell / kSize);
                if (!dataManager()->isEmptyLoc(object)) continue;
                dataManager()->insertMapObject(object);
                add(object->getObjID(), object->getCol(), object->getRow(), row.state, row.end, row.expire);
                ++placed;
            }
        }
        restart();
        look(kSize / 2, kSize / 2);
        frame();
    }
};

// Measures the time from the launch until the town is complete. Every picture is decoded again. The frames
// run without pauses in between, because the player waits for a fixed number of frames: the logo is shown for
// a fixed time, and the town is built a few objects per frame.
void secondStart(benchmark::State& state)
{
    FullTown town;
    const double took = medianMs(state, [&] { town.restart(testkit::Game::Greetings::All); });
    if (town.field().allObjects().size() != 2000) state.SkipWithError("the town isn't full");
    report("full town (60 x 60, 2,000 objects of 96 kinds): processor time of a start", took / 1000, 3, "s");
    report("  frames from the start until it stands", double(Director::shared().frames()), 600, "frames");
}
MEASURE(secondStart, 3);

// The time until the town stands counts each frame as at least as long as on the screen. Between them the
// game goes on building, as the desktop does.
void loadTown(benchmark::State& state)
{
    FullTown town;
    Longest first, later;
    std::vector<double> seconds;
    auto load = [&] {
        double passed = 0;
        first.time([&] {
            gameManager()->showMyTown();
            town.frame();
        });
        while (uiManager()->hasLoadingScene()) {
            const double drawing = msOf([&] { later.time([&] { town.frame(); }); });
            passed += std::max(kFrameMs, drawing + msOf([] { Desktop::buildTown(kFrameMs / 2000); })) / 1000;
        }
        seconds.push_back(passed);
        first.endRound();
        later.endRound();
        town.closeWindows();
    };
    for (int i = 0; i < 12; ++i) load();  // until all loading pictures have been decoded
    first = later = {};
    seconds.clear();
    const long objects = Object::living();
    for (auto _ : state) load();
    report("  coming home: until it stands", median(seconds), 1, "s");
    report("  coming home: first frame", first.ms(), kFrameMs);
    report("  coming home: longest later frame", later.ms(), kFrameMs);
    report("  left behind by 9 loads", double(std::max(0L, Object::living() - objects)), 0, "objects");
}
MEASURE(loadTown, 9);

void drawWholeTown(benchmark::State& state)
{
    FullTown town;
    uiManager()->getTownScene()->getBgLayer()->setMinScaleBackground();
    town->step(2);
    DriverScreen screen;
    if (!screen.works()) return state.SkipWithError("no OpenGL");
    town->frames(100);  // the pictures are copied to the shared textures
    const int before = Screen::drawCalls();
    for (auto _ : state) town.frame();
    report("  all on the screen: draw calls of a frame", Screen::drawCalls() - before, 100, "calls");
}
MEASURE(drawWholeTown, 1);

void panTown(benchmark::State& state)
{
    FullTown town;
    const Point middle = Rect({}, kUsualWindow).middle();
    town->down(0, middle.x, middle.y);
    float turn = 0;
    const double took = medianMs(state, [&] {
        turn += 0.05f;
        town->move(0, middle.x + 50 * std::sin(turn), middle.y + 30 * std::cos(turn));
        town.frame();
    });
    report("  frame while panning", took, 2);
}
MEASURE(panTown, 500);

// Uses means instead of medians, because a villager does most of the work in the few frames in which it
// chooses its route.
void walkVillagers(benchmark::State& state)
{
    constexpr int kVillagers = 15, kFirstVillager = 700002, kFrames = 120;
    FullTown town;
    Ref<Array> roads = dataManager()->getWalkList();
    auto frameMs = [&](int villagers) {
        villagerManager()->removeAllVillager();
        for (int i = 0; i < villagers; ++i) {
            auto* road = roads->at<Dictionary>(i * roads->count() / villagers);
            villagerManager()->createVillager(std::to_string(kFirstVillager + i),
                                              {road->real("x"), road->real("y")}, &town.field());
        }
        if (std::ssize(villagerManager()->getVillagers()) != villagers)
            state.SkipWithError("villagers are missing");
        town->frames(2);  // decodes the villagers' pictures
        for (auto& villager : villagerManager()->getVillagers()) villager->walk();
        return msOf([&] { town->frames(kFrames); }) / kFrames;
    };
    std::vector<double> added;
    for (auto _ : state) added.push_back(frameMs(kVillagers) - frameMs(0));
    report("  added to a frame by 15 walking villagers", median(added), 0.5);
}
MEASURE(walkVillagers, 7);

void pulse(benchmark::State& state)
{
    FullTown town;
    PulseManager* manager = nullptr;
    for (auto& child : uiManager()->getUILayer()->getChildren())
        manager = manager ? manager : as<PulseManager>(child);
    report("  pulse", medianMs(state, [&] { manager->onPluse(); }), 1);
}
MEASURE(pulse, 500);

// Touches the slowest place: outside the town, where every bubble and every object has to be checked.
void findTouchedObject(benchmark::State& state)
{
    FullTown town;
    TownPanelLayer* panels = uiManager()->getTownScene()->getPnLayer();
    const double took = medianMs(state, [&] {
        if (panels->getTouchedObject({5, 5}) || town.field().getTouchedObject({5, 5}))
            state.SkipWithError("the tap hit something");
    });
    report("  a tap looks for its object", took, 0.2);
}
MEASURE(findTouchedObject, 500);

// Measures putting an object down, which sorts the nodes again, but not picking it up.
void moveObject(benchmark::State& state)
{
    FullTown town;
    uiManager()->setMoveMode();
    Ref<TillhavenObject> bench = town.object(kBench);
    std::vector<double> times;
    for (auto _ : state) {
        uiManager()->setEditObject(bench);
        bench->startEditMode();
        times.push_back(msOf([&] {
            bench->editOK();
            benchmark::DoNotOptimize(town.field().getChildren());
        }));
    }
    report("  one object put down, depth order included", median(times), 4);
}
MEASURE(moveObject, 50);

// Measures the time from the Go button to the result. The local server replies in one of these frames.
void harvestAll(benchmark::State& state)
{
    DrawnTown town;
    Longest longest;
    for (auto _ : state) {
        town.clear().set("lv", 40).set("heart", 10).account().town("1")->set("mapSize", "60");
        for (int i = 0; i < 300; ++i)
            town.add(kCarrot, 21 + i % 20 * 2, 21 + i / 20 * 2, osComplete, -1, kDay);
        town.restart();
        longest.time([] { uiManager()->openAtOnceDoing(BulkAction::kHarvest); });
        for (int frame = 0; frame < 240; ++frame) longest.time([&] { town.frame(); });
        longest.endRound();
        if (!uiManager()->isOpen(Window::AtOnceResult)) state.SkipWithError("no result card");
    }
    report("harvest of 300 fields: longest frame, the local server's work included", longest.ms(), kFrameMs);
}
MEASURE(harvestAll, 3);

void changeGoldAndExperience(benchmark::State& state)
{
    DrawnTown town;
    const double took = medianMs(state, [] {
        dataManager()->plusUserGold(1);
        userState()->updateUserGold();
        userState()->updateUserExp();
    });
    report("HUD: change of gold and experience", took, 0.2);
}
MEASURE(changeGoldAndExperience, 500);

// Without a GPU, filling pixels is most of a frame's work.
void fillWindow(benchmark::State& state)
{
    DrawnTown town;
    auto times = [&] {
        town->step(2);
        return Screen::timesFilled([&] { town.frame(); });
    };
    for (auto _ : state) {
        report("a frame fills the screen: new player's town", times(), 3, "times");
        uiManager()->openMyHouse();
        report("  house", times(), 3, "times");
        uiManager()->closeMyHouse(false);
        uiManager()->openShop();
        report("  shop", times(), 3, "times");
    }
}
MEASURE(fillWindow, 1);

void restingHud(benchmark::State& state)
{
    DrawnTown town;
    town->step(3);
    const int before = Screen::texturesMade();
    for (auto _ : state) town.frame();
    report("HUD: painted anew in 10 s in which nothing changes", Screen::texturesMade() - before, 0,
           "labels");
}
MEASURE(restingHud, 600);

}  // namespace
