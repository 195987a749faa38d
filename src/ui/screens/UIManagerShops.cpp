/*
 * Drives the windows for shops, random boxes, the player's house, the market, cooking, landmarks,
 * villagers and bulk actions, each kept under a Window key. An opener either builds its view in
 * one open() call or takes it from replace(), sets it up and hands the key to present(). Later
 * calls look the view up again by that key and forward to it through callIf(), so no view pointer
 * is kept between calls. Some windows share state outside themselves: the last opened shop, the
 * inventory tab and the password live in the data manager. Others must restore what they changed
 * in the scene or the menu, so their open and close methods belong in pairs.
 */
#include "data/codes/ActionCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/coupons/DetailedCouponInfo.h"
#include "house/home/MyHouseView.h"
#include "house/inventory/InventorySellView.h"
#include "house/inventory/InventoryView.h"
#include "house/market/FriendsMarket.h"
#include "house/market/MarketAlarmView.h"
#include "house/market/MarketItemBuy.h"
#include "house/market/MarketItemSellCancel.h"
#include "house/market/MarketSearchView.h"
#include "house/market/NumberPad.h"
#include "house/market/frnMarketBuyBysearchView.h"
#include "house/storage/EditInvenView.h"
#include "hud/bulk/AtOnceDoingView.h"
#include "hud/bulk/AtOncePanelView.h"
#include "hud/bulk/AtOnceResult.h"
#include "hud/bulk/AtOnceSelectCropView.h"
#include "hud/landmark/LandMarkObjectInfoPanel.h"
#include "hud/landmark/LandMarkUpgradeDetailView.h"
#include "hud/landmark/LandMarkUpgradeView.h"
#include "hud/menus/OpenMultiTownView.h"
#include "hud/menus/TownMenuLayer.h"
#include "net/requests/Act.h"
#include "quest/events/AttendEventView.h"
#include "restaurant/windows/CookingView.h"
#include "restaurant/windows/DoCookView.h"
#include "shop/boxes/RandomBoxOpeningView.h"
#include "shop/boxes/RandomBoxRewardView.h"
#include "shop/boxes/RandomBoxView.h"
#include "shop/gift/GiftShopMessageView.h"
#include "shop/gift/GiftShopView.h"
#include "shop/main/ShopView.h"
#include "shop/trade/TradeItemInfoView.h"
#include "shop/trade/TradeShopView.h"
#include "shop/vip/VipShop.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"
#include "villager/album/VillagerInfoView.h"
#include "villager/wardrobe/VillagerClothBuyPanel.h"
#include "villager/wardrobe/VillagerClothView.h"

using namespace UITag;

// ---------------------------------------------------------------- Shops

void UIManager::openShop()
{
    // While the VIP shop is open the whole call is dropped, so the remembered last shop stays as
    // it was.
    if (isOpen(Window::VipShop)) return;
    // The old view is reached through the window key, so it has to be released before replace()
    // puts a new view under that key.
    callIf(getShopView(), &ShopView::DoRelease);
    showIndicatorView();
    replace<ShopView>(Window::Shop)->DoInitial();
    present(Window::Shop);
    dataManager()->setLastOpenshop(LastShop::kMain);
}

// The argument is unnamed and ignored: true and false close the shop in the same way.
void UIManager::closeShop(bool)
{
    callIf(getShopView(), &ShopView::DoRelease);
    close(Window::Shop);
}

ShopView* UIManager::getShopView() const { return window<ShopView>(Window::Shop); }
void UIManager::showShopScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::Shop, std::move(bar)); }

void UIManager::checkTapJoyBtn(bool available, int today, int most)
{
    callIf(getShopView(), &ShopView::openTapjoyView, available, today, most);
}

void UIManager::tapJoyShopBtnRefresh() { callIf(getShopView(), &ShopView::tapJoyShopBtnRefresh); }
void UIManager::tapJoyShopTimeLabel(int seconds)
{
    callIf(getShopView(), &ShopView::tapJoyShopTimeLabel, seconds);
}

