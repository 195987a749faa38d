/*
 * Tests how the UI manager keeps track of the windows over the town. A test opens windows through
 * ui(), in the order in which a player, a reply or a timer might, and then closes them with the
 * back key or their own close call. After each change it checks which window is open, which view
 * mode is reported and whether the town gets touches. The tests at the end need no town: one calls
 * the manager without it, the others check where CopyPlacement puts the next copy.
 */
#include <functional>

#include "Town.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "hud/rewards/ObjectGetItemPanel.h"
#include "quest/events/LvUpView.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/CopyPlacement.h"

namespace {

// `lower` is opened first and `upper` over it. viewMode is expected while both are open,
// viewModeAfter once the upper one is closed; after a second key press the mode is 0.
struct Stack {
    const char* name;
    std::function<void(UIManager&)> lower, upper;
    int viewMode, viewModeAfter;
};

// With one window over another, the back key closes the upper one and restores the view mode of the lower
// one.
TEST_F(Town, TheBackKeyReturnsToTheWindowBelow)
{
    auto inventory = [](UIManager& ui) { ui.openMarketView(1); };
    auto market = [](UIManager& ui) { ui.openFrnMarketView(); };
    auto buy = [](UIManager& ui) { ui.openFrnMarketItembuy(nullptr); };
    auto options = [](UIManager& ui) { ui.showOptionView(); };
    // The mode to return to depends on the window below and not on the one that closes: the same
    // purchase window goes back to 18 over the friend's market and to 17 over the inventory. Most
    // windows get null records, since just their order matters here.
    const Stack stacks[] = {
        {"sell", inventory, [](UIManager& ui) { ui.showMarketSellViewWithPosition(nullptr, {}, 1, 1); }, 19,
         17},
        {"buy from a friend", market, buy, 21, 18},
        {"buy", inventory, buy, 21, 17},
        {"buy what was found", inventory,
         [](UIManager& ui) { ui.openFrnMarketItemBySearching(nullptr, nullptr); }, 20, 17},
        {"take back", inventory, [](UIManager& ui) { ui.openMarketItemCancel(nullptr); }, 42, 17},
        {"cook", [](UIManager& ui) { ui.openCookingView(); },
         [](UIManager& ui) { ui.openDoCooking(nullptr, nullptr, nullptr); }, 27, 26},
        {"trade", [](UIManager& ui) { ui.openTradeShopView(); },
         [](UIManager& ui) {
             // The temporary references last until the call returns, so the bare pointers are
             // valid during it.
             ui.showTradeItemInfoView(make<Dictionary>().get(), MapObj::mapObjWithID(2406).get(), nullptr);
         },
         52, 51},
        {"link an account", options, [](UIManager& ui) { ui.showSnsSelectView(); }, 45, 6},
        {"language", options, [](UIManager& ui) { ui.showLanguageSettingView(false); }, 7, 6},
        {"blocked players", options, [](UIManager& ui) { ui.openFriendBlockView(nullptr, false); }, 8, 6},
        {"photos", [](UIManager& ui) { ui.openMyProfileView(nullptr); },
         [](UIManager& ui) { ui.openImageDetailView(nullptr, 0, false); }, 36, 11},
    };
    for (auto& stack : stacks) {
        SCOPED_TRACE(stack.name);
        stack.lower(ui());
        stack.upper(ui());
        step();
        EXPECT_EQ(ui().getViewMode(), stack.viewMode);
        back();
        step();
        EXPECT_EQ(ui().getViewMode(), stack.viewModeAfter);
        // The lower window is still open and must keep the town blocked.
        EXPECT_FALSE(ui().isTownTouchable());
        back();
        EXPECT_EQ(ui().getViewMode(), 0);
        EXPECT_TRUE(ui().isTownTouchable());
    }
}

// Replies and timers can open and close windows at any time. Every press of the back key must still close the
// frontmost window.
TEST_F(Town, TheBackKeyClosesTheFrontmostWindow)
{
    using enum Window;
    // closeInTurn lists the windows from front to back, which is the order in which the key has to
    // close them.
    const struct {
        const char* name;
        std::function<void(UIManager&)> happens;
        std::vector<Window> closeInTurn;
    } cases[] = {
        {"a reward closes under the guide",
         [](UIManager& ui) {
             ui.showNoticeAlarm("No connection", Npc::kGuide);
             // No reward is open here. Closing it anyway must not make the manager forget the
             // guide.
             ui.closeGetItem();
         },
         {Window::Npc}},
        {"the guide speaks over the missions",
         [](UIManager& ui) {
             // The guide comes second and lies in front, so she goes first and the missions stay
             // open.
             ui.openWeeklyQuestView();
             ui.showNoticeAlarm("No connection", Npc::kGuide);
         },
         {Window::Npc, WeeklyQuest}},
        {"a new level over the trade shop",
         [](UIManager& ui) {
             ui.openTradeShopView();
             ui.levelUpEvent();
         },
         {LevelUp, TradeShop}},
        {"a PIN for a listing",
         [](UIManager& ui) {
             // Three windows deep: each press may close one of them and must leave the others.
             ui.openMarketView(InventoryTab::kGoods);
             ui.showMarketSellViewWithPosition(nullptr, {}, InventoryTab::kGoods, 1);
             ui.openPasswordPad(nullptr);
         },
         {PasswordPad, MarketSell, Inventory}},
        {"friends to tell of a listing",
         [](UIManager& ui) {
             ui.openMarketView(InventoryTab::kGoods);
             ui.openMarketAlarmView(0, nullptr);
         },
         {MarketAlarm, Inventory}},
        {"the search leads back to the market",
         [&](UIManager& ui) {
             // The market place opens from level 15. The search is the one window opened here, but
             // the inventory must be open once it closes.
             login(R"("lv": 15)");
             ui.openMarketSearchView(1);
         },
         {MarketSearch, Inventory}},
        {"the wardrobe goes with its villager",
         [](UIManager& ui) {
             ui.showVillagerInfoView(nullptr);
             // The villager's own window isn't in the list: one press must free the town, with
             // nothing left under the wardrobe.
             ui.showVillagerClothView("700005");
         },
         {VillagerCloth}},
        {"the day's bonus leads on to a greeting",
         [](UIManager& ui) { ui.initDailyView(); },
         {DailyBonus, Window::Npc}},
        {"the seeds for all fields", [](UIManager& ui) { ui.openAtOnceSelectCropView(); }, {SelectCrop}},
        {"the contents of a cash pack",
         [](UIManager& ui) {
             ui.openShop();
             ui.openRewardView(make<Array>().get(), {});
         },
         {RewardList, Shop}},
        {"a bought package",
         [](UIManager& ui) {
             ui.openRandomBox();
             ui.showPackageGetItem(make<Dictionary>().get());
         },
         {GetItem, RandomBox}},
        {"the languages over the options",
         [](UIManager& ui) {
             ui.showOptionView();
             ui.showLanguageSettingView(false);
             ui.showNoticeAlarm("No connection", Npc::kGuide);
         },
         {Window::Npc, Language, Option}},
        {"proposals to the player", [](UIManager& ui) { ui.openCoupleRequestView(); }, {CoupleRequest}},
        {"the request for a review",
         [](UIManager& ui) {
             dataManager()->setShowReviewPopup(true);
             ui.openReviewPopup();
         },
         {Review}},
        {"the languages were closed by their button",
         [](UIManager& ui) {
             ui.showOptionView();
             ui.showLanguageSettingView(false);
             // Closed without the back key. The next press belongs to the options and must not be
             // spent on the window that is already gone.
             ui.closeLanguageSettingView();
         },
         {Option}},
        {"the blocked players too",
         [](UIManager& ui) {
             ui.showOptionView();
             ui.openFriendBlockView(nullptr, false);
             ui.closeFriendBlockView();
         },
         {Option}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        one.happens(ui());
        // Leaves time for windows that open after a delay, and below for those that take a while
        // to close.
        step(0.6f);
        for (Window window : one.closeInTurn) {
            // Stops at the first wrong window, because the later presses would then hit others
            // than the list says.
            ASSERT_TRUE(ui().isOpen(window)) << int(window);
            back();
            step(0.6f);
            ASSERT_FALSE(ui().isOpen(window)) << int(window);
        }
        // As long as a window is open, the key must not reach the phone's popup.
        EXPECT_EQ(phone.count("open_backkey_popup"), 0);
        EXPECT_TRUE(ui().isTownTouchable());
    }
}

TEST_F(Town, TheBackKeyDoesNotAnswerAQuestionBehindANewLevel)
{
    // The callback is empty, because the back key should cancel the question and not accept it.
    THAlertView::ask("Sell it?", Call<>());
    ui().levelUpEvent();
    step(0.6f);
    // Must close the window in front and leave the question behind it unanswered; the second press
    // is for the question.
    back();
    step(0.6f);
    EXPECT_FALSE(ui().isOpen(Window::LevelUp));
    EXPECT_TRUE(shows("Sell it?"));
    back();
    EXPECT_FALSE(shows("Sell it?"));
}

TEST_F(Town, TheBackKeyEndsWhatIsNoWindowOfItsOwn)
{
    // Neither a celebration nor a text field has an entry in Window, yet the back key has to end
    // them before it turns to real windows.
    ui().showAmazingViewWithType(Celebration::kExpansion, 0);
    step();
    back();
    EXPECT_TRUE(ui().isTownTouchable());

    ui().openMyProfileView(nullptr);
    ui().openMyProfilekeyboardView(nullptr, false, 0, "Hello", false);
    step();
    // Ends the typing and leaves the profile under it open for the next press.
    back();
    EXPECT_TRUE(ui().isOpen(Window::MyProfile));
    back();
    EXPECT_FALSE(ui().isOpen(Window::MyProfile));
    EXPECT_EQ(phone.count("open_backkey_popup"), 0);
}

TEST_F(Town, TheBackKeyClosesThePinPadBeforeTheFriendsMarket)
{
    ui().openFrnMarketView();
    ui().openFrnMarketItembuy(nullptr);
    ui().openPasswordPad(nullptr);
    EXPECT_EQ(ui().getViewMode(), 29);
    back();
    // Mode 21 is the purchase window under the pad, so the press has closed nothing but the pad.
    EXPECT_EQ(ui().getViewMode(), 21);
}

TEST_F(Town, TheTownGetsNoTouchesWhileAWindowBlocksIt)
{
    ui().openShop();
    // Enabling the menu must not open the town to touches while the shop is over it.
    ui().setMenuEnable(true);
    EXPECT_FALSE(ui().isTownTouchable());
    // The field layer has a touch flag of its own, which has to agree with what the manager says.
    EXPECT_FALSE(ui().getTownScene()->getFdLayer()->isTouchEnabled());
    ui().closeShop(false);
    EXPECT_TRUE(ui().getTownScene()->getFdLayer()->isTouchEnabled());

    ui().openSocialView();
    ui().closeSocialView(false);  // the window is kept for its next opening, but isn't on the screen
    EXPECT_TRUE(ui().getSocialView());
    EXPECT_TRUE(ui().isTownTouchable());
    EXPECT_EQ(ui().getViewMode(), 0);
}

TEST_F(Town, OnlyOneShopIsOpenAtATime)
{
    ui().openVipShop(1);
    ui().openShop();
    // The second shop is refused while the first is open, and the refusal must leave no waiting
    // indicator behind.
    EXPECT_FALSE(ui().getShopView());
    EXPECT_FALSE(ui().getIndicatorView());
    ui().closeVipShop(false);

    // The item to scroll to holds for one opening. The closed shop resets it to -1, so the next
    // one starts without it.
    ui().setScrollingShopItemID(120);
    ui().openShop();
    ui().closeShop(false);
    EXPECT_EQ(ui().getScrollingShopItemID(), -1);
}

TEST_F(Town, TheMarketPlaceOpensAtLevel15)
{
    login(R"("lv": 14)");
    // At level 14 tab 3 doesn't open. Something else covers the town instead, so it gets no
    // touches, and the remembered tab falls back to 1.
    ui().openMarketView(3);
    EXPECT_FALSE(ui().getInventoroyView());
    EXPECT_FALSE(ui().isTownTouchable());
    EXPECT_EQ(dataManager()->getinventoryTabType(), 1);
    login(R"("lv": 15)");
    ui().openMarketView(3);
    EXPECT_TRUE(ui().getInventoroyView());
}

TEST_F(Town, ARewardIsShownAfterTheCutScene)
{
    ui().openCinematicScene(nullptr);
    auto reward = make<Dictionary>();
    ui().showGetItem(reward);
    ASSERT_TRUE(ui().getGetItemPanel());
    // The panel is made at once but stays hidden as long as the scene plays; the back key ends the
    // scene and reveals it.
    EXPECT_FALSE(ui().getGetItemPanel()->isVisible());
    back();
    EXPECT_TRUE(ui().getGetItemPanel()->isVisible());
}

TEST_F(Town, TheLastWaitingRewardIsShownAfterTheOpenOne)
{
    auto reward = make<Dictionary>();
    ui().showGetItem(reward);
    ui().setVillagerReward(reward);
    // Replaces the reward that was waiting. That is why a single panel follows the open one, and
    // the second closeGetItem() frees the town.
    ui().setVillagerReward(reward);
    // Holding the old panel keeps its memory from being used for the new one, so that the
    // comparison of the two pointers below means something.
    Ref<Node> first = ui().getGetItemPanel();
    ui().closeGetItem();
    EXPECT_TRUE(ui().getGetItemPanel());
    EXPECT_FALSE(ui().getGetItemPanel() == first);
    EXPECT_FALSE(ui().isTownTouchable());
    ui().closeGetItem();
    EXPECT_FALSE(ui().getGetItemPanel());
    EXPECT_TRUE(ui().isTownTouchable());
}

TEST_F(Town, TheLevelUpWindowWaitsForOtherWindows)
{
    ui().openCompleteAtOnceInfoPanel(make<Dictionary>().get());
    ui().levelUpEvent();
    ASSERT_TRUE(ui().getLvUpView());
    // The window has been made but isn't part of the scene while the other panel is open.
    EXPECT_FALSE(ui().getLvUpView()->getParent());
    ui().closeCompleteAtOnceInfoPanel();
    step(0.1f);
    EXPECT_TRUE(ui().getLvUpView()->isShown());
    // The window level hides the whole UI layer while it is shown, and must bring it back when it
    // closes.
    EXPECT_FALSE(ui().getUILayer()->isVisible());
    back();
    step(0.4f);
    EXPECT_FALSE(ui().getLvUpView());
    EXPECT_TRUE(ui().getUILayer()->isVisible());
    EXPECT_EQ(ui().getMenuMode(), MenuMode::kTown);
}

TEST_F(Town, TheLevelUpWindowOpensOnlyInThePlayersTown)
{
    // In these modes the window has to wait, and it must not change the mode to get its turn. It
    // opens soon after the mode returns to kTown.
    for (int mode : {MenuMode::kFriendTown, MenuMode::kShop, MenuMode::kSow, MenuMode::kCropChoice}) {
        SCOPED_TRACE(mode);
        ui().setMenuMode(mode);
        // The window of the round before is still open here. The event must lead to one that isn't
        // shown yet, also from the second round on.
        ui().levelUpEvent();
        step(0.1f);
        EXPECT_FALSE(ui().getLvUpView()->isShown());
        EXPECT_EQ(ui().getMenuMode(), mode);
        ui().setMenuMode(MenuMode::kTown);
        step(0.1f);
        EXPECT_TRUE(ui().getLvUpView()->isShown());
    }
    ui().levelUpEvent();
    step(0.1f);
    EXPECT_TRUE(ui().getLvUpView()->isShown()) << "another level while the window was open";
}

// Lets a test decide whether the PIN is right, without a stored one.
class FarmStay : public TillhavenObject {
public:
    explicit FarmStay(MapObj* record) : TillhavenObject(record) {}
    bool matchFarmStayPassword() override { return right; }
    bool right = false;
};

TEST_F(Town, AWrongPinKeepsThePadOpen)
{
    // The record has to be written before it can be looked up by its ID.
    writeObjects({"id=120 type=4"});
    auto record = MapObj::mapObjWithID(120);
    auto farm = make<FarmStay>(record);
    ui().setMenuMode(MenuMode::kFriendTown);
    ui().openPasswordPad(farm);
    // Asks to close the pad with the PIN checked. While the check fails the pad stays; the same
    // call succeeds once `right` is set.
    ui().closePasswordPad(false, true);
    EXPECT_TRUE(ui().isOpen(Window::PasswordPad));
    farm->right = true;
    ui().closePasswordPad(false, true);
    EXPECT_FALSE(ui().isOpen(Window::PasswordPad));
}

TEST_F(Town, WindowsAreAddedToTheProfileOfANewPlayer)
{
    auto window = make<Node>();
    ui().addUIChild(window, 100);
    // A child that has no tag of its own gets the tag for windows when it goes into the UI layer.
    EXPECT_EQ(window->getTag(), UITag::kWindow);
    EXPECT_TRUE(ui().hasUIChild());
    ui().removeUIChild(window, true);

    ui().openNewProfileView(nullptr);
    step();
    auto other = make<Node>();
    ui().addUIChild(other, 100);
    // With the window for a new profile open, that window becomes the parent in place of the UI
    // layer, and the child's tag is left as it was.
    EXPECT_EQ(other->getParent(), ui().getWindow(Window::NewProfile));
    EXPECT_EQ(other->getTag(), kNoTag);
}

TEST_F(Town, AllWindowsCanBeClosedAtOnce)
{
    ui().openSocialView();
    ui().openMyHouse();
    ui().openQuestDetailView(nullptr);
    ui().showOptionView();
    ui().openMyProfileView(nullptr);
    ui().showGetItem(nullptr);
    ui().removeAllPopupView();
    // Windows are layers, so none may be left among the children; plain nodes may stay. A failure
    // names the layer that was left.
    for (auto& child : ui().getUILayer()->getChildren()) EXPECT_FALSE(as<Layer>(child)) << child->describe();
    EXPECT_TRUE(ui().isTownTouchable());
}

TEST_F(Town, WindowsCloseWhenTheTownIsReplaced)
{
    ui().openSocialView();
    ui().openRandomBox();
    ui().showIndicatorView();
    enter();
    EXPECT_FALSE(ui().isOpen(Window::RandomBox));
    EXPECT_TRUE(ui().isTownTouchable());
    EXPECT_EQ(ui().getViewMode(), 0);
    EXPECT_TRUE(ui().getSocialView());  // kept for the next opening
    // The indicator was open when the old town went away. The manager must not take it for still
    // open, or nothing would appear in the new town.
    ui().showIndicatorView();
    EXPECT_TRUE(shows("loadingWait_img"));
}

TEST_F(Town, WindowsUnderThePhotoViewerCloseWhenTheTownIsReplaced)
{
    ui().openFriendProfileView(nullptr, "7", 0);
    ui().openImageDetailView(nullptr, 0, true);
    step();
    enter();
    EXPECT_FALSE(ui().isOpen(Window::FriendProfile));
    EXPECT_TRUE(ui().isTownTouchable());
    // The viewer belonged to the old town. Pressing the key now must leave the new town's scene
    // running.
    back();
    step();
    EXPECT_TRUE(ui().getTownScene()->isRunning());
}

TEST_F(Town, TheHudIsHiddenOnlyWhileNoWindowIsOpen)
{
    ui().openShop();
    // Refused because the shop is open; the same call works below, after the shop and the
    // indicator are closed.
    ui().hideTownMenu();
    EXPECT_FALSE(ui().isHideTownMenu());
    ui().closeShop(false);
    ui().closeIndicatorView();
    ui().hideTownMenu();
    EXPECT_TRUE(ui().isHideTownMenu());
    // The tools are part of the HUD, so showing them brings it back.
    ui().showToolBoxMode(true);
    EXPECT_FALSE(ui().isHideTownMenu());
}

TEST_F(Town, TimeSpentInAWindowDoesntHideTheHud)
{
    ui().openShop();
    // Longer than the town needs to hide the HUD by itself. If this time counted, the HUD would
    // vanish right after the shop closes; it must still be there 3 s later and be gone after 13 s.
    step(20);
    back();
    step(3);
    EXPECT_FALSE(ui().isHideTownMenu());
    step(10);
    EXPECT_TRUE(ui().isHideTownMenu());
}

TEST_F(Town, OneWaitingActionRunsAfterLoading)
{
    // Two actions wait, but one call runs one of them: the coupon opens the shop at its tabs and
    // clears its flag, while the seed's flag stays set for later.
    ui().setIsBuyCoupon(true);
    ui().setIsBuySeed(true);
    ui().stopLoadingScene();
    EXPECT_TRUE(ui().getShopView());
    EXPECT_EQ(ui().getSelectedShopTabType(), 7);
    EXPECT_EQ(ui().getSelectedCashShopTabType(), 23);
    EXPECT_FALSE(ui().getIsBuyCoupon());
    EXPECT_TRUE(ui().getIsBuySeed());
}

TEST_F(Town, TheSortOrdersOfFriendsAreKeptInTheDataStore)
{
    // Written through the manager and read from the data store, then the other way round, so
    // neither side can hold a copy of its own.
    ui().setSelectedSocialAllSortType(3);
    EXPECT_EQ(dataManager()->getSortAllStatus(), 3);
    dataManager()->setSortFavoriteStatus(2);
    EXPECT_EQ(ui().getSelectedSocialFavoriteSortType(), 2);
}

// Replies may arrive while no town is on the screen.
TEST(NoTown, RepliesWithoutATownAreIgnored)
{
    // A player who is logged in but has no town: the records exist, the scene doesn't.
    testkit::Player player;
    player.login();
    UIManager& ui = *uiManager();
    ui.updateSubGoldPanel();
    ui.setUnionMember(true);
    ui.updateVillagerOnOff();
    ui.updateReviveHelp();
    ui.addVillagerObject(static_cast<MapObj*>(nullptr));
    ui.showTakeItemIcon(static_cast<TillhavenObject*>(nullptr));
    ui.setMoveMode();
    ui.releaseEditMode();
    ui.openMessageCenterView();
    ui.closeMessageCenterView();
    // Without a town the getters return neutral values, and -1 as the number of fields tells this
    // apart from a town with none.
    EXPECT_EQ(ui.getGoldPanelPosition(), Point());
    EXPECT_EQ(ui.getCropFieldCount(), -1);
    EXPECT_EQ(ui.getLimitCount(4), 0);
    EXPECT_EQ(ui.getUILayerScale(), 1);
    EXPECT_FALSE(ui.findTHObject(1));
}

TEST(CopyPlacement, CopiesContinueInTheSameDirection)
{
    auto free = [](const Rect&) { return true; };
    Rect first(10, 10, 2, 2);
    // With no earlier copies the next one goes below, by the height of the object: 10 - 2 = 8.
    EXPECT_EQ(CopyPlacement().next(first, free), Point(10, 8));

    struct Case {
        const char* name;
        Point second, third;
    };
    // Two placed objects give the direction, and the third continues it by the same distance: from
    // (10, 10) to (12, 10) is (2, 0), which leads on to (14, 10).
    for (auto& [name, second, third] : {Case{"right", {12, 10}, {14, 10}}, Case{"left", {8, 10}, {6, 10}},
                                        Case{"above", {10, 12}, {10, 14}}, Case{"below", {10, 8}, {10, 6}}}) {
        SCOPED_TRACE(name);
        CopyPlacement copies;
        copies.placed(first);
        copies.placed({second, first.size});
        EXPECT_EQ(copies.next({second, first.size}, free), third);
        // Forgets the direction, so the next copy goes below again, whichever way the row went.
        copies.reset();
        EXPECT_EQ(copies.next({second, first.size}, free), second - Point(0, 2));
    }
}

TEST(CopyPlacement, ACopyUsesAnyFreeSide)
{
    CopyPlacement copies;
    Rect place(5, 5, 1, 3);
    // Just the right side is free, so the copy moves by the width: 5 + 1 = 6.
    EXPECT_EQ(copies.next(place, [](const Rect& r) { return r.origin.x > 5; }), Point(6, 5));
    // With no free side the copy still gets a place, shifted from (5, 5) by one in both
    // directions, where it overlaps the original's surroundings and the player can move it.
    EXPECT_EQ(copies.next(place, [](const Rect&) { return false; }), Point(6, 6));
}

}  // namespace
