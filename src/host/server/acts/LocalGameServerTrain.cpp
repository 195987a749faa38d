/*
 * Answers the game's requests about trains, which the account keeps under "trainQuest" by slot
 * number. A train waits with start_time 0 while its wagons are filled one by one; filling the last
 * one makes it depart, which draws the rewards and sets the travel times. After arrival the
 * rewards are collected wagon by wagon, and the last one puts a new train in the slot. The
 * handlers that change a train find it through trainOf and, on success, reply with the state of
 * all platforms.
 */
#include <algorithm>

#include "data/codes/CashCodes.h"
#include "data/codes/TrainCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"

// Trains take goods away and return with others. There are three platforms: the first is free, the last one
// is for members.

namespace {

constexpr int kPlatforms = 3;
// The time units count seconds; the factor gives the milliseconds that start_time and arrive_time
// use. kSecondsACash stays in seconds.
constexpr int64_t kTravels = 2 * kHour * 1000;  // ms
constexpr int64_t kSecondsACash = 30 * kMinute;

template <class T>
T* anyOf(const Array* list)
{
    return list->at<T>(static_cast<int>(Random::below(static_cast<uint32_t>(list->count()))));
}

// Decides two steps: with is_complete the train departs, with is_rewarded the next train takes its
// place.
bool everyWagon(const Dictionary* wagons, const char* flag)
{
    return std::ranges::all_of(all<Dictionary>(wagons->values()),
                               [&](auto& wagon) { return wagon->boolean(flag); });
}

// The goods that trains may ask for: those that can be made without cash. Empty until the game has loaded its
// tables.
std::vector<Ref<MapObj>> goodsForTrains()
{
    auto goods = all<MapObj>(dataManager()->gettillhavenproduct(0));
    std::erase_if(goods, [](auto& one) {
        return !holds(localContent("train-goods"), std::to_string(one->getObjID()));
    });
    return goods;
}

// A train with random wagons, each asking for one product. The rewards are added when the train leaves.
Ref<Dictionary> newTrain(LocalAccount& account)
{
    const auto goods = goodsForTrains();
    constexpr int kFewestWagons = 3, kMostWagons = 5, kWorthOfALoad = 2000, kLargestLoad = 20,
                  kCashToPass = 5;
    auto articles = make<Dictionary>();
    int wagons = kFewestWagons + static_cast<int>(Random::below(kMostWagons - kFewestWagons + 1));
    // Wagons are numbered from "1", 3 to 5 of them. Without goods the train gets none, and
    // trains() replaces it on a later call.
    for (int wagon = 1; !goods.empty() && wagon <= wagons; ++wagon) {
        const MapObj* wanted = goods[Random::below(static_cast<uint32_t>(goods.size()))];
        // At least 1, because the price is a divisor below. At a price of 150 a wagon asks for
        // 2000 / 150 = 13 pieces, at 50 the 40 are cut to 20, and at 3000 the 0 is raised to 1.
        int price = std::max(1, wanted->getSell_gamecash());
        articles->set(std::to_string(wagon),
                      record({{"obj_seq", wanted->getObjID()},
                              {"need_count", std::clamp(kWorthOfALoad / price, 1, kLargestLoad)},
                              {"pass_seed", kCashToPass},
                              {"is_complete", "0"}}));
    }
    return record({{"train_id", account.nextNumber()},
                   {"start_time", 0},
                   {"arrive_time", 0},
                   {"article", articles},
                   {"reward", make<Dictionary>()}});
}

// True for an empty dictionary as well, since a waiting train has no rewards yet; trains()
// therefore tests separately that there are wagons.
bool holdsRecords(const Dictionary* wagons)
{
    return wagons &&
           std::ranges::all_of(*wagons, [](auto& entry) { return as<Dictionary>(entry.value) != nullptr; });
}

// Makes missing trains too, even for closed platforms. A replaced train has a new id, so requests
// for the old one fail in trainOf.
Dictionary* trains(LocalAccount& account)
{
    auto* trains = account.part("trainQuest");
    for (int slot = 1; slot <= kPlatforms; ++slot) {
        auto* train = trains->dictionary(std::to_string(slot));
        auto* wanted = train ? train->dictionary("article") : nullptr;
        // A train that was made before the game had loaded its tables has no wagons, and is replaced.
        bool whole = holdsRecords(wanted) && !wanted->empty() && holdsRecords(train->dictionary("reward"));
        if (!whole) trains->set(std::to_string(slot), newTrain(account));
    }
    return trains;
}

LocalReply trainReply(LocalAccount& account)
{
    auto data = make<Dictionary>();
    writeTrains(account, *data);
    return LocalReply::success(data);
}

// The train that the request names; null when the platform is closed or has another train by now.
Dictionary* trainOf(LocalAccount& account, const Dictionary& parameters)
{
    std::string slot = parameters.text("slot_idx");
    auto* train = holds(account.list("openedTrain"), slot) ? trains(account)->dictionary(slot) : nullptr;
    return train && train->text("train_id") == parameters.text("train_id") ? train : nullptr;
}

LocalReply openTrainQuestSlot(LocalAccount& account, const Dictionary& parameters)
{
    int slot = parameters.integer("slot_idx");
    Array* opened = account.list("openedTrain");
    if (slot < 1 || slot > kPlatforms || account.user()->integer("lv") < kTrainLevel)
        return LocalReply::unknown();
    // Answered before any payment, so a repeated request costs nothing.
    if (holds(opened, std::to_string(slot))) return trainReply(account);
    if (slot == kPlatforms && !account.isMember()) return LocalReply::unknown();
    int price =
        slot == 1 ? 0
                  : dataManager()->getCashInfo(slot == 2 ? CashInfo::kSecondTrain : CashInfo::kMembersTrain);
    if (!account.pay("C", price)) return LocalReply::cantPay();
    opened->add(std::to_string(slot));
    return trainReply(account);
}

// Runs when the last wagon is filled. Each reward is stored under the number of its wagon, by
// which setTrainQuestReward looks it up.
void depart(Dictionary& train)
{
    auto rewards = make<Dictionary>();
    for (auto& [wagon, _] : *train.dictionary("article")) {
        auto* load = anyOf<Dictionary>(localContent("train-rewards"));
        if (!load) continue;
        rewards->set(wagon, record({{"reward_type", load->text("type")},
                                    {"reward_seq", load->integer("item")},
                                    {"reward_count", load->text("cnt")},
                                    {"is_rewarded", "0"}}));
    }
    train.set("reward", rewards);
    train.set("start_time", std::to_string(now()));
    train.set("arrive_time", std::to_string(now() + kTravels));
}

LocalReply setTrainQuestArticle(LocalAccount& account, const Dictionary& parameters)
{
    auto* train = trainOf(account, parameters);
    auto* article =
        train ? train->dictionary("article")->dictionary(parameters.text("article_idx")) : nullptr;
    // A filled wagon is refused, so it is not paid for twice, and a departed train, whose wagons
    // are all filled, takes nothing more.
    if (!article || article->boolean("is_complete")) return LocalReply::unknown();
    if (parameters.boolean("use_seed")) {
        if (!account.pay("C", article->integer("pass_seed"))) return LocalReply::cantPay();
    } else {
        Ref<MapObj> goods = dataManager()->getObjectInfoByID(article->integer("obj_seq"));
        int amount = article->integer("need_count");
        if (!goods || !account.take("inven", goods->getObjID(), amount)) return LocalReply::cantPay();
        // Widened before the multiplication, so that a high price times the amount does not
        // overflow an int.
        account.give("G", int64_t(account.withBuff(goods->getSell_gamecash(), kBuffSaleGold)) * amount);
    }
    article->set("is_complete", "1");
    if (everyWagon(train->dictionary("article"), "is_complete")) depart(*train);
    return trainReply(account);
}

// Ends the journey at once. The price is one cash for every half hour left, rounded up from whole seconds, as
// the game's train window does.
LocalReply setTrainQuestComplete(LocalAccount& account, const Dictionary& parameters)
{
    auto* train = trainOf(account, parameters);
    if (!train || train->integer64("start_time") == 0) return LocalReply::unknown();
    // Both times are cut to seconds first. With 1801 seconds left the price is (1801 + 1799) /
    // 1800 = 2, with 1800 it is 1, and a train that has arrived costs 0.
    int64_t left = std::max<int64_t>(0, train->integer64("arrive_time") / 1000 - now() / 1000);
    if (!account.pay("C", (left + kSecondsACash - 1) / kSecondsACash)) return LocalReply::cantPay();
    // The minimum keeps the earlier time of a train that is already there.
    train->set("arrive_time", std::to_string(std::min(now(), train->integer64("arrive_time"))));
    return trainReply(account);
}

LocalReply setTrainQuestReward(LocalAccount& account, const Dictionary& parameters)
{
    auto* train = trainOf(account, parameters);
    // start_time must be tested too: a waiting train has arrive_time 0, which alone would pass as
    // arrived.
    bool arrived = train && train->integer64("start_time") > 0 && train->integer64("arrive_time") <= now();
    auto* wagons = parameters.array("reward_idx");
    auto* reward = arrived && wagons ? train->dictionary("reward")->dictionary(wagons->textAt(0)) : nullptr;
    if (!reward || reward->boolean("is_rewarded")) return LocalReply::unknown();
    std::string type = reward->text("reward_type");
    int id = reward->integer("reward_seq"), count = reward->integer("reward_count");
    if (type == "T")  // a present arrives as a letter in the message centre
        writeMessage(account, "G", localText("train.title"), localText("train.text"), {"I", id, count});
    else
        account.reward(type, id, count);
    reward->set("is_rewarded", "1");
    // The new train replaces the record that train and reward point into, so neither may be used
    // after this.
    if (everyWagon(train->dictionary("reward"), "is_rewarded"))
        trains(account)->set(parameters.text("slot_idx"), newTrain(account));
    return trainReply(account);
}

}  // namespace

void writeTrains(LocalAccount& account, Dictionary& data)
{
    // The trains are nested records, so only a deep copy keeps the reply apart from the account.
    // The list of open platforms holds plain texts, for which a shallow copy is enough.
    data.set("trainQuest", trains(account)->deepCopy());
    data.set("openedTrain", account.list("openedTrain")->copy());
}

void addTrainActs(LocalActs& acts)
{
    acts["openTrainQuestSlot"] = openTrainQuestSlot;
    acts["setTrainQuestArticle"] = setTrainQuestArticle;
    acts["setTrainQuestComplete"] = setTrainQuestComplete;
    acts["setTrainQuestReward"] = setTrainQuestReward;
}
