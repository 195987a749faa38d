/*
 * Keeps the player's quests, merges server replies into them and turns the player's actions into
 * progress. setQuestData() merges a reply, sorts the list, finds the weekly missions again and
 * then derives the counts that depend on the towns, in this order. updateQuest() raises counts at
 * once and returns records for a request, and takeGains() and undo() can take that progress back.
 * The weekly missions are known by the index of the first one, so a change to the list has to keep
 * that index right.
 */
#include "quest/model/QuestManager.h"

#include "data/codes/ActionCodes.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/TimeUnits.h"
#include "data/util/Util.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

namespace {

bool isTutorial() { return gameManager()->isTutorial(); }

}  // namespace

// --- The list

std::vector<Ref<THQuest>> QuestManager::getQuests() const
{
    return isTutorial() ? std::vector<Ref<THQuest>>() : quests_;
}

std::vector<Ref<THQuest>> QuestManager::getQuests(int town) const
{
    auto quests = getQuests();
    std::erase_if(quests, [=](auto& quest) { return quest->getQTown() != town; });
    return quests;
}

THQuest* QuestManager::getQuestsIndex(int index) const
{
    return index >= 0 && index < getCount() ? quests_[static_cast<size_t>(index)].get() : nullptr;
}

THQuest* QuestManager::findQuest(int id) const
{
    auto found = std::ranges::find(quests_, id, &THQuest::getQuestId);
    return found == quests_.end() ? nullptr : found->get();
}

void QuestManager::addQuest(const Dictionary* quest)
{
    if (!quest || !quest->get<String>("quest") || existQuest(quest->integer("quest"))) return;
    auto added = make<THQuest>(quest);
    // A quest whose time ran out unfinished is left out, but a finished one is kept. The new entry
    // goes to the end of the list, and the sort in setQuestData() moves it to its place.
    bool over = added->getIsTimeLimitQuest() && added->getIsExpired() && !added->isQuestComplete();
    if (!over) quests_.push_back(added);
}

void QuestManager::removeQuest(int id)
{
    auto found = std::ranges::find(quests_, id, &THQuest::getQuestId);
    if (found == quests_.end()) return;
    int index = static_cast<int>(found - quests_.begin());
    quests_.erase(found);
    // With the first mission at index 5, removing entry 2 moves it to 4. Removing entry 5 itself
    // leaves the index alone, as the next mission takes its place, and the index becomes -1 only
    // if nothing follows.
    if (index < getWeekEventCnt()) setWeekEventCnt(getWeekEventCnt() - 1);
    if (!getFirstWeekQuest()) setWeekEventCnt(-1);
}

void QuestManager::reset()
{
    quests_.clear();
    setWeekEventCnt(-1);
    setIsCheck(false);
    setIsRewardLevelUP(false);
}

void QuestManager::setQuestData(const Array* quests, bool answersReport)
{
    for (int i = 0; quests && i < quests->count(); ++i) {
        auto* quest = quests->at<Dictionary>(i);
        if (quest && quest->get<String>("quest")) merge(quest);
    }
    std::ranges::stable_sort(quests_, {}, &THQuest::getQuestId);
    findWeeklyQuests();
    if (dataManager()->hasTownData()) {
        deriveFromTowns(answersReport ? Report::Once : Report::Always);
        uiManager()->updateQuestStatus();
    }
    if (getWeekEventCnt() == -1) uiManager()->weeklyQuestMenuShow();
    setIsCheck(false);
}

// For a known quest only higher counts are taken from the reply, as the player may have made progress since
// the request.
void QuestManager::merge(const Dictionary* source)
{
    Ref<THQuest> quest = findQuest(source->integer("quest"));
    if (!quest) return addQuest(source);
    auto* articles = source->array("articles");
    // Tasks are matched by their number, not by position. A local count of 5 stays when the reply
    // says 3 and becomes 7 when it says 7.
    for (auto& article : quest->getArticles()) {
        for (int i = 0; articles && i < articles->count(); ++i) {
            auto* entry = articles->at<Dictionary>(i);
            if (!entry || entry->integer("no") != article->getArticleNo()) continue;
            article->setUsrCount(std::max(article->getUsrCount(), entry->integer("userCnt")));
            break;
        }
    }
}

