/*
 * Builds the window that sells random boxes and packages: a row of top tabs, below it one page
 * with sub-tabs, and on that page a row of cards. A tap on a top tab stores the choice in the
 * screen manager, empties the page, and then either requests a list that isn't loaded or builds
 * the page from it. The two pages differ in their tabs, card class and scroll memory but fill
 * their rows through the same addBoxes(). A reward view can lie over the window, and the close
 * button is disabled until it is closed.
 */
#include "shop/boxes/RandomBoxView.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/boxes/MultiShopItem.h"
#include "shop/boxes/RandomBoxItem.h"
#include "shop/boxes/RandomBoxItem_new.h"
#include "shop/boxes/RandomBoxRewardView.h"
#include "ui/kit/Kit.h"
#include "ui/lists/CardList.h"
#include "ui/screens/UIManager.h"

namespace {

// Index of the card that a link has asked for; -1 keeps the scroll position that the player left.
int firstCard(const Array* boxes, const CardRow& row)
{
    if (uiManager()->getScrollingShopItemID() < 0) return -1;
    // Only the box list is searched for the item. Packages, a null list and an ID without a match
    // fall through to the stored offset.
    for (int i = 0; boxes && row.memory == ScrollMemory::kBoxes && i < boxes->count(); ++i) {
        if (boxes->at<THRandomBox>(i)->getGid() == uiManager()->getScrollingRandomItemID()) return i;
    }
    // Turns the stored offset into a card index, counting each card with a gap of 8. At a card
    // width of 192, an offset of -650 gives 650 / 200 = 3.25, so card 3.
    float offset = dataManager()->getScrollBarPosition(row.memory, row.slot).offset;
    return int(std::abs(offset) / (row.card.width + 8));
}

template <class BoxCard>
void addBoxes(Node* page, const Array* boxes, CardRow row)
{
    row.firstCard = firstCard(boxes, row);
    row.fixed = gameManager()->isTutorial();
    addCards(page, boxes, row, [](Object* box) {
        auto card = make<BoxCard>();
        return card->setIteminfo(as<THRandomBox>(box)) ? card : nullptr;
    });
}

}  // namespace

bool RandomBoxShopView::init()
{
    const Tab tabs[] = {subTab("ranbox_SubMenu_01", 0, BoxSale::kAny),
                        subTab("ranbox_SubMenu_02", 96, BoxSale::kDiscount),
                        subTab("ranbox_SubMenu_03", 270, BoxSale::kBulk),
                        subTab("ranbox_SubMenu_04", 436, BoxSale::kLimited)};
    build(tabs, uiManager()->getSelectedRandomBoxShopTabType());
    return true;
}

void RandomBoxShopView::remember(int sale) { uiManager()->setSelectedRandomBoxShopTabType(sale); }

void RandomBoxShopView::addList(Node* page, int sale)
{
    // The reference that owns the list is a temporary. It lives until this whole call has ended,
    // so the raw pointer stays valid while the cards are made.
    addBoxes<RandomBoxItem_new>(
        page, dataManager()->getRandomBoxListWithType(sale).get(),
        {.card = pictureSize("ranbox_item_bg@2x.png"), .memory = ScrollMemory::kBoxes, .slot = sale});
}

bool MultishopView::init()
{
    const Tab tabs[] = {subTab("ranbox_SubMenu_01", 0, PackageTab::kAll),
                        subTab("package_SubMenu_01", 96, PackageTab::kGold),
                        subTab("package_SubMenu_02", 232, PackageTab::kHearts),
                        subTab("package_SubMenu_03", 366, PackageTab::kCash)};
    build(tabs, uiManager()->getSelectedMultiBoxShopTabType());
    return true;
}

void MultishopView::remember(int tab) { uiManager()->setSelectedMultiBoxShopTabType(tab); }

void MultishopView::addList(Node* page, int tab)
{
    Ref<Array> packages = dataManager()->getPackageBoxListWithType(tab);
    auto currency = Coding::kPackageTab.decode(tab);
    addBoxes<MultiShopItem>(page, packages,
                            {.card = pictureSize("package_item_bg@2x.png"),
                             .memory = ScrollMemory::kPackages,
                             .slot = currency ? Coding::kBox.encode(*currency) : 0});
    if (!packages || packages->empty())
        place(page, "package_def@2x.png", {Anchor::kBottom, {0, 236}}, Anchor::kMiddle);
}

void RandomBoxView::DoInitial()
{
    build({.wall = "gacha_bg@2x.png", .floor = "gacha_bgB@2x.png", .title = "gacha_title@2x.png"});
    closeSpinnerSoon();
    int tab = uiManager()->getSelectedRandomBoxTabType();
    addTabs(
        this, this,
        {topTab("gacha_Menu_Tab_01", 4, BoxTab::kBoxes), topTab("gacha_Menu_Tab_02", 186, BoxTab::kPackages)},
        &RandomBoxView::DoSelectedTabButton, tab)
        ->setCallsAgain(true);
    // Goes straight to the page, because DoSelectedTabButton() would clear the item to scroll to
    // before firstCard() could read it.
    DoInitTableView(tab);
}

// A tab whose list hasn't been loaded stays empty. The reply with the list opens the window again.
void RandomBoxView::DoSelectedTabButton(int tab)
{
    uiManager()->setScrollingShopItemID(kNoItem);
    uiManager()->setSelectedRandomBoxTabType(tab);
    // Emptied before the lists are checked, so the cards of the previous tab don't remain while a
    // request is under way.
    newPage();
    if (tab == BoxTab::kBoxes && !dataManager()->getRandomBoxList())
        userState()->requestGetRandomBoxList();
    else if (tab == BoxTab::kPackages && !dataManager()->getPackageBoxList())
        userState()->requestGetPackageList();
    else
        DoInitTableView(tab);
}

void RandomBoxView::DoInitTableView(int tab)
{
    if (tab == BoxTab::kBoxes) newPage()->addChild(make<RandomBoxShopView>());
    if (tab == BoxTab::kPackages) newPage()->addChild(make<MultishopView>());
}

void RandomBoxView::DoCloseButton() { uiManager()->closeRandomBox(false); }

void RandomBoxView::openRandomBoxRewardView(Array* rewards, Point at)
{
    // Removes a reward view that is still open, so there is one at most. This also enables the
    // close button, which is why it must come before the button is disabled below.
    closeRandomBoxRewardView();
    rewards_ = place(this, make<RandomBoxRewardView>(rewards, at), {0, 0}, Anchor::kBottomLeft, 100);
    callIf(closeButton(), &MenuItem::setEnabled, false);
}

void RandomBoxView::closeRandomBoxRewardView()
{
    callIf(closeButton(), &MenuItem::setEnabled, true);
    discard(rewards_);
}
