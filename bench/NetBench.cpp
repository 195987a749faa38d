/*
 * Times both ends of the traffic with the server: sending a request of 100 field actions, and
 * applying a large login reply. Each benchmark puts a Silence in place of the phone, so the only
 * reply is the one the benchmark passes in itself. Actions, quests and replies are made up outside
 * the timed lambdas, and the medians of the rounds go to report. The receive queue is shared
 * through the request manager and is reset in each round, as nothing else would answer what was
 * sent.
 */
#include "Measure.h"
#include "Records.h"
#include "game/bridge/PlatformSide.h"
#include "game/flow/GameManager.h"
#include "kit/Player.h"
#include "net/replies/account/GameInitReceiver.h"
#include "net/requests/GameRequest.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"
#include "ui/screens/UIManager.h"

namespace {

// Accepts every request and never replies.
class Silence : public PlatformSide {
public:
    // The object registers itself and takes itself out again when it is destroyed. Both benchmarks
    // declare it after the player, so it goes first.
    Silence() { use(this); }
    ~Silence() override { use(nullptr); }
    void code(int, int, const std::string&, const std::string&) override {}
    bool command(const PlatformCommand&) override { return true; }
    std::string askText(const PlatformCommand&) override { return {}; }
    int askNumber(const PlatformCommand&) override { return 1; }
    bool request(const std::string&, const std::string&, const std::string& body) override
    {
        // Keeps only the latest body, still encrypted, for fieldActions to decrypt and check.
        taken = body;
        return true;
    }

    std::string taken;
};

// Spreads the actions over different ids, types and places, which lie two apart in rows of 50. For
// i = 57 the id is 100057, the type 57 % 20 + 101 = 118, and the place 14 and 2.
Ref<Array> actions(int count)
{
    auto list = make<Array>();
    for (int i = 0; i < count; ++i) {
        auto action = make<Dictionary>();
        action->set("type", "water");
        action->set("objData", formatText("%d|1|%d|true|4|1400000000000|1400000060000|0|%d|%d|false|0",
                                          100000 + i, i % 20 + 101, i % 50 * 2, i / 50 * 2));
        list->add(action);
    }
    return list;
}

// Quests with three tasks each: one that counts the player's actions, and two that depend on the state of the
// town.
Ref<Array> quests(int count)
{
    // This is a format as well as JSON: its three %d take the quest's number and the last code of
    // the first and the second task. A literal percent sign would have to be doubled.
    constexpr const char* kQuest =
        R"({"quest": %d, "npc": 700002, "title": "Flowers", "type": "ma", "status": 1,
        "desc": "A few flowers would make everybody smile.", "cmplt_desc": "Smell that!", "town": 0, "view": "N",
        "articles": [{"no": 1, "req": 8, "objSeq": "101,102,%d", "cnt": 20, "userCnt": 3, "passCash": 2},
                     {"no": 2, "req": 27, "objSeq": "1,2,%d", "cnt": 9000, "userCnt": 0, "passCash": 2},
                     {"no": 3, "req": 29, "objSeq": "0", "cnt": 90000, "userCnt": 0, "passCash": 2}],
        "rewards": [{"no": 1, "type": "G", "cnt": 80}, {"no": 2, "type": "I", "item": 5, "cnt": 1}],
        "cinema": [{"act": "I", "position": "L", "villager": 700002},
                   {"act": "T", "position": "L", "villager": 700002, "text": "There you are!"},
                   {"act": "O", "position": "L", "villager": 700002}]})";
    auto list = make<Array>();
    // Quest 7, for example, gets the codes 107 and 7 % 5 = 2. A count of 0 gives an empty list,
    // which the first run of fieldActions uses.
    for (int i = 1; i <= count; ++i) list->add(JsonUtil::parse(formatText(kQuest, i, 100 + i, i % 5)));
    return list;
}

