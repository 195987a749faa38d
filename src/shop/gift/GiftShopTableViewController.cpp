/*
 * Fills a page of the gift shop with the cards of one tab. The tab decides which items are
 * fetched, which class each card gets and which slot keeps the scroll position, and the list opens
 * at the item that the screen manager names.
 */
#include "shop/gift/GiftShopTableViewController.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "shop/gift/GiftShopItem.h"
#include "ui/screens/UIManager.h"

using namespace ShopTab;

GiftShopTableViewController* GiftShopTableViewController::add(Node* page, SHOP_TAB_TYPE tab)
{
    // The tab is captured by value, so the maker does not depend on the argument once add has
    // returned.
    auto makeCard = [tab](Object* record) -> Ref<ScrollItem> {
        auto* item = as<MapObj>(record);
        if (tab == kBuildings) return make<GiftShopStructItem>(item);
        if (tab == kObjects) return make<GiftShopCloverItem>(item);
        return make<GiftShopCashItem>(item);
    };
    Ref<Array> items = dataManager()->getGiftShopItemList(tab);
    auto list = make<GiftShopTableViewController>();
    list->initWithLayers(page, items,
                         {.card = pictureSize(CardBack::kDefault),
                          .memory = ScrollMemory::kGiftShop,
                          .slot = tab == kBuildings ? 1
                                  : tab == kObjects ? 2
                                                    : 0,
                          .firstCard = indexOfObject(items, uiManager()->getScrollingShopItemID())},
                         makeCard);
    return list;
}
