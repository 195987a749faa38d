#include "hud/visit/Visit.h"

#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "game/flow/GameManager.h"
#include "ui/screens/UIManager.h"

bool inNeighbourTown() { return uiManager()->getMenuMode() == MenuMode::kNeighbourTown; }

void openOwnersProfile(PROFILE_TAB_TYPE tab)
{
    uiManager()->setselectedProfileTabType(tab);
    socialManager()->getFriendProfile(dataManager()->getFUID());
}

void goHome()
{
    uiManager()->closeSocialView(false);
    uiManager()->loadTownScene(false, 0);
    gameManager()->getRecentData(true);
}
