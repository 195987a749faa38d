/*
 * Gives the rest of the game one place to reach the town's display: the scene, the menu bar, the
 * field and tile layers, the panel layer and the effects layer. Many methods hand their arguments
 * straight on to one of these. Others choose a target first, by the menu mode for money panels or
 * by the object's type for the layer it lies on. Some change several layers in a fixed order, as
 * when the map grows or the menus are hidden. The menu mode, the hidden-menu flag and the data
 * manager's values are the state they draw on.
 */
#include "data/DataManager.h"
#include "data/MapObj.h"
#include "data/UpdateConfig.h"
#include "game/GameManager.h"
#include "house/MyHouseView.h"
#include "hud/ObjectMenuPanel.h"
#include "hud/TownMenuLayer.h"
#include "net/ResourceDownLoadManager.h"
#include "restaurant/CookingView.h"
#include "shop/RandomBoxView.h"
#include "shop/ShopView.h"
#include "shop/VipShop.h"
#include "town/TillhavenObject.h"
#include "town/TownBackgroundLayer.h"
#include "town/TownFieldLayer.h"
#include "town/TownPanelLayer.h"
#include "town/TownScene.h"
#include "town/TownTileLayer.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"
#include "ui/UiLayer.h"
#include "villager/Villager.h"
#include "villager/VillagerManager.h"
#include "villager/VillagerShadow.h"

namespace {
// Nine digits at most on the town's gold display. The cap applies to what is shown, not to the
// gold the player owns.
constexpr int kMostGoldShown = 999999999;

// The windows with a money panel that a change of currency refreshes, by what the player is doing.
enum MoneyWindow : unsigned {
    // Each value is one bit, so a set of windows fits in one number: shop and house together are 1
    // + 4 = 5.
    kInShop = 1,
    kInRandomBox = 2,
    kInHouse = 4,
    kInRestaurant = 8,
    kInVipShop = 16
};

// Returns the set of windows to refresh as bits. The shop mode gives 1 + 2 + 4 + 16 = 23 for every
// currency, while storage and inventory depend on whether gold changed. Hearts are asked for with
// gold false, just like cash.
unsigned moneyWindows(int menuMode, bool gold)
{
    switch (menuMode) {
        case MenuMode::kShop:
            return kInShop | kInRandomBox | kInHouse | kInVipShop;
        case MenuMode::kWardrobe:
            return kInHouse;
        case MenuMode::kStorage:
            // With gold the storage mode falls through to the general set below, which is 31;
            // without gold it is the house alone, 4.
            if (!gold) return kInHouse;
            break;
        case MenuMode::kInventory:
            // Gold gives 4 + 16 = 20 here, and the other currencies end at the general set without
            // the house, 27.
            if (gold) return kInHouse | kInVipShop;
            break;
    }
    // Also serves the modes without a case of their own. The house is added for gold only.
    return kInShop | kInRandomBox | kInRestaurant | kInVipShop | (gold ? unsigned(kInHouse) : 0u);
}

// Reads the type from the object's record; addObjectToField and removeObjectFromField choose their
// layer by it.
int typeOf(TillhavenObject* object)
{
    return tell(tell(object, &TillhavenObject::getMapObj), &MapObj::getObjType);
}
}  // namespace

// ---------------------------------------------------------------- Values

