/*
 * Handles the replies for buying another town and for showing one. The act openMultiTown goes to
 * bought, whether it succeeded or not; other acts go to showTown on success and to reInitGame on
 * failure. The request leaves the queue after each of these.
 */
#include "net/MultiTownReceiver.h"

#include "data/DataManager.h"
#include "game/GameManager.h"
#include "net/Reply.h"
#include "restaurant/CookManager.h"

void MultiTownReceiver::setResult(const Dictionary* reply)
{
    // The outcome is read later through isSuccess, since a failed purchase needs its own error
    // message.
    parseResult(reply);
    if (getAct() == "openMultiTown")
        bought();
    else if (isSuccess())
        showTown();
    else
        GameManager::sharedManager()->reInitGame();
    removeFromQueue();
}

void MultiTownReceiver::bought()
{
    if (!isSuccess()) {
        // The game flow looks the message up itself.
        bool told = data() && data()->get<String>("message");
        // data() can be null after a failed reply, so both the code and the message have a
        // fallback.
        return setRequestError(data() ? data()->text("errcode") : "",
                               told ? data()->text("message") : reply::unexplained(), isUserUpdate());
    }
    auto* game = GameManager::sharedManager();
    // A purchase whose reply lacks userInfo can't be applied here, so the game is initialised
    // again instead.
    if (auto* userInfo = data()->dictionary("userInfo"))
        game->openMultiTownResult(userInfo);
    else
        game->reInitGame();
}

void MultiTownReceiver::showTown()
{
    auto* store = DataManager::shareInstance();
    reply::storeFarmStays(data(), "farmstayList");
    if (auto* revived = data()->array("friendsActionInfo")) store->setReviveInfo(revived, true);
    if (auto* villagers = data()->array("villagerInfo")) store->setVillagerData(villagers, false);
    // This field and the others below are looked for first, so that a missing one leaves the
    // stored value as it is.
    if (data()->get<String>("newPost")) store->setNewGuestBook(data()->boolean("newPost"));
    reply::storeNewMessages(data());
    if (auto* offers = data()->dictionary("tapjoyStatus")) store->setTapJoyInfoData(offers);
    reply::storeAttendance(data());
    if (auto* cooking = data()->dictionary("userCookInfo"))
        CookManager::shareInstance()->setCookInfo(cooking);
    if (data()->get<String>("todayVisitCnt")) store->setTownUserTodayCount(data()->integer("todayVisitCnt"));
    if (data()->get<String>("serverTime")) store->setServerTime(data()->text("serverTime"));
    // Comes last, so that the town opens with the data stored above.
    GameManager::sharedManager()->showMyMultiTown(openType_);
}
