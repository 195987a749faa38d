#include "data/Util.h"
#include "house/MarketItemdata.h"
#include "net/GameRequest.h"
#include "net/SocialRequest.h"
#include "net/Wire.h"

namespace {

Ref<Dictionary> dictionary(const std::string& json) { return JsonUtil::parse(json); }
Ref<Array> array(const std::string& json) { return JsonUtil::parse("{\"a\":" + json + "}")->array("a"); }

class RequestsTest : public Online {
protected:
    struct Case {
        const char* name;
        std::function<void(GameRequest&)> send;
        std::string sent;  // act, then its parameters without "uid", "reqID", "accessToken" and "gameid"
    };
    void expect(std::initializer_list<Case> cases)
    {
        GameRequest request;
        for (auto& c : cases) {
            wire.sent.clear();
            c.send(request);
            frames(2);
            ASSERT_EQ(wire.sent.size(), 1u) << c.name;
            auto& sent = wire.sent[0];
            EXPECT_EQ(sent.url, "http://localhost") << c.name;
            EXPECT_EQ(sent.params->text("accessToken"), "token") << c.name;
            for (const char* common : {"reqID", "accessToken", "gameid"}) sent.params->remove(common);
            if (sent.params->text("uid") == "me") sent.params->remove("uid");
            EXPECT_EQ(sent.act + " " + JsonUtil::makeString(sent.params), c.sent) << c.name;
            requests().getRcvManager()->resetQueue();
        }
    }
};

}  // namespace

TEST_F(RequestsTest, EachActCarriesItsParameters)
{
    auto listing = make<MarketItemdata>(dictionary(R"({"mkid":"8","uid":"44","objSeq":"101","qty":"3"})").get());
    expect({
        {"visit", [](auto& r) { r.getFriendTown("55"); }, R"(visitFriend {"fuid":"55"})"},
        {"extra town", [](auto& r) { r.openMultiTown(92000, true); }, R"(openMultiTown {"objId":"92000","ordTp":"C"})"},
        {"heart", [](auto& r) { r.rewardVillagerTouch("700002", 3); },
         R"(rewardVillagerTouch {"touchVillager":"700002","touchCnt":"3"})"},
        {"weekly mission, the last", [](auto& r) { r.sendWeeklyQuestComplete(9, 0); },
         R"(setUserQuestComplete {"questInfo":{"quest":"9","nextQuest":"","weekendQuest":"Y"}})"},
        {"weekly mission", [](auto& r) { r.sendWeeklyQuestComplete(9, 10); },
         R"(setUserQuestComplete {"questInfo":{"quest":"9","nextQuest":"10","weekendQuest":"Y"}})"},
        {"train away", [](auto& r) { r.requestTrainQuestComplete(12, 0, 0); },
         R"(setTrainQuestComplete {"slot_idx":"1","pass_seed":"0","train_id":"12"})"},
        {"new platform", [](auto& r) { r.requestOpenTrainQuestSlot(2); }, R"(openTrainQuestSlot {"slot_idx":"2"})"},
        {"package for hearts", [](auto& r) { r.requestBuyPackage(2, 5, 41013, "Starter"); },
         R"(buypkgbox {"obj":[{"objSeq":"5","ordTp":"H"}]})"},
        {"package, unknown currency", [](auto& r) { r.requestBuyPackage(4, 5, 41013, "Starter"); },
         R"(buypkgbox {"obj":[{"objSeq":"5"}]})"},
        {"coupon thrown away", [](auto& r) { r.requestDelCoupon(7, 9007199254740993, 1); },
         R"(delcoupon {"require":{"objSeq":"7","objId":"9007199254740993","objCnt":"1"}})"},
        {"message without a kind", [](auto& r) { r.delMessageCenterData(4, ""); }, R"(delMsg {"msgId":"4","type":""})"},
        {"couples, page 0", [](auto& r) { r.requestgetCoupleInfo(0); }, R"(getCoupleInfo {"pg":"1,"})"},
        {"couples, page 3", [](auto& r) { r.requestgetCoupleInfo(3); }, R"(getCoupleInfo {"pg":"3,"})"},
        {"guest book", [](auto& r) { r.sendWriteGuestBook("a b&c", true); },
         R"(setPost {"to":"me","text":"a+b%26c","secret":"1"})"},
        {"listing", [](auto& r) { r.requestRegiMarketItem(101, 0, 300.9f, 2.9f, 1, ""); },
         R"(setmarket {"objSeq":"101","qty":"2","ratio":"300","panel":"1","secret":"N"})"},
        {"listing with a PIN", [](auto& r) { r.requestRegiMarketItem(101, 0, 300, 1, 1, "42"); },
         R"(setmarket {"objSeq":"101","qty":"1","ratio":"300","panel":"1","secret":"Y","pass":"42"})"},
        {"free search", [](auto& r) { r.requestGetMarketSearch("me", 101, 0); },
         R"(getmarketsearch {"objSeq":"101","ordTp":"N","amount":"0"})"},
        {"paid search", [](auto& r) { r.requestGetMarketSearch("me", 101, 1); },
         R"(getmarketsearch {"objSeq":"101","ordTp":"C","amount":"2"})"},
        {"seller", [&](auto& r) { r.requestGetMarketSeller("me", listing); }, R"(getmarketseller {"uid":"44","mkid":"8"})"},
        {"purchase", [&](auto& r) { r.requestBuyMakrketItem(8, "", 101, 3, 2, "", 44, listing); },
         R"(buymarket {"mkid":"8","place":"2","fuid":"44","secret":"N","pass":""})"},
        {"gift receiver", [](auto& r) { r.sendBuyBegin("41001", "", ""); },
         R"(andBuyBegin {"fnick":"","fuid":"","productId":"41001"})"},
        {"theme", [](auto& r) { r.requestchangeHomeTheme(dictionary(R"({"theme":"3"})").get(), nullptr); },
         R"(changeHomeTheme {"theme":"3"})"},
    });
}

