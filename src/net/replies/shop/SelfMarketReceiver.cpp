/*
 * Applies the replies of the player market. A table maps the act of the request to its handler,
 * which stores the listings and times of the reply first and then refreshes or opens the views.
 * What the reply doesn't repeat, such as the amount, the item or the listing concerned, comes from
 * the fields set on the receiver beforehand. A purchase that succeeds and one that is refused
 * because the goods are gone both end in markListingGone() when a listing is known and no friend's
 * name is set.
 */
#include "net/replies/shop/SelfMarketReceiver.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "house/market/MarketSearchItem.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int64_t kEmptyMarketLasts = 300;  // seconds until an empty market place is requested again

// Whether a market window is still open. The player may have closed it before the reply arrived.
bool isInMarket() { return uiManager()->getInventoroyView() || uiManager()->isOpenedMarketSearchView(); }

}  // namespace

void SelfMarketReceiver::applySuccess()
{
    // Each act stands in the table once, so at most one handler runs. An act that isn't listed
    // changes nothing.
    constexpr std::pair<const char*, void (SelfMarketReceiver::*)()> kActs[] = {
        {"getmarket", &SelfMarketReceiver::showStall},
        {"invitemarket", &SelfMarketReceiver::showStall},
        {"setmarket", &SelfMarketReceiver::applyListed},
        {"cancelmarket", &SelfMarketReceiver::applyCancelled},
        {"buymarketslot", &SelfMarketReceiver::applyNewSlot},
        {"getmarketplace", &SelfMarketReceiver::showMarketPlace},
        {"getmarketsearch", &SelfMarketReceiver::showSearch},
        {"buymarketsearchticket", &SelfMarketReceiver::applySearchTicket},
        {"getmarketseller", &SelfMarketReceiver::showSeller},
        {"buymarket", &SelfMarketReceiver::applyBought},
    };
    for (auto& [act, apply] : kActs) {
        if (getAct() == act) (this->*apply)();
    }
}

void SelfMarketReceiver::showStall()
{
    storeStall();
    uiManager()->refreshMarketView();
}

void SelfMarketReceiver::applyListed()
{
    storeStall();
    // The goods leave the inventory only now that the market has accepted them. Their id and
    // amount are those of the request, not of the reply.
    reply::useUp(objectId_, amount_);
    uiManager()->closeMarketSellView();
    uiManager()->showMarketTab(InventoryTab::kGoods);
}

void SelfMarketReceiver::applyCancelled()
{
    storeStall();
    // The counterpart of applyListed(): the withdrawn goods return to the inventory.
    dataManager()->addItemToInven(reply::objectOf(objectId_).get(), amount_);
    uiManager()->showMarketTab(InventoryTab::kStall);
}

void SelfMarketReceiver::applyNewSlot()
{
    // The counter is stored before showStall(), because storeStall() compares the number of
    // listings with the market count in the data manager.
    if (auto* userInfo = data()->dictionary("userInfo")) reply::storeCounters(userInfo, {"market"});
    showStall();
    uiManager()->showMarketTab(InventoryTab::kStall);
}

void SelfMarketReceiver::applySearchTicket()
{
    storeSearchTime();
    if (auto* userInfo = data()->dictionary("userInfo")) reply::storePurse(userInfo);
    uiManager()->refreshMarketView();
}

void SelfMarketReceiver::showSeller()
{
    auto* seller = data()->dictionary("seller");
    if (seller && mayOpenWindow()) uiManager()->openFrnMarketItemBySearching(listing_, seller);
}

// Stores the player's own stall, but only if the reply has a list and still belongs to the current
// town. One slot is left out of the count of free ones: with a market count of 5, three listings
// leave room (4 < 5) and four don't (5 < 5).
void SelfMarketReceiver::storeStall()
{
    auto* store = dataManager();
    auto* market = data()->array("market");
    if (!market || !isSameTown()) return;
    // The last slot only offers to buy another slot.
    store->setRemainMarketSlot(market->count() + 1 < store->getUserMarket());
    // The limit is optional. The tab is rebuilt only when a new one arrives.
    if (data()->get<String>("marketLimit")) {
        store->setRegiMarketLimit(data()->integer("marketLimit"));
        uiManager()->makeMarketTab();
    }
    store->setRegiMarketDataList(reply::listingsOf(data()).get());
}

