/*
 * Opens, fills, refreshes and closes the shop, storage, market, restaurant, landmark, villager and
 * bulk action windows of the town. A window is keyed by a Window id: an opener builds the view
 * with replace or open and hands it its data, and later calls look it up by the same id and
 * forward requests through tell, so callers need no view pointers. What must outlive a window,
 * such as the last shop or the storage tab, is kept in DataManager. Windows share the view mode
 * and the menu state, so several closers look at which window is still open before they set
 * either.
 */
#include "data/DataManager.h"
#include "data/MapObj.h"
#include "game/GameManager.h"
#include "game/UserStateManager.h"
#include "house/DetailedCouponInfo.h"
#include "house/EditInvenView.h"
#include "house/FriendsMarket.h"
#include "house/InventorySellView.h"
#include "house/InventoryView.h"
#include "house/MarketAlarmView.h"
#include "house/MarketItemBuy.h"
#include "house/MarketItemSellCancel.h"
#include "house/MarketSearchView.h"
#include "house/MyHouseView.h"
#include "house/NumberPad.h"
#include "house/frnMarketBuyBysearchView.h"
#include "hud/AtOnceDoingView.h"
#include "hud/AtOncePanelView.h"
#include "hud/AtOnceResult.h"
#include "hud/LandMarkObjectInfoPanel.h"
#include "hud/LandMarkUpgradeDetailView.h"
#include "hud/LandMarkUpgradeView.h"
#include "hud/OpenMultiTownView.h"
#include "hud/TownMenuLayer.h"
#include "net/Act.h"
#include "quest/ActionCodes.h"
#include "quest/AttendEventView.h"
#include "restaurant/CookingView.h"
#include "restaurant/DoCookView.h"
#include "shop/AtOnceSelectCropView.h"
#include "shop/GiftShopMessageView.h"
#include "shop/GiftShopView.h"
#include "shop/RandomBoxOpeningView.h"
#include "shop/RandomBoxRewardView.h"
#include "shop/RandomBoxView.h"
#include "shop/ShopView.h"
#include "shop/TradeItemInfoView.h"
#include "shop/TradeShopView.h"
#include "shop/VipShop.h"
#include "town/TownFieldLayer.h"
#include "town/TownScene.h"
#include "ui/THAlertView.h"
#include "ui/Tell.h"
#include "ui/UIKitScrollBar.h"
#include "ui/UIManager.h"
#include "ui/UINode.h"
#include "villager/VillagerClothBuyPanel.h"
#include "villager/VillagerClothView.h"
#include "villager/VillagerInfoView.h"
#include "villager/VillagerInfoViewBody.h"

using namespace UITag;

namespace {
// The anchor at the middle makes the given point the window's centre: a window of 200 by 100
// placed at (400, 300) spans 300 to 500 across and 250 to 350 up.
void centre(Node* window, Point at)
{
    window->setAnchorPoint({0.5f, 0.5f});
    window->setPosition(at);
}

// Halves getWinsize, so 960 by 640 gives (480, 320). openMarketView halves getRealWinsize instead,
// so don't swap one for the other without checking that the two sizes agree.
Point middleOfWindow()
{
    Size screen = UINode::getWinsize();
    return {screen.width / 2, screen.height / 2};
}
}  // namespace

// Tells the server when a quest waits for what the player does on the screen.
// ---------------------------------------------------------------- Shops

void UIManager::openShop()
{
    // An open VIP shop wins: the call ends before it touches the old shop view, the indicator or
    // the remembered shop.
    if (isOpen(Window::VipShop)) return;
    // The outgoing view must get DoRelease before replace, because afterwards getShopView looks up
    // the new view under the same id.
    tell(getShopView(), &ShopView::DoRelease);
    // The indicator is requested before the view is built and initialised, so it is asked for
    // ahead of that work. Nothing in this method takes it down again.
    showIndicatorView();
    replace<ShopView>(Window::Shop)->DoInitial();
    present(Window::Shop);
    // 0 stands for this shop and 1, written by openVipShop, for the VIP shop.
    DataManager::shareInstance()->setLastOpenshop(0);
}

