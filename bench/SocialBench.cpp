#include <benchmark/benchmark.h>

#include "Screen.h"
#include "Work.h"
#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "host/phone/Phone.h"
#include "kit/Town.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

constexpr int kFriends = 300;

// Each has a photo of their own, which the server holds and the cache doesn't.
void makeFriends(testkit::Town& town)
{
    const std::string photo = *town->phone().server.file(LocalGameServer::photoAddress(2001, 1));
    auto friends = make<Array>();
    for (int id = 5000; id < 5000 + kFriends; ++id) {
        town->writeFile(format("server/thum_%d_1.jpg", id), photo);
        friends->add(record({{"fuid", id},
                             {"fnick", format("Friend %d", id)},
                             {"flv", id % 40},
                             {"lang", "EN"},
                             {"fpic", LocalGameServer::photoAddress(id, 1)}}));
    }
    dataManager()->setFriendList(friends, kFriends, true);
}

// The friends window opens and is dragged to its end while the thumbnails arrive. `opening` and `longest` are
// frames in ms: under 16. `leftBehind` counts objects after 50 more openings: 0.
void friendsWindow(benchmark::State& state)
{
    Screen screen(1, 1);
    testkit::Town town;
    Renderer::shared().setScreen(screen.renderer);
    makeFriends(town);
    // Without a graphics card, scaling the landscape would be most of every frame.
    for (auto& layer : uiManager()->getTownScene()->getChildren())
        layer->setVisible(layer == uiManager()->getUILayer());
    auto timed = [&](auto what) {
        double start = workedMs();
        what();
        town->frames(1);
        return workedMs() - start;
    };
    auto openAndClose = [&] {
        uiManager()->openSocialView();
        town->step(0.5f);
        town->back();
        town->frames(1);
    };

    double longest = 0;
    for (auto _ : state) {
        state.counters["opening"] = timed([] { uiManager()->openSocialView(); });
        for (int frame = 0; frame < 30; ++frame) longest = std::max(longest, timed([] {}));
        for (int drag = 0; drag < 18; ++drag) {
            town->down(0, 1250, 500);
            for (float x = 1250; x > 0; x -= 25)
                longest = std::max(longest, timed([&] { town->move(0, x, 500); }));
            town->up(0, 0, 500);
            town->frames(1);
        }
        town->back();
    }
    state.counters["longest"] = longest;

    openAndClose();
    const long living = Object::living();
    for (int i = 0; i < 50; ++i) openAndClose();
    state.counters["leftBehind"] = double(std::max(0L, Object::living() - living));
    Renderer::shared().setScreen(nullptr);
}
BENCHMARK(friendsWindow)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
