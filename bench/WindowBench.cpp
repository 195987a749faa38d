/*
 * Measures the longest frame that the opening of each window costs in a town drawn at 1920 x 1080.
 * A Tour builds the town, then opens the windows in kTaps through real touches and those in
 * kOthers through direct calls, four rounds each. The first round goes into one map and the later
 * ones into another, so a first opening is told apart from its repeats. openWindows reports the
 * slowest entry of both maps and how much the heap has grown.
 */
#include "Measure.h"
#include "Screen.h"
#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "quest/model/QuestManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

// Tour's constructor has to place the bakery and the clock tower, because kOthers looks them up in
// the town by these ids.
constexpr int kBakery = 402, kRestaurant = 551, kClockTower = 901;

// For each window: the taps that open it from the town and go through its tabs.
const std::vector<std::vector<const char*>> kTaps = {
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

THQuest* firstQuest() { return QuestManager::shareInstance()->findQuest(1001); }

// Windows that can't be opened by a button of the HUD.
const struct {
    // Key of the window in Tour's maps and part of the report; two windows with one name would
    // share their figures.
    const char* name;
    // A plain function pointer, so the lambdas below can't capture anything.
    void (*open)(UIManager&);
} kOthers[] = {
    {"gift shop", [](UIManager& ui) { ui.openGiftShop(); }},
    {"members' shop", [](UIManager& ui) { ui.openVipShop(1); }},
    {"own profile", [](UIManager& ui) { ui.openMyProfileView(nullptr); }},
    {"bakery", [](UIManager&) { testkit::Town::object(kBakery)->showObjectInfoPanel(); }},
    {"landmark", [](UIManager&) { testkit::Town::object(kClockTower)->showObjectInfoPanel(); }},
    {"extra towns", [](UIManager& ui) { ui.showMultiTownOpenPanel(); }},
    {"visit reward", [](UIManager& ui) { ui.showVisitComplete(1, 10, "Tom", ""); }},
    {"quest", [](UIManager& ui) { ui.openQuestDetailView(firstQuest()); }},
    {"quest reward", [](UIManager& ui) { ui.openQuestRewardView(firstQuest()); }},
    {"cut-scene", [](UIManager& ui) { ui.openCinematicScene(firstQuest()); }},
    {"notices", [](UIManager& ui) { ui.openGlobalNoticeView(); }},
    {"attendance",
     [](UIManager& ui) {
         // The parsed JSON is a temporary that lives until the end of this statement, which is
         // long enough for the call.
         ui.openAttendEventView(JsonUtil::parse(R"({"num": "2", "steps": ["1", "0", "0"]})").get());
     }},
    {"level up", [](UIManager& ui) { ui.levelUpEvent(); }},
    {"daily gift", [](UIManager& ui) { ui.initDailyView(); }},
};

// Opens windows one after another and records the longest frame of each.
class Tour {
public:
    explicit Tour(benchmark::State& state) : state_(state)
    {
        town_.set("lv", 40).clear().add(kRestaurant, 22, 22, osCompleteBuilding);
        town_.add(kBakery, 7, 3, osCompleteBuilding).add(kClockTower, 7, 8);
        town_.restart(testkit::Game::Greetings::All);  // the notice windows only appear with greetings
        // Greeting windows may follow one another, so the way back is taken five times before
        // anything is timed.
        for (int greeting = 0; greeting < 5; ++greeting) backToTown();
    }

    void visitAll()
    {
        // Each list is one visit: its taps follow each other without a return to the town, since
        // later buttons belong to what earlier ones opened.
        for (auto& taps : kTaps) {
            visit([&] {
                for (const char* button : taps) tap(button);
            });
        }
        for (auto& window : kOthers) visit([&] { watch(window.name, [&] { window.open(*uiManager()); }); });
    }

    using Openings = std::map<std::string, Longest>;
    // A button in several lists, such as gnv_btnTool_D, has one entry that takes in the rounds of
    // all of them.
    Openings first, later;

private:
    void visit(const Work& open)
    {
        // Put back after each round, so that a tab chosen in one round doesn't change what the
        // next one opens.
        const auto cookTab = dataManager()->getCookMenuTab();
        for (int round = 0; round < 4; ++round) {
            openings_ = round == 0 ? &first : &later;
            open();
            backToTown();
            dataManager()->setCookMenuTab(cookTab);
        }
    }

    void tap(const char* button)
    {
        Node* node = town_->find(button);
        // The error reaches the table in main.cpp as a failed run, with the button's name as its
        // message.
        if (!node) return state_.SkipWithError(button);
        const Point at = toGL(node->convertToWorldSpace(Rect({}, node->getContentSize()).middle()));
        town_->down(0, at.x, at.y);
        // The press gets a frame of its own outside watch(), so only the release and what follows
        // it are timed.
        town_.frame();
        watch(button, [&] { town_->up(0, at.x, at.y); });
    }

    void watch(const char* name, const Work& open)
    {
        Longest& longest = (*openings_)[name];
        for (int frame = 0; frame < 40; ++frame) {
            longest.time([&] {
                // The opening is timed together with the frame after it, as the player waits for
                // both.
                if (frame == 0) open();
                town_.frame();
            });
        }
        longest.endRound();
    }

    void backToTown()
    {
        for (int tries = 0; tries < 3 && uiManager()->getViewMode() != ViewMode::kNone; ++tries) {
            town_->back();
            town_->step(0.6f);
        }
        uiManager()->removeAllPopupView();
        town_.closeWindows();
    }

    benchmark::State& state_;
    DrawnTown town_{{1920, 1080}};
    // Points into this same object, so a Tour has to stay where it was built.
    Openings* openings_ = &first;
};

void reportSlowest(const char* what, const Tour::Openings& openings, double goal)
{
    // The map must not be empty, as the result of max_element is dereferenced at once.
    const auto& [name, longest] =
        *std::ranges::max_element(openings, {}, [](auto& one) { return one.second.ms(); });
    report(formatText("%s (%s)", what, name), longest.ms(), goal);
}

void openWindows(benchmark::State& state)
{
    // Taken before the Tour exists, so the growth includes the town as well as the windows.
    const double before = heapBytes();
    Tour tour(state);
    for (auto _ : state) tour.visitAll();
    reportSlowest("windows at 1920 x 1080: slowest first opening", tour.first, 100);
    reportSlowest("  slowest with its pictures decoded", tour.later, kFrameMs);
    report("  memory after all were open, with what a GPU would hold", (heapBytes() - before) / kMegabyte,
           500, "MB");
}
MEASURE(openWindows, 1);

}  // namespace
