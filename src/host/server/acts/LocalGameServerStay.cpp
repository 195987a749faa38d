/*
 * Answers the game's requests about farm stays and couples from the lists, parts and daily
 * counters that LocalAccount keeps. No timer runs here: writeStays, coupleInfo and the
 * NeighbourStays constructor compare stored times with the clock while a reply is built, so
 * building a reply also changes the account. A stay that waits for an answer has status Q and
 * turns to A. The two halves meet in staysWith, where a partner raises the daily limit, and in
 * endCouple, which marks the day so that this limit outlasts the couple. addStayActs ties the
 * request names to the handlers.
 */
#include <algorithm>

#include "data/codes/CashCodes.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/text/Encoding.h"
#include "data/util/TimeUnits.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// Farm stays in the player's town and in the neighbours' towns, and couples.

namespace {

// Daily limits: the player's free stays, the factories the player may reserve, and the guests who
// come to factories without a PIN. Each is passed to leftToday and spendDaily together with a key,
// so a key must have the same limit wherever it is used.
constexpr int kStaysADay = 12, kSecretStaysADay = 3, kGuestsADay = 6;
constexpr int kStaysWithOne = 1, kStaysWithPartner = 3;
constexpr const char* kParted = "parted";
// The game counts one heart for every stay. Stays at a partner's and stays for a ticket earn more: a letter
// brings the rest.
constexpr int kHeartsOfPartner = 3, kHeartsOfTicket = 12;
// Both are in seconds, as they are added to seconds(). kThinksItOver is the wait before a
// neighbour acts: it delays the answer to a stay, the answer to a proposal and the arrival at a
// reserved factory.
constexpr int64_t kCoupleLasts = 30 * kDay + LocalAccount::kExtraSeconds, kThinksItOver = 60;

int64_t uidIn(const std::string& objectText) { return toInt64(objectText); }

// Farm stays a day in this neighbour's town. The game goes on offering a partner's on the day of the
// separation.
int staysWith(const LocalAccount& account, const std::string& host)
{
    // endCouple spends this key when a couple ends, so nothing left means that the two parted
    // today. Looking with leftToday doesn't use up the mark.
    const bool parted = account.leftToday(kParted + host, 1) == 0;
    return parted || isPartner(account, host) ? kStaysWithPartner : kStaysWithOne;
}

// Goes through the towns in order and keeps the factories and theme parks whose production hasn't
// ended. "end" is compared in milliseconds, unlike the times of stays. The order matters, as
// NeighbourStays picks the last element.
std::vector<placed::Summary> runningFactories(const Dictionary* user)
{
    std::vector<placed::Summary> running;
    for (auto& town : all<Dictionary>(user->array("town"))) {
        std::ranges::copy_if(placed::summaries(town), std::back_inserter(running), [](auto& object) {
            const bool factory = object.type == otFactory || object.type == otThemePark;
            return factory && object.state == osSeed && object.end > Clock::milliseconds();
        });
    }
    return running;
}

// "status" is Q while the guest waits for the host's answer, and A once the guest is accepted.
Ref<Dictionary> stayOf(const LocalNeighbour& guest, int64_t objectUid, const std::string& host,
                       const char* status)
{
    // "uid" is the host's and the "f" fields are the guest's. requestFarmstay fills the same
    // fields by hand, because there the guest is the player and not a LocalNeighbour; a new field
    // belongs in both places.
    return record({{"objUid", objectUid},
                   {"uid", host},
                   {"fuid", guest.uid},
                   {"fname", guest.name},
                   {"fLv", guest.level},
                   {"furl", guest.photo()},
                   {"time", seconds()},
                   {"status", status}});
}

Ref<Dictionary> reservation(const std::string& objectUid, const std::string& scrambledPin)
{
    // "reserve_tm" starts the wait in receiveGuests. Reserving a factory again writes a new time,
    // so the wait starts over.
    return record({{"obj_id", objectUid},
                   {"fr_seq", "0"},
                   {"secret", true},
                   {"passwd", scrambledPin},
                   {"reserve_tm", seconds()}});
}

// Who asks for a stay next; null when the player has blocked everybody. Friends whom the player has invited
// come first, and can then be invited again.
const LocalNeighbour* receiveGuest(LocalAccount& account)
{
    Array *invitations = account.list("stayInvitations"), *stays = account.list("farmstays");
    for (auto& invitation : all<String>(invitations)) {
        const auto who =
            std::ranges::find(localNeighbours(), invitation->get(), &LocalNeighbour::messengerId);
        // An invitation that names no known neighbour is passed over. The second test keeps an
        // empty invitation from matching a neighbour without a messenger id.
        if (who == localNeighbours().end() || who->messengerId().empty()) continue;
        // The invitation stays in the list in this case, and can still bring the neighbour once
        // the block or the present stay has ended.
        if (isBlocked(account, who->id()) || findRecord(stays, "fuid", who->id())) continue;
        invitations->remove(invitation);
        noteVisitor(account, *who);
        return &*who;
    }
    // The number changes with the day and with the guests already here: on day 100 with 2 guests
    // it is 105, and with a third guest 106.
    return receiveVisitor(account, dayNumber() + 3 + stays->count());
}

// A few times a day a neighbour asks to stay at a running factory, once for each production. At a factory
// with a PIN a guest always arrives, but only after a while.
void receiveGuests(LocalAccount& account)
{
    Array *stays = account.list("farmstays"), *reservations = account.list("farmstaySecretList");
    for (auto& factory : runningFactories(account.user())) {
        std::string uid = std::to_string(factory.uid);
        auto* reserved = findRecord(reservations, "obj_id", uid);
        if (findRecord(stays, "objUid", uid)) continue;
        // A reserved factory waits kThinksItOver seconds from "reserve_tm" and ignores the daily
        // limit; the others need a guest left for today. The counter is only read here, so a
        // production that was already asked about doesn't cost one of the day's guests.
        if (reserved ? reserved->integer64("reserve_tm") + kThinksItOver > seconds()
                     : !account.leftToday("guests", kGuestsADay))
            continue;
        // The key contains the start of the production, so the next production at the same factory
        // gets its own chance. For uid 17 and start 5000 it is "asked17|5000". It stays spent even
        // if receiveGuest then finds nobody.
        if (!account.spendDaily(formatText("asked%s|%lld", uid, factory.start), 1)) continue;
        if (!reserved) account.spendDaily("guests", kGuestsADay);
        if (auto* guest = receiveGuest(account)) stays->add(stayOf(*guest, factory.uid, account.id(), "Q"));
    }
}

// Today's guests in a neighbour's factories. Of every four neighbours, one has reserved the last factory with
// a PIN, and another has a guest in it already.
struct NeighbourStays {
    // Combines the player's own stays, which the account keeps for today, with the neighbour's
    // invented ones. The invented ones go to a copy and aren't saved; they follow from host.uid
    // and the running factories, so writeNeighbourStays and requestFarmstay get the same result as
    // long as the same factories run.
    NeighbourStays(LocalAccount& account, const LocalNeighbour& host)
        : players(LocalAccount::list(account.today(), ("guest" + host.id()).c_str()))
    {
        enum { kHasGuest = 0, kKeepsSecret = 3 };
        for (auto& stay : all<Dictionary>(players)) {
            // This changes the record in the account itself. A stay is thus accepted the first
            // time somebody looks at the town after the wait.
            if (stay->integer64("time") + kThinksItOver <= seconds()) stay->set("status", "A");
        }
        stays = players->copy();
        auto factories = runningFactories(host.town().get());
        if (factories.empty()) return;
        int64_t last = factories.back().uid;
        // The remainder chooses the case: uid 8 gives 0, a guest; uid 7 gives 3, a reservation;
        // uids 5 and 6 give 1 and 2, and nothing is added.
        if (host.uid % 4 == kHasGuest) stays->add(stayOf(neighbourInTurn(host.uid), last, host.id(), "A"));
        if (host.uid % 4 == kKeepsSecret) {
            // The PIN is worked out from the uid alone, so the one shown in the neighbour's town
            // is the one a later request is checked against. For example, uid 1431 gives 10017 %
            // 10000 = 17.
            pin = host.uid * 7 % 10000;
            reservations->add(reservation(std::to_string(last), std::to_string(getScramblePass(pin))));
        }
    }

