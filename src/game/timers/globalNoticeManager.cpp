/*
 * Opens the global notice in the player's own town if the stored date isn't today's local date, or
 * at each successful check while the always flag is set.
 */
#include "game/timers/globalNoticeManager.h"

#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "ui/screens/UIManager.h"

bool globalNoticeManager::checkNoticeEvent()
{
    auto* data = dataManager();
    Array* notices = data->getKDGlobalNotice();
    if (!notices || notices->empty() || !data->isMyTown() || !data->getShowPona()) return false;
    std::string today = Clock::local(Clock::now().seconds, "%Y-%m-%d");
    bool due = data->getGlobalNoticeDate() != today || data->getGlobalNoticeAlways();
    if (due) uiManager()->openGlobalNoticeView();
    // Not reached when a check above fails, so visiting another town doesn't use up the day.
    data->setGlobalNoticeDate(today);
    return due;
}
