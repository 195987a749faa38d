#include "net/replies/shop/SelfMarketReceiver.h"

#include "data/codes/HouseCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "house/market/MarketSearchItem.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int64_t kEmptyMarketLasts = 300;  // seconds until an empty market place is asked for again

Ref<Array> listingsOf(const Array* market)
{
    auto listings = make<Array>();
    for (int i = 0; market && i < market->count(); ++i) {
        if (auto* listing = market->at<Dictionary>(i)) listings->add(make<MarketItemdata>(listing));
    }
    return listings;
}

}  // namespace

void SelfMarketReceiver::applySuccess()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    const std::string& act = getAct();
    if (act == "getmarketplace") {
        refreshMarketPlace();
        screens->refreshMarketView();
    } else if (act == "getmarketsearch") {
        showSearch();
    } else if (act == "getmarketseller") {
        if (auto* seller = data()->dictionary("seller"))
            screens->openFrnMarketItemBySearching(listing_, seller);
    } else if (act == "buymarketsearchticket") {
        storeSearchTime();
        if (auto* userInfo = data()->dictionary("userInfo")) {
            reply::storeCounters(userInfo, {"gold", "cash", "heart"});
            reply::storeMembership(userInfo);
        }
        reply::refreshHud(false);
        screens->refreshMarketView();
    } else if (act == "buymarket") {
        bought();
    } else if (act == "setmarket" || act == "cancelmarket") {
        refreshStall();
        Ref<MapObj> item = reply::objectOf(objectId_);
        if (act == "setmarket") {
            if (item) item->setAmount(amount_);
            if (item) store->usingItemInInven(item);
            screens->closeMarketSellView();
            screens->showMarketTab(InventoryTab::kGoods);
        } else {
            if (item) store->addItemToInven(item, amount_);
            screens->showMarketTab(InventoryTab::kStall);
        }
    } else {  // getmarket, invitemarket, buymarketslot
        auto* userInfo = data()->dictionary("userInfo");
        if (userInfo && act == "buymarketslot") reply::storeCounters(userInfo, {"market"});
        refreshStall();
        screens->refreshMarketView();
        if (act == "buymarketslot") screens->showMarketTab(InventoryTab::kStall);
    }
}

void SelfMarketReceiver::refreshStall()
{
    auto* store = dataManager();
    auto* market = data()->array("market");
    if (!market) return;
    // The last slot is the offer to buy another one.
    store->setRemainMarketSlot(market->count() + 1 < store->getUserMarket());
    if (data()->get<String>("marketLimit")) {
        store->setRegiMarketLimit(data()->integer("marketLimit"));
        uiManager()->makeMarketTab();
    }
    auto listings = listingsOf(market);
    store->setRegiMarketDataList(listings);
}

void SelfMarketReceiver::refreshMarketPlace()
{
    auto* store = dataManager();
    auto* market = data()->array("market");
    int64_t made = reply::wholeNumber(data(), "mktime");
    bool empty = !market || market->empty();
    store->setMarketPlaceMakeTime(made);
    store->setMarketPlaceExpireTime(empty ? made + kEmptyMarketLasts : reply::wholeNumber(data(), "expire"));
    auto listings = listingsOf(market);
    store->setMarketPlaceDataList(listings);
}

void SelfMarketReceiver::storeSearchTime()
{
    if (!data()->get<String>("marketLastSearchTime")) return;
    int64_t searched = reply::wholeNumber(data(), "marketLastSearchTime");
    dataManager()->setMarketLastSearchTime(searched);
}

void SelfMarketReceiver::showSearch()
{
    auto* store = dataManager();
    store->setMarketSearchMakeTime(reply::wholeNumber(data(), "mktime"));
    store->setMarketSearchExpireTime(reply::wholeNumber(data(), "expire"));
    storeSearchTime();
    auto* market = data()->array("market");
    if (!market || market->empty()) {
        return reply::alert(format(store->getLocaleString("4191"), store->getLocaleItemName(objectId_)));
    }
    auto found = make<Array>();
    for (auto& entry : *market) {
        if (as<Dictionary>(entry)) found->add(entry);
    }
    store->setMarketPlaceDataList(found);
    uiManager()->openMarketSearchView(SearchView::kResults);
}

void SelfMarketReceiver::bought()
{
    auto* screens = uiManager();
    // The purse is otherwise read at home only, and the next listing would be offered for gold that is spent.
    if (auto* userInfo = data()->dictionary("userInfo"); userInfo && !dataManager()->isMyTown()) {
        reply::storeCounters(userInfo, {"gold"});
        reply::refreshHud(false);
    }
    if (!friendName_.empty() || !listing_) {
        refreshStall();
        screens->refreshMarketView();
    } else {
        markListingGone();
    }
    screens->sendPlatformBuyNoti(data()->text("fidpid"), friendName_);
}

void SelfMarketReceiver::markListingGone()
{
    auto* screens = uiManager();
    listing_->setState(MarketItemdata::Sold);
    auto* cell = listing_->getSearchItem();
    if (cell && (screens->getInventoroyView() || screens->isOpenedMarketSearchView())) cell->SetState(false);
}

bool SelfMarketReceiver::handleFailure()
{
    if (!data()) return true;
    std::string code = data()->text("errcode");
    if ((code != "ER001" && code != "ER007") || !data()->get<String>("message")) return false;
    std::string message = reply::message(data()->text("message"));
    if (friendName_.empty() && listing_) {
        markListingGone();
        reply::alert(message);
    } else {
        uiManager()->showAlreadySoldItem(message);
    }
    return true;
}
