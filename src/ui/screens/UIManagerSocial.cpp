/*
 * Opens, refreshes and closes the windows for friends, couples, profiles, photos, messages,
 * quests, events and settings. An opening usually registers a new window under its Window kind
 * with replace, fills it with data and hands it to present, which applies the rule of that kind.
 * Closing goes through close, which also applies the rule's after-effects, or through discard,
 * which just removes the window. Replies from the game reach a window by its kind through callIf,
 * so the update methods need no check of their own. The menu mode and the town's touches are
 * shared by all these paths, which is why the order of calls inside a method often matters.
 */
#include "data/codes/BoxCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "game/windows/AuthSelectView.h"
#include "game/windows/LanguageSettingView.h"
#include "game/windows/OptionView.h"
#include "game/windows/SnsSelectView.h"
#include "hud/menus/TownMenuLayer.h"
#include "hud/rewards/ObjectGetItemPanel.h"
#include "quest/cutscene/CinematicView.h"
#include "quest/events/DailyBonusView.h"
#include "quest/events/GlobalNoticeView.h"
#include "quest/model/QuestManager.h"
#include "quest/model/THQuest.h"
#include "quest/train/TrainQuestMaskingView.h"
#include "quest/train/TrainQuestView.h"
#include "quest/windows/QuestDetailView.h"
#include "quest/windows/QuestRewardView.h"
#include "quest/windows/WeeklyQuestView.h"
#include "shop/main/LvUpSaleEventView.h"
#include "social/couple/CoupleProposeView.h"
#include "social/couple/CoupleReqeustView.h"
#include "social/friends/FriendInfoView.h"
#include "social/friends/SocialFriendsBlockView.h"
#include "social/friends/SocialFriendsView.h"
#include "social/friends/SocialKakaoMessageView.h"
#include "social/invite/SocialFriendsInviteView.h"
#include "social/messages/MessageCenterView.h"
#include "social/profile/DeTailScene.h"
#include "social/profile/FriendProfileView.h"
#include "social/profile/ImageDetailView.h"
#include "social/profile/MyProfileView.h"
#include "social/profile/SelectPhotoView.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/NPCViewPorted.h"
#include "ui/kit/KeyboardExtractField.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

using namespace UITag;

namespace {
// Moves a window as large as the screen to the lower left corner of a scene that is scaled to design units.
void coverScene(Node* window, Node* scene) { window->setPosition(scene->convertToNodeSpace({0, 0})); }

// Adds a window that also opens on the title screen. Over the town it belongs to the other windows, so
// that alerts and the spinner appear in front of it.
void addOverTown(Ref<Node> window)
{
    constexpr int kOverOptions = 1000;
    // The layer must be running as well as present, because a window added to a scene that isn't
    // on display wouldn't be seen. If there is no running scene either, the window stays
    // registered but gets no parent.
    if (const Node* hud = uiManager()->getUILayer(); hud && hud->isRunning()) {
        window->setScale(1);
        uiManager()->addUIChild(std::move(window), kOverOptions);
    } else if (Scene* scene = Director::shared().getRunningScene()) {
        scene->addChild(std::move(window));
    }
}
}  // namespace

// ---------------------------------------------------------------- Friends and couples

void UIManager::openSocialView()
{
    // Passing false keeps the weekly quests themselves. This happens before the ready check, so
    // the weekly window goes away even when the friends window doesn't open.
    if (isOpen(Window::WeeklyQuest)) closeWeeklyQuestView(false);
    if (!socialViewReady_) return;
    // The Ref keeps the view alive while it leaves its parent and is registered again.
    Ref<SocialFriendsView> view = getSocialView();
    bool kept = view != nullptr;
    if (kept) {
        // The view may still be on display or may have been put away by closeSocialView(false).
        // Either way it must have no parent when present adds it.
        view->removeFromParent(false);
        windows_.hold(Window::Social, view);  // counts as opened now
    } else {
        view = replace<SocialFriendsView>(Window::Social);
    }
    // Set on every opening, because a kept view may still have the position it had when it was put
    // away.
    view->setPosition(0, -400);
    present(Window::Social);
    // A kept view still has the content of its last showing, while a new one has just been built.
    if (kept) updateSocialViewAll();
    view->inAnimation();
}