    Array* players;  // the player's own stays there, as the account keeps them
    Ref<Array> stays, reservations = make<Array>();
    int pin = 0;
};

// Asks for a stay in a neighbour's town. When the day's free stays are used up, a stay costs a ticket.
LocalReply requestFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    std::string host = parameters.text("fuid"), object = parameters.text("objUid");
    auto* neighbour = localNeighbour(host);
    if (!neighbour) return LocalReply::unknown();
    NeighbourStays there(account, *neighbour);
    // The list holds the player's own stays and the neighbour's guest, so either of them makes the
    // factory taken. The reply includes the stay that is in the way.
    if (auto* taken = findRecord(there.stays, "objUid", object))
        return LocalReply::success(record({{"able", false}, {"farmstay", taken->copy()}}));
    auto* reserved = findRecord(there.reservations, "obj_id", object);
    // Scrambled forms are compared: the constructor has put its PIN through getScramblePass, and
    // the game scrambles what the player typed.
    if (reserved && reserved->text("passwd") != parameters.text("pass"))
        return LocalReply::success(record({{"able", false}, {"farmstaySecretList", there.reservations}}));

    // Must be read before the counter is spent below. The twelfth stay of the day still finds 1
    // left and is free; the thirteenth finds 0 and costs a ticket.
    bool free = account.leftToday("stays", kStaysADay) > 0;
    // This limit is counted for each host apart, and a ticket doesn't lift it.
    if (!account.spendDaily("stays" + host, staysWith(account, host))) return LocalReply::unknown();
    if (!free && !account.pay("U", 1)) return LocalReply::cantPay();
    account.spendDaily("stays", kStaysADay);
    account.give("H", 1);
    // Hearts on top of the one given above: 3 for a free stay at a partner's, 12 for a ticket, 15
    // for both, and 0 otherwise, when no letter is written.
    const int thanks = (free ? 0 : kHeartsOfTicket) + (isPartner(account, host) ? kHeartsOfPartner : 0);
    if (thanks > 0)
        writeMessage(account, "R", formatText(localText("letter.thanks"), neighbour->name),
                     neighbour->greeting(), {"H", 0, thanks});
    auto* user = account.user();
    auto stay = record({{"objUid", object},
                        {"uid", host},
                        {"fuid", user->text("uid")},
                        {"fname", user->text("nick")},
                        {"fLv", user->text("lv")},
                        {"furl", user->text("pic")},
                        {"time", seconds()},
                        {"status", "Q"}});
    // "players" belongs to the account, so the stay is still there at the next request. Added to
    // there.stays, it would be gone when this call ends.
    there.players->add(stay);
    return LocalReply::success(record({{"able", true},
                                       {"farmstay", stay->copy()},
                                       {"farmstayLimit", account.leftToday("stays", kStaysADay)},
                                       {"usecoupontype", free ? 0 : 1}}));
}

