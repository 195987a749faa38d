/*
 * Plays the restaurant from the outside: the tests prepare an account, tap buttons by the names of
 * their pictures or texts, let time pass, and then compare the screen, the game's model and the
 * server's account. open() writes the account and then restarts the game, because a running game
 * wouldn't read the changes. It leaves the recipes on the screen, and helpers such as choose() and
 * cook() start from there. A restart in the middle of a test shows what the server has really
 * kept.
 */
#include <gtest/gtest.h>

#include "data/codes/texts/House.h"
#include "data/codes/texts/Restaurant.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/Clock.h"
#include "host/phone/Phone.h"
#include "host/server/Records.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "net/replies/Reply.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "restaurant/windows/CookMenuItem.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kRestaurant = 551, kSoup = 3001, kPizza = 3002, kLasagne = 3012;
constexpr int kCarrot = 2102, kPotato = 2104, kFlour = 2401, kTomato = 2105, kMilk = 2302;

class Restaurant : public testing::Test {
protected:
    // `recipes` are texts of the form "id|step|count".
    void open(std::initializer_list<const char*> recipes = {}, int gold = 1000)
    {
        // Everything has to be in the account before reopen() restarts the game. Level 35 is the
        // one that the restaurant asks for.
        town.set("lv", 35).set("gold", gold).set("cash", 20).add(kRestaurant, 22, 22, osCompleteBuilding);
        for (const char* recipe : recipes)
            LocalAccount::list(town.account().part("userCookInfo"), "recipe")->add(recipe);
        // Exactly three villagers live in the town, which is why the tests expect "3 / 3" when all
        // are free and "2 / 3" while a soup cooks.
        town.account().list("villagerInfo")->clear();
        for (const char* id : {"700002", "700003", "700004"})
            town.account().list("villagerInfo")->add(record({{"villager", id}, {"flag", true}}));
        reopen();
        // The window opens with the dishes that are cooking; this button leads on to the recipes.
        tap("rest_ing_btnGo_D");
    }
    void reopen()
    {
        town.restart();
        tap("gnv_btnRest_D");
    }
    void tap(const std::string& what, float seconds = 0.6f) { testkit::press(town.game(), what, seconds); }
    void ok(float seconds = 0.6f) { tap("notifSelect_btnOk_D", seconds); }
    void choose(const char* cuisine)
    {
        tap("Shop_Object_btnType_D");
        tap(formatText("rest_type_btn%s_D", cuisine));
    }
    // The request goes out some time after the tap, when the pots stop shaking. The 2.2 seconds
    // outlast that, so the dish is started when this returns, unless the server refuses.
    void cook(const char* dish)
    {
        tap(dish);
        tap("rest_list_cook_main_btnCook_D", 2.2f);
    }
    // Several cards carry the same buttons. The search therefore begins at the label with the
    // dish's name and covers only what lies below that label's parent.
    void tapOnCard(const char* dish, const char* button)
    {
        const Node* name = town->find(dish);
        ASSERT_TRUE(name) << dish;
        std::function<void(Node*)> visit = [&](Node* node) {
            if (as<MenuItem>(node) && contains(node->describe(), button)) {
                // Nodes count y upwards from the bottom of the screen, which is 640 high, but taps
                // count it downwards from the top.
                const Point at = node->convertToWorldSpace(fromMiddle(0, 0).on(node));
                return town->tap(at.x, 640 - at.y);
            }
            for (auto& child : node->getChildren()) visit(child);
        };
        visit(name->getParent());
        town->step(0.3f);
    }
    // `action` sends a request, which is refused or gets lost. Afterwards the restaurant's window is open.
    void fail(bool refused, const std::function<void()>& action)
    {
        auto& server = town->phone().server;
        // The bool becomes a number here: one refusal, or none if the request is to get lost
        // instead.
        server.refusalsToCome = refused;
        server.unreachable = !refused;
        action();
        // The server has to answer again before the message is confirmed, because after a lost
        // request the game goes back to its start screen and loads the town anew.
        server.unreachable = false;
        tap("notifNpc_btnOk_D", 4);
        if (refused) return;
        tap("StartHold_btnStart_D", 6);
        town.closeWindows();
        tap("gnv_btnRest_D");
    }
    // The names on the cards, from left to right.
    std::vector<std::string> cards()
    {
        // The map sorts the cards by their x position. try_emplace() keeps the first label of a
        // card, its name, and ignores the card's further labels, which come with the same x.
        std::map<float, std::string> names;
        std::function<void(Node*)> visit = [&](Node* node) {
            for (auto& child : node->getChildren()) {
                if (as<CookMenuItem>(node) && as<OutlinedLabel>(child))
                    names.try_emplace(node->getPosition().x, child->describe());
                visit(child);
            }
        };
        visit(uiManager()->getWindow(Window::Cooking));
        std::vector<std::string> all;
        for (auto& [x, name] : names) all.push_back(name);
        return all;
    }
    // Each call also checks that the game and the server agree on gold and cash, so a test that
    // only compares the result covers both sides.
    std::pair<int, int> purse()
    {
        EXPECT_EQ(dataManager()->getUserGold(), town.account().has("G"));
        EXPECT_EQ(dataManager()->getUserCash(), town.account().has("C"));
        return {dataManager()->getUserGold(), dataManager()->getUserCash()};
    }

