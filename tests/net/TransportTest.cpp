/*
 * Tests how a request travels from the queue to the platform side and how its reply finds the
 * handler again. The fixture's send registers a Listener under a new request id and queues the
 * act; a few frames later the request shows up in wire.sent. The test then answers through
 * wire.reply, and after more frames the Listener holds what it was given. Frames matter here,
 * because neither sending nor replying takes effect at once.
 */
#include <set>

#include "data/codes/texts/Start.h"
#include "engine/scene/Director.h"
#include "net/AllRequests.h"
#include "net/Wire.h"
#include "net/replies/BaseReceiver.h"
#include "ui/screens/UIManager.h"

namespace {

// Records the replies that it gets.
class Listener : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override
    {
        ++heard;
        last = JsonUtil::makeString(reply);
        // The listener leaves the queue before the callback runs, so a callback may reset the
        // whole queue.
        removeFromQueue();
        if (then) then();
    }
    int heard = 0;
    std::string last;
    std::function<void()> then;
};

class TransportTest : public Online {
protected:
    // The listener is registered before the action is queued, and both get the same id, by which
    // the reply is matched.
    Ref<Listener> send(const std::string& act, const std::string& url = "http://game")
    {
        std::string id = requests().newRequestId();
        auto listener = make<Listener>(act, id, false);
        requests().getRcvManager()->pushRCVDelegate(listener);
        auto params = make<Dictionary>();
        params->set("uid", "1");
        requests().getNetManager()->sendAction(act, id, params, url, listener);
        return listener;
    }
    static bool spins() { return uiManager()->getIndicatorView(); }
    // The handler gets this reply when no usable one exists, so it has a single way to deal with
    // failure. The text is looked up after the base class has logged in.
    const std::string unanswered = R"({"retv":"false","data":{"errcode":"ER000","message":")" +
                                   store().getDefineString(StartText::kNoConnection) + "\"}}";
};

}  // namespace

TEST_F(TransportTest, ARequestIsSentAfterAShortDelayAndItsReplyReachesTheHandler)
{
    auto listener = send("visitFriend");
    EXPECT_TRUE(wire.sent.empty());
    frames(2);
    ASSERT_EQ(wire.sent.size(), 1u);
    EXPECT_EQ(wire.sent[0].act, "visitFriend");
    EXPECT_EQ(wire.sent[0].url, "http://game");
    EXPECT_EQ(wire.sent[0].id, listener->getReqId());
    EXPECT_EQ(wire.sent[0].params->text("uid"), "1");
    frames(100);
    EXPECT_EQ(listener->heard, 0);
    wire.reply(R"({"retv":"true"})");
    // A second reply to the same id finds no handler any more, so heard stays at 1.
    wire.reply(R"({"retv":"false"})");
    frames(3);
    EXPECT_EQ(listener->heard, 1);
    EXPECT_EQ(listener->last, R"({"retv":"true"})");
}

TEST_F(TransportTest, PlainAndEncryptedRepliesAreRead)
{
    auto* game = gameManager();
    // Values of retv pass through unchanged, be it "1" or "Y". Text that can't be parsed counts as
    // no answer, and so does "[1]", which is valid JSON but no dictionary.
    struct {
        std::string reply, heard;
    } cases[] = {
        {R"({"retv":"1"})", R"({"retv":"1"})"},
        {game->getEncryptWithRandomKey(R"({"retv":"Y"})"), R"({"retv":"Y"})"},
        {"", unanswered},
        {"<html>", unanswered},
        {"{cut", unanswered},
        {"[1]", unanswered},
    };
    for (auto& c : cases) {
        auto listener = send("chkServer");
        frames(2);
        wire.reply(c.reply);
        frames(2);
        EXPECT_EQ(listener->last, c.heard) << c.reply;
    }
}

TEST_F(TransportTest, ARequestWithoutAnAddressFails)
{
    auto listener = send("any", "");
    frames(2);
    EXPECT_TRUE(wire.sent.empty());
    EXPECT_EQ(listener->last, unanswered);
    EXPECT_FALSE(spins());
}