// Accepts one guest in the player's town, or all of them for hearts ("mapInfo" is a list then). If the last
// guest left before the request for all guests arrived, the player pays nothing.
LocalReply acceptFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    auto* objects = parameters.array("mapInfo");
    int price = objects ? dataManager()->getCashInfo(CashInfo::kAcceptAllStays) : 0;
    // Only a check. The hearts are taken after the loop, when it is known whether anybody was
    // accepted.
    if (account.has("H") < price) return LocalReply::cantPay();
    auto texts = objects ? Ref<Array>(objects) : listOf({parameters.text("mapInfo")});
    int accepted = 0;
    for (auto& text : all<String>(texts)) {
        auto* stay = findRecord(account.list("farmstays"), "objUid", std::to_string(uidIn(text->get())));
        if (!stay || stay->text("status") != "Q") continue;
        stay->set("status", "A");
        ++accepted;
        for (auto& town : all<Dictionary>(account.user()->array("town"))) {
            // The request doesn't name the town, so every town is searched. The towns keep their
            // objects as text, so the change counts only once placed::put has written it back.
            Ref<MapObj> object = placed::find(town->array("mapInfo"), uidIn(text->get()));
            if (!object) continue;
            object->setExpireTime(0);  // products don't spoil while there is a guest
            placed::put(town->array("mapInfo"), object);
        }
    }
    // A single guest who has left or was accepted before is an error. A list without waiting
    // guests succeeds with a count of 0.
    if (!accepted && !objects) return LocalReply::unknown();
    if (accepted) account.pay("H", price);
    return LocalReply::success(record({{"count", accepted}}));
}

