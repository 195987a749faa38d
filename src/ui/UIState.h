/*
 * Holds small pieces of interface state in plain fields behind virtual getters and setters, so
 * that one screen can leave a value for another to pick up. The setters here store what they are
 * given, with no range check, no notification and no effect on other fields, and reading resets
 * nothing. Two sort orders are forwarded to the data store instead. The view accessors at the end
 * are pure virtual, so the class works only through a derived one that supplies them.
 */
#pragma once

#include "data/Prelude.h"

// Only pointers to these classes appear below, so forward declarations are enough. Code that calls
// into one of them has to include its header itself.
class CLoadingScene;
class LvUpSaleEventView;
class LvUpView;
class ObjectGetItemPanel;
class QuestMenuView;

// What the player chose last in each window, and one-shot wishes for the next screen. Windows read it when
// they build themselves and write it when a tab, a sort order or a scroll position changes. It lasts as long
// as the process.
class UIState : public Object {
public:
    // --- Town
    virtual int getUserAction() const
    {
        return userAction_;
    }  // 0 nothing, 2 placing, 7 moving, 10 installing
    // UIManager::close passes 0 here for a window whose rule carries kForgets, unless its caller
    // masks that bit. An action that must outlast such a window depends on the mask.
    virtual void setUserAction(int action) { userAction_ = action; }
    virtual int getUpgradeMode() const
    {
        // Nothing here moves the value on: whoever acts on 2 or 3 must store the next value, or a
        // later reader sees the same step again.
        return upgradeMode_;
    }  // house: 1 enlargement shown, 2 confirmed, 3 cancelled, 4 skin shown
    virtual void setUpgradeMode(int mode) { upgradeMode_ = mode; }

    // --- Scroll positions. An item id of -1: the list opens at its start.
    virtual int getScrollingStorageItemID() const { return scrollingStorageItemID_; }
    virtual void setScrollingStorageItemID(int id) { scrollingStorageItemID_ = id; }
    virtual int getScrollingShopItemID() const { return scrollingShopItemID_; }
    // UIManager::close passes -1 here under kForgets, so the shop list starts over. That step
    // leaves the other five scroll values alone.
    virtual void setScrollingShopItemID(int id) { scrollingShopItemID_ = id; }
    // The Poz values are positions, not item ids, and start at 0. The -1 that resets an id is
    // therefore not their starting value.
    virtual int getScrollingRestaultPoz() const { return scrollingRestaultPoz_; }
    virtual void setScrollingRestaultPoz(int position) { scrollingRestaultPoz_ = position; }
    virtual int getScrollingVipshopPoz() const { return scrollingVipshopPoz_; }
    virtual void setScrollingVipshopPoz(int position) { scrollingVipshopPoz_ = position; }
    virtual int getScrollingVipRandomPoz() const { return scrollingVipRandomPoz_; }
    virtual void setScrollingVipRandomPoz(int position) { scrollingVipRandomPoz_ = position; }
    virtual int getScrollingRandomItemID() const { return scrollingRandomItemID_; }
    virtual void setScrollingRandomItemID(int id) { scrollingRandomItemID_ = id; }

    virtual bool getIsMyTown() const { return isMyTown_; }
    // The flag starts as true, so a visit to another town has to store false before anything reads
    // it.
    virtual void setIsMyTown(bool own) { isMyTown_ = own; }
    virtual bool getIsBgMode() const
    {
        return isBgMode_;
    }  // a background or field scenery is being tried out
    virtual void setIsBgMode(bool on) { isBgMode_ = on; }

    // --- Tooltips that are open on the HUD
    virtual bool getIsExpToolTip() const { return isExpToolTip_; }
    // The five tooltip flags are independent: opening one leaves the others as they are, so a
    // caller that wants a single tooltip has to clear the rest. A flag only records the state and
    // does not create or remove a view.
    virtual void setIsExpToolTip(bool open) { isExpToolTip_ = open; }
    virtual bool getIsEcoToolTip() const { return isEcoToolTip_; }
    virtual void setIsEcoToolTip(bool open) { isEcoToolTip_ = open; }
    virtual bool getIsSocialToolTip() const { return isSocialToolTip_; }
    virtual void setIsSocialToolTip(bool open) { isSocialToolTip_ = open; }
    virtual bool getIsGoldToolTip() const { return isGoldToolTip_; }
    virtual void setIsGoldToolTip(bool open) { isGoldToolTip_ = open; }
    virtual bool getIsCashToolTip() const { return isCashToolTip_; }
    virtual void setIsCashToolTip(bool open) { isCashToolTip_ = open; }

