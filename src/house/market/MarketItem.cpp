/*
 * Draws the cells of a stall, the player's own and a friend's, and opens the matching panel on a
 * tap. setIteminfo() draws an empty slot itself and leaves a listing to the virtual Regi(), which
 * each kind of cell overrides to choose what it shows. The drawing helpers put their parts on
 * background_, so showBackground(), or showGoods() which calls it, has to run before the others.
 */
#include "house/market/MarketItem.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/HouseCodes.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/lists/kdsScrollView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

// getUserMarket() also counts the cell that sells one more slot. The server's number isn't trusted beyond
// what can be bought: every slot is a cell.
int stallSlots()
{
    const Ref<Array> sold = dataManager()->getMarketSlotInfo();
    // With getUserMarket() at 6 and one slot sold, the result is min(6 - 1, 3 + 1) = 4. A missing
    // list counts as no slots sold.
    return std::min(dataManager()->getUserMarket() - 1, kFreeStallSlots + (sold ? sold->count() : 0));
}

Node* MarketItem::addRow(Node* sheet, Ref<Array> cells)
{
    return addList<kdsScrollView>(sheet, {0, 0, sheet->getContentSize().width, 270}, 0, std::move(cells), 0,
                                  E_SCROLL_DIR::Horizontal, true, Point{0, 15});
}

bool MarketItem::setIteminfo(MarketItemdata* listing)
{
    listing_ = listing;
    if (listing) {
        Regi();
    } else {
        showBackground("selfMarket_item_add@2x.png");
        addButton(background_.get(), this,
                  {.name = "selfMarket_item_btnAdd",
                   .at = fromMiddle(0, 0),
                   .call = &MarketItem::RegiAdd,
                   .anchor = Anchor::kMiddle,
                   .sound = kSilent});
    }
    return true;
}

void MarketItem::showBackground(const std::string& picture)
{
    // The old background goes with the other children, so anything drawn earlier has to be added
    // again after this call.
    removeAllChildren();
    background_ = place(this, picture, {6, 30}, Anchor::kBottomLeft);
    initBG();
}

void MarketItem::showGoods(bool available)
{
    int id = listing_->getObjSeq();
    showBackground(available ? "selfMarket_item_bg@2x.png" : "selfMarket_item_bg_none@2x.png");
    addOutlinedLabel(background_.get(), dataManager()->getLocaleItemName(id), {Anchor::kTop, {0, -25}},
                     {.size = 22, .width = 146, .align = Align::Centre, .height = 36}, Anchor::kMiddle);
    Ref<Sprite> icon = available ? goodsPicture(id) : greyGoodsPicture(id);
    place(background_.get(), filling(icon, {86, 90}), fromMiddle(0, 10), Anchor::kMiddle);
}

void MarketItem::addLock()
{
    if (listing_->hasPassword())
        place(background_.get(), "shop_lock_icon@2x.png", fromTop(30, 66), Anchor::kMiddle, 1);
}

void MarketItem::addAmountAndPrice(int amount, Color amountInk)
{
    Node* card = background_.get();
    int price = listing_->getPrice();
    // Longer prices get smaller digits to fit the card: 999,999 is drawn at 24, 1,000,000 at 21
    // and 10,000,000 at 19.
    float size = price < 1'000'000 ? 24.f : price < 10'000'000 ? 21.f : 19.f;
    addOutlinedLabel(card, formatText("x%d", amount), fromBottomRight(14, 74), {.color = amountInk},
                     Anchor::kRight);
    place(card, "C_StatusIcon_Gold-@2x.png", {6, 32}, Anchor::kLeft);
    addLabel(card, getCurrencyFormat(price), fromBottomRight(12, 32), {.size = size}, Anchor::kRight);
}

void MarketItem::Regi()
{
    showGoods();
    // Sharing goes through the messenger friends, so the button appears only for this kind of
    // login, the same one that MarketAlarmItem asks for before it shows its send button.
    if (dataManager()->getAuthType() == AuthType::kFacebook) {
        addButton(background_.get(), this,
                  {"selfMarket_item_btnShare",
                   {10, 32},
                   [this] { uiManager()->openMarketAlarmView(AlarmAbout::kListing, listing_.get()); },
                   Anchor::kLeft});
    }
    addLabel(background_.get(), formatText("x%d", listing_->getQty()), fromBottomRight(16, 32), {},
             Anchor::kRight);
    addLock();
}

void MarketItem::RegiAdd()
{
    // Changing the tab may remove this cell. The reference keeps it alive until slot_ has been
    // read below.
    Ref<MarketItem> alive = this;
    uiManager()->showMarketTab(InventoryTab::kGoods);
    dataManager()->setRegiSlot(slot_);
}

void MarketItem::tapped()
{
    // A null listing_ marks an empty slot, where a tap anywhere on the cell does the same as its
    // add button.
    if (!listing_) return RegiAdd();
    click();
    uiManager()->openMarketItemCancel(listing_.get());
}

// Unlike the player's own cell, this one shows the price and has no share button.
void FrnMarketItem::Regi()
{
    showGoods();
    addAmountAndPrice(listing_->getQty(), Ink::kCream);
    addLock();
}

void FrnMarketItem::tapped() { uiManager()->openFrnMarketItembuy(listing_.get()); }
