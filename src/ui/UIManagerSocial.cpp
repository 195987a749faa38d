/*
 * Runs the friend, profile, photo, quest, event and system windows, and the sweeps that close many
 * windows at once. Most openers build a view under a Window id, give it data and present it, and
 * later updates find it by that id. The photo picker and the language and account choices are
 * added to the running scene instead, and the photo viewer gets a scene of its own. The reward
 * panel, the menu, touches and the view mode are shared between windows, so closers bring back
 * what openers switched off, and the order of steps often matters. The friends window can also be
 * detached and kept for its next opening.
 */
#include "data/DataManager.h"
#include "data/SocialManager.h"
#include "data/UpdateConfig.h"
#include "engine/Director.h"
#include "game/AuthSelectView.h"
#include "game/GameManager.h"
#include "game/LanguageSettingView.h"
#include "game/OptionView.h"
#include "game/PlatformManager.h"
#include "game/SnsSelectView.h"
#include "game/UserStateManager.h"
#include "hud/ObjectGetItemPanel.h"
#include "hud/TownMenuLayer.h"
#include "quest/CinematicView.h"
#include "quest/DailyBonusView.h"
#include "quest/GlobalNoticeView.h"
#include "quest/QuestDetailView.h"
#include "quest/QuestManager.h"
#include "quest/QuestRewardView.h"
#include "quest/THQuest.h"
#include "quest/TrainQuestMaskingView.h"
#include "quest/TrainQuestView.h"
#include "quest/WeeklyQuestView.h"
#include "shop/LvUpSaleEventView.h"
#include "social/CoupleProposeView.h"
#include "social/CoupleReqeustView.h"
#include "social/DeTailScene.h"
#include "social/FriendInfoView.h"
#include "social/FriendProfileView.h"
#include "social/ImageDetailView.h"
#include "social/MessageCenterView.h"
#include "social/MyProfileView.h"
#include "social/SelectPhotoView.h"
#include "social/SocialFriendsBlockView.h"
#include "social/SocialFriendsInviteView.h"
#include "social/SocialFriendsView.h"
#include "social/SocialKakaoMessageView.h"
#include "town/TownBackgroundLayer.h"
#include "town/TownPanelLayer.h"
#include "town/TownScene.h"
#include "ui/KeyboardExtractField.h"
#include "ui/NPCViewPorted.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"
#include "ui/UINode.h"
#include "ui/UiLayer.h"

using namespace UITag;

namespace {
// On the running scene a window is placed in window points, not in the design units of the UI layer.
void centreOnScene(Node* window)
{
    // A window size of 480 by 320 with a factor of 2 gives 960 by 640, so the window is centred at
    // (480, 320).
    Size screen = UINode::getWinsize() * UINode::UI_CONTENT_SCALE_FACTOR();
    window->setAnchorPoint({0.5f, 0.5f});
    window->setPosition(screen.width / 2, screen.height / 2);
}

void addToScene(Ref<Node> window)
{
    // Without a running scene the window is attached to nothing and the callers aren't told.
    if (Scene* scene = Director::shared().getRunningScene()) scene->addChild(std::move(window));
}
}  // namespace

// ---------------------------------------------------------------- Friends and couples

void UIManager::openSocialView()
{
    // Runs before the ready test, so the weekly quest window closes even when the friends window
    // doesn't open.
    if (isOpen(Window::WeeklyQuest)) closeWeeklyQuestView(false);
    if (!socialViewReady_) return;
    // A view kept by closeSocialView(false) is used again. The Ref keeps it alive while it is
    // taken from its old parent, which must happen before present can attach it once more.
    Ref<SocialFriendsView> view = getSocialView();
    bool kept = view != nullptr;
    if (kept)
        view->removeFromParent(false);
    else
        view = replace<SocialFriendsView>(Window::Social);
    // The starting place is set before the view is presented, and inAnimation comes last, once the
    // view is attached.
    view->setPosition(0, -400);
    present(Window::Social);
    // Only a kept view is refreshed here, since its lists may date from the last time it was up.
    if (kept) updateSocialViewAll();
    view->inAnimation();
}

