#pragma once

#include <string>
#include <vector>

#include "data/Prelude.h"

using IdList = std::vector<std::string>;

// "ActType" of the action table.
namespace ActType {
inline constexpr int kRequest = 1, kPat = 3, kTalk = 5, kCatch = 6;
}

// The rules by which the villagers' wishes of a day are drawn from the tables, and what they pay.
namespace daily {

int typeOf(const std::string& action);              // 0 for an action that the table lacks
std::string villagerOf(const std::string& action);  // empty for an action that the table lacks
IdList actionsOfType(int type);

bool isNewDay(int64_t listMadeMs, int64_t nowMs);
// The number of daily actions in a town with this many villagers. For more villagers than the table lists it
// returns `before`.
int actionCount(int villagers, int before = 0);
int offeredAtOnce();  // the largest int when the table has no limit

struct Draw {
    IdList villagers;
    int level = 0, picks = 0;
    // At home, a due bad villager takes the place of one action; then this becomes false.
    bool badVillagerDue = false;
    bool atHome = true;
};
IdList pickActions(Draw& draw);  // every villager gets an action before one gets a second
IdList firstOffered(const IdList& actions);

int levelBonus(const std::string& rewardCode, int level);

// The reward for an answer (1 or 2) to a villager.
struct Reward {
    std::string code, line;  // `code` is "G1" to "G3", "E1" to "E3" or "H"; `line` is what the villager says
    char currency = 0;       // 'G', 'E' or 'H'; 0 for no reward
    int amount = 0;          // includes the bonus for the player's level
};
Reward rewardOf(const Dictionary* action, int answer, int level);

}  // namespace daily

IdList idsOf(const Array* texts);
inline IdList idsOf(const Ref<Array>& texts) { return idsOf(texts.get()); }
Ref<Array> arrayOf(const IdList& ids);
inline bool hasId(const IdList& ids, const std::string& id) { return std::ranges::count(ids, id) > 0; }
bool eraseFirst(IdList& ids, const std::string& id);  // returns false when the list lacks the id
