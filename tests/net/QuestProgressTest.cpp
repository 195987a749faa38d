#include "game/UserStateManager.h"
#include "house/MarketItemdata.h"
#include "net/Act.h"
#include "net/GameRequest.h"
#include "net/SocialRequest.h"
#include "net/Wire.h"
#include "town/TillhavenObject.h"

namespace {

Ref<Array> array(const std::string& json) { return JsonUtil::parse("{\"a\":" + json + "}")->array("a"); }

// Quests for which everything counts: each change is one record, "code:object*amount".
class QuestProgressTest : public Online {
protected:
    QuestProgressTest()
    {
        QuestProgress::replace([this](ARTICLE_CODE code, int objectId, int amount) {
            auto records = make<Array>();
            records->add(format("%d:%d*%d", code, objectId, amount));
            caused += records->textAt(0) + " ";
            return records;
        });
    }
    ~QuestProgressTest() override { QuestProgress::replace(nullptr); }

    static std::string reported(const Wire::Sent& sent)
    {
        std::string line;
        if (auto* records = sent.params->array("questInfo")) {
            for (auto& record : *records) line += textOf(record) + " ";
        }
        return line;
    }

    std::string caused;
};

}  // namespace

TEST_F(QuestProgressTest, EachActTellsWhatItMeansForTheQuests)
{
    const std::string cropRow = "id=101 type=1", landRow = "id=500 type=11 width=3";
    writeObjects({cropRow, landRow});
    auto crop = make<TillhavenObject>(object(cropRow).get());
    auto land = object(landRow);
    auto listing = make<MarketItemdata>();
    auto actions = array(R"([
        {"type": "water", "objData": "7|1|101"}, {"type": "water", "objData": "8|1|101"},
        {"type": "clean", "objData": "8|1|102"},
        {"type": "harvest", "objData": "8|1|102", "product": "G|50"},
        {"type": "harvest", "objData": "8|1|102", "product": "H|5"},
        {"type": "harvest", "objData": "8|1|102", "product": "201|3"},
        {"type": "harvest", "objData": "8|1|102", "product": "201|4"},
        {"type": "feed", "objData": "8|4|401", "stuff": ["301|1", "302|2"]},
        {"type": "feed", "objData": "8|4|401", "stuff": ["301|5"]}])");
    auto edits = array(R"([
        {"exc": "move", "objData": "7|1|101"}, {"exc": "move", "objData": "7|1|102"},
        {"exc": "move", "objData": "7|4|401"}, {"exc": "sell", "objData": "7|1|101"},
        {"exc": "store", "objData": "7|4|401"}, {"exc": "drop", "objData": "7|1|0"}])");
    auto sales = array(R"([
        {"where": "I", "objSeq": "5", "qty": "2"}, {"where": "I", "objSeq": "5", "qty": "2"},
        {"where": "S", "objSeq": "6", "qty": "2"}, {"where": "I", "objSeq": "7", "qty": "1"}])");
    auto placed = array(R"([{"objData": "7|1|101"}, {"objData": "8|1|101"}, {"objData": "9|4|401"}])");
    auto atOnce = make<Dictionary>();
    atOnce->set("obj", Ref<Object>(actions));

    enum Reported { All, Last };  // of what it caused
    GameRequest request;
    struct {
        const char* name;
        Reported reported;
        std::string caused;
        std::function<void()> send;
    } cases[] = {
        {"field actions", All, "8:101*2 9:102*1 11:0*50 11:0*5 11:201*7 17:301*6 17:302*2 ",
         [&] { request.sendFAction(actions); }},
        {"sowing", Last, "10:101*2 10:401*1 ", [&] { request.sendSowData(placed); }},
        {"edits", All,
         "21:0*2 27:0*-2 21:401*1 27:401*-1 7:101*1 27:101*-1 20:401*1 27:401*-1 21:0*1 27:0*-1 19:0*-1 "
         "29:0*0 ",
         [&] { request.sendFEdit(edits, false); }},
        {"sales", Last, "4:5*4 4:7*1 ", [&] { request.sendSellItem(sales); }},
        {"from the storage", All, "27:101*2 27:401*1 29:0*0 ", [&] { request.sendInstall(placed, 6); }},
        {"from the shop", All,
         "27:101*2 1:101*2 13:1*2 15:101*2 16:1*2 19:101*2 27:401*1 1:401*1 13:4*1 15:401*1 16:4*1 19:401*1 "
         "29:0*0 ",
         [&] { request.sendInstall(placed, 5); }},
        {"water all", All, "8:101*2 8:401*1 ",
         [&] {
             auto data = make<Dictionary>();
             data->set("obj", Ref<Object>(placed));
             request.doAtOnce(1, data);
         }},
        {"harvest all", All, "11:101*2 11:102*1 11:0*50 11:0*5 11:201*7 11:401*2 ",
         [&] { request.doAtOnce(2, atOnce); }},
        {"clean all", All, "9:101*2 9:102*1 9:0*50 9:0*5 9:201*7 9:401*2 ",
         [&] { request.doAtOnce(3, atOnce); }},
        {"sow all", Last, "10:101*2 10:102*5 10:401*2 ", [&] { request.doAtOnceCrop(14, atOnce); }},
        {"all farm stays", All, "", [&] { request.doAtOnceFarmStay(12, atOnce); }},
        {"revival", All, "26:0*1 ", [&] { request.sendRevive(crop, "55"); }},
        {"a friend's hearts", All, "25:0*1 ", [&] { request.visitGetHeart(atOnce, "55"); }},
        {"house", All, "14:4*1 ", [&] { request.upgradeHome(land, 4, 0); }},
        {"more land", All, "12:500*1 ", [&] { request.mapExpand(land); }},
        {"members' box", All, "48:5*1 ", [&] { request.requestBuyVipRandombox_EXT(5, 10, 1); }},
        {"listing", Last, "31:0*1 32:101*2 ",
         [&] { request.requestRegiMarketItem(101, 0, 100, 2.9f, 1, ""); }},
        {"from a friend", Last, "33:0*1 34:101*3 ",
         [&] { request.requestBuyMakrketItem(8, "Tom", 101, 3, 1, "", 44, listing); }},
        {"from the market", Last, "41:0*1 42:101*3 ",
         [&] { request.requestBuyMakrketItem(8, "", 101, 3, 3, "", 44, listing); }},
        {"from a friend in the market", All, "",
         [&] { request.requestBuyMakrketItem(8, "Tom", 101, 3, 2, "", 44, listing); }},
    };
    for (auto& c : cases) {
        wire.sent.clear();
        caused.clear();
        c.send();
        frames(2);
        ASSERT_EQ(wire.sent.size(), 1u) << c.name;
        EXPECT_EQ(caused, c.caused) << c.name;
        size_t last = c.reported == Last ? caused.rfind(' ', caused.size() - 2) + 1 : 0;
        EXPECT_EQ(reported(wire.sent[0]), caused.substr(last)) << c.name;
        requests().getRcvManager()->resetQueue();
    }
}

TEST_F(QuestProgressTest, SomeProgressTravelsInARequestOfItsOwn)
{
    SocialRequest social;
    social.addFriend("5", "Tom");
    social.addKakaoFriend("6", "Ann");
    social.setMainImage("2");
    GameManager::sharedManager()->getUserStateManager()->getFriendTown("55");
    frames(2);
    std::string line;
    for (auto& sent : wire.sent) line += sent.act + " " + reported(sent);
    EXPECT_EQ(line,
              "addFriend2 setUserQuestArticle 24:0*1 addKakaoFriend2 setUserQuestArticle 24:0*1 "
              "setMainImage setUserQuestArticle 22:0*1 visitFriend setUserQuestArticle 3:0*0 ");
}