// The kind goes straight to the new view, and the VIP shop then becomes the remembered last shop
// in place of the main one.
void UIManager::openVipShop(VIPSHOP_TYPE kind)
{
    open<VipShop>(Window::VipShop, kind);
    dataManager()->setLastOpenshop(LastShop::kVip);
}

void UIManager::closeVipShop(bool) { close(Window::VipShop); }
VipShop* UIManager::getVipShopView() const { return window<VipShop>(Window::VipShop); }

void UIManager::openGiftShop()
{
    callIf(getGiftShopView(), &GiftShopView::DoRelease);
    showIndicatorView();
    replace<GiftShopView>(Window::GiftShop)->DoInitial();
    present(Window::GiftShop);
}

void UIManager::closeGiftShop(bool)
{
    callIf(getGiftShopView(), &GiftShopView::DoRelease);
    close(Window::GiftShop);
}

GiftShopView* UIManager::getGiftShopView() const { return window<GiftShopView>(Window::GiftShop); }
void UIManager::showGiftShopScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::GiftShop, std::move(bar)); }

void UIManager::updateGiftShopMoneyLabel()
{
    callIf(getGiftShopView(), &GiftShopView::updateGoldLabel);
    callIf(getGiftShopView(), &GiftShopView::updateCashLabel);
}

void UIManager::showGiftShopMessageView(const std::string& name, const std::string& text, int kind)
{
    // An earlier banner is told to close before its key is reused. The new one gets its data
    // before show(), and present() is not called for it.
    callIf(window<GiftShopMessageView>(Window::GiftShopMessage), &GiftShopMessageView::doClose);
    auto banner = replace<GiftShopMessageView>(Window::GiftShopMessage);
    banner->setData(name, text, kind);
    banner->show();
}

// ---------------------------------------------------------------- Random boxes

void UIManager::openRandomBox()
{
    // Progress counts the opening of this window, not the opening of a box, and it is reported on
    // every call, also when the window was open already.
    QuestProgress::report(acOpenRandomBoxes);
    callIf(getRandomBoxView(), &RandomBoxView::DoRelease);
    auto view = replace<RandomBoxView>(Window::RandomBox);
    view->DoInitial();
    present(Window::RandomBox);
}

void UIManager::closeRandomBox(bool)
{
    callIf(getRandomBoxView(), &RandomBoxView::DoRelease);
    close(Window::RandomBox);
}

RandomBoxView* UIManager::getRandomBoxView() const { return window<RandomBoxView>(Window::RandomBox); }
void UIManager::showRandomBoxScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::RandomBox, std::move(bar)); }

// These rewards are shown by the random box view itself. openRewardView() further down uses a
// separate window, so the two need their own close methods.
void UIManager::openRandomBoxRewadView(Array* rewards, Point at)
{
    callIf(getRandomBoxView(), &RandomBoxView::openRandomBoxRewardView, rewards, at);
}

// The result tells whether the random box window is open, not whether rewards were on show: an
// open window without rewards still gives true.
bool UIManager::closeRandomBoxRewadView()
{
    callIf(getRandomBoxView(), &RandomBoxView::closeRandomBoxRewardView);
    return isOpen(Window::RandomBox);
}

void UIManager::openRandomBoxOpeningView(THRandomBox* box)
{
    auto view = replace<RandomBoxOpeningView>(Window::RandomBoxOpening);
    // The box is set before show(), so the view has its data by the time it appears.
    view->setTHRandomBox(box);
    view->show();
    present(Window::RandomBoxOpening);
}

void UIManager::closeRandomBoxOpeningView() { close(Window::RandomBoxOpening); }

RandomBoxOpeningView* UIManager::getRandomBoxOpeningView() const
{
    return window<RandomBoxOpeningView>(Window::RandomBoxOpening);
}

void UIManager::setRandomBoxReward(Array* rewards)
{
    callIf(getRandomBoxOpeningView(), &RandomBoxOpeningView::setRandomBoxReward, rewards);
}

