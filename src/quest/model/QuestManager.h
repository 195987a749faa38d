#pragma once

#include "data/util/Field.h"
#include "quest/model/QuestGain.h"
#include "quest/model/THQuest.h"

// The player's quests and weekly missions. Code that carries out a player's action calls `checkUserAction`,
// then `updateQuest`, and sends the returned records with its own request or through
// UserStateManager::requestQuestInfo. The weekly missions are at the end of the list. They open one after the
// other and expire together.
class QuestManager : public Object {
    FIELD(int, WeekEventCnt, -1);                     // index of the first weekly mission; -1: there are none
    FIELD(bool, IsAniNewWeeklyQuestComplete, false);  // the reward of a weekly mission was just collected
    FIELD(bool, IsRewardLevelUP, false);              // that reward brings a new level
    FIELD(bool, IsCheck, false);
    FIELD(bool, ExistCompletedQuest, false);  // the reward of a weekly mission can be collected

public:
    static QuestManager* shareInstance() { return single<QuestManager>(); }

    std::vector<Ref<THQuest>> getQuests() const;  // empty during the tutorial
    std::vector<Ref<THQuest>> getQuests(int town) const;
    int getCount() const { return static_cast<int>(quests_.size()); }
    THQuest* getQuestsIndex(int index) const;
    THQuest* findQuest(int id) const;
    bool existQuest(int id) const { return findQuest(id) != nullptr; }
    void addQuest(const Dictionary* quest);
    void removeQuest(int id);
    // Merges the quests of a reply into the list. `answersReport`: the request had
    // reported progress, which isn't reported a second time.
    void setQuestData(const Array* quests, bool answersReport = false);
    void reset();

    // --- What the player does
    bool checkUserAction(ARTICLE_CODE code, int objectId) const;
    // Returns records of the changed tasks
    Ref<Array> updateQuest(ARTICLE_CODE code, int objectId, int amount);
    // Returns the progress that a request's records have added, so that undo() can remove it if the server
    // refuses the request.
    std::vector<QuestGain> takeGains(const Array* records);
    void undo(const std::vector<QuestGain>& gains);
    void updateQuest();  // reports the progress of tasks that depend on the state of the towns
    void questAction(int quest, int article);  // opens the web page of a task

    // --- Weekly missions
    THQuest* getFirstWeekQuest() const { return getQuestsIndex(getWeekEventCnt()); }
    int getWeeklyProgressIndex() const;  // index among the weekly missions; -1: no mission is open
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

inline QuestManager* questManager() { return QuestManager::shareInstance(); }
