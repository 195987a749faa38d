/*
 * Feeds canned server replies to the game's requests for shops, the market, trains, ingredients,
 * the calendar, landmarks, villagers and quests, and checks what the client keeps from them. A
 * test sends a request with its reply through succeed or fail, or as a labelled step of a table
 * given to expect, then reads the outcome from the shared store, the inventory, the purse, the
 * alert or the UI. Steps of a table run in order on the same state, so an expected text includes
 * what earlier steps left behind. Tests that need object rows write them before their first
 * request, because rewards are resolved through those rows.
 */
#include "data/codes/texts/Start.h"
#include "data/files/AESUtil.h"
#include "data/records/ObjectInfo.h"
#include "data/records/TrainInfo.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/records/shop/THRandomBox.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "engine/io/Files.h"
#include "net/Replies.h"
#include "quest/events/AttendEventView.h"

// ---------------------------------------------------------------- Shops and market

TEST_F(Replies, BoxesAreListedInTheServersOrder)
{
    // Object 0 has art 1, and no 1 appears in the expected rewards below, so a reward without a
    // usable object must not pick up that row's art.
    writeObjects({"id=41001 type=2000 art=77", "id=0 art=1"});
    auto names = [](Array* boxes) {
        return each<THRandomBox>(boxes, [](auto& box) { return box.getName(); });
    };
    // shop_type 0 puts a box in the normal list, 1 in the VIP list and 2 in both. Boxes sort by
    // ascending order, and equal orders keep the reply's sequence: "both" and "tie" share 3, so
    // "both" stays first. The duetime of 5000000000 doesn't fit in 32 bits and must survive
    // unshortened.
    const std::string boxes = R"({"rndShopList":[{"name":"last","order":"9","shop_type":"0"},
        {"name":"vip","order":"1","shop_type":"1"},{"name":"both","order":"3","shop_type":"2","duetime":"5000000000"},
        {"name":"tie","order":"3","shop_type":"0","rewards":[{"objType":"I","rid":"5","order":"2"},
         {"objType":"G","objid":"41001","rid":"6","order":"1"},{"objType":"G","objid":"9","order":"1"},{"objType":"C","rid":"8","order":"3"},{"rid":"7"}]}]})";
    succeed([this] { game.requestGetRandomBoxList(); }, boxes);
    succeed([this] { game.requestGetVipRandomBoxList(); }, boxes);
    EXPECT_EQ(names(store().getRandomBoxList()), "both, tie, last");
    EXPECT_EQ(names(store().getVipRandomBoxList()), "vip, both");
    EXPECT_EQ(store().getRandomBoxList()->at<THRandomBox>(0)->getDueTime(), 5000000000);
    auto rewards = store().getRandomBoxList()->at<THRandomBox>(1)->getRewardList();
    EXPECT_EQ(each<THRandomBoxReward>(rewards, [](auto& reward) { return std::to_string(reward.getRid()); }),
              "77, 0, 5, 0");
}

TEST_F(Replies, RewardsWithoutAPanelAreGivenAtOnce)
{
    writeObjects({"id=101 type=1 product=501", "id=501 type=100", "id=130 type=6", "id=0"});
    // A reward is credited straight away only with store S and view N. Of the gold entries just
    // the 5 qualifies: view Y, no view at all, and store B each hold back a 50, so any of them
    // slipping through would show in the total.
    succeed([this] { game.requestBuyPackage(1, 5, 41013, "Starter"); }, R"({"reward":[
        {"store":"S","view":"N","objType":"G","amount":"5"}, {"store":"S","view":"Y","objType":"G","amount":"50"},
        {"store":"S","objType":"G","amount":"50"}, {"store":"B","view":"N","objType":"G","amount":"50"},
        {"store":"S","view":"N","objType":"P","item_id":"101","amount":"4"},
        {"store":"S","view":"N","objType":"I","item_id":"130","amount":"2"},
        {"store":"S","view":"N","objType":"I","amount":"2"}]})");
    EXPECT_EQ(store().getUserGold(), 1005);
    // A P reward names the producing object, and what arrives is its product: 4 of item 101 become
    // 4 of 501.
    EXPECT_EQ(inventory(), "501*4");
    EXPECT_EQ(store().getStorageArray()->count(), 1);
    EXPECT_EQ(store().getStorageData(130, 0)->getAmount(), 2);
}

