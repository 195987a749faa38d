/*
 * Runs the main shop screen: the top tabs, the button for free cash and the page below. type_
 * holds the open tab and is copied to the screen manager, where the lists and cards look it up. A
 * choice of tab ends in DoInitTableView, which replaces the whole page with one that has sub-tabs,
 * a plain list, or a picture when no town extension is left. The cash page and the panel for free
 * cash are held weakly, and updates for them are passed on only while they exist.
 */
#include "shop/main/ShopView.h"

#include "data/codes/Languages.h"
#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/tutorial/TutorialArrow.h"
#include "shop/filters/ShopFilterBar.h"
#include "shop/main/ShopFreeSeedView.h"
#include "shop/main/ShopItemTableViewController.h"
#include "shop/main/ShopPages.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/screens/UIManager.h"

using namespace ShopTab;

namespace {
// The middle of the first card, at 240 + 150 = 390. The tutorial arrows use it, since the cards
// start right of the guide.
constexpr float kFirstCardMiddle = ShopItemTableViewController::kGuideWidth + 150;
}

ShopView::ShopView() = default;
ShopView::~ShopView() = default;

void ShopView::DoInitial()
{
    build({.wall = "shop_bg@2x.png", .title = "shop_title@2x.png"});
    closeSpinnerSoon();
    uiManager()->setnowThalertView(false);  // a question may have been closed without an answer
    // The tabs and the first page both use type_, so it is read before they are built.
    type_ = uiManager()->getSelectedShopTabType();
    addPromotion();
    addTopTabs();
    if (tutorialAt(TutorialStep::kTapField)) pointAt({kFirstCardMiddle, 380});
    if (tutorialAt(TutorialStep::kReadAboutShop)) pointAt({376, 565});
    DoInitTableView(type_);
}

void ShopView::addPromotion()
{
    if (gameManager()->isTutorial() || !dataManager()->getShowPona()) return;
    // On a narrow screen the promotion button moves aside for the money display.
    constexpr float kPurseWidth = 482, kNarrowest = 108;
    const Size screen = getContentSize();
    const float right = screen.width - kPurseWidth;
    const float usual = dataManager()->getLanguage() == Language::kJapanese ? 340 : 262;
    // The button keeps its usual place if at least 108 remains between it and the money display.
    // On a screen 960 wide, right is 478 and x stays 262. On one 800 wide, right is 318 and x
    // becomes 210, which leaves exactly 108.
    const float x = std::min(usual, right - kNarrowest);
    auto* button =
        addButton(this, this, {"Shop_btnPromo_%s.png", fromTop(x, 10), &ShopView::selectTapjoyView}, 4);
    shrinkInto(button, {right - x, screen.height});
}

void ShopView::addTopTabs()
{
    constexpr SHOP_TAB_TYPE kOrder[] = {kCrops,       kBuildings, kTrees,         kObjects,
                                        kBackgrounds, kSocial,    kTownExtension, kCash};
    constexpr float kFirst = 4, kStep = 106;
    std::vector<Tab> tabs;
    for (SHOP_TAB_TYPE tab : kOrder) {
        // The number gives both the picture and the position, so kOrder must match the numbering
        // of the pictures. The first tab is at 4 and the eighth at 4 + 7 * 106 = 746.
        size_t number = tabs.size() + 1;
        tabs.push_back(
            topTab(formatText("Shop_Menu_Tab_%02d", number), kFirst + kStep * float(number - 1), tab));
    }
    tabs_ = addTabs(this, this, tabs, &ShopView::DoOnSelectedTabButton, type_);
    tabs_->setCallsAgain(true);
    if (closeButton()) keepTabsLeftOf(tabs_.get(), closeButton()->getPosition().x);
    // The icons for new items are set on finished tabs, so this needs a second pass after addTabs.
    for (SHOP_TAB_TYPE tab : kOrder) {
        if (dataManager()->isShopTabNewItem(tab)) tabs_->getTab(tab)->setIcon();
    }
}

void ShopView::DoCloseButton() { uiManager()->closeShop(false); }

