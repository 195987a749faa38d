/*
 * Plays through the acts of the local server with a logged-in player: farming, shopping, quests,
 * trains, the market, neighbours and purchases. Most tests set up the account directly, send an
 * act and then compare the account or the next reply. Time passes by setting the world's clock,
 * which also shows how the server copes with a clock that jumps. Where the game's own behaviour
 * matters, requests go through its transport, and some frames have to pass before the reply has
 * been handled. Near the end, one long test sends the game's requests in an order in which later
 * steps use what earlier ones left behind.
 */
#include "host/LocalServer.h"

#include <algorithm>
#include <functional>
#include <set>

#include "data/codes/TutorialSteps.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/util/TimeUnits.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"
#include "game/flow/GameManager.h"
#include "host/server/LocalNeighbours.h"
#include "net/requests/GameRequest.h"
#include "net/requests/SocialRequest.h"
#include "net/transport/RequestManager.h"
#include "town/objects/TillhavenObject.h"

namespace {

// Ids from the app's tables. kCorn is the crop, and kCornGoods is what its harvest adds to the
// stock.
constexpr int kCorn = 1, kCornGoods = 2103, kCoop = 14, kMill = 16, kFlowers = 318, kTomato = 105,
              kClock = 901;

}  // namespace

// A crop is sown, watered and harvested. Its price, its time and its yield are those of the tables.
TEST_F(LocalServerTest, ACropGrowsInItsTimeAndPaysOnce)
{
    // The field is kept as it was before sowing. The harvest below sends this object, whose uid
    // the crop has taken over.
    auto field = standing(0);
    auto seed = seedOn(field);
    int before = gold();
    EXPECT_TRUE(accepts("actSow", entries("sow", seed)));
    EXPECT_EQ(gold(), before - seed->getBuy_gamecash());

    auto corn = standing(kCorn);
    ASSERT_TRUE(corn);
    // Sowing alone doesn't start the growth. The watering sends the crop in state 1 with its start
    // and end.
    EXPECT_TRUE(accepts("fieldActs", entries("water", started(corn))));
    std::string harvest = entries("harvest", field, "2103|2");
    // A harvest that comes too early isn't refused. The reply returns the crop, so that the game
    // can correct its picture.
    auto early = told("fieldActs", harvest);
    EXPECT_EQ(early->array("obj")->count(), 1) << "the game hears that it still grows";
    EXPECT_EQ(stock(kCornGoods), 0);

    // The 3 seconds cover the 1.5 by which started puts the beginning into the future.
    world.setClock(Clock::now().seconds + corn->getTime_growth() + 3);
    int exp = account().user()->integer("exp");
    EXPECT_TRUE(accepts("fieldActs", harvest));
    // Compared with the amount in the table and not with the 2 that the request names.
    EXPECT_EQ(stock(kCornGoods), corn->getProduct_amount());
    EXPECT_EQ(account().user()->integer("exp"), exp + corn->getExp_harvesting());
    // The repeated harvest is accepted as well, but it must add nothing to the stock.
    EXPECT_TRUE(accepts("fieldActs", harvest));
    EXPECT_EQ(stock(kCornGoods), corn->getProduct_amount()) << "harvested twice";
    EXPECT_FALSE(standing(kCorn));
}

TEST_F(LocalServerTest, TheServersRepliesCorrectTheGamesBalances)
{
    auto tree = standing(201);
    // Wrong on purpose. After the reply the game must show the server's numbers instead of these.
    store().setUserGold("999");
    store().setUserExp("7");
    auto water = listOf({record({{"type", "water"}, {"objData", started(tree)->getObjectString()}})});
    GameRequest().sendFAction(water);
    // Gives the transport and the game a few frames to bring the reply back and apply it.
    world.frames(4);
    EXPECT_EQ(store().getUserGold(), gold());
    EXPECT_EQ(store().getUserExp(), tree->getExp_watering());

    // The tree is watered again while it grows, so the reply contains the server's version of the tree.
    tree->setState(0);
    // Makes the game believe that the tree was not watered yet, while the server knows that it
    // grows.
    tree->setStartTime(0);
    store().updateTHObject(tree);
    GameRequest().sendFAction(water);
    world.frames(4);
    // The experience is the same as after the first watering, so the second one earned nothing.
    EXPECT_EQ(store().getUserExp(), tree->getExp_watering());
    Ref<MapObj> shown;
    // Looks for the tree by its uid, because its id isn't unique to one object.
    for (auto& object : all<MapObj>(store().getMapInfo())) {
        if (object->getUid() == tree->getUid()) shown = object;
    }
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->getState(), 1);
}

TEST_F(LocalServerTest, TheLevelsThatOneReplyReportsBringOneBonus)
{
    const int64_t cash = account().has("C"), bonus = store().getCashInfo(CashInfo::kLevelUp);
    // Gives exactly the experience that is missing up to the level. The total comes from the
    // table, so the tests don't depend on its numbers.
    const auto reach = [&](int level) {
        account().give("E", store().getTotalExp(level) - account().has("E"));
    };
    // Saves a state to which revert can return.
    account().change();
    account().save();
    reach(2);
    account().revert();  // as when the act is refused
    // Reaches level 2 once more after the revert. Together with level 3 this must bring one bonus,
    // not two or three.
    reach(2);
    reach(3);
    EXPECT_EQ(account().has("C"), cash + bonus);
    // Reading the purse stands for a reply that reports the levels. Level 4 then belongs to the
    // next reply and brings a bonus of its own.
    account().purse();
    reach(4);
    EXPECT_EQ(account().has("C"), cash + 2 * bonus);
}

TEST_F(LocalServerTest, AnActThatThePlayerCantPayForIsRefusedAndChangesNothing)
{
    auto* user = account().user();
    // 4 gold and none of the other currencies is too little for any of the acts below.
    user->set("gold", "4");
    for (const char* currency : {"cash", "heart", "coupon"}) user->set(currency, "0");
    account().put("inven", kCornGoods, 3);
    account().put("storage", 610, 2);
    account().change();
    account().save();

    auto flowers = MapObj::mapObjWithID(kFlowers);  // 50 gold
    flowers->setUid(5001);
    auto coop = started(standing(kCoop));
    std::string hungry = entries("feed", coop);
    ASSERT_TRUE(accepts("fieldActs", hungry));  // uses up one corn
    // Of the 3 corn the first feeding took one, and this takes the remaining two.
    account().take("inven", kCornGoods, 2);
    auto idle = standing(kCoop);
    // Puts the coop back to where it can be fed again. The same request that succeeded above then
    // fails because of the missing corn and not because the coop is busy.
    idle->setState(14);
    idle->setEndTime(0);
    idle->setStartTime(0);
    placed::put(account().town("1")->array("mapInfo"), idle);
    // Saved, so that a refused act which falls back to the last state finds this one.
    account().change();
    account().save();

    struct {
        const char* act;
        std::string parameters;
    } cases[] = {
        {"buyItems", entries("", flowers)},
        {"putItems", entries("", flowers)},
        {"fieldActs", hungry},
        {"extendMap", R"({"gameid":"1","objSeq":"8126"})"},
        {"sellUserItems", R"({"obj":[{"where":"I","objSeq":"2103","qty":"1"}]})"},
        {"upgradeHome", R"({"gameid":"1","upLv":"2","ordTp":"G"})"},
        {"buyTradeItem", R"({"obj":[{"objSeq":"1"}]})"},
        {"exchangeitems", R"({"objId":"402010"})"},
        {"buyrandombox2", R"({"objSeq":"3","objCnt":"1","objDc":"0"})"},
        {"buypkgbox", R"({"obj":[{"objSeq":"101"}]})"},
        {"buycoupon", R"({"objSeq":"404010"})"},
        {"sendGift", R"({"fuid":"2001","objSeq":"951"})"},
        {"buyRecipe", R"({"obj":{"objSeq":"3001","ordTp":"G"}})"},
        {"buyRecipe", R"({"obj":{"objSeq":"3007","ordTp":"G"}})"},  // sold only for cash
        {"setmarket", R"({"objSeq":"2103","qty":"1","ratio":"300","panel":"1"})"},
        {"buymarketslot", R"({"slot":"1"})"},
        {"requestCouple", R"({"fuid":"2001"})"},
        {"buyCloth", R"({"clothSeq":"700002002"})"},
        {"openMultiTown", R"({"objId":"92000","ordTp":"G"})"},
    };
    // The whole account as text. Comparing it after each act also finds a change in a part that
    // the act shouldn't touch.
    std::string before = JsonUtil::makeString(account().root());
    for (auto& c : cases) {
        auto reply = ask(c.act, c.parameters);
        EXPECT_FALSE(reply->boolean("retv")) << c.act;
        // The same code for each case shows that the price was the reason, and not a mistake in
        // the parameters.
        EXPECT_EQ(reply->dictionary("data")->text("errcode"), "ER003") << c.act;
        EXPECT_FALSE(reply->dictionary("data")->text("message").empty()) << c.act;
        EXPECT_EQ(JsonUtil::makeString(account().root()), before) << c.act;
    }
}

