/*
 * Runs the shop pages that have sub-tabs above a list: cash, backgrounds and objects. A press goes
 * through listOf, which can exchange the pressed sub-tab for another list. DoSelectedTabButton
 * then stores the result, highlights a sub-tab and replaces the list. Each page overrides remember
 * to store its choice in its own field of the screen manager, and the objects page also overrides
 * the mapping and the highlight. build skips the storing, because its tab was just read from
 * there.
 */
#include "shop/main/ShopPages.h"

#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "shop/filters/FilterViews.h"
#include "shop/main/ShopItemTableViewController.h"
#include "shop/main/ShopView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/parts/FilterBadges.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/screens/UIManager.h"

using namespace ShopTab;

void ShopPage::build(std::span<const Tab> tabs, SHOP_TAB_TYPE chosen)
{
    setContentSize(UINode::getRealWinsize());
    tabs_ = addTabs(this, this, tabs, &ShopPage::DoOnSelectedTabButton, chosen, 1);
    tabs_->setCallsAgain(true);
    tabs_->setVisible(!gameManager()->isTutorial());  // the guide stands there
    keepTabsLeftOf(tabs_.get(), getContentSize().width);
    // The chosen list may have no sub-tab of its own. On the objects page, kRoads is turned into a
    // highlight on kObjects here.
    DoSelectTab(chosen);
    DoInitTableView(chosen);
}

void ShopPage::DoOnSelectedTabButton(Node* tab)
{
    // Otherwise the new list would look for the item that was meant for the old one.
    uiManager()->setScrollingShopItemID(kNoItem);
    DoSelectedTabButton(listOf(tab->getTag()));
}

void ShopPage::DoSelectedTabButton(SHOP_TAB_TYPE tab)
{
    // Storing comes first because the card maker of the cash lists asks the screen manager for the
    // sub-tab while the list is being built.
    remember(tab);
    DoSelectTab(tab);
    DoInitTableView(tab);
}

void ShopPage::DoInitTableView(SHOP_TAB_TYPE tab) { addList(replacePage(this, list_, 5), tab); }

void ShopPage::addList(Node* page, SHOP_TAB_TYPE tab) { ShopItemTableViewController::add(page, tab); }

// ---------------------------------------------------------------- Cash

bool CashShopView::init()
{
    const struct {
        bool offered;
        const char* name;
        SHOP_TAB_TYPE tab;
        float nextX;
    } kTabs[] = {{true, "shop_cash_subMenu_01", kCash, 198},
                 {UpdateConfig::getTICKET_SYSTEM() != 0, "shop_cash_subMenu_02", kTickets, 376},
                 {UpdateConfig::getCOOKING_SYSTEM() != 0, "shop_cash_subMenu_03", kVaults, 594},
                 {UpdateConfig::getCOUPON_EXP_SYSTEM() != 0, "shop_cash_subMenu_04", kCoupons, 776},
                 {true, "shop_cash_subMenu_05", kThemeParks, 0}};
    std::vector<Tab> tabs;
    float x = 0;
    for (auto& row : kTabs) {
        // Each offered tab starts at the nextX of the offered tab before it. With all five, the
        // positions are 0, 198, 376, 594 and 776. Without tickets, the vaults start at 198 and the
        // coupons still at 594.
        if (row.offered) tabs.push_back(subTab(row.name, std::exchange(x, row.nextX), row.tab));
    }
    build(tabs, uiManager()->getSelectedCashShopTabType());
    return true;
}

void CashShopView::remember(SHOP_TAB_TYPE tab) { uiManager()->setSelectedCashShopTabType(tab); }

void CashShopView::updateCashShopView(SHOP_TAB_TYPE tab)
{
    // The list is rebuilt first, and the indicator is closed after that.
    DoSelectedTabButton(tab);
    uiManager()->closeIndicatorView();
}

// ---------------------------------------------------------------- Backgrounds

bool BgShopView::init()
{
    const Tab tabs[] = {subTab("Shop_Bg_SubMenu_01", 0, kBackgrounds),
                        subTab("Shop_Bg_SubMenu_02", 134, kTiles),
                        subTab("Shop_Bg_SubMenu_03", 278, kFieldScenery)};
    build(tabs, uiManager()->getSelectedBgShopTabType());
    return true;
}