TEST_F(RequestsTest, ObjectsAndEditsTravelAsTheyStand)
{
    auto house = object("id=100 type=11 gold=300 cash=5 heart=9");
    house->setUid(77);
    house->setState(14);
    std::string text = house->getObjectString();
    store().setServerTime("1000");
    expect({
        {"house for hearts", [&](auto& r) { r.upgradeHome(house, 2, 2); },
         R"(upgradeHome {"ordTp":"S","upLv":"2","objData":")" + text + R"(","amount":"9","objSeq":"100"})"},
        {"scenery from the shop", [&](auto& r) { r.changeBackground(house, 10); }, R"(changeBG {"bg":"100","from":"shop"})"},
        {"scenery from the storage", [&](auto& r) { r.changeBackground(house, 3); }, R"(changeBG {"bg":"100","from":"storage"})"},
        {"edits", [](auto& r) { r.sendFEdit(array(R"([{"exc":"move","objData":"1|0|0"},"noise"])").get(), true); },
         R"(fieldEdit {"obj":[{"exc":"move","objData":"1|0|0"}],"questInfo":[],"atoncestored":"Y"})"},
    });
}

TEST_F(RequestsTest, BulkTotalsGoOutUnmasked)
{
    auto data = dictionary(R"({"obj":[]})");
    GameRequest request;
    request.doAtOnce(1, data);
    data->set("sumExp", format("%d", Util::encodeXOR(40)));
    data->set("bnsExp", format("%d", Util::encodeXOR(4)));
    data->set("bnsGold", format("%d", Util::encodeXOR(12)));
    request.doAtOnce(1, data);
    frames(2);
    ASSERT_EQ(wire.sent.size(), 2u);
    EXPECT_EQ(wire.sent[0].params->text("sumExp") + wire.sent[0].params->text("bnsGold"), "00");
    EXPECT_EQ(wire.sent[1].params->text("sumExp"), "40");
    EXPECT_EQ(wire.sent[1].params->text("bnsExp"), "4");
    EXPECT_EQ(wire.sent[1].params->text("bnsGold"), "12");
}

TEST_F(RequestsTest, TheLoginSaysWhoPlaysAsItsProviderWants)
{
    GameRequest request;
    auto login = [&](int provider) {
        wire.sent.clear();
        store().setAuthType(provider);
        request.loginToGameSVR("http://login", "d", "a", "m", "o", "77", "secret", "1", "t", "c", "k", "wifi");
        frames(2);
        return wire.sent.at(0);
    };
    auto device = login(0);
    EXPECT_EQ(device.url, "http://login");
    EXPECT_EQ(device.params->text("accessToken"), "77");
    EXPECT_EQ(device.params->text("idpid"), "");
    EXPECT_EQ(login(2).params->text("accessToken"), "secret");
    EXPECT_EQ(login(1).params->text("loginType"), "1");
}

TEST_F(RequestsTest, FriendsAreAskedForByPageAndName)
{
    SocialRequest request;
    request.getFriendList(3);
    request.findFriend("Mia & Co");
    request.setNewProfile("Mia", "hi", "F", "2000", "", -1);
    request.setNewProfile("Mia", "hi", "F", "2000", "", 12);
    frames(2);
    ASSERT_EQ(wire.sent.size(), 4u);
    EXPECT_EQ(wire.sent[0].act + wire.sent[0].params->text("pg"), "getFriends3");
    EXPECT_EQ(wire.sent[1].params->text("keyword"), "Mia+%26+Co");
    EXPECT_FALSE(wire.sent[2].params->has("fuid"));
    EXPECT_EQ(wire.sent[3].params->text("fuid"), "12");
}
