/*
 * Gives the rest of the game one place to reach what is on the town screen. Most methods hand
 * their arguments to one target, which is looked up at the time of the call: the town scene for
 * the player's values, the menu layer for badges, tooltips and arrows, the field and tile layers
 * for objects, the panel layer for what floats over objects, and the UI layer for effects. Targets
 * may be absent, so calls go through callIf or an explicit null check. The methods with logic of
 * their own choose a target by object type, limit a value, or keep several layers in step.
 */
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "hud/bars/UISubUserStatePanel.h"
#include "hud/menus/TownMenuLayer.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"
#include "villager/walking/VillagerShadow.h"

namespace {

// Goes through the object's record, as the type is stored there. The switches in addObjectToField
// and removeObjectFromField treat every type other than otTile and otSky as an ordinary field
// object.
int typeOf(TillhavenObject* object)
{
    return callIf(callIf(object, &TillhavenObject::getMapObj), &MapObj::getObjType);
}
}  // namespace

// ---------------------------------------------------------------- Values

void UIManager::updateGoldInfo(int gold) { callIf(getTownScene(), &TownScene::setGoldInfo, gold); }
void UIManager::updateCashInfo(int cash) { callIf(getTownScene(), &TownScene::setCashInfo, cash); }
void UIManager::updateHeartInfo(int hearts)
{
    callIf(getTownScene(), &TownScene::setSocialPointInfo, hearts);
}
void UIManager::updateEcoInfo(int points, float ratio)
{
    callIf(getTownScene(), &TownScene::setEcoInfo, points, ratio);
}
void UIManager::setLevelDigit(int level) { callIf(getTownScene(), &TownScene::setLevelDigit, level); }
void UIManager::updateExpInfo(float ratio) { callIf(getTownScene(), &TownScene::setLevelRatio, ratio); }
void UIManager::updateTodayCount(int visits) { callIf(getTownScene(), &TownScene::setTodayCount, visits); }
void UIManager::setBuddyName(const std::string& name)
{
    callIf(getTownScene(), &TownScene::setBuddyName, name);
}
void UIManager::setToday(const std::string& greeting)
{
    callIf(getTownScene(), &TownScene::setToday, greeting);
}
void UIManager::setAvatarUrl(const std::string& url)
{
    callIf(getTownScene(), &TownScene::setAvatarUrl, url);
}
void UIManager::tapJoyBtnRefresh() { callIf(getTownScene(), &TownScene::tapJoyBtnRefresh); }

// The two overloads differ only in the argument type. A plain int converts equally well to int64_t
// and to bool, so such a call is ambiguous and does not compile. Callers must pass an int64_t
// expiry or a real bool.
void UIManager::setUnionMember(int64_t expiry)
{
    if (townScene_) townScene_->setUnionMember(expiry);
}

void UIManager::setUnionMember(bool shown)
{
    if (townScene_) townScene_->setUnionMember(shown);
}

Point UIManager::getSocialPanelPosition() const
{
    return callIf(getTownScene(), &TownScene::getSocialPanelPosition);
}
Point UIManager::getGoldPanelPosition() const
{
    return callIf(getTownScene(), &TownScene::getGoldPanelPosition);
}
Point UIManager::getCashPanelPosition() const
{
    return callIf(getTownScene(), &TownScene::getCashPanelPosition);
}

void UIManager::updateSubGoldPanel()
{
    // Only the number shown is limited: a user with more than kMostGold sees kMostGold, while the
    // amount in the data manager stays as it is. updateGoldInfo itself sets no limit, so a caller
    // that uses it directly must apply its own.
    updateGoldInfo(std::min(dataManager()->getUserGold(), kMostGold));
    UISubUserStatePanel::refreshOpenWindows();
}

void UIManager::updateSubCashPanel()
{
    // Cash is shown as stored, without the upper limit that gold and hearts have.
    updateCashInfo(dataManager()->getUserCash());
    UISubUserStatePanel::refreshOpenWindows();
}

void UIManager::updateSubHeartPanel()
{
    auto* data = dataManager();
    // With 120 hearts and a maximum of 100 the panel shows 100. The stored count is not reduced.
    updateHeartInfo(std::min(data->getUserHeart(), data->getMaxHeartCount()));
    UISubUserStatePanel::refreshOpenWindows();
}

// ---------------------------------------------------------------- Bars, badges and menus