// With release false the view is detached but stays in windows_, so openSocialView finds it again;
// with true it is cleaned up and forgotten. The menu, the mode and the ready state are set even
// when no view was there.
void UIManager::closeSocialView(bool release)
{
    if (Ref<Node> view = getWindow(Window::Social)) view->removeFromParent(release);
    if (release) windows_.take(Window::Social);
    setMenuEnable(true);
    setViewMode(0);
    setSocialViewReady(true);
}

void UIManager::removeSocialView() { discard(Window::Social); }
SocialFriendsView* UIManager::getSocialView() const { return window<SocialFriendsView>(Window::Social); }

// Without a friends window the answer is tab 1.
int UIManager::getSelectedTab() const { return getSocialView() ? getSocialView()->getSelectedTab() : 1; }

void UIManager::updateSocialViewAll()
{
    tell(getSocialView(), &SocialFriendsView::updateView, getSelectedSocialTabType());
}

// The window needs the ids of the player's messenger friends; it opens when they arrive.
void UIManager::openFriendInviteView() { SocialManager::manager()->getAllFriendKakaoIDs(); }

void UIManager::openFriendInviteViewAfterGetAllFriendKakaoIDs()
{
    // The ids arrive some time after the request. If the friends window is no longer shown by
    // then, the late answer opens nothing.
    if (isShown(Window::Social)) open<SocialFriendsInviteView>(Window::FriendInvite);
}

void UIManager::closeFriendInviteView()
{
    close(Window::FriendInvite);
    // Also runs when no invite window was open, as in removeAllPopupView, so any call of this
    // method clears the add-friend data.
    DataManager::shareInstance()->resetAddFriendInfo();
}

SocialFriendsInviteView* UIManager::inviteView() const
{
    return window<SocialFriendsInviteView>(Window::FriendInvite);
}

void UIManager::updateInviteView() { tell(inviteView(), &SocialFriendsInviteView::updateInviteView); }
void UIManager::updateKakaoView() { tell(inviteView(), &SocialFriendsInviteView::updateKakaoView); }

void UIManager::updateKakaoAddFail(const std::string& id)
{
    tell(inviteView(), &SocialFriendsInviteView::updateKakaoAddFail, id);
}

void UIManager::updateKakaoBlockAddFail(const std::string& id)
{
    tell(inviteView(), &SocialFriendsInviteView::updateKakaoBlockAddFail, id);
}

void UIManager::updateSearchFriend(const std::string& name)
{
    tell(inviteView(), &SocialFriendsInviteView::setSearchFriend, name);
}

void UIManager::showKakaoInviteReward() { tell(inviteView(), &SocialFriendsInviteView::rewardViewSetting); }

void UIManager::openCoupleRequestView()
{
    // Requests and proposals exclude each other: each opener first discards the other's window.
    discard(Window::CouplePropose);
    open<CoupleReqeustView>(Window::CoupleRequest);
}

void UIManager::closeCoupleRequestView() { close(Window::CoupleRequest); }

void UIManager::reLoadCoupleRequestView()
{
    tell(window<CoupleReqeustView>(Window::CoupleRequest), &CoupleReqeustView::initRequestList);
}

void UIManager::openCoupleProposeView()
{
    discard(Window::CoupleRequest);
    open<CoupleProposeView>(Window::CouplePropose);
}

void UIManager::closeCoupleProposeView() { close(Window::CouplePropose); }

// With refreshOnly the list goes to an existing window and no window is created. The view mode is
// set even if there is none. A full opening closes an older list first.
void UIManager::openFriendBlockView(Array* blocked, bool refreshOnly)
{
    if (refreshOnly) {
        setViewMode(ruleOf(Window::BlockList).viewMode);
        return tell(window<SocialFriendsBlockView>(Window::BlockList),
                    &SocialFriendsBlockView::setBlockListView, blocked);
    }
    if (isOpen(Window::BlockList)) closeFriendBlockView();
    open<SocialFriendsBlockView>(Window::BlockList, blocked);
    // Must follow the close above, because closeFriendBlockView resets this flag to false.
    blockListOpened_ = true;
}

void UIManager::closeFriendBlockView()
{
    close(Window::BlockList);
    blockListOpened_ = false;
    DataManager::shareInstance()->resetAddFriendInfo();
}

void UIManager::removeBlockItem(const std::string& userId)
{
    tell(window<SocialFriendsBlockView>(Window::BlockList), &SocialFriendsBlockView::removeBlockItem, userId);
}

