/*
 * Applies purchases and sales to the local town and then hands them to the server. Land, scenery,
 * house, factory and quest-pass changes go out through request(), while sales go into queue_.
 * Payment runs through spend, and payAt adds a panel at the object. The house can be raised in one
 * go or by a preview that keeps its level in the data manager and its currency in houseCurrency_
 * until upgradeSizeMyHouseOK or upgradeSizeMyHouseCancel ends it.
 */
#include <algorithm>

#include "data/codes/TownCodes.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "game/flow/GameManager.h"
#include "game/rules/QueingManager.h"
#include "game/rules/UserStateManager.h"
#include "net/requests/GameRequest.h"
#include "quest/model/QuestManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

// Purchases that change the whole town, and sales from the storage and inventory.

namespace {

// The house of that level, with the eco points of its present skin.
Ref<MapObj> houseOfLevel(int level)
{
    // The result is null when the tables lack the level, and callers test for that to find the end
    // of the upgrades.
    auto* data = dataManager();
    Ref<MapObj> house = data->getHouseUpgradeInfo(level);
    if (house) house->setOption_eco(data->getHouseEco(toInt(data->getMyhouseSkinTheme()), level));
    return house;
}

// Looks for a price in gold or cash only. An empty result means that the callers charge nothing.
std::optional<Price> sceneryPrice(const MapObj* item)
{
    return priceOf(item, {Currency::Gold, Currency::Cash});
}

void setHouseLevel(int level) { dataManager()->setHouseLevel(std::to_string(level)); }

}  // namespace

// The payment doesn't depend on the object: with null the price is still spent and just the panel
// is left out. Any currency but gold and cash gets the heart panel.
void UserStateManager::payAt(TillhavenObject* object, Price price)
{
    spend(price);
    auto show = price.currency == Currency::Gold   ? &UIManager::showGoldInfoPanel
                : price.currency == Currency::Cash ? &UIManager::showCashInfoPanel
                                                   : &UIManager::showHeartInfoPanel;
    // The amount is negated to show a loss: a price of 300 appears as -300.
    if (object) (uiManager()->*show)(object, bounded(-price.amount));
}

// ---------------------------------------------------------------- Land and scenery

void UserStateManager::extendMap(MapObj* item)
{
    Ref<MapObj> extension = item;  // keeps the item alive when the shop closes
    auto* ui = uiManager();
    ui->setMenuMode(MenuMode::kTown);
    ui->setUserAction(UserAction::kNone);
    ui->closeShop(true);
    if (auto price = priceOf(extension)) spend(*price);
    // The item's width is the new map size. expandMap takes no argument, so the size is stored
    // first.
    dataManager()->setMapSize(extension->getObjWidth());
    ui->expandMap();
    ui->showAmazingViewWithType(Celebration::kExpansion, 0);
    request().mapExpand(extension);
}

void UserStateManager::changeBackground(MapObj* background, int mode)
{
    // Only placing costs something and is celebrated. In other modes the layer is redrawn and the
    // server is told the mode.
    if (mode == MenuMode::kPlace) {
        if (auto price = sceneryPrice(background)) spend(*price);
        uiManager()->showAmazingViewWithType(Celebration::kBackground, 0);
    }
    uiManager()->changeBgLayer();
    request().changeBackground(background, mode);
}

void UserStateManager::changeTownTile(MapObj* tile, int mode)
{
    // The object made for the panel is a temporary that lives until payAt returns, so its raw
    // pointer mustn't be kept.
    if (auto price = sceneryPrice(tile); price && mode == MenuMode::kPlace)
        payAt(uiManager()->makeObjectWithMapObj(tile).get(), *price);
    uiManager()->changeBgLayer();
    request().changeTownTile(tile, mode);
}

// ---------------------------------------------------------------- House and factories

// Pays for the house of that level and builds it. Returns false when the tables don't have that level.
bool UserStateManager::raiseHouseTo(int level, TILLHAVEN_CASH_TYPE currency)
{
    Ref<MapObj> before = houseOfLevel(level - 1), house = houseOfLevel(level);
    if (!house) return false;
    // The old house's eco points go out before the new ones come in, and only then is the eco
    // display refreshed. Otherwise both houses would count.
    dataManager()->updateEcoPoint(before, false);
    dataManager()->updateEcoPoint(house, true);
    updateUserEco();
    // Whatever doesn't decode to cash is paid in gold.
    bool inCash = Coding::kCashType.decode(currency) == Currency::Cash;
    spend(priceIn(inCash ? Currency::Cash : Currency::Gold, house));
    setHouseLevel(level);
    uiManager()->upgradeMyHouse(house);
    request().upgradeHome(house, level, currency);
    return true;
}

