/*
 * Builds the invite window and fills its tabs on a page that openTab() throws away and makes anew.
 * Contents come from the data manager, and requests go out through the social manager. Their
 * answers return through updateInviteView(), searchFailed() and the updateKakao methods, which
 * rebuild a list or change a row. Nodes held as Weak go with their page, while searchList_ and
 * kakaoList_ are held as Ref, so that a rebuild can read the old scroll position. The keyboard
 * must be closed through closeKeyboard(), or a search starts.
 */
#include "social/invite/SocialFriendsInviteView.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/Languages.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/util/Bounds.h"
#include "data/util/TimeUnits.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "social/friends/FriendPanels.h"
#include "social/invite/InvitePanels.h"
#include "social/invite/SocialFriendsInviteItem.h"
#include "social/invite/SocialFriendsRecommendView.h"
#include "social/invite/SocialFriendsSearch.h"
#include "ui/kit/Countdown.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TabBar.h"
#include "ui/kit/TimeTexts.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/lists/kdsScrollView.h"
#include "ui/parts/EmptyList.h"
#include "ui/screens/UIManager.h"

namespace {

// Lower left corner, on the page, of the lists of recommended and found players.
constexpr Point kListCorner{21, 22};

// The two largest units of the time. The smaller one is left out when it is 0.
std::string refreshTimeText(int64_t left)
{
    // `left` is in seconds. 93784 is 1 day, 2 hours, 3 minutes and 4 seconds, and gives the texts
    // for 1 day and 2 hours.
    const int64_t days = left / kDay, hours = left / kHour % 24;
    if (days > 0)
        return localeText(Text::kDays, days) + (hours > 0 ? " " + localeText(Text::kHours, hours) : "");
    // From one hour on, the odd seconds are cut off: 7384 becomes 7380, which is 2 hours and 3
    // minutes. Below an hour they are kept.
    return convertSecToGenerateHMS(hours > 0 ? left - left % 60 : left);
}

}  // namespace

// Defined here because the header only declares kdsScrollView, and a Ref needs the complete class
// to release its object.
SocialFriendsInviteView::SocialFriendsInviteView() = default;
SocialFriendsInviteView::~SocialFriendsInviteView() = default;

bool SocialFriendsInviteView::init()
{
    if (!initFrame("invite_title@2x.png", {this, &SocialFriendsInviteView::doCloseButton})) return false;
    addInviteTabs();
    // Must be the tab that addInviteTabs() marks as selected, as the two are set separately.
    openTab(kRecommend);
    if (dataManager()->getInviteEventType()) openInviteEventView();
    return true;
}

void SocialFriendsInviteView::addInviteTabs()
{
    const int login = dataManager()->getAuthType();
    // The device login gets the messenger tab too, since initKakao() offers it a login button
    // there.
    const bool hasMessenger = login == AuthType::kDevice || login == AuthType::kFacebook;
    const bool japanese = dataManager()->getLanguage() == Language::kJapanese;
    std::vector<Tab> tabs;
    auto add = [&](const char* name, float x, InviteTab tab) {
        tabs.push_back({formatText("invite_tab%s_Off@2x.png", name),
                        formatText("invite_tab%s_On@2x.png", name), fromTop(x, -62), tab});
    };
    // The distances depend on the language. With the messenger tab the tabs stand at 343, 532 and
    // 657, or in Japanese at 343, 480 and 618. Without it they stand at 448 and 637, or 448 and
    // 585.
    const float first = hasMessenger ? 343 : 448, second = first + (japanese ? 137 : 189);
    add("Recom", first, kRecommend);
    add("Nick", second, kSearch);
    if (hasMessenger) add("Kakao", second + (japanese ? 138 : 125), kMessenger);
    addTabs(panel(), this, tabs, &SocialFriendsInviteView::openTab, kRecommend);
}

void SocialFriendsInviteView::openTab(int tab)
{
    // Comes before the page is removed, so that leaving the search tab with an open keyboard
    // doesn't start a search.
    closeKeyboard();
    discard(page_);
    tab_ = tab;
    page_ = make<Node>();
    page_->setContentSize(panel()->getContentSize());
    panel()->addChild(page_);
    // Must come before the init methods, as initSearch() may pass a new list to shade().
    shade(nullptr);
    if (tab == kRecommend) initRecommend();
    if (tab == kSearch) initSearch();
    if (tab == kMessenger) initKakao();
}

