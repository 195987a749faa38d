/*
 * Passes the reply to the base receiver after the NOT_BUILT marker.
 */
#include "net/TradeShopReceiver.h"

void TradeShopReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