void UIManager::updateGuestBadge()
{
    callIf(hud(), &TownMenuLayer::setGuestBookBadge, dataManager()->getNewGuestBook());
}

// Reads the stored count, while setMsgCenterBadge shows whatever count its caller already has.
void UIManager::updateMsgCenterBadge() { setMsgCenterBadge(dataManager()->getNewMsgCenter()); }
void UIManager::setMsgCenterBadge(int count) { callIf(hud(), &TownMenuLayer::setMsgCenterBadge, count); }
void UIManager::setFarmStayBadge(int count) { callIf(hud(), &TownMenuLayer::setFarmStayBadge, count); }
void UIManager::setFarmStayCouponBadge(int count)
{
    callIf(hud(), &TownMenuLayer::setFarmStayCouponBadge, count);
}
void UIManager::setWeeklyQuestBadge(bool shown) { callIf(hud(), &TownMenuLayer::setWeeklyQuestBadge, shown); }
void UIManager::setWeeklyQuestCheckbox(bool checked)
{
    callIf(hud(), &TownMenuLayer::setWeeklyQuestCheckbox, checked);
}
void UIManager::refreshTrainBadge() { callIf(hud(), &TownMenuLayer::refreshTrainBadge); }
void UIManager::updateTrainQuestState() { callIf(hud(), &TownMenuLayer::updateTrainQuestState); }
void UIManager::refreshSaleMenu() { callIf(hud(), &TownMenuLayer::refreshSaleMenu); }
void UIManager::menuInfoSelected() { callIf(hud(), &TownMenuLayer::menuInfoSelected); }
void UIManager::initMenuLayer() { callIf(hud(), &TownMenuLayer::initMenuLayer); }
void UIManager::makeFriendMenu() { callIf(hud(), &TownMenuLayer::makeFriendMenu); }
void UIManager::resetTownmenu() { callIf(hud(), &TownMenuLayer::resetTownmenu); }

void UIManager::resetEditMenu()
{
    // The edit menu is reset only when the configuration turns this option on; otherwise the call
    // has no effect.
    if (UpdateConfig::getADDALL_TOSTORAGE()) callIf(hud(), &TownMenuLayer::resetEditMenu);
}

void UIManager::bringMenuToTop(Node* block)
{
    // Changes the order only, with z 10 among the menu layer's children. It does not add the block
    // to the layer.
    if (block && hud()) hud()->reorderChild(block, 10);
}

void UIManager::invenShakeAniStart() { callIf(hud(), &TownMenuLayer::invenShakeAniStart); }
Point UIManager::getInvenPos() const { return callIf(hud(), &TownMenuLayer::getInvenPos); }
void UIManager::showEcoInfoView() { callIf(hud(), &TownMenuLayer::showEcoInfoView); }

bool UIManager::toolTipBoxTouch(Point at) { return callIf(hud(), &TownMenuLayer::toolTipBoxTouch, at); }
void UIManager::closeEcoTooltip() { callIf(hud(), &TownMenuLayer::closeEcoTooltip); }
void UIManager::closeExpTooltip() { callIf(hud(), &TownMenuLayer::closeExpTooltip); }
void UIManager::closeSocialTooltip() { callIf(hud(), &TownMenuLayer::closeSocialTooltip); }
void UIManager::closeGoldTooltip() { callIf(hud(), &TownMenuLayer::closeGoldTooltip); }
void UIManager::closeCashTooltip() { callIf(hud(), &TownMenuLayer::closeCashTooltip); }

void UIManager::showNewExpInfoPanel(int amount)
{
    callIf(hud(), &TownMenuLayer::showNewExpInfoPanel, amount);
}
void UIManager::showNewGoldInfoPanel(int amount, bool flag)
{
    callIf(hud(), &TownMenuLayer::showNewGoldInfoPanel, amount, flag);
}
void UIManager::showNewHeartInfoPanel(int amount)
{
    callIf(hud(), &TownMenuLayer::showNewHeartInfoPanel, amount);
}
void UIManager::showNewCashInfoPanel(int amount)
{
    callIf(hud(), &TownMenuLayer::showNewCashInfoPanel, amount);
}

void UIManager::showHarvestInfoPanel(int productId, int count)
{
    // The menu layer has two forms of showHarvestInfoPanel, one for a product and one for an
    // object. A pointer to an overloaded member does not tell a template such as callIf which form
    // is meant, so the null check is written out.
    if (hud()) hud()->showHarvestInfoPanel(productId, count);
}

