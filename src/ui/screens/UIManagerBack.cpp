#include "data/codes/HouseCodes.h"
#include "data/codes/TownCodes.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "hud/farmstay/ObjectFarmStayInfoPanel.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "hud/rewards/ObjectGetItemPanel.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "restaurant/windows/CookingView.h"
#include "town/layers/TownPanelLayer.h"
#include "ui/dialogs/NPCViewPorted.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

using namespace UITag;

namespace {
void askWhetherToQuit() { tovakCallbackJNIString("open_backkey_popup"); }

void pressAsBackKey(THAlertView& alert)
{
    switch (alert.getAlertViewType()) {
        case AlertType::kOk:
            return alert.DoOutOk();
        case AlertType::kOkCancel:
            return alert.DoOutCancel();
        default:
            return alert.removeFromParent();
    }
}

using Closer = void (*)(UIManager&);

// View modes with the function that the back key calls.
constexpr std::pair<int, Closer> kClosers[] = {
    {ViewMode::kAtOnce, [](UIManager& ui) { ui.closeAtOnce(); }},
    {ViewMode::kOption, [](UIManager& ui) { ui.closeOptionView(); }},
    {ViewMode::kMessageCenter, [](UIManager& ui) { ui.closeMessageCenterView(); }},
    {ViewMode::kMyProfile, [](UIManager& ui) { ui.backKeyCloseMyProfileView(); }},
    {ViewMode::kProfileEdit, [](UIManager& ui) { ui.closeProfileEditView(); }},
    {ViewMode::kFriendProfile, [](UIManager& ui) { ui.closeFriendProfileView(); }},
    {ViewMode::kCouplePropose, [](UIManager& ui) { ui.closeCoupleProposeView(); }},
    {ViewMode::kSocial, [](UIManager& ui) { ui.closeSocialView(true); }},
    {ViewMode::kFriendInvite, [](UIManager& ui) { ui.closeFriendInviteView(); }},
    {ViewMode::kInventory, [](UIManager& ui) { ui.closeMarketView(); }},
    {ViewMode::kFriendMarket, [](UIManager& ui) { ui.closeFrnMarketView(); }},
    {ViewMode::kMarketSell, [](UIManager& ui) { ui.closeMarketSellView(); }},
    {ViewMode::kMarketBuyBySearch, [](UIManager& ui) { ui.closeFrnMarketItemBySearching(); }},
    {ViewMode::kMarketBuy, [](UIManager& ui) { ui.closeFrnMarketItembuy(); }},
    {ViewMode::kGiftShop, [](UIManager& ui) { ui.closeGiftShop(false); }},
    {ViewMode::kQuestDetail, [](UIManager& ui) { ui.closeQuestDetailView(); }},
    {ViewMode::kCooking, [](UIManager& ui) { callIf(ui.getCookingView(), &CookingView::DoCloseButton); }},
    {ViewMode::kDoCooking, [](UIManager& ui) { ui.closeDoCooking(); }},
    {ViewMode::kPasswordPad, [](UIManager& ui) { ui.closePasswordPad(false, false); }},
    {ViewMode::kGlobalNotice, [](UIManager& ui) { ui.closeGlobalNoticeView(); }},
    {ViewMode::kDailyBonus, [](UIManager& ui) { ui.closeDailyView(); }},
    {ViewMode::kLevelUp, [](UIManager& ui) { ui.closeLvUpView(); }},
    {ViewMode::kLevelUpSale, [](UIManager& ui) { ui.closeLvUpSaleEventView(); }},
    {ViewMode::kCutScene, [](UIManager& ui) { ui.closeCinematicView(); }},
    {ViewMode::kPhotoPicker, [](UIManager& ui) { ui.closeSelectPhotoView(); }},
    {ViewMode::kPhotoViewer, [](UIManager& ui) { ui.closeImageDetailView(); }},
    {ViewMode::kAtOnceResult, [](UIManager& ui) { ui.closeAtOnceCompleteInfoView(); }},
    {ViewMode::kQuestReward, [](UIManager& ui) { ui.closeQuestRewardView(); }},
    {ViewMode::kGetItem, [](UIManager& ui) { ui.closeGetItemView(); }},
    {ViewMode::kVillagerClothBuy, [](UIManager& ui) { ui.closeVillagerClothBuyView(); }},
    {ViewMode::kGuide, [](UIManager& ui) { ui.npcViewPortedClose(); }},
    {ViewMode::kMarketCancel, [](UIManager& ui) { ui.closeMarketItemCancel(); }},
    {ViewMode::kMultiTown, [](UIManager& ui) { ui.closeMultiTownOpenPanel(); }},
    {ViewMode::kSnsSelect, [](UIManager& ui) { ui.closeSnsSelectView(); }},
    {ViewMode::kWeeklyQuest, [](UIManager& ui) { ui.closeWeeklyQuestView(false); }},
    {ViewMode::kLandmarkInfo, [](UIManager& ui) { ui.closeLandMarkPanelView(); }},
    {ViewMode::kLandmark, [](UIManager& ui) { ui.closeLandMarkView(); }},
    {ViewMode::kLandmarkDetail, [](UIManager& ui) { ui.closeLandMarkDetailView(); }},
    {ViewMode::kVipShop, [](UIManager& ui) { ui.closeVipShop(false); }},
    {ViewMode::kTradeShop, [](UIManager& ui) { ui.closeTradeShopView(); }},
    {ViewMode::kTradeItemInfo, [](UIManager& ui) { ui.closeTradeItemInfoView(); }},
    {ViewMode::kTrainQuest, [](UIManager& ui) { ui.closeTrainQuestView(); }},
};

// These windows have no view mode of their own. Without this table, the back key would close the window below
// them, or ask whether to quit the game.
constexpr std::pair<Window, Closer> kWithoutViewMode[] = {
    {Window::CouponDetail, [](UIManager& ui) { ui.closeDetailedCouponview(); }},
    {Window::EditInventory, [](UIManager& ui) { ui.closeEditInvenView(); }},
    {Window::MarketAlarm, [](UIManager& ui) { ui.closeMarketAlarmView(); }},
    {Window::CoupleRequest, [](UIManager& ui) { ui.closeCoupleRequestView(); }},
    {Window::Review, [](UIManager& ui) { ui.closeReviewPopup(); }},
};

template <class Table, class Key>
bool closeByTable(UIManager& ui, const Table& table, Key wanted)
{
    for (auto [key, close] : table) {
        if (key != wanted) continue;
        close(ui);
        return true;
    }
    return false;
}
}  // namespace