void UIManager::updateGoldInfo(int gold) { tell(getTownScene(), &TownScene::setGoldInfo, gold); }
void UIManager::updateCashInfo(int cash) { tell(getTownScene(), &TownScene::setCashInfo, cash); }
// The scene knows hearts as social points; it is the same number.
void UIManager::updateHeartInfo(int hearts) { tell(getTownScene(), &TownScene::setSocialPointInfo, hearts); }
void UIManager::updateEcoInfo(int points, float ratio)
{
    tell(getTownScene(), &TownScene::setEcoInfo, points, ratio);
}
void UIManager::setLevelDigit(int level) { tell(getTownScene(), &TownScene::setLevelDigit, level); }
// Expects the progress within the level as a ratio, whereas setLevelDigit above takes the level
// itself.
void UIManager::updateExpInfo(float ratio) { tell(getTownScene(), &TownScene::setLevelRatio, ratio); }
void UIManager::updateTodayCount(int visits) { tell(getTownScene(), &TownScene::setTodayCount, visits); }
void UIManager::setBuddyName(const std::string& name)
{
    tell(getTownScene(), &TownScene::setBuddyName, name);
}
void UIManager::setToday(const std::string& greeting)
{
    tell(getTownScene(), &TownScene::setToday, greeting);
}
void UIManager::setAvatarUrl(const std::string& url) { tell(getTownScene(), &TownScene::setAvatarUrl, url); }
void UIManager::tapJoyBtnRefresh() { tell(getTownScene(), &TownScene::tapJoyBtnRefresh); }

// The type of the argument picks between this overload and the one for bool. A plain int converts
// equally well to both and would not compile, so an expiry has to be passed as a 64-bit value.
void UIManager::setUnionMember(int64_t expiry)
{
    if (townScene_) townScene_->setUnionMember(expiry);
}

// Passes a plain yes or no, for callers that have no expiry time to give.
void UIManager::setUnionMember(bool shown)
{
    if (townScene_) townScene_->setUnionMember(shown);
}

Point UIManager::getSocialPanelPosition() const
{
    return tell(getTownScene(), &TownScene::getSocialPanelPosition);
}
Point UIManager::getGoldPanelPosition() const
{
    return tell(getTownScene(), &TownScene::getGoldPanelPosition);
}
Point UIManager::getCashPanelPosition() const
{
    return tell(getTownScene(), &TownScene::getCashPanelPosition);
}

// Refreshes one currency in the windows whose bits are set. The three member pointers say which
// panel of the shop, the random box and the house to update, so gold, cash and hearts can share
// this code.
void UIManager::refreshMoney(unsigned windows, void (ShopView::*shop)(), void (RandomBoxView::*box)(),
                             void (MyHouseView::*house)())
{
    if (windows & kInShop) tell(getShopView(), shop);
    if (windows & kInRandomBox) tell(getRandomBoxView(), box);
    if (windows & kInHouse) tell(getMyHouseView(), house);
    // The restaurant and the VIP shop have one update for the whole panel, so they need no pointer
    // for the currency.
    if (windows & kInRestaurant) tell(getCookingView(), &CookingView::UpdateuserStatePanel);
    if (windows & kInVipShop) tell(getVipShopView(), &VipShop::UpdateuserStatePanel);
}

// Brings gold up to date on the town's display and in the windows that moneyWindows picks. With
// 1,200,000,000 gold the town shows 999,999,999; the windows are given no amount and do not
// receive this capped number.
void UIManager::updateSubGoldPanel()
{
    updateGoldInfo(std::min(DataManager::shareInstance()->getUserGold(), kMostGoldShown));
    refreshMoney(moneyWindows(getMenuMode(), true), &ShopView::updateUserGoldPanel,
                 &RandomBoxView::updateUserGoldPanel, &MyHouseView::updateUserGoldPanel);
}

void UIManager::updateSubCashPanel()
{
    // Cash goes to the display as it is, without the cap that gold has.
    updateCashInfo(DataManager::shareInstance()->getUserCash());
    refreshMoney(moneyWindows(getMenuMode(), false), &ShopView::updateUserCashPanel,
                 &RandomBoxView::updateUserCashPanel, &MyHouseView::updateUserCashPanel);
}

void UIManager::updateSubHeartPanel()
{
    auto* data = DataManager::shareInstance();
    // Shows no more hearts than the player's maximum: 120 hearts with a maximum of 100 appear as
    // 100. The stored count is not changed.
    updateHeartInfo(std::min(data->getUserHeart(), data->getMaxHeartCount()));
    refreshMoney(moneyWindows(getMenuMode(), false), &ShopView::updateUserSocialPanel,
                 &RandomBoxView::updateUserSocialPanel, &MyHouseView::updateUserSocialPanel);
}

