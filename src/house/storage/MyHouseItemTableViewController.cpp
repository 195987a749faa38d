/*
 * Builds the row of storage cards and moves it page by page. setTabelView gathers the stacks and
 * vaults that pass the filter, sorts them and hands them to the card list together with the
 * filter's scroll slot. The filter, level band, object kind and sort order live in the UI manager
 * and data manager, so a newly made row finds them again. The page moves share turnTo, which
 * updates page_ and stops the running move.
 */
#include "house/storage/MyHouseItemTableViewController.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "house/storage/StoreHouseItem.h"
#include "ui/parts/EmptyList.h"
#include "ui/parts/FullScreenView.h"
#include "ui/screens/UIManager.h"

namespace {

// setTabelView and forgetPlace must use the same slot, or forgetting one filter's position would
// clear that of another.
int memorySlot(MYHOUSE_SUBTAB_TYPE filter) { return filter + 2; }

MYHOUSE_SUBTAB_TYPE filterOf(OBJECT_TYPE type)
{
    switch (type) {
        case otTree:
            return StorageFilter::kTrees;
        case otShed:
        case otFactory:
            return StorageFilter::kBuildings;
        case otVault:
            return StorageFilter::kBank;
        case otTile:
        case otBackground:
        case otFieldScenery:
            return StorageFilter::kBackgrounds;
        case otTopiary:
            return StorageFilter::kTopiary;
        case otThemePark:
            return StorageFilter::kThemePark;
        // A type without a case of its own lands under the objects filter, so it can still be
        // found there.
        default:
            return StorageFilter::kObjects;
    }
}

bool passes(const MapObj& object, MYHOUSE_SUBTAB_TYPE filter)
{
    OBJECT_TYPE type = object.getObjType();
    // House skins are left out under every filter, even kAll.
    if (type == otHouseSkin || (filter != StorageFilter::kAll && filterOf(type) != filter)) return false;
    // The level band narrows the buildings filter alone, and the object kind below narrows the
    // objects filter alone. Under kAll both are ignored.
    if (filter == StorageFilter::kBuildings)
        return GameDataLoader::bLevel_index(object.getReq_level(),
                                            uiManager()->getSelectedStorageSubTabLevelType());
    SHOP_TAB_TYPE kind = uiManager()->getSelectedStorageObjectSubTabType();
    return filter != StorageFilter::kObjects || kind == ShopTab::kObjects ||
           GameDataLoader::convertTypeNumber(type) == kind;
}

Ref<Array> storedObjects(MYHOUSE_SUBTAB_TYPE filter)
{
    auto shown = make<Array>();
    // Only vaults can pass the bank filter, and they come from their own array, so the stacks are
    // skipped.
    Array* stacks = filter == StorageFilter::kBank ? nullptr : dataManager()->getStorageArray();
    for (Array* place : {stacks, dataManager()->getVaultArray()}) {
        for (auto& object : all<MapObj>(place)) {
            if (passes(*object, filter)) shown->add(object);
        }
    }
    // Sorts the new array, so the data manager's own arrays keep their order.
    dataManager()->getSortArray(shown, dataManager()->getStorageSortType());
    return shown;
}

}  // namespace

void MyHouseItemTableViewController::setTabelView(Node* page, MYHOUSE_SUBTAB_TYPE filter)
{
    dataManager()->setRemainCheckEcoPoint();  // the cards read this value
    auto objects = storedObjects(filter);
    if (objects->empty()) showEmptyList(page, Text::kNothingStored);
    CardRow row{.card = pictureSize(CardBack::kPlain),
                .memory = ScrollMemory::kStorage,
                .slot = memorySlot(filter),
                .firstCard = indexOfObject(objects, uiManager()->getScrollingStorageItemID()),
                .endMargin = 8,
                .barY = 14,
                .touchPriority = 0};
    // The id has done its work in firstCard. Without this reset, the next rebuild would jump to
    // the same object again.
    uiManager()->setScrollingStorageItemID(kNoItem);
    initWithLayers(page, objects, row, [](Object* entry) { return make<StoreHouseItem>(as<MapObj>(entry)); });
    constexpr int kAboveHeader = 11;  // an open card covers the filter buttons
    setZOrder(kAboveHeader);
    rememberPosition();
}

MYHOUSE_SUBTAB_TYPE MyHouseItemTableViewController::filterToOpen()
{
    const MYHOUSE_SUBTAB_TYPE last = uiManager()->getSelectedMyHouseSubTabType();
    // Counts with the full filter, including the level band. A band without stored buildings
    // therefore also leads to kAll.
    return storedObjects(last)->empty() ? StorageFilter::kAll : last;
}

void MyHouseItemTableViewController::forgetPlace(MYHOUSE_SUBTAB_TYPE filter)
{
    dataManager()->setScrollBarPosition(ScrollMemory::kStorage, {}, memorySlot(filter));
}

Point MyHouseItemTableViewController::turnTo(int page)
{
    // The inner max keeps the upper bound at 1 for an empty row, since std::clamp needs a range
    // that is not reversed.
    page_ = std::clamp(page, 1, std::max(getTotalScreens(), 1));
    stopMoving();
    // With a page width of 200, page 3 asks for -400. If spare() is -350, the row stops there
    // instead of scrolling past its end. A positive spare() counts as 0, so a short row stays at
    // the start.
    return place(std::max(getScrollWidth() * float(1 - page_), std::min(spare(), 0.0f)));
}

void MyHouseItemTableViewController::moveToPage(int page)
{
    // turnTo runs before runAction, so it stops the old move and not the one started here.
    runAction(easeBounceOut(moveTo(0.3f, turnTo(page))));
}

void MyHouseItemTableViewController::moveToNextPage(float seconds)
{
    // Past the last page turnTo clamps the number, so the row stays where that page puts it.
    runAction(moveTo(seconds, turnTo(page_ + 1)));
}

void MyHouseItemTableViewController::moveToPreviousPage(float seconds)
{
    runAction(moveTo(seconds, turnTo(page_ - 1)));
}