// With release false the view only leaves the screen and stays in windows_, so getSocialView still
// finds it and openSocialView can use it again. With release true it is also taken out of
// windows_, and the next opening builds a new one.
void UIManager::closeSocialView(bool release)
{
    if (Ref<Node> view = getWindow(Window::Social)) view->removeFromParent(release);
    if (release) windows_.take(Window::Social);
    setMenuEnable(true);
    setSocialViewReady(true);
}

// Unlike closeSocialView, this leaves the town's touches and the ready flag as they are.
void UIManager::removeSocialView() { discard(Window::Social); }
SocialFriendsView* UIManager::getSocialView() const { return window<SocialFriendsView>(Window::Social); }

int UIManager::getSelectedTab() const
{
    // A view that is put away but kept still answers with its own tab. The default applies only
    // when none is registered.
    return getSocialView() ? getSocialView()->getSelectedTab() : SocialTab::kAll;
}

void UIManager::updateSocialViewAll()
{
    callIf(getSocialView(), &SocialFriendsView::updateView, getSelectedSocialTabType());
}

// Requests the ids of the player's friends in the messenger. The window opens when they have arrived.
void UIManager::openFriendInviteView()
{
    // Noted before the request goes out, so that even an immediate answer finds the mark.
    inviteAskedAfter_ = windows_.lastNumber();
    SocialManager::manager()->getAllFriendKakaoIDs();
}

// Ids also arrive whenever a town has loaded. They open the window only if the player has asked for it.
bool UIManager::awaitsFriendInvite() const
{
    // The mark is the number of the last window at the time of asking. If that was 7 and window 8
    // is on display when the ids arrive, the player has moved on and the answer is false. Without
    // a mark, only an invite window that is already open counts.
    return isOpen(Window::FriendInvite) || (inviteAskedAfter_ && !isNewerWindowShown(*inviteAskedAfter_));
}

void UIManager::openFriendInviteViewAfterGetAllFriendKakaoIDs()
{
    // One request opens the window once. Ids that arrive later without a new request find no mark.
    inviteAskedAfter_.reset();
    // A friends window that is kept without a parent doesn't count as shown, so the invite window
    // can't appear after its starting point has been left.
    if (isShown(Window::Social)) open<SocialFriendsInviteView>(Window::FriendInvite);
}

// The add-friend data is shared with the block list, whose closing resets it too. The reset also
// runs when no invite window was open.
void UIManager::closeFriendInviteView()
{
    close(Window::FriendInvite);
    dataManager()->resetAddFriendInfo();
}

SocialFriendsInviteView* UIManager::inviteView() const
{
    return window<SocialFriendsInviteView>(Window::FriendInvite);
}

void UIManager::updateInviteView() { callIf(inviteView(), &SocialFriendsInviteView::updateInviteView); }
void UIManager::updateKakaoView() { callIf(inviteView(), &SocialFriendsInviteView::updateKakaoView); }

void UIManager::updateKakaoAddFail(const std::string& id)
{
    callIf(inviteView(), &SocialFriendsInviteView::updateKakaoAddFail, id);
}

void UIManager::updateKakaoBlockAddFail(const std::string& id)
{
    callIf(inviteView(), &SocialFriendsInviteView::updateKakaoBlockAddFail, id);
}

void UIManager::updateSearchFriend(const std::string& name)
{
    callIf(inviteView(), &SocialFriendsInviteView::setSearchFriend, name);
}

void UIManager::searchFriendFailed() { callIf(inviteView(), &SocialFriendsInviteView::searchFailed); }

void UIManager::openCoupleRequestView()
{
    // The request and propose windows replace each other. discard is used instead of close so that
    // the old window's after-effects, such as switching the town's touches on, don't run just
    // before the new one opens.
    discard(Window::CouplePropose);
    open<CoupleReqeustView>(Window::CoupleRequest);
}

void UIManager::closeCoupleRequestView() { close(Window::CoupleRequest); }

void UIManager::reLoadCoupleRequestView()
{
    callIf(window<CoupleReqeustView>(Window::CoupleRequest), &CoupleReqeustView::initRequestList);
}

void UIManager::openCoupleProposeView()
{
    discard(Window::CoupleRequest);
    open<CoupleProposeView>(Window::CouplePropose);
}

void UIManager::closeCoupleProposeView() { close(Window::CouplePropose); }