void UIManager::openFriendInfoView(Dictionary* profile, const std::string& userId)
{
    // Stops the image download of an earlier card and closes it before the new card takes over the
    // id.
    closeFriendInfoView();
    removeObjectEcoInfoPanel();
    auto card = replace<FriendInfoView>(Window::FriendInfo);
    card->setData(profile, userId);
    present(Window::FriendInfo);
    card->show();
}

void UIManager::closeFriendInfoView()
{
    // The download is stopped while the card can still be found; after close the lookup by id
    // would no longer lead to it.
    tell(window<FriendInfoView>(Window::FriendInfo), &FriendInfoView::stopImageDownload);
    close(Window::FriendInfo);
}

void UIManager::showKakaoMessageView(const std::string& text, KAKAOMSG_TYPE kind)
{
    tell(window<SocialKakaoMessageView>(Window::SocialBanner), &SocialKakaoMessageView::doClose);
    auto banner = replace<SocialKakaoMessageView>(Window::SocialBanner);
    banner->setData(text, kind);
    banner->show();
}

void UIManager::showErrorNotification(const std::string& text)
{
    // The test for empty text belongs to error messages only. updateMyProfile calls
    // showKakaoMessageView with an empty text and kind 5 on purpose, so the test can't move into
    // that method.
    if (!text.empty()) showKakaoMessageView(text, 2);
}

// ---------------------------------------------------------------- Profiles, photos and messages

void UIManager::openMyProfileView(Dictionary* profile)
{
    // A profile already attached is fed the new data instead of being rebuilt. That path skips
    // present, so the menu and the view mode are set by hand.
    if (IsIncludeChild(kProfile)) {
        setMenuEnable(false);
        tell(getMyPrfileView(), &MyProfileView::SetData, profile);
        return setViewMode(ruleOf(Window::MyProfile).viewMode);
    }
    auto view = replace<MyProfileView>(Window::MyProfile);
    view->initWithData(profile, getselectedProfileTabType());
    present(Window::MyProfile);
}

void UIManager::closeMyProfileView()
{
    // Remembered before the close, because the menu is enabled only if a profile really was open.
    // In photo mode the menu is left alone.
    bool open = isOpen(Window::MyProfile);
    close(Window::MyProfile);
    if (open && getMenuMode() != MenuMode::kPhoto) setMenuEnable(true);
    refreshTileLayer();
}

// Differs from closeMyProfileView in two ways: photo mode doesn't hold the menu back, and the menu
// mode returns to the town.
void UIManager::backKeyCloseMyProfileView()
{
    bool open = isOpen(Window::MyProfile);
    close(Window::MyProfile);
    if (open) setMenuEnable(true);
    setMenuMode(MenuMode::kTown);
    refreshTileLayer();
}

void UIManager::closeProfileEditView()
{
    if (!isOpen(Window::MyProfile)) return;
    setViewMode(ruleOf(Window::MyProfile).viewMode);
    getMyPrfileView()->closeProfileEditView();
}

MyProfileView* UIManager::getMyPrfileView() const { return window<MyProfileView>(Window::MyProfile); }
void UIManager::setNeedMyProfileData() { tell(getMyPrfileView(), &MyProfileView::setNeedProfile); }

void UIManager::myProfileViewAddVisitors(Array* visitors)
{
    tell(getMyPrfileView(), &MyProfileView::addVisitors, visitors);
}

void UIManager::updateMyToday(const std::string& greeting)
{
    tell(getMyPrfileView(), &MyProfileView::onTodayChange, greeting);
}

void UIManager::updateMyProfile(Dictionary* profile)
{
    // The Ref keeps the view alive through the banner call that comes before its update.
    Ref<MyProfileView> view = getMyPrfileView();
    if (!view) return;
    showKakaoMessageView("", 5);
    // With a null profile the three fields keep their values, but the view is still told to
    // update.
    if (profile) view->updateProfileData(profile->text("sex"), profile->text("birth"), profile->text("age"));
    view->updateProfile();
}

FriendProfileView* UIManager::friendProfile() const
{
    return window<FriendProfileView>(Window::FriendProfile);
}

