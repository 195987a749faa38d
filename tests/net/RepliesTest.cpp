/*
 * Checks what the game does with the server's replies: which values of the store change, which
 * windows and alerts open, and which requests follow. Most tests list requests with their replies
 * and compare a one-line text of the state after each, so a value that changes by mistake shows up
 * as well. Others let the reply arrive after the player has moved on, or answer with refused or
 * damaged data. The cases of a list usually share one state and depend on their order.
 */
#include "data/codes/texts/Start.h"
#include "net/Replies.h"

#include "data/records/shop/MarketItemdata.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/records/social/FriendItem.h"
#include "data/records/social/ReviveData.h"
#include "game/platform/InAppPurchaseManager.h"
#include "quest/model/QuestManager.h"
#include "town/objects/TillhavenObject.h"

// ---------------------------------------------------------------- What any reply may carry

TEST_F(Replies, AnyReplyCanUpdateTheCounters)
{
    // The cases build on each other. Damaged gold leaves 1500 in place while the cash beside it is
    // still taken, and the data of player 55 changes nothing. The experience doesn't fit in 32
    // bits, and a market value of 2 is read back as 6 slots.
    expect(
        purse,
        {
            {"all", plain("completeNow"),
             R"({"userInfo":{"gold":"1500","cash":7,"heart":"31","exp":"5000000000","coupon":"3","market":"2"}})",
             "1500 gold, 7 cash, 31 hearts, 5000000000 exp, 3 coupons, 6 slots"},
            {"some, one of them damaged", plain("completeNow"), R"({"userInfo":{"gold":{},"cash":"8"}})",
             "1500 gold, 8 cash, 31 hearts, 5000000000 exp, 3 coupons, 6 slots"},
            {"of somebody else", [this] { game.setQuestView(1); }, R"({"userInfo":{"uid":"55","cash":"9"}})",
             "1500 gold, 8 cash, 31 hearts, 5000000000 exp, 3 coupons, 6 slots"},
            {"beside the point", [this] { game.setQuestView(1); }, R"({"userInfo":{"cash":"9"}})",
             "1500 gold, 9 cash, 31 hearts, 5000000000 exp, 3 coupons, 6 slots"},
        });
    // In a friend's town, data without a uid isn't taken for the player's own, so the cash stays
    // at 9 from the last case.
    visit("55");
    succeed(plain("completeNow"), R"({"userInfo":{"cash":"10"}})");
    EXPECT_EQ(store().getUserCash(), 9);
}

TEST_F(Replies, OnlyTheReplyToTheLatestRequestUpdatesTheCounters)
{
    // Returns the index of the request in wire.sent, which isn't cleared here, so that two open
    // requests can be answered in either order.
    auto send = [this] {
        plain("completeNow")();
        frames(2);
        return wire.sent.size() - 1;
    };
    auto reply = [this](size_t to, int cash) {
        wire.reply(formatText(R"({"retv":"true","data":{"userInfo":{"cash":"%d"}}})", cash), to);
        frames(2);
        return store().getUserCash();
    };
    const int before = store().getUserCash();
    // Two requests are open at once. The reply with 500 belongs to the older one and is ignored;
    // the reply with 400 to the newer one counts.
    size_t first = send(), second = send();
    EXPECT_EQ(reply(first, 500), before) << "the second may have cost something";
    EXPECT_EQ(reply(second, 400), 400);

    // Now the newer request is answered first. The later reply to the older one must not put 350
    // in place of 300.
    first = send();
    second = send();
    EXPECT_EQ(reply(second, 300), 300);
    EXPECT_EQ(reply(first, 350), 300) << "it was written before";
}

TEST_F(Replies, ARefusedRequestAddsNoQuestProgress)
{
    writeObjects({"id=130 type=6 width=1 height=1"});
    // One listing completes the quest: it counts action 31 for object 0 and needs a count of 1.
    auto quests = JsonUtil::parse(R"({"list":[{"quest":"1053","type":"ma","status":"1","articles":[
        {"no":"1","req":"31","objSeq":"0","cnt":"1","passCash":"1","userCnt":"0"}]}]})");
    gameManager()->setQuestData(quests->array("list"));
    auto* quest = QuestManager::shareInstance()->findQuest(1053);
    ASSERT_TRUE(quest);
    Send list = [this] { game.requestRegiMarketItem(130, 1, 100, 1, 1, ""); };
    // The request already reports the progress when it is sent, but the player's quest may move
    // only when the server accepts. After the refusal the same request must still be able to
    // complete it.
    fail(list, R"({"errcode":"ER005","message":"No!"})");
    EXPECT_FALSE(quest->isQuestComplete());
    succeed(list, "{}");
    EXPECT_TRUE(quest->isQuestComplete());
}

TEST_F(Replies, AnyReplyCanUpdateTheCouponBook)
{
    // Both records have the same seed type, yet the expected texts show 0 for the first coupon and
    // 5 for the second.
    writeObjects({"id=41201 type=2008 seedType=5", "id=41202 type=2003 seedType=5"});
    auto book = [] {
        return each<MapObj>(store().getCouponDataList(), [](auto& coupon) {
            return formatText("%lld %d*%d %d %lld-%lld", coupon.getUid(), coupon.getObjID(),
                              coupon.getAmount(), coupon.getSeed_type(), coupon.getStartTime(),
                              coupon.getExpireTime());
        });
    };
    // The first uid is 2 to the power of 53 plus 1, which a double can't hold, so a detour through
    // floating point would change it. The start time 10.9 is cut to 10. Left out are the coupon
    // with amount 0, the one with the unknown object 999, the one with too few fields and the one
    // that isn't a text. A reply without the key keeps the book, while an empty list clears it.
    expect(book,
           {
               {"with what can't be used left out", plain("completeNow"),
                R"({"couponbook":["9007199254740993|41201|2|U|10.9|20","8|41202|1|N|0|0","7|41202|0|U|1|2",
            "6|999|1|U|1|2","5|41202|1|U|1",["4"]]})",
                "9007199254740993 41201*2 0 10-20, 8 41202*1 5 0-0"},
               {"none told", plain("completeNow"), "{}", "9007199254740993 41201*2 0 10-20, 8 41202*1 5 0-0"},
               {"an empty one", plain("completeNow"), R"({"couponbook":[]})", ""},
           });
}

TEST_F(Replies, RepliesToFieldActionsUpdateTheObjects)
{
    loginWithTown();
    ASSERT_EQ(town(), "1 at 5,5");
    // The same kind of list has no effect in the reply to another request. In the reply to
    // "fieldActs" the object moves to 6,8, and the two unusable entries after it are skipped.
    expect(town, {
                     {"of another act", [this] { game.setQuestView(1); },
                      R"({"obj":["1|6|130|true|14|0|0|0|7|7|false|0"]})", "1 at 5,5"},
                     {"moved", plain("fieldActs"),
                      R"({"obj":["1|6|130|true|14|0|0|0|6|8|false|0",{},"1|6"]})", "1 at 6,8"},
                 });
}

