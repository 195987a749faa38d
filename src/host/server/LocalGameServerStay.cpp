/*
 * Answers requests about farm stays and couples from what a LocalAccount keeps. addStayActs enters
 * the handlers in the table of acts, while writeStays puts the same state into a larger reply.
 * Stays are kept in lists of the account and of the current day, the couple in the part "couple",
 * and spendDaily and leftToday count what the day still allows. No timer runs here: new guests,
 * proposals, the answer to a request and the end of a couple come about when writeStays or
 * coupleInfo is called, so both bring the account up to date before they copy it into a reply.
 */
#include <algorithm>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// Farm stays, here and at the neighbours', and couples.

namespace {

// kStaysADay limits only the free stays, as further ones cost a ticket each. The three with one
// neighbour are a firm limit, paid or not.
constexpr int kStaysADay = 12, kStaysWithOne = 3, kSecretStaysADay = 3;
constexpr int kProposal = 10, kCommission = 11;  // of the cash table
// All of these are in seconds, like seconds() below, so a couple lasts 30 * 86400 = 2592000.
constexpr int64_t kDay = 86400, kCoupleLasts = 30 * kDay, kThinksItOver = 60;

int64_t seconds() { return Clock::now().seconds; }

// Once a day somebody would like to stay at a workshop that is running.
void receiveGuest(LocalAccount& account)
{
    // The first suitable object without a guest is taken, in the order of the towns and their
    // objects.
    Array* stays = account.list("farmstays");
    for (auto& town : all<Dictionary>(account.user()->array("town"))) {
        for (auto& text : all<String>(town->array("mapInfo"))) {
            Ref<MapObj> object = MapObj::mapObjWithString(text->get());
            bool factory =
                object && (object->getObjType() == otFactory || object->getObjType() == otThemePark);
            if (!factory || object->getState() != osSeed) continue;
            // A record of any status blocks the object, so an accepted guest keeps it until the
            // record is removed.
            if (findRecord(stays, "objUid", std::to_string(object->getUid()))) continue;
            // The day's turn is spent only once a place has been found. Spent earlier, it would be
            // lost on a day when no workshop was running at the first call.
            if (!account.spendDaily("guest", 1)) return;
            auto& everybody = localNeighbours();
            // The day number picks the neighbour, so it is the same one all day. The 3 sets guests
            // apart from receiveProposal: on day 20001 with ten neighbours, 20004 % 10 gives guest
            // 4, while the proposal comes from 20001 % 10 = 1.
            auto& from = everybody[static_cast<size_t>(seconds() / kDay + 3) % everybody.size()];
            stays->add(record({{"objUid", object->getUid()},
                               {"uid", account.user()->text("uid")},
                               {"fuid", from.uid},
                               {"fname", from.name},
                               {"fLv", from.level},
                               {"furl", ""},
                               {"time", seconds()},
                               {"status", "Q"}}));
            return;
        }
    }
}

// Relies on the uid being the first thing in an object's text, so no MapObj has to be built for
// it.
int64_t uidIn(const std::string& objectText) { return toInt64(objectText); }

// At a neighbour's. A ticket is spent when the day's stays are used up.
LocalReply requestFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    std::string host = parameters.text("fuid"), object = parameters.text("objUid");
    if (!localNeighbour(host)) return LocalReply::unknown();
    // Each neighbour has a list of its own under the current day, so stays asked for earlier don't
    // block an object today.
    Array* stays = LocalAccount::list(account.today(), ("guest" + host).c_str());
    // Asking twice for the same object costs nothing: the reply carries the stay that is already
    // there, with "able" false.
    if (auto* taken = findRecord(stays, "objUid", object)) {
        return LocalReply::success(record({{"able", false}, {"farmstay", taken->copy()}}));
    }
    // Has to be read before spendDaily below changes the count, since the reply still needs to
    // know whether this stay was free.
    bool free = account.leftToday("stays", kStaysADay) > 0;
    // Comes before the payment, so that a request refused for this neighbour doesn't cost a
    // ticket.
    if (!account.leftToday("stays" + host, kStaysWithOne)) return LocalReply::unknown();
    if (!free && !account.pay("U", 1)) return LocalReply::cantPay();
    // The result is ignored on purpose, as a paid stay goes on after the day's count is used up.
    // For the 13th stay of a day nothing is left, so one "U" is paid and "usecoupontype" is 1.
    account.spendDaily("stays", kStaysADay);
    account.spendDaily("stays" + host, kStaysWithOne);
    account.give("H", 1);
    auto* user = account.user();
    stays->add(record({{"objUid", object},
                       {"uid", host},
                       {"fuid", user->text("uid")},
                       {"fname", user->text("nick")},
                       {"fLv", user->text("lv")},
                       {"furl", user->text("pic")},
                       {"time", seconds()},
                       {"status", "Q"}}));
    // The record just added is the last one in the list. A copy goes out, so the reply doesn't
    // share it with the account.
    return LocalReply::success(record({{"able", true},
                                       {"farmstay", stays->at<Dictionary>(stays->count() - 1)->copy()},
                                       {"farmstayLimit", account.leftToday("stays", kStaysADay)},
                                       {"usecoupontype", free ? 0 : 1}}));
}

