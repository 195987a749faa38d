/*
 * Keeps the player's quests for the local server: two fixed tables describe the story quests and
 * the weekly ones, and the account holds a record of counts and status for each. An id leads
 * through questById to the table row, and progress finds or makes the matching record. The acts
 * that note counts, pass a task or give rewards answer with a new list from openQuests. A quest is
 * finished when setUserQuestComplete finds each count reached; it marks the quest rewarded, which
 * lets the quests that name it in "after" open.
 */
#include <algorithm>
#include <vector>

#include "engine/Clock.h"
#include "host/LocalGameServer.h"

// The stories that the villagers tell, and the weekly missions. The game counts what the player does and
// reports it; the account keeps the counts, "view" and "status" of each quest.

namespace {

// What a task counts, as the game numbers it.
enum Code {
    BuyObject = 1,
    VisitFriend = 3,
    SellItem = 4,
    Water = 8,
    Sow = 10,
    Harvest = 11,
    ExpandTown = 12,
    UpgradeHouse = 14,
    Feed = 17,
    AddFriend = 24,
    CollectHeart = 25,
    VisitIrvin = 28,
    ListItem = 31,
    BuyFromMarket = 41,
};

// The tables fill these fields by position, so their order must not change. In {Sow, "1", "Sow
// corn", 4, 1, "1"} the goal is 4, passing costs 1 and the link is "1"; a row without a link gets
// an empty one.
struct Task {
    Code code;
    const char *objects, *title;  // ids, separated by ","
    int count, passCash;
    const char* link = "";
};
// The item is 0 where the type and the amount say enough: {"G", 0, 80} is a plain amount, while
// {"P", 201, 4} names item 201.
struct Reward {
    const char* type;
    int item, amount;
};
struct Quest {
    // The id is also the key of the record in the account, so a changed id would lose what the
    // player has done. An "after" of 0 waits for no other quest.
    int id, level, after;  // opens at this level, when that one is done
    const char *npc, *title, *story, *thanks;
    std::vector<Task> tasks;
    std::vector<Reward> rewards;
};

constexpr const char *kLena = "700002", *kOskar = "700003", *kToby = "700004", *kMayor = "700023";
// Ids from here up are weekly. progress and told decide by this number alone, so a story quest
// needs a smaller id.
constexpr int kFirstWeekly = 9001;

const std::vector<Quest>& quests()
{
    // Built at the first call and constant from then on, so questById can hand out pointers into
    // it. The quests form chains: 1004 opens at level 2 once 1002 is rewarded, and 1002 waits for
    // 1001.
    static const std::vector<Quest> kQuests = {
        {1001,
         1,
         0,
         kLena,
         "Corn for the hens",
         "The hens are hungry. Can you grow some corn for them?",
         "Listen how they cluck! Thank you.",
         {{Sow, "1", "Sow corn", 4, 1, "1"}, {Harvest, "2103", "Harvest corn", 8, 2}},
         {{"G", 0, 80}, {"E", 0, 15}}},
        {1002,
         1,
         1001,
         kOskar,
         "An old mill",
         "The mill has been standing still for years. Bring it some wheat!",
         "It turns again. What a sound!",
         {{Harvest, "10002", "Harvest wheat", 6, 2}, {Feed, "10002", "Fill the mill", 2, 2}},
         {{"G", 0, 120}, {"E", 0, 20}}},
        {1003,
         1,
         1001,
         kToby,
         "Say hello",
         "There are people all around us. Let's look at their towns!",
         "I like it best at home.",
         {{VisitFriend, "0", "Visit a neighbour", 1, 1}},
         {{"H", 0, 5}, {"E", 0, 10}}},
        {1004,
         2,
         1002,
         kLena,
         "Flowers at the door",
         "A few flowers would make everybody smile.",
         "Smell that! It is spring all year now.",
         {{BuyObject, "318,613,614", "Plant flower beds", 3, 2, "318"}},
         {{"G", 0, 200}, {"E", 0, 25}}},
        {1005,
         2,
         1003,
         kMayor,
         "A bigger house",
         "A house should grow with its people. Yours is rather small.",
         "Now we can have guests!",
         {{UpgradeHouse, "2,3,4,5,6,7,8", "Enlarge the house", 1, 3}},
         {{"C", 0, 2}, {"E", 0, 30}}},
        {1006,
         3,
         1002,
         kOskar,
         "Market day",
         "My father sold eggs in the rain. You have better weather.",
         "Sold! That's how it is done.",
         {{SellItem, "2103,10002,2102,2301,2401", "Sell goods", 10, 2}},
         {{"G", 0, 250}, {"E", 0, 30}}},
        {1007,
         4,
         1004,
         kToby,
         "An apple a day",
         "Do you hear the apples? They want to come down.",
         "One for you, two for me.",
         {{Harvest, "2201", "Pick apples", 6, 2}, {Water, "201", "Water apple trees", 3, 1}},
         {{"P", 201, 4}, {"E", 0, 45}}},
        {1008,
         5,
         1005,
         kMayor,
         "More room",
         "The town is full. Behind the hedge there is still land.",
         "You can see the hills from here.",
         {{ExpandTown, "8126,8128,8130,8132", "Enlarge the town", 1, 5}},
         {{"G", 0, 800}, {"E", 0, 60}}},
        {1009,
         6,
         1006,
         kLena,
         "Your own stall",
         "Put something on your stall. The neighbours will be curious.",
         "They are already looking over the fence.",
         {{ListItem, "0", "Offer something", 1, 1}},
         {{"G", 0, 500}, {"H", 0, 5}}},
        {1010,
         7,
         1003,
         kToby,
         "Hearts for everybody",
         "If you are kind to our neighbours' villagers, they wave!",
         "They waved! Did you see?",
         {{CollectHeart, "0", "Collect hearts at a neighbour's", 3, 2}},
         {{"I", 954, 1}, {"E", 0, 80}}},
    };
    return kQuests;
}

// One after the other, until Monday.
const std::vector<Quest>& weekly()
{
    static const std::vector<Quest> kWeekly = {
        {kFirstWeekly,
         5,
         0,
         kMayor,
         "Field work",
         "",
         "",
         {{Harvest, "2103,10002,2102,2104", "Harvest the fields", 20, 3}},
         {{"G", 0, 300}}},
        {kFirstWeekly + 1,
         5,
         0,
         kMayor,
         "Trade",
         "",
         "",
         {{SellItem, "2103,10002,2102,2104", "Sell the harvest", 20, 3}},
         {{"E", 0, 80}}},
        {kFirstWeekly + 2,
         5,
         0,
         kMayor,
         "Friendship",
         "",
         "",
         {{CollectHeart, "0", "Collect hearts", 5, 4}},
         {{"C", 0, 3}}},
    };
    return kWeekly;
}

// Returns null for an id in neither table. The acts rely on this to refuse a request, and
// setUserQuestComplete to see that no quest follows.
const Quest* questById(int id)
{
    for (auto* list : {&quests(), &weekly()}) {
        auto found = std::ranges::find(*list, id, &Quest::id);
        if (found != list->end()) return &*found;
    }
    return nullptr;
}

int64_t endOfWeek()
{
    constexpr int64_t kWeek = 7 * 86400, kFirstMonday = 4 * 86400;  // 1970 began with a Thursday
    int64_t now = Clock::now().seconds;
    // The remainder is the time since the last Monday began. For 1000000 it is 654400 % 604800 =
    // 49600, so the result is 1000000 - 49600 + 604800 = 1555200, the start of the next Monday.
    // Exactly at the start of a Monday the remainder is 0, and the result is a full week later.
    return now - (now - kFirstMonday) % kWeek + kWeek;
}

// {"view", "status", "counts": {task: count}}
Dictionary* progress(LocalAccount& account, const Quest& quest)
{
    // The end of the week serves as the name of the week, as it stays the same number from one
    // Monday to the next.
    std::string list = quest.id >= kFirstWeekly ? "weekly" : "quests", week = std::to_string(endOfWeek());
    auto* kept = account.part(list.c_str());
    // Nothing runs on Monday itself: the first access in a new week empties the weekly part.
    // Counts and statuses go together, so each mission can be done and rewarded again. The new
    // week is set after clearing, which would remove it too.
    if (list == "weekly" && kept->text("week") != week) {
        kept->clear();
        kept->set("week", week);
    }
    std::string key = std::to_string(quest.id);
    // Even a question such as isRewarded makes the record here, so callers can use the result and
    // its "counts" without looking for null.
    if (!kept->dictionary(key)) {
        kept->set(key, record({{"view", false}, {"status", 1}, {"counts", make<Dictionary>()}}));
    }
    return kept->dictionary(key);
}

// A new record starts with status 1. setQuestStatus stores other values as the game sends them,
// but kRewarded is set only by setUserQuestComplete.
constexpr int kRewarded = 4, kRunning = 2;

bool isRewarded(LocalAccount& account, int id)
{
    const Quest* quest = questById(id);
    return quest && progress(account, *quest)->integer("status") == kRewarded;
}

// Counts are kept under the task's number from 1, the same that told sends as "no": the task with
// index 0 is read from "1".
int countOf(LocalAccount& account, const Quest& quest, size_t task)
{
    return progress(account, quest)->dictionary("counts")->integer(std::to_string(task + 1));
}

void setCount(LocalAccount& account, const Quest& quest, size_t task, int count)
{
    // A count never passes its goal: 12 reported for a task of 8 is kept as 8. Negative numbers
    // become 0.
    count = std::clamp(count, 0, quest.tasks[task].count);
    progress(account, quest)->dictionary("counts")->set(std::to_string(task + 1), std::to_string(count));
}

Ref<Dictionary> told(LocalAccount& account, const Quest& quest)
{
    bool isWeekly = quest.id >= kFirstWeekly;
    auto* state = progress(account, quest);
    auto tasks = make<Array>(), rewards = make<Array>();
    for (size_t i = 0; i < quest.tasks.size(); ++i) {
        auto& task = quest.tasks[i];
        tasks->add(record({{"no", i + 1},
                           {"title", task.title},
                           {"req", int(task.code)},
                           {"objSeq", task.objects},
                           {"cnt", task.count},
                           {"userCnt", countOf(account, quest, i)},
                           {"passCash", task.passCash},
                           {"linkShopId", task.link}}));
    }
    for (auto& [type, item, amount] : quest.rewards) {
        // The count is read before the reward is added, so the numbers begin with 1.
        rewards->add(record({{"no", rewards->count() + 1}, {"type", type}, {"item", item}, {"cnt", amount}}));
    }
    return record({{"quest", quest.id},
                   {"npc", quest.npc},
                   {"title", quest.title},
                   {"type", isWeekly ? "we" : "ma"},
                   {"town", 0},
                   {"desc", quest.story},
                   {"cmplt_desc", quest.thanks},
                   {"view", state->text("view")},
                   {"status", state->text("status")},
                   {"start", 0},
                   {"expire", isWeekly ? endOfWeek() : 0},
                   {"articles", tasks},
                   {"rewards", rewards}});
}

// --- Acts

LocalReply setUserQuestArticle(LocalAccount& account, const Dictionary& parameters)
{
    // The records have been noted; what the game can't count itself comes back with the list.
    noteQuestProgress(account, parameters.array("questInfo"));
    return LocalReply::success(record({{"questInfo", openQuests(account)}}));
}

// Refuses a quest that is in neither table, has been rewarded already or has a task short of its
// goal. Nothing in the account's statuses or goods changes before these checks are over.
LocalReply setUserQuestComplete(LocalAccount& account, const Dictionary& parameters)
{
    constexpr int kExpBuff = 2, kGoldBuff = 3;
    // Within this function the name means the game's record and hides the function told.
    auto* told = parameters.dictionary("questInfo");
    const Quest* quest = told ? questById(told->integer("quest")) : nullptr;
    if (!quest || isRewarded(account, quest->id)) return LocalReply::unknown();
    for (size_t i = 0; i < quest->tasks.size(); ++i) {
        if (countOf(account, *quest, i) < quest->tasks[i].count) return LocalReply::unknown();
    }
    // Set before the list for the reply is made: openQuests then leaves a finished story quest out
    // and can already show those that waited for it. It also makes a second request for the same
    // reward fail the check above.
    progress(account, *quest)->set("status", std::to_string(kRewarded));
    if (const Quest* next = questById(told->integer("nextQuest"))) {
        progress(account, *next)->set("status", std::to_string(kRunning));
    }
    auto rewards = make<Array>();
    for (auto& [type, item, amount] : quest->rewards) {
        std::string letter = type;
        int buff = letter == "G" ? kGoldBuff : letter == "E" ? kExpBuff : 0;
        // Clothes raise only "G" and "E", and the cast drops the fraction of the extra: with a
        // buff of 0.1, 15 of "E" become 15 + 1 = 16. The reply carries the raised amount, so the
        // game shows what the account received.
        int given = amount + static_cast<int>(amount * (buff ? account.clothesBuff(buff) : 0));
        account.reward(letter, item, given);
        rewards->add(record({{"quest", quest->id}, {"type", type}, {"item", item}, {"cnt", given}}));
    }
    return LocalReply::success(record({{"rewardsInfo", rewards}, {"questInfo", openQuests(account)}}));
}

// A task that is passed with cash.
LocalReply setUserQuestPass(LocalAccount& account, const Dictionary& parameters)
{
    auto* told = parameters.dictionary("questInfo");
    auto* article = told ? told->dictionary("articles") : nullptr;
    const Quest* quest = article ? questById(told->integer("quest")) : nullptr;
    int number = article ? article->integer("no") : 0;
    // The number is checked before 1 is taken off, as 0 would turn into a huge index.
    if (!quest || number < 1 || number > static_cast<int>(quest->tasks.size())) return LocalReply::unknown();
    auto task = static_cast<size_t>(number - 1);
    // Payment comes first, so the count stays as it was when the account can't pay. A passed task
    // brings no reward by itself; that still takes setUserQuestComplete.
    if (!account.pay("C", quest->tasks[task].passCash)) return LocalReply::cantPay();
    setCount(account, *quest, task, quest->tasks[task].count);
    return LocalReply::success(record({{"questInfo", openQuests(account)}}));
}

LocalReply setQuestRead(LocalAccount& account, const Dictionary& parameters)
{
    const Quest* quest = questById(parameters.integer("quest"));
    if (quest) progress(account, *quest)->set("view", "Y");
    return quest ? LocalReply::success() : LocalReply::unknown();
}

LocalReply setQuestStatus(LocalAccount& account, const Dictionary& parameters)
{
    const Quest* quest = questById(parameters.integer("quest"));
    bool own = parameters.integer("status") == kRewarded;  // only a reward brings it there
    // A rewarded quest keeps its status, or it would return to the list and could be rewarded
    // twice.
    if (!quest || own || isRewarded(account, quest->id)) return LocalReply::unknown();
    progress(account, *quest)->set("status", parameters.text("status"));
    return LocalReply::success();
}

}  // namespace

