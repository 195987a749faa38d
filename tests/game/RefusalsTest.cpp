/*
 * Has the server refuse or lose the game's requests and checks that the game and the server agree
 * again afterwards. The fixture prepares an account in which the acts are possible, and
 * expectUndone takes them one by one: arm the refusal, play the act, recover, compare. The other
 * tests cover error codes with a way back of their own and replies that get lost. The cases of a
 * test share one town, so each must leave it usable for the next.
 */
#include "data/codes/HouseCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Start.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/records/social/FriendItem.h"
#include "data/store/SocialManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/Home.h"
#include "kit/Possessions.h"
#include "quest/model/QuestManager.h"
#include "town/objects/TillhavenObject.h"

namespace {

constexpr int kCornField = 1, kAppleTree = 201, kBakery = 402, kBench = 611, kThemePark = 561;

// Refuses one act after another. Each is done as the windows do it, with what they change beforehand. The
// tests of boxes, trades, landmarks, house skins and the restaurant refuse the acts of those windows.
class Refusals : public Home {
protected:
    struct Case {
        const char* act;
        std::function<void()> play;
    };

    Refusals()
    {
        town.setFrameRate(15);
        town.set("lv", 35).set("gold", 9'000'000).set("cash", 5000).set("heart", 30);
        town.put("inven", kCorn, 90).put("storage", kBench, 3);
        // Each object stands in the state that its act needs: the corn is ripe for the harvest,
        // the tree waits for water, the bakery is still at work for completeNow and the theme park
        // is built for upgradeFactory. The game sees all this after the restart below.
        town.add(kCornField, 3, 17, osComplete, -10, 86'400)
            .add(kAppleTree, 3, 20, osWater)
            .add(kBench, 6, 17);
        town.add(kBakery, 10, 20, osSeed, 3600, 86'400).add(kThemePark, 14, 20, osCompleteBuilding);
        town.restart();
    }

    // Closes the message, and logs in again if the game asks for it.
    void recover()
    {
        // Actions on the field wait in the queue for a moment, so this gives them time to leave
        // and the reply time to arrive.
        town->step(1.5f);
        for (int i = 0; i < 60; ++i) {
            // One tap in each round: the start button is tried just when there is no message to
            // close. After a tap, or while the town is still busy, the loop waits another second.
            // In a quiet town it closes the windows and, if the town still can't be touched, goes
            // one step back. After 60 rounds it gives up.
            const bool goesOn = town->tap("notifNpc_btnOk_D") || town->tap("StartHold_btnStart_D");
            town->step(1);
            if (goesOn || !town->isQuiet()) continue;
            town.closeWindows();
            if (uiManager()->isTownTouchable()) return;
            town->back();
        }
        ADD_FAILURE() << "the town doesn't come back:\n" << town->tree();
    }

    void expectUndone(std::initializer_list<Case> cases)
    {
        for (auto& [act, play] : cases) {
            SCOPED_TRACE(act);
            // Must come before the act, as the refusal is meant for the next request of this name.
            refuseOnce(act);
            town->requests();
            play();
            recover();
            // Without this check a case whose act never got as far as a request would pass,
            // because there would be nothing to undo.
            EXPECT_TRUE(town.asked(act));
            town->phone().server.dropReplies();
            EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
            EXPECT_EQ(favorites(), atServer("favorites"));
        }
    }

    static int favorites() { return dataManager()->getFavoriteList()->count(); }
    int atServer(const char* list) const { return town.account().list(list)->count(); }
    static std::string someFriend() { return dataManager()->getFriendsInfo()->at<FriendItem>(0)->getFUid(); }
    static void mark(const std::string& player, const char* flag)
    {
        const Ref<Array> marks = listOf({record({{"fuid", player}, {"flag", flag}})});
        socialManager()->requestSetFavorite(marks);
    }
    // Backgrounds and tiles are changed by the same steps, so the caller passes the method that
    // differs. The selection is set first, as it is when the player picks from the shop.
    static void changeScenery(int id, void (UserStateManager::*change)(MapObj*, int))
    {
        Ref<MapObj> scenery = MapObj::mapObjWithID(id);
        uiManager()->setSelectedShopInfo(scenery);
        (userState()->*change)(scenery, MenuMode::kPlace);
    }
};

TEST_F(Refusals, ARefusedActInTheTownIsUndone)
{
    constexpr int kCoast = 1002, kAutumn = 1102, kLargerTown = 8126, kPayGold = 0;
    expectUndone({
        {"fieldActs", [&] { town.tap(town.object(kCornField)); }},
        {"fieldActs", [&] { town.tap(town.object(kAppleTree)); }},
        {"actSow",
         [&] {
             town.tap(town.objectAt(13, 3));
             press("Corn");
             town.tap(town.objectAt(13, 3));
             press("edit_btnFinish_D");
         }},
        {"fieldEdit", [&] { userState()->addItemToStorage(town.object(kBench)), userState()->fireAll(); }},
        {"fieldEdit", [&] { userState()->sellFieldItem(town.object(kBench), 10), userState()->fireAll(); }},
        {"buyItems",
         [&] {
             uiManager()->placeShopItem(MapObj::mapObjWithID(kBench).get());
             town.object(kBench)->placeOK();
             uiManager()->releaseEditMode();
         }},
        {"sellUserItems",
         [] {
             userState()->sellInvenItem(MapObj::mapObjWithMapObj(dataManager()->getInvenData(kCorn)).get(),
                                        9);
         }},
        {"sellUserItems", [] { userState()->sellStorageItem(dataManager()->getStorageData(kBench, 0), 1); }},
        {"completeNow", [&] { userState()->completeNow(town.object(kBakery)); }},
        {"upgradeFactory", [&] { userState()->upgradeFactory(town.object(kThemePark)->getMapObj(), true); }},
        {"changeBG", [] { changeScenery(kCoast, &UserStateManager::changeBackground); }},
        {"changeTile", [] { changeScenery(kAutumn, &UserStateManager::changeTownTile); }},
        {"extendMap", [] { userState()->extendMap(MapObj::mapObjWithID(kLargerTown).get()); }},
        {"upgradeHome", [] { userState()->upgradeMyHouse(kPayGold); }},
        {"openMultiTown", [] { userState()->openMultiTown(kFirstExtraTownId, true); }},
        {"exchangeitems", [] { userState()->requestExchangeItem(402010); }},
        {"rewardVillagerTouch", [] { userState()->rewardVillagerTouch("700002", 3, "H", 3); }},
    });
}

TEST_F(Refusals, ARefusedActWithPeopleIsUndone)
{
    expectUndone({
        {"favorite", [] { mark(someFriend(), "Y"); }},
        {"endRelation2", [] { socialManager()->delFriend(someFriend()); }},
        {"addFriend2", [] { socialManager()->addFriend("2016", "Noor"); }},
        {"setBlock", [] { socialManager()->setBlock(someFriend(), "add", true, false, false); }},
        {"villagerOnOff",
         [&] {
             for (auto* button :
                  {"gnv_btnTool_D", "gnv_ex_btnAlbum_D", "Oskar", "albumProfile_chkBox_D", "C_btnClose_D"})
                 press(button);
         }},
        {"buyCloth", [] { userState()->sendVillagerBuyCloth("700002002"); }},
        {"setmarket", [] { userState()->requestRegiMarketItem(kCorn, 0, 300, 10, 1, ""); }},
        {"buymarketslot", [] { userState()->requestAddMarketSlot(dataManager()->getUserID(), 0); }},
        {"visitGetHeart",
         [&] {
             visit("Tom");
             userState()->visitGetHeart(dataManager()->getVillagerData()->at<Dictionary>(0)->text("villager"),
                                        "H", 1);
             // The refusal arrives while the player is still at the friend's. The way home comes
             // before the comparison, which is about the player's own town.
             town->step(1);
             press("gnvFriend_btnBackhome_D");
             town->step(3);
         }},
        {"buymarket",
         [&] {
             visit("Tom");
             auto* offer = dataManager()->getRegiMarketDataList()->at<MarketItemdata>(1);
             userState()->requestBuyMakrketItem(offer->getMkid(), "Tom", offer->getObjSeq(), offer->getQty(),
                                                BuyPlace::kFriendsStall, "", offer->getUID(), nullptr);
         }},
    });
}

TEST_F(Refusals, MaintenanceAndAClosedAccountLeadToTheirOwnWayBackAlsoFromAnActOnTheField)
{
    const std::string said = "Back at noon",
                      noConnection = dataManager()->getDefineString(StartText::kNoConnection);
    // The server sends the same message with each code, but not each code shows it: ER000 brings
    // the game's own text about the connection, and ER100 no message at all. ERLIMIT is the one
    // that also logs the device out.
    const struct {
        const char* code;
        std::string shown;  // "": the login begins at once
        bool logsOut;
    } cases[] = {{"ER005", said, false},   {"ER000", noConnection, false}, {"ER100", "", false},
                 {"ERLOGIN", said, false}, {"ERBLOCK", said, false},       {"ERLIMIT", said, true}};
    for (auto& [code, shown, logsOut] : cases) {
        SCOPED_TRACE(code);
        replyOnce("fieldEdit", record({{"errcode", code}, {"message", said}}), false);
        // Empties the list of commands, so that the logout counted below belongs to this code and
        // not to the one before.
        town->commands();
        // fireAll sends the queue at once. The same bench is stored in each round, which works
        // because the round before has brought it back.
        userState()->addItemToStorage(town.object(kBench)), userState()->fireAll();
        town->step(1.5f);
        EXPECT_EQ(town->shows("notifNpc_btnOk_D"), !shown.empty());
        EXPECT_TRUE(shown.empty() || town->shows(shown));
        recover();
        EXPECT_EQ(testkit::countStarting(town->commands(), "device_logout"), logsOut);
        EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
    }
}

TEST_F(Refusals, TheBubblesOverTheTownReturnWhenTheMessageCloses)
{
    refuseOnce("exchangeitems");
    userState()->requestExchangeItem(402010);
    town->step(1);
    ASSERT_TRUE(town->shows("notifNpc_btnOk_D"));
    // While the message is open the tree has no bubble. This makes the last check worth something:
    // the bubble must really have come back.
    EXPECT_FALSE(town.object(kAppleTree)->getStatePanel());
    town->back();
    town->step(1);
    EXPECT_TRUE(town.object(kAppleTree)->getStatePanel());
}

TEST_F(Refusals, AHeartFromAVisitCountsAlsoWhenTheReplyGetsLost)
{
    visit("Tom");
    // Here the request itself arrives and just its reply is lost. If the server has counted the
    // heart, a game that simply took it back would differ from the server.
    town->phone().platform.script.repliesToLose = 1;
    userState()->visitGetHeart(dataManager()->getVillagerData()->at<Dictionary>(0)->text("villager"), "H", 1);
    recover();
    EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
}

// After a lost reply the server may have carried out the report. It would credit recovered goods twice.
TEST_F(Refusals, WhatTheGameReportsByItselfIsSentOnceMoreUnlessThatCouldCreditGoodsTwice)
{
    auto nothing = make<Array>(), oneAction = make<Array>();
    oneAction->add(make<String>("17"));
    const struct {
        const char* act;
        std::function<void()> report;
        // Sending the list of actions again does no harm, so it goes out twice. The recovery goes
        // out once, because the server may already have credited the goods.
        size_t sentWhenReplyIsLost;
    } kReports[] = {
        {"setVillActList",
         [&] { userState()->villagerActListRequest(oneAction, nothing, "0", "1700000000"); }, 2},
        {"recovery", [&] { userState()->sendRecover(nothing, nothing); }, 1},
    };
    for (auto& [act, report, sentWhenReplyIsLost] : kReports) {
        SCOPED_TRACE(act);
        refuseOnce(act);
        town->requests();
        report();
        town->step(1);
        // A refused report was certainly not carried out, so both kinds are sent again: the first
        // try and one more make 2.
        EXPECT_EQ(testkit::sent(town.game(), act).size(), 2u) << "after a refusal";
        town->phone().platform.script.repliesToLose = 1;
        report();
        town->step(1);
        EXPECT_EQ(testkit::sent(town.game(), act).size(), sentWhenReplyIsLost) << "after a lost reply";
        EXPECT_TRUE(uiManager()->isTownTouchable());
    }
    EXPECT_TRUE(contains(town.account().root()->dictionary("villActList")->text("villAllList"), "17"));
}

}  // namespace
