/*
 * Sends JSON replies through the data manager's setters and checks the lists, counts and flags
 * that its getters then give. Covered are the guest book, gifts, market, boxes, trains, the
 * couple, friends and villagers. Much of this depends on state set earlier in the same test: whose
 * town is shown, which page came before, what the clock says, or which list is already loaded. The
 * getters differ in what they give before there is data: null, an empty list or -1.
 */
#include <gtest/gtest.h>

#include "data/records/TrainInfo.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/records/shop/THRandomBox.h"
#include "data/records/social/FriendItem.h"
#include "kit/Player.h"

namespace {

using testkit::Player;

// Parses JSON and keeps the result alive during a call.
struct Json {
    explicit Json(const std::string& json) : parsed(JsonUtil::parse(json)) {}
    operator const Dictionary*() const { return parsed; }
    Ref<Dictionary> parsed;
};
// Wraps a bare JSON array in an object to parse it. The array belongs to the parsed object, so a
// temporary List is good only until the end of the statement; a test that needs the array longer
// takes a Ref to it.
struct List : Json {
    explicit List(const std::string& json) : Json(R"({"list": )" + json + "}") {}
    operator Array*() const { return parsed->array("list"); }
};

std::vector<std::string> column(const Array* rows, const char* key)
{
    std::vector<std::string> values;
    // Each row must be a dictionary, as the cast isn't checked.
    for (auto& row : *rows) values.push_back(as<Dictionary>(row)->text(key));
    return values;
}

TEST(GuestBook, SecretEntriesAreHiddenFromOtherPlayers)
{
    Player player;
    player.login();
    auto* data = dataManager();
    // Every call parses the entries anew, so marks left by one listing can't show up in the next.
    auto entries = [] {
        return List(
            R"([{"postId": 1, "from": "bob", "uid": "ann", "secret": "Y", "text": "psst", "name": "Bob"},
            {"postId": 2, "from": "me", "uid": "ann", "secret": "Y"}, {"postId": 3, "from": "ann", "uid": "ann", "secret": "Y"},
            {"postId": 4, "from": "bob", "uid": "ann"}, {"postId": 5, "from": "bob", "uid": "ann", "secret": "N"}])");
    };
    data->setGuestBookList(entries(), 1, true);
    // No friend's town is open yet, so even the secret entries are shown.
    EXPECT_EQ(column(data->getMsgDataList(1), "block"), std::vector<std::string>(5, "N"));

    data->updateFriendTown(Json(R"({"uid": "ann"})"));
    data->setGuestBookList(entries(), 0, true);
    auto* list = data->getMsgDataList(1);
    // The newest entry comes first, so index 4 is postId 1: secret, and written by bob to ann.
    // Entry 2 is the player's own, entry 3 is by ann, whose town it is, and entries 4 and 5 aren't
    // marked "Y".
    EXPECT_EQ(column(list, "block"), (std::vector<std::string>{"N", "N", "N", "N", "Y"}));
    EXPECT_EQ(column(list, "from")[4], "blocked");
    EXPECT_EQ(column(list, "name")[4], "blocked");
    EXPECT_EQ(column(list, "text")[4], "");  // the game's own text, which is missing in this test
    EXPECT_FALSE(data->getMsgGetDataNext(1));
    // The last argument is false, so the entry joins the five that are there instead of replacing
    // them.
    data->setGuestBookList(List(R"([{"postId": 9, "from": "x", "uid": "y"}])"), 1, false);
    EXPECT_EQ(data->lastPostId(1), 9);
    EXPECT_EQ(data->getMsgDataCount(1), 6);
}

TEST(Gifts, GiftsArriveInPages)
{
    testkit::World world;
    auto* data = dataManager();
    EXPECT_EQ(data->getGiftDataLastPage(), 1);
    for (int reply = 0; reply < 2; ++reply) {  // the second reply arrives when the window opens again
        data->setCashGiftList(List(R"([{"orderId": "b", "time": 2}])"), true, true);
        // A first page starts the count over and a further page raises it to 2. Without the
        // restart, the second round would give 3.
        EXPECT_EQ(data->getGiftDataLastPage(), 2);
        // The order b is sent again and listed once; a goes before it, as its time is earlier.
        data->setCashGiftList(List(R"([{"orderId": "b", "time": 2}, {"orderId": "a", "time": 1}])"), false,
                              false);
        EXPECT_EQ(column(data->getGiftDataList(), "orderId"), (std::vector<std::string>{"a", "b"}));
        EXPECT_EQ(data->getGiftDataLastPage(), 2);
        EXPECT_FALSE(data->isGiftDataNext());
    }
}