TEST_F(Replies, ALateReplyDoesNotChangeTheNextTown)
{
    loginWithTown();
    // The object has uid 1, the same as the object in the friend's town below. An update that
    // looked just for the uid would move the friend's object to 9,9.
    auto object = MapObj::mapObjWithString("1|6|130|true|14|0|0|0|9|9|false|0");
    auto crop = make<TillhavenObject>(object);
    const std::string stay = R"({"able":"Y","farmstay":{"objUid":"1","fuid":"3","status":"1"}})";
    // The last field stays empty, since the same result is expected after each of these replies.
    const Case cases[] = {
        {"field acts", plain("fieldActs"), R"({"obj":["1|6|130|true|14|0|0|0|9|9|false|0"]})", ""},
        {"an upgrade", [&] { game.upgradeFactory(object, true, 2); }, "{}", ""},
        {"a revival", [&] { game.sendRevive(crop, "55"); }, R"({"reviveSuccess":"Y"})", ""},
        {"a farm stay", [&] { game.requestFarmStay("55", 1, "", "", 0, false, ""); }, stay, ""},
    };
    for (auto& late : cases) {
        SCOPED_TRACE(late.name);
        // The round before ended in the friend's town, and the request has to be sent from the
        // player's own.
        store().loadMyTown();
        succeed(
            [&] {
                // The order matters: the request belongs to the player's town, and the visit
                // begins before the reply arrives.
                late.send();
                visit("66", R"("1|6|130|true|14|0|0|0|2|2|false|0")");
            },
            late.data);
        EXPECT_EQ(town(), "1 at 2,2");
        // The late farm stay names object 1, which also exists here, and must not be attached to
        // it.
        EXPECT_FALSE(store().findFarmStayWithObjUid(1));
    }
}

TEST_F(Replies, AWindowDoesNotOpenOnceThePlayerHasGoneOnToSomethingElse)
{
    loginWithTown();
    const struct {
        Window window;
        Send ask;
        const char* data;
    } cases[] = {{Window::MyProfile, [this] { social.getMyProfile(false); }, R"({"userInfo":{}})"},
                 {Window::MessageCenter, [this] { game.getMessageCenterData(0); }, R"({"msgs":[]})"}};
    // Each window is asked for three times: the player leaves for another town, opens the shop, or
    // stays. The third round shows that the reply does open the window when nothing has changed,
    // so the first two don't pass for another reason.
    for (auto& late : cases) {
        succeed(
            [&] {
                late.ask();
                visit("66");
            },
            late.data);
        EXPECT_FALSE(ui().isOpen(late.window)) << "over another town";
        // Both calls are needed to undo the visit: one brings the town's data back, the other the
        // menu mode.
        store().loadMyTown();
        ui().setMenuMode(MenuMode::kTown);
        succeed(
            [&] {
                late.ask();
                ui().setMenuMode(MenuMode::kShop);
            },
            late.data);
        EXPECT_FALSE(ui().isOpen(late.window)) << "over the shop";
        ui().setMenuMode(MenuMode::kTown);
        succeed(late.ask, late.data);
        EXPECT_TRUE(ui().isOpen(late.window));
    }
}

// ---------------------------------------------------------------- Failures

TEST_F(Replies, AFailureShowsItsMessage)
{
    const std::string unexplained = store().getDefineString(StartText::kNoConnection);
    // The same refusal with ER005 has different results: after the first request the game goes on,
    // after the second it logs in again.
    Send quiet = [this] { game.setQuestView(1); }, counted = plain("completeNow");
    struct {
        const char* name;
        Send send;
        // The replies spell failure as "N", "NO", "0" or "false", or leave the field out. An empty
        // message means that no window is expected. For a lost connection, a missing page or a
        // bare number, the general text is shown instead of the server's "No!".
        std::string reply, message;
        // Seen from the side: a new login drops the handler of another request that is still open.
        bool loginAgain;
    } cases[] = {
        {"a code and a text", quiet, R"({"retv":"N","data":{"errcode":"ER005","message":"No!"}})", "No!",
         false},
        {"a text by its code", quiet, R"({"retv":"NO","data":{"message":"ER0061"}})",
         store().getDefineString(StartText::kFriendAlready), false},
        {"another name for the code", quiet, R"({"retv":"0","data":{"error":"ER007"}})", unexplained, false},
        {"no connection", quiet, R"({"retv":"0","data":{"errcode":"ERNET","message":"No!"}})", unexplained,
         true},
        {"no page", quiet, R"({"retv":"0","data":{"error":"ER404","message":"No!"}})", unexplained, true},
        {"only a number", quiet, R"({"retv":"0","data":{"code":"500","message":"No!"}})", unexplained, true},
        {"no data", quiet, R"({"retv":"false"})", unexplained, true},
        {"nothing at all", quiet, "{}", unexplained, true},
        {"a card that can't be shown", [this] { social.getFriendMiniProfile("7"); },
         R"({"retv":"0","data":{"errcode":"ER000","message":"No!"}})", "No!", false},
        {"a profile that can't be shown", [this] { social.getMyProfile(false); },
         R"({"retv":"0","data":{"errcode":"ER000"}})", unexplained, false},
        {"progress that the server refuses", counted,
         R"({"retv":"0","data":{"errcode":"ER005","message":"No!"}})", "No!", true},
        {"a heart that is gone", [this] { game.visitGetHeart(make<Dictionary>().get(), "55"); },
         R"({"retv":"0","data":{"errcode":"ER005","message":"No!"}})", "", false},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        // A new login first drops the handlers of all open requests.
        game.getRecentTime();
        frames(2);
        // The id is copied now because answer() clears wire.sent. Its request stays open on
        // purpose, as the witness for a new login.
        std::string other = wire.sent.back().id;
        answer(one.send, one.reply);
        EXPECT_EQ(ui().isOpen(Window::Npc), !one.message.empty());
        EXPECT_TRUE(one.message.empty() || shows(one.message)) << tree();
        EXPECT_EQ(!requests().getRcvManager()->knows(other), one.loginAgain);
        // Removes the other request, or the new login, before the next case sends its own.
        requests().getRcvManager()->resetQueue();
        ui().closeNPC();
        frames(2);
    }
}

// ---------------------------------------------------------------- Login and towns

