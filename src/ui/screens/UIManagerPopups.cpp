/*
 * Shows and closes the popups over the town: reward cards, the level-up view, the guide, the
 * review request, side banners and social posts. Most popups sit in a slot named by a Window
 * value, so a new one replaces the last of its kind and a close method empties the slot. What
 * cannot be shown at once waits in members such as pendingReward_, waitingVillagers_ and
 * messages_, and closing one popup brings up the next. Many methods also switch the menu or the
 * menu mode, so a close method has to undo what its show method set.
 */
#include <utility>

#include "data/codes/ActionCodes.h"
#include "data/codes/AuthTypes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/TrainCodes.h"
#include "data/codes/texts/People.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameAlerts.h"
#include "game/flow/GameManager.h"
#include "game/flow/ScreenShot.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/HeartBeat.h"
#include "game/windows/PlatformLoginView.h"
#include "hud/panels/SocialPostPanel.h"
#include "hud/rewards/ObjectGetItemPanel.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "net/transport/RequestManager.h"
#include "quest/events/LvUpView.h"
#include "quest/model/QuestManager.h"
#include "town/scenes/CLoadingScene.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/AmazingView.h"
#include "ui/dialogs/InstantMessageView.h"
#include "ui/dialogs/NPCViewPorted.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/dialogs/localNPCAlarm.h"
#include "ui/kit/UINode.h"
#include "ui/parts/FullScreenView.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

using namespace UITag;

namespace {

constexpr int kFrontmost = 100000, kPostZ = 99;

// A template because it serves two separate views, NPCViewPorted for the guide and localNPCAlarm
// for the review request.
template <class View>
void animateFace(View& view)
{
    view.showView();
    view.eyeAnimationStart();
    view.mouthAnimationStart();
}

}  // namespace

// ---------------------------------------------------------------- Rewards

void UIManager::showReward(ObjectGetItemPanel* panel)
{
    present(Window::GetItem);
    panel->show();
    // The card is only made invisible here. It keeps its slot, so getGetItemPanel() still finds it
    // and a further villager still has to wait behind it.
    if (anyShown({Window::CutScene, Window::QuestDetail})) panel->setVisible(false);
}

void UIManager::showGetItem(Dictionary* reward)
{
    auto panel = replace<ObjectGetItemPanel>(Window::GetItem);
    panel->initGetItem(reward);
    showReward(panel);
}

void UIManager::showVisitComplete(int hearts, int gold, const std::string& name, const std::string& picture)
{
    auto panel = replace<ObjectGetItemPanel>(Window::GetItem);
    panel->initGetItems(hearts, gold, name, picture);
    showReward(panel);
}

void UIManager::showPackageGetItem(Dictionary* reward)
{
    auto panel = replace<ObjectPackagePanel>(Window::GetItem);
    panel->initGetItem(reward);
    showReward(panel);
}

// Several villagers can move in at once. Each is shown when the player has closed the card before.
void UIManager::showVillagerGetItemPanel(const std::string& villagerId)
{
    // All reward cards share the GetItem slot. Without this check a second villager would replace
    // the card of the first before the player had closed it.
    if (window<ObjectVillagerGetItemPanel>(Window::GetItem)) {
        waitingVillagers_.push_back(villagerId);
        return;
    }
    auto villager = make<Dictionary>();
    villager->set("vilID", villagerId);
    auto panel = replace<ObjectVillagerGetItemPanel>(Window::GetItem);
    panel->initGetItem(villager);
    showReward(panel);
}

void UIManager::showTutorialGetItemPanel()
{
    auto panel = replace<ObjectTutorialGetItemPanel>(Window::GetItem);
    panel->initGetItem(nullptr);
    showReward(panel);
}

