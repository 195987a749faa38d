/*
 * Runs the friends window with its four tabs: all friends, favourites, followers and today's
 * visitors. A tap on a tab and a refresh from outside both end in showTab(), which updates the
 * controls, the text line and the list in turn. Each tab has a page that keeps its list and scroll
 * position; a tab change only detaches the list, while updateView() throws the lists away and
 * builds anew from the stores. Friends and followers arrive in pages, the other two lists are
 * complete. Edit mode lives in the game manager and is switched off on opening and closing.
 */
#include "social/friends/SocialFriendsView.h"

#include "data/codes/Languages.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/records/social/FriendItem.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "social/friends/FriendCells.h"
#include "social/friends/FriendPanels.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TabBar.h"
#include "ui/kit/TimeTexts.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/lists/kdsAsyncUpdateScrollView.h"
#include "ui/parts/EmptyList.h"
#include "ui/screens/UIManager.h"

namespace {

using namespace SocialTab;

// kText, kMissing and kTextEnd mark the pieces of the text line, which are removed together.
enum Tag { kText = 100, kCountBox, kMissing = 110, kTextEnd = 120, kEdit = 156, kRefresh };
// The reward panel has the same number as the first tab's list, 200. They don't clash, because the
// panel is a child of the text and the list a child of the window.
enum ButtonTag { kRewardPanel = 200, kSort = 205, kSortIcon, kQuestion, kSortMenu };
constexpr int kButtonZ = 5, kTextZ = 7, kPageSize = 20;
constexpr float kSlide = 0.3f;

// Indexed by the tab, in the order of the tabs.
constexpr struct {
    // Tabs count from 1, so the row of a tab is at tab - 1.
    const char *text, *emptyPicture, *emptyText;
    int cell, listTag;
} kTabs[] = {
    {Text::kFriendGoalsReached, "friends_lableDef@2x.png", Text::kNoFriends, kFriendCell, 200},
    {Text::kFavouriteFriends, "friends_lableFavoriteDef@2x.png", Text::kNoFavourites, kFavoriteCell, 203},
    {Text::kFollowersHint, "friends_lableFollowerDef@2x.png", Text::kNoFollowers, kAddFriendCell, 202},
    {Text::kVisitorsOfToday, "friends_lableTodayDef@2x.png", Text::kNoVisitors, kTodayCell, 204},
};

// A list that requests its next page when the player pulls it past its end.
class PagedFriendList : public kdsAsyncUpdateScrollView {
public:
    virtual bool hasMore() const = 0;
    virtual void requestMore() = 0;
    // When no page is left, the scroll view is told to stop asking. Otherwise the next page is
    // requested first and the view updated after that.
    void RequestUpdate() override
    {
        if (!hasMore()) return getScrollView()->setDoNotNeedUpdate(true);
        requestMore();
        getScrollView()->UpdateFriendsData();
    }
};

class SocialFriendsViewController : public PagedFriendList {
    bool hasMore() const override { return socialManager()->hasMoreFriends(); }
    void requestMore() override { socialManager()->requestMoreFriends(); }
};

class SocialFriendsFollowerViewConroller : public PagedFriendList {
    bool hasMore() const override { return socialManager()->hasMoreFollowers(); }
    void requestMore() override { socialManager()->requestMoreFollowers(); }
};

// A list that hasn't been loaded counts as empty.
int countOf(const Ref<Array>& players) { return players ? players->count() : 0; }

// All columns of the first tab: the game's own neighbour with the button to the invite window, the partner in
// a column alone, then the other friends.
Ref<Array> allFriends()
{
    auto neighbour = make<FriendItem>(), invite = make<FriendItem>();
    neighbour->setIsZarer();
    neighbour->setFUid(kNpcNeighbourId);
    neighbour->setFNick(localeText(Text::kOldNeighbour));
    invite->setInviteMode();
    invite->setFNick(localeText(Text::kInviteTile));

    auto entries = make<Array>(), others = make<Array>();
    entries->add(neighbour);
    entries->add(invite);
    const Dictionary* couple = dataManager()->getCoupleData();
    Ref<Array> friends = dataManager()->getFriendsInfo();
    for (auto& item : *friends) {
        auto* player = as<FriendItem>(item);
        // The flag is set anew on each friend, because the other tabs clear it on their records
        // and the partner may have changed.
        player->setIsCouple(couple && couple->view("fuid") == player->getFUid());
        (player->isCouple() ? entries : others)->add(item);
        // The empty node fills the lower half of the partner's column. Friends A, partner P and B
        // give neighbour and invite, P and the empty node, A and B: three columns.
        if (player->isCouple()) entries->add(make<Node>());
    }
    entries->addAll(others);
    return entries;
}

Ref<Array> playersOf(SOCIAL_TAB_TYPE tab)
{
    if (tab == kAll) return allFriends();
    Ref<Array> players = tab == kFavorites   ? dataManager()->getFavoriteList()
                         : tab == kFollowers ? socialManager()->getFollowersInfo()
                                             : Ref<Array>(dataManager()->getRecentVisitors());
    // On this tab the partner shares a column with another player.
    for (int i = 0; i < countOf(players); ++i) players->at<FriendItem>(i)->setIsCouple(false);
    return players;
}

int totalOf(SOCIAL_TAB_TYPE tab)
{
    // Friends and followers may be loaded only in part, so their totals come from separate
    // counters and not from the length of the list.
    if (tab == kAll) return dataManager()->getFriendCount();
    if (tab == kFollowers) return dataManager()->getFollowerCount();
    return countOf(tab == kFavorites ? dataManager()->getFavoriteList()
                                     : Ref<Array>(dataManager()->getRecentVisitors()));
}

// The number of friends at which the next bonus is paid; 0: none is left.
int nextMilestone()
{
    Ref<Array> table = dataManager()->getFriendBonusList();
    // A gift for a friend who came by a proposal is paid later, by letter.
    const int reached = std::max(dataManager()->getFRewardCount(), dataManager()->getFriendCount());
    // The first row above the reached number wins, so the table has to be in rising order. With
    // milestones 10, 30 and 50, a last paid gift at 30 and 25 friends, reached is 30 and the
    // result is 50.
    for (int i = 0; i < countOf(table); ++i) {
        auto* row = table->at<Dictionary>(i);
        if (row && row->integer("Friendnum") > reached) return row->integer("Friendnum");
    }
    return 0;
}

const char* sortIcon(SOCIAL_TAB_TYPE tab)
{
    // The first tab and the favourites remember their order separately. Sorting by level, or an
    // unknown order, gets the level icon.
    switch (tab == kFavorites ? uiManager()->getSelectedSocialFavoriteSortType()
                              : uiManager()->getSelectedSocialAllSortType()) {
        case SocialSort::kLastSeen:
            return "friends_btnCate_iconKakao@2x.png";
        case SocialSort::kMutual:
            return "friends_item_f_crossFriend@2x.png";
        case SocialSort::kHeartsLeft:
            return "friends_item_f_heart@2x.png";
        case SocialSort::kFarmStay:
            return "friends_item_f_help@2x.png";
        default:
            return "C_StatusIcon_Lv@2x.png";
    }
}

void showIf(Node* node, bool shown)
{
    if (node) node->setVisible(shown);
}

}  // namespace

