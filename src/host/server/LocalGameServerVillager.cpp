/*
 * Keeps the villagers of a LocalAccount with their clothes, their daily acts and the gifts
 * visitors leave with them. addVillagerActs enters the handlers in the table of acts, and
 * writeVillagers writes the whole state for a reply. The handlers share the list "villagerInfo",
 * the wardrobe of the user and "villActList", which holds the acts that setVillAct accepts. A gift
 * passes from receiveVisitor, called by writeVillagers, through a villager's record to
 * rewardVillagerTouch, which pays it out.
 */
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// Who lives in town, what they wear and what they ask for.

namespace {

// Gives null when the table is missing or has no such id; the callers refuse the request then.
Ref<Dictionary> clothes(const std::string& id)
{
    Ref<Dictionary> table = dataManager()->getVilBuffList();
    return Ref<Dictionary>(table ? table->dictionary(id) : nullptr);
}

constexpr auto kWardrobe = LocalAccount::kWardrobe;

// Once a day a neighbour comes by and leaves something with one of the villagers.
void receiveVisitor(LocalAccount& account)
{
    auto& everybody = localNeighbours();
    for (auto& villager : all<Dictionary>(account.list("villagerInfo"))) {
        // A villager who is away, or whose last gift hasn't been collected, is passed over.
        // Otherwise a new gift would overwrite the old one. A new record has 0 in both counts and
        // so is free for a visitor.
        if (!villager->boolean("flag") || villager->integer("tCnt") != villager->integer("aCnt")) continue;
        // Spent only when a villager can receive the gift, so a day on which nobody can isn't
        // lost.
        if (!account.spendDaily("touch", 1)) return;
        auto& from = everybody[Random::below(static_cast<uint32_t>(everybody.size()))];
        for (auto& [key, value] :
             std::initializer_list<std::pair<const char*, std::string>>{{"fuid", from.id()},
                                                                        {"fpic", from.photo()},
                                                                        {"flv", std::to_string(from.level)},
                                                                        {"tCnt", "3"},
                                                                        {"aCnt", "0"},
                                                                        {"rewardType", "H"},
                                                                        {"rewardCnt", "3"}}) {
            // Only the fields of the visit are replaced; the villager's clothes and flag stay as
            // they were.
            villager->set(key, value);
        }
        return;
    }
}

Ref<Dictionary> newVillager(const std::string& id)
{
    return record({{"villager", id},
                   {"flag", false},
                   {"clothSeq", 0},
                   {"tCnt", 0},
                   {"aCnt", 0},
                   {"fuid", ""},
                   {"fpic", ""},
                   {"rewardType", ""},
                   {"rewardCnt", 0}});
}

// The game sends who is here; the rest of their records is the server's.
LocalReply villagerOnOff(LocalAccount& account, const Dictionary& parameters)
{
    if (auto* villagers = parameters.array("villagerInfo")) {
        // The new list holds just the villagers that were sent, so the record of one left out is
        // dropped with its clothes and any gift.
        auto kept = make<Array>();
        for (auto& sent : all<Dictionary>(villagers)) {
            std::string id = sent->text("villager");
            // Held by a Ref, since the old list is replaced below while the record lives on in the
            // new one.
            Ref<Dictionary> villager = findRecord(account.root()->array("villagerInfo"), "villager", id);
            if (!villager) villager = newVillager(id);
            // The flag is the only field taken from the game for a villager already known.
            villager->set("flag", sent->text("flag"));
            // A villager sent twice still gets only one entry. sellCloth relies on this.
            if (!findRecord(kept, "villager", id)) kept->add(villager);
        }
        account.root()->set("villagerInfo", kept);
    }
    auto data = make<Dictionary>();
    writeVillagers(account, *data);
    return LocalReply::success(data);
}

// The day's acts: sent as lists, returned as texts with ",".
void keepActs(LocalAccount& account, const Dictionary& acts)
{
    auto kept = make<Dictionary>();
    for (const char* key : {"villAllList", "villCurrentList"}) {
        // Starts from the value as text and appends the items of a list, if there is one. The list
        // 3, 5, 8 becomes "3,5,8", with no comma in front of the first.
        std::string ids = acts.text(key);
        for (auto& id : all<String>(acts.array(key))) ids += (ids.empty() ? "" : ",") + id->get();
        kept->set(key, ids);
    }
    kept->set("badCount", acts.text("badCount"));
    kept->set("villActTime", serverTime());
    // Replaces the day's lists as a whole; nothing is merged with what was kept before.
    account.root()->set("villActList", kept);
}

LocalReply setVillActList(LocalAccount& account, const Dictionary& parameters)
{
    auto* acts = parameters.dictionary("villActList");
    if (!acts) return LocalReply::unknown();
    keepActs(account, *acts);
    return LocalReply::success();
}

// The game has chosen the reward from its table; it may not exceed what the table can give at this level.
LocalReply setVillAct(LocalAccount& account, const Dictionary& parameters)
{
    Ref<Dictionary> action = dataManager()->getVillagerActionInfo(parameters.text("actId"));
    auto* reward = parameters.dictionary("reward");
    auto* offered = action ? action->dictionary("Reward") : nullptr;
    auto* today = account.root()->dictionary("villActList");
    // Without stored lists the text is empty, so no act is open until keepActs has run.
    auto open = Util::DodelimiterValue(today ? today->text("villCurrentList") : "", ',');
    // The act must be in the table with a reward and must be one of the current ones. All this is
    // checked before an item is taken.
    if (!offered || !reward || !holds(open, parameters.text("actId"))) return LocalReply::unknown();
    if (auto* wanted = action->dictionary("ReqItem")) {
        if (!account.take("inven", wanted->integer("ReqItemID"), 1)) return LocalReply::cantPay();
    }
    bool second = parameters.text("actBt") == "2";
    // Only the first letter of the table's type counts, as account.give and the comparison below
    // use one-letter codes.
    std::string type = offered->text(second ? "Rew2Type" : "Rew1Type").substr(0, 1);
    int level = account.user()->integer("lv"), value = offered->integer(second ? "Rew2Val" : "Rew1Val");
    constexpr double kGold = 0.102030404, kExperience = 0.0612182431;
    // Hearts get no bonus. At level 10 the factor is 10 * 188 = 1880, which gives 191 for "G" and
    // 115 for the other types once the fraction is cut off. The product is largest at level 99.
    double bonus = type == "H" ? 0 : level * (198 - level) * (type == "G" ? kGold : kExperience);
    if (type == reward->text("rewardType")) {
        // With a table value of 50 at level 10, "G" is capped at 50 + 191 = 241: a count of 300
        // gives 241, a count of 100 gives 100.
        account.give(type, std::min(reward->integer("rewardCount"), value + static_cast<int>(bonus)));
    }
    // Has to follow the check above, which needs the lists from before this act. The next act is
    // checked against the new ones.
    if (auto* acts = parameters.dictionary("villActList")) keepActs(account, *acts);
    return LocalReply::success();
}

// What a visitor of the player's own town has left with its villagers; in bulk every one of them.
LocalReply rewardVillagerTouch(LocalAccount& account, const Dictionary& parameters)
{
    constexpr int kHeartsOfAll = 13;
    bool bulk = parameters.text("mode") == "atonce";
    if (bulk && !account.pay("H", dataManager()->getCashInfo(kHeartsOfAll))) return LocalReply::cantPay();
    int collected = 0;
    for (auto& villager : all<Dictionary>(account.root()->array("villagerInfo"))) {
        int left = villager->integer("tCnt") - villager->integer("aCnt");
        // Nothing is left once both counts are equal, so a gift can't be collected twice.
        if (left < 1 || (!bulk && villager->text("villager") != parameters.text("touchVillager"))) continue;
        // The reward is given once, not once per touch: a gift from receiveVisitor has 3 touches
        // and brings 3 "H" in all.
        account.give(villager->text("rewardType"), villager->integer("rewardCnt"));
        villager->set("aCnt", villager->text("tCnt"));
        ++collected;
    }
    return LocalReply::success(record({{"count", collected}}));
}

// The common reply to buying and selling: the whole wardrobe after the change and the piece
// concerned.
LocalReply wardrobe(LocalAccount& account, const std::string& cloth)
{
    auto owned = LocalAccount::list(account.user(), kWardrobe)->copy();
    return LocalReply::success(record({{kWardrobe, owned}, {"clothSeq", cloth}}));
}

LocalReply buyCloth(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("clothSeq");
    auto cloth = clothes(id);
    // Default clothes aren't for sale, as changeCloth lets them be worn without owning them. A
    // price below 1 also means that the piece can't be bought.
    if (!cloth || cloth->boolean("default") || cloth->integer("buycash") < 1) return LocalReply::unknown();
    int type = cloth->integer("buytype");
    // Types other than 1 and 2 are paid in "H".
    const char* currency = type == 1 ? "G" : type == 2 ? "C" : "H";
    if (!account.pay(currency, cloth->integer("buycash"))) return LocalReply::cantPay();
    account.put(kWardrobe, toInt(id), 1);
    return wardrobe(account, id);
}

LocalReply sellCloth(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("clothSeq");
    auto cloth = clothes(id);
    // One wearer at most can exist, because changeCloth ties a piece to one villager and
    // villagerOnOff keeps each villager once.
    auto* wearer = cloth ? findRecord(account.list("villagerInfo"), "clothSeq", id) : nullptr;
    // Putting clothes on doesn't take them out of the wardrobe, so a worn piece needs a second one
    // before it can be sold. With two owned, one is sold and one remains for the wearer.
    if (!cloth || !cloth->boolean("sellable") || (wearer && account.count(kWardrobe, toInt(id)) < 2))
        return LocalReply::unknown();
    if (!account.take(kWardrobe, toInt(id), 1)) return LocalReply::cantPay();
    // The price is paid in "G", whatever the piece was bought with.
    account.give("G", cloth->integer("sellcash"));
    return wardrobe(account, id);
}

LocalReply changeCloth(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("clothSeq");
    auto cloth = clothes(id);
    auto* villager =
        findRecord(account.root()->array("villagerInfo"), "villager", parameters.text("villager"));
    // A piece fits only the villager named in its table entry.
    if (!cloth || !villager || cloth->text("villid") != parameters.text("villager"))
        return LocalReply::unknown();
    if (!cloth->boolean("default") && !account.count(kWardrobe, toInt(id))) return LocalReply::cantPay();
    villager->set("clothSeq", id);
    // The full state is sent, since the change also bears on the buffs that the clothes give.
    auto data = make<Dictionary>();
    writeVillagers(account, *data);
    return LocalReply::success(data);
}

}  // namespace

void writeVillagers(LocalAccount& account, Dictionary& data)
{
    // Comes first, so that a gift left just now is already in the copies below.
    receiveVisitor(account);
    auto villagers = make<Array>();
    for (auto& villager : all<Dictionary>(account.list("villagerInfo"))) villagers->add(villager->copy());
    data.set("villagerInfo", villagers);
    data.set(kWardrobe, LocalAccount::list(account.user(), kWardrobe)->copy());
    data.set("villagerBuff", account.clothesBuffs());
    // Left out of the reply as long as no acts have been stored.
    if (auto* acts = account.root()->dictionary("villActList")) data.set("villActList", acts->copy());
}

void addVillagerActs(LocalActs& acts)
{
    acts["villagerOnOff"] = villagerOnOff;
    acts["setVillActList"] = setVillActList;
    acts["setVillAct"] = setVillAct;
    acts["rewardVillagerTouch"] = rewardVillagerTouch;
    acts["buyCloth"] = buyCloth;
    acts["sellCloth"] = sellCloth;
    acts["changeCloth"] = changeCloth;
}