    // --- What follows when the next loading ends
    virtual bool getIsDelFriend() const { return isDelFriend_; }  // ask for the friends again
    // Reading a wish does not use it up. Code that acts on one has to store false afterwards, or
    // the next check sees true and the same step runs again. Several can be pending together,
    // since each has its own field.
    virtual void setIsDelFriend(bool pending) { isDelFriend_ = pending; }
    virtual bool getIsAddCoupon() const { return isAddCoupon_; }  // open the coupons of my house
    virtual void setIsAddCoupon(bool pending) { isAddCoupon_ = pending; }
    virtual bool getIsBuyCoupon() const { return isBuyCoupon_; }  // open the coupons of the cash shop
    virtual void setIsBuyCoupon(bool pending) { isBuyCoupon_ = pending; }
    virtual bool getIsFirstQuest() const
    {
        return isFirstQuest_;
    }  // the global notice waits for the first quest
    virtual void setIsFirstQuest(bool pending) { isFirstQuest_ = pending; }
    virtual bool getIsHeartReward() const { return isHeartReward_; }  // a visit earned something
    virtual void setIsHeartReward(bool pending) { isHeartReward_ = pending; }
    virtual bool getIsNoticeChk() const { return isNoticeChk_; }
    virtual void setIsNoticeChk(bool checked) { isNoticeChk_ = checked; }
    virtual bool getIsBuySeed() const { return isBuySeed_; }  // open the cash shop
    virtual void setIsBuySeed(bool pending) { isBuySeed_ = pending; }
    virtual bool getIsTrainInfoPanelRemove() const { return isTrainInfoPanelRemove_; }
    virtual void setIsTrainInfoPanelRemove(bool leaving) { isTrainInfoPanelRemove_ = leaving; }