    testkit::Town town{{960, 640}};
};

}  // namespace

TEST_F(Restaurant, TheRestaurantButtonNeedsTheLevelThenThePurchaseThenOpensTheWindow)
{
    // The picture ending in _X is the button while the restaurant can't be entered yet. Below
    // level 35 a tap explains what is missing; with the level but without the building it leads to
    // the purchase.
    tap("gnv_btnRest_X");
    EXPECT_TRUE(town->shows(localeText(Text::kRestaurantNeedsLevel, 35)));

    town.set("lv", 35).set("gold", 900'000).set("cash", 900).restart();
    tap("gnv_btnRest_X");
    ok(1);
    tap("Restaurant");
    tap("edit_circleBtnOk_D");
    ok(2);
    if (town->shows("edit_btnFinish_D")) tap("edit_btnFinish_D");
    // One day is enough for the building to be finished; only then does the button open the
    // window.
    town.wait(86400);
    reopen();
    EXPECT_TRUE(town->shows("rest_ing_btnGo_D"));
}

TEST_F(Restaurant, TheRecipesCanBeFilteredByCuisineAndSorted)
{
    open();
    // "Fast" has to stay the last one: the cuisine remains chosen after the loop, and the sorting
    // below expects its three cards.
    for (const char* cuisine : {"Ita", "Kor", "Usa", "Fra", "Chn", "Coff", "Fast"}) {
        choose(cuisine);
        EXPECT_GE(cards().size(), 3u) << cuisine;
    }
    using Names = std::vector<std::string>;
    const std::pair<Point, Names> kSorts[] = {
        {{202, 302}, {"Hot dog", "Burger", "Fries"}},  // the longest first
        {{276, 366}, {"Fries", "Burger", "Hot dog"}},  // the cheapest first
        {{202, 238}, {"Burger", "Fries", "Hot dog"}},  // most helpers first
    };
    for (auto& [onPanel, names] : kSorts) {
        tap("shop_Object_btnFilter_D");
        const Rect panel = town->find("rest_list_filter_bg")->getBoundingBox();
        // The points are measured from the panel's top left corner, with y downwards. If the
        // panel's upper edge were at 500 in node coordinates, the point {202, 302} would be tapped
        // at y = 640 - 500 + 302 = 442.
        town->tap(panel.minX() + onPanel.x, 640 - panel.maxY() + onPanel.y);
        town->step(0.6f);
        EXPECT_EQ(cards(), names);
    }
}

TEST_F(Restaurant, RecipesAreLearntForGoldWithTheirConditionsMetOrForCash)
{
    open();
    choose("Fast");
    town->tap(90, 560);  // the burger's conditions: it needs Bruno
    town->step(0.3f);
    EXPECT_TRUE(town->shows(localeText(Text::kMissing)));
    // The grey button still reacts to a tap, but it gives the reason and learns nothing.
    tap("rest_list_detail_btnOpen_D@2x.png grey");
    EXPECT_TRUE(town->shows(localeText(Text::kRequirementsNotMet)));
    ok();

    choose("Fra");
    town->tap(90, 560);
    town->step(0.3f);
    // After 2.4 seconds the lock is still on the screen; one second later it has to be gone and
    // the card has to show its villagers.
    tap("rest_list_detail_btnOpen_D", 2.4f);
    EXPECT_TRUE(town->shows("rest_list_unlock_locker1"));
    town->step(1);
    EXPECT_FALSE(town->shows("rest_list_unlock_locker1"));
    EXPECT_TRUE(town->shows("rest_list_vill_bg"));

    choose("Coff");
    tap("rest_list_btnCash2_D");
    ok(3.5f);
    // The recipe under "Fra" cost 100 gold and the one under "Coff" 5 cash, out of 1000 and 20.
    EXPECT_EQ(purse(), std::pair(900, 15));
    reopen();
    EXPECT_TRUE(cookManager()->hasReceipt("3001", 1) && cookManager()->hasReceipt("3007", 1));
}

TEST_F(Restaurant, ADishGoesOnCookingAfterARestartAndPaysWhenItIsCollected)
{
    // The dialog cuts the 1500 potatoes to 999. With nine of the ten dishes for the next step
    // cooked, it shows 90 %.
    town.put("inven", kCarrot, 2).put("inven", kPotato, 1500);
    open({"3001|1|9"});
    tap("Vegetable soup");
    EXPECT_TRUE(town->shows("999/2") && town->shows("9 / 10") && town->shows("90%"));
    EXPECT_TRUE(town->shows("160") && town->shows("190"));  // the gold that it pays now and at the next level
    tap("rest_list_cook_main_btnCook_D", 1);
    // One second after the tap the pots still shake and nothing has been sent. The back key and
    // the close button must not close the window now. The 1.2 seconds of the second tap cover the
    // rest of the shaking, after which the dish is cooking.
    EXPECT_FALSE(town.asked("requestCook"));
    town->back();
    tap("C_btnClose_D", 1.2f);
    ASSERT_TRUE(uiManager()->getCookingView());
    EXPECT_TRUE(town->shows("2 / 3") && town->shows(localeText(Text::kVillagerIsCooking)));

    reopen();
    EXPECT_TRUE(town->shows("Time left: 9 min") && town->shows("2 / 3"));
    // The soup takes ten minutes, so it is ready now.
    town.wait(600);
    tap("rest_ing_btnGo_D");
    EXPECT_TRUE(town->shows(localeText(Text::kDishReady)));
    tap("Vegetable soup");  // its card leads to the finished dish
    const int64_t experience = dataManager()->getUserExp();
    tap("rest_ing_btnComp_D", 3);
    EXPECT_EQ(purse(), std::pair(1160, 20));
    EXPECT_EQ(dataManager()->getUserExp(), experience + 20);
    EXPECT_TRUE(town->shows("3 / 3"));
    // This was the tenth soup, which raises the recipe from step 1 to step 2.
    EXPECT_TRUE(cookManager()->hasReceipt("3001", 2));
}

TEST_F(Restaurant, ARecipesCardTellsWhenItsDishIsReady)
{
    town.put("inven", kCarrot, 2).put("inven", kPotato, 2);
    open({"3001|1|9"});
    cook("Vegetable soup");
    EXPECT_TRUE(town->shows(localeText(Text::kVillagerIsCooking)));
    // There is no tap and no restart here: the card has to change by itself when the time is up.
    town.wait(600);
    EXPECT_TRUE(town->shows(localeText(Text::kDishReady)));
}

TEST_F(Restaurant, ADishThatIsReadyIsShownWithAnyFilter)
{
    town.put("inven", kCarrot, 2).put("inven", kPotato, 2);
    open({"3001|1|0"});
    cook("Vegetable soup");
    // The soup is listed under "Fra". The filter stays on "Ita" while the window is closed and
    // must not keep the finished dish from being offered.
    choose("Ita");
    tap("C_btnClose_D");
    town.wait(600);
    tap("gnv_btnRest_D");
    tap("rest_ing_btnComp_D", 2);
    EXPECT_EQ(purse(), std::pair(1160, 20));
}

TEST_F(Restaurant, ADishIsCookedOnceEvenIfItsCardGoesBeforeThePotsStop)
{
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"another app", [&] { town->background(), town->step(1), town->foreground(); }},
        {"the end of the game", [&] { town.restart(); }},
        {"a town that is loaded anew", [] { reply::goHome(); }},
        {"a window that opens below", [] { uiManager()->showMultiTownOpenPanel(); }}};
    for (auto& [way, leave] : ways) {
        SCOPED_TRACE(way);
        // An earlier round leaves a soup cooking, so each round starts without recipes and dishes.
        town.account().part("userCookInfo")->clear();
        town.put("inven", kCarrot, 4).put("inven", kPotato, 4);
        open({"3001|1|0"});
        // Counted after open(), so that the result doesn't depend on what earlier rounds left in
        // the account.
        const int carrots = town.account().count("inven", kCarrot);
        tap("Vegetable soup");
        // Half a second after the tap the pots still shake, so the player leaves before the
        // request would normally go out.
        tap("rest_list_cook_main_btnCook_D", 0.5f);
        // The delay holds only while the player leaves and for 0.1 seconds more. A request sent at
        // that moment gets its answer when the card is already gone, while later requests are
        // answered at once.
        town->phone().platform.script.replyDelay = 2;  // longer than the pots shake
        leave();
        town->step(0.1f);
        town->phone().platform.script.replyDelay = 0;
        town->step(5);
        // One dish, two carrots fewer and no refusal together show that the server was asked
        // exactly once. A lost request would leave no dish, and a repeated one would take more
        // carrots or be refused.
        EXPECT_TRUE(cookManager()->findCookOf(kSoup));
        EXPECT_EQ(cookManager()->getCookingList()->count(), 1);
        EXPECT_EQ(town.account().count("inven", kCarrot), carrots - 2);
        EXPECT_EQ(town->phone().server.takeRefusals(), std::vector<std::string>());
    }
}

