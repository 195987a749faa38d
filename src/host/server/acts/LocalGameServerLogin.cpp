/*
 * Answers the requests that start, refresh and end a game session, and builds the town of a new
 * player. addLoginActs enters the handlers in a table under the names of the requests. setLogin
 * creates the player's data if there is none, counts the day and sends what describeAccount
 * gathers; getRecentData sends nearly the same for a player who exists already. describeAccount
 * corrects times that lie ahead of the clock before it gathers anything. Handlers that change
 * account.user() rely on an earlier setLogin, and need a new one after setwithdrawal.
 */
#include "data/codes/CashCodes.h"
#include "data/codes/CookCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Start.h"
#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalTownPlans.h"
#include "host/server/LocalTutorial.h"

namespace {

// The objects of a new player's town: type, object, state, and the column and row of the front corner.
struct Placed {
    int type, object, state, column, row;
};
constexpr int kTree = 201;
// The order decides the ids, as newPlayer numbers objects from 1 while it places them: the house
// gets 1, the shed 2, the factory 3, the fields 4 to 9 and the trees 10 and 11.
constexpr Placed kFirstTown[] = {
    {otMyHouse, kHouseId, osComplete, 14, 13},
    {otShed, TutorialObject::kShed, osCompleteBuilding, 7, 6},
    {otFactory, TutorialObject::kFactory, osCompleteBuilding, 7, 13},
    {otEmptyField, kEmptyFieldId, osEmpty, 13, 3},
    {otEmptyField, kEmptyFieldId, osEmpty, 15, 3},
    {otEmptyField, kEmptyFieldId, osEmpty, 17, 3},
    {otEmptyField, kEmptyFieldId, osEmpty, 13, 5},
    {otEmptyField, kEmptyFieldId, osEmpty, 15, 5},
    {otEmptyField, kEmptyFieldId, osEmpty, 17, 5},
    {otTree, kTree, osWater, 20, 10},
    {otTree, kTree, osWater, 20, 13},
};
// The plants and decorations of a new player's town, one text a row. They give no eco points, as the player
// has to earn those.
constexpr std::string_view kLeftovers[] = {
    ".P.P.L.C..L........L.C.P",  //
    ".........h..#######...P.",  //
    "P........h.s............",  //
    ".......................L",  //
    "o.......................",  //
    ".L.........:............",  //
    "..........W:...........o",  //
    ".rr........:.dddi.......",  //
    "====...................C",  //
    ".dd.....i:.m............",  //
    "........d:..............",  //
    "P.......d:r.............",  //
    "L........:r............L",  //
    "........b:r............d",  //
    ".C.o..::::::............",  //
    "P.....rr................",  //
    "r......................C",  //
    "L......................r",  //
    "........................",  //
    ".U......................",  //
    ".......................o",  //
    "........................",  //
    "P.......................",  //
    ".L..o..Cd...Lr..P...dr..",  //
};
// Translates a sign of the plan above into an object. A sign without an entry places nothing, and
// a sign with two entries would place two objects on the same tile.
constexpr struct {
    char sign;
    int type, object;
} kLeftoverKinds[] = {
    {'=', otRoad, 711},   {':', otRoad, 712},   {'#', otWall, 660},   {'P', otNature, 661},
    {'L', otNature, 662}, {'C', otNature, 663}, {'o', otNature, 664}, {'r', otObject, 665},
    {'d', otObject, 666}, {'h', otObject, 667}, {'s', otObject, 668}, {'m', otObject, 669},
    {'b', otObject, 670}, {'i', otObject, 691}, {'U', otWater, 692},  {'W', otWater, 693},
};
constexpr int kRoad = 701, kRoadRow = 8, kRoadFrom = 4, kRoadTo = 20;

// Numbers are written as text here. The gold and cash are fallbacks that newPlayer replaces when
// the tables are loaded, and it also fills the empty "mapInfo".
constexpr const char* kNewPlayer = R"({
        "userInfo": {
        "host": "game", "uid": "1001", "nick": "Farmer", "pic": "", "word": "", "tutorial": "0",
        "lv": "1", "exp": "0", "gold": "2000", "cash": "20", "heart": "20", "coupon": "0", "market": "0",
        "dailyCnt": "0", "homeLv": "1", "homeTc": "100",
        "inven": [], "storage": [], "vault": [], "landmark": [], "objextend": [],
        "town": [{"id": "1", "flag": "1", "objId": "0", "mapSize": "24", "tile": "1101", "bg": "1001",
                  "mapInfo": [], "tileInfo": []}]
    }
})";

