/*
 * Calls the request builders and compares what arrives in wire.sent with expected text. In the
 * table tests, a Case pairs a call with its expected line; expect makes the call, runs two frames,
 * and line turns the recorded act and parameters into short text to compare. Requests that go to
 * another address, or that go out several at once, are checked by hand instead of through the
 * tables. The cases of a table run in order on one builder and one shared store, so a case can
 * depend on what an earlier one left there.
 */
#include "data/records/shop/MarketItemdata.h"
#include "data/store/ServerConfig.h"
#include "data/util/Util.h"
#include "game/rules/UserStateManager.h"
#include "net/Wire.h"
#include "net/requests/GameRequest.h"
#include "net/requests/SocialRequest.h"
#include "quest/events/AttendEventManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

// Keeps the test data readable as JSON text. The returned reference owns the result, so a call
// such as dictionary(text).get() gives a pointer that is good only until the end of that statement
// unless the callee keeps a reference.
Ref<Dictionary> dictionary(const std::string& json) { return JsonUtil::parse(json); }
// The text is parsed as the value of a key "a" in an object and then taken out again, because the
// parse result is used as a dictionary. For example, ["b"] is parsed as {"a":["b"]}.
Ref<Array> array(const std::string& json) { return JsonUtil::parse("{\"a\":" + json + "}")->array("a"); }

class RequestsTest : public Online {
protected:
    // Holds a call and the text it must produce. The name is added to failure messages, which is
    // how a failing row is found, since the checks themselves all sit in the same loop.
    template <class Builder>
    struct Case {
        const char* name;
        // Takes the builder by reference. The generic lambdas in the tables fit both builders, and
        // a lambda may ignore the builder and go through another object, as long as exactly one
        // request comes out.
        std::function<void(Builder&)> send;
        std::string sent;  // see `line`
    };
    // Builder can't be deduced from a nested braced list, so the tables go through expectGame or
    // expectSocial, which name the type. Inside those wrappers the list already has a full type
    // and the call deduces it.
    template <class Builder>
    void expect(std::initializer_list<Case<Builder>> cases)
    {
        // Shared by the whole table, so anything a builder keeps between calls carries over from
        // one row to the next, just like the contents of the store.
        Builder request;
        for (auto& c : cases) {
            wire.sent.clear();
            // Must be read before the call, because line looks for exactly this value in the
            // "time" parameter. If the clock moved on between this read and the call, the word
            // "time" would not appear and the comparison would fail.
            now_ = store().getServerTimeByMSec();
            c.send(request);
            // Requests are not expected on the wire straight after the call; the frames give them
            // the chance to get there.
            frames(2);
            // Exactly one request is allowed: none means the call was dropped, two mean that it
            // had a side request. A failure here leaves the function, so the remaining rows of the
            // table don't run, while the EXPECT checks below let the loop go on. It also protects
            // the access to sent[0].
            ASSERT_EQ(wire.sent.size(), 1u) << c.name;
            EXPECT_EQ(wire.sent[0].url, "http://localhost") << c.name;
            EXPECT_EQ(line(wire.sent[0]), c.sent) << c.name;
            // Done after each row so that what a request left in this queue doesn't reach the next
            // row. A row that stops the loop at the ASSERT above skips this.
            requests().getRcvManager()->resetQueue();
        }
    }
    void expectGame(std::initializer_list<Case<GameRequest>> cases) { expect(cases); }
    void expectSocial(std::initializer_list<Case<SocialRequest>> cases) { expect(cases); }

    // Writes a request as "act {parameters}". Parameters that many requests share appear as a single word.
    std::string line(const Wire::Sent& sent) const
    {
        // The comparison is made on text, so the order in which makeString writes the keys counts
        // too. Moving a parameter in a builder can break an expected line even when its values
        // stay the same.
        std::string line = sent.act + " " + JsonUtil::makeString(sent.params);
        // Read from the parameters, to be compared with the id recorded on the wire. The two can
        // differ, and the word table shows which case applies.
        std::string reqID = sent.params->text("reqID");
        // A word appears only when key and value both match, so {"uid":"me","fuid":"55"} becomes
        // {uid,"fuid":"55"}. The opening quote belongs to the pattern: "fuid":"me" doesn't contain
        // "uid":"me" with that quote and stays as it is. A matching reqID becomes "reqID" if it
        // equals the id on the wire and "otherID" if not, so an expected line also states whether
        // the two agree.
        const std::pair<std::string, const char*> words[] = {
            {R"("uid":"me")", "uid"},
            {R"("gameid":"shown")", "town"},
            {R"("gameid":"first")", "home"},
            {R"("accessToken":"token")", "token"},
            {R"("reqID":")" + reqID + "\"", reqID == sent.id ? "reqID" : "otherID"},
            {formatText(R"("time":"%lld")", now_), "time"},
        };
        // Replaces matches at any depth, so a nested {"town":"shown","uid":"me"} becomes
        // {"town":"shown",uid}. The town stays there because its key isn't "gameid".
        for (auto& [json, word] : words) line = replaceAll(line, json, word);
        return line;
    }

    void SetUp() override
    {
        // The two ids differ on purpose. With equal ids, the expected lines could not tell a
        // request about the town on the screen ("town") from one about the player's first town
        // ("home").
        store().setTownID("shown");
        store().setDefaultTownID("first");
    }

    // Server time in milliseconds, taken by expect just before a call. Tests that call line
    // without expect leave it at 0, so a real "time" parameter would stay spelled out there.
    int64_t now_ = 0;
};

}  // namespace

// Several calls share the act getRecentData and differ in the town and the type: showMultiTown
// names the town on the screen, getRecentData(true) the first town, and getRecentTime the first
// town without a type.
TEST_F(RequestsTest, LoginTownAndAccountRequestsHaveTheirParameters)
{
    // getFriendTown returns false although its request does go out, so its result can't be read as
    // a failure to send. In the login check the player's id stands under "nowID", which is why it
    // stays spelled out as "me" and isn't shortened to uid.
    expectGame({
        {"push switch", [](auto& r) { r.sendDeviceToken("push"); },
         R"(setToken {uid,token,"type":"android","enable":"Y",reqID})"},
        {"extra town", [](auto& r) { r.openMultiTown(92000, true); },
         R"(openMultiTown {uid,"objId":"92000","ordTp":"C",reqID,token})"},
        {"town on the screen", [](auto& r) { r.showMultiTown(1); },
         R"(getRecentData {uid,town,reqID,token,"type":"android"})"},
        {"own first town", [](auto& r) { r.getRecentData(true); },
         R"(getRecentData {uid,home,reqID,token,"type":"android"})"},
        {"the time", [](auto& r) { r.getRecentTime(); }, "getRecentData {uid,home,reqID,token}"},
        {"other login", [](auto& r) { r.requestAuthUsersInfo("you"); },
         R"(chkauthchange {"nowID":"me","chkID":"you",reqID,token})"},
        {"visit", [](auto& r) { EXPECT_FALSE(r.getFriendTown("55")); },
         R"(visitFriend {uid,"fuid":"55",token,reqID})"},
        {"logout", [](auto& r) { r.setLogOut(); }, "setLogOut {uid,reqID,token}"},
        {"language", [](auto& r) { r.requestSetLanguage("th"); },
         R"(setLanguage {uid,reqID,token,"language":"th"})"},
    });
}

