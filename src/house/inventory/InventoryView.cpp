/*
 * Opens the inventory window and switches between its tabs. A tap goes through selectTab to
 * initPanel, which empties content_ and calls the builder of the new tab, while the frame, the tab
 * bar and the type button stay. doInitial requests the stall and the market before it builds
 * anything, and updateView rebuilds the current tab when new data makes that necessary. The chosen
 * tab is kept in tab_, which the builders and the timers read.
 */
#include "house/inventory/InventoryView.h"

#include "data/codes/HouseCodes.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/kit/Kit.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kTabsZ = 5;

Tab sheetTab(INENTORY_TAB tab, float fromRight)
{
    // The tab's number is part of the picture name: 2 gives "inven_Menu_Tab_02".
    return namedTab(formatText("inven_Menu_Tab_%02d", tab), fromTopRight(fromRight, -18), tab,
                    Anchor::kTopRight);
}

}  // namespace

void InventoryView::doInitial(INENTORY_TAB tab)
{
    // Set ahead of initPanel because MakeTab marks tab_ as the chosen tab.
    tab_ = tab;
    getRegiMarketItem();
    getMarketPlaceItem();
    schedule(&InventoryView::updateTimeLimit, 1, kForever, 0.1f);
    schedule(&InventoryView::followStall, 60);

    rise("storage_bg@2x.png");
    place(sheet(), "inven_title@2x.png", fromTop(8, -32));
    MakeTab();
    // Must come before initPanel: it settles the stored filter that the goods list reads, and
    // initPanel shows or hides the button.
    if (!gameManager()->isTutorial()) addTypeButton();
    content_ = place(sheet(), make<Node>(), {0, 0}, Anchor::kBottomLeft);
    content_->setContentSize(sheet()->getContentSize());
    initPanel(tab);
    // Comes after initPanel, since the arrow for choosing an item needs goodsList_.
    showArrow();
}

void InventoryView::MakeTab()
{
    if (gameManager()->isTutorial() || dataManager()->isGuestMode() || !UpdateConfig::getMARKET_SYSTEM())
        return;
    // Removing the old bar first lets MakeTab run again to renew the count on the badge.
    discard(tabs_);
    tabs_ = addTabs(sheet(), this,
                    {sheetTab(InventoryTab::kGoods, 403), sheetTab(InventoryTab::kStall, 251),
                     sheetTab(InventoryTab::kMarket, 99)},
                    &InventoryView::selectTab, tab_, kTabsZ);
    tabs_->setCallsAgain(true);

    const char* name = "inven_lableSelfMarket_Count@2x.png";
    int listingsLeft = dataManager()->getRegiMarketLimit();
    auto* badge =
        place(tabs_->getTab(InventoryTab::kStall), listingsLeft < 1 ? greyPicture(name) : picture(name),
              fromTopRight(34, 0), Anchor::kMiddle, 1);
    addCaption(badge, std::to_string(listingsLeft));
    stayBehindOthers(this);
}

void InventoryView::Market(INENTORY_TAB tab)
{
    click();
    selectTab(tab);
}

void InventoryView::selectTab(int tab)
{
    if (tab == InventoryTab::kMarket && dataManager()->getUserLevel() < kMarketLevel)
        gameManager()->showMarketLevelError();
    else
        initPanel(tab);
    // When the market is refused, tab_ has not changed, so this puts the bar back on the tab that
    // is really shown.
    if (tabs_) tabs_->choose(tab_);
}

void InventoryView::updateView()
{
    // A stall in which nothing has changed keeps its scroll position.
    if (tab_ != InventoryTab::kGoods && !showsPresentStall()) initPanel(tab_);
}

void InventoryView::initPanel(INENTORY_TAB tab)
{
    // Set before the builders run: initInventyItem and updateTimeLimit return at once if tab_ is
    // not theirs.
    tab_ = tab;
    dataManager()->setRegiSlot(kNoStallSlot);
    // The ticket tip is a child of the window, not of content_, so clearing content_ would leave
    // it open.
    doCloseInstanceSearch();
    content_->removeAllChildren();
    if (typeButton_) typeButton_->setVisible(tab == InventoryTab::kGoods);
    if (tab == InventoryTab::kStall)
        MarketPanelSetting();
    else if (tab == InventoryTab::kMarket)
        MarketSearchSetting();
    else
        InvenPanelSetting();
    stayBehindOthers(this);
}

void InventoryView::addHint(const std::string& key, float down, float width, float left)
{
    addLabel(content_, localeText(key), fromTop(left, down), {.size = 22, .width = width, .height = 24});
}

void InventoryView::addValueBox(const std::string& picture, float down, const std::string& caption)
{
    // One box serves all three tabs, for the value of the goods, the used slots or the time left.
    // Each builder makes it anew after content_ has been cleared.
    valueBox_ = place(content_, picture, fromTopRight(6, down), Anchor::kTopRight);
    addLabel(valueBox_, localeText(caption), {Anchor::kLeft, {-6, 0}}, {.size = 22}, Anchor::kRight);
    valueLabel_ = addLabel(valueBox_, "", {Anchor::kLeft, {10, 0}}, {.size = 22}, Anchor::kLeft);
}

void InventoryView::showArrow()
{
    hideArrow();
    if (tutorialAt(TutorialStep::kCloseInventory) || tutorialAt(TutorialStep::kCloseAfterSale))
        arrow_ = TutorialArrow::add(this, ArrowPoints::kDown, fromTopRight(45, -45).on(sheet()));
    else if (tutorialAt(TutorialStep::kChooseItem) && goodsList_)
        arrow_ = TutorialArrow::add(this, ArrowPoints::kDown, {60, 268});
}

void InventoryView::hideArrow() { TutorialArrow::remove(arrow_); }

void InventoryView::willSink()
{
    discard(goodsList_);
    hideArrow();
}

void InventoryView::closePanel() { uiManager()->closeMarketView(); }