// The flag has no name and no effect here, so both values close the shop alike. DoRelease goes
// first, while the window id still leads to the view.
void UIManager::closeShop(bool)
{
    tell(getShopView(), &ShopView::DoRelease);
    close(Window::Shop);
}

ShopView* UIManager::getShopView() const { return window<ShopView>(Window::Shop); }
// The bar is taken by value and moved on into the window, so a caller that needs it later must
// hold a Ref of its own.
void UIManager::showShopScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::Shop, std::move(bar)); }

void UIManager::checkTapJoyBtn(bool available, int today, int most)
{
    tell(getShopView(), &ShopView::openTapjoyView, available, today, most);
}

void UIManager::tapJoyShopBtnRefresh() { tell(getShopView(), &ShopView::tapJoyShopBtnRefresh); }
void UIManager::tapJoyShopTimeLabel(int seconds)
{
    tell(getShopView(), &ShopView::tapJoyShopTimeLabel, seconds);
}

void UIManager::openVipShop(VIPSHOP_TYPE kind)
{
    open<VipShop>(Window::VipShop, kind);
    // While this window is open, openShop returns before its own write, so a call to it can't turn
    // this 1 back into 0.
    DataManager::shareInstance()->setLastOpenshop(1);
}

void UIManager::closeVipShop(bool) { close(Window::VipShop); }
VipShop* UIManager::getVipShopView() const { return window<VipShop>(Window::VipShop); }

// Follows the steps of openShop, but an open VIP shop doesn't stop it and it leaves the remembered
// shop alone.
void UIManager::openGiftShop()
{
    tell(getGiftShopView(), &GiftShopView::DoRelease);
    showIndicatorView();
    replace<GiftShopView>(Window::GiftShop)->DoInitial();
    present(Window::GiftShop);
}

void UIManager::closeGiftShop(bool)
{
    tell(getGiftShopView(), &GiftShopView::DoRelease);
    close(Window::GiftShop);
}

GiftShopView* UIManager::getGiftShopView() const { return window<GiftShopView>(Window::GiftShop); }
void UIManager::showGiftShopScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::GiftShop, std::move(bar)); }

void UIManager::updateGiftShopMoneyLabel()
{
    tell(getGiftShopView(), &GiftShopView::updateGoldLabel);
    tell(getGiftShopView(), &GiftShopView::updateCashLabel);
}

// An earlier banner is told to close before the new one takes over its id. The banner is brought
// up by its own show, after setData, and present isn't called for it.
void UIManager::showGiftShopMessageView(const std::string& name, const std::string& text, int kind)
{
    tell(window<GiftShopMessageView>(Window::GiftShopMessage), &GiftShopMessageView::doClose);
    auto banner = replace<GiftShopMessageView>(Window::GiftShopMessage);
    banner->setData(name, text, kind);
    banner->show();
}

// ---------------------------------------------------------------- Random boxes

void UIManager::openRandomBox()
{
    // Reported on every call and before any window work, so opening the window again while it is
    // up reports again.
    QuestProgress::report(acOpenRandomBoxes);
    tell(getRandomBoxView(), &RandomBoxView::DoRelease);
    auto view = replace<RandomBoxView>(Window::RandomBox);
    view->DoInitial();
    present(Window::RandomBox);
}

void UIManager::closeRandomBox(bool)
{
    tell(getRandomBoxView(), &RandomBoxView::DoRelease);
    close(Window::RandomBox);
}

RandomBoxView* UIManager::getRandomBoxView() const { return window<RandomBoxView>(Window::RandomBox); }
void UIManager::showRandomBoxScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::RandomBox, std::move(bar)); }

// This reward list lives inside the random box view. openRewardView is the variant with a window
// id of its own, which doesn't need the random box window.
void UIManager::openRandomBoxRewadView(Array* rewards, Point at)
{
    tell(getRandomBoxView(), &RandomBoxView::openRandomBoxRewardView, rewards, at);
}