TEST_F(RequestsTest, SomeRequestsGoToAnotherAddress)
{
    GameRequest request;
    request.getPolicyAgreement("http://policy");
    request.requestGuestID("http://guest");
    request.requestUnRegister("77");
    request.requestIdpUnRegister("77", "old");
    frames(2);
    ASSERT_EQ(wire.sent.size(), 4u);
    EXPECT_EQ(wire.sent[0].url + " " + line(wire.sent[0]), R"(http://policy getpolicy {reqID,"lang":"en"})");
    // The length of the id is checked on the wire entry, not in the parameters. That matters for
    // the guest key, whose parameters are empty: it still has an id, one character longer than
    // that of the policy request.
    EXPECT_EQ(wire.sent[0].id.size(), 13u);
    EXPECT_EQ(wire.sent[1].url + " " + line(wire.sent[1]), "http://guest getguestkey {}");
    EXPECT_EQ(wire.sent[1].id.size(), 14u);
    // Both account removals go to the address from getGameSVR and share one act. requestUnRegister
    // uses the current player, while requestIdpUnRegister takes the uid as its second argument, so
    // "old" appears there instead of the word uid.
    const std::string game = ServerConfig::getGameSVR();
    EXPECT_EQ(wire.sent[2].url + " " + line(wire.sent[2]),
              game + R"( setwithdrawal {uid,"kakaoID":"77",reqID,token})");
    EXPECT_EQ(wire.sent[3].url + " " + line(wire.sent[3]),
              game + R"( setwithdrawal {"uid":"old","kakaoID":"77",reqID,token})");
}

// The same arguments are sent under different providers, so differences in accessToken, idpid and
// the stored token come from the provider set in the store.
TEST_F(RequestsTest, TheLoginHasTheParametersOfItsProvider)
{
    GameRequest request;
    // Sets the provider before the call, because loginToGameSVR isn't given it and the result
    // depends on it. The entry is returned as a copy, since the next login clears wire.sent. If
    // nothing was sent, at(0) throws instead of reading past the end.
    auto login = [&](int provider) {
        wire.sent.clear();
        store().setAuthType(provider);
        request.loginToGameSVR("http://login", "d", "a", "m", "o", "77", "secret", "1", "t", "c", "k",
                               "wifi");
        frames(2);
        return wire.sent.at(0);
    };
    // With provider 0 the request carries the account id "77" as its accessToken, while the store
    // keeps the token that was passed in, "secret". With provider 2 the passed token itself is
    // sent, and with provider 1 idpid comes from the store.
    auto device = login(0);
    EXPECT_EQ(device.url, "http://login");
    // The provider number returns as "loginType":"0". The language is taken from the store here
    // rather than written out, so the check doesn't depend on the language in which the tests run.
    EXPECT_EQ(line(device), R"(setLogin {"kakaoID":"77","idpid":"","accessToken":"77","type":"android",)"
                            R"("device":"d","appid":"a","macaddr":"m","osver":"o","gcVer":"1","sdkVer":"0",)"
                            R"("telecom":"t","country":"c","devKey":"k","network":"wifi","language":")" +
                                store().getLanguageString() + R"(","loginType":"0",reqID})");
    EXPECT_EQ(store().getAccessToken(), "secret");
    EXPECT_EQ(login(2).params->text("accessToken"), "secret");
    EXPECT_EQ(login(1).params->text("idpid"), store().getIdpId());

    // For these providers, each request needs a new token.
    setRandom({7});
    // For both providers the token on the wire must equal the one in the store and differ from the
    // "secret" that was passed in. The request id must not appear as readable text inside it.
    for (int provider : {3, 4}) {
        auto sent = login(provider);
        std::string token = sent.params->text("accessToken");
        EXPECT_EQ(token, store().getAccessToken());
        EXPECT_NE(token, "secret");
        EXPECT_FALSE(contains(token, sent.id)) << token;
    }
    // The store still holds provider 4 from the last pass of the loop. An ordinary request must
    // then replace the token as well, not just a login. No frames run between the call and the
    // check, so the replacement has to happen during the call.
    std::string before = store().getAccessToken();
    setRandom({70});
    request.getRecentTime();
    EXPECT_NE(store().getAccessToken(), before);
}

// The temporary arrays are gone from the caller once the call returns, and the lines are compared
// after the frames, so a request must not rely on the caller keeping its array alive.
TEST_F(RequestsTest, FieldActionsHaveTheirParameters)
{
    const char* water = R"([{"type":"water","objData":"7|1|101"}])";
    // sendFAction is the row with otherID: the reqID in its parameters isn't the id on the wire.
    // sendFEdit drops the entry "noise", which isn't a dictionary, and its true flag adds
    // "atoncestored":"Y". The second argument of sendInstall chooses the act, with 6 giving
    // putItems and 5 giving buyItems.
    expectGame({
        {"field actions", [&](auto& r) { r.sendFAction(array(water).get()); },
         std::string(R"(fieldActs {uid,town,time,"wither":"0.000000","obj":)") + water + ",otherID,token}"},
        {"sowing", [&](auto& r) { r.sendSowData(array(water).get()); },
         std::string("actSow {uid,town,time,\"obj\":") + water + ",reqID,token}"},
        {"edits",
         [](auto& r) { r.sendFEdit(array(R"([{"exc":"move","objData":"1|1|101"},"noise"])").get(), true); },
         R"(fieldEdit {uid,town,"obj":[{"exc":"move","objData":"1|1|101"}],reqID,token,"questInfo":[],"atoncestored":"Y"})"},
        {"sale", [](auto& r) { r.sendSellItem(array(R"([{"where":"I","objSeq":"5","qty":"2"}])").get()); },
         R"(sellUserItems {uid,town,"obj":[{"where":"I","objSeq":"5","qty":"2"}],reqID,token})"},
        {"from the storage", [&](auto& r) { r.sendInstall(array(water).get(), 6); },
         std::string("putItems {uid,town,time,\"obj\":") + water + ",reqID,token}"},
        {"from the shop", [&](auto& r) { r.sendInstall(array(water).get(), 5); },
         std::string("buyItems {uid,town,time,\"obj\":") + water + ",reqID,token}"},
    });
}

// Checks the tutorialStep parameter, which is added while a tutorial runs. Four calls yield five
// requests here, so the test reads them by position instead of using the table.
TEST_F(RequestsTest, TutorialRequestsHoldTheStep)
{
    login(R"("lv": 1)");
    store().setTutorialStep(14);
    // The stored step alone isn't enough: this call has to put the game into the tutorial, and the
    // ASSERT below confirms it before anything is sent.
    gameManager()->tutorialCheck();
    ASSERT_TRUE(gameManager()->isTutorial());
    // Sends what the login and the start of the tutorial left waiting. The clear that follows must
    // come after this, or those requests would shift the positions checked below.
    requests().handOverWaiting();
    wire.sent.clear();

    GameRequest request;
    // An empty array is a valid argument and still produces a request. That differs from a null
    // array, for which sendSowData and the others would need their own check.
    auto none = make<Array>();
    request.sendFAction(none);
    request.sendSowData(none);
    request.sendSellItem(none);
    request.sendVillOnOff();
    requests().handOverWaiting();  // sends the waiting requests; the tutorial itself isn't running
    ASSERT_EQ(wire.sent.size(), 5u);
    // The stored step is 14 and this request reports 14 + 1 = 15. The sowing request after it
    // reports 14 again, so the higher number goes into the request without moving the stored step
    // on.
    EXPECT_EQ(wire.sent[0].params->text("tutorialStep"), "15");  // the harvest ends this step
    EXPECT_EQ(wire.sent[1].params->text("tutorialStep"), "14");
    EXPECT_EQ(wire.sent[2].params->text("tutorialStep"), "14");
    // sendVillOnOff first reports the end of the tutorial, with nothing but the uid and to the
    // address from getGameSVR. Its own request follows with step 1000 instead of 14. Outside the
    // tutorial the same call sends a single request without a step.
    EXPECT_EQ(wire.sent[3].url + " " + line(wire.sent[3]),
              ServerConfig::getGameSVR() + " setTutorialComplete {uid}");
    EXPECT_EQ(
        wire.sent[4].url + " " + line(wire.sent[4]),
        R"(http://localhost villagerOnOff {uid,home,"villagerInfo":[],reqID,token,"tutorialStep":"1000"})");
}

