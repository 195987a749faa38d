/*
 * Declares the object through which the game switches scenes, opens and closes windows and reaches
 * the town's layers. A window is made by open() or replace(), registered by its kind in windows_,
 * shown by present() and taken away by close() or discard(); its WindowRule says which modes
 * change on the way. Queries such as isOpen() and window() look into the same register. It has to
 * hold the window before present() runs, because present() gets only the kind. Beside the register
 * stand modes and flags for the town, such as menuMode_, panelMode_ and townTouchable_.
 */
#pragma once

#include "ui/dialogs/ITHAlertView.h"
#include "ui/dialogs/NPCViewDelegate.h"
#include "ui/dialogs/localNPCAlarmDelegate.h"
#include "ui/screens/CopyPlacement.h"
#include "ui/screens/OpenWindows.h"
#include "ui/screens/UIState.h"

// Names are enough for these classes, because the declarations below use them only through
// pointers and Refs. The base classes and the members held by value, windows_ and copies_, need
// the full headers included above. A source file that calls into one of these classes has to
// include its header itself.
class CLogoScene;
class CookingItem;
class CookingView;
class FriendProfileView;
class GiftShopView;
class GlobalNoticeView;
class HitRangeManager;
class IKeyboarddelegate;
class InstantMessageView;
class InventoryView;
class LandMarkObjectInfoPanel;
class MapObj;
class MarketAlarmView;
class MarketItemdata;
class MyHouseView;
class MyProfileView;
class NPCViewPorted;
class ObjectCreator;
class ObjectMenuPanel;
class PlatformUInfo;
class RandomBoxOpeningView;
class RandomBoxView;
class ShopView;
class SocialFriendsInviteView;
class SocialFriendsView;
class THAlertView;
class THQuest;
class THRandomBox;
class THStatePanel;
class SocialPostPanel;
class TillhavenObject;
class TownBackgroundLayer;
class TownFieldLayer;
class TownMenuLayer;
class TownPanelLayer;
class TownScene;
class TownTileLayer;
class TrainArticle;
class TrainQuestMaskingView;
class TrainQuestView;
class UiLayer;
class UIKitScrollBar;
class VilClothData;
class Villager;
class VillagerShadow;
class VipShop;

// The screen manager. It knows which scene runs, which windows are open, whether the town gets touches, and
// what the back key closes. The rest of the game opens and closes windows through it. Each section below has
// its own source file.
class UIManager : public UIState, public NPCViewDelegate, public localNPCAlarmDelegate, public ITHAlertView {
public:
    UIManager();
    ~UIManager() override;
    static UIManager* shareInstance() { return single<UIManager>(); }

    // ================ Scenes, loading and the UI layer
    TownScene* getTownScene() const { return townScene_.get(); }
    // The bare pointer comes out of a Ref member that can be emptied or replaced later. A caller
    // that needs the scene for longer than the moment has to hold a Ref of its own.
    CLoadingScene* getLoadingScene() const override { return loadingScene_.get(); }
    bool hasLoadingScene() const { return getLoadingScene() != nullptr; }
    Node* getRunningScene() const;  // the loading scene, if there is one
    ObjectCreator* getObjectCreator() const { return objectCreator_.get(); }
    HitRangeManager* getHitManager() const { return hitManager_; }
    Ref<TillhavenObject> makeObjectWithMapObj(MapObj* record);
    void setDataReady();
    void setRestartDataReady();

    void loadLogoScene();
    void endLogoScene();
    void createLoadingView(int loadingType, int networkType);
    void loadResLoadingScene(int networkType);
    void resDownloadingScene(int networkType);
    void loadTownScene(bool restart, int networkType);
    void reloadTownScene();
    void loadFriendTown();
    void removeTownScene();
    void loadingSceneProgress(float progress, int phase);
    void closeLoadingScene();
    void stopLoadingScene();
    void loadTownData();
    void loadTownDataComplete();
    void restartTownData();
    void stopAnimation();
    void scheduleRun();
    void clearCache();
    void playIntro();

    void openNewProfileView(PlatformUInfo* user);
    void closeNewProfileView();
    void notiNewProfileView();  // says that the nickname is taken
    void checkedNick(bool refused, const std::string& nickname);
    void checkedRecommender(bool member, int64_t userId, const std::string& nickname);
    void setRecommender(const std::string& nickname);
    void updateNewProfileToday(const std::string& greeting);
    void refreshCurrentView(const std::string& json);  // the phone has sent the photo for the profile form

    UiLayer* getUILayer() const;
    void addUIChild(Ref<Node> node);
    // Adds a window to the open profile view, or else to the UI layer.
    void addUIChild(Ref<Node> node, int z);
    void addUIChild(Ref<Node> node, int z, int tag);
    void removeUIChild(Node* node, bool cleanup);
    // The first argument picks the overload. A literal 0 is an int and selects this version, with
    // 0 as the tag; only nullptr or a real node pointer selects the version above.
    void removeUIChild(int tag, bool cleanup);
    // Gives null if there is no such child, which is what IsIncludeChild() relies on.
    // WindowRule::tag is 0 unless a rule sets it, so 0 is no good for finding one particular
    // window.
    Node* getUIChildByTag(int tag) const;
    bool IsIncludeChild(int tag) const { return getUIChildByTag(tag) != nullptr; }
    bool hasUIChild() const;  // whether the UI layer has an open window
    float getUILayerScale() const;
    float getUILayerScaleX() const;
    void addSchedule(Ref<Node> node);

