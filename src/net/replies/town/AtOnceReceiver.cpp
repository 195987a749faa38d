/*
 * Hands a successful reply to the bulk action manager, together with the type and data of the
 * request.
 */
#include "net/replies/town/AtOnceReceiver.h"

#include "hud/bulk/AtOnceDoManager.h"

void AtOnceReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply))
        AtOnceDoManager::sharedManager()->requireAtOnceUpdate(onceType_, onceData_, data());
    BaseReceiver::setResult(reply);
}
