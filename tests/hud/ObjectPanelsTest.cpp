/*
 * Opens the windows and menus that belong to objects in the town and checks which actions they
 * offer, what these cost and what they leave behind. A test describes an account through Town,
 * restarts so that the game loads it, and then works with taps; the menu for editing is also built
 * directly, for objects that stand in no town. Costs are often read again after another restart,
 * which shows that the server has booked them too. Several tests let time pass while a window or
 * question is open, because the object can change its state beneath it.
 */
#include <gtest/gtest.h>

#include "data/codes/AuthTypes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Start.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "hud/panels/SocialPostPanel.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using testkit::Town;

namespace {

constexpr int kCarrot = 102, kAppleTree = 201, kBakery = 402, kVault = 501, kThemePark = 561, kRoseBed = 318,
              kCowShed = 302;
constexpr int kFlour = 2401, kHour = 3600;

// Looks the object up anew, so it also works after a restart has replaced the objects. The object
// must exist.
int stateOf(int id) { return Town::object(id)->getMapObj()->getState(); }

// Climbs from the picture to the nearest menu item around it. The result is also false when the
// picture isn't shown, so a test that expects a disabled button should check that it is there.
bool isEnabled(Town& town, const std::string& picture)
{
    for (Node* node = town->find(picture + "_"); node; node = node->getParent()) {
        if (auto* button = as<MenuItem>(node)) return button->isEnabled();
    }
    return false;
}

TEST(ObjectInfo, AGrowingCropCanBeFinishedForCash)
{
    Town town;
    // The last two numbers are seconds from now: the crop is ready in 100 seconds and spoils after
    // an hour. Negative numbers lie in the past.
    town.clear().set("cash", 5).add(kCarrot, 7, 3, osSeed, 100, kHour).restart();
    town.tap(town.object(kCarrot));
    ASSERT_TRUE(town->tap("makeNow_btnFinish"));
    EXPECT_TRUE(town->shows("Spend 2 cash?"));
    town->tap("notifSelect_btnOk");
    town->step(3);
    EXPECT_EQ(stateOf(kCarrot), osComplete);
    EXPECT_TRUE(uiManager()->isTownTouchable());

    town.restart();
    // The question named 2 cash, so 5 - 2 = 3 remain in the account.
    EXPECT_EQ(dataManager()->getUserCash(), 3);
    EXPECT_EQ(stateOf(kCarrot), osComplete);
}

TEST(ObjectInfo, AProductThatSpoilsWhileItsWindowIsOpenCannotBeFinished)
{
    for (int id : {kCarrot, kCowShed}) {
        Town town;
        town.clear().add(id, 7, 3, osSeed, 100, kHour).restart();
        town.tap(town.object(id));
        ASSERT_TRUE(town->shows("makeNow_btnFinish"));
        // Two hours pass both limits, ready after 100 seconds and spoiled after 3600, while the
        // window stays open.
        town.wait(2 * kHour);
        EXPECT_FALSE(town->shows("makeNow_btnFinish")) << id;
        EXPECT_TRUE(uiManager()->isTownTouchable());
    }
}

TEST(ObjectInfo, WorkThatEndsWhileTheQuestionIsOpenCostsNothing)
{
    constexpr int kEnd = 100;
    // Columns: object, state at the start, seconds until ready, seconds until expired, state
    // expected at the end. In each row one limit is 100 seconds and the other an hour, so the jump
    // of the clock passes exactly one of them.
    const std::tuple<int, int, int, int, int> kCases[] = {
        {kCarrot, osSeed, kEnd, kHour, osComplete},
        {kCowShed, osSeed, kEnd, kHour, osComplete},
        {kCowShed, osBuilding, kEnd, kHour, osCompleteBuilding},
        {kVault, osSeed, kHour, kEnd, osWither}};  // its term ends before its work
    for (auto [id, working, ready, expired, done] : kCases) {
        SCOPED_TRACE(formatText("%d in state %d", id, working));
        Town town;
        town.clear().set("cash", 5).add(id, 7, 3, working, ready, expired).restart();
        town.tap(town.object(id));
        ASSERT_TRUE(town->tap("makeNow_btnFinish"));
        // Moves the clock to 101 seconds without a step, so the answer arrives while the question
        // still belongs to work that has just ended. The 5 cash must stay.
        town->setClock(Clock::now().seconds + kEnd + 1);
        ASSERT_TRUE(town->tap("notifSelect_btnOk"));
        town->step(3);
        EXPECT_EQ(dataManager()->getUserCash(), 5);
        EXPECT_EQ(stateOf(id), done);
        EXPECT_FALSE(town->shows("makeNow_item_bg"));
        EXPECT_TRUE(uiManager()->isTownTouchable());
    }
}

TEST(ObjectInfo, APlayerWithoutCashIsOfferedTheShop)
{
    Town town;
    town.clear().set("cash", 0).add(kCarrot, 7, 3, osSeed, 100, kHour).restart();
    town.tap(town.object(kCarrot));
    town->tap("makeNow_btnFinish");
    town->tap("notifSelect_btnOk");
    town->step(1);
    EXPECT_TRUE(town->shows(localeText(Text::kGetMoreCash)));
    EXPECT_FALSE(town->shows("makeNow_item_bg"));
    // The lack of cash has to be noticed in the game itself, before a request is sent.
    EXPECT_FALSE(town.asked("completeNow"));
}

TEST(ObjectInfo, ABakeryIsUpgradedWithTheCardBesideItsWindow)
{
    Town town;
    town.clear().set("lv", 5).set("gold", 1000).add(kBakery, 7, 3, osSeed, 400, kHour).restart();
    town.tap(town.object(kBakery));
    // The first tap on the bakery may go to a waiting guest instead of opening the window. It then
    // takes a second tap.
    if (town->tap("friendsProfile_sel_btnOk")) {  // accepts a guest who was waiting
        town->step(1);
        town.tap(town.object(kBakery));
    }
    ASSERT_TRUE(town->tap("makeNow_up_btnGold"));
    EXPECT_TRUE(town->shows("Upgrade this for 900 gold?"));
    town->tap("notifSelect_btnOk");
    town->step(1.2f);
    EXPECT_TRUE(town->shows("archive_up_g2"));
    // The gold is already down to 1000 - 900 = 100 while the picture of the upgrade is still on
    // the screen.
    EXPECT_EQ(dataManager()->getUserGold(), 100);
    town->step(2);
    EXPECT_TRUE(town->shows("Level 3"));
    EXPECT_FALSE(isEnabled(town, "makeNow_up_btnGold"));

    town.restart();
    EXPECT_EQ(town.object(kBakery)->getMapObj()->getUserUpgradeStep(), 1);
    EXPECT_EQ(dataManager()->getUserGold(), 100);
}

TEST(ObjectInfo, AMissingIngredientLeadsToTheMarket)
{
    Town town;
    town.clear().set("lv", 15).put("inven", kFlour, 1500).add(kBakery, 7, 3, osCompleteBuilding);
    // Takes as many as the account has, so that this ingredient is surely missing, whatever the
    // account started with.
    town.account().take("inven", 2301, town.account().count("inven", 2301));
    town.restart();
    town.tap(town.object(kBakery));
    // The display stops at 999 although 1500 are owned. The second number is the amount needed.
    EXPECT_TRUE(town->shows("999/1"));
    EXPECT_TRUE(town->shows("0/1"));
    town->tap("makeNow_btnFinish");
    // With an ingredient missing, the button must not even ask for cash.
    EXPECT_FALSE(town->shows("notifSelect_btnOk"));

    ASSERT_TRUE(town->tap("2301@2x.png"));
    town->step(1);
    EXPECT_TRUE(uiManager()->isOpen(Window::Inventory));
    EXPECT_FALSE(town->shows("makeNow_item_bg"));
}

TEST(ObjectInfo, AVaultShowsItsTermAndItsButtonOnlyExplainsAfterTheEnd)
{
    Town town;
    // The two vaults share one id, so they are told apart by their tiles with objectAt(). The
    // first has 50 hours left, shown as 2 full days.
    town.clear()
        .set("lv", 5)
        .add(kVault, 7, 3, osSeed, 20 * kHour, 50 * kHour)
        .add(kVault, 3, 9, osWither, -90, -60);
    town.restart();
    town.tap(town.objectAt(7, 3));
    EXPECT_TRUE(town->shows("2 days left"));
    town->back();
    town->step(0.5f);

    town.tap(town.objectAt(3, 9));
    EXPECT_TRUE(town->shows("Expired"));
    ASSERT_TRUE(town->tap("makeNow_btnContSeed"));
    EXPECT_TRUE(town->shows(dataManager()->getDefineString(StartText::kVaultExpired)));
    EXPECT_FALSE(town.asked("extendItems"));
}

// The button of an expired vault only explains why it can't be renewed. This test answers the question that
// would pay for the renewal.
TEST(ObjectInfo, RenewingAVaultCostsTheCurrencyOfItsPrice)
{
    Town town;
    town.clear()
        .set("gold", 0)
        .set("heart", 0)
        .set("cash", 100)
        .add(kVault, 3, 9, osWither, -90, -60)
        .restart();
    TillhavenObject* vault = town.objectAt(3, 9);
    // The prices are changed on the object in the town before its window opens, as the window
    // shows the button for the currency it finds. The cash price is 0, and the 100 cash of the
    // account must not be used in place of gold or hearts.
    vault->getMapObj()->setBuy_hardcash(0);
    for (auto [gold, hearts, text] : {std::tuple{500, 0, Text::kGetMoreGold}, {0, 5, Text::kGetMoreHearts}}) {
        vault->getMapObj()->setBuy_gamecash(gold);
        vault->getMapObj()->setBuy_heart(hearts);
        town.tap(vault);
        auto* window = testkit::findNode<ObjectInfoPanel>();
        ASSERT_TRUE(window && town->shows(gold ? "makeNow_btnContGold" : "makeNow_btnContHeart"));
        constexpr int kConfirmFinish = 4;
        // Gives the answer directly to the window, since no tap leads to this question. The window
        // has to be open, which the assertion above makes sure of.
        window->callbackTHAlertView(kConfirmFinish, AlertButton::kOk);
        town->step(1);
        EXPECT_TRUE(town->shows(localeText(text)));
        EXPECT_FALSE(town->shows("makeNow_item_bg"));
        town->tap("notifNpc_btnOk_D");
        town->step(1);
        EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kShop);
        // The shop must be left again, because the second round taps the same vault in the same
        // town.
        town->back();
        town->step(1);
    }
}