SocialFriendsView::SocialFriendsView() = default;
SocialFriendsView::~SocialFriendsView() = default;

// ---------------------------------------------------------------- Building

bool SocialFriendsView::init()
{
    // Switched off before any tile is built, because a new tile reads the mode to decide whether
    // its delete button shows.
    gameManager()->setEditmode(false);
    // The frame creates the tab bar and the controls create the counter. Selecting a tab uses
    // both, so it comes last.
    addFrame();
    addControls();
    click();
    selectTab(kAll);
    return true;
}

void SocialFriendsView::addFrame()
{
    const Size screen = UINode::getRealWinsize();
    auto* background = place(this, pictureOrBlank("friends_bg@2x.png"), {0, 0}, Anchor::kBottomLeft);
    stretchTo(background, {screen.width, background->getContentSize().height});
    // The window is as wide as the screen but only as high as its background, and the parts below
    // are placed by this size.
    setContentSize({screen.width, background->getContentSize().height});

    // A tap on the town above the window closes it.
    if (auto* above = addButton(
            this, this, {"Screen_Hide_Bg.png", {0, screen.height + 80}, &SocialFriendsView::doCloseButton},
            -1)) {
        stretchTo(above, {screen.width, screen.height / 2});
        // The area reacts to taps but isn't seen, and z -1 keeps it behind the window's other
        // parts.
        above->getParent()->setOpacity(0);
    }
    place(this, "friends_title@2x.png", fromTop(6, -10));
    addCloseButton(this, this, fromTopRight(9, -6), &SocialFriendsView::doCloseButton, Anchor::kTopRight);

    // Distances from the first tab. Measured from the right edge the tabs start at 694, 524, 364
    // and 212, or 228 for the last one in Japanese.
    const float offsets[] = {0, 170, 330,
                             dataManager()->getLanguage() == Language::kJapanese ? 466.f : 482.f};
    std::vector<Tab> tabs;
    for (int tab = kAll; tab <= kVisitors; ++tab) {
        tabs.push_back(namedTab(formatText("friends_Menu_Tab_%02d", tab),
                                fromTopRight(694 - offsets[tab - 1], 72), tab, Anchor::kBottomLeft));
    }
    tabs_ = addTabs(this, this, tabs, &SocialFriendsView::selectTab, kAll, kButtonZ);
    tabs_->setCallsAgain(true);
}

