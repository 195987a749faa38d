/*
 * Holds the whole HUD of a town as separate blocks and passes calls from outside on to the block
 * concerned. Showing, hiding, enabling and closing work on lists of blocks, so what happens to a
 * block depends on the lists that name it. The bar for the current mode is looked up from the UI
 * manager's state each time, not remembered. The quest list is replaced as a whole when it is
 * updated, and gains float above everything else. Many of the short forwarding methods use their
 * block without a test, so init has to come first.
 */
#include "hud/menus/TownMenuLayer.h"

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "engine/input/Touch.h"
#include "game/flow/GameManager.h"
#include "hud/bars/EcoPanel.h"
#include "hud/bars/ExpPanel.h"
#include "hud/menus/MyTownMenu.h"
#include "hud/menus/MyTownRightMenu.h"
#include "hud/menus/QuestMenuView.h"
#include "hud/menus/TownMenu.h"
#include "hud/menus/WeeklyQuestMenu.h"
#include "hud/ring/ObjectEditPanel.h"
#include "hud/ring/ObjectInstallPanel.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "hud/ring/ObjectPlacePanel.h"
#include "quest/model/QuestManager.h"
#include "town/effects/HudGains.h"
#include "town/modes/ModeMenus.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kBottomTag = 5, kSideTag = 9, kModeTag = 107;
// Mode bars lie above the ordinary blocks, which use 1 to 7, and gains lie above the mode bars.
constexpr int kModeZ = 10, kGainZ = 1000;
}  // namespace

TownMenuLayer::TownMenuLayer() = default;
TownMenuLayer::~TownMenuLayer() = default;

// ---------------------------------------------------------------- Building

bool TownMenuLayer::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setContentSize(UINode::getUIFullSize());
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    setTouchEnabled(true);
    initMenuLayer();
    return true;
}

void TownMenuLayer::initMenuLayer()
{
    // Clears what an earlier call has built, so that this method can run again on the same layer.
    // On the first run there is nothing to discard.
    resetMenu();
    build<WeeklyQuestMenu>(weekly_, 1, kSideTag);
    build<TownMenu>(bottom_, 3, kBottomTag);
    build<MyTownMenu>(toolBox_, 1, kBottomTag);
    build<MyTownRightMenu>(right_, 2, kSideTag);
    buildPlates();
    build<TownSowMode>(sowBar_, kModeZ, kModeTag);
    // Builds editBar_ together with its separate store menu, which is why that bar has no build
    // line of its own here.
    resetEditMenu();
    build<TownBgEdit>(sceneryEditBar_, kModeZ, kModeTag);
    build<TownBgInstall>(sceneryInstallBar_, kModeZ, kModeTag);
    build<TownPlaceMode>(placeBar_, kModeZ, kModeTag);
    build<TownInstallMode>(installBar_, kModeZ, kModeTag);
    build<MyHouseUpgradeMode>(houseBar_, kModeZ, kModeTag);
}

void TownMenuLayer::resetMenu()
{
    // What is discarded is each block's menu node, not the block itself. A new block has to be
    // added to this list, or its old menu stays on screen after a rebuild.
    for (MenuObj* block : std::initializer_list<MenuObj*>{
             bottom_, toolBox_, level_, eco_, hearts_, gold_, cash_, editBar_, sowBar_, sceneryEditBar_,
             sceneryInstallBar_, installBar_, placeBar_, right_, houseBar_, weekly_})
        if (block) discard(block->getMenu());
    for (Node* node : std::initializer_list<Node*>{storeAllMenu_, expGain_, goldGain_, heartGain_, cashGain_})
        discard(node);
}

