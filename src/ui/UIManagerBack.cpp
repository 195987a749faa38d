/*
 * Answers the platform's back key: a press closes what is on top, or asks whether to quit.
 * closeViewBackKey first deals with the tutorial, then alerts and panels on the UI layer, then the
 * friend window, and last switches on the view mode number. That number comes from topViewMode,
 * which works it out from the windows on screen, or from code that sets it directly. The numbers
 * returned there and the cases of the switch must therefore stay in step.
 */
#include "data/UpdateConfig.h"
#include "game/GameManager.h"
#include "game/NativeBridge.h"
#include "game/PlatformManager.h"
#include "hud/ObjectFarmStayInfoPanel.h"
#include "hud/ObjectGetItemPanel.h"
#include "hud/ObjectInfoPanel.h"
#include "hud/ObjectMenuPanel.h"
#include "town/TownPanelLayer.h"
#include "ui/THAlertView.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"
#include "ui/UiLayer.h"

using namespace UITag;

namespace {
void askWhetherToQuit() { tovakCallbackJNIString("open_backkey_popup"); }

// Type 1 leaves through DoOutOk and type 2 through DoOutCancel. An alert of another type is taken
// out of its parent with neither of them called.
void pressAsBackKey(THAlertView& alert)
{
    switch (alert.getAlertViewType()) {
        case 1:
            return alert.DoOutOk();
        case 2:
            return alert.DoOutCancel();
        default:
            return alert.removeFromParent();
    }
}
}  // namespace

// The first match wins, so the order of the checks is the order of precedence. 0 means that
// nothing listed here is shown.
int UIManager::topViewMode() const
{
    using enum Window;
    // These windows take their number from their own rule. With Inventory and Shop both shown,
    // Inventory decides because it comes first.
    for (Window kind : {Inventory, Shop, GiftShop, PhotoViewer, CutScene, MyProfile, FriendProfile,
                        VillagerInfo, MyHouse, QuestReward, RandomBox, MessageCenter}) {
        if (isShown(kind)) return ruleOf(kind).viewMode;
    }
    // A window that can lie over another is looked for inside its parent's check. The friend
    // market alone gives 18, with the buy window 21, and with the password pad 29 whether or not
    // the buy window is shown too.
    if (isShown(FriendMarket)) return isShown(PasswordPad) ? 29 : isShown(MarketBuy) ? 21 : 18;
    if (isShown(Social)) return 15;
    if (isShown(MultiTown)) return 44;
    if (isShown(Option)) return isShown(SnsSelect) ? 45 : 6;
    if (isShown(Cooking)) return isShown(DoCooking) ? 27 : 26;
    // The landmark panel is found by its child tag instead of its window kind. The detail window
    // (49) goes before the landmark window (48), and the bare panel gives 47.
    if (IsIncludeChild(kLandmarkInfo)) return isShown(LandmarkDetail) ? 49 : isShown(Landmark) ? 48 : 47;
    if (isShown(VipShop)) return 50;
    if (isShown(TradeShop)) return isShown(TradeItemInfo) ? 52 : 51;
    return isShown(TrainQuest) ? 53 : 0;
}

void UIManager::viewMenuModeChange() { setViewMode(topViewMode()); }

// Mode 39 makes the back key end in closeGetItemView. It is set only over the random box or when
// no mode is active; in mode 1 with the random box closed, for example, the mode stays 1 and the
// key still belongs to the shop.
void UIManager::viewSetPanelMenuMode()
{
    if (isOpen(Window::RandomBox) || getViewMode() == 0) setViewMode(39);
}