void UIManager::openFriendProfileView(Dictionary* profile, const std::string& userId, int secretCount)
{
    // The previous profile goes through its own close button routine before replace, while the
    // lookup still finds it.
    tell(friendProfile(), &FriendProfileView::doCloseButton);
    auto view = replace<FriendProfileView>(Window::FriendProfile);
    view->initWithData(profile, userId, getselectedProfileTabType(), secretCount);
    present(Window::FriendProfile);
}

void UIManager::closeFriendProfileView()
{
    if (auto* view = friendProfile()) {
        view->stopImageDownload();
        close(Window::FriendProfile);
    }
    // Runs whether or not a profile was open, which is why closeViewWithKakaoAuth tests for the
    // window before it calls this method.
    refreshTileLayer();
}

void UIManager::updateFriendProfileView(Array* visitors)
{
    tell(friendProfile(), &FriendProfileView::addVisitors, visitors);
}

void UIManager::updateSecretWriteBadge(int count)
{
    tell(friendProfile(), &FriendProfileView::updateSecretWriteBadge, count);
}

// Either profile window can show a guest book, so both are told.
void UIManager::guestBookAddData()
{
    tell(getMyPrfileView(), &MyProfileView::addGuestBookList);
    tell(friendProfile(), &FriendProfileView::addGuestBookList);
}

void UIManager::guestBookTableUpdate()
{
    tell(getMyPrfileView(), &MyProfileView::guestBookTableUpdate);
    tell(friendProfile(), &FriendProfileView::guestBookTableUpdate);
}

void UIManager::openSelectPhotoView(int slot, Object*)
{
    auto picker = make<SelectPhotoView>(slot);
    centreOnScene(picker);
    // The picker has no Window id. This tag on the running scene is how closeSelectPhotoView finds
    // it again.
    picker->setTag(kPhotoPicker);
    addToScene(picker);
    setViewMode(35);
}

void UIManager::closeSelectPhotoView()
{
    // While the photo viewer is up, the running scene is the one pushed for it, and a picker
    // opened there hangs on that scene. Otherwise the player's own profile is asked to close its
    // picker.
    if (isOpen(Window::PhotoViewer)) {
        Node* picker = tell(Director::shared().getRunningScene(), &Node::getChildByTag, kPhotoPicker);
        tell(as<SelectPhotoView>(picker), &SelectPhotoView::doCloseButton);
    } else {
        tell(getMyPrfileView(), &MyProfileView::closeSelectPhotoView);
    }
    viewMenuModeChange();
}

// The profile under the photo viewer neither shows nor takes touches meanwhile; without one it is the town.
void UIManager::showUnderPhotos(bool show)
{
    // The player's own profile is tried first, so with both profiles present only that one is
    // hidden or shown.
    Layer* profile = getMyPrfileView();
    if (!profile) profile = friendProfile();
    if (!profile) return setMenuEnable(show);
    profile->setTouchEnabled(show);
    profile->setVisible(show);
}

void UIManager::openImageDetailView(Array* pictures, int index, bool readOnly, Object*)
{
    // Read before replace registers the new viewer. A second set of pictures reuses the scene
    // already pushed; pushing it again would need two pops, while closeImageDetailView pops once.
    bool pushed = isOpen(Window::PhotoViewer);
    showUnderPhotos(false);
    auto view = replace<ImageDetailView>(Window::PhotoViewer, pictures, index, readOnly);
    view->setAnchorPoint({0.5f, 0.5f});
    view->setPosition(UINode::getCenterPoint());
    auto scene = DeTailScene::ShareInstance();
    // The inverse of the UI scale: a factor of 2 gives a scene scale of 0.5.
    scene->setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    scene->addChild(view, 0, kPhotoViewer);
    if (!pushed) Director::shared().pushScene(scene);
    present(Window::PhotoViewer);
}

void UIManager::closeImageDetailView()
{
    showUnderPhotos(true);
    // The scene is popped only when the viewer was open. A pop without its push would take away
    // the scene underneath, so the test must stay around both steps.
    if (isOpen(Window::PhotoViewer)) {
        discard(Window::PhotoViewer);
        Director::shared().popScene();
    }
    viewMenuModeChange();
}

