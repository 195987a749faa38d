#pragma once

#include "house/market/SearchTicket.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TabBar.h"

class MapObj;
class TutorialArrow;
class kdsAsyncScrollView;

// The shop's price for one, with the bonus of the villagers' clothes
int buffedSellPrice(const MapObj& goods);

// The window with the player's goods, the player's market stall and the market of all players.
class InventoryView : public BottomSheet, public ITHAlertView {
public:
    void doInitial(INENTORY_TAB tab);
    INENTORY_TAB getinventType() const { return tab_; }
    void Market(INENTORY_TAB tab);  // opens this tab, as a tap on it does
    void MakeTab();
    void updateView();  // called when a reply has changed the stall or the market
    void showArrow();
    void hideArrow();

    // --- The goods (InventoryViewGoods.cpp)
    void initInventyItem();
    int64_t getTotalSellingPrice() const;
    void setTotalSellPrice();
    void type_select(INVENTORY_SUBTAB_TYPE filter);
    int getTableViewPostionX() const;
    Node* getTableViewController() const;

    // --- The stall and the market (InventoryViewMarket.cpp)
    SearchTicket::State getSearchType() const { return searchState_; }
    void AlertreadyBuyItem(const std::string& message);
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void selectTab(int tab);
    void initPanel(INENTORY_TAB tab);
    void addHint(const std::string& key, float down, float width, float left = 11);
    void addValueBox(const std::string& picture, float down, const std::string& caption);
    void willSink() override;
    void closePanel() override;

    void addTypeButton();
    void showFilter(INVENTORY_SUBTAB_TYPE filter);
    void InvenPanelSetting();
    void Storage_type();

    void getRegiMarketItem();
    void getMarketPlaceItem();
    void MarketPanelSetting();
    void followStall();
    bool showsPresentStall() const;
    void MarketSearchSetting();
    void updateTimeLimit();
    void addSearchButton();
    void CanNotOpenMarketSearch();
    void doCloseInstanceSearch();
    void SearchInstance();

    INENTORY_TAB tab_ = 0;
    std::string shownStall_;
    SearchTicket::State searchState_ = SearchTicket::Unused;
    Weak<Node> content_;  // parent of everything that belongs to the current tab
    Weak<TabBar> tabs_;
    Weak<Node> valueBox_, typeButton_, refreshButton_, searchMenu_, tip_;
    Weak<Label> valueLabel_, tipTimeLabel_, emptyNote_;
    Weak<OutlinedLabel> searchCaption_;
    Weak<kdsAsyncScrollView> goodsList_;
    Weak<TutorialArrow> arrow_;
};