void UserStateManager::upgradeMyHouse(TILLHAVEN_CASH_TYPE currency)
{
    // At the top level the next one isn't in the tables, so raiseHouseTo returns false and nothing
    // is celebrated.
    if (raiseHouseTo(boundedSum(dataManager()->getHouseLevel(), 1), currency))
        uiManager()->showAmazingViewWithType(Celebration::kHouse, 0);
}

// Starts the preview of the next house size. Nothing is paid or sent yet.
void UserStateManager::upgradeSizeMyHouse(TILLHAVEN_CASH_TYPE currency)
{
    int level = boundedSum(dataManager()->getHouseLevel(), 1);
    Ref<MapObj> larger = dataManager()->getHouseUpgradeInfo(level);
    if (!larger) return;
    houseCurrency_ = currency;
    uiManager()->setUpgradeMode(UpgradeMode::kPreview);
    // The raised level is stored during the preview. From level 3 it becomes 4: confirming builds
    // level 4 without adding 1, and cancelling subtracts 1 to get back to 3.
    setHouseLevel(level);
    uiManager()->upgradeSizeMyHouse(larger);
}

void UserStateManager::upgradeSizeMyHouseOK()
{
    if (raiseHouseTo(dataManager()->getHouseLevel(), houseCurrency_) && !gameManager()->isTutorial())
        uiManager()->showAmazingViewWithType(Celebration::kHouse, 0);
}

// Must follow a preview that upgradeSizeMyHouse has started, as it lowers the stored level by one
// without checking.
void UserStateManager::upgradeSizeMyHouseCancel()
{
    uiManager()->setUpgradeMode(UpgradeMode::kCancelled);
    setHouseLevel(dataManager()->getHouseLevel() - 1);
    Ref<MapObj> house = dataManager()->getHouseUpgradeInfo(dataManager()->getHouseLevel());
    uiManager()->upgradeSizeMyHouseCancel(house);
}

void UserStateManager::upgradeFactory(MapObj* factory, bool payWithGold)
{
    int step = factory->getUserUpgradeStep() + 1;
    // A factory at its last step stays as it is, and nothing is paid.
    if (step > lastUpgradeStep(factory->getObjType())) return;
    const Price price = payWithGold ? Price{Currency::Gold, factory->getGoldUpgrade()}
                                    : Price{Currency::Cash, factory->getCashUpgrade()};
    if (!canPay(price)) return;
    spend(price);
    request().upgradeFactory(factory, payWithGold, step);
}

// ---------------------------------------------------------------- Sales

void UserStateManager::sellInvenItem(MapObj* item, int count)
{
    // Sells between one item and the whole stack. Other counts change nothing.
    if (count < 1 || item->getAmount() < count) return;
    int price = item->getSell_gamecash();
    item->setAmount(item->getAmount() - count);
    // The purse gets the price with the sale buff, the queue the plain one. If the buff turns 10
    // into 12, three items bring 36 gold and are queued with 30. The product is computed in 64
    // bits, as 100,000 items at 30,000 would overflow an int.
    dataManager()->plusUserGold(bounded(int64_t{count} * withBuff(price, kBuffSaleGold)));
    queue_->pushSell(item, count, FieldAction::kSellFromInventory, bounded(int64_t{count} * price));
    if (item->getAmount() > 0)
        dataManager()->addItemToInven(item, -count);
    else
        dataManager()->removeItemFromInven(item);
    updateUserGold();
    villagerManager()->checkObjectAmount(item->getObjID());
}

// The gold comes from the item's own price, and value goes only to the queue.
void UserStateManager::sellStorageItem(MapObj* stored, int value)
{
    Ref<MapObj> item = stored;  // keeps the item alive when the storage removes it
    takeFromStorage(item);
    dataManager()->plusUserGold(item->getSell_gamecash());
    queue_->pushSell(item, 1, FieldAction::kSellFromStorage, value);
    updateUserGold();
}

// ---------------------------------------------------------------- Quests

bool UserStateManager::cashPass(THArticle* task)
{
    if (!task || !canCashPass_) return false;
    // Without enough cash the player is led to the cash shop. canCashPass_ stays set, so the pass
    // can be tried again.
    if (dataManager()->getUserCash() < task->getPassCash()) {
        uiManager()->closeQuestDetailView();
        openCashShop();
        return false;
    }
    // Cleared before paying, so that a second call is turned away until the flag is set again.
    canCashPass_ = false;
    spend({Currency::Cash, task->getPassCash()});
    task->cashPass();
    // Looked up after the task has passed, because this task may be the one that completes the
    // quest.
    auto* quest = getQuestManager()->findQuest(task->getQuestId());
    if (quest && quest->isQuestComplete()) quest->setNeedShowAni(true);
    request().sendQuestPass(task->getQuestId(), task->getArticleNo());
    return true;
}
