#include <algorithm>

#include "data/codes/ActionCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalQuests.h"

// Quests. The game counts what the player does and reports it. The account keeps the counts, and "view" and
// "status" of each quest.

namespace {

constexpr int kNew = 1, kRunning = 2, kRewarded = 4;
// The "town" of a quest. Weekly missions are in no town's list, as they have a window of their own.
constexpr const char *kInFirstTown = "0", *kInNoTownsList = "-1";

// The saved progress of a quest: {"view", "status", "counts": {task: count}}. A weekly mission also has its
// "week". When its chain returns some weeks later, the progress is reset. When the clock is set back, the
// progress is kept.
Dictionary* progress(LocalAccount& account, const Dictionary* quest)
{
    bool weekly = local_quests::isWeekly(quest);
    auto* kept = account.part(weekly ? "weekly" : "quests");
    int64_t week = weekly ? local_quests::endOfWeek() : 0;
    std::string id = quest->text("quest");
    auto* known = kept->dictionary(id);
    // In older accounts all missions share one "week". Another time zone moves the week's end by hours.
    if (!known || !known->dictionary("counts") ||
        (known->has("week") ? known : kept)->integer64("week") + kDay < week)
        kept->set(
            id, record({{"view", false}, {"status", kNew}, {"counts", make<Dictionary>()}, {"week", week}}));
    return kept->dictionary(id);
}

bool isRewarded(LocalAccount& account, const Dictionary* quest)
{
    return progress(account, quest)->integer("status") == kRewarded;
}

bool isReached(LocalAccount& account, const Dictionary* quest)
{
    auto* before = local_quests::find(quest->integer("after"));
    return account.user()->integer("lv") >= quest->integer("level") &&
           (!before || isRewarded(account, before));
}

int countOf(LocalAccount& account, const Dictionary* quest, int task)
{
    return progress(account, quest)->dictionary("counts")->integer(std::to_string(task));
}

void setCount(LocalAccount& account, const Dictionary* quest, int task, int count)
{
    count = std::clamp(count, 0, local_quests::article(quest, task)->integer("cnt"));
    progress(account, quest)->dictionary("counts")->set(std::to_string(task), std::to_string(count));
}

bool isFull(LocalAccount& account, const Dictionary* quest, int task)
{
    return countOf(account, quest, task) >= local_quests::article(quest, task)->integer("cnt");
}

bool isDone(LocalAccount& account, const Dictionary* quest)
{
    for (int task = 1; local_quests::article(quest, task); ++task) {
        if (!isFull(account, quest, task)) return false;
    }
    return true;
}

// In seconds; 0: no time limit. The time limit begins when the quest is first offered.
int64_t endOf(LocalAccount& account, const Dictionary* quest)
{
    if (local_quests::isWeekly(quest)) return local_quests::endOfWeek();
    if (!quest->has("hours")) return 0;
    auto* state = progress(account, quest);
    if (!state->has("start")) state->set("start", serverTime());
    return state->integer64("start") + kHour * quest->integer64("hours");
}

// `late`: how many seconds after its time limit the quest still counts.
bool isMissed(LocalAccount& account, const Dictionary* quest, int64_t late = 0)
{
    int64_t end = endOf(account, quest);
    return end > 0 && end + late <= Clock::now().seconds && !isDone(account, quest);
}

// All missions of the week are listed, but each one opens only when the one before it was rewarded.
bool isInTurn(LocalAccount& account, const Dictionary* quest)
{
    if (!local_quests::isWeekly(quest)) return true;
    Ref<Dictionary> before;
    for (auto& one : local_quests::all()) {
        if (one->integer("quest") == quest->integer("quest")) break;
        if (local_quests::isWeekly(one)) before = one;
    }
    return !before || isRewarded(account, before);
}

// The quest if the player can work on it now; else null. The game reports field work only after a pause, so
// the report may arrive after the time limit.
Dictionary* openQuest(LocalAccount& account, int id)
{
    constexpr int64_t kReportedLatest = kMinute;
    auto* quest = local_quests::find(id);
    bool open = quest && isReached(account, quest) && isInTurn(account, quest) &&
                !isRewarded(account, quest) && !isMissed(account, quest, kReportedLatest);
    return open ? quest : nullptr;
}

// The unfinished tasks of this kind, as pairs of quest and task number.
std::vector<std::pair<const Dictionary*, int>> openTasks(LocalAccount& account, ARTICLE_CODE code)
{
    std::vector<std::pair<const Dictionary*, int>> tasks;
    for (auto& quest : local_quests::all()) {
        for (int task = 1; auto* article = local_quests::article(quest, task); ++task) {
            if (article->integer("req") == code && openQuest(account, quest->integer("quest")) &&
                !isFull(account, quest, task))
                tasks.emplace_back(quest.get(), task);
        }
    }
    return tasks;
}

Ref<Dictionary> describeQuest(LocalAccount& account, const Dictionary* quest)
{
    auto* state = progress(account, quest);
    auto known = local_quests::withTexts(quest);
    known->set("town", local_quests::isWeekly(quest) ? kInNoTownsList : kInFirstTown);
    known->set("view", state->text("view"));
    known->set("status", state->text("status"));
    known->set("start", std::to_string(state->integer64("start")));
    known->set("expire", std::to_string(endOf(account, quest)));
    for (auto& article : all<Dictionary>(known->array("articles")))
        article->set("userCnt", std::to_string(countOf(account, quest, article->integer("no"))));
    return known;
}

// --- Acts

LocalReply setUserQuestArticle(LocalAccount& account, const Dictionary& parameters)
{
    // The reply contains the list of quests, as some counts come only from the server.
    noteQuestProgress(account, parameters.array("questInfo"));
    return LocalReply::success(record({{"questInfo", openQuests(account)}}));
}

LocalReply setUserQuestComplete(LocalAccount& account, const Dictionary& parameters)
{
    auto* wanted = parameters.dictionary("questInfo");
    Dictionary* quest = wanted ? openQuest(account, wanted->integer("quest")) : nullptr;
    if (!quest || !isDone(account, quest)) return LocalReply::unknown();
    progress(account, quest)->set("status", std::to_string(kRewarded));
    if (Dictionary* next = openQuest(account, wanted->integer("nextQuest"))) {
        progress(account, next)->set("status", std::to_string(kRunning));
    }
    auto rewards = make<Array>();
    for (auto& reward : all<Dictionary>(quest->array("rewards"))) {
        std::string type = reward->text("type");
        int item = reward->integer("item"), amount = reward->integer("cnt");
        if (type == "G") amount = account.withBuff(amount, kBuffQuestGold);
        if (type == "E") amount = account.withBuff(amount, kBuffQuestExp);
        if (type == "V")
            giveVillager(account, std::to_string(item));
        else if (type == "U")
            giveCoupons(account, item, amount);
        else
            account.reward(type, item, amount);
        rewards->add(
            record({{"quest", quest->text("quest")}, {"type", type}, {"item", item}, {"cnt", amount}}));
    }
    auto data = record({{"rewardsInfo", rewards}, {"questInfo", openQuests(account)}});
    writeCoupons(account, *data);
    return LocalReply::success(data);
}

// Completes a task for cash.
LocalReply setUserQuestPass(LocalAccount& account, const Dictionary& parameters)
{
    auto* wanted = parameters.dictionary("questInfo");
    auto* task = wanted ? wanted->dictionary("articles") : nullptr;
    Dictionary* quest = task ? openQuest(account, wanted->integer("quest")) : nullptr;
    int number = task ? task->integer("no") : 0;
    auto* article = quest ? local_quests::article(quest, number) : nullptr;
    if (!article || isFull(account, quest, number)) return LocalReply::unknown();
    if (!account.pay("C", article->integer("passCash"))) return LocalReply::cantPay();
    setCount(account, quest, number, article->integer("cnt"));
    return LocalReply::success(record({{"questInfo", openQuests(account)}}));
}

// The game may still mark a quest whose time or week is over, until it receives the next list of quests. Such
// a request succeeds and changes nothing.
LocalReply markQuest(LocalAccount& account, int id, const char* key, const std::string& value)
{
    if (!local_quests::exists(id)) return LocalReply::unknown();
    if (Dictionary* quest = openQuest(account, id)) progress(account, quest)->set(key, value);
    return LocalReply::success();
}

LocalReply setQuestRead(LocalAccount& account, const Dictionary& parameters)
{
    return markQuest(account, parameters.integer("quest"), "view", "Y");
}

LocalReply setQuestStatus(LocalAccount& account, const Dictionary& parameters)
{
    // Only setUserQuestComplete may set this status.
    if (parameters.integer("status") == kRewarded) return LocalReply::unknown();
    return markQuest(account, parameters.integer("quest"), "status", parameters.text("status"));
}

}  // namespace

