#pragma once

#include "villager/rules/DailyActions.h"

// What the villagers want to see in a town before they move in, and how much of it is still missing.
class AppearanceCounts {
public:
    struct Condition {
        int objectId, required, remaining;  // below 0: the town has more than enough
    };

    AppearanceCounts() = default;
    explicit AppearanceCounts(const Dictionary* rules);  // villager id -> object id -> count

    void count(int objectId, int placed);  // negative: taken away
    IdList satisfied() const;
    std::vector<Condition> conditionsOf(const std::string& villager) const;

private:
    struct Wish {
        std::string villager;
        std::vector<Condition> conditions;
    };
    std::vector<Wish> wishes_;
};