void UIManager::openRewardView(Array* rewards, Point at)
{
    open<RandomBoxRewardView>(Window::RewardList, rewards, at);
}

// Returns true if there was a reward window to close. The state is read before close(), because
// afterwards it would no longer describe the situation at the call.
bool UIManager::closeRewardView()
{
    bool open = isOpen(Window::RewardList);
    close(Window::RewardList);
    return open;
}

// ---------------------------------------------------------------- My house and storage

void UIManager::openMyHouse()
{
    auto view = replace<MyHouseView>(Window::MyHouse);
    Size screen = UINode::getWinsize();
    // Half the window size in each direction is the centre: a 960 by 640 screen gives {480, 320}.
    view->Show({screen.width / 2, screen.height / 2});
    present(Window::MyHouse);
}

void UIManager::closeMyHouse(bool keepQuestButtonHidden)
{
    // True selects kQuestButton as the closing mode and false selects kPlain.
    close(Window::MyHouse, keepQuestButtonHidden ? kQuestButton : kPlain);
}

MyHouseView* UIManager::getMyHouseView() const { return window<MyHouseView>(Window::MyHouse); }
Node* UIManager::getMyHouseItemTableView() const
{
    return callIf(getMyHouseView(), &MyHouseView::getItemTableView);
}

int UIManager::getMyHouseItemTableViewPositionX() const
{
    // The cast drops the fraction towards zero, so 12.7 becomes 12 and -12.7 becomes -12.
    return static_cast<int>(callIf(getMyHouseItemTableView(), &Node::getPosition).x);
}

void UIManager::updateViltable() { callIf(getMyHouseView(), &MyHouseView::updateViltable); }
void UIManager::showGiftOrderView() { callIf(getMyHouseView(), &MyHouseView::openGiftOrderView); }
void UIManager::showCouponListView() { callIf(getMyHouseView(), &MyHouseView::openCouponView); }
// The alert is moved into the house window, so the caller's reference must not be used afterwards.
void UIManager::showMyHouseUpgradeView(Ref<THAlertView> alert) { addTo(Window::MyHouse, std::move(alert)); }

void UIManager::upgradeMyHouse(MapObj* house)
{
    callIf(field(), &TownFieldLayer::upgradeMyHouse, house);
    // Passing false closes the house with kPlain.
    closeMyHouse(false);
}

void UIManager::upgradeSizeMyHouse(MapObj* house)
{
    callIf(field(), &TownFieldLayer::upgradeMyHouse, house);
    // This path discards the window instead of going through closeMyHouse(), and then enables the
    // menu itself.
    discard(Window::MyHouse);
    setMenuEnable(true);
}

void UIManager::upgradeSizeMyHouseCancel(MapObj* house)
{
    callIf(field(), &TownFieldLayer::upgradeMyHouse, house);
    discard(Window::MyHouse);
    // Edit mode is left before the house is opened again with a new view. The upgrade mode is
    // reset last, so it still has its old value while openMyHouse() runs.
    releaseEditMode();
    openMyHouse();
    setUpgradeMode(UpgradeMode::kNone);
}

void UIManager::openDetailedCouponview(MapObj* coupon)
{
    auto view = replace<DetailedCouponInfo>(Window::CouponDetail, coupon);
    present(Window::CouponDetail);
    // Here the set-up runs after present(), unlike in the market windows below, where the view is
    // filled first. Keep this in mind when copying either pattern.
    view->Doinit();
}

void UIManager::closeDetailedCouponview() { close(Window::CouponDetail); }

void UIManager::openEditInvenView(int kind)
{
    auto view = replace<EditInvenView>(Window::EditInventory, kind);
    view->setAnchorPoint(Anchor::kMiddle);
    present(Window::EditInventory);
}

void UIManager::closeEditInvenView() { close(Window::EditInventory); }

// ---------------------------------------------------------------- Inventory and market

