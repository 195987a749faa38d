/*
 * Provides the common paths on which windows appear and disappear, and decides when the town takes
 * touches. present and close look up the WindowRule of a kind and turn it into parent, touches,
 * menu mode and quest button, while discard does the bare removal for close. setMenuEnable is the
 * gate that may turn a request down, and townTouchEnable passes the result on to the layers. The
 * tests at the end read the menu mode and the registered windows.
 */
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "engine/scene/Layer.h"
#include "hud/menus/QuestMenuView.h"
#include "hud/menus/TownMenuLayer.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/ObjectCreator.h"
#include "town/scenes/CLoadingScene.h"
#include "town/scenes/CLogoScene.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/IndicatorView.h"
#include "ui/kit/Sheet.h"
#include "ui/screens/TouchGate.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

SOCIAL_SORT_TYPE UIState::getSelectedSocialAllSortType() const { return dataManager()->getSortAllStatus(); }

void UIState::setSelectedSocialAllSortType(SOCIAL_SORT_TYPE sort) { dataManager()->setSortAllStatus(sort); }

SOCIAL_SORT_TYPE UIState::getSelectedSocialFavoriteSortType() const
{
    return dataManager()->getSortFavoriteStatus();
}

void UIState::setSelectedSocialFavoriteSortType(SOCIAL_SORT_TYPE sort)
{
    dataManager()->setSortFavoriteStatus(sort);
}

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

// This getter and the ones below yield null while there is no town scene, so callers use callIf or
// test the result.
TownBackgroundLayer* UIManager::background() const { return callIf(getTownScene(), &TownScene::getBgLayer); }
TownTileLayer* UIManager::tiles() const { return callIf(getTownScene(), &TownScene::getTileLayer); }
TownFieldLayer* UIManager::field() const { return callIf(getTownScene(), &TownScene::getFdLayer); }
TownPanelLayer* UIManager::panels() const { return callIf(getTownScene(), &TownScene::getPnLayer); }
TownMenuLayer* UIManager::hud() const { return callIf(getTownScene(), &TownScene::getMnLayer); }
UiLayer* UIManager::getUILayer() const { return callIf(getTownScene(), &TownScene::getUiLayer); }

QuestMenuView* UIManager::getQuestListView() const { return questListView_.get(); }
void UIManager::setQuestListView(QuestMenuView* view) { questListView_ = view; }

// ---------------------------------------------------------------- Windows

void UIManager::present(Window kind)
{
    const WindowRule& rule = ruleOf(kind);
    Node* window = getWindow(kind);
    // The window must have been registered before, for example by replace. Otherwise nothing of
    // the rule is applied, not even the menu mode.
    if (!window) return;
    if (rule.flags & kTownOff) setMenuEnable(false);
    // Windows with kItself are put into a scene by their opener and get only the other effects of
    // the rule.
    if (rule.z != kItself) {
        if (rule.tag)
            addUIChild(window, rule.z, rule.tag);
        else
            addUIChild(window, rule.z);
        // An alert that is already open must keep getting touches first, even if a late reply opens this
        // window.
        stayBehindOthers(window);
    }
    if (rule.flags & kSpends) blockFirstMoment(window);
    if (rule.flags & kQuestButton) callIf(hud(), &TownMenuLayer::hideQuestMenu);
    if (rule.menuMode != kSame) setMenuMode(rule.menuMode);
}

void UIManager::close(Window kind, unsigned except)
{
    const WindowRule& rule = ruleOf(kind);
    // Lets a caller leave out single after-effects. A rule with kTownOn and kCleanUp closed with
    // except kTownOn still cleans up but doesn't ask for the town's touches. The menu mode isn't
    // covered by this mask.
    unsigned flags = rule.flags & ~except;
    // Done first, so that the window no longer counts as open when setMenuEnable checks whether
    // the town is covered. The steps below run even if there was no window.
    discard(kind);
    if (rule.menuModeAfter != kSame) setMenuMode(rule.menuModeAfter);
    if (flags & kForgets) {
        setUserAction(UserAction::kNone);
        setScrollingShopItemID(-1);
    }
    if (flags & kTownOn) setMenuEnable(true);
    if (flags & kGridOff) callIf(field(), &TownFieldLayer::showGrid, false, true);
    if (flags & kQuestButton) callIf(hud(), &TownMenuLayer::showQuestMenu);
    if (flags & kCleanUp) cleanUpSoon();
}

void UIManager::discard(Window kind)
{
    // Taken out of windows_ before it is taken apart, so code that runs during the removal already
    // finds the kind closed.
    auto window = windows_.take(kind);
    if (!window) return;
    window->removeAllChildren();
    window->removeFromParent();
}

void UIManager::addTo(Window kind, Ref<Node> child)
{
    if (isOpen(kind) && child) getWindow(kind)->addChild(child);
}

// A friends window without a parent is only kept for later and doesn't count as shown.
bool UIManager::isShown(Window kind) const
{
    Node* window = getWindow(kind);
    return window && (kind != Window::Social || window->getParent());
}

bool UIManager::anyShown(std::initializer_list<Window> kinds) const
{
    return std::any_of(kinds.begin(), kinds.end(), [this](Window kind) { return isShown(kind); });
}

// ---------------------------------------------------------------- The touch gate and the modes

void UIManager::townTouchEnable(bool on)
{
    if (!townScene_) return;
    // A touch that has already begun on the field must be given up first, as the field won't hear
    // of its end once its touches are off.
    if (!on) callIf(field(), &TownFieldLayer::abandonTouch);
    for (Layer* layer : std::initializer_list<Layer*>{background(), field(), hud()}) {
        if (layer) layer->setTouchEnabled(on);
    }
    callIf(hud(), &TownMenuLayer::setMenuEnable, on);
    townTouchable_ = on;
}

// Switching off goes through in every case. Switching on is turned into switching off while a
// loading scene is there or something covers the town.
void UIManager::setMenuEnable(bool on) { townTouchEnable(on && !hasLoadingScene() && !isTownCovered()); }

bool UIManager::hasPopView() const
{
    using enum Window;
    // The modes for arranging the town count as well, although no window is open in them.
    return anyShown({GetItem, QuestReward, QuestDetail, AtOnce, AtOnceDoing, AtOnceResult, MyProfile, Shop,
                     RandomBox, MyHouse, Social, Inventory}) ||
           isArranging();
}

bool UIManager::isArranging() const
{
    return menuMode_ == MenuMode::kInstall || menuMode_ == MenuMode::kPlace || menuMode_ == MenuMode::kEdit ||
           menuMode_ == MenuMode::kSow;
}

bool UIManager::isVisiting() const
{
    return menuMode_ == MenuMode::kFriendTown || menuMode_ == MenuMode::kNeighbourTown;
}

// Not a pure test: in post mode it returns true and also goes back to the town's mode, so a second
// call can give a different answer.
bool UIManager::isExtraMode()
{
    using namespace MenuMode;
    switch (menuMode_) {
        case MenuMode::kPost:
            setMenuMode(kTown);
            return true;
        case kEdit:
        case kShop:
        case kSow:
        case kInstall:
        case kPlace:
        case kPhoto:
        case kGiftShop:
        case kWardrobe:
        case kLevelUpSale:
        case kLevelUp:
        case kBackground:
            return true;
        default:
            return false;
    }
}
