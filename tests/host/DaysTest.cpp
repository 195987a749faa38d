/*
 * Sends requests to the local game server and checks its bookkeeping from two sides. DaysTest
 * plays sensibly for twelve days, keeps its own sums in `purse` and `goods` from the values that
 * the game shows, and compares them with the account each day. StrangerTest fills request
 * templates with random and broken values; a refused request must leave the account as it was, and
 * an accepted one must not make the player richer. In both, accepts() tells whether the server
 * took a request, and the account is read directly for the comparison.
 */
#include <map>
#include <set>

#include "data/util/Util.h"
#include "host/LocalServer.h"

namespace {

// A player who acts on many days. The test adds up what the game shows for each action, and compares the sums
// with the server's account.
class DaysTest : public LocalServerTest {
protected:
    DaysTest()
    {
        auto* user = account().user();
        user->set("gold", "20000");
        user->set("lv", "12");
        user->set("exp", std::to_string(store().getTotalExp(12)));
        // One villager wears a harvest dress (5% more experience), the other a Sunday waistcoat (3% more
        // gold).
        for (const char* villager : {"700002", "700003"}) {
            account()
                .list("villagerInfo")
                ->add(record(
                    {{"villager", villager}, {"flag", true}, {"clothSeq", villager + std::string("002")}}));
        }
        // The prepared account has to be saved before the login, so that the game starts with the
        // same data. The purse is filled after it and so includes whatever the login itself
        // changes.
        account().change();
        account().save();
        login();
        for (const char* currency : {"G", "C", "E"}) purse[currency] = account().has(currency);
    }

    // Adds a share and drops the fraction: 30 with 5% is 31.5 and becomes 31. Rounding in any
    // other way would let the sums drift away from the server's.
    static int more(int amount, float part)
    {
        auto plain = static_cast<float>(amount);
        return static_cast<int>(plain + plain * part);
    }
    void earn(int experience)
    {
        // The level has to be read before the experience is added. Each level gained brings 1
        // cash, so a jump over two levels brings 2.
        int before = store().getLevelFromExp(purse["E"]);
        purse["E"] += experience;
        purse["C"] += store().getLevelFromExp(purse["E"]) - before;
    }
    // Builds new objects from the account's text. They show the town at the time of the call and
    // don't follow later requests.
    std::vector<Ref<MapObj>> town()
    {
        std::vector<Ref<MapObj>> objects;
        for (auto& text : all<String>(account().town("1")->array("mapInfo")))
            objects.push_back(MapObj::mapObjWithString(text->get()));
        return objects;
    }
    void act(const std::string& type, const Ref<MapObj>& object)
    {
        std::string product = formatText("%d|%d", object->getProduct_id(), object->getProduct_amount());
        EXPECT_TRUE(accepts(type == "sow" ? "actSow" : "fieldActs", entries(type, object, product))) << type;
    }
    void pass(int64_t seconds) { world.setClock(Clock::now().seconds + seconds); }