TEST_F(Restaurant, TheBackKeyClosesTheLevelUpWindowAfterADish)
{
    // Level 36 is set only to read the experience at which it begins; open() puts the level back
    // to 35. Starting one point below that, the 20 points of a soup are enough to rise.
    const int64_t nextLevel = town.set("lv", 36).account().user()->integer64("exp");
    town.put("inven", kCarrot, 2).put("inven", kPotato, 2);
    open({"3001|1|0"});
    cook("Vegetable soup");
    town.set("exp", nextLevel - 1).wait(600);
    // The experience was changed in the account, so the game has to be restarted to know it before
    // the dish is collected.
    reopen();
    tap("rest_ing_btnComp_D", 3);
    ASSERT_TRUE(uiManager()->getLvUpView());
    town->back();
    town->step(1);
    EXPECT_FALSE(uiManager()->getLvUpView());
}

TEST_F(Restaurant, ADishCanBeFinishedAtOnceFromItsDialog)
{
    town.put("inven", kCarrot, 2).put("inven", kPotato, 2);
    // At step 4 there is no further step to reach, so the dialog calls the recipe mastered.
    open({"3001|4|70"});
    cook("Vegetable soup");
    tap("Vegetable soup");
    EXPECT_TRUE(town->shows(localeText(Text::kRecipeMastered)));
    tap("makeNow_btnFinish_D");
    ok();
    EXPECT_TRUE(town->shows("rest_ing_btnComp_D"));
    // Finishing at once costs 1 cash. The gold hasn't changed because the dish isn't collected
    // yet.
    EXPECT_EQ(purse(), std::pair(1000, 19));
}

