#include "net/GuestIdReceiver.h"

#include "game/GameManager.h"
#include "net/Reply.h"

void GuestIdReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return setRequestError("ER002", reply::unexplained(), isUserUpdate());
    GameManager::sharedManager()->resultGuestId(data()->text("gkey"));
    removeFromQueue();
}
