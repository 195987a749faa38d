/*
 * Draws the villagers' actions for a day and works out what an answer to them pays. pickActions
 * gets its candidates from candidatesOf and draws from them at random, villager by villager;
 * firstOffered cuts a list down to the number offered at once. The functions hold no state between
 * calls: they look the tables up in the data manager, and a draw's settings are in Draw, which
 * pickActions may change.
 */
#include "villager/rules/DailyActions.h"

#include <cmath>
#include <limits>
#include <set>

#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/Clock.h"

namespace daily {

namespace {

// Action types that tables may still contain, but no villager can show.
constexpr int kRetiredTypes[] = {2, 4};

bool isRetired(int type) { return std::ranges::count(kRetiredTypes, type) > 0; }

IdList allActions()
{
    Ref<Dictionary> table = dataManager()->getVillagerActionList();
    IdList ids;
    // The ids are the numbers from 1 to the size of the table, as texts. Numbers without an entry
    // are skipped.
    for (int i = 1; table && i <= table->count(); ++i) {
        if (table->dictionary(std::to_string(i))) ids.push_back(std::to_string(i));
    }
    return ids;
}

IdList candidatesOf(const Draw& draw)
{
    IdList candidates;
    for (auto& id : allActions()) {
        Ref<Dictionary> action = dataManager()->getVillagerActionInfo(id);
        // A due bad villager's actions come in here without a check of the level or of the
        // villagers in town.
        if (draw.badVillagerDue && typeOf(id) == ActType::kCatch) candidates.push_back(id);
        if (!action->has("ReqLv") || action->integer("ReqLv") > draw.level) continue;
        // An action is added once for each time its villager is in the list, so a villager listed
        // twice has twice the chance. A villager who isn't listed adds nothing.
        candidates.insert(candidates.end(), size_t(std::ranges::count(draw.villagers, villagerOf(id))), id);
    }
    return candidates;
}

}  // namespace

int typeOf(const std::string& action)
{
    Ref<Dictionary> entry = dataManager()->getVillagerActionInfo(action);
    return entry ? entry->integer("ActType") : 0;
}

std::string villagerOf(const std::string& action)
{
    Ref<Dictionary> entry = dataManager()->getVillagerActionInfo(action);
    return entry ? entry->text("VilID") : "";
}

IdList actionsOfType(int type)
{
    IdList ids = allActions();
    std::erase_if(ids, [type](auto& id) { return typeOf(id) != type; });
    return ids;
}

bool isNewDay(int64_t listMadeMs, int64_t nowMs)
{
    // This is 24 hours and 999 ms, so a list counts as too old once 86,401 full seconds have
    // passed. Then the hour no longer matters.
    constexpr int64_t kDayMs = 86'400'999;
    if (listMadeMs <= 0 || nowMs - listMadeMs > kDayMs) return true;
    auto then = Clock::calendar(listMadeMs / 1000), now = Clock::calendar(nowMs / 1000);
    if (then.year == now.year && then.month == now.month && then.day == now.day) return false;
    // On a later date the list still holds until the reset hour. With a reset at 5, a list made at
    // 22:00 is kept at 3:00 and is renewed from 5:00 on.
    return now.hour >= dataManager()->getVillActResetTime();
}

int actionCount(int villagers, int before)
{
    Ref<Dictionary> table = dataManager()->getVilagerActCountList();
    int last = 0;
    for (int i = 1; table && i < table->count(); ++i) {  // the table also has the entry "MaxCount"
        Dictionary* row = table->dictionary(std::to_string(i));
        if (!row) continue;
        last = row->integer("ActCount");
        // The rows must be in rising order of VilCount, as the first one that is large enough
        // wins. With rows for 5 and 10 villagers, 7 villagers get the count of the second row.
        if (row->integer("VilCount") >= villagers) return last;
    }
    // Past the last row the former count stays. Without one, that is with 0, the count of the last
    // row read is used.
    return before ? before : last;
}

int offeredAtOnce()
{
    Ref<Dictionary> table = dataManager()->getVilagerActCountList();
    return table && table->has("MaxCount") ? table->integer("MaxCount") : std::numeric_limits<int>::max();
}

IdList pickActions(Draw& draw)
{
    const IdList candidates = candidatesOf(draw);
    auto isPickable = [&draw](const std::string& id) {
        return !isRetired(typeOf(id)) && (typeOf(id) != ActType::kCatch || draw.badVillagerDue);
    };
    IdList pool = candidates, picked;
    std::set<std::string> hadTheirTurn;
    for (int left = draw.picks; left > 0;) {
        // Refills the pool when each villager in it has had a turn. Actions already picked are
        // left out, so none is picked twice.
        if (pool.empty()) {
            std::ranges::copy_if(candidates, std::back_inserter(pool),
                                 [&](auto& id) { return isPickable(id) && !hasId(picked, id); });
        }
        // Nothing is left to pick, so the result can be shorter than `picks`.
        if (pool.empty()) break;

        std::string action = pool[Random::below(uint32_t(pool.size()))];
        if (isPickable(action) && draw.badVillagerDue && draw.atHome) {
            // Only the server brings a bad villager into the day's list.
            if (auto bad = std::ranges::find(pool, ActType::kCatch, typeOf); bad != pool.end()) action = *bad;
            draw.badVillagerDue = false;
        } else if (isPickable(action)) {
            if (!draw.badVillagerDue) picked.push_back(action);
            --left;
        }
        hadTheirTurn.insert(villagerOf(action));
        // Takes out the other actions of the villagers who had a turn. The set isn't cleared, so
        // after the first round a single draw empties the pool and the next step refills it. With
        // three villagers who have enough plain actions, the first three picks go to different
        // villagers, and later ones may go to anyone.
        std::erase_if(pool, [&](auto& id) { return hadTheirTurn.contains(villagerOf(id)); });
    }
    return picked;
}

IdList firstOffered(const IdList& actions)
{
    // The limit is clamped to the size of the list, so a large limit returns the whole list and a
    // negative one an empty list.
    return {actions.begin(), actions.begin() + std::clamp(offeredAtOnce(), 0, int(actions.size()))};
}

int levelBonus(const std::string& rewardCode, int level)
{
    constexpr float kGold = 0.102030404f, kExperience = 0.0612182431f;
    constexpr struct {
        std::string_view code;
        float rate, share;
    } kBonuses[] = {{"G1", kGold, 1},       {"G2", kGold, 0.75f},       {"G3", kGold, 0.5f},
                    {"E1", kExperience, 1}, {"E2", kExperience, 0.75f}, {"E3", kExperience, 0.5f}};
    for (auto& [code, rate, share] : kBonuses) {
        // The bonus rises up to level 99 and falls after it. At level 10 the product is 10 * 188 =
        // 1880, which gives 191 for "G1" and, with the share of 0.75, 143 for "G2". Fractions are
        // dropped.
        if (code == rewardCode) return int(std::floor(float(level * (198 - level)) * rate * share));
    }
    return 0;
}

Reward rewardOf(const Dictionary* action, int answer, int level)
{
    const Dictionary* rewards = action ? action->dictionary("Reward") : nullptr;
    if (!rewards) return {};
    // Any answer other than 1 counts as the second.
    int n = answer == 1 ? 1 : 2;
    Reward reward{rewards->text(formatText("Rew%dType", n)), rewards->text(formatText("RewScript%d", n))};
    std::string value = formatText("Rew%dVal", n);
    // For another code, or without a value, the code and the line are still returned, but currency
    // and amount stay 0. A value of 40 with "E2" at level 10 gives 'E' and 40 + 86 = 126. "H" gets
    // no bonus.
    if (rewards->has(value) && hasId({"G1", "G2", "G3", "E1", "E2", "E3", "H"}, reward.code)) {
        reward.currency = reward.code.front();
        reward.amount = rewards->integer(value) + levelBonus(reward.code, level);
    }
    return reward;
}

}  // namespace daily

IdList idsOf(const Array* texts)
{
    IdList ids;
    for (auto& id : all<String>(texts)) ids.push_back(id->get());
    return ids;
}

Ref<Array> arrayOf(const IdList& ids)
{
    auto texts = make<Array>();
    for (auto& id : ids) texts->add(id);
    return texts;
}

bool eraseFirst(IdList& ids, const std::string& id)
{
    // With duplicates just the first one goes, and the others keep their order.
    auto found = std::ranges::find(ids, id);
    if (found == ids.end()) return false;
    ids.erase(found);
    return true;
}