void UIManager::openMarketView() { openMarketView(dataManager()->getinventoryTabType()); }

void UIManager::openMarketView(INENTORY_TAB tab)
{
    // The old inventory goes before the level check, so a refused request for the market tab also
    // leaves no inventory window behind.
    discard(Window::Inventory);
    // Only the market tab has a level limit. A user at exactly kMarketLevel gets in, one level
    // below is refused.
    if (tab == InventoryTab::kMarket && dataManager()->getUserLevel() < kMarketLevel) {
        // Without this the stored tab could stay on the market, and the next call without an
        // argument would be refused again.
        dataManager()->setinventoryTabType(InventoryTab::kGoods);
        gameManager()->showMarketLevelError();
        setMenuEnable(false);
        return;
    }
    auto view = replace<InventoryView>(Window::Inventory);
    view->doInitial(tab);
    present(Window::Inventory);
}

void UIManager::showMarketSearchTab()
{
    showToolBoxMode(false);
    // The tab is stored as well as passed on. If the level is too low, openMarketView() overwrites
    // the stored value with the goods tab.
    dataManager()->setinventoryTabType(InventoryTab::kMarket);
    openMarketView(InventoryTab::kMarket);
}

void UIManager::closeMarketView()
{
    // The sell panel goes first, and closing it also clears the PIN.
    closeMarketSellView();
    // The tab can only be read while the view exists, so this comes before close(). Without a view
    // the stored tab is left unchanged.
    if (auto* view = getInventoroyView()) dataManager()->setinventoryTabType(view->getinventType());
    close(Window::Inventory);
}

InventoryView* UIManager::getInventoroyView() const { return window<InventoryView>(Window::Inventory); }

Node* UIManager::getInventoroyTableController() const
{
    return callIf(getInventoroyView(), &InventoryView::getTableViewController);
}

int UIManager::getInventoroyTableViewPositionX() const
{
    return callIf(getInventoroyView(), &InventoryView::getTableViewPostionX);
}

void UIManager::showMarketTab(INENTORY_TAB tab) { callIf(getInventoroyView(), &InventoryView::Market, tab); }

void UIManager::makeMarketTab() { callIf(getInventoroyView(), &InventoryView::MakeTab); }
void UIManager::updateMarketView() { callIf(getInventoroyView(), &InventoryView::updateView); }
void UIManager::showInvenArrow() { callIf(getInventoroyView(), &InventoryView::showArrow); }
void UIManager::closeInvenArrow() { callIf(getInventoroyView(), &InventoryView::hideArrow); }
void UIManager::showMarketScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::Inventory, std::move(bar)); }

void UIManager::closeMarketScrollView(UIKitScrollBar* bar)
{
    // The bar was added to the inventory window, so the raw pointer is used only while that window
    // is open. A null bar is ignored.
    if (bar && isOpen(Window::Inventory)) bar->removeFromParent();
}

void UIManager::refreshMarketView()
{
    // The count in the menu is refreshed whichever window is open. After that the inventory has
    // priority, and the friend market is updated only when the inventory is closed.
    callIf(hud(), &TownMenuLayer::refreshMarketCount);
    if (isOpen(Window::Inventory))
        updateMarketView();
    else
        callIf(window<FriendsMarket>(Window::FriendMarket), &FriendsMarket::MakeScrollView);
}

// Same choice as in refreshMarketView(): the inventory is told if it is open, otherwise the friend
// market. The direct call relies on an open inventory window having a view.
void UIManager::showAlreadySoldItem(const std::string& itemId)
{
    if (isOpen(Window::Inventory))
        getInventoroyView()->AlertreadyBuyItem(itemId);
    else
        callIf(window<FriendsMarket>(Window::FriendMarket), &FriendsMarket::AlertreadyBuyItem, itemId);
}

