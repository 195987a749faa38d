#include "net/DailyEventReceiver.h"

void DailyEventReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
