/*
 * Runs the storage tab of the house view: its header buttons, their popovers and the row of cards.
 * A choice is normally stored in the UI manager or data manager first, and then
 * reSetStorageController redraws the badges and replaces the row with a new one that reads the
 * stored values. The extra button serves two filters, with level bands for buildings and object
 * kinds for objects. Its popover and its badge both depend on the current filter.
 */
#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "house/home/MyHouseView.h"
#include "house/storage/MyHouseItemTableViewController.h"
#include "house/storage/TypeFilters.h"
#include "shop/filters/FilterViews.h"
#include "ui/kit/Sheet.h"
#include "ui/parts/FilterBadges.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kTypeBadgeTag = 376, kExtraBadgeTag = 6000;
constexpr int kLevelBands = 8;  // the last band contains all levels up to 90

// The bank has a badge picture but no button picture, as it is chosen through selectTypeBank.
constexpr TypeFilter kFilters[] = {
    {StorageFilter::kAll, "Shop_Object_btnType_All@2x.png", "Shop_Object_type_btnAll"},
    {StorageFilter::kBuildings, "archive_btnType_building@2x.png", "archive_typeSel_btnBuilding"},
    {StorageFilter::kTrees, "archive_btnType_tree@2x.png", "archive_typeSel_btnTree"},
    {StorageFilter::kObjects, "archive_btnType_clover@2x.png", "archive_typeSel_btnClover"},
    {StorageFilter::kTopiary, "archive_btnType_topi@2x.png", "archive_typeSel_btnTopi"},
    {StorageFilter::kBackgrounds, "archive_btnType_back@2x.png", "archive_typeSel_btnBack"},
    {StorageFilter::kThemePark, "archive_btnType_theme@2x.png", "archive_typeSel_btnTheme"},
    {StorageFilter::kBank, "archive_btnType_bank@2x.png", nullptr},
};

}  // namespace

bool StorageTypeView::init(Call<int> chosen)
{
    return ChoicePopover::init({.panel = "archive_typeSel_bg@2x.png", .at = {246, 577}, .staysOpen = true},
                               typeChoices(kFilters), std::move(chosen));
}

void StorageTypeView::selectTypeBank()
{
    // No button of the popover is pressed on this path, so the click is made here.
    click();
    choose(StorageFilter::kBank);
}

// Offers the level bands that narrow the buildings filter. Storage_extra_type stores the chosen
// band and rebuilds the row.
class ObjectLevelSelectView : public ChoicePopover {
public:
    bool init(Call<int> chosen)
    {
        return ChoicePopover::init(
            {.panel = "Shop_Object_type_bg@2x.png", .captionX = 96, .captionAnchor = Anchor::kMiddle},
            levelBandChoices(kLevelBands, 34), std::move(chosen));
    }
};

void MyHouseView::addStorageHeader()
{
    place(page(), "archive_SubMenu_Tab_01_On@2x.png", {0, 410}, Anchor::kBottomLeft);
    typeButton_ = addButton(
        page(), this, {"Shop_Object_btnType", {108, 412}, &MyHouseView::Storage_type, Anchor::kBottomLeft});
    // The extra button starts 4 behind the type button's right edge. A type button 100 wide puts
    // it at 108 + 100 + 4 = 212.
    float behindType = 108 + callIf(typeButton_.get(), &Node::getContentSize).width + 4;
    auto* extra = addButton(
        page(), this,
        {"Shop_Build_btnType", {behindType, 412}, &MyHouseView::Storage_extra_type, Anchor::kBottomLeft});
    // showFilterBadges switches this button off for filters that cannot be narrowed, so it needs a
    // picture for that state.
    if (extra) extra->setDisabledImage(picture("archive_Object_btnType_Disable@2x.png"));
    extraButton_ = extra;
    sortButton_ = addSortButton(page(), 456, {this, &MyHouseView::showSortView});
}