// The unnamed parameters have no effect. The text limit handed to the field is 140, and when init
// fails nothing is attached. The field isn't registered under a Window id either.
void UIManager::openMyProfilekeyboardView(IKeyboarddelegate* listener, bool, int, const std::string& text,
                                          bool)
{
    constexpr int kLongestText = 140;
    auto field = make<KeyboardExtractField>(listener);
    if (!field || !field->init(text, kLongestText, 0)) return;
    centreOnScene(field);
    addUIChild(field, 5);
}

void UIManager::openMessageCenterView() { open<MessageCenterView>(Window::MessageCenter); }

void UIManager::closeMessageCenterView()
{
    if (isOpen(Window::MessageCenter)) close(Window::MessageCenter);
    // The mode goes to 0 even when the message centre wasn't open, which callers that sweep over
    // all windows must expect.
    setViewMode(0);
}

void UIManager::msgCenterTableUpdate()
{
    tell(window<MessageCenterView>(Window::MessageCenter), &MessageCenterView::msgCenterTableUpdate);
}

// ---------------------------------------------------------------- Quests

// A reward waits behind a quest window. False: there is none.
bool UIManager::showRewardPanel(bool show)
{
    if (!getGetItemPanel()) return false;
    getGetItemPanel()->setVisible(show);
    return true;
}

void UIManager::openQuestDetailView(THQuest* quest)
{
    // The waiting reward is hidden before the quest window comes up; closeQuestDetailView shows it
    // again.
    showRewardPanel(false);
    auto view = replace<QuestDetailView>(Window::QuestDetail);
    view->initWithQuest(quest);
    view->show({0, 0});
    present(Window::QuestDetail);
}

void UIManager::closeQuestDetailView()
{
    // The quest menu is refreshed only if a detail window was really open. What follows runs on
    // every call.
    if (isOpen(Window::QuestDetail)) {
        discard(Window::QuestDetail);
        updateQuestStatus();
    }
    // A reward that comes back into view keeps the menu from being enabled here; the menu is
    // enabled only when none is waiting.
    if (!showRewardPanel(true)) setMenuEnable(true);
    viewMenuModeChange();
}

void UIManager::updateQuestDetailView()
{
    tell(window<QuestDetailView>(Window::QuestDetail), &QuestDetailView::redrawArticle);
    // Set on every call, whether or not the detail window is open.
    GameManager::sharedManager()->getUserStateManager()->setCanCashPass(true);
}

void UIManager::openQuestRewardView(THQuest* quest)
{
    auto view = replace<QuestRewardView>(Window::QuestReward);
    view->initWithQuest(quest);
    present(Window::QuestReward);
    view->show({0, 0});
}

void UIManager::removeQuestRewardView() { discard(Window::QuestReward); }

void UIManager::openCinematicScene(THQuest* quest)
{
    // Must come first, since closing the detail window shows a waiting reward again and may enable
    // the menu. The steps after it then hide the reward and the menu for the cut scene.
    closeQuestDetailView();
    tell(panels(), &TownPanelLayer::showStatePanel, false);
    showRewardPanel(false);
    removeSocialPostPanel();
    tell(background(), &TownBackgroundLayer::setMinScaleBackground);
    tell(hud(), &TownMenuLayer::hideMenu);
    auto view = replace<CinematicView>(Window::CutScene);
    view->initWithQuest(quest);
    present(Window::CutScene);
}

// Only asks the view to close. The window itself is dropped in closeCinematicScene.
void UIManager::closeCinematicView()
{
    tell(window<CinematicView>(Window::CutScene), &CinematicView::doClose);
}

void UIManager::closeCinematicScene(THQuest* next)
{
    // The running action is reset while the view is still there, before the window is discarded.
    tell(window<CinematicView>(Window::CutScene), &CinematicView::resetAction);
    discard(Window::CutScene);
    // The state panel, hidden by openCinematicScene, doesn't return in extra mode.
    if (panels() && !isExtraMode()) panels()->showStatePanel(true);
    showRewardPanel(true);
    // A following quest hides the reward again at once through openQuestDetailView. With null, as
    // from removeAllPopupView, the reward stays visible.
    if (next) openQuestDetailView(next);
}

// Brings back the town modes, the menu and the panels without dropping the cut scene, which is
// left to closeCinematicScene. As there, a waiting reward keeps the menu from being enabled.
void UIManager::beforeCloseCinematicScene()
{
    setMenuMode(MenuMode::kTown);
    setViewMode(0);
    tell(hud(), &TownMenuLayer::showMenu);
    tell(panels(), &TownPanelLayer::showStatePanel, true);
    if (!showRewardPanel(true)) setMenuEnable(true);
}

