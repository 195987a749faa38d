/*
 * Runs the members' shop and its tabs. Opening the shop, pressing a tab, gaining a level and
 * choosing an order all end in DoInitTableView(), which puts the list of the current tab on a new
 * page. A list is made when it is first needed and then kept in lists_. dropList() gives it up and
 * stores its scroll position, which makeList() reads again. The chosen tab and orders are stored
 * in uiManager(), outside this view.
 */
#include "shop/vip/VipShop.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/filters/FilterViews.h"
#include "shop/main/ShopPages.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TimeTexts.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsAsyncUpdateScrollView.h"
#include "ui/parts/EmptyList.h"
#include "ui/parts/FilterBadges.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/screens/UIManager.h"

using namespace VipTab;

VipShop::VipShop() = default;
VipShop::~VipShop() = default;

bool VipShop::init(VIPSHOP_TYPE)
{
    constexpr float kFirstTab = 4, kTabStep = 178;
    build({.wall = "vipShop_bg@2x.png", .floor = "gacha_bgB@2x.png", .title = "vipShop_title@2x.png"});
    if (dataManager()->unionMember()) addTimePanel();
    std::vector<Tab> tabs;
    // The pictures are numbered from 1. Tab 0 uses vipShop_Menu_Tab_01 with an offset of 4, and
    // tab 2 uses vipShop_Menu_Tab_03 with 4 + 2 * 178 = 360.
    for (int tab = 0; tab < kCount; ++tab)
        tabs.push_back(
            topTab(formatText("vipShop_Menu_Tab_%02d", tab + 1), kFirstTab + kTabStep * float(tab), tab));
    // The tab is an index into lists_ and cashOfLists_, so a stored value out of range must not
    // get through. A value of -1 becomes 0.
    tab_ = std::clamp(uiManager()->getSelectedVipTab(), 0, kCount - 1);
    TabBar* bar = addTabs(this, this, tabs, &VipShop::DoSelectedTabButton, tab_);
    bar->setCallsAgain(true);
    if (timePanel_) keepTabsLeftOf(bar, timePanel_->getPosition().x);
    DoInitTableView();
    return true;
}

void VipShop::DoCloseButton()
{
    dataManager()->setLastOpenshop(LastShop::kMain);
    uiManager()->closeVipShop(false);
}

void VipShop::onExit()
{
    // Stores the scroll positions, so that the lists start at the same place when the shop is
    // opened again.
    dropLists();
    FullScreenView::onExit();
}

void VipShop::levelChanged()
{
    // The cards test the level only when they are made, so the kept lists would still show the old
    // locks.
    dropLists();
    DoInitTableView();
}

// ---------------------------------------------------------------- Membership

void VipShop::addTimePanel()
{
    timePanel_ = place(this, pictureOrBlank("vipShop_timeBg@2x.png"), fromBottomRight(244, 542));
    addOutlinedLabel(timePanel_.get(), localeText(Text::kTimeLeftIs, ""), {Anchor::kTop, {0, -16}},
                     {.edge = Ink::kUrgentEdge}, Anchor::kTop);
    remainLabel_ = addOutlinedLabel(
        timePanel_.get(), "", fromMiddle(0, 0),
        {.width = 204, .align = Align::Centre, .color = Ink::kClock, .edge = Ink::kUrgentEdge}, Anchor::kTop);
    schedule(&VipShop::updateTimeLimit, 1, kForever, 0.1f);
    // The first scheduled call comes after a short delay, so the empty label is filled here.
    updateTimeLimit();
}

void VipShop::updateTimeLimit()
{
    if (dataManager()->unionMember())
        return remainLabel_->setString(
            largestUnitText(dataManager()->getUnionExpireTime() - serverSeconds()));
    // The membership can end while the shop is open. The timer must stop together with the panel,
    // because the next call would find neither the panel nor the label.
    unschedule(&VipShop::updateTimeLimit);
    timePanel_->removeFromParent();
}

// ---------------------------------------------------------------- Lists

void VipShop::DoSelectedTabButton(int tab)
{
    tab_ = tab;
    uiManager()->setSelectedVipTab(tab);
    DoInitTableView();
}