TEST_F(Replies, AFailedLoginShowsItsReason)
{
    const std::string unexplained = store().getDefineString(StartText::kNoConnection),
                      closed = store().getDefineString(StartText::kSuspended);
    // A message that is a known code is replaced by its text. ER0080 needs two dates: with May and
    // June the text is filled in, with May alone the general text appears instead of a half-filled
    // one. The last two replies claim success but lack data that a login needs, so they count as
    // failures too.
    const struct {
        const char* name;
        std::string reply, message;
    } cases[] = {
        {"blocked", R"({"retv":"0","data":{"errcode":"ER007","message":"ER0081"}})", closed},
        {"blocked without a word", R"({"retv":"0","data":{"errcode":"ER007","message":""}})", unexplained},
        {"closed for a time",
         R"({"retv":"0","data":{"errcode":"ER008","message":"ER0080","addparam":["May","June"]}})",
         formatText(store().getDefineString(StartText::kSuspendedFromTo), "May", "June")},
        {"closed, half a time",
         R"({"retv":"0","data":{"errcode":"ER008","message":"ER0080","addparam":["May"]}})", unexplained},
        {"closed until", R"({"retv":"0","data":{"errcode":"ER008","message":"ER0082","addparam":["May"]}})",
         formatText(store().getDefineString(StartText::kSuspendedUntil), "May")},
        {"closed", R"({"retv":"0","data":{"errcode":"ER008","message":"ER0081"}})", closed},
        {"another reason", R"({"retv":"0","data":{"errcode":"ER005","message":"ER0081"}})", closed},
        {"an unknown one", R"({"retv":"0","data":{"message":"Oops"}})", unexplained},
        {"no data", R"({"retv":"0"})", unexplained},
        {"no server time", R"({"retv":"1","data":{"newAccount":"Y","userInfo":{}}})", unexplained},
        {"nobody", R"({"retv":"1","data":{"serverTime":"1000","userInfo":{"uid":"me"}}})", unexplained},
    };
    // One of the failed replies contains "newAccount":"Y". With the flag cleared first, the check
    // in the loop shows that nothing of it was kept.
    store().setNewAccount(false);
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        answer([this] { logIn(); }, one.reply);
        EXPECT_TRUE(shows(one.message));
        ui().closeNPC();
        EXPECT_FALSE(store().isNewAccount());
    }
}

TEST_F(Replies, ALoginReplyFillsThePlayersData)
{
    login();  // logs in without a town, as the reply would otherwise cause another request
    // The coupon in the reply refers to object 130, and a coupon whose object has no record would
    // be left out.
    writeObjects({"id=130 type=6 width=1 height=1"});
    // The user's host is given as "two" and looked up among the hosts of the same reply. Some
    // values are unusable or contradict each other on purpose, to show which of them wins.
    succeed([this] { logIn(); }, R"({
        "serverTime":"5000", "hosts":{"two":"http://two"}, "maxfrCnt":"77", "loopFarmStayCnt":{}, "newMsg":"Y",
        "newMsgCount":"4", "userInfo":{"host":"two","uid":"you","lv":"6","homeLv":"2","friendsCnt":"0",
        "followerCnt":"9"}, "friendsInfo":[{"fuid":"1"},{"fuid":"2"},{"fuid":"3"}], "follower":[{"fuid":"4"}],
        "villActList":{"villAllList":"a,b","villCurrentList":"b","villActTime":"77"}, "farmstayLimit":"5",
        "farmstays":[{"objUid":"8","status":"Q"}], "farmstayList":[{"objUid":"9"}], "openedTrain":["1","2"],
        "marketLastSearchTime":"1600000000.5", "couponbook":["1|130|2|U|0|0"]})");
    EXPECT_EQ(store().getUserID() + " " + store().getUserHost(), "you http://two");
    // The reply gives seconds and the store keeps milliseconds. The time goes on running, so the
    // comparison is made in whole seconds.
    EXPECT_EQ(store().getServerTimeByMSec() / 1000, 5000);
    EXPECT_EQ(store().getMaxFrnCount(), 77);
    // The value in the reply is an object and not a number, and 5 is expected all the same.
    EXPECT_EQ(store().getFarmStayBonusLoop(), 5);
    // The stated total of 0 is less than the three friends listed, so the list is counted. For the
    // followers the stated 9 is kept, although one is listed.
    EXPECT_EQ(store().getFriendCount(), 3);
    EXPECT_EQ(store().getFollowerCount(), 9);
    EXPECT_EQ(store().getNewMsgCenter(), 4);
    EXPECT_TRUE(ui().getIsShowMsgCenter());
    EXPECT_EQ(each<String>(store().getVilActAllList(), [](auto& act) { return act.get(); }), "a, b");
    // 77 seconds become 77000 milliseconds.
    EXPECT_EQ(store().getVillActserverTime(), 77000);
    EXPECT_EQ(store().getFarmStayLimit(), 5);
    EXPECT_TRUE(store().findFarmStayWithObjUid(8));
    // Object 9 comes under "farmstayList", which this reply's handler doesn't read. The reply to
    // getRecentData does use that key.
    EXPECT_FALSE(store().findFarmStayWithObjUid(9));
    EXPECT_EQ(store().getTrainOpenInfo(), 2);
    // The time comes with a fraction, which is cut off.
    EXPECT_EQ(store().getMarketLastSearchTime(), 1600000000);
    EXPECT_EQ(store().getCouponDataList()->count(), 1);
}

TEST_F(Replies, RecentDataKeepsValuesThatTheReplyLacks)
{
    Send whole = [this] { game.getRecentData(true); }, time = [this] { game.getRecentTime(); };
    // Set beforehand, so that a reply without a limit can be told from one that resets it.
    store().setFarmStayLimit(3);
    auto look = [] {
        return formatText("%lld s, %d friends, %d stays", store().getServerTimeByMSec() / 1000,
                          store().getFriendCount(), store().getFarmStayLimit());
    };
    // The request for the time takes nothing else from its reply, though friends and a limit are
    // there. The full request counts the two listed friends when the stated total is 0, but keeps
    // a total of 30 that is larger than its list.
    expect(
        look,
        {
            {"the time", time, R"({"serverTime":"7000","friendsInfo":[{"fuid":"1"}],"farmstayLimit":"9"})",
             "7000 s, 0 friends, 3 stays"},
            {"all", whole,
             R"({"serverTime":"8000","friendCount":"0","friendsInfo":[{"fuid":"1"},{"fuid":"2"}]})",
             "8000 s, 2 friends, 3 stays"},
            {"another total", whole, R"({"serverTime":"8000","friendCount":"30","friendsInfo":[{"fuid":"1"}],
            "farmstayLimit":"9","farmstayList":[{"objUid":"4"}]})",
             "8000 s, 30 friends, 9 stays"},
        });
    EXPECT_TRUE(store().findFarmStayWithObjUid(4));
}