// Covers requests built from an object. Their objData has to match the text the object gives for
// its state at that moment, and price, size and ids have to come from its record and not from
// fixed values.
TEST_F(RequestsTest, RequestsHoldTheObjectsPresentState)
{
    const std::string row = "id=500 type=11 width=3 gold=300 cash=5 heart=9", cropRow = "id=101 type=1";
    writeObjects({row, cropRow});
    auto house = object(row);
    // This is 2^53 + 1, the first whole number that a double can't hold; it would turn into
    // 9007199254740992. The expected line therefore fails if the uid passes through a double on
    // its way into the request.
    house->setUid(9007199254740993);
    house->setState(14);
    // Taken after the uid and state are set, so that it describes the object as the requests will
    // see it. Changing the house below this line would make the expected texts out of date.
    std::string text = house->getObjectString();
    // A copy, so that the step can be raised without touching the house. upgradeFactory must send
    // the text of the upgraded object, whereas upgradeHome sends the text of the present one.
    auto grown = MapObj::mapObjWithMapObj(house);
    grown->setUserUpgradeStep(2);
    auto field = object(cropRow);
    field->setState(4);
    // Wraps the field for sendRevive, which takes this type. The expected objData is still the
    // text of the field itself.
    auto crop = make<TillhavenObject>(field);
    // The expected texts are built before the first row runs, so a call that changed the house or
    // the field would show up as a mismatch in a later row. completeNow sends the uid as objSeq,
    // or "0" if none was set, while continueNow sends the record id 500. For upgradeHome, 0, 1 and
    // 2 choose gold 300, cash 5 and hearts 9; an unknown 3 gives "G" with amount 0. mapExpand
    // takes its mapSize 3 from the width.
    expectGame({
        {"building at once", [&](auto& r) { r.completeNow(house); },
         R"(completeNow {uid,town,time,"obj":{"objSeq":"9007199254740993","objData":")" + text +
             R"(","type":"build"},reqID,token})"},
        {"ripe at once", [&](auto& r) { r.completeNow(field); },
         R"(completeNow {uid,town,time,"obj":{"objSeq":"0","objData":")" + field->getObjectString() +
             R"(","type":"product"},reqID,token})"},
        {"used longer", [&](auto& r) { r.continueNow(house); },
         R"(extendItems {uid,town,"obj":[{"objSeq":"500","objData":")" + text + R"("}],reqID,token})"},
        {"revival", [&](auto& r) { r.sendRevive(crop, "55"); },
         R"(reviveAct {uid,town,"fuid":"55","pic":"",token,"obj":{"actType":"revive","type":"H","bonus":"1",)"
         R"("cnt":"1","objData":")" +
             field->getObjectString() + R"("},reqID})"},
        {"house for gold", [&](auto& r) { r.upgradeHome(house, 2, 0); },
         R"(upgradeHome {uid,town,"ordTp":"G","upLv":"2","objData":")" + text +
             R"(","amount":"300",reqID,token,"objSeq":"100"})"},
        {"house for cash", [&](auto& r) { r.upgradeHome(house, 2, 1); },
         R"(upgradeHome {uid,town,"ordTp":"C","upLv":"2","objData":")" + text +
             R"(","amount":"5",reqID,token,"objSeq":"100"})"},
        {"house for hearts", [&](auto& r) { r.upgradeHome(house, 2, 2); },
         R"(upgradeHome {uid,town,"ordTp":"S","upLv":"2","objData":")" + text +
             R"(","amount":"9",reqID,token,"objSeq":"100"})"},
        {"house for nothing known", [&](auto& r) { r.upgradeHome(house, 2, 3); },
         R"(upgradeHome {uid,town,"ordTp":"G","upLv":"2","objData":")" + text +
             R"(","amount":"0",reqID,token,"objSeq":"100"})"},
        {"landmark for gold", [&](auto& r) { r.upgradeFactory(house, true, 2); },
         R"(upgradeFactory {reqID,uid,town,token,"upLv":"2","objData":")" + grown->getObjectString() +
             formatText(R"(","amount":"%d","ordTp":"G"})", house->getGoldUpgrade())},
        {"landmark for cash", [&](auto& r) { r.upgradeFactory(house, false, 2); },
         R"(upgradeFactory {reqID,uid,town,token,"upLv":"2","objData":")" + grown->getObjectString() +
             formatText(R"(","amount":"%d","ordTp":"C"})", house->getCashUpgrade())},
        {"scenery from the shop", [&](auto& r) { r.changeBackground(house, 10); },
         R"(changeBG {uid,town,"bg":"500","from":"shop",reqID,token})"},
        {"ground from the storage", [&](auto& r) { r.changeTownTile(house, 3); },
         R"(changeTile {uid,town,"tile":"500","from":"storage",reqID,token})"},
        {"more land", [&](auto& r) { r.mapExpand(house); },
         R"(extendMap {uid,town,"objSeq":"500","mapSize":"3",reqID,token})"},
        {"crafting", [&](auto& r) { r.sendLAndMarkMixRequest(12, house, 4); },
         R"(setcraftingitem {reqID,uid,town,token,"objId":"12","obj":[{"objSeq":"500","qty":"4","where":"S"}]})"},
        {"what was lost", [](auto& r) { r.sendRecover(array("[\"a\"]").get(), array("[\"b\"]").get()); },
         R"(recovery {uid,town,token,"obj":["a"],"product":["b"],reqID})"},
        {"hearts", [](auto& r) { r.visitGetHeart(dictionary(R"({"rewardType":"H"})").get(), "55"); },
         R"(visitGetHeart {uid,town,"fuid":"55","pic":"","obj":{"rewardType":"H"},token,reqID})"},
        {"a heart", [](auto& r) { r.rewardVillagerTouch("700002", 3); },
         R"(rewardVillagerTouch {uid,town,"touchVillager":"700002","touchCnt":"3",reqID,token})"},
    });
}

// The requests here take a prepared dictionary and copy its entries in among their own parameters,
// instead of placing it under a key of its own.
TEST_F(RequestsTest, BulkActionsHaveTheirParameters)
{
    // Gives a total in the masked form that doAtOnce expects, in quotes because the dictionary
    // holds it as text. A plain number here would be unmasked into something else.
    auto masked = [](int total) { return formatText("\"%d\"", Util::encodeXOR(total)); };
    auto totals = dictionary(R"({"obj":[],"sumExp":)" + masked(40) + R"(,"bnsExp":)" + masked(4) +
                             R"(,"bnsGold":)" + masked(12) + "}");
    // Has one of the three totals. doAtOnce then sends all three as "0", even the 40 that is
    // present. sumExp keeps its place because its key already existed, while bnsExp and bnsGold
    // are new and land at the end of the line.
    auto some = dictionary(R"({"obj":[],"sumExp":)" + masked(40) + "}");
    auto stays = dictionary(R"({"a":"1"})");
    // The three calls with "mode":"atonce" reuse the acts of the single actions: farm stays go out
    // as acceptFarmstay, hearts as rewardVillagerTouch and crops as actSow. The mode is what marks
    // them as bulk actions.
    expectGame({
        {"totals leave unmasked", [&](auto& r) { r.doAtOnce(1, totals); },
         R"(atOnce {uid,town,"wither":"0.000000","obj":[],"sumExp":"40","bnsExp":"4","bnsGold":"12",reqID,token,"questInfo":[]})"},
        {"some totals count as none", [&](auto& r) { r.doAtOnce(1, some); },
         R"(atOnce {uid,town,"wither":"0.000000","obj":[],"sumExp":"0",reqID,token,"questInfo":[],"bnsExp":"0","bnsGold":"0"})"},
        {"farm stays", [&](auto& r) { r.doAtOnceFarmStay(12, stays); },
         R"(acceptFarmstay {uid,town,"mode":"atonce","a":"1",reqID,token})"},
        {"hearts", [&](auto& r) { r.doAtOnceHeart(13, stays); },
         R"(rewardVillagerTouch {uid,town,"mode":"atonce","a":"1",reqID,token})"},
        {"crops", [&](auto& r) { r.doAtOnceCrop(14, stays); },
         R"(actSow {uid,town,"mode":"atonce","a":"1",reqID,token})"},
    });
}

