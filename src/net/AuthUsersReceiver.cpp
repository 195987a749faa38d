#include "net/AuthUsersReceiver.h"

void AuthUsersReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