// ---------------------------------------------------------------- Bars, badges and menus

void UIManager::updateGuestBadge()
{
    // The count is read from the data manager at the time of the call, so new entries must be
    // stored there before this is used.
    tell(hud(), &TownMenuLayer::setGuestBookBadge, DataManager::shareInstance()->getNewGuestBook());
}

// Takes the count from the data manager, while setMsgCenterBadge lets a caller show a count of its
// own.
void UIManager::updateMsgCenterBadge() { setMsgCenterBadge(DataManager::shareInstance()->getNewMsgCenter()); }
void UIManager::setMsgCenterBadge(int count) { tell(hud(), &TownMenuLayer::setMsgCenterBadge, count); }
void UIManager::setFarmStayBadge(int count) { tell(hud(), &TownMenuLayer::setFarmStayBadge, count); }
void UIManager::setFarmStayCouponBadge(int count)
{
    tell(hud(), &TownMenuLayer::setFarmStayCouponBadge, count);
}
void UIManager::setWeeklyQuestBadge(bool shown) { tell(hud(), &TownMenuLayer::setWeeklyQuestBadge, shown); }
void UIManager::setWeeklyQuestCheckbox(bool checked)
{
    tell(hud(), &TownMenuLayer::setWeeklyQuestCheckbox, checked);
}
void UIManager::refreshTrainBadge() { tell(hud(), &TownMenuLayer::refreshTrainBadge); }
void UIManager::updateTrainQuestState() { tell(hud(), &TownMenuLayer::updateTrainQuestState); }
void UIManager::refreshSaleMenu() { tell(hud(), &TownMenuLayer::refreshSaleMenu); }
void UIManager::menuInfoSelected() { tell(hud(), &TownMenuLayer::menuInfoSelected); }
void UIManager::initMenuLayer() { tell(hud(), &TownMenuLayer::initMenuLayer); }
void UIManager::makeFriendMenu() { tell(hud(), &TownMenuLayer::makeFriendMenu); }
void UIManager::resetTownmenu() { tell(hud(), &TownMenuLayer::resetTownmenu); }

// Has an effect only when the setting for putting everything into storage is on.
void UIManager::resetEditMenu()
{
    if (UpdateConfig::getADDALL_TOSTORAGE()) tell(hud(), &TownMenuLayer::resetEditMenu);
}

// Moves a node to z 10 among the menu layer's children. The node should already be one of them, as
// this reorders and does not add.
void UIManager::bringMenuToTop(Node* block)
{
    if (block && hud()) hud()->reorderChild(block, 10);
}

void UIManager::invenShakeAniStart() { tell(hud(), &TownMenuLayer::invenShakeAniStart); }
Point UIManager::getInvenPos() const { return tell(hud(), &TownMenuLayer::getInvenPos); }
void UIManager::showEcoInfoView() { tell(hud(), &TownMenuLayer::showEcoInfoView); }

// Returns the menu layer's answer for the touched point, so the caller can tell whether a tooltip
// dealt with it.
bool UIManager::toolTipBoxTouch(Point at) { return tell(hud(), &TownMenuLayer::toolTipBoxTouch, at); }
void UIManager::closeEcoTooltip() { tell(hud(), &TownMenuLayer::closeEcoTooltip); }
void UIManager::closeExpTooltip() { tell(hud(), &TownMenuLayer::closeExpTooltip); }
void UIManager::closeSocialTooltip() { tell(hud(), &TownMenuLayer::closeSocialTooltip); }
void UIManager::closeGoldTooltip() { tell(hud(), &TownMenuLayer::closeGoldTooltip); }
void UIManager::closeCashTooltip() { tell(hud(), &TownMenuLayer::closeCashTooltip); }