void UIManager::showMarketSellViewWithPosition(MapObj* item, Point from, INENTORY_TAB tab, int count)
{
    // Closing an earlier panel also clears its PIN, so the PIN for one item is not carried over to
    // the next.
    closeMarketSellView();
    auto panel = replace<InventorySellView>(Window::MarketSell);
    panel->DoInitialWith(item, from, tab, count);
    present(Window::MarketSell);
}

// May be called when the window is closed already: the reply to a market listing can arrive after the player
// has left the inventory.
void UIManager::closeMarketSellView()
{
    // The guard also covers the password: with no sell panel open, a late call leaves the stored
    // password alone.
    if (!isOpen(Window::MarketSell)) return;
    dataManager()->setPassword("");  // the PIN was only for these goods
    close(Window::MarketSell);
}

void UIManager::openFrnMarketView()
{
    auto market = replace<FriendsMarket>(Window::FriendMarket);
    market->DoInitial();
    present(Window::FriendMarket);
}

void UIManager::closeFrnMarketView() { close(Window::FriendMarket); }

void UIManager::sendPlatformBuyNoti(const std::string& itemId, const std::string& text)
{
    auto* market = window<FriendsMarket>(Window::FriendMarket);
    // The friend market shows the text itself only if it is open and the text is not empty. In the
    // other cases a general notice appears, and the item id and text are not used.
    if (market && !text.empty())
        market->buyAlert(itemId, text);
    else
        THAlertView::notify(localeText(Text::kMarketBought));
}

void UIManager::openFrnMarketItemBySearching(MarketItemdata* item, Dictionary* seller)
{
    auto view = replace<frnMarketBuyBysearchView>(Window::MarketFound);
    view->DoInit(item, seller);
    present(Window::MarketFound);
}

void UIManager::openFrnMarketItembuy(MarketItemdata* item)
{
    auto view = replace<MarketItemBuy>(Window::MarketBuy);
    view->DoInit(item);
    present(Window::MarketBuy);
}

void UIManager::openMarketItemCancel(MarketItemdata* item)
{
    auto view = replace<MarketItemSellCancel>(Window::MarketCancel);
    view->DoInit(item);
    present(Window::MarketCancel);
}

void UIManager::closeFrnMarketItemBySearching() { close(Window::MarketFound); }
void UIManager::closeFrnMarketItembuy() { close(Window::MarketBuy); }
void UIManager::closeMarketItemCancel() { close(Window::MarketCancel); }

void UIManager::openMarketSearchView(int kind)
{
    // Leaving the inventory this way stores its tab, so it can be reopened at the same place after
    // the search.
    closeMarketView();
    // The old search view has to drop its schedule while it can still be found, before open() puts
    // a new view under the key.
    callIf(window<MarketSearchView>(Window::MarketSearch), &MarketSearchView::releaseschedule);
    open<MarketSearchView>(Window::MarketSearch, kind);
}

void UIManager::closeMarketSearchView() { close(Window::MarketSearch); }
// Uses discard() where closeMarketSearchView() uses close(), so the two are not interchangeable.
void UIManager::closeMakketOnlyVisitFrnTown() { discard(Window::MarketSearch); }

void UIManager::refreshMarketSearchview(int kind)
{
    callIf(window<MarketSearchView>(Window::MarketSearch), &MarketSearchView::initList, kind);
}

void UIManager::openMarketAlarmView(MARKET_KAKAO_ALARMVIEW_TYPE kind, MarketItemdata* item)
{
    open<MarketAlarmView>(Window::MarketAlarm, kind, item);
}

void UIManager::closeMarketAlarmView() { close(Window::MarketAlarm); }
MarketAlarmView* UIManager::getMarketAlarmView() const
{
    return window<MarketAlarmView>(Window::MarketAlarm);
}

MarketItemdata* UIManager::getMarketAlarmItemData() const
{
    return callIf(getMarketAlarmView(), &MarketAlarmView::getCurrentMarketItemData);
}

int UIManager::getMarketAlarmType() const
{
    return callIf(getMarketAlarmView(), &MarketAlarmView::getViewType);
}
void UIManager::sendMessageResult() { callIf(getMarketAlarmView(), &MarketAlarmView::sendMessageResult); }

