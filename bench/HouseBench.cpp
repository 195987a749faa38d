#include <benchmark/benchmark.h>

#include "Work.h"
#include "data/codes/HouseCodes.h"
#include "data/store/DataManager.h"
#include "kit/Town.h"
#include "ui/screens/UIManager.h"

namespace {

void fill(Array* place, int id, int stacks)
{
    for (int i = 0; i < stacks; ++i) {
        Ref<MapObj> stack = MapObj::mapObjWithID(id);
        stack->setAmount(i + 1);
        place->add(stack);
    }
}

// Opens a window and drags its list until every cell is made. `opening` and `longest` are the first frame and
// the slowest later one, in ms: under 16. `left` counts the objects that 50 visits leave behind: 0.
void visit(benchmark::State& state, testkit::Town& town, int cells, void (*open)())
{
    auto glance = [&] {
        open();
        town->frames(10);
        town->back();
        town->frames(2);
    };
    glance();  // the font and the pictures are there when a player opens it
    long living = Object::living();
    for (int i = 0; i < 50; ++i) glance();
    state.counters["left"] = double(Object::living() - living);

    double opening = 0, longest = 0;
    for (auto _ : state) {
        double start = workedMs();
        open();
        town->frames(1);
        opening = std::max(opening, workedMs() - start);
        town->step(0.5f);
        town->down(0, 1200, 520);
        for (int frame = 0; frame < cells; ++frame) {
            start = workedMs();
            town->move(0, float(1200 - frame), 520);
            town->frames(1);
            longest = std::max(longest, workedMs() - start);
        }
        town->up(0, 200, 520);
        town->back();
        town->frames(2);
    }
    state.counters["opening"] = opening;
    state.counters["longest"] = longest;
}

void storageOfAThousand(benchmark::State& state)
{
    constexpr int kBakery = 402, kStacks = 1000;
    testkit::Town town;
    fill(dataManager()->getStorageArray(), kBakery, kStacks);
    uiManager()->setSelectedMyHouseTabType(HouseTab::kStorage);
    visit(state, town, kStacks, [] { uiManager()->openMyHouse(); });
}
BENCHMARK(storageOfAThousand)->Unit(benchmark::kMillisecond);

void inventoryOfFiveHundred(benchmark::State& state)
{
    constexpr int kCorn = 2103, kStacks = 500;
    testkit::Town town;
    fill(dataManager()->getInvenArray(), kCorn, kStacks);
    visit(state, town, kStacks / 2, [] { uiManager()->openMarketView(InventoryTab::kGoods); });
}
BENCHMARK(inventoryOfFiveHundred)->Unit(benchmark::kMillisecond);

}  // namespace