void UIManager::openFriendBlockView(Array* blocked, bool refreshOnly)
{
    // A refresh only passes the new list to a window that is already open and doesn't open one.
    if (refreshOnly)
        return callIf(window<SocialFriendsBlockView>(Window::BlockList),
                      &SocialFriendsBlockView::setBlockListView, blocked);
    // Goes through the full closing path, so the add-friend data is also reset before the new list
    // appears.
    if (isOpen(Window::BlockList)) closeFriendBlockView();
    open<SocialFriendsBlockView>(Window::BlockList, blocked);
}

void UIManager::closeFriendBlockView()
{
    close(Window::BlockList);
    dataManager()->resetAddFriendInfo();
}

void UIManager::removeBlockItem(const std::string& userId)
{
    callIf(window<SocialFriendsBlockView>(Window::BlockList), &SocialFriendsBlockView::removeBlockItem,
           userId);
}

void UIManager::openFriendInfoView(Dictionary* profile, const std::string& userId)
{
    // Closing the old card first stops its image download, which needs the old view to be
    // registered still.
    closeFriendInfoView();
    removeObjectEcoInfoPanel();
    auto card = replace<FriendInfoView>(Window::FriendInfo);
    // The card gets its data before present puts it on the screen, so it is never added empty.
    card->setData(profile, userId);
    present(Window::FriendInfo);
    card->show();
}

void UIManager::closeFriendInfoView()
{
    // Must come before close, after which the view can no longer be found by its kind.
    callIf(window<FriendInfoView>(Window::FriendInfo), &FriendInfoView::stopImageDownload);
    close(Window::FriendInfo);
}

void UIManager::showKakaoMessageView(const std::string& text, KAKAOMSG_TYPE kind)
{
    // Only one banner is registered at a time, so the previous one is told to close before replace
    // takes its place.
    callIf(window<SocialKakaoMessageView>(Window::SocialBanner), &SocialKakaoMessageView::doClose);
    auto banner = replace<SocialKakaoMessageView>(Window::SocialBanner);
    banner->setData(text, kind);
    // The banner doesn't go through present, so showing it changes neither the menu mode nor the
    // town's touches.
    banner->show();
}

void UIManager::showErrorNotification(const std::string& text)
{
    // An empty text means there is nothing to report. Banners that need no text, such as the one
    // for a saved profile, call showKakaoMessageView directly.
    if (!text.empty()) showKakaoMessageView(text, Banner::kError);
}

// ---------------------------------------------------------------- Profiles, photos and messages

void UIManager::openMyProfileView(Dictionary* profile)
{
    // A profile that is already on the screen takes the new data in place. The town's touches are
    // switched off again because another window may have switched them on in the meantime.
    if (IsIncludeChild(kProfile)) {
        setMenuEnable(false);
        return callIf(getMyPrfileView(), &MyProfileView::SetData, profile);
    }
    auto view = replace<MyProfileView>(Window::MyProfile);
    view->initWithData(profile, getselectedProfileTabType());
    present(Window::MyProfile);
    viewMenuModeChange();  // the last page may have closed with its photo picker
}

void UIManager::closeMyProfileView()
{
    // Read before close, which removes the window from windows_.
    bool open = isOpen(Window::MyProfile);
    close(Window::MyProfile);
    // In photo mode the town stays off. The mode is read after close, because the rule of the
    // profile window may have changed it.
    if (open && getMenuMode() != MenuMode::kPhoto) setMenuEnable(true);
    refreshTileLayer();
}

// Differs from closeMyProfileView in three ways: it asks for the town's touches without looking at
// photo mode, it takes the avatar from the stored user picture, and it sets the menu mode to the
// town's even if no profile was open.
void UIManager::backKeyCloseMyProfileView()
{
    bool open = isOpen(Window::MyProfile);
    close(Window::MyProfile);
    if (open) {
        setMenuEnable(true);
        setAvatarUrl(dataManager()->getUserPic());
    }
    setMenuMode(MenuMode::kTown);
    refreshTileLayer();
}

void UIManager::closeProfileEditView()
{
    callIf(getMyPrfileView(), &MyProfileView::closeProfileEditView);
    viewMenuModeChange();
}

