#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// What finishing at once has cost, or what a weekly quest has paid.
class QuickShowCashInfo : public Node {
public:
    void initWithValue(int amount, PRODUCT_TYPE currency);
    void initWeeklyQuestWithValue(const std::string& text, REWARD_CODE reward);  // its window removes it
};
