/*
 * Runs the restaurant window: it sets up the frame, tabs and buttons, then rebuilds the list of
 * cards when the tab, cuisine or order changes. Those choices and the scroll position are kept in
 * the data and UI managers rather than here. The handlers store a choice first and then call
 * initList, which reads it back through entries and startOf. Where the scroll position is to be
 * kept, it has to be saved before tab_ changes or the list is replaced.
 */
#include "restaurant/windows/CookingView.h"

#include "data/codes/CookCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/SortOrders.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Restaurant.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/windows/CookFilters.h"
#include "restaurant/windows/DishCard.h"
#include "ui/kit/IndicatorView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsAsyncUpdateScrollView.h"
#include "ui/parts/FilterBadges.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kCounterTag = 63, kSortMenuTag = 4537, kOrderBadgeTag = 4538, kCuisineBadgeTag = 4534;
constexpr float kBarTop = FullScreenView::kSubTabTop, kCounterWidth = 290;
}  // namespace

// The frame has to come first, because select_cookType marks the cuisine button that initBG
// creates. Selecting the stored cuisine again is also what builds the first list, as initBG only
// chooses the tab.
void CookingView::show()
{
    initBG();
    select_cookType(dataManager()->getCookNationalType());
}

void CookingView::initBG()
{
    build({.wall = "rest_bg@2x.png",
           .floor = "gacha_bgB@2x.png",
           .title = "rest_title@2x.png",
           .closeTag = CookTag::kClose});
    tabs_ = addTabs(
        this, this,
        {topTab("rest_Menu_Tab_01", 4, CookTab::kDishes), topTab("rest_Menu_Tab_02", 182, CookTab::kRecipes)},
        &CookingView::chooseTab, CookTab::kDishes);
    tabs_->setCallsAgain(true);  // a tap on the open tab still plays the click sound
    place(this, "archive_SubMenu_Tab_01_On@2x.png", {0, kBarTop});
    cuisineButton_ =
        addButton(this, this, {"Shop_Object_btnType", {108, kBarTop}, &CookingView::showNationalCookView}, 2);
    sortButton_ = addSortButton(this, kBarTop, {this, &CookingView::showObjectSortView});
    if (sortButton_) {
        sortButton_->setPositionX(getContentSize().width - kCounterWidth - 16);
        sortButton_->getParent()->setTag(kSortMenuTag);
    }

    // A positive target id opens the tab that holds it: the dishes if a cook of it is found,
    // otherwise the recipes. With 0 or less the stored tab is used.
    const int target = uiManager()->getScrollingShopItemID();
    DoSelectTab(target <= 0                         ? dataManager()->getCookMenuTab()
                : cookManager()->findCookOf(target) ? CookTab::kDishes
                                                    : CookTab::kRecipes);
}

// ---------------------------------------------------------------- The list

void CookingView::initList()
{
    // While this flag is set DoCloseButton leaves the window open, so a new list makes closing
    // possible again.
    dataManager()->setIsCookingAni(false);
    const COOKSORT_ENUM sort = dataManager()->getCookSortType();
    showSortBadge(sortButton_.get(), cookSortPicture(sort), !SortOrder::isLowestFirst(sort), kOrderBadgeTag);
    addVillagerCounter();

    auto shown = entries();
    list_ = addList<kdsAsyncUpdateScrollView>(newPage(1), {0, -14, getContentSize().width, 428}, 0, shown,
                                              tab_ == CookTab::kRecipes ? kRecipeCell : kCookCell,
                                              E_SCROLL_DIR::Horizontal, true, TouchPriority::kBehindMenus,
                                              Point{startOf(shown), 0});
    list_->getScrollView()->setDoNotNeedUpdate(true);
    // Cleared only after startOf has read it above, so that a target is scrolled to once and
    // doesn't pull later lists back to it.
    uiManager()->setScrollingShopItemID(kNoItem);
    setButtonsEnabled(true);
    stayBehindOthers(this);
}

void CookingView::addVillagerCounter()
{
    // initList runs many times on the same window, so the old counter has to go before one with
    // the current numbers is added.
    removeChildByTag(kCounterTag);
    auto plate = slicedPicture("selfMarket_use_bg@2x.png", {kCounterWidth, 42});
    plate->setTag(kCounterTag);
    place(this, plate, fromBottomRight(8, kBarTop - 2), Anchor::kTopRight, 2);
    addLabel(plate, localeText(Text::kAvailableHelpers), {190, 21},
             {.size = 22, .width = 176, .align = Align::Right, .height = 24}, Anchor::kRight);
    addLabel(plate,
             localeText(Text::kCountOfTotal, cookManager()->getFreeVillagerCnt(),
                        cookManager()->getAllVillagerCount()),
             {200, 21}, {.size = 22}, Anchor::kLeft);
}

