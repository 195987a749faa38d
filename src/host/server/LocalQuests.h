#pragma once

#include "data/Prelude.h"

// The stories that the villagers tell, and the missions of every week, as replies tell them. "level" and
// "after" say when a quest opens: at this level, once that quest was done.
namespace local_quests {

Array* all();  // of Dictionary, by number
Dictionary* find(int id);
Dictionary* article(const Dictionary* quest, int number);  // null when the quest has none of this number
bool isWeekly(const Dictionary* quest);

}  // namespace local_quests