// One guest of the own town, or in bulk ("mapInfo" is a list then) all of them for hearts.
LocalReply acceptFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    constexpr int kHelpAll = 12;
    auto* objects = parameters.array("mapInfo");
    if (objects && !account.pay("H", dataManager()->getCashInfo(kHelpAll))) return LocalReply::cantPay();
    // A single object becomes a list of one, so the loop below serves both forms of the request.
    auto texts = objects ? Ref<Array>(objects) : listOf({parameters.text("mapInfo")});
    int accepted = 0;
    for (auto& text : all<String>(texts)) {
        auto* stay = findRecord(account.list("farmstays"), "objUid", std::to_string(uidIn(text->get())));
        // Only a waiting stay can be accepted. An object named twice in the list is counted once,
        // because its status is "A" by the second time.
        if (!stay || stay->text("status") != "Q") continue;
        stay->set("status", "A");
        ++accepted;
        // The request doesn't say which town the object stands in, so each town is searched for
        // the uid.
        for (auto& town : all<Dictionary>(account.user()->array("town"))) {
            Ref<MapObj> object = placed::find(town->array("mapInfo"), uidIn(text->get()));
            if (!object) continue;
            object->setExpireTime(0);  // with a guest nothing spoils
            placed::put(town->array("mapInfo"), object);
        }
    }
    // Success needs at least one stay that went from "Q" to "A".
    if (!accepted) return LocalReply::unknown();
    return LocalReply::success(record({{"count", accepted}}));
}

LocalReply rejectFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    Array* stays = account.list("farmstays");
    // Takes the uid itself, unlike acceptFarmstay, which gets whole object texts. With the record
    // gone, receiveGuest may choose the object again.
    auto* stay = findRecord(stays, "objUid", parameters.text("objUid"));
    if (!stay) return LocalReply::unknown();
    stays->remove(stay);
    return LocalReply::success();
}

// Reserves an own object for whoever knows the number. It is kept and compared as the game sends it.
LocalReply secretFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    Array* stays = account.list("farmstaySecretList");
    std::string object = parameters.text("objUid");
    // Removing the old entry first keeps at most one per object. With "secret" false that is all
    // that happens, which is how a reservation is cancelled; the day's count isn't given back.
    if (auto* before = findRecord(stays, "obj_id", object)) stays->remove(before);
    if (parameters.boolean("secret")) {
        // Setting a new number for an object that is already reserved also uses one of the day's
        // three.
        if (!account.spendDaily("secretStays", kSecretStaysADay)) return LocalReply::unknown();
        stays->add(record({{"obj_id", object},
                           {"fr_seq", "0"},
                           {"secret", true},
                           {"passwd", parameters.text("pass")},
                           {"reserve_tm", seconds()}}));
    }
    return LocalReply::success(
        record({{"farmstaySecretLimit", account.leftToday("secretStays", kSecretStaysADay)},
                {"farmstaySecretList", stays->copy()}}));
}