TEST_F(Replies, RecentDataReplacesValuesThatTheReplyHas)
{
    // Old friends, followers and the guest book mark are set first, so that replacing can be told
    // from adding.
    auto old = JsonUtil::parse(R"({"list":[{"fuid":"5"},{"fuid":"6"}]})");
    store().setFriendList(old->array("list"), 2, true);
    store().setFollowerList(old->array("list"), 2, true);
    store().setNewGuestBook(true);
    succeed([this] { game.getRecentData(true); }, R"({"serverTime":"8000","todayVisitCnt":"12",
        "options":{"ponapv":"N","dailybonuse":"Y"}, "userInfo":{"popup":{"id":"3"},"dailyCnt":"4"},
        "coupleInfo":{"couple":{"fuid":"7"}}, "friendsActionInfo":[{"objID":"9","fuid":"7","flv":"2"}],
        "villagerInfo":[{"villager":"700002"}], "farmstaySecretLimit":2, "newPost":"N", "newMsg":"Y","newMsgCount":"3",
        "villActList":{"villAllList":"1,2,3","villCurrentList":"1,2","badCount":"1","villActTime":"7999"},
        "friendsInfo":[{"fuid":"1"}], "friendCount":"x", "follower":[{"fuid":"2"}], "followerCount":"8",
        "tapjoyStatus":{"expireTime":"8600"}})");
    auto ids = [](auto& one) { return one.getFUid(); };
    // Friends 5 and 6 are gone: the reply's list takes the place of the old one.
    EXPECT_EQ(each<FriendItem>(store().getFriendsInfo(), ids), "1");
    EXPECT_EQ(each<FriendItem>(store().getFollowersInfo(), ids), "2");
    // The friend total "x" is no number, so the one listed friend is counted, while the followers'
    // total of 8 is used as given. The rest lasts from the server time 8000 until 8600, which
    // makes 600 seconds.
    EXPECT_EQ(formatText("%d friends, %d followers, %d visits, %d messages, %d secret stays, %d s of rest",
                         store().getFriendCount(), store().getFollowerCount(),
                         store().getTownUserTodayCount(), store().getNewMsgCenter(),
                         store().getFarmStaySecretLimit(), store().getTapJoyTimeRemain()),
              "1 friends, 8 followers, 12 visits, 3 messages, 2 secret stays, 600 s of rest");
    EXPECT_EQ(formatText("%d %d %d", store().getVilActAllList()->count(),
                         store().getVilActCurrentList()->count(), store().getBadVilCount()),
              "3 2 1");
    EXPECT_FALSE(store().getShowPona() || store().getNewGuestBook());
    EXPECT_TRUE(store().getForceDailyBonus() && store().hasReviveInfo());
    // Joins two ids into one check: 3 from the sale and 7 from the partner.
    EXPECT_EQ(store().getLvUpSaleData()->text("id") + store().getCoupleData()->text("fuid"), "37");
    EXPECT_EQ(store().getVillagerData()->count(), 1);

    succeed([this] { game.getRecentData(true); }, R"({"serverTime":"8001","userInfo":{}})");
    EXPECT_TRUE(store().getLvUpSaleData()) << "the reply says nothing about the sale";
    // A key that is present but holds no record ends the sale, unlike a missing key, which leaves
    // it as it was.
    succeed([this] { game.getRecentData(true); }, R"({"serverTime":"8002","userInfo":{"popup":""}})");
    EXPECT_FALSE(store().getLvUpSaleData());
}

TEST_F(Replies, AVisitShowsTheFriendsTown)
{
    // The player starts as the partner of the friend who is visited, so that the reply can end the
    // couple.
    auto couple = JsonUtil::parse(R"({"couple":{"fuid":"55"}})");
    store().setCoupleData(couple);
    const std::string town = R"({"userInfo":{"uid":"55","lv":"9","exp":"1","homeLv":"4","farmstayCnt":"2"},
        "coupleInfo":{"request":{}}, "market":[{"mkid":"1"},"?",{"mkid":"2"}], "farmstayLimit":"6",
        "farmstays":[{"objUid":"8"}]})";
    Send visit = [this] { game.getFriendTown("55"); };

    // The menu mode still says that the player is at home, so neither the town nor the couple may
    // change.
    succeed(visit, town);  // a reply that arrives after the return home
    EXPECT_TRUE(store().isMyTown());
    EXPECT_TRUE(store().getCoupleData());

    // The mode has to be set before the reply is handled; otherwise it would be dropped as in the
    // first part.
    ui().setMenuMode(MenuMode::kFriendTown);
    succeed(visit, town);
    EXPECT_EQ(store().getFUID(), "55");
    EXPECT_EQ(store().getHouseLevel(), 4);
    EXPECT_EQ(store().getFriendFarmStayCount(), 2);
    // The entry "?" isn't a record and is skipped, which leaves two of three.
    EXPECT_EQ(store().getRegiMarketDataList()->count(), 2);
    EXPECT_TRUE(store().findFarmStayWithObjUid(8));
    EXPECT_FALSE(store().getCoupleData()) << "the couple has ended";
    EXPECT_FALSE(store().canCoupleRequest()) << "somebody else has asked";
}

TEST_F(Replies, AFailedVisitLeadsHome)
{
    // The first two replies are refusals. The other two claim success, but one has no user data
    // and the other has nothing beyond the uid, so no town can be shown.
    for (const char* reply : {R"({"retv":"0","data":{"errcode":"ER005","message":"ER003"}})",
                              R"({"retv":"0","data":{"message":""}})", R"({"retv":"1","data":{}})",
                              R"({"retv":"1","data":{"userInfo":{"uid":"66"}}})"}) {
        SCOPED_TRACE(reply);
        loginWithTown();
        visit("55");
        // Pretends that a friend's house of level 8 is in the store. The way home has to bring
        // back level 3 from the login.
        store().setHouseLevel("8");
        answer([this] { game.getFriendTown("66"); }, reply);
        EXPECT_TRUE(store().isMyTown());
        EXPECT_EQ(town(), "1 at 5,5");
        EXPECT_EQ(store().getHouseLevel(), 3);
        EXPECT_EQ(ui().getMenuMode(), MenuMode::kTown);
    }
}

TEST_F(Replies, ACropIsRevivedOnce)
{
    writeObjects({"id=101 type=1 width=2 height=2"});
    visit("55");
    auto withered = MapObj::mapObjWithString("3|1|101|true|5|0|0|99|2|2|false|0");
    ASSERT_TRUE(withered);
    auto crop = make<TillhavenObject>(withered);
    // Shows the crop's state, who revived it, and the player's hearts, which start at 30. A "-"
    // stands for no revival on record.
    auto look = [&] {
        auto* by = store().getReviveData(3);
        return formatText("%s by %s, %s hearts",
                          crop->getMapObj()->getState() == osComplete ? "ripe" : "withered",
                          by ? by->getFUID() : "-", store().getMyUserData()->getHeart());
    };
    // Captures by reference, so both cases act on the same crop.
    Send revive = [&] { game.sendRevive(crop, "55"); };
    // With "reviveSuccess" the player is named as the reviver and gains a heart, from 30 to 31.
    expect(look, {{"the player", revive,
                   R"({"reviveSuccess":"Y","reviveInfo":{"objID":"3","fuid":"me","flv":"5"}})",
                   "ripe by me, 31 hearts"}});
    EXPECT_EQ(alert(), "");
    // Withers the crop again for a second attempt. This time the reply names player 66 and lacks
    // "reviveSuccess": the crop is ripe all the same, but the hearts stay at 31 and an alert tells
    // why.
    crop->getMapObj()->setState(osWither);
    expect(look, {{"somebody quicker", revive, R"({"reviveInfo":{"objID":"3","fuid":"66","flv":"7"}})",
                   "ripe by 66, 31 hearts"}});
    EXPECT_EQ(alert(), "2080 %s");
}