TEST(Market, ListingsAreSortedByObjectAndPrice)
{
    testkit::World world;
    auto* data = dataManager();
    Ref<Array> listings(List(R"([{"objSeq": 2, "price": 1, "qty": 0}, {"objSeq": 1, "price": 100, "qty": 10},
        {"objSeq": 1, "price": 90, "qty": 10}])"));
    data->setMarketPlaceDataList(listings);
    // Object 1 comes before object 2, although the latter is cheaper, and within object 1 the
    // price of 90 comes before 100.
    EXPECT_EQ(column(data->getMarketPlaceDataList(), "price"), (std::vector<std::string>{"90", "100", "1"}));

    auto records = make<Array>();
    for (auto& listing : *listings) records->add(make<MarketItemdata>(as<const Dictionary>(listing)));
    data->setMarketPlaceDataList(records);
    // Records are ordered differently from dictionaries: here the price of 100 comes first, not
    // 90.
    EXPECT_EQ(data->getMarketPlaceDataList()->at<MarketItemdata>(0)->getPrice(), 100);

    data->setRegiMarketDataList(records);
    // Passes the present list, which must not be cleared.
    data->setRegiMarketDataList(data->getRegiMarketDataList());
    EXPECT_EQ(data->getRegiMarketDataList()->count(), 3);
    // The manager holds the very array it was given and empties it when another one takes its
    // place, so the caller's records are gone too.
    data->setRegiMarketDataList(listings);
    EXPECT_TRUE(records->empty());
}

TEST(Boxes, BoxesAreFilteredByKind)
{
    testkit::World world;
    auto* data = dataManager();
    // Before a list is set the result is null; once it is set, a kind without boxes gives an empty
    // list.
    EXPECT_FALSE(data->getRandomBoxListWithType(1));
    EXPECT_FALSE(data->getPackageBoxListWithType(2));
    auto boxes = make<Array>();
    for (int kind = 1; kind <= 3; ++kind) {
        auto box = make<THRandomBox>();
        box->setGid(kind);
        box->setType(kind);
        box->setGame(kind);
        box->setRewardList(make<Array>());
        box->getRewardList()->add("reward");
        boxes->add(box);
    }
    data->setRandomBoxList(boxes);
    // Type 0 gives the stored list itself, not a filtered copy.
    EXPECT_EQ(data->getRandomBoxListWithType(0), boxes.get());
    EXPECT_EQ(data->getRandomBoxListWithType(3)->at<THRandomBox>(0)->getGid(), 3);
    EXPECT_TRUE(data->getRandomBoxListWithType(5)->empty());
    auto packages = boxes->copy();
    data->setPackageBoxList(packages);
    // The tabs don't match the types in number: tab 2 shows type 1 and tab 4 shows type 2. Tab 1
    // shows all boxes.
    const std::pair<int, int> kTabs[] = {{2, 1}, {3, 3}, {4, 2}};
    for (auto [tab, type] : kTabs) {
        auto found = data->getPackageBoxListWithType(tab);
        ASSERT_EQ(found->count(), 1) << tab;
        EXPECT_EQ(found->at<THRandomBox>(0)->getType(), type) << tab;
    }
    EXPECT_EQ(data->getPackageBoxListWithType(1)->count(), 3);
    EXPECT_TRUE(data->getPackageBoxListWithType(5)->empty());

    // Keeps the box alive past the clearing, to show that its reward list is emptied along with
    // the list of boxes.
    Ref<THRandomBox> kept = boxes->at<THRandomBox>(0);
    data->clearRandomBoxList();
    EXPECT_FALSE(data->getRandomBoxList());
    EXPECT_TRUE(kept->getRewardList()->empty());
}