TEST_F(LocalServerTest, ObjectsCanBeBoughtMovedStoredAndSold)
{
    auto flowers = MapObj::mapObjWithID(kFlowers);
    flowers->setUid(5001);
    flowers->setCol(3);
    flowers->setRow(3);
    // Reads the flowers when it is called, so a new place that was set before the call is sent
    // along.
    auto edit = [&](const char* how) {
        return json(
            record({{"gameid", "1"},
                    {"obj", listOf({record({{"exc", how}, {"objData", flowers->getObjectString()}})})}}));
    };
    int before = gold();
    ASSERT_TRUE(accepts("buyItems", entries("", flowers)));
    EXPECT_EQ(gold(), before - flowers->getBuy_gamecash());
    flowers->setCol(9);
    EXPECT_TRUE(accepts("fieldEdit", edit("move")));
    EXPECT_EQ(standing(kFlowers)->getCol(), 9);
    EXPECT_TRUE(accepts("fieldEdit", edit("store")));
    EXPECT_FALSE(standing(kFlowers));
    EXPECT_EQ(account().count("storage", kFlowers), 1);
    // The flowers lie in the storage at this moment. Selling them from the field is accepted, but
    // pays nothing.
    EXPECT_TRUE(accepts("fieldEdit", edit("sell"))) << "what isn't there is passed over";
    EXPECT_EQ(gold(), before - flowers->getBuy_gamecash());
    // Placing them from the storage is free. In the end the player has lost just the difference
    // between the buying and the selling price.
    EXPECT_TRUE(accepts("putItems", entries("", flowers)));
    EXPECT_EQ(account().count("storage", kFlowers), 0);
    EXPECT_TRUE(accepts("fieldEdit", edit("sell")));
    EXPECT_EQ(gold(), before - flowers->getBuy_gamecash() + flowers->getSell_gamecash());
}

// The game changes the background and the house's place itself. A reload must not undo these changes.
TEST_F(LocalServerTest, BackgroundAndHouseStayAsThePlayerChangedThem)
{
    // Enough for the background that is bought from the shop below.
    account().user()->set("gold", "10000");
    EXPECT_TRUE(accepts("changeBG", R"({"gameid":"1","bg":"1002","from":"shop"})"));
    EXPECT_EQ(account().count("storage", 1001), 1) << "the one before";
    // Changing back swaps the two: 1001 leaves the storage and 1002 goes in.
    EXPECT_TRUE(accepts("changeBG", R"({"gameid":"1","bg":"1001","from":"storage"})"));
    EXPECT_EQ(account().count("storage", 1001), 0);
    EXPECT_EQ(account().count("storage", 1002), 1);

    auto house = standing(100);
    house->setCol(house->getCol() + 3);
    // The request names the theme that the house has already, so the new place is what has to be
    // kept.
    EXPECT_TRUE(
        accepts("changeHomeTheme", json(record({{"objSeq", 100}, {"objData", house->getObjectString()}}))));
    EXPECT_EQ(standing(100)->getCol(), house->getCol());
}

// Places flowers on a tree. The game finds the overlap when it builds the town, stores the flowers and
// reports this to the server.
TEST_F(LocalServerTest, AnOverlappingObjectGoesToTheStorage)
{
    auto tree = standing(201);
    // Writes the text of the flowers directly into the town, at the tree's column and row. An act
    // could have been refused.
    account().town("1")->array("mapInfo")->add(
        formatText("901|6|%d|false|4|0|0|0|%d|%d|false|0", kFlowers, tree->getCol(), tree->getRow()));
    account().change();
    // The game notices the overlap when it builds the town, so it has to load it anew.
    login();
    // Leaves time for the game's own report to reach the server.
    world.frames(3);
    EXPECT_FALSE(standing(kFlowers));
    EXPECT_EQ(account().count("storage", kFlowers), 1);
    EXPECT_TRUE(standing(201));
}

// The game shows a neighbour's town exactly as the server sends it, and doesn't repair overlaps.
TEST_F(LocalServerTest, NothingInANeighboursTownOverlapsOrLiesOutside)
{
    for (auto& who : localNeighbours()) {
        auto user = who.town();
        for (auto& town : all<Dictionary>(user->array("town"))) {
            // The cells that are covered so far. Inserting a pair a second time fails, and this is
            // how an overlap shows.
            std::set<std::pair<int, int>> taken;
            for (auto& text : all<String>(town->array("mapInfo"))) {
                auto object = MapObj::mapObjWithString(text->get());
                SCOPED_TRACE(formatText("%s: %s", who.name, text->get()));
                // An object covers the cells from endCol to getCol and from endRow to getRow, both
                // included. The end is the smaller number, so it is the one that could fall below
                // 0.
                EXPECT_GE(std::min(object->endCol(), object->endRow()), 0);
                for (int column = object->endCol(); column <= object->getCol(); ++column) {
                    for (int row = object->endRow(); row <= object->getRow(); ++row)
                        EXPECT_TRUE(taken.emplace(column, row).second);
                }
            }
            // A town without objects would pass the checks above without proving anything.
            EXPECT_GT(taken.size(), 50u);
        }
    }
}

TEST_F(LocalServerTest, AQuestPaysWhenItIsDoneAndOpensTheNext)
{
    // The quests that the server offers at the moment, in the order of its list.
    auto open = [&] {
        std::vector<int> ids;
        for (auto& quest :
             all<Dictionary>(told("getRecentData", R"({"type":"android"})")->array("questInfo")))
            ids.push_back(quest->integer("quest"));
        return ids;
    };
    const char* done = R"({"questInfo":{"quest":"1001","nextQuest":"","weekendQuest":"N"}})";
    EXPECT_EQ(open(), (std::vector{1001, 1003}));
    EXPECT_FALSE(accepts("setUserQuestComplete", done));
    // Reports both articles, but the quest still can't be completed afterwards. The second article
    // has to be passed with setUserQuestPass.
    EXPECT_TRUE(accepts("setUserQuestArticle",
                        R"({"questInfo":[{"quest":"1001","articles":{"no":"1","userCnt":"99"}},
                                         {"quest":"1001","articles":{"no":"2","userCnt":"7"}}]})"));
    EXPECT_FALSE(accepts("setUserQuestComplete", done));
    EXPECT_TRUE(accepts("setUserQuestPass", R"({"questInfo":{"quest":"1001","articles":{"no":"2"}}})"));
    int before = gold();
    auto reply = ask("setUserQuestComplete", done);
    EXPECT_EQ(reply->dictionary("data")->array("rewardsInfo")->count(), 2);
    EXPECT_GT(gold(), before);
    // A completed quest doesn't pay a second time.
    EXPECT_FALSE(accepts("setUserQuestComplete", done));
    // 1002 takes the place of the finished 1001, while 1003 stays open.
    EXPECT_EQ(open(), (std::vector{1002, 1003}));
}

// The game reports a harvest only after a pause.
TEST_F(LocalServerTest, WhatWasDoneWithinAQuestsTimeLimitMayBeReportedAfterIt)
{
    constexpr const char *kBefore = "1006", *kCarrotsInADay = "1059";
    account().user()->set("lv", "6");
    // Marks the quest before as finished, so that the one with the time limit can be offered at
    // level 6.
    account().part("quests")->set(kBefore, record({{"status", 4}, {"counts", make<Dictionary>()}}));
    auto isOffered = [&] {
        auto data = told("setUserQuestArticle", "{}");
        return findRecord(data->array("questInfo"), "quest", kCarrotsInADay) != nullptr;
    };
    // A report that comes 30 seconds after the end still counts, one that comes an hour late
    // doesn't.
    for (auto [secondsLate, counts] : {std::pair{30, true}, {3600, false}}) {
        SCOPED_TRACE(secondsLate);
        // Forgets the quest, so that its day begins anew in the second round.
        account().part("quests")->remove(kCarrotsInADay);
        EXPECT_TRUE(isOffered());  // the day begins
        world.setClock(Clock::now().seconds + 86400 + secondsLate);
        // Once the day is over the quest is no longer offered, even in the round where a late
        // report will bring it back.
        EXPECT_FALSE(isOffered());
        told("setUserQuestArticle",
             R"({"questInfo":[{"quest":"1059","articles":{"no":"1","userCnt":"20"}}]})");
        EXPECT_EQ(isOffered(), counts);
        EXPECT_EQ(accepts("setUserQuestComplete", R"({"questInfo":{"quest":"1059"}})"), counts);
    }
}