// ---------------------------------------------------------------- PIN pad

void UIManager::openPasswordPad(TillhavenObject* object)
{
    closePasswordPad(true, true);
    open<NumberPad>(Window::PasswordPad, object);
}

// Closes the pad after an optional check. With entered false nothing is checked. With both flags
// true the open market windows take the entry. With marketPin false and entered true the object's
// own password is checked, but only in a friend's town. A wrong entry keeps the pad open.
void UIManager::closePasswordPad(bool marketPin, bool entered)
{
    auto* pad = as<NumberPad>(getUIChildByTag(kPasswordPad));
    if (!pad) return;

    // Starts as true so that cancelling, or an entry with nothing to compare it with, closes the
    // pad. Setting a PIN for a sale does not change it either, since the sell panel's call gives
    // no verdict here.
    bool right = true;
    if (marketPin && entered) {
        callIf(window<InventorySellView>(Window::MarketSell), &InventorySellView::UpdateValue);
        // A purchase can come from either buying window, and both are looked up as MarketItemBuy.
        // A window that is not open has no say in the result.
        for (Window kind : {Window::MarketBuy, Window::MarketFound}) {
            if (auto* buy = window<MarketItemBuy>(kind)) right = buy->UpdateValue();
        }
    } else if (entered && getMenuMode() == MenuMode::kFriendTown) {
        right = callIf(pad->getThObj(), &TillhavenObject::matchFarmStayPassword);
    }
    // A wrong entry leaves before the clean-up below: the pad stays registered and on screen, is
    // reset for another try, and the menu is not enabled.
    if (!right) return pad->resetPassword();
    // The pad is taken down by hand here instead of by close(): its window entry, its UI child and
    // the menu state all have to be handled, and pad must not be used after this.
    windows_.take(Window::PasswordPad);
    removeUIChild(kPasswordPad, false);
    setMenuEnable(true);
}

// Closes the pad only if it belongs to the given object, and without checking any entry. A null
// object, or a pad without an object, leaves it open.
void UIManager::closePasswordPad(TillhavenObject* object)
{
    auto* pad = window<NumberPad>(Window::PasswordPad);
    if (!pad) return;
    auto uidOf = [](TillhavenObject* object) {
        // Objects are matched by the uid of their map data, not by address, so two object
        // instances for the same uid count as one.
        return callIf(callIf(object, &TillhavenObject::getMapObj), &MapObj::getUid);
    };
    if (object && pad->getThObj() && uidOf(object) == uidOf(pad->getThObj())) closePasswordPad(false, false);
}

// ---------------------------------------------------------------- Restaurant

void UIManager::openCookingView()
{
    auto view = replace<CookingView>(Window::Cooking);
    // The villager is removed from the town while cooking is open. closeCookingView() brings it
    // back, so the two calls must stay paired.
    callIf(getTownScene(), &TownScene::removeVillager);
    view->show();
    present(Window::Cooking);
}

void UIManager::closeCookingView()
{
    close(Window::Cooking);
    refreshCookbutton();
    callIf(getTownScene(), &TownScene::showVillager);
}

// Drops the window alone: neither the cook button is refreshed nor the villager shown again, so a
// caller that stays in the town has to see to both.
void UIManager::closeOnlyCookingView() { discard(Window::Cooking); }

CookingView* UIManager::getCookingView() const { return window<CookingView>(Window::Cooking); }
void UIManager::refreshRecipe() { callIf(getCookingView(), &CookingView::initList); }
void UIManager::refreshCookbutton() { callIf(getTownScene(), &TownScene::refreshCookbutton); }

void UIManager::openDoCooking(MapObj* recipe, Node* cell, CookingItem* running)
{
    auto view = replace<DoCookView>(Window::DoCooking, recipe, cell, running);
    view->show();
    present(Window::DoCooking);
}

