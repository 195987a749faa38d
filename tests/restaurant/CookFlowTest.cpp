/*
 * Follows one pizza from the unknown recipe to the collected dish, with the game's requests
 * answered by a local server. After each step the visible state is written as one line of text and
 * compared, and then once more after a new login. The first comparison covers what the game worked
 * out itself, the second what the server stored. The steps build on each other, so their order
 * matters.
 */
#include <gtest/gtest.h>

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "host/server/Records.h"
#include "kit/Game.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kPizza = 3002, kFlour = 2401, kTomato = 2105, kCheese = 2403;

// Runs the game with its shipped recipes against the local server.
class CookFlow : public testing::Test {
protected:
    // The account gets flour and tomatoes but no cheese, so one ingredient has to be bought first.
    // The values are set on the server, and the game sees them only after the login at the end.
    void SetUp() override
    {
        ASSERT_TRUE(game.launchToTown());
        game.setAccount("lv", 35);
        game.setAccount("gold", 1000);
        account().put("inven", kFlour, 2);
        account().put("inven", kTomato, 2);
        loginAgain();
    }
    void loginAgain()
    {
        gameManager()->reInitGame();
        auto standing = [] { return gameManager()->isDataReady() && !uiManager()->hasLoadingScene(); };
        // Lets the new login begin. Otherwise the loop could take the town that is still standing
        // for the new one.
        game.step(1);
        // Waits for at most 1800 frames, so a login that hangs ends in a failure.
        for (int i = 0; i < 1800 && !standing(); ++i) game.frames(1);
        // A failed assertion leaves only this function, and the calling test goes on.
        ASSERT_TRUE(standing());
    }
    LocalAccount& account() { return game.phone().server.account(); }
    static CookManager& kitchen() { return *CookManager::shareInstance(); }
    static DataManager& store() { return *dataManager(); }
    static UserStateManager& player() { return *userState(); }

    // Searches the current list at every call, so that no pointer is kept across a login.
    static ReceiptItem* pizza()
    {
        auto recipes = kitchen().getReceiptList();
        for (auto& recipe : all<ReceiptItem>(recipes)) {
            if (recipe->getID() == kPizza) return recipe;
        }
        return nullptr;
    }
    // The state that the game shows. It is also compared with the server's.
    std::string state()
    {
        std::string line = pizza()->isOpen() ? formatText("step %d, cooked %d", pizza()->getUpgradeStep(),
                                                          pizza()->getCookCount())
                                             : std::string("unknown");
        // A dish's state depends on the time, so the server's clock is passed in and not the
        // phone's.
        for (auto& dish : all<CookingItem>(kitchen().getCookingList()))
            line +=
                formatText(", %d in state %d", dish->getID(), dish->getState(store().getServerTimeByMSec()));
        line += formatText(", %d free, %d gold, %d cheese", kitchen().getFreeVillagerCnt(),
                           store().getUserGold(), store().existItemInInven(std::to_string(kCheese)));
        // Each call also makes sure that the game and the server agree on gold and cheese,
        // whatever the returned line says.
        EXPECT_EQ(store().getUserGold(), account().user()->integer("gold"));
        EXPECT_EQ(store().existItemInInven(std::to_string(kCheese)), account().count("inven", kCheese));
        return line;
    }

    testkit::Game game{{1280, 720}};
};

}  // namespace

TEST_F(CookFlow, ARecipeIsLearntCookedAndCollected)
{
    // Both purchases are paid in gold: the recipe costs 200 and the cheese 480.
    auto recipe = record({{"objSeq", kPizza}, {"ordTp", "G"}});
    auto cheese = record({{"objSeq", kCheese}, {"ordTp", "G"}});
    auto cook = [] {
        auto dish = pizza()->getObjData();
        player().requestrequestCook(dish, nullptr);
    };
    // Like `collect`, it takes the first dish in the list, so it may only run while something is
    // cooking.
    auto hurry = [] {
        auto dish = kitchen().getCookingList()->at<CookingItem>(0)->getCookingInstantObjData();
        player().requestinstantCook(dish, nullptr);
    };
    auto collect = [] {
        auto* dish = kitchen().getCookingList()->at<CookingItem>(0);
        // The villagers are looked up by the dish's own number while it is still in the list,
        // because the request needs them as well.
        auto cooks = kitchen().getcookVillager(dish->getUid());
        player().requestcompletecook(dish->getUid(), dish->getCookingObjString(), cooks, nullptr);
    };
    // A visit swaps the player's town for another and must leave the kitchen as it was. Only a
    // visit that succeeded needs the way back, as "none" leads to no town.
    auto visit = [&](bool there) {
        uiManager()->setMenuMode(MenuMode::kFriendTown);
        gameManager()->showFriendTown(there ? "2001" : "none");
        game.step(4);
        if (there) gameManager()->getRecentData(true);
        game.step(4);
    };
    // The gold goes 1000 - 200 = 800, then 800 - 480 = 320, and the collected dish brings 630 for
    // a total of 950. Cooking uses up the only cheese and one free villager, who returns when the
    // dish is collected. A second attempt without ingredients must change nothing. Hurrying turns
    // state 1 into 2 and takes no gold.
    struct {
        const char* what;
        // Unlike a function pointer, this also holds the lambdas that capture the records and
        // `visit`.
        std::function<void()> act;
        std::string now;
    } steps[] = {
        {"login", [] {}, "unknown, 3 free, 1000 gold, 0 cheese"},
        {"recipe", [&] { player().requestbuyRecipe(recipe, nullptr); },
         "step 1, cooked 0, 3 free, 800 gold, 0 cheese"},
        {"ingredient", [&] { player().requestbuyStuff(cheese, nullptr); },
         "step 1, cooked 0, 3 free, 320 gold, 1 cheese"},
        {"cook", cook, "step 1, cooked 0, 3002 in state 1, 2 free, 320 gold, 0 cheese"},
        {"cook without ingredients", cook, "step 1, cooked 0, 3002 in state 1, 2 free, 320 gold, 0 cheese"},
        {"visit", [&] { visit(true); }, "step 1, cooked 0, 3002 in state 1, 2 free, 320 gold, 0 cheese"},
        {"visit to nobody", [&] { visit(false); },
         "step 1, cooked 0, 3002 in state 1, 2 free, 320 gold, 0 cheese"},
        {"hurry", hurry, "step 1, cooked 0, 3002 in state 2, 2 free, 320 gold, 0 cheese"},
        {"collect", collect, "step 1, cooked 1, 3 free, 950 gold, 0 cheese"},
    };
    for (auto& step : steps) {
        step.act();
        // Gives the reply time to arrive before the state is read.
        game.step(1);
        EXPECT_EQ(state(), step.now) << step.what;
        // After this login the state comes from the server's records, so a change that the game
        // had only made for itself would be gone.
        loginAgain();
        EXPECT_EQ(state(), step.now) << step.what << ", after the next login";
    }
}