TEST_F(LocalServerTest, WeeklyMissionsCountOnlyInTheirTurnAndPayOnceAWeek)
{
    constexpr int64_t kWeek = 7 * 86400;
    account().user()->set("lv", "20");
    account().give("C", 50);
    auto mission = [&](int id) {
        // The Ref keeps the record alive after the reply has been released. It is null if the
        // mission isn't offered this week, which the loop below relies on.
        return Ref<Dictionary>(
            findRecord(told("setUserQuestArticle", "{}")->array("questInfo"), "quest", std::to_string(id)));
    };
    auto visits = [&] { return mission(9013)->array("articles")->at<Dictionary>(0)->integer("userCnt"); };
    while (!mission(9013)) world.setClock(Clock::now().seconds + kWeek);

    // This visit comes before the mission's turn, so it must not count yet.
    told("visitFriend", R"({"fuid":"2002"})");
    EXPECT_EQ(visits(), 0) << "two others come first";
    auto complete = [&](int id) {
        return accepts("setUserQuestComplete", formatText(R"({"questInfo":{"quest":"%d"}})", id));
    };
    // Passes and completes the two missions before 9013, after which visits begin to count.
    for (int id : {9011, 9012}) {
        EXPECT_TRUE(accepts("setUserQuestPass",
                            formatText(R"({"questInfo":{"quest":"%d","articles":{"no":"1"}}})", id)));
        EXPECT_TRUE(complete(id));
    }
    told("visitFriend", R"({"fuid":"2003"})");
    EXPECT_EQ(visits(), 1);
    // 2002 was visited earlier today, before the mission's turn. That visit must not keep this one
    // from counting.
    told("visitFriend", R"({"fuid":"2002"})");
    EXPECT_EQ(visits(), 2) << "an earlier visit on the same day changes nothing";

    // Goes a week ahead and then back again. The mission that was already paid must not pay in
    // either of the two weeks.
    for (int64_t way : {kWeek, -kWeek}) {
        world.setClock(Clock::now().seconds + way);
        EXPECT_FALSE(complete(9011));
    }
    EXPECT_EQ(visits(), 2) << "the clock was only set back";
}

TEST_F(LocalServerTest, SettingTheClockBackDoesntBeginANewDay)
{
    constexpr int64_t kDay = 86400;
    const int64_t now = Clock::now().seconds;
    const int days = account().user()->integer("dailyCnt");
    const char* stamp = R"({"evt_idx":"1"})";
    // The first stamp of the day. The attempts below show whether the server thinks that another
    // day has begun.
    EXPECT_TRUE(accepts("setattendcalendar", stamp));
    // One day back, seven days back, and back at the right time. None of these may allow a second
    // stamp.
    for (int64_t way : {-kDay, -7 * kDay, int64_t{0}}) {
        world.setClock(now + way);
        login();
        EXPECT_FALSE(accepts("setattendcalendar", stamp));
    }
    EXPECT_EQ(account().user()->integer("dailyCnt"), days);
    // A day that really follows brings the next stamp, and the count rises by one and not by the
    // number of logins.
    world.setClock(now + kDay);
    login();
    EXPECT_TRUE(accepts("setattendcalendar", stamp));
    EXPECT_EQ(account().user()->integer("dailyCnt"), days + 1);
}

TEST_F(LocalServerTest, AClockThatWasFarAheadDelaysNothingOnceItIsRight)
{
    constexpr int64_t kDay = 86400;
    const int64_t now = Clock::now().seconds;
    const char* stamp = R"({"evt_idx":"1"})";
    // 20 days ahead. What is stored now carries times that lie far in the future once the clock is
    // right.
    world.setClock(now + 20 * kDay);
    login();
    EXPECT_TRUE(accepts("setattendcalendar", stamp));
    auto coop = started(standing(kCoop));
    placed::put(account().town("1")->array("mapInfo"), coop);

    world.setClock(now);
    login();
    // The last stamp is dated 20 days later than today, and still a new one is accepted. In the
    // test before, going back by a week didn't allow one.
    EXPECT_TRUE(accepts("setattendcalendar", stamp));
    // The coop would otherwise work for 20 days more. The login must bring its end to within one
    // growth time from now, but not into the past. Object times are in milliseconds.
    EXPECT_LE(standing(kCoop)->getEndTime(), (now + coop->getTime_growth()) * 1000);
    EXPECT_GT(standing(kCoop)->getEndTime(), now * 1000);
}

TEST_F(LocalServerTest, WhatTheNeighboursOweThePlayerComesOnceAClockThatWasFarAheadIsRight)
{
    const int64_t now = Clock::now().seconds;
    // Enough for the proposal, the letter and the boxes below.
    for (const char* money : {"gold", "cash"}) account().user()->set(money, "9000");
    account().put("inven", kCornGoods, 10);
    auto mill = standing(kMill);
    const std::string discount = R"({"objSeq":"1","objCnt":"1","objDc":"1"})";
    // What follows starts things that neighbours answer later or that may be used again after a
    // while. If their times were kept, they would be 20 days late.
    world.setClock(now + 20 * kDay);
    EXPECT_TRUE(accepts("requestCouple", R"({"fuid":"2002"})"));
    EXPECT_TRUE(accepts("setPost", R"({"to":"2003","text":"Hello","secret":"0"})"));
    EXPECT_TRUE(accepts("setmarket",
                        formatText(R"({"objSeq":"%d","qty":"10","ratio":"500","panel":"1"})", kCornGoods)));
    EXPECT_TRUE(accepts("buyrandombox2", discount));
    EXPECT_TRUE(accepts("settapjoyplaytime", "{}"));
    EXPECT_TRUE(accepts("secretFarmstay",
                        formatText(R"({"objUid":"%lld","secret":"Y","pass":"1"})", mill->getUid())));

    world.setClock(now);
    login();
    // Starts the mill by the right clock, so that someone can ask to stay there.
    started(mill);
    placed::put(account().town("1")->array("mapInfo"), mill);
    // Two minutes are enough for the consent, the request for a stay and the answer in the
    // guestbook.
    world.setClock(now + 2 * kMinute);
    auto home = told("getRecentData", R"({"type":"1"})");
    EXPECT_TRUE(home->dictionary("coupleInfo")->has("couple"));
    EXPECT_EQ(home->array("farmstayList")->count(), 1);
    // The waiting time for the next video is also counted from now and not from the time that was
    // far ahead.
    EXPECT_LE(home->dictionary("tapjoyStatus")->integer64("expireTime"), now + 10 * kMinute);
    auto page = told("getPost", formatText(R"({"uid":"%s","postId":"0"})", account().id()));
    EXPECT_TRUE(findRecord(page->array("posts"), "from", "2003"));
    world.setClock(now + 4 * kHour);
    // After four hours the corn is sold, although it was offered in what is now the future.
    EXPECT_EQ(stallOf(account(), account().id())->count(), 0);
    world.setClock(now + kDay);
    // The discount was used under the wrong clock and must be available again after one day.
    EXPECT_TRUE(accepts("buyrandombox2", discount));
}

TEST_F(LocalServerTest, AClockThatWasBehindSpoilsNothingOnceItIsRight)
{
    const int64_t now = Clock::now().seconds;
    auto coop = started(standing(kCoop));
    // Leaves two hours after the end before the product expires.
    coop->setExpireTime(coop->getEndTime() + 2 * kHour * 1000);
    placed::put(account().town("1")->array("mapInfo"), coop);
    // With the clock 8 hours behind, the coop's times seem to lie far ahead. The login must not
    // shorten them, or the product would expire too soon once the clock is right.
    for (int64_t way : {-8 * kHour, int64_t{0}}) {
        world.setClock(now + way);
        login();
    }
    EXPECT_EQ(standing(kCoop)->getExpireTime(), coop->getExpireTime());
}