MyProfileView* UIManager::getMyPrfileView() const { return window<MyProfileView>(Window::MyProfile); }
void UIManager::setNeedMyProfileData() { callIf(getMyPrfileView(), &MyProfileView::setNeedProfile); }

void UIManager::myProfileViewAddVisitors(Array* visitors)
{
    callIf(getMyPrfileView(), &MyProfileView::addVisitors, visitors);
}

void UIManager::updateMyToday(const std::string& greeting)
{
    callIf(getMyPrfileView(), &MyProfileView::onTodayChange, greeting);
}

void UIManager::updateMyProfile(Dictionary* profile)
{
    Ref<MyProfileView> view = getMyPrfileView();
    // Without an open profile nothing happens at all, so the banner for a saved profile doesn't
    // appear either.
    if (!view) return;
    showKakaoMessageView("", Banner::kProfileSaved);
    // With a null profile the three fields are not passed on, but updateProfile still runs.
    if (profile) view->updateProfileData(profile->text("sex"), profile->text("birth"), profile->text("age"));
    view->updateProfile();
}

FriendProfileView* UIManager::friendProfile() const
{
    return window<FriendProfileView>(Window::FriendProfile);
}

void UIManager::openFriendProfileView(Dictionary* profile, const std::string& userId, int secretCount)
{
    callIf(friendProfile(), &FriendProfileView::doCloseButton);
    auto view = replace<FriendProfileView>(Window::FriendProfile);
    view->initWithData(profile, userId, getselectedProfileTabType(), secretCount);
    present(Window::FriendProfile);
}

// The download is stopped while the view is still registered. The tile layer is refreshed even if
// no friend profile was open.
void UIManager::closeFriendProfileView()
{
    if (auto* view = friendProfile()) {
        view->stopImageDownload();
        close(Window::FriendProfile);
    }
    refreshTileLayer();
}

void UIManager::updateFriendProfileView(Array* visitors)
{
    callIf(friendProfile(), &FriendProfileView::addVisitors, visitors);
}

void UIManager::updateSecretWriteBadge(int count)
{
    callIf(friendProfile(), &FriendProfileView::updateSecretWriteBadge, count);
}

void UIManager::guestBookAddData()
{
    // Either page may be the one that shows the guest book, so both are told and the one that
    // isn't open is skipped.
    callIf(getMyPrfileView(), &MyProfileView::addGuestBookList);
    callIf(friendProfile(), &FriendProfileView::addGuestBookList);
}

void UIManager::guestBookTableUpdate()
{
    callIf(getMyPrfileView(), &MyProfileView::guestBookTableUpdate);
    callIf(friendProfile(), &FriendProfileView::guestBookTableUpdate);
}

void UIManager::openSelectPhotoView(int slot, Object*)
{
    Scene* scene = Director::shared().getRunningScene();
    if (!scene) return;
    auto picker = make<SelectPhotoView>(slot);
    // Cancels the scale of the scene as well as the content scale. With a factor of 2 and a scene
    // at scale 1 the picker gets 0.5. Above the photo viewer, whose scene has scale 1 / 2, the
    // product is 1 and the picker keeps scale 1.
    picker->setScale(1 / (UINode::UI_CONTENT_SCALE_FACTOR() * scene->getScale()));
    coverScene(picker, scene);
    // The picker isn't registered in windows_. closeSelectPhotoView finds it again by this tag in
    // the running scene.
    scene->addChild(picker, 0, kPhotoPicker);
    setViewMode(ViewMode::kPhotoPicker);
}

void UIManager::closeSelectPhotoView()
{
    // An open photo viewer means that its own scene is in front, so the picker is looked up there
    // by tag. Otherwise the profile page is asked to close its picker.
    if (isOpen(Window::PhotoViewer)) {
        Node* picker = callIf(Director::shared().getRunningScene(), &Node::getChildByTag, kPhotoPicker);
        callIf(as<SelectPhotoView>(picker), &SelectPhotoView::doCloseButton);
    } else {
        callIf(getMyPrfileView(), &MyProfileView::closeSelectPhotoView);
    }
    viewMenuModeChange();
}

// Hides or shows the profile below the photo viewer. If no profile is open, switches the town's touches
// instead.
void UIManager::showUnderPhotos(bool show)
{
    // The player's own profile comes first. A friend's profile is looked up only if that one isn't
    // open.
    Layer* profile = getMyPrfileView();
    if (!profile) profile = friendProfile();
    if (!profile) return setMenuEnable(show);
    profile->setTouchEnabled(show);
    profile->setVisible(show);
}