void UIManager::showGetHeartActionReward()
{
    // The reward waits until no heart action is left to count. From there on the flag is cleared
    // even if both amounts turn out to be zero, so an empty reward does not stay marked as
    // waiting.
    if (dataManager()->getHeartActionCount() != 0) return;
    setIsHeartReward(false);
    int hearts = dataManager()->getActionRewardHeart(), gold = dataManager()->getActionRewardGold();
    // One positive amount is enough for a card: 0 hearts and 5 gold show one, 0 and 0 do not.
    if (hearts <= 0 && gold <= 0) return;
    showVisitComplete(hearts, gold, dataManager()->getTownUserName(), dataManager()->getTownUserPic());
    // Counters that came before the card may include the reward already.
    if (!getIsRewardInPurse()) return;
    // The flag is cleared before the request goes out, so one reward asks for the missed counters
    // once. They are marked as missed first, so that the mark is in place when the reply comes.
    setIsRewardInPurse(false);
    gameManager()->getRequestManager()->getRcvManager()->setCountersMissed(true);
    userState()->getGameRequest()->getMissedCounters();
}

// Keeps a copy for closeGetItem(), so later changes to the caller's dictionary do not reach the
// card. There is room for one reward: a second call replaces the first, and null clears it.
void UIManager::setVillagerReward(Dictionary* reward) { pendingReward_ = reward ? reward->copy() : nullptr; }

void UIManager::closeGetItem()
{
    // The slot has to be empty before the next card is made. Otherwise showVillagerGetItemPanel()
    // would still find the old villager card and put the id back into the queue.
    discard(Window::GetItem);
    // One close brings up one card at most, the pending reward before the villagers. The exchange
    // empties the member first, so the same reward cannot come up again at the next close.
    if (auto next = std::exchange(pendingReward_, nullptr)) {
        showGetItem(next);
    } else if (!waitingVillagers_.empty()) {
        // Copied, not referenced, because the erase below destroys the element. If A is on the
        // screen and B and C wait, closing A shows B and leaves C in the queue.
        const std::string next = waitingVillagers_.front();
        waitingVillagers_.erase(waitingVillagers_.begin());
        showVillagerGetItemPanel(next);
    }
    setMenuEnable(true);
    cleanUpSoon();
}

void UIManager::closeGetItemView() { callIf(getGetItemPanel(), &ObjectGetItemPanel::doClose); }
ObjectGetItemPanel* UIManager::getGetItemPanel() const { return window<ObjectGetItemPanel>(Window::GetItem); }
void UIManager::setGetItemPanel(ObjectGetItemPanel* panel) { windows_.hold(Window::GetItem, panel); }

// ---------------------------------------------------------------- A new level

void UIManager::levelUpEvent()
{
    removeSocialPostPanel();
    closeTrainQuestView();
    closeWeeklyQuestView(false);
    HeartBeat::shareManager()->pauseBeat();
    // A level-up view that is already on the screen has hidden the UI layer. The view is about to
    // be discarded without closeLvUp(), so the layer is made visible here, or it would stay hidden
    // while the new view waits.
    if (callIf(getLvUpView(), &Node::getParent)) callIf(getUILayer(), &Node::setVisible, true);
    discard(Window::LevelUp);
    if (!townScene_) return;
    auto view = replace<LvUpView>(Window::LevelUp);
    view->setAnchorPoint({0, 0});
    // Goes through all window slots and tells the full-screen views among them about the new
    // level. Empty slots and other kinds of window give null and are skipped by callIf.
    for (int kind = 0; kind < int(Window::Count); ++kind)
        callIf(window<FullScreenView>(static_cast<Window>(kind)), &FullScreenView::levelChanged);
    showWaitingLevelUp();
}

