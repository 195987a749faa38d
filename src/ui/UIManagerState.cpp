/*
 * Opens and closes the town's windows and decides when the town beneath them may take touches. A
 * rule for each kind of window says where it is attached and which menu mode, view mode and side
 * effects go with opening and closing it. Both paths set the menu mode first and end in
 * enterViewMode. Touches come back only if no blocking window is still shown, so close discards
 * its window before it asks for them.
 */
#include "data/DataManager.h"
#include "data/MapObj.h"
#include "engine/Layer.h"
#include "hud/QuestMenuView.h"
#include "hud/TownMenuLayer.h"
#include "town/CLoadingScene.h"
#include "town/CLogoScene.h"
#include "town/ObjectCreator.h"
#include "town/TownBackgroundLayer.h"
#include "town/TownFieldLayer.h"
#include "town/TownPanelLayer.h"
#include "town/TownScene.h"
#include "town/TownTileLayer.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"
#include "ui/UiLayer.h"

SOCIAL_SORT_TYPE UIState::getSelectedSocialAllSortType() const
{
    return DataManager::shareInstance()->getSortAllStatus();
}

void UIState::setSelectedSocialAllSortType(SOCIAL_SORT_TYPE sort)
{
    DataManager::shareInstance()->setSortAllStatus(sort);
}

SOCIAL_SORT_TYPE UIState::getSelectedSocialFavoriteSortType() const
{
    return DataManager::shareInstance()->getSortFavoriteStatus();
}

void UIState::setSelectedSocialFavoriteSortType(SOCIAL_SORT_TYPE sort)
{
    DataManager::shareInstance()->setSortFavoriteStatus(sort);
}

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

// Each accessor asks the town scene again and stores nothing. A layer may be missing, so test the
// pointer before using it directly, as townTouchEnable does.
TownBackgroundLayer* UIManager::background() const { return tell(getTownScene(), &TownScene::getBgLayer); }
TownTileLayer* UIManager::tiles() const { return tell(getTownScene(), &TownScene::getTileLayer); }
TownFieldLayer* UIManager::field() const { return tell(getTownScene(), &TownScene::getFdLayer); }
TownPanelLayer* UIManager::panels() const { return tell(getTownScene(), &TownScene::getPnLayer); }
TownMenuLayer* UIManager::hud() const { return tell(getTownScene(), &TownScene::getMnLayer); }
UiLayer* UIManager::getUILayer() const { return tell(getTownScene(), &TownScene::getUiLayer); }

QuestMenuView* UIManager::getQuestListView() const { return questListView_.get(); }
void UIManager::setQuestListView(QuestMenuView* view) { questListView_ = view; }

// ---------------------------------------------------------------- Windows

void UIManager::present(Window kind)
{
    const WindowRule& rule = ruleOf(kind);
    Node* window = getWindow(kind);
    // Without a window none of the rule is applied, so the town is not left locked behind
    // something that does not exist.
    if (!window) return;
    if (rule.ways & kTownOff) setMenuEnable(false);
    // A window marked kItself is not attached here. For the others, a tag of 0 means it is added
    // without one.
    if (rule.z != kItself) {
        if (rule.tag)
            addUIChild(window, rule.z, rule.tag);
        else
            addUIChild(window, rule.z);
    }
    if (rule.ways & kQuestButton) tell(hud(), &TownMenuLayer::hideQuestMenu);
    if (rule.menuMode != kSame) setMenuMode(rule.menuMode);
    enterViewMode(rule.viewMode);
}

// Bits in except switch off parts of the rule for this one call: passing kForgets keeps the user
// action and the shop's scroll position. Only ways is masked, so the menu mode and view mode that
// follow still apply.
void UIManager::close(Window kind, unsigned except)
{
    const WindowRule& rule = ruleOf(kind);
    unsigned ways = rule.ways & ~except;
    discard(kind);
    if (rule.menuModeAfter != kSame) setMenuMode(rule.menuModeAfter);
    if (ways & kForgets) {
        setUserAction(0);
        setScrollingShopItemID(-1);
    }
    if (ways & kTownOn) setMenuEnable(true);
    if (ways & kGridOff) tell(field(), &TownFieldLayer::showGrid, false, true);
    if (ways & kQuestButton) tell(hud(), &TownMenuLayer::showQuestMenu);
    if (ways & kCleanUp) cleanUpSoon();
    enterViewMode(rule.viewModeAfter);
}

void UIManager::discard(Window kind)
{
    auto window = windows_.take(kind);
    if (!window) return;
    window->removeAllChildren();
    window->removeFromParent();
}

void UIManager::addTo(Window kind, Ref<Node> child)
{
    if (isOpen(kind) && child) getWindow(kind)->addChild(child);
}

void UIManager::enterViewMode(int mode)
{
    if (mode == kFromTop)
        viewMenuModeChange();
    else if (mode != kSame)
        setViewMode(mode);
}

// The friends window may be kept while it is off the screen; then it counts as closed.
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
    for (Layer* layer : std::initializer_list<Layer*>{background(), field(), hud()}) {
        if (layer) layer->setTouchEnabled(on);
    }
    tell(hud(), &TownMenuLayer::setMenuEnable, on);
    townTouchable_ = on;
}

void UIManager::setMenuEnable(bool on)
{
    using enum Window;
    // A request to switch off is passed on as it is, while switching on also needs no loading
    // scene and none of these windows shown. With Shop still shown, setMenuEnable(true) ends as
    // townTouchEnable(false).
    townTouchEnable(on && !hasLoadingScene() &&
                    !anyShown({GetItem, Inventory, QuestReward, QuestDetail, Social, MessageCenter, MyProfile,
                               FriendProfile, FriendInfo, RandomBox, MarketSearch, Shop, VipShop}));
}

bool UIManager::hasPopView() const
{
    using enum Window;
    // This list differs from the one in setMenuEnable: MyHouse and the three AtOnce windows count
    // only here, MessageCenter and VipShop, for instance, only there. Weigh a new window for both.
    return anyShown({GetItem, QuestReward, QuestDetail, AtOnce, AtOnceDoing, AtOnceResult, MyProfile, Shop,
                     RandomBox, MyHouse, Social, Inventory}) ||
           menuMode_ == MenuMode::kInstall || menuMode_ == MenuMode::kPlace || menuMode_ == MenuMode::kEdit ||
           menuMode_ == MenuMode::kSow;
}

// Asking has a side effect: in kPost this switches to kTown before it answers true, so a second
// call may answer differently. The other listed modes are left as they are.
bool UIManager::isExtraMode()
{
    using namespace MenuMode;
    switch (menuMode_) {
        case kPost:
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