// Removes the record of a waiting or an accepted guest. The "asked" key in receiveGuests stays
// spent, so the same production brings nobody else that day.
LocalReply rejectFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    Array* stays = account.list("farmstays");
    auto* stay = findRecord(stays, "objUid", parameters.text("objUid"));
    if (!stay) return LocalReply::unknown();
    stays->remove(stay);
    return LocalReply::success();
}

// Reserves one of the player's factories for players who know its PIN. The PIN is kept in the scrambled form
// that the game sends.
LocalReply secretFarmstay(LocalAccount& account, const Dictionary& parameters)
{
    Array* stays = account.list("farmstaySecretList");
    std::string object = parameters.text("objUid");
    // Keeps one reservation for each factory at most. Without "secret" the request ends here, as a
    // plain cancellation that costs nothing from the daily limit.
    if (auto* before = findRecord(stays, "obj_id", object)) stays->remove(before);
    if (parameters.boolean("secret")) {
        if (!account.spendDaily("secretStays", kSecretStaysADay)) return LocalReply::unknown();
        stays->add(reservation(object, parameters.text("pass")));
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
    // "fkid" is a messenger id: receiveGuest compares it with messengerId(), not with the
    // neighbour's uid.
    account.list("stayInvitations")->add(parameters.text("fkid"));
    return LocalReply::success();
}

// --- Couples. "couple": the player's partner. "request": whom the player has proposed to. "receive": who has
// proposed to the player.

LocalReply coupleReply(LocalAccount& account)
{
    return LocalReply::success(record({{"coupleInfo", coupleInfo(account)}}));
}

// Partners become friends of each other, as only such friends can exchange secret entries.
void pairWith(LocalAccount& account, const LocalNeighbour& who)
{
    // Drops the player's own proposal and all received ones too, so a couple starts with no
    // proposals left open.
    account.part("couple")->clear();
    account.part("couple")->set("couple", record({{"fuid", who.uid},
                                                  {"fnick", who.name},
                                                  {"fpic", who.photo()},
                                                  {"fsex", who.sex},
                                                  {"expireTm", seconds() + kCoupleLasts}}));
    // The neighbour moves from the followers to both friend lists. The check in the loop prevents
    // a second entry for somebody who was a friend already.
    removeId(account.list("followers"), who.id());
    for (const char* list : {"friends", "mutual"}) {
        if (!holds(account.list(list), who.id())) account.list(list)->add(who.id());
    }
}

LocalReply requestCouple(LocalAccount& account, const Dictionary& parameters)
{
    auto* who = localNeighbour(parameters.text("fuid"));
    auto* state = account.part("couple");
    if (!who) return LocalReply::unknown();
    // One partner and one open proposal at a time. Proposals from others don't stand in the way,
    // and pairWith clears them if this one succeeds.
    if (state->has("couple") || state->has("request") || isBlocked(account, who->id())) {
        auto refusal = LocalReply::refusal(Refusal::kCoupleImpossible, StartText::kCannotBeProposedTo);
        refusal.data->set("addparam", listOf({who->name}));
        return refusal;
    }
    int price =
        dataManager()->getCashInfo(CashInfo::kProposal) + dataManager()->getCashInfo(CashInfo::kCommission);
    if (!account.pay("C", price)) return LocalReply::cantPay();
    // coupleInfo reads "asked" to decide when the neighbour says yes. The reply below still shows
    // the request, as the wait has only begun.
    state->set("request", record({{"fuid", who->uid},
                                  {"fnick", who->name},
                                  {"fpic", who->photo()},
                                  {"asked", seconds()},
                                  {"acceptExpireTm", seconds() + kDay}}));
    return coupleReply(account);
}

LocalReply Acceptcouple(LocalAccount& account, const Dictionary& parameters)
{
    auto* state = account.part("couple");
    std::string id = parameters.text("fuid");
    auto* who = localNeighbour(id);
    // The neighbour must have proposed, so the game can't form a couple just by sending an id. An
    // open proposal of the player's doesn't matter here; pairWith removes it.
    if (!who || state->has("couple") || !findRecord(state->array("receive"), "fuid", id)) {
        return LocalReply::unknown();
    }
    pairWith(account, *who);
    return coupleReply(account);
}

// Ends a couple, withdraws the player's proposal, or declines a neighbour's.
void endCouple(LocalAccount& account, const std::string& id)
{
    // Has to come before the removal below, since isPartner looks at the "couple" entry. The mark
    // lets staysWith grant the partner's three stays until the day is over.
    if (isPartner(account, id)) account.spendDaily(kParted + id, 1);
    auto* state = account.part("couple");
    // Each entry goes only if it names this id, so declining one neighbour leaves a couple with
    // another as it is.
    for (const char* key : {"couple", "request"}) {
        auto* other = state->dictionary(key);
        if (other && other->text("fuid") == id) state->remove(key);
    }
    if (auto* proposal = findRecord(state->array("receive"), "fuid", id)) {
        state->array("receive")->remove(proposal);
    }
}

LocalReply CancelCouple(LocalAccount& account, const Dictionary& parameters)
{
    endCouple(account, parameters.text("fuid"));
    return coupleReply(account);
}

LocalReply getCoupleInfo(LocalAccount& account, const Dictionary&) { return coupleReply(account); }

// Every third day three friends propose to a player without a partner. A proposal expires after a day at
// most.
void receiveProposal(LocalAccount& account, Dictionary* state)
{
    Array* proposals = LocalAccount::list(state, "receive");
    for (auto& one : all<Dictionary>(proposals)) {
        if (one->has("acceptExpireTm") && one->integer64("acceptExpireTm") < seconds())
            proposals->remove(one);
    }
    int64_t day = dayNumber();
    bool taken = state->has("couple") || state->has("request") || !proposals->empty();
    // spendDaily comes last, so the day's chance isn't used up while the player is taken or on a
    // day without proposals.
    if (taken || day % 3 != 0 || !account.spendDaily("proposal", 1)) return;
    constexpr int kSuitors = 3;
    const Array* friends = account.list("friends");
    // Takes neighbouring places in the list, starting from the day: on day 9 with 5 friends,
    // places 4, 0 and 1. The bound by count() prevents asking a friend twice and, with no friends,
    // dividing by zero.
    for (int i = 0; i < std::min(kSuitors, friends->count()); ++i) {
        auto* from = localNeighbour(friends->textAt(int((day + i) % friends->count())));
        if (!from) continue;
        // The times to answer are staggered by a quarter of a day: 24, 18 and 12 hours.
        proposals->add(record({{"fuid", from->uid},
                               {"fnick", from->name},
                               {"fpic", from->photo()},
                               {"fsex", from->sex},
                               {"acceptExpireTm", seconds() + kDay - i * kDay / 4}}));
    }
}

}  // namespace