    void showIndicatorView();
    void closeIndicatorView();
    bool getIndicatorView() const { return isOpen(Window::Indicator); }

    // --- The touch gate and the modes
    void townTouchEnable(bool on);
    // A call with true is a request, not a promise: with a blocking window open the town still
    // gets no touches. Code that depends on the outcome should read isTownTouchable() afterwards
    // instead of assuming that the value it passed is in force.
    void setMenuEnable(bool on);  // touches stay off while a window blocks the town
    bool isTownTouchable() const { return townTouchable_; }
    bool hasPopView() const;
    bool isArranging() const;  // whether objects are being moved, placed or sown
    int getMenuMode() const { return menuMode_; }
    // Writes the mode directly, without looking at the open windows. It therefore lasts only until
    // a window opens or closes whose WindowRule names a mode for that moment. A rule with kSame
    // leaves it alone: if the mode was set by hand and a window with kSame in both fields opens
    // and closes, the same mode is still there afterwards.
    void setMenuMode(int mode) { menuMode_ = mode; }
    bool isVisiting() const;  // whether the player is in somebody else's town, or on the way there
    // Whether the menu mode is one that covers or edits the town. Also ends the mode of a post to a network.
    bool isExtraMode();
    // The mode of the window in front; see namespace ViewMode.
    int getViewMode() const;
    // For a panel that isn't in OpenWindows.h. Its mode holds while the window below it is the front one.
    void setViewMode(int mode);
    void viewMenuModeChange() { setViewMode(ViewMode::kNone); }  // the panel has closed
    Node* getWindow(Window kind) const { return windows_.get(kind); }
    // Also true for a window that has no place on the screen and is merely kept for its next
    // opening. Use isShown() to ask what the player can see. For the same reason isTownCovered()
    // looks at the parent of what getWindow() returns.
    bool isOpen(Window kind) const { return getWindow(kind) != nullptr; }
    bool isShown(Window kind) const;  // not while it is only kept for later
    // Compare the result with Window::Count before using it to look anything up. Count is the
    // number of kinds, not a kind: the register has exactly Count slots, so the last valid index
    // is Count - 1.
    Window frontWindow() const;       // Window::Count if no window is shown
    // Whether the player has gone on to a window that opened after the one with this number.
    int64_t lastWindowNumber() const { return windows_.lastNumber(); }
    // Meant for answers that arrive late: remember lastWindowNumber(), wait, then ask here. If 12
    // was remembered and the player has since opened a window, that window has number 13 or higher
    // and the result is true while it is shown. Windows with kNews don't count, since they can
    // open by themselves. A window that was merely replaced doesn't count either, because
    // replace() hands the old number on.
    bool isNewerWindowShown(int64_t number) const { return windows_.isAnyShownAfter(number); }

    // ================ Back key
    // Closes what is in front, or asks whether to quit the game.
    void closeViewBackKey();

    // ================ Shops, house, market and town windows
    void openShop();
    void closeShop(bool);
    ShopView* getShopView() const;
    void showShopScrollView(Ref<UIKitScrollBar> bar);
    void checkTapJoyBtn(bool available, int today, int most);
    void tapJoyShopBtnRefresh();
    void tapJoyShopTimeLabel(int seconds);

    void openVipShop(VIPSHOP_TYPE kind);
    void closeVipShop(bool);
    VipShop* getVipShopView() const;

    void openGiftShop();
    void closeGiftShop(bool);
    GiftShopView* getGiftShopView() const;
    void showGiftShopScrollView(Ref<UIKitScrollBar> bar);
    void updateGiftShopMoneyLabel();
    void showGiftShopMessageView(const std::string& name, const std::string& text, int kind);

    void openRandomBox();
    void closeRandomBox(bool);
    RandomBoxView* getRandomBoxView() const;
    void showRandomBoxScrollView(Ref<UIKitScrollBar> bar);
    void openRandomBoxRewadView(Array* rewards, Point at);
    bool closeRandomBoxRewadView();
    void openRandomBoxOpeningView(THRandomBox* box);
    void closeRandomBoxOpeningView();
    RandomBoxOpeningView* getRandomBoxOpeningView() const;
    void setRandomBoxReward(Array* rewards);
    void openRewardView(Array* rewards, Point at);  // the contents of a cash pack
    bool closeRewardView();

    void openAtOnceSelectCropView();
    void closeAtOnceSelectCropView();
    Node* getAtOnceSelectCropView() const { return getWindow(Window::SelectCrop); }

    void openMyHouse();
    void closeMyHouse(bool keepQuestButtonHidden);
    MyHouseView* getMyHouseView() const;
    Node* getMyHouseItemTableView() const;
    int getMyHouseItemTableViewPositionX() const;
    void updateViltable();
    void showGiftOrderView();
    void showCouponListView();
    void showMyHouseUpgradeView(Ref<THAlertView> alert);
    void upgradeMyHouse(MapObj* house);
    void upgradeSizeMyHouse(MapObj* house);
    void upgradeSizeMyHouseCancel(MapObj* house);
    void openDetailedCouponview(MapObj* coupon);
    void closeDetailedCouponview();
    void openEditInvenView(int kind);
    void closeEditInvenView();