TEST_F(LocalServerTest, BlockingEndsCouplesAndProposalsAndKeepsTheNeighbourAway)
{
    constexpr const char* kTom = R"({"fuid":"2002"})";
    const std::string block = R"({"bid":"2002","type":"add"})";
    // The inner dictionary is held by a Ref, as the reply it belongs to ends with the statement.
    auto couple = [&] { return Ref<Dictionary>(told("getCoupleInfo", "{}")->dictionary("coupleInfo")); };
    account().give("C", 100);
    EXPECT_TRUE(accepts("requestCouple", kTom));
    EXPECT_TRUE(accepts("setBlock", block));
    // Blocking withdraws the open proposal, and while the block lasts a new one is refused.
    EXPECT_FALSE(couple()->has("request"));
    EXPECT_FALSE(accepts("requestCouple", kTom));

    // Adding the neighbour as a friend lifts the block, so the next proposal is accepted.
    EXPECT_TRUE(accepts("addFriend2", kTom));
    EXPECT_TRUE(accepts("requestCouple", kTom));
    // The neighbour consents after a while, and 90 seconds are enough.
    world.setClock(Clock::now().seconds + 90);
    EXPECT_TRUE(couple()->has("couple"));
    // Adds an open request for a stay directly, to see that the block removes it, too.
    account().list("farmstays")->add(record({{"objUid", 3}, {"fuid", 2002}, {"status", "Q"}}));
    auto blocked = told("setBlock", block);
    EXPECT_FALSE(blocked->dictionary("coupleInfo")->has("couple"));
    EXPECT_EQ(blocked->array("farmstayList")->count(), 0);

    account().root()->set("messages", make<Array>());  // without the letter that brought the consent
    // As many days as there are neighbours, so that one who takes turns with the others would have
    // come at some time.
    for (int day = 0; day < int(localNeighbours().size()); ++day) {
        world.setClock(Clock::now().seconds + kDay);
        auto home = told("getRecentData", R"({"type":"1"})");
        auto visitors = told("getRecentVisitors", "{}");
        EXPECT_FALSE(findRecord(visitors->array("recentVisitors"), "fuid", "2002"));
        // The number of visits has to agree with the list, so the blocked neighbour must be
        // missing from both.
        EXPECT_EQ(home->integer("todayVisitCnt"), visitors->array("recentVisitors")->count());
        auto letters = told("getMsg", R"({"msgId":"0"})");
        // Letters are searched by the photo, as it is what shows the sender here.
        EXPECT_FALSE(findRecord(letters->array("msgs"), "pic", localNeighbour("2002")->photo()));
    }
}

TEST_F(LocalServerTest, InvitedFriendsAskForAStayFirstAndCanThenBeInvitedAgain)
{
    const auto invite = [&](int id) {
        told("setfarmstayinvitedlist", record({{"fkid", formatText("%d.facebook", id)}}));
    };
    const auto invited = [&] { return told("getfarmstayinvitedlist", "{}")->array("invitedList")->count(); };
    using Guests = std::vector<int>;
    // Who asks for a stay on a day on which so many mills begin to work.
    const auto guestsAt = [&](int mills) {
        // A new day, because the requests for stays are decided day by day.
        world.setClock(Clock::now().seconds + kDay);
        account().list("farmstays")->clear();
        Array* town = account().town("1")->array("mapInfo");
        town->clear();
        for (int i = 0; i < mills; ++i) {
            Ref<MapObj> mill = started(MapObj::mapObjWithID(kMill));
            // Each mill needs a uid of its own, since a stay belongs to one particular mill.
            mill->setUid(account().nextNumber());
            town->add(mill->getObjectString());
        }
        Guests guests;
        auto home = told("getRecentData", R"({"type":"1"})");
        for (auto& stay : all<Dictionary>(home->array("farmstayList")))
            guests.push_back(stay->integer("fuid"));
        return guests;
    };

    // Invites 2001, 2004, 2007 and so on up to 2022, which makes 8.
    for (int contact = 2001; contact <= 2022; contact += 3) invite(contact);
    EXPECT_TRUE(accepts("setBlock", R"({"bid":"2004","type":"add"})"));
    EXPECT_EQ(invited(), 8);
    // Three mills bring three guests in the order of their invitations. 2004 is skipped because of
    // the block.
    EXPECT_EQ(guestsAt(3), (Guests{2001, 2007, 2010}));
    EXPECT_EQ(invited(), 5);
    // 2001 has been here and used up the invitation. The new one puts it at the end of the line.
    invite(2001);
    // The 5 that were left and the new one make 6. Five mills take five of them, and the blocked
    // 2004 remains.
    EXPECT_EQ(guestsAt(5), (Guests{2013, 2016, 2019, 2022, 2001}));
    EXPECT_EQ(invited(), 1) << "who is blocked doesn't come";
    EXPECT_EQ(guestsAt(2).size(), 2u) << "others come without an invitation";
}

TEST_F(LocalServerTest, EveryNumberOfFriendsThatWasReachedIsRewarded)
{
    // Settles what the friends at the start may bring, before the cash is noted.
    told("getAllFriends", "{}");
    const int64_t cash = account().has("C");
    // The number passes 10 here, unnoticed by any act. The next addFriend2 reports 12, and the
    // letter about the 10 must come all the same.
    for (const char* id : {"2009", "2010", "2011"})
        account().list("friends")->add(id);  // not by "addFriend2"
    auto added = told("addFriend2", R"({"fuid":"2012"})");
    EXPECT_EQ(added->text("rewardCount"), "12");
    auto letters = told("getMsg", R"({"msgId":"0"})");
    auto* letter = letters->array("msgs")->at<Dictionary>(0);
    EXPECT_TRUE(contains(letter->text("title"), "10")) << letter->text("title");
    // The reward comes when the letter is removed, not when it is read.
    told("delMsg", record({{"msgId", letter->text("msgId")}}));
    EXPECT_EQ(account().has("C"), cash + 5);
}

TEST_F(LocalServerTest, AWishFulfilledAfterMidnightDoesntDelayTheNewDaysWishes)
{
    account().user()->set("tutorial", std::to_string(TutorialStep::kFinished));
    // The time of the list, which decides when the next one is due.
    auto timeOf = [&] { return account().root()->dictionary("villActList")->integer64("villActTime"); };
    const char* lists = R"({"villActList":{"villAllList":["3","2"],"villCurrentList":["3","2"]}})";
    EXPECT_TRUE(accepts("setVillActList", lists));
    const int64_t made = timeOf();
    world.setClock(made + 3 * kHour);
    EXPECT_TRUE(accepts("setVillAct",
                        R"({"actId":"3","actBt":"1","reward":{},"villActList":{"villAllList":["2"]}})"));
    // Fulfilling a wish changes the list but not its time. If the time moved along, the next day's
    // wishes would come later.
    EXPECT_EQ(timeOf(), made);
}

// The game reads a new list only after a login or a reload, and goes on with the old one until then.
TEST_F(LocalServerTest, ChangingClothesDoesntReplaceTheWishesThatTheGameShows)
{
    account().user()->set("tutorial", std::to_string(TutorialStep::kFinished));
    account().give("G", 90000);
    login();
    // This needs the field as it is, so the crop replaces it in the town below.
    auto field = standing(0), crop = started(seedOn(field));
    // Expires in the moment in which it is ripe, so it is long overdue after the eight days below.
    crop->setExpireTime(crop->getEndTime());
    placed::put(account().town("1")->array("mapInfo"), crop);
    EXPECT_TRUE(accepts("setVillActList",
                        R"({"villActList":{"villAllList":["3","2"],"villCurrentList":["3","2"]}})"));
    world.setClock(Clock::now().seconds + 8 * kDay);
    EXPECT_TRUE(accepts("buyCloth", R"({"clothSeq":"700002002"})"));
    EXPECT_TRUE(accepts("changeCloth", R"({"villager":"700002","clothSeq":"700002002"})"));
    // The list is sent as an array and kept as a joined text. It is still the old one after eight
    // days and two acts, because no login came between.
    EXPECT_EQ(account().root()->dictionary("villActList")->text("villAllList"), "3,2");
    login();
    EXPECT_EQ(account().root()->dictionary("villActList")->integer("badCount"), 1) << "a new day's list";
}

TEST_F(LocalServerTest, ABulkActionWithoutObjectsCostsNothing)
{
    const char* villagers = R"({"mode":"atonce"})";
    account().give("H", 200);
    // The first time there may be villagers to reward. After it none is left, so the same act can
    // be tried with nothing to do.
    told("rewardVillagerTouch", villagers);
    const int64_t hearts = account().has("H");
    // The acts are accepted with a count of 0. The hearts that such an action normally costs must
    // not be taken.
    for (auto [act, parameters] : {std::pair{"rewardVillagerTouch", villagers},
                                   {"acceptFarmstay", R"({"mode":"atonce","mapInfo":[]})"},
                                   {"actSow", R"({"gameid":"1","mode":"atonce","obj":[]})"}}) {
        SCOPED_TRACE(act);
        auto reply = ask(act, parameters);
        EXPECT_TRUE(reply->boolean("retv"));
        EXPECT_EQ(reply->dictionary("data")->text("count"), "0");
        EXPECT_EQ(account().has("H"), hearts);
    }
}