// Eco points, hearts and gold are spread evenly between level and cash.
void TownMenuLayer::buildPlates()
{
    build<ExpPanel>(level_, 7, kSideTag);
    build<CashPanel>(cash_, 7, kSideTag);
    // Level and cash are built first because the gap comes from their measures. With a level plate
    // 200 wide and cash at 894, the gap is (894 - 494 - 200) / 4 = 50, which puts eco at 250,
    // hearts at 556 and gold at 754. The offsets 494, 456 and 604 are fixed, so they need a new
    // look when a plate changes its width.
    float levelWidth = level_->getPlateWidth(), gap = (cash_->getPosition().x - 494 - levelWidth) / 4;
    build<EcoPanel>(eco_, 3, kSideTag, std::trunc(gap + levelWidth));
    build<SocialPanel>(hearts_, 4, kSideTag, std::trunc(2 * gap + 456));
    build<GoldPanel>(gold_, 5, kSideTag, std::trunc(3 * gap + 604));
}

void TownMenuLayer::resetTownmenu()
{
    build<MyTownMenu>(toolBox_, 1, kBottomTag);
    build<TownMenu>(bottom_, 1, kBottomTag);
}

void TownMenuLayer::resetEditMenu()
{
    // The store menu comes from the old edit bar but is a child of this layer, so replacing the
    // bar does not take it away.
    discard(storeAllMenu_);
    build<TownEditMode>(editBar_, kModeZ, kModeTag);
    storeAllMenu_ = editBar_->getStoreMenu();
    if (storeAllMenu_) addChild(storeAllMenu_.get(), kModeZ, kModeTag);
}

void TownMenuLayer::updateQuestMenu()
{
    constexpr int kMainTownQuests = 0, kOtherTownQuests = 1;
    // The card that the player is just pressing must stay until the finger lifts.
    if (quests_ && TouchDispatcher::shared().takerOf(0) == quests_->getScrollView())
        return scheduleOnce(&TownMenuLayer::updateQuestMenu, 0);
    auto quests =
        questManager()->getQuests(dataManager()->isDefaultTown() ? kMainTownQuests : kOtherTownQuests);
    // The new list reads its state from the old one while it is built. The old list therefore
    // stays in quests_ until the new one is complete, and is discarded only after that.
    auto before = std::exchange(quests_, make<QuestMenuView>(quests, quests_.get()));
    discard(before);
    addChild(quests_, 2, kSideTag);
    // The manager holds the list too and must hear of every replacement, or it would go on using
    // the discarded one.
    uiManager()->setQuestListView(quests_);
}

// Both steps run at a later update, so the caller still sees the old quest list when this returns.
void TownMenuLayer::reloadAnimation()
{
    scheduleOnce(&TownMenuLayer::updateQuestMenu, 0);
    scheduleOnce(&TownMenuLayer::myTownMenuReloadAnimation, 0);
}

void TownMenuLayer::myTownMenuReloadAnimation() { toolBox_->reloadAnimation(); }

// ---------------------------------------------------------------- Showing

void TownMenuLayer::forAll(std::initializer_list<MenuObj*> blocks, void (MenuObj::*operation)())
{
    for (MenuObj* block : blocks) callIf(block, operation);
}

void TownMenuLayer::forPlates(void (MenuObj::*operation)())
{
    forAll({level_, eco_, cash_, gold_, hearts_}, operation);
}

void TownMenuLayer::showMenus(bool shown)
{
    // The tool box is missing on purpose: it takes the place of the bottom bar, so showing both
    // would put one over the other. Callers that hide the menus put it away themselves.
    forAll({bottom_, right_, weekly_}, shown ? &MenuObj::showMenu : &MenuObj::hideMenu);
    // The quest list is not a MenuObj, so it cannot join the list above and needs its own call.
    callIf(quests_.get(), shown ? &QuestMenuView::showMenu : &QuestMenuView::hideMenu);
}

void TownMenuLayer::showEverything(bool shown)
{
    showMenus(shown);
    forPlates(shown ? &MenuObj::showMenu : &MenuObj::hideMenu);
}

void TownMenuLayer::showMenu() { showEverything(true); }
// Unlike showMenu, this leaves the plates as they are.
void TownMenuLayer::showQuestMenu() { showMenus(true); }
void TownMenuLayer::weeklyQuestMenuShow() { weekly_->showMenu(); }