void UIManager::showNewExpInfoPanel(int amount) { tell(hud(), &TownMenuLayer::showNewExpInfoPanel, amount); }
void UIManager::showNewGoldInfoPanel(int amount, bool flag)
{
    tell(hud(), &TownMenuLayer::showNewGoldInfoPanel, amount, flag);
}
void UIManager::showNewHeartInfoPanel(int amount)
{
    tell(hud(), &TownMenuLayer::showNewHeartInfoPanel, amount);
}
void UIManager::showNewCashInfoPanel(int amount)
{
    tell(hud(), &TownMenuLayer::showNewCashInfoPanel, amount);
}

// The menu layer has several methods of this name, so it is called directly; a bare pointer to the
// name would not say which one is meant.
void UIManager::showHarvestInfoPanel(int productId, int count)
{
    if (hud()) hud()->showHarvestInfoPanel(productId, count);
}

// Shows what was harvested from an object. Without the menu layer or the object's record there is
// nothing to show.
void UIManager::showHarvestInfoPanel(TillhavenObject* object)
{
    MapObj* record = tell(object, &TillhavenObject::getMapObj);
    if (!hud() || !record) return;
    // A vault is shown as one piece of its product. For other objects the menu layer receives the
    // object itself.
    if (record->getObjType() == otVault)
        hud()->showHarvestInfoPanel(record->getProduct_id(), 1);
    else
        hud()->showHarvestInfoPanel(object);
}

void UIManager::showExpArrow() { tell(hud(), &TownMenuLayer::showArrow); }
void UIManager::hideExpArrow() { tell(hud(), &TownMenuLayer::hideArrow); }

// Follows the hidden eco arrow with the one for the shop, so a caller that wants no arrow at all
// needs more than this.
void UIManager::hideEcoArrow()
{
    tell(hud(), &TownMenuLayer::hideEcoArrow);
    tell(hud(), &TownMenuLayer::showShopArrow);
}

void UIManager::showSowArrow() { tell(hud(), &TownMenuLayer::showSowArrow); }
void UIManager::showFieldArrow(int kind) { tell(field(), &TownFieldLayer::showArrow, kind); }
// The arrow is shown through the field layer but hidden through the panel layer, so the two calls
// do not go to the same place.
void UIManager::hideFieldArrow() { tell(panels(), &TownPanelLayer::hideArrow); }

// Undoes hideTownMenu, except that the social post panel closed there is not opened again. The
// flag is cleared even when the layers are absent.
void UIManager::showTownMenu()
{
    tell(hud(), &TownMenuLayer::showMenu);
    if (panels()) panels()->setVisible(true);
    townMenuHidden_ = false;
}

// The player looks on: the screen belongs to the town alone, unless something is open or under way.
void UIManager::hideTownMenu()
{
    // Anything open on the UI layer keeps the menus in place, since the player is busy with it.
    if (!hud() || !getUILayer() || hasUIChild()) return;
    // In the tutorial this stops only a repeated call, when the menu is already hidden and the
    // town takes no touches.
    if (isHideTownMenu() && !isTownTouchable() && GameManager::sharedManager()->isTutorial()) return;
    int mode = getMenuMode();
    // Only the three plain town modes may hide the menus; while editing or shopping the player
    // still needs them.
    if (mode != MenuMode::kTown && mode != MenuMode::kFriendTown && mode != MenuMode::kNeighbourTown) return;
    townMenuHidden_ = true;
    hud()->hideMenu();
    if (panels()) panels()->setVisible(false);
    // Closed along with the menus, so that it is not left alone on the screen.
    closeSocialPostPanel();
}

// While the menus are hidden the call only brings them back and ignores the argument. The toolbox
// opens or closes at the next call.
void UIManager::showToolBoxMode(bool open)
{
    if (isHideTownMenu())
        showTownMenu();
    else
        tell(hud(), &TownMenuLayer::showToolBoxMode, open);
}

