/*
 * Passes giftCnt from a successful reply to a DailyBonusManager made just for that call.
 */
#include "net/DailyEventReceiver.h"

#include "quest/DailyBonusManager.h"

void DailyEventReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()->get<String>("giftCnt")) {
        make<DailyBonusManager>()->dailyEventReceiver(data()->text("giftCnt"));
    }
    BaseReceiver::setResult(reply);
}