void UIManager::openImageDetailView(Array* pictures, int index, bool readOnly, Object*)
{
    // Read before replace registers the new view, after which the viewer would count as open in
    // every case.
    bool pushed = isOpen(Window::PhotoViewer);
    showUnderPhotos(false);
    auto view = replace<ImageDetailView>(Window::PhotoViewer, pictures, index, readOnly);
    auto scene = DeTailScene::ShareInstance();
    // The scale must be set before coverScene, which converts the screen corner into the
    // coordinates of this scene.
    scene->setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    coverScene(view, scene);
    scene->addChild(view, 0, kPhotoViewer);
    // The scene is a shared instance. Opening another picture from an open viewer changes the view
    // inside it, and the scene isn't pushed again because closeImageDetailView pops it once.
    if (!pushed) Director::shared().pushScene(scene);
    present(Window::PhotoViewer);
}

void UIManager::closeImageDetailView()
{
    showUnderPhotos(true);
    // Without this check a second call would pop a scene that doesn't belong to the viewer.
    if (isOpen(Window::PhotoViewer)) {
        // Must also run before discard, because closeSelectPhotoView decides where to look for the
        // picker by whether the viewer is open.
        closeSelectPhotoView();  // the scene stays for a frame, in which a tap could still start the camera
        discard(Window::PhotoViewer);
        Director::shared().popScene();
    }
}

void UIManager::openMyProfilekeyboardView(IKeyboarddelegate* listener, bool, int, const std::string& text,
                                          bool)
{
    constexpr int kLongestText = 140;
    auto field = make<KeyboardExtractField>(listener);
    // If the field can't be set up, it is dropped and nothing is added to the screen.
    if (!field || !field->init(text, kLongestText, 0)) return;
    field->setAnchorPoint(Anchor::kMiddle);
    field->setPosition(UINode::getCenterPoint());
    // One step above the z order of the profile window, so that the field lies in front of the
    // page it edits.
    addUIChild(field, ruleOf(Window::MyProfile).z + 1);
}

void UIManager::openMessageCenterView() { open<MessageCenterView>(Window::MessageCenter); }

void UIManager::closeMessageCenterView()
{
    // close applies the mode and touch changes of the rule even when there is no window, so it is
    // skipped here if the message center isn't open.
    if (isOpen(Window::MessageCenter)) close(Window::MessageCenter);
}

void UIManager::msgCenterTableUpdate()
{
    callIf(window<MessageCenterView>(Window::MessageCenter), &MessageCenterView::msgCenterTableUpdate);
}

// ---------------------------------------------------------------- Quests

// While a quest window is open, the reward panel is hidden. Returns false if there is no reward panel.
bool UIManager::showRewardPanel(bool show)
{
    if (!getGetItemPanel()) return false;
    getGetItemPanel()->setVisible(show);
    return true;
}

void UIManager::openQuestDetailView(THQuest* quest)
{
    userState()->fireAll();  // what was just done counts only once it is sent
    showRewardPanel(false);
    auto view = replace<QuestDetailView>(Window::QuestDetail);
    view->initWithQuest(quest);
    view->show({0, 0});
    present(Window::QuestDetail);
}

// Uses discard, so the after-effects of the window's rule don't run. The quest menu is updated
// only if a detail window was really open, but the reward panel comes back in any case.
void UIManager::closeQuestDetailView()
{
    if (isOpen(Window::QuestDetail)) {
        discard(Window::QuestDetail);
        updateQuestStatus();
    }
    // A reward panel that is visible again keeps the town's touches as they are. Only without one
    // are they switched on here.
    if (!showRewardPanel(true)) setMenuEnable(true);
}

void UIManager::updateQuestDetailView()
{
    callIf(window<QuestDetailView>(Window::QuestDetail), &QuestDetailView::redrawArticle);
    // Set whether or not a detail window is open.
    userState()->setCanCashPass(true);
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
    // Has to come before the panels are hidden, because closing the detail window makes the reward
    // panel visible again.
    closeQuestDetailView();
    callIf(panels(), &TownPanelLayer::showStatePanel, false);
    showRewardPanel(false);
    removeSocialPostPanel();
    callIf(background(), &TownBackgroundLayer::setMinScaleBackground);
    callIf(hud(), &TownMenuLayer::hideMenu);
    auto view = replace<CinematicView>(Window::CutScene);
    view->initWithQuest(quest);
    present(Window::CutScene);
}