bool isPartner(const LocalAccount& account, const std::string& id)
{
    auto* partner = account.part("couple")->dictionary("couple");
    return partner && partner->text("fuid") == id;
}

// Brings the couple's state up to date before copying it: first the answer to the player's
// proposal, then the end of an expired couple, then the counts for today, and last new proposals.
// A new partner therefore has counts at once and keeps new suitors away.
Ref<Dictionary> coupleInfo(LocalAccount& account)
{
    auto* state = account.part("couple");
    auto* asked = state->dictionary("request");
    if (asked && asked->integer64("asked") + kThinksItOver <= seconds()) {
        // Looked up before clear(), which removes the record that "asked" points to. If the
        // neighbour is no longer known, the proposal just disappears.
        auto* who = localNeighbour(asked->text("fuid"));
        state->clear();
        if (who) {
            pairWith(account, *who);
            writeNote(account, *who, formatText(localText("couple.accepted"), who->name));
        }
    }
    auto* running = state->dictionary("couple");
    if (running && running->integer64("expireTm") < seconds()) state->remove("couple");
    if (auto* partner = state->dictionary("couple")) {
        const std::string id = partner->text("fuid");
        partner->set("todayHeartCnt", std::to_string(heartsLeftWith(account, id)));
        partner->set("todayFarmstayCnt", std::to_string(staysLeftWith(account, id)));
    }
    receiveProposal(account, state);
    // A deep copy, so that the fields added below go into the reply and not into the account.
    auto info = state->deepCopy();
    auto* proposals = LocalAccount::list(info, "receive");
    info->set("next", "N");
    info->set("receive_total_cnt", std::to_string(proposals->count()));
    return info;
}