    void openMarketView();
    void openMarketView(INENTORY_TAB tab);
    void closeMarketView();
    void showMarketSearchTab();
    InventoryView* getInventoroyView() const;
    Node* getInventoroyTableController() const;
    int getInventoroyTableViewPositionX() const;
    void showMarketTab(INENTORY_TAB tab);
    void makeMarketTab();
    void updateMarketView();
    void refreshMarketView();
    void showInvenArrow();
    void closeInvenArrow();
    void showMarketScrollView(Ref<UIKitScrollBar> bar);
    // Takes a bare pointer, which only says which bar is meant. showMarketScrollView() takes a Ref
    // instead and so shares in owning the bar that it is given.
    void closeMarketScrollView(UIKitScrollBar* bar);
    void showAlreadySoldItem(const std::string& itemId);
    void showMarketSellViewWithPosition(MapObj* item, Point from, INENTORY_TAB tab, int count);
    void closeMarketSellView();
    void openFrnMarketView();
    void closeFrnMarketView();
    void sendPlatformBuyNoti(const std::string& itemId, const std::string& text);
    void openFrnMarketItemBySearching(MarketItemdata* item, Dictionary* seller);
    void closeFrnMarketItemBySearching();
    void openFrnMarketItembuy(MarketItemdata* item);
    void closeFrnMarketItembuy();
    void openMarketItemCancel(MarketItemdata* item);
    void closeMarketItemCancel();
    void openMarketSearchView(int kind);
    void closeMarketSearchView();
    void closeMakketOnlyVisitFrnTown();  // closes the search when the player visits a seller
    bool isOpenedMarketSearchView() const { return isOpen(Window::MarketSearch); }
    void refreshMarketSearchview(int kind);
    void openMarketAlarmView(MARKET_KAKAO_ALARMVIEW_TYPE kind, MarketItemdata* item);
    void closeMarketAlarmView();
    MarketAlarmView* getMarketAlarmView() const;
    MarketItemdata* getMarketAlarmItemData() const;
    int getMarketAlarmType() const;
    void sendMessageResult();
    void openPasswordPad(TillhavenObject* object);  // null for the market's PIN
    void closePasswordPad(bool marketPin, bool entered);
    void closePasswordPad(TillhavenObject* object);

    void openCookingView();
    void closeCookingView();
    void closeOnlyCookingView();  // leaves the town as it is, because the app goes to the background
    CookingView* getCookingView() const;
    void refreshRecipe();
    void refreshCookbutton();
    void openDoCooking(MapObj* recipe, Node* cell, CookingItem* running);
    void closeDoCooking();
    void refreshDoCooking();

    void openTradeShopView();
    void closeTradeShopView();
    void showTradeItemInfoView(Dictionary* offer, MapObj* reward, Array* materials);
    void closeTradeItemInfoView();
    void openLandMarkView();
    void closeLandMarkView();
    void showLandMarkDetailViewWithPosition(MapObj* material);
    void closeLandMarkDetailView();
    void closeLandMarkPanelView();

    void showVillagerInfoView(Dictionary* villager);
    void removeVillagerInfoView();
    void showVillagerClothView(const std::string& villagerId);
    void removeVillagerClothView();
    void showVillagerClothBuyPanel(VilClothData* cloth);
    void closeVillagerClothBuyView();
    void removeVillagerClothBuyPanel();
    void updateVillagerClothView();

    void openAtOnce();
    void closeAtOnce();
    void openAtOnceDoing(AtOnce_Do_Type kind);
    void closeAtOnceDoing();
    void openCompleteAtOnceInfoPanel(Dictionary* result);
    void closeAtOnceCompleteInfoView();
    void showMultiTownOpenPanel();
    void closeMultiTownOpenPanel();
    void openAttendEventView(Dictionary* attendance);
    void closeAttendEventView();

    // ================ Social, quest, event and system windows
    void openSocialView();
    void closeSocialView(bool release);  // false keeps the window for the next opening
    void removeSocialView();
    SocialFriendsView* getSocialView() const;
    // Only stores the flag; it neither opens nor refreshes the social window. The flag starts as
    // true, so a caller that wants to hold something back has to clear it first and set it again
    // when done.
    void setSocialViewReady(bool ready) { socialViewReady_ = ready; }
    int getSelectedTab() const;
    void updateSocialViewAll();