// Measures building, encrypting and sending a request, and compares it with only printing, encrypting and
// sending a finished one. The spinner is already shown.
void fieldActions(benchmark::State& state)
{
    testkit::Player player;
    Silence phone;
    player.login();
    dataManager()->initAESGameData();  // as in a game that runs, no table is read any more
    auto* game = gameManager();
    auto* requests = game->getRequestManager();
    auto open = quests(static_cast<int>(state.range(0)));
    QuestManager::shareInstance()->setQuestData(open);
    auto list = actions(100);
    GameRequest request;
    std::vector<double> whole, bare;
    for (auto _ : state) {
        uiManager()->showIndicatorView();
        // Without this, a round that hands nothing over would pass the check below with the body
        // of the round before.
        phone.taken.clear();
        // Both calls are timed together, because the body has to have reached phone.taken by the
        // time they return.
        whole.push_back(msOf([&] {
            request.sendFAction(list);
            requests->handOverWaiting();
        }));
        // Reading the body back gives a finished dictionary with the same content, so both
        // measurements print and encrypt the same data.
        auto same = JsonUtil::parse(game->getDecryptWithRandomKey(phone.taken));
        if (!same || same->text("act") != "fieldActs") return state.SkipWithError("it wasn't handed over");
        bare.push_back(
            msOf([&] { phone.request("", "", game->getEncryptWithRandomKey(JsonUtil::makeString(same))); }));
        requests->getRcvManager()->resetQueue();
    }
    // A ratio depends less on the speed of the machine than a time does. A value of 1.5 means that
    // building the request adds half of what printing and encrypting cost.
    report(formatText("request of 100 field actions, %d quests, against printing and cipher", open->count()),
           median(whole) / median(bare), 2, "times");
}
MEASURE(fieldActions, 500)->Arg(0)->Arg(50);

// Builds everything but the quests, which login adds anew in each round. The town's 2,000 objects
// are set afterwards, as the text holds only the town's own values.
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
        // Only the first pair names its type, and the others are converted to it. Friend 100 gets
        // the fuid 5100, the level 100 % 90 = 10 and the experience 97700.
        for (auto& [key, value] : {std::pair<const char*, std::string>{"fuid", formatText("%d", 5000 + i)},
                                   {"fnick", formatText("Neighbour %d", i)},
                                   {"flv", formatText("%d", i % 90)},
                                   {"fexp", formatText("%d", i * 977)},
                                   {"fpic", "http://localhost/a.jpg"},
                                   {"heart", "3"}})
            person->set(key, value);
        data->array("friendsInfo")->add(person);
    }
    return reply;
}

void login(benchmark::State& state)
{
    testkit::Player player;
    Silence phone;
    std::vector<std::string> rows;
    // The ids 1 to 5 get the types that townOf pairs with them, so each object in the reply has a
    // matching row.
    for (int i = 0; i < 5; ++i)
        rows.push_back(formatText("id=%d type=%d width=2 height=2", i + 1, kTypes[i]));
    player.writeObjects(rows);
    auto reply = loginReply();
    std::vector<double> times;
    for (auto _ : state) {
        gameManager()->getRequestManager()->getRcvManager()->resetQueue();
        // Each round gets quest records that no earlier round has touched, while the rest of the
        // reply is used again.
        reply->dictionary("data")->set("questInfo", quests(50));
        auto receiver = make<GameInitReceiver>("setLogin", "1", true);
        receiver->setQuestAccept();
        times.push_back(msOf([&] {
            receiver->setResult(reply);
            dataManager()->updateTownData();
            QuestManager::shareInstance()->updateQuest();
        }));
    }
    // A reply that was ignored would look very fast, so the results are checked too: 50 quests,
    // and the level 5 from userInfo.
    if (QuestManager::shareInstance()->getCount() != 50) state.SkipWithError("the quests are missing");
    if (dataManager()->getMyLevel() != 5) state.SkipWithError("the login failed");
    report("login reply with 2,000 objects, 300 friends and 50 quests, applied", median(times), kFrameMs);
}
MEASURE(login, 30);

}  // namespace