LocalReply getfarmstayinvitedlist(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(record({{"invitedList", account.list("stayInvitations")->copy()}}));
}

LocalReply setfarmstayinvitedlist(LocalAccount& account, const Dictionary& parameters)
{
    // There is no check for an "fkid" that is already listed.
    account.list("stayInvitations")->add(parameters.text("fkid"));
    return LocalReply::success();
}

// --- Couples: "couple" who it is, "request" who was asked, "receive" who asks

LocalReply couple(LocalAccount& account)
{
    // Every successful couple act replies through here, so the player sees the state after
    // coupleInfo has brought it up to date.
    return LocalReply::success(record({{"coupleInfo", coupleInfo(account)}}));
}

// The 30 days run from this call, not from the moment of the proposal.
Ref<Dictionary> partner(const LocalNeighbour& who)
{
    return record({{"fuid", who.uid},
                   {"fnick", who.name},
                   {"fpic", ""},
                   {"fsex", who.sex},
                   {"expireTm", seconds() + kCoupleLasts},
                   {"todayHeartCnt", 3},
                   {"todayFarmstayCnt", 3}});
}

LocalReply requestCouple(LocalAccount& account, const Dictionary& parameters)
{
    auto* who = localNeighbour(parameters.text("fuid"));
    auto* state = account.part("couple");
    if (!who) return LocalReply::unknown();
    // One couple or one open request at a time. The name in the refusal is that of the neighbour
    // asked now, not of the present partner.
    if (state->has("couple") || state->has("request")) {
        auto refusal = LocalReply::refusal("ER012", "ER0128");
        refusal.data->set("addparam", listOf({who->name}));
        return refusal;
    }
    // The price is the sum of two entries of the cash table and is taken in a single payment, so
    // it is paid in full or not at all.
    int price = dataManager()->getCashInfo(kProposal) + dataManager()->getCashInfo(kCommission);
    if (!account.pay("C", price)) return LocalReply::cantPay();
    // coupleInfo measures the neighbour's time to answer from "asked"; "acceptExpireTm" plays no
    // part in that.
    state->set("request", record({{"fuid", who->uid},
                                  {"fnick", who->name},
                                  {"fpic", ""},
                                  {"asked", seconds()},
                                  {"acceptExpireTm", seconds() + kDay}}));
    return couple(account);
}

LocalReply Acceptcouple(LocalAccount& account, const Dictionary& parameters)
{
    auto* state = account.part("couple");
    std::string id = parameters.text("fuid");
    auto* who = localNeighbour(id);
    // The neighbour must really have proposed; an id alone isn't enough to become a couple.
    if (!who || state->has("couple") || !findRecord(state->array("receive"), "fuid", id)) {
        return LocalReply::unknown();
    }
    // Clearing everything also drops an own open request and other proposals, so none of them can
    // replace the new partner later.
    state->clear();
    state->set("couple", partner(*who));
    return couple(account);
}

// Ends a couple, takes back an own proposal or turns down another's.
LocalReply CancelCouple(LocalAccount& account, const Dictionary& parameters)
{
    auto* state = account.part("couple");
    std::string id = parameters.text("fuid");
    // An entry goes only if it belongs to the id sent. When nothing matches, the state stays as it
    // is and the reply is still a success. A request taken back isn't refunded.
    for (const char* key : {"couple", "request"}) {
        auto* other = state->dictionary(key);
        if (other && other->text("fuid") == id) state->remove(key);
    }
    if (auto* proposal = findRecord(state->array("receive"), "fuid", id)) {
        state->array("receive")->remove(proposal);
    }
    return couple(account);
}

LocalReply getCoupleInfo(LocalAccount& account, const Dictionary&) { return couple(account); }