// Null arguments must end a call without a request and without a crash. The calls share one final
// check, so a failure says that something was sent but not which call did it.
TEST_F(RequestsTest, RequestsWithoutAnObjectAreNotSent)
{
    GameRequest request;
    request.completeNow(nullptr);
    request.continueNow(nullptr);
    request.upgradeHome(nullptr, 9, 0);
    request.changeBackground(nullptr, 10);
    request.mapExpand(nullptr);
    request.upgradeFactory(nullptr, true, 2);
    request.sendLAndMarkMixRequest(5, nullptr, 1);
    request.sendRevive(nullptr, "55");
    // These are the kinds that the bulk test passes to doAtOnce, doAtOnceFarmStay, doAtOnceHeart
    // and doAtOnceCrop. Here they go through the state manager with no data.
    for (int kind : {1, 12, 13, 14}) userState()->onceRequest(kind, nullptr);
    request.sendQuestArticle(nullptr);
    request.sendVilActList(nullptr);
    request.sendVilActResult(nullptr);
    request.requestGetMarketSeller("me", nullptr);
    request.requestCancelMakrketItem(nullptr);
    request.requestbuyStuff(nullptr, nullptr);
    request.requestbuyRecipe(nullptr, nullptr);
    request.requestrequestCook(nullptr, nullptr);
    request.requestinstantCook(nullptr, nullptr);
    SocialRequest().setFavoriteFriends(nullptr);
    // Needed before the check: a request that was wrongly queued would reach the wire only now,
    // and without the frames the test could pass although one was waiting.
    frames(2);
    EXPECT_TRUE(wire.sent.empty());
}

// The row order matters, because the remembered order id is checked in the middle of the table and
// again after it. Entries of the purchase text are copied into the parameters ahead of the
// builder's own.
TEST_F(RequestsTest, StoreRequestsHaveTheirParameters)
{
    const std::string purchase = R"({"orderId":"GPA.1","productId":"41001"})";
    // A known starting value, used to tell which calls change the remembered order id.
    store().setorderID("before");
    // An empty transaction id leaves "transactionID" out, as the two confirmed rows show. The flag
    // true in sendBuyCash gives "ConsumingResult":"Y" with currency and country; false in
    // sendBackEndBuy gives "N" with both empty, although "EUR" and "DE" were passed.
    expectGame({
        {"parameters", [](auto& r) { r.requestBillParam(); }, "getAndpk {uid,reqID,token}"},
        {"for oneself", [](auto& r) { r.sendBuyBegin("41001", "", ""); },
         R"(andBuyBegin {uid,"fnick":"","fuid":"","productId":"41001",reqID,token})"},
        {"for a friend", [](auto& r) { r.sendBuyBegin("41001", "55", "Tom"); },
         R"(andBuyBegin {uid,"fnick":"Tom","fuid":"55","productId":"41001",reqID,token})"},
        {"consumed", [&](auto& r) { r.sendBuyCash(purchase, "EUR", "DE", true, 0, "tid"); },
         R"(andBuyCash {"orderId":"GPA.1","productId":"41001",uid,"transactionID":"tid",token,reqID,)"
         R"("ConsumingResult":"Y","currencyCode":"EUR","payCountry":"DE"})"},
        {"remembered order",
         [&](auto& r) {
             // sendBuyCash has already run with order GPA.1, so this shows that it leaves the
             // remembered id alone.
             EXPECT_EQ(store().getorderID(), "before");
             // Supplies the "email" parameter of sendBackEndBuy. It stays set for the rows below,
             // whose lines must not contain it.
             store().setBillAccount("mia@example.org");
             // The sale mode has to be on during the call and is switched back right after it,
             // because the later rows share the same UI manager. The sale data is an empty
             // dictionary but not null, so the last check of the test can tell whether it was
             // cleared.
             uiManager()->setMenuMode(MenuMode::kLevelUpSale);
             store().setLvUpSaleData(dictionary("{}").get());
             r.sendBackEndBuy(purchase, "EUR", "DE", false, 0, "");
             uiManager()->setMenuMode(MenuMode::kTown);
         },
         R"(andBackEndBuy {"orderId":"GPA.1","productId":"41001",uid,token,"email":"mia@example.org",reqID,)"
         R"("ConsumingResult":"N","currencyCode":"","payCountry":""})"},
        {"confirmed", [](auto& r) { r.sendBuyCashConsume("GPA.1", "tid", "G"); },
         R"(andBuyCash {"orderId":"GPA.1",uid,"ConsumingResult":"Y",token,"transactionID":"tid",reqID})"},
        {"confirmed without an id", [](auto& r) { r.sendBuyCashConsume("GPA.1", "", ""); },
         R"(andBuyCash {"orderId":"GPA.1",uid,"ConsumingResult":"Y",token,reqID})"},
        {"given up", [](auto& r) { r.sendBuyCancel("tid"); },
         R"(andBuyCancel {uid,"transactionID":"tid",reqID,token})"},
        {"lost id", [](auto& r) { r.sendGetAndTid("GPA.1"); },
         R"(getAndTid {uid,"orderId":"GPA.1",reqID,token})"},
        {"gift", [&](auto& r) { r.sendGiftDelivery(dictionary(purchase).get()); },
         R"(andGiftCash {"orderId":"GPA.1","productId":"41001",reqID,"ConsumingResult":"Y",token})"},
    });
    // Together with the check inside the table, this places the change of the order id at
    // sendBackEndBuy or later. The purchase text is kept word for word, so that it can be used
    // again as it came.
    EXPECT_EQ(store().getorderID(), "GPA.1");
    EXPECT_EQ(store().getNativeParam(), purchase);
    EXPECT_FALSE(store().getLvUpSaleData());
}