Ref<Dictionary> newPlayer()
{
    auto player = JsonUtil::parse(kNewPlayer);
    auto* user = player->dictionary("userInfo");
    // At the very first start the game logs in before it has unpacked its tables.
    for (auto& [key, price] :
         {std::pair("gold", CashInfo::kStartGold), std::pair("cash", CashInfo::kStartCash)}) {
        // A 0 from the table keeps the value of the template, 2000 gold or 20 cash.
        if (int fromTable = dataManager()->getCashInfo(price)) user->set(key, std::to_string(fromTable));
    }
    Array* objects = user->array("town")->at<Dictionary>(0)->array("mapInfo");
    auto place = [&](const Placed& one) {
        // The count is read before the new text is added, so ids start at 1 and have no gaps. The
        // first tree is the tenth object: its text starts with id 10, has "true" as its fourth
        // field because its state is osWater, and ends with 20|10|false|0. Only the house ends
        // with 1.
        objects->add(formatText("%d|%d|%d|%s|%d|0|0|0|%d|%d|false|%d", objects->count() + 1, one.type,
                                one.object, one.state == osWater ? "true" : "false", one.state, one.column,
                                one.row, one.type == otMyHouse ? 1 : 0));
    };
    for (auto& one : kFirstTown) place(one);
    // Both ends are included: columns 4 to 20 give 17 pieces of road, with the ids 12 to 28.
    for (int column = kRoadFrom; column <= kRoadTo; ++column)
        place({otRoad, kRoad, osComplete, column, kRoadRow});
    for (PlanTile tile : tilesOf(kLeftovers)) {
        for (auto [sign, type, object] : kLeftoverKinds)
            if (sign == tile.sign) place({type, object, osComplete, tile.column, tile.row});
    }
    return player;
}

// The first login of a day counts towards the daily bonus.
void countDay(LocalAccount& account)
{
    // Login and reload both come here, so the daily limit of 1 keeps a second call on the same day
    // from raising the count again.
    if (!account.spendDaily("login", 1)) return;
    account.user()->set("dailyCnt", std::to_string(account.user()->integer("dailyCnt") + 1));
}

// What has begun in the future begins now: the clock was ahead and has been set right, and the player would
// wait longer than it can last. The expiry time stays: if the clock is only behind at present, an earlier one
// would spoil the object as soon as the clock is right.
void adaptToClock(LocalAccount& account)
{
    constexpr int64_t kCorrection = 120'000;  // smaller differences do no harm
    // Returns the whole distance, not just the part above the tolerance, so that subtracting it
    // moves the start exactly to the present. With the clock at 1,000,000, a start at 1,500,000 is
    // 500,000 ahead, while one at 1,100,000 counts as 0 and stays.
    const auto aheadBy = [](int64_t start) { return start > now() + kCorrection ? start - now() : 0; };
    // The fields from `start` to `last` are times.
    const auto bringBack = [&](Array* texts, int start, int last) {
        for (int i = 0; texts && i < texts->count(); ++i) {
            auto fields = Util::DodelimiterValue(texts->textAt(i));
            const int64_t ahead = aheadBy(toInt64(fields->textAt(start)));
            if (ahead == 0) continue;
            std::string text;
            for (int field = 0; field < fields->count(); ++field) {
                const std::string value = fields->textAt(field);
                // A time of 0 stays 0 instead of turning negative. All other times in the range
                // move by the same distance, which keeps the duration: 500,000 ahead, a start at
                // 1,500,000 and an end at 1,800,000 become 1,000,000 and 1,300,000.
                const bool isTime = field >= start && field <= last && toInt64(value) > 0;
                text += (field > 0 ? "|" : "") + (isTime ? std::to_string(toInt64(value) - ahead) : value);
            }
            // The text goes back to the same index, so the order of the entries and the running
            // loop aren't disturbed.
            texts->replace(i, engine::text(text));
        }
    };
    for (auto& town : all<Dictionary>(account.user()->array("town")))
        bringBack(town->array("mapInfo"), placed::kStart, placed::kEnd);
    bringBack(account.part("userCookInfo")->array("cook"), CookStart, CookEnd);
    for (auto& [_, entry] : *account.part("trainQuest")) {
        auto* train = as<Dictionary>(entry);
        // An entry that is no dictionary gives 0 here, and the test for a positive distance below
        // then keeps the null pointer from being used.
        const int64_t ahead = train ? aheadBy(train->integer64("start_time")) : 0;
        // The distance is worked out before this loop because the first pass already changes
        // "start_time". Measured again, it would be 0 for "arrive_time", and the journey would
        // become longer.
        for (const char* time : {"start_time", "arrive_time"})
            if (ahead > 0) train->set(time, std::to_string(train->integer64(time) - ahead));
    }
    // The neighbours' answers, the discounts of boxes and the free videos
    const auto limit = [](Dictionary* record, const char* time, int64_t latest) {
        // These records have a single time to correct and no matching end, so it is cut to the
        // latest sensible value instead of being shifted.
        if (record && record->integer64(time) > latest) record->set(time, std::to_string(latest));
    };
    limit(account.part("couple")->dictionary("request"), "asked", seconds());
    // This time may rightly lie in the future, but by no more than one full rest, so the limit is
    // the present plus kVideoRest.
    limit(account.root()->dictionary("tapjoyStatus"), "expireTime", seconds() + kVideoRest);
    for (auto [part, time] : {std::pair("boxes", "lasttime"), {"unanswered", "time"}}) {
        const Dictionary* records = account.root()->dictionary(part);
        for (auto& one : all<Dictionary>(records ? records->values() : nullptr)) limit(one, time, seconds());
    }
    for (auto& one : all<Dictionary>(account.list("farmstaySecretList"))) limit(one, "reserve_tm", seconds());
    // setmarket gives a listing at most kSellsLatest to wait, so a later time can only come from a
    // clock that was ahead.
    for (auto& one : all<Dictionary>(account.list("market"))) limit(one, "sellsAt", seconds() + kSellsLatest);
}