void UIManager::openFirstQuestDetailView()
{
    auto quests = QuestManager::shareInstance()->getQuests();
    if (!quests.empty()) {
        THQuest* first = quests.front();
        // A quest with scenes starts with its cut scene, any other with its detail window. With no
        // quests at all the notice check below still runs.
        first->hasScenes() ? openCinematicScene(first) : openQuestDetailView(first);
    }
    openGlobalNoticeViewAfterFirstQuest();
}

void UIManager::openGlobalNoticeViewAfterFirstQuest()
{
    if (!getIsFirstQuest()) return;
    // Cleared before the notice check and the promotion, so a second call, even one made from
    // within them, returns at once.
    setIsFirstQuest(false);
    GameManager::sharedManager()->checkNoticeEvent();
    showPromotion();
}

void UIManager::updateQuestStatus()
{
    // Skipped during a cut scene, for which openCinematicScene has hidden the menu.
    if (!isOpen(Window::CutScene)) tell(hud(), &TownMenuLayer::updateQuestMenu);
}

void UIManager::openWeeklyQuestView() { open<WeeklyQuestView>(Window::WeeklyQuest); }

// With clearAll the quests are removed first, so the weekly menu is updated from a list that is
// already empty. openSocialView passes false and closes just the window.
void UIManager::closeWeeklyQuestView(bool clearAll)
{
    if (clearAll) {
        QuestManager::shareInstance()->removeAllWeeklyQuest();
        weeklyQuestMenuShow();
    }
    close(Window::WeeklyQuest);
}

void UIManager::refreshWeeklyQuestView()
{
    tell(window<WeeklyQuestView>(Window::WeeklyQuest), &WeeklyQuestView::refreshListData);
}

void UIManager::weeklyQuestMenuShow()
{
    if (getMenuMode() != MenuMode::kEdit) tell(getTownScene(), &TownScene::weeklyQuestMenuShow);
}

TrainQuestView* UIManager::trains() const { return window<TrainQuestView>(Window::TrainQuest); }

// The platforms belong to the train window, so the wagon and platform updates below reach them
// only through it.
TrainQuestMaskingView* UIManager::platforms() const
{
    return tell(trains(), &TrainQuestView::getTrainQuestMaskingView);
}

void UIManager::openTrainQuestView() { open<TrainQuestView>(Window::TrainQuest); }

void UIManager::closeTrainQuestView()
{
    // The info panel belongs to the train view, so it is closed while that view can still be
    // asked.
    closeTrainQuestInfoPanel();
    close(Window::TrainQuest);
}

void UIManager::showTrainQuestInfoPanel(int platform, int wagon, TrainArticle* article)
{
    // The same flag blocks both opening and closing the panel. While it is set,
    // closeTrainQuestView drops the window without closing the panel first.
    if (!getIsTrainInfoPanelRemove())
        tell(trains(), &TrainQuestView::showTrainQuestInfoPanel, platform, wagon, article);
}

void UIManager::closeTrainQuestInfoPanel()
{
    if (!getIsTrainInfoPanelRemove()) tell(trains(), &TrainQuestView::closeTrainQuestInfoPanel);
}

void UIManager::trainWagonFulltoEmptyChange(int a, int b, int c)
{
    tell(platforms(), &TrainQuestMaskingView::trainWagonFulltoEmptyChange, a, b, c);
}

void UIManager::trainWagonChange(int a, int b)
{
    tell(platforms(), &TrainQuestMaskingView::trainWagonChange, a, b);
}

void UIManager::trainStateRewardToChange(int platform)
{
    tell(platforms(), &TrainQuestMaskingView::trainStateRewardToChange, platform);
}

void UIManager::newTrainPlatformIn(int platform)
{
    tell(platforms(), &TrainQuestMaskingView::newTrainPlatformIn, platform);
}

void UIManager::closeUnionPlatform() { tell(platforms(), &TrainQuestMaskingView::closeUnionPlatform); }
void UIManager::showCashGoldInfo(bool show) { tell(trains(), &TrainQuestView::showCashGoldInfo, show); }

