#include <gtest/gtest.h>

#include "data/files/AESUtil.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"
#include "net/AllRequests.h"
#include "net/transport/RequestManager.h"
#include "ui/screens/UIManager.h"

namespace {

// Replies that a server with a fault, or somebody between it and the game, could send: the honest one with a
// value gone or of another kind, one at a time.
class Faults {
public:
    explicit Faults(Ref<Dictionary> honest) : honest_(std::move(honest)) { walk(honest_.get(), 0); }
    const std::vector<std::string>& all() const { return texts_; }

private:
    static constexpr int kDeepest = 2;

    static Ref<Object> other(Object* value)
    {
        if (as<Array>(value)) return make<Dictionary>();
        if (as<Dictionary>(value)) return make<String>("-1|x");
        return make<Array>();
    }
    void note() { texts_.push_back(JsonUtil::makeString(honest_)); }

    void walk(Dictionary* level, int depth)
    {
        std::vector<std::string> keys;
        for (auto& [key, _] : *level) keys.push_back(key);
        for (auto& key : keys) {
            Ref<Object> value = level->get<Object>(key);
            for (Ref<Object> wrong : {Ref<Object>(), other(value)}) {
                if (!wrong && depth == kDeepest) continue;  // there are many; the wrong kind finds more
                if (wrong)
                    level->set(key, wrong);
                else
                    level->remove(key);
                note();
            }
            level->set(key, value);
            if (depth < kDeepest) descend(value, depth + 1);
        }
    }
    void descend(Object* value, int depth)
    {
        if (auto* inner = as<Dictionary>(value)) return walk(inner, depth);
        auto* list = as<Array>(value);
        if (!list || list->empty()) return;
        Ref<Object> first = list->at(0);
        for (Ref<Object> wrong : {other(first), Ref<Object>(make<String>("|||"))}) {
            list->removeAt(0);
            list->insert(0, wrong);
            note();
        }
        list->removeAt(0);
        list->insert(0, first);
        if (auto* inner = as<Dictionary>(first)) walk(inner, depth);
    }

    Ref<Dictionary> honest_;
    std::vector<std::string> texts_;
};

}  // namespace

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

        std::vector<std::string> replies = Faults(reply).all();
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
