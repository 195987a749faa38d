/*
 * Turns a failed parse into a request error; otherwise it empties the request queue before
 * resetting the game's actions, handling the unregistration and checking the sign-in view.
 */
#include "net/replies/account/SignOutReceiver.h"

#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void SignOutReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return setRequestError("ER003", reply::unexplained(), isUserUpdate());
    resetQueue();
    auto* game = gameManager();
    game->resetAllActions();
    game->resultUnRegister(true);
    uiManager()->authViewCheck();
}