// Asks the cut scene to close itself. closeCinematicScene is the step that actually removes the
// window.
void UIManager::closeCinematicView()
{
    callIf(window<CinematicView>(Window::CutScene), &CinematicView::doClose);
}

void UIManager::closeCinematicScene(THQuest* next)
{
    // The view's actions are reset while it is still registered, before discard takes it away.
    callIf(window<CinematicView>(Window::CutScene), &CinematicView::resetAction);
    discard(Window::CutScene);
    // isExtraMode is more than a test: in post mode it also switches back to the town's mode. It
    // is asked only when there is a panel layer.
    if (panels() && !isExtraMode()) panels()->showStatePanel(true);
    if (!showRewardPanel(true)) setMenuEnable(true);
    // Comes last, because opening the detail window hides the reward panel that has just been
    // shown.
    if (next) openQuestDetailView(next);
}

// Brings the town's menu, state panel and touches back while the cut scene is still registered. It
// doesn't remove the window.
void UIManager::beforeCloseCinematicScene()
{
    setMenuMode(MenuMode::kTown);
    callIf(hud(), &TownMenuLayer::showMenu);
    callIf(panels(), &TownPanelLayer::showStatePanel, true);
    if (!showRewardPanel(true)) setMenuEnable(true);
}

void UIManager::openFirstQuestDetailView()
{
    auto quests = questManager()->getQuests();
    if (!quests.empty()) {
        THQuest* first = quests.front();
        // A first quest with scenes starts with its cut scene, any other goes straight to the
        // detail window. An empty list opens neither, but the notice check below still runs.
        first->hasScenes() ? openCinematicScene(first) : openQuestDetailView(first);
    }
    openGlobalNoticeViewAfterFirstQuest();
}

void UIManager::openGlobalNoticeViewAfterFirstQuest()
{
    if (!getIsFirstQuest()) return;
    // Cleared before the checks, so the notices and the promotion follow the first quest only once
    // until the flag is set again.
    setIsFirstQuest(false);
    gameManager()->checkNoticeEvent();
    showPromotion();
}

void UIManager::updateQuestStatus()
{
    // openCinematicScene has hidden the HUD's menu, so its quest menu is left alone until the cut
    // scene is gone.
    if (!isOpen(Window::CutScene)) callIf(hud(), &TownMenuLayer::updateQuestMenu);
}

void UIManager::openWeeklyQuestView()
{
    userState()->fireAll();
    open<WeeklyQuestView>(Window::WeeklyQuest);
}

// With clearAll the weekly quests are removed from the quest manager, and the menu is updated
// after that so that it sees the empty list. Without it only the window closes.
void UIManager::closeWeeklyQuestView(bool clearAll)
{
    if (clearAll) {
        questManager()->removeAllWeeklyQuest();
        weeklyQuestMenuShow();
    }
    close(Window::WeeklyQuest);
}

void UIManager::refreshWeeklyQuestView()
{
    callIf(window<WeeklyQuestView>(Window::WeeklyQuest), &WeeklyQuestView::refreshListData);
}

void UIManager::weeklyQuestMenuShow()
{
    // In these modes a bar of their own takes the place of the HUD's buttons.
    constexpr int kWithBar[] = {MenuMode::kEdit, MenuMode::kSow, MenuMode::kInstall, MenuMode::kPlace};
    if (!std::ranges::count(kWithBar, getMenuMode())) callIf(getTownScene(), &TownScene::weeklyQuestMenuShow);
}

TrainQuestView* UIManager::trains() const { return window<TrainQuestView>(Window::TrainQuest); }

// This view lives inside the train window, so it can be reached only while that window is
// registered. The wagon and platform updates below all go through here and do nothing otherwise.
TrainQuestMaskingView* UIManager::platforms() const
{
    return callIf(trains(), &TrainQuestView::getTrainQuestMaskingView);
}

void UIManager::openTrainQuestView() { open<TrainQuestView>(Window::TrainQuest); }

