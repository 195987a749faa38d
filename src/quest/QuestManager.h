#pragma once

#include "data/Prelude.h"

// The player's quests and weekly missions, and what counts for them.
class QuestManager : public Object {
public:
    static QuestManager* shareInstance() { return single<QuestManager>(); }
    bool checkUserAction(ARTICLE_CODE /*code*/, int /*objectId*/)
    {
        NOT_BUILT();
        return {};
    }
    Ref<Array> updateQuest(ARTICLE_CODE /*code*/, int /*objectId*/, int /*amount*/)
    {
        NOT_BUILT();
        return {};
    }  // the changes to report
    void questAction(int /*quest*/, int /*article*/) { NOT_BUILT(); }
    void removeQuest(int /*quest*/) { NOT_BUILT(); }
    void reset() { NOT_BUILT(); }
    Array* getQuests() const
    {
        NOT_BUILT();
        return {};
    }
    void removeAllWeeklyQuest() { NOT_BUILT(); }
    void setQuestData(Array* /*quests*/) { NOT_BUILT(); }
    void weeklyQuestExpireCheck() { NOT_BUILT(); }
    void updateQuests() { NOT_BUILT(); }
};
