/*
 * Marks the push token as registered after success; a failure passes without a message.
 */
#include "net/GCMRegisterReceiver.h"

#include "data/DataManager.h"

void GCMRegisterReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) DataManager::shareInstance()->setPushTokenRegisterd();
    removeFromQueue();
}