Ref<Array> openQuests(LocalAccount& account)
{
    auto open = make<Array>();
    int level = account.user()->integer("lv");
    for (auto& quest : quests()) {
        // Level and forerunner must both fit: at level 2, quest 1004 stays hidden until 1002 is
        // rewarded.
        bool reached = level >= quest.level && (quest.after == 0 || isRewarded(account, quest.after));
        if (reached && !isRewarded(account, quest.id)) open->add(told(account, quest));
    }
    for (auto& quest : weekly()) {
        // Weekly quests stay in the list after their reward, with their status, until the new week
        // resets them.
        if (level >= quest.level) open->add(told(account, quest));
    }
    return open;
}

// {"quest", "articles": {"no", "userCnt"}} each
void noteQuestProgress(LocalAccount& account, const Array* records)
{
    for (auto& entry : all<Dictionary>(records)) {
        const Quest* quest = questById(entry->integer("quest"));
        auto* article = entry->dictionary("articles");
        int number = article ? article->integer("no") : 0;
        // An unusable record is passed over, and the ones after it are still noted.
        if (!quest || number < 1 || number > static_cast<int>(quest->tasks.size())) continue;
        auto task = static_cast<size_t>(number - 1);
        // The game reports the total so far, not an increase, so it replaces the kept count.
        // Visits are left to noteVisit, whose count would be overwritten here.
        if (quest->tasks[task].code != VisitFriend)
            setCount(account, *quest, task, article->integer("userCnt"));
    }
}

// Counts a visit for each story task that asks for one, even if its quest isn't open yet; setCount
// stops at the goal.
void noteVisit(LocalAccount& account)
{
    for (auto& quest : quests()) {
        for (size_t i = 0; i < quest.tasks.size(); ++i) {
            if (quest.tasks[i].code == VisitFriend)
                setCount(account, quest, i, countOf(account, quest, i) + 1);
        }
    }
}

void addQuestActs(LocalActs& acts)
{
    acts["setUserQuestArticle"] = setUserQuestArticle;
    acts["setUserQuestComplete"] = setUserQuestComplete;
    acts["setUserQuestPass"] = setUserQuestPass;
    acts["setQuestRead"] = setQuestRead;
    acts["setQuestStatus"] = setQuestStatus;
}