void UIManager::showHarvestInfoPanel(TillhavenObject* object)
{
    MapObj* record = callIf(object, &TillhavenObject::getMapObj);
    if (!hud() || !record) return;
    // A vault is shown as one piece of the product named in its record. For other types the menu
    // layer gets the object itself.
    if (record->getObjType() == otVault)
        hud()->showHarvestInfoPanel(record->getProduct_id(), 1);
    else
        hud()->showHarvestInfoPanel(object);
}

void UIManager::showExpArrow() { callIf(hud(), &TownMenuLayer::showArrow); }
void UIManager::hideExpArrow() { callIf(hud(), &TownMenuLayer::hideArrow); }

// Moves the hint on in one call: the eco arrow goes and the shop arrow takes over.
void UIManager::hideEcoArrow()
{
    callIf(hud(), &TownMenuLayer::hideEcoArrow);
    callIf(hud(), &TownMenuLayer::showShopArrow);
}

void UIManager::showSowArrow() { callIf(hud(), &TownMenuLayer::showSowArrow); }
void UIManager::showFieldArrow(int objectId) { callIf(field(), &TownFieldLayer::showArrow, objectId); }
void UIManager::showArrowOver(TillhavenObject* object)
{
    callIf(panels(), &TownPanelLayer::addArrow, object);
}
// The panel layer is asked, the same one to which showArrowOver adds its arrow.
void UIManager::hideFieldArrow() { callIf(panels(), &TownPanelLayer::hideArrow); }

// Reverses hideTownMenu by bringing back the menu and the panels and clearing the flag. It has no
// conditions, so it can also be called when nothing is hidden. The social post panel that
// hideTownMenu closed is not opened again.
void UIManager::showTownMenu()
{
    callIf(hud(), &TownMenuLayer::showMenu);
    if (panels()) panels()->setVisible(true);
    townMenuHidden_ = false;
}

// Not while a window is open or an action is in progress.
bool UIManager::canHideTownMenu() const
{
    // The layers are checked first, so hasUIChild is asked only when there is a UI layer. On a
    // visit the menu mode does not matter; at home it must be kTown.
    return hud() && getUILayer() && !hasUIChild() && isTownTouchable() &&
           (getMenuMode() == MenuMode::kTown || isVisiting());
}

void UIManager::hideTownMenu()
{
    // Comes before the flag is set, so a refused call leaves the menu, the panels and the flag as
    // they were.
    if (!canHideTownMenu()) return;
    townMenuHidden_ = true;
    hud()->hideMenu();
    if (panels()) panels()->setVisible(false);
    closeSocialPostPanel();
}

void UIManager::showToolBoxMode(bool open)
{
    // While the menu is hidden, the call only brings it back and `open` is ignored. The tool box
    // changes with the next call.
    if (isHideTownMenu())
        showTownMenu();
    else
        callIf(hud(), &TownMenuLayer::showToolBoxMode, open);
}

void UIManager::showMultiTownMenu() { callIf(getTownScene(), &TownScene::showMultiTownMenu); }
void UIManager::hideMultiTownMenu() { callIf(getTownScene(), &TownScene::hideMultiTownMenu); }

void UIManager::setMultiTownMenu(Point left, Point right, float width)
{
    callIf(getTownScene(), &TownScene::setMultiTownMenu, left, right, width);
}

// ---------------------------------------------------------------- Field and tiles

void UIManager::resetMapList() { callIf(field(), &TownFieldLayer::resetMapList); }

void UIManager::updateTileMap()
{
    // Both layers are required before either is touched, since the background is matched to the
    // tile map right after that map changes.
    if (!tiles() || !background()) return;
    tiles()->updateTileMap();
    background()->syncScaleAndPos();
}

// All three layers must exist, so that the map never grows in one and not in another. Villagers
// are taken away before the layers change and are shown again only after the last of them is
// finished. Keep that frame around any step added here.
void UIManager::expandMap()
{
    if (!tiles() || !field() || !background()) return;
    townScene_->removeVillager();
    tiles()->updateTileMap();
    field()->expandMap();
    tiles()->expandMap();
    tiles()->refreshObject();
    background()->setMinScaleBackground();
    townScene_->showVillager();
}

void UIManager::refreshTileLayer() { callIf(tiles(), &TownTileLayer::refreshObject); }
float UIManager::getFieldScale() const { return callIf(field(), &TownFieldLayer::getScale); }

