/*
 * Lets the base handler run first, then clears the weekly badge, overwrites the remembered scroll
 * position and opens the weekly view, whether or not the request succeeded.
 */
#include "net/replies/quest/WeekBadgeReceiver.h"

#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "ui/screens/UIManager.h"

void WeekBadgeReceiver::setResult(const Dictionary* reply)
{
    BaseReceiver::setResult(reply);
    auto* screens = uiManager();
    screens->setWeeklyQuestBadge(false);
    dataManager()->setScrollBarPosition(ScrollMemory::kWeeklyQuests, {});
    screens->openWeeklyQuestView();
}