TEST(ObjectInfo, AThemeParkCannotBeFinishedForCashAndIsUpgradedForGoldOnly)
{
    Town town;
    town.clear().set("lv", 30).set("gold", 5000).add(kThemePark, 7, 3, osCompleteBuilding);
    town.put("inven", 2118, 6).restart();
    town.tap(town.object(kThemePark));
    town->tap("2118@2x");  // only what is missing leads to the shop
    town->step(1);
    EXPECT_FALSE(town->shows("makeNow_btnFinish"));
    EXPECT_TRUE(town->shows(localeText(Text::kThemeParkCannotBeHurried)));
    // Six of the first ingredient are there and none of the second, so the tap above hit one that
    // is complete, and the window had to stay open.
    EXPECT_TRUE(town->shows("6/6") && town->shows("0/4"));
    EXPECT_FALSE(town->shows("makeNow_up_btnSeed"));
    // Checked apart from the next line, because isEnabled() can't tell a disabled button from an
    // absent one.
    EXPECT_TRUE(town->shows("makeNow_up_btnDouble"));
    EXPECT_FALSE(isEnabled(town, "makeNow_up_btnDouble"));
}

TEST(ObjectMenu, AnObjectThatGrowsOrProducesCannotBeStoredOrSold)
{
    struct Case {
        int id, state;
        bool turn, store, sell;
    };
    // Columns: object, state, then whether it can be turned, stored and sold. The bakery shows the
    // rule: while it is being built it can just be turned, once built it can also be stored and
    // sold.
    const Case cases[] = {
        {0, osEmpty, false, false, true},          {kCarrot, osWither, false, false, false},
        {kAppleTree, osWater, true, true, true},   {kAppleTree, osComplete, true, false, false},
        {kBakery, osBuilding, true, false, false}, {kBakery, osCompleteBuilding, true, true, true},
        {kVault, osWither, true, true, true},      {kVault, osComplete, true, false, false},
        {801, osComplete, false, true, true},      {551, osComplete, true, false, false},
        {kThemePark, osSeed, true, false, false},
    };
    Town town;
    for (auto& one : cases) {
        // The object is made for the menu alone and isn't placed in the town, so a state can be
        // set without the work that leads to it.
        auto object = make<TillhavenObject>(MapObj::mapObjWithID(one.id).get());
        object->getMapObj()->setState(one.state);
        auto menu = ObjectMenuPanel::createObjectMenu(ObjectMenu::kEdit, object);
        menu->setPosition(300, 300);
        uiManager()->addUIChild(menu, 100);
        SCOPED_TRACE(formatText("object %d in state %d", one.id, one.state));
        EXPECT_EQ(isEnabled(town, "edit_circleBtnRotate"), one.turn);
        EXPECT_EQ(isEnabled(town, "edit_circleBtnInven"), one.store);
        EXPECT_EQ(isEnabled(town, "edit_circleBtnSell"), one.sell);
        // Without this the next round could find the buttons of the previous menu.
        menu->removeFromParent();
    }
}