// Turns a position on the field into a tile, with the column in x and the row in y.
// getLocWithFieldLocInfo goes the other way, and commit uses the two as a pair.
Point UIManager::getLocationByTileInfo(Point onField) const
{
    return callIf(tiles(), &TownTileLayer::getLocOnTile, onField);
}

Point UIManager::getLocationByTileInfoWithGL(Point inWorld) const
{
    // World coordinates must first be made relative to the field, because the tile lookup expects
    // a position on the field. Without a field the result is the point 0, 0.
    return field() ? getLocationByTileInfo(field()->convertToNodeSpace(inWorld)) : Point{};
}

Point UIManager::getLocWithFieldLocInfo(Point tile) const
{
    return callIf(tiles(), &TownTileLayer::getLocWithFieldLocInfo, tile);
}

Point UIManager::getObjectLocWithUID(int64_t uid) const
{
    return callIf(field(), &TownFieldLayer::getObjectLocWithUID, uid);
}

// Ground tiles are on their own layer, and objects in the sky are in their own list.
void UIManager::addObjectToField(TillhavenObject* object)
{
    switch (typeOf(object)) {
        case otTile:
            return callIf(tiles(), &TownTileLayer::addObject, object);
        case otSky:
            return callIf(field(), &TownFieldLayer::addTHSKYObject, object);
        default:
            return callIf(field(), &TownFieldLayer::addTHObject, object);
    }
}

void UIManager::removeObjectFromField(TillhavenObject* object)
{
    // The cases must match those in addObjectToField. If a type were added to one layer and
    // removed from another, the object would stay in the first. The record's type must therefore
    // not change between the two calls.
    switch (typeOf(object)) {
        case otTile:
            return callIf(tiles(), &TownTileLayer::removeObject, object);
        case otSky:
            return callIf(field(), &TownFieldLayer::removeTHSKYObject, object);
        default:
            return callIf(field(), &TownFieldLayer::removeTHObject, object);
    }
}

void UIManager::unSelectFieldObject() { callIf(field(), &TownFieldLayer::unselectObject); }
TillhavenObject* UIManager::findTHObject(int64_t uid) const
{
    return callIf(field(), &TownFieldLayer::findTHObjet, uid);
}

Ref<Array> UIManager::findTHObjectsByType(OBJECT_TYPE type) const
{
    return callIf(field(), &TownFieldLayer::findTHObjectsByType, type);
}

// The -1 lets a caller tell a missing field layer from a field that has no crop fields, which
// gives 0.
int UIManager::getCropFieldCount() const { return field() ? field()->getCropFieldCount() : -1; }
int UIManager::getLimitCount(int kind) const { return callIf(field(), &TownFieldLayer::getLimitCount, kind); }
bool UIManager::hasRestaurant() const { return callIf(field(), &TownFieldLayer::hasRestaurant); }

void UIManager::reorderFieldChild(Node* node, int z)
{
    if (node && field()) field()->reorderChild(node, z);
}

void UIManager::updateReviveHelp() { callIf(field(), &TownFieldLayer::updateReviveHelp); }
Ref<Dictionary> UIManager::getAtOnceObjectInfo() const
{
    return callIf(field(), &TownFieldLayer::getAtOnceDoObjectInfo);
}
void UIManager::atOnceAll(Dictionary* action) { callIf(field(), &TownFieldLayer::atOnceAll, action); }

// Opens the panel of the first object with this id whose state is osSeed, and then stops. If three
// match the id and the second and third are in that state, only the second one's panel opens and
// the result is true. Without such an object the result is false and no panel opens.
bool UIManager::showObjectInfoPanelWithMapObjId(int objectId)
{
    auto objects = callIf(field(), &TownFieldLayer::findTHObjectsByObjId, objectId);
    if (!objects) return false;
    // Walks a snapshot instead of the list itself, so the loop does not depend on the list staying
    // the same.
    for (auto& item : objects->snapshot()) {
        auto* object = as<TillhavenObject>(item);
        // Entries of another class are passed over, as the cast gives null for them.
        if (!object || object->getMapObj()->getState() != osSeed) continue;
        object->showObjectInfoPanel();
        return true;
    }
    return false;
}

void UIManager::closeAllObjectInfoPanel() { callIf(field(), &TownFieldLayer::closeAllObjectInfoPanel); }
void UIManager::closeAllStatePanel() { callIf(field(), &TownFieldLayer::closeAllStatePanel); }