TEST_F(Replies, OtherTownsAreBoughtAndShown)
{
    loginWithTown();
    auto towns = [] {
        return formatText("%d of %d, %s, %d gold", store().getTownObjID(), store().getMyTownCount(),
                          store().isMyTown() ? "own" : "-", store().getUserGold());
    };
    Send buy = [this] { game.openMultiTown(92000, false); }, show = [this] { game.showMultiTown(0); };
    // Buying adds the new town to the count but doesn't move the player there: the object id shown
    // stays 0. The gold of this reply is taken.
    expect(towns,
           {{"bought", buy, R"({"userInfo":{"gold":"7","newTown":{"id":"b","objId":"92000","mapSize":"20",
                    "tile":"1","bg":"1","mapInfo":[]}}})",
             "0 of 2, own, 7 gold"}});
    // Chooses the town that the next request shows, so it has to come before that request.
    ASSERT_TRUE(store().setNextTown(92000));
    // The reply to this request may set the farm stay limit, but its gold of 9 is ignored and 7
    // remains.
    expect(towns,
           {{"shown", show, R"({"farmstayLimit":"5","userInfo":{"gold":"9"}})", "92000 of 2, own, 7 gold"}});
    EXPECT_EQ(store().getFarmStayLimit(), 5);
    // A refused purchase just shows its message, whereas a refused change of town starts the game
    // again, which is seen from the empty user id.
    fail(buy, R"({"errcode":"ER005","message":"ER0061"})");
    EXPECT_TRUE(shows(store().getDefineString(StartText::kFriendAlready)));
    fail(show, "{}");
    EXPECT_EQ(store().getUserID(), "") << "begins anew";
}

TEST_F(Replies, ChangingTheLanguageRestartsTheGame)
{
    // The code in the reply decides, not the "EN" that was asked for. An unknown code gives
    // language 0.
    for (auto& [code, language] : {std::pair("KR", 5), {"ID", 9}, {"??", 0}}) {
        SCOPED_TRACE(code);
        // The restart in the round before has emptied the user id, so each round needs a new login
        // for the last check to mean anything.
        login();
        succeed([this] { game.requestSetLanguage("EN"); }, formatText(R"({"language":"%s"})", code));
        EXPECT_EQ(store().getLanguage(), language);
        EXPECT_EQ(store().getUserID(), "");
    }
}

// ---------------------------------------------------------------- Friends and messages

TEST_F(Replies, FriendsArriveInPages)
{
    auto friends = [] {
        auto id = [](auto& player) { return player.getFUid(); };
        return formatText("%d: %s; %d: %s", store().getFriendCount(),
                          each<FriendItem>(store().getFriendsInfo(), id), store().getFollowerCount(),
                          each<FriendItem>(store().getFollowersInfo(), id));
    };
    // The two requests treat their lists differently: the first may set the total, while the
    // second adds a page to the list.
    Send all = [this] { social.getAllFriendList(false); }, page = [this] { social.getFriendList(2); };
    // Without a stated total the two listed friends are counted. An empty list with a total of 5
    // keeps the friends already there. The next page adds friend 3, skips the entry that isn't a
    // record and leaves the total at 5 despite the 9 in its reply. Player 7 then moves from the
    // followers to the friends.
    expect(
        friends,
        {
            {"the first, uncounted", all, R"({"friendsInfo":[{"fuid":"1","flv":"3"},{"fuid":"2","flv":"2"}],
            "followerInfo":[{"fuid":"7"}],"followerCount":"12"})",
             "2: 1, 2; 12: 7"},
            {"counted", all, R"({"friendsCount":"5","friendsInfo":[]})", "5: 1, 2; 12: 7"},
            {"the next", page, R"({"friendsInfo":[{"fuid":"3","flv":"1"},"?"],"friendsCount":"9"})",
             "5: 1, 2, 3; 12: 7"},
            {"one who followed", [this] { social.addFriend("7", "Ann"); },
             R"({"friendsCount":"4","followerCount":"11","friendsInfo":[{"fuid":"7","flv":"0"}],"rewardCount":"0"})",
             "4: 1, 2, 3, 7; 0: "},
            {"one less", [this] { social.delFriend("3"); }, R"({"friendsCount":"3"})", "3: 1, 2, 7; 0: "},
        });
}

TEST_F(Replies, InvitationsAreRewarded)
{
    Send invite = [this] { social.inviteKakaoFriend("k", "Ann"); };
    // The reward is added to the counter that its type names: 10 to the gold with "G", 3 to the
    // cash with "C". A type that names neither, such as "E", changes nothing.
    expect(purse, {
                      {"gold", invite, R"({"reward":{"rewardCnt":"10","rewardType":"G"}})",
                       "1010 gold, 20 cash, 30 hearts, 100 exp, 0 coupons, 4 slots"},
                      {"cash", invite, R"({"reward":{"rewardCnt":"3","rewardType":"C"}})",
                       "1010 gold, 23 cash, 30 hearts, 100 exp, 0 coupons, 4 slots"},
                      {"no currency", invite, R"({"reward":{"rewardCnt":"10","rewardType":"E"}})",
                       "1010 gold, 23 cash, 30 hearts, 100 exp, 0 coupons, 4 slots"},
                  });
}

TEST_F(Replies, InactiveFriendsWhoWereAskedToReturnAreRemembered)
{
    // The player "b" is in each of the three lists, "a" and "c" are not among those asked to
    // return. The count of 1 shows that neither of them was added.
    succeed([this] { social.getAllFriendKakaoIDs(); },
            R"({"frIds":["a","b"],"inviteKakaoFriends":["b","c"],"inviteHomeComing":["b"]})");
    EXPECT_TRUE(store().getSleepUserList()->has("b"));
    EXPECT_EQ(store().getSleepUserList()->count(), 1);
}

TEST_F(Replies, ARefusedFriendRequestShowsItsReason)
{
    // A text from the server goes before the game's own. ER010 without a text opens no alert,
    // while the other two codes have texts of their own, 0250 and 0293.
    const struct {
        const char *name, *reply;
        std::string message;
    } cases[] = {
        {"blocked", R"({"errcode":"ER010","message":"ER0061"})",
         store().getDefineString(StartText::kFriendAlready)},
        {"blocked without a word", R"({"errcode":"ER010"})", ""},
        {"unknown", R"({"errcode":"ER004"})", "0250 %s"},
        {"there already", R"({"errcode":"ER0061"})", "0293 %s"},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        fail([this] { social.addFriend("7", "Ann"); }, one.reply);
        EXPECT_EQ(alert(), one.message);
    }
}

