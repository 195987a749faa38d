/*
 * Checks how actions in the town become entries for the server, and when the queue sends them. The
 * tests on QueueEntries compare single entries with their exact JSON and need just a player who is
 * logged in. The tests on Queue launch the game to the town, push actions, let time pass and read
 * from sent() which requests went out. The last two follow a watered tree through the server's
 * reply, a new login and a broken connection.
 */
#include <gtest/gtest.h>

#include "Bars.h"
#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/records/UserData.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "game/rules/QDataFactory.h"
#include "game/rules/QueingManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"
#include "kit/Player.h"
#include "villager/rules/VilClothDataManager.h"

namespace {

// Short names for the action codes that the queue and QDataFactory take. The numbers follow from
// the order, from Harvest as 1 to Store as 11, so an entry put in between would shift all that
// come after it.
enum : FIELD_ACTION {
    Harvest = 1,
    Water,
    Feed,
    Clean,
    FromShop,
    FromStorage,
    SellStored,
    SellOwned,
    Move,
    Sell,
    Store
};

constexpr int kTree = 201, kCoop = 14;

DataManager& store() { return *dataManager(); }
UserStateManager& rules() { return *userState(); }
QueingManager& queue() { return *rules().getQueue(); }

class Queue : public testing::Test {
protected:
    void SetUp() override
    {
        ASSERT_TRUE(game.launchToTown());
        // Drops the requests of the launch, so that the first sent() of a test tells just what the
        // test caused.
        game.requests();
    }
    // Returns the requests since the last call, each with its number of entries.
    std::string sent()
    {
        std::string all;
        for (auto& request : game.requests()) {
            // A request is its name, a space and its parameters as JSON. One without an "obj" list
            // is passed over, so an empty result means that no list of entries was sent, not that
            // the game was silent. Three waterings in one request give "fieldActs*3 ".
            auto space = request.find(' ');
            auto parameters = JsonUtil::parse(request.substr(space + 1));
            auto* entries = parameters ? parameters->array("obj") : nullptr;
            if (entries) all += formatText("%s*%d ", request.substr(0, space), entries->count());
        }
        return all;
    }
    static Ref<MapObj> standing(int id)
    {
        // Finds the first object with this ID in the store's present map, or null if there is
        // none. A new login loads the map again, so tests call this once more instead of keeping
        // an older object.
        for (auto& item : *store().getMapInfo()) {
            auto* object = as<MapObj>(item);
            if (object && object->getObjID() == id) return Ref<MapObj>(object);
        }
        return nullptr;
    }
    // Waters the tree in the same way as UserStateManager.
    static void water(const Ref<MapObj>& tree)
    {
        tree->setState(osSeed);
        tree->setStartTime(Clock::milliseconds() + 1500);
        // The growth time is in seconds and the clock in milliseconds. The product needs 64 bits:
        // 30 days are 2592000 s, and 2592000000 ms no longer fit into a 32-bit int.
        tree->setEndTime(tree->getStartTime() + int64_t{tree->getTime_growth()} * 1000);
        store().updateTHObject(tree);
        queue().push(tree, Water);
    }

    testkit::Game game{{1280, 720}};
};

}  // namespace