void UIManager::showMultiTownMenu() { tell(getTownScene(), &TownScene::showMultiTownMenu); }
void UIManager::hideMultiTownMenu() { tell(getTownScene(), &TownScene::hideMultiTownMenu); }

void UIManager::setMultiTownMenu(Point left, Point right, float width)
{
    tell(getTownScene(), &TownScene::setMultiTownMenu, left, right, width);
}

// ---------------------------------------------------------------- Field and tiles

void UIManager::resetMapList() { tell(field(), &TownFieldLayer::resetMapList); }

void UIManager::updateTileMap()
{
    if (!tiles() || !background()) return;
    tiles()->updateTileMap();
    // Follows the update of the tiles, so the background is matched to the new map and not to the
    // old one.
    background()->syncScaleAndPos();
}

// Rebuilds the town for a larger map. The villagers are taken away first and shown again last, so
// they are not on the field while the layers beneath them change.
void UIManager::expandMap()
{
    // All three layers are required before anything starts, so that the map is not enlarged on
    // some of them only.
    if (!tiles() || !field() || !background()) return;
    townScene_->removeVillager();
    tiles()->updateTileMap();
    field()->expandMap();
    tiles()->expandMap();
    tiles()->refreshObject();
    // The lowest scale of the background is worked out after the tiles and the field have grown.
    background()->setMinScaleBackground();
    townScene_->showVillager();
}

void UIManager::refreshTileLayer() { tell(tiles(), &TownTileLayer::refreshObject); }
float UIManager::getFieldScale() const { return tell(field(), &TownFieldLayer::getScale); }

// Takes a position on the field and returns the tile. getLocWithFieldLocInfo goes the other way,
// and commit uses the two together to put an object exactly on its tile.
Point UIManager::getLocationByTileInfo(Point onField) const
{
    return tell(tiles(), &TownTileLayer::getLocOnTile, onField);
}

// Takes a world position, such as that of a touch, and converts it to the field's own space first.
// Without a field the result is a default Point, which looks like any other tile to the caller.
Point UIManager::getLocationByTileInfoWithGL(Point inWorld) const
{
    return field() ? getLocationByTileInfo(field()->convertToNodeSpace(inWorld)) : Point{};
}

Point UIManager::getLocWithFieldLocInfo(Point tile) const
{
    return tell(tiles(), &TownTileLayer::getLocWithFieldLocInfo, tile);
}

Point UIManager::getObjectLocWithUID(int64_t uid) const
{
    return tell(field(), &TownFieldLayer::getObjectLocWithUID, uid);
}

// Ground tiles lie on a layer of their own, and things in the sky in a list of their own.
void UIManager::addObjectToField(TillhavenObject* object)
{
    // Chosen by the type in the record, so that has to be set before the object is added.
    switch (typeOf(object)) {
        case otTile:
            return tell(tiles(), &TownTileLayer::addObject, object);
        case otSky:
            return tell(field(), &TownFieldLayer::addTHSKYObject, object);
        default:
            return tell(field(), &TownFieldLayer::addTHObject, object);
    }
}

// Mirrors addObjectToField: an object must be taken from the place it was put into. Its type must
// therefore not change in between, and a new case in one switch needs its twin in the other.
void UIManager::removeObjectFromField(TillhavenObject* object)
{
    switch (typeOf(object)) {
        case otTile:
            return tell(tiles(), &TownTileLayer::removeObject, object);
        case otSky:
            return tell(field(), &TownFieldLayer::removeTHSKYObject, object);
        default:
            return tell(field(), &TownFieldLayer::removeTHObject, object);
    }
}

void UIManager::unSelectFieldObject() { tell(field(), &TownFieldLayer::unselectObject); }
TillhavenObject* UIManager::findTHObject(int64_t uid) const
{
    return tell(field(), &TownFieldLayer::findTHObjet, uid);
}

