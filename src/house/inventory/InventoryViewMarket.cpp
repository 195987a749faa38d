/*
 * Builds the stall tab and the market tab, and sells a new search ticket when the old one is over.
 * The builders read what earlier requests have left in DataManager, and the window's updateView
 * calls them again when replies change it. For the stall, a text made by stallContents records
 * what is shown, so that an unchanged stall is not rebuilt. For the market, updateTimeLimit drives
 * everything that depends on time: it picks the value box or the refresh button, swaps the search
 * button and renews the countdowns.
 */
#include "data/codes/Dialogs.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/inventory/InventoryView.h"
#include "house/market/MarketItem.h"
#include "house/market/MarketSearchItem.h"
#include "house/market/MarketSlotOffer.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Popover.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

enum Alert { kAlreadySold = 19, kBuyTicket = 10000, kGetCash = 10001 };
constexpr int kTipTag = 8509, kOpenSearchTag = 8510, kClosedSearchTag = 8511;
constexpr int kButtonsZ = 5, kTipZ = 200;

Ref<Array> stallCells()
{
    auto listings = all<MarketItemdata>(dataManager()->getRegiMarketDataList());
    auto cells = make<Array>();
    int slots = stallSlots();
    for (int slot = 1; slot <= slots; ++slot) {
        // Slots count from 1, and the cells follow slot order whatever the order of the listings.
        // A slot without a listing gets a cell with null, and a listing whose panel is beyond the
        // last slot gets no cell.
        auto listing = std::ranges::find_if(listings, [=](auto& one) { return one->getPanel() == slot; });
        auto cell = make<MarketItem>();
        cell->setSlotIndex(slot);
        cell->setIteminfo(listing == listings.end() ? nullptr : listing->get());
        cells->add(cell);
    }
    auto offers = UpdateConfig::getMarketExtend() ? dataManager()->getMarketSlotInfo() : nullptr;
    // The offer depends on how far the stall has grown: with kFreeStallSlots slots it is entry 0,
    // with two more it is entry 2. If there is no such entry, the row ends with the last slot.
    if (auto* offer = offers ? offers->at<Dictionary>(slots - kFreeStallSlots) : nullptr) {
        auto cell = make<MarketSlotOffer>();
        cell->setMarketSlotInfo(offer);
        cells->add(cell);
    }
    return cells;
}

// The slots, what may still be listed today, what lies in the slots, and how many players were invited to buy
// it. Equal stalls have equal texts.
std::string stallContents()
{
    // For example, "8 5 2:731:3" stands for 8 slots, 5 listings left, and listing 731 in slot 2
    // with 3 invited players. Whatever a cell shows that can change must be part of this text, or
    // the change will not appear.
    std::string contents = formatText("%d %d", stallSlots(), dataManager()->getRegiMarketLimit());
    for (auto& one : all<MarketItemdata>(dataManager()->getRegiMarketDataList()))
        contents +=
            formatText(" %d:%d:%d", one->getPanel(), one->getMkid(), callIf(one->getInvite(), &Array::count));
    return contents;
}

std::string searchCaption(SearchTicket ticket)
{
    // Only a running ticket shows a time. An unused one gets the plain search caption, the same as
    // any state other than Running and Over.
    if (ticket.state == SearchTicket::Running)
        return localeText(Text::kMarketSearchCaption) + " " + minutesText(ticket.secondsLeft);
    return localeText(ticket.state == SearchTicket::Over ? Text::kMarketSearchClosed : Text::kMarketSearch);
}

}  // namespace

void InventoryView::getRegiMarketItem()
{
    if (!gameManager()->isTutorial() && UpdateConfig::getMARKET_SYSTEM())
        userState()->requestGetMakrketItem(dataManager()->getUserID());
}

// Also the action of the refresh button on the market tab.
void InventoryView::getMarketPlaceItem()
{
    if (!gameManager()->isTutorial() && UpdateConfig::getMARKET_PLACE_SYSTEM())
        userState()->requestGetMarketPlace(dataManager()->getUserID());
}