TEST(ObjectMenu, ASaleIsRefusedWhenThePlayerWouldHaveTooMuchGold)
{
    Town town;
    int price = MapObj::mapObjWithID(kRoseBed)->getSell_gamecash();
    // Leaves room for exactly one sale: the first bed brings the gold to 999,999,999, which is
    // still allowed, and the second would exceed it.
    town.clear().set("gold", 999'999'999 - price).add(kRoseBed, 7, 3).add(kRoseBed, 3, 9).restart();
    town.hold(town.objectAt(7, 3));
    town->tap("edit_circleBtnSell");
    // A refused question must leave the menu usable, as the next tap needs the same button.
    town->tap("notifSelect_btnCancle");
    town->tap("edit_circleBtnSell");
    town->tap("notifSelect_btnOk");
    town->step(1);
    EXPECT_EQ(dataManager()->getUserGold(), 999'999'999);

    town.tap(town.objectAt(3, 9));
    town->tap("edit_circleBtnSell");
    EXPECT_TRUE(town->shows("You can't hold more than 999,999,999 gold."));
}

TEST(ObjectMenu, PlacingAnObjectForCashNeedsFreeGroundAndAConfirmation)
{
    Town town;
    town.clear().set("lv", 5).set("cash", 30).restart();
    auto vault = MapObj::mapObjWithID(kVault);
    vault->setCol(7);
    vault->setRow(3);
    uiManager()->placeShopItem(vault);
    town->step(0.5f);
    auto* menu = as<ObjectMenuPanel>(town->find("edit_circleBg")->getParent());
    // Pretends that the ground is taken. OK must then have no effect, and the mark is set back so
    // that the same menu can go on.
    menu->getTHObj()->getMapObj()->setIsPlace(false);
    menu->DoOkButton();
    menu->getTHObj()->getMapObj()->setIsPlace(true);

    // The cash is checked before each question: the first time after the OK on taken ground, the
    // second time after the cancelled question. Just the last answer pays, 30 - 20 = 10.
    for (const char* answer : {"notifSelect_btnCancle", "notifSelect_btnOk"}) {
        EXPECT_EQ(dataManager()->getUserCash(), 30);
        town->tap("edit_circleBtnOk");
        EXPECT_TRUE(town->shows("Spend 20 cash?"));
        town->tap(answer);
    }
    town.restart();
    EXPECT_EQ(dataManager()->getUserCash(), 10);
    EXPECT_TRUE(town.object(kVault));
}

