#include "net/AttendEventReceiver.h"

void AttendEventReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
