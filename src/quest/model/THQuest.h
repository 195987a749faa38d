#pragma once

#include "quest/cutscene/CinematicScene.h"
#include "quest/model/THArticle.h"
#include "quest/model/THReward.h"

// A quest: who gives it, what it asks for and what it pays.
class THQuest final : public Object {
    FIELD(int, QuestId, 0);
    FIELD(QUEST_CODE, Code, 0);       // see getQuestType
    FIELD(int, QStatus, New);         // as it was last stored
    FIELD(bool, IsShowScene, false);  // the cut-scene was seen
    FIELD(bool, IsCheck, false);      // was opened from the list
    FIELD(bool, NeedShowAni, true);   // it has just been completed
    FIELD(int, QTown, 0);             // 0 the first town, 1 the extra ones
    FIELD(int64_t, StartTime, 0);
    FIELD(int64_t, ExpireTime, 0);  // seconds of server time; 0: it stays
    FIELD(bool, IsTimeLimitQuest, false);
    FIELD(bool, IsExpired, false);
    FIELD(bool, IsShown, false);  // its end was pointed out
    FIELD(int, RemainDay, 0);
    FIELD(int, RemainHour, 0);
    FIELD(int, RemainMin, 0);
    FIELD(int, RemainSec, 0);
    FIELD(std::string, QuestNPC);  // the id of who gives it
    FIELD(std::string, Title);
    FIELD(std::string, Desc);
    FIELD(std::string, CompleteDesc);

public:
    static constexpr QUEST_CODE kWeekly = 5;
    enum Status { Seen, New, Running, Complete, Rewarded };  // as it was stored, 3 says that it was looked at

    explicit THQuest(int id) { setQuestId(id); }
    explicit THQuest(const Dictionary* source);  // from a reply

    QUEST_CODE getQuestType() const { return getCode(); }
    void setQuestType(const std::string& letters);
    bool isWeekly() const { return getCode() == kWeekly; }

    const std::vector<Ref<THArticle>>& getArticles() const { return articles_; }
    void addArticle(Ref<THArticle> article);  // takes the place of the one with its number, at the end
    THArticle* findArticleById(int number) const;
    const std::vector<Ref<THReward>>& getRewards() const { return rewards_; }
    void addReward(Ref<THReward> reward);
    const std::vector<Ref<CinematicScene>>& getCinematicScenes() const { return scenes_; }
    void addCinematicScene(Ref<CinematicScene> scene);
    bool hasScenes() const { return !scenes_.empty(); }

    bool checkUserAction(ARTICLE_CODE code, int objectId) const;  // whether a task asks for it
    bool hasOpenTask(ARTICLE_CODE code, int objectId) const;      // and still needs more
    // Counts it in the first task that asks for it. What changed, as requests report it; null: nothing.
    Ref<Dictionary> updateQuest(ARTICLE_CODE code, int objectId, int amount);

    float getProgress() const;  // of all tasks together; not a number without any
    bool isQuestComplete() const { return getProgress() >= 1; }
    int getStatus() const;       // what it is now: a Status
    void getRemainTime();        // works out the remaining time and whether it expired
    int64_t remainingSeconds();  // the same, and returns it

    Ref<Sprite> getNPCThumbImage() const;
    std::string getNPCTitleString() const;

private:
    std::vector<Ref<THArticle>> articles_;
    std::vector<Ref<THReward>> rewards_;
    std::vector<Ref<CinematicScene>> scenes_;
};