TEST_F(Replies, GuestBooksAndMessagesArriveInPages)
{
    // Reads the guest book, which is list 1, and the current notice. Of the two notices in the
    // first reply, the first one is shown.
    auto posts = [] {
        auto id = [](auto& entry) { return entry.text("id"); };
        return formatText("%s; %s", each<Dictionary>(store().getMsgDataList(1), id),
                          store().getNoticeData() ? store().getNoticeData()->text("id") : "-");
    };
    // A further page is added to the list, and the notice disappears because that reply has none.
    // After a deletion the reply's list replaces the whole book, so post 1 is gone along with post
    // 3.
    expect(
        posts,
        {
            {"written", [this] { game.sendWriteGuestBook("Hi", false); },
             R"({"posts":[{"id":"3","from":"a"},{"id":"2","from":"a"}],"next":"Y","notices":[{"id":"9"},{"id":"8"}]})",
             "3, 2; 9"},
            {"the next page", [this] { game.getGuestBookData(2); },
             R"({"posts":[{"id":"1","from":"a"}],"next":"N"})", "3, 2, 1; -"},
            {"one deleted", [this] { game.sendDeleteGuestBook("3"); }, R"({"posts":[{"id":"2","from":"a"}]})",
             "2; -"},
        });

    auto messages = [] {
        return each<Dictionary>(store().getMsgDataList(2), [](auto& entry) { return entry.text("msgId"); });
    };
    // Pretends that three messages are unread; opening the list has to set the number back to 0.
    store().setNewMsgCenter(3);
    expect(messages, {
                         {"the first page", [this] { game.getMessageCenterData(0); },
                          R"({"msgs":[{"msgId":"5"}],"next":"Y"})", "5"},
                         {"the next", [this] { game.getMessageCenterData(5); },
                          R"({"msgs":[{"msgId":"4"}],"isFirst":"N"})", "5, 4"},
                     });
    EXPECT_EQ(store().getNewMsgCenter(), 0);
    // A reply without a list of messages leaves the present list alone instead of emptying it.
    succeed([this] { game.delMessageCenterData(9, "G"); }, "{}");
    EXPECT_EQ(messages(), "5, 4") << "it told of none";
    fail([this] { game.getMessageCenterData(4); }, R"({"error":"ER002"})");  // ER002: no further page
    EXPECT_FALSE(ui().isOpen(Window::Npc));
}

TEST_F(Replies, GiftsInMessagesAreReceived)
{
    // Object 999 gets no record on purpose, so that one of the gifts is unknown.
    writeObjects({"id=101 type=100", "id=130 type=6"});
    Send take = [this] { game.delMessageCenterData(5, "G"); };
    // The kinds of gift go to different places: "G" adds 5 gold, "P" puts three of 101 into the
    // inventory and "I" puts two of 130 into the storage. The unknown object and the "C" gift
    // without an amount are passed over and don't stop the others.
    succeed(
        take,
        R"({"msgs":[],"reward":[{"type":"G","objCnt":"5","objSeq":"0"},{"type":"P","objCnt":"3","objSeq":"101"},
        {"type":"P","objCnt":"3","objSeq":"999"},{"type":"I","objCnt":"2","objSeq":"130"},{"type":"C"}]})");
    EXPECT_EQ(purse(), "1005 gold, 20 cash, 30 hearts, 100 exp, 0 coupons, 4 slots");
    EXPECT_EQ(inventory(), "101*3");
    EXPECT_EQ(store().getStorageData(130, 0)->getAmount(), 2);
}

TEST_F(Replies, FarmStaysAreCounted)
{
    // Shows a status of 0 when no farm stay is on record for object 8.
    auto stays = [] {
        auto* stay = store().findFarmStayWithObjUid(8);
        return formatText("%d left, %d coupons, %d hearts, %d free there, stay %d",
                          store().getFarmStayLimit(), store().getUserCoupon(),
                          toInt(store().getMyUserData()->getHeart()), store().getFriendFarmStayCount(),
                          stay ? stay->getStatus() : 0);
    };
    auto ask = [this](int coupon) {
        return [this, coupon] { game.requestFarmStay("55", 8, "info", "Barn", coupon, false, ""); };
    };
    visit("55");
    // The starting values are small, so that the cases reach the point where nothing is left.
    store().setFarmStayLimit(4);
    store().setUserCoupon("2");
    store().setFriendFarmStayCount(1);
    // The first stay lowers the limit from 4 to 3, uses the one free place and earns a heart. The
    // second takes a coupon instead, so the limit stays at 3, and the free places don't drop below
    // 0. The third lacks "able": it costs nothing and earns nothing, but the stay's status still
    // changes from 1 to 2.
    expect(
        stays,
        {
            {"left", ask(0),
             R"({"able":"Y","farmstay":{"objUid":"8","status":"Q"},"farmstayLimit":"3","usecoupontype":"0"})",
             "3 left, 2 coupons, 31 hearts, 0 free there, stay 1"},
            {"left for a coupon", ask(1), R"({"able":"Y","usecoupontype":"1"})",
             "3 left, 1 coupons, 32 hearts, 0 free there, stay 1"},
            {"somebody was quicker", ask(0),
             R"({"farmstay":{"objUid":"8","status":"A"},"usecoupontype":"0"})",
             "3 left, 1 coupons, 32 hearts, 0 free there, stay 2"},
        });
    EXPECT_EQ(alert(), "0254 %s");
    // A refusal that names the kind of payment is counted as well. With "0" the limit goes from 3
    // to 2, with "1" the last coupon is used. The hearts stay at 32, since no stay was granted.
    fail(ask(0), R"({"errcode":"ER005","message":"No!","usecoupontype":"0"})");
    EXPECT_EQ(stays(), "2 left, 1 coupons, 32 hearts, 0 free there, stay 2");
    fail(ask(1), R"({"errcode":"ER005","message":"No!","usecoupontype":"1"})");
    EXPECT_EQ(stays(), "2 left, 0 coupons, 32 hearts, 0 free there, stay 2");
    succeed([this] { game.rejectFarmStay(8); }, "{}");
    EXPECT_EQ(stays(), "2 left, 0 coupons, 32 hearts, 0 free there, stay 0");
}