void UIManager::reopenAllStatePanel()
{
    // Otherwise the end of the mode shows them.
    if (!isArranging()) callIf(field(), &TownFieldLayer::showStatePanel, true);
}

// Without a field layer the answer is false, the same as when the field refuses the object.
bool UIManager::setEditObject(TillhavenObject* object) { return field() && field()->setEditObject(object); }

// Tiles take the same path as other objects, but the caller does not learn whether the tile was
// accepted.
void UIManager::setEditTile(TillhavenObject* tile) { setEditObject(tile); }

void UIManager::setEditVillager(Villager* villager)
{
    if (field()) field()->setEditObject(villager);
}

// ---------------------------------------------------------------- Villagers and farm stays

void UIManager::addVillagerObject(TillhavenObject* object)
{
    if (field()) field()->addVillagerObject(object);
}

void UIManager::addVillagerObject(MapObj* record)
{
    if (field()) field()->addVillagerObject(record);
}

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
    callIf(field(), &TownFieldLayer::villagerZOrder, villager);
}
void UIManager::setVillager(Villager* villager, Point tile)
{
    callIf(field(), &TownFieldLayer::setVillager, villager, tile);
}

void UIManager::removeVillagerShadow(VillagerShadow* shadow)
{
    if (shadow && field()) field()->removeChild(shadow, false);
}

void UIManager::forceDropVillager() { callIf(field(), &TownFieldLayer::forceDropVillager); }
void UIManager::updateVillagerAppear() { callIf(getTownScene(), &TownScene::removeVillager); }

void UIManager::updateVillagerOnOff()
{
    using namespace MenuMode;
    // Runs in every mode, so the information about who appears is renewed even when no villager is
    // shown now. Only the modes listed below show villagers at once. In others, such as kEdit,
    // kPlace or kSow, they are left alone, since the player is working on the ground where they
    // would walk.
    villagerManager()->initCurrentAppearVillagerInfo();
    for (int mode : {kTown, kShop, kStorage, kInventory, kPhoto, kWardrobe, kLevelUpSale, kLevelUp}) {
        // Returns at the first match, so showVillager runs at most once.
        if (getMenuMode() == mode) return callIf(getTownScene(), &TownScene::showVillager);
    }
}

void UIManager::showVillagerInstantMessage(Dictionary* message)
{
    callIf(field(), &TownFieldLayer::showVillagerInstantMessage, message);
}

void UIManager::updateFarmStayPanel()
{
    if (field()) field()->updateFarmStayPanel();
}

void UIManager::updateFarmStayPanel(int64_t uid)
{
    if (field()) field()->updateFarmStayPanel(uid);
}

void UIManager::removeFarmStayRequestPanels()
{
    callIf(field(), &TownFieldLayer::removeFarmStayRequestPanels);
}
void UIManager::removeFarmStayAcceptPanel() { callIf(field(), &TownFieldLayer::removeFarmStayAcceptPanel); }
void UIManager::setSecretFarmStay(int64_t uid) { callIf(field(), &TownFieldLayer::setSecretFarmStay, uid); }

// ---------------------------------------------------------------- Panels over objects

void UIManager::createObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object)
{
    callIf(panels(), &TownPanelLayer::DoOpenObjectMenu, type, object);
}

void UIManager::closeObjectMenu() { callIf(panels(), &TownPanelLayer::DoCloseObjectMenu); }
void UIManager::removeObjectMenu() { callIf(panels(), &TownPanelLayer::DoRemoveObjectMenu); }
bool UIManager::isObjectMenu() const { return callIf(panels(), &TownPanelLayer::isObjectMenu); }
bool UIManager::circleBoxTouch(Point at) { return callIf(panels(), &TownPanelLayer::circleBoxTouch, at); }
void UIManager::moveObjectMenu() { callIf(panels(), &TownPanelLayer::moveObjectMenu); }
void UIManager::vilOnlyMoveObjectMenu() { callIf(panels(), &TownPanelLayer::vilOnlyMoveObjectMenu); }

void UIManager::enableMenu(OBJECT_MENU_BUTTONS button, bool on)
{
    callIf(panels(), &TownPanelLayer::disableObjectMenu, button, on);
}

void UIManager::moveSocialPanel(THStatePanel* panel)
{
    callIf(panels(), &TownPanelLayer::moveSocialPanel, panel);
}
void UIManager::addStatePanel(THStatePanel* panel)
{
    callIf(panels(), &TownPanelLayer::addStatePanel, panel);
}
void UIManager::removeStatePanel(THStatePanel* panel)
{
    callIf(panels(), &TownPanelLayer::removeStatePanel, panel);
}

