/*
 * Shows the filter controls above a shop list and stores what the player picks. The screen manager
 * holds the only lasting copy of the settings: each control reads them with ShopFilter::of(),
 * changes one field, writes all three back with keepFor() and then calls changed_. The controls
 * don't update themselves, since they show the new state when the callback rebuilds the bar.
 */
#include "shop/filters/ShopFilterBar.h"

#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "shop/filters/FilterViews.h"
#include "ui/parts/FilterBadges.h"
#include "ui/parts/FullScreenView.h"
#include "ui/screens/UIManager.h"

// Every tab other than the crops reads the settings of the buildings, and keepFor() splits them in
// the same way. The values must stand in the order of the struct's fields.
ShopFilter ShopFilter::of(SHOP_TAB_TYPE tab)
{
    UIManager& kept = *uiManager();
    if (tab == ShopTab::kCrops)
        return {kept.getSelectedCropSubTabType(), kept.getSelectedCropSubTabLevelType(),
                kept.getSelectedCropSubTabSortType()};
    return {kept.getSelectedShedSubTabType(), kept.getSelectedShedSubTabLevelType(),
            kept.getSelectedShedSubTabSortType()};
}

void ShopFilter::keepFor(SHOP_TAB_TYPE tab) const
{
    if (tab == ShopTab::kCrops) {
        uiManager()->setSelectedCropSubTabType(currency);
        uiManager()->setSelectedCropSubTabLevelType(levelBand);
        uiManager()->setSelectedCropSubTabSortType(sort);
    } else {
        uiManager()->setSelectedShedSubTabType(currency);
        uiManager()->setSelectedShedSubTabLevelType(levelBand);
        uiManager()->setSelectedShedSubTabSortType(sort);
    }
}

void ShopFilter::clear(SHOP_TAB_TYPE tab)
{
    // Other tabs have no filter of their own. Without this test, keepFor() would treat them as
    // buildings and reset that filter.
    if (tab != ShopTab::kCrops && tab != ShopTab::kBuildings) return;
    ShopFilter{.currency = PriceTab::kAll, .levelBand = 0, .sort = ShopSort::kAsLoaded}.keepFor(tab);
    constexpr int kBuildingsOffset = 30, kOtherTownOffset = 9;
    int slot = (tab == ShopTab::kCrops ? 0 : kBuildingsOffset) +
               (dataManager()->isDefaultTown() ? 0 : kOtherTownOffset);
    dataManager()->setScrollBarPosition(ScrollMemory::kShop, {}, slot);
}

int ShopFilter::scrollSlot(SHOP_TAB_TYPE tab) const
{
    constexpr int kBands = 9, kFirstOfBuildings = 70;
    return (tab == ShopTab::kCrops ? 0 : kFirstOfBuildings) + levelBand + kBands * currency + sort;
}

// The tab must be set before MakeSubTabshed(), which uses it to look up the stored filter. The
// page must lie in its window before a button is tapped, because the pop-ups are added to the
// page's parent.
ShopFilterBar* ShopFilterBar::add(Node* page, SHOP_TAB_TYPE tab, Call<> changed)
{
    auto bar = make<ShopFilterBar>();
    bar->tab_ = tab;
    bar->changed_ = std::move(changed);
    bar->setContentSize(page->getContentSize());
    page->addChild(bar);
    bar->MakeSubTabshed();
    return bar;
}

void ShopFilterBar::MakeSubTabshed()
{
    constexpr float kTop = FullScreenView::kSubTabTop;
    ShopFilter filter = ShopFilter::of(tab_);
    // Each sub-tab has its currency as its tag, which DoOnSelectedSubTabButton() reads back. The
    // last argument selects the stored currency.
    addTabs(this, this,
            {FullScreenView::subTab("ranbox_SubMenu_01", 0, PriceTab::kAll),
             FullScreenView::subTab("package_SubMenu_01", 96, PriceTab::kGold),
             FullScreenView::subTab("package_SubMenu_03", 230, PriceTab::kCash)},
            &ShopFilterBar::DoOnSelectedSubTabButton, filter.currency)
        ->setCallsAgain(true);

    auto* levels =
        addButton(this, this, {"Shop_Build_btnType", {376, kTop}, &ShopFilterBar::showObjectTypeView});
    place(levels, levelBandPicture(filter.levelBand), fromTop(16, 4));
    addOutlinedLabel(levels, levelBandText(filter.levelBand), {Anchor::kLeft, {60, 0}},
                     {.width = 100, .edge = Ink::kOnButton}, Anchor::kLeft);
    showSortBadge(addSortButton(this, kTop, {this, &ShopFilterBar::showObjectSortView}), filter.sort,
                  SortedList::Crops);
}

// Unlike narrow(), this leaves the stored scroll position and the item to scroll to as they are.
void ShopFilterBar::DoOnSelectedSubTabButton(Node* tab)
{
    ShopFilter filter = ShopFilter::of(tab_);
    filter.currency = tab->getTag();
    filter.keepFor(tab_);
    // Stays last, as the callback rebuilds the bar and this object may be gone afterwards.
    changed_();
}

// The pop-ups are children of the window, so that they lie above its money display and close button.
void ShopFilterBar::showObjectTypeView()
{
    // The bar's parent is the page, and the page's parent is the window.
    addPopover<ShopCropLevelView>(getParent()->getParent(), Call<int>(this, [this](int band) {
                                      narrow(&ShopFilter::levelBand, band);
                                  }));
}

void ShopFilterBar::showObjectSortView()
{
    addPopover<ShopCropTypeView>(getParent()->getParent(),
                                 Call<int>(this, [this](int sort) { narrow(&ShopFilter::sort, sort); }));
}

// A list with a new filter opens at its first card.
void ShopFilterBar::narrow(int ShopFilter::*setting, int value)
{
    // Reads the stored filter afresh, so that the two other settings keep their values. The
    // pointer to a member lets the level band and the sort order share this code, as both are of
    // type int.
    ShopFilter filter = ShopFilter::of(tab_);
    filter.*setting = value;
    filter.keepFor(tab_);
    uiManager()->setScrollingShopItemID(kNoItem);
    // The slot is worked out from the changed filter, so the reset applies to the list about to
    // open, not to the one just left. It has to happen before changed_() builds that list.
    dataManager()->setScrollBarPosition(ScrollMemory::kShop, {}, filter.scrollSlot(tab_));
    changed_();
}