int UIManager::topViewMode() const
{
    using enum Window;
    if (isShown(MarketBuy) && !isShown(FriendMarket)) return ViewMode::kMarketBuyBySearch;
    for (Window kind : {Inventory, MarketSearch, Shop, GiftShop, PhotoViewer, CutScene, MyProfile,
                        FriendProfile, VillagerInfo, MyHouse, QuestReward, RandomBox, MessageCenter}) {
        if (isShown(kind)) return ruleOf(kind).viewMode;
    }
    if (isShown(FriendMarket))
        return isShown(PasswordPad) ? ViewMode::kPasswordPad
               : isShown(MarketBuy) ? ViewMode::kMarketBuy
                                    : ViewMode::kFriendMarket;
    if (isShown(Social)) return isShown(FriendInvite) ? ViewMode::kFriendInvite : ViewMode::kSocial;
    if (isShown(MultiTown)) return ViewMode::kMultiTown;
    if (isShown(Option)) return isShown(SnsSelect) ? ViewMode::kSnsSelect : ViewMode::kOption;
    if (isShown(Cooking)) return isShown(DoCooking) ? ViewMode::kDoCooking : ViewMode::kCooking;
    if (IsIncludeChild(kLandmarkInfo))
        return isShown(LandmarkDetail) ? ViewMode::kLandmarkDetail
               : isShown(Landmark)     ? ViewMode::kLandmark
                                       : ViewMode::kLandmarkInfo;
    if (isShown(VipShop)) return ViewMode::kVipShop;
    if (isShown(TradeShop)) return isShown(TradeItemInfo) ? ViewMode::kTradeItemInfo : ViewMode::kTradeShop;
    return isShown(TrainQuest) ? ViewMode::kTrainQuest : ViewMode::kNone;
}

void UIManager::viewMenuModeChange() { setViewMode(topViewMode()); }

void UIManager::viewSetPanelMenuMode()
{
    if (isOpen(Window::RandomBox) || getViewMode() == ViewMode::kNone) setViewMode(ViewMode::kGetItem);
}