void SocialFriendsView::addControls()
{
    auto* box =
        place(this, pictureOrBlank("friends_count_bg@2x.png"), fromTopRight(4, 76), Anchor::kTopRight);
    box->setTag(kCountBox);
    count_ = addLabel(box, "", {Anchor::kLeft, {10, -2}}, {22, 258}, Anchor::kLeft);
    addLabel(box, localeText(Text::kFriendsHeading), {Anchor::kLeft, {-6, -2}},
             {.size = 22, .width = 78, .align = Align::Right, .height = 22}, Anchor::kRight);
    refreshButton_ = addButton(box, this,
                               {.name = "friends_btnRefresh",
                                .at = fromBottomRight(170, 0),
                                .call = &SocialFriendsView::FrnRefresh,
                                .anchor = Anchor::kBottomRight,
                                .tag = kRefresh},
                               kTextZ);
    editButton_ = addToggle(this, this,
                            {"friends_btnEditOn", "friends_btnEditOff", fromTopRight(174, 76),
                             &SocialFriendsView::FrnEditMode, false, Anchor::kTopRight, kEdit},
                            kButtonZ);
    sortButton_ = addButton(this, this,
                            {"friends_btnCate", fromTopRight(266, 76), &SocialFriendsView::ShowSortMenu,
                             Anchor::kTopRight, kSort},
                            kButtonZ);
    questionButton_ = addButton(this, this,
                                {"friends_btnQuestion", fromTop(0, 76), &SocialFriendsView::ShowExtraReward,
                                 Anchor::kTopLeft, kQuestion},
                                kTextZ);
}

// ---------------------------------------------------------------- Tabs

SOCIAL_TAB_TYPE SocialFriendsView::getSelectedTab() const { return tabs_->getChosen(); }

// Keeps lists that are built already; fresh data needs updateView().
void SocialFriendsView::selectTab(SOCIAL_TAB_TYPE tab)
{
    uiManager()->setSelectedSocialTabType(tab);
    // Up to 20 followers fit on one page, so a remembered position is dropped. From 21 on it is
    // kept for the next time the list is built.
    if (tab == kFollowers && countOf(dataManager()->getFollowersInfo()) <= kPageSize)
        page(tab).scrolledTo = {};
    showTab(tab);
}

void SocialFriendsView::updateView(SOCIAL_TAB_TYPE tab)
{
    for (Page& one : pages_) {
        // Only the paged lists remember their position, so that the rebuilt list opens where the
        // player left it. The other two start from the beginning.
        if (auto* paged = as<PagedFriendList>(one.list))
            one.scrolledTo = paged->getScrollView()->getPosition();
        // The page is emptied first, while the returned reference keeps the list alive until
        // discard() is done.
        discard(std::exchange(one.list, nullptr).get());
    }
    // A number outside the four tabs falls back to the first.
    showTab(tab >= kAll && tab <= kVisitors ? tab : kAll);
}