TEST_F(LocalServerTest, APurchaseIsCreditedOnce)
{
    // The cash before the purchase. The product below adds 10 to it.
    int before = account().user()->integer("cash");
    auto begun = told("andBuyBegin", R"({"productId":"41007","fuid":""})");
    auto order = record(
        {{"orderId", "o1"}, {"transactionID", begun->text("transactionID")}, {"ConsumingResult", false}});
    // The purchase isn't consumed yet, so it is reported as incomplete and credits nothing.
    EXPECT_EQ(told("andBuyCash", order)->dictionary("result")->text("complete"), "N");
    EXPECT_EQ(account().user()->integer("cash"), before);
    order->set("ConsumingResult", "Y");
    // The game may send the same order twice, for example when a reply is lost. Both replies say
    // that it is complete, but the cash rises once.
    for (int i = 0; i < 2; ++i) {
        Ref<Dictionary> result(told("andBuyCash", order)->dictionary("result"));
        EXPECT_EQ(result->text("complete") + result->text("productId"), "Y41007");
        EXPECT_EQ(account().user()->integer("cash"), before + 10);
    }
    // An order that doesn't belong to a purchase that was begun is refused.
    EXPECT_FALSE(accepts("andBuyCash", R"({"orderId":"invented","ConsumingResult":"Y"})"));
}

// If the game were killed at this moment, the next start would have to know the purchase.
TEST_F(LocalServerTest, APurchaseIsSavedWhenTheServerReplies)
{
    // 8 MB in the account make the file slow to write. If the reply came before the file was
    // finished, the check would find an old or broken one.
    account().root()->set("slow", std::string(8 << 20, 'x'));  // takes long to write
    account().change();
    auto isSaved = [&](const char* part) {
        // A missing file is read as an empty text, from which no dictionary comes, so it counts as
        // not saved.
        auto saved = dictionary(Files::shared().read(account().file()).value_or(""));
        // Compares the part in the file with the one in memory, not just whether it exists.
        return saved && saved->dictionary(part) &&
               json(saved->dictionary(part)) == json(account().part(part));
    };
    auto begun = told("andBuyBegin", R"({"productId":"41007","fuid":""})");
    EXPECT_TRUE(isSaved("transactions"));
    auto order = record(
        {{"orderId", "o1"}, {"transactionID", begun->text("transactionID")}, {"ConsumingResult", false}});
    // The order changes with both acts: first it is recorded as not consumed, then as consumed.
    // Both states must be on disk at once.
    for (const char* act : {"andBuyCash", "andBackEndBuy"}) {
        told(act, order);
        EXPECT_TRUE(isSaved("orders")) << act;
        order->set("ConsumingResult", "Y");
    }
}

TEST_F(LocalServerTest, ATrainLeavesFullAndIsUnloadedOnce)
{
    account().user()->set("lv", "40");
    EXPECT_TRUE(accepts("openTrainQuestSlot", R"({"slot_idx":"1"})"));
    EXPECT_FALSE(accepts("openTrainQuestSlot", R"({"slot_idx":"3"})")) << "for members";
    account().user()->set("cash", "1000");
    // Looks the train up at each call, because a new one takes its place in the slot after the
    // last wagon is unloaded.
    auto train = [&] { return account().part("trainQuest")->dictionary("1"); };
    auto act = [&](const char* name, int wagon) {
        // One record serves the three acts of a train. It contains the keys that any of them
        // needs.
        return ask(name, record({{"slot_idx", 1},
                                 {"train_id", train()->text("train_id")},
                                 {"article_idx", wagon},
                                 {"use_seed", true},
                                 {"reward_idx", listOf({std::to_string(wagon)})}}))
            ->boolean("retv");
    };
    int wagons = train()->dictionary("article")->count();
    // With three wagons or more there is a first, a middle and a last one in the loops below.
    ASSERT_GE(wagons, 3);
    // The train leaves by itself when the last wagon is filled.
    for (int wagon = 1; wagon <= wagons; ++wagon) EXPECT_TRUE(act("setTrainQuestArticle", wagon));
    EXPECT_FALSE(act("setTrainQuestArticle", 1)) << "it has left";
    EXPECT_FALSE(act("setTrainQuestReward", 1)) << "it is on its way";
    int cash = account().user()->integer("cash");
    // Ends the journey at once for cash, so that the wagons can be unloaded without waiting.
    EXPECT_TRUE(act("setTrainQuestComplete", 0));
    EXPECT_EQ(account().user()->integer("cash"), cash - 4);  // the price of a journey of two hours
    std::string before = train()->text("train_id");
    for (int wagon = 1; wagon <= wagons; ++wagon) {
        EXPECT_TRUE(act("setTrainQuestReward", wagon));
        // The last wagon can't be tried twice, since the next train already stands in the slot
        // then.
        if (wagon < wagons) {
            EXPECT_FALSE(act("setTrainQuestReward", wagon)) << "unloaded twice";
        }
    }
    // The new id shows that the unloaded train was replaced.
    EXPECT_NE(train()->text("train_id"), before);
}

TEST_F(LocalServerTest, GoodsAreSoldAtTheStallAndBoughtGoodsArriveByLetter)
{
    account().user()->set("gold", "900000");
    // More than is needed, as each offer takes 10, so that a refusal can come from the slots
    // alone.
    account().put("inven", kCornGoods, 90);
    auto offer = [&](int slot) {
        return accepts("setmarket", formatText(R"({"objSeq":"%d","qty":"10","ratio":"300","panel":"%d"})",
                                               kCornGoods, slot));
    };
    int slots = store().getUserMarket() - 1;  // the number that the game shows
    for (int slot = 1; slot <= slots; ++slot) EXPECT_TRUE(offer(slot)) << slot;
    // The server has to agree with the game about the number of slots: one more is refused.
    EXPECT_FALSE(offer(slots + 1));

    // Held by a Ref, because the listing is still read after it has been bought and has left the
    // stall.
    Ref<Dictionary> wanted(stallOf(account(), "2001")->at<Dictionary>(0));
    std::string buy = formatText(R"({"mkid":"%s","place":"2"})", wanted->text("mkid"));
    EXPECT_TRUE(accepts("buymarket", buy));
    EXPECT_FALSE(accepts("buymarket", buy)) << "sold";
    auto post = told("getMsg", R"({"msgId":"0"})");
    auto* parcel = post->array("msgs")->at<Dictionary>(0);
    // The goods come as the reward of the newest letter, which is the first in the list.
    EXPECT_EQ(parcel->array("reward")->at<Dictionary>(0)->text("objSeq"), wanted->text("objSeq"));
}

TEST_F(LocalServerTest, ExpensiveListingsTakeLongerToSell)
{
    account().user()->set("gold", "900000");
    account().put("inven", kCornGoods, 20);
    // The same goods at two ratios, side by side in two slots.
    for (auto [ratio, slot] : {std::pair(300, 1), {500, 2}})
        EXPECT_TRUE(accepts("setmarket", formatText(R"({"objSeq":"%d","qty":"10","ratio":"%d","panel":"%d"})",
                                                    kCornGoods, ratio, slot)));
    // The minutes add up to 19, 20, 239 and 240. The cheap listing is sold after 20 minutes and
    // the expensive one after 240, and one minute before each of them is still there.
    for (auto [minutes, left] : {std::pair(19, 2), {1, 1}, {219, 1}, {1, 0}}) {
        world.setClock(Clock::now().seconds + 60 * minutes);
        EXPECT_EQ(stallOf(account(), account().id())->count(), left) << minutes;
    }
}

TEST_F(LocalServerTest, AnyReplyTellsOfTheLetterAboutSoldGoods)
{
    account().put("inven", kCornGoods, 10);
    ASSERT_TRUE(accepts("setmarket",
                        formatText(R"({"objSeq":"%d","qty":"10","ratio":"300","panel":"1"})", kCornGoods)));
    // The list of friends has nothing to do with the market. It stands for any reply that carries
    // the number of new letters.
    auto unread = [&] { return told("getAllFriends", "{}")->integer("newMsgCount"); };
    const int before = unread();
    // 20 minutes, the time after which a listing with the ratio 300 is sold.
    world.setClock(Clock::now().seconds + 20 * 60);
    EXPECT_EQ(unread(), before + 1);
}

