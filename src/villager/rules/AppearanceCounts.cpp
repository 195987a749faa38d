/*
 * Keeps a list of wanted objects for each villager and lowers the missing numbers as objects are
 * counted.
 */
#include "villager/rules/AppearanceCounts.h"

#include "data/util/Bounds.h"

AppearanceCounts::AppearanceCounts(const Dictionary* rules)
{
    if (!rules) return;
    for (auto& [villager, value] : *rules) {
        auto* objects = as<Dictionary>(value);
        if (!objects) continue;
        // A villager whose list is empty is kept too, and satisfied() then includes that villager,
        // since no condition is open.
        wishes_.push_back({villager, {}});
        for (auto& [object, count] : *objects)
            wishes_.back().conditions.push_back({toInt(object), toInt(textOf(count)), toInt(textOf(count))});
    }
}

void AppearanceCounts::count(int objectId, int placed)
{
    for (auto& wish : wishes_) {
        for (auto& condition : wish.conditions) {
            // With 3 required, placing 2 leaves 1 and placing 2 more leaves -1. Removing 2 brings
            // it back to 1, which is why it isn't cut at 0.
            if (condition.objectId == objectId)
                condition.remaining = boundedDifference(condition.remaining, placed);
        }
    }
}

IdList AppearanceCounts::satisfied() const
{
    IdList villagers;
    for (auto& [villager, conditions] : wishes_) {
        if (std::ranges::all_of(conditions, [](auto& condition) { return condition.remaining < 1; }))
            villagers.push_back(villager);
    }
    return villagers;
}

std::vector<AppearanceCounts::Condition> AppearanceCounts::conditionsOf(const std::string& villager) const
{
    // Returns a copy, which is empty for an unknown villager.
    auto wish = std::ranges::find(wishes_, villager, &Wish::villager);
    return wish == wishes_.end() ? std::vector<Condition>() : wish->conditions;
}