void ShopView::pointAt(Point at)
{
    constexpr int kArrowZ = 3000;
    arrow_ = TutorialArrow::add(this, ArrowPoints::kDown, at, kArrowZ);
}

// ---------------------------------------------------------------- Tabs

void ShopView::DoOnSelectedTabButton(Node* tab)
{
    tabs_->choose(type_);  // keeps the old tab selected until the new one opens
    // While a question is open, a press on a tab has no effect. This is why DoInitial resets the
    // flag: one left over from an earlier question would block the tabs.
    if (uiManager()->getnowThalertView()) return;
    uiManager()->setScrollingShopItemID(kNoItem);
    if (!gameManager()->isTutorial()) return DoSelectedTabButton(tab->getTag());

    TutorialArrow::remove(arrow_);
    if (!tutorialAt(TutorialStep::kChooseObjectTab)) return;
    // The sub-tab and the item are set before the page is built, because the page reads both. The
    // item replaces the kNoItem set above, so the list opens at the decoration.
    uiManager()->setSelectedObjectShopTabType(kObjects);
    uiManager()->setScrollingShopItemID(TutorialObject::kDecoration);
    if (tab->getTag() != kObjects) return;
    DoSelectedTabButton(kObjects);
    // The arrow is set after the page has opened and points at its first card. The tutorial moves
    // on only after that.
    pointAt({kFirstCardMiddle, 340});
    gameManager()->tutorialNextStep();
}

void ShopView::DoSelectedTabButton(SHOP_TAB_TYPE tab)
{
    type_ = tab;
    // The lists take their scroll memory and their card class from this value, so it must be set
    // before the page is built.
    uiManager()->setSelectedShopTabType(tab);
    tabs_->choose(tab);
    DoInitTableView(tab);
}

void ShopView::DoInitTableView(SHOP_TAB_TYPE tab)
{
    // Both pointers are cleared before the page is replaced, so a later update cannot reach the
    // page that was shown before.
    objectPage_.reset();
    cashPage_.reset();
    Node* body = newPage();
    dataManager()->setRemainCheckEcoPoint();
    if (tab == kObjects) {
        objectPage_ = place(body, make<ObjectShopView>(), {0, 0}, Anchor::kBottomLeft);
    } else if (isCashList(tab)) {
        cashPage_ = place(body, make<CashShopView>(), {0, 0}, Anchor::kBottomLeft);
    } else if (tab == kBackgrounds) {
        body->addChild(make<BgShopView>());
    } else if (tab == kTownExtension && dataManager()->getShopItemList(tab)->empty()) {
        place(body, "expand_lableMax@2x.png", {Anchor::kBottom, {0, 240}}, Anchor::kMiddle);
    } else {
        // The filter bar and the list share one body, so a changed filter rebuilds both. The
        // callback reads type_ when it runs. The tutorial shows the crops without a filter bar.
        if ((tab == kCrops || tab == kBuildings) && !gameManager()->isTutorial())
            ShopFilterBar::add(body, tab, {this, [this] { DoInitTableView(type_); }});
        ShopItemTableViewController::add(body, tab);
    }
}

void ShopView::levelChanged() { DoInitTableView(type_); }

void ShopView::updateCashShopView(SHOP_TAB_TYPE tab)
{
    callIf(cashPage_.get(), &CashShopView::updateCashShopView, tab);
}

// ---------------------------------------------------------------- Free cash

void ShopView::selectTapjoyView() { userState()->requestFreeSeed(); }

void ShopView::openTapjoyView(bool, int today, int most)
{
    // An open panel is closed first, so there is one at a time and it shows the new counts.
    if (freeSeeds_) freeSeeds_->close();
    freeSeeds_ = addPopover<ShopFreeSeedView>(this, today, most);
}

void ShopView::tapJoyShopBtnRefresh()
{
    callIf(freeSeeds_.get(), &ShopFreeSeedView::videoWallBtnStatusCheck);
}
void ShopView::tapJoyShopTimeLabel(int seconds)
{
    callIf(freeSeeds_.get(), &ShopFreeSeedView::tapJoyShopTimeLabel, seconds);
}
