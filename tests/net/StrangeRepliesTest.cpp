#include <gtest/gtest.h>

#include "data/files/AESUtil.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "kit/Damage.h"
#include "kit/Game.h"
#include "net/AllRequests.h"
#include "net/transport/RequestManager.h"
#include "ui/screens/UIManager.h"

TEST(StrangeReplies, NeverHoldUpThePlayer)
{
    testkit::Game game;
    ASSERT_TRUE(game.launchToTown());
    for (auto& request : allRequests()) {
        game.step(0.5f);
        game.requests();
        auto send = [&] {
            GameRequest sender;
            request.send(sender);
            game.frames(3);
        };
        send();
        auto sent = game.requests();
        ASSERT_FALSE(sent.empty()) << request.name;
        size_t space = sent[0].find(' ');
        std::string act = sent[0].substr(0, space);

        auto envelope = make<Dictionary>();
        envelope->set("act", act);
        envelope->set("param", JsonUtil::parse(sent[0].substr(space + 1)));
        AESUtil cipher;
        auto& server = game.phone().server;
        std::string honest = cipher.getDecryptWithRandomKey(
            server.answer(cipher.getEncryptWithRandomKey(JsonUtil::makeString(envelope))));
        auto reply = JsonUtil::parse(honest);
        ASSERT_TRUE(reply) << request.name << ": " << honest;

        std::vector<std::string> replies = testkit::faultyReplies(reply);
        for (auto* any :
             {"", "[", "{}", R"({"retv":"true"})", R"({"retv":"false"})", R"({"retv":"true","data":{}})",
              R"({"retv":"false","data":{"errcode":"ER999","message":"%s %n %d"}})"})
            replies.push_back(any);
        for (auto& text : replies) {
            server.replyOnce(act, text);
            send();
            server.dropReplies();  // the game may just have been logging in again
        }
        game.step(2);
        EXPECT_FALSE(uiManager()->getIndicatorView()) << request.name;
    }
}
