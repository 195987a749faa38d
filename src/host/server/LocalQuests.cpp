/*
 * Looks up quests and weekly missions in the server's content and decides which of them are open
 * to the player now. An ordinary quest passes through unchanged, while a weekly mission shows only
 * when its "week" equals the current week's place in a cycle of three. The lookups return records
 * of the shared content; withTexts() makes the separate copy that may be altered for a reply.
 */
#include "host/server/LocalQuests.h"

#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/Records.h"

namespace {

// Day 0 was a Thursday, so day 4 was the first Monday.
constexpr int64_t kWeek = 7, kFirstMonday = 4;  // in days; 1970 began with a Thursday
constexpr int kWeeklyChains = 3;

// Days 4 to 10 are week 0, and day 11 begins week 1.
int64_t weekNumber() { return (dayNumber() - kFirstMonday) / kWeek; }

Dictionary* ofAnyWeek(int id) { return findRecord(localContent("quests"), "quest", std::to_string(id)); }

bool isOffered(const Dictionary* quest)
{
    // The chains are numbered from 0: week 5 offers chain 2, and week 6 offers chain 0 again.
    return !local_quests::isWeekly(quest) || quest->integer("week") == weekNumber() % kWeeklyChains;
}

}  // namespace

namespace local_quests {

std::vector<Ref<Dictionary>> all()
{
    // The leading :: is needed, as the plain name would mean this function itself. Erasing from
    // this vector leaves the content's own list as it was.
    auto quests = ::all<Dictionary>(localContent("quests"));
    std::erase_if(quests, [](auto& quest) { return !isOffered(quest); });
    return quests;
}

bool exists(int id) { return ofAnyWeek(id) != nullptr; }

Dictionary* find(int id)
{
    Dictionary* quest = ofAnyWeek(id);
    return quest && isOffered(quest) ? quest : nullptr;
}

Dictionary* article(const Dictionary* quest, int number)
{
    // Tasks count from 1 and the array from 0, so task 1 is at index 0.
    return number < 1 ? nullptr : quest->array("articles")->at<Dictionary>(number - 1);
}

bool isWeekly(const Dictionary* quest) { return quest->text("type") == "we"; }

// The start of the next Monday: for week 0 this is day 4 + 7 = 11.
int64_t endOfWeek() { return Clock::startOfDay(kFirstMonday + (weekNumber() + 1) * kWeek); }

Ref<Dictionary> withTexts(const Dictionary* quest)
{
    // The copy must be deep, because the loops below also write into the nested tasks, rewards and
    // actions, which would otherwise change the content for later requests.
    auto copy = quest->deepCopy();
    auto text = [&](const std::string& part) { return localText(quest->text("quest") + "." + part); };
    copy->set("title", text(isWeekly(quest) ? "task1" : "title"));
    copy->set("desc", text("desc"));
    copy->set("cmplt_desc", text("done"));
    for (int number = 0; auto& task : ::all<Dictionary>(copy->array("articles"))) {
        task->set("no", std::to_string(++number));
        task->set("title", text(formatText("task%d", number)));
    }
    for (int number = 0; auto& reward : ::all<Dictionary>(copy->array("rewards")))
        reward->set("no", std::to_string(++number));
    for (int number = 0; auto& action : ::all<Dictionary>(copy->array("cinema"))) {
        // Only actions of type "T" advance the count, so in the series T, other, T the two texts
        // are "line1" and "line2".
        if (action->text("act") == "T") action->set("text", text(formatText("line%d", ++number)));
    }
    return copy;
}

}  // namespace local_quests
