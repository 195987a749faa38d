/*
 * Lists the received proposals and fetches further pages as the player scrolls. RequestUpdate
 * stores the scroll position and requests the next page. initRequestList then builds a new list
 * from the whole data store and continues at the stored position, so the data store and not the
 * old list carries the state between pages.
 */
#include "social/couple/CoupleReqeustView.h"

#include <ranges>

#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "social/couple/CouplePanel.h"
#include "social/couple/CoupleReqestItem.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsUpdateScrollView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Size kList{754, 460};
// The list is placed by its lower left corner, which lies 62 + 460 = 522 below the panel's top.
constexpr Spot kListCorner = fromTop(22, 62 + kList.height);

class ReceiveCoupleListView : public kdsUpdateScrollView {
public:
    void RequestUpdate() override
    {
        auto* rows = getScrollView();
        // Saved before the request, because initRequestList discards this list and hands the
        // stored length to its successor.
        dataManager()->setScrollBarPosition(ScrollMemory::kProposals, {rows->getContentLength()});
        // With no further page, the list is told to stop asking.
        if (!dataManager()->getIsNextRequestCouple()) return rows->setDoNotNeedUpdate(true);
        // The page follows from what is already loaded: if a page had 10 rows, a total of 20 would
        // give 20 / 10 + 1 = 3.
        userState()->requestgetCoupleInfo(rows->getTotalScreens() / kRowsInPage + 1);
    }
};

}  // namespace

bool CoupleReqeustView::init()
{
    constexpr int kShadeZ = 7;
    panel_ = addCoupleStatsPanel(this, localeText(Text::kProposalsReceived), 21, [this] { doCloseButton(); });
    // Both shades must exist before initRequestList, which connects them to the list.
    topShade_ = addShade(panel_, "invite_mask_T@2x.png", fromTop(22, 62), kList.width, kShadeZ);
    topShade_->setAnchorPoint(Anchor::kTopLeft);
    bottomShade_ = addShade(panel_, "invite_mask_B@2x.png", kListCorner, kList.width, kShadeZ);
    initRequestList();
    return true;
}

void CoupleReqeustView::initRequestList()
{
    auto* data = dataManager();
    discard(list_);
    auto rows = make<Array>();  // the list is filled from its bottom row up
    const auto proposals = all<Dictionary>(data->getReceivedCoupleData());
    // Proposals A, B, C are added as C, B, A, which puts A at the top.
    for (auto& proposal : proposals | std::views::reverse) {
        auto row = make<CoupleReqestItem>();
        row->setIteminfo(proposal.get());
        rows->add(row);
    }
    auto* list = addList<ReceiveCoupleListView>(panel_, {kListCorner.on(panel_), kList}, 0, rows,
                                                E_SCROLL_DIR::Vertical, true, TouchPriority::kWindow);
    list->continueAt(data->getScrollBarPosition(ScrollMemory::kProposals).offset,
                     data->getIsNextRequestCouple());
    list->setShades(topShade_, bottomShade_);
    list_ = list;
    stayBehindOthers(this);
}

void CoupleReqeustView::doCloseButton() { uiManager()->closeCoupleRequestView(); }