void VipShop::DoInitTableView()
{
    // The cards read this value in checkRequirements(), so it is set before a list is made.
    dataManager()->setRemainCheckEcoPoint();
    uiManager()->setScrollingShopItemID(kNoItem);
    // The kept lists leave the old page before newPage() is called. Unlike dropList(), this passes
    // false, because the lists will be shown again.
    for (auto& list : lists_) {
        if (list) list->removeFromParent(false);
    }
    Node* body = newPage();
    Ref<Array> records =
        tab_ == kBoxes ? Ref<Array>(dataManager()->getVipRandomBoxList()) : dataManager()->getUnionShopItem();
    // The reply opens the shop again, unless the player has left it. So the shop must be open at the request.
    if (tab_ == kBoxes && !records) return scheduleOnce(&VipShop::requestBoxes, 0);

    // The player may be able to pay for more than when the list was made.
    const int cash = dataManager()->getUserCash();
    int& cashOfList = cashOfLists_[size_t(tab_)];
    // A list made with 50 cash is dropped at 60 but kept at 30. A lower balance needs no new list,
    // because VipShopItem::tapped() checks the money again.
    if (cash > cashOfList) dropList(tab_);
    auto& list = lists_[size_t(tab_)];
    // Missing or empty records leave the slot empty, so the next call tries again.
    if (!list && records && !records->empty()) {
        list = makeList(records);
        cashOfList = cash;
    }
    if (list)
        body->addChild(list);
    else if (tab_ != kBoxes)
        showEmptyList(body);
    if (tab_ == kBuildings || tab_ == kObjects)
        showSortBadge(addSortButton(body, kSubTabTop, {this, &VipShop::showObjectSortView}), sortType(),
                      SortedList::Members);
}

void VipShop::requestBoxes() { userState()->requestGetVipRandomBoxList(); }

Ref<kdsAsyncUpdateScrollView> VipShop::makeList(Ref<Array> records) const
{
    // The boxes have a single stored position. The other lists use a slot that scrollSlot()
    // chooses, so each order can have its own position.
    float x = tab_ == kBoxes
                  ? float(uiManager()->getScrollingVipRandomPoz())
                  : dataManager()->getScrollBarPosition(ScrollMemory::kVipShop, scrollSlot(tab_)).offset;
    auto list = make<kdsAsyncUpdateScrollView>();
    list->setContentSize({getContentSize().width, 480});
    list->setPosition(0, -14);
    list->initWithLayers(std::move(records), tab_ == kBoxes ? kVipRandomCell : kVipShopCell,
                         E_SCROLL_DIR::Horizontal, true, TouchPriority::kBehindMenus, {x, 0});
    list->getScrollView()->setDoNotNeedUpdate(true);
    return list;
}

void VipShop::dropLists()
{
    for (VIPSHOP_TYPE tab : {kBuildings, kObjects, kCash, kBoxes}) dropList(tab);
}

void VipShop::dropList(VIPSHOP_TYPE tab)
{
    auto list = std::exchange(lists_[size_t(tab)], nullptr);
    // A list that was not made has no position to store, and the one stored earlier stays valid.
    if (!list) return;
    float x = list->getScrollView()->getPosition().x;
    if (tab == kBoxes)
        uiManager()->setScrollingVipRandomPoz(int(x));
    else
        dataManager()->setScrollBarPosition(ScrollMemory::kVipShop, {x, 0}, scrollSlot(tab));
    list->removeFromParent();
}

// The cash list has no sort button, so it uses one fixed slot.
int VipShop::scrollSlot(VIPSHOP_TYPE list) const { return list == kCash ? ShopSort::kAsLoaded : sortType(); }

// ---------------------------------------------------------------- Order

SHOPSORT_ENUM VipShop::sortType() const
{
    return tab_ == kBuildings ? uiManager()->getSelectedVipShopTabSortType()
                              : uiManager()->getSelectedVipObjTabSortType();
}

void VipShop::showObjectSortView()
{
    Call<int> chosen(this, &VipShop::chooseSort);
    if (tab_ == kBuildings)
        addPopover<ShopCropTypeView>(this, chosen);
    else
        addPopover<ObjectSortView>(this, chosen);
}

void VipShop::chooseSort(SHOPSORT_ENUM sort)
{
    // The list must go before the order changes. dropList() stores the position under sortType(),
    // which still gives the old order here. The slot of the new order is then reset, so its list
    // does not start at an old position.
    dropList(tab_);
    if (tab_ == kBuildings)
        uiManager()->setSelectedVipShopTabSortType(sort);
    else
        uiManager()->setSelectedVipObjTabSortType(sort);
    dataManager()->setScrollBarPosition(ScrollMemory::kVipShop, {}, sort);
    DoInitTableView();
}
