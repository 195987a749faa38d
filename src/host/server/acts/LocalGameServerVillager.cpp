#include "data/codes/CashCodes.h"
#include "data/codes/Currency.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/TutorialSteps.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"
#include "villager/rules/AppearanceCounts.h"

// The villagers: who lives in town, their clothes and their wishes.

namespace {

Ref<Dictionary> clothes(const std::string& id)
{
    Ref<Dictionary> table = dataManager()->getVilBuffList();
    return Ref<Dictionary>(table ? table->dictionary(id) : nullptr);
}

constexpr auto kWardrobe = LocalAccount::kWardrobe;
// The id of the action that catches the bad villager in town.
constexpr const char* kBadVillager = "badVillager";

// Once a day a neighbour visits and touches one of the villagers. Every fourth day the touches fill the
// villager's gauge.
void receiveVisitor(LocalAccount& account)
{
    constexpr int kTouches = 3, kFullGauge = 10, kFullEvery = 4;
    auto villagers = all<Dictionary>(account.list("villagerInfo"));
    std::erase_if(villagers, [](auto& villager) {
        return !villager->boolean("flag") || villager->integer("tCnt") != villager->integer("aCnt");
    });
    bool met = account.root()->has("villActList");  // the game has shown the villagers' wishes before
    if (villagers.empty() || !met || !account.spendDaily("touch", 1)) return;

    const int64_t day = dayNumber();
    auto* from = receiveVisitor(account, Random::below(uint32_t(localNeighbours().size())));
    if (!from) return;
    int touches = day % kFullEvery == 0 ? kFullGauge : kTouches;
    auto visit = record({{"fuid", from->id()},
                         {"fpic", from->photo()},
                         {"flv", from->level},
                         {"tCnt", touches},
                         {"aCnt", 0},
                         {"rewardType", "H"},
                         {"rewardCnt", touches}});
    for (auto& [key, value] : *visit) villagers[size_t(day) % villagers.size()]->set(key, value);
}

Ref<Dictionary> newVillager(const std::string& id)
{
    return record({{"villager", id},
                   {"flag", true},
                   {"clothSeq", 0},
                   {"tCnt", 0},
                   {"aCnt", 0},
                   {"fuid", ""},
                   {"fpic", ""},
                   {"rewardType", ""},
                   {"rewardCnt", 0}});
}

// The first three villagers move in after the tutorial, the others when a town has the objects that they
// like.
void moveIn(LocalAccount& account)
{
    if (account.user()->integer("tutorial") < TutorialStep::kFinished) return;
    IdList due{"700002", "700003", "700004"};
    Ref<Dictionary> rules = dataManager()->getVillagersAppearInfo();
    for (auto& town : all<Dictionary>(account.user()->array("town"))) {
        AppearanceCounts counts(rules);
        for (auto& object : placed::summaries(town)) counts.count(dataManager()->countsAs(object.id), 1);
        std::ranges::copy(counts.satisfied(), std::back_inserter(due));
    }
    for (auto& id : due) giveVillager(account, id);
}

// Switches villagers on or off. Only the flags are taken from the request; the server keeps the other data of
// the villagers itself.
LocalReply villagerOnOff(LocalAccount& account, const Dictionary& parameters)
{
    moveIn(account);
    for (auto& sent : all<Dictionary>(parameters.array("villagerInfo"))) {
        if (auto* known = findRecord(account.list("villagerInfo"), "villager", sent->text("villager")))
            known->set("flag", sent->text("flag"));
    }
    auto data = make<Dictionary>();
    writeVillagers(account, *data);
    return LocalReply::success(data);
}

// Keeps the day's actions, and when their list was made. They arrive as lists and are sent back as texts
// separated by ",". The game adds a bad villager to its own lists only after a reload, so the server puts the
// action first until the bad villager is caught.
void keepActs(LocalAccount& account, IdList actions, IdList offered, int64_t made)
{
    const std::string bad = account.root()->text(kBadVillager);
    auto kept = record({{"badCount", bad.empty() ? 0 : 1}, {"villActTime", made}});
    for (auto [key, list] : {std::pair("villAllList", &actions), std::pair("villCurrentList", &offered)}) {
        std::erase(*list, bad);
        std::string ids = bad;
        for (auto& id : *list) ids += (ids.empty() ? "" : ",") + id;
        kept->set(key, ids);
    }
    account.root()->set("villActList", kept);
}

void keepActs(LocalAccount& account, const Dictionary& acts, int64_t made)
{
    keepActs(account, idsOf(acts.array("villAllList")), idsOf(acts.array("villCurrentList")), made);
}

bool hasWitheredCrop(const LocalAccount& account)
{
    auto towns = all<Dictionary>(account.user()->array("town"));
    return !towns.empty() &&
           std::ranges::any_of(placed::summaries(towns.front()), &placed::Summary::isWitheredCrop);
}

// At the start of a new day, a withered crop attracts a bad villager. Returns whether one has come now.
bool drawBadVillager(LocalAccount& account)
{
    Dictionary* before = account.root()->dictionary("villActList");
    if (!before || !daily::isNewDay(before->integer64("villActTime") * 1000, Clock::milliseconds()))
        return false;
    IdList catches = daily::actionsOfType(ActType::kCatch);
    bool comes = !catches.empty() && hasWitheredCrop(account);
    account.root()->set(kBadVillager, comes ? catches.front() : "");
    return comes;
}

// Draws the new day's actions. If the game drew them, the list would have no bad villager.
void makeDaysList(LocalAccount& account)
{
    daily::Draw draw{.villagers = {}, .level = account.user()->integer("lv")};
    for (auto& villager : all<Dictionary>(account.list("villagerInfo"))) {
        if (villager->boolean("flag")) draw.villagers.push_back(villager->text("villager"));
    }
    draw.picks = daily::actionCount(int(draw.villagers.size()));
    IdList actions = daily::pickActions(draw);
    keepActs(account, actions, daily::firstOffered(actions), seconds());
}

LocalReply setVillActList(LocalAccount& account, const Dictionary& parameters)
{
    auto* acts = parameters.dictionary("villActList");
    if (!acts) return LocalReply::unknown();
    drawBadVillager(account);
    keepActs(account, *acts, seconds());
    return LocalReply::success();
}

// The game chooses the reward of an action. The server limits it to the most that the table allows at the
// player's level.
LocalReply setVillAct(LocalAccount& account, const Dictionary& parameters)
{
    Ref<Dictionary> action = dataManager()->getVillagerActionInfo(parameters.text("actId"));
    auto* reward = parameters.dictionary("reward");
    auto* today = account.root()->dictionary("villActList");
    auto open = Util::DodelimiterValue(today ? today->text("villAllList") : "", ',');
    if (!action || !reward || !holds(open, parameters.text("actId"))) return LocalReply::unknown();
    if (auto* wanted = action->dictionary("ReqItem")) {
        if (!account.take("inven", wanted->integer("ReqItemID"), 1)) return LocalReply::cantPay();
    }
    auto most = daily::rewardOf(action, parameters.integer("actBt"), account.user()->integer("lv"));
    if (std::string type = reward->text("rewardType"); type == std::string(1, most.currency))
        account.give(type, std::min(reward->integer("rewardCount"), most.amount));
    if (parameters.text("actId") == account.root()->text(kBadVillager)) account.root()->remove(kBadVillager);
    const int64_t made = today->integer64("villActTime");
    if (auto* acts = parameters.dictionary("villActList")) keepActs(account, *acts, made);
    return LocalReply::success();
}

// Collects what visitors have left with one of the player's villagers, or with all of them for hearts.
LocalReply rewardVillagerTouch(LocalAccount& account, const Dictionary& parameters)
{
    bool bulk = parameters.text("mode") == "atonce";
    int price = bulk ? dataManager()->getCashInfo(CashInfo::kCollectAllHearts) : 0;
    if (account.has("H") < price) return LocalReply::cantPay();
    int collected = 0, hearts = 0;
    for (auto& villager : all<Dictionary>(account.root()->array("villagerInfo"))) {
        int left = villager->integer("tCnt") - villager->integer("aCnt");
        if (left < 1 || (!bulk && villager->text("villager") != parameters.text("touchVillager"))) continue;
        if (collected++ == 0) account.pay("H", price);
        account.give(villager->text("rewardType"), villager->integer("rewardCnt"));
        hearts += villager->integer("rewardCnt");
        villager->set("aCnt", villager->text("tCnt"));
    }
    return LocalReply::success(record({{"count", hearts}}));
}

LocalReply wardrobeReply(LocalAccount& account, const std::string& cloth)
{
    auto owned = LocalAccount::list(account.user(), kWardrobe)->copy();
    return LocalReply::success(record({{kWardrobe, owned}, {"clothSeq", cloth}}));
}

LocalReply buyCloth(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("clothSeq");
    auto cloth = clothes(id);
    if (!cloth || cloth->boolean("default") || cloth->integer("buycash") < 1) return LocalReply::unknown();
    const Currency currency = Coding::kBuyType.decode(cloth->integer("buytype")).value_or(Currency::Hearts);
    if (!account.pay(std::string(Coding::kLetter.encode(currency)), cloth->integer("buycash")))
        return LocalReply::cantPay();
    account.put(kWardrobe, toInt(id), 1);
    return wardrobeReply(account, id);
}

LocalReply sellCloth(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("clothSeq");
    auto cloth = clothes(id);
    auto* wearer = cloth ? findRecord(account.list("villagerInfo"), "clothSeq", id) : nullptr;
    if (!cloth || !cloth->boolean("sellable") || (wearer && account.count(kWardrobe, toInt(id)) < 2))
        return LocalReply::unknown();
    if (!account.take(kWardrobe, toInt(id), 1)) return LocalReply::cantPay();
    account.give("G", cloth->integer("sellcash"));
    return wardrobeReply(account, id);
}

LocalReply changeCloth(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("clothSeq");
    auto cloth = clothes(id);
    moveIn(account);
    auto* villager =
        findRecord(account.root()->array("villagerInfo"), "villager", parameters.text("villager"));
    if (!cloth || !villager || cloth->text("villid") != parameters.text("villager"))
        return LocalReply::unknown();
    if (!cloth->boolean("default") && !account.count(kWardrobe, toInt(id))) return LocalReply::cantPay();
    villager->set("clothSeq", id);
    auto data = make<Dictionary>();
    writeVillagers(account, *data);
    return LocalReply::success(data);
}

}  // namespace

