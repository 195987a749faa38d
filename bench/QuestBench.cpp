/*
 * Times the calls that open quest, event and gift windows in a running town. All share openWindow,
 * which stops the clock while it closes the window again; no frame is drawn, so the times cover
 * the opening call alone.
 */
#include <benchmark/benchmark.h>

#include "data/files/JsonUtil.h"
#include "kit/Town.h"
#include "quest/model/QuestManager.h"
#include "ui/screens/UIManager.h"

namespace {

THQuest* firstQuest() { return QuestManager::shareInstance()->findQuest(1001); }

// The goal of each is 16 ms.
void openWindow(benchmark::State& state, void (*open)(UIManager&))
{
    testkit::Town town;
    town.set("lv", 40).restart(testkit::Game::Greetings::All);
    for (auto _ : state) {
        open(*uiManager());
        state.PauseTiming();
        uiManager()->removeAllPopupView();
        uiManager()->removeDailyView();
        state.ResumeTiming();
    }
}
// The call is pasted behind `ui.`, so its arguments, such as firstQuest(), are evaluated anew
// within the timed part.
#define OPEN(name, call) \
    BENCHMARK_CAPTURE(openWindow, name, [](UIManager& ui) { ui.call; })->Unit(benchmark::kMicrosecond)

OPEN(questDetail, openQuestDetailView(firstQuest()));
OPEN(questReward, openQuestRewardView(firstQuest()));
OPEN(cutScene, openCinematicScene(firstQuest()));
OPEN(weeklyMissions, openWeeklyQuestView());
OPEN(trains, openTrainQuestView());
OPEN(notices, openGlobalNoticeView());
// The parsed dictionary is a temporary that lives until the call returns.
OPEN(attendance, openAttendEventView(JsonUtil::parse(R"({"num": "2", "steps": ["1", "0", "0"]})").get()));
OPEN(levelUp, levelUpEvent());
OPEN(dailyGift, initDailyView());

}  // namespace
