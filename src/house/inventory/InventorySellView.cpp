/*
 * Runs the panel for one stack of goods, with a tab for selling to the shop and, where the stall
 * is available, one for listing. DoInitialWith stores the goods and DoPanelInitial builds the
 * chosen tab, again after a change of tab. On the sale tab the slider and its buttons lead to
 * setSaleCount, which keeps the count, labels and sell button in step. doSell then makes the sale,
 * starts the coins, refreshes the inventory and closes the panel.
 */
#include "house/inventory/InventorySellView.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Items.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/inventory/InventorySellObjectInfoView.h"
#include "house/inventory/InventoryView.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kMostInOneSale = 1000, kCoinsZ = 2000;

bool hasStall() { return !gameManager()->isTutorial() && UpdateConfig::getMARKET_SYSTEM(); }
}  // namespace

// Defined here because the header only declares MapObj and TutorialArrow, while the members that
// refer to them may need the full types.
InventorySellView::InventorySellView() = default;
InventorySellView::~InventorySellView() = default;

void InventorySellView::DoInitialWith(MapObj* goods, Point start, INENTORY_TAB tab, int)
{
    // Null goods become an empty record, so the other methods can use goods_ without a check.
    goods_ = goods ? Ref<MapObj>(goods) : make<MapObj>();
    start_ = start;
    // Read once: the stock row and the slider's upper limit use this number while the panel is
    // open.
    owned_ = goods_->getAmount();
    DoPanelInitial(tab);
}

void InventorySellView::DoPanelInitial(INENTORY_TAB tab)
{
    // A request for the stall falls back to the sale when there is no stall. tab_ is set before
    // the page is built, because openTab marks the selected tab from it.
    tab_ = tab == InventoryTab::kStall && hasStall() ? tab : InventoryTab::kGoods;
    if (tab_ == InventoryTab::kStall)
        showListing();
    else
        showSale();
}

void InventorySellView::openTab(const std::string& picture, const std::string& title)
{
    openPage(picture, 116, title, goods_->getObjID());
    addShortRow(106, Text::kInStock, getCurrencyFormat(owned_));
    if (!hasStall()) return;
    addTabs(page(), this,
            {namedTab("sell_Menu_Tab_01", fromTop(24, -54), InventoryTab::kGoods),
             namedTab("sell_Menu_Tab_02", fromTop(216, -54), InventoryTab::kStall)},
            &InventorySellView::selectTab, tab_, -1)
        ->setCallsAgain(true);
}

void InventorySellView::selectTab(int tab)
{
    if (tab == tab_) return;
    // Only the way from the listing to the sale is animated, and only with both side panels
    // present. Otherwise the new tab is built at once.
    if (tab == InventoryTab::kStall || !feePanel_ || !pinPanel_) return DoPanelInitial(tab);
    // Set before the animation ends, so a second tap on the same tab returns above and doesn't
    // start it again.
    tab_ = tab;
    // Slides a side panel by its own width while it fades: one 240 wide moves by -240 with
    // direction -1 and by 240 with direction 1.
    auto tuckIn = [](Node* side, float direction) {
        side->runAction(moveBy(kSideSeconds, {direction * side->getContentSize().width, 0}));
        fadeOutAll(side, kSideSeconds);
    };
    tuckIn(feePanel_, -1);
    tuckIn(pinPanel_, 1);
    page()->runAction(sequence({delay(kSideSeconds), call({this, [this, tab] { DoPanelInitial(tab); }})}));
}

InventorySellView::Stepper InventorySellView::addStepper(float down, Amount amount, const char* less,
                                                         const char* more, Call<int> changed, Step step)
{
    auto* slider = addSlider(page(), this, {Anchor::kTop, {0, -down}}, amount, [changed](Node* moved) {
        // The cast drops the fraction, so a slider at 3.9 reports 3.
        changed(static_cast<int>(as<Slider>(moved)->getValue()));
    });
    return {slider, addButtons(page(), this,
                               {{less, fromTop(56, down), [step] { step(-1); }, Anchor::kMiddle},
                                {more, fromTopRight(56, down), [step] { step(1); }, Anchor::kMiddle}})};
}