TEST_F(Replies, TradesAndGiftsUpdateThePurseAndStorage)
{
    writeObjects({"id=130 type=6"});
    Send trade = [this] { game.requestBuyTradeItem(make<Dictionary>().get()); };
    Send give = [this] { game.requestSendGift("55", "Ann", 130, "6"); };
    auto look = [] {
        return purse() + "; " + each<MapObj>(store().getStorageArray(), [](auto& item) {
                   return formatText("%d*%d", item.getObjID(), item.getAmount());
               });
    };
    // Values in userInfo are new totals, while rewards are added on top: gold is set to 900, then
    // a reward of 2 makes 902. Fields that a reply leaves out keep their value, as gold does in
    // the exchange. Unlike in the package purchase above, rewards without view N also reach the
    // purse and storage in a trade.
    expect(look,
           {
               {"for the storage", trade, R"({"userInfo":{"gold":"900","exp":"7"},"reward":[
                {"store":"S","view":"N","objType":"I","item_id":"130","amount":"2"}]})",
                "900 gold, 20 cash, 30 hearts, 7 exp, 0 coupons, 4 slots; 130*2"},
               {"shown first", trade, R"({"reward":[{"store":"S","objType":"I","item_id":"130","amount":"2"},
                {"store":"S","view":"Y","objType":"G","amount":"2"}]})",
                "902 gold, 20 cash, 30 hearts, 7 exp, 0 coupons, 4 slots; 130*4"},
               {"an exchange", [this] { game.requestExchangeItem(130); },
                R"({"userInfo":{"cash":"15","heart":"90","exp":"101","coupon":"5"}})",
                "902 gold, 15 cash, 90 hearts, 101 exp, 5 coupons, 4 slots; 130*4"},
               {"a gift", give, R"({"objSeq":"130","userInfo":{"gold":"800","cash":"14","heart":"1"}})",
                "800 gold, 14 cash, 1 hearts, 101 exp, 5 coupons, 4 slots; 130*4"},
           });
    fail([this] { game.requestGetGiftList(1); }, R"({"errcode":"ER005"})");
    EXPECT_EQ(ui().getMenuMode(), MenuMode::kTown) << "the player is at home";
}

TEST_F(Replies, AUsedCouponShowsItsReward)
{
    writeObjects({"id=41201 type=2008 amount=1500"});
    // The reply carries no reward amount; the 1500 in the alert comes from the coupon's object
    // row.
    succeed([this] { game.requestSetCouponList(41201, 9, 2008); },
            R"({"userInfo":{"lv":"6","lvup":"Y","exp":"700"},"couponbook":[]})");
    EXPECT_EQ(store().getUserExp(), 700);
    EXPECT_EQ(alert(), "0391 1500");
    EXPECT_EQ(store().getCouponDataList()->count(), 0);
}

TEST_F(Replies, TheMarketShowsTheListings)
{
    writeObjects({"id=101 type=100", "id=102 type=100"});
    give(101, 5);
    auto stall = [] {
        return each<MarketItemdata>(store().getRegiMarketDataList(),
                                    [](auto& item) { return std::to_string(item.getMkid()); }) +
               (store().getRemainMarketSlot() ? ", free" : "") + "; " + inventory();
    };
    auto listing = make<MarketItemdata>(JsonUtil::parse(R"({"mkid":"8","objSeq":"101","qty":"2"})").get());
    // Listing 2 of the 5 pieces leaves 3 in the inventory. Three listings use up the free slots
    // until userInfo reports one more in market. Taking back listing 8 returns the qty of 2 held
    // by the listing passed in, since the reply names only the listings that remain: 3 + 2 = 5.
    expect(stall, {
                      {"listed", [this] { game.requestRegiMarketItem(101, 0, 100, 2, 1, ""); },
                       R"({"market":[{"mkid":"8"}]})", "8, free; 101*3"},
                      {"three of four", [this] { game.requestGetMakrketItem("me"); },
                       R"({"market":[{"mkid":"8"},{"mkid":"9"},{"mkid":"7"}]})", "8, 9, 7; 101*3"},
                      {"a slot more", [this] { game.requestAddMarketSlot("me", 5); },
                       R"({"userInfo":{"market":"1"},"market":[{"mkid":"8"},{"mkid":"9"},{"mkid":"7"}]})",
                       "8, 9, 7, free; 101*3"},
                      {"taken back", [&] { game.requestCancelMakrketItem(listing); },
                       R"({"market":[{"mkid":"9"},{"mkid":"7"}]})", "9, 7, free; 101*5"},
                  });

    auto place = [] {
        return formatText("%d until %lld", callIf(store().getMarketPlaceDataList(), &Array::count),
                          store().getMarketPlaceExpireTime());
    };
    Send look = [this] { game.requestGetMarketPlace("me"); };
    // The expiry is kept as a 64-bit whole number, so the fraction of 9000000000.5 is dropped.
    // With no offers the reply's expire of 9000 is not used; the list expires 300 after mktime
    // instead, 1000 + 300 = 1300.
    expect(place, {
                      {"offers", look,
                       R"({"market":[{"mkid":"1"},{"mkid":"2"}],"mktime":"1000","expire":"9000000000.5"})",
                       "2 until 9000000000"},
                      {"none", look, R"({"market":[],"mktime":"1000","expire":"9000"})", "0 until 1300"},
                  });
    // An empty search result is announced to the player, and the search time is still stored.
    succeed([this] { game.requestGetMarketSearch("me", 101, 0); },
            R"({"market":[],"marketLastSearchTime":"7"})");
    EXPECT_EQ(alert(), "4191 Corn");
    EXPECT_EQ(store().getMarketLastSearchTime(), 7);
}

