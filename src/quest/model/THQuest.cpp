/*
 * Holds a quest with its tasks, rewards and cut-scenes, counts the player's actions on it and
 * derives its live status. The constructor reads a reply and feeds each part through the add
 * methods, which drop nulls and handle duplicates. An action goes to updateQuest(), which raises
 * or replaces the count of one task; getProgress() sums these counts, and getStatus() combines
 * that share with the stored status. The countdown fields are a snapshot that changes only when
 * the remaining time is computed again.
 */
#include "quest/model/THQuest.h"

#include <cmath>

#include "data/codes/ActionCodes.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "quest/model/TimeLeft.h"
#include "ui/kit/Kit.h"

namespace {

// The position decides the code, so the order must agree with kEvent and kWeekly: "ev" gives 1,
// "mi" 3 and "we" 5.
constexpr const char* kTypes[] = {"ev", "ma", "mi", "tt", "we"};  // the type codes count from 1

// For these task codes the reported amount replaces the count. For all others it is added.
bool replacesCount(ARTICLE_CODE code) { return code == acOwnFields || code == acReachEco; }

}  // namespace

// The delegated constructor stores the quest id first, because the tasks, rewards and scenes made
// below are given it.
THQuest::THQuest(const Dictionary* source) : THQuest(source->integer("quest"))
{
    setQuestNPC(source->text("npc"));
    setTitle(source->text("title"));
    setQuestType(source->text("type"));
    setQTown(source->integer("town"));
    setDesc(source->text("desc"));
    setCompleteDesc(source->text("cmplt_desc"));
    setIsShowScene(source->boolean("view"));
    setQStatus(source->integer("status"));
    setStartTime(source->integer64("start"));
    setExpireTime(source->integer64("expire"));
    setIsTimeLimitQuest(getExpireTime() > 0);
    // Quests without a time limit skip this, so IsExpired keeps its initial false.
    if (getIsTimeLimitQuest()) getRemainTime();

    if (auto* articles = source->array("articles")) {
        for (auto& entry : *articles) {
            if (auto* article = as<Dictionary>(entry))
                addArticle(THArticle::fromReply(getQuestId(), article));
        }
    }
    if (auto* rewards = source->array("rewards")) {
        for (auto& entry : *rewards) {
            if (auto* reward = as<Dictionary>(entry)) addReward(make<THReward>(getQuestId(), reward));
        }
    }
    if (auto* lines = source->array("cinema")) {
        auto scene = make<CinematicScene>(getQuestId(), lines);
        // An empty scene would make hasScenes() true and could hold the status at New.
        if (scene->count() > 0) addCinematicScene(scene);
    }
}

void THQuest::setQuestType(const std::string& letters)
{
    auto known = std::ranges::find(kTypes, letters);
    setCode(known == std::end(kTypes) ? 0 : static_cast<int>(known - kTypes) + 1);
}

// --- Tasks, rewards and cut-scenes

void THQuest::addArticle(Ref<THArticle> article)
{
    if (!article) return;
    // A replaced task moves to the end, which matters because updateQuest() takes the first match.
    // The parameter holds its own reference, so erasing can't destroy the new task.
    std::erase_if(articles_, [&](auto& known) { return known->getArticleNo() == article->getArticleNo(); });
    articles_.push_back(std::move(article));
}

THArticle* THQuest::findArticleById(int number) const
{
    // The task stays owned by the list; the pointer is only good while the quest keeps that task.
    auto found = std::ranges::find(articles_, number, &THArticle::getArticleNo);
    return found == articles_.end() ? nullptr : found->get();
}

void THQuest::addReward(Ref<THReward> reward)
{
    if (!reward) return;
    // Unlike with tasks, the first reward with a number stays and later ones are dropped.
    bool known = std::ranges::any_of(
        rewards_, [&](auto& other) { return other->getRewardNo() == reward->getRewardNo(); });
    if (!known) rewards_.push_back(std::move(reward));
}

void THQuest::addCinematicScene(Ref<CinematicScene> scene)
{
    if (!scene) return;
    bool known =
        std::ranges::any_of(scenes_, [&](auto& other) { return other->getQuestId() == scene->getQuestId(); });
    if (!known) scenes_.push_back(std::move(scene));
}

