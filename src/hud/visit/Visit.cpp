/*
 * Moves the player between their own town, the neighbour's and a friend's, keeping the menu mode,
 * the stored friend id and the town on screen in step. doVisit chooses by user id, while goHome
 * loads the town scene and asks for recent data.
 */
#include "hud/visit/Visit.h"

#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "game/flow/GameManager.h"
#include "social/friends/FriendCells.h"
#include "ui/screens/UIManager.h"

bool inNeighbourTown() { return uiManager()->getMenuMode() == MenuMode::kNeighbourTown; }

void openOwnersProfile(PROFILE_TAB_TYPE tab)
{
    uiManager()->setselectedProfileTabType(tab);
    socialManager()->getFriendProfile(dataManager()->getFUID());
}

void doVisit(const std::string& userId)
{
    bool isOwn = userId == dataManager()->getUserID(), isNpc = userId == kNpcNeighbourId;
    // This must be read before setFriendSeq below, which would make the comparison true for a new
    // friend too.
    bool isShown = userId == dataManager()->getFriendSeq();
    uiManager()->setMenuMode(isOwn   ? MenuMode::kTown
                             : isNpc ? MenuMode::kNeighbourTown
                                     : MenuMode::kFriendTown);
    if (!isShown) dataManager()->setFriendSeq(isOwn ? "" : userId);
    uiManager()->closeSocialView(false);
    // The town is not loaded again when its id was already stored.
    if (isShown) return;
    isOwn ? gameManager()->showMyTown() : gameManager()->showFriendTown(isNpc ? kNpcNeighbourTown : userId);
}

void goHome()
{
    uiManager()->closeSocialView(false);
    uiManager()->loadTownScene(false, 0);
    gameManager()->getRecentData(true);
}