TEST(Trains, OpenSlotsAndArrivedTrainsAreCounted)
{
    testkit::World world;
    auto* data = dataManager();
    // The result is a code, not a count: slots 1 and 3 give 3, though only two are open. Without
    // slot 1 it is 0. Slots may be texts or numbers.
    const std::pair<const char*, int> kOpen[] = {{R"(["1"])", 1},      {R"(["1", "2"])", 2},
                                                 {R"(["1", "3"])", 3}, {R"([1, 2, 3])", 4},
                                                 {R"(["2"])", 0},      {"[]", 0}};
    for (auto [slots, open] : kOpen) {
        data->setTrainOpenInfo(List(slots));
        EXPECT_EQ(data->getTrainOpenInfo(), open) << slots;
    }
    EXPECT_EQ(data->getTrainRewardCnt(), 0);
    // The server's time is given in seconds and arrivals in milliseconds, so now is 1000000. Train
    // 1 arrives at exactly that moment and counts, train 2 is one millisecond away, and train 3
    // has no times at all.
    world.setClock(1000);
    data->setServerTime("1000");
    data->setTrainInfo(Json(R"({"1": {"train_id": 9007199254740993, "start_time": 1, "arrive_time": 1000000,
        "article": {"1": {"obj_seq": 120, "need_count": 5}}}, "2": {"start_time": 1, "arrive_time": 1000001},
        "3": {"start_time": 0, "arrive_time": 0}})"));
    EXPECT_EQ(data->getTrainRewardCnt(), 1);
    // This id is 2^53 + 1, which a double can't hold, so it must be read as an integer. Trains are
    // numbered from 1 in the reply and from 0 here.
    EXPECT_EQ(data->getTrainInfo(0)->getTrainID(), 9007199254740993);
    EXPECT_FALSE(data->getTrainInfo(3));
    EXPECT_FALSE(data->getTrainInfo(-1));
}

TEST(Couple, ThePartnerIsMarkedInTheFriendList)
{
    Player player;
    player.login();
    auto* data = dataManager();
    data->setFriendList(List(R"([{"fuid": "ann", "heart": 1}, {"fuid": "bob"}])"), 2, true);
    EXPECT_TRUE(data->canCoupleRequest());
    // The friends are loaded already, so setting the couple has to mark the entry of ann in the
    // existing list.
    data->setCoupleData(Json(R"({"couple": {"fuid": "ann", "todayHeartCnt": 1, "expireTm": 5000000000},
        "next": "Y", "receive_total_cnt": 4})"));
    auto friends = data->getFriendsInfo();
    for (auto& item : *friends) {
        auto* known = as<FriendItem>(item);
        EXPECT_EQ(known->isCouple(), known->getFUid() == "ann");
    }
    EXPECT_FALSE(data->canCoupleRequest());
    EXPECT_TRUE(data->getIsNextRequestCouple());
    EXPECT_EQ(data->getReceivedProposeCount(), 4);
    EXPECT_TRUE(data->isMyCoupleTown("ann"));
    EXPECT_FALSE(data->isMyCoupleTown(""));
    data->decreaseHeartCount("ann");
    // One heart is left for today, so the second call must stop at 0.
    data->decreaseHeartCount("ann");
    EXPECT_EQ(data->getCoupleHeartCnt(), 0);

    using Left = std::pair<int, int>;
    // Each pair is an amount and its unit: 1 for days, 2 for hours, 3 for minutes, 5 for less than
    // a minute and 4 for a time that is over. Amounts are rounded down: 90000 seconds are 25 hours
    // and give one day, 3599 give 59 minutes.
    const std::pair<int64_t, Left> kLeft[] = {{90000, {1, 1}}, {86400, {1, 1}}, {7200, {2, 2}},
                                              {3599, {59, 3}}, {60, {1, 3}},    {30, {0, 5}},
                                              {0, {0, 5}},     {-1, {0, 4}}};
    for (auto& [seconds, left] : kLeft) {
        player.setClock(5000000000 - seconds);  // a time that doesn't fit 32 bits
        EXPECT_EQ(data->getRemainCoupleTime(), left) << seconds;
    }

    // A reply without a couple ends the present one, and with it the remaining time.
    data->setCoupleData(Json(R"({"receive": []})"));
    EXPECT_TRUE(data->canCoupleRequest());
    EXPECT_EQ(data->getRemainCoupleTime(), Left(0, 0));
    // A proposal that was received is enough to rule out sending one.
    data->addReceiveredCoupleRequest(List(R"([{"fuid": "bob"}])"));
    EXPECT_FALSE(data->canCoupleRequest());
}

