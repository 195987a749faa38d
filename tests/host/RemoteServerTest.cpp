#include <gtest/gtest.h>

#include <future>

#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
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
        web_.answerPosts([this](const std::string& body) {
            std::promise<std::string> answer;
            auto future = answer.get_future();
            std::unique_lock guard(lock_);
            if (closed_) return std::string();
            waiting_.emplace(body, std::move(answer));
            guard.unlock();
            return future.get();
        });
        game.phone().platform.remoteServer = web_.address();
    }
    ~Relay()
    {
        std::lock_guard guard(lock_);
        closed_ = true;
        if (waiting_) waiting_->second.set_value({});
    }

    bool serveUntil(const std::function<bool()>& it)
    {
        return game_.waitFor([&] {
            std::lock_guard guard(lock_);
            if (auto request = std::exchange(waiting_, {})) {
                request->second.set_value(game_.phone().server.answer(request->first) + "\r\n");
                ++served;
            }
            return it();
        });
    }
    int served = 0;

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
    game.step(8);
    EXPECT_FALSE(gameManager()->isDataReady());
    EXPECT_TRUE(
        relay.serveUntil([] { return gameManager()->isDataReady() && !uiManager()->hasLoadingScene(); }));
}

TEST(RemoteServer, AcceptsAHarvestAndItsLossIsReportedToThePlayer)
{
    constexpr int kCorn = 1, kCornInStore = 2103;
    testkit::Town town;
    town.add(kCorn, 20, 20, osComplete, -10, 3600).add(kCorn, 20, 16, osComplete, -10, 3600).restart();
    const int before = town.account().count("inven", kCornInStore);
    {
        Relay relay(town.game());
        town.tap(town.objectAt(20, 20));
        EXPECT_TRUE(relay.serveUntil([&] { return town.account().count("inven", kCornInStore) > before; }));
        EXPECT_GT(relay.served, 0);
        relay.serveUntil([frames = 0]() mutable { return ++frames > 200; });
    }
    town.tap(town.objectAt(20, 16));
    EXPECT_TRUE(town->waitFor([&] { return contains(town->tree(), "No connection"); }));
}

TEST(RemoteServer, ReceivesTheLastHarvestWhenTheGameIsClosed)
{
    testkit::Town town;
    town.add(1, 20, 20, osComplete, -10, 3600).restart();
    std::atomic<int> posts = 0;
    testkit::WebServer web;
    web.answerPosts([&](const std::string&) { return std::to_string(++posts); });
    Phone& phone = town->phone();
    phone.platform.remoteServer = web.address();
    town.tap(town.objectAt(20, 20), 0);
    ASSERT_TRUE(town->waitFor([] { return userState()->hasAction(); }));
    phone.background();
    phone.platform.finishRequests();
    EXPECT_GT(posts, 0);
}