    void sowAndWater()
    {
        constexpr int kCrops[] = {1, 2, 102, 104};
        for (auto& field : town()) {
            if (field->getObjType() == otEmptyField) {
                Ref<MapObj> seed = seedOn(field, kCrops[Random::below(std::size(kCrops))]);
                act("sow", seed);
                purse["G"] -= seed->getBuy_gamecash();
                // The copy still describes the empty field. What the server has planted is read
                // again, so that it can be watered in the same round.
                field = standingAs(field->getUid());
            }
            bool thirsty = field->getObjType() == otCrop || field->getObjType() == otTree;
            if (!thirsty || field->getState() != osWater) continue;
            act("water", started(field));
            earn(field->getExp_watering());
        }
    }
    void feed()
    {
        for (auto& shop : town()) {
            bool idle = shop->getObjType() == otShed || shop->getObjType() == otFactory;
            if (!idle || shop->getState() != osCompleteBuilding) continue;
            auto food = Util::DodelimiterValue(textOf(shop->getFoodList()->at(0)));
            int id = toInt(food->textAt(0)), amount = toInt(food->textAt(1));
            // The food is given as id and amount. Workshops with a choice of foods are left out,
            // as are those whose food is short. Asking for goods[id] also creates an entry of 0
            // for goods never owned, which the daily comparison then checks as well.
            if (goods[id] < amount || shop->getFoodList()->count() > 1) continue;
            act("feed", started(shop));
            goods[id] -= amount;
        }
    }
    void harvest()
    {
        for (auto& object : town()) {
            if (object->getState() != osSeed) continue;
            act("harvest", object);
            goods[object->getProduct_id()] += object->getProduct_amount();
            // The dress raises only the harvest's own experience. What an upgrade adds comes on
            // top without the 5%, and so does the experience for watering in sowAndWater().
            earn(more(object->getExp_harvesting(), 0.05f) + object->getUpgradeExpHarvesting());
            purse["G"] += object->getHarvestGold();
        }
    }
    void sell()
    {
        for (auto& [id, amount] : goods) {
            // Keeps up to four of each product, which feed() can use in a later round. Of 10
            // pieces 6 are sold; with 4 or fewer no request is sent.
            int sold = amount > 4 ? amount - 4 : 0;
            if (!sold) continue;
            EXPECT_TRUE(accepts("sellUserItems",
                                formatText(R"({"obj":[{"where":"I","objSeq":"%d","qty":"%d"}]})", id, sold)));
            amount -= sold;
            // The waistcoat's 3% goes on the price of a single piece, and the fraction is dropped
            // before multiplying. Six pieces at 50 bring 6 * 51 = 306, not 309.
            purse["G"] += int64_t(more(store().getObjectInfoByID(id)->getSell_gamecash(), 0.03f)) * sold;
        }
    }
    // Builds, upgrades, stores, places and sells an object of this kind, always in the same place.
    void rebuild(int id)
    {
        auto building = MapObj::mapObjWithID(id);
        building->setUid(5000 + id);
        building->setCol(4);
        building->setRow(22);
        building->setState(osBuilding);
        EXPECT_TRUE(accepts("buyItems", entries("", building)));
        // A price in gold takes precedence, otherwise the object costs cash. The larger of the two
        // prices is the right one as long as the other is 0.
        purse[building->getBuy_gamecash() > 0 ? "G" : "C"] -=
            std::max(building->getBuy_gamecash(), building->getBuy_hardcash());
        bool grows = building->getObjType() == otShed || building->getObjType() == otFactory;
        for (int step = 1; grows && step <= 2; ++step) {
            // The price depends on the step reached so far, so it is taken before
            // setUserUpgradeStep() raises it at the end of the round.
            purse["G"] -= building->getGoldUpgrade();
            EXPECT_TRUE(accepts("upgradeFactory",
                                formatText(R"({"gameid":"1","ordTp":"G","upLv":"%d","objData":"%s"})", step,
                                           building->getObjectString())));
            building->setUserUpgradeStep(step);
        }
        edit("store", building);
        EXPECT_TRUE(accepts("putItems", entries("", building)));
        // Selling frees both the place and the uid, and the next building can stand there. The 3%
        // of the waistcoat isn't counted for buildings.
        edit("sell", building);
        purse["G"] += building->getSell_gamecash();
    }
    void edit(const char* how, const Ref<MapObj>& object)
    {
        auto entry = record({{"exc", how}, {"objData", object->getObjectString()}});
        EXPECT_TRUE(accepts("fieldEdit", json(record({{"gameid", "1"}, {"obj", listOf({entry})}}))));
    }
    Ref<MapObj> standingAs(int64_t uid) { return placed::find(account().town("1")->array("mapInfo"), uid); }

    std::map<std::string, int64_t> purse;
    std::map<int, int> goods;
};

// Sends random requests with foreign and damaged objects, extreme numbers and other currencies.
class StrangerTest : public LocalServerTest {
protected:
    StrangerTest()
    {
        // Ample goods and money, so that requests are seldom refused merely because the player
        // can't pay.
        for (int id : {2103, 2301, 2401}) account().put("inven", id, 9);
        for (int id : {318, 610, 955, 1201, 402}) account().put("storage", id, 3);
        for (const char* money : {"gold", "cash", "heart"}) account().user()->set(money, "90000");
        account().change();
    }

    template <class List>
    static auto one(const List& list)
    {
        // The list must not be empty. The element is returned as a copy, so it outlives a
        // temporary list.
        return std::data(list)[Random::below(static_cast<uint32_t>(std::size(list)))];
    }
    std::string object()
    {
        auto standing = all<String>(account().town("1")->array("mapInfo"));
        // Two times out of three a new object of a random kind is used, otherwise the text of one
        // that stands in the town. Either way its state, column, row and step are then overwritten
        // with random numbers, for instance a state from 0 to 15, so the fields often contradict
        // each other.
        auto fresh = MapObj::mapObjWithID(one(kKinds));
        fresh->setUid(9000 + Random::below(9000));
        std::string text = Random::below(3) ? fresh->getObjectString() : one(standing)->get();
        auto fields = Util::DodelimiterValue(text);
        enum { State = 4, Column = 8, Row = 9, Step = 11 };
        for (auto& [field, values] : {std::pair(State, 16u), {Column, 25u}, {Row, 25u}, {Step, 5u}})
            fields->replace(field, engine::text(std::to_string(Random::below(values))));
        text.clear();
        for (auto& field : *fields) text += (text.empty() ? "" : "|") + textOf(field);
        return text;
    }
    // Replaces the placeholders of a request: $o an object, $i an object's id, $n a number, $c a currency.
    std::string filled(std::string_view request)
    {
        constexpr const char* kNumbers[] = {"1",  "1",          "2",           "3", "0",
                                            "-1", "2147483647", "-2147483648", "",  "x"};
        constexpr const char* kCurrencies[] = {"G", "C", "H", "S", "E", "", "?"};
        std::string text;
        for (size_t i = 0; i < request.size(); ++i) {
            if (request[i] != '$')
                text += request[i];
            else if (char what = request[++i]; what == 'i')
                text += std::to_string(one(kKinds));
            else
                text += what == 'o' ? object() : what == 'n' ? one(kNumbers) : one(kCurrencies);
        }
        return text;
    }

