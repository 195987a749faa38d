/*
 * Passes the reply to BaseReceiver::setResult, once past NOT_BUILT().
 */
#include "net/CoupleTownReceiver.h"

void CoupleTownReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