    void openFriendInviteView();
    void openFriendInviteViewAfterGetAllFriendKakaoIDs();
    bool awaitsFriendInvite() const;  // not if the player has gone on to another window
    void closeFriendInviteView();
    bool inviteViewActivity() const { return isOpen(Window::FriendInvite); }
    void updateInviteView();
    void updateKakaoView();
    void updateKakaoAddFail(const std::string& id);
    void updateKakaoBlockAddFail(const std::string& id);
    void updateSearchFriend(const std::string& name);
    void searchFriendFailed();
    void openCoupleRequestView();
    void closeCoupleRequestView();
    void reLoadCoupleRequestView();
    void openCoupleProposeView();
    void closeCoupleProposeView();
    void openFriendBlockView(Array* blocked, bool refreshOnly);
    void closeFriendBlockView();
    void removeBlockItem(const std::string& userId);
    bool isOpenedBlockedView() const { return isOpen(Window::BlockList); }
    void openFriendInfoView(Dictionary* profile, const std::string& userId);
    void closeFriendInfoView();
    void showKakaoMessageView(const std::string& text, KAKAOMSG_TYPE kind);
    void showErrorNotification(const std::string& text);

    void openMyProfileView(Dictionary* profile);
    void closeMyProfileView();
    void backKeyCloseMyProfileView();
    void closeProfileEditView();
    MyProfileView* getMyPrfileView() const;
    void setNeedMyProfileData();
    void myProfileViewAddVisitors(Array* visitors);
    void updateMyToday(const std::string& greeting);
    void updateMyProfile(Dictionary* profile);
    void openFriendProfileView(Dictionary* profile, const std::string& userId, int secretCount);
    void closeFriendProfileView();
    void updateFriendProfileView(Array* visitors);
    void updateSecretWriteBadge(int count);
    void guestBookAddData();
    void guestBookTableUpdate();
    void openSelectPhotoView(int slot, Object* = nullptr);
    void closeSelectPhotoView();
    void openImageDetailView(Array* pictures, int index, bool readOnly, Object* = nullptr);
    void closeImageDetailView();
    void openMyProfilekeyboardView(IKeyboarddelegate* listener, bool, int, const std::string& text, bool);
    void openMessageCenterView();
    void closeMessageCenterView();
    void msgCenterTableUpdate();
    // Runs the full update of the table. There is no cheaper path for the count alone.
    void msgCenterTableUpdateCount() { msgCenterTableUpdate(); }

    void openQuestDetailView(THQuest* quest);
    void closeQuestDetailView();
    void updateQuestDetailView();
    void openQuestRewardView(THQuest* quest);
    void removeQuestRewardView();
    // Covers two kinds of window: the reward of a quest and the result of an action done at once.
    // A true result therefore doesn't prove that a quest reward is open; ask isOpen() with the one
    // kind if the difference matters.
    bool isOpenQuestRewardView() const { return isOpen(Window::QuestReward) || isOpen(Window::AtOnceResult); }
    void openCinematicScene(THQuest* quest);
    void closeCinematicView();
    void closeCinematicScene(THQuest* next);
    void beforeCloseCinematicScene();
    void openFirstQuestDetailView();
    void openGlobalNoticeViewAfterFirstQuest();
    void updateQuestStatus();
    QuestMenuView* getQuestListView() const override;
    void setQuestListView(QuestMenuView* view) override;
    void openWeeklyQuestView();
    void closeWeeklyQuestView(bool clearAll);
    void refreshWeeklyQuestView();
    void weeklyQuestMenuShow();
    void openTrainQuestView();
    void closeTrainQuestView();
    // Platform comes before wagon here and in the two functions below that take both. As both are
    // plain ints, swapped arguments compile without a warning and address another wagon.
    void showTrainQuestInfoPanel(int platform, int wagon, TrainArticle* article);
    void closeTrainQuestInfoPanel();
    void trainWagonFulltoEmptyChange(int platform, int wagon, int wagonCount);
    void trainWagonChange(int platform, int wagon);
    void trainStateRewardToChange(int platform);
    void newTrainPlatformIn(int platform);
    void closeUnionPlatform();
    void showCashGoldInfo(bool show);

    void openGlobalNoticeView();
    void closeGlobalNoticeView();
    GlobalNoticeView* getGlobalNoticeView() const;
    void setGlobalNoticeDownloadComplete(int index);
    void showPromotion();
    void initDailyView();
    void showDailyView(Ref<Layer> layer, NPC_TYPE npc);
    void closeDailyView();   // as if the player closed it: the guide welcomes the player next
    void removeDailyView();  // only removes it
    bool isDailyView() const { return isOpen(Window::DailyBonus); }
    void checkDailyEvent();
    void initLvUpSaleEventView();
    void showLvUpSaleEventView(Ref<Layer> layer, NPC_TYPE npc);
    void removeLvUpSaleEventView();
    void removePurchaseLvUpSaleEventView();
    void closeLvUpSaleEventView();
    LvUpSaleEventView* getLvUpSaleEventView() const override;
    void setLvUpSaleEventView(LvUpSaleEventView* view) override;

    void showOptionView();
    void showOptionView(bool coupon, const std::string& title, const std::string& text);
    void closeOptionView();
    void showLanguageSettingView(bool firstRun);
    void closeLanguageSettingView();
    void showAuthSelectView(Dictionary* current, Dictionary* other, const std::string& id);
    void closeAuthSelectView();
    void authViewCheck();
    void showSnsSelectView();
    void closeSnsSelectView();

    void removeAllPopupView();
    void closeViewWithKakaoAuth();