void UIManager::addVillagerStatePanel(THStatePanel* panel)
{
    callIf(panels(), &TownPanelLayer::addVillagerStatePanel, panel);
}

void UIManager::removeVillagerStatePanel(THStatePanel* panel)
{
    callIf(panels(), &TownPanelLayer::removeVillagerStatePanel, panel);
}

void UIManager::removeAllStatePanel() { callIf(panels(), &TownPanelLayer::removeAllStatePanel); }
void UIManager::removeSelectedStatePanel() { callIf(panels(), &TownPanelLayer::removeSelectedStatePanel); }
void UIManager::showSelectedStatePanel(bool show)
{
    callIf(panels(), &TownPanelLayer::showSelectedStatePanel, show);
}

void UIManager::doOpenObjectEcoInfoPanel(TillhavenObject* object, Ref<Sprite> popup, int tag)
{
    // The popup was taken by value and is moved on, so this method gives up its own reference and
    // must not use the popup after this call.
    callIf(panels(), &TownPanelLayer::DoOpenObjectEcoInfoPanel, object, std::move(popup), tag);
}

void UIManager::removeObjectEcoInfoPanel() { callIf(panels(), &TownPanelLayer::removeObjectEcoInfoPanel); }

// ---------------------------------------------------------------- Effects

void UIManager::completeNowEffect(TillhavenObject* object, int amount)
{
    continueNowEffect(object, amount, ptCash);
}

void UIManager::continueNowEffect(TillhavenObject* object, int amount, PRODUCT_TYPE currency)
{
    callIf(getUILayer(), &UiLayer::showQuickEffectAni, object, amount, currency);
}

void UIManager::showRevivalEffect(TillhavenObject* object)
{
    callIf(getUILayer(), &UiLayer::showRevivalEffectAni, object);
}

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
    callIf(getUILayer(), &UiLayer::showTakeGoodItemIcon, object, amount);
}

// The forms for a villager take a number of icons besides the amount, while those for an object
// take the amount alone.
void UIManager::showTakeExpIcon(Villager* villager, int amount, int icons)
{
    callIf(getUILayer(), &UiLayer::showTakeExpIcon, villager, amount, icons);
}

void UIManager::showTakeExpObjectIcon(TillhavenObject* object, int amount)
{
    callIf(getUILayer(), &UiLayer::showTakeExpObjectIcon, object, amount);
}

void UIManager::showTakeHeartIcon(Villager* villager, int amount, int icons)
{
    callIf(getUILayer(), &UiLayer::showTakeHeartIcon, villager, amount, icons);
}

void UIManager::showTakeHeartObjectIcon(TillhavenObject* object, int amount)
{
    callIf(getUILayer(), &UiLayer::showTakeHeartObjectIcon, object, amount);
}

void UIManager::showTakeGoldIcon(Villager* villager, int amount, int icons)
{
    callIf(getUILayer(), &UiLayer::showTakeGoldIcon, villager, amount, icons);
}

void UIManager::showTakeGoldObjectIcon(TillhavenObject* object, int amount)
{
    callIf(getUILayer(), &UiLayer::showTakeGoldObjectIcon, object, amount);
}

void UIManager::showTakeCashObjectIcon(TillhavenObject* object, int amount)
{
    callIf(getUILayer(), &UiLayer::showTakeCashObjectIcon, object, amount);
}

// Goes to the UI layer and needs the object it belongs to. showNewGoldInfoPanel is separate: it
// goes to the menu layer and takes no object.
void UIManager::showGoldInfoPanel(TillhavenObject* object, int amount)
{
    callIf(getUILayer(), &UiLayer::showGoldInfoPanel, object, amount);
}

void UIManager::showCashInfoPanel(TillhavenObject* object, int amount)
{
    callIf(getUILayer(), &UiLayer::showCashInfoPanel, object, amount);
}

void UIManager::showHeartInfoPanel(TillhavenObject* object, int amount)
{
    callIf(getUILayer(), &UiLayer::showHeartInfoPanel, object, amount);
}

void UIManager::thumbnailDownloadComplete(int index)
{
    // Goes to the download manager and not to a layer, so it does not depend on the town being on
    // screen.
    ResourceDownLoadManager::ShareInstance()->thumbDownloadComplete(index);
}
