#pragma once

#include "data/Prelude.h"

// The stories that the villagers tell and the missions of the week, from assets/server/quests.json.
// "level", "after": a quest opens at this level, once that quest was rewarded. "hours": it ends so long after
// it has opened. "week": the weekly chain that it belongs to; the chains take turns.
namespace local_quests {

std::vector<Ref<Dictionary>> all();  // by number; of the weekly missions only this week's
bool exists(int id);                 // also in another week
Dictionary* find(int id);
Dictionary* article(const Dictionary* quest, int number);  // null when the quest has none of this number
bool isWeekly(const Dictionary* quest);
int64_t endOfWeek();                                 // seconds
Ref<Dictionary> withTexts(const Dictionary* quest);  // a copy, its tasks and rewards numbered

}  // namespace local_quests