// The result says whether the random box window is open, not whether a reward list was showing in
// it. closeRewardView answers the other question.
bool UIManager::closeRandomBoxRewadView()
{
    tell(getRandomBoxView(), &RandomBoxView::closeRandomBoxRewardView);
    return isOpen(Window::RandomBox);
}

// The view gets its box before show. The rewards come separately through setRandomBoxReward, which
// looks for this opening view and not for the random box window.
void UIManager::openRandomBoxOpeningView(THRandomBox* box)
{
    auto view = replace<RandomBoxOpeningView>(Window::RandomBoxOpening);
    view->setTHRandomBox(box);
    view->show();
    present(Window::RandomBoxOpening);
}

void UIManager::closeRandomBoxOpeningView()
{
    close(Window::RandomBoxOpening);
    // Mode 2 is set only when no GetItem window is up, so the mode that goes with such a window
    // isn't overwritten.
    if (!isOpen(Window::GetItem)) setViewMode(2);
}

RandomBoxOpeningView* UIManager::getRandomBoxOpeningView() const
{
    return window<RandomBoxOpeningView>(Window::RandomBoxOpening);
}

void UIManager::setRandomBoxReward(Array* rewards)
{
    tell(getRandomBoxOpeningView(), &RandomBoxOpeningView::setRandomBoxReward, rewards);
}

void UIManager::openRewardView(Array* rewards, Point at)
{
    open<RandomBoxRewardView>(Window::RewardList, rewards, at);
}

bool UIManager::closeRewardView()
{
    // Read before the close, since afterwards the answer would no longer tell whether there was a
    // list to close.
    bool open = isOpen(Window::RewardList);
    close(Window::RewardList);
    return open;
}

// ---------------------------------------------------------------- My house and storage

void UIManager::openMyHouse()
{
    auto view = replace<MyHouseView>(Window::MyHouse);
    view->Show(middleOfWindow());
    present(Window::MyHouse);
}

void UIManager::closeMyHouse(bool keepQuestButtonHidden)
{
    // The flag only selects the option handed to close. The callers in this class, upgradeMyHouse
    // and closeViewWithKakaoAuth, pass false and so get kPlain.
    close(Window::MyHouse, keepQuestButtonHidden ? kQuestButton : kPlain);
}

MyHouseView* UIManager::getMyHouseView() const { return window<MyHouseView>(Window::MyHouse); }
Node* UIManager::getMyHouseItemTableView() const
{
    return tell(getMyHouseView(), &MyHouseView::getItemTableView);
}

// Goes from the house view to its table and from there to the position. The cast drops the
// fraction towards zero: 12.9 becomes 12 and -12.9 becomes -12.
int UIManager::getMyHouseItemTableViewPositionX() const
{
    return static_cast<int>(tell(getMyHouseItemTableView(), &Node::getPosition).x);
}

void UIManager::updateViltable() { tell(getMyHouseView(), &MyHouseView::updateViltable); }
void UIManager::showGiftOrderView() { tell(getMyHouseView(), &MyHouseView::openGiftOrderView); }
void UIManager::showCouponListView() { tell(getMyHouseView(), &MyHouseView::openCouponView); }
void UIManager::showMyHouseUpgradeView(Ref<THAlertView> alert) { addTo(Window::MyHouse, std::move(alert)); }

void UIManager::upgradeMyHouse(MapObj* house)
{
    tell(field(), &TownFieldLayer::upgradeMyHouse, house);
    closeMyHouse(false);
}

// Makes the same field call as upgradeMyHouse, but drops the window with discard instead of
// closeMyHouse and then enables the menu itself.
void UIManager::upgradeSizeMyHouse(MapObj* house)
{
    tell(field(), &TownFieldLayer::upgradeMyHouse, house);
    discard(Window::MyHouse);
    setMenuEnable(true);
}