TEST(QueueEntries, EntriesHoldTheFieldsThatTheServerNeeds)
{
    testkit::Player player;
    player.login();
    auto crop = [] {
        return testkit::Player::object(
            "id=3 type=1 product=2103 productAmount=2 expWatering=4 expHarvesting=9 "
            "expCleaning=6 ");
    };
    auto corn = crop(), good = crop(), guest = crop(), revived = crop();
    good->setIsGoodCrop(true);
    good->setIsFarmStay(true);
    // The amounts set here and for the guest replace the crop's own 2 instead of being added: the
    // entries tell 5 and 3, not 7 and 5.
    store().getMyUserData()->setGoodCrop(5);
    // Clothes that add 30% to the harvest's experience.
    VilClothDataManager::shareInstance()->setBuffData(kBuffHarvestExp, 30, 0);
    guest->setIsFarmStay(true);
    guest->setFarmStayBonusAmount(3);
    revived->setIsRevivalPhoto(true);
    auto object = [](const std::string& row) { return testkit::Player::object("id=8 " + row); };
    auto factory = object("type=4 food=5*2 food=6*1"), vault = object("type=5 productType=3 productAmount=7");
    auto train = object("type=5 product=12 productAmount=1"), flower = object("type=6");
    // Too large for 32 bits, so the number must stay whole all the way into the text. Sowing names
    // the object by this number, the two installations by its id, 8.
    flower->setUid(9000000001);

    const std::string rest = R"("stuff":[],"exp":)", plain = R"("isRevive":"N","gold":"0","acquire":"N")";
    struct {
        Ref<MapObj> object;
        Ref<Dictionary> entry;
        std::string text;  // without "objData"
    } cases[] = {
        {flower, QDataFactory::sowingData(flower), R"("objSeq":"9000000001")"},
        {flower, QDataFactory::installFromShop(flower), R"("objSeq":"8")"},
        {flower, QDataFactory::installFromStorage(flower), R"("objSeq":"8")"},
        {corn, QDataFactory::fieldData(corn, Water), R"("product":"",)" + rest + R"("4","type":"water")"},
        {corn, QDataFactory::fieldData(corn, Clean), R"("product":"",)" + rest + R"("6","type":"clean")"},
        {factory, QDataFactory::fieldData(factory, Feed),
         R"("product":"","stuff":["5|2","6|1"],"exp":"0","type":"feed")"},
        {corn, QDataFactory::fieldData(corn, Harvest),
         R"("product":"2103|2",)" + rest + R"("11","type":"harvest",)" + plain},
        {good, QDataFactory::fieldData(good, Harvest),
         R"("product":"2103|5",)" + rest +
             R"("11","type":"harvest","isRevive":"N","gold":"0","acquire":"Y")"},
        {guest, QDataFactory::fieldData(guest, Harvest),
         R"("product":"2103|3",)" + rest + R"("11","type":"harvest",)" + plain},
        {revived, QDataFactory::fieldData(revived, Harvest),
         R"("product":"2103|2",)" + rest +
             R"("11","type":"harvest","isRevive":"Y","gold":"0","acquire":"N")"},
        {vault, QDataFactory::fieldData(vault, Harvest),
         R"("product":"H|7",)" + rest + R"("0","type":"harvest",)" + plain},
        {train, QDataFactory::fieldData(train, Harvest),
         R"("product":"12|1",)" + rest + R"("0","type":"harvest",)" + plain},
        {flower, QDataFactory::fieldData(flower, Move), ""},
        {flower, QDataFactory::editFieldData(flower, Move, false), R"("exc":"move")"},
        {flower, QDataFactory::editFieldData(flower, Sell, false), R"("exc":"sell")"},
        {flower, QDataFactory::editFieldData(flower, Sell, true), R"("exc":"drop")"},
        {flower, QDataFactory::editFieldData(flower, Store, false), R"("exc":"store")"},
        {flower, QDataFactory::editFieldData(flower, Water, false), ""},
    };
    for (auto& it : cases) {
        // The object's own text is long and the same for each action, so it is compared here and
        // then taken out. What remains must match to the letter, including the order of the keys
        // and the quotes around numbers.
        EXPECT_EQ(it.entry->text("objData"), it.object->getObjectString());
        it.entry->remove("objData");
        EXPECT_EQ(JsonUtil::makeString(it.entry), "{" + it.text + "}");
    }

    struct {
        const char* row;
        FIELD_ACTION action;
        bool drop;
        const char* end;
    } sales[] = {
        {"type=6", SellStored, false, R"("grade":"0","where":"S")"},
        {"type=4", SellStored, false, R"("grade":"2","where":"S")"},
        {"type=100", SellOwned, false, R"("grade":"0","where":"I")"},
        {"type=5", SellStored, false, R"("grade":"0","where":"V")"},
        {"type=22", SellStored, false, R"("grade":"0","where":"L")"},
        {"type=22", SellStored, true, R"("grade":"0","where":"D")"},
        {"type=6", Sell, false, R"("grade":"0")"},
    };
    for (auto& it : sales) {
        auto sold = object(it.row);
        // Set for each object, yet just the one of type 4 tells it as its grade; the others must
        // say 0.
        sold->setUserUpgradeStep(2);
        auto entry = QDataFactory::sellData(sold, 3, it.action, it.drop);
        EXPECT_EQ(JsonUtil::makeString(entry),
                  formatText(R"({"objSeq":"8","objID":"0","qty":"3",%s})", it.end))
            << it.row;
    }
}

TEST(QueueEntries, TheClothesBonusIsAddedExactly)
{
    testkit::Player player;
    player.login();
    struct {
        // The bonus is added and the fraction cut off: 9 and 30% give 11.7, told as 11. 75 and 84%
        // are exactly 138, which rounding errors could turn into 137. 20000001 is above 2^24,
        // where a float would lose the last digit and give 20000000.
        int exp, percent, told;
    } cases[] = {{9, 30, 11}, {100, 53, 153}, {75, 84, 138}, {20000001, 0, 20000001}};
    for (auto& it : cases) {
        auto crop = testkit::Player::object(formatText("id=3 type=1 expHarvesting=%d", it.exp));
        VilClothDataManager::shareInstance()->setBuffData(kBuffHarvestExp, it.percent, 0);
        EXPECT_EQ(QDataFactory::fieldData(crop, Harvest)->integer("exp"), it.told);
    }
}