TEST_F(Replies, BlockingAPlayerEndsTheFriendship)
{
    auto players = JsonUtil::parse(R"({"friends":[{"fuid":"1"},{"fuid":"2"}],"followers":[{"fuid":"3"}]})");
    store().setFriendList(players->array("friends"), 2, true);
    store().setFollowerList(players->array("followers"), 1, true);
    // The second element of wire.sent is a request that the reply caused; "-" means that there was
    // none.
    auto look = [this] {
        return formatText("%d friends, %d followers, %s", store().getFriendCount(),
                          store().getFollowerCount(), wire.sent.size() > 1 ? wire.sent[1].act : "-");
    };
    // Copies the arguments, since the request is sent after this lambda has returned. The pointers
    // stay valid because they point to string literals.
    auto block = [this](const char* id, const char* type, bool isFriend, bool isFollower, bool isPartner) {
        return [=, this] { social.setBlock(id, type, isFriend, isFollower, isPartner); };
    };
    // Blocking the follower empties that list. The partner is taken off the friends as well, from
    // 2 to 1, although the call doesn't mark player 2 as a friend.
    expect(look, {{"a follower", block("3", "add", false, true, false), "{}", "2 friends, 0 followers, -"},
                  {"the partner", block("2", "add", false, false, true), "{}", "1 friends, 0 followers, -"}});
    visit("1");
    // Besides the town in the store, the id of the visited friend is set, so that blocking player
    // 1 concerns the town being shown. The player is then led home, which takes another request
    // and a loading scene.
    store().setFriendSeq("1");
    expect(look, {{"who is being visited", block("1", "add", true, false, false), "{}",
                   "0 friends, 0 followers, getRecentData"}});
    EXPECT_TRUE(ui().hasLoadingScene());
}

TEST_F(Replies, CouplesAreFormedAndDissolved)
{
    // Reading the alert also closes it, so each case shows just the alert that its own reply
    // opened.
    auto look = [this] {
        auto of = [](Dictionary* record) { return record ? record->text("fuid") : "-"; };
        auto* received = store().getReceivedCoupleData();
        return formatText("with %s, asked %s, asked by %d of %d%s; %s", of(store().getCoupleData()),
                          of(store().getRequestCoupleData()), received ? received->count() : 0,
                          store().getReceivedProposeCount(), store().getIsNextRequestCouple() ? ", more" : "",
                          alert());
    };
    // Kind 3 withdraws the player's own proposal without a word, while kind 2 ends a couple and
    // shows the partner's name in an alert.
    auto part = [this](int kind) { return [=, this] { game.requestCancelCouple("7", "Ann", kind); }; };
    auto list = [this](int page) { return [=, this] { game.requestgetCoupleInfo(page); }; };
    // Each reply describes the whole relation, so a missing "couple" or "request" ends it.
    // Proposals arrive in pages: the second adds its entry to the first, and the total of 2 is
    // kept though that reply doesn't repeat it.
    expect(look,
           {
               {"proposed", [this] { game.requestSetMakeCouple("7"); },
                R"({"coupleInfo":{"request":{"fuid":"7"}}})", "with -, asked 7, asked by 0 of 0; 0405 %s"},
               {"withdrawn", part(3), R"({"coupleInfo":{}})", "with -, asked -, asked by 0 of 0; "},
               {"a couple", [this] { game.requestAcceptcouple("7"); },
                R"({"coupleInfo":{"couple":{"fuid":"7"}}})", "with 7, asked -, asked by 0 of 0; "},
               {"parted", part(2), R"({"coupleInfo":{}})", "with -, asked -, asked by 0 of 0; 0418 Ann"},
               {"proposals", list(0),
                R"({"coupleInfo":{"receive":[{"fuid":"1"}],"receive_total_cnt":"2","next":"Y"}})",
                "with -, asked -, asked by 1 of 2, more; "},
               {"the next page", list(2), R"({"coupleInfo":{"receive":[{"fuid":"2"}],"next":"N"}})",
                "with -, asked -, asked by 2 of 2; "},
           });
    // Which window opens depends on the first page: the list when there are proposals, and the
    // window for proposing when there are none.
    EXPECT_TRUE(ui().isOpen(Window::CoupleRequest));
    succeed(list(0), R"({"coupleInfo":{}})");
    EXPECT_TRUE(ui().isOpen(Window::CouplePropose));
}

TEST_F(Replies, APartnerHasMorePlacesForFarmStays)
{
    visit("55");
    // The couple has two stays left today and the friend's town has three free places. The two
    // numbers are counted separately.
    auto couple = JsonUtil::parse(R"({"couple":{"fuid":"55","todayFarmstayCnt":"2"}})");
    store().setCoupleData(couple);
    store().setFriendFarmStayCount(3);
    auto left = [] {
        return formatText("%d of the couple, %d there", store().getCoupleFarmStayCnt(),
                          store().getFriendFarmStayCount());
    };
    auto ask = [this](const char* friendId) {
        return [this, friendId] { game.requestFarmStay(friendId, 8, "", "Barn", 0, false, ""); };
    };
    // A stay with the partner lowers both numbers, from 2 and 3 to 1 and 2. One with somebody else
    // lowers just the places there. The last stay with the partner brings both to 0, where they
    // remain. The last reply lists object 8 among the secret stays, so the request fails with an
    // alert.
    expect(left, {
                     {"one", ask("55"), R"({"able":"Y"})", "1 of the couple, 2 there"},
                     {"somebody else's", ask("56"), R"({"able":"Y"})", "1 of the couple, 1 there"},
                     {"the last", ask("55"), R"({"able":"Y"})", "0 of the couple, 0 there"},
                     {"one too many", ask("55"), R"({"able":"Y"})", "0 of the couple, 0 there"},
                     {"locked meanwhile", ask("55"), R"({"farmstaySecretList":[{"obj_id":"8"}]})",
                      "0 of the couple, 0 there"},
                 });
    EXPECT_EQ(alert(), "0427 %s");
}

TEST_F(Replies, SomeFailuresShowNoMessage)
{
    const struct {
        const char* name;
        Send send;
        // The message is the text of an alert, which is separate from the window that the next
        // field is about.
        const char *reply, *message;
        // True when the general failure window is expected. ER002 means "no further page" to the
        // request for posts and is passed over, but it is an ordinary failure for the request that
        // writes one.
        bool excused;
    } cases[] = {
        {"no older posts", [this] { game.getGuestBookData(3); }, R"({"errcode":"ER002","message":"No!"})", "",
         false},
        {"posts", [this] { game.getGuestBookData(3); }, R"({"errcode":"ER005","message":"No!"})", "", true},
        {"a post", [this] { game.sendWriteGuestBook("Hi", true); }, R"({"errcode":"ER002","message":"No!"})",
         "", true},
        {"a friend who is full", [this] { game.sendFarmStayInvitedId("k"); }, R"({"errcode":"ER007"})",
         "4181 %s", false},
        {"nobody to invite", [this] { game.requestFarmStayInviteList(401); }, "null", "", false},
        {"an invitation", [this] { game.sendFarmStayInvitedId("k"); }, R"({"errcode":"ER005"})", "", true},
        {"the market is closed", [this] { game.requestGetMarketPlace("me"); }, "null", "", false},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        // Two of the replies have "null" as their data, so the handler has to cope without any
        // record.
        fail(one.send, one.reply);
        EXPECT_EQ(ui().isOpen(Window::Npc), one.excused);
        EXPECT_EQ(alert(), one.message);
        // Closes the window so that the next case can't mistake it for its own.
        ui().closeNPC();
        frames(2);
    }
}

