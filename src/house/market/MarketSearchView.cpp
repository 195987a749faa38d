/*
 * Runs the search window, which shows either the products to search for or the listings found,
 * with the remaining time above them. initList() makes every change of content: it drops the old
 * list and builds the one for the wanted view. The category and the expired flag live in the data
 * manager, so they outlast the window, and the product cells read the flag before they start a
 * search. The timer refreshes that flag along with the text.
 */
#include "house/market/MarketSearchView.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/Languages.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "house/market/SearchTicket.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TimeTexts.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kCategoriesTag = 239, kCategoriesZ = 5;
}  // namespace

bool MarketSearchView::init(int view)
{
    sheet_ = addSheet(this, "slefMarketList_sch_bg@2x.png");
    title_ =
        addOutlinedLabel(sheet_, localeText(Text::kMarketSearchPrompt), fromTop(24, 34), {}, Anchor::kLeft);
    timeBox_ = place(sheet_, "slefMarketList_sch_timeBg@2x.png", fromTopRight(100, 34), Anchor::kRight);
    addButton(sheet_, this,
              {"C_btnClose", fromTopRight(9, -4), &MarketSearchView::DoClose, Anchor::kTopRight,
               TutorialTag::kPanelButton});
    // Needs sheet_ and title_, so both are made first.
    initList(view);
    // The first call fills the box and sets the expired flag at once, without waiting for the
    // timer.
    updateTimeLimit();
    schedule(&MarketSearchView::updateTimeLimit, 1, kForever, 0.1f);
    return true;
}

// After this call the shown time and the expired flag keep their last values.
void MarketSearchView::releaseschedule() { unschedule(&MarketSearchView::updateTimeLimit); }

void MarketSearchView::updateTimeLimit()
{
    SearchTicket ticket = SearchTicket::now();
    bool over = ticket.state == SearchTicket::Over;
    // Set before the check of the box, so the flag stays current even without a box to draw in. An
    // unused ticket counts as not expired.
    dataManager()->setMarketSearchExpired(over);
    if (!timeBox_) return;

    timeBox_->removeAllChildren();
    // Before the first search no time is running, so the box tells the full length instead of a
    // countdown. A default time of 1800 seconds reads as 30 minutes.
    if (ticket.state == SearchTicket::Unused) {
        std::string length =
            localeText(Text::kShortMinutes, dataManager()->getDefaultMarketSearchTime() / 60);
        addLabel(timeBox_, localeText(Text::kMarketSearchTime, length), fromMiddle(0, 0),
                 {.size = 22, .width = 340, .align = Align::Centre, .color = kWhite, .height = 26},
                 Anchor::kMiddle);
        return;
    }
    addLabel(timeBox_, localeText(Text::kMarketSearchEndsIn), {Anchor::kLeft, {20, 0}},
             {.size = 22, .color = kWhite}, Anchor::kLeft);
    addOutlinedLabel(timeBox_, over ? localeText(Text::kEnded) : minutesText(ticket.secondsLeft),
                     {Anchor::kRight, {-18, 0}},
                     {.size = 22, .edge = over ? Ink::kWarningEdge : Ink::kMetEdge}, Anchor::kRight);
}

void MarketSearchView::initList(int view)
{
    // Stored first, because showList() passes it to the new list and DoClose() later decides by
    // it.
    view_ = view;
    discard(list_);
    discard(subtitle_);
    uiManager()->setScrollingShopItemID(kNoItem);
    if (view == SearchView::kProducts) {
        title_->setString(localeText(Text::kMarketSearchPrompt));
        // Changing the category keeps the tabs. They are built again only when the result view has
        // removed them.
        if (!categories_) initSearchingtype();
        return showList(dataManager()->gettillhavenproduct(dataManager()->getMarketSearchType()));
    }
    sheet_->removeChildByTag(kCategoriesTag);
    title_->setString(localeText(Text::kMarketFound));
    Array* found = dataManager()->getMarketPlaceDataList();
    // A search is for one product, so the first listing is enough to name it in the subtitle.
    auto* first = found ? found->at<Dictionary>(0) : nullptr;
    // When nothing was found, the window keeps its title but has neither subtitle nor list.
    if (!first) return;
    subtitle_ = addLabel(
        sheet_, localeText(Text::kMarketOffersOf, dataManager()->getLocaleItemName(first->integer("objSeq"))),
        fromTop(24, 104), {}, Anchor::kLeft);
    showList(found);
}

void MarketSearchView::showList(Ref<Array> records)
{
    list_ = addList<kdsAsyncScrollView>(sheet_, {6, 0, sheet_->getContentSize().width - 6, 428}, 0,
                                        std::move(records), view_, E_SCROLL_DIR::Horizontal, true,
                                        TouchPriority::kBehindMenus, Point());
}

void MarketSearchView::initSearchingtype()
{
    constexpr float kFirst = 12, kToNext = 130, kJapaneseShift = 20;
    std::vector<Tab> tabs;
    for (int kind = GoodsFilter::kAll; kind <= GoodsFilter::kOthers; ++kind) {
        // Tabs stand 130 apart, so kind 2 is at 12 + 2 * 130 = 272. In Japanese the last tab moves
        // 20 further right.
        float x = kFirst + float(kind) * kToNext;
        if (kind == GoodsFilter::kOthers && dataManager()->getLanguage() == Language::kJapanese)
            x += kJapaneseShift;
        tabs.push_back(
            namedTab(formatText("slefMarketList_sch_SubMenu_%02d", kind + 1), fromTop(x, 80), kind));
    }
    categories_ = addTabs(sheet_, this, tabs, &MarketSearchView::selectType,
                          dataManager()->getMarketSearchType(), kCategoriesZ);
    keepTabsLeftOf(categories_.get(), sheet_->getContentSize().width);
    categories_->setCallsAgain(true);
    // initList() finds the tabs by this tag when it changes to the result.
    categories_->setTag(kCategoriesTag);
}

void MarketSearchView::selectType(int category)
{
    // The category must be stored first, since initList() reads it to choose the products.
    dataManager()->setMarketSearchType(category);
    initList(SearchView::kProducts);
}

void MarketSearchView::DoClose()
{
    // Worked out before the window closes, because view_ belongs to the window. Closing a result
    // while time remains leads back to the products for another search. In the other cases the
    // player returns to the market.
    bool searchOn = view_ == SearchView::kResults && !dataManager()->getMarketSearchExpired();
    uiManager()->closeMarketSearchView();
    if (searchOn)
        uiManager()->openMarketSearchView(SearchView::kProducts);
    else
        uiManager()->openMarketView(InventoryTab::kMarket);
}
