/*
 * Gives the reply to BaseReceiver::setResult, once past NOT_BUILT().
 */
#include "net/FarmStayReceiver.h"

void FarmStayReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