void InventorySellView::CheckSellButtonStatus(bool possible)
{
    if (!mainButton_) return;
    mainButton_->setEnabled(possible);
    // With a refusal button the two swap places. Without one the main button stays visible and is
    // merely disabled.
    if (!refusalButton_) return;
    mainButton_->setVisible(possible);
    refusalButton_->setVisible(!possible);
}

void InventorySellView::closePanel() { uiManager()->closeMarketSellView(); }

// ---------------------------------------------------------------- Sale to the shop

void InventorySellView::showSale()
{
    openTab("storageSell_bg@2x.png", Text::kSellGoods);
    addShortRow(140, Text::kSalePrice, getCurrencyFormat(buffedSellPrice(*goods_)), kPriceBlue);
    countLabel_ = addRow(222, Text::kSaleCount, "");
    totalLabel_ = addRow(326, Text::kSaleTotal, "", kPriceBlue);
    // Limits one sale to the stock and to 1000 pieces: 2500 owned gives 1000, and 0 gives 0.
    int most = std::clamp(owned_, 0, kMostInOneSale);
    countSlider_ = addStepper(272, {0, float(most), float(saleCount_)}, "storageSell_btnMinus",
                              "storageSell_btnPlus", {this, &InventorySellView::setSaleCount},
                              [this](int by) { countSlider_->setValue(float(saleCount_ + by)); })
                       .slider;
    mainButton_ = addButton(page(), this,
                            {.name = "sell_storage_btnSell",
                             .at = kButtonSpot,
                             .call = &InventorySellView::doSell,
                             .anchor = Anchor::kBottom,
                             .tag = TutorialTag::kPanelButton,
                             .greyWhenOff = true});
    if (gameManager()->isTutorial()) arrow_ = TutorialArrow::add(page(), ArrowPoints::kRight, {70, 56});
    // Comes last because it writes to both labels, which were created empty, and sets the button.
    // With no stock the count becomes min(1, 0) = 0 and the button is disabled.
    setSaleCount(std::min(saleCount_, most));
}

// Widened before the multiplication: 3,000,000 for each of 1000 pieces makes 3,000,000,000, more
// than a 32-bit int holds.
int64_t InventorySellView::saleTotal() const { return int64_t(buffedSellPrice(*goods_)) * saleCount_; }

void InventorySellView::setSaleCount(int count)
{
    saleCount_ = count;
    countLabel_->setString(getCurrencyFormat(count));
    totalLabel_->setString(getCurrencyFormat(saleTotal()));
    CheckSellButtonStatus(count > 0);
}

void InventorySellView::doSell()
{
    TutorialArrow::remove(arrow_);
    // A copy, so the coin animation has a record that doesn't depend on what the sale does to the
    // stack.
    Ref<MapObj> sold = MapObj::mapObjWithMapObj(goods_.get());
    if (saleCount_ < 1 || !sold || !checkRoomForGold(saleTotal())) return;
    SoundUtil::playSound("effect_GoldUp");
    userState()->sellInvenItem(sold.get(), saleCount_);

    auto coins = InventorySellObjectInfoView::node();
    coins->initWithMapObject(sold.get(), saleCount_, static_cast<int>(saleTotal()), start_, 0);
    // The coins are added to the screen manager and not to this panel, so they keep flying after
    // it closes.
    uiManager()->addUIChild(coins, kCoinsZ);
    coins->doCropInitial();
    // The inventory may not be open. If it is, it is refreshed after the sale so that it shows the
    // new amounts.
    if (auto* inventory = uiManager()->getInventoroyView()) {
        inventory->initInventyItem();
        inventory->setTotalSellPrice();
    }
    // Last, because closing can release this panel, and the steps above read its members.
    closePanel();
}