// Several pairs of calls, such as the ordinary and the members' boxes, must give the same line.
// Whatever sets them apart is not in the request.
TEST_F(RequestsTest, ShopCouponAndGiftRequestsHaveTheirParameters)
{
    // Passed as the quest records of a purchase. It appears as "questInfo" in the theme row, while
    // the other theme passes null and has no such key.
    auto records = array(R"([{"quest":"3"}])");
    // Must come before the table: the attendance calls send this 7 as "evt_idx", and they are
    // expected to return true.
    AttendEventManager::shareManager()->setShowEvent(true, 7);
    // requestBuyPackage maps 1 to "G", 2 to "H" and 3 to "C"; for 4 it leaves "ordTp" out but
    // still sends the request. Package number and name are not in the line. Nor is the last
    // argument of requestSetCouponList and requestBuyCoupon, whereas requestDelCoupon sends its
    // count inside "require". The coupon id 9007199254740993 again needs exact 64-bit handling.
    expectGame({
        {"trade", [](auto& r) { r.requestBuyTradeItem(dictionary(R"({"a":"1"})").get()); },
         R"(buyTradeItem {reqID,town,token,uid,"obj":[{"a":"1"}]})"},
        {"exchange", [](auto& r) { r.requestExchangeItem(5); },
         R"(exchangeitems {uid,reqID,"objId":"5",token})"},
        {"boxes", [](auto& r) { r.requestGetRandomBoxList(); }, "getrandomboxlist2 {uid,reqID,token}"},
        {"members' boxes", [](auto& r) { r.requestGetVipRandomBoxList(); },
         "getrandomboxlist2 {uid,reqID,token}"},
        {"box", [](auto& r) { r.requestBuyRandombox(5); }, R"(buyrandombox {uid,reqID,"objSeq":"5",token})"},
        {"members' box", [](auto& r) { r.requestBuyVipRandombox(5); },
         R"(buyrandombox {uid,reqID,"objSeq":"5",token})"},
        {"members' item", [](auto& r) { r.requestBuyVipShop(5); },
         R"(buyrandombox {uid,reqID,"objSeq":"5",token})"},
        {"more boxes", [](auto& r) { r.requestBuyRandombox_EXT(5, 10, 1); },
         R"(buyrandombox2 {uid,reqID,"objSeq":"5","objCnt":"10","objDc":"1",token})"},
        {"more members' boxes", [](auto& r) { r.requestBuyVipRandombox_EXT(5, 10, 1); },
         R"(buyrandombox2 {uid,reqID,"objSeq":"5","objCnt":"10","objDc":"1",token})"},
        {"packages", [](auto& r) { r.requestGetPackageList(); }, "getpkgboxlist {uid,reqID,token}"},
        {"package for gold", [](auto& r) { r.requestBuyPackage(1, 5, 41013, "Starter"); },
         R"(buypkgbox {uid,reqID,town,"obj":[{"objSeq":"5","ordTp":"G"}],token})"},
        {"package for hearts", [](auto& r) { r.requestBuyPackage(2, 5, 41013, "Starter"); },
         R"(buypkgbox {uid,reqID,town,"obj":[{"objSeq":"5","ordTp":"H"}],token})"},
        {"package for cash", [](auto& r) { r.requestBuyPackage(3, 5, 41013, "Starter"); },
         R"(buypkgbox {uid,reqID,town,"obj":[{"objSeq":"5","ordTp":"C"}],token})"},
        {"package, unknown currency", [](auto& r) { r.requestBuyPackage(4, 5, 41013, "Starter"); },
         R"(buypkgbox {uid,reqID,town,"obj":[{"objSeq":"5"}],token})"},
        {"coupon", [](auto& r) { r.requestSetCouponList(7, 9007199254740993, 4); },
         R"(setcoupon {uid,town,"objSeq":"7","objId":"9007199254740993",token,reqID})"},
        {"coupon thrown away", [](auto& r) { r.requestDelCoupon(7, 9007199254740993, 1); },
         R"(delcoupon {uid,token,"require":{"objSeq":"7","objId":"9007199254740993","objCnt":"1"},reqID})"},
        {"coupon bought", [](auto& r) { r.requestBuyCoupon(7, 4); },
         R"(buycoupon {uid,town,"objSeq":"7",token,reqID})"},
        {"coupon entry", [](auto& r) { r.requestShowCoupon(); }, R"(optView {uid,"type":"aos",reqID,token})"},
        {"free video", [](auto& r) { r.requestFreeVideo(); }, "settapjoyplaytime {uid,token,reqID}"},
        {"free seeds", [](auto& r) { r.requestFreeSeed(); }, "checktapjoy {uid,token,reqID}"},
        {"cash gifts", [](auto& r) { r.getCashGiftList(2); },
         R"(getCashGiftList {uid,reqID,token,"page":"2"})"},
        {"gift", [](auto& r) { r.requestSendGift("55", "Tom", 9, "4"); },
         R"(sendGift {reqID,token,uid,"fuid":"55","fnick":"Tom","objType":"4","objSeq":"9"})"},
        {"gifts", [](auto& r) { r.requestGetGiftList(2); }, R"(getGiftList {reqID,token,uid,"page":"2"})"},
        {"theme", [&](auto& r) { r.requestbuyHomeTheme(dictionary(R"({"theme":"3"})").get(), records); },
         R"(buyHomeTheme {"theme":"3",reqID,town,token,uid,"questInfo":[{"quest":"3"}]})"},
        {"other theme",
         [](auto& r) { r.requestchangeHomeTheme(dictionary(R"({"theme":"3"})").get(), nullptr); },
         R"(changeHomeTheme {"theme":"3",reqID,town,token,uid})"},
        {"review", [](auto& r) { r.requestSetReviewReward(); }, "setreviewreward {uid,reqID,token}"},
        {"daily gift", [](auto& r) { r.requestDaily(); }, "getDailygift {uid,town,reqID,token}"},
        {"attendance", [](auto& r) { EXPECT_TRUE(r.requestAttendStatus()); },
         R"(getattendcalendar {uid,"evt_idx":"7",reqID,token})"},
        {"attendance reward", [](auto& r) { EXPECT_TRUE(r.requestAttendReward()); },
         R"(setattendcalendar {uid,"evt_idx":"7",reqID,token})"},
    });
}

// Watch the train slots when changing these calls: three of them count from 0 and send the slot
// plus one, while requestOpenTrainQuestSlot sends its number unchanged.
TEST_F(RequestsTest, QuestVillagerAndTrainRequestsHaveTheirParameters)
{
    // Slot 0 goes out as "1" and slot 1 as "2", but opening slot 2 sends "2". The reward index is
    // wrapped in an array, ["3"], and the article index is plain text, "3". A next quest of 0
    // becomes an empty text, 10 becomes "10". sendVilActList nests its dictionary under a key,
    // while sendVilActResult mixes the entries in with the other parameters.
    expectGame({
        {"progress", [](auto& r) { r.sendQuestArticle(array(R"([{"quest":"3"}])").get()); },
         R"(setUserQuestArticle {uid,town,"questInfo":[{"quest":"3"}],reqID,token})"},
        {"quest", [](auto& r) { r.sendQuestComplete(9); },
         R"(setUserQuestComplete {uid,town,"questInfo":{"quest":"9","nextQuest":"","weekendQuest":"N"},reqID,token})"},
        {"weekly mission, the last", [](auto& r) { r.sendWeeklyQuestComplete(9, 0); },
         R"(setUserQuestComplete {uid,town,"questInfo":{"quest":"9","nextQuest":"","weekendQuest":"Y"},reqID,token})"},
        {"weekly mission", [](auto& r) { r.sendWeeklyQuestComplete(9, 10); },
         R"(setUserQuestComplete {uid,town,"questInfo":{"quest":"9","nextQuest":"10","weekendQuest":"Y"},reqID,token})"},
        {"task passed", [](auto& r) { r.sendQuestPass(9, 2); },
         R"(setUserQuestPass {uid,town,"questInfo":{"quest":"9","articles":{"no":"2"}},reqID,token})"},
        {"scenes seen", [](auto& r) { r.setQuestView(9); }, R"(setQuestRead {uid,"quest":"9",reqID,token})"},
        {"mark", [](auto& r) { r.setQuestMark(9, 1); },
         R"(setQuestStatus {uid,"quest":"9","status":"1",reqID,token})"},
        {"badge", [](auto& r) { r.setWeeklyBadge(9, 1); },
         R"(setQuestStatus {uid,"quest":"9","status":"1",reqID,token})"},
        {"villagers come", [](auto& r) { r.sendVillOnOff(); },
         R"(villagerOnOff {uid,home,"villagerInfo":[],reqID,token})"},
        {"what villagers do", [](auto& r) { r.sendVilActList(dictionary(R"({"a":"1"})").get()); },
         R"(setVillActList {uid,town,"villActList":{"a":"1"},reqID,token})"},
        {"what a villager did", [](auto& r) { r.sendVilActResult(dictionary(R"({"a":"1"})").get()); },
         R"(setVillAct {"a":"1",uid,town,reqID,token})"},
        {"clothes", [](auto& r) { r.sendbuyCloth("7"); }, R"(buyCloth {uid,"clothSeq":"7",reqID,token})"},
        {"changed", [](auto& r) { r.sendChangeCloth("700002", "7"); },
         R"(changeCloth {uid,"villager":"700002","clothSeq":"7",reqID,token})"},
        {"sold", [](auto& r) { r.sendSellCloth("7"); }, R"(sellCloth {uid,"clothSeq":"7",reqID,token})"},
        {"train away", [](auto& r) { r.requestTrainQuestComplete(9007199254740993, 0, 0); },
         R"(setTrainQuestComplete {uid,"slot_idx":"1","pass_seed":"0","train_id":"9007199254740993",reqID,token})"},
        {"wagon emptied", [](auto& r) { r.requestTrainQuestReward(12, 1, 3); },
         R"(setTrainQuestReward {uid,"slot_idx":"2","train_id":"12","reward_idx":["3"],reqID,token})"},
        {"wagon filled", [](auto& r) { r.requestTrainQuestArticle(12, 1, 3, true); },
         R"(setTrainQuestArticle {uid,"slot_idx":"2","train_id":"12","article_idx":"3","use_seed":"Y",reqID,token})"},
        {"new platform", [](auto& r) { r.requestOpenTrainQuestSlot(2); },
         R"(openTrainQuestSlot {uid,"slot_idx":"2",reqID,token})"},
    });
}