void UIManager::upgradeSizeMyHouseCancel(MapObj* house)
{
    tell(field(), &TownFieldLayer::upgradeMyHouse, house);
    // The old window goes and edit mode is released before openMyHouse builds a fresh one. The
    // upgrade mode is set to 0 last, so openMyHouse still runs under the previous value.
    discard(Window::MyHouse);
    releaseEditMode();
    openMyHouse();
    setUpgradeMode(0);
}

// The coupon has no Window id. It is attached directly under the tag kCoupon, and
// closeDetailedCouponview depends on that tag to find it. With a centre of (480, 320) it starts at
// (480, 1320), and Doinit runs once it is attached.
void UIManager::openDetailedCouponview(MapObj* coupon)
{
    auto view = make<DetailedCouponInfo>(coupon);
    centre(view, UINode::getCenterPoint() + Point{0, 1000});
    addUIChild(view, 101, kCoupon);
    view->Doinit();
}

void UIManager::closeDetailedCouponview() { removeUIChild(kCoupon, true); }

void UIManager::openEditInvenView(int kind)
{
    auto view = replace<EditInvenView>(Window::EditInventory, kind);
    view->setAnchorPoint({0.5f, 0.5f});
    present(Window::EditInventory);
}

void UIManager::closeEditInvenView() { close(Window::EditInventory); }

// ---------------------------------------------------------------- Inventory and market

void UIManager::openMarketView() { openMarketView(DataManager::shareInstance()->getinventoryTabType()); }

// Tab 3 needs level 15, the other tabs have no limit. At level 14 a request for tab 3 ends with
// the error and no inventory window, while tab 2 at the same level opens normally; at level 15 tab
// 3 opens too.
void UIManager::openMarketView(INENTORY_TAB tab)
{
    constexpr INENTORY_TAB kMarketPlace = 3;
    constexpr int kMarketLevel = 15;
    // Runs before the level check, so a refused request also leaves no older inventory window
    // behind.
    discard(Window::Inventory);
    if (tab == kMarketPlace && DataManager::shareInstance()->getUserLevel() < kMarketLevel) {
        // The overload without a tab reads this value. Left at 3, it would lead every later call
        // of that overload into the same refusal until the level is reached.
        DataManager::shareInstance()->setinventoryTabType(1);
        GameManager::sharedManager()->showMarketLevelError();
        setMenuEnable(false);
        return;
    }
    auto view = replace<InventoryView>(Window::Inventory);
    Size screen = UINode::getRealWinsize();
    centre(view, {screen.width / 2, screen.height / 2});
    view->doInitial(tab);
    present(Window::Inventory);
}

void UIManager::showMarketSearchTab()
{
    showToolBoxMode(false);
    // Stored before the open, not after it: when openMarketView refuses tab 3 it writes 1, and a
    // later write here would undo that.
    DataManager::shareInstance()->setinventoryTabType(3);
    openMarketView(3);
}

// The sell panel goes first, then the current tab is saved while the inventory view can still be
// asked, and only then is the window closed. The next openMarketView without a tab resumes there.
// With no view open the stored tab stays as it was.
void UIManager::closeMarketView()
{
    closeMarketSellView();
    if (auto* view = getInventoroyView())
        DataManager::shareInstance()->setinventoryTabType(view->getinventType());
    close(Window::Inventory);
}

InventoryView* UIManager::getInventoroyView() const { return window<InventoryView>(Window::Inventory); }

Node* UIManager::getInventoroyTableController() const
{
    return tell(getInventoroyView(), &InventoryView::getTableViewController);
}

int UIManager::getInventoroyTableViewPositionX() const
{
    return tell(getInventoroyView(), &InventoryView::getTableViewPostionX);
}

// InventoryView::Market takes a button, so a bare node carrying the tab as its tag plays that
// part. It is local to this call and isn't attached to anything here.
void UIManager::showMarketTab(INENTORY_TAB tab)
{
    auto button = make<Node>();
    button->setTag(tab);
    tell(getInventoroyView(), &InventoryView::Market, button);
}

