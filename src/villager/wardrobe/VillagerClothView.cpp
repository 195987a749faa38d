/*
 * Shows the outfits of one villager as a scrolling list over a dimmed screen. init() builds the
 * frame and then calls reloadView(), which makes a VillagerClothItem for each record and swaps the
 * whole list. Callers can run reloadView() again after the records change, but not before init(),
 * which sets the villager and the background it needs.
 */
#include "villager/wardrobe/VillagerClothView.h"

#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/kdsUpdateScrollView.h"
#include "ui/screens/UIManager.h"
#include "villager/wardrobe/VillagerClothItem.h"

namespace {
constexpr float kWidth = 704, kListWidth = 668, kAboveFirstRow = 12;
}  // namespace

bool VillagerClothView::init(const std::string& villager)
{
    villager_ = villager;
    // The callback given to the dimmer closes the wardrobe through the UI manager, which removes
    // this view.
    addDimmer(this, -1, [](Node*) { uiManager()->removeVillagerClothView(); });
    auto back = slicedPicture("albumProfile_clothes_bg@2x.png", {kWidth, UINode::getRealWinsize().height},
                              Rect{20, 0, 660, 20});
    background_ = place(this, back, {20, 0}, Anchor::kBottomLeft);
    place(back, "albumProfile_clothes_bgArr@2x.png", fromBottomRight(14, 185), Anchor::kBottomLeft);
    reloadView();
    return true;
}

void VillagerClothView::reloadView()
{
    auto rows = make<Array>();
    for (auto& cloth : all<VilClothData>(dataManager()->getVilClothListForVillId(villager_))) {
        auto row = make<VillagerClothItem>();
        row->setItem(cloth);
        rows->add(row);
    }
    // The new list starts at the scroll position of the old one.
    Ref<kdsUpdateScrollView> old = list_.get();
    // The strong reference keeps the old list alive after its removal, since its scroll position
    // is read at the end. On the first call there is no old list and the new one stays at its
    // start.
    background_->removeChild(old);
    list_ =
        addList<kdsUpdateScrollView>(background_, {20, 0, kListWidth, background_->getContentSize().height},
                                     0, rows, E_SCROLL_DIR::Vertical, true, TouchPriority::kWindow);
    auto* strip = list_->getScrollView();
    strip->setDoNotNeedUpdate(true);
    // The strip grows by 12 to leave room above the first row: a length of 600 becomes 612. This
    // comes before VerticalInit(), and the old position is restored last, on the finished strip.
    strip->setContentLength(strip->getContentLength() + kAboveFirstRow);
    strip->VerticalInit(0);
    if (old) strip->setScrollPosition(old->getScrollView()->getPosition());
}