// No town is being visited here, so guest book requests carry the player's own uid and posts are
// addressed to "me". The visit test below covers the other case.
TEST_F(RequestsTest, GuestBookFarmStayAndCoupleRequestsHaveTheirParameters)
{
    // Two rows call the state manager instead of the builder. They check that its rules hand the
    // right values on to the same kind of request.
    auto& rules = *userState();
    // Post texts are URL-encoded: "a b&c" becomes "a+b%26c", and é becomes its two UTF-8 bytes,
    // "%c3%a9". A password is sent only with a secret stay, so the "42" of the free stay is
    // missing from its line. requestgetCoupleInfo adds a comma to the page and raises 0 to 1,
    // giving "1," for 0 and "3," for 3.
    expectGame({
        {"guest book", [](auto& r) { r.getGuestBookData(4); }, R"(getPost {uid,"postId":"4",reqID,token})"},
        {"post", [](auto& r) { r.sendWriteGuestBook("a b&c", true); },
         R"(setPost {uid,"to":"me","text":"a+b%26c","secret":"1",reqID,token})"},
        {"other words", [](auto& r) { r.sendModifyGuestBook("é", 4); },
         R"(modifyPost {uid,"to":"me","text":"%c3%a9","postId":"4",reqID,token})"},
        {"notice", [](auto& r) { r.sendPostNotice("4"); }, R"(setPostNotice {uid,"postId":"4",reqID,token})"},
        {"no notice", [](auto& r) { r.delPostNotice("4"); },
         R"(delPostNotice {uid,"postId":"4",reqID,token})"},
        {"all away", [](auto& r) { r.sendDeleteGuestBookAll(); }, "delPostAll {reqID,uid,token}"},
        {"one away", [](auto& r) { r.sendDeleteGuestBook("4"); },
         R"(delPost {"isMyBook":"Y",uid,"postId":"4",reqID,token})"},
        {"news", [](auto& r) { r.requestGuestBookReadChk(); }, "refreshPost {uid,reqID,token}"},
        {"messages", [](auto& r) { r.getMessageCenterData(4); }, R"(getMsg {uid,"msgId":"4",reqID,token})"},
        {"message without a kind", [](auto& r) { r.delMessageCenterData(4, ""); },
         R"(delMsg {uid,"msgId":"4","type":"",reqID,token})"},
        {"stay, free", [&](auto&) { rules.requestFarmStay("55", 9, "info", "Barn", true, false, "42"); },
         R"(requestFarmstay {uid,"fuid":"55",town,"objUid":"9","usecoupon":"0","secret":"N",reqID,token})"},
        {"stay for a coupon",
         [](auto& r) {
             // With a limit of 0 and coupons in hand, the 0 passed for the coupon argument goes
             // out as "usecoupon":"1". Both store values have to be set before the call, which
             // reads them.
             store().setFarmStayLimit(0);
             store().setUserCoupon("2");
             r.requestFarmStay("55", 9, "info", "Barn", 0, true, "42");
         },
         R"(requestFarmstay {uid,"fuid":"55",town,"objUid":"9","usecoupon":"1","secret":"Y","pass":"42",reqID,token})"},
        {"stay as asked",
         [](auto& r) {
             // With no coupons left, the argument 2 goes out unchanged. The limit of 0 from the
             // row before still applies.
             store().setUserCoupon("0");
             r.requestFarmStay("55", 9, "info", "Barn", 2, false, "");
         },
         R"(requestFarmstay {uid,"fuid":"55",town,"objUid":"9","usecoupon":"2","secret":"N",reqID,token})"},
        {"welcome", [](auto& r) { r.acceptFarmStay(9, "a|b"); },
         R"(acceptFarmstay {uid,town,"mapInfo":"a|b",reqID,token})"},
        {"unwelcome", [](auto& r) { r.rejectFarmStay(9); },
         R"(rejectFarmstay {uid,town,"objUid":"9",reqID,token})"},
        {"locked", [&](auto&) { rules.requestSecretFarmStay(9, true, "42", "on"); },
         R"(secretFarmstay {uid,town,"objUid":"9","secret":"Y","pass":"42","mode":"on",reqID,token})"},
        {"invited", [](auto& r) { r.requestFarmStayInviteList(5); },
         "getfarmstayinvitedlist {reqID,uid,token}"},
        {"invitation", [](auto& r) { r.sendFarmStayInvitedId("66"); },
         R"(setfarmstayinvitedlist {reqID,uid,"fkid":"66",token})"},
        {"yes", [](auto& r) { r.requestAcceptcouple("55"); },
         R"(Acceptcouple {reqID,token,uid,"fuid":"55"})"},
        {"proposal", [](auto& r) { r.requestSetMakeCouple("55"); },
         R"(requestCouple {reqID,token,uid,"fuid":"55"})"},
        {"no", [](auto& r) { r.requestCancelCouple("55", "Tom", 1); },
         R"(CancelCouple {reqID,token,uid,"fuid":"55"})"},
        {"couple's notice", [](auto& r) { r.requestSeeCoupleNoti("8"); },
         R"(SeeCoupleNoti {reqID,token,uid,"cseq":"8"})"},
        {"couples, page 0", [](auto& r) { r.requestgetCoupleInfo(0); },
         R"(getCoupleInfo {reqID,token,uid,"pg":"1,"})"},
        {"couples, page 3", [](auto& r) { r.requestgetCoupleInfo(3); },
         R"(getCoupleInfo {reqID,token,uid,"pg":"3,"})"},
    });
}