void UIManager::closeTrainQuestView()
{
    // The panel is reached through the train window and must therefore be closed first.
    closeTrainQuestInfoPanel();
    close(Window::TrainQuest);
}

void UIManager::showTrainQuestInfoPanel(int platform, int wagon, TrainArticle* article)
{
    // The flag blocks both showing and closing of the panel.
    if (!getIsTrainInfoPanelRemove())
        callIf(trains(), &TrainQuestView::showTrainQuestInfoPanel, platform, wagon, article);
}

void UIManager::closeTrainQuestInfoPanel()
{
    if (!getIsTrainInfoPanelRemove()) callIf(trains(), &TrainQuestView::closeTrainQuestInfoPanel);
}

void UIManager::trainWagonFulltoEmptyChange(int platform, int wagon, int wagonCount)
{
    callIf(platforms(), &TrainQuestMaskingView::trainWagonFulltoEmptyChange, platform, wagon, wagonCount);
}

void UIManager::trainWagonChange(int platform, int wagon)
{
    callIf(platforms(), &TrainQuestMaskingView::trainWagonChange, platform, wagon);
}

void UIManager::trainStateRewardToChange(int platform)
{
    callIf(platforms(), &TrainQuestMaskingView::trainStateRewardToChange, platform);
}

void UIManager::newTrainPlatformIn(int platform)
{
    callIf(platforms(), &TrainQuestMaskingView::newTrainPlatformIn, platform);
}

void UIManager::closeUnionPlatform() { callIf(platforms(), &TrainQuestMaskingView::closeUnionPlatform); }
void UIManager::showCashGoldInfo(bool show) { callIf(trains(), &TrainQuestView::showCashGoldInfo, show); }

// ---------------------------------------------------------------- Events

void UIManager::openGlobalNoticeView() { open<GlobalNoticeView>(Window::GlobalNotice); }

void UIManager::closeGlobalNoticeView()
{
    if (isOpen(Window::GlobalNotice)) close(Window::GlobalNotice);
    // Must follow close, because showPromotion gives up while the notice window is still shown.
    showPromotion();
    cleanUpSoon();
}

GlobalNoticeView* UIManager::getGlobalNoticeView() const
{
    return window<GlobalNoticeView>(Window::GlobalNotice);
}

void UIManager::setGlobalNoticeDownloadComplete(int index)
{
    callIf(getGlobalNoticeView(), &GlobalNoticeView::setGlobalNoticeDownloadComplete, index);
}

void UIManager::showPromotion()
{
    // A promotion may appear only in the default town, and not while the notices or the house are
    // on display.
    if (anyShown({Window::GlobalNotice, Window::MyHouse}) || !dataManager()->isDefaultTown()) return;
    callIf(platformManager(), &PlatformManager::showPromotion);
}

void UIManager::initDailyView()
{
    // A second request while the daily window is there is ignored, so the running one isn't
    // replaced.
    if (isDailyView()) return;
    auto view = replace<DailyBonusView>(Window::DailyBonus);
    present(Window::DailyBonus);
    view->show();
}

// Shows a layer of another class as part of the guide's dialogue.
void UIManager::hostInDialogue(Ref<Layer> layer, NPC_TYPE npc, bool daily)
{
    // The dialogue is added directly and not through present, so the town's touches have to be
    // switched off here.
    setMenuEnable(false);
    auto guide = replace<NPCViewPorted>(Window::Npc);
    guide->showDailyView(std::move(layer), npc, daily);
    addUIChild(guide, 100, kNpc);
    guide->showView();
    guide->eyeAnimationStart();
}

void UIManager::showDailyView(Ref<Layer> layer, NPC_TYPE npc) { hostInDialogue(std::move(layer), npc, true); }

void UIManager::closeDailyView()
{
    if (isDailyView()) DailyBonusView::dailyCloseView();
}

// The bonus lives in two places, its own window and the guide's dialogue that hosts its layer.
// Both must go before the town is asked to take touches again.
void UIManager::removeDailyView()
{
    discard(Window::DailyBonus);
    closeNPC();
    setMenuEnable(true);
}

void UIManager::checkDailyEvent() { gameManager()->checkDailyGift(); }

