/*
 * Builds the house window, a bar of main tabs with one page that is filled anew whenever a tab is
 * selected. Both Show and a tap go through DoSelectedTabButton, which stores the choice here and
 * in the screen manager; DoInitTableView then fills the page according to tab_. init selects no
 * tab, so Show has to follow it before the page has content. Some content arrives later through a
 * reply, and the functions that handle it compare tab_ first, because the player may have moved
 * on.
 */
#include "house/home/MyHouseView.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/Languages.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/coupons/CouponStorage.h"
#include "house/gifts/MyHouseGiftOrderView.h"
#include "house/home/MyHouseUpgradeView.h"
#include "house/storage/MyHouseItemTableViewController.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/screens/UIManager.h"
#include "villager/album/VillagerAlbumView.h"

namespace {

constexpr int kAlbumTag = 1, kUpgradesTag = 2, kGiftOrdersTag = 40000, kCouponsTag = 40001;
constexpr int kContentZ = 100, kArrowZ = 10000;

// One row for each main tab. The tab code is also the button's tag, which is how
// DoSelectedTabButton learns what was tapped. Japanese has its own x positions: the storage tab
// stands at 362 there and at 394 otherwise.
constexpr struct {
    MYHOUSE_TAB_TYPE tab;
    const char* picture;
    float x, japaneseX;
    bool inTutorial;
} kTabs[] = {
    {HouseTab::kHouse, "MyHouse_Menu_Tab_01", 4, 4, true},
    {HouseTab::kAlbum, "MyHouse_Menu_Tab_02", 206, 206, true},
    {HouseTab::kStorage, "MyHouse_Menu_Tab_03", 394, 362, true},
    {HouseTab::kGiftOrders, "MyHouse_Menu_Tab_04", 550, 518, false},
    {HouseTab::kCoupons, "MyHouse_Menu_Tab_05", 728, 673, false},
};

}  // namespace

Tab houseSubTab(const std::string& picture, float x, int tag) { return namedTab(picture, {x, 460}, tag); }

Node* addHouseCards(Node* parent, Ref<Array> records, int cellKind)
{
    return addList<kdsAsyncScrollView>(parent, {0, -14, UINode::getRealWinsize().width, 428}, 0,
                                       std::move(records), cellKind, E_SCROLL_DIR::Horizontal, true,
                                       TouchPriority::kBehindMenus, Point());
}

bool MyHouseView::init()
{
    if (!FullScreenView::init()) return false;
    build({.wall = "house_bg@2x.png", .title = "house_title@2x.png", .closeTag = TutorialTag::kDone});
    bool japanese = dataManager()->getLanguage() == Language::kJapanese;
    std::vector<Tab> tabs;
    for (auto& one : kTabs) {
        // During the tutorial the rows with inTutorial false are skipped, so the bar has three
        // tabs instead of five.
        if (one.inTutorial || !gameManager()->isTutorial())
            tabs.push_back(namedTab(one.picture, {japanese ? one.japaneseX : one.x, kTabTop}, one.tab));
    }
    tabs_ = addTabs<MyHouseTabButton>(this, this, tabs, &MyHouseView::DoSelectedTabButton, kNoTag);
    if (closeButton()) keepTabsLeftOf(tabs_.get(), closeButton()->getPosition().x);
    if (tutorialAt(TutorialStep::kTapNewHouse))
        arrow_ = TutorialArrow::add(this, ArrowPoints::kDown, {300, 560}, kArrowZ);
    return true;
}

Ref<MyHouseView> MyHouseView::shared()
{
    // A weak reference, so the window is freed once its last user lets go, and the next call makes
    // a new one. The local `view` keeps a new window alive until it is returned.
    static Weak<MyHouseView> instance;
    Ref<MyHouseView> view = instance.get();
    if (!view) instance = view = make<MyHouseView>();
    return view;
}

void MyHouseView::Show(Point)
{
    MYHOUSE_TAB_TYPE tab = uiManager()->getSelectedMyHouseTabType();
    if (tab == 0) tab = HouseTab::kHouse;  // the player hasn't chosen a tab yet
    // The remembered tab can be absent from the bar, such as coupons during the tutorial. Nothing
    // is selected then.
    if (!tabs_->getTab(tab)) return;
    click();
    DoSelectedTabButton(tab);
}

void MyHouseView::DoSelectedTabButton(int tab)
{
    bool closing = tutorialAt(TutorialStep::kCloseHouse);
    tabs_->choose(closing && tab != HouseTab::kAlbum ? tab_ : tab);
    if (closing && tab == HouseTab::kAlbum) {
        // The old arrow goes first, so that one arrow shows at a time.
        TutorialArrow::remove(arrow_);
        arrow_ = TutorialArrow::add(this, ArrowPoints::kUp, {getContentSize().width - 60, 442}, kArrowZ);
    }
    // tab_ must change before DoInitTableView, which chooses the page by it. openCouponView,
    // called from there, would also return at once if tab_ still held the previous tab.
    tab_ = tab;
    uiManager()->setSelectedMyHouseTabType(tab);
    DoInitTableView();
}

void MyHouseView::DoInitTableView()
{
    // The new page comes first, since the branches below add their views to page().
    newPage();
    switch (tab_) {
        case HouseTab::kHouse:
            return page()->addChild(make<MyHouseUpgradeView>(), 0, kUpgradesTag);
        case HouseTab::kAlbum:
            return page()->addChild(make<VillagerAlbumView>(), 0, kAlbumTag);
        case HouseTab::kGiftOrders:  // the reply opens the list
            // Adds no view yet. openGiftOrderView does that when the reply comes, if this tab is
            // still selected.
            return MyHouseGiftOrderView::requestFirstPage(GiftOrderTab::kCash);
        case HouseTab::kCoupons:
            return openCouponView();
        default:
            // Reached for the storage tab and for a value without a case of its own.
            addStorageHeader();
            return type_select(MyHouseItemTableViewController::filterToOpen());
    }
}

void MyHouseView::levelChanged()
{
    if (tab_ == HouseTab::kHouse)
        callIf(page()->getChild<MyHouseUpgradeView>(kUpgradesTag), &MyHouseUpgradeView::levelChanged);
}

void MyHouseView::updateViltable()
{
    if (tab_ == HouseTab::kAlbum)
        callIf(page()->getChild<VillagerAlbumView>(kAlbumTag), &VillagerAlbumView::tableReLoad);
}

void MyHouseView::openGiftOrderView()
{
    if (tab_ != HouseTab::kGiftOrders) return;
    // The tag finds a view that an earlier reply has already opened. It then gets the new data, so
    // a second copy isn't stacked on top of it.
    if (auto* gifts = page()->getChild<MyHouseGiftOrderView>(kGiftOrdersTag))
        gifts->setViewData(uiManager()->getSelectedGiftOrderSubTabType());
    else
        page()->addChild(make<MyHouseGiftOrderView>(), kContentZ, kGiftOrdersTag);
    stayBehindOthers(this);
}

void MyHouseView::openCouponView()
{
    if (tab_ != HouseTab::kCoupons) return;
    // Same pattern as the gift orders: an open list is refreshed, and a missing one is created.
    if (auto* coupons = page()->getChild<CouponStorage>(kCouponsTag))
        coupons->setData();
    else
        page()->addChild(make<CouponStorage>(), kContentZ, kCouponsTag);
    stayBehindOthers(this);
}

void MyHouseView::DoCloseButton()
{
    if (uiManager()->getMenuMode() == MenuMode::kTown) uiManager()->releaseEditMode();
    uiManager()->closeMyHouse(false);
}
