/*
 * Forwards the reply to BaseReceiver::setResult, once past NOT_BUILT().
 */
#include "net/FriendTownReceiver.h"

void FriendTownReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
