/*
 * Declares the quest reward receiver. The weekly quest id has to be set before the reply arrives,
 * because setResult chooses its closing step by it.
 */
#pragma once

#include "net/replies/BaseReceiver.h"

// A finished quest's reward.
class QuestCompleteReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setWeeklyQuestId(int quest, int next)  // 0: not a weekly one
    {
        weeklyQuest_ = quest;
        nextQuest_ = next;
    }
    void setResult(const Dictionary* reply) override;

private:
    void give(const Dictionary* reward);

    int weeklyQuest_ = 0, nextQuest_ = 0;
};
