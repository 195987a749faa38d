/*
 * Passes the guest key to the game and leaves the queue. A failed reply and an empty key give the
 * same error.
 */
#include "net/replies/account/GuestIdReceiver.h"

#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"

void GuestIdReceiver::setResult(const Dictionary* reply)
{
    std::string key = parseResult(reply) ? data()->text("gkey") : std::string();
    if (key.empty()) return setRequestError("ER002", reply::unexplained(), isUserUpdate());
    gameManager()->resultGuestId(key);
    removeFromQueue();
}