Ref<Array> UIManager::findTHObjectsByType(OBJECT_TYPE type) const
{
    return tell(field(), &TownFieldLayer::findTHObjectsByType, type);
}

// -1 says that there is no field layer, which a caller must keep apart from 0, a town without crop
// fields.
int UIManager::getCropFieldCount() const { return field() ? field()->getCropFieldCount() : -1; }
int UIManager::getLimitCount(int kind) const { return tell(field(), &TownFieldLayer::getLimitCount, kind); }
bool UIManager::hasRestaurant() const { return tell(field(), &TownFieldLayer::hasRestaurant); }

// Only changes the drawing order, so the node should already be a child of the field.
void UIManager::reorderFieldChild(Node* node, int z)
{
    if (node && field()) field()->reorderChild(node, z);
}

void UIManager::updateReviveHelp() { tell(field(), &TownFieldLayer::updateReviveHelp); }
Ref<Dictionary> UIManager::getAtOnceObjectInfo() const
{
    return tell(field(), &TownFieldLayer::getAtOnceDoObjectInfo);
}
void UIManager::atOnceAll(Dictionary* action) { tell(field(), &TownFieldLayer::atOnceAll, action); }

// Opens the info panel of the first object of the given kind that is in the seed state, and
// returns whether one was found. The id names a kind of object, not a single one, so several may
// match.
bool UIManager::showObjectInfoPanelWithMapObjId(int objectId)
{
    auto objects = tell(field(), &TownFieldLayer::findTHObjectsByObjId, objectId);
    if (!objects) return false;
    // Walks a snapshot, so the loop does not depend on the list staying unchanged while a panel
    // opens.
    for (auto& item : objects->snapshot()) {
        auto* object = as<TillhavenObject>(item);
        // Entries that are not town objects are passed over, as are those in any other state.
        if (!object || object->getMapObj()->getState() != osSeed) continue;
        object->showObjectInfoPanel();
        return true;
    }
    return false;
}

void UIManager::closeAllObjectInfoPanel() { tell(field(), &TownFieldLayer::closeAllObjectInfoPanel); }
void UIManager::closeAllStatePanel() { tell(field(), &TownFieldLayer::closeAllStatePanel); }

void UIManager::setEditObject(TillhavenObject* object)
{
    if (field()) field()->setEditObject(object);
}

// Tiles and other objects share the field's one call for the edited object.
void UIManager::setEditTile(TillhavenObject* tile) { setEditObject(tile); }

// The field accepts a villager under the same name as an object, so the call is made directly and
// the argument type decides.
void UIManager::setEditVillager(Villager* villager)
{
    if (field()) field()->setEditObject(villager);
}

// ---------------------------------------------------------------- Villagers and farm stays

void UIManager::addVillagerObject(TillhavenObject* object)
{
    // Called by commit for things bought in the shop, once they are on the field. The overload
    // below does the same from a record, for callers without an object at hand.
    if (field()) field()->addVillagerObject(object);
}

void UIManager::addVillagerObject(MapObj* record)
{
    if (field()) field()->addVillagerObject(record);
}

// The counterpart of addVillagerObject, again with one overload for an object and one for its
// record.
void UIManager::removeVillagerObject(TillhavenObject* object)
{
    if (field()) field()->removeVillagerObject(object);
}

void UIManager::removeVillagerObject(MapObj* record)
{
    if (field()) field()->removeVillagerObject(record);
}

void UIManager::villagerZOrder(Villager* villager)
{
    tell(field(), &TownFieldLayer::villagerZOrder, villager);
}
void UIManager::setVillager(Villager* villager, Point tile)
{
    tell(field(), &TownFieldLayer::setVillager, villager, tile);
}

void UIManager::removeVillagerShadow(VillagerShadow* shadow)
{
    // The shadow is taken off the field only if both exist.
    if (shadow && field()) field()->removeChild(shadow, false);
}

