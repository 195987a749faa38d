#include <benchmark/benchmark.h>

#include <chrono>

#include "Records.h"
#include "game/GameManager.h"
#include "game/PlatformSide.h"
#include "kit/Player.h"
#include "net/GameInitReceiver.h"
#include "net/GameRequest.h"
#include "net/RequestManager.h"
#include "ui/UIManager.h"

namespace {

// Takes every request and answers none.
class Silence : public PlatformSide {
public:
    Silence() { use(this); }
    ~Silence() override { use(nullptr); }
    void code(int, int, const std::string&, const std::string&) override {}
    bool command(const PlatformCommand&) override { return true; }
    std::string askText(const PlatformCommand&) override { return {}; }
    int askNumber(const PlatformCommand&) override { return 1; }
    bool request(const std::string&, const std::string&, const std::string& body) override
    {
        taken = body;
        return true;
    }

    std::string taken;
};

Ref<Array> actions(int count)
{
    auto list = make<Array>();
    for (int i = 0; i < count; ++i) {
        auto action = make<Dictionary>();
        action->set("type", "water");
        action->set("objData", format("%d|1|%d|true|4|1400000000000|1400000060000|0|%d|%d|false|0",
                                      100000 + i, i % 20 + 101, i % 50 * 2, i / 50 * 2));
        list->add(action);
    }
    return list;
}

// What is left when the text is known: its printing and the cipher.
void bareEncryption(benchmark::State& state)
{
    testkit::Player player;
    Silence phone;
    player.login();
    auto request = make<Dictionary>();
    auto params = make<Dictionary>();
    params->set("obj", actions(100));
    request->set("act", "fieldActs");
    request->set("param", params);
    for (auto _ : state) {
        phone.request("", "",
                      GameManager::sharedManager()->getEncryptWithRandomKey(JsonUtil::makeString(request)));
    }
}
BENCHMARK(bareEncryption)->Unit(benchmark::kMicrosecond);

// Has to cost at most twice as much. The spinner that the player sees meanwhile is up already.
void fieldActions(benchmark::State& state)
{
    testkit::Player player;
    Silence phone;
    player.login();
    auto list = actions(100);
    auto* requests = GameManager::sharedManager()->getRequestManager();
    GameRequest request;
    for (auto _ : state) {
        phone.taken.clear();
        UIManager::shareInstance()->showIndicatorView();
        auto start = std::chrono::steady_clock::now();
        request.sendFAction(list);
        requests->handOverWaiting();
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        if (phone.taken.empty()) state.SkipWithError("nothing was handed over");
        requests->getRcvManager()->resetQueue();
    }
}
BENCHMARK(fieldActions)->UseManualTime()->Unit(benchmark::kMicrosecond);

Ref<Dictionary> loginReply()
{
    auto reply = JsonUtil::parse(R"({"retv": "true", "data": {"serverTime": "1714996800",
        "hosts": {"one": "http://localhost"}, "friendsInfo": [], "questInfo": [],
        "userInfo": {"host": "one", "uid": "me", "lv": "5", "exp": "100", "homeLv": "1", "homeTc": "100",
            "gold": "1000", "cash": "20", "heart": "30", "coupon": "0", "market": "0", "nick": "Mia", "pic": "",
            "town": [{"id": "t", "flag": "true", "objId": "90000", "mapSize": "100", "tile": "1101", "bg": "1001",
                      "tileInfo": []}]}}})");
    auto* data = reply->dictionary("data");
    data->dictionary("userInfo")->array("town")->at<Dictionary>(0)->set("mapInfo", townOf(2000));
    for (int i = 0; i < 300; ++i) {
        auto person = make<Dictionary>();
        for (auto& [key, value] : {std::pair<const char*, std::string>{"fuid", format("%d", 5000 + i)},
                                   {"fnick", format("Neighbour %d", i)},
                                   {"flv", format("%d", i % 90)},
                                   {"fexp", format("%d", i * 977)},
                                   {"fpic", "http://localhost/a.jpg"},
                                   {"heart", "3"}})
            person->set(key, value);
        data->array("friendsInfo")->add(person);
    }
    for (int i = 0; i < 50; ++i)
        data->array("questInfo")->add(JsonUtil::parse(format(R"({"quest": "%d"})", i + 1)));
    return reply;
}

// Has to stay below one frame of 16 ms.
void login(benchmark::State& state)
{
    testkit::Player player;
    Silence phone;
    std::vector<std::string> rows;
    for (int i = 0; i < 5; ++i) rows.push_back(format("id=%d type=%d width=2 height=2", i + 1, kTypes[i]));
    player.writeObjects(rows);
    auto reply = loginReply();
    for (auto _ : state) {
        state.PauseTiming();
        auto receiver = make<GameInitReceiver>("setLogin", "1", true);
        state.ResumeTiming();
        receiver->setResult(reply);
        DataManager::shareInstance()->updateTownData();
    }
    if (DataManager::shareInstance()->getMyLevel() != 5) state.SkipWithError("the login failed");
}
BENCHMARK(login)->Unit(benchmark::kMillisecond);

}  // namespace
