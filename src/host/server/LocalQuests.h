#pragma once

#include "data/Prelude.h"

// The villagers' quests and the weekly missions, from assets/server/quests.json. "level" and "after": the
// quest opens at this level, once the quest "after" was rewarded. "hours": its time limit, counted from its
// opening. "week": the weekly chain that the mission belongs to; each week has the next chain.
namespace local_quests {

std::vector<Ref<Dictionary>> all();  // by number, with only the current week's missions
bool exists(int id);                 // also true for a mission of another week
Dictionary* find(int id);
Dictionary* article(const Dictionary* quest, int number);  // null when the quest has no such task
bool isWeekly(const Dictionary* quest);
int64_t endOfWeek();  // in seconds
// A copy with its texts, and with numbered tasks and rewards.
Ref<Dictionary> withTexts(const Dictionary* quest);

}  // namespace local_quests