void UIManager::forceDropVillager() { tell(field(), &TownFieldLayer::forceDropVillager); }
// Only takes the villagers off the scene. updateVillagerOnOff is what can bring them back.
void UIManager::updateVillagerAppear() { tell(getTownScene(), &TownScene::removeVillager); }

// Works out afresh which villagers appear, then shows them if the current mode is one of the seven
// listed. In the edit mode, for example, the information is renewed but showVillager is not
// called.
void UIManager::updateVillagerOnOff()
{
    using namespace MenuMode;
    // Done before the mode is looked at, so the information is fresh in every mode and ready when
    // the villagers are shown.
    VillagerManager::shareInstance()->initCurrentAppearVillagerInfo();
    for (int mode : {kTown, kShop, kStorage, kInventory, kPhoto, kWardrobe, kLevelUpSale}) {
        if (getMenuMode() == mode) return tell(getTownScene(), &TownScene::showVillager);
    }
}

void UIManager::showVillagerInstantMessage(Dictionary* message)
{
    tell(field(), &TownFieldLayer::showVillagerInstantMessage, message);
}

// Without an argument the field decides which panels to update; the overload with a uid names one
// farm stay.
void UIManager::updateFarmStayPanel()
{
    if (field()) field()->updateFarmStayPanel();
}

void UIManager::updateFarmStayPanel(int64_t uid)
{
    if (field()) field()->updateFarmStayPanel(uid);
}

void UIManager::removeFarmStayRequestPanels() { tell(field(), &TownFieldLayer::removeFarmStayRequestPanels); }
void UIManager::removeFarmStayAcceptPanel() { tell(field(), &TownFieldLayer::removeFarmStayAcceptPanel); }
void UIManager::setSecretFarmStay(int64_t uid) { tell(field(), &TownFieldLayer::setSecretFarmStay, uid); }

// ---------------------------------------------------------------- Panels over objects

void UIManager::createObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object)
{
    // The panel layer builds and keeps the menu, so it is also asked below to move, close and
    // remove it.
    tell(panels(), &TownPanelLayer::DoOpenObjectMenu, type, object);
}

void UIManager::closeObjectMenu() { tell(panels(), &TownPanelLayer::DoCloseObjectMenu); }
void UIManager::removeObjectMenu() { tell(panels(), &TownPanelLayer::DoRemoveObjectMenu); }
bool UIManager::isObjectMenu() const { return tell(panels(), &TownPanelLayer::isObjectMenu); }
ObjectMenuPanel* UIManager::circleBoxTouch(Point at)
{
    return tell(panels(), &TownPanelLayer::circleBoxTouch, at);
}
void UIManager::moveObjectMenu() { tell(panels(), &TownPanelLayer::moveObjectMenu); }
void UIManager::vilOnlyMoveObjectMenu() { tell(panels(), &TownPanelLayer::vilOnlyMoveObjectMenu); }

void UIManager::enableMenu(OBJECT_MENU_BUTTONS button, bool on)
{
    tell(panels(), &TownPanelLayer::disableObjectMenu, button, on);
}

void UIManager::moveSocialPanel(THStatePanel* panel)
{
    tell(panels(), &TownPanelLayer::moveSocialPanel, panel);
}
// State panels belong to the panel layer. Those of villagers go through their own pair of calls
// further down, so a panel should be removed by the partner of the call that added it.
void UIManager::addStatePanel(THStatePanel* panel) { tell(panels(), &TownPanelLayer::addStatePanel, panel); }
void UIManager::removeStatePanel(THStatePanel* panel)
{
    tell(panels(), &TownPanelLayer::removeStatePanel, panel);
}

void UIManager::addVillagerStatePanel(THStatePanel* panel)
{
    tell(panels(), &TownPanelLayer::addVillagerStatePanel, panel);
}

void UIManager::removeVillagerStatePanel(THStatePanel* panel)
{
    tell(panels(), &TownPanelLayer::removeVillagerStatePanel, panel);
}