    // The player's gold, plus the selling price of everything that the player owns.
    int64_t worth()
    {
        auto* user = account().user();
        int64_t sum = account().has("G");
        for (const char* place : {"inven", "storage"}) {
            for (auto& stack : all<String>(user->array(place))) {
                auto fields = Util::DodelimiterValue(stack->get());
                Ref<MapObj> thing = store().getObjectInfoByID(toInt(fields->textAt(0)));
                // An entry holds the id, a value that affects the price, and the amount. A stack
                // that is used up has to disappear from the list; an amount of 0 or less is an
                // error.
                EXPECT_GT(toInt(fields->textAt(2)), 0) << stack->get();
                sum += int64_t(thing->getSell_gamecash(toInt(fields->textAt(1)))) * toInt(fields->textAt(2));
            }
        }
        auto* town = account().town("1");
        for (const char* scenery : {"bg", "tile"})
            sum += store().getObjectInfoByID(town->integer(scenery))->getSell_gamecash();
        for (Array* objects : {town->array("mapInfo"), town->array("tileInfo"), user->array("vault"),
                               user->array("landmark")}) {
            for (auto& text : all<String>(objects))
                sum += MapObj::mapObjWithString(text->get())->getSell_gamecash();
        }
        return sum;
    }
    // Checks that each object has a unique uid and overlaps no other object.
    void look()
    {
        // Shared by both layers, so a uid may occur only once in the whole town. `taken` begins
        // anew for each layer, because an object of one layer may lie on the same tile as an
        // object of the other.
        std::set<int64_t> numbers;
        auto* town = account().town("1");
        for (const char* layer : {"mapInfo", "tileInfo"}) {
            std::set<std::pair<int, int>> taken;
            for (auto& text : all<String>(town->array(layer))) {
                Ref<MapObj> object = MapObj::mapObjWithString(text->get());
                EXPECT_TRUE(numbers.insert(object->getUid()).second) << text->get();
                // An object reaches from endCol() and endRow() up to its own column and row, both
                // ends included. One that covers 2 by 2 tiles enters four pairs.
                for (int column = object->endCol(); column <= object->getCol(); ++column) {
                    for (int row = object->endRow(); row <= object->getRow(); ++row)
                        EXPECT_TRUE(taken.emplace(column, row).second) << text->get();
                }
            }
        }
    }

    // Ids of all sorts of objects: fields, trees, workshops, decorations, and objects that can't stand in a
    // town
    static constexpr int kKinds[] = {0,   1,   201, 14,  302,  402,  412,  561,  501,  318,   610,  701,
                                     801, 901, 955, 551, 1002, 1201, 2103, 3001, 8126, 41007, 99999};
};

}  // namespace

TEST_F(DaysTest, TheServerAndTheGameCountTheSameMoneyAndGoods)
{
    for (int day = 0; day < 12; ++day) {
        SCOPED_TRACE(day);
        for (int round = 0; round < 2; ++round) {
            sowAndWater();
            feed();
            // Long enough for everything that was sown, watered or fed to be ready, since
            // harvest() expects the server to accept all of it.
            pass(1900);
            harvest();
        }
        sell();
        constexpr int kBuildings[] = {613, 402, 201, 606, 302, 955};
        // Twelve days go through the six buildings twice; day 7 takes number 1 again, the 402.
        rebuild(kBuildings[day % std::size(kBuildings)]);
        for (auto& [currency, amount] : purse) EXPECT_EQ(account().has(currency), amount) << currency;
        for (auto& [id, amount] : goods) EXPECT_EQ(stock(id), amount) << id;
        pass(80000);
    }
}