void TownMenuLayer::hideMenu()
{
    showEverything(false);
    toolBox_->hideMenu();
}

void TownMenuLayer::hideQuestMenu()
{
    showMenus(false);
    toolBox_->hideMenu();
}

// The bottom bar and the tool box take turns. In edit mode an open request hides the bottom bar
// but does not bring up the tool box.
void TownMenuLayer::showToolBoxMode(bool open)
{
    open ? bottom_->hideMenu() : bottom_->showMenu();
    bool offered = open && uiManager()->getMenuMode() != MenuMode::kEdit;
    offered ? toolBox_->showMenu() : toolBox_->hideMenu();
}

// Each press undoes one thing, from the top down: the bar of a mode, then open tips, then the tool
// box. False means that nothing here used the key and the caller may act on it.
bool TownMenuLayer::backKey()
{
    if (ModeMenu* bar = barOfMode()) {
        bar->backKey();
        return true;
    }
    if (menuInfoSelected()) return true;
    if (!toolBox_->isOpen()) return false;
    showToolBoxMode(false);
    return true;
}

// The mode bars are in none of these lists, so they keep working while the rest is disabled.
void TownMenuLayer::setMenuEnable(bool on)
{
    auto operation = on ? &MenuObj::enable : &MenuObj::disable;
    forAll({bottom_, right_, weekly_}, operation);
    // The tutorial leads through the tool box while everything else is disabled.
    if (on || !gameManager()->isTutorial()) forAll({toolBox_}, operation);
    forPlates(operation);
    callIf(quests_.get(), on ? &QuestMenuView::enable : &QuestMenuView::disable);
}

// ---------------------------------------------------------------- Modes

ModeMenu* TownMenuLayer::barOfMode() const
{
    int mode = uiManager()->getMenuMode();
    if (mode == MenuMode::kSow) return sowBar_;
    if (mode != MenuMode::kEdit && mode != MenuMode::kPlace && mode != MenuMode::kInstall) return nullptr;
    if (uiManager()->getIsBgMode()) return mode == MenuMode::kPlace ? sceneryEditBar_ : sceneryInstallBar_;
    if (mode == MenuMode::kPlace) return placeBar_;
    if (mode == MenuMode::kInstall) return installBar_;
    if (uiManager()->getUpgradeMode() == UpgradeMode::kPreview) return houseBar_;
    return editBar_;
}

void TownMenuLayer::setMoveMode(bool on)
{
    showEverything(!on);
    if (on) {
        toolBox_->hideMenu();
        // The UI manager must already be in a mode that has a bar, since the result is used
        // without a test.
        return barOfMode()->showMenu();
    }
    // Hides every bar that barOfMode can give except the sowing bar, because by now the mode may
    // have changed and no longer tell which one was up. Sowing ends through setSowMode.
    forAll({editBar_, sceneryEditBar_, sceneryInstallBar_, placeBar_, installBar_, houseBar_},
           &MenuObj::hideMenu);
}

void TownMenuLayer::setSowMode(bool on, MapObj* seed)
{
    showEverything(!on);
    if (!on) return sowBar_->hideMenu();
    // Without a seed the bar keeps the picture it had.
    if (seed) sowBar_->setCropImage(formatText("%d@2x.png", seed->getProduct_id()));
    sowBar_->showMenu();
}

template <class Bar>
void TownMenuLayer::rebuildOnTop(Ref<Bar>& bar)
{
    // Has to be read before the rebuild, which replaces the menu. An x of 0 means that the bar was
    // fully on screen.
    bool wasInPlace = bar->getMenu()->getPosition().x == 0;
    // The edit bar goes through resetEditMenu, so that its store menu is renewed with it.
    if constexpr (std::same_as<Bar, TownEditMode>)
        resetEditMenu();
    else
        build<Bar>(bar, kModeZ, kModeTag);
    if (!wasInPlace) return bar->showMenu();
    // A bar that was already up is put straight into place, so the player does not see it arrive a
    // second time. `bar` refers to the member and so means the new bar by now.
    bar->setBtnEnable(true);
    bar->getMenu()->setPosition(0, 0);
    // The store menu is not inside the bar's own menu and has to be placed separately, 64 below
    // the top of the screen.
    if (std::same_as<Bar, TownEditMode> && storeAllMenu_)
        storeAllMenu_->setPosition(0, UINode::getRealWinsize().height - 64);
}