// Separates the three identities that matter on a visit: the player, the player's first town and
// the friend's town. A mix-up would go unnoticed in the other tests, where the town belongs to the
// player.
TEST_F(RequestsTest, DuringAVisitRequestsNameTheFriendsTownAndTheOwnHome)
{
    // The friend has uid "55" and a town "theirs". Neither matches a shortened word, so both stay
    // spelled out in the expected lines and can't be confused with uid, town or home.
    store().updateFriendTown(dictionary(R"({"uid": "55", "lv": 3, "exp": 0, "homeLv": 1, "homeTc": 100,
                       "town": [{"id": "theirs", "flag": "1", "objId": 0, "mapSize": 24, "tile": 1101,
                                 "bg": 1001, "mapInfo": [], "tileInfo": []}]})")
                                 .get());
    store().updateTownData();
    // getRecentData(true) still names the player's first town. Reading and deleting posts send the
    // friend's uid in place of the player's, and the delete adds "isMyBook":"N". Writing keeps the
    // player's uid and puts the friend under "to".
    expectGame({
        {"home again", [](auto& r) { r.getRecentData(true); },
         R"(getRecentData {uid,home,reqID,token,"type":"android"})"},
        {"no stay", [](auto& r) { r.rejectFarmStay(9); },
         R"(rejectFarmstay {uid,"gameid":"theirs","objUid":"9",reqID,token})"},
        {"guest book", [](auto& r) { r.getGuestBookData(0); },
         R"(getPost {"uid":"55","postId":"0",reqID,token})"},
        {"post", [](auto& r) { r.sendWriteGuestBook("hi", false); },
         R"(setPost {uid,"to":"55","text":"hi","secret":"0",reqID,token})"},
        {"one away", [](auto& r) { r.sendDeleteGuestBook("4"); },
         R"(delPost {"isMyBook":"N","uid":"55","postId":"4",reqID,token})"},
    });
}

// Covers the places where a request takes its values from a listing or a dish, and where numbers
// change form on the way out.
TEST_F(RequestsTest, MarketAndRestaurantRequestsHaveTheirParameters)
{
    // Its uid 44 is neither the player nor the "me" passed to requestGetMarketSeller, so the
    // seller row proves that the request names the listing's owner.
    auto listing =
        make<MarketItemdata>(dictionary(R"({"mkid":"8","uid":"44","objSeq":"101","qty":"3"})").get());
    auto records = array(R"([{"quest":"3"}])");
    // The first part of objData is 2^53 + 1, so the id has to stay text or a 64-bit integer. Both
    // cooking calls put this dictionary into an array under "obj".
    auto dish = dictionary(R"({"objData":"9007199254740993|5"})");
    // Quantity and ratio are passed as floats and cut, not rounded: 2.9 gives "2" and 300.9 gives
    // "300". An empty PIN means "secret":"N"; a new listing then has no "pass" at all, while a
    // purchase sends it empty. The search flag 0 gives "N" with amount 0, and 1 gives "C" with
    // amount 2. Null quest records leave out "questInfo" but don't stop the request.
    expectGame({
        {"listing", [](auto& r) { r.requestRegiMarketItem(101, 0, 300.9f, 2.9f, 1, ""); },
         R"(setmarket {uid,"objSeq":"101","qty":"2","ratio":"300","panel":"1","secret":"N",reqID,token})"},
        {"listing with a PIN", [](auto& r) { r.requestRegiMarketItem(101, 0, 300, 1, 1, "42"); },
         R"(setmarket {uid,"objSeq":"101","qty":"1","ratio":"300","panel":"1","secret":"Y","pass":"42",reqID,token})"},
        {"stall", [](auto& r) { r.requestGetMakrketItem("55"); }, R"(getmarket {"uid":"55",reqID,token})"},
        {"market place", [](auto& r) { r.requestGetMarketPlace("me"); }, "getmarketplace {uid,reqID,token}"},
        {"free search", [](auto& r) { r.requestGetMarketSearch("me", 101, 0); },
         R"(getmarketsearch {uid,reqID,token,"objSeq":"101","ordTp":"N","amount":"0"})"},
        {"paid search", [](auto& r) { r.requestGetMarketSearch("me", 101, 1); },
         R"(getmarketsearch {uid,reqID,token,"objSeq":"101","ordTp":"C","amount":"2"})"},
        {"seller", [&](auto& r) { r.requestGetMarketSeller("me", listing); },
         R"(getmarketseller {"uid":"44",reqID,token,"mkid":"8"})"},
        {"next search", [](auto& r) { r.requestBuyMarketSearchTicket("me"); },
         R"(buymarketsearchticket {uid,reqID,token,"ordTp":"C","amount":"2"})"},
        {"more room", [](auto& r) { r.requestAddMarketSlot("55", 6); },
         R"(buymarketslot {uid,"slot":"6",reqID,token})"},
        {"taken back", [&](auto& r) { r.requestCancelMakrketItem(listing); },
         R"(cancelmarket {uid,"mkid":"8",reqID,token})"},
        {"purchase", [&](auto& r) { r.requestBuyMakrketItem(8, "", 101, 3, 2, "", 44, listing); },
         R"(buymarket {uid,"mkid":"8","place":"2","fuid":"44","secret":"N","pass":"",reqID,token})"},
        {"purchase with a PIN",
         [&](auto& r) { r.requestBuyMakrketItem(8, "Tom", 101, 3, 1, "42", 44, listing); },
         R"(buymarket {uid,"mkid":"8","place":"1","fuid":"44","secret":"Y","pass":"42",reqID,token})"},
        {"invitation", [](auto& r) { r.requestInviteMarket("8", "66"); },
         R"(invitemarket {uid,"mkid":"8","kids":["66"],reqID,token})"},
        {"ingredients", [&](auto& r) { r.requestbuyStuff(dictionary(R"({"a":"1"})").get(), nullptr); },
         R"(buyStuff {reqID,town,token,uid,"obj":{"a":"1"}})"},
        {"recipe", [&](auto& r) { r.requestbuyRecipe(dictionary(R"({"a":"1"})").get(), records); },
         R"(buyRecipe {reqID,town,token,uid,"obj":{"a":"1"},"questInfo":[{"quest":"3"}]})"},
        {"cooking", [&](auto& r) { r.requestrequestCook(dish, records); },
         R"(requestCook {reqID,town,token,uid,"obj":[{"objData":"9007199254740993|5"}],"questInfo":[{"quest":"3"}]})"},
        {"cooked at once", [&](auto& r) { r.requestinstantCook(dish, nullptr); },
         R"(instantCook {reqID,town,token,uid,"obj":[{"objData":"9007199254740993|5"}]})"},
        {"served", [](auto& r) { r.requestcompletecook(9, "9|5", array("[\"700002\"]").get(), nullptr); },
         R"(completecook {reqID,town,token,uid,"obj":[{"objData":"9|5","villager":["700002"]}]})"},
    });
}

