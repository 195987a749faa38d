/*
 * Records the push token as registered after a success; a failure is dropped silently.
 */
#include "net/replies/account/GCMRegisterReceiver.h"

#include "data/store/DataManager.h"

void GCMRegisterReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) dataManager()->setPushTokenRegisterd();
    removeFromQueue();
}
