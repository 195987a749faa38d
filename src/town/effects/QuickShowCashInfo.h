#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Shows the cash that was paid to finish something at once, or the reward of a weekly quest.
class QuickShowCashInfo : public Node {
public:
    void initWithValue(int amount, PRODUCT_TYPE currency);
    // The quest window removes this node.
    void initWeeklyQuestWithValue(const std::string& text, REWARD_CODE reward);
};
