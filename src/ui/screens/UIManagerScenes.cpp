#include "data/codes/ActionCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/LoadingCodes.h"
#include "data/codes/LoginReasons.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/files/AssetManager.h"
#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "engine/graphics/SpriteFrame.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/flow/NewDay.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/HeartBeat.h"
#include "net/requests/Act.h"
#include "quest/cutscene/IntroAnimationView.h"
#include "social/profile/NewProfileEditView.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/HitRangeManager.h"
#include "town/objects/ObjectCreator.h"
#include "town/scenes/CLoadingScene.h"
#include "town/scenes/CLogoScene.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/IndicatorView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

using namespace UITag;

namespace {
constexpr int kLoadingPlace = 10;  // z and tag of the loading scene within the town scene

// The profile view that a new player fills in. It has its own scene, and windows are added to it.
Node* profileOnScene()
{
    return callIf(Director::shared().getRunningScene(), &Node::getChildByTag, kProfile);
}

bool liesIn(const Node* node, const Node* ancestor)
{
    while (node && node != ancestor) node = node->getParent();
    return node != nullptr;
}
}  // namespace

Node* UIManager::getRunningScene() const
{
    return loadingScene_ ? static_cast<Node*>(loadingScene_.get()) : Director::shared().getRunningScene();
}

Ref<TillhavenObject> UIManager::makeObjectWithMapObj(MapObj* record)
{
    return callIf(getObjectCreator(), &ObjectCreator::makeObjectWithMapObj, record);
}

void UIManager::setDataReady()
{
    if (hitManager_)
        hitManager_->reloadData();
    else
        hitManager_ = HitRangeManager::shareInstance();
    objectCreator_ = make<ObjectCreator>();
}

void UIManager::setRestartDataReady()
{
    if (!hitManager_) hitManager_ = HitRangeManager::shareInstance();
    if (!objectCreator_) objectCreator_ = make<ObjectCreator>();
}

void UIManager::removeTownScene()
{
    // The photo viewer has a scene on top of the town's. If it stayed open, closing it later would remove the
    // next town's scene.
    if (isOpen(Window::PhotoViewer)) closeImageDetailView();
    forgetWindowsOnScreen();
    if (townScene_) townScene_->removeFromParent();
}

void UIManager::clearCache()
{
    AnimationCache::shared().purge();
    SpriteFrameCache::shared().purge();
    Director::shared().purgeCachedData();
}

void UIManager::cleanUpSoon()
{
    if (townScene_) townScene_->scheduleOnce(TimerCall(this, &UIManager::clearCache), 0.01f);
}

void UIManager::scheduleRun() { gameManager()->scheduleRun(); }

// ---------------------------------------------------------------- Logo and loading

void UIManager::loadLogoScene()
{
    if (logoScene_ || logoDone_) return endLogoScene();
    logoScene_ = make<CLogoScene>();
    if (!logoScene_) return;
    auto scene = make<Scene>();
    scene->addChild(logoScene_);
    Director::shared().replaceScene(scene);
}

void UIManager::endLogoScene()
{
    logoDone_ = true;
    gameManager()->kakaoAuthWithType(LoginReason::kStart);
}

void UIManager::createLoadingView(int loadingType, int networkType)
{
    logoScene_.reset();
    // The loading scene's tasks, such as unpacking the game's files, continue below the next town scene.
    if (loadingScene_) loadingScene_->removeFromParent(false);
    removeTownScene();
    // Banners that are still sliding end with their town. They would block the queue for ever.
    messages_.reset();
    resetMessageCounts();
    viewMenuModeChange();  // a landmark's window has gone with its town
    townScene_ = make<TownScene>();
    auto scene = make<Scene>();
    scene->addChild(townScene_);
    Director::shared().replaceScene(scene);

    if (!loadingScene_) loadingScene_ = make<CLoadingScene>(networkType);
    AssetManager* unpacking = AssetManager::shareInstance();
    unpacking->removeFromParent(false);
    loadingScene_->addChild(unpacking);
    townScene_->addChild(loadingScene_, kLoadingPlace, kLoadingPlace);
    loadingScene_->setLoadingType(loadingType);
    scene->scheduleOnce(TimerCall(this, &UIManager::scheduleRun), 0.01f);
}

// Closes all windows that are on the screen. Only the friends window is kept for its next opening.
void UIManager::forgetWindowsOnScreen()
{
    for (int i = 0; i < int(Window::Count); ++i) {
        auto kind = static_cast<Window>(i);
        Ref<Node> window = getWindow(kind);
        // While the photo viewer covers the town's windows, isRunning() is false for them.
        if (!window || !(window->isRunning() || liesIn(window, townScene_))) continue;
        if (kind == Window::Social)
            window->removeFromParent(false);
        else
            windows_.take(kind);
    }
    setSocialViewReady(true);  // the friends window may have been sliding out
}