    // ================ HUD and field: forwarded to the town's layers
    void updateGoldInfo(int gold);
    void updateCashInfo(int cash);
    void updateHeartInfo(int hearts);
    void updateEcoInfo(int points, float ratio);
    void setLevelDigit(int level);
    void updateExpInfo(float ratio);
    void updateTodayCount(int visits);
    void setTodayCount(int visits) { updateTodayCount(visits); }
    void setBuddyName(const std::string& name);
    void setToday(const std::string& greeting);
    void setAvatarUrl(const std::string& url);
    // The type of the argument picks the overload: int64_t for the expiry, bool for showing or
    // hiding. A plain int converts to both equally well, so setUnionMember(0) is ambiguous and
    // doesn't compile. Write false, or cast to int64_t, depending on which one is meant.
    void setUnionMember(int64_t expiry);
    void setUnionMember(bool shown);
    void tapJoyBtnRefresh();
    void updateSubGoldPanel();
    void updateSubCashPanel();
    void updateSubHeartPanel();
    Point getSocialPanelPosition() const;
    Point getGoldPanelPosition() const;
    Point getCashPanelPosition() const;

    void updateGuestBadge();
    void setMsgCenterBadge(int count);
    void updateMsgCenterBadge();
    void setFarmStayBadge(int count);
    void setFarmStayCouponBadge(int count);
    void setWeeklyQuestBadge(bool shown);
    void setWeeklyQuestCheckbox(bool checked);
    void refreshTrainBadge();
    void updateTrainQuestState();
    void refreshSaleMenu();
    void menuInfoSelected();
    void bringMenuToTop(Node* block);
    void initMenuLayer();
    void makeFriendMenu();
    void resetTownmenu();
    void resetEditMenu();
    void invenShakeAniStart();
    Point getInvenPos() const;
    void showEcoInfoView();
    bool toolTipBoxTouch(Point at);
    void closeEcoTooltip();
    void closeExpTooltip();
    void closeSocialTooltip();
    void closeGoldTooltip();
    void closeCashTooltip();
    void showNewExpInfoPanel(int amount);
    void showNewGoldInfoPanel(int amount, bool);
    void showNewHeartInfoPanel(int amount);
    void showNewCashInfoPanel(int amount);
    void showHarvestInfoPanel(int productId, int count);
    void showHarvestInfoPanel(TillhavenObject* object);
    void showExpArrow();
    void hideExpArrow();
    void hideEcoArrow();
    void showSowArrow();
    void showFieldArrow(int objectId);
    void showArrowOver(TillhavenObject* object);
    void hideFieldArrow();
    void showTownMenu();
    bool canHideTownMenu() const;
    void hideTownMenu();
    bool isHideTownMenu() const { return townMenuHidden_; }
    void showToolBoxMode(bool open);
    void showMultiTownMenu();
    void hideMultiTownMenu();
    void setMultiTownMenu(Point, Point, float width);

    void resetMapList();
    void updateTileMap();
    void expandMap();
    void refreshTileLayer();
    float getFieldScale() const;
    Point getLocationByTileInfo(Point onField) const;  // converts a point to its tile
    // Like the function above it, this goes from a point to a tile, but it starts from world
    // coordinates instead of field coordinates. Points and tiles share the type Point, so the
    // compiler can't notice if one is passed for the other, or if a tile is converted twice.
    Point getLocationByTileInfoWithGL(Point inWorld) const;
    Point getLocWithFieldLocInfo(Point tile) const;  // converts a tile to its point
    Point getObjectLocWithUID(int64_t uid) const;
    void addObjectToField(TillhavenObject* object);
    void removeObjectFromField(TillhavenObject* object);
    void unSelectFieldObject();
    TillhavenObject* findTHObject(int64_t uid) const;
    Ref<Array> findTHObjectsByType(OBJECT_TYPE type) const;
    int getCropFieldCount() const;
    int getLimitCount(int kind) const;
    bool hasRestaurant() const;
    void reorderFieldChild(Node* node, int z);
    void updateReviveHelp();
    Ref<Dictionary> getAtOnceObjectInfo() const;
    void atOnceAll(Dictionary* action);
    bool showObjectInfoPanelWithMapObjId(int objectId);
    void closeAllObjectInfoPanel();
    void closeAllStatePanel();
    void reopenAllStatePanel();
    // The overloads for an object and for its record differ only in the pointer type. A bare
    // nullptr fits both and doesn't compile, so a null argument needs a typed pointer. The same
    // goes for removeVillagerObject().
    void addVillagerObject(TillhavenObject* object);
    void addVillagerObject(MapObj* record);
    void removeVillagerObject(TillhavenObject* object);
    void removeVillagerObject(MapObj* record);
    void villagerZOrder(Villager* villager);
    void setVillager(Villager* villager, Point tile);
    void removeVillagerShadow(VillagerShadow* shadow);
    void forceDropVillager();
    void setIsVilDropIng(bool dragging) { villagerDropping_ = dragging; }
    bool getIsVilDropIng() const { return villagerDropping_; }
    void updateVillagerAppear();
    void updateVillagerOnOff();
    void showVillagerInstantMessage(Dictionary* message);
    void updateFarmStayPanel();
    void updateFarmStayPanel(int64_t uid);
    void removeFarmStayRequestPanels();
    void removeFarmStayAcceptPanel();
    void setSecretFarmStay(int64_t uid);
    void setShowFSPanel(bool show) { showFarmStayPanel_ = show; }
    bool getShowFSPanel() const { return showFarmStayPanel_; }
    bool setEditObject(TillhavenObject* object);
    void setEditTile(TillhavenObject* tile);
    void setEditVillager(Villager* villager);