// Shows the level-up view over the town and all windows, as soon as no window or mode is open that it would
// interrupt. It waits for the player's own town, because closing it sets that town's menu mode.
void UIManager::showWaitingLevelUp()
{
    Ref<LvUpView> view = getLvUpView();
    // Returning here makes extra calls harmless: stopLoadingScene() calls this after each loading,
    // whether a view waits or not, and a view with a parent is on the screen already.
    if (!view || view->getParent() || !townScene_) return;
    // The mode can still be kLevelUp if a second level arrived while the first view was open,
    // because levelUpEvent() discards that view without changing the mode.
    const bool atHome = getMenuMode() == MenuMode::kTown || getMenuMode() == MenuMode::kLevelUp;
    // A delay of 0 tries again at the scene's next update, so this repeats until nothing stands in
    // the way. The timer belongs to the town scene and ends with it.
    if (!atHome || hasLoadingScene() || hasPopView() || gameManager()->isErrorShown())
        return townScene_->scheduleOnce(TimerCall(this, &UIManager::showWaitingLevelUp), 0);
    setMenuEnable(false);
    callIf(getUILayer(), &Node::setVisible, false);
    // The view goes into the town scene and not into the UI layer, which has just been hidden and
    // would hide its children too.
    townScene_->addChild(view, 100);
    view->show({0, 0});
    setMenuMode(MenuMode::kLevelUp);
}

void UIManager::closeLvUp(bool noFollowUp)
{
    // The reference keeps the view alive while it closes and leaves its slot. Without a view the
    // layer and mode are left alone, but the steps below still run, so the heartbeat paused by
    // levelUpEvent() resumes.
    if (Ref<LvUpView> view = getLvUpView()) {
        callIf(getUILayer(), &Node::setVisible, true);
        setMenuMode(MenuMode::kTown);
        view->closeView();
        windows_.take(Window::LevelUp);
    }
    questManager()->setIsRewardLevelUP(false);
    HeartBeat::shareManager()->resumeBeat();
    backToTown();
    constexpr int kLevelOfReview = 15;
    // This only notes that the player should be asked, and only at level 15 exactly.
    // openReviewPopup() reads the note and clears it.
    if (dataManager()->getMyLevel() == kLevelOfReview) dataManager()->setShowReviewPopup(true);
    // The offer would take the place of the guide's message, which alone leads to a new login.
    if (noFollowUp || gameManager()->isErrorShown()) return;
    if (!UpdateConfig::getBUY_RECOMMEND()) return openReviewPopup();
    // A sale can last longer than a level. It opens by itself only once.
    const Dictionary* sale = dataManager()->getLvUpSaleData();
    // The end time serves as the identity of a sale. If the stored end is X and the sale still
    // ends at X, nothing opens. If it now ends at Y, Y is stored and the view opens.
    const std::string end = sale ? sale->text("Expire") : "";
    if (std::exchange(endOfShownSale_, end) != end) initLvUpSaleEventView();
}

void UIManager::closeLvUpView() { callIf(getLvUpView(), &LvUpView::closeLvUpView); }
LvUpView* UIManager::getLvUpView() const { return window<LvUpView>(Window::LevelUp); }
void UIManager::setLvUpView(LvUpView* view) { windows_.hold(Window::LevelUp, view); }

void UIManager::backToTown()
{
    setMenuEnable(true);
    updateQuestStatus();
}

void UIManager::closeQuestRewardView()
{
    removeQuestRewardView();
    backToTown();
}

void UIManager::closeCompleteAtOnceInfoPanel()
{
    discard(Window::AtOnceResult);
    backToTown();
}

// ---------------------------------------------------------------- The guide

void UIManager::closeNPC()
{
    // The view closes itself first, while its slot still holds it. closeNPCPromotion() then sets
    // the menu again, so a caller that wants the menu off must switch it off after this call.
    callIf(window<NPCViewPorted>(Window::Npc), &NPCViewPorted::close);
    windows_.take(Window::Npc);
    closeNPCPromotion();
}

void UIManager::closeNPCPromotion()
{
    constexpr int kLastStepInTown = 32;
    auto* game = gameManager();
    // Up to step 32 of the tutorial the menu is enabled even in the shop. Later it stays off
    // there: step 32 in the shop gives true, step 33 gives false.
    bool guided = game->isTutorial() && game->tutorialStep() <= kLastStepInTown;
    setMenuEnable(guided || getMenuMode() != MenuMode::kShop);
}