// Added to the window and not to the page, so that the view stays when the tab changes.
void SocialFriendsInviteView::openInviteEventView() { addChild(make<InviteAwakeEventView>(), Popover::kZ); }

void SocialFriendsInviteView::showExtraReward(Node* parent)
{
    // During an event its view replaces the reward popup. The popup hangs on `parent` and goes
    // with it.
    if (dataManager()->getInviteEventType()) return openInviteEventView();
    parent->addChild(make<SocialFriendsInviteReward>(Point{56, 40}), Popover::kZ);
}

void SocialFriendsInviteView::doCloseButton()
{
    closeKeyboard();
    uiManager()->closeFriendInviteView();
}

void SocialFriendsInviteView::updateInviteView()
{
    if (tab_ == kRecommend) refreshRecommend();
    // Also right after a friend was added: the rows are built anew, and the added player gets a
    // mark instead of the button.
    if (tab_ == kSearch) showSearchResults();
}

// ---------------------------------------------------------------- Recommended players

void SocialFriendsInviteView::initRecommend()
{
    // A negative value means that no language has been chosen yet. The choice is kept in the UI
    // manager because this window doesn't outlive a change of language.
    if (uiManager()->getSelectedRecommendLangType() < 0)
        uiManager()->setSelectedRecommendLangType(dataManager()->getLanguage());
    addButton(page_, this,
              {languageButton(uiManager()->getSelectedRecommendLangType()), fromTop(22, 18), [this] {
                   place(this, make<SocialLangTypeView>(), {-130, -4}, Anchor::kBottomRight, Popover::kZ);
               }});
    addRefreshCountdown();
    refreshRecommend();
}

void SocialFriendsInviteView::addRefreshCountdown()
{
    // The clock and the refresh button share this corner. The countdown shows the clock while time
    // is left and the button at 0.
    constexpr Spot kCorner = fromTopRight(22, 22);
    auto* clock = place(page_, pictureOrBlank("slefMarketList_time_bg@2x.png"), kCorner, Anchor::kTopRight);
    auto* time = addLabel(clock, "", fromMiddle(0, 0), {20, 136, Align::Centre}, Anchor::kMiddle);
    addLabel(clock, localeText(Text::kRefreshIn), {Anchor::kLeft, {-8, 0}},
             {.size = 22, .width = 170, .align = Align::Right, .height = 22}, Anchor::kRight);
    auto* refresh = addButton(page_, this,
                              {"slefMarketList_btnRefresh", kCorner,
                               [] { socialManager()->getRecommendFriend(); }, Anchor::kTopRight},
                              5);
    // The callback holds plain pointers to nodes on page_. The countdown is added to the same
    // page, so it goes together with them.
    Countdown::add(page_, inMilliseconds(dataManager()->getRecommendRefreshTime()), [=](int64_t left) {
        clock->setVisible(left > 0);
        time->setString(refreshTimeText(left));
        if (refresh) refresh->setVisible(left == 0);
    });
}

void SocialFriendsInviteView::refreshRecommend()
{
    discard(strip_);
    discard(emptyPicture_);
    const Array* players = dataManager()->getRecommendFriendList(uiManager()->getSelectedRecommendLangType());
    // The view below reads the count at once, so a null list must not get there.
    if (!players || players->empty()) {
        emptyPicture_ = addEmptyNote(page_, "inviteRecom_labelDef@2x.png", localeText(Text::kNoSuggestions),
                                     fromMiddle(0, 0));
        return;
    }
    const Size size = page_->getContentSize();
    strip_ = place(page_, make<SocialFriendsRecommendView>(players, Size{size.width - 40, size.height - 87}),
                   kListCorner, Anchor::kBottomLeft);
    stayBehindOthers(this);
}

// ---------------------------------------------------------------- Search

void SocialFriendsInviteView::initSearch()
{
    constexpr int kFieldTag = 1;
    // The field's background is itself a button that opens the keyboard, and the text field is put
    // on it by its tag. Disabling searchMenu_ therefore locks the search button and the field's
    // background alike.
    searchMenu_ =
        addButtons(page_, this,
                   {{"inviteNick_btnSearch", fromTop(624, 32), &SocialFriendsInviteView::searchFriend},
                    {.name = "inviteNick_searchField_bg@2x.png",
                     .at = fromTop(22, 32),
                     .call = [this] { field_->attachWithIME(); },
                     .tag = kFieldTag,
                     .sound = kSilent}});
    auto field =
        make<TextField>(localeText(Text::kNickname), TextStyle{Util::getDefaultFontName(), 23, {596, 0}});
    field->setTextColor(Ink::kBrown);
    field->setPlaceholderColor({202, 202, 202});
    field->setCharacterLimit(24);  // the widest letters just fit, and no nickname is longer
    field->setListener(this);
    field_ = place(searchMenu_ ? searchMenu_->getChildByTag(kFieldTag) : nullptr, field, {22, 16},
                   Anchor::kBottomLeft);
    // A player who was found may have become a friend on another tab.
    searchList_ ? showSearchResults() : showMessage(Text::kTypeANickname);
}