void UIManager::closeViewBackKey()
{
    if (gameManager()->isTutorial()) return askWhetherToQuit();
    if (UiLayer* layer = getUILayer()) {
        bool alert = closeAlertViewBackKey(layer);
        bool panel = closePanelViewBackKey(layer);
        if (alert)
            callIf(callIf(panels(), &TownPanelLayer::getObjectMenuPanel),
                   &ObjectMenuPanel::backKeyAlertViewCloseState);
        if (alert || panel) return;
    }
    if (isOpen(Window::FriendInfo)) return closeFriendInfoView();
    if (!closeByTable(*this, kWithoutViewMode, frontWindow())) closeByViewMode(backKeyMode());
}

// The frontmost visible window on the UI layer, ignoring banners and the spinner. Window::Count if there is
// none.
Window UIManager::frontWindow() const
{
    if (!getUILayer()) return Window::Count;
    auto children = getUILayer()->getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        Window kind = windows_.kindOf(*child);
        bool isBanner = kind == Window::SocialBanner || kind == Window::GiftShopMessage;
        if (kind != Window::Count && kind != Window::Indicator && !isBanner && (*child)->isShown())
            return kind;
    }
    return Window::Count;
}

// Determines what the back key closes. The stored view mode may be out of date, because replies and timers
// can open or close a window below another.
int UIManager::backKeyMode() const
{
    // The level-up view is a child of the town scene, and the UI layer is hidden meanwhile.
    if (UpdateConfig::getBACK_KEY_SYSTEM() && callIf(getWindow(Window::LevelUp), &Node::getParent))
        return ViewMode::kLevelUp;
    Window front = frontWindow();
    bool hostsOther = front == Window::Npc && window<NPCViewPorted>(front)->isGiftView();
    if (hostsOther && isDailyView()) return ViewMode::kDailyBonus;
    if (front != Window::Count && ruleOf(front).flags & kOverlay && !hostsOther)
        return ruleOf(front).viewMode;
    return getViewMode() == ViewMode::kNone ? topViewMode() : getViewMode();
}

void UIManager::closeByViewMode(int mode)
{
    switch (mode) {
        case ViewMode::kShop:
            closeRewardView();
            if (!closeAlertViewBackKey(getWindow(Window::Shop))) closeShop(false);
            break;
        case ViewMode::kRandomBox:
            if (!closeAlertViewBackKey(getWindow(Window::RandomBox))) closeRandomBox(false);
            break;
        case ViewMode::kMyHouse:
            // During the preview of a larger house, the house window is closed. Cancelling the preview opens
            // it again.
            return getUpgradeMode() == UpgradeMode::kPreview ? releaseEditMode() : closeMyHouse(false);
        case ViewMode::kLanguage:
            closeLanguageSettingView();
            setViewMode(ViewMode::kOption);
            break;
        case ViewMode::kBlockList:
            closeFriendBlockView();
            setViewMode(ViewMode::kOption);
            break;
        case ViewMode::kAuthSelect:
            return callIf(platformManager(), &PlatformManager::reloadDeviceLogin);
        case ViewMode::kMarketSearch:
            closeMarketSearchView();
            openMarketView(InventoryTab::kMarket);
            break;
        case ViewMode::kVillagerInfo:
            removeVillagerInfoView();
            removeVillagerClothView();
            break;
        default:
            if (!closeByTable(*this, kClosers, mode)) askWhetherToQuit();
    }
}

bool UIManager::closeAlertViewBackKey(Node* layer)
{
    if (!layer) return false;
    for (auto& child : layer->getChildren()) {
        if (auto* alert = as<THAlertView>(child)) {
            pressAsBackKey(*alert);
            return true;
        }
    }
    return false;
}

bool UIManager::closePanelViewBackKey(Node* layer)
{
    if (!layer || getViewMode() == ViewMode::kPasswordPad || getViewMode() == ViewMode::kGetItem)
        return false;
    // A reward panel that waits behind a quest window is hidden. The quest window closes first.
    auto* reward = layer->getChild<ObjectGetItemPanel>(kGetItemPanel);
    if (reward && reward->isVisible()) {
        askWhetherToQuit();
        return true;
    }
    if (Ref<ObjectInfoPanel> panel = layer->getChild<ObjectInfoPanel>(kObjectInfoPanel)) {
        panel->doClose();
        return true;
    }
    if (!UpdateConfig::getBACK_KEY_SYSTEM()) return false;
    if (Ref<ObjectFarmStayInfoPanel> panel = layer->getChild<ObjectFarmStayInfoPanel>(kFarmStayInfoPanel)) {
        panel->doClose();
        return true;
    }
    return false;
}