TEST(EcoTag, TheNameOfATouchedDecorationIsShownForTwoSeconds)
{
    Town town;
    town.clear().add(kRoseBed, 7, 3).restart();
    Point at = Town::pixelOf(7, 3);
    // The finger stays down for half a second; the name has to appear during the touch and not
    // after it.
    town->down(0, at.x, at.y);
    town->step(0.5f);
    EXPECT_TRUE(town->shows("Rose bed"));
    EXPECT_TRUE(town->shows("C_StatusIcon_Clover+"));
    town->up(0, at.x, at.y);
    town->step(2);
    EXPECT_FALSE(town->shows("Rose bed"));
}

TEST(EcoTag, TheBarsAtTheUpperEdgeDoNotCoverIt)
{
    Town town;
    town.clear().add(kRoseBed, 0, 0).restart();
    Point at = Town::pixelOf(0, 0);
    town->down(0, at.x, at.y);
    town->step(0.5f);
    Node* name = town->find("Rose bed");
    ASSERT_TRUE(name);
    // y grows upwards, so the point at the node's full height is its upper edge. It has to lie
    // below the lower edge of the button in the bar.
    const float top = name->convertToWorldSpace({0, name->getContentSize().height}).y;
    EXPECT_LT(top, town->find("gnv_cash_btnCharge")->convertToWorldSpace({0, 0}).y);
}

TEST(SocialPost, ThePanelPostsOnlyOnceAndClosesByItself)
{
    Town town;
    dataManager()->setAuthType(AuthType::kFacebook);
    uiManager()->showSocialPostPanel(PostType::kLevelUp);
    town->step(0.5f);
    // Empties the list of commands, so that the count below covers just the tap.
    town->commands();
    ASSERT_TRUE(town->tap("share_btnKakao"));
    auto commands = town->commands();
    EXPECT_EQ(std::ranges::count_if(commands, [](auto& one) { return contains(one, "reached level"); }), 1);
    // The button is disabled as soon as it has been used, which is what prevents a second post
    // while the panel is still open.
    EXPECT_FALSE(isEnabled(town, "share_btnKakao"));
    town->step(10);
    EXPECT_FALSE(town->shows("share_btnKakao"));
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
}

}  // namespace
