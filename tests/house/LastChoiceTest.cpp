/*
 * Checks that a filter, tab or scroll position left behind doesn't hide what the player is sent to
 * see. One town runs through a table of cases in order: each leaves a window in an unhelpful
 * state, comes back to it for a reason and looks for one thing on the screen. What earlier cases
 * received or chose stays in force for later ones.
 */
#include "house/Home.h"
#include "hud/rewards/Reward.h"
#include "quest/model/QuestManager.h"

namespace {

class LastChoice : public Home {
protected:
    void pressAll(std::initializer_list<const char*> buttons)
    {
        for (auto* button : buttons) press(button);
    }
    void openStorage() { openHouse("MyHouse_Menu_Tab_03"); }
    void filterStorage(const char* kind)
    {
        // The filter list has to be closed by a tap beside it before the window's own close button
        // is pressed.
        openStorage();
        pressAll({"Shop_Object_btnType_D", kind});
        town->tap(1200, 300);  // closes the filters
        town->step(kSettles);
        close();
    }
    void filterGoods(const char* kind)
    {
        openGoods();
        pressAll({"Shop_Object_btnType_D", kind, "C_btnClose_D"});
    }
    // Announces one piece as the game does for a reward and closes the notice, which would
    // otherwise cover the buttons pressed next.
    void receive(std::string_view kind, int id)
    {
        announceReward(kind, std::to_string(id), "1");
        town->step(1);
        press("getItem_btnOk_D");
    }
};

// Windows open as the player left them, unless that hides what the player comes for.
TEST_F(LastChoice, HidesNothingThatTheGameAnnounces)
{
    constexpr int kBiggerHouse = 1005, kAppleTree = 201, kBench = 611, kCoop = 14, kTicket = 404010,
                  kExperience = 410101;
    // The task before the bigger house is marked with status 4, so that the quest looked up below
    // is there to be opened.
    town.account().part("quests")->set("1003", record({{"status", 4}, {"counts", make<Dictionary>()}}));
    for (int coupon : {kTicket, kExperience})  // each has a tab of its own
        town.account()
            .list("couponbook")
            ->add(formatText("%d|%d|1|A|1|%d", town.account().nextNumber(), coupon,
                             Clock::now().seconds + 9999));
    town.set("lv", 20).set("cash", 100).put("storage", kAppleTree, 1).put("inven", kApple, 1).restart();
    // Each case names itself, says how the window is left and why it is opened again, and gives
    // the text or picture that must then be visible.
    const struct {
        const char* what;
        std::function<void()> choose, comeFor;
        const char* shown;
    } cases[] = {
        {"the bigger house of a task",
         [&] {
             // Leaves the house window on its second page, while the task's link needs the first
             // one with the gold button.
             openHouse("MyHouse_Menu_Tab_01");
             pressAll({"upgrade_SubMenu_Tab_02", "C_btnClose_D"});
         },
         [&] {
             uiManager()->openQuestDetailView(questManager()->findQuest(kBiggerHouse));
             town->step(kSettles);
             press("questDetail_btnLink_D");
         },
         "upgrade_btnGold_D"},
        {"the reward of a weekly mission",
         [&] {
             pressInTown("gnv_btnWeekly_D");
             pressAll({"weeklyMission_btn_pass_D", "notifSelect_btnOk_D"});
             // Scrolls the missions down, so that the finished one is visible only if the list
             // starts at its top again.
             town->drag(600, 500, 600, 60, 0.5f);
             town->step(1);
             close();
         },
         [&] { pressInTown("gnv_btnWeekly_D"); }, "weeklyMission_btn_comp_D"},
        {"a full storage", [&] { filterStorage("archive_typeSel_btnTopi_D"); }, [&] { openStorage(); },
         "Apple tree"},
        {"a present in the storage", [&] { filterStorage("archive_typeSel_btnTree_D"); },
         [&] {
             // The tree filter still has the apple tree to show, so the list isn't empty. It is
             // the newly received bench that has to lift the filter.
             receive(RewardKind::kObject, kBench);
             openStorage();
         },
         "Bench"},
        {"a full basket", [&] { filterGoods("storage_typeSel_btnEtc_D"); }, [&] { openGoods(); },
         "2201@2x.png"},
        {"a present among the goods", [&] { filterGoods("storage_typeSel_btnTree_D"); },
         [&] {
             // A product's number as a reward differs from its number among the goods: 14 here
             // arrives as 2301.
             receive(RewardKind::kProduct, kCoop);
             openGoods();
         },
         "2301@2x.png"},
        {"a ticket among the coupons",
         [&] {
             // Leaves the coupons on the second page, although the ticket received next belongs to
             // another one.
             openHouse("MyHouse_Menu_Tab_05");
             pressAll({"coupon_SubMenu_Tab_02", "C_btnClose_D"});
         },
         [&] {
             receive(RewardKind::kCoupon, kTicket);
             openHouse("MyHouse_Menu_Tab_05");
         },
         "Farm stay ticket"},
    };
    // The order of the steps matters, and each round closes its window so that the next one can
    // start from the town. The trace names the case in a failure.
    for (auto& [what, choose, comeFor, shown] : cases) {
        SCOPED_TRACE(what);
        choose();
        comeFor();
        EXPECT_TRUE(town->shows(shown));
        close();
    }
}

}  // namespace
