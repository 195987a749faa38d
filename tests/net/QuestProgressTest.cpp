/*
 * Checks which quest counts a request moves and by how much, read from the quest progress that the
 * request itself carries. The fixture starts one quest per action code, a test sends a request and
 * runs two frames so that it reaches wire.sent, and the progress found there is turned into text
 * and compared. The counts last seen are kept between requests, so quests and counts have to be
 * reset together.
 */
#include "data/records/shop/MarketItemdata.h"
#include "game/rules/UserStateManager.h"
#include "net/Wire.h"
#include "net/requests/GameRequest.h"
#include "net/requests/SocialRequest.h"
#include "quest/model/QuestManager.h"
#include "town/objects/TillhavenObject.h"

namespace {

// Wraps the list in an object so that it can be fetched by a key. The returned Ref keeps the list
// alive after the temporary object is gone.
Ref<Array> array(const std::string& json) { return JsonUtil::parse("{\"a\":" + json + "}")->array("a"); }

// Starts one quest for each kind of action. Each quest counts its action for all objects of the test.
class QuestProgressTest : public Online {
protected:
    QuestProgressTest() { beginQuests(); }

    void beginQuests()
    {
        auto* quests = QuestManager::shareInstance();
        // The quests and the remembered counts go together: a count left over from an earlier case
        // would give a wrong difference for a quest that starts again at kBefore.
        quests->reset();
        counts_.clear();
        // The quest number equals the action code and the task number equals the object, so
        // "8:101*2" reads as action 8 done twice to object 101.
        for (int code = 1; code <= 48; ++code) {
            std::string tasks;
            for (int object : {0, 1, 4, 5, 7, 101, 102, 201, 301, 302, 401, 500}) {
                // The goal of 9999 is far above kBefore plus what a case adds, so no task is
                // completed on the way.
                tasks += formatText(R"(%s{"no":"%d","req":"%d","objSeq":"%d","cnt":"9999","userCnt":"%d",)"
                                    R"("passCash":"0"})",
                                    tasks.empty() ? "" : ",", object, code, object, kBefore);
            }
            auto quest = JsonUtil::parse(formatText(R"({"quest":"%d","articles":[%s]})", code, tasks));
            quests->addQuest(quest);
        }
    }
    // Returns the sent requests, except those that mark quests as started.
    std::vector<Wire::Sent> acts() const
    {
        auto acts = wire.sent;
        std::erase_if(acts, [](auto& sent) { return sent.act == "setQuestStatus"; });
        return acts;
    }
    // Returns the quest progress that a request reports, as "code:object*amount".
    std::string reported(const Wire::Sent& sent)
    {
        std::string line;
        // A request without quest progress has no such list and gives an empty text, which some
        // cases expect.
        auto* records = sent.params->array("questInfo");
        for (int i = 0; records && i < records->count(); ++i) {
            auto* record = records->at<Dictionary>(i);
            auto* task = record->dictionary("articles");
            std::string what = record->text("quest") + ":" + task->text("no");
            // Quests 19 and 29 report a state instead of a running total. Subtracting would turn
            // the expected "19:0*0" into -1000.
            bool isState = what.starts_with("19:") || what.starts_with("29:");
            int count = task->integer("userCnt");
            // Inserts kBefore when the task is seen for the first time. The reference lets the new
            // count be stored below, so a second record of the same task shows just its own share:
            // 1050 and then 1055 become "11:0*50 11:0*5".
            int& before = counts_.try_emplace(what, kBefore).first->second;
            line += formatText("%s*%d ", what, isState ? count : count - before);
            before = count;
        }
        return line;
    }

private:
    // Starts well above zero, so actions that lower a count, such as "27:0*-2", arrive as 998 and
    // not as a negative total.
    static constexpr int kBefore = 1000;
    std::map<std::string, int> counts_;
};

}  // namespace