    void createObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object);
    void closeObjectMenu();
    void removeObjectMenu();
    bool isObjectMenu() const;
    bool circleBoxTouch(Point at);
    void moveObjectMenu();
    void vilOnlyMoveObjectMenu();
    void enableMenu(OBJECT_MENU_BUTTONS button, bool on);
    void moveSocialPanel(THStatePanel* panel);
    void addStatePanel(THStatePanel* panel);
    void removeStatePanel(THStatePanel* panel);
    void addVillagerStatePanel(THStatePanel* panel);
    void removeVillagerStatePanel(THStatePanel* panel);
    void removeAllStatePanel();
    void removeSelectedStatePanel();
    void showSelectedStatePanel(bool show);
    void doOpenObjectEcoInfoPanel(TillhavenObject* object, Ref<Sprite> popup, int tag);
    void removeObjectEcoInfoPanel();

    void completeNowEffect(TillhavenObject* object, int amount);
    void continueNowEffect(TillhavenObject* object, int amount, PRODUCT_TYPE currency);
    void showRevivalEffect(TillhavenObject* object);
    void showTakeItemIcon(TillhavenObject* object);
    void showTakeItemIcon(Villager* villager, MapObj* item);
    void showTakeGoodItemIcon(TillhavenObject* object, int amount);
    void showTakeExpIcon(Villager* villager, int amount, int icons);
    void showTakeExpObjectIcon(TillhavenObject* object, int amount);
    void showTakeHeartIcon(Villager* villager, int amount, int icons);
    void showTakeHeartObjectIcon(TillhavenObject* object, int amount);
    void showTakeGoldIcon(Villager* villager, int amount, int icons);
    void showTakeGoldObjectIcon(TillhavenObject* object, int amount);
    void showTakeCashObjectIcon(TillhavenObject* object, int amount);
    void showGoldInfoPanel(TillhavenObject* object, int amount);
    void showCashInfoPanel(TillhavenObject* object, int amount);
    void showHeartInfoPanel(TillhavenObject* object, int amount);
    void thumbnailDownloadComplete(int index);

    // ================ Editing the town
    void setMoveMode();
    void setInstallMode();
    void setPlaceMode();
    void EditTileLayer(bool on);
    void tileModeSelect(bool on);
    bool isTileEditMode() const { return tileEditMode_; }
    // Unlike isTileEditMode(), which reads a member of this class, this asks the inherited state.
    // The two can differ, and setting one here doesn't touch the other.
    bool isBgMode() const { return getIsBgMode(); }
    bool getFlatMode() const;
    void setFlatMode(bool flat);
    void setSelectedShopInfo(MapObj* record);  // stores a copy
    // Points to the manager's own copy, or is null while none is stored. Changing the record
    // through this pointer leaves the one passed to setSelectedShopInfo() as it was. The next call
    // of that setter may release the copy, so don't keep the pointer across it.
    MapObj* getSelectedShopInfo() const { return selectedShopInfo_.get(); }
    void placeShopItem(MapObj* record);
    void installObject(MapObj* record);
    void startSow(MapObj* seed);
    void sequencePlaceShopItem(MapObj* record);
    void sequenceInstallObject(MapObj* record);
    void addItemFromShop(TillhavenObject* object);
    void addItemFromStorage(TillhavenObject* object);
    void makeItemPosition(MapObj* record);
    void releaseEditMode();
    void releaseSowMode();
    void changeBgLayer();
    void upgradeLandMark(MapObj* record);

    // ================ Pop-ups, dialogues and notifications
    void showGetItem(Dictionary* reward);
    void showPackageGetItem(Dictionary* reward);
    void showVisitComplete(int hearts, int gold, const std::string& name, const std::string& picture);
    void showVillagerGetItemPanel(const std::string& villagerId);
    void showTutorialGetItemPanel();
    void showGetHeartActionReward();
    void setVillagerReward(Dictionary* reward);  // shown once the open panel has been closed
    void closeGetItem();
    void closeGetItemView();
    ObjectGetItemPanel* getGetItemPanel() const override;
    void setGetItemPanel(ObjectGetItemPanel* panel) override;

    void levelUpEvent();
    void closeLvUp(bool noFollowUp);
    void closeLvUpView();
    void closeQuestRewardView();
    void closeCompleteAtOnceInfoPanel();
    LvUpView* getLvUpView() const override;
    void setLvUpView(LvUpView* view) override;

    void closeNPC();
    void closeNPCPromotion();
    void alarmType(int kind, NPCViewDelegate* listener);
    void welcomeNPC();
    void showNPC(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button, NPCViewDelegate* listener,
                 int = 0);
    void showNoticeAlarm(const std::string& text, NPC_TYPE npc);
    void showLoginError(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button, NPCViewDelegate* listener,
                        int = 0);
    void showUpdateAlert(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button,
                         NPCViewDelegate* listener);
    void showUpdateDialog(Ref<THAlertView> alert, int tag);
    void reOrderNpcView();
    void npcViewPortedClose();
    void openReviewPopup();
    void closeReviewPopup();

    void showInstantMessageView(Dictionary* message);
    void againShowMsgView();
    void removeMsgView(InstantMessageView* banner);
    void doAgainMsgView(Object* = nullptr);

    void showSocialPostPanel(POST_TYPE kind);
    void showSocialPostPanelWithImagePath(const std::string& path, POST_TYPE kind);
    void showSocialPostPanelAtTownScene(POST_TYPE kind);
    void closeSocialPostPanel();
    void closeSocialPostPanel(bool success);  // called after a post
    void removeSocialPostPanel();
    std::string atScreenShotWithInstantMsg(bool post);

    void showAmazingViewWithType(AMAZING_TYPE kind, int objectId);
    void FailedImageUpload(bool = false);
    void IdCopySuccessAlertView();
    void showPonaErrorAlertView(const std::string& text);
    void showMaintenanceError(const std::string& message, const std::string& start, const std::string& end);
    void showMaintenanceError2(const std::string& message, int seconds);
    void openAgreementView(Dictionary* terms);
    void showCsEmail(const std::string&, const std::string&, const std::string&, const std::string&);
    void showPonaBoardView();
    void showPonaCouponView();
    // "" if there is no picture for the language.
    std::string langSocialIconFileName(const std::string& code) const;

    // --- Flags that other screens set
    // Whether the guide's button opens the message center.
    void setIsShowMsgCenter(bool offered) { showMessageCenter_ = offered; }
    bool getIsShowMsgCenter() const { return showMessageCenter_; }
    // Hides the login window's next notice: the guide has just said the same, or the player comes from the
    // town.
    void setQuietLoginNotice(bool quiet) { quietLoginNotice_ = quiet; }
    bool getQuietLoginNotice() const { return quietLoginNotice_; }

    // --- Callbacks of alerts and dialogues
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    // The manager is itself a listener for the guide and for alerts, so it can pass itself where a
    // delegate is asked for. Its own dialogues then report back to these functions. Each is marked
    // override, so a changed signature in a delegate class shows up here as a compile error and
    // not as a button that does nothing.
    void npcBtnSelected() override;
    void npcBtnSelected(bool go) override;

