#include <benchmark/benchmark.h>

#include "data/TownData.h"
#include "kit/Player.h"

namespace {

constexpr int kTypes[] = {otObject, otRoad, otFactory, otCrop, otTree};

// A town as a reply tells it, in no order.
Ref<Array> townOf(int objects)
{
    auto texts = make<Array>();
    for (int i = 0; i < objects; ++i) {
        int kind = i % 5, place = i * 7919 % objects;
        texts->add(format("%d|%d|%d|true|4|1400000000000|1400000060000|0|%d|%d|false|0", 100000 + place,
                          kTypes[kind], kind + 1, 1 + place % 50 * 2, 1 + place / 50 * 2));
    }
    return texts;
}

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