void SocialFriendsView::showTab(SOCIAL_TAB_TYPE tab)
{
    const int64_t today = Clock::day(serverSeconds());
    // Visitors are requested by this path once a day at most. The day is stored only if the tab is
    // the visitors' and the window is running, so an earlier call doesn't use up the day's
    // request.
    if (tab == kVisitors && isRunning() && std::exchange(visitorsOf_, today) != today)
        socialManager()->requestRecentVisitors();
    // Needed for calls from updateView(), where no tap has moved the tab bar.
    tabs_->choose(tab);
    if (tab == kAll && countOf(dataManager()->getFriendsInfo()) <= kPageSize) page(tab).scrolledTo = {};
    showControls(tab);
    showTextLine(tab);
    showList(tab);
}

void SocialFriendsView::showControls(SOCIAL_TAB_TYPE tab)
{
    // Sorting is offered on two tabs, and only if the configuration switches it on.
    const bool sorts = (tab == kAll || tab == kFavorites) && UpdateConfig::getFRIENDS_LIST_SORT();
    count_->setString(getCurrencyFormat(totalOf(tab)));
    showIf(editButton_, tab == kAll);
    showIf(refreshButton_, tab == kVisitors);
    showIf(sortButton_, sorts);
    // The icon is a child of the window, not of the sort button. It is removed before the early
    // return, so that it doesn't stay behind on tabs without sorting, and is placed anew because
    // the order may have changed.
    removeChildByTag(kSortIcon);
    if (!sorts) return;
    if (auto* icon = place(this, sortIcon(tab), fromTopRight(384, 96), Anchor::kMiddle, kButtonZ + 1)) {
        icon->setScale(0.8f);
        icon->setTag(kSortIcon);
    }
}

void SocialFriendsView::showTextLine(SOCIAL_TAB_TYPE tab)
{
    constexpr float kGap = 10;
    // An open reward panel goes too, as it hangs on the first text.
    for (int tag : {kText, kMissing, kTextEnd}) removeChildByTag(tag);
    float x = kGap;
    auto add = [&](const std::string& text, float width, Tag tag, Color color = Ink::kBrown) {
        addLabel(this, text, fromTop(x, 84), {22, width, Align::Left, color}, Anchor::kTopLeft, kTextZ)
            ->setTag(tag);
        // The next piece starts after the measured text, not after the label's full width. A first
        // text 200 wide puts the number at 10 + 200 + 10 = 220; a number 30 wide puts the rest at
        // 260.
        x += measureText(text, {Util::getDefaultFontName(), 22}).width + kGap;
    };
    // Without a further gift, and on the other tabs, a milestone of 0 hides the question button
    // and leaves one plain sentence.
    const int milestone = tab == kAll ? nextMilestone() : 0;
    showIf(questionButton_, milestone != 0);
    if (milestone == 0) return add(localeText(kTabs[tab - 1].text), 680, kText);
    add(localeText(Text::kNextFriendGiftBefore), 340, kText);
    // Counts from the real number of friends: with the next gift at 50 and 25 friends, 25 are
    // missing.
    add(localeText(Text::kNumber, int64_t{milestone} - dataManager()->getFriendCount()), 70, kMissing,
        Ink::kAmount);
    add(localeText(Text::kNextFriendGiftAfter), 120, kTextEnd);
    // The button follows the end of the sentence, whose length depends on the language and the
    // number.
    if (questionButton_) questionButton_->setPositionX(x);
}

void SocialFriendsView::showList(SOCIAL_TAB_TYPE tab)
{
    discard(emptyPicture_);
    // The pages hold references to their lists, so a detached list survives and is reused when its
    // tab is shown again.
    for (Page& one : pages_) {
        if (one.list) one.list->removeFromParent(false);
    }
    Ref<ListView>& list = page(tab).list;
    // Has to be worked out before the list is made: a new list of the first tab goes in at 1, a
    // reused one at kButtonZ.
    const int z = tab == kAll && !list ? 1 : kButtonZ;
    // A tab without players keeps no list, so each showing asks the stores again.
    if (!list) list = makeList(tab, playersOf(tab));
    if (list) addChild(list, z, kTabs[tab - 1].listTag);
    // The first tab needs the extra test because the neighbour and the invite tile give it a list
    // even without friends.
    if (list && (tab != kAll || countOf(dataManager()->getFriendsInfo()) > 0)) return;
    // The first tab always has a column, so its picture for an empty list moves to the right.
    emptyPicture_ = addEmptyNote(this, kTabs[tab - 1].emptyPicture, localeText(kTabs[tab - 1].emptyText),
                                 fromMiddle(tab == kAll ? 90 : 0, -22.5f));
}

