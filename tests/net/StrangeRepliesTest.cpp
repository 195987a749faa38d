/*
 * Runs the whole game against the test phone's server and swaps single replies for damaged,
 * incomplete or foreign ones. A test arms the server with replyOnce for one act, sends the
 * request, and steps the game so that the reply is handled. Afterwards the player must be able to
 * go on: no waiting indicator stays, or an error message leads through the login back into the
 * town.
 */
#include <gtest/gtest.h>

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Start.h"
#include "data/files/AESUtil.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "hud/visit/Visit.h"
#include "kit/Damage.h"
#include "kit/Game.h"
#include "kit/Town.h"
#include "net/AllRequests.h"
#include "net/transport/RequestManager.h"
#include "ui/screens/UIManager.h"

TEST(StrangeReplies, StrangeRepliesNeverBlockThePlayer)
{
    testkit::Game game;
    ASSERT_TRUE(game.launchToTown());
    for (auto& request : allRequests()) {
        game.step(0.5f);
        // The result is dropped on purpose, so that sent[0] below comes from this request and not
        // from an earlier one.
        game.requests();
        auto send = [&] {
            GameRequest sender;
            request.send(sender);
            game.frames(3);
        };
        send();
        auto sent = game.requests();
        ASSERT_FALSE(sent.empty()) << request.name;
        // An entry is the act, a space and the parameters as JSON: in "getMsg {...}" the space is
        // at 6, so the act takes 6 characters and the JSON starts at 7.
        size_t space = sent[0].find(' ');
        std::string act = sent[0].substr(0, space);

        auto envelope = make<Dictionary>();
        envelope->set("act", act);
        envelope->set("param", JsonUtil::parse(sent[0].substr(space + 1)));
        AESUtil cipher;
        auto& server = game.phone().server;
        // The server takes and gives encrypted text, but the faults have to be put into plain
        // JSON.
        std::string honest = cipher.getDecryptWithRandomKey(
            server.answer(cipher.getEncryptWithRandomKey(JsonUtil::makeString(envelope))));
        auto reply = JsonUtil::parse(honest);
        ASSERT_TRUE(reply) << request.name << ": " << honest;

        std::vector<std::string> replies = testkit::faultyReplies(reply);
        // The last of these has format specifiers in its message, which would do damage if the
        // game used it as a format string.
        for (auto* any :
             {"", "[", "{}", R"({"retv":"true"})", R"({"retv":"false"})", R"({"retv":"true","data":{}})",
              R"({"retv":"false","data":{"errcode":"ER999","message":"%s %n %d"}})"})
            replies.push_back(any);
        for (auto& text : replies) {
            server.replyOnce(act, text);
            send();
            server.dropReplies();  // the game may have started a new login
        }
        game.step(2);
        // This is checked once after all the replies, so a failure names the request but not the
        // reply behind it.
        EXPECT_FALSE(uiManager()->getIndicatorView()) << request.name;
    }
}

namespace {

// Expects an error message whose button leads to the login.
void expectWayBack(testkit::Town& town)
{
    town->step(15);
    ASSERT_TRUE(town->shows(dataManager()->getDefineString(StartText::kNoConnection)));
    ASSERT_TRUE(town->tap("notifNpc_btnOk"));
    town->step(10);
    ASSERT_TRUE(town->tap("StartHold_btnStart"));
    town->step(15);
    EXPECT_TRUE(dataManager()->isMyTown());
    ASSERT_FALSE(uiManager()->hasLoadingScene());
    EXPECT_TRUE(testkit::Town::object(kHouseId));
}

}  // namespace

TEST(StrangeReplies, AnErrorWhileATownLoadsIsShown)
{
    testkit::Town town;
    town.setFrameRate(15);
    town->phone().server.replyOnce("fieldActs", "");
    // No step lies between this action and the visit, so the empty reply is handled when the visit
    // has already begun.
    GameRequest().sendFAction(nullptr);
    doVisit("2002");
    expectWayBack(town);
}

TEST(StrangeReplies, AShopThatOpensTooLateDoesNotBlockAVisit)
{
    testkit::Town town;
    town.setFrameRate(15);
    GameRequest().requestGetRandomBoxList();
    GameRequest().requestGetVipRandomBoxList();
    GameRequest().requestGetPackageList();
    doVisit("2002");
    town->step(10);
    EXPECT_EQ(dataManager()->getFUID(), "2002");
    EXPECT_FALSE(uiManager()->hasLoadingScene());
}

TEST(StrangeReplies, AnIncompleteLoginIsExplained)
{
    testkit::Town town;
    town.setFrameRate(15);
    for (const char* missing : {"pic", "gold", "town"}) {
        SCOPED_TRACE(missing);
        // Removing a field from a copy keeps the account complete, which the second login in
        // expectWayBack relies on.
        auto user = town.account().user()->copy();
        user->remove(missing);
        auto data = record(
            {{"serverTime", serverTime()}, {"hosts", record({{"game", "http://game"}})}, {"userInfo", user}});
        auto reply = record({{"retv", true}, {"data", data}});
        town->phone().server.replyOnce("setLogin", JsonUtil::makeString(reply));
        gameManager()->reInitGame();
        expectWayBack(town);
    }
}

// A cache between the game and its server may mix up the players.
TEST(StrangeReplies, AnotherPlayersDataIsNotTakenForTheOwn)
{
    testkit::Town town;
    town.setFrameRate(15);
    const std::string me = dataManager()->getUserID();
    // The uid goes in as raw JSON, without added quotes: 7777 arrives as a number, and the case
    // that brings its own quotes arrives as a string. Both forms must be recognised as another
    // player.
    auto replyFor = [&](const std::string& uid) {
        auto data = record({{"serverTime", serverTime()}, {"userInfo", town.account().user()->copy()}});
        auto reply = record({{"retv", true}, {"data", data}});
        return engine::replaceAll(JsonUtil::makeString(reply), "\"uid\":\"" + me + "\"", "\"uid\":" + uid);
    };
    auto& server = town->phone().server;
    const auto refresh = [] { gameManager()->getRecentData(true); };
    const auto showOtherTown = [] { GameRequest().showMultiTown(0); };
    // The first case is the counter-check: the player's own id, though sent without quotes, must
    // not cause a new login.
    for (auto& [uid, send, logsInAgain] : std::initializer_list<std::tuple<std::string, void (*)(), bool>>{
             {me, refresh, false}, {"7777", refresh, true}, {"\"7777\"", showOtherTown, true}}) {
        SCOPED_TRACE(uid);
        server.replyOnce("getRecentData", replyFor(uid));
        town->requests();
        send();
        town->step(5);
        auto isLogin = [](auto& request) { return request.starts_with("setLogin"); };
        EXPECT_EQ(std::ranges::any_of(town->requests(), isLogin), logsInAgain);
        EXPECT_EQ(dataManager()->getUserID(), me);
    }
    server.replyOnce("fieldActs", replyFor("7777"));
    GameRequest().sendFAction(nullptr);
    expectWayBack(town);
}