bool SocialFriendsInviteView::onTextFieldDetach(TextField* field)
{
    // Closing the keyboard counts as a search, unless the field is empty or has already left the
    // screen.
    if (!field->getText().empty() && field->isRunning()) searchFriend();
    return false;
}

// Detaches the listener first, as closing the keyboard would start a search.
void SocialFriendsInviteView::closeKeyboard()
{
    if (!field_) return;
    field_->setListener(nullptr);
    field_->detachWithIME();
    field_->setListener(this);
}

void SocialFriendsInviteView::setSearchFriend(const std::string& nickname)
{
    // The field exists while the search tab is open, so on another tab this does nothing. An empty
    // nickname clears the field without a search.
    if (!field_) return;
    field_->setText(nickname);
    if (!nickname.empty()) searchFriend();
}

void SocialFriendsInviteView::searchFriend()
{
    constexpr int kShortest = 2;
    if (!field_) return;
    // Must come first. An open keyboard closed with the listener attached would call this method
    // again through onTextFieldDetach().
    closeKeyboard();
    discard(searchList_);
    // Otherwise showSearchResults() would take the list of the former nickname for an older state
    // of the new one and copy its scroll position.
    searchList_.reset();
    shade(nullptr);
    discard(message_);
    // A single character gets a message and no request, so this return must stay ahead of the line
    // that locks the menu.
    if (characterCount(field_->getText()) < kShortest) return showMessage(Text::kNicknameTooShort);
    // Keeps further taps from sending requests until showSearchResults() or searchFailed() unlocks
    // the menu.
    searchMenu_->setEnabled(false);
    socialManager()->requestFindFriends(field_->getText());
}

void SocialFriendsInviteView::searchFailed()
{
    // The nickname stays in the field, so the player can try again at once.
    if (searchMenu_) searchMenu_->setEnabled(true);
}

void SocialFriendsInviteView::showMessage(const char* key)
{
    // An earlier message isn't removed here, so callers discard message_ first unless the page is
    // new.
    message_ = addLabel(page_, localeText(key), fromTop(22, 210), {30, 816, Align::Centre});
}

void SocialFriendsInviteView::showSearchResults()
{
    if (searchMenu_) searchMenu_->setEnabled(true);
    // The old list leaves the page but lives on in `before`, as its row count and position are
    // read further down.
    Ref<kdsScrollView> before = std::exchange(searchList_, nullptr);
    discard(before);
    discard(message_);
    shade(nullptr);

    // The list is filled from its bottom row up.
    auto cells = make<Array>();
    Ref<Array> found = dataManager()->getSearchFriendInfo();
    // Three entries are taken as 2, 1, 0. Without data the loop doesn't run.
    for (int i = found ? found->count() : 0; i-- > 0;) {
        auto cell = make<SocialFriendsSearch>();
        cell->setIteminfo(found->at<Dictionary>(i));
        cells->add(cell);
    }
    if (cells->empty()) return showMessage(Text::kNoSuchNickname);

    const Size size = page_->getContentSize();
    searchList_ = addList<kdsScrollView>(page_, {kListCorner, {size.width - 40, size.height - 121}}, 0, cells,
                                         0, E_SCROLL_DIR::Vertical, true, kListStart);
    // The position is carried over when the number of rows is the same, as after a friend was
    // added. Otherwise the list stays at its start.
    if (before && before->getScrollView()->getTotalScreens() == cells->count()) {
        auto* strip = searchList_->getScrollView();
        // The list before may have been on its way back from beyond its end.
        const float top = strip->getPosition().y, was = before->getScrollView()->getPosition().y;
        // The new list stands at its start, which is the lowest y allowed. With `top` at -300, a
        // former 40 becomes 0 and a former -350 becomes -300. If `top` is above 0, std::max raises
        // the upper bound to it, as std::clamp needs bounds in order.
        strip->setScrollPosition({0, std::clamp(was, top, std::max(top, 0.0f))});
        strip->ItemRangeOut();
    }
    shade(searchList_);
    stayBehindOthers(this);
}