TEST_F(Replies, AListingSoldMeanwhileIsMarkedAsSold)
{
    auto listing = make<MarketItemdata>(JsonUtil::parse(R"({"mkid":"8","objSeq":"101","qty":"2"})").get());
    // The listing object itself is handed to the request, so the refusal can change its state in
    // place.
    Send buy = [&] { game.requestBuyMakrketItem(8, "", 101, 2, 2, "", 44, listing); };
    fail(buy, R"({"errcode":"ER007","message":"ER0061"})");
    EXPECT_EQ(listing->getState(), MarketItemdata::Sold);
    EXPECT_EQ(alert(), store().getDefineString(StartText::kFriendAlready));
}

// ---------------------------------------------------------------- Trains, restaurant, events

TEST_F(Replies, TrainsTakeGoodsAndBringRewards)
{
    writeObjects({"id=101 type=100", "id=130 type=1 product=102", "id=102 type=100"});
    give(101, 8);
    // Article and reward are keyed by wagon number, whereas getTrainInfo below counts trains from
    // 0, so the train under key "1" is index 0.
    auto trains = JsonUtil::parse(R"({"1":{"train_id":"3","article":{"1":{"obj_seq":"101","need_count":"4"}},
        "reward":{"1":{"reward_type":"P","reward_seq":"130","reward_count":"2"}}}})");
    store().setTrainInfo(trains);
    auto load = [this](int wagon, bool seed) {
        return [this, wagon, seed] { game.requestTrainQuestArticle(3, 0, wagon, seed); };
    };
    // Each load without the seed flag takes the need_count of 4, so 8 pieces go to 4 and then to
    // none. With the flag set, or for a wagon that has no article, the inventory stays as it is.
    // The reward reply describes only the next train, so the 2 pieces of 102, the product of 130,
    // have to come from the train stored before it.
    expect(inventory, {
                          {"loaded", load(1, false), "{}", "101*4"},
                          {"paid for", load(1, true), "{}", "101*4"},
                          {"a wagon that isn't there", load(7, false), "{}", "101*4"},
                          {"the last pieces", load(1, false), "{}", ""},
                          {"came back", [this] { game.requestTrainQuestReward(3, 0, 1); },
                           R"({"trainQuest":{"1":{"train_id":"4"}}})", "102*2"},
                      });
    EXPECT_EQ(store().getTrainInfo(0)->getTrainID(), 4);
}

TEST_F(Replies, BoughtIngredientsReachTheInventory)
{
    writeObjects({"id=101 type=100", "id=102 type=100"});
    give(101, 9);
    // Set beforehand so that the last check proves the reply clears it.
    store().setIsCookingAni(true);
    Send buy = [this] { game.requestbuyStuff(make<Dictionary>().get(), nullptr); };
    // An inven entry reads object|something|count, and the count replaces the old amount: 9 pieces
    // of 101 become 12, not 21. Entries that are too short, name an unknown object or aren't text
    // are skipped without losing the valid ones. A count of 0 changes nothing, so it doesn't empty
    // the item.
    expect(inventory,
           {
               {"bought", buy,
                R"({"userInfo":{"gold":"900","inven":["101|0|12","102|0|3","102|0","999|0|1",{}]}})",
                "101*12, 102*3"},
               {"none", buy, R"({"userInfo":{"inven":["101|0|0"]}})", "101*12, 102*3"},
           });
    EXPECT_EQ(store().getUserGold(), 900);
    EXPECT_FALSE(store().getIsCookingAni());
}

TEST_F(Replies, AMissedCalendarDayIsExplained)
{
    fail([this] { game.requestAttendStatus(); }, R"({"errcode":"ER0090","message":"ER0090"})");
    EXPECT_EQ(alert(), store().getDefineString(StartText::kMissionOver));
}

