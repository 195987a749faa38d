/*
 * Measures two windows with long lists, the storage and the inventory. Each benchmark fills the
 * player's data first, because the window is opened from that data, then leaves opening, dragging
 * and counting to `visitList`.
 */
#include <benchmark/benchmark.h>

#include "ListVisit.h"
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

void storageOfAThousand(benchmark::State& state)
{
    constexpr int kBakery = 402, kStacks = 1000;
    testkit::Town town;
    fill(dataManager()->getStorageArray(), kBakery, kStacks);
    // Chosen before the visits, since openMyHouse takes no tab.
    uiManager()->setSelectedMyHouseTabType(HouseTab::kStorage);
    visitList(state, town, kStacks, [] { uiManager()->openMyHouse(); });
}
BENCHMARK(storageOfAThousand)->Unit(benchmark::kMillisecond);

void inventoryOfFiveHundred(benchmark::State& state)
{
    constexpr int kCorn = 2103, kStacks = 500;
    testkit::Town town;
    fill(dataManager()->getInvenArray(), kCorn, kStacks);
    // Half as many frames of dragging as there are stacks: 250.
    visitList(state, town, kStacks / 2, [] { uiManager()->openMarketView(InventoryTab::kGoods); });
}
BENCHMARK(inventoryOfFiveHundred)->Unit(benchmark::kMillisecond);

}  // namespace
