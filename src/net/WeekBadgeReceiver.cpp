#include "net/WeekBadgeReceiver.h"

void WeekBadgeReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