// ---------------------------------------------------------------- The player's stall

void InventoryView::MarketPanelSetting()
{
    // Recorded at the moment of building, so that showsPresentStall compares later data with what
    // the player sees.
    shownStall_ = stallContents();
    addLabel(content_, localeText(Text::kMarketHint, dataManager()->getRegiMarketLimit()), fromTop(11, 66),
             {.size = 22, .width = 572, .height = 24});
    addValueBox("selfMarket_use_bg@2x.png", 58, Text::kMarketSlots);
    int listed = callIf(dataManager()->getRegiMarketDataList(), &Array::count);
    if (valueLabel_) valueLabel_->setString(formatText("%d/%d", listed, stallSlots()));
    MarketItem::addRow(content_, stallCells());
}

// Other players buy the player's goods while the stall is open.
void InventoryView::followStall()
{
    // An empty stall has nothing to sell, so it needs no request. The timer runs on all tabs,
    // hence the test of tab_.
    if (tab_ == InventoryTab::kStall && callIf(dataManager()->getRegiMarketDataList(), &Array::count) > 0)
        userState()->requestGetMakrketItem(dataManager()->getUserID(), true);
}

bool InventoryView::showsPresentStall() const
{
    // False on the market tab too, which makes updateView rebuild the market on each call.
    return tab_ == InventoryTab::kStall && shownStall_ == stallContents();
}

void InventoryView::AlertreadyBuyItem(const std::string& message)
{
    THAlertView::notify(message, this, kAlreadySold);
}

void InventoryView::callbackTHAlertView(int, THAlertView_ButtonType)
{
    // Whichever button closes the alert, the stall is requested again, because the list on the
    // screen is out of date.
    userState()->requestGetMakrketItem(dataManager()->getUserID());
}

// ---------------------------------------------------------------- The market of all players

void InventoryView::MarketSearchSetting()
{
    auto cells = make<Array>();
    for (auto& listing : all<MarketItemdata>(dataManager()->getMarketPlaceDataList())) {
        auto cell = make<MarketSearchItem>();
        cell->setIteminfo(listing.get());
        cells->add(cell);
    }
    if (cells->empty())
        place(content_, "slefMarketList_empty@2x.png", fromMiddle(0, -45), Anchor::kMiddle);
    else
        MarketItem::addRow(content_, cells);

    addHint(Text::kMarketSearchHint, 66, 320);
    addValueBox("slefMarketList_time_bg@2x.png", 58, Text::kMarketSearchTimeLeft);
    // Lies in the same corner as the value box. updateTimeLimit shows one of the two, depending on
    // whether the list has expired.
    refreshButton_ = addButton(content_, this,
                               {"slefMarketList_btnRefresh", fromTopRight(12, 58),
                                &InventoryView::getMarketPlaceItem, Anchor::kTopRight},
                               kButtonsZ);
    // Called at once so that the search button and the times are there before the next tick of the
    // timer.
    updateTimeLimit();
}

void InventoryView::updateTimeLimit()
{
    if (tab_ != InventoryTab::kMarket) return;
    // With an expiry at 1000 and the server at 940, 60 seconds are left and the box shows. At 1000
    // the difference is 0 and the refresh button takes its place.
    int64_t left = wideDifference(dataManager()->getMarketPlaceExpireTime(), serverSeconds());
    if (valueBox_) valueBox_->setVisible(left > 0);
    if (refreshButton_) refreshButton_->setVisible(left <= 0);
    if (valueLabel_ && left > 0) valueLabel_->setString(minutesText(left));

    SearchTicket ticket = SearchTicket::now();
    // Stores the new state and keeps the old one for the comparison. addSearchButton reads
    // searchState_, so this has to come first.
    bool wasOver = std::exchange(searchState_, ticket.state) == SearchTicket::Over;
    // The button is made again only if it is missing or if Over has begun or ended. Doing so on
    // each tick would close the tip every time, since addSearchButton removes it. A change from
    // Unused to Running needs a new caption but no new button.
    if (!searchMenu_ || wasOver != (ticket.state == SearchTicket::Over)) addSearchButton();
    if (searchCaption_) searchCaption_->setString(searchCaption(ticket));
    if (tipTimeLabel_) tipTimeLabel_->setString(minutesText(ticket.secondsLeft));
}