    // --- Tabs, filters and sort orders
    virtual SHOP_TAB_TYPE getSelectedShopTabType() const { return selectedShopTab_; }
    // Tabs at different levels are not linked: changing a main tab leaves the sub tab, level and
    // sort order as they were. A screen that wants them fresh must reset them itself.
    virtual void setSelectedShopTabType(SHOP_TAB_TYPE tab) { selectedShopTab_ = tab; }
    virtual RANDOMBOX_SHOP_TAB_TYPE getSelectedCropSubTabType() const { return selectedCropSubTab_; }
    virtual void setSelectedCropSubTabType(RANDOMBOX_SHOP_TAB_TYPE tab) { selectedCropSubTab_ = tab; }
    virtual int getSelectedCropSubTabLevelType() const { return selectedCropLevel_; }
    virtual void setSelectedCropSubTabLevelType(int level) { selectedCropLevel_ = level; }
    virtual int getSelectedStorageSubTabLevelType() const { return selectedStorageLevel_; }
    virtual void setSelectedStorageSubTabLevelType(int level) { selectedStorageLevel_ = level; }
    virtual SHOP_TAB_TYPE getSelectedStorageObjectSubTabType() const { return selectedStorageObjects_; }
    // The storage and the object shop's sub tab share a type and both start at 4, yet they are
    // separate fields: picking another tab in the storage leaves the shop's at 4.
    virtual void setSelectedStorageObjectSubTabType(SHOP_TAB_TYPE tab) { selectedStorageObjects_ = tab; }
    virtual SHOPSORT_ENUM getSelectedCropSubTabSortType() const { return selectedCropSort_; }
    virtual void setSelectedCropSubTabSortType(SHOPSORT_ENUM sort) { selectedCropSort_ = sort; }
    virtual RANDOMBOX_SHOP_TAB_TYPE getSelectedShedSubTabType() const { return selectedShedSubTab_; }
    // The shed's sub tab, level and sort order repeat those of the crops, with the same starting
    // values of 1, 0 and 1, but a change to one set does not reach the other.
    virtual void setSelectedShedSubTabType(RANDOMBOX_SHOP_TAB_TYPE tab) { selectedShedSubTab_ = tab; }
    virtual int getSelectedShedSubTabLevelType() const { return selectedShedLevel_; }
    virtual void setSelectedShedSubTabLevelType(int level) { selectedShedLevel_ = level; }
    virtual SHOPSORT_ENUM getSelectedShedSubTabSortType() const { return selectedShedSort_; }
    virtual void setSelectedShedSubTabSortType(SHOPSORT_ENUM sort) { selectedShedSort_ = sort; }
    virtual SHOP_TAB_TYPE getSelectedObjectShopTabType() const { return selectedObjectShopTab_; }
    virtual void setSelectedObjectShopTabType(SHOP_TAB_TYPE tab) { selectedObjectShopTab_ = tab; }
    virtual SHOP_TAB_TYPE getSelectedObjectShopSubTabType() const { return selectedObjectShopSubTab_; }
    virtual void setSelectedObjectShopSubTabType(SHOP_TAB_TYPE tab) { selectedObjectShopSubTab_ = tab; }
    virtual SHOP_TAB_TYPE getSelectedBgShopTabType() const { return selectedBgShopTab_; }
    virtual void setSelectedBgShopTabType(SHOP_TAB_TYPE tab) { selectedBgShopTab_ = tab; }
    virtual SHOP_TAB_TYPE getSelectedCashShopTabType() const { return selectedCashShopTab_; }
    virtual void setSelectedCashShopTabType(SHOP_TAB_TYPE tab) { selectedCashShopTab_ = tab; }
    virtual MYHOUSE_TAB_TYPE getSelectedMyHouseTabType() const { return selectedMyHouseTab_; }
    virtual void setSelectedMyHouseTabType(MYHOUSE_TAB_TYPE tab) { selectedMyHouseTab_ = tab; }
    virtual MYHOUSE_SUBTAB_TYPE getSelectedMyHouseSubTabType() const { return selectedMyHouseSubTab_; }
    virtual void setSelectedMyHouseSubTabType(MYHOUSE_SUBTAB_TYPE tab) { selectedMyHouseSubTab_ = tab; }
    virtual INVENTORY_SUBTAB_TYPE getSelectedInventoyType() const { return selectedInventory_; }
    virtual void setSelectedInventoyType(INVENTORY_SUBTAB_TYPE tab) { selectedInventory_ = tab; }
    virtual MYHOUSE_GIFTORDER_SUBTAB_TYPE getSelectedGiftOrderSubTabType() const
    {
        return selectedGiftOrder_;
    }
    virtual void setSelectedGiftOrderSubTabType(MYHOUSE_GIFTORDER_SUBTAB_TYPE tab)
    {
        selectedGiftOrder_ = tab;
    }
    virtual MYHOUSE_COUPON_SUBTAB_TYPE getSelectedCouponSubTabType() const { return selectedCoupon_; }
    virtual void setSelectedCouponSubTabType(MYHOUSE_COUPON_SUBTAB_TYPE tab) { selectedCoupon_ = tab; }
    virtual MYHOUSE_UPGRADE_SUBTAB_TYPE getSelectedMyhouseUpgradeSubTabType() const
    {
        return selectedHouseUpgrade_;
    }
    virtual void setSelectedMyhouseUpgradeSubTabType(MYHOUSE_UPGRADE_SUBTAB_TYPE tab)
    {
        selectedHouseUpgrade_ = tab;
    }
    virtual VALBUM_TAB_TYPE getSelectedVillagerAlbumTabType() const { return selectedVillagerAlbum_; }
    virtual void setSelectedVillagerAlbumTabType(VALBUM_TAB_TYPE tab) { selectedVillagerAlbum_ = tab; }
    virtual SOCIAL_TAB_TYPE getSelectedSocialTabType() const { return selectedSocialTab_; }
    virtual void setSelectedSocialTabType(SOCIAL_TAB_TYPE tab) { selectedSocialTab_ = tab; }
    virtual PROFILE_TAB_TYPE getselectedProfileTabType() const { return selectedProfileTab_; }
    virtual void setselectedProfileTabType(PROFILE_TAB_TYPE tab) { selectedProfileTab_ = tab; }
    virtual SHOP_TAB_TYPE getSelectedGiftShopTabType() const { return selectedGiftShopTab_; }
    virtual void setSelectedGiftShopTabType(SHOP_TAB_TYPE tab) { selectedGiftShopTab_ = tab; }
    virtual RANDOMBOX_TAB_TYPE getSelectedRandomBoxTabType() const { return selectedRandomBoxTab_; }
    virtual void setSelectedRandomBoxTabType(RANDOMBOX_TAB_TYPE tab) { selectedRandomBoxTab_ = tab; }
    virtual int getSelectedRandomBoxShopTabType() const { return selectedRandomBoxShopTab_; }
    // This tab number starts at 0, while the one for the multi box starts at 1, so do not treat 0
    // as a shared default.
    virtual void setSelectedRandomBoxShopTabType(int tab) { selectedRandomBoxShopTab_ = tab; }
    virtual int getSelectedMultiBoxShopTabType() const { return selectedMultiBoxShopTab_; }
    virtual void setSelectedMultiBoxShopTabType(int tab) { selectedMultiBoxShopTab_ = tab; }
    virtual int getSelectLBTabType() const { return selectedLandmarkTab_; }
    virtual void setSelectLBTabType(int tab) { selectedLandmarkTab_ = tab; }
    virtual COOKING_NATIONAL_TYPE getSelectedNationalCookType() const { return selectedCuisine_; }
    virtual void setSelectedNationalCookType(COOKING_NATIONAL_TYPE cuisine) { selectedCuisine_ = cuisine; }
    virtual bool getnowThalertView() const { return nowAlert_; }  // a shop item asks for confirmation
    virtual void setnowThalertView(bool open) { nowAlert_ = open; }
    virtual int getSelectedRecommendLangType() const { return selectedRecommendLanguage_; }  // -1 none chosen
    // To learn whether a choice was made, compare with -1 and not with zero, because 0 counts as a
    // choice. Storing -1 takes the choice back.
    virtual void setSelectedRecommendLangType(int language) { selectedRecommendLanguage_ = language; }
    virtual VIPSHOP_TYPE getSelectedVipshopType() const { return selectedVipShop_; }
    virtual void setSelectedVipshopType(VIPSHOP_TYPE kind) { selectedVipShop_ = kind; }
    virtual RANDOMBOX_SHOP_TAB_TYPE getSelectedVipSubTabType() const { return selectedVipSubTab_; }
    virtual void setSelectedVipSubTabType(RANDOMBOX_SHOP_TAB_TYPE tab) { selectedVipSubTab_ = tab; }
    virtual VIPSHOP_TYPE getSelectedVipTab() const { return selectedVipTab_; }
    virtual void setSelectedVipTab(VIPSHOP_TYPE tab) { selectedVipTab_ = tab; }
    virtual SHOPSORT_ENUM getSelectedVipShopTabSortType() const { return selectedVipShopSort_; }
    virtual void setSelectedVipShopTabSortType(SHOPSORT_ENUM sort) { selectedVipShopSort_ = sort; }
    virtual SHOPSORT_ENUM getSelectedVipObjTabSortType() const { return selectedVipObjectSort_; }
    virtual void setSelectedVipObjTabSortType(SHOPSORT_ENUM sort) { selectedVipObjectSort_ = sort; }
    virtual int getShowInfoObjId() const
    {
        return showInfoObjId_;
    }  // whose info opens when loading ends; -1 none
    // The id stays until -1 is stored again. With 57 stored, each later read gives 57, so the code
    // that opens the info has to clear it, or the same info is due again after the next loading.
    virtual void setShowInfoObjId(int objectId) { showInfoObjId_ = objectId; }

