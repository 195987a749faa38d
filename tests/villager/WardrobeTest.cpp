/*
 * Checks that the game's figures for gold, cash, outfits and buffs match the account on the local
 * server while outfits are bought, worn, sold or changed in the account itself. Both tests start
 * from the state that the fixture sets up. Requests go out through player(), and a game.step()
 * comes before their results are checked. state() compares the two sides and returns a line for
 * the test to match, while soldFor() makes a real sale to see the buffs in the price.
 */
#include <gtest/gtest.h>

#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "host/server/Records.h"
#include "kit/Game.h"
#include "net/requests/GameRequest.h"

namespace {

constexpr const char *kFarmer = "700003", *kCook = "700008";
// Raise the price of sold products by 3% and 5%.
constexpr const char *kWaistcoat = "700003002", *kWhites = "700008002";

// Runs the game with its shipped tables against the local server.
class Wardrobe : public testing::Test {
protected:
    void SetUp() override
    {
        ASSERT_TRUE(game.launchToTown());
        // The edits come after the launch, so the login at the end is needed to bring them into
        // the game. The clothSeq of 0 shows in state() as outfit 700008001 being worn.
        account().list("villagerInfo")->add(record({{"villager", kCook}, {"flag", true}, {"clothSeq", 0}}));
        account().user()->set("gold", "10000");
        account().user()->set("cash", "100");
        loginAgain();
    }
    void loginAgain()
    {
        gameManager()->reInitGame();
        // Dropped before the game steps on, so that buffs checked after the login can't be left
        // over from before it.
        store().setVilClothBuffData(nullptr);
        game.step(20);
    }
    static DataManager& store() { return *dataManager(); }
    static UserStateManager& player() { return *userState(); }
    LocalAccount& account() { return game.phone().server.account(); }

    // The state that the game shows, as "gold cash | cloth owned worn …".
    std::string state()
    {
        EXPECT_EQ(store().getUserGold(), account().has("G"));
        EXPECT_EQ(store().getUserCash(), account().has("C"));
        // Buffs are fractions: 0.03 must turn 1000 into 1030 on both sides.
        for (auto kind : {kBuffSaleGold, kBuffQuestExp, kBuffQuestGold, kBuffHarvestExp}) {
            EXPECT_EQ(static_cast<int>(1000 + 1000 * store().getBuffData(kind)),
                      account().withBuff(1000, kind));
        }
        std::string line = formatText("%d %d |", store().getUserGold(), store().getUserCash());
        for (const char* id : {"700003001", kWaistcoat, "700008001", kWhites}) {
            auto* cloth = store().getVilClothData(id);
            line += cloth ? formatText(" %d%s", cloth->getVilClothUserCnt(),
                                       cloth->getVilClothUserNowCloth() ? "*" : "")
                          : " none";
        }
        return line;
    }
    // The gold that the game pays for ten products. The server must pay the same.
    int soldFor(int goods)
    {
        account().put("inven", goods, 10);
        int price = MapObj::mapObjWithID(goods)->getSell_gamecash();
        auto plain = static_cast<float>(price);
        // The fraction is cut off for one product before multiplying: 540 with 3% is 556.2, so ten
        // bring 5560 and not 5562.
        int expected = 10 * static_cast<int>(plain + plain * store().getBuffData(kBuffSaleGold));
        int64_t before = account().has("G");
        auto sale = make<Array>();
        sale->add(record({{"where", "I"}, {"objSeq", goods}, {"qty", 10}}));
        player().getGameRequest()->sendSellItem(sale);
        game.step(1);
        EXPECT_EQ(account().has("G") - before, expected);
        // Takes the proceeds out of the account again, so that the balances in later state() lines
        // don't depend on the sales. In the tests a request or a login comes between soldFor() and
        // the next state().
        account().pay("G", expected);
        return expected;
    }

    testkit::Game game{{1280, 720}};
};

}  // namespace

TEST_F(Wardrobe, GameAndServerAgreeOnClothesAndTheirBuffs)
{
    constexpr int kLavender = 2117;  // 540 gold
    EXPECT_EQ(state(), "10000 100 | 0* 0 0* 0");
    EXPECT_EQ(soldFor(kLavender), 5400);

    player().sendVillagerBuyCloth(kWaistcoat);
    player().sendVillagerBuyCloth(kWhites);
    game.step(1);
    EXPECT_EQ(state(), "6000 65 | 0* 1 0* 1");
    EXPECT_EQ(soldFor(kLavender), 5400);  // clothes that aren't worn add nothing

    player().sendVillagerChangeCloth(kFarmer, kWaistcoat);
    game.step(1);
    EXPECT_EQ(state(), "6000 65 | 0 1* 0* 1");
    EXPECT_EQ(soldFor(kLavender), 5560);
    player().sendVillagerChangeCloth(kCook, kWhites);
    game.step(1);
    EXPECT_EQ(state(), "6000 65 | 0 1* 0 1*");
    EXPECT_EQ(soldFor(kLavender), 5830);  // the buffs of both outfits are added

    loginAgain();
    EXPECT_EQ(state(), "6000 65 | 0 1* 0 1*");
    EXPECT_EQ(soldFor(kLavender), 5830);

    // The farmer changes back first, because a worn outfit is refused for sale, as the end of this
    // test shows.
    player().sendVillagerChangeCloth(kFarmer, "700003001");
    game.step(1);
    player().sendVillagerSellCloth(kWaistcoat);
    game.step(1);
    EXPECT_EQ(state(), "6800 65 | 0* 0 0 1*");
    EXPECT_EQ(soldFor(kLavender), 5670);
    // Nothing was refused up to here, so the single refusal counted below belongs to the sale of
    // the worn outfit.
    EXPECT_TRUE(game.phone().server.takeRefusals().empty());

    player().sendVillagerSellCloth(kWhites);  // the cook wears this outfit, so it can't be sold
    game.step(1);
    EXPECT_EQ(game.phone().server.takeRefusals().size(), 1u);
    EXPECT_EQ(account().count(LocalAccount::kWardrobe, toInt(kWhites)), 1);
}

TEST_F(Wardrobe, ClothesChangedOnAnotherPhoneShowWhenTheAppReturns)
{
    EXPECT_EQ(state(), "10000 100 | 0* 0 0* 0");
    // These edits go straight into the account without a request from the game, which has to pick
    // them up when it returns to the foreground.
    account().reward("VC", toInt(kWaistcoat), 2);
    findRecord(account().list("villagerInfo"), "villager", kFarmer)->set("clothSeq", kWaistcoat);
    findRecord(account().list("villagerInfo"), "villager", "700002")
        ->set("clothSeq", "700002002");  // harvest dress
    game.background();
    game.step(1);
    game.foreground();
    game.step(10);
    EXPECT_EQ(state(), "10000 100 | 0 2* 0* 0");
    EXPECT_FLOAT_EQ(store().getBuffData(kBuffSaleGold), 0.03f);
    // state() doesn't list the harvest dress, so this buff is what shows that it is worn.
    EXPECT_FLOAT_EQ(store().getBuffData(kBuffHarvestExp), 0.05f);
}
