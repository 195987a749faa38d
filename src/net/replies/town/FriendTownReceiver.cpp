/*
 * Turns the reply to a visit into the friend's town on the screen. setResult checks the reply and
 * either sends the player home with an error or hands the friend's record to showTown, which fills
 * the shared store before the game manager shows the town. On the way, applyCouple settles whether
 * a couple request can be made. The friend's id has to be set before the reply arrives, since both
 * the visit and the couple check use it.
 */
#include "net/replies/town/FriendTownReceiver.h"

#include <algorithm>

#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

namespace {

// Checks the town sizes. Each town's element has a size; a single town's size can be at the top level.
bool hasSaneSizes(const Dictionary* user)
{
    auto maps = all<Dictionary>(user->array("town"));
    auto sane = [](const Dictionary* map) {
        // A missing size passes. One that is present has to lie between 1 and kLargestTownSize, so
        // a 0 makes the whole record unusable.
        int size = map->integer("mapSize");
        return !map->has("mapSize") || (size > 0 && size <= kLargestTownSize);
    };
    return sane(user) && std::ranges::all_of(maps, [&](auto& map) { return sane(map); });
}

}  // namespace

void FriendTownReceiver::setResult(const Dictionary* reply)
{
    // The player may have left while the request was under way. Then a successful reply is dropped
    // without an error, even if its record is incomplete.
    const bool stillVisiting = uiManager()->isVisiting();
    auto* userInfo = parseResult(reply) ? data()->dictionary("userInfo") : nullptr;
    // Without the friend's record the town can't open, and the loading screen would stay.
    bool usable = userInfo && userInfo->has("uid") && userInfo->has("lv") && userInfo->has("exp") &&
                  hasSaneSizes(userInfo);
    if (!isSuccess() || (stillVisiting && !usable)) {
        gameManager()->showMyTown();
        return setRequestError(ErrorCode::kRefused, reply::messageOrUnexplained(data()), isUserUpdate());
    }
    if (stillVisiting) showTown(userInfo);
    removeFromQueue();
}

void FriendTownReceiver::showTown(const Dictionary* userInfo)
{
    auto* store = dataManager();
    store->updateFriendTown(userInfo);
    if (userInfo->get<String>("homeTc")) store->setMyHouseSkinTheme(userInfo->text("homeTc"));
    if (userInfo->get<String>("homeLv")) store->setHouseLevel(userInfo->text("homeLv"));
    applyCouple(data()->dictionary("coupleInfo"));
    if (auto* villagers = data()->array("villagerInfo")) store->setVillagerData(villagers, false);

    store->setRegiMarketDataList(reply::listingsOf(data()).get());
    store->setReviveInfo(data()->array("friendsActionInfo"), false);
    reply::storeFarmStays(data(), "farmstays");

    store->setVisit(friendId_);
    store->setFriendFarmStayCount(userInfo->integer("farmstayCnt"));
    store->updateTownData();
    store->setActionCount(data()->dictionary("actionCnt"));
    villagerManager()->makeSocilVilList();
    socialManager()->requestAllFriends(false);
    gameManager()->updateFriendTown();
}

// A couple in the reply rules out a request. Otherwise one is possible unless coupleInfo already
// contains a request; without any coupleInfo it is possible, too.
void FriendTownReceiver::applyCouple(const Dictionary* couples)
{
    auto* store = dataManager();
    if (auto* couple = couples ? couples->dictionary("couple") : nullptr) {
        std::string partner = couple->text("fuid");
        // The partner's id is kept only if it is somebody else's. If player 7 visits a friend
        // whose partner is 12, 12 is stored; if the partner is 7, it isn't.
        store->setVisitCoupleFID(partner == store->getUserID() ? "" : partner);
        store->setcanCoupleRequest(false);
        return;
    }
    auto* own = store->getCoupleData();
    // The couple was separated meanwhile.
    if (own && own->text("fuid") == friendId_) store->resetCoupleData();
    store->setVisitCoupleFID("");
    store->setcanCoupleRequest(!couples || !couples->dictionary("request"));
}
