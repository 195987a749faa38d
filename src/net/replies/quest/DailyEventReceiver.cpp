/*
 * Hands the gift count of a parsed reply to DailyBonusManager as text, then runs the base handler
 * whether or not parsing succeeded.
 */
#include "net/replies/quest/DailyEventReceiver.h"

#include "quest/events/DailyBonusManager.h"

void DailyEventReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()) {
        make<DailyBonusManager>()->dailyEventReceiver(data()->text("giftCnt"));
    }
    BaseReceiver::setResult(reply);
}