void UIManager::makeMarketTab() { tell(getInventoroyView(), &InventoryView::MakeTab); }
void UIManager::updateMarketView() { tell(getInventoroyView(), &InventoryView::updateView); }
void UIManager::unSelectMarketItem() { tell(getInventoroyView(), &InventoryView::unSelectInventoryItem); }
void UIManager::showInvenArrow() { tell(getInventoroyView(), &InventoryView::showArrow); }
void UIManager::closeInvenArrow() { tell(getInventoroyView(), &InventoryView::hideArrow); }
void UIManager::showMarketScrollView(Ref<UIKitScrollBar> bar) { addTo(Window::Inventory, std::move(bar)); }

void UIManager::closeMarketScrollView(UIKitScrollBar* bar)
{
    // The bar is a plain pointer owned elsewhere. It is detached only when there is one and the
    // inventory is open; otherwise it is left untouched.
    if (bar && isOpen(Window::Inventory)) bar->removeFromParent();
}

// The count on the menu is refreshed in either case. Of the two market windows only one is
// updated, and the inventory takes precedence when both are open.
void UIManager::refreshMarketView()
{
    tell(hud(), &TownMenuLayer::refreshMarketCount);
    if (isOpen(Window::Inventory))
        updateMarketView();
    else
        tell(window<FriendsMarket>(Window::FriendMarket), &FriendsMarket::MakeScrollView);
}

// Picks its window as refreshMarketView does. The direct call on the inventory view relies on the
// isOpen test just before it.
void UIManager::showAlreadySoldItem(const std::string& itemId)
{
    if (isOpen(Window::Inventory))
        getInventoroyView()->AlertreadyBuyItem(itemId);
    else
        tell(window<FriendsMarket>(Window::FriendMarket), &FriendsMarket::AlertreadyBuyItem, itemId);
}

void UIManager::showMarketSellViewWithPosition(MapObj* item, Point from, INENTORY_TAB tab, int count)
{
    closeMarketSellView();
    auto panel = replace<InventorySellView>(Window::MarketSell);
    panel->DoInitialWith(item, from, tab, count);
    present(Window::MarketSell);
}

void UIManager::closeMarketSellView() { close(Window::MarketSell); }

void UIManager::openFrnMarketView()
{
    auto market = replace<FriendsMarket>(Window::FriendMarket);
    centre(market, UINode::getCenterPoint());
    market->DoInitial();
    present(Window::FriendMarket);
}

void UIManager::closeFrnMarketView() { close(Window::FriendMarket); }

// The text goes to the friend market only when that window is open and there is something to say.
// Otherwise notice 4160 appears and the item id isn't used.
void UIManager::sendPlatformBuyNoti(const std::string& itemId, const std::string& text)
{
    auto* market = window<FriendsMarket>(Window::FriendMarket);
    if (market && !text.empty())
        market->buyAlert(itemId, text);
    else
        showNotice("4160");
}

