#include <benchmark/benchmark.h>

#include "Records.h"
#include "data/records/TownData.h"
#include "kit/Player.h"

namespace {

// Has to stay below one frame of 16 ms, and to grow no faster than the number of objects.
void buildTown(benchmark::State& state)
{
    testkit::Player player;
    std::vector<std::string> rows;
    for (int i = 0; i < 3000; ++i) {
        rows.push_back(format("id=%d type=%d width=2 height=2 food=5*2", i + 1, kTypes[i % 5]));
    }
    player.writeObjects(rows);
    player.writeTable("7velk.thd", R"({"MaxLevel": 1, "1": 5000})");
    player.login();

    auto texts = townOf(int(state.range(0)));
    auto town = make<TownData>("t", true);
    for (auto _ : state) town->setTownData(0, 100, 1, 1, texts, nullptr);
    if (town->getMapInfo()->count() != texts->count()) state.SkipWithError("objects were put away");
    state.SetComplexityN(state.range(0));
}
BENCHMARK(buildTown)
    ->Arg(500)
    ->Arg(1000)
    ->Arg(2000)
    ->Unit(benchmark::kMillisecond)
    ->Complexity(benchmark::oN);

}  // namespace
