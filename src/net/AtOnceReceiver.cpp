/*
 * Feeds a successful reply to AtOnceDoManager with onceType_ and onceData_, then finishes through
 * BaseReceiver.
 */
#include "net/AtOnceReceiver.h"

#include "hud/AtOnceDoManager.h"

void AtOnceReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply))
        AtOnceDoManager::shareInstance()->requireAtOnceUpdate(onceType_, onceData_, data());
    BaseReceiver::setResult(reply);
}