// ---------------------------------------------------------------- Events

void UIManager::openGlobalNoticeView() { open<GlobalNoticeView>(Window::GlobalNotice); }

void UIManager::closeGlobalNoticeView()
{
    // The notice has to be closed before the promotion is tried, because showPromotion gives up
    // while a notice is shown. The promotion and the clean-up run even if no notice was open.
    if (isOpen(Window::GlobalNotice)) close(Window::GlobalNotice);
    showPromotion();
    cleanUpSoon();
}

GlobalNoticeView* UIManager::getGlobalNoticeView() const
{
    return window<GlobalNoticeView>(Window::GlobalNotice);
}

void UIManager::setGlobalNoticeDownloadComplete(int index)
{
    tell(getGlobalNoticeView(), &GlobalNoticeView::setGlobalNoticeDownloadComplete, index);
}

void UIManager::showPromotion()
{
    // A promotion must not cover a notice or the house, and it is shown only in the default town.
    if (anyShown({Window::GlobalNotice, Window::MyHouse}) || !DataManager::shareInstance()->isDefaultTown())
        return;
    tell(GameManager::sharedManager()->getPlatformManager(), &PlatformManager::showPromotion);
}

void UIManager::initDailyView()
{
    // A second call leaves the running daily window alone instead of replacing it.
    if (isDailyView()) return;
    auto view = replace<DailyBonusView>(Window::DailyBonus);
    present(Window::DailyBonus);
    view->show();
}

// The guide presents a layer that belongs to somebody else.
void UIManager::hostInDialogue(Ref<Layer> layer, NPC_TYPE npc, bool daily)
{
    setMenuEnable(false);
    auto guide = replace<NPCViewPorted>(Window::Npc);
    guide->showDailyView(std::move(layer), npc, daily);
    addUIChild(guide, 100, kNpc);
    guide->showView();
    guide->eyeAnimationStart();
}

void UIManager::showDailyView(Ref<Layer> layer, NPC_TYPE npc)
{
    hostInDialogue(std::move(layer), npc, true);
    setViewMode(31);
}

void UIManager::closeDailyView()
{
    if (isDailyView()) DailyBonusView::dailyCloseView();
}

// Undoes the daily window and the guide hosting it, then resets the view mode and the menu that
// showDailyView had changed.
void UIManager::removeDailyView()
{
    discard(Window::DailyBonus);
    setViewMode(0);
    closeNPC();
    setMenuEnable(true);
}

void UIManager::checkDailyEvent()
{
    // Cleared before the gift is asked for, so the pending event isn't still marked while
    // checkDailyGift runs.
    setDailyEvent(false);
    GameManager::sharedManager()->checkDailyGift();
}

void UIManager::initLvUpSaleEventView()
{
    // Without sale data nothing happens, and neither the menu mode nor the view mode changes.
    if (!DataManager::shareInstance()->getLvUpSaleData()) return;
    setMenuMode(MenuMode::kLevelUpSale);
    // The view mode is touched only when the back key system is on, and removeLvUpSaleEventView
    // resets it under the same condition. The two tests must stay alike.
    if (UpdateConfig::getBACK_KEY_SYSTEM()) setViewMode(33);
    auto view = replace<LvUpSaleEventView>(Window::LevelUpSale);
    present(Window::LevelUpSale);
    view->show();
}

void UIManager::showLvUpSaleEventView(Ref<Layer> layer, NPC_TYPE npc)
{
    // A guide that is already talking is closed before a new one is put up for the sale.
    closeNPC();
    hostInDialogue(std::move(layer), npc, false);
}

void UIManager::removeLvUpSaleEventView()
{
    removePurchaseLvUpSaleEventView();
    setMenuMode(MenuMode::kTown);
    if (UpdateConfig::getBACK_KEY_SYSTEM()) setViewMode(0);
    setMenuEnable(true);
    updateVillagerOnOff();
}

// Drops only the window and the guide. The menu mode, the view mode and the disabled menu stay as
// they are; use removeLvUpSaleEventView to return to the town as well.
void UIManager::removePurchaseLvUpSaleEventView()
{
    discard(Window::LevelUpSale);
    closeNPC();
}

