/*
 * Lets the base receiver finish first, then clears the weekly badge, resets the scroll position
 * and opens the weekly quests, whatever the reply says.
 */
#include "net/WeekBadgeReceiver.h"

#include "data/DataManager.h"
#include "ui/UIManager.h"

namespace {
constexpr SCROLLBAR_POSITION_TYPE kWeeklyMissions = 18;
}

void WeekBadgeReceiver::setResult(const Dictionary* reply)
{
    BaseReceiver::setResult(reply);
    auto* screens = UIManager::shareInstance();
    screens->setWeeklyQuestBadge(false);
    DataManager::shareInstance()->setScrollBarPosition(kWeeklyMissions, {});
    screens->openWeeklyQuestView();
}