TEST_F(Replies, AProposalThatIsNoLongerPossibleLeadsHome)
{
    visit("55");
    // The friend's name comes in "addparam" and is put into the text that the code stands for.
    fail([this] { game.requestSetMakeCouple("55"); },
         R"({"errcode":"ER012","message":"ER0126","addparam":["Ann"]})");
    // The alert is kept open here, because the test has to press its button; alert() would merely
    // close it.
    Ref<THAlertView> open = openAlert();
    ASSERT_TRUE(open);
    EXPECT_EQ(textIn(open), formatText(store().getDefineString(StartText::kInACoupleAlready), "Ann"));
    // Forgets the proposal, so that the first element is the request that the button causes.
    wire.sent.clear();
    open->DoOutOk();
    frames(3);
    EXPECT_TRUE(ui().hasLoadingScene());
    ASSERT_FALSE(wire.sent.empty());
    EXPECT_EQ(wire.sent[0].act, "getRecentData");
}

// ---------------------------------------------------------------- Purchases and the account

TEST_F(Replies, APurchaseIsCreditedWhenTheStoreHasConsumedIt)
{
    // The reply that names product 9 depends on there being no record for it.
    writeObjects({"id=41001 type=2000 money=1.99", "id=41103 type=2000", "id=41300 type=2000"});
    ui().setMenuMode(MenuMode::kTown);
    frames(
        90);  // the villagers' wishes are sent once a day, which would come between the purchase's requests
    // Returns the commands to the phone's side, whether the waiting indicator is shown, and the player's
    // purse.
    auto reply = [&](const Send& send, const std::string& text) {
        // Unlike answerOnly, the queue isn't reset after the reply, so that the waiting indicator
        // can be read while follow-up requests are still open.
        requests().getRcvManager()->resetQueue();
        wire.sent.clear();
        send();
        frames(2);
        // Cleared between the request and the reply, so the text shows just the commands that the
        // reply caused.
        wire.commands.clear();
        wire.reply(text, 0);
        frames(2);
        std::string seen;
        for (auto& command : wire.commands) {
            // Notes only commands whose name has two characters, such as "11" and "14", together
            // with their first text.
            if (command.name.size() == 2) seen += command.name + " " + command.texts[0] + "; ";
        }
        if (wire.sent.size() > 1) seen += wire.sent.back().act + "; ";
        if (ui().getIndicatorView()) seen += "waits; ";
        // Ends the purchase after the indicator was read, so that an unfinished one doesn't carry
        // over into the next case.
        purchaseManager()->purchaseEnded();
        return seen + formatText("%d, %d", store().getUserGold(), store().getUserCash());
    };
    const std::string bill = R"({"orderId":"GPA.1"})";
    Send key = [this] { game.requestBillParam(); }, begin = [this] { game.sendBuyBegin("41001", "", ""); };
    // Both report the same bill. An incomplete purchase is passed on to the phone as command 11 by
    // the first and as command 14 by the second, and the indicator stays only after the first.
    Send buy = [&] { game.sendBuyCash(bill, "EUR", "DE", false, 0, "t"); };
    Send pending = [&] { game.sendBackEndBuy(bill, "EUR", "DE", false, 0, ""); };
    // The cases run in order and share the key and the purse. A purchase that begins without the
    // key asks for it first; once the key has arrived, it goes straight on. With "complete":"N"
    // the cash of 9 isn't credited, with "Y" the 70 is. The product id may be a number as well as
    // a text. Product 41103 leaves the purse at 70.
    struct {
        Send send;
        const char *reply, *seen;
    } cases[] = {
        {key, R"({"retv":"false","data":{"pk":"false key","errcode":"ER009"}})", "1000, 20"},
        // The reply lacks the key.
        {begin, R"({"retv":"true","data":{"productId":"41001"}})", "getAndpk; waits; 1000, 20"},
        {key, R"({"retv":"true","data":{"pk":"key"}})", "1000, 20"},
        {begin, R"({"retv":"true","data":{"productId":"41001","transactionID":"t"}})", "waits; 1000, 20"},
        {begin, R"({"retv":"true","data":{"productId":"9"}})", "1000, 20"},
        {buy,
         R"({"retv":"true","data":{"result":{"complete":"N","productId":"41001"},"userInfo":{"cash":"9"}}})",
         R"(11 {"orderId":"GPA.1"}; waits; 1000, 20)"},
        {buy, R"({"retv":"true","data":{"userInfo":{"cash":"9"}}})", "1000, 20"},
        {pending, R"({"retv":"true","data":{"result":{"complete":"N"}}})",
         R"(14 {"orderId":"GPA.1"}; 1000, 20)"},
        {buy,
         R"({"retv":"true","data":{"result":{"complete":"Y","productId":"41001"},"userInfo":{"cash":"70"}}})",
         "1000, 70"},
        {pending, R"({"retv":"true","data":{"result":{"complete":"Y","productId":41300},
            "userInfo":{"gold":1500,"donotbuyseed":["3"]}}})",
         "1500, 70"},
        {buy,
         R"({"retv":"true","data":{"result":{"complete":"Y","productId":"41103"},"userInfo":{"cash":"9"}}})",
         "1500, 70"},
    };
    for (auto& one : cases) EXPECT_EQ(reply(one.send, one.reply), one.seen) << one.reply;
    visit("55");  // the friend who gets the gift
    // The gift is complete, but the cash in its reply must not reach the player's purse, and no
    // alert may open.
    succeed(buy, R"({"result":{"complete":"Y","productId":"41103"},"userInfo":{"cash":"9"}})");
    EXPECT_EQ(store().getUserCash(), 70);
    EXPECT_EQ(alert(), "");

    // Of the two refusals at the beginning of a purchase, ER002 stays silent and ER001 shows the
    // text for its code.
    fail(begin, R"({"errcode":"ER002","message":"ER0126"})");
    EXPECT_EQ(alert(), "");
    fail(begin, R"({"errcode":"ER001","message":"ER0126"})");
    EXPECT_EQ(alert(), store().getDefineString(StartText::kInACoupleAlready));
}

TEST_F(Replies, OnlyFailuresOfThePlayersOwnRequestsAreShown)
{
    struct {
        const char* name;
        Send send;
        // Whether the failure window opens. The first two requests fail unnoticed, while logging
        // out and giving up the account tell the player.
        bool told;
    } cases[] = {
        {"terms", [this] { game.getPolicyAgreement("http://policy"); }, false},
        {"push", [this] { game.sendDeviceToken("token"); }, false},
        {"log-out", [this] { game.setLogOut(); }, true},
        {"giving up", [this] { game.requestUnRegister("77"); }, true},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        fail(one.send, R"({"errcode":"ER009","message":"secret"})");
        EXPECT_EQ(ui().isOpen(Window::Npc), one.told);
        // Closed in each round, or a window left from one request would count for the next.
        ui().closeNPC();
    }
}