// ---------------------------------------------------------------- Friends of the messenger

void SocialFriendsInviteView::initKakao()
{
    constexpr int kButtonZ = 10;
    UpdateKakaoList();
    // With the device login the page ends with a login button, and the buttons for rewards and
    // invitations are left out.
    if (dataManager()->getAuthType() != AuthType::kDevice) {
        addRewardsButton();
        addButton(page_, this,
                  {"inviteKakao_btnIF", fromTopRight(28, 22), [] { platformManager()->showInviteDialog(); },
                   Anchor::kTopRight},
                  kButtonZ);
        return;
    }
    auto logIn = [] {
        dataManager()->setAuthType(AuthType::kFacebook);
        platformManager()->login();
    };
    addButton(page_, this, {"StartHold_btnKakao", {Anchor::kBottom, {0, 60}}, logIn, Anchor::kBottom},
              kButtonZ);
}

void SocialFriendsInviteView::addRewardsButton()
{
    addLabel(page_, localeText(Text::kInvitationGifts), fromTop(28, 32),
             {.size = 22, .width = 280, .height = 22});
    // An empty node that gives the reward popup its place. It is on the same page as the button,
    // so the pointer in the handler stays valid as long as the button does.
    Node* origin = place(page_, make<Node>(), fromTop(276, 116), Anchor::kBottomLeft, Popover::kZ);
    addButton(page_, this, {"friends_btnQuestion", fromTop(312, 24), [=, this] { showExtraReward(origin); }});
}

void SocialFriendsInviteView::updateKakaoView()
{
    // On another tab nothing needs doing, as initKakao() rebuilds the list when the tab opens.
    if (tab_ == kMessenger) UpdateKakaoList();
}

void SocialFriendsInviteView::UpdateKakaoList()
{
    auto people = make<Array>();
    Ref<Array> everybody = dataManager()->getKakaoList();
    for (int i = 0; everybody && i < everybody->count(); ++i) {
        auto* person = everybody->at<Dictionary>(i);
        // Contacts who are friends already are left out.
        if (person && !dataManager()->isFriendFacebook(person->text("uID"))) people->add(person);
    }
    // The scroll position is kept when there are as many rows as before and no contact is left
    // out: 12 rows for 12 contacts stay where they are. This must be worked out before kakaoCount_
    // and kakaoList_ are replaced.
    const bool isUnchanged =
        kakaoList_ && people->count() == kakaoCount_ && kakaoCount_ == everybody->count();
    const Point start = isUnchanged ? kakaoList_->getScrollView()->getPosition() : kListStart;
    kakaoCount_ = people->count();

    discard(kakaoList_);
    discard(emptyPicture_);
    kakaoList_ = addPlayerRows(page_, people, kInviteCell, start);
    if (!kakaoList_)
        emptyPicture_ = addEmptyNote(page_, "inviteKakao_lableDef@2x.png", localeText(Text::kNoContacts),
                                     fromMiddle(0, 0));
    stayBehindOthers(this);
}

void SocialFriendsInviteView::updateKakaoAddFail(const std::string& platformId)
{
    callRowOf(platformId, &SocialFriendsInviteItem::setKakaoAddFailUp,
              &SocialFriendsInviteItem::setKakaoAddFailDn);
    // The row changes at once and the error view follows 0.1 seconds later.
    runAction(sequence({delay(0.1f), call([] { gameManager()->showKakaoAddErrView(); })}));
}

void SocialFriendsInviteView::updateKakaoBlockAddFail(const std::string& platformId)
{
    callRowOf(platformId, &SocialFriendsInviteItem::setKakaoBlockAddFailUp,
              &SocialFriendsInviteItem::setKakaoBlockAddFailDn);
}

void SocialFriendsInviteView::callRowOf(const std::string& platformId, void (SocialFriendsInviteItem::*up)(),
                                        void (SocialFriendsInviteItem::*dn)())
{
    // Without a list there is no row to change, and the call has no effect.
    if (!kakaoList_) return;
    const auto is = [&](const Dictionary* player) { return player && player->view("uID") == platformId; };
    for (auto& child : kakaoList_->getScrollView()->getChildren()) {
        // Children of other types are skipped. Either side may lack a player, and null matches no
        // id.
        auto* row = as<SocialFriendsInviteItem>(child);
        if (row && is(row->getFrnUp())) (row->*up)();
        if (row && is(row->getFrnDn())) (row->*dn)();
    }
}