void UIManager::loadResLoadingScene(int networkType) { createLoadingView(Loading::kResources, networkType); }
void UIManager::resDownloadingScene(int networkType) { createLoadingView(Loading::kDownload, networkType); }

void UIManager::loadTownScene(bool restart, int networkType)
{
    createLoadingView(restart ? Loading::kOwnTownAfterRestart : Loading::kOwnTown, networkType);
    setIsMyTown(true);
}

void UIManager::reloadTownScene() { loadTownScene(false, 0); }

void UIManager::loadFriendTown()
{
    setIsMyTown(false);
    removeObjectEcoInfoPanel();
    createLoadingView(Loading::kFriendsTown, 0);
}

void UIManager::loadingSceneProgress(float progress, int phase)
{
    if (!loadingScene_) return;
    if (loadingScene_->getLoadingType() != Loading::kOwnTownAfterRestart) {
        if (phase == LoadingPhase::kFiles) {
            progress *= 0.5f;
            loadingScene_->setFirstHalf(true);
        } else if (phase == LoadingPhase::kTown) {
            float start = loadingScene_->getRatio();
            progress = start + (1 - start) * progress;
            loadingScene_->setFirstHalf(false);
        }
    }
    loadingScene_->progress(progress);
}

void UIManager::closeLoadingScene()
{
    if (Ref<Node> scene = loadingScene_) {
        loadingScene_.reset();
        scene->removeAllChildren();
        scene->removeFromParent();
    }
    clearCache();
}

// Closes windows that were opened by a reply while no town was on the screen. They have no parent and would
// keep the next town from getting touches.
void UIManager::forgetWindowsWithoutScreen()
{
    for (int i = 0; i < int(Window::Count); ++i) {
        auto kind = static_cast<Window>(i);
        // These two are kept to be shown later.
        const bool waits = kind == Window::Social || kind == Window::LevelUp;
        if (Node* window = getWindow(kind); window && !window->getParent() && !waits) windows_.take(kind);
    }
}

void UIManager::stopLoadingScene()
{
    using enum Window;
    closeLoadingScene();
    forgetWindowsWithoutScreen();
    if (!anyShown({MyHouse, Shop, Cooking})) setMenuEnable(true);
    refreshTileLayer();
    runActionAfterLoading();
    const int object = getShowInfoObjId(), town = dataManager()->findTownObjIDWithMapObj(object);
    const bool isElsewhere = town >= 0 && town != dataManager()->getTownObjID();  // the way there has failed
    if (object > 0 && !showObjectInfoPanelWithMapObjId(object) && !isElsewhere)
        THAlertView::notify(localeText(Text::kNoLongerAvailable));
    setShowInfoObjId(-1);
    showWaitingLevelUp();  // it waits with a timer of the town's scene, which is a new one
}

// Runs one action at most. The flags of the others stay set until the next loading.
void UIManager::runActionAfterLoading()
{
    using enum Window;
    auto* game = gameManager();
    if (getIsDelFriend()) {
        if (!isOpen(CutScene)) callIf(getTownScene(), &TownScene::showMenu);
        SocialManager::manager()->requestAllFriends(false);
        setIsDelFriend(false);
        game->playBGM();
    } else if (getIsAddCoupon()) {
        userState()->villagerOnOff();
        setSelectedMyHouseTabType(HouseTab::kCoupons);
        openMyHouse();
        setIsAddCoupon(false);
        game->playBGM();
    } else if (getIsBuyCoupon() || getIsBuySeed()) {
        userState()->villagerOnOff();
        setSelectedShopTabType(ShopTab::kCash);
        setSelectedCashShopTabType(getIsBuyCoupon() ? ShopTab::kTickets : ShopTab::kCash);
        getIsBuyCoupon() ? setIsBuyCoupon(false) : setIsBuySeed(false);
        game->playBGM();
        openShop();
    } else {
        game->endLoadingScene();
        if (!anyShown({CutScene, MyHouse, Shop, Cooking})) callIf(getTownScene(), &TownScene::showMenu);
        return;
    }
    NewDay::shared()->awaitStamps();  // which endLoadingScene asks for otherwise
}

// ---------------------------------------------------------------- The town

void UIManager::loadTownData()
{
    removeObjectEcoInfoPanel();
    // If a new login interrupted an edit, the edit ends here.
    setUpgradeMode(UpgradeMode::kNone);
    setIsBgMode(false);
    setUserAction(UserAction::kNone);
    tileEditMode_ = false;
    setIsHeartReward(false);  // the last town's reward no longer waits for a card to close
    if (!objectCreator_) objectCreator_ = make<ObjectCreator>();
    callIf(getTownScene(), &TownScene::initTownLayers);
    if (getIsMyTown()) {
        updateQuestStatus();
        updateGuestBadge();
        updateMsgCenterBadge();
    } else {
        callIf(getTownScene(), &TownScene::setFriendTown);
    }
    updateTileMap();
    callIf(field(), &TownFieldLayer::async_UpdateMapInfo);
}

