/*
 * Hands the reply to BaseReceiver::setResult, once past NOT_BUILT().
 */
#include "net/CookingReceiver.h"

void CookingReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