void UIManager::alarmType(int kind, NPCViewDelegate* listener)
{
    // This comes before the check for a visit, so in a friend's town an open guide still goes away
    // although no new one appears.
    closeNPC();
    if (isVisiting()) return;
    auto guide = replace<NPCViewPorted>(Window::Npc);
    addUIChild(guide, kFrontmost, kNpc);
    guide->alarmType(kind, listener);
    animateFace(*guide);
}

void UIManager::welcomeNPC()
{
    constexpr int kFirstGreeting = 5, kGreetings = 10, kFirstOnTrains = 11, kOnTrains = 2;
    setMenuEnable(false);
    const bool trainsRun = dataManager()->getMyLevel() >= kTrainLevel;
    // Greetings run from 5 to 14, and 11 and 12 are about trains. Below the train level only 8
    // values are drawn, giving 5 to 12, and the next line moves 11 to 13 and 12 to 14. So the
    // train greetings are left out and the other eight stay equally likely.
    int greeting = kFirstGreeting + static_cast<int>(Random::below(kGreetings - (trainsRun ? 0 : kOnTrains)));
    if (!trainsRun && greeting >= kFirstOnTrains) greeting += kOnTrains;
    alarmType(greeting, this);
}

Ref<NPCViewPorted> UIManager::newGuide(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button,
                                       NPCViewDelegate* listener)
{
    closeNPC();
    // Has to follow closeNPC(), which can enable the menu again. The new guide is returned without
    // a parent: each caller decides whether it goes to the UI layer, the town scene or the login
    // view.
    setMenuEnable(false);
    auto guide = replace<NPCViewPorted>(Window::Npc);
    guide->showNPC(npc, text, button, listener);
    animateFace(*guide);
    return guide;
}

void UIManager::showNPC(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button, NPCViewDelegate* listener,
                        int)
{
    auto guide = newGuide(npc, text, button, listener);
    // With neither a UI layer nor a town, addUIChild() does nothing. The guide then stays in its
    // slot without a parent until forgetWindowsWithoutScreen() takes it out at the end of the next
    // loading.
    if (getUILayer() || !townScene_) return addUIChild(guide, kFrontmost, kNpc);
    // While a town is loading it has no layers yet, so the guide is added to the scene. After an error the
    // player can only go on with the guide's button.
    guide->setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    townScene_->addChild(guide, kFrontmost, kNpc);
}

void UIManager::showNoticeAlarm(const std::string& text, NPC_TYPE npc)
{
    showNPC(npc, text, NpcButton::kOk, nullptr);
}

void UIManager::showLoginError(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button,
                               NPCViewDelegate* listener, int)
{
    // Asks the Director directly, because UIManager's own getRunningScene() returns the loading
    // scene while there is one.
    Node* onScene = callIf(Director::shared().getRunningScene(), &Node::getChildByTag, kLogin);
    if (auto* login = as<PlatformLoginView>(onScene)) {
        auto guide = newGuide(npc, text, button, listener);
        guide->setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
        guide->setBGVisible(false);
        // The login view stops showing that it waits, since the guide now reports how the login
        // ended.
        login->showWaiting(false);
        login->addChild(guide, kFrontmost, kNpc);
    } else {
        showNPC(npc, text, button, listener);
    }
    setQuietLoginNotice(true);
}

// Shows an update announcement over the loading scene or the town. In the town it ends a running cut-scene.
void UIManager::showUpdate(Ref<Node> announcement, int tag)
{
    // The loading scene comes first because a town scene exists below it during loading. The menu
    // is left alone in that case.
    if (loadingScene_) return loadingScene_->addChild(std::move(announcement), 1000, tag);
    if (getMenuMode() == MenuMode::kCutScene) closeCinematicScene(nullptr);
    setMenuEnable(false);
    addUIChild(std::move(announcement), kFrontmost, tag);
}

void UIManager::showUpdateAlert(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button,
                                NPCViewDelegate* listener)
{
    // Does not use newGuide(), because the guide must be marked as an update alert before it is
    // shown, and showUpdate() chooses the parent and switches the menu off.
    auto guide = replace<NPCViewPorted>(Window::Npc);
    guide->setUpdateAlert();
    showUpdate(guide, kNpc);
    guide->showNPC(npc, text, button, listener);
    animateFace(*guide);
}