void MyHouseView::type_select(MYHOUSE_SUBTAB_TYPE filter)
{
    // During the tutorial the filter applies to the row but is not remembered, so the player's
    // last choice stays as it was.
    if (!gameManager()->isTutorial()) {
        uiManager()->setSelectedMyHouseSubTabType(filter);
        showTypeFilter(typeButton_, kFilters, filter, kTypeBadgeTag);
    }
    reSetStorageController(filter);
}

void MyHouseView::reSetStorageController(MYHOUSE_SUBTAB_TYPE filter)
{
    // Callers such as the sale on a card do not check the tab. Without this line they could put
    // the storage row on the page of another tab.
    if (tab_ != HouseTab::kStorage) return;
    showFilterBadges();
    if (storage_) storage_->remove();
    auto list = make<MyHouseItemTableViewController>();
    list->setTabelView(page(), filter);
    storage_ = list;
    stayBehindOthers(page());
}

Node* MyHouseView::getItemTableView() const { return storage_.get(); }

void MyHouseView::showFilterBadges()
{
    showSortBadge(sortButton_, dataManager()->getStorageSortType(), SortedList::Objects);
    if (!extraButton_) return;
    MYHOUSE_SUBTAB_TYPE filter = uiManager()->getSelectedMyHouseSubTabType();
    bool byLevel = filter == StorageFilter::kBuildings;
    // The old badge goes before the check below, so a disabled button shows none and an enabled
    // one does not collect several.
    extraButton_->removeChildByTag(kExtraBadgeTag);
    extraButton_->setEnabled(byLevel || filter == StorageFilter::kObjects);
    if (!extraButton_->isEnabled()) return;

    int band = uiManager()->getSelectedStorageSubTabLevelType();
    const char* name = byLevel ? levelBandPicture(band)
                               : objectTypePicture(uiManager()->getSelectedStorageObjectSubTabType());
    auto* badge = place(extraButton_, name, fromTop(16, 4), Anchor::kTopLeft, 1);
    if (!badge) return;
    badge->setTag(kExtraBadgeTag);
    if (byLevel)
        addOutlinedLabel(badge, levelBandText(band), {44, 4}, {.width = 100, .edge = Ink::kOnButton},
                         Anchor::kBottomLeft);
    else
        place(badge, "house_txtType@2x.png", {-10, -5}, Anchor::kBottomLeft);
}

void MyHouseView::Storage_type()
{
    addPopover<StorageTypeView>(this, Call<int>(this, &MyHouseView::type_select));
}

void MyHouseView::Storage_extra_type()
{
    MYHOUSE_SUBTAB_TYPE filter = uiManager()->getSelectedMyHouseSubTabType();
    // The filter is captured when the popover opens, so the choice is stored and the row rebuilt
    // for the filter it was offered for.
    Call<int> narrow(this, [this, filter](int choice) {
        uiManager()->setScrollingShopItemID(kNoItem);
        if (filter == StorageFilter::kBuildings) {
            uiManager()->setSelectedStorageSubTabLevelType(choice);
        } else {
            uiManager()->setSelectedStorageObjectSubTabType(choice);
            // Another kind brings other cards, so the old position is dropped before the rebuild
            // and the row does not return to it. A new level band skips this step.
            MyHouseItemTableViewController::forgetPlace(filter);
        }
        reSetStorageController(filter);
        // The list keeps its scroll position now, but opens at its first card next time.
        MyHouseItemTableViewController::forgetPlace(filter);
    });
    constexpr Point kShift{-40, 0};
    // The other branch can assume the objects filter, because the extra button is enabled for
    // these two filters alone.
    if (filter == StorageFilter::kBuildings)
        addPopover<ObjectLevelSelectView>(this, narrow)->setPosition(kShift);
    else
        addPopover<ObjectShopTypeView>(this, narrow)->setPosition(kShift);
}

void MyHouseView::showSortView()
{
    addPopover<ObjectSortView>(this, Call<int>(this, &MyHouseView::sortStorage), ShopSort::kNameFirst);
}

void MyHouseView::sortStorage(SHOPSORT_ENUM order)
{
    // Must come before the rebuild, which reads the order from the data manager when it sorts.
    dataManager()->setStorageSortType(order);
    reSetStorageController(uiManager()->getSelectedMyHouseSubTabType());
}
