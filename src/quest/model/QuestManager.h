#pragma once

#include "data/util/Field.h"
#include "quest/model/QuestGain.h"
#include "quest/model/THQuest.h"

// The player's quests and weekly missions. Whoever lets the player do something asks `checkUserAction`, then
// `updateQuest`, and sends the records that come back with its request or through
// UserStateManager::requestQuestInfo. The weekly missions are a chain at the end of the list: they open one
// after the other and end together.
class QuestManager : public Object {
    FIELD(int, WeekEventCnt, -1);                     // where the weekly missions begin; -1: there are none
    FIELD(bool, IsAniNewWeeklyQuestComplete, false);  // a mission's reward was just taken
    FIELD(bool, IsRewardLevelUP, false);              // … and brings a level
    FIELD(bool, IsCheck, false);
    FIELD(bool, ExistCompletedQuest, false);  // a weekly mission waits for its reward to be taken
    FIELD(bool, IsReportReply, false);        // the next quests come with the reply to a report

public:
    static QuestManager* shareInstance() { return single<QuestManager>(); }

    std::vector<Ref<THQuest>> getQuests() const;  // none during the tutorial
    std::vector<Ref<THQuest>> getQuests(int town) const;
    int getCount() const { return static_cast<int>(quests_.size()); }
    THQuest* getQuestsIndex(int index) const;
    THQuest* findQuest(int id) const;
    bool existQuest(int id) const { return findQuest(id) != nullptr; }
    void addQuest(const Dictionary* quest);
    void removeQuest(int id);
    void setQuestData(const Array* quests);  // merges a reply's quests into the known ones
    void reset();

    // --- What the player does
    bool checkUserAction(ARTICLE_CODE code, int objectId) const;
    Ref<Array> updateQuest(ARTICLE_CODE code, int objectId, int amount);  // the records of what changed
    // What the records of a request have counted ahead of its reply, and back again when it is refused.
    std::vector<QuestGain> takeGains(const Array* records);
    void undo(const std::vector<QuestGain>& gains);
    void updateQuest();                        // reports progress that is derived from the towns
    void questAction(int quest, int article);  // opens the web page of a task

    // --- Weekly missions
    THQuest* getFirstWeekQuest() const { return getQuestsIndex(getWeekEventCnt()); }
    int getWeeklyProgressIndex() const;  // counted from the first mission; -1: none goes on
    bool getWeekAllClearReward() const;
    bool getWeeklyQuestExpire();
    void weeklyQuestExpireCheck();
    void removeAllWeeklyQuest();

private:
    enum class Report { Always, Once };

    void merge(const Dictionary* quest);
    void findWeeklyQuests();
    bool isClosed(const THQuest& quest) const;
    Ref<Dictionary> advance(THQuest& quest, ARTICLE_CODE code, int objectId, int amount);
    void deriveFromTowns(Report report);

    std::vector<Ref<THQuest>> quests_;
};