void UIManager::closeViewBackKey()
{
    // During the tutorial the key closes nothing and only brings up the question.
    if (GameManager::sharedManager()->isTutorial()) return askWhetherToQuit();
    if (UiLayer* layer = getUILayer()) {
        // Both calls are made before either result is tested, so one press can deal with an alert
        // and an info panel together. Joining them with || would skip the panel whenever an alert
        // was found.
        bool alert = closeAlertViewBackKey(layer);
        bool panel = closePanelViewBackKey(layer);
        if (alert)
            tell(tell(panels(), &TownPanelLayer::getObjectMenuPanel),
                 &ObjectMenuPanel::backKeyAlertViewCloseState);
        if (alert || panel) return;
    }
    // The friend window takes the press whatever the view mode says.
    if (isOpen(Window::FriendInfo)) return closeFriendInfoView();

    switch (getViewMode()) {
        case 1:
            closeRewardView();
            // An alert inside the shop uses up the press and the shop stays open, while the reward
            // view is closed either way. The random box below treats its alerts the same way.
            if (!closeAlertViewBackKey(getWindow(Window::Shop))) closeShop(false);
            break;
        case 2:
            if (!closeAlertViewBackKey(getWindow(Window::RandomBox))) closeRandomBox(false);
            break;
        case 4:
            return closeMyHouse(false);
        case 5:
            return closeAtOnce();
        case 6:
            return closeOptionView();
        case 7:
            closeLanguageSettingView();
            // Going back to mode 6 makes the next press close the option window.
            setViewMode(6);
            break;
        case 8:
            closeFriendBlockView();
            setViewMode(6);
            break;
        case 9:
            // Nothing is closed in this mode; the platform manager is asked to reload the device
            // login instead.
            return tell(GameManager::sharedManager()->getPlatformManager(),
                        &PlatformManager::reloadDeviceLogin);
        case 10:
            return closeMessageCenterView();
        case 11:
            return backKeyCloseMyProfileView();
        case 12:
            return closeProfileEditView();
        case 13:
            return closeFriendProfileView();
        case 14:
            return closeCoupleProposeView();
        case 15:
            return closeSocialView(true);
        case 16:
            return closeFriendInviteView();
        case 17:
            return closeMarketView();
        case 18:
            return closeFrnMarketView();
        case 19:
            return closeMarketSellView();
        case 20:
            return closeFrnMarketItemBySearching();
        case 21:
            return closeFrnMarketItembuy();
        case 22:
            return closeGiftShop(false);
        case 23:
            return closeQuestDetailView();
        case 24:
            closeMarketSearchView();
            // Leaving the search leads back to the market view, not to the town.
            openMarketView(3);
            break;
        case 25:
            removeVillagerInfoView();
            removeVillagerClothView();
            break;
        case 26:
            return closeCookingView();
        case 27:
            return closeDoCooking();
        case 29:
            return closePasswordPad(false, false);
        case 30:
            return closeGlobalNoticeView();
        case 31:
            return closeDailyView();
        case 32:
            return closeLvUpView();
        case 33:
            return closeLvUpSaleEventView();
        case 34:
            return closeCinematicView();
        case 35:
            return closeSelectPhotoView();
        case 36:
            return closeImageDetailView();
        case 37:
            return closeAtOnceCompleteInfoView();
        case 38:
            return closeQuestRewardView();
        case 39:
            return closeGetItemView();
        case 40:
            return closeVillagerClothBuyView();
        case 41:
            return npcViewPortedClose();
        case 42:
            return closeMarketItemCancel();
        case 44:
            return closeMultiTownOpenPanel();
        case 45:
            return closeSnsSelectView();
        case 46:
            return closeWeeklyQuestView(false);
        case 47:
            return closeLandMarkPanelView();
        case 48:
            return closeLandMarkView();
        case 49:
            return closeLandMarkDetailView();
        case 50:
            return closeVipShop(false);
        case 51:
            return closeTradeShopView();
        case 52:
            return closeTradeItemInfoView();
        case 53:
            return closeTrainQuestView();
        default:
            // Reached with 0 and with numbers that have no case, such as 3, 28 or 43.
            askWhetherToQuit();
    }
}

// Returns whether an alert took the press; a null layer counts as having none.
bool UIManager::closeAlertViewBackKey(Node* layer)
{
    if (!layer) return false;
    for (auto& child : layer->getChildren()) {
        if (auto* alert = as<THAlertView>(child)) {
            pressAsBackKey(*alert);
            // The loop must end here, since answering the alert can remove it from the list being
            // walked.
            return true;
        }
    }
    return false;
}

// True means that the press is used up, which is not the same as a panel having closed.
bool UIManager::closePanelViewBackKey(Node* layer)
{
    // The password pad (29) and the item panel (39) have their own cases in closeViewBackKey, so
    // the press is left for those.
    if (!layer || getViewMode() == 29 || getViewMode() == 39) return false;
    // One that waits behind a quest window is hidden, and that window closes first.
    auto* reward = layer->getChild<ObjectGetItemPanel>(kGetItemPanel);
    if (reward && reward->isVisible()) {
        // A visible reward is not dismissed by the key. The question is asked and the press is
        // swallowed, so nothing beneath it closes.
        askWhetherToQuit();
        return true;
    }
    // The Ref keeps the panel alive until doClose has returned, even if closing takes it off the
    // layer.
    if (Ref<ObjectInfoPanel> panel = layer->getChild<ObjectInfoPanel>(kObjectInfoPanel)) {
        panel->doClose();
        return true;
    }
    // The farm stay panel reacts to the key only when this setting is on.
    if (!UpdateConfig::getBACK_KEY_SYSTEM()) return false;
    if (Ref<ObjectFarmStayInfoPanel> panel = layer->getChild<ObjectFarmStayInfoPanel>(kFarmStayInfoPanel)) {
        panel->doClose();
        return true;
    }
    return false;
}
