#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

class CLoadingScene;
class LvUpSaleEventView;
class LvUpView;
class ObjectGetItemPanel;
class QuestMenuView;

// The player's last choices in each window, and flags for the next screen. A window reads them when it is
// built, and writes them when a tab, a sort order or a scroll position changes. They are lost when the
// process ends.
class UIState : public Object {
    // --- Town
    FIELD(int, UserAction, UserAction::kNone);
    FIELD(int, UpgradeMode, 0);  // state of a house upgrade; values in namespace UpgradeMode

    // --- Scroll positions. Item id −1 means the start of the list.
    FIELD(int, ScrollingStorageItemID, -1);
    FIELD(int, ScrollingShopItemID, -1);
    FIELD(int, ScrollingRestaultPoz, 0);
    FIELD(int, ScrollingVipshopPoz, 0);
    FIELD(int, ScrollingVipRandomPoz, 0);
    FIELD(int, ScrollingRandomItemID, -1);

    FIELD(bool, IsMyTown, true);
    FIELD(bool, IsBgMode, false);  // whether the player is previewing a background or field scenery

    // --- Whether a tooltip is open in the HUD
    FIELD(bool, IsExpToolTip, false);
    FIELD(bool, IsEcoToolTip, false);
    FIELD(bool, IsSocialToolTip, false);
    FIELD(bool, IsGoldToolTip, false);
    FIELD(bool, IsCashToolTip, false);

    // --- What happens after the next loading
    FIELD(bool, IsDelFriend, false);      // request the friends again
    FIELD(bool, IsAddCoupon, false);      // open the coupons in the house
    FIELD(bool, IsBuyCoupon, false);      // open the coupons in the cash shop
    FIELD(bool, IsFirstQuest, false);     // show the global notice only after the first quest
    FIELD(bool, IsHeartReward, false);    // the visit has earned a reward
    FIELD(bool, IsRewardInPurse, false);  // the server's counters came before the card that credits it
    FIELD(bool, IsNoticeChk, false);
    FIELD(bool, IsBuySeed, false);               // open the cash shop
    FIELD(bool, IsTrainInfoPanelRemove, false);  // the train panel is closing and gets no more calls

    // --- Tabs, filters and sort orders
    FIELD(SHOP_TAB_TYPE, SelectedShopTabType, ShopTab::kCrops);
    FIELD(RANDOMBOX_SHOP_TAB_TYPE, SelectedCropSubTabType, 1);
    FIELD(int, SelectedCropSubTabLevelType, 0);
    FIELD(int, SelectedStorageSubTabLevelType, 0);
    FIELD(SHOP_TAB_TYPE, SelectedStorageObjectSubTabType, ShopTab::kObjects);
    FIELD(SHOPSORT_ENUM, SelectedCropSubTabSortType, 1);
    FIELD(RANDOMBOX_SHOP_TAB_TYPE, SelectedShedSubTabType, 1);
    FIELD(int, SelectedShedSubTabLevelType, 0);
    FIELD(SHOPSORT_ENUM, SelectedShedSubTabSortType, 1);
    FIELD(SHOP_TAB_TYPE, SelectedObjectShopTabType, ShopTab::kNewObjects);
    FIELD(SHOP_TAB_TYPE, SelectedObjectShopSubTabType, ShopTab::kObjects);
    FIELD(SHOP_TAB_TYPE, SelectedBgShopTabType, ShopTab::kBackgrounds);
    FIELD(SHOP_TAB_TYPE, SelectedCashShopTabType, ShopTab::kCash);
    FIELD(MYHOUSE_TAB_TYPE, SelectedMyHouseTabType, 0);
    FIELD(MYHOUSE_SUBTAB_TYPE, SelectedMyHouseSubTabType, 1);
    FIELD(INVENTORY_SUBTAB_TYPE, SelectedInventoyType, 0);
    FIELD(MYHOUSE_GIFTORDER_SUBTAB_TYPE, SelectedGiftOrderSubTabType, 0);
    FIELD(MYHOUSE_COUPON_SUBTAB_TYPE, SelectedCouponSubTabType, 0);
    FIELD(MYHOUSE_UPGRADE_SUBTAB_TYPE, SelectedMyhouseUpgradeSubTabType, 0);
    FIELD(VALBUM_TAB_TYPE, SelectedVillagerAlbumTabType, 1);
    FIELD(SOCIAL_TAB_TYPE, SelectedSocialTabType, 0);
    FIELD(PROFILE_TAB_TYPE, selectedProfileTabType, 0);
    FIELD(SHOP_TAB_TYPE, SelectedGiftShopTabType, 0);
    FIELD(RANDOMBOX_TAB_TYPE, SelectedRandomBoxTabType, 1);
    FIELD(int, SelectedRandomBoxShopTabType, 0);
    FIELD(int, SelectedMultiBoxShopTabType, 1);
    FIELD(int, SelectLBTabType, 0);
    FIELD(COOKING_NATIONAL_TYPE, SelectedNationalCookType, 0);
    FIELD(bool, nowThalertView, false);         // whether a shop item is showing a confirmation
    FIELD(int, SelectedRecommendLangType, -1);  // −1 if none is chosen
    FIELD(VIPSHOP_TYPE, SelectedVipshopType, 0);
    FIELD(RANDOMBOX_SHOP_TAB_TYPE, SelectedVipSubTabType, 1);
    FIELD(VIPSHOP_TYPE, SelectedVipTab, 0);
    FIELD(SHOPSORT_ENUM, SelectedVipShopTabSortType, 1);
    FIELD(SHOPSORT_ENUM, SelectedVipObjTabSortType, 1);
    FIELD(int, ShowInfoObjId, -1);  // the object whose info panel opens after loading; −1 for none

public:
    // These two are stored by DataManager, so they survive a restart.
    virtual SOCIAL_SORT_TYPE getSelectedSocialAllSortType() const;
    virtual void setSelectedSocialAllSortType(SOCIAL_SORT_TYPE sort);
    virtual SOCIAL_SORT_TYPE getSelectedSocialFavoriteSortType() const;
    virtual void setSelectedSocialFavoriteSortType(SOCIAL_SORT_TYPE sort);

    // --- Views that other classes get from here
    virtual CLoadingScene* getLoadingScene() const = 0;
    virtual LvUpSaleEventView* getLvUpSaleEventView() const = 0;
    virtual void setLvUpSaleEventView(LvUpSaleEventView* view) = 0;
    virtual QuestMenuView* getQuestListView() const = 0;
    virtual void setQuestListView(QuestMenuView* view) = 0;
    virtual ObjectGetItemPanel* getGetItemPanel() const = 0;
    virtual void setGetItemPanel(ObjectGetItemPanel* panel) = 0;
    virtual LvUpView* getLvUpView() const = 0;
    virtual void setLvUpView(LvUpView* view) = 0;
};