private:
    // Layers of the town scene; null if there is no town scene.
    TownBackgroundLayer* background() const;
    TownTileLayer* tiles() const;
    TownFieldLayer* field() const;
    TownPanelLayer* panels() const;
    TownMenuLayer* hud() const;
    // Checks the layers for tiles, field and panels, and the UI layer. It doesn't ask for
    // background() or hud(), so code that uses one of those still needs its own null check after
    // this returns true.
    bool hasTownLayers() const { return tiles() && field() && panels() && getUILayer(); }

    // Gives the window as its real class. The result is null in two cases: no window of this kind
    // is registered, or the registered one isn't a T. Callers have to check it either way. The
    // cast needs the complete class, so a source file that uses this must include the header of T;
    // the forward declarations above aren't enough.
    template <class T>
    T* window(Window kind) const
    {
        return dynamic_cast<T*>(windows_.get(kind));
    }
    // Makes a window and replaces the open one of the same kind. present() shows it.
    template <class T, class... Args>
    Ref<T> replace(Window kind, Args&&... args)
    {
        // Has to be read before discard(), since a kind that isn't open has the number 0. The new
        // window takes over the number, so replacing doesn't look like the player moving on.
        // Example: the shop has number 5 and the newest window 7. A replaced shop stays 5, and
        // isNewerWindowShown(7) remains false. Had no shop been open, the 0 would tell hold() to
        // give it a new number, 8.
        const int64_t number = windows_.numberOf(kind);
        discard(kind);
        // While the constructor of T runs, the old window is gone and the new one isn't registered
        // yet. isOpen(kind) is false during that time and window<T>(kind) gives null, so a
        // constructor can't look itself up through the manager.
        auto made = make<T>(std::forward<Args>(args)...);
        windows_.hold(kind, made, number);
        return made;
    }
    // The usual way to show a window that is complete once its constructor has run. If something
    // must be filled in between making and showing it, call replace(), work on the result while
    // holding it, and then call present().
    template <class T, class... Args>
    void open(Window kind, Args&&... args)
    {
        // The local Ref isn't idle. A slot of the register can know its window weakly, without
        // owning it, and such a window would be destroyed before present() could add it to the
        // screen if nothing else held it here.
        auto made = replace<T>(kind, std::forward<Args>(args)...);
        present(kind);
    }
    // Adds the window to the screen and sets the modes in its WindowRule.
    void present(Window kind);
    // The counterpart of present(), for a window that really ends. The menu mode becomes the
    // rule's menuModeAfter; with kSame there, the mode that was in force while the window was open
    // simply stays.
    void close(Window kind, unsigned except = 0);  // removes the window and sets the modes for afterwards
    // Meant for a window whose successor follows at once, as in replace(). With close() the modes
    // would change to those for afterwards, only for present() to change them again. After a lone
    // discard() the modes of the removed window stay in force, so the caller has to take care of
    // them.
    void discard(Window kind);                     // removes the window without changing the modes
    // If the window isn't open, the child isn't added anywhere. A node made just for this call
    // then goes away with its last Ref, so callers needn't check first, but they can't count on
    // the child being shown.
    void addTo(Window kind, Ref<Node> child);      // adds a child to a window if that window is open
    LandMarkObjectInfoPanel* landmarkInfo() const;
    SocialFriendsInviteView* inviteView() const;
    FriendProfileView* friendProfile() const;
    TrainQuestView* trains() const;
    TrainQuestMaskingView* platforms() const;
    bool showRewardPanel(bool show);
    void showUnderPhotos(bool show);
    void hostInDialogue(Ref<Layer> layer, NPC_TYPE npc, bool daily);
    void closeMarketWhenOpen();
    void runActionAfterLoading();

    void showReward(ObjectGetItemPanel* panel);
    void showWaitingLevelUp();
    void backToTown();
    Ref<NPCViewPorted> newGuide(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button,
                                NPCViewDelegate* listener);
    void showUpdate(Ref<Node> announcement, int tag);
    void resetMessageCounts();
    Ref<SocialPostPanel> newPostPanel(POST_TYPE kind);

    void setObjectsOpacity(int tileOpacity, int objectOpacity);
    void showPanels(bool show);
    void followFlatMode();
    void enterEditMode(int menuMode, int userAction);
    void tryOut(MapObj* item);
    void showBackground(int id);
    void showFieldScenery(int id);
    void undoScenery();
    void sendEdits();
    void commit(TillhavenObject* object);

    // Returns a Ref and not a bare pointer because handling the back key can take this very node
    // off the screen. The caller should hold the Ref until the handling is over; pressBackKey()
    // gets only a bare pointer and doesn't keep the node alive by itself.
    Ref<Node> front() const;
    // For a window from the register, the rule's BackKey says what happens. Ask passesOn() before
    // press(): kPassesOn contains a null function pointer, and press() calls its pointer without
    // looking. A window that passes the key on leaves it to the one below.
    void pressBackKey(Node* front);
    void afterAlert();
    bool anyShown(std::initializer_list<Window> kinds) const;
    void cleanUpSoon();
    void forgetWindowsOnScreen();
    void forgetWindowsWithoutScreen();
    Ref<Scene> designScene();

    Ref<CLogoScene> logoScene_;
    Ref<CLoadingScene> loadingScene_;
    Ref<TownScene> townScene_;
    Ref<ObjectCreator> objectCreator_;
    // A plain pointer among Refs: it keeps nothing alive and releases nothing by itself. Until it
    // is set, getHitManager() returns null.
    HitRangeManager* hitManager_ = nullptr;
    bool logoDone_ = false;

    // The one record of what is open, with one slot for each kind. A second window of a kind can't
    // be held beside the first, which is why replace() removes the old one before it registers the
    // new one.
    OpenWindows windows_;
    // Weak, so the manager doesn't keep the list alive. It belongs to whoever put it on the
    // screen, and every use has to allow for its being gone.
    Weak<QuestMenuView> questListView_;
    int menuMode_ = MenuMode::kTown, panelMode_ = ViewMode::kNone;
    // Ties panelMode_ to a place. If a panel sets its mode over the shop, this is Window::Shop,
    // and the mode holds while frontWindow() gives the shop. If another window comes to the front,
    // that window's own mode counts. Window::Count is a valid value too: it stands for a panel
    // that was opened with no window below it.
    Window panelOver_ = Window::Count;         // the window in front when panelMode_ was set
    // Empty while nobody has asked for the invite window. A plain 0 couldn't say that, because 0
    // is a real number here: it is what lastWindowNumber() gives before the first window opens.
    // Example: asked at 12, and the answer arrives while window 13 is shown; the player has gone
    // on, so awaitsFriendInvite() says no.
    std::optional<int64_t> inviteAskedAfter_;  // the number of the newest window at that time
    // The starting values describe the bare town: it takes touches and its menu is visible, in
    // line with menuMode_ at kTown and panelMode_ at kNone. Change them together if the game
    // should start in another state.
    bool townTouchable_ = true, townMenuHidden_ = false, socialViewReady_ = true;
    bool showFarmStayPanel_ = false, villagerDropping_ = false, showMessageCenter_ = false;
    bool quietLoginNotice_ = false;

    Ref<MapObj> selectedShopInfo_;
    bool tileEditMode_ = false;
    CopyPlacement copies_;

    Ref<Dictionary> pendingReward_;
    std::string endOfShownSale_;
    std::vector<std::string> waitingVillagers_;  // moved in, and not shown yet
    static constexpr int kMessagesAtOnce = 3;
    // Holds both those on the screen and those that still wait, so its length doesn't tell how
    // many the player sees. It is a Ref and starts as null, so it has to be created before the
    // first message is added.
    Ref<Array> messages_;  // side notifications that are shown or waiting
    bool messagesBusy_ = false;
    int messagesClosed_ = 0, messagesShown_ = 0;
};

// The shortcuts and the touch gate use the result without a null check, so it has to give a living
// manager whenever such code can run.
inline UIManager* uiManager() { return UIManager::shareInstance(); }
