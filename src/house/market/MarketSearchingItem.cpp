/*
 * Turns a tap on a product into a market search, with a question in between. The alert hands back
 * only its tag and the button, so chosen_ carries the product from the tap to the request. The
 * expired flag is read at the tap and again at the answer, because time passes while the question
 * is open.
 */
#include "house/market/MarketSearchingItem.h"

#include "data/codes/Dialogs.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {
enum SearchAlert { kSearch = 20, kTimeOver = 21 };
}

void MarketSearchingItem::fill(Node* square, const MapObj& goods)
{
    place(square, filling(goodsPicture(goods.getObjID()), kGoodsBox), fromMiddle(0, 0), Anchor::kMiddle);
}

void MarketSearchingItem::goodsTapped(MapObj* goods, bool lower)
{
    chosen_ = goods->getObjID();
    std::string name = dataManager()->getLocaleItemName(chosen_);
    // Once the time is over, `lower` changes only the kind of alert. The text and the tag are the
    // same.
    if (!dataManager()->getMarketSearchExpired())
        THAlertView::ask(localeText(Text::kMarketSearchFor, name), this, kSearch);
    else if (lower)
        THAlertView::ask(localeText(Text::kMarketSearchOver, name), this, kTimeOver);
    else
        THAlertView::notify(localeText(Text::kMarketSearchOver, name), this, kTimeOver);
}

void MarketSearchingItem::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (tag == kSearch && button == AlertButton::kOk) {
        if (!dataManager()->getMarketSearchExpired()) return getMarketSearch();
        // The time ran out while the question was open.
        const std::string name = dataManager()->getLocaleItemName(chosen_);
        return THAlertView::notify(localeText(Text::kMarketSearchOver, name), this, kTimeOver);
    }
    // A declined search ends here and leaves the window open. After the time-over alert, whichever
    // button was pressed, the player goes back to the market.
    if (tag != kTimeOver) return;
    uiManager()->closeMarketSearchView();
    uiManager()->openMarketView(InventoryTab::kMarket);
}

void MarketSearchingItem::getMarketSearch()
{
    constexpr int kOnTheTicket = 0;  // the search ticket covers this search, so it costs nothing
    // During the tutorial, or with the market place switched off, the confirmed search sends no
    // request.
    if (gameManager()->isTutorial() || !UpdateConfig::getMARKET_PLACE_SYSTEM()) return;
    userState()->requestGetMarketSearch(dataManager()->getUserID(), chosen_, kOnTheTicket);
}