TEST_F(QuestProgressTest, EachRequestReportsTheQuestProgressThatItCauses)
{
    const std::string cropRow = "id=101 type=1", landRow = "id=500 type=11 width=3";
    writeObjects({cropRow, landRow});
    auto crop = make<TillhavenObject>(object(cropRow).get());
    auto land = object(landRow);
    auto listing = make<MarketItemdata>();
    // Amounts for the same object are added up: the harvests of 3 and 4 give "11:201*7" and the
    // feeds of 1 and 5 give "17:301*6". The "G" and "H" products are both counted for object 0,
    // but in separate records.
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

    GameRequest request;
    // The expected texts fix the order of the records too, and each record ends with a space. "sow
    // all" counts the object acted on, so 102 gets 1 clean and 4 harvests, 5 in total, whereas
    // "harvest all" counts those harvests by their product.
    struct {
        const char* name;
        std::string caused;
        std::function<void()> send;
    } cases[] = {
        {"field actions", "8:101*2 9:102*1 11:0*50 11:0*5 11:201*7 17:301*6 17:302*2 ",
         [&] { request.sendFAction(actions); }},
        {"sowing", "10:101*2 10:401*1 ", [&] { request.sendSowData(placed); }},
        {"edits",
         "21:0*2 27:0*-2 21:401*1 27:401*-1 7:101*1 27:101*-1 20:401*1 27:401*-1 21:0*1 27:0*-1 19:0*0 "
         "29:0*0 ",
         [&] { request.sendFEdit(edits, false); }},
        {"sales", "4:5*4 4:7*1 ", [&] { request.sendSellItem(sales); }},
        {"from the storage", "27:101*2 27:401*1 29:0*0 ", [&] { request.sendInstall(placed, 6); }},
        {"from the shop",
         "27:101*2 1:101*2 13:1*2 15:101*2 16:1*2 19:101*2 27:401*1 1:401*1 13:4*1 15:401*1 16:4*1 19:401*1 "
         "29:0*0 ",
         [&] { request.sendInstall(placed, 5); }},
        {"water all", "8:101*2 8:401*1 ",
         [&] {
             auto data = make<Dictionary>();
             data->set("obj", Ref<Object>(placed));
             request.doAtOnce(1, data);
         }},
        {"harvest all", "11:101*2 11:102*1 11:0*50 11:0*5 11:201*7 11:401*2 ",
         [&] { request.doAtOnce(2, atOnce); }},
        {"clean all", "9:101*2 9:102*1 9:0*50 9:0*5 9:201*7 9:401*2 ", [&] { request.doAtOnce(3, atOnce); }},
        {"sow all", "10:101*2 10:102*5 10:401*2 ", [&] { request.doAtOnceCrop(14, atOnce); }},
        {"all farm stays", "", [&] { request.doAtOnceFarmStay(12, atOnce); }},
        {"revival", "26:0*1 ", [&] { request.sendRevive(crop, "55"); }},
        {"a friend's hearts", "25:0*1 ", [&] { request.visitGetHeart(atOnce, "55"); }},
        {"house", "14:4*1 ", [&] { request.upgradeHome(land, 4, 0); }},
        {"more land", "12:500*1 ", [&] { request.mapExpand(land); }},
        {"members' box", "48:5*1 ", [&] { request.requestBuyVipRandombox_EXT(5, 10, 1); }},
        {"listing", "31:0*1 32:101*2 ", [&] { request.requestRegiMarketItem(101, 0, 100, 2.9f, 1, ""); }},
        {"from a friend", "33:0*1 34:101*3 ",
         [&] { request.requestBuyMakrketItem(8, "Tom", 101, 3, 1, "", 44, listing); }},
        {"from the market", "41:0*1 42:101*3 ",
         [&] { request.requestBuyMakrketItem(8, "", 101, 3, 3, "", 44, listing); }},
        {"from a friend in the market", "",
         [&] { request.requestBuyMakrketItem(8, "Tom", 101, 3, 2, "", 44, listing); }},
    };
    for (auto& c : cases) {
        wire.sent.clear();
        // May itself send requests that mark quests as started, which acts() leaves out.
        beginQuests();
        c.send();
        frames(2);
        // Stops here when nothing was sent, since the next line reads the first element.
        ASSERT_EQ(acts().size(), 1u) << c.name;
        EXPECT_EQ(reported(acts()[0]), c.caused) << c.name;
        // The request is never answered, so it is dropped before the next case.
        requests().getRcvManager()->resetQueue();
    }
}

TEST_F(QuestProgressTest, SomeActionsCountOnceTheServerHasAcceptedThem)
{
    SocialRequest social;
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"24:0*1 ", [&] { social.addFriend("5", "Tom"); }},
        {"24:0*1 ", [&] { social.addKakaoFriend("6", "Ann"); }},
        {"22:0*1 ", [&] { social.setMainImage("2"); }},
        {"23:0*1 ", [&] { social.setMyProfile("Mia", "Hello", "F", "20000101", true); }},
    };
    for (auto& [action, send] : cases) {
        // The refusal comes first and the quests are not restarted in between. If a refused action
        // were counted after all, it would show up as text where none is expected.
        for (bool accepted : {false, true}) {
            wire.sent.clear();
            send();
            frames(2);
            // Copied, because the reply can cause another request and wire.sent may then move its
            // elements.
            const std::string act = wire.sent.at(0).act;
            wire.reply(accepted ? R"({"retv":"true","data":{}})"
                                : R"({"retv":"false","data":{"errcode":"ER010","message":"No"}})",
                       0);
            frames(2);
            std::string counted;
            // Adds up the first request and those that follow the reply, so progress that is sent
            // too early is noticed as well.
            for (auto& sent : acts()) counted += reported(sent);
            EXPECT_EQ(counted, accepted ? action : "") << act;
            requests().getRcvManager()->resetQueue();
        }
    }
}

TEST_F(QuestProgressTest, AVisitIsReportedInASeparateRequest)
{
    userState()->getFriendTown("55");
    frames(2);
    std::string line;
    for (auto& sent : acts()) line += sent.act + " " + reported(sent);
    // The visit itself carries no progress. The second request reports task 3:0 with its count
    // still at 1000, hence the amount 0.
    EXPECT_EQ(line, "visitFriend setUserQuestArticle 3:0*0 ");
}
