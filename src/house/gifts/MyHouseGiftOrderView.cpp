/*
 * Lists the gifts that the player has sent and extends the list page by page. Choosing a tab
 * empties the page and requests the first gifts; setViewData then rebuilds all rows from the data
 * store, and the scroll view asks for the following page through RequestUpdate. The tab and the
 * page number are held by the UI and data managers, so requestNextPage needs no view.
 */
#include "house/gifts/MyHouseGiftOrderView.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/Languages.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/gifts/GiftOrderItem.h"
#include "house/home/MyHouseView.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/kdsUpdateScrollView.h"
#include "ui/parts/EmptyList.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kPageRows = 20;

void requestNextPage()
{
    int page = dataManager()->getGiftDataLastPage();
    if (uiManager()->getSelectedGiftOrderSubTabType() == GiftOrderTab::kItems)
        userState()->requestGetGiftList(page);
    else
        userState()->requestCashGiftList(page);
}

Node* addBand(Node* page, const std::string& picture, float top, float height)
{
    auto band = slicedPicture(picture, {page->getContentSize().width, height});
    return place(page, band, {0, top}, Anchor::kTopLeft, 3);
}

}  // namespace

class GiftOrderScrollView : public kdsUpdateScrollView {
public:
    void RequestUpdate() override { requestNextPage(); }
};

void MyHouseGiftOrderView::requestFirstPage(MYHOUSE_GIFTORDER_SUBTAB_TYPE tab)
{
    // Both the tab and the reset must come before the request, which reads the tab and the last
    // page number from the managers.
    uiManager()->setSelectedGiftOrderSubTabType(tab);
    dataManager()->resetGiftData();
    requestNextPage();
}

bool MyHouseGiftOrderView::init()
{
    std::vector<Tab> tabs{houseSubTab("giftList_SubMenu_Tab_01", 0, GiftOrderTab::kCash)};
    // The objects' tab appears when at least one of the two settings is not zero.
    if (UpdateConfig::getGIFT_MILL_BARN() != 0 || UpdateConfig::getGIFT_STRUC_TURE() != 0) {
        float x = dataManager()->getLanguage() == Language::kJapanese ? 254 : 186;
        tabs.push_back(houseSubTab("giftList_SubMenu_Tab_02", x, GiftOrderTab::kItems));
    }
    addTabs(this, this, tabs, &MyHouseGiftOrderView::selectSubTab, GiftOrderTab::kCash, 1)
        ->setCallsAgain(true);
    // Shows what the data store already holds, read as cash gifts. No request is sent from here.
    setViewData(GiftOrderTab::kCash);
    return true;
}

void MyHouseGiftOrderView::selectSubTab(int tab)
{
    replacePage(this, page_, 0);
    // The length belongs to the old tab's rows and would give the new list a wrong starting
    // position.
    shownLength_ = 0;
    requestFirstPage(tab);
}

void MyHouseGiftOrderView::setViewData(MYHOUSE_GIFTORDER_SUBTAB_TYPE tab)
{
    Node* page = replacePage(this, page_, 0);
    float width = page->getContentSize().width - 24;
    auto rows = make<Array>();
    for (auto& gift : all<Dictionary>(dataManager()->getGiftDataList())) {
        auto row = make<GiftOrderItem>(width);
        tab == GiftOrderTab::kItems ? row->setObjectItemInfo(*gift) : row->setCashItemInfo(*gift);
        rows->add(row);
    }
    if (rows->empty()) {
        addEmptyNote(page, "giftList_empty@2x.png", localeText(Text::kNoGiftsSent),
                     {Anchor::kBottom, {0, 230}});
        return;
    }
    auto* view = addList<GiftOrderScrollView>(page, {12, 0, width, 404}, 0, rows, E_SCROLL_DIR::Vertical,
                                              true, TouchPriority::kWindow);
    view->setShades(addBand(page, "giftList_mask_T@2x.png", 412, 42), nullptr);
    addBand(page, "giftList_bottomHide@2x.png", 26, 26);

    auto* list = view->getScrollView();
    list->setDoNotNeedUpdate(!dataManager()->isGiftDataNext());
    // Each row's plate sits 12 higher than its place, so the content grows by the same amount to
    // make room for the top one.
    list->setContentLength(list->getContentLength() + GiftOrderItem::kLift);
    // Up to 20 rows start at 0. With 40 rows, the list starts from the length it had with 20,
    // where the new rows join the old. The new length is stored only afterwards, for the next
    // page.
    list->VerticalInit(rows->count() > kPageRows ? shownLength_ : 0);
    shownLength_ = list->getContentLength();
}
