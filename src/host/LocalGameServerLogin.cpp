#include "data/JsonUtil.h"
#include "engine/Clock.h"
#include "host/LocalGameServer.h"

namespace {

// What stands in a new player's town: type, object, state, column and row of its front corner.
struct Placed {
    int type, object, state, column, row;
};
constexpr int kEmpty = 12, kStands = 4, kIdle = 14, kThirsty = 0;
constexpr Placed kFirstTown[] = {
    {11, 100, kStands, 14, 13},  // the house
    {3, 14, kIdle, 7, 6},       {4, 16, kIdle, 7, 13},      {0, 0, kEmpty, 13, 3}, {0, 0, kEmpty, 15, 3},
    {0, 0, kEmpty, 17, 3},      {0, 0, kEmpty, 13, 5},      {0, 0, kEmpty, 15, 5}, {0, 0, kEmpty, 17, 5},
    {2, 201, kThirsty, 20, 10}, {2, 201, kThirsty, 20, 13},
};
constexpr int kRoad = 701, kRoadRow = 8, kRoadFrom = 4, kRoadTo = 20;

constexpr const char* kNewPlayer = R"({
    "newAccount": "N",
    "userInfo": {
        "host": "game", "uid": "1001", "nick": "Farmer", "pic": "", "word": "", "tutorial": "1000",
        "lv": "1", "exp": "0", "gold": "5000", "cash": "50", "heart": "20", "coupon": "0", "market": "6",
        "dailyCnt": "0", "homeLv": "1", "homeTc": "100", "friendsCnt": "0", "followerCnt": "0",
        "inven": [], "storage": [], "vault": [], "landmark": [], "objextend": [],
        "town": [{"id": "1", "flag": "1", "objId": "0", "mapSize": "24", "tile": "1101", "bg": "1001",
                  "mapInfo": [], "tileInfo": []}]
    }
})";

Ref<Dictionary> newPlayer()
{
    auto player = JsonUtil::parse(kNewPlayer);
    Array* objects = player->dictionary("userInfo")->array("town")->at<Dictionary>(0)->array("mapInfo");
    auto place = [&](const Placed& one) {
        objects->add(format("%d|%d|%d|%s|%d|0|0|0|%d|%d|false|%d", objects->count() + 1, one.type, one.object,
                            one.state == 0 ? "true" : "false", one.state, one.column, one.row,
                            one.type == 11));
    };
    for (auto& one : kFirstTown) place(one);
    for (int column = kRoadFrom; column <= kRoadTo; ++column) place({7, kRoad, kStands, column, kRoadRow});
    return player;
}

std::string serverTime() { return std::to_string(Clock::now().seconds); }

// Whoever logs in is the one player, with any provider: there is nobody else to be.
LocalReply setLogin(LocalAccount& account, const Dictionary& parameters)
{
    if (parameters.text("kakaoID").empty()) return LocalReply::refusal("ERLOGIN", "D011");
    if (!account.user()) account.replace(newPlayer());

    auto data = account.root()->copy();
    auto hosts = make<Dictionary>();
    hosts->set("game", LocalGameServer::kAddress);
    data->set("hosts", hosts);
    data->set("token", "local-" + parameters.text("kakaoID"));
    data->set("serverTime", serverTime());
    return LocalReply::success(data);
}

// The town as it stands, for a player who comes back to the app; without "type" only the time is wanted.
LocalReply getRecentData(LocalAccount& account, const Dictionary& parameters)
{
    if (!account.user()) return LocalReply::refusal("ERLOGIN", "D011");
    auto data = make<Dictionary>();
    if (parameters.has("type")) data->set("userInfo", account.user());
    data->set("serverTime", serverTime());
    return LocalReply::success(data);
}

// The store asks for this key with every purchase.
LocalReply getAndpk(LocalAccount&, const Dictionary&)
{
    auto data = make<Dictionary>();
    data->set("pk", "desktop-store-key");
    return LocalReply::success(data);
}

LocalReply takeNote(LocalAccount&, const Dictionary&) { return LocalReply::success(make<Dictionary>()); }

}  // namespace

void addLoginActs(LocalActs& acts)
{
    acts["setLogin"] = setLogin;
    acts["getRecentData"] = getRecentData;
    acts["getAndpk"] = getAndpk;
    acts["setToken"] = takeNote;
    acts["getAllFriendKakaoIDs"] = takeNote;  // nobody's friends play elsewhere
}