TEST_F(Restaurant, ADishThatGetsReadyWhileTheQuestionIsOpenCostsNothing)
{
    town.put("inven", kCarrot, 2).put("inven", kPotato, 2);
    open({"3001|4|70"});
    cook("Vegetable soup");
    tap("Vegetable soup");
    tap("makeNow_btnFinish_D");
    const int64_t end = cookManager()->findCookOf(kSoup)->getEndTime();
    // setClock() takes whole seconds, so end / 1000 can lie just before the end. A dish is ready
    // only after its end and not at it, hence the loop with <= that goes on frame by frame.
    town->setClock(end / 1000);
    while (Clock::milliseconds() <= end) town->step();
    ok(2.5f);
    EXPECT_TRUE(town->shows("rest_ing_btnComp_D"));
    EXPECT_EQ(purse(), std::pair(1000, 20));
}

TEST_F(Restaurant, MissingIngredientsAreBoughtInTheDialogOrAtTheMarket)
{
    // Flour and tomatoes are there, and the dialog sells what the pizza still lacks for 480 gold.
    // That leaves 1000 - 480 = 520.
    town.put("inven", kFlour, 2).put("inven", kTomato, 2);
    open({"3001|1|0", "3002|1|0"});
    tap("Pizza");
    EXPECT_TRUE(town->shows("rest_list_cook_main_btnCook_D@2x.png grey"));
    tap("rest_list_cook_uni_btnBuyGd_D");
    EXPECT_TRUE(town->shows("Spend 480 gold?"));
    ok();
    EXPECT_FALSE(town->shows("rest_list_cook_uni_bg"));
    tap("rest_list_cook_main_btnCook_D", 2.2f);
    EXPECT_TRUE(cookManager()->findCookOf(kPizza));
    EXPECT_EQ(purse(), std::pair(520, 20));

    // The soup has no carrots. A tap on their picture, object 2102, closes the restaurant and
    // leads to the inventory.
    tap("Vegetable soup");
    tap("2102");
    EXPECT_FALSE(uiManager()->getCookingView());
    EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kInventory);
}

