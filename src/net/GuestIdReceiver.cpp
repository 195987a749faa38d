/*
 * Hands the guest key to the game; a failed reply and one without gkey both end as error ER002.
 */
#include "net/GuestIdReceiver.h"

#include "game/GameManager.h"
#include "net/Reply.h"

void GuestIdReceiver::setResult(const Dictionary* reply)
{
    std::string key = parseResult(reply) ? data()->text("gkey") : std::string();
    if (key.empty()) return setRequestError("ER002", reply::unexplained(), isUserUpdate());
    GameManager::sharedManager()->resultGuestId(key);
    removeFromQueue();
}
