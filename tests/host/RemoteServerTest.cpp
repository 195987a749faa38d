/*
 * Connects the game, or a RemoteServer alone, to web servers on this machine and checks what
 * happens when replies arrive, get lost or never come. In the tests with a Relay, a request
 * arrives on the web server's thread and waits in a single slot until serveUntil, on the game's
 * thread, has the local server answer it. A request therefore gets its reply only while serveUntil
 * runs. The later tests use a bare web server to check order, failure and closing.
 */
#include <gtest/gtest.h>

#include <future>

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "host/phone/RemoteServer.h"
#include "kit/Possessions.h"
#include "kit/Town.h"
#include "kit/WebServer.h"
#include "ui/screens/UIManager.h"

namespace {

// A web server that passes requests on to the local game server, and ends the replies with a line break. The
// local server shares the game's tables, so it must run on the game's thread.
class Relay {
public:
    explicit Relay(testkit::Game& game) : game_(game)
    {
        // Runs on the web server's thread. It leaves the request in the slot and then sleeps until
        // serveUntil or the destructor fulfils the promise.
        web_.answerPosts([this](const std::string& body) {
            std::promise<std::string> answer;
            // Taken first, because the promise itself is moved into the slot.
            auto future = answer.get_future();
            std::unique_lock guard(lock_);
            if (closed_) return std::string();
            waiting_.emplace(body, std::move(answer));
            // Waiting with the lock held would be a deadlock, since serveUntil needs it to reach
            // the request.
            guard.unlock();
            return future.get();
        });
        game.phone().platform.remoteServer = web_.address();
    }
    // Releases a handler that still waits, with an empty reply, and turns later ones away.
    // Otherwise the web server's thread could never end and its destruction would hang. The lock
    // is given up before the members are destroyed.
    ~Relay()
    {
        std::lock_guard guard(lock_);
        closed_ = true;
        if (waiting_) waiting_->second.set_value({});
    }

    // Runs the game until the condition holds or waitFor gives up. Each check answers at most one
    // request, and the slot is emptied first so that the same request isn't carried out twice.
    bool serveUntil(const std::function<bool()>& it)
    {
        return game_.waitFor([&] {
            std::lock_guard guard(lock_);
            if (auto request = std::exchange(waiting_, {})) {
                const std::string reply = game_.phone().server.answer(request->first) + "\r\n";
                request->second.set_value(losesReplies ? "" : reply);
                ++served;
            }
            return it();
        });
    }
    // Counts the requests carried out, including those whose reply gets lost.
    int served = 0;
    bool losesReplies = false;  // the request is carried out, but its reply gets lost

private:
    testkit::Game& game_;
    std::mutex lock_;
    bool closed_ = false;
    std::optional<std::pair<std::string, std::promise<std::string>>> waiting_;
    testkit::WebServer web_;  // the last member, so that its thread ends before the others are destroyed
};

}  // namespace

TEST(RemoteServer, AcceptsALogin)
{
    testkit::Game game;
    game.installAssets();
    game.writeFile("assets/setting", R"({"init":"1","languageset":"1","auto_login":"1"})");
    game.phone().server.account().skipsTutorial = true;
    Relay relay(game);
    game.launch();
    // Nobody serves the relay during these eight seconds. If the data were ready afterwards, the
    // game would have used the built-in server.
    game.step(8);
    EXPECT_FALSE(gameManager()->isDataReady());
    EXPECT_TRUE(
        relay.serveUntil([] { return gameManager()->isDataReady() && !uiManager()->hasLoadingScene(); }));
}

TEST(RemoteServer, AcceptsAHarvestAndItsLossIsReportedToThePlayer)
{
    constexpr int kCorn = 1, kCornInStore = 2103;
    testkit::Town town;
    // Two ripe fields: one is harvested with a connection, the other after the relay is gone.
    town.add(kCorn, 20, 20, osComplete, -10, 3600).add(kCorn, 20, 16, osComplete, -10, 3600).restart();
    const int before = town.account().count("inven", kCornInStore);
    {
        Relay relay(town.game());
        town.tap(town.objectAt(20, 20));
        EXPECT_TRUE(relay.serveUntil([&] { return town.account().count("inven", kCornInStore) > before; }));
        EXPECT_GT(relay.served, 0);
        // Goes on serving for about 200 more checks, so that requests following the harvest are
        // answered before the relay closes.
        relay.serveUntil([frames = 0]() mutable { return ++frames > 200; });
    }
    // The phone still has the address of the closed relay, so this harvest gets no reply.
    town.tap(town.objectAt(20, 16));
    EXPECT_TRUE(town->waitFor([&] { return contains(town->tree(), "No connection"); }));
}