TEST_F(LocalServerTest, EveryNeighboursStallSellsWhatTheirTownMakes)
{
    for (auto& who : localNeighbours()) {
        // A set, since the same goods may be offered more than once.
        std::set<int> sold;
        for (auto& one : all<Dictionary>(stallOf(account(), who.id()))) sold.insert(one->integer("objSeq"));
        // The neighbour names a crop and a workshop, not goods. The table leads from these to the
        // product that must be on sale.
        for (int maker : {who.crop, who.workshop})
            EXPECT_TRUE(sold.contains(store().getObjectInfoByID(maker)->getProduct_id())) << who.name;
    }
}

// The game can build every neighbour's town, and a withered crop there can be revived once a day.
TEST_F(LocalServerTest, EveryNeighbourCanBeVisited)
{
    auto friends = told("getAllFriends", "{}");
    std::vector<std::string> ids;
    // The neighbours are spread over two lists, and a visit has to work for both.
    for (const char* list : {"friendsInfo", "followerInfo"}) {
        for (auto& one : all<Dictionary>(friends->array(list))) ids.push_back(one->text("fuid"));
    }
    ASSERT_EQ(ids.size(), 12u);
    for (auto& id : ids) {
        auto town = told("visitFriend", "{\"fuid\":\"" + id + "\"}");
        ASSERT_TRUE(town) << id;
        // Lets the game build the town as it would after the reply.
        store().updateFriendTown(town->dictionary("userInfo"));
        store().updateTownData();
        auto* sent = town->dictionary("userInfo")->array("town")->at<Dictionary>(0)->array("mapInfo");
        // Equal counts mean that the game dropped no object while building.
        EXPECT_EQ(store().getMapInfo()->count(), sent->count()) << id;
        EXPECT_GE(town->array("market")->count(), 5) << id;
    }
    Ref<MapObj> withered;
    // The store still holds the town that was visited last, so the crop belongs to the last id,
    // which the request names, too.
    for (auto& object : all<MapObj>(store().getMapInfo())) {
        if (object->getState() == 5) withered = object;
    }
    ASSERT_TRUE(withered);
    int hearts = account().user()->integer("heart");
    auto revive = record({{"fuid", ids.back()}, {"obj", record({{"objData", withered->getObjectString()}})}});
    EXPECT_TRUE(told("reviveAct", revive)->boolean("reviveSuccess"));
    // The second attempt is answered as well, but without success, and the heart is earned once.
    EXPECT_FALSE(told("reviveAct", revive)->boolean("reviveSuccess"));
    EXPECT_EQ(account().user()->integer("heart"), hearts + 1);
}

