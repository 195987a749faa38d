/*
 * Opens the game's windows by tapping their buttons, and finds the slowest frame and the memory in
 * use at the end. Each entry of kWays is tapped from left to right, starting in the town, so the
 * way back to the town has to succeed before the next entry. The screen skips filling, but its
 * software renderer keeps textures in ordinary memory, where megabytesInUse can count them.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "Screen.h"
#include "Work.h"
#include "engine/graphics/Renderer.h"
#include "kit/Town.h"
#include "ui/screens/UIManager.h"

namespace {

// The taps that lead from the town to a window and through its tabs.
const std::vector<std::vector<const char*>> kWays = {
    {"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D", "Shop_Menu_Tab_02", "Shop_Menu_Tab_03", "Shop_Menu_Tab_04",
     "Shop_Menu_Tab_05", "Shop_Menu_Tab_06", "Shop_Menu_Tab_07", "Shop_Menu_Tab_08"},
    {"gnv_btnRandonbox_D", "gnv_btnRandonbox_tip_btnRan_D"},
    {"gnv_btnRandonbox_D", "gnv_btnRandonbox_tip_btnPack_D"},
    {"gnv_btnTrade_D"},
    {"gnv_btnFriend2_D", "friends_btnInvite_D"},
    {"gnv_btnMessage_D"},
    {"gnv_btnVisitor_D"},
    {"gnv_btnAll_D"},
    {"gnv_btnWeekly_D"},
    {"gnv_btnTrain_D"},
    {"gnv_btnRest_D", "rest_ing_btnGo_D"},
    {"gnv_btnTool_D", "gnv_ex_btnStorage_D"},
    {"gnv_btnTool_D", "gnv_ex_btnInven_D", "MyHouse_Menu_Tab_01"},
    {"gnv_btnTool_D", "gnv_ex_btnAlbum_D"},
    {"gnv_btnTool_D", "gnv_ex_btnOp_D"},
};

// Adds the blocks in the heap to those that malloc maps separately. Large blocks such as pictures
// usually belong to the second kind, so uordblks alone would miss much of them.
double megabytesInUse()
{
    const auto heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / (1 << 20);
}

// Every main window is opened once at 1920 x 1080. `slowest` is the frame that took most, decoding included;
// `MB` is the memory afterwards, with the textures that a GPU would hold.
void firstOpenings(benchmark::State& state)
{
    constexpr int kRestaurant = 551;
    testkit::Town town({1920, 1080});
    town.set("lv", 40).add(kRestaurant, 22, 22, osCompleteBuilding).restart();
    Screen screen(1920, 1080, Screen::Fill::Skipped);
    Renderer::shared().setScreen(screen.renderer);
    // The town's own pictures are drawn here, so they aren't charged to the first button.
    town->frames(2);

    double slowest = 0;
    // The clock starts before the tap, so work done in the tap itself counts as well. The label
    // follows the maximum and ends up naming the button that caused it.
    auto open = [&](const char* button) {
        double start = workedMs();
        if (!town->tap(button)) state.SkipWithError(button);
        for (int frame = 0; frame < 40; ++frame) {
            if (const double took = workedMs() - start; took > slowest) {
                slowest = took;
                state.SetLabel(button);
            }
            start = workedMs();
            town->frames(1);
        }
    };
    for (auto _ : state) {
        for (auto& way : kWays) {
            for (const char* button : way) open(button);
            // Some ways lead through more than one window, so going back may take several steps.
            // The limit keeps a window that stays open from blocking the benchmark.
            for (int tries = 0; tries < 3 && uiManager()->getViewMode() != ViewMode::kNone; ++tries) {
                town->back();
                town->step(0.6f);
            }
        }
    }
    state.counters["slowest"] = slowest;
    state.counters["MB"] = megabytesInUse();
    Renderer::shared().setScreen(nullptr);
}
// A second round would find windows that have been opened before.
BENCHMARK(firstOpenings)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
