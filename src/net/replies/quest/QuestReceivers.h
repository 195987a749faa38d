#pragma once

#include "net/replies/ActReceiver.h"

// The reward of a finished quest.
class QuestCompleteReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setWeeklyQuestId(int quest) { weeklyQuest_ = quest; }  // 0: not a weekly quest

private:
    void applySuccess() override;
    void give(const Dictionary* reward);

    int weeklyQuest_ = 0;
};

// The player has completed a quest's task by paying cash.
class CashPassReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
    void dropped() override;
};

// The mark of a weekly mission was stored.
class WeekBadgeReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
