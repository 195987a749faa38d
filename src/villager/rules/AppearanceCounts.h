#pragma once

#include "villager/rules/DailyActions.h"

// Counts the objects that villagers want to see in a town before they move in, and how many of them are still
// missing.
class AppearanceCounts {
public:
    struct Condition {
        int objectId, required, remaining;  // `remaining` is negative when the town has more than enough
    };

    AppearanceCounts() = default;
    explicit AppearanceCounts(const Dictionary* rules);  // villager id -> object id -> count

    void count(int objectId, int placed);  // `placed` is negative for removed objects
    IdList satisfied() const;
    std::vector<Condition> conditionsOf(const std::string& villager) const;

private:
    struct Wish {
        std::string villager;
        std::vector<Condition> conditions;
    };
    std::vector<Wish> wishes_;
};
