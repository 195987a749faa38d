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
std::string villagerOf(const std::string& action);  // empty for one
IdList actionsOfType(int type);

bool isNewDay(int64_t listMadeMs, int64_t nowMs);
// How many actions a town of so many villagers has. One that is larger than the table knows keeps `before`.
int actionCount(int villagers, int before = 0);
int offeredAtOnce();  // without a limit in the table: the largest int

struct Draw {
    IdList villagers;
    int level = 0, picks = 0;
    bool badVillagerDue = false;  // uses up one round of the draw at home, and is false afterwards
    bool atHome = true;
};
IdList pickActions(Draw& draw);  // every villager has a turn before one has a second
IdList firstOffered(const IdList& actions);

int levelBonus(const std::string& rewardCode, int level);

// What an answer (1 or 2) brings.
struct Reward {
    std::string code, line;  // "G1" to "G3", "E1" to "E3" or "H"; what the villager says
    char currency = 0;       // 'G', 'E' or 'H'; 0: nothing
    int amount = 0;          // the level's bonus included
};
Reward rewardOf(const Dictionary* action, int answer, int level);

}  // namespace daily

IdList idsOf(const Array* texts);
inline IdList idsOf(const Ref<Array>& texts) { return idsOf(texts.get()); }
Ref<Array> arrayOf(const IdList& ids);
inline bool hasId(const IdList& ids, const std::string& id) { return std::ranges::count(ids, id) > 0; }
bool eraseFirst(IdList& ids, const std::string& id);  // false: it isn't there
