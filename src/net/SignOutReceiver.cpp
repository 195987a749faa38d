#include "net/SignOutReceiver.h"

void SignOutReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