Ref<ListView> SocialFriendsView::makeList(SOCIAL_TAB_TYPE tab, Ref<Array> players)
{
    // Null tells showList() to put up the empty picture instead.
    if (countOf(players) == 0) return nullptr;
    // Returns the same type it is given, so that both kinds of list can be set up here. The list
    // is 90 lower than the window.
    auto fill = [&](auto list, Point start) {
        list->setContentSize({getContentSize().width, getContentSize().height - 90});
        list->setPosition(0, -14);
        list->initWithLayers(players, kTabs[tab - 1].cell, E_SCROLL_DIR::Horizontal, true,
                             TouchPriority::kBehindMenus, start);
        return list;
    };
    if (tab == kFavorites || tab == kVisitors) return fill(make<kdsAsyncScrollView>(), kListStart);
    Ref<PagedFriendList> list;
    if (tab == kAll)
        list = fill(make<SocialFriendsViewController>(), page(tab).scrolledTo);
    else
        list = fill(make<SocialFriendsFollowerViewConroller>(), page(tab).scrolledTo);
    list->getScrollView()->setIsUpdateText(true);
    // If the first page was the last one, the list doesn't ask for more when it is pulled.
    list->getScrollView()->setDoNotNeedUpdate(!list->hasMore());
    return list;
}

// ---------------------------------------------------------------- Buttons

void SocialFriendsView::FrnEditMode(bool on)
{
    gameManager()->setEditmode(on);
    // Keeps the toggle in step when the mode is changed by opening or closing the window and not
    // by a tap. Index 0 stands for on.
    if (editButton_) editButton_->setSelectedIndex(on ? 0 : 1);
    // Only friends can be edited. If the first tab has no list yet, its tiles will read the mode
    // when they are built.
    auto* list = as<PagedFriendList>(page(kAll).list);
    if (!list) return;
    for (auto& child : list->getScrollView()->getChildren()) {
        if (auto* cell = as<SocialFriendsItem>(child)) cell->setEditMode(on);
    }
}

// Reloads the visitors. The button works once each time the window opens.
void SocialFriendsView::FrnRefresh()
{
    // Stays off until inAnimation() enables it again.
    refreshButton_->setEnabled(false);
    socialManager()->requestRecentVisitors();
}

void SocialFriendsView::ShowSortMenu() { addChild(make<SocialFriendsSort>(), 100, kSortMenu); }

void SocialFriendsView::ShowExtraReward()
{
    Node* text = getChildByTag(kText);
    // A second tap closes the panel. The text exists whenever the button shows, as showTextLine()
    // creates one along with the other.
    if (text->getChildByTag(kRewardPanel)) return text->removeChildByTag(kRewardPanel);
    auto panel = make<SocialFriendsExtraReward>();
    // The panel starts 30 left of the button's right edge, rounded down to whole units: an edge at
    // 412.6 gives 382.
    panel->setPosition(std::floor(questionButton_->getBoundingBox().maxX()) - 30, 0);
    text->addChild(panel, kTextZ, kRewardPanel);
}

// ---------------------------------------------------------------- Opening and closing

void SocialFriendsView::inAnimation()
{
    // Visiting a friend and turning to another app also close the window, but without its close button.
    removeChildByTag(kSortMenu);
    FrnEditMode(false);
    if (refreshButton_) refreshButton_->setEnabled(true);
    // Also cancels a closing that is still under way, whose last step would otherwise close the
    // window just opened.
    stopAllActions();
    runAction(easeIn(moveTo(kSlide, {0, 0}), kSlide));
}

void SocialFriendsView::doCloseButton()
{
    FrnEditMode(false);
    // While the invite view is active the window stays open, but edit mode is off by then.
    if (uiManager()->inviteViewActivity()) return;
    uiManager()->setSocialViewReady(false);
    stopAllActions();
    // The window is closed only after it has slid out, as the call is the last step of the
    // sequence.
    runAction(sequence(
        {easeOut(moveTo(kSlide, {0, -550}), kSlide), call([] { uiManager()->closeSocialView(false); })}));
}
