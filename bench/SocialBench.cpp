#include <benchmark/benchmark.h>

#include "Screen.h"
#include "Work.h"
#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "host/phone/Phone.h"
#include "kit/Town.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

constexpr int kFriends = 300, kEntries = 200;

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

// So many entries with the friends' photos.
Ref<Array> longGuestBook()
{
    auto posts = make<Array>();
    for (int id = 5000; id < 5000 + kEntries; ++id) {
        posts->add(record({{"postId", id},
                           {"from", id},
                           {"name", format("Friend %d", id)},
                           {"text", format("Entry %d. I came by this morning, watered your corn, and had a "
                                           "long chat with your villagers about the weather.",
                                           id)},
                           {"fpic", LocalGameServer::photoAddress(id, 1)}}));
    }
    return posts;
}

// A window opens and is dragged to its end while the thumbnails arrive. `opening` and `longest` are frames in
// ms: under 16. `leftBehind` counts objects after 50 more openings: 0.
void scrollThrough(benchmark::State& state, const std::function<void()>& open, Point from, Point way,
                   int drags)
{
    Screen screen(1, 1, Screen::Fill::Skipped);
    testkit::Town town;
    Renderer::shared().setScreen(screen.renderer);
    makeFriends(town);
    dataManager()->setGuestBookList(longGuestBook().get(), false, true);
    town->frames(1);  // the town's pictures are on the screen, as for a player; the profile page shares some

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
        open();
        town->step(0.5f);
        town->back();
        town->frames(1);
    };

    double longest = 0;
    for (auto _ : state) {
        state.counters["opening"] = timed(open);
        for (int frame = 0; frame < 30; ++frame) longest = std::max(longest, timed([] {}));
        for (int drag = 0; drag < drags; ++drag) {
            constexpr int kSteps = 40;
            town->down(0, from.x, from.y);
            for (int step = 1; step <= kSteps; ++step) {
                const Point at = from + way * (float(step) / kSteps);
                longest = std::max(longest, timed([&] { town->move(0, at.x, at.y); }));
            }
            town->up(0, from.x + way.x, from.y + way.y);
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

void friendsWindow(benchmark::State& state)
{
    scrollThrough(
        state, [] { uiManager()->openSocialView(); }, {1250, 500}, {-1250, 0}, 18);
}
BENCHMARK(friendsWindow)->Iterations(1)->Unit(benchmark::kMillisecond);

void guestBook(benchmark::State& state)
{
    auto open = [] {
        uiManager()->setselectedProfileTabType(ProfileTab::kGuestBook);
        uiManager()->openMyProfileView(nullptr);
    };
    scrollThrough(state, open, {700, 700}, {0, -700}, 45);
}
BENCHMARK(guestBook)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
