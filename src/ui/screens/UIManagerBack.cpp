#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "hud/farmstay/ObjectFarmStayInfoPanel.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "hud/panels/ObjectMenuPanel.h"
#include "hud/rewards/ObjectGetItemPanel.h"
#include "town/layers/TownPanelLayer.h"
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

    switch (getViewMode()) {
        case ViewMode::kShop:
            closeRewardView();
            if (!closeAlertViewBackKey(getWindow(Window::Shop))) closeShop(false);
            break;
        case ViewMode::kRandomBox:
            if (!closeAlertViewBackKey(getWindow(Window::RandomBox))) closeRandomBox(false);
            break;
        case ViewMode::kMyHouse:
            return closeMyHouse(false);
        case ViewMode::kAtOnce:
            return closeAtOnce();
        case ViewMode::kOption:
            return closeOptionView();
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
        case ViewMode::kMessageCenter:
            return closeMessageCenterView();
        case ViewMode::kMyProfile:
            return backKeyCloseMyProfileView();
        case ViewMode::kProfileEdit:
            return closeProfileEditView();
        case ViewMode::kFriendProfile:
            return closeFriendProfileView();
        case ViewMode::kCouplePropose:
            return closeCoupleProposeView();
        case ViewMode::kSocial:
            return closeSocialView(true);
        case ViewMode::kFriendInvite:
            return closeFriendInviteView();
        case ViewMode::kInventory:
            return closeMarketView();
        case ViewMode::kFriendMarket:
            return closeFrnMarketView();
        case ViewMode::kMarketSell:
            return closeMarketSellView();
        case ViewMode::kMarketBuyBySearch:
            return closeFrnMarketItemBySearching();
        case ViewMode::kMarketBuy:
            return closeFrnMarketItembuy();
        case ViewMode::kGiftShop:
            return closeGiftShop(false);
        case ViewMode::kQuestDetail:
            return closeQuestDetailView();
        case ViewMode::kMarketSearch:
            closeMarketSearchView();
            openMarketView(InventoryTab::kMarket);
            break;
        case ViewMode::kVillagerInfo:
            removeVillagerInfoView();
            removeVillagerClothView();
            break;
        case ViewMode::kCooking:
            return closeCookingView();
        case ViewMode::kDoCooking:
            return closeDoCooking();
        case ViewMode::kPasswordPad:
            return closePasswordPad(false, false);
        case ViewMode::kGlobalNotice:
            return closeGlobalNoticeView();
        case ViewMode::kDailyBonus:
            return closeDailyView();
        case ViewMode::kLevelUp:
            return closeLvUpView();
        case ViewMode::kLevelUpSale:
            return closeLvUpSaleEventView();
        case ViewMode::kCutScene:
            return closeCinematicView();
        case ViewMode::kPhotoPicker:
            return closeSelectPhotoView();
        case ViewMode::kPhotoViewer:
            return closeImageDetailView();
        case ViewMode::kAtOnceResult:
            return closeAtOnceCompleteInfoView();
        case ViewMode::kQuestReward:
            return closeQuestRewardView();
        case ViewMode::kGetItem:
            return closeGetItemView();
        case ViewMode::kVillagerClothBuy:
            return closeVillagerClothBuyView();
        case ViewMode::kGuide:
            return npcViewPortedClose();
        case ViewMode::kMarketCancel:
            return closeMarketItemCancel();
        case ViewMode::kMultiTown:
            return closeMultiTownOpenPanel();
        case ViewMode::kSnsSelect:
            return closeSnsSelectView();
        case ViewMode::kWeeklyQuest:
            return closeWeeklyQuestView(false);
        case ViewMode::kLandmarkInfo:
            return closeLandMarkPanelView();
        case ViewMode::kLandmark:
            return closeLandMarkView();
        case ViewMode::kLandmarkDetail:
            return closeLandMarkDetailView();
        case ViewMode::kVipShop:
            return closeVipShop(false);
        case ViewMode::kTradeShop:
            return closeTradeShopView();
        case ViewMode::kTradeItemInfo:
            return closeTradeItemInfoView();
        case ViewMode::kTrainQuest:
            return closeTrainQuestView();
        default:
            askWhetherToQuit();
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
    // One that waits behind a quest window is hidden, and that window closes first.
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