void UIManager::removeAllStatePanel() { tell(panels(), &TownPanelLayer::removeAllStatePanel); }
void UIManager::removeSelectedStatePanel() { tell(panels(), &TownPanelLayer::removeSelectedStatePanel); }
void UIManager::showSelectedStatePanel(bool show)
{
    tell(panels(), &TownPanelLayer::showSelectedStatePanel, show);
}

// The popup is taken by value and moved on, so this method keeps no share in it once the panel
// layer has it.
void UIManager::doOpenObjectEcoInfoPanel(TillhavenObject* object, Ref<Sprite> popup, int offset)
{
    tell(panels(), &TownPanelLayer::DoOpenObjectEcoInfoPanel, object, std::move(popup), offset);
}

void UIManager::removeObjectEcoInfoPanel() { tell(panels(), &TownPanelLayer::removeObjectEcoInfoPanel); }

// ---------------------------------------------------------------- Effects

void UIManager::completeNowEffect(TillhavenObject* object, int amount)
{
    continueNowEffect(object, amount, ptCash);
}

// For actions paid in a currency other than cash; the currency is handed to the effects layer with
// the amount.
void UIManager::continueNowEffect(TillhavenObject* object, int amount, PRODUCT_TYPE currency)
{
    tell(getUILayer(), &UiLayer::showQuickEffectAni, object, amount, currency);
}

void UIManager::showRevivalEffect(TillhavenObject* object)
{
    tell(getUILayer(), &UiLayer::showRevivalEffectAni, object);
}

// The effects layer has this name for an object and for a villager with an item, so both versions
// call it directly and let the arguments choose.
void UIManager::showTakeItemIcon(TillhavenObject* object)
{
    if (getUILayer()) getUILayer()->showTakeItemIcon(object);
}

void UIManager::showTakeItemIcon(Villager* villager, MapObj* item)
{
    if (getUILayer()) getUILayer()->showTakeItemIcon(villager, item);
}

void UIManager::showTakeGoodItemIcon(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showTakeGoodItemIcon, object, amount);
}

// The amount and the number of icons are separate values, so a large amount can fly up as a few
// icons. The heart and gold versions for villagers work alike.
void UIManager::showTakeExpIcon(Villager* villager, int amount, int icons)
{
    tell(getUILayer(), &UiLayer::showTakeExpIcon, villager, amount, icons);
}

// The versions for objects pass only the amount and leave the number of icons to the effects
// layer.
void UIManager::showTakeExpObjectIcon(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showTakeExpObjectIcon, object, amount);
}

void UIManager::showTakeHeartIcon(Villager* villager, int amount, int icons)
{
    tell(getUILayer(), &UiLayer::showTakeHeartIcon, villager, amount, icons);
}

void UIManager::showTakeHeartObjectIcon(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showTakeHeartObjectIcon, object, amount);
}

void UIManager::showTakeGoldIcon(Villager* villager, int amount, int icons)
{
    tell(getUILayer(), &UiLayer::showTakeGoldIcon, villager, amount, icons);
}

void UIManager::showTakeGoldObjectIcon(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showTakeGoldObjectIcon, object, amount);
}

void UIManager::showTakeCashObjectIcon(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showTakeCashObjectIcon, object, amount);
}

// This and the next two show an amount over an object through the effects layer; the similar
// showNew calls above use the menu bar and need no object.
void UIManager::showGoldInfoPanel(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showGoldInfoPanel, object, amount);
}

void UIManager::showCashInfoPanel(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showCashInfoPanel, object, amount);
}

void UIManager::showHeartInfoPanel(TillhavenObject* object, int amount)
{
    tell(getUILayer(), &UiLayer::showHeartInfoPanel, object, amount);
}

// Goes to the download manager and touches no layer, so it does not depend on a town being shown.
void UIManager::thumbnailDownloadComplete(int index)
{
    ResourceDownLoadManager::ShareInstance()->thumbDownloadComplete(index);
}