void UIManager::closeLvUpSaleEventView()
{
    tell(getLvUpSaleEventView(), &LvUpSaleEventView::closeLvUpSaleView);
}

LvUpSaleEventView* UIManager::getLvUpSaleEventView() const
{
    return window<LvUpSaleEventView>(Window::LevelUpSale);
}
// Registers a view made elsewhere, so that getLvUpSaleEventView and the closers find it under the
// same id.
void UIManager::setLvUpSaleEventView(LvUpSaleEventView* view) { windows_.hold(Window::LevelUpSale, view); }

// ---------------------------------------------------------------- System windows

void UIManager::showOptionView()
{
    // An older option window goes through closeOptionView, which also closes a block list opened
    // on top of it.
    if (isOpen(Window::Option)) closeOptionView();
    auto view = replace<OptionView>(Window::Option);
    present(Window::Option);
    view->show();
}

void UIManager::showOptionView(bool coupon, const std::string& title, const std::string& text)
{
    if (isOpen(Window::Option)) closeOptionView();
    auto view = replace<OptionView>(Window::Option);
    present(Window::Option);
    view->show(coupon, title, text);
}

void UIManager::closeOptionView()
{
    // Tested first because closeFriendBlockView clears the add-friend data as well, which
    // shouldn't happen when no block list is open.
    if (isOpen(Window::BlockList)) closeFriendBlockView();
    close(Window::Option);
}

void UIManager::showLanguageSettingView(bool firstRun)
{
    auto view = replace<LanguageSettingView>(Window::Language);
    view->show(firstRun);
    addToScene(view);
    // On the first run the view mode is left alone. present isn't called here, so mode 7 has to be
    // set by hand.
    if (!firstRun) setViewMode(7);
}

void UIManager::closeLanguageSettingView() { close(Window::Language); }

void UIManager::showAuthSelectView(Dictionary* current, Dictionary* other, const std::string& id)
{
    auto view = replace<AuthSelectView>(Window::AuthSelect, current, other, id);
    view->show();
    addToScene(view);
    present(Window::AuthSelect);
}

void UIManager::closeAuthSelectView() { close(Window::AuthSelect); }

void UIManager::authViewCheck()
{
    tell(window<AuthSelectView>(Window::AuthSelect), &AuthSelectView::unRegisterAfterProcess);
}

void UIManager::showSnsSelectView() { open<SnsSelectView>(Window::SnsSelect); }
void UIManager::closeSnsSelectView() { close(Window::SnsSelect); }

// ---------------------------------------------------------------- Many at once

void UIManager::closeMarketWhenOpen()
{
    if (isOpen(Window::MarketSell)) closeMarketSellView();
    if (isOpen(Window::Inventory)) closeMarketView();
}

// Order matters here: closing the quest and cut scene windows makes a waiting reward visible
// again, so closeGetItem has to follow them. The friends window is only detached and can be reused
// later. The menu is enabled last because closers before it change its state or leave it off.
void UIManager::removeAllPopupView()
{
    removeObjectEcoInfoPanel();
    closeMarketAlarmView();
    closeAllObjectInfoPanel();
    closeAllStatePanel();
    closeQuestDetailView();
    removeQuestRewardView();
    closeCinematicScene(nullptr);
    closeGetItem();
    discard(Window::MyHouse);
    removeVillagerInfoView();
    closeMarketWhenOpen();
    closeAtOnceCompleteInfoView();
    closeMyProfileView();
    closeFriendProfileView();
    removeSocialPostPanel();
    closeMakketOnlyVisitFrnTown();
    closeMessageCenterView();
    closeOptionView();
    closeLanguageSettingView();
    closePasswordPad(true, true);
    closeFriendInfoView();
    closeFriendInviteView();
    closeSocialView(false);
    setOfferWall(false);
    setMenuEnable(true);
}

// Closes what may show data of the previous account and returns the shop and random box tabs to 1.
// The menu is enabled at the end, after closers that may leave it off.
void UIManager::closeViewWithKakaoAuth()
{
    closeShop(false);
    setSelectedShopTabType(1);
    setSelectedRandomBoxTabType(1);
    closeMarketWhenOpen();
    if (isOpen(Window::FriendProfile)) closeFriendProfileView();
    closeMyHouse(false);
    closeMyProfileView();
    closeGetItem();
    setMenuEnable(true);
}