// The alerts are removed from the UI layer, not from this window. The check therefore keeps a call
// without an open cooking window from taking away alerts that belong to something else.
void UIManager::closeDoCooking()
{
    // Also closes the window's alerts.
    if (isOpen(Window::DoCooking)) callIf(getUILayer(), &UiLayer::removeAlertView);
    close(Window::DoCooking);
}

void UIManager::refreshDoCooking() { callIf(window<DoCookView>(Window::DoCooking), &DoCookView::refresh); }

// ---------------------------------------------------------------- Trade shop and landmarks

void UIManager::openTradeShopView()
{
    // Reported on every call, before the window is built.
    QuestProgress::report(acOpenTradeShop);
    open<TradeShopView>(Window::TradeShop);
}

void UIManager::closeTradeShopView()
{
    // The item details are closed first so they do not outlast the shop they were opened from.
    closeTradeItemInfoView();
    close(Window::TradeShop);
}

void UIManager::showTradeItemInfoView(Dictionary* offer, MapObj* reward, Array* materials)
{
    open<TradeItemInfoView>(Window::TradeItemInfo, offer, reward, materials);
}

void UIManager::closeTradeItemInfoView() { close(Window::TradeItemInfo); }

// The info panel is found by its tag among the UI children, not by a window key, so isOpen() and
// close() are not used for it.
LandMarkObjectInfoPanel* UIManager::landmarkInfo() const
{
    return as<LandMarkObjectInfoPanel>(getUIChildByTag(kLandmarkInfo));
}

void UIManager::openLandMarkView()
{
    open<LandMarkUpgradeView>(Window::Landmark);
    // The info panel stops taking touches while the upgrade window is open. closeLandMarkView()
    // turns them on again, so closing the window by another route would leave the panel without
    // touch.
    callIf(landmarkInfo(), &LandMarkObjectInfoPanel::SetLankMarkObjectouch, false);
}

void UIManager::closeLandMarkView()
{
    // The view has to save its current position before close(), while it can still be looked up.
    callIf(window<LandMarkUpgradeView>(Window::Landmark), &LandMarkUpgradeView::SaveCurrentPoz);
    close(Window::Landmark);
    callIf(landmarkInfo(), &LandMarkObjectInfoPanel::SetLankMarkObjectouch, true);
}

void UIManager::showLandMarkDetailViewWithPosition(MapObj* material)
{
    // The sell panel must not stay open beside the material details. Its PIN is cleared along with
    // it.
    closeMarketSellView();
    auto view = replace<LandMarkUpgradeDetailView>(Window::LandmarkDetail);
    view->DoInitialWith(material);
    present(Window::LandmarkDetail);
}

void UIManager::closeLandMarkDetailView() { close(Window::LandmarkDetail); }
void UIManager::closeLandMarkPanelView() { callIf(landmarkInfo(), &LandMarkObjectInfoPanel::doClose); }

// ---------------------------------------------------------------- Villagers

void UIManager::showVillagerInfoView(Dictionary* villager)
{
    // Two windows work together here: the body is opened first because it becomes the parent of
    // the info view. getWindow() is used without a check, so the body must exist by then.
    open<VillagerInfoViewBody>(Window::VillagerInfoBody);
    auto view = replace<VillagerInfoView>(Window::VillagerInfo, villager);
    getWindow(Window::VillagerInfoBody)->addChild(view);
    present(Window::VillagerInfo);
}

void UIManager::removeVillagerInfoView()
{
    // Both keys have to be cleared, since showVillagerInfoView() fills both.
    discard(Window::VillagerInfoBody);
    close(Window::VillagerInfo);
}

void UIManager::showVillagerClothView(const std::string& villagerId)
{
    open<VillagerClothView>(Window::VillagerCloth, villagerId);
}

void UIManager::removeVillagerClothView() { close(Window::VillagerCloth); }

void UIManager::showVillagerClothBuyPanel(VilClothData* cloth)
{
    auto panel = replace<VillagerClothBuyPanel>(Window::VillagerClothBuy);
    panel->setClothData(cloth);
    // The cloth data is set before the entry animation starts.
    panel->InAnimation();
    present(Window::VillagerClothBuy);
}