void InventoryView::addSearchButton()
{
    bool over = searchState_ == SearchTicket::Over;
    doCloseInstanceSearch();
    discard(searchMenu_);
    // On a narrow screen the button moves left to leave room for the countdown.
    const float right = std::min(620.0f, content_->getContentSize().width - 270);
    Button<InventoryView> button{"slefMarketList_btnSchOk", fromTop(right, 60),
                                 [] { uiManager()->openMarketSearchView(SearchView::kProducts); },
                                 Anchor::kTopRight};
    if (over) {
        button.name = "slefMarketList_btnSchNo";
        button.call = &InventoryView::CanNotOpenMarketSearch;
    }
    auto* item = addButton(content_, this, button, kButtonsZ);
    if (!item) return;
    // The parent is kept instead of the item, so that discarding it takes the whole button away.
    searchMenu_ = item->getParent();
    searchMenu_->setTag(over ? kClosedSearchTag : kOpenSearchTag);
    searchCaption_ = addOutlinedLabel(
        item, "", {Anchor::kLeft, {25, 2}},
        {.size = 22, .width = 248, .edge = over ? Ink::kShort : Ink::kOliveEdge, .height = 22}, Anchor::kLeft,
        1);
    stayBehindOthers(this);
}

// ---------------------------------------------------------------- Buying a new search ticket

void InventoryView::CanNotOpenMarketSearch()
{
    constexpr Color kGrey{119, 119, 119};
    // A second tap on the closed search button shuts the tip again.
    if (tip_) return doCloseInstanceSearch();
    auto popover = make<Popover>("slefMarketList_tipBg@2x.png", Spot(fromTop(630, 80).on(sheet())),
                                 Anchor::kBottomRight);
    addChild(popover, kTipZ, kTipTag);
    tip_ = popover;

    Node* tip = popover->panel();
    addLabel(tip, localeText(Text::kMarketSearchSkipWait), {Anchor::kTop, {0, -12}},
             {.size = 22, .width = 258, .align = Align::Centre, .color = kBlack}, Anchor::kTop);
    addLabel(tip, localeText(Text::kTimeLeftIs, ""), fromTop(38, 38),
             {.size = 18, .width = 87, .color = kGrey, .height = 20});
    // Kept in a member so that updateTimeLimit can count it down while the tip is open.
    tipTimeLabel_ = addLabel(tip, minutesText(SearchTicket::now().secondsLeft), fromTop(125, 38),
                             {.size = 20, .color = kGrey});
    auto* buy = addButton(
        tip, this,
        {"slefMarketList_tipBtnFin", {Anchor::kTop, {0, -68}}, &InventoryView::SearchInstance, Anchor::kTop});
    addLabel(buy, std::to_string(dataManager()->getDefaultMarketSearchSEED()), fromTop(54, 14),
             {.size = 20, .width = 40, .align = Align::Centre, .color = Ink::kCashPrice}, Anchor::kTopLeft,
             1);
}

void InventoryView::doCloseInstanceSearch() { removeChildByTag(kTipTag); }

void InventoryView::SearchInstance()
{
    // The same getter supplies the number on the tip's button, so the price shown is the price
    // asked.
    Price price{Currency::Cash, dataManager()->getDefaultMarketSearchSEED()};
    if (!checkFunds(
            price, [] { uiManager()->closeMarketView(); }, kGetCash))
        return;
    // Captures nothing, so it does not depend on this window still being there when the player
    // answers.
    auto buy = [] {
        // The wait may have ended while the question was open.
        if (SearchTicket::now().state == SearchTicket::Over)
            userState()->requestBuyMarketSearchTicket(dataManager()->getUserID());
    };
    confirmPayment(price, buy, kBuyTicket);
}
