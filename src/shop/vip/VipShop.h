#pragma once

#include <array>

#include "data/codes/BoxCodes.h"
#include "ui/parts/FullScreenView.h"

class kdsAsyncUpdateScrollView;

// The shop of the club: everybody may look, members may buy. It opens on the tab that was chosen last.
class VipShop : public FullScreenView {
public:
    VipShop();
    ~VipShop() override;
    using FullScreenView::init;
    bool init(VIPSHOP_TYPE);
    void DoCloseButton() override;
    void onExit() override;

private:
    void addTimePanel();
    void updateTimeLimit();
    void DoSelectedTabButton(int tab);
    void DoInitTableView();
    Ref<kdsAsyncUpdateScrollView> makeList(Ref<Array> records) const;
    void dropList(VIPSHOP_TYPE tab);  // and remembers where it stood
    SHOPSORT_ENUM sortType() const;
    int scrollSlot(VIPSHOP_TYPE list) const;
    void showObjectSortView();
    void chooseSort(SHOPSORT_ENUM sort);

    VIPSHOP_TYPE tab_ = VipTab::kBuildings;
    std::array<Ref<kdsAsyncUpdateScrollView>, VipTab::kCount> lists_;  // kept while another tab is shown
    Weak<Node> timePanel_;
    Weak<OutlinedLabel> remainLabel_;
};
