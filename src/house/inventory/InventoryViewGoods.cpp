/*
 * Fills the goods tab with the stacks that the player holds, their total value and the button that
 * filters them by type. The chosen filter is kept in DataManager, where initInventyItem reads it
 * for each new list, so type_select has to store it first. The filter affects the list alone: the
 * total counts all stacks. Both are worked out from the inventory afresh, through stacks, rather
 * than kept here.
 */
#include <algorithm>

#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "house/inventory/InventoryItem.h"
#include "house/inventory/InventoryView.h"
#include "house/storage/TypeFilters.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kFilterPictureTag = 8514, kListZ = 5;

// Shared by the popover's choices and by the picture on the type button, so a new filter needs one
// entry here.
constexpr TypeFilter kFilters[] = {
    {GoodsFilter::kAll, "Shop_Object_btnType_All@2x.png", "Shop_Object_type_btnAll"},
    {GoodsFilter::kCrops, "storage_btnType_crop@2x.png", "storage_typeSel_btnCrop"},
    {GoodsFilter::kTrees, "storage_btnType_tree@2x.png", "storage_typeSel_btnTree"},
    {GoodsFilter::kSheds, "storage_btnType_barn@2x.png", "storage_typeSel_btnBarn"},
    {GoodsFilter::kFactories, "storage_btnType_fac1@2x.png", "storage_typeSel_btnFac1"},
    {GoodsFilter::kStores, "storage_btnType_fac2@2x.png", "storage_typeSel_btnFac2"},
    {GoodsFilter::kOthers, "storage_btnType_etc@2x.png", "storage_typeSel_btnEtc"},
};

bool passes(const MapObj& goods, INVENTORY_SUBTAB_TYPE filter)
{
    // Subtypes above kOthers are folded into it: goods of subtype kOthers + 3 pass for kOthers and
    // kAll, and for no other filter.
    return filter == GoodsFilter::kAll || std::min(goods.getSubType(), GoodsFilter::kOthers) == filter;
}

std::vector<Ref<MapObj>> stacks()
{
    auto held = all<MapObj>(dataManager()->getInvenArray());
    // Records with an amount of 0 can remain in the inventory. They are dropped from this local
    // vector, and the store's array keeps them.
    std::erase_if(held, [](auto& goods) { return goods->getAmount() <= 0; });
    return held;
}

// Scrolls the list to the goods that a quest's link has named. This happens once for each link.
void aimAtWantedGoods(const std::vector<Ref<MapObj>>& held, INVENTORY_SUBTAB_TYPE filter)
{
    constexpr int kShown = -1;
    constexpr float kGap = 6;
    int wanted = dataManager()->getInventoryPozObjID(filter);
    auto found = std::ranges::find_if(held, [=](auto& goods) { return goods->getObjID() == wanted; });
    auto square = picture(GoodsCell::kSquare);
    // Without the picture the cell width is unknown. The link is then left unmarked, so the next
    // list tries again.
    if (wanted == 0 || found == held.end() || !square) return;
    // Overwrites the wanted number, so later rebuilds find no match and leave the player's own
    // scroll position alone.
    dataManager()->setInventoryPozObjID(filter, kShown);
    // A column holds two goods, so index 7 lies in column 3. With cells 100 wide, the list starts
    // at x = -3 * (100 + 6) = -318, negative because the content moves to the left.
    auto column = (found - held.begin()) / 2;
    InventoryScrollController::rememberX(-float(column) * (square->getContentSize().width + kGap));
}

}  // namespace

class InventoryTypeView : public ChoicePopover {
public:
    bool init(Call<int> chosen)
    {
        return ChoicePopover::init({.panel = "archive_typeSel_bg@2x.png", .at = {246, 424}},
                                   typeChoices(kFilters), std::move(chosen));
    }
};

int buffedSellPrice(const MapObj& goods) { return withBuff(goods.getSell_gamecash(), kBuffSaleGold); }