void UIManager::showUpdateDialog(Ref<THAlertView> alert, int tag)
{
    if (!alert) return;
    if (loadingScene_) alert->setBGVisible(false);
    showUpdate(std::move(alert), tag);
}

void UIManager::reOrderNpcView()
{
    // The reference keeps the guide alive between leaving its parent and being added again. A
    // guide that is not on the screen is left as it is.
    Ref<Node> guide = getWindow(Window::Npc);
    if (!guide || !guide->getParent() || !getUILayer()) return;
    guide->removeFromParent(false);
    // Adding it again places it after other children with the same z, and so in front of them.
    // This overload sets a tag only if there is none, so the guide keeps the one it has.
    addUIChild(guide, kFrontmost);
}

void UIManager::npcViewPortedClose()
{
    callIf(window<NPCViewPorted>(Window::Npc), &NPCViewPorted::npcViewPortedClose);
}

void UIManager::npcBtnSelected()
{
    closeNPC();
    if (getIsShowMsgCenter()) userState()->requestGetMsgCenterData(0);
}

// ---------------------------------------------------------------- The request for a review

void UIManager::openReviewPopup()
{
    // If the popup is switched off in the configuration, the note stays set and a later call can
    // still ask. Once the question is shown, the note is cleared, so each note leads to one
    // question.
    if (!dataManager()->getShowReviewPopup() || !UpdateConfig::getREVIEW_POPUP()) return;
    dataManager()->setShowReviewPopup(false);
    auto guide = replace<localNPCAlarm>(Window::Review);
    guide->showNPC(localeText(Text::kAskForReview), this, localNPCAlarm::kReview);
    animateFace(*guide);
    addUIChild(guide, kFrontmost, kNpc);
}

void UIManager::closeReviewPopup()
{
    callIf(window<localNPCAlarm>(Window::Review), &localNPCAlarm::close);
    windows_.take(Window::Review);
}

// The answer to the review request. The overload without a parameter belongs to the guide's button
// and closes another slot.
void UIManager::npcBtnSelected(bool go)
{
    closeReviewPopup();
    if (go) openStorePage();
}

// ---------------------------------------------------------------- Side notifications: three at a time

void UIManager::showInstantMessageView(Dictionary* message)
{
    // Without the UI layer the banner would never be shown and would block the queue.
    if (!getUILayer()) return;
    auto banner = make<InstantMessageView>();
    banner->initWithMsgInfo(message);
    if (!messages_) messages_ = make<Array>();
    messages_->add(banner);
    // The first three banners are shown as they arrive, and the third sets the busy flag. A fourth
    // is only added to the array and waits for removeMsgView() to start the next group.
    if (messagesBusy_ || messages_->count() > kMessagesAtOnce) return;
    banner->show();
    if (messages_->count() == kMessagesAtOnce) messagesBusy_ = true;
}

void UIManager::againShowMsgView()
{
    if (messagesBusy_ || !messages_) return;
    for (auto& item : messages_->snapshot()) {
        auto* banner = as<InstantMessageView>(item);
        // Looks for the first banner that is not showing yet, shows that one and returns. The next
        // comes when doAgainMsgView() leads back here.
        if (banner->getIsShow()) continue;
        ++messagesShown_;
        // Tells the banner whether another should follow it. With four waiting, the first two get
        // true. The third gets true here because 3 < 4, but the limit below sets it back to false
        // and marks the group as full. With two waiting, the second gets no mark, as 2 < 2 fails.
        if (messagesShown_ < messages_->count()) banner->setIsAgainShow(true);
        if (messagesShown_ >= kMessagesAtOnce) {
            messagesBusy_ = true;
            banner->setIsAgainShow(false);
        }
        return banner->show();
    }
}

