/*
 * Opens the game's windows one by one from a single table and checks the state of the UI while
 * each is open and after the back key. The table holds both the call that opens a window and the
 * values expected then, so a new window needs only a new row to get both tests. The rows run in
 * one town without a restart between them, so each round has to end with its window closed.
 */
#include <functional>

#include "Town.h"
#include "data/store/DataManager.h"
#include "quest/model/THQuest.h"

namespace {

// One row of the table. viewMode, z and menuMode are what the UI must report while the window is
// open. The defaults suit a plain window over the town; since they are filled in order, a row with
// its own menuMode has to write z as well, as the shop does with 100.
struct Opening {
    const char* name;
    Window window;
    std::function<void(UIManager&)> open;
    int viewMode;
    int z = 100;
    int menuMode = MenuMode::kTown;
};

const std::vector<Opening>& openings()
{
    using enum Window;
    using namespace MenuMode;
    // Built at the first call and then shared by both tests. The lambdas capture nothing and get
    // the UI as an argument, because the table outlives the town of a single test.
    static const std::vector<Opening> all = {
        {"shop", Shop, [](UIManager& ui) { ui.openShop(); }, 1, 100, kShop},
        {"members' shop", VipShop, [](UIManager& ui) { ui.openVipShop(1); }, 50, 100, kShop},
        {"random boxes", RandomBox, [](UIManager& ui) { ui.openRandomBox(); }, 2, 100, kShop},
        {"my house", MyHouse, [](UIManager& ui) { ui.openMyHouse(); }, 4},
        {"inventory", Inventory, [](UIManager& ui) { ui.openMarketView(1); }, 17},
        {"friend's market", FriendMarket, [](UIManager& ui) { ui.openFrnMarketView(); }, 18},
        {"PIN pad", PasswordPad, [](UIManager& ui) { ui.openPasswordPad(nullptr); }, 29},
        {"restaurant", Cooking, [](UIManager& ui) { ui.openCookingView(); }, 26},
        {"trade shop", TradeShop, [](UIManager& ui) { ui.openTradeShopView(); }, 51},
        {"bulk actions", AtOnce, [](UIManager& ui) { ui.openAtOnce(); }, 5, 3},
        {"bulk result", AtOnceResult,
         [](UIManager& ui) { ui.openCompleteAtOnceInfoPanel(make<Dictionary>().get()); }, 37},
        {"new town", MultiTown, [](UIManager& ui) { ui.showMultiTownOpenPanel(); }, 44, 3},
        {"villager", VillagerInfo, [](UIManager& ui) { ui.showVillagerInfoView(nullptr); }, 25, 0},
        {"outfit", VillagerClothBuy, [](UIManager& ui) { ui.showVillagerClothBuyPanel(nullptr); }, 40},
        {"friends", Social, [](UIManager& ui) { ui.openSocialView(); }, 15, 3},
        {"couple", CouplePropose, [](UIManager& ui) { ui.openCoupleProposeView(); }, 14, 3},
        {"my profile", MyProfile, [](UIManager& ui) { ui.openMyProfileView(nullptr); }, 11},
        {"friend's profile", FriendProfile, [](UIManager& ui) { ui.openFriendProfileView(nullptr, "7", 0); },
         13, 3},
        {"messages", MessageCenter, [](UIManager& ui) { ui.openMessageCenterView(); }, 10},
        {"quest", QuestDetail, [](UIManager& ui) { ui.openQuestDetailView(make<THQuest>(1).get()); }, 23,
         300},
        {"quest reward", QuestReward, [](UIManager& ui) { ui.openQuestRewardView(make<THQuest>(1).get()); },
         38},
        {"cut-scene", CutScene, [](UIManager& ui) { ui.openCinematicScene(nullptr); }, 34, 2001, kCutScene},
        {"weekly missions", WeeklyQuest, [](UIManager& ui) { ui.openWeeklyQuestView(); }, 46, 300},
        {"trains", TrainQuest, [](UIManager& ui) { ui.openTrainQuestView(); }, 53, 300},
        {"notice", GlobalNotice,
         [](UIManager& ui) {
             // An empty list of notices is stored right before the window opens, so this row
             // doesn't depend on what was stored earlier.
             dataManager()->setKDGlobalNotice(make<Array>().get());
             ui.openGlobalNoticeView();
         },
         30, 10000, kNotice},
        {"options", Option, [](UIManager& ui) { ui.showOptionView(); }, 6},
    };
    return all;
}

// Each window opens over a town that gets no touches, and the back key returns to the town.
TEST_F(Town, TheBackKeyClosesEveryWindow)
{
    for (auto& opening : openings()) {
        SCOPED_TRACE(opening.name);
        // Compared again after the back key, to show that the window leaves nothing behind in the
        // layer, such as a dimmer of its own.
        int before = ui().getUILayer()->getChildrenCount();
        opening.open(ui());
        step(0.2f);
        // These windows wait for a reply, which never comes in this test.
        for (Window asks : {Window::Inventory, Window::QuestDetail, Window::GlobalNotice}) {
            if (opening.window == asks) ui().closeIndicatorView();
        }
        // Holds for every row: a window outside the list above that starts to wait for a reply
        // fails here.
        EXPECT_FALSE(ui().isOpen(Window::Indicator));
        Node* window = ui().getWindow(opening.window);
        // An ASSERT, since the next line uses the pointer. It ends the whole test, so the rows
        // after a failing one aren't tried.
        ASSERT_TRUE(window && window->isShown());
        EXPECT_EQ(window->getZOrder(), opening.z);
        EXPECT_EQ(ui().getViewMode(), opening.viewMode);
        EXPECT_EQ(ui().getMenuMode(), opening.menuMode);
        ui().setMenuEnable(true);  // replies may call this while a window is open
        EXPECT_FALSE(ui().isTownTouchable());

        back();
        step(0.5f);  // some windows slide out first
        EXPECT_FALSE(ui().isOpen(opening.window));
        EXPECT_EQ(ui().getUILayer()->getChildrenCount(), before);
        EXPECT_EQ(ui().getViewMode(), 0);
        EXPECT_EQ(ui().getMenuMode(), MenuMode::kTown);
        EXPECT_TRUE(ui().isTownTouchable());
        // The back key must be used up by the window. The phone's commands are never cleared, so 0
        // here covers all rounds so far, and the 1 after the loop comes from the last back()
        // alone, with no window left to close.
        EXPECT_EQ(phone.count("open_backkey_popup"), 0);
    }
    back();
    EXPECT_EQ(phone.count("open_backkey_popup"), 1);
}

TEST_F(Town, OpeningAWindowAgainReplacesIt)
{
    for (auto& opening : openings()) {
        SCOPED_TRACE(opening.name);
        opening.open(ui());
        step(0.2f);
        // Counted after the first opening, so the second must swap the window and not add to it.
        // If both stayed, the layer would have more children than before.
        int children = ui().getUILayer()->getChildrenCount();
        opening.open(ui());
        step(0.2f);
        EXPECT_EQ(ui().getUILayer()->getChildrenCount(), children);
        // One back key has to be enough, although the window was opened twice.
        back();
        step(0.5f);
        EXPECT_FALSE(ui().isOpen(opening.window));
    }
}

}  // namespace