TEST_F(Restaurant, TheCookSellsAsManyIngredientsAsTheRecipeNeeds)
{
    town.put("inven", kFlour, 2).put("inven", kTomato, 2).put("inven", kMilk, 1);
    open({"3012|1|0"});
    choose("Ita");
    tap("Lasagne");
    // Each purchase adds one piece, so the count goes from 0/2 to 1/2 to 2/2. The cook button
    // stays grey until the last one, and then the offer disappears.
    for (const char* cheeses : {"0/2", "1/2"}) {
        EXPECT_TRUE(town->shows(cheeses) && town->shows("rest_list_cook_main_btnCook_D@2x.png grey"));
        tap("rest_list_cook_uni_btnBuyGd_D");
        ok();
    }
    EXPECT_TRUE(town->shows("2/2") && !town->shows("rest_list_cook_uni_bg"));
    tap("rest_list_cook_main_btnCook_D", 2.2f);
    EXPECT_TRUE(cookManager()->findCookOf(kLasagne));
}

TEST_F(Restaurant, AfterARefusedRequestTheWindowWorksAndTheVillagersAreFree)
{
    town.put("inven", kCarrot, 2).put("inven", kPotato, 2);
    open({"3001|1|0"});
    // The villager is reserved when the request is built, not when it is answered. A refusal
    // therefore has to release him again, which "3 / 3" shows.
    town->phone().server.refusalsToCome = 1;
    cook("Vegetable soup");
    town->step(1);
    tap("notifNpc_btnOk_D");
    EXPECT_FALSE(cookManager()->findCookOf(kSoup));
    EXPECT_TRUE(town->shows("3 / 3"));
    EXPECT_EQ(town.account().count("inven", kPotato), 2);
    tap("C_btnClose_D");
    EXPECT_FALSE(uiManager()->getCookingView());
}