TEST_F(StrangerTest, NoInvalidRequestMakesThePlayerRicher)
{
    constexpr std::pair<const char*, const char*> kRequests[] = {
        {"actSow", R"({"gameid":"1","obj":[{"objData":"$o"}]})"},
        {"buyItems", R"({"gameid":"1","obj":[{"objData":"$o"}]})"},
        {"buyItems", R"({"gameid":"1","obj":[{"objData":"$o"},{"objData":"$o"}]})"},
        {"buyItems", R"({"gameid":"1","obj":[{"objData":"$o"}]})"},
        {"buyItems", R"({"gameid":"1","obj":[{"objData":"$o"}]})"},
        {"putItems", R"({"gameid":"1","obj":[{"objData":"$o"}]})"},
        {"fieldEdit",
         R"({"gameid":"1","obj":[{"exc":"move","objData":"$o"},{"exc":"move","objData":"$o"}]})"},
        {"fieldEdit", R"({"gameid":"1","obj":[{"exc":"store","objData":"$o"}]})"},
        {"fieldEdit", R"({"gameid":"1","obj":[{"exc":"sell","objData":"$o"}]})"},
        {"completeNow", R"({"gameid":"1","obj":{"objData":"$o"}})"},
        {"extendItems", R"({"gameid":"1","obj":[{"objData":"$o"}]})"},
        {"recovery", R"({"obj":[{"gameid":"1","type":"storage","objData":"$o"}],"product":["$i|$n"]})"},
        {"sellUserItems", R"({"obj":[{"where":"I","objSeq":"$i","qty":"$n"}]})"},
        {"sellUserItems", R"({"obj":[{"where":"S","objSeq":"$i","qty":"$n","grade":"$n"}]})"},
        {"upgradeHome", R"({"gameid":"1","upLv":"$n","ordTp":"$c","objData":"$o"})"},
        {"upgradeFactory", R"({"gameid":"1","upLv":"1","ordTp":"$c","objData":"$o"})"},
        {"changeBG", R"({"gameid":"1","bg":"$i","from":"shop"})"},
        {"extendMap", R"({"gameid":"1","objSeq":"$i"})"},
        {"buyHomeTheme", R"({"objSeq":"$i","ordTp":"$c"})"},
        {"buyRecipe", R"({"obj":{"objSeq":"$i","ordTp":"$c"}})"},
        {"buyStuff", R"({"obj":{"objSeq":"$i","ordTp":"$c"}})"},
        {"setmarket", R"({"objSeq":"$i","qty":"$n","ratio":"400","panel":"$n"})"},
        {"sendGift", R"({"fuid":"2001","objSeq":"$i"})"},
        {"setUserQuestPass", R"({"questInfo":{"quest":"1001","articles":{"no":"$n"}}})"},
    };
    int taken = 0;
    int64_t had = worth(), cash = account().has("C"), hearts = account().has("H");
    // Stops at the first failure, because all later comparisons would start from an account that
    // is already wrong.
    for (int i = 0; i < 600 && !HasFailure(); ++i) {
        auto [act, request] = one(kRequests);
        std::string parameters = filled(request), before = json(account().root());
        SCOPED_TRACE(act + parameters);
        if (!accepts(act, parameters)) {
            // The whole account is compared as text, so a request that is refused halfway must not
            // leave a part of its changes behind.
            EXPECT_EQ(json(account().root()), before);
            continue;
        }
        ++taken;
        // Something bought with cash or hearts may raise the worth, which counts only gold and
        // selling prices. Without such a payment the worth may stay equal or fall, for example
        // when a thing is bought for 100 and would sell for 20. Cash and hearts themselves may not
        // grow at all.
        bool paidOtherwise = account().has("C") < cash || account().has("H") < hearts;
        EXPECT_TRUE(paidOtherwise || worth() <= had) << worth() - had;
        EXPECT_TRUE(account().has("C") <= cash && account().has("H") <= hearts);
        look();
        // The next request is measured against the account as it is now, so a loss in one request
        // can't hide a gain in another.
        had = worth(), cash = account().has("C"), hearts = account().has("H");
    }
    // Requests that are all refused would pass the checks above without testing much, so more than
    // a fifth of the 600 must have been accepted.
    EXPECT_GT(taken, 120) << "most of it was never tried";
    std::string before = json(account().root());
    restart();
    // The test hasn't saved anything itself. The account read after the restart must already
    // contain all accepted changes.
    EXPECT_EQ(json(account().root()), before);
    login();
    // The game must take over as many objects as the server keeps, which fails if it leaves one
    // out while loading.
    EXPECT_EQ(store().getMapInfo()->count(), account().town("1")->array("mapInfo")->count())
        << "the game finds something out of its place";
}