TEST(RemoteServer, AfterALostReplyTheGameLoadsWhatTheServerHas)
{
    constexpr int kWheat = 2, kWheatInStore = 10002;
    testkit::Town town;
    town.add(kWheat, 20, 20, osComplete, -10, 3600).restart();
    Relay relay(town.game());
    relay.losesReplies = true;
    town.tap(town.objectAt(20, 20));
    ASSERT_TRUE(relay.serveUntil([&] { return contains(town->tree(), "No connection"); }));
    relay.losesReplies = false;
    // The server has carried out the harvest although the game was told of a failure. This is the
    // difference that loading again must settle.
    EXPECT_GT(town.account().count("inven", kWheatInStore), 0);
    // Changed only on the server, so the game can show 777 only if it has really loaded the town
    // again.
    town.set("gold", 777);
    for (const char* button : {"notifNpc_btnOk_D", "StartHold_btnStart"}) {
        EXPECT_TRUE(town->waitFor([&] { return town->shows(button); }));
        town->step(1);
        town->tap(button);
    }
    EXPECT_TRUE(relay.serveUntil([&] { return dataManager()->getUserGold() == 777 && town->isQuiet(); }));
    // Compares more than the gold, so that leftovers of the failed harvest are noticed too.
    EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
}

TEST(RemoteServer, ReceivesRequestsInTheOrderInWhichTheyWereMade)
{
    testkit::World world;
    engine::Download::startLibrary();
    testkit::WebServer web;
    std::string arrived;
    // Each reply repeats everything received so far, so the replies reveal the order: the third
    // must be "abc". A request overtaking another would change them.
    web.answerPosts([&](const std::string& body) { return arrived += body; });
    std::vector<std::string> replies;
    RemoteServer server([&](auto& id, auto& reply) { replies.push_back(id + reply); });
    // All six are posted before the first update, so the server object has to queue them itself.
    for (const char* letter : {"a", "b", "c", "d", "e", "f"}) server.post(web.address(), "", letter);
    EXPECT_TRUE(world.waitFor([&] {
        server.update();
        return server.isIdle();
    }));
    EXPECT_EQ(replies, (std::vector<std::string>{"a", "ab", "abc", "abcd", "abcde", "abcdef"}));
}

TEST(RemoteServer, DoesNotReceiveWhatFollowsALostRequest)
{
    testkit::World world;
    engine::Download::startLibrary();
    testkit::WebServer web;
    std::string arrived;
    web.answerPosts([&](const std::string& body) {
        arrived += body;
        // An empty reply counts as a lost request.
        return body == "lost" ? "" : "done";
    });
    std::vector<std::string> replies;
    RemoteServer server([&](auto& id, auto& reply) { replies.push_back(id + ":" + reply); });
    server.post(web.address(), "1", "lost");
    // Posted before the loss is known, so it is already waiting when the first request fails.
    server.post(web.address(), "2", "next");
    EXPECT_TRUE(world.waitFor([&] {
        server.update();
        return server.isIdle();
    }));
    // The second request is reported with an empty reply as well, so its sender isn't left
    // waiting, but the web server never receives it. It might build on what the lost one should
    // have done.
    EXPECT_EQ(replies, (std::vector<std::string>{"1:", "2:"}));
    EXPECT_EQ(arrived, "lost");
}

TEST(RemoteServer, ReceivesTheLastHarvestWhenTheGameIsClosed)
{
    testkit::Town town;
    town.add(1, 20, 20, osComplete, -10, 3600).restart();
    // Atomic, because the web server's thread counts while the test reads.
    std::atomic<int> posts = 0;
    testkit::WebServer web;
    web.answerPosts([&](const std::string&) { return std::to_string(++posts); });
    Phone& phone = town->phone();
    phone.platform.remoteServer = web.address();
    town.tap(town.objectAt(20, 20), 0);
    // Closing makes sense only once the harvest is recorded as an action that can still be sent.
    ASSERT_TRUE(town->waitFor([] { return userState()->hasAction(); }));
    phone.background();
    // Each call waits up to five seconds, which can be too short beside other work.
    for (int calls = 0; calls < 100 && posts == 0; ++calls) phone.platform.finishRequests();
    EXPECT_GT(posts, 0);
}

TEST(RemoteServer, OffersAndVideosPayNothingIntoTheBuiltInTown)
{
    testkit::Town town;
    std::string pages;
    town->phone().platform.showPage = [&](const std::string& text) { pages += text; };
    // With a remote server set, the built-in town isn't the one being played, so nothing may be
    // credited there.
    town->phone().platform.remoteServer = "http://127.0.0.1:1";
    auto letters = [&] { return LocalAccount::list(town.account().root(), "messages")->count(); };
    const int before = letters();
    gameManager()->showOfferWallTapjoy();
    gameManager()->showVideoTapjoy();
    EXPECT_EQ(letters(), before) << "in the town of the built-in server";
    // The texts of both calls are joined, so the check for "cash" covers the offers as well as the
    // video.
    EXPECT_TRUE(contains(pages, "This version has no"));
    EXPECT_FALSE(contains(pages, "cash")) << pages;
}
