#include "net/LogoutReceiver.h"

void LogoutReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