TEST_F(Restaurant, AFailedFinishOrCollectChangesNothingAndCanBeTriedAgain)
{
    // Enough for two rounds, as a soup takes two of each.
    town.put("inven", kCarrot, 4).put("inven", kPotato, 4);
    open({"3001|1|0"});
    for (bool refused : {true, false}) {
        SCOPED_TRACE(refused ? "refused" : "unanswered");
        const auto [gold, cash] = purse();
        cook("Vegetable soup");
        tap("rest_Menu_Tab_01");

        // This button only opens the question. The request is sent by ok(), so that is the step
        // which fails.
        tap("rest_ing_btnFin_D");
        fail(refused, [&] { ok(); });
        EXPECT_EQ(purse(), std::pair(gold, cash));
        tap("rest_ing_btnFin_D");
        ok();

        // Collecting asks no question: the tap itself sends the request. If it fails, the dish has
        // to stay with its villager busy, and the 1 cash for the finish stays spent. The second
        // try then pays the 160 gold.
        fail(refused, [&] { tap("rest_ing_btnComp_D", 2); });
        EXPECT_EQ(purse(), std::pair(gold, cash - 1));
        EXPECT_TRUE(town->shows("2 / 3"));
        tap("rest_ing_btnComp_D", 2);
        EXPECT_EQ(purse(), std::pair(gold + 160, cash - 1));
        EXPECT_TRUE(town->shows("3 / 3"));
        // Back to the recipes, where cook() of the next round starts.
        tap("rest_ing_btnGo_D");
    }
}

