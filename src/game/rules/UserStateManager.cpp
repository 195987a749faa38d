#include "game/rules/UserStateManager.h"

#include "game/rules/QueingManager.h"
#include "net/requests/GameRequest.h"
#include "ui/screens/UIManager.h"

UserStateManager::UserStateManager()
    : request_(std::make_unique<GameRequest>()), queue_(make<QueingManager>(request_.get()))
{}
UserStateManager::~UserStateManager() = default;

// Its timer runs only in the town's scene.
void UserStateManager::setUiLayer()
{
    queue_->removeFromParent();
    uiManager()->addSchedule(queue_);
}

void UserStateManager::fireSowing() { queue_->fireSowing(); }
void UserStateManager::fireInstall() { queue_->fireInstall(); }
void UserStateManager::fireFieldAction() { queue_->fireFieldAction(); }
void UserStateManager::fireEdit() { queue_->fireEdit(false); }
bool UserStateManager::hasAction() const { return queue_->hasAction(); }
void UserStateManager::resetAllActions() { queue_->resetAllAction(); }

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