// Sends every request that the game can send, and lets the game handle the replies.
TEST_F(LocalServerTest, TheServerAcceptsEveryActOfTheGame)
{
    auto* user = account().user();
    // Rich and experienced enough that no step fails because of a level or a price. The experience
    // has to match the level.
    user->set("lv", "45");
    user->set("exp", std::to_string(store().getTotalExp(45)));
    user->set("homeLv", "6");
    for (const char* money : {"gold", "cash", "heart"}) user->set(money, "4000000");
    // Makes the player a member for another day, which opens the third train slot.
    user->set("grade_end", std::to_string(Clock::now().seconds + 86400));
    for (auto& product : all<MapObj>(store().gettillhavenproduct(0)))
        account().put("inven", product->getObjID(), 900);
    for (int id : {610, kFlowers, 613, 954, 955}) account().put("storage", id, 20);
    // Places an object with the id 402, which the step for upgradeFactory looks up.
    account().town("1")->array("mapInfo")->add("6001|4|402|false|14|0|0|0|20|20|false|0");
    account().change();
    account().save();
    // The account was changed behind the game's back, so the game has to load it again.
    login();

    GameRequest game;
    SocialRequest social;
    auto listOfOne = [](Ref<Dictionary> one) { return listOf({one}); };
    auto item = [](const char* json) { return dictionary(json); };
    auto landmark = MapObj::mapObjWithID(kClock);
    // Keeps its uid through several steps: it is installed, moved and then used for crafting.
    landmark->setUid(7001);
    landmark->setCol(3);
    landmark->setRow(3);
    auto mill = standing(16);
    auto field = standing(0);
    auto crop = seedOn(field);
    std::string stallOfMarta;
    // Shared by the steps of the market: first the player's own listing that is cancelled, then a
    // neighbour's that is bought.
    Ref<MarketItemdata> listing;
    auto train = [&](const char* slot) {
        return account().part("trainQuest")->dictionary(slot)->integer64("train_id");
    };
    // Adds an open request for a stay in the mill, which the accepting step can answer, and
    // returns the mill's text as the game would send it.
    auto acceptedStay = [&] {
        auto text = started(mill)->getObjectString();
        account()
            .list("farmstays")
            ->add(record({{"objUid", mill->getUid()}, {"status", "Q"}, {"fuid", 2001}}));
        return text;
    };
    // Takes the entry at the front of the list and fails if the list is empty, so an earlier step
    // must have filled it.
    auto lastOf = [&](const char* list, const char* key) {
        return account().list(list)->at<Dictionary>(0)->text(key);
    };
    auto purchase = [&](const char* id) { return formatText(R"({"orderId":"%s","productId":"41007"})", id); };
    // Set in the step that follows the beginning of a purchase and used by the steps that finish
    // it.
    std::string transaction;

    struct Step {
        const char* act;
        std::function<void()> send;
    };
    // The order matters. Coupons are bought before they are used, posts are written before they
    // are changed and deleted, and the logout comes near the end.
    const Step steps[] = {
        {"setToken", [&] { game.sendDeviceToken("t"); }},
        {"getRecentData", [&] { game.getRecentTime(); }},
        {"getRecentData", [&] { game.getRecentData(false); }},
        {"openMultiTown", [&] { game.openMultiTown(92000, true); }},
        {"getRecentData", [&] { game.showMultiTown(0); }},
        {"chkauthchange", [&] { game.requestAuthUsersInfo("88"); }},
        // Field
        {"actSow",
         [&] {
             // The list ends with this statement, as get hands over just a plain pointer to it.
             game.sendSowData(listOfOne(record({{"objData", crop->getObjectString()}})).get());
         }},
        {"fieldActs",
         [&] {
             game.sendFAction(
                 listOfOne(record({{"type", "water"}, {"objData", started(crop)->getObjectString()}})).get());
         }},
        {"completeNow", [&] { game.completeNow(crop); }},
        {"buyItems",
         [&] {
             game.sendInstall(listOfOne(record({{"objData", landmark->getObjectString()}})).get(), 5);
         }},
        {"putItems",
         [&] {
             auto flowers = MapObj::mapObjWithID(kFlowers);
             flowers->setUid(7002);
             game.sendInstall(listOfOne(record({{"objData", flowers->getObjectString()}})).get(), 6);
         }},
        {"fieldEdit",
         [&] {
             game.sendFEdit(
                 listOfOne(record({{"exc", "move"}, {"objData", landmark->getObjectString()}})).get(), false);
         }},
        {"sellUserItems",
         [&] { game.sendSellItem(listOfOne(item(R"({"where":"I","objSeq":"2103","qty":"1"})")).get()); }},
        {"atOnce",
         [&] {
             game.doAtOnce(2, record({{"obj", listOfOne(record({{"type", "harvest"},
                                                                {"objData", field->getObjectString()}}))}})
                                  .get());
         }},
        {"extendItems", [&] { game.continueNow(mill); }},
        {"recovery", [&] { game.sendRecover(make<Array>().get(), make<Array>().get()); }},
        // Town
        {"upgradeHome",
         [&] {
             auto house = store().getHouseUpgradeInfo(7);
             game.upgradeHome(house, 7, 0);
         }},
        {"extendMap", [&] { game.mapExpand(MapObj::mapObjWithID(8126).get()); }},
        {"upgradeFactory",
         [&] {
             // This is the object that was added to the town above.
             auto bakery = standing(402);
             game.upgradeFactory(bakery, true, 1);
         }},
        {"setcraftingitem", [&] { game.sendLAndMarkMixRequest(7001, MapObj::mapObjWithID(613).get(), 2); }},
        {"buyHomeTheme",
         [&] { game.requestbuyHomeTheme(item(R"({"objSeq":"1201","ordTp":"G"})").get(), nullptr); }},
        {"changeHomeTheme", [&] { game.requestchangeHomeTheme(item(R"({"objSeq":"100"})").get(), nullptr); }},
        // Shops
        {"buyTradeItem", [&] { game.requestBuyTradeItem(item(R"({"objSeq":"1","ordTp":"G"})").get()); }},
        {"exchangeitems", [&] { game.requestExchangeItem(402010); }},
        {"getrandomboxlist2", [&] { game.requestGetRandomBoxList(); }},
        {"getrandomboxlist2", [&] { game.requestGetVipRandomBoxList(); }},
        {"buyrandombox", [&] { game.requestBuyRandombox(1); }},
        {"buyrandombox2", [&] { game.requestBuyRandombox_EXT(2, 5, 0); }},
        {"buyrandombox2", [&] { game.requestBuyVipRandombox_EXT(4, 1, 1); }},
        {"getpkgboxlist", [&] { game.requestGetPackageList(); }},
        {"buypkgbox", [&] { game.requestBuyPackage(1, 101, 318, "Flowers"); }},
        {"buycoupon", [&] { game.requestBuyCoupon(404010, 2003); }},
        {"buycoupon", [&] { game.requestBuyCoupon(410101, 2008); }},
        {"setcoupon",
         [&] { game.requestSetCouponList(404010, toInt64(account().list("couponbook")->textAt(0)), 2003); }},
        {"delcoupon",
         [&] { game.requestDelCoupon(410101, toInt64(account().list("couponbook")->textAt(0)), 1); }},
        {"optView", [&] { game.requestShowCoupon(); }},
        {"checktapjoy", [&] { game.requestFreeSeed(); }},
        {"settapjoyplaytime", [&] { game.requestFreeVideo(); }},
        {"sendGift", [&] { game.requestSendGift("2001", "Marta", kFlowers, "6"); }},
        {"getGiftList", [&] { game.requestGetGiftList(1); }},
        {"getCashGiftList", [&] { game.getCashGiftList(1); }},
        {"setreviewreward", [&] { game.requestSetReviewReward(); }},
        {"getDailygift", [&] { game.requestDaily(); }},
        // Store
        {"getAndpk", [&] { game.requestBillParam(); }},
        {"andBuyBegin", [&] { game.sendBuyBegin("41007", "", ""); }},
        {"andBuyCash",
         [&] {
             // The step before has just begun this purchase, so its number is the last one the
             // server noted.
             transaction = account().part("transactions")->entries().back().key;
             game.sendBuyCash(purchase("o1"), "", "", false, 0, transaction);
         }},
        {"andBackEndBuy", [&] { game.sendBackEndBuy(purchase("o1"), "EUR", "DE", true, 0, transaction); }},
        {"andBuyCash", [&] { game.sendBuyCashConsume("o1", transaction, "G"); }},
        {"getAndTid", [&] { game.sendGetAndTid("o1"); }},
        {"andGiftCash", [&] { game.sendGiftDelivery(item(R"({"orderId":"o1"})").get()); }},
        {"andBuyCancel", [&] { game.sendBuyCancel("5"); }},
        // Quests and trains
        {"setUserQuestArticle",
         [&] {
             game.sendQuestArticle(
                 listOfOne(item(R"({"quest":"1001","articles":{"no":"1","userCnt":"4"}})")).get());
         }},
        {"setUserQuestPass", [&] { game.sendQuestPass(1001, 2); }},
        {"setUserQuestComplete", [&] { game.sendQuestComplete(1001); }},
        {"setQuestRead", [&] { game.setQuestView(1002); }},
        {"setQuestStatus", [&] { game.setQuestMark(1002, 2); }},
        {"setQuestStatus", [&] { game.setWeeklyBadge(9001, 3); }},
        {"openTrainQuestSlot", [&] { game.requestOpenTrainQuestSlot(1); }},
        {"openTrainQuestSlot", [&] { game.requestOpenTrainQuestSlot(3); }},
        {"setTrainQuestArticle", [&] { game.requestTrainQuestArticle(train("1"), 0, 1, false); }},
        {"setTrainQuestArticle", [&] { game.requestTrainQuestArticle(train("1"), 0, 2, true); }},
        // Villagers
        {"villagerOnOff",
         [&] {
             // Villagers only move in after the tutorial.
             account().user()->set("tutorial", std::to_string(TutorialStep::kFinished));
             auto villagers =
                 listOfOne(item(R"({"villager":"700002","flag":"Y","clothSeq":"0","tCnt":"2","aCnt":"0",
                                                        "rewardType":"H","rewardCnt":"1"})"));
             // The request takes the villagers from the game's store, so they are placed there
             // first.
             store().setVillagerData(villagers);
             game.sendVillOnOff();
         }},
        {"setVillActList",
         [&] {
             game.sendVilActList(
                 item(R"({"villAllList":["1","2"],"villCurrentList":["1"],"badCount":"0"})").get());
         }},
        {"setVillAct",
         [&] {
             game.sendVilActResult(
                 item(R"({"actId":"1","actBt":"1","reward":{"rewardType":"E","rewardCount":"5"}})").get());
         }},
        {"rewardVillagerTouch", [&] { game.rewardVillagerTouch("700002", 2); }},
        {"buyCloth", [&] { game.sendbuyCloth("700002002"); }},
        {"buyCloth", [&] { game.sendbuyCloth("700002002"); }},
        {"changeCloth", [&] { game.sendChangeCloth("700002", "700002002"); }},
        {"sellCloth", [&] { game.sendSellCloth("700002002"); }},
        // Neighbours
        {"getFriends", [&] { social.getFriendList(1); }},
        {"getFollower", [&] { social.getFollowerList(1); }},
        {"getAllFriends", [&] { social.getAllFriendList(false); }},
        {"getrecommendfriend", [&] { social.getRecommendFriend(); }},
        {"getRecentVisitors", [&] { social.getRecentVisitors(); }},
        {"getAllFriendKakaoIDs", [&] { social.getAllFriendKakaoIDs(); }},
        {"findFriends", [&] { social.findFriend("Noor"); }},
        {"addFriend2", [&] { social.addFriend("2016", "Noor"); }},
        {"favorite",
         [&] { social.setFavoriteFriends(listOfOne(item(R"({"fuid":"2016","flag":"Y"})")).get()); }},
        {"endRelation2", [&] { social.delFriend("2016"); }},
        {"inviteKakaoFriend", [&] { social.inviteKakaoFriend("k1", "Somebody"); }},
        {"setBlock", [&] { social.setBlock("2015", "add", false, false, true); }},
        {"getBlock", [&] { social.getBlock(); }},
        {"getMyProfile", [&] { social.getMyProfile(false); }},
        {"setProfile", [&] { social.setMyProfile("Mia", "Hello & welcome", "F", "20000101"); }},
        {"setNewProfile", [&] { social.setNewProfile("Mia", "Hello", "F", "20000101", "", 2001); }},
        {"checkNick", [&] { social.checkNick("Mia"); }},
        {"checkuserseq", [&] { social.checkRecommender("Marta"); }},
        {"getMoreVisitors", [&] { social.getMoreVisitor(2); }},
        {"getFriendProfile", [&] { social.getFriendProfile("2001"); }},
        {"getFriendMiniProfile", [&] { social.getFriendMiniProfile("2001"); }},
        {"getMoreUserFriends", [&] { social.friendMoreFriend("2001", 2); }},
        {"setMainImage",
         [&] {
             // The server needs a picture in place 2 before it can become the main one.
             phone->server.keepPicture(2, "photo");
             social.setMainImage("2");
         }},
        {"delProfileImage", [&] { social.delProfileImage("2"); }},
        {"visitGetHeart",
         [&] { game.visitGetHeart(item(R"({"touchVillager":"700002","rewardType":"H"})").get(), "2001"); }},
        // Posts, stays, couples
        {"setPost", [&] { game.sendWriteGuestBook("Hello", false); }},
        {"getPost", [&] { game.getGuestBookData(0); }},
        {"modifyPost",
         [&] {
             // The post was written two steps before, and its number is known to the server alone,
             // so it is read from the account.
             game.sendModifyGuestBook(
                 "Bye",
                 toInt(account().part("guestbooks")->array("1001")->at<Dictionary>(0)->text("postId")));
         }},
        {"setPostNotice",
         [&] {
             game.sendPostNotice(
                 account().part("guestbooks")->array("1001")->at<Dictionary>(0)->text("postId"));
         }},
        {"delPostNotice", [&] { game.delPostNotice("1"); }},
        {"delPost",
         [&] {
             // Uses up the post, so this comes after the steps that change it and pin it.
             game.sendDeleteGuestBook(
                 account().part("guestbooks")->array("1001")->at<Dictionary>(0)->text("postId"));
         }},
        {"delPostAll", [&] { game.sendDeleteGuestBookAll(); }},
        {"refreshPost", [&] { game.requestGuestBookReadChk(); }},
        {"getMsg", [&] { game.getMessageCenterData(0); }},
        {"delMsg", [&] { game.delMessageCenterData(toInt(lastOf("messages", "msgId")), "R"); }},
        {"requestFarmstay", [&] { game.requestFarmStay("2001", 2001002, "", "Cow shed", 0, false, ""); }},
        {"acceptFarmstay",
         [&] {
             // Called before the request is sent, because it also adds the stay that is to be
             // accepted.
             auto text = acceptedStay();
             game.acceptFarmStay(mill->getUid(), text);
         }},
        {"rejectFarmstay", [&] { game.rejectFarmStay(mill->getUid()); }},
        {"secretFarmstay", [&] { game.secretFarmStay(mill->getUid(), true, "1234", "I"); }},
        {"getfarmstayinvitedlist", [&] { game.requestFarmStayInviteList(16); }},
        {"setfarmstayinvitedlist", [&] { game.sendFarmStayInvitedId("k1"); }},
        {"requestCouple", [&] { game.requestSetMakeCouple("2003"); }},
        {"getCoupleInfo", [&] { game.requestgetCoupleInfo(0); }},
        {"SeeCoupleNoti", [&] { game.requestSeeCoupleNoti("1"); }},
        {"CancelCouple", [&] { game.requestCancelCouple("2003", "Yuki", 1); }},
        {"Acceptcouple",
         [&] {
             // Puts a proposal from 2004 into the account, so that there is something to accept.
             account().part("couple")->set("receive", listOfOne(item(R"({"fuid":"2004"})")));
             game.requestAcceptcouple("2004");
         }},
        // Market
        {"setmarket", [&] { game.requestRegiMarketItem(kCornGoods, 0, 300, 10, 1, "42"); }},
        {"getmarket", [&] { game.requestGetMakrketItem("1001"); }},
        {"invitemarket", [&] { game.requestInviteMarket(lastOf("market", "mkid"), "k1"); }},
        {"cancelmarket",
         [&] {
             // Copies the listing before it is cancelled, since it then leaves the account.
             listing = make<MarketItemdata>(account().list("market")->at<Dictionary>(0));
             game.requestCancelMakrketItem(listing);
         }},
        {"getmarketplace", [&] { game.requestGetMarketPlace("1001"); }},
        {"getmarketsearch", [&] { game.requestGetMarketSearch("1001", kCornGoods, 0); }},
        {"buymarketsearchticket", [&] { game.requestBuyMarketSearchTicket("1001"); }},
        {"getmarketseller",
         [&] {
             // A listing from the stall of 2001, which the next step buys.
             listing = make<MarketItemdata>(stallOf(account(), "2001")->at<Dictionary>(0));
             game.requestGetMarketSeller("1001", listing);
         }},
        {"buymarket",
         [&] {
             game.requestBuyMakrketItem(listing->getMkid(), "Marta", listing->getObjSeq(), 10, 1, "", 2001,
                                        nullptr);
         }},
        {"buymarketslot", [&] { game.requestAddMarketSlot("1001", 0); }},
        // Kitchen
        {"buyRecipe",
         [&] { game.requestbuyRecipe(item(R"({"objSeq":"3001","ordTp":"G"})").get(), nullptr); }},
        {"requestCook",
         [&] {
             game.requestrequestCook(
                 item(R"({"objData":"91|3001|1|0|0|0","stuff":[],"villager":["700002"]})").get(), nullptr);
         }},
        {"instantCook",
         [&] {
             game.requestinstantCook(item(R"({"objData":"91|3001|3|0|0|0","ordTp":"C"})").get(), nullptr);
         }},
        {"completecook", [&] { game.requestcompletecook(91, "91|3001|4|0|0|0", nullptr, nullptr); }},
        {"visitFriend", [&] { game.getFriendTown("2001"); }},
        {"setLanguage", [&] { game.requestSetLanguage("DE"); }},
        {"getpolicy", [&] { game.getPolicyAgreement("http://any"); }},
        {"getguestkey", [&] { game.requestGuestID("http://any"); }},
        {"setLogOut", [&] { game.setLogOut(); }},
        {"setwithdrawal", [&] { game.requestIdpUnRegister("77", "1001"); }},
    };
    // Takes the requests away while it looks, so it can be asked once for each step. The space
    // after the act keeps delPost from being found in delPostAll.
    auto heard = [&](const char* act) {
        auto requests = phone->server.takeRequests();
        return std::ranges::any_of(requests,
                                   [&](auto& one) { return one.starts_with(std::string(act) + " "); });
    };
    phone->platform.script.terms = PlatformScript::Terms::Refused;  // otherwise the game would restart
    for (auto& step : steps) {
        // Drops what the step before sent late, so that it isn't taken for the act of this step.
        phone->server.takeRequests();
        step.send();
        // The request has to be with the server before heard looks for it.
        gameManager()->getRequestManager()->getRcvManager()->handOverWaiting();
        EXPECT_TRUE(heard(step.act)) << step.act;
        // Lets the game handle the reply. Requests that it sends in response are covered by the
        // check for refusals below.
        world.frames(3);
        EXPECT_EQ(phone->server.takeRefusals(), std::vector<std::string>{}) << step.act;
    }
}