void UIManager::removeMsgView(InstantMessageView* banner)
{
    if (!messages_) return;
    // The closed banner must be out of the array before the test below, which looks only at the
    // banners that remain.
    messages_->remove(banner);
    // A banner that arrives while a group of three is being shown can interrupt the group. If no banner is
    // visible any more, the next group starts here.
    auto isShowing = [](auto& one) { return as<InstantMessageView>(one)->getIsShow(); };
    bool stalled = !messages_->empty() && std::ranges::none_of(messages_->snapshot(), isShowing);
    // The count goes up first, so it is right even when the group has stalled. Normally the third
    // close starts the next group; the first and second return here while another banner is still
    // visible.
    if (++messagesClosed_ < kMessagesAtOnce && !stalled) return;
    // Must come before the next call, which returns at once while the busy flag is set.
    resetMessageCounts();
    againShowMsgView();
}

void UIManager::resetMessageCounts()
{
    messagesClosed_ = messagesShown_ = 0;
    messagesBusy_ = false;
}

void UIManager::doAgainMsgView(Object*) { againShowMsgView(); }

// ---------------------------------------------------------------- Posts and screenshots

Ref<SocialPostPanel> UIManager::newPostPanel(POST_TYPE kind)
{
    // Posting needs a Facebook login and a finished tutorial. Null is a normal result here, and
    // every caller has to expect it.
    if (gameManager()->isTutorial() || dataManager()->getAuthType() != AuthType::kFacebook) return nullptr;
    closeSocialPostPanel();
    auto panel = SocialPostPanel::node();
    if (!panel) return nullptr;
    panel->setPostType(kind);
    panel->setAnchorPoint({0, 0});
    return panel;
}

// Null from newPostPanel() can be passed straight on, because addUIChild() ignores it.
void UIManager::showSocialPostPanel(POST_TYPE kind) { addUIChild(newPostPanel(kind), kPostZ, kPost); }

void UIManager::showSocialPostPanelWithImagePath(const std::string& path, POST_TYPE kind)
{
    auto panel = newPostPanel(kind);
    if (!panel) return;
    panel->setImagePath(path);
    addUIChild(panel, kPostZ, kPost);
}

void UIManager::showSocialPostPanelAtTownScene(POST_TYPE kind)
{
    auto panel = newPostPanel(kind);
    if (!panel || !townScene_) return;
    // The town scene does not have the scale of the UI layer, so the inverse factor brings the
    // panel to the same size. Here it is also visible while the level-up view hides that layer,
    // and its z of 101 puts it just above that view's 100.
    panel->setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    townScene_->addChild(panel, 101, kPost);
}

void UIManager::closeSocialPostPanel()
{
    // The panel can be in either of two places, depending on which method showed it, so the town
    // scene is searched first and then the UI layer. It leaves with an animation, whereas
    // removeSocialPostPanel() takes it away at once from both.
    Node* panel = callIf(getTownScene(), &TownScene::getChildByTag, kPost);
    if (!panel) panel = getUIChildByTag(kPost);
    callIf(as<SocialPostPanel>(panel), &SocialPostPanel::outAnimation);
}

void UIManager::closeSocialPostPanel(bool success)
{
    closeIndicatorView();
    closeSocialPostPanel();
    auto* game = gameManager();
    // In publish mode the result is not announced, and the mode ends with this one post. Otherwise
    // the alert carries the tag that callbackTHAlertView() looks for.
    if (game->getPublishMode())
        game->setPublishMode(false);
    else
        THAlertView::notify(localeText(success ? Text::kPostSent : Text::kPostFailed), nullptr,
                            GameAlert::kPostResult);
}

void UIManager::removeSocialPostPanel()
{
    if (townScene_) townScene_->removeChildByTag(kPost);
    removeUIChild(kPost, true);
}

std::string UIManager::atScreenShotWithInstantMsg(bool post)
{
    std::string path = ScreenShot::captureToAlbum(!post);
    // The banner and the post panel appear only if there is a picture to post. The path is
    // returned in either case and can be empty.
    if (post && !path.empty()) {
        showInstantMessageView(nullptr);
        showSocialPostPanelWithImagePath(path, PostType::kPicture);
    }
    QuestProgress::report(acTakeScreenshot);
    return path;
}