void TownMenuLayer::reorderMode(ObjectMenuPanel* menu)
{
    if (as<ObjectPlacePanel>(menu))
        rebuildOnTop(placeBar_);
    else if (as<ObjectEditPanel>(menu))
        rebuildOnTop(editBar_);
    else if (as<ObjectInstallPanel>(menu))
        rebuildOnTop(installBar_);
}

void TownMenuLayer::tileModeSelect(bool on) { editBar_->tileModeSelect(on); }

// ---------------------------------------------------------------- Values, badges and buttons

void TownMenuLayer::setGoldInfo(int gold) { gold_->setGoldInfo(gold); }
void TownMenuLayer::setCashInfo(int cash) { cash_->setCashInfo(cash); }
void TownMenuLayer::setSocialPointInfo(int hearts) { hearts_->setSocialPointInfo(hearts); }
void TownMenuLayer::setEcoInfo(int used, float usedShare) { eco_->setEcoInfo(used, usedShare); }
void TownMenuLayer::setLevelDigit(int level) { level_->setLevelDigit(level); }
void TownMenuLayer::setLevelRatio(float ratio) { level_->setLevelRatio(ratio); }
void TownMenuLayer::setTodayCount(int visits) { level_->setTodayCount(visits); }
void TownMenuLayer::setAvatarUrl(const std::string& url) { level_->setAvatarUrl(url); }
void TownMenuLayer::setUnionMember(bool member) { level_->setUnionMember(member); }

Point TownMenuLayer::getSocialPanelPosition() const { return hearts_->getPanelPosition(); }
Point TownMenuLayer::getSocialPos() const { return hearts_->getSocialPanelPos(); }
Point TownMenuLayer::getGoldPanelPosition() const { return gold_->getPanelPosition(); }
Point TownMenuLayer::getCashPanelPosition() const { return cash_->getPanelPosition(); }
Point TownMenuLayer::getInvenPos() const { return bottom_->getInvenPos(); }

void TownMenuLayer::setGuestBookBadge(bool shown) { right_->setGuestBadge(shown); }
void TownMenuLayer::setMsgCenterBadge(int count) { right_->setMsgCenterBadge(count); }
void TownMenuLayer::refreshMarketMenu() { right_->refreshMarketMenu(); }
void TownMenuLayer::tapJoyBtnRefresh() { right_->tapJoyBtnRefresh(); }
void TownMenuLayer::setWeeklyQuestBadge(bool shown) { weekly_->setWeeklyQuestBadge(shown); }
void TownMenuLayer::setWeeklyQuestCheckbox(bool checked) { weekly_->setWeeklyQuestCheckbox(checked); }
void TownMenuLayer::refreshTrainBadge() { weekly_->refreshTrainBadge(); }
void TownMenuLayer::updateTrainQuestState() { weekly_->updateTrainQuestState(); }
void TownMenuLayer::refreshSaleMenu() { cash_->refreshSaleMenu(); }
void TownMenuLayer::refreshCooking() { bottom_->refreshCooking(); }
void TownMenuLayer::invenShakeAniStart() { bottom_->invenShakeAniStart(); }

// ---------------------------------------------------------------- Tooltips and arrows

bool TownMenuLayer::closeInfoOf(std::initializer_list<MenuObj*> blocks)
{
    // count_if visits every block, so one call closes all open tips. any_of would stop at the
    // first that closes. Unlike forAll, this needs every block to exist.
    return std::ranges::count_if(blocks, [](MenuObj* block) { return block->doCloseInfoView(); }) > 0;
}