TEST(Messenger, WithoutTextsFromTheServerTheGamesOwnAreUsed)
{
    testkit::World world;
    world.writeFile("assets/en_StringTable.strings", "\"4162\"=\"Own %s\"");
    auto* data = dataManager();
    // Written first, the table is there when the assets are completed, after which the game's own
    // text can be read.
    data->completeInstallAssets();
    EXPECT_EQ(data->getKakaoMsgSell(), "Own %s");
    // Texts from the server have their placeholders and backslashes converted like those in the
    // game's files.
    data->setKakaoMsgSell("%@ sells\\n\\it");
    EXPECT_EQ(data->getKakaoMsgSell(), "%s sells\r\nit");
    // An empty text from the server counts as none, so the game's own is back.
    data->setKakaoMsgSell("");
    EXPECT_EQ(data->getKakaoMsgSell(), "Own %s");
}

TEST(FriendLists, FriendListsAreMissingUntilFirstFilled)
{
    testkit::World world;
    auto* data = dataManager();
    EXPECT_EQ(data->getFRewardCount(), -1);
    EXPECT_TRUE(data->getFriendsInfo()->empty());
    EXPECT_FALSE(data->getFollowersInfo());
    // Setting the visitors doesn't create their list, which is still null after this.
    data->setRecentVisitors(List(R"([{"fuid": "a"}])"));
    EXPECT_FALSE(data->getRecentVisitors());

    data->setMaxFrnCount(2);
    data->setFriendList(List(R"([{"fuid": "a"}])"), 1, false);
    EXPECT_TRUE(data->canHaveMoreFriend());
    // A count of -1 keeps the earlier count of 1, while the friend is added to the list.
    data->setFriendList(List(R"([{"fuid": "b"}])"), -1, false);  // the next page
    EXPECT_EQ(data->getFriendCount(), 1);
    EXPECT_EQ(data->getFriendsInfo()->count(), 2);
    // The limit is compared with the two friends in the list; the count of 1 would still leave
    // room.
    EXPECT_FALSE(data->canHaveMoreFriend());

    data->setRecommendFriendList(Json(R"({"KR": ["k"], "ALL": ["a"]})"));
    // Index 5 stands for "KR" and 10 for "ALL"; indexes outside the known ones give null.
    EXPECT_EQ(data->getRecommendFriendList(5)->textAt(0), "k");
    EXPECT_EQ(data->getRecommendFriendList(10)->textAt(0), "a");
    EXPECT_FALSE(data->getRecommendFriendList(0));
    EXPECT_FALSE(data->getRecommendFriendList(11));
}

TEST(SocialVillagers, CollectingAVillagersRewardsResetsTheCount)
{
    Player player;
    player.login();
    auto* data = dataManager();
    data->setVillagerData(List(R"([{"villager": 1, "flv": 3, "tCnt": 5, "aCnt": 2}, {"villager": 2}])"),
                          false);
    auto villagers = data->getVillagerData();
    auto *first = villagers->at<Dictionary>(0), *second = villagers->at<Dictionary>(1);
    EXPECT_TRUE(data->getSocialVil(first));
    EXPECT_FALSE(data->getSocialVil(second));
    // Fields that the reply leaves out read as defaults: reward type "H" and level "0".
    EXPECT_EQ(data->getSocialVilRewardType(second), "H");
    EXPECT_EQ(data->getSocialVilLv(second), "0");
    // The villager is found by number and changed in place, so the pointer taken above shows it.
    data->setSocialVilData("1");
    EXPECT_FALSE(data->getSocialVil(first));
}

}  // namespace