// ---------------------------------------------------------------- Overlays, alerts and pages

void UIManager::showAmazingViewWithType(AMAZING_TYPE kind, int objectId)
{
    auto view = make<AmazingView>();
    if (kind == Celebration::kNewTown) view->setMultitownObjID(objectId);
    view->show(kind);
}

void UIManager::FailedImageUpload(bool)
{
    THAlertView::notify(dataManager()->getDefineString(StartText::kNoConnection));
}
void UIManager::IdCopySuccessAlertView() { THAlertView::notify(localeText(Text::kIdCopied)); }

void UIManager::showPonaErrorAlertView(const std::string& text)
{
    if (!Director::shared().getRunningScene()) return;
    // Two of the possible texts are keys that must be looked up first. Any other text is shown as
    // it came.
    bool isKey = text == StartText::kStoreUnreachable || text == StartText::kLoginFailed;
    auto alert = make<THAlertView>();
    if (!alert || !alert->initWithType(AlertType::kOk, AlertIcon::kNotice,
                                       isKey ? dataManager()->getDefineString(text) : text, nullptr))
        return;
    alert->setTag(1);
    alert->showPonaError();
}

void UIManager::showMaintenanceError(const std::string& message, const std::string& start,
                                     const std::string& end)
{
    std::string text;
    // The text is filled in only if both times are known. If one is missing, the platform is still
    // called, but with an empty text.
    if (!start.empty() && !end.empty())
        text = formatText(dataManager()->getDefineString(StartText::kMaintenance), start, end, message);
    callIf(platformManager(), &PlatformManager::showMaintenanceError, text);
}

void UIManager::showMaintenanceError2(const std::string& message, int seconds)
{
    // Seconds become whole minutes, rounded down but at least 1: 150 gives 2, and 40 gives 1
    // instead of 0.
    std::string text = formatText(dataManager()->getDefineString(StartText::kMaintenance), message,
                                  std::max(1, seconds / 60));
    callIf(platformManager(), &PlatformManager::showMaintenanceError, text);
}

void UIManager::openAgreementView(Dictionary* terms)
{
    // Without terms the native side still gets the call, with two empty texts.
    tovakCallbackJNISSS("open_agreementview", terms ? terms->text("policy_terms") : "",
                        terms ? terms->text("policy_private") : "");
}

void UIManager::showCsEmail(const std::string& a, const std::string& b, const std::string& c,
                            const std::string& d)
{
    tovakCallbackJNISSSSS("send_email", a, b, c, d);
}

void UIManager::showPonaBoardView()
{
    callIf(platformManager(), &PlatformManager::showPonaBoardView, dataManager()->getMyUserName());
}

void UIManager::showPonaCouponView() { callIf(platformManager(), &PlatformManager::showPonaCouponView); }

std::string UIManager::langSocialIconFileName(const std::string& code) const
{
    static constexpr std::pair<std::string_view, const char*> kBubbles[] = {
        {"KR", "Kor"}, {"CN", "Chi"}, {"EN", "Eng"}, {"ES", "Esp"}, {"FR", "Fra"},
        {"JP", "Jap"}, {"TH", "Tha"}, {"DE", "Deu"}, {"ID", "Ind"}, {"ZH", "Tai"},
    };
    // The code must match exactly, in capitals: "KR" gives invite_langBubble_Kor.png. An unknown
    // code gives an empty name, which the caller has to handle.
    for (auto& [language, name] : kBubbles) {
        if (code == language) return formatText("invite_langBubble_%s.png", name);
    }
    return {};
}

void UIManager::callbackTHAlertView(int tag, THAlertView_ButtonType)
{
    // The sale view follows once the alert about a post has been answered, whichever button was
    // used. Other alerts are ignored here.
    if (tag == GameAlert::kPostResult) initLvUpSaleEventView();
}