// The data that login and reload replies share.
Ref<Dictionary> describeAccount(LocalAccount& account, const char* stays)
{
    // Has to come first: the user is copied in the next step, and writeMessages sells the listings
    // that are due, which it finds by comparing their times with the clock.
    adaptToClock(account);
    auto data = record({{"userInfo", account.user()->copy()}, {"serverTime", serverTime()}});
    // without this option the HUD hides the restaurant, the free seeds and the board
    data->set("options", record({{"ponapv", true}}));
    data->set("questInfo", openQuests(account));
    writeVillagers(account, *data, true);
    writeFriends(account, *data);
    writeMessages(account, *data);
    writeStays(account, *data, stays);
    writeCoupons(account, *data);
    writeTrains(account, *data);
    writeKitchen(account, *data);
    writeSearchTime(account, *data);
    writeOffers(account, *data);
    // The count goes into the copy made above, so it is part of the reply but isn't stored with
    // the account.
    data->dictionary("userInfo")->set("todayVisitCnt", std::to_string(visitorsOfToday(account)->count()));
    return data;
}

// There is only one player, so every login leads to the same account, whatever its provider.
LocalReply setLogin(LocalAccount& account, const Dictionary& parameters)
{
    // Checked before anything is created, so a login without an id leaves the account as it was.
    if (parameters.text("kakaoID").empty())
        return LocalReply::refusal(ErrorCode::kLogin, StartText::kNoConnection);
    if (!account.user()) {
        // The new data replaces the old as a whole. Whatever is set on the root or the user has to
        // follow this line, or it would be lost.
        account.replace(newPlayer());
        account.root()->set("newAccount", account.skipsTutorial ? "N" : "Y");
        if (account.skipsTutorial) account.user()->set("tutorial", std::to_string(TutorialStep::kFinished));
    }
    // The user must exist by now, and the count must be raised before describeAccount copies the
    // user, or the reply would show yesterday's number.
    countDay(account);

    auto data = describeAccount(account, "farmstays");
    data->set("newAccount", account.root()->text("newAccount"));
    data->set("hosts", record({{"game", LocalGameServer::kAddress}}));
    data->set("token", "local-" + parameters.text("kakaoID"));
    data->set("notfinished", hasOpenPurchase(account) ? "Y" : "N");
    return LocalReply::success(data);
}

// Sent when the player returns to the app or to the player's town. Without "type" the game only asks for the
// time.
LocalReply getRecentData(LocalAccount& account, const Dictionary& parameters)
{
    // This short answer doesn't count the day or touch the account.
    if (!parameters.has("type")) return LocalReply::success(record({{"serverTime", serverTime()}}));
    countDay(account);
    auto data = describeAccount(account, "farmstayList");
    data->set("todayVisitCnt", data->dictionary("userInfo")->text("todayVisitCnt"));
    return LocalReply::success(data);
}