void writeStays(LocalAccount& account, Dictionary& data, const char* listKey)
{
    // Comes first, so that a guest who arrives now is already in the list copied below.
    receiveGuests(account);
    data.set("farmstayLimit", std::to_string(account.leftToday("stays", kStaysADay)));
    data.set(listKey, account.list("farmstays")->copy());
    data.set("farmstaySecretLimit", std::to_string(account.leftToday("secretStays", kSecretStaysADay)));
    data.set("farmstaySecretList", account.list("farmstaySecretList")->copy());
    data.set("coupleInfo", coupleInfo(account));
}

void writeNeighbourStays(LocalAccount& account, const std::string& host, Dictionary& data)
{
    // The host must be a known neighbour and data must already contain "userInfo", as neither is
    // checked here.
    NeighbourStays there(account, *localNeighbour(host));
    Dictionary* user = data.dictionary("userInfo");
    user->set("farmstayCnt", std::to_string(staysLeftWith(account, host)));
    // The PIN is set only together with a reservation. The player learns it from the neighbour's
    // "word", which keeps its own text as part of the new one.
    if (!there.reservations->empty())
        user->set("word", formatText(localText("stay.pin"), there.pin, user->text("word")));
    data.set("farmstays", there.stays);
    data.set("farmstaySecretList", there.reservations);
}

int staysLeftWith(const LocalAccount& account, const std::string& host)
{
    // Uses the key and the limit of requestFarmstay, so the number shown is the number that can
    // really be asked for.
    return account.leftToday("stays" + host, staysWith(account, host));
}

void separateFrom(LocalAccount& account, const std::string& id)
{
    endCouple(account, id);
    Array* stays = account.list("farmstays");
    for (auto& stay : all<Dictionary>(stays)) {
        // Only a request still waiting is withdrawn; a guest who was accepted stays.
        if (stay->text("fuid") == id && stay->text("status") == "Q") stays->remove(stay);
    }
}

void endStay(LocalAccount& account, int64_t objectUid)
{
    // Clears the guest and the reservation of one factory. The two lists name the factory under
    // different keys.
    for (auto [list, key] : {std::pair{"farmstays", "objUid"}, {"farmstaySecretList", "obj_id"}})
        account.list(list)->remove(findRecord(account.list(list), key, std::to_string(objectUid)));
}

// The handlers are local to this source file, so the rest of the server reaches them through this
// table.
void addStayActs(LocalActs& acts)
{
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
