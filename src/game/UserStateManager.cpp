/*
 * Defines the constructor and destructor of UserStateManager, and bodies made of the NOT_BUILT()
 * macro for the other methods here. Those bodies read no argument and touch no member, so the
 * parameters are unnamed and the methods need no order among themselves. hasAction() is the one
 * that also returns a value.
 */
#include "game/UserStateManager.h"

#include "net/GameRequest.h"

// The constructor and destructor are defaulted here, below the include of GameRequest.h, for a
// reason. request_ is filled with std::make_unique<GameRequest>(), and a unique_ptr can only
// delete a type whose full definition is visible. Defaulting them in a header that merely
// forward-declares GameRequest would stop the build.
UserStateManager::UserStateManager() = default;
// Destroying the manager also destroys the GameRequest it owns, so pointers taken from
// getGameRequest() must not be used after this.
UserStateManager::~UserStateManager() = default;

void UserStateManager::setUiLayer() { NOT_BUILT(); }
void UserStateManager::updateUserGold() { NOT_BUILT(); }
void UserStateManager::updateUserCash() { NOT_BUILT(); }
void UserStateManager::updateUserHeart() { NOT_BUILT(); }
void UserStateManager::updateUserExp() { NOT_BUILT(); }
void UserStateManager::updateUserEco() { NOT_BUILT(); }
void UserStateManager::updateTodayCount() { NOT_BUILT(); }
void UserStateManager::updateUserLevel(int, bool) { NOT_BUILT(); }
void UserStateManager::updateTrainQuestState(int, int) { NOT_BUILT(); }
void UserStateManager::openCashShop() { NOT_BUILT(); }
void UserStateManager::npcBtnSelected() { NOT_BUILT(); }
void UserStateManager::callbackTHAlertView(int, THAlertView_ButtonType) { NOT_BUILT(); }
void UserStateManager::seedToEmptyField(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::waterToCrop(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::harvestGoodCropRatio(MapObj*) { NOT_BUILT(); }
void UserStateManager::harvestCrop(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::cleaningCrop(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::reviveCrop(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::waterToTree(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::harvestTree(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::generateItem(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::harvestItem(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::harvestVaultItem(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::cleaningItem(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::completeNow(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::editFieldItemPosition(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::sellFieldItem(TillhavenObject*, int) { NOT_BUILT(); }
void UserStateManager::addItemToStorage(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::moveFieldtileToStorage(int) { NOT_BUILT(); }
void UserStateManager::moveFieldItemToStorage(int) { NOT_BUILT(); }
void UserStateManager::moveProductionItemToStorage(int) { NOT_BUILT(); }
void UserStateManager::moveAllFieldItemToStorage() { NOT_BUILT(); }
void UserStateManager::moveAllProductionItemToStorage() { NOT_BUILT(); }
void UserStateManager::addItemFromShop(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::installItemFromStorage(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::fireSowing() { NOT_BUILT(); }
void UserStateManager::fireInstall() { NOT_BUILT(); }
void UserStateManager::fireFieldAction() { NOT_BUILT(); }
void UserStateManager::fireEdit() { NOT_BUILT(); }
bool UserStateManager::hasAction() const
{
    NOT_BUILT();
    // For a bool the empty braces mean false, so past the macro a caller is told that no action is
    // waiting.
    return {};
}
void UserStateManager::resetAllActions() { NOT_BUILT(); }
void UserStateManager::extendMap(MapObj*) { NOT_BUILT(); }
void UserStateManager::upgradeMyHouse(TILLHAVEN_CASH_TYPE) { NOT_BUILT(); }
void UserStateManager::upgradeSizeMyHouse(TILLHAVEN_CASH_TYPE) { NOT_BUILT(); }
void UserStateManager::upgradeSizeMyHouseOK() { NOT_BUILT(); }
void UserStateManager::upgradeSizeMyHouseCancel() { NOT_BUILT(); }
void UserStateManager::changeBackground(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::changeTownTile(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::upgradeFactory(MapObj*, bool) { NOT_BUILT(); }
void UserStateManager::sellInvenItem(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::sellStorageItem(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::setCanCashPass(bool) { NOT_BUILT(); }