bool TownMenuLayer::menuInfoSelected() { return closeInfoOf({level_, eco_, cash_, gold_, hearts_, bottom_}); }

void TownMenuLayer::closeExpTooltip() { level_->doCloseInfoView(); }
void TownMenuLayer::closeEcoTooltip() { eco_->doCloseInfoView(); }
void TownMenuLayer::closeSocialTooltip() { hearts_->doCloseInfoView(); }
void TownMenuLayer::closeGoldTooltip() { gold_->doCloseInfoView(); }
void TownMenuLayer::closeCashTooltip() { cash_->doCloseInfoView(); }
void TownMenuLayer::showEcoInfoView() { eco_->OnEcoSelected(); }
void TownMenuLayer::showEcoNotice(int change) { eco_->OnNewEcoSelected(change); }

void TownMenuLayer::showArrow() { level_->showArrow(); }
void TownMenuLayer::hideArrow() { level_->hideArrow(); }
void TownMenuLayer::hideEcoArrow() { eco_->hideArrow(); }
void TownMenuLayer::showShopArrow() { bottom_->showArrow(); }
void TownMenuLayer::showSowArrow() { sowBar_->showArrow(); }

// ---------------------------------------------------------------- Gains

void TownMenuLayer::showGain(Weak<HudGain>& newest, Ref<HudGain> gain, Point at, int amount, bool earned)
{
    // `newest` can follow only one gain of its kind, so the earlier one is brought to its end
    // before the pointer moves on.
    if (newest) newest->DoCallBackMoveEnd();
    newest = gain;
    gain->setPosition(at);
    gain->initWithValue(amount, earned);
    addChild(gain, kGainZ);
}

// The HUD of a friend's town has no currency panels, so gains appear over the button that leads home.
Point TownMenuLayer::gainPlace(Point atHome) const
{
    // On a screen 960 wide, a gain in a friend's town appears at (780, 200), whatever place was
    // passed in.
    return dataManager()->isMyTown() ? atHome : Point{UINode::getRealWinsize().width - 180, 200};
}

void TownMenuLayer::showNewExpInfoPanel(int amount)
{
    // Starts 20 above the upper edge, out of sight, at the side where the level plate stands.
    showGain(expGain_, make<NewShowExpInfo>(), gainPlace({0, UINode::getRealWinsize().height + 20}), amount);
}

void TownMenuLayer::showNewGoldInfoPanel(int amount, bool earned)
{
    showGain(goldGain_, make<NewShowGoldInfo>(), gainPlace(getGoldPanelPosition() - Point{70, 10}), amount,
             earned);
}

void TownMenuLayer::showNewHeartInfoPanel(int amount)
{
    showGain(heartGain_, make<NewShowHeartInfo>(), gainPlace(getSocialPanelPosition() - Point{75, 10}),
             amount);
}

void TownMenuLayer::showNewCashInfoPanel(int amount)
{
    // Cash does not go through gainPlace: it starts at the cash plate in whichever town the player
    // is.
    showGain(cashGain_, make<NewShowCashInfo>(), getCashPanelPosition() - Point{75, 10}, amount);
}

void TownMenuLayer::addHarvestInfo(Ref<Node> info)
{
    // This is close to the tool button, which is centred 53 from the right edge at height 54. No
    // pointer is kept, so a new harvest does not cut short the one before.
    info->setPosition(UINode::getRealWinsize().width - 50, 20);
    addChild(info, kGainZ);
}

void TownMenuLayer::showHarvestInfoPanel(int productId, int count)
{
    auto info = make<ShowHarvestInfo>();
    info->initWithIdandAmount(productId, count);
    addHarvestInfo(info);
}

void TownMenuLayer::showHarvestInfoPanel(TillhavenObject* object)
{
    auto info = make<ShowHarvestInfo>();
    info->initWithProductObj(object->getMapObj());
    addHarvestInfo(info);
}
