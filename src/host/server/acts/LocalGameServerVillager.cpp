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

// Who lives in town, what they wear and what they ask for.

namespace {

Ref<Dictionary> clothes(const std::string& id)
{
    Ref<Dictionary> table = dataManager()->getVilBuffList();
    return Ref<Dictionary>(table ? table->dictionary(id) : nullptr);
}

constexpr auto kWardrobe = LocalAccount::kWardrobe;
constexpr const char* kBadVillager = "badVillager";  // the action that catches the one who is in town

// Once a day a neighbour comes by and touches one of the villagers; every fourth day until its gauge is full.
void receiveVisitor(LocalAccount& account)
{
    constexpr int kTouches = 3, kFullGauge = 10, kFullEvery = 4;
    auto villagers = all<Dictionary>(account.list("villagerInfo"));
    std::erase_if(villagers, [](auto& villager) {
        return !villager->boolean("flag") || villager->integer("tCnt") != villager->integer("aCnt");
    });
    bool met = account.root()->has("villActList");  // the player has seen them with their own wishes
    if (villagers.empty() || !met || !account.spendDaily("touch", 1)) return;

    int day = account.user()->integer("dailyCnt");
    auto& from = localNeighbours()[Random::below(uint32_t(localNeighbours().size()))];
    int touches = day % kFullEvery == 0 ? kFullGauge : kTouches;
    auto visit = record({{"fuid", from.id()},
                         {"fpic", from.photo()},
                         {"flv", from.level},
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

// The first three come with the end of the tutorial, the others when a town has what they like.
void moveIn(LocalAccount& account)
{
    if (account.user()->integer("tutorial") < TutorialStep::kFinished) return;
    IdList due{"700002", "700003", "700004"};
    Ref<Dictionary> rules = dataManager()->getVillagersAppearInfo();
    for (auto& town : all<Dictionary>(account.user()->array("town"))) {
        AppearanceCounts counts(rules);
        for (auto& object : placed::summaries(town)) counts.count(object.id, 1);
        std::ranges::copy(counts.satisfied(), std::back_inserter(due));
    }
    for (auto& id : due) giveVillager(account, id);
}

// The game sends who is switched on. Who lives here, and the rest of their records, the server knows itself.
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

// The day's acts arrive as lists and go back as texts with ",". The game's lists know a bad villager only
// after a reload, so until it is caught the server puts it in front.
void keepActs(LocalAccount& account, IdList actions, IdList offered)
{
    const std::string bad = account.root()->text(kBadVillager);
    auto kept = record({{"badCount", bad.empty() ? 0 : 1}, {"villActTime", serverTime()}});
    for (auto [key, list] : {std::pair("villAllList", &actions), std::pair("villCurrentList", &offered)}) {
        std::erase(*list, bad);
        std::string ids = bad;
        for (auto& id : *list) ids += (ids.empty() ? "" : ",") + id;
        kept->set(key, ids);
    }
    account.root()->set("villActList", kept);
}

void keepActs(LocalAccount& account, const Dictionary& acts)
{
    keepActs(account, idsOf(acts.array("villAllList")), idsOf(acts.array("villCurrentList")));
}

bool hasWitheredCrop(const LocalAccount& account)
{
    auto towns = all<Dictionary>(account.user()->array("town"));
    return !towns.empty() &&
           std::ranges::any_of(placed::summaries(towns.front()), &placed::Summary::isWitheredCrop);
}

// A withered crop draws a bad villager when a new day begins. Returns whether one has come just now.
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

// Left to the game, the new day's list would take no bad villager.
void makeDaysList(LocalAccount& account)
{
    daily::Draw draw{.villagers = {}, .level = account.user()->integer("lv")};
    for (auto& villager : all<Dictionary>(account.list("villagerInfo"))) {
        if (villager->boolean("flag")) draw.villagers.push_back(villager->text("villager"));
    }
    draw.picks = daily::actionCount(int(draw.villagers.size()));
    IdList actions = daily::pickActions(draw);
    keepActs(account, actions, daily::firstOffered(actions));
}

LocalReply setVillActList(LocalAccount& account, const Dictionary& parameters)
{
    auto* acts = parameters.dictionary("villActList");
    if (!acts) return LocalReply::unknown();
    drawBadVillager(account);
    keepActs(account, *acts);
    return LocalReply::success();
}

// The game has chosen the reward from its table; it may not exceed what the table can give at this level.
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
    if (auto* acts = parameters.dictionary("villActList")) keepActs(account, *acts);
    return LocalReply::success();
}

// What a visitor of the player's own town has left with its villagers; in bulk every one of them.
LocalReply rewardVillagerTouch(LocalAccount& account, const Dictionary& parameters)
{
    bool bulk = parameters.text("mode") == "atonce";
    int price = bulk ? dataManager()->getCashInfo(CashInfo::kCollectAllHearts) : 0;
    if (account.has("H") < price) return LocalReply::cantPay();
    int collected = 0;
    for (auto& villager : all<Dictionary>(account.root()->array("villagerInfo"))) {
        int left = villager->integer("tCnt") - villager->integer("aCnt");
        if (left < 1 || (!bulk && villager->text("villager") != parameters.text("touchVillager"))) continue;
        if (collected++ == 0) account.pay("H", price);
        account.give(villager->text("rewardType"), villager->integer("rewardCnt"));
        villager->set("aCnt", villager->text("tCnt"));
    }
    return LocalReply::success(record({{"count", collected}}));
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

void writeVillagers(LocalAccount& account, Dictionary& data)
{
    moveIn(account);
    receiveVisitor(account);
    if (drawBadVillager(account)) makeDaysList(account);
    auto villagers = make<Array>();
    for (auto& villager : all<Dictionary>(account.list("villagerInfo"))) villagers->add(villager->copy());
    data.set("villagerInfo", villagers);
    data.set(kWardrobe, LocalAccount::list(account.user(), kWardrobe)->copy());
    data.set("villagerBuff", account.clothesBuffs());
    if (auto* acts = account.root()->dictionary("villActList")) data.set("villActList", acts->copy());
}

void addVillagerActs(LocalActs& acts)
{
    addAppliedActs(acts, {{"setVillAct", setVillAct}, {"rewardVillagerTouch", rewardVillagerTouch}});
    acts["villagerOnOff"] = villagerOnOff;
    acts["setVillActList"] = setVillActList;
    acts["buyCloth"] = buyCloth;
    acts["sellCloth"] = sellCloth;
    acts["changeCloth"] = changeCloth;
}
