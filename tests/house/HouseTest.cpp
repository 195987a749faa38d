/*
 * Checks how the player's house is enlarged and given skins, from the house window through the
 * preview in town to the stored result. Tests start with liveAt, which puts the house at a level
 * with known gold and cash and restarts the town. They then open the window by tapping the house
 * and, where a change is previewed, accept it in town. Most amounts are compared after a restart,
 * when the game has loaded them from the account again.
 */
#include "data/codes/texts/House.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Shop.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/Home.h"
#include "house/home/MyHouseUpgradeView.h"
#include "house/home/MyHouseView.h"
#include "town/objects/TillhavenObject.h"

namespace {

constexpr int kHouse = 100, kBrickSkin = 1201;

class House : public Home {
protected:
    // The level is kept twice, in the house's entry on the first town's map and in "homeLv", and
    // both are set here. The player's level, gold and cash are overwritten too, so a test that
    // needs other values must set them afterwards and restart again.
    void liveAt(int level)
    {
        for (auto& text : ::all<String>(town.account().town("1")->array("mapInfo"))) {
            Ref<MapObj> object = MapObj::mapObjWithString(text->get());
            if (object->getObjID() != kHouse) continue;
            object->setUserUpgradeStep(level);
            text->set(object->getObjectString());
        }
        town.set("homeLv", level).set("lv", 30).set("gold", 100'000).set("cash", 100).restart();
    }
    void enter() { town.tap(town.object(kHouse), kSettles); }
    void openSkins()
    {
        enter();
        if (town->shows("upgrade_SubMenu_Tab_02")) press("upgrade_SubMenu_Tab_02");
    }
    // Accepting a preview may or may not bring up another question, depending on the change, so it
    // is confirmed only when it appears.
    void confirmInTown()
    {
        press("edit_circleBtnOk_D");
        if (town->shows("notifSelect_btnOk_D")) confirm();
        town->step(6);  // waits until the celebration is over
    }
};

TEST_F(House, TheHouseGrowsForGoldAfterAPreviewAndForCashAtOnce)
{
    liveAt(1);
    int eco = dataManager()->getEcoPoint();
    enter();
    EXPECT_TRUE(town->shows("Your bigger house needs more room."));
    press("upgrade_btnCash_D");  // this upgrade isn't sold for cash
    EXPECT_FALSE(town->shows("notifSelect_btnOk_D"));
    press("upgrade_btnGold_D");
    confirm();
    // Confirming the gold price has only started the preview. The request goes out when the larger
    // house is accepted in town.
    EXPECT_TRUE(sent("upgradeHome").empty());
    confirmInTown();
    town.restart();
    EXPECT_EQ(dataManager()->getHouseLevel(), 2);
    EXPECT_EQ(gold(), 100'000 - 200);

    enter();
    press("upgrade_btnCash_D");
    EXPECT_TRUE(town->shows("Upgrade your house for 10 cash?"));
    confirm();
    // Checked before and after the restart, so that the game's own sum and the stored one are both
    // known to be right.
    EXPECT_EQ(dataManager()->getEcoPoint(), eco + 100);
    town.restart();
    EXPECT_EQ(dataManager()->getHouseLevel(), 3);
    EXPECT_EQ(dataManager()->getEcoPoint(), eco + 100);
    EXPECT_EQ(cash(), 90);
}

TEST_F(House, TheBackKeyCancelsThePreviewOfALargerHouse)
{
    liveAt(1);
    enter();
    press("upgrade_btnGold_D");
    confirm();
    // The first back key ends the preview and brings the house window back; the second closes that
    // window. The level and the gold are untouched throughout.
    town->back();
    town->step(kSettles);
    EXPECT_EQ(dataManager()->getHouseLevel(), 1);
    EXPECT_TRUE(town->shows("upgrade_btnGold_D"));
    town->back();
    town->step(kSettles);
    EXPECT_FALSE(town->shows("edit_circleBtnOk_D"));
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    EXPECT_EQ(gold(), 100'000);
}

TEST_F(House, TheHouseWindowSaysWhatTheNextLevelRequires)
{
    liveAt(4);
    town.account().list("friends")->clear();
    // The friends are gone in both rounds. A player at level 30 is told about one missing
    // condition, a player at level 5 about the other, and neither button leads to a question.
    for (auto [level, warning] : {std::pair(30, "0206"), std::pair(5, "0208")}) {
        town.set("lv", level).restart();
        enter();
        EXPECT_TRUE(town->shows(localeText(warning))) << warning;
        for (const char* button : {"upgrade_btnGold_D", "upgrade_btnCash_D"}) press(button);
        EXPECT_FALSE(town->shows("notifSelect_btnOk_D"));
    }
    liveAt(8);
    enter();
    EXPECT_TRUE(town->shows("Your house is at max level!"));
    EXPECT_FALSE(town->shows("upgrade_btnGold_D"));
}

TEST_F(House, TheOpenWindowAllowsWhatANewLevelAllows)
{
    liveAt(2);
    // Comes after liveAt, which would raise the player to level 30 again.
    town.set("lv", 4).restart();
    enter();
    EXPECT_TRUE(town->shows(localeText(Text::kHouseNeedsLevel)));
    userState()->updateUserLevel(5, false);
    EXPECT_FALSE(town->shows(localeText(Text::kHouseNeedsLevel)));
    press("upgrade_btnGold_D");
    // The level rises once more while the question is open. Refreshing the window must not close
    // the question or lose its answer.
    userState()->updateUserLevel(6, false);
    confirm();
    EXPECT_EQ(sent("upgradeHome").size(), 1u) << "the open question stays";
}

TEST_F(House, ALevelThatNeedsNoFriendsSaysSo)
{
    liveAt(1);
    enter();
    EXPECT_TRUE(town->shows("C_StatusIcon_friends") && town->shows(localeText(Text::kFriendsNeeded, 0)));
}

TEST_F(House, TheHouseCanOnlyBeChangedInTheFirstTown)
{
    // Buys the second town first. Each round then calls liveAt, which fills gold and cash up
    // again, so the price of the town doesn't disturb the amounts checked at the end.
    liveAt(6);
    pressInTown("gnv_btnMulti_D");
    press("gnv_btnMulti_tip_btnMultiB_D");
    press("30");
    confirm();
    for (auto [level, tab, what, question] :
         {std::tuple(2, "upgrade_SubMenu_Tab_01", "upgrade_btnGold_D", "0506"),
          {6, "upgrade_SubMenu_Tab_02", "30", "0507"}}) {
        liveAt(level);
        pressInTown("gnv_btnMulti_D");
        press("gnv_btnMulti_tip_btnMultiB_D");
        town->step(4);
        // Without this the rest could pass in the first town, where no question about moving is
        // asked.
        ASSERT_FALSE(dataManager()->isDefaultTown());
        openHouse("MyHouse_Menu_Tab_01");
        press(tab);
        press(what);
        EXPECT_TRUE(town->shows(localeText(question))) << question;
        confirm();
        town->step(6);
        // Agreeing takes the player back to the first town with the house window open, but buys
        // nothing yet.
        EXPECT_TRUE(dataManager()->isDefaultTown() && uiManager()->getMyHouseView());
        EXPECT_EQ(std::pair(gold(), cash()), std::pair(100'000, 100));
    }
}

TEST_F(House, TheHouseCanWearASkinFromLevelSix)
{
    liveAt(5);
    openSkins();
    EXPECT_EQ(all("clover_item_bg").size(), 1u);
    press("upgrade_color_labelUse");
    EXPECT_TRUE(town->shows("Your house already has this look."));

    liveAt(6);
    openSkins();
    // This card's condition isn't met, so pressing it only brings up a notice, which has to be
    // closed before the next card can be pressed.
    press("5 villagers");  // the card that sells the skin for gold
    EXPECT_TRUE(town->shows(localeText(Text::kRequirementsNotMet)));
    confirm();
    press("30");
    confirmInTown();
    town.restart();
    EXPECT_EQ(toInt(dataManager()->getMyhouseSkinTheme()), kBrickSkin);
    EXPECT_EQ(cash(), 70);

    // The brick skin is worn now, so the first round changes back to the original look and the
    // second to brick. Changing between owned skins costs nothing and leaves the eco points as
    // they were.
    for (int skin : {kHouse, kBrickSkin}) {
        openSkins();
        EXPECT_EQ(all("clover_item_bg").size(), 4u);
        press("upgrade_color_btnUse_D");
        confirmInTown();
        const int eco = dataManager()->getEcoPoint();
        town.restart();
        EXPECT_EQ(toInt(dataManager()->getMyhouseSkinTheme()), skin);
        EXPECT_EQ(dataManager()->getEcoPoint(), eco);
    }
    EXPECT_EQ(cash(), 70);
}

TEST_F(House, AHouseWhoseNewSkinIsRefusedGetsItsOldOneBack)
{
    liveAt(6);
    openSkins();
    press("30");
    // Set before the preview is accepted, because that is when the purchase is sent.
    refuseOnce("buyHomeTheme");
    confirmInTown();
    dismissAndLogInAgain();
    EXPECT_EQ(toInt(dataManager()->getMyhouseSkinTheme()), kHouse);
    EXPECT_EQ(cash(), 100);
}

TEST_F(House, TheHouseWindowOpensItsSkinsAndMarksATabWithNews)
{
    liveAt(6);
    enter();
    auto* upgrade = testkit::findNode<MyHouseUpgradeView>();
    ASSERT_TRUE(upgrade);
    upgrade->UpgrageSkin();
    town->step(kSettles);
    EXPECT_TRUE(town->shows("upgrade_SubMenu_Tab_02_On") && town->shows("clover_item_bg"));

    auto* tab = testkit::findNode<MyHouseTabButton>();
    tab->setIcon();
    const Node* mark = town->find("Shop_Tab_New");
    ASSERT_TRUE(mark);
    tab->showIconWithButtonEnabled(true);
    // The mark's height on the chosen tab is the reference; on a tab that isn't chosen the same
    // mark sits 5 lower.
    const float chosen = mark->getPosition().y;
    tab->showIconWithButtonEnabled(false);
    EXPECT_EQ(mark->getPosition().y, chosen - 5);

    // Repeated calls give one and the same view, which is not the one the window list holds.
    Ref<MyHouseView> own = MyHouseView::shared();
    EXPECT_EQ(MyHouseView::shared(), own);
    EXPECT_NE(own.get(), uiManager()->getWindow(Window::MyHouse));
}

}  // namespace