// Sells the player a further town. The object must be in the list of extra towns, have a record of
// its own and not belong to the player yet. All this is checked before the payment, so an unknown
// request costs nothing.
LocalReply openMultiTown(LocalAccount& account, const Dictionary& parameters)
{
    auto* tables = dataManager();
    std::string objectId = parameters.text("objId");
    Ref<Dictionary> list = tables->getMultiTownList();
    Ref<Array> extraTowns = list ? list->values() : nullptr;
    auto* plan = findRecord(extraTowns, "id", objectId);
    Ref<MapObj> offer = plan ? tables->getObjectInfoByID(toInt(objectId)) : nullptr;
    Array* towns = LocalAccount::list(account.user(), "town");
    if (!offer || findRecord(towns, "objId", objectId)) return LocalReply::unknown();
    // Any order type other than "C" is paid as "G".
    if (!account.buy(offer, parameters.text("ordTp") == "C" ? "C" : "G")) return LocalReply::cantPay();

    auto* first = towns->at<Dictionary>(0);
    // The id continues the count: a player with one town gets the id 2. The ground comes from the
    // first town, and so does the background if the plan names none.
    auto town = record({{"id", towns->count() + 1},
                        {"flag", "0"},
                        {"objId", objectId},
                        {"mapSize", offer->getObjWidth()},
                        {"tile", first->text("tile")},
                        {"bg", plan->has("bg") ? plan->text("bg") : first->text("bg")},
                        {"mapInfo", make<Array>()},
                        {"tileInfo", make<Array>()}});
    towns->add(town);
    auto user = account.purse();
    user->set("newTown", town);
    return LocalReply::success(record({{"userInfo", user}}));
}

// The game compares two logins when the player changes the provider. Here both have the same town.
LocalReply chkauthchange(LocalAccount& account, const Dictionary& parameters)
{
    if (!account.user()) return LocalReply::refusal(ErrorCode::kLogin);
    auto player = make<Dictionary>();
    for (const char* key : {"uid", "nick", "lv", "gold", "cash", "pic"}) {
        player->set(key, account.user()->text(key));
    }
    // A copy, so that "idpid" appears only in the answer about the other login.
    auto checked = player->copy();
    checked->set("idpid", parameters.text("chkID"));
    return LocalReply::success(record({{"nowIDInfo", player}, {"chkIDInfo", checked}}));
}

// Uses neither the account nor the parameters, so it can answer before the first login.
LocalReply getpolicy(LocalAccount&, const Dictionary&)
{
    return LocalReply::success(record(
        {{"policy_terms", localText("policy.terms")}, {"policy_private", localText("policy.privacy")}}));
}

// The number comes from the same sequence that numbers messages and the player's listings, so
// successive guest keys may have gaps.
LocalReply getguestkey(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(record({{"gkey", formatText("guest-%lld", account.nextNumber())}}));
}

LocalReply setLanguage(LocalAccount& account, const Dictionary& parameters)
{
    account.user()->set("lang", parameters.text("language"));
    return LocalReply::success(record({{"language", parameters.text("language")}}));
}

// Deletes the account. The next login creates a new town.
LocalReply setwithdrawal(LocalAccount& account, const Dictionary& parameters)
{
    if (parameters.text("uid") != account.id()) return LocalReply::unknown();
    // An empty dictionary rather than a new player: setLogin has to find no user, as only then it
    // builds a town and sets "newAccount" again.
    account.replace(make<Dictionary>());
    return LocalReply::success();
}

LocalReply setTutorialComplete(LocalAccount& account, const Dictionary&)
{
    local_tutorial::complete(account);
    return LocalReply::success();
}

// For requests that need an answer but change nothing. As logging out is one of them, the next
// login finds the town as it was.
LocalReply acknowledge(LocalAccount&, const Dictionary&) { return LocalReply::success(); }

}  // namespace

void addLoginActs(LocalActs& acts)
{
    acts["setLogin"] = setLogin;
    acts["getRecentData"] = getRecentData;
    acts["openMultiTown"] = openMultiTown;
    acts["chkauthchange"] = chkauthchange;
    acts["getpolicy"] = getpolicy;
    acts["getguestkey"] = getguestkey;
    acts["setLanguage"] = setLanguage;
    acts["setwithdrawal"] = setwithdrawal;
    acts["setTutorialComplete"] = setTutorialComplete;
    acts["setToken"] = acknowledge;
    acts["setLogOut"] = acknowledge;
}
