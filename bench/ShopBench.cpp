/*
 * Measures the shop's tab of objects with 500 cards, from opening it to flinging it about.
 * offerObjects writes the tables before the login, then the shop is put into a scene of its own,
 * without a town. Each step of the player is one timed frame, and the slowest ones are kept as
 * counters.
 */
#include <benchmark/benchmark.h>

#include "Screen.h"
#include "Work.h"
#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "kit/Player.h"
#include "shop/main/ShopView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kObjects = 500;

void offerObjects(testkit::Player& player)
{
    std::vector<std::string> rows;
    std::string offers;
    for (int id = 1; id <= kObjects; ++id) {
        // The values vary so that the cards differ: id 20 gets art 602, 200 gold, eco 20 and level
        // 20. There are 19 different pictures.
        rows.push_back(format("id=%d art=%d type=6 width=2 height=2 gold=%d eco=%d reqLevel=%d", id,
                              601 + id % 19, id * 10, id, id % 40));
        // The comma goes before each entry but the first, as JSON allows none at the end.
        offers += format(R"(%s"%d": {"id": %d})", id > 1 ? "," : "", id, id);
    }
    player.writeTable("4velk.thd", "{" + offers + "}");
    player.writeObjects(rows);
}

// The tab of all objects. `first`: until its first cards are drawn; `longest`: the frame that took most while
// it fills and is flung. Both in ms, and under 16.
void openObjectTab(benchmark::State& state)
{
    testkit::Player player;
    player.installAssets();
    offerObjects(player);
    player.login();
    Screen screen(1, 1);
    Renderer::shared().setScreen(screen.renderer);
    auto scene = make<Scene>();
    auto shop = make<ShopView>();
    scene->addChild(shop);
    Director::shared().replaceScene(scene);
    shop->DoInitial();
    player.step();
    uiManager()->setSelectedShopTabType(ShopTab::kObjects);
    uiManager()->setSelectedObjectShopTabType(ShopTab::kObjects);

    double first = 0, longest = 0;
    for (auto _ : state) {
        // Every 20 frames a finger goes down, moves 100 to the left and lets go, and the list has
        // 17 frames to run on. That makes 25 flings in 500 frames.
        for (int frame = 0; frame < kObjects; ++frame) {
            double start = workedMs();
            if (frame == 0) shop->DoInitTableView(ShopTab::kObjects);
            if (frame % 20 == 1) player.down(0, 800, 400);
            if (frame % 20 == 2) player.move(0, 700, 400);
            if (frame % 20 == 3) player.up(0, 700, 400);
            player.step();
            // Frame 0 includes building the table, so it's kept apart from the frames that follow.
            double& most = frame == 0 ? first : longest;
            most = std::max(most, workedMs() - start);
        }
    }
    state.counters["cards"] = dataManager()->getShopItemList(ShopTab::kObjects).get()->count();
    state.counters["first"] = first;
    state.counters["longest"] = longest;
    Renderer::shared().setScreen(nullptr);
}
BENCHMARK(openObjectTab)->Unit(benchmark::kMillisecond);

}  // namespace
