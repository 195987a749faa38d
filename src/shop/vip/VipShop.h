#pragma once

#include <array>

#include "data/codes/BoxCodes.h"
#include "ui/parts/FullScreenView.h"

class kdsAsyncUpdateScrollView;

// The members' shop. Every player can open it, but only members can buy. It opens on the tab that was chosen
// last.
class VipShop : public FullScreenView {
public:
    VipShop();
    ~VipShop() override;
    using FullScreenView::init;
    bool init(VIPSHOP_TYPE);
    void DoCloseButton() override;
    void onExit() override;
    void levelChanged() override;

private:
    void addTimePanel();
    void updateTimeLimit();
    void DoSelectedTabButton(int tab);
    void DoInitTableView();
    void requestBoxes();
    Ref<kdsAsyncUpdateScrollView> makeList(Ref<Array> records) const;
    void dropLists();
    void dropList(VIPSHOP_TYPE tab);  // also stores the list's scroll position
    SHOPSORT_ENUM sortType() const;
    int scrollSlot(VIPSHOP_TYPE list) const;
    void showObjectSortView();
    void chooseSort(SHOPSORT_ENUM sort);

    VIPSHOP_TYPE tab_ = VipTab::kBuildings;
    // The lists of the other tabs stay in memory
    std::array<Ref<kdsAsyncUpdateScrollView>, VipTab::kCount> lists_;
    std::array<int, VipTab::kCount> cashOfLists_{};  // the player's balance when each list was made
    Weak<Node> timePanel_;
    Weak<OutlinedLabel> remainLabel_;
};