TEST_F(Replies, AStampWithoutARewardStillClosesTheCalendar)
{
    auto calendarIsOpen = [&] {
        return std::ranges::any_of(ui().getUILayer()->getChildren(),
                                   [](auto& child) { return as<AttendEventView>(child) != nullptr; });
    };
    succeed([this] { game.requestAttendStatus(); },
            R"({"eventInfo":{"evt_attend":"20","evt_attend_cnt":"1"}})");
    // An assertion that stops the test, because the final check would pass without proving
    // anything if the calendar had never opened.
    ASSERT_TRUE(calendarIsOpen());
    succeed([this] { game.requestAttendReward(); }, R"({"reward":{"rwd_tp":[]}})");
    EXPECT_FALSE(calendarIsOpen());
}

TEST_F(Replies, CraftingMaterialIntoALandmarkUpgradesIt)
{
    // One row per level, with eco values 0, 100 and 200, stored as an array under the landmark's
    // id.
    auto levels = make<Array>();
    for (int level : {0, 1, 2}) {
        ObjectInfo row;
        row.set("id", 901);
        row.set("type", otLandMark);
        row.set("step", level);
        row.set("eco", level * 100);
        levels->add(make<Data>(row.bytes()));
    }
    auto landmarks = make<Dictionary>();
    landmarks->set("901", levels);
    writeFile("assets/23velk.thd", AESUtil().getEncryptWithRandomKey(writePropertyList(landmarks)));
    writeObjects({"id=901 type=22", "id=130 type=6"});
    login(R"("town": [{"id": "a", "flag": 1, "objId": 0, "mapSize": 20, "tile": 1, "bg": 1, "tileInfo": [],
             "mapInfo": []}])");
    store().setNowMixLandMarkObj(MapObj::mapObjWithID(901).get());
    store().setNowMixLandMarkObjUid(7);
    auto look = [] {
        auto* landmark = store().getNowMixLandMarkObj();
        return formatText("level %d, %d points, %d for the town",
                          callIf(landmark, &MapObj::getUserUpgradeStep),
                          callIf(landmark, &MapObj::getSumEcoPoint), store().getEcoPoint());
    };
    Send craft = [this] { game.sendLAndMarkMixRequest(7, MapObj::mapObjWithID(130).get(), 1); };
    // The fields of an objextend entry are uid, type, object id, level and points. Only uid 7, set
    // above as the landmark being crafted, may change it, so the entry for 8 and the malformed
    // ones are ignored. The landmark takes the 50 points from the reply, but the town gains the
    // 100 from the level's row.
    expect(look, {
                     {"another one", craft, R"({"objextend":["8|22|901|2|50",{},"|"]})",
                      "level 0, 0 points, 0 for the town"},
                     {"a level", craft, R"({"objextend":["7|22|901|1|50"]})",
                      "level 1, 50 points, 100 for the town"},
                 });
    // Makes 1 the level to compare with, so that the next reply at level 1 counts as points only
    // and not as another upgrade.
    store().setNowMixLandMarkObjLevel(1);
    // Points rise to 80 with no change for the town. Reaching level 2 brings the town to 200, that
    // level's eco value, and not to 100 + 200.
    expect(look, {
                     {"some points", craft, R"({"objextend":["7|22|901|1|80"]})",
                      "level 1, 80 points, 100 for the town"},
                     {"the next level", craft, R"({"objextend":["7|22|901|2|110"]})",
                      "level 2, 110 points, 200 for the town"},
                 });
}

TEST_F(Replies, AReplyWithoutVillagersKeepsThem)
{
    auto villagers = JsonUtil::parse(R"({"all":[{"villager":"700002"}]})");
    store().setVillagerData(villagers->array("all"));
    // A missing villager list means no change; it must not be treated as an empty list.
    succeed([this] { game.sendVillOnOff(); }, "{}");
    EXPECT_EQ(store().getVillagerData()->count(), 1);
}

TEST_F(Replies, AFinishedQuestIsRewarded)
{
    writeObjects({"id=201 type=2 product=2201", "id=2201 type=100"});
    // G adds gold, E adds experience and P adds the product of its item, so 4 of 201 arrive as 4
    // of 2201. Item 9 has no object row and "?" is no known type; both are passed over, which
    // keeps the gold at 1007 although the last entry also has a cnt of 7.
    succeed([this] { game.sendQuestComplete(1007); },
            R"({"rewardsInfo":[{"quest":"1007","type":"G","cnt":"7"},{"quest":"1007","type":"E","cnt":"5"},
            {"quest":"1007","type":"P","item":"201","cnt":"4"},{"quest":"1007","type":"P","item":"9","cnt":"4"},
            {"quest":"1007","type":"?","cnt":"7"}]})");
    EXPECT_EQ(purse(), "1007 gold, 20 cash, 30 hearts, 105 exp, 0 coupons, 4 slots");
    EXPECT_EQ(inventory(), "2201*4");
}
