#pragma once

#include "data/codes/HouseCodes.h"
#include "ui/parts/FullScreenView.h"

class MyHouseItemTableViewController;
class TutorialArrow;

// The player's house: its upgrades and skins, the villager album, the storage, sent gifts and coupons. The
// screen manager remembers what was chosen in it.
class MyHouseView : public FullScreenView {
public:
    static Ref<MyHouseView> shared();  // one apart from the screen manager's, made when there is none
    bool init() override;
    void Show(Point);  // opens the tab that the screen manager remembers
    MYHOUSE_TAB_TYPE get_Type() const { return tab_; }
    void DoCloseButton() override;

    // What has changed meanwhile. Each acts only on its own tab.
    void updateViltable();
    void openGiftOrderView();
    void openCouponView();

    // --- The storage (storage/MyHouseViewStorage.cpp)
    void type_select(MYHOUSE_SUBTAB_TYPE filter);
    void Storage_total() { type_select(StorageFilter::kAll); }
    void Storage_factory() { type_select(StorageFilter::kBuildings); }
    void Storage_tree() { type_select(StorageFilter::kTrees); }
    void Storage_object() { type_select(StorageFilter::kObjects); }
    void Storage_topiary() { type_select(StorageFilter::kTopiary); }
    void Storage_background() { type_select(StorageFilter::kBackgrounds); }
    void Storage_vault() { type_select(StorageFilter::kBank); }
    void sortStorage(SHOPSORT_ENUM order);
    void reSetStorageController(MYHOUSE_SUBTAB_TYPE filter);
    Node* getItemTableView() const;

private:
    void DoSelectedTabButton(int tab);
    void DoInitTableView();

    void addStorageHeader();
    void showFilterBadges();
    void Storage_type();
    void Storage_extra_type();
    void showSortView();

    MYHOUSE_TAB_TYPE tab_ = 0;
    Weak<TabBar> tabs_;
    Weak<MenuItem> typeButton_, extraButton_, sortButton_;
    Weak<MyHouseItemTableViewController> storage_;
    Weak<TutorialArrow> arrow_;
};

// A tab of the row below the house's own.
Tab houseSubTab(const std::string& picture, float x, int tag);
// A row of cards of one of the lists' kinds of cell, below those tabs.
Node* addHouseCards(Node* parent, Ref<Array> records, int cellKind);