// Every third day somebody proposes to a player who is alone; the answer has a day's time.
void receiveProposal(LocalAccount& account, Dictionary* state)
{
    Array* proposals = LocalAccount::list(state, "receive");
    for (auto& one : all<Dictionary>(proposals)) {
        if (one->has("acceptExpireTm") && one->integer64("acceptExpireTm") < seconds())
            proposals->remove(one);
    }
    // Days are counted from the epoch of the clock: 20001 is divisible by three and may bring a
    // proposal, 20002 and 20003 may not.
    int64_t day = seconds() / kDay;
    // A proposal still waiting counts too, so this function never adds a second one beside it.
    bool taken = state->has("couple") || state->has("request") || !proposals->empty();
    // spendDaily stands last, so the day's proposal isn't used up while the player is taken. It
    // also keeps a proposal turned down today from being followed by another one today.
    if (taken || day % 3 != 0 || !account.spendDaily("proposal", 1)) return;
    auto& from = localNeighbours()[static_cast<size_t>(day) % localNeighbours().size()];
    proposals->add(record({{"fuid", from.uid},
                           {"fnick", from.name},
                           {"fpic", ""},
                           {"fsex", from.sex},
                           {"acceptExpireTm", seconds() + kDay}}));
}

}  // namespace

Ref<Dictionary> coupleInfo(LocalAccount& account)
{
    auto* state = account.part("couple");
    auto* asked = state->dictionary("request");
    // The neighbour accepts at the first call at least 60 seconds after "asked". Asked at 1000, a
    // call at 1059 still shows the request and one at 1060 the couple.
    if (asked && asked->integer64("asked") + kThinksItOver <= seconds()) {
        auto* who = localNeighbour(asked->text("fuid"));
        // The request goes even if the neighbour is no longer known; then the player is simply
        // alone again.
        state->clear();
        if (who) state->set("couple", partner(*who));
    }
    auto* running = state->dictionary("couple");
    // Done before receiveProposal, so that a player whose couple has just ended can get a proposal
    // in the same call.
    if (running && running->integer64("expireTm") < seconds()) state->remove("couple");
    receiveProposal(account, state);
    // "next" and the count below are meant for the reply only. The deep copy keeps them out of the
    // stored state.
    auto info = state->deepCopy();
    auto* proposals = LocalAccount::list(info, "receive");
    info->set("next", "N");
    info->set("receive_total_cnt", std::to_string(proposals->count()));
    return info;
}

void writeStays(LocalAccount& account, Dictionary& data, const char* listKey)
{
    // Must come before the list is copied, or a new guest would show only in the next reply.
    receiveGuest(account);
    // The limits go out as text here, but as numbers in the replies of the stay handlers.
    data.set("farmstayLimit", std::to_string(account.leftToday("stays", kStaysADay)));
    data.set(listKey, account.list("farmstays")->copy());
    data.set("farmstaySecretLimit", std::to_string(account.leftToday("secretStays", kSecretStaysADay)));
    data.set("farmstaySecretList", account.list("farmstaySecretList")->copy());
    data.set("coupleInfo", coupleInfo(account));
}

void addStayActs(LocalActs& acts)
{
    // Two of the acts share getCoupleInfo, since both ask for nothing but the present state.
    acts["requestFarmstay"] = requestFarmstay;
    acts["acceptFarmstay"] = acceptFarmstay;
    acts["rejectFarmstay"] = rejectFarmstay;
    acts["secretFarmstay"] = secretFarmstay;
    acts["getfarmstayinvitedlist"] = getfarmstayinvitedlist;
    acts["setfarmstayinvitedlist"] = setfarmstayinvitedlist;
    acts["requestCouple"] = requestCouple;
    acts["Acceptcouple"] = Acceptcouple;
    acts["CancelCouple"] = CancelCouple;
    acts["SeeCoupleNoti"] = getCoupleInfo;
    acts["getCoupleInfo"] = getCoupleInfo;
}