void UIManager::initLvUpSaleEventView()
{
    const Dictionary* sale = dataManager()->getLvUpSaleData();
    if (!sale) return;
    // The expiry is in seconds and the server time in milliseconds. An expiry of 100 becomes
    // 100000, and a sale counts as over as soon as the server time reaches that value. The stored
    // data is then cleared, so later calls stop at the null check above.
    if (sale->integer64("Expire") * 1000 <= dataManager()->getServerTimeByMSec())
        return dataManager()->setLvUpSaleData(nullptr);
    auto view = replace<LvUpSaleEventView>(Window::LevelUpSale);
    present(Window::LevelUpSale);
    view->show();
}

void UIManager::showLvUpSaleEventView(Ref<Layer> layer, NPC_TYPE npc)
{
    // Any dialogue that is still open ends before the guide returns with the sale.
    closeNPC();
    hostInDialogue(std::move(layer), npc, false);
}

void UIManager::removeLvUpSaleEventView()
{
    removePurchaseLvUpSaleEventView();
    setMenuMode(MenuMode::kTown);
    setMenuEnable(true);
    updateVillagerOnOff();
}

// Removes just the window and the dialogue. removeLvUpSaleEventView builds on this and also
// restores the town's mode, touches and villagers.
void UIManager::removePurchaseLvUpSaleEventView()
{
    discard(Window::LevelUpSale);
    closeNPC();
}

void UIManager::closeLvUpSaleEventView()
{
    callIf(getLvUpSaleEventView(), &LvUpSaleEventView::closeLvUpSaleView);
}

LvUpSaleEventView* UIManager::getLvUpSaleEventView() const
{
    return window<LvUpSaleEventView>(Window::LevelUpSale);
}
void UIManager::setLvUpSaleEventView(LvUpSaleEventView* view) { windows_.hold(Window::LevelUpSale, view); }

// ---------------------------------------------------------------- System windows

void UIManager::showOptionView()
{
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
    // The block list closes along with the options. It is checked first because closing it also
    // resets the add-friend data.
    if (isOpen(Window::BlockList)) closeFriendBlockView();
    close(Window::Option);
}

void UIManager::showLanguageSettingView(bool firstRun)
{
    auto view = replace<LanguageSettingView>(Window::Language);
    // Shown and added without present, so the opening effects of the rule don't apply. Closing
    // still goes through close and its after-effects.
    view->show(firstRun);
    addOverTown(view);
}

void UIManager::closeLanguageSettingView() { close(Window::Language); }

void UIManager::showAuthSelectView(Dictionary* current, Dictionary* other, const std::string& id)
{
    auto view = replace<AuthSelectView>(Window::AuthSelect, current, other, id);
    view->show();
    addOverTown(view);
}

void UIManager::closeAuthSelectView() { close(Window::AuthSelect); }

void UIManager::authViewCheck()
{
    callIf(window<AuthSelectView>(Window::AuthSelect), &AuthSelectView::unRegisterAfterProcess);
}

void UIManager::showSnsSelectView() { open<SnsSelectView>(Window::SnsSelect); }
void UIManager::closeSnsSelectView() { close(Window::SnsSelect); }

// ---------------------------------------------------------------- Many at once

void UIManager::closeMarketWhenOpen()
{
    if (isOpen(Window::MarketSell)) closeMarketSellView();
    if (isOpen(Window::Inventory)) closeMarketView();
}

void UIManager::removeAllPopupView()
{
    removeObjectEcoInfoPanel();
    closeMarketAlarmView();
    closeAllObjectInfoPanel();
    closeAllStatePanel();
    closeQuestDetailView();
    removeQuestRewardView();
    // A null quest keeps this from opening another detail window during the cleanup.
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
    // The friends window is only put away, so the next opening can use it again with its content
    // updated.
    closeSocialView(false);
    // Asked once more at the end, because setMenuEnable refuses while something still covers the
    // town, and earlier calls may have come too soon.
    setMenuEnable(true);
}

void UIManager::closeViewWithKakaoAuth()
{
    closeShop(false);
    setSelectedShopTabType(ShopTab::kCrops);
    setSelectedRandomBoxTabType(BoxTab::kBoxes);
    closeMarketWhenOpen();
    // closeFriendProfileView refreshes the tile layer even without a window, so this check saves
    // that work.
    if (isOpen(Window::FriendProfile)) closeFriendProfileView();
    closeMyHouse(false);
    closeMyProfileView();
    closeGetItem();
    setMenuEnable(true);
}