Ref<Array> CookingView::entries() const
{
    const bool recipes = tab_ == CookTab::kRecipes;
    if (!recipes) cookManager()->sortByPostIDCooking(cookManager()->getCookingList());
    const Ref<Array> source =
        recipes ? cookManager()->getReceiptList() : Ref<Array>(cookManager()->getCookingList());
    const COOKING_NATIONAL_TYPE cuisine = dataManager()->getCookNationalType();
    auto shown = make<Array>();
    // The town says that a dish is ready until it has been served, so no filter hides it.
    const auto isReady = [now = dataManager()->getServerTimeByMSec()](const Dish* dish) {
        // A recipe is no CookingItem, so the cast gives null and the cuisine alone decides about
        // it.
        auto* cook = as<const CookingItem>(dish);
        return cook && cook->getState(now) == CookingItem::Done;
    };
    for (auto& dish : all<Dish>(source)) {
        if (cuisine == Cuisine::kAll || dish->getCookType() == cuisine || isReady(dish)) shown->add(dish);
    }
    // The dishes tab gets one blank CookingItem more. It is added after the filter, so no cuisine
    // can hide it, and startOf searches one entry less because of it.
    if (!recipes) shown->add(make<CookingItem>());
    cookManager()->sortBytype(shown, dataManager()->getCookSortType());
    return shown;
}

// Gives the x at which the list starts; moving towards later cards makes it negative. With kNoItem
// the recipes return to their saved position and the dishes start at 0. Otherwise the cards before
// the target are counted: a target at index 3 gives -302 * 3 = -906.
float CookingView::startOf(const Array* entries) const
{
    const int target = uiManager()->getScrollingShopItemID();
    const bool recipes = tab_ == CookTab::kRecipes;
    if (target < 0) return recipes && target == kNoItem ? float(uiManager()->getScrollingRestaultPoz()) : 0;
    int index = 0;
    const int count = entries->count() - (recipes ? 0 : 1);
    while (index < count && entries->at<Dish>(index)->getID() != target) ++index;
    return float(-DishCard::kPitch * index);
}

// The dishes don't use a saved position, so a call from their tab stores nothing and that of the
// recipes survives.
void CookingView::SaveCurrentPoz()
{
    if (list_ && tab_ == CookTab::kRecipes)
        uiManager()->setScrollingRestaultPoz(int(list_->getScrollView()->getPosition().x));
}

void CookingView::resetCurrentPoz() { uiManager()->setScrollingRestaultPoz(0); }

// ---------------------------------------------------------------- Tabs, filter and order

void CookingView::DoSelectedTabButton(COOKING_TAB_TYPE tab)
{
    click();
    chooseTab(tab);
}

// Saves while tab_ still names the old tab. After DoSelectTab it would be too late: leaving the
// recipes would store nothing, and leaving the dishes would overwrite the recipes' position with
// theirs.
void CookingView::chooseTab(COOKING_TAB_TYPE tab)
{
    if (tab == tab_) return;
    SaveCurrentPoz();
    dataManager()->setCookMenuTab(tab);
    DoSelectTab(tab);
    initList();
}

// Changes the tab without building a list, so that initBG can call it before the first list
// exists.
void CookingView::DoSelectTab(COOKING_TAB_TYPE tab)
{
    tab_ = tab;
    tabs_->choose(tab);
    if (sortButton_) sortButton_->setVisible(tab == CookTab::kRecipes);
}

void CookingView::select_cookType(COOKING_NATIONAL_TYPE cuisine)
{
    click();
    dataManager()->setCookNationalType(cuisine);
    uiManager()->setSelectedNationalCookType(cuisine);
    initList();
    if (!cuisineButton_) return;
    // Without this, the marks of earlier cuisines would pile up on the button.
    cuisineButton_->removeChildByTag(kCuisineBadgeTag);
    if (Sprite* mark = place(cuisineButton_.get(), cuisinePicture(cuisine), fromTop(16, 4)))
        mark->setTag(kCuisineBadgeTag);
}

void CookingView::showNationalCookView()
{
    addPopover<NationalCookTypeView>(this, Call<int>(this, [this](int cuisine) {
                                         // The saved offset belongs to the list of the old
                                         // cuisine, so it is reset before the new list reads it.
                                         // select_cookType doesn't do this itself, because show
                                         // also calls it and wants the saved position.
                                         resetCurrentPoz();
                                         select_cookType(cuisine);
                                     }));
}

void CookingView::showObjectSortView()
{
    // Stored before the popover opens, so that the reordered recipes appear at the same offset.
    SaveCurrentPoz();
    addPopover<CookObjectSorview>(this, Call<int>(this, [this](int sort) {
                                      dataManager()->setCookSortType(sort);
                                      initList();
                                  }));
}

// ---------------------------------------------------------------- Waiting and closing

void CookingView::setButtonsEnabled(bool enabled)
{
    tabs_->setEnabled(enabled);
    // A button is switched through the menu that is its parent; one that doesn't exist is skipped.
    for (MenuItem* button : {cuisineButton_.get(), sortButton_.get(), closeButton()}) {
        if (button) as<Menu>(button->getParent())->setEnabled(enabled);
    }
}

void CookingView::lockScreen()
{
    constexpr int kAboveAll = 1'000'000'000;
    // Repeated calls add no second indicator, so a single unLockScreen is enough.
    if (lock_) return;
    auto lock = IndicatorView::node();
    addChild(lock, kAboveAll);
    lock_ = lock;
}

void CookingView::unLockScreen() { discard(lock_); }

void CookingView::DoCloseButton()
{
    // The position is saved even when a cooking animation keeps the window open.
    SaveCurrentPoz();
    if (!dataManager()->getIsCookingAni()) uiManager()->closeCookingView();
}