void BgShopView::remember(SHOP_TAB_TYPE tab) { uiManager()->setSelectedBgShopTabType(tab); }

// ---------------------------------------------------------------- Objects

bool ObjectShopView::init()
{
    constexpr float kButtonTop = 456;
    const Tab tabs[] = {subTab("Shop_Object_SubMenu_01", 0, kThemes),
                        subTab("Shop_Object_SubMenu_02", 110, kNewObjects),
                        subTab("Shop_Object_SubMenu_03", 210, kObjects)};
    SHOP_TAB_TYPE tab = uiManager()->getSelectedObjectShopTabType();
    build(tabs, tab);
    // In the tutorial the page has no type and sort buttons, so sortButton_ and typeBadge_ stay
    // null.
    if (gameManager()->isTutorial()) return true;
    addButton(this, this, {"Shop_Object_btnType", {312, kButtonTop}, &ObjectShopView::showObjectTypeView}, 2);
    sortButton_ = addSortButton(this, kButtonTop, {this, &ObjectShopView::showObjectSortView});
    showSortBadge(sortButton_.get(), dataManager()->getShopSortType(), SortedList::Objects);
    setObjectTabTypeButtonImage(tab);
    return true;
}

void ObjectShopView::remember(SHOP_TAB_TYPE tab)
{
    uiManager()->setSelectedObjectShopTabType(tab);
    // The badge follows the chosen object type only. For themes and new objects the comparison
    // fails and the badge keeps the last type. In the tutorial there is no badge to change.
    if (typeBadge_ && tab == listOf(kObjects)) setObjectTabTypeButtonImage(tab);
}

// The lists of a single object type have no sub-tab of their own, so "all objects" is selected for them.
void ObjectShopView::DoSelectTab(SHOP_TAB_TYPE tab)
{
    ShopPage::DoSelectTab(tab == kThemes || tab == kNewObjects || tab == kThemeObjects ? tab : kObjects);
}

SHOP_TAB_TYPE ObjectShopView::listOf(SHOP_TAB_TYPE pressedTab) const
{
    // The objects sub-tab stands for the type chosen last. After a choice of kRoads and a visit to
    // the themes, pressing it opens the roads again.
    return pressedTab == kObjects ? uiManager()->getSelectedObjectShopSubTabType() : pressedTab;
}

void ObjectShopView::showTheme(int theme)
{
    // The theme is stored first, so that it is in place when the list of its objects is fetched.
    dataManager()->setThemeIndex(theme);
    DoSelectedTabButton(kThemeObjects);
}

void ObjectShopView::showObjectTypeView()
{
    addPopover<ObjectShopTypeView>(uiManager()->getShopView(), Call<int>(this, &ObjectShopView::chooseType));
}

void ObjectShopView::showObjectSortView()
{
    addPopover<ObjectSortView>(uiManager()->getShopView(), Call<int>(this, &ObjectShopView::chooseSort));
}

void ObjectShopView::chooseType(SHOP_TAB_TYPE type)
{
    uiManager()->setScrollingShopItemID(kNoItem);
    // The type must be stored before the next call. remember compares its tab with this value, and
    // with the old one the badge would not change.
    uiManager()->setSelectedObjectShopSubTabType(type);
    DoSelectedTabButton(type);
}

void ObjectShopView::chooseSort(SHOPSORT_ENUM sort)
{
    dataManager()->setShopSortType(sort);
    showSortBadge(sortButton_.get(), sort, SortedList::Objects);
    // The sub-tab stays the same, so only the list is rebuilt. The new order is applied when its
    // items are fetched again.
    DoInitTableView(uiManager()->getSelectedObjectShopTabType());
}

void ObjectShopView::setObjectTabTypeButtonImage(SHOP_TAB_TYPE type)
{
    // The old badge is removed first, or the pictures would pile up on the button.
    discard(typeBadge_);
    typeBadge_ = place(this, objectTypePicture(type), {350, 434}, Anchor::kMiddle, 3);
}
