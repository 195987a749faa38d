#pragma once

#include "quest/cutscene/CinematicScene.h"
#include "quest/model/THArticle.h"
#include "quest/model/THReward.h"

// A quest: the character who gives it, its tasks and its rewards.
class THQuest final : public Object {
    FIELD(int, QuestId, 0);
    FIELD(QUEST_CODE, Code, 0);       // see getQuestType
    FIELD(int, QStatus, New);         // the stored status, see Status
    FIELD(bool, IsShowScene, false);  // the player has seen the cut-scene
    FIELD(bool, IsCheck, false);      // the player has opened the quest from the list
    FIELD(bool, NeedShowAni, true);   // the quest was just completed, and its animation hasn't been shown
    FIELD(int, QTown, 0);             // 0: the first town, 1: the extra towns
    FIELD(int64_t, StartTime, 0);
    FIELD(int64_t, ExpireTime, 0);  // seconds of server time; 0: the quest never expires
    FIELD(bool, IsTimeLimitQuest, false);
    FIELD(bool, IsExpired, false);
    FIELD(bool, IsShown, false);  // the player was told that the quest expires soon
    FIELD(int, RemainDay, 0);
    FIELD(int, RemainHour, 0);
    FIELD(int, RemainMin, 0);
    FIELD(int, RemainSec, 0);
    FIELD(std::string, QuestNPC);  // the id of the character who gives the quest
    FIELD(std::string, Title);
    FIELD(std::string, Desc);
    FIELD(std::string, CompleteDesc);

public:
    static constexpr QUEST_CODE kEvent = 1, kWeekly = 5;
    // The live status; the stored one (`QStatus`) differs, there 3 means seen
    enum Status { Seen, New, Running, Complete, Rewarded };

    explicit THQuest(int id) { setQuestId(id); }
    explicit THQuest(const Dictionary* source);  // reads a quest of a reply

    QUEST_CODE getQuestType() const { return getCode(); }
    void setQuestType(const std::string& letters);
    bool isWeekly() const { return getCode() == kWeekly; }
    bool isEvent() const { return getCode() == kEvent; }

    const std::vector<Ref<THArticle>>& getArticles() const { return articles_; }
    // Replaces a task with the same number; the task is added at the end
    void addArticle(Ref<THArticle> article);
    THArticle* findArticleById(int number) const;
    const std::vector<Ref<THReward>>& getRewards() const { return rewards_; }
    void addReward(Ref<THReward> reward);
    const std::vector<Ref<CinematicScene>>& getCinematicScenes() const { return scenes_; }
    void addCinematicScene(Ref<CinematicScene> scene);
    bool hasScenes() const { return !scenes_.empty(); }

    bool checkUserAction(ARTICLE_CODE code, int objectId) const;  // whether a task counts this action
    bool hasOpenTask(ARTICLE_CODE code, int objectId) const;  // whether an incomplete task counts this action
    // Adds the action to the first task that counts it. Returns the change as a record for requests, or null
    // when nothing changed.
    Ref<Dictionary> updateQuest(ARTICLE_CODE code, int objectId, int amount);

    float getProgress() const;  // done share of all tasks' counts; NaN without tasks
    bool isQuestComplete() const { return getProgress() >= 1; }
    int getStatus() const;       // the live status, a Status
    void getRemainTime();        // updates the remaining time and whether the quest has expired
    int64_t remainingSeconds();  // calls getRemainTime() and returns the seconds

    Ref<Sprite> getNPCThumbImage() const;
    std::string getNPCTitleString() const;

private:
    std::vector<Ref<THArticle>> articles_;
    std::vector<Ref<THReward>> rewards_;
    std::vector<Ref<CinematicScene>> scenes_;
};