// The player plays on during these acts, so the waiting indicator must not cover the game.
TEST_F(TransportTest, OnlySomeRequestsShowTheWaitingIndicator)
{
    // The check works in both directions: an act missing here must show the indicator, so a new
    // silent act has to be added.
    const std::set<std::string> inBackground = {
        "setLogin",     "setToken",      "checkNick", "setNewProfile", "findFriends",  "getAllFriendKakaoIDs",
        "getpolicy",    "getRecentData", "getAndpk",  "andBuyBegin",   "andBuyCash",   "getAndTid",
        "checkuserseq", "requestCook",   "fieldActs", "setVillAct",    "visitGetHeart"};
    // Who sends these decides: the weekly badge waits for its window, and a bulk action for its result.
    const std::set<std::string> either = {"setQuestStatus", "rewardVillagerTouch", "actSow"};
    writeObjects({"id=16 type=4", "id=101 type=100"});
    GameRequest game;
    for (auto& request : allRequests()) {
        wire.sent.clear();
        request.send(game);
        // The indicator is read right after the send, while the acts are known only after the
        // frames have brought them to the wire.
        const bool shown = spins();
        frames(2);
        for (auto& sent : wire.sent) {
            if (sent.act == "setUserQuestArticle") continue;  // it follows the act whose progress it reports
            if (either.contains(sent.act)) continue;
            EXPECT_EQ(shown, !inBackground.contains(sent.act)) << sent.act;
        }
        // Nothing was answered, so the indicator would stay open and falsify the result for the
        // next request.
        requests().getRcvManager()->resetQueue();
        uiManager()->closeIndicatorView();
    }
}

TEST_F(TransportTest, TheIndicatorClosesWithTheReply)
{
    send("any");
    EXPECT_TRUE(spins());
    frames(2);
    wire.reply("{}");
    frames(2);
    EXPECT_FALSE(spins());
}

TEST_F(TransportTest, RepliesToDroppedRequestsAreIgnored)
{
    auto first = send("visitFriend");
    auto second = send("getMsg");
    frames(2);
    // The queue is emptied while the first reply is being handled, so the second one, already
    // delivered, must reach nobody.
    first->then = [&] { requests().getRcvManager()->resetQueue(); };
    wire.reply(R"({"retv":"true"})", 0);
    wire.reply(R"({"retv":"true"})", 1);
    frames(3);
    EXPECT_EQ(first->heard, 1);
    EXPECT_EQ(second->heard, 0);
    EXPECT_FALSE(spins());
}

TEST_F(TransportTest, AReplyArrivesEvenIfTheSceneHasChanged)
{
    auto listener = send("getMsg");
    // The scene changes once while the request waits to be sent and once before its reply, so
    // neither step may depend on the running scene.
    Director::shared().replaceScene(make<Scene>());
    frames(3);
    Director::shared().replaceScene(make<Scene>());
    wire.reply(R"({"retv":"true"})");
    frames(3);
    EXPECT_EQ(listener->heard, 1);
}

TEST_F(TransportTest, WaitingRequestsCanBeSentAtOnce)
{
    send("fieldEdit");
    requests().handOverWaiting();
    EXPECT_EQ(wire.sent.size(), 1u);
    // More frames must not send the request a second time from the queue.
    frames(5);
    EXPECT_EQ(wire.sent.size(), 1u);
}

TEST_F(TransportTest, NoTwoOpenRequestsShareAnId)
{
    // With the random source fixed, ids can't differ by luck: four sent and three unsent ones must
    // still make 7.
    setRandom({9999});
    std::set<std::string> ids;
    for (int i = 0; i < 4; ++i) ids.insert(send("getMsg")->getReqId());
    for (int i = 0; i < 3; ++i) ids.insert(requests().newRequestId());  // requests that aren't sent yet
    EXPECT_EQ(ids.size(), 7u);
    for (auto& id : ids) EXPECT_EQ(id.size(), 14u);
}

TEST_F(TransportTest, AQueuedRequestGetsANewId)
{
    auto params = make<Dictionary>();
    std::string id = requests().newRequestId();
    params->set("reqID", id);
    // The random source is set to the id's last four digits, for example 42 for an id ending in
    // 0042, to provoke the same id again. The request must travel under another id, while its
    // reqID parameter stays as it was.
    setRandom({static_cast<uint32_t>(toInt64(id) % 10000)});
    requests().setRequest("fieldActs", "http://game", params, id);
    frames(2);
    ASSERT_EQ(wire.sent.size(), 1u);
    EXPECT_EQ(wire.sent[0].act, "fieldActs");
    EXPECT_EQ(wire.sent[0].params->text("reqID"), id);
    EXPECT_NE(wire.sent[0].id, id);
}
