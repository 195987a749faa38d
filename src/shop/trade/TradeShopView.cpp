/*
 * Builds the window of the trade shop and its row of offers. init() places the fixed parts, then
 * DoInitTableView() shows the result of listedOffers(). That function joins two sources: the
 * server's list gives the order and the marks, and the trade table gives the terms. A card
 * therefore gets everything about its offer in one record.
 */
#include "shop/trade/TradeShopView.h"

#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "shop/trade/TradeOffer.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/kdsAsyncUpdateScrollView.h"
#include "ui/screens/UIManager.h"

namespace {

// The offers in the order of the server's list. An offer with an unknown object can't be traded and is left
// out.
Ref<Array> listedOffers()
{
    auto offers = make<Array>();
    Ref<Dictionary> listed = dataManager()->getTradeShopItemList(), table = dataManager()->getTradeShopItem();
    if (!listed || !table) return offers;
    for (auto& [id, entry] : *listed) {
        auto* terms = table->dictionary(id);
        // An offer that wants no objects passes, because wantedItems() then returns an empty array
        // and not null.
        if (!terms || !TradeOffer::item(terms, "RewardItem") || !TradeOffer::wantedItems(terms)) continue;
        // The id and the marks are added to a copy, so the entry in the trade table stays
        // unchanged. The id is otherwise only a key, and commitTrade() needs it in the record to
        // name the offer to the server.
        auto offer = terms->copy();
        offer->set("id", id);
        if (auto* marks = as<Dictionary>(entry)) {
            for (const char* key : {"flag", "town"}) offer->set(key, marks->text(key));
        }
        offers->add(offer);
    }
    return offers;
}

}  // namespace

bool TradeShopView::init()
{
    constexpr int kCloseTag = 7777;
    setAnchorPoint(Anchor::kBottomLeft);
    setContentSize(UINode::getRealWinsize());
    stretchTo(place(this, "Screen_Hide_Bg.png", fromMiddle(0, 0), Anchor::kMiddle), getContentSize());
    Node* sheet = addSheet(this, "recy_bg@2x.png");
    place(sheet, "recy_title@2x.png", fromTop(8, -20));
    addLabel(sheet, localeText(Text::kTradeHint), fromTop(11, 72), {.size = 22, .width = 572, .height = 22});
    addButton(this, this,
              {.name = "C_btnClose",
               .at = fromBottomRight(88, 560),
               .call = [] { uiManager()->closeTradeShopView(); },
               .tag = kCloseTag});
    DoInitTableView(sheet);
    return true;
}

void TradeShopView::DoInitTableView(Node* sheet)
{
    Ref<Array> offers = listedOffers();
    if (offers->empty()) {
        place(sheet, "recy_itemNone@2x.png", fromMiddle(0, -45), Anchor::kMiddle);
        return;
    }
    // The list hangs on the window and not on the sheet, so the row can use the full width of the
    // screen.
    addList<kdsAsyncUpdateScrollView>(this, {0, -14, getContentSize().width, 500}, 0, offers, kTradeCell,
                                      E_SCROLL_DIR::Horizontal, true, TouchPriority::kBehindMenus, Point{})
        ->getScrollView()
        ->setDoNotNeedUpdate(true);
}
