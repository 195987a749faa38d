/*
 * Passes the reply to the base receiver after the NOT_BUILT marker.
 */
#include "net/SelfMarketReceiver.h"

void SelfMarketReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