Ref<Array> openQuests(LocalAccount& account)
{
    auto open = make<Array>();
    for (auto& quest : local_quests::all()) {
        bool over = isRewarded(account, quest) && !local_quests::isWeekly(quest);
        if (isReached(account, quest) && !over && !isMissed(account, quest))
            open->add(describeQuest(account, quest));
    }
    return open;
}

// Each record is {"quest", "articles": {"no", "userCnt"}}.
void noteQuestProgress(LocalAccount& account, const Array* records)
{
    for (auto& entry : all<Dictionary>(records)) {
        auto* change = entry->dictionary("articles");
        Dictionary* quest = change ? openQuest(account, entry->integer("quest")) : nullptr;
        int number = change ? change->integer("no") : 0;
        auto* article = quest ? local_quests::article(quest, number) : nullptr;
        if (!article) continue;
        const int count = change->integer("userCnt");
        if (article->integer("req") != acVisitFriend)
            setCount(account, quest, number, count);
        else if (count > countOf(account, quest, number))
            countVisit(account, kNpcNeighbourId);  // his town is shown without asking the server
    }
}

bool needsRecount(LocalAccount& account, const std::string& act)
{
    constexpr std::pair<std::string_view, ARTICLE_CODE> kChangedBy[] = {
        {"buyItems", acOwnFields},  {"fieldEdit", acOwnFields},       {"fieldEdit", acPlaceObjects},
        {"fieldActs", acHoldItems}, {"sellUserItems", acHoldItems},   {"setmarket", acHoldItems},
        {"buymarket", acHoldItems}, {"completecook", acImproveRecipe}};
    for (auto [changing, code] : kChangedBy) {
        if (changing == act && !openTasks(account, code).empty()) return true;
    }
    return false;
}

void countForQuests(LocalAccount& account, ARTICLE_CODE code)
{
    for (auto [quest, task] : openTasks(account, code))
        setCount(account, quest, task, countOf(account, quest, task) + 1);
}

void countVisit(LocalAccount& account, const std::string& id)
{
    account.today()->set("visited" + id, "1");
    countForQuests(account, acVisitFriend);
}

void addQuestActs(LocalActs& acts)
{
    acts["setUserQuestArticle"] = setUserQuestArticle;
    acts["setUserQuestComplete"] = setUserQuestComplete;
    acts["setUserQuestPass"] = setUserQuestPass;
    acts["setQuestRead"] = setQuestRead;
    acts["setQuestStatus"] = setQuestStatus;
}