TEST_F(Restaurant, TheTenthSoupMeetsTheConditionOfTheSalad)
{
    town.put("inven", kCarrot, 2).put("inven", kPotato, 2);
    // The salad needs the soup at step 2, which the tenth soup brings. With 100'000 gold the price
    // can't be the reason why the button is still grey.
    open({"3001|1|9"}, 100'000);
    choose("Fra");
    cook("Vegetable soup");
    tapOnCard("Green salad", "rest_list_btnOpen_D");
    EXPECT_TRUE(town->shows("rest_list_detail_btnOpen_D@2x.png grey"));

    town.wait(600);
    tap("Green salad");     // closes the open panel
    tap("Vegetable soup");  // shows the finished dish
    tap("rest_ing_btnComp_D", 2);
    tap("rest_ing_btnGo_D");
    tapOnCard("Green salad", "rest_list_btnOpen_D");
    tap("rest_list_detail_btnOpen_D", 3.5f);
    // Only after a restart does the recipe come from the account and not from what the game
    // remembered.
    reopen();
    EXPECT_TRUE(cookManager()->hasReceipt("3004", 1));
}

TEST_F(Restaurant, OnlyOneCardShowsItsDetailsAndTheNextTapOnlyClosesThem)
{
    open({"3001|1|0", "3002|1|0"});
    tapOnCard("Vegetable soup", "rest_list_btnDetail_D");
    // The 160 gold belong to the soup and the 630 below to the pizza, so these numbers tell whose
    // details are open.
    EXPECT_TRUE(town->shows("160") && town->shows("10 min") && town->shows("2104@2x.png"));
    tapOnCard("Pizza", "rest_list_btnDetail_D");
    EXPECT_TRUE(town->shows("630"));
    EXPECT_FALSE(town->shows("160"));

    // With details open, a tap on a card just closes them. The same tap opens the cooking dialog
    // at the end, when nothing is open any more.
    tap("Pizza");
    EXPECT_FALSE(town->shows("rest_list_detail_bg1") || town->shows("rest_list_cook_main_bg"));
    tapOnCard("Pizza", "rest_list_btnDetail_D");
    // The back key closes one thing at a time: the details go, the window stays.
    town->back();
    EXPECT_FALSE(town->shows("630"));
    EXPECT_TRUE(uiManager()->getCookingView());
    tap("Pizza");
    EXPECT_TRUE(town->shows("rest_list_cook_main_bg"));
}

TEST_F(Restaurant, ADoubleClickOnLearnShowsTheConditionsUntilTheNextClick)
{
    const std::string conditions = "rest_list_detail_btnOpen_D@2x.png grey";
    open({"3001|1|9"});
    choose("Fra");
    tapOnCard("Green salad", "rest_list_btnOpen_D");
    EXPECT_TRUE(town->shows(conditions));
    // tapOnCard() lets 0.3 seconds pass, so this click comes too soon after the first one to
    // count. With 0.4 seconds more, 0.7 in all, the third click counts and closes the conditions.
    tapOnCard("Green salad", "rest_list_btnOpen_D");
    EXPECT_TRUE(town->shows(conditions));
    town->step(0.4f);
    tapOnCard("Green salad", "rest_list_btnOpen_D");
    EXPECT_FALSE(town->shows(conditions));
}

TEST_F(Restaurant, TheDetailsOfAPartlyVisibleCardStayOnTheScreen)
{
    open({"3001|1|0", "3002|1|0"});
    // Moves the cards 150 to the left, so that one is cut off at the right edge. The assertion on
    // x checks that the button found belongs to this card; with another card the test would prove
    // nothing.
    town->drag(600, 330, 450, 330, 3);
    town->step(1);
    const Node* button = town->find("rest_list_btnDetail_D");
    ASSERT_TRUE(button);
    ASSERT_GT(button->convertToWorldSpace({0, 0}).x, 700) << "the card at the right edge";
    tap("rest_list_btnDetail_D");
    const Node* panel = town->find("rest_list_detail_bg1");
    ASSERT_TRUE(panel);
    // The panel's right edge has to end at the screen's, which is 960 wide.
    EXPECT_NEAR(panel->convertToWorldSpace({panel->getContentSize().width, 0}).x, 960, 0.5f);
}

TEST(RecipeProgress, TheProgressCountsTheDishesSinceTheLastStep)
{
    testkit::World world;
    // The counts are totals since the first dish: step 2 is reached with 5 dishes, step 3 with 12
    // and step 4 with 20.
    auto steps = make<Array>();
    for (auto [step, count] : {std::pair{1, 5}, {2, 12}, {3, 20}, {4, 20}})
        steps->add(
            record({{"step", step}, {"cookcount", count}, {"getexp", 1}, {"getgold", 1}, {"cookprice", 1}}));
    // Eight dishes at step 2 are 8 - 5 = 3 of 12 - 5 = 7, which is 42 % rounded down. A total that
    // already reaches the next step counts from there, even if the recipe still has the old step:
    // 5 dishes at step 1 give 0/7. Step 4 is done whatever the count, here 3.
    const struct {
        int step, cooked;
        const char* shown;
    } kCases[] = {{1, 3, "3/5 60"}, {1, 5, "0/7 0"}, {2, 8, "3/7 42"},
                  {2, 12, "0/8 0"}, {3, 20, "done"}, {4, 3, "done"}};
    auto entry = make<MapObj>();
    entry->setObjType(otRecipe);
    for (auto& each : kCases) {
        auto recipe = make<ReceiptItem>(entry.get(), each.cooked, 0, 0, steps.get(), nullptr);
        recipe->setUpgradeStep(each.step);
        auto progress = recipe->getStepProgress();
        EXPECT_EQ(
            progress ? formatText("%d/%d %d", progress->done, progress->needed, progress->percent()) : "done",
            each.shown);
    }
    // Without a table of steps there is still a progress object, and it stays at 0 % with no
    // division by zero.
    EXPECT_EQ(make<ReceiptItem>(entry.get(), 3, 0, 0, nullptr, nullptr)->getStepProgress()->percent(), 0);
}