// --- Weekly missions

void QuestManager::findWeeklyQuests()
{
    auto first = std::ranges::find_if(quests_, &THQuest::isWeekly);
    setWeekEventCnt(first == quests_.end() ? -1 : static_cast<int>(first - quests_.begin()));
    setExistCompletedQuest(false);
    if (first != quests_.end()) {
        bool isNew = (*first)->getQStatus() == THQuest::New;
        uiManager()->setWeeklyQuestBadge(isNew);
        if (isNew) uiManager()->weeklyQuestMenuShow();
        setExistCompletedQuest(!isNew && std::any_of(first, quests_.end(), [](auto& quest) {
            return quest->isWeekly() && quest->getStatus() == THQuest::Complete;
        }));
    }
    uiManager()->setWeeklyQuestCheckbox(getExistCompletedQuest());
}

int QuestManager::getWeeklyProgressIndex() const
{
    // If the missions start at index 12 and the one at 14 is running, the result is 2. A completed
    // mission is still the current one until its reward is collected. A start of -1 skips the
    // loop.
    for (int i = getWeekEventCnt(); i >= 0 && i < getCount(); ++i) {
        auto* quest = getQuestsIndex(i);
        if (quest->getQStatus() == THQuest::Running || quest->getStatus() == THQuest::Complete)
            return i - getWeekEventCnt();
    }
    return -1;
}

bool QuestManager::getWeekAllClearReward() const
{
    // The loop below must not start at -1, for which getQuestsIndex() returns null.
    if (getWeekEventCnt() == -1) return false;
    for (int i = getWeekEventCnt(); i < getCount(); ++i) {
        if (getQuestsIndex(i)->getStatus() != THQuest::Rewarded) return false;
    }
    return true;
}

bool QuestManager::getWeeklyQuestExpire()
{
    auto* first = getFirstWeekQuest();
    if (!first || first->getExpireTime() <= 0) return false;
    first->getRemainTime();
    return first->getIsExpired();
}

void QuestManager::weeklyQuestExpireCheck()
{
    if (getWeeklyQuestExpire()) removeAllWeeklyQuest();
}

void QuestManager::removeAllWeeklyQuest()
{
    // Cutting the list here relies on the missions being its last entries. With 8 quests and the
    // first mission at index 5, the 5 quests before it remain.
    if (getFirstWeekQuest()) quests_.resize(static_cast<size_t>(getWeekEventCnt()));
    setWeekEventCnt(-1);
}

// --- What the player does

bool QuestManager::checkUserAction(ARTICLE_CODE code, int objectId) const
{
    if (isTutorial()) return false;
    for (int i = 0; i < getCount(); ++i) {
        auto* quest = getQuestsIndex(i);
        if (!quest->checkUserAction(code, objectId) || quest->isQuestComplete()) continue;
        // The first mission is open from the start, a later one only after the reward of the one
        // before it was collected. With the first at index 12, a match at 14 depends on the
        // mission at 13. The search ends there, since the missions after a closed one are closed
        // too.
        if (!quest->isWeekly() || i <= getWeekEventCnt()) return true;
        auto* before = getQuestsIndex(i - 1);
        return before && before->getStatus() == THQuest::Rewarded;
    }
    return false;
}

Ref<Array> QuestManager::updateQuest(ARTICLE_CODE code, int objectId, int amount)
{
    auto records = make<Array>();
    for (size_t i = 0; i < quests_.size(); ++i) {
        if (!quests_[i]->hasOpenTask(code, objectId)) continue;
        Ref<THQuest> quest = quests_[i];
        records->add(advance(*quest, code, objectId, amount));
    }
    return records;
}