void InventoryView::InvenPanelSetting()
{
    if (gameManager()->isTutorial())
        addHint(Text::kGoodsHint, 72, 480, 100);  // beside the arrow over the first goods
    else
        place(content_, "archive_SubMenu_Tab_01_On@2x.png", fromTop(0, 56));
    // The order of these three calls matters: the first makes valueLabel_, the second goodsList_,
    // and setTotalSellPrice does nothing unless both exist.
    addValueBox("storage_ItemMoney@2x.png", 64, Text::kGoodsTotalValue);
    initInventyItem();
    setTotalSellPrice();
}

void InventoryView::initInventyItem()
{
    if (!content_ || tab_ != InventoryTab::kGoods) return;
    discard(goodsList_);
    discard(emptyNote_);
    INVENTORY_SUBTAB_TYPE filter = dataManager()->getInventorySelectedType();
    auto held = stacks();
    // Has to run before the list is made, which takes its starting position from rememberedX.
    aimAtWantedGoods(held, filter);
    auto listed = make<Array>();
    for (auto& goods : held) {
        if (passes(*goods, filter)) listed->add(goods);
    }
    auto row = make<InventoryScrollController>();
    row->setScrollPoz({0, 28});
    goodsList_ =
        addList<kdsAsyncScrollView>(content_, {6, -14, content_->getContentSize().width - 6, 276}, kListZ,
                                    listed, 0, E_SCROLL_DIR::Horizontal, true, TouchPriority::kWindow,
                                    Point{InventoryScrollController::rememberedX(), 0}, row);
    // The note is added to an empty list, not put in its place, so goodsList_ is set and the total
    // can still be shown.
    if (listed->empty())
        emptyNote_ = addLabel(content_, localeText(Text::kEmptyList), {Anchor::kBottom, {0, 138}},
                              {.size = 26, .color = {128, 104, 76}}, Anchor::kMiddle);
}

Node* InventoryView::getTableViewController() const { return goodsList_.get(); }

int InventoryView::getTableViewPostionX() const
{
    // Reports 0 when there is no list, as on the other two tabs.
    return goodsList_ ? static_cast<int>(goodsList_->getScrollView()->getPosition().x) : 0;
}

int64_t InventoryView::getTotalSellingPrice() const
{
    int64_t total = 0;
    for (auto& goods : stacks())
        total = wideSum(total, int64_t(goods->getAmount()) * buffedSellPrice(*goods));
    return total;
}

void InventoryView::setTotalSellPrice()
{
    constexpr int64_t kLargestInFullSize = 99'999'999;
    if (!goodsList_ || !valueLabel_) return;
    int64_t total = getTotalSellingPrice();
    TextStyle style = valueLabel_->getStyle();
    // From 100,000,000 on, the first number with nine digits, the text is smaller. The size is set
    // on each call, so it grows back when the total falls.
    style.size = total > kLargestInFullSize ? 20 : 22;
    valueLabel_->setStyle(style);
    // The text stops at kMostGold, while getTotalSellingPrice still returns the full sum.
    valueLabel_->setString(getCurrencyFormat(std::min<int64_t>(total, kMostGold)));
}

void InventoryView::addTypeButton()
{
    typeButton_ =
        addButton(sheet(), this, {"Shop_Object_btnType", fromTop(108, 56), &InventoryView::Storage_type});
    // The player's last filter, unless it shows nothing now, as if there were no goods.
    const auto isShown = [last = dataManager()->getInventorySelectedType()](auto& goods) {
        return passes(*goods, last);
    };
    // none_of is also true when there are no stacks at all, so an empty inventory resets the
    // filter as well.
    if (std::ranges::none_of(stacks(), isShown)) dataManager()->setInventorySelectedType(GoodsFilter::kAll);
    showFilter(dataManager()->getInventorySelectedType());
}

void InventoryView::Storage_type()
{
    addPopover<InventoryTypeView>(this, Call<int>(this, &InventoryView::type_select));
}

void InventoryView::type_select(INVENTORY_SUBTAB_TYPE filter)
{
    dataManager()->setInventorySelectedType(filter);
    initInventyItem();
    showFilter(filter);
}

void InventoryView::showFilter(INVENTORY_SUBTAB_TYPE filter)
{
    uiManager()->setSelectedInventoyType(filter);
    showTypeFilter(typeButton_, kFilters, filter, kFilterPictureTag);
}
