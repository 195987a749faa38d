/*
 * Handles two kinds of reply, told apart by the act: a town was bought, or the player switches to
 * one. A purchase hands its user record to the game manager or reports the server's error. A
 * switch copies the reply into the store and then shows the town. The game is initialized again if
 * a switch fails or a successful purchase brings no user record.
 */
#include "net/replies/town/MultiTownReceiver.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "restaurant/model/CookManager.h"

void MultiTownReceiver::setResult(const Dictionary* reply)
{
    // The return value isn't needed: a failed purchase must still reach applyBought to report its
    // error, so success is tested separately for each act.
    parseResult(reply);
    if (getAct() == "openMultiTown")
        applyBought();
    else if (isSuccess())
        showTown();
    else
        gameManager()->reInitGame();
    removeFromQueue();
}

void MultiTownReceiver::applyBought()
{
    if (!isSuccess()) {
        // GameManager converts the message code to a text.
        return setRequestError(
            errorCode(), hasErrorMessage() ? data()->text("message") : reply::unexplained(), isUserUpdate());
    }
    auto* game = gameManager();
    if (auto* userInfo = data()->dictionary("userInfo"))
        game->openMultiTownResult(userInfo);
    else
        game->reInitGame();
}

void MultiTownReceiver::showTown()
{
    auto* store = dataManager();
    if (auto* couple = data()->dictionary("coupleInfo")) store->setCoupleData(couple);
    reply::storeFriends(data());
    reply::storeFarmStays(data(), "farmstayList");
    if (auto* revived = data()->array("friendsActionInfo")) store->setReviveInfo(revived, true);
    if (auto* villagers = data()->array("villagerInfo")) store->setVillagerData(villagers, false);
    reply::storeNews(data());
    if (auto* cooking = data()->dictionary("userCookInfo")) cookManager()->setCookInfo(cooking);
    if (data()->get<String>("todayVisitCnt")) store->setTownUserTodayCount(data()->integer("todayVisitCnt"));
    if (data()->get<String>("serverTime")) store->setServerTime(data()->text("serverTime"));
    // Comes last, so that the town opens with the data stored above.
    gameManager()->showMyMultiTown(openType_);
}
