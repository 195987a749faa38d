/*
 * Plays scenes in the town, the shop, the house and a friend's town against a simulated server
 * whose replies can be delayed, lost, altered or replaced. A test usually prepares the account,
 * restarts so that the game loads it, sets the delay and then acts with taps and steps of
 * simulated time. Many tests end in expectWhatTheServerHas, which lets the game settle before it
 * compares the two sides. The fixtures build on one another's kits: SlowServer can put the
 * server's own copy of an object into replies, and lookAway leaves the game while a request is
 * unanswered.
 */
#include "data/codes/TownCodes.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "house/Home.h"
#include "kit/Possessions.h"
#include "net/replies/Reply.h"
#include "net/transport/RequestManager.h"
#include "quest/events/LvUpView.h"
#include "shop/Shopper.h"
#include "town/ObjectJourneys.h"
#include "villager/Villagers.h"

// The player acts before the server has replied, or leaves the game meanwhile. Afterwards the screen must
// match the server's data.

namespace {

void setDelay(testkit::Town& town, float seconds) { town->phone().platform.script.replyDelay = seconds; }

// Removes the delay and gives the game up to 60 steps of 0.5 s, so 30 s, to become quiet; a game
// that never settles fails here instead of hanging the test. The comparison must come last,
// because work that is not yet reported would count as a difference.
void expectWhatTheServerHas(testkit::Town& town)
{
    setDelay(town, 0);
    for (int i = 0; i < 60 && !town->isQuiet(); ++i) town->step(0.5f);
    EXPECT_TRUE(town->isQuiet());
    // A test may end with windows open. Going back closes them one at a time, with a second for
    // each, and five attempts at most.
    for (int i = 0; i < 5 && !uiManager()->isTownTouchable(); ++i) {
        town->back();
        town->step(1);
    }
    EXPECT_TRUE(uiManager()->isTownTouchable()) << town->tree();
    EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
}

TEST_F(Villagers, AWishIsGrantedWithWhatWasJustHarvested)
{
    constexpr int kWheatField = 2;
    town.add(kWheatField, 20, 20, osComplete, -60, 3600);
    restartUnvisited();
    town->setRandom({999'999});
    Point toby = single(kToby, {19, 23});
    // Only 0.1 s passes before the villager is tapped, less than the 0.7 s after which work in the
    // town is reported. So the wish uses wheat that the server doesn't know about yet.
    town.tap(town.object(kWheatField), 0.1f);
    town->tap(toby.x, toby.y);
    town->step(4);
    EXPECT_EQ(dataManager()->existItemInInven("10002"), 1) << "of two";
    // A refusal here could mean that the wish reached the server before the harvest that pays for
    // it.
    EXPECT_TRUE(town->phone().server.takeRefusals().empty());
    expectWhatTheServerHas(town);
}

// Puts the villager on the main road, and returns the pixel of the villager.
Point standAt(testkit::Town& town, Villager& villager, float col)
{
    constexpr float kRow = 8;
    villager.setLocOnTile({col, kRow});
    uiManager()->villagerZOrder(&villager);
    villager.waiting();
    // The view goes to column 12 whatever the villager's column is. So the pixels of several
    // villagers placed one after the other belong to the same view, and can be tapped later
    // without moving it.
    town.look(12, kRow);
    return toGL(villager.convertToWorldSpace({0, 10}));
}

// Each wish is reported 0.2 s after its click.
TEST_F(Villagers, EveryClickCountsWhenTheWishesAreGrantedInTurn)
{
    town.put("inven", kWheat, 1);
    restartUnvisited();
    setDelay(town, 0.3f);
    // Column -20 is 32 columns from the middle of the view, which keeps this villager out of the
    // way of the taps.
    standAt(town, *villager(kLena), -20);
    const Point places[] = {standAt(town, *villager(kOskar), 6), standAt(town, *villager(kToby), 18)};
    town->step(1);
    // With the report after 0.2 s and the reply 0.3 s later, the first answer comes at 0.5 s. The
    // second tap at 0.4 s therefore falls into the open request.
    for (Point at : places) town->tap(at.x, at.y), town->step(0.4f);
    EXPECT_FALSE(villager(kOskar)->getActionMode());
    // The only wheat has been given away. An item of which none is left has no entry, so null is
    // expected rather than a count of 0.
    EXPECT_EQ(dataManager()->getInvenData(kWheat), nullptr);
    expectWhatTheServerHas(town);
}

TEST_F(Villagers, EveryClickOnAHeartInAFriendsTownCounts)
{
    uiManager()->setMenuMode(MenuMode::kFriendTown);
    gameManager()->showFriendTown("2002");
    town->step(4);
    const auto friends = villagerManager()->getVillagers();
    const int before = dataManager()->getHeartActionCount();
    setDelay(town, 0.3f);
    // All villagers are moved out of view first, so that none of them stands in front of the two
    // that are tapped.
    for (auto& one : friends) standAt(town, *one, -20);
    const Point places[] = {standAt(town, *friends[0], 6), standAt(town, *friends[1], 18)};
    for (Point at : places) town->tap(at.x, at.y), town->step(0.3f);
    // Each click has to cost exactly one action, even though the second comes before the first is
    // settled.
    EXPECT_EQ(dataManager()->getHeartActionCount(), before - 2);
    town->tap("gnvFriend_btnBackhome_D");  // before the last reply
    town->step(4);
    expectWhatTheServerHas(town);
}

class SlowServer : public ObjectJourney {
protected:
    // Reads the objects of town "1" from the server's account and parses them anew on each call,
    // so changing the result leaves the account as it is. Returns the first object with this id,
    // or null if the server has none.
    Ref<MapObj> atServer(int id)
    {
        for (auto& text : all<String>(town.account().town("1")->array("mapInfo"))) {
            Ref<MapObj> object = MapObj::mapObjWithString(text->get());
            if (object->getObjID() == id) return object;
        }
        return nullptr;
    }
    // From now on each reply contains this object as the server has it, with its end `later` seconds later.
    void replyWith(int id, int64_t later = 0)
    {
        // The object is looked up when a reply is made, not when replyWith is called. So a test
        // may call this before the server knows the object; until then replies pass unchanged. The
        // function stays in force until a test replaces or clears it.
        town->phone().server.tamper = [=, this](std::string& reply) {
            const Ref<MapObj> object = atServer(id);
            if (!object) return;
            object->setEndTime(object->getEndTime() + later);
            const Ref<Dictionary> envelope = JsonUtil::parse(reply);
            envelope->dictionary("data")->set("obj", listOf(make<String>(object->getObjectString())));
            reply = JsonUtil::makeString(envelope);
        };
    }
};

TEST_F(SlowServer, ALateReplyDoesNotGiveTheSeedsPriceBack)
{
    constexpr int kCorn = 1, kPrice = 5;
    town.set("gold", 2 * kPrice).add(kCorn, 20, 20, osComplete, -60, 3600).restart();
    setDelay(town, 0.3f);
    town.tap(town.object(kCorn), 0);
    town.tap(town.objectAt(13, 3), 0.3f);
    press("Corn", 0.1f);
    town.tap(town.objectAt(13, 3), 1);
    // One seed of the two that the gold allows has been bought, so 10 - 5 = 5 is left. The harvest
    // is answered after this sowing but with the gold from before it; taking that over would show
    // 10 again.
    EXPECT_EQ(dataManager()->getUserGold(), kPrice);
    town.tap(town.objectAt(15, 3), 1);
    town.tap(town.objectAt(17, 3));
    // The second sowing used the last 5 gold, so the third field must stay empty. Had either price
    // been given back, it would have been sown.
    EXPECT_EQ(stateOf(town.objectAt(17, 3)), osEmpty);
    press("notifNpc_btnOk_D");  // OK in the alert about missing gold
    expectWhatTheServerHas(town);
}

TEST_F(SlowServer, ABuildingThatLooksReadyIsReadyForTheServer)
{
    constexpr int kBakery = 402;
    town.set("lv", 12).set("gold", 99'999).restart();
    press("gnv_btnShop_D");
    press("gnv_btnShop_tip_btnShop_D");
    press("Shop_Menu_Tab_02");
    press("Bakery");
    // The drag is a distance in tiles, so it is the target, column 16 and row 20, less the place
    // where the shop put the building.
    town.drag(16 - town.object(kBakery)->getMapObj()->getCol(),
              20 - town.object(kBakery)->getMapObj()->getRow());
    press("edit_circleBtnOk_D");
    // This is the end as the game reckons it at the purchase. After the restart the same object
    // comes from the server, so equal times show that both sides agree on when it is ready.
    const int64_t ready = town.object(kBakery)->getMapObj()->getEndTime();
    town.wait(3 * kMinute);
    if (town->shows("edit_btnFinish_D")) press("edit_btnFinish_D");
    town->step(1);
    town.restart();
    EXPECT_EQ(town.object(kBakery)->getMapObj()->getEndTime(), ready);
}

// The clock jumps after the crop was drawn, so that the player taps an outdated picture.
TEST_F(SlowServer, AfterADeclinedActionTheCropAndGoodsMatchTheServer)
{
    constexpr int kCorn = 1;
    // The expiry is relative to the start and the leap moves the clock after the crop is drawn. In
    // the first case the crop withered 10 s ago, but going back an hour makes it ripe again. In
    // the second it had an hour left, and a leap of two hours makes it withered for an hour.
    const struct {
        const char* name;
        int64_t expiry, leap;
        int state;
    } cases[] = {{"swept, but it hasn't withered yet", -10, -kHour, osComplete},
                 {"harvested, but it has withered", kHour, 2 * kHour, osWither}};
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        town.account().spendDaily("help", 1);  // otherwise a neighbour would revive the crop
        town.clear().add(kCorn, 13, 3, osComplete, -2 * kHour, one.expiry).restart();
        const Point crop = town.pixelOf(12.5f, 2.5f);
        town->setClock(Clock::now().seconds + one.leap);
        // The pixel was worked out before the clock jumped, and no step lies between the jump and
        // the tap that would let the game redraw the crop.
        town->tap(crop.x, crop.y);
        town->step(8);
        EXPECT_EQ(stateOf(town.object(kCorn)), one.state);
        // A harvest that was declined must not leave its goods behind.
        EXPECT_EQ(goods(2103), 0);
        expectWhatTheServerHas(town);
    }
}

// The shop stays open while the player is away. So the return asks only for the time, which comes last.
TEST_F(SlowServer, AnActionDeclinedWhileThePlayerIsAwayIsUndone)
{
    constexpr int kCorn = 1;
    town.account().spendDaily("help", 1);  // otherwise a neighbour would revive the crop
    town.clear().add(kCorn, 13, 3, osComplete, -2 * kHour, kHour).restart();
    const Point crop = town.pixelOf(12.5f, 2.5f);
    town->setClock(Clock::now().seconds + 2 * kHour);  // it has withered, but the picture is outdated
    town->tap(crop.x, crop.y);
    uiManager()->openShop();
    setDelay(town, 2);
    // No time has passed since the tap, so the harvest is still unreported when the player leaves.
    // The server, whose clock says that the crop withered an hour ago, declines it.
    town->background();
    town->foreground();
    town->step(8);
    expectWhatTheServerHas(town);
}

// --- A server whose replies contain the objects as it has them

TEST_F(SlowServer, TheTimesOfTheServerCountForWhatIsSownAndBought)
{
    constexpr int kCorn = 1, kBakery = 402;
    constexpr int64_t kLater = 250;
    town.set("lv", 12).set("gold", 99'999).restart();
    auto sow = [&] {
        town.tap(town.objectAt(13, 3));
        press("Corn");
        town.tap(town.objectAt(13, 3));
    };
    auto buy = [&] {
        // Places the bakery directly, without going through the shop's windows, since only the
        // report of the purchase matters here.
        uiManager()->placeShopItem(MapObj::mapObjWithID(kBakery).get());
        town.object(kBakery)->placeOK();
    };
    const std::pair<int, std::function<void()>> cases[] = {{kCorn, sow}, {kBakery, buy}};
    for (auto& [id, place] : cases) {
        SCOPED_TRACE(id);
        place();
        // The extra 250 s make the server's time differ from the one the game reckons itself, so
        // the comparison can't succeed by chance.
        replyWith(id, kLater);
        // Forgets the requests so far, because the check for getRecentData is about those that
        // follow the end of editing.
        town->requests();
        press("edit_btnFinish_D", 1);
        ASSERT_TRUE(atServer(id));
        EXPECT_EQ(town.object(id)->getMapObj()->getEndTime(), atServer(id)->getEndTime() + kLater);
        EXPECT_FALSE(town.asked("getRecentData")) << "loads the town anew";
        // Without this, replies in the next case would still carry the corn.
        town->phone().server.tamper = {};
    }
}

// The reply to the harvest arrives after the tree was watered, and says that it needs water.
TEST_F(SlowServer, AReplyThatIsOlderThanThePlayersWorkDoesNotReloadTheTown)
{
    constexpr int kTree = 201;
    town.clear().add(kTree, 20, 20, osComplete, -60).restart();
    replyWith(kTree);
    setDelay(town, 2);
    town.tap(town.object(kTree), 2);
    EXPECT_EQ(stateOf(town.object(kTree)), osWater);
    // The harvest is reported at 0.7 s and answered at 2.7 s. The tree is watered at 2 s and the
    // step ends at about 2.5 s, so the answer that still asks for water comes when the game is
    // already past that state.
    town.tap(town.object(kTree), 0.5f);
    EXPECT_EQ(stateOf(town.object(kTree)), osSeed);
    town->requests();
    expectWhatTheServerHas(town);
    EXPECT_FALSE(town.asked("getRecentData")) << "loads the town anew";
}

TEST_F(SlowServer, TheTimesOfTheServerCountAlsoWhenThePlayerHasGoneOn)
{
    constexpr int kCorn = 1, kWheatField = 2;
    constexpr int64_t kLater = 250;
    town.add(kWheatField, 20, 20, osComplete, -60, kHour).restart();
    town.tap(town.objectAt(13, 3));
    press("Corn");
    town.tap(town.objectAt(13, 3));
    replyWith(kCorn, kLater);
    setDelay(town, 0.5f);
    press("edit_btnFinish_D", 0.1f);
    // The reply to the sowing is already made, though it takes 0.5 s to arrive. Clearing the
    // function now leaves that reply altered and the one to the wheat harvest plain.
    town->phone().server.tamper = nullptr;
    town.look(16, 12);
    town.tap(town.object(kWheatField), 3);
    EXPECT_EQ(town.object(kCorn)->getMapObj()->getEndTime(), atServer(kCorn)->getEndTime() + kLater);
}

TEST_F(SlowServer, ASowingThatTheServerDeclinesIsUndone)
{
    constexpr int kCorn = 1;
    // Keeps the field as it was before the sowing, to be sent back as the server's view of it.
    const std::string field = town.objectAt(13, 3)->getMapObj()->getObjectString();
    town.tap(town.objectAt(13, 3));
    press("Corn");
    town.tap(town.objectAt(13, 3));
    // The reply reports success, yet its object is still the empty field. So the game has to
    // notice the refusal from the object and not from "retv".
    town->phone().server.replyOnce("actSow", formatText(R"({"retv":"true","data":{"obj":["%s"]}})", field));
    press("edit_btnFinish_D");
    town->step(8);
    EXPECT_FALSE(town.object(kCorn));
    expectWhatTheServerHas(town);
}

// --- Going on before the reply arrives

// The second finger lands before the first request shows the waiting indicator.
TEST_F(SlowServer, ALateReplyOpensNoWindowOverANewerOne)
{
    using enum Window;
    // The profile has no button name here; a null name stands for the fixed pixel 50, 50 below.
    const char *profile = nullptr, *trade = "gnv_btnTrade_D", *weekly = "gnv_btnWeekly_D";
    const struct {
        Window late, newer;
        const char *first, *second;
    } cases[] = {{WeeklyQuest, TradeShop, weekly, trade},
                 {MyProfile, TradeShop, profile, trade},
                 {MyProfile, WeeklyQuest, profile, weekly}};
    town.set("lv", 30).restart();
    auto placeOf = [&](const char* button) {
        const Node* node = town->find(button);
        return node ? toGL(node->convertToWorldSpace(fromMiddle(0, 0).on(node))) : Point();
    };
    for (auto& it : cases) {
        SCOPED_TRACE(formatText("%d over %d", int(it.late), int(it.newer)));
        const Point first = !it.first ? Point{50, 50} : placeOf(it.first), second = placeOf(it.second);
        setDelay(town, 2);
        town->down(0, first.x, first.y);
        town->down(1, second.x, second.y);
        town->up(0, first.x, first.y);
        town->step(0.1f);
        EXPECT_FALSE(uiManager()->isShown(it.late));
        // The newer window gets its reply at once, while the older one is still due after 2 s,
        // well within the 4 s stepped below. It must then be dropped rather than open on top.
        setDelay(town, 0);
        town->up(1, second.x, second.y);
        town->step(4);
        EXPECT_TRUE(uiManager()->isShown(it.newer));
        EXPECT_FALSE(uiManager()->isShown(it.late));
        // Closes the window that was opened, so that the next case starts from the bare town.
        town.restart();
    }
}

// The work in the town is reported 0.7 s after a click, so the next one often comes during the report.
TEST_F(SlowServer, EveryClickOfASteadyHarvestCounts)
{
    constexpr int kCorn = 1, kRows[] = {8, 12, 16, 20};
    town.clear();
    for (int row : kRows) town.add(kCorn, 20, row, osComplete, -60, 3600);
    town.restart();
    setDelay(town, 0.3f);
    // A click is reported after 0.7 s and answered at 1 s, so the next click at 0.8 s falls
    // exactly between the two.
    for (int row : kRows) town.tap(town.objectAt(20, row), 0.8f);
    for (int row : kRows) EXPECT_EQ(stateOf(town.objectAt(20, row)), osEmpty) << row;
    expectWhatTheServerHas(town);
}

// If the line is dead, all that the player does after the first report is undone.
TEST_F(SlowServer, OnALineThatHasGoneQuietThePlayerWaits)
{
    constexpr int kCorn = 1;
    const auto waits = [] { return uiManager()->isOpen(Window::Indicator); };
    town.add(kCorn, 20, 20, osComplete, -60, kHour).restart();
    setDelay(town, 9);
    town.tap(town.object(kCorn), 4);
    // The report goes out at 0.7 s and its reply comes at about 9.7 s. After 4 s the silence is
    // still short enough to go on, after 7 s the indicator has to be up, and after 11 s the reply
    // has removed it.
    EXPECT_FALSE(waits());
    town->step(3);
    EXPECT_TRUE(waits());
    town->step(4);
    EXPECT_FALSE(waits());
}

// A distant server answers one request after the other.
TEST_F(SlowServer, WhileRepliesComeThePlayerGoesOnHoweverManyAreOpen)
{
    constexpr int kCorn = 1, kRows[] = {8, 12, 16, 20};
    town.clear();
    for (int row : kRows) town.add(kCorn, 20, row, osComplete, -60, kHour);
    town.restart();
    float delay = 0;
    for (int row : kRows) {
        // The taps are 1 s apart and each delay is 3 s longer than the last, so the replies come
        // at about 3.7, 7.7, 11.7 and 15.7 s. The last request is open for 12 s, but no silence
        // lasts longer than 4 s. So the indicator has to depend on the time since the last reply,
        // not on the age or number of requests.
        setDelay(town, delay += 3);
        town.tap(town.objectAt(20, row), 1);
    }
    for (int second = 0; second < 12; ++second, town->step(1))
        EXPECT_FALSE(uiManager()->isOpen(Window::Indicator)) << second;
    expectWhatTheServerHas(town);
}

TEST_F(SlowServer, AFieldCanBeWateredWhileTheSowingIsReported)
{
    constexpr int kCorn = 1;
    town.tap(town.objectAt(13, 3));
    press("Corn");
    town.tap(town.objectAt(13, 3));
    // The server's copy in the reply to the sowing still needs water, while the player has watered
    // the field by the time it arrives.
    replyWith(kCorn);
    setDelay(town, 1);
    press("edit_btnFinish_D");
    town->requests();
    town.tap(town.object(kCorn));
    EXPECT_EQ(stateOf(town.object(kCorn)), osSeed);
    expectWhatTheServerHas(town);
    EXPECT_FALSE(town.asked("getRecentData")) << "loads the town anew";
}

TEST_F(SlowServer, TheSignToTheNextTownCountsRightAfterAHarvest)
{
    constexpr int kCorn = 1;
    town.set("lv", 20).set("cash", 100).clear().add(kCorn, 12, 16, osComplete, -60, kHour).restart();
    userState()->openMultiTown(kFirstExtraTownId, true);
    town->step(1);
    town.restart();
    // Brings the crop and the sign into one view, so that both can be tapped without moving it in
    // between.
    town.look(15, 16);
    setDelay(town, 0.3f);
    const Point crop = town.pixelOf(11.5f, 15.5f);
    town->tap(crop.x, crop.y);
    // The sign is tapped after 0.3 s, before the harvest is reported at 0.7 s. Changing towns must
    // therefore not discard the work that is still waiting.
    town->step(0.3f);
    EXPECT_TRUE(town->tap("multiSign_L_multi"));
    town->step(4);
    EXPECT_EQ(dataManager()->getTownObjID(), kFirstExtraTownId);
    EXPECT_GT(goods(2103), 0);
    expectWhatTheServerHas(town);
}

// --- Leaving the game before the reply arrives

TEST_F(SlowServer, ATownRequestedBeforeLeavingAgainIsNeverShown)
{
    auto awaitsReply = [] { return !gameManager()->getRequestManager()->isIdle(); };
    setDelay(town, 9);
    town->background();
    town->foreground();
    town->step(1);
    EXPECT_TRUE(awaitsReply());
    town->background();
    EXPECT_FALSE(awaitsReply()) << "its reply would lack what the player does after the second return";
    town->foreground();
    // Longer than the delay of 9 s, so that the town asked for after the second return arrives
    // within this step.
    town->step(12);
    expectWhatTheServerHas(town);
}

TEST_F(SlowServer, WhatIsDoneRightAfterTheReturnIsNotLost)
{
    constexpr int kCorn = 1;
    town.add(kCorn, 20, 20, osWater).restart();
    uiManager()->openShop();
    town->step(1);
    const Point corn = town.pixelOf(19.5f, 19.5f);
    town->background();
    setDelay(town, 2);
    town->foreground();
    town->back();  // closes the shop before the game has logged in again
    town->step(0.5f);
    // The login is still unanswered, 0.5 s into a delay of 2 s. If the game then showed a town
    // from before this tap, the watering would be lost.
    town->tap(corn.x, corn.y);
    town->step(8);
    expectWhatTheServerHas(town);
}

// The server has declined an action, so the town is being loaded again under the player's shop.
TEST_F(SlowServer, WhoLeavesTheGameWhileATownLoadsFindsATown)
{
    uiManager()->openShop();
    town->step(1);
    setDelay(town, 2);
    reply::goHome();
    town->step(0.5f);
    // The load began 0.5 s ago and takes at least 2 s, so the player leaves in the middle of it.
    // The return has to start a load that ends, or the loading scene would stay.
    town->background();
    town->foreground();
    town->step(8);
    EXPECT_FALSE(uiManager()->hasLoadingScene());
    expectWhatTheServerHas(town);
}

// The shop was still closing when the message came. While something is being placed, a return doesn't load
// the town anew, so only the message leads to a login.
TEST_F(SlowServer, TheMessageAboutALostReplyOutlivesAReturnToWhatIsBeingPlaced)
{
    constexpr int kTree = 201, kPond = 638;
    town.set("lv", 4).set("gold", 9999).add(kTree, 20, 20, osWater).restart();
    town->phone().platform.script.repliesToLose = 1;
    town.tap(town.objectAt(20, 20), 5);
    ASSERT_TRUE(town->shows("notifNpc_btnOk_D"));
    uiManager()->placeShopItem(MapObj::mapObjWithID(kPond).get());
    town->background();
    town->foreground();
    town->step(1);
    // Confirming the message leads to the start screen, whose button logs in. That login fetches
    // the town anew, so that both sides agree again.
    press("notifNpc_btnOk_D", 5);
    press("StartHold_btnStart_D", 10);
    expectWhatTheServerHas(town);
}

// The new level was reached while the player placed the pond, and is announced afterwards.
TEST_F(SlowServer, ANewLevelDoesNotCoverTheMessageAboutALostReply)
{
    constexpr int kPond = 638;
    town.set("lv", 4).set("gold", 9999).restart();
    uiManager()->placeShopItem(MapObj::mapObjWithID(kPond).get());
    uiManager()->levelUpEvent();
    town.object(kPond)->placeOK();
    town->phone().platform.script.repliesToLose = 1;
    setDelay(town, 1);
    town->background();
    town->foreground();
    town->step(1.5f);
    EXPECT_TRUE(town->shows("notifNpc_btnOk_D"));
    EXPECT_FALSE(uiManager()->getLvUpView()->isShown());
    town->background();  // closes the message
    town->foreground();
    town->step(4);
    // The announcement was held back behind the message and not dropped, so it has to appear once
    // the message is gone.
    EXPECT_TRUE(uiManager()->getLvUpView()->isShown());
    expectWhatTheServerHas(town);
}

// Leaves 0.1 s after the caller's tap, while its reply takes 2 s, so the request is unanswered
// when the game goes to the background. The last 10 s leave room for the return and all that it
// loads.
void lookAway(testkit::Town& town)
{
    setDelay(town, 2);
    town->step(0.1f);
    town->background();
    town->step(0.5f);
    town->foreground();
    town->step(10);
}

class AwayFromTheShop : public Shopper {
protected:
    void expectThatItWasBought()
    {
        // Closes the cards that show what was received, one after the other. The loop ends at the
        // first tap that finds no button, or after five cards.
        for (int cards = 0; cards < 5 && town->tap("getItem_btnOk_D"); ++cards) town->step(1);
        expectWhatTheServerHas(town);
    }
};

TEST_F(AwayFromTheShop, ABoxBoughtBeforeLeavingTheGameIsOpenedOnReturn)
{
    begin(750);
    openBoxes();
    const Point buy = buttonOf("Garden box", "ranbox_btnBuy");
    setDelay(town, 2);
    // Fixes the draw, so that the content of the box is known and can be looked for after the
    // return.
    town->setRandom({0});
    town->tap(buy.x, buy.y);
    lookAway(town);
    EXPECT_TRUE(town->shows("Flower pot"));
    expectThatItWasBought();
    EXPECT_GT(stored(610), 0);
}

TEST_F(AwayFromTheShop, ATradeIsCompletedWhileThePlayerIsAway)
{
    town.put("storage", 610, 4);
    begin(200);
    tap("gnv_btnTrade_D");
    press("Stone duck", "recy_itemBtnInfo");
    setDelay(town, 2);
    town->tap("recycle_detailBtnBuy_D");
    lookAway(town);
    expectThatItWasBought();
    // The trade takes three of the four stored objects and gives one new one, so one of each is
    // left. A trade carried out twice or not at all would show in either number.
    EXPECT_EQ(std::pair(stored(2406), stored(610)), std::pair(1, 1));
}

class AwayFromHome : public Home {};

TEST_F(AwayFromHome, ListedGoodsLeaveTheInventoryWhileThePlayerIsAway)
{
    town.set("lv", 15).put("inven", kCorn, 32).restart();
    openGoods();
    pressGoods(kCorn);
    press("sell_Menu_Tab_02");
    setDelay(town, 2);
    town->tap("sell_selfMarket_btnAdd_D");
    lookAway(town);
    EXPECT_LT(held(kCorn), 32);
    expectWhatTheServerHas(town);
}

TEST_F(AwayFromHome, AUsedCouponGivesItsTicketsWhileThePlayerIsAway)
{
    constexpr int kFiveTickets = 404011;
    town.account()
        .list("couponbook")
        ->add(formatText("7001|%d|5|A|1|%d", kFiveTickets, Clock::now().seconds + 9999));
    // The coupon was added to the server's account only, so the game has to load it anew before
    // the list can show it.
    town.restart();
    openHouse("MyHouse_Menu_Tab_05");
    press("coupon_btnUse_D");
    setDelay(town, 2);
    town->tap("notifSelect_btnOk_D");
    lookAway(town);
    expectWhatTheServerHas(town);
}

}  // namespace
