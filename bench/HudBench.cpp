/*
 * Measures updating the gold and experience display and opening two popups. The library chooses
 * the number of rounds, and all rounds of a benchmark share one town.
 */
#include <benchmark/benchmark.h>

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "kit/Town.h"
#include "ui/screens/UIManager.h"

namespace {

// The goal is 0.2 ms.
void changeGoldAndExperience(benchmark::State& state)
{
    testkit::Town town;
    int amount = 1;
    for (auto _ : state) {
        // Alternates between -1 and +1, so the gold differs in every round yet returns to its
        // start after two.
        amount = -amount;
        dataManager()->plusUserGold(amount);
        userState()->updateUserGold();
        userState()->updateUserExp();
    }
}
BENCHMARK(changeGoldAndExperience)->Unit(benchmark::kMicrosecond);

// The goal of these two is 16 ms.
void openRewardPopup(benchmark::State& state)
{
    testkit::Town town;
    for (auto _ : state) uiManager()->showVisitComplete(0, 0, "Tom", "");
}
BENCHMARK(openRewardPopup)->Unit(benchmark::kMicrosecond);

void openExtraTowns(benchmark::State& state)
{
    testkit::Town town;
    for (auto _ : state) uiManager()->showMultiTownOpenPanel();
}
BENCHMARK(openExtraTowns)->Unit(benchmark::kMicrosecond);

}  // namespace