// The table uses the social builder. Names passed along with an id, such as "Tom", are not in the
// lines; the friend is identified by the id alone.
TEST_F(RequestsTest, FriendProfileAndBlockRequestsHaveTheirParameters)
{
    // Starts from an empty friend list, so that the counts checked inside the table are known.
    store().setFriendList(make<Array>().get(), 0, true);
    // Search words are URL-encoded, with "Mia & Co" becoming "Mia+%26+Co". setNewProfile leaves
    // out "fuid" when the recommender is -1 and sends "12" for 12. Inviting a friend and waking
    // one up give the same line.
    expectSocial({
        {"friends", [](auto& r) { r.getFriendList(3); }, R"(getFriends {uid,reqID,token,"pg":"3"})"},
        {"all friends", [](auto& r) { r.getAllFriendList(true); }, "getAllFriends {uid,reqID,token}"},
        {"followers", [](auto& r) { r.getFollowerList(3); }, R"(getFollower {uid,reqID,token,"pg":"3"})"},
        {"search", [](auto& r) { r.findFriend("Mia & Co"); },
         R"(findFriends {uid,reqID,token,"keyword":"Mia+%26+Co"})"},
        {"new friend", [](auto& r) { r.addFriend("55", "Tom"); },
         R"(addFriend2 {uid,reqID,token,"fuid":"55","type":"android"})"},
        {"friend no more", [](auto& r) { r.delFriend("55"); },
         R"(endRelation2 {uid,reqID,token,"fuid":"55"})"},
        {"favourites", [](auto& r) { r.setFavoriteFriends(array(R"([{"fuid":"55","flag":"Y"}])").get()); },
         R"(favorite {uid,reqID,token,"fv":[{"fuid":"55","flag":"Y"}]})"},
        {"ids", [](auto& r) { r.getAllFriendKakaoIDs(); }, "getAllFriendKakaoIDs {uid,reqID,token}"},
        {"proposals", [](auto& r) { r.getRecommendFriend(); }, "getrecommendfriend {uid,reqID,token}"},
        {"invitation", [](auto& r) { r.inviteKakaoFriend("77", "Tom"); },
         R"(inviteKakaoFriend {uid,reqID,token,"kid":"77","type":"android"})"},
        {"wake-up", [](auto& r) { r.awakeSleepUserKakaoFriend("77", "Tom"); },
         R"(inviteKakaoFriend {uid,reqID,token,"kid":"77","type":"android"})"},
        {"friend from elsewhere", [](auto& r) { r.addKakaoFriend("77", "Tom"); },
         R"(addKakaoFriend2 {uid,reqID,token,"kid":"77","type":"android"})"},
        {"own profile", [](auto& r) { r.getMyProfile(true); }, "getMyProfile {uid,reqID,token}"},
        {"photo", [](auto& r) { r.setMainImage("2"); }, R"(setMainImage {uid,reqID,token,"index":"2"})"},
        {"changed profile", [](auto& r) { r.setMyProfile("M M", "a b", "F", "2000"); },
         R"(setProfile {uid,reqID,token,"nick":"M M","today":"a+b","sex":"F","birth":"2000"})"},
        {"more visitors", [](auto& r) { r.getMoreVisitor(2); },
         R"(getMoreVisitors {uid,reqID,token,"page":"2"})"},
        {"visitors", [](auto& r) { r.getRecentVisitors(); }, "getRecentVisitors {uid,reqID,token}"},
        {"profile", [](auto& r) { r.getFriendProfile("55"); },
         R"(getFriendProfile {uid,reqID,token,"fuid":"55"})"},
        {"card", [](auto& r) { r.getFriendMiniProfile("55"); },
         R"(getFriendMiniProfile {uid,reqID,token,"fuid":"55"})"},
        {"friend's friends", [](auto& r) { r.friendMoreFriend("55", 2); },
         R"(getMoreUserFriends {uid,reqID,token,"fuid":"55","page":"2"})"},
        {"first profile", [](auto& r) { r.setNewProfile("M M", "a b", "F", "2000", "p", -1); },
         R"(setNewProfile {uid,reqID,token,"nick":"M+M","today":"a+b","sex":"F","birth":"2000","pic":"p"})"},
        {"first profile, recommended",
         [](auto& r) {
             // The earlier addFriend and delFriend rows have run, yet the count is still 0. It
             // rises to 1 right after setNewProfile returns, before any frame, so the recommender
             // is counted during the call and not on a reply.
             EXPECT_EQ(store().getFriendCount(), 0);
             r.setNewProfile("M", "", "F", "2000", "", 12);
             EXPECT_EQ(store().getFriendCount(), 1);
         },
         R"(setNewProfile {uid,reqID,token,"nick":"M","today":"","sex":"F","birth":"2000","pic":"","fuid":"12"})"},
        {"photo away", [](auto& r) { r.delProfileImage("2"); },
         R"(delProfileImage {uid,reqID,token,"index":"2"})"},
        {"recommender", [](auto& r) { r.checkRecommender("M M"); },
         R"(checkuserseq {uid,reqID,token,"nick":"M+M"})"},
        {"name", [](auto& r) { r.checkNick("M M"); }, R"(checkNick {uid,reqID,token,"nick":"M+M"})"},
        {"blocked", [](auto& r) { r.getBlock(); }, "getBlock {uid,reqID,token}"},
        {"block", [](auto& r) { r.setBlock("66", "1", true, false, false); },
         R"(setBlock {uid,reqID,token,"bid":"66","type":"1"})"},
    });
}

// These calls go through the state manager, which changes the store besides sending a request. The
// table checks the requests, and the checks after it the store.
TEST_F(RequestsTest, VillagersRewardsAreGivenAtOnceAndReported)
{
    const std::string corn = "id=2103 type=100";
    writeObjects({corn});
    // Three pieces are added so that taking one can be told apart from emptying the slot.
    store().addItemToInven(object(corn).get(), 3);
    // Holds one required item and two possible rewards. The answer number 2 given below selects
    // "Rew2Type", and the request carries its letter "E".
    auto wish = dictionary(R"({"VilActID": "2", "ReqItem": {"ReqItemID": "2103"},
                               "Reward": {"Rew1Type": "G1", "Rew2Type": "E2"}})");
    auto all = array(R"(["2", "3"])"), current = array(R"(["3"])");
    auto& rules = *userState();
    // Both villager calls must write these lists in the same form. The action request closes the
    // dictionary after them, while the daily list adds "villActTime".
    const std::string lists = R"("villAllList":["2","3"],"villCurrentList":["3"],"badCount":"4")";
    // The reward count 60 is the argument of the call and isn't read from the wish. With nobody
    // being visited, visitGetHeart names the player as "fuid", which line leaves spelled out as
    // "me".
    expectGame({
        {"wish granted", [&](auto&) { rules.villagerActionRequest(wish, all, current, 2, "4", 60); },
         R"(setVillAct {"actId":"2","actBt":"2","reward":{"rewardType":"E","rewardCount":"60"},)"
         R"("where":{"town":"shown",uid},"villActList":{)" +
             lists + R"(},"require":{"objSeq":"2103","objCnt":"1"},uid,town,reqID,token})"},
        {"the day's wishes", [&](auto&) { rules.villagerActListRequest(all, current, "4", "1714996800"); },
         "setVillActList {uid,town,\"villActList\":{" + lists +
             R"(,"villActTime":"1714996800"},reqID,token})"},
        {"a villager's hearts", [&](auto&) { rules.rewardVillagerTouch("700002", 3, "H", 5); },
         R"(rewardVillagerTouch {uid,town,"touchVillager":"700002","touchCnt":"3",reqID,token})"},
        {"a friend's villager", [&](auto&) { rules.visitGetHeart("700002", "C", 2); },
         R"(visitGetHeart {uid,town,"fuid":"me","pic":"","obj":)"
         R"({"touchVillager":"700002","rewardType":"C","rewardCnt":"2"},token,reqID})"},
    });
    // One of the three pieces was used, matching the "objCnt":"1" in the request, so 2 remain. The
    // bad count was passed as the text "4" and is stored as a number.
    EXPECT_EQ(store().existItemInInven("2103"), 2);
    EXPECT_EQ(store().getBadVilCount(), 4);
    // The total includes the 5 hearts given by rewardVillagerTouch, and the cash total below
    // includes the 2 from visitGetHeart. The kind letter decides which of the two grows, "H" for
    // hearts and "C" for cash.
    EXPECT_EQ(store().getUserHeart(), 35);
    EXPECT_EQ(store().getUserCash(), 22);
}
