/*
 * Sends the reply on to BaseReceiver::setResult, once past NOT_BUILT().
 */
#include "net/FriendListReceiver.h"

void FriendListReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