TEST_F(Queue, SeveralActionsAreOneRequestUntilAnotherKindFollows)
{
    auto tree = standing(kTree), coop = standing(kCoop);
    ASSERT_TRUE(tree && coop);
    for (int i = 0; i < 3; ++i) {
        queue().push(tree, Water);
        game.step(0.3f);
    }
    // The first action is 0.9 s old by now and the last one 0.3 s, and all of them still wait.
    // Half a second later they leave together.
    EXPECT_EQ(sent(), "");
    game.step(0.5f);
    EXPECT_EQ(sent(), "fieldActs*3 ");
    game.step(2);
    EXPECT_EQ(sent(), "") << "sent once";

    queue().push(tree, Water);
    // An action of another kind sends what waits before it, so the order of the player's acts is
    // kept. Four frames are too short for the usual wait: the watering has gone, but the two moves
    // stay until the installations push them out.
    queue().pushEdit(coop, Move, 0);
    queue().pushEdit(tree, Move, 0);
    game.frames(4);
    EXPECT_EQ(sent(), "fieldActs*1 ");
    queue().pushInstallFromHouse(coop);
    queue().pushInstallFromShop(coop);
    game.frames(4);
    EXPECT_EQ(sent(), "fieldEdit*2 ");
    queue().pushSell(coop, 1, SellOwned, 5);
    game.frames(4);
    EXPECT_EQ(sent(), "buyItems*2 sellUserItems*1 ");
    EXPECT_FALSE(rules().hasAction());
}

TEST_F(Queue, QueuedActionsSurviveTheBackgroundAndANewTownButNotALogout)
{
    auto tree = standing(kTree);
    queue().push(tree, Water);
    game.background();
    EXPECT_EQ(sent(), "fieldActs*1 ");
    game.foreground();
    game.step(4);
    sent();

    queue().push(tree, Water);
    uiManager()->getTownScene()->initTownLayers();
    game.step(1);
    EXPECT_EQ(sent(), "fieldActs*1 ");

    queue().push(tree, Water);
    rules().resetAllActions();
    EXPECT_FALSE(rules().hasAction());
    // Pushed to show whether the reset also stopped the timer: one that was still running would
    // fire within the next second and send this sowing.
    queue().pushSowing(tree);
    game.step(1);
    EXPECT_EQ(sent(), "") << "no timer is left that sends what comes later";
}

// The player waters a tree: the server counts it, the bars follow the server, and the next login shows it.
TEST_F(Queue, AWateredTreeIsStillWateredAfterTheNextLogin)
{
    auto bars = Bars::shown();
    auto& account = game.phone().server.account();
    auto* user = account.user();
    auto tree = standing(kTree);
    ASSERT_TRUE(tree);
    ASSERT_EQ(tree->getState(), osWater);
    int exp = user->integer("exp");
    store().setUserGold("1");  // a wrong amount, which the server's reply must correct
    water(tree);
    game.step(2);
    EXPECT_EQ(user->integer("exp"), exp + tree->getExp_watering());
    EXPECT_EQ(store().getUserExp(), user->integer("exp"));
    EXPECT_EQ(store().getUserGold(), user->integer("gold"));
    EXPECT_EQ(bars->gold, user->integer("gold"));
    EXPECT_EQ(bars->cash, user->integer("cash"));
    EXPECT_GT(bars->levelRatio, 0);

    std::string before = tree->getObjectString();
    gameManager()->reInitGame();
    game.step(10);
    tree = standing(kTree);
    ASSERT_TRUE(tree);
    EXPECT_EQ(tree->getObjectString(), before);

    // The division cuts off the milliseconds, so the extra second is needed to get past the end:
    // 1700000001500 ms become 1700000001 s, which is still half a second early, and then
    // 1700000002.
    game.setClock(tree->getEndTime() / 1000 + 1);
    exp = user->integer("exp");
    queue().push(tree, Harvest);
    game.step(2);
    EXPECT_EQ(account.count("inven", tree->getProduct_id()), tree->getProduct_amount());
    EXPECT_EQ(store().getUserExp(), exp + tree->getExp_harvesting());
}

TEST_F(Queue, ActionsThatNeverReachedTheServerAreUndoneByTheNextLogin)
{
    auto& script = game.phone().platform.script;
    script.connection = 0;
    water(standing(kTree));
    game.step(2);
    auto coop = standing(kCoop);
    // Now a sent action without a reply and one that still waits in the queue are both open. The
    // login must drop the two of them and take the town as the server has it, with the tree still
    // dry and the coop in its place.
    queue().pushEdit(coop, Store, 0);  // the town was being edited when the connection broke
    script.connection = 1;
    EXPECT_TRUE(game.tap("notifNpc_btnOk_D"));
    for (int i = 0; i < 600 && !game.shows("StartHold_btnStart_D"); ++i) game.frames(1);
    EXPECT_TRUE(game.tap("StartHold_btnStart_D"));
    game.step(10);
    EXPECT_FALSE(rules().hasAction());
    ASSERT_TRUE(standing(kTree) && standing(kCoop));
    EXPECT_EQ(standing(kTree)->getState(), osWater);
    EXPECT_EQ(sent(), "");
}