// --- What the player does

bool THQuest::checkUserAction(ARTICLE_CODE code, int objectId) const
{
    return std::ranges::any_of(articles_, [=](auto& article) {
        return article->getCode() == code && article->containObjectId(objectId);
    });
}

bool THQuest::hasOpenTask(ARTICLE_CODE code, int objectId) const
{
    return std::ranges::any_of(articles_, [=](auto& article) {
        return article->getCode() == code && article->containObjectId(objectId) && !article->isFull();
    });
}

// One call changes at most one task. When two tasks count the same action, the second gets it only
// once the first is full.
Ref<Dictionary> THQuest::updateQuest(ARTICLE_CODE code, int objectId, int amount)
{
    for (auto& article : articles_) {
        // An unchanged amount ends the whole search here, before the object id is compared, so no
        // record is made for it.
        if (code == acReachEco && article->getCode() == code && article->getUsrCount() == amount) return {};
        if (article->getCode() != code || !article->containObjectId(objectId) || article->isFull()) continue;

        int required = article->getReqCount();
        const int before = article->getUsrCount();
        // The sum is made in 64 bits, as two ints could overflow. With 8 of 10 done and an amount
        // of 5, the count is 13, is cut to 10, and the gain grows by 2.
        int64_t count = replacesCount(code) ? amount : int64_t(before) + amount;
        article->setUsrCount(static_cast<int>(std::max<int64_t>(std::min<int64_t>(count, required), 0)));
        // The gain uses the count after cutting. It can shrink where the amount replaces the
        // count: from 7 to 5 adds −2.
        article->setGain(article->getGain() + article->getUsrCount() - before);

        auto change = make<Dictionary>();
        change->set("no", formatText("%d", article->getArticleNo()));
        change->set("complete", article->isFull() ? "Y" : "N");
        change->set("cnt", formatText("%d", required));
        change->set("userCnt", formatText("%d", article->getUsrCount()));
        change->set("pass", "N");
        return change;
    }
    return {};
}

// Tasks weigh by their counts: 1 of 1 and 0 of 9 make 0.1, not one half.
float THQuest::getProgress() const
{
    int64_t done = 0, required = 0;
    for (auto& article : articles_) {
        done += article->getUsrCount();
        required += article->getReqCount();
    }
    // Every comparison with NaN is false, so a quest that requires nothing is neither complete nor
    // running.
    return required == 0 ? NAN : static_cast<float>(done) / static_cast<float>(required);
}

int THQuest::getStatus() const
{
    // The stored Rewarded wins over the counts, which would otherwise still say Complete.
    if (getQStatus() == Rewarded) return Rewarded;
    float progress = getProgress();
    if (progress >= 1) return Complete;
    if (progress > 0) return Running;
    // Reached only without progress. An unseen cut-scene keeps the quest New even if the stored
    // status says otherwise.
    return getQStatus() == New || (hasScenes() && !getIsShowScene()) ? New : Seen;
}

void THQuest::getRemainTime() { remainingSeconds(); }

int64_t THQuest::remainingSeconds()
{
    int64_t now = dataManager()->getServerTimeByMSec() / 1000;
    // An expire time of 0 also ends up as 0 seconds left and marks the quest as expired, so check
    // IsTimeLimitQuest before calling this.
    int64_t left = getExpireTime() > now ? getExpireTime() - now : 0;
    setIsExpired(left == 0);
    setRemainDay(static_cast<int>(left / kDay));
    // Each unit is taken from the rest of the next larger one: 93784 seconds give 1 day, 2 hours,
    // 3 minutes and 4 seconds.
    setRemainHour(static_cast<int>(left % kDay / kHour));
    setRemainMin(static_cast<int>(left % kHour / kMinute));
    setRemainSec(static_cast<int>(left % kMinute));
    return left;
}

// --- The quest's character

Ref<Sprite> THQuest::getNPCThumbImage() const
{
    return picture(formatText("quest_npcThumb_%d@2x.png", toInt(getQuestNPC())));
}

std::string THQuest::getNPCTitleString() const
{
    return dataManager()->getLocaleItemName(toInt(getQuestNPC()));
}
