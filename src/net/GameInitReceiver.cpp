/*
 * Leaves the reply to BaseReceiver::setResult, once past NOT_BUILT().
 */
#include "net/GameInitReceiver.h"

void GameInitReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