TEST_F(LocalServerTest, TheAccountIsKeptAfterARestartAndRestoredFromADamagedFile)
{
    ASSERT_TRUE(accepts("exchangeitems", R"({"objId":"402010"})"));
    // The gold after the first exchange. It is the value that must return each time the file is
    // damaged.
    int had = gold();
    restart();  // without a call that announces the end
    EXPECT_EQ(told("setLogin", R"({"kakaoID":"77"})")->dictionary("userInfo")->integer("gold"), had);

    account().give("C", 50);
    // This purchase is lost with the damaged file.
    ASSERT_TRUE(accepts("exchangeitems", R"({"objId":"402010"})"));
    // Ends the server before the file is read, so that nothing is still being written.
    phone.reset();
    std::string file = world.folder() + "server/account.json";
    std::string whole = *Files::shared().read(file);
    // Cut in the middle, just before the last character, after the first one, and empty. Each of
    // these has to be recognised as damaged.
    for (size_t length : {whole.size() / 2, whole.size() - 1, size_t(1), size_t(0)}) {
        Files::shared().write(file, whole.substr(0, length));
        phone = std::make_unique<Phone>(world.folder());
        Ref<Dictionary> user(told("setLogin", R"({"kakaoID":"77"})")->dictionary("userInfo"));
        EXPECT_EQ(user->integer("gold"), had) << length;  // the value of the previous save
        // The damaged file is set aside unchanged, even when it is empty.
        EXPECT_EQ(Files::shared().read(file + ".damaged"), whole.substr(0, length));
        // Removed, so that the copy found in the next round comes from that round.
        Files::shared().remove(file + ".damaged");
        // Ends the server before the file is damaged again, as it might otherwise write over it.
        phone.reset();
    }
}

TEST_F(LocalServerTest, ANicknameNeedsMoreThanSpaces)
{
    // The names arrive encoded as in a web address. A plus sign and %20 are spaces, %E3%80%80 is
    // the wide space of East Asian scripts and %C2%A0 the one that doesn't break. The last name
    // reads "A b" and is fine, since a space inside is allowed.
    for (auto [nick, able] : {std::pair("", false),
                              {"++", false},
                              {"%20%E3%80%80%C2%A0", false},  // all three kinds
                              {"A+b", true}}) {
        const std::string profile = formatText(R"({"nick":"%s"})", nick);
        // The check and the saving have to judge alike, or the game would offer a name that is
        // then refused.
        EXPECT_EQ(told("checkNick", profile)->boolean("able"), able) << nick;
        EXPECT_EQ(accepts("setNewProfile", profile), able) << nick;
    }
}

TEST_F(LocalServerTest, SwitchingVillagersOnOrOffChangesOnlyTheirFlags)
{
    account().user()->set("tutorial", std::to_string(TutorialStep::kFinished));
    // Sends the flags and writes the villagers of the reply as one text, with a plus for those who
    // are switched on and a minus for the others.
    auto live = [&](const std::string& sent) {
        std::string all;
        auto data = told("villagerOnOff", R"({"villagerInfo":[)" + sent + "]}");
        // The colons are needed because the local text named all hides the function.
        for (auto& one : ::all<Dictionary>(data->array("villagerInfo")))
            all += one->text("villager") + (one->boolean("flag") ? "+ " : "- ");
        return all;
    };
    // An empty list changes nothing and shows who lives here at the start.
    EXPECT_EQ(live(""), "700002+ 700003+ 700004+ ");
    // 700003 is switched off but stays in the list. 700099 doesn't live here, and switching it on
    // must not add it.
    EXPECT_EQ(live(R"({"villager":"700003","flag":"N"},{"villager":"700099","flag":"Y"})"),
              "700002+ 700003- 700004+ ");
}
