/*
 * Takes over the server's present data in one of two modes. The full mode stores the player's
 * data, friends, coupons and news, then the time; only after that does the game go on and replace
 * the quests. The time mode sets the clock, then resumes the town's pulse and the music. In both
 * modes the game is initialized again if the reply failed or has no server time.
 */
#include "net/replies/town/TownRecentDataReceiver.h"

#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/flow/NewDay.h"
#include "net/replies/Reply.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

void TownRecentDataReceiver::setResult(const Dictionary* reply)
{
    auto* game = gameManager();
    if (!parseResult(reply)) {
        game->reInitGame();
        return removeFromQueue();
    }
    dataManager()->resetLimit();
    if (!onlyTime_) {
        applyPlayer();
        reply::storeFriends(data());
        applyCoupons();
        game->setPonaVersion();
        reply::storeNews(data());
    }
    // In the full mode the data above is already stored when a missing time is noticed, so the
    // game is initialized again instead of going on with it.
    if (!applyTime()) {
        game->reInitGame();
    } else if (onlyTime_) {
        if (auto* town = uiManager()->getTownScene())
            callIf(town->getFdLayer(), &TownFieldLayer::resumePulse);
        game->playBGM();
        // Before this reply, a late one may have told yesterday's time.
        if (!game->isTutorial()) NewDay::shared()->await();
    } else {
        game->afterGetRecent();
        replaceQuests();
    }
    removeFromQueue();
}

// Returns false and stores nothing if the reply has no serverTime text. The count of today's
// visitors is taken over only in the full mode.
bool TownRecentDataReceiver::applyTime()
{
    auto* store = dataManager();
    if (!data()->get<String>("serverTime")) return false;
    store->setServerTime(data()->text("serverTime"));
    if (!onlyTime_ && data()->get<String>("todayVisitCnt"))
        store->setTownUserTodayCount(data()->integer("todayVisitCnt"));
    return true;
}

// The order matters: options, user record and couple are stored before loadMyTown, the data of the
// town itself after it. Parts tested here and missing from the reply are skipped.
void TownRecentDataReceiver::applyPlayer()
{
    auto* store = dataManager();
    reply::storeOptions(data());
    if (auto* userInfo = data()->dictionary("userInfo")) {
        store->setRecentTownData(userInfo);
        // The text "" in place of the sale ends it.
        if (userInfo->has("popup")) store->setLvUpSaleData(userInfo->dictionary("popup"));
    }
    if (auto* couple = data()->dictionary("coupleInfo")) store->setCoupleData(couple);
    store->loadMyTown();  // the data below belongs to the player's town
    if (auto* revived = data()->array("friendsActionInfo")) store->setReviveInfo(revived, true);
    if (auto* villagers = data()->array("villagerInfo")) store->setVillagerData(villagers, false);
    if (auto* cooking = data()->dictionary("userCookInfo")) cookManager()->setCookInfo(cooking);
    if (auto* clothes = data()->array("villagerWardrobe")) store->setVilClothCntData(clothes);
    if (auto* buffs = data()->array("villagerBuff")) store->setVilClothBuffData(buffs);
    reply::storeVillagerActions(data());
    reply::storeFarmStays(data(), "farmstayList");
    reply::storeTrains(data());
}

// Called after the town has been loaded, because some quests count its objects.
void TownRecentDataReceiver::replaceQuests()
{
    auto* quests = data()->array("questInfo");
    // Without a list the present quests stay. With one, they are cleared first, so that old and
    // new quests don't mix.
    if (!quests) return;
    questManager()->reset();
    gameManager()->setQuestData(quests);
}