std::vector<QuestGain> QuestManager::takeGains(const Array* records)
{
    std::vector<QuestGain> gains;
    for (auto& record : all<Dictionary>(records)) {
        auto* change = record->dictionary("articles");
        auto* quest = change ? findQuest(record->integer("quest")) : nullptr;
        auto* article = quest ? quest->findArticleById(change->integer("no")) : nullptr;
        if (!article) continue;
        // The gain is cleared once taken, so that the next request doesn't take the same progress
        // again.
        gains.push_back({quest->getQuestId(), article->getArticleNo(), article->getGain()});
        article->setGain(0);
    }
    return gains;
}

void QuestManager::undo(const std::vector<QuestGain>& gains)
{
    for (auto& [id, number, count] : gains) {
        auto* quest = findQuest(id);
        auto* article = quest ? quest->findArticleById(number) : nullptr;
        if (!article) continue;
        // Subtracting keeps what was added since. If a gain of 3 raised the count from 4 to 7 and
        // 2 more followed, undo leaves 6 of the 9.
        article->setUsrCount(std::max(article->getUsrCount() - count, 0));
        quest->setNeedShowAni(false);
    }
    if (!gains.empty()) uiManager()->updateQuestStatus();
}

// A quest counts for a minute more than its time limit, because work on the field is reported only when the
// player pauses. A weekly mission counts no actions before it opens, nor after its reward was collected.
bool QuestManager::isClosed(const THQuest& quest) const
{
    // With an expire time of 1000, actions still count at 1059 and are refused from 1060 on.
    if (quest.getIsTimeLimitQuest() && serverSeconds() >= quest.getExpireTime() + kMinute) return true;
    if (!quest.isWeekly()) return false;
    int status = quest.getStatus();
    auto* first = getFirstWeekQuest();
    bool isFirst = first && first->getQuestId() == quest.getQuestId();
    // The first mission has none before it, so it takes actions even while it is new.
    return status == THQuest::Rewarded || (!isFirst && status == THQuest::New);
}

Ref<Dictionary> QuestManager::advance(THQuest& quest, ARTICLE_CODE code, int objectId, int amount)
{
    if (quest.isQuestComplete() || isClosed(quest)) return {};
    Ref<Dictionary> change = quest.updateQuest(code, objectId, amount);
    if (!change) return {};

    // This is read after the update and covers the whole quest, whereas the flag in `change`
    // belongs to the task that was changed.
    bool complete = quest.isQuestComplete();
    if (change->boolean("complete")) {
        setIsCheck(false);
        if (complete) quest.setNeedShowAni(true);
    }
    if (quest.getStatus() == THQuest::Running) {
        userState()->setQuestMark(quest.getQuestId(), THQuest::Running);
        quest.setQStatus(THQuest::Running);
    }
    if (complete && quest.isWeekly() && code == acCollectHeart) {
        setExistCompletedQuest(true);
        uiManager()->setWeeklyQuestCheckbox(true);
    }
    // takeGains() reads these records back, so the keys must match. Here `articles` is the one
    // changed task, whereas in a server reply it is an array of tasks.
    auto record = make<Dictionary>();
    record->set("quest", formatText("%d", quest.getQuestId()));
    record->set("articles", change);
    return record;
}

void QuestManager::questAction(int questId, int number)
{
    auto* quest = findQuest(questId);
    auto* article = quest ? quest->findArticleById(number) : nullptr;
    if (!article || article->getCode() != acOpenLink || article->getLinkId().empty()) return;
    // One fixed id leads to the store page. Other ids are opened only if they are web addresses,
    // and the rest are ignored.
    if (article->getLinkId() == "TILLHAVENAPP") return openStorePage();
    if (isWebAddress(article->getLinkId())) tovakCallbackJNISS("open_browser_url", article->getLinkId());
}