    // The data store keeps these two, so that they outlive the process.
    virtual SOCIAL_SORT_TYPE getSelectedSocialAllSortType() const;
    // These four are defined out of line, so this header needs no include for the data store. No
    // field below backs them: a write goes straight to DataManager and a read asks it again, so a
    // change made there directly shows up here too.
    virtual void setSelectedSocialAllSortType(SOCIAL_SORT_TYPE sort);
    virtual SOCIAL_SORT_TYPE getSelectedSocialFavoriteSortType() const;
    virtual void setSelectedSocialFavoriteSortType(SOCIAL_SORT_TYPE sort);

    // --- Views that other code reaches through here
    virtual CLoadingScene* getLoadingScene() const = 0;
    // The loading scene above has only a getter, so it cannot be replaced through this interface,
    // while the four views from here on can be.
    virtual LvUpSaleEventView* getLvUpSaleEventView() const = 0;
    virtual void setLvUpSaleEventView(LvUpSaleEventView* view) = 0;
    virtual QuestMenuView* getQuestListView() const = 0;
    // UIState has no field for these views, so their lifetime is up to the derived class.
    // UIManager keeps this one in questListView_ and hands out a raw pointer from it, so fetch the
    // pointer again after a set instead of holding on to an old one.
    virtual void setQuestListView(QuestMenuView* view) = 0;
    virtual ObjectGetItemPanel* getGetItemPanel() const = 0;
    virtual void setGetItemPanel(ObjectGetItemPanel* panel) = 0;
    virtual LvUpView* getLvUpView() const = 0;
    virtual void setLvUpView(LvUpView* view) = 0;

private:
    // No constructor sets these fields, so the initialisers are what gives them a value. A number
    // or flag added without one could start out indeterminate.
    int userAction_ = 0, upgradeMode_ = 0;
    int scrollingStorageItemID_ = -1, scrollingShopItemID_ = -1, scrollingRandomItemID_ = -1;
    int scrollingRestaultPoz_ = 0, scrollingVipshopPoz_ = 0, scrollingVipRandomPoz_ = 0;
    bool isMyTown_ = true, isBgMode_ = false;
    bool isExpToolTip_ = false, isEcoToolTip_ = false, isSocialToolTip_ = false, isGoldToolTip_ = false;
    bool isCashToolTip_ = false;
    bool isDelFriend_ = false, isAddCoupon_ = false, isBuyCoupon_ = false, isFirstQuest_ = false;
    bool isHeartReward_ = false, isNoticeChk_ = false, isBuySeed_ = false, isTrainInfoPanelRemove_ = false;
    // Tabs and sort orders are kept as int, though most accessors use named types. The getters
    // return the fields without a cast, which compiles only while those types accept an int
    // implicitly; turning one into a real enum would break its getter.
    int selectedShopTab_ = 1, selectedCropSubTab_ = 1, selectedCropLevel_ = 0, selectedCropSort_ = 1;
    int selectedStorageLevel_ = 0, selectedStorageObjects_ = 4;
    int selectedShedSubTab_ = 1, selectedShedLevel_ = 0, selectedShedSort_ = 1;
    // The starting values are not uniform: 18, 4, 14 and 7 hold until something is chosen, so
    // clearing these fields to 0 does not bring back the opening state.
    int selectedObjectShopTab_ = 18, selectedObjectShopSubTab_ = 4, selectedBgShopTab_ = 14,
        selectedCashShopTab_ = 7;
    int selectedMyHouseTab_ = 0, selectedMyHouseSubTab_ = 1, selectedInventory_ = 0;
    int selectedGiftOrder_ = 0, selectedCoupon_ = 0, selectedHouseUpgrade_ = 0, selectedVillagerAlbum_ = 1;
    int selectedSocialTab_ = 0, selectedProfileTab_ = 0, selectedGiftShopTab_ = 0;
    int selectedRandomBoxTab_ = 1, selectedRandomBoxShopTab_ = 0, selectedMultiBoxShopTab_ = 1;
    int selectedLandmarkTab_ = 0, selectedCuisine_ = 0;
    bool nowAlert_ = false;
    int selectedRecommendLanguage_ = -1;
    int selectedVipShop_ = 0, selectedVipSubTab_ = 1, selectedVipTab_ = 0;
    int selectedVipShopSort_ = 1, selectedVipObjectSort_ = 1;
    int showInfoObjId_ = -1;
};