bool hasVillager(LocalAccount& account, const std::string& id)
{
    return findRecord(account.list("villagerInfo"), "villager", id) != nullptr;
}

void giveVillager(LocalAccount& account, const std::string& id)
{
    if (!hasVillager(account, id)) account.list("villagerInfo")->add(newVillager(id));
}

void writeVillagers(LocalAccount& account, Dictionary& data, bool drawsActions)
{
    moveIn(account);
    receiveVisitor(account);
    if (drawsActions && drawBadVillager(account)) makeDaysList(account);
    auto villagers = make<Array>();
    for (auto& villager : all<Dictionary>(account.list("villagerInfo"))) villagers->add(villager->copy());
    data.set("villagerInfo", villagers);
    data.set(kWardrobe, LocalAccount::list(account.user(), kWardrobe)->copy());
    data.set("villagerBuff", account.clothesBuffs());
    if (auto* acts = account.root()->dictionary("villActList")) data.set("villActList", acts->copy());
}

void addVillagerActs(LocalActs& acts)
{
    acts["setVillAct"] = setVillAct;
    acts["rewardVillagerTouch"] = rewardVillagerTouch;
    acts["villagerOnOff"] = villagerOnOff;
    acts["setVillActList"] = setVillActList;
    acts["buyCloth"] = buyCloth;
    acts["sellCloth"] = sellCloth;
    acts["changeCloth"] = changeCloth;
}