void UIManager::loadTownDataComplete()
{
    callIf(background(), &TownBackgroundLayer::setMinScaleBackground);
    HeartBeat::shareManager()->setTouch();
}

void UIManager::restartTownData()
{
    if (getIsMyTown()) callIf(field(), &TownFieldLayer::resumePulse);
}

void UIManager::stopAnimation() { callIf(getTownScene(), &TownScene::stopAnimation); }

// ---------------------------------------------------------------- Intro and new profile

void UIManager::playIntro()
{
    setMenuEnable(false);
    auto scene = designScene();
    scene->setTag(kIntro);
    auto intro = IntroAnimationView::node();
    if (!intro) return;
    scene->addChild(intro, 3);
    intro->show();
}

// Makes and runs a new scene whose contents are laid out in design units.
Ref<Scene> UIManager::designScene()
{
    auto scene = make<Scene>();
    scene->setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    Director::shared().replaceScene(scene);
    return scene;
}

void UIManager::openNewProfileView(PlatformUInfo* user)
{
    auto scene = designScene();
    auto view = replace<NewProfileEditView>(Window::NewProfile, user);
    Size screen = UINode::getWinsize();
    view->setAnchorPoint(Anchor::kMiddle);
    view->setPosition(screen.width / 2, screen.height / 2);
    scene->addChild(view, 1, kProfile);
}

void UIManager::closeNewProfileView() { discard(Window::NewProfile); }

void UIManager::notiNewProfileView() { checkedNick(true, {}); }

void UIManager::checkedNick(bool refused, const std::string& nickname)
{
    callIf(window<NewProfileEditView>(Window::NewProfile), &NewProfileEditView::checkedNick,
           refused ? NewProfileEditView::kNickTaken : NewProfileEditView::kNickFree, nickname);
}

void UIManager::checkedRecommender(bool member, int64_t userId, const std::string& nickname)
{
    callIf(window<NewProfileEditView>(Window::NewProfile), &NewProfileEditView::checkedRecommender, member,
           userId, nickname);
}

void UIManager::setRecommender(const std::string& nickname)
{
    callIf(window<NewProfileEditView>(Window::NewProfile), &NewProfileEditView::setRecommender, nickname);
}

void UIManager::updateNewProfileToday(const std::string& greeting)
{
    callIf(window<NewProfileEditView>(Window::NewProfile), &NewProfileEditView::setNewToday, greeting);
}

void UIManager::refreshCurrentView(const std::string& json)
{
    auto reply = JsonUtil::parse(json);
    // The first photo becomes the main photo without being chosen in the viewer.
    if (reply && reply->dictionary("profile") && getMenuMode() == MenuMode::kPhoto)
        QuestProgress::report(acSetPhoto);
    if (!reply || !(profileOnScene() || IsIncludeChild(kProfile))) return;
    auto* view = window<NewProfileEditView>(Window::NewProfile);
    if (auto* profile = reply->dictionary("profile"))
        callIf(view, &NewProfileEditView::ImageUpdated, profile);
}

// ---------------------------------------------------------------- The UI layer

void UIManager::addUIChild(Ref<Node> node)
{
    if (node && getUILayer()) getUILayer()->addChild(node);
}

void UIManager::addUIChild(Ref<Node> node, int z)
{
    if (!node) return;
    if (Node* profile = profileOnScene()) return profile->addChild(node, z);
    if (!getUILayer()) return;
    if (node->getTag() < 1) node->setTag(kWindow);
    getUILayer()->addChild(node, z);
}

void UIManager::addUIChild(Ref<Node> node, int z, int tag)
{
    if (node && getUILayer()) getUILayer()->addChild(node, z, tag);
}

void UIManager::removeUIChild(Node* node, bool cleanup)
{
    if (node && getUILayer()) getUILayer()->removeChild(node, cleanup);
}

void UIManager::removeUIChild(int tag, bool cleanup)
{
    if (getUILayer()) getUILayer()->removeChildByTag(tag, cleanup);
}

Node* UIManager::getUIChildByTag(int tag) const { return callIf(getUILayer(), &UiLayer::getChildByTag, tag); }

bool UIManager::hasUIChild() const { return IsIncludeChild(kWindow) || IsIncludeChild(kProfile); }

float UIManager::getUILayerScale() const
{
    if (getUILayer()) return getUILayer()->getScale();
    return profileOnScene() ? 0.5f : 1;
}

float UIManager::getUILayerScaleX() const { return getUILayerScale(); }

void UIManager::addSchedule(Ref<Node> node) { addUIChild(std::move(node)); }

// ---------------------------------------------------------------- Waiting

void UIManager::showIndicatorView()
{
    if (isOpen(Window::Indicator)) return;
    auto view = replace<IndicatorView>(Window::Indicator);
    present(Window::Indicator);
    view->show();
}

void UIManager::closeIndicatorView()
{
    callIf(window<IndicatorView>(Window::Indicator), &IndicatorView::stopAnimation);
    close(Window::Indicator);
}
