#pragma once

#include "data/codes/HouseCodes.h"
#include "ui/parts/FullScreenView.h"

class MyHouseItemTableViewController;
class TutorialArrow;

// The window of the player's house: upgrades and skins, the villager album, the storage, sent gifts and
// coupons. The screen manager remembers the chosen tabs.
class MyHouseView : public FullScreenView {
public:
    // An instance separate from the screen manager's, created when none exists
    static Ref<MyHouseView> shared();
    bool init() override;
    void Show(Point);  // opens the tab that the screen manager remembers
    MYHOUSE_TAB_TYPE get_Type() const { return tab_; }
    void DoCloseButton() override;
    void levelChanged() override;

    // Called after a reply. Each function does nothing unless its own tab is shown.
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

// A sub-tab, in the row below the window's main tabs.
Tab houseSubTab(const std::string& picture, float x, int tag);
// A row of cards below the sub-tabs. `cellKind` says which class of card it makes.
Node* addHouseCards(Node* parent, Ref<Array> records, int cellKind);