// Only starts the exit animation. The window keeps its key until removeVillagerClothBuyPanel()
// closes it.
void UIManager::closeVillagerClothBuyView()
{
    callIf(window<VillagerClothBuyPanel>(Window::VillagerClothBuy), &VillagerClothBuyPanel::OutAnimation);
}

void UIManager::removeVillagerClothBuyPanel() { close(Window::VillagerClothBuy); }

// A change of clothes can be visible in three places, so the wardrobe, the villager's info and the
// list in the house are all refreshed.
void UIManager::updateVillagerClothView()
{
    callIf(window<VillagerClothView>(Window::VillagerCloth), &VillagerClothView::reloadView);
    callIf(window<VillagerInfoView>(Window::VillagerInfo), &VillagerInfoView::DoReloadView);
    updateViltable();
}

// ---------------------------------------------------------------- Bulk actions and other windows of the town

void UIManager::openAtOnceSelectCropView()
{
    callIf(window<AtOnceSelectCropView>(Window::SelectCrop), &AtOnceSelectCropView::DoRelease);
    // The shop tab and the scrolling item are set before the view is built, so values from an
    // earlier visit to the shop do not carry over.
    setSelectedShopTabType(ShopTab::kCrops);
    setScrollingShopItemID(-1);
    showIndicatorView();
    auto view = replace<AtOnceSelectCropView>(Window::SelectCrop);
    // The menu mode is changed before DoInitial(), so the set-up already runs in crop choice mode.
    setMenuMode(MenuMode::kCropChoice);
    view->DoInitial();
    present(Window::SelectCrop);
}

void UIManager::closeAtOnceSelectCropView()
{
    callIf(window<AtOnceSelectCropView>(Window::SelectCrop), &AtOnceSelectCropView::DoRelease);
    close(Window::SelectCrop);
}

void UIManager::openAtOnce() { open<AtOncePanelView>(Window::AtOnce); }

void UIManager::closeAtOnce()
{
    close(Window::AtOnce);
    // If the bulk action is already running in its own window, the menu is left as it is;
    // otherwise it is enabled at once.
    if (!isOpen(Window::AtOnceDoing)) setMenuEnable(true);
}

void UIManager::openAtOnceDoing(AtOnce_Do_Type kind)
{
    auto view = replace<AtOnceDoingView>(Window::AtOnceDoing);
    view->initWithAtOnceDoType(kind);
    view->setAnchorPoint(Anchor::kMiddle);
    // With the anchor in the middle, this centres the view itself and not its corner: a view 200
    // wide placed at x 480 reaches from 380 to 580.
    view->setPosition(UINode::getCenterPoint());
    present(Window::AtOnceDoing);
    addUIChild(view);  // below every window
}

void UIManager::closeAtOnceDoing() { close(Window::AtOnceDoing); }

void UIManager::openCompleteAtOnceInfoPanel(Dictionary* result)
{
    // The menu is disabled even if a result is already on show. In that case the new result is
    // dropped and the first one stays.
    setMenuEnable(false);
    if (!isOpen(Window::AtOnceResult)) open<AtOnceResult>(Window::AtOnceResult, result);
}

void UIManager::closeAtOnceCompleteInfoView()
{
    // Closing is left to the view's own DoClose() instead of calling close() on the key.
    callIf(window<AtOnceResult>(Window::AtOnceResult), &AtOnceResult::DoClose);
}

void UIManager::showMultiTownOpenPanel() { open<OpenMultiTownView>(Window::MultiTown); }
void UIManager::closeMultiTownOpenPanel() { close(Window::MultiTown); }
void UIManager::openAttendEventView(Dictionary* attendance)
{
    open<AttendEventView>(Window::AttendEvent, attendance);
}
void UIManager::closeAttendEventView() { close(Window::AttendEvent); }
