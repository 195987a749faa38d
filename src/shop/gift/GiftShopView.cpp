/*
 * Builds the gift shop screen: the tabs, a plate with the player's gold and cash, and the list of
 * the chosen tab. The chosen tab lives in the screen manager, which is read when the screen is
 * built and written on each press of a tab. A press then replaces only the list, while the two
 * update methods rewrite the amounts on the plate in place.
 */
#include "shop/gift/GiftShopView.h"

#include "data/codes/Languages.h"
#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "shop/gift/GiftShopTableViewController.h"
#include "ui/screens/UIManager.h"

using namespace ShopTab;

namespace {

// The screen manager stores 0 until the player has chosen a tab.
SHOP_TAB_TYPE orFirstTab(SHOP_TAB_TYPE tab) { return tab == 0 ? kCash : tab; }

}  // namespace

void GiftShopView::DoInitial()
{
    build({.wall = "giftShop_bg@2x.png",
           .title = "giftShop_title@2x.png",
           .closeFromRight = 80,
           .purse = false});
    closeSpinnerSoon();
    SHOP_TAB_TYPE tab = orFirstTab(uiManager()->getSelectedGiftShopTabType());
    addTopTabs(tab);
    addPurse();
    DoInitTableView(tab);
}

void GiftShopView::addTopTabs(SHOP_TAB_TYPE chosen)
{
    // In Japanese the second and third tabs move 60 to the right, for example from 182 to 242.
    float shift = dataManager()->getLanguage() == Language::kJapanese ? 60 : 0;
    std::vector<Tab> tabs{topTab("giftShop_Menu_Tab_01", 4, kCash)};
    if (UpdateConfig::getGIFT_MILL_BARN())
        tabs.push_back(topTab("giftShop_Menu_Tab_02", 182 + shift, kBuildings));
    if (UpdateConfig::getGIFT_STRUC_TURE())
        tabs.push_back(topTab("giftShop_Menu_Tab_03", 380 + shift, kObjects));
    addTabs(this, this, tabs, &GiftShopView::DoOnSelectedTabButton, chosen)->setCallsAgain(true);
}

void GiftShopView::addPurse()
{
    constexpr int kLong = 100'000'000;
    // From 100,000,000 gold on, the font drops from 24 to 22 so that the longer number fits the
    // width of 134. The size is chosen once, when the plate is built.
    bool isLong = dataManager()->getUserGold() >= kLong;
    Sprite* plate = place(this, "giftShop_statusUi_bg@2x.png", fromTopRight(10, 9), Anchor::kTopRight, 100);
    gold_ = addLabel(
        plate, "", {Anchor::kLeft, {isLong ? 41.0f : 42.0f, 3}},
        {.size = isLong ? 22.0f : 24.0f, .width = 134, .align = Align::Right, .color = {255, 219, 126}},
        Anchor::kLeft);
    cash_ = addLabel(plate, "", {Anchor::kLeft, {216, 3}},
                     {.width = 84, .align = Align::Right, .color = {156, 238, 91}}, Anchor::kLeft);
    updateGoldLabel();
    updateCashLabel();
}

void GiftShopView::updateGoldLabel()
{
    // The limit applies to the text alone, and the stored gold stays as it is.
    if (gold_) gold_->setString(getCurrencyFormat(std::min(dataManager()->getUserGold(), kMostGold)));
}

void GiftShopView::updateCashLabel()
{
    if (cash_) cash_->setString(getCurrencyFormat(dataManager()->getUserCash()));
}

void GiftShopView::DoCloseButton() { uiManager()->closeGiftShop(false); }

void GiftShopView::DoOnSelectedTabButton(Node* tab)
{
    // The new list looks up this item to find its first card, so the item of the old tab is
    // cleared before the list is built.
    uiManager()->setScrollingShopItemID(kNoItem);
    uiManager()->setSelectedGiftShopTabType(tab->getTag());
    DoInitTableView(tab->getTag());
}

void GiftShopView::DoInitTableView(SHOP_TAB_TYPE tab)
{
    GiftShopTableViewController::add(newPage(), orFirstTab(tab));
}
