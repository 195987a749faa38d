#include "net/replies/quest/WeekBadgeReceiver.h"

#include "data/store/DataManager.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr SCROLLBAR_POSITION_TYPE kWeeklyMissions = 18;
}

void WeekBadgeReceiver::setResult(const Dictionary* reply)
{
    BaseReceiver::setResult(reply);
    auto* screens = uiManager();
    screens->setWeeklyQuestBadge(false);
    dataManager()->setScrollBarPosition(kWeeklyMissions, {});
    screens->openWeeklyQuestView();
}