// Shares the id MarketBuy with openFrnMarketItembuy although the view class differs, so each
// replaces the other. Code that looks up MarketBuy by class must reckon with either type.
void UIManager::openFrnMarketItemBySearching(MarketItemdata* item, Dictionary* seller)
{
    auto view = replace<frnMarketBuyBysearchView>(Window::MarketBuy);
    view->DoInit(item, seller);
    present(Window::MarketBuy);
    // Set after present, so that this mode is the one left standing.
    setViewMode(20);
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

void UIManager::closeFrnMarketItemBySearching()
{
    close(Window::MarketBuy);
    // Only an inventory underneath gets its mode 17 back here. Without one the mode stays as close
    // left it, unlike in closeFrnMarketItembuy.
    if (isOpen(Window::Inventory)) setViewMode(17);
}

void UIManager::closeFrnMarketItembuy()
{
    close(Window::MarketBuy);
    // A mode is set in both cases: 17 when the inventory lies underneath, 18 when it doesn't.
    setViewMode(isOpen(Window::Inventory) ? 17 : 18);
}

void UIManager::closeMarketItemCancel()
{
    close(Window::MarketCancel);
    if (isOpen(Window::Inventory)) setViewMode(17);
}

// Closing the inventory first also saves its tab through closeMarketView. An earlier search view
// is then told to drop its schedule, which has to happen before open puts a new view under the id.
void UIManager::openMarketSearchView(int kind)
{
    closeMarketView();
    tell(window<MarketSearchView>(Window::MarketSearch), &MarketSearchView::releaseschedule);
    open<MarketSearchView>(Window::MarketSearch, kind);
}

void UIManager::closeMarketSearchView() { close(Window::MarketSearch); }
void UIManager::closeMakketOnlyVisitFrnTown() { discard(Window::MarketSearch); }

void UIManager::refreshMarketSearchview(int kind)
{
    tell(window<MarketSearchView>(Window::MarketSearch), &MarketSearchView::initList, kind);
}

void UIManager::openMarketAlarmView(MARKET_KAKAO_ALARMVIEW_TYPE kind, MarketItemdata* item)
{
    open<MarketAlarmView>(Window::MarketAlarm, kind, item, nullptr);
}

void UIManager::closeMarketAlarmView() { close(Window::MarketAlarm); }
MarketAlarmView* UIManager::getMarketAlarmView() const
{
    return window<MarketAlarmView>(Window::MarketAlarm);
}

MarketItemdata* UIManager::getMarketAlarmItemData() const
{
    return tell(getMarketAlarmView(), &MarketAlarmView::getCurrentMarketItemData);
}

int UIManager::getMarketAlarmType() const
{
    return tell(getMarketAlarmView(), &MarketAlarmView::getViewType);
}
void UIManager::sendMessageResult() { tell(getMarketAlarmView(), &MarketAlarmView::sendMessageResult); }

// ---------------------------------------------------------------- PIN pad

void UIManager::openPasswordPad(TillhavenObject* object)
{
    closePasswordPad(true, true);
    open<NumberPad>(Window::PasswordPad, object);
}

// Checks the entry where one is due and then removes the pad. A market PIN is judged by the buy
// window, and an entry in a friend's town by the object the pad holds. With entered false both
// checks are skipped: (false, false) just removes the pad, whereas (false, true) with a wrong code
// in a friend's town clears the entry and keeps the pad up. With no pad only the view mode is
// refreshed.
void UIManager::closePasswordPad(bool marketPin, bool entered)
{
    auto* pad = as<NumberPad>(getUIChildByTag(kPasswordPad));
    if (!pad) return viewMenuModeChange();

    bool right = true;
    if (marketPin && entered) {
        // The sell panel is updated too, but its result isn't used; only the buy window can turn
        // the entry down.
        tell(window<InventorySellView>(Window::MarketSell), &InventorySellView::UpdateValue);
        if (auto* buy = window<MarketItemBuy>(Window::MarketBuy)) right = buy->UpdateValue();
    } else if (entered && getMenuMode() == MenuMode::kFriendTown) {
        right = tell(pad->getThObj(), &TillhavenObject::matchFarmStayPassword);
    }
    if (!right) return pad->resetPassword();
    // The pad is reached by window id in one overload and by tag in the other, so both records
    // have to go together. Leaving one would let the two lookups disagree about whether a pad is
    // up.
    windows_.take(Window::PasswordPad);
    removeUIChild(kPasswordPad, false);
    viewMenuModeChange();
}

// Closes the pad only if it belongs to the given object. The two are compared by map uid and not
// by pointer, so a second wrapper of the same map object matches: a pad for uid 7 closes for uid 7
// and stays for uid 9. A null object, or a pad without one, leaves the pad up.
void UIManager::closePasswordPad(TillhavenObject* object)
{
    auto* pad = window<NumberPad>(Window::PasswordPad);
    if (!pad) return viewMenuModeChange();
    auto uidOf = [](TillhavenObject* object) {
        return tell(tell(object, &TillhavenObject::getMapObj), &MapObj::getUid);
    };
    if (object && pad->getThObj() && uidOf(object) == uidOf(pad->getThObj())) closePasswordPad(false, false);
}

// ---------------------------------------------------------------- Restaurant

void UIManager::openCookingView()
{
    auto view = replace<CookingView>(Window::Cooking);
    // The villager is taken out of the scene while the player cooks; closeCookingView brings it
    // back with showVillager.
    tell(getTownScene(), &TownScene::removeVillager);
    view->show(middleOfWindow());
    present(Window::Cooking);
}

void UIManager::closeCookingView()
{
    close(Window::Cooking);
    refreshCookbutton();
    tell(getTownScene(), &TownScene::showVillager);
}

// Drops the window without refreshing the cook button or calling showVillager. The villager
// removed by openCookingView therefore isn't brought back here; use closeCookingView when it
// should return.
void UIManager::closeOnlyCookingView()
{
    discard(Window::Cooking);
    viewMenuModeChange();
}

CookingView* UIManager::getCookingView() const { return window<CookingView>(Window::Cooking); }
void UIManager::refreshRecipe() { tell(getCookingView(), &CookingView::initList); }
void UIManager::refreshCookbutton() { tell(getTownScene(), &TownScene::refreshCookbutton); }

void UIManager::openDoCooking(MapObj* recipe, Node* cell, CookingItem* running)
{
    auto view = replace<DoCookView>(Window::DoCooking, recipe, cell, running);
    view->show();
    present(Window::DoCooking);
}

void UIManager::closeDoCooking() { close(Window::DoCooking); }
void UIManager::refreshDoCooking() { tell(window<DoCookView>(Window::DoCooking), &DoCookView::refresh); }

// ---------------------------------------------------------------- Trade shop and landmarks

void UIManager::openTradeShopView()
{
    QuestProgress::report(acOpenTradeShop);
    open<TradeShopView>(Window::TradeShop);
}

void UIManager::closeTradeShopView() { close(Window::TradeShop); }

void UIManager::showTradeItemInfoView(Dictionary* offer, MapObj* reward, Array* materials)
{
    open<TradeItemInfoView>(Window::TradeItemInfo, offer, reward, materials);
}

void UIManager::closeTradeItemInfoView() { close(Window::TradeItemInfo); }

// The panel is found by its tag among the UI children, not by a Window id, so the calls that take
// an id don't apply to it.
LandMarkObjectInfoPanel* UIManager::landmarkInfo() const
{
    return as<LandMarkObjectInfoPanel>(getUIChildByTag(kLandmarkInfo));
}

void UIManager::openLandMarkView()
{
    open<LandMarkUpgradeView>(Window::Landmark);
    // The info panel is told to refuse touches while the upgrade window is up. closeLandMarkView
    // makes the matching call with true, so the two must stay paired.
    tell(landmarkInfo(), &LandMarkObjectInfoPanel::SetLankMarkObjectouch, false);
}

void UIManager::closeLandMarkView()
{
    // The position has to be saved while the view can still be found under its id, hence before
    // close.
    tell(window<LandMarkUpgradeView>(Window::Landmark), &LandMarkUpgradeView::SaveCurrentPoz);
    close(Window::Landmark);
    tell(landmarkInfo(), &LandMarkObjectInfoPanel::SetLankMarkObjectouch, true);
}

void UIManager::showLandMarkDetailViewWithPosition(MapObj* material)
{
    closeMarketSellView();
    auto view = replace<LandMarkUpgradeDetailView>(Window::LandmarkDetail);
    view->DoInitialWith(material);
    present(Window::LandmarkDetail);
}

void UIManager::closeLandMarkDetailView() { close(Window::LandmarkDetail); }
void UIManager::closeLandMarkPanelView() { tell(landmarkInfo(), &LandMarkObjectInfoPanel::doClose); }

// ---------------------------------------------------------------- Villagers

void UIManager::showVillagerInfoView(Dictionary* villager)
{
    open<VillagerInfoViewBody>(Window::VillagerInfoBody);
    auto view = replace<VillagerInfoView>(Window::VillagerInfo, villager);
    getWindow(Window::VillagerInfoBody)->addChild(view);
    view->show();
    present(Window::VillagerInfo);
}

void UIManager::removeVillagerInfoView()
{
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
    panel->InAnimation();
    present(Window::VillagerClothBuy);
}

// With a panel up this only starts the way out, and the id stays taken until
// removeVillagerClothBuyPanel is called. Without one the view mode is refreshed at once.
void UIManager::closeVillagerClothBuyView()
{
    if (auto* panel = window<VillagerClothBuyPanel>(Window::VillagerClothBuy))
        panel->OutAnimation();
    else
        viewMenuModeChange();
}

void UIManager::removeVillagerClothBuyPanel() { close(Window::VillagerClothBuy); }

// A change of clothes can show in three places, the clothes window, the villager's info window and
// the villager table of the house, so all three are told.
void UIManager::updateVillagerClothView()
{
    tell(window<VillagerClothView>(Window::VillagerCloth), &VillagerClothView::reloadView);
    tell(window<VillagerInfoView>(Window::VillagerInfo), &VillagerInfoView::DoReloadView);
    updateViltable();
}

// ---------------------------------------------------------------- Bulk actions and other windows of the town

void UIManager::openAtOnceSelectCropView()
{
    tell(window<AtOnceSelectCropView>(Window::SelectCrop), &AtOnceSelectCropView::DoRelease);
    setSelectedShopTabType(1);
    setScrollingShopItemID(-1);
    showIndicatorView();
    auto view = replace<AtOnceSelectCropView>(Window::SelectCrop);
    setMenuMode(MenuMode::kCropChoice);
    view->DoInitial();
    present(Window::SelectCrop);
}

void UIManager::closeAtOnceSelectCropView()
{
    tell(window<AtOnceSelectCropView>(Window::SelectCrop), &AtOnceSelectCropView::DoRelease);
    close(Window::SelectCrop);
}

void UIManager::openAtOnce() { open<AtOncePanelView>(Window::AtOnce); }

void UIManager::closeAtOnce()
{
    close(Window::AtOnce);
    // The menu stays as it is while the AtOnceDoing window is open, so closing the panel doesn't
    // hand the menu back in the middle of a bulk action.
    if (!isOpen(Window::AtOnceDoing)) setMenuEnable(true);
}

void UIManager::openAtOnceDoing(AtOnce_Do_Type kind)
{
    auto view = replace<AtOnceDoingView>(Window::AtOnceDoing);
    view->initWithAtOnceDoType(kind);
    centre(view, UINode::getCenterPoint());
    present(Window::AtOnceDoing);
    addUIChild(view);  // under every window
}

void UIManager::closeAtOnceDoing() { close(Window::AtOnceDoing); }

// A result already on screen stays and the new dictionary is then not shown. The menu is disabled
// in both cases.
void UIManager::openCompleteAtOnceInfoPanel(Dictionary* result)
{
    setMenuEnable(false);
    if (!isOpen(Window::AtOnceResult)) open<AtOnceResult>(Window::AtOnceResult, result);
}

// An open result window is left to close itself through DoClose; the view mode is refreshed here
// only when there is none.
void UIManager::closeAtOnceCompleteInfoView()
{
    if (auto* result = window<AtOnceResult>(Window::AtOnceResult))
        result->DoClose();
    else
        viewMenuModeChange();
}

void UIManager::showMultiTownOpenPanel() { open<OpenMultiTownView>(Window::MultiTown); }
void UIManager::closeMultiTownOpenPanel() { close(Window::MultiTown); }
void UIManager::openAttendEventView(Dictionary* attendance)
{
    open<AttendEventView>(Window::AttendEvent, attendance);
}
void UIManager::closeAttendEventView() { close(Window::AttendEvent); }