void SelfMarketReceiver::showMarketPlace()
{
    auto* store = dataManager();
    auto* market = data()->array("market");
    int64_t made = reply::wholeNumber(data(), "mktime");
    // A missing list counts as empty. An empty place ignores "expire" and lasts 300 seconds from
    // its creation: made at 1000, it expires at 1300.
    bool empty = !market || market->empty();
    store->setMarketPlaceMakeTime(made);
    store->setMarketPlaceExpireTime(empty ? wideSum(made, kEmptyMarketLasts)
                                          : reply::wholeNumber(data(), "expire"));
    store->setMarketPlaceDataList(reply::listingsOf(data()).get());
    uiManager()->refreshMarketView();
}

void SelfMarketReceiver::storeSearchTime()
{
    // A reply without this field must not overwrite the stored time with a number read from
    // nothing.
    if (!data()->get<String>("marketLastSearchTime")) return;
    int64_t searched = reply::wholeNumber(data(), "marketLastSearchTime");
    dataManager()->setMarketLastSearchTime(searched);
}

void SelfMarketReceiver::showSearch()
{
    auto* store = dataManager();
    // The times are stored before the check for results, so they also apply to a search that found
    // nothing.
    store->setMarketSearchMakeTime(reply::wholeNumber(data(), "mktime"));
    store->setMarketSearchExpireTime(reply::wholeNumber(data(), "expire"));
    storeSearchTime();
    auto* market = data()->array("market");
    // Returning here leaves the earlier market place list in the data manager and opens no result
    // view.
    if (!market || market->empty()) {
        return reply::alert(formatText(store->getLocaleString(Text::kMarketNothingFound),
                                       store->getLocaleItemName(objectId_)));
    }
    auto found = make<Array>();
    for (auto& entry : all<Dictionary>(market)) found->add(entry);
    // Results share the list of the market place, so they replace what showMarketPlace() stored
    // there.
    store->setMarketPlaceDataList(found);
    if (mayOpenWindow()) uiManager()->openMarketSearchView(SearchView::kResults);
}

void SelfMarketReceiver::applyBought()
{
    auto* screens = uiManager();
    reply::storePaidAbroad(data(), {"gold"});
    // With a friend's name, or without a known listing, the reply is treated as a stall and
    // stored. Otherwise just the one listing is marked as sold.
    if (!friendName_.empty() || !listing_) {
        showStall();
    } else {
        markListingGone();
    }
    screens->sendPlatformBuyNoti(data()->text("fidpid"), friendName_);
}

// The listing must be set; both callers check it. Its state changes even when no cell shows it,
// while the cell is touched only as long as a market window is open.
void SelfMarketReceiver::markListingGone()
{
    listing_->setState(MarketItemdata::Sold);
    auto* cell = as<MarketSearchItem>(listing_->getSearchItem());
    if (cell && isInMarket()) cell->SetState(false);
}

bool SelfMarketReceiver::handleFailure()
{
    // Without data, or for a request made in the background, the failure ends here and the player
    // sees nothing.
    if (!data() || kind() == Act::AsksInBackground) return true;
    // Only goods that are unavailable or sold out, with a message to show, are handled below.
    // Every other refusal returns false.
    if ((errorCode() != Refusal::kUnavailable && errorCode() != Refusal::kSoldOut) || !hasErrorMessage())
        return false;
    if (friendName_.empty() && listing_) {
        markListingGone();
        reply::alert(errorMessage());
    } else {
        uiManager()->showAlreadySoldItem(errorMessage());
    }
    return true;
}
