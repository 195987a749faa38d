#include "data/JsonUtil.h"
#include "engine/Clock.h"
#include "host/LocalGameServer.h"

namespace {

// A player who has just begun. The town's first objects come with the objects themselves.
constexpr const char* kNewPlayer = R"({
    "newAccount": "N",
    "userInfo": {
        "host": "game", "uid": "1001", "nick": "Farmer", "pic": "", "word": "", "tutorial": "1000",
        "lv": "1", "exp": "0", "gold": "5000", "cash": "50", "heart": "20", "coupon": "0", "market": "6",
        "dailyCnt": "0", "homeLv": "1", "homeTc": "0", "friendsCnt": "0", "followerCnt": "0",
        "inven": [], "storage": [], "vault": [], "landmark": [], "objextend": [],
        "town": [{"id": "1", "flag": "1", "objId": "0", "mapSize": "24", "tile": "1", "bg": "1",
                  "mapInfo": [], "tileInfo": []}]
    }
})";

std::string serverTime() { return std::to_string(Clock::now().seconds); }

// Whoever logs in is the one player, with any provider: there is nobody else to be.
LocalReply setLogin(LocalAccount& account, const Dictionary& parameters)
{
    if (parameters.text("kakaoID").empty()) return LocalReply::refusal("ERLOGIN", "D011");
    if (!account.user()) account.replace(JsonUtil::parse(kNewPlayer));

    auto data = account.root()->copy();
    auto hosts = make<Dictionary>();
    hosts->set("game", LocalGameServer::kAddress);
    data->set("hosts", hosts);
    data->set("token", "local-" + parameters.text("kakaoID"));
    data->set("serverTime", serverTime());
    return LocalReply::success(data);
}

}  // namespace

void addLoginActs(LocalActs& acts) { acts["setLogin"] = setLogin; }
