/*
 * Answers the game's requests about friends, followers, blocks, invitations and visits, with local
 * neighbours in the place of other players. The account stores only lists of ids, and
 * describeFriend turns an id into a full record when a reply is built. friends() fills these lists
 * at its first call; befriend, endRelation2 and setBlock then move ids between them, and
 * writeFriends lets the neighbours act by themselves before it reports the result. A visit begins
 * in visitFriend, which saves the hearts that visitGetHeart later uses up. Daily limits are
 * counters in the account, found again by name, so the code that spends and the code that reports
 * must use the same name.
 */
#include <algorithm>

#include "data/codes/ActionCodes.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// The player's friends, and what the player does in the neighbours' towns.

namespace {

// Revivals and hearts are limited for each neighbour separately, because the neighbour's id is
// part of the counter's name ("revivals" + id, "hearts" + id).
constexpr int kFirstFriends = 8, kFirstFollowers = 4, kRevivalsADay = 3, kHeartsADay = 3;
// Given in visitGetHeart together with the last heart, not on arrival; visitFriend only announces
// it.
constexpr int kGoldForVisit = 10;

// Lists of neighbours' ids, oldest first. "friends": the player's friends. "mutual": the friends who have the
// player as a friend too. "followers": neighbours who have the player as a friend without being one.
// "blocked": neighbours whom the player has blocked.
Array* friends(LocalAccount& account)
{
    // Only an account without a "friends" array is filled: the first 8 neighbours become friends,
    // the next 4 followers, and the friends with an odd uid are mutual as well. An empty array
    // counts as filled, so a player who has removed all friends does not get them back.
    if (!account.root()->array("friends")) {
        auto* ids = account.list("friends");
        auto* followers = account.list("followers");
        for (auto& one : localNeighbours()) {
            bool isFriend = ids->count() < kFirstFriends;
            if (isFriend || followers->count() < kFirstFollowers) (isFriend ? ids : followers)->add(one.id());
            if (isFriend && one.uid % 2 == 1) account.list("mutual")->add(one.id());
        }
        // Uses up today's new follower, so that receiveFollower adds nobody on the day when the
        // lists are filled.
        account.spendDaily("follower", 1);
    }
    return account.list("friends");
}

// Each day one more neighbour becomes a follower, and some of the player's friends add the player too.
void receiveFollower(LocalAccount& account)
{
    // Has to come before spendDaily: for a new account friends() itself spends today's follower.
    Array* known = friends(account);
    if (!account.spendDaily("follower", 1)) return;
    // Goes through the neighbours in order until one of them becomes a new follower. The friends
    // met on the way become mutual, so it depends on a friend's place in that order when he adds
    // the player. When nobody is left who could follow, the loop runs to the end and reaches all
    // the friends.
    for (auto& who : localNeighbours()) {
        Array* joins = account.list(holds(known, who.id()) ? "mutual" : "followers");
        if (holds(joins, who.id()) || isBlocked(account, who.id())) continue;
        joins->add(who.id());
        if (!holds(known, who.id())) return;
    }
}

Ref<Dictionary> describeFriend(LocalAccount& account, const LocalNeighbour& who)
{
    // The last access is made up from the last digit of the uid and moves along with the clock: a
    // neighbour whose uid ends in 3 was always here three hours ago, one whose uid ends in 0 is
    // here right now.
    return record({{"fuid", who.uid},
                   {"fkid", who.messengerId()},
                   {"fkidpid", who.messengerId()},
                   {"fnick", who.name},
                   {"fhost", "game"},
                   {"fpic", who.photo()},
                   {"fage", who.age},
                   {"lang", who.language},
                   {"fsex", who.sex},
                   {"flv", who.level},
                   {"fexp", dataManager()->getTotalExp(who.level)},
                   {"fgrade_end", 0},
                   {"heart", heartsLeftWith(account, who.id())},
                   {"fpair", holds(account.list("mutual"), who.id())},
                   {"visit", account.today()->has("visited" + who.id())},
                   {"farmstay", staysLeftWith(account, who.id()) > 0},
                   {"favorite", holds(account.list("favorites"), who.id())},
                   {"lastaccess", Clock::now().seconds - who.uid % 10 * kHour}});
}

Ref<Array> describeFriends(LocalAccount& account, const Array* ids)
{
    auto list = make<Array>();
    for (auto& id : all<String>(ids)) {
        // An id that belongs to no neighbour is left out. Callers therefore send the count of the
        // described players, which can be lower than that of the stored list.
        if (auto* who = localNeighbour(id->get())) list->add(describeFriend(account, *who));
    }
    return list;
}

Ref<Dictionary> friendLists(LocalAccount& account)
{
    // The friends have to be read first, since friends() may fill the list of followers that the
    // second call reads.
    auto known = describeFriends(account, friends(account)),
         followers = describeFriends(account, account.list("followers"));
    return record({{"friendsInfo", known},
                   {"friendsCount", known->count()},
                   {"followerInfo", followers},
                   {"followerCount", followers->count()}});
}

LocalReply getAllFriends(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(friendLists(account));
}

// Makes the handler for one list; the reply calls its entries "friendsInfo" even when they are
// followers. Only the pointer to the list's name is captured, so it must outlive the handler, as a
// string literal does.
LocalAct pageOf(const char* list)
{
    return [list](LocalAccount& account, const Dictionary& parameters) {
        constexpr int kPage = 20;
        auto page = make<Array>();
        const Array* ids = account.list(list);
        for (int i = 0; i < ids->count(); ++i) {
            // Pages are numbered from 1: the entries 0 to 19 are on page 1, entry 20 is the first
            // on page 2. A page number of 0 or one past the end gives an empty list, not a
            // refusal.
            if (i / kPage + 1 == parameters.integer("pg")) page->add(ids->textAt(i));
        }
        return LocalReply::success(record({{"friendsInfo", describeFriends(account, page)}}));
    };
}

LocalReply findFriends(LocalAccount& account, const Dictionary& parameters)
{
    const std::string wanted = plainName(typedText(parameters.text("keyword")));
    auto found = make<Array>();
    for (auto& who : localNeighbours()) {
        // Both names go through plainName, so that they are compared in the same form. An empty
        // keyword has to be ruled out, because every name contains the empty text and the whole
        // neighbourhood would be found.
        if (!wanted.empty() && contains(plainName(who.name), wanted))
            found->add(describeFriend(account, who));
    }
    return LocalReply::success(record({{"friendsInfo", found}}));
}

// An amount of 0 means that there is no bonus, and this is what the callers test.
struct Bonus {
    std::string type;
    int amount = 0;
};

Bonus bonusOf(const Dictionary* row)
{
    constexpr int kGold = 2;
    return {row->integer("type") == kGold ? "G" : "C", row->integer("value")};
}

// Gives the bonuses for all numbers of friends that the player has reached, each only once. The reply to an
// added friend can show one bonus: the one for exactly the present number, which is returned. Others, for
// example for a friend who came by a proposal, are sent by letter.
Bonus giveFriendBonuses(LocalAccount& account, bool isShown)
{
    const int count = friends(account)->count();
    Bonus shown;
    for (auto& row : all<Dictionary>(dataManager()->getFriendBonusList())) {
        const int milestone = row->integer("Friendnum");
        // "friendBonus" holds the highest number already rewarded, so losing friends and adding
        // them again earns nothing twice. This needs the rows in ascending order: a lower row
        // after a higher one would be skipped as done. With rows for 5 and 10, ten friends and
        // nothing rewarded yet, the bonus for 5 goes by letter and the one for 10 is shown.
        if (milestone > count || milestone <= account.root()->integer("friendBonus")) continue;
        account.root()->set("friendBonus", std::to_string(milestone));
        const Bonus bonus = bonusOf(row);
        if (isShown && milestone == count) {
            account.give(bonus.type, bonus.amount);
            shown = bonus;
        } else {
            // Nothing is added to the account here; the bonus goes along with the letter.
            writeMessage(account, "R", formatText(localText("friends.bonus"), milestone), "",
                         {bonus.type, 0, bonus.amount});
        }
    }
    return shown;
}

// Gives the bonus for exactly this number of invitations, only once.
Bonus giveInviteBonus(LocalAccount& account, int count)
{
    auto bonuses = dataManager()->getInviteBonusList();
    auto* row = findRecord(bonuses, "Friendnum", std::to_string(count));
    // The number has to match a row exactly. A repeated invitation leaves the count as it was and
    // would match the same row again, which the stored "inviteBonus" prevents.
    if (!row || account.root()->integer("inviteBonus") >= count) return {};
    account.root()->set("inviteBonus", std::to_string(count));
    const Bonus bonus = bonusOf(row);
    account.give(bonus.type, bonus.amount);
    return bonus;
}

LocalReply befriend(LocalAccount& account, const std::string& id)
{
    Array* known = friends(account);
    if (!localNeighbour(id)) return LocalReply::refusal(Refusal::kUnknownPlayer, StartText::kNotPossible);
    if (holds(known, id)) return LocalReply::refusal(Refusal::kAlreadyFriends, StartText::kNotPossible);
    removeId(account.list("blocked"), id);  // the game has already asked the player to confirm this
    known->add(id);
    // A follower who becomes a friend is mutual from the start. This must be looked up before the
    // next line takes the id off the followers, where a friend may not stay.
    if (holds(account.list("followers"), id)) account.list("mutual")->add(id);
    removeId(account.list("followers"), id);
    auto data = friendLists(account);
    // Only a friend count that is itself a milestone is shown in this reply, and "rewardCount"
    // then names that milestone. Without a bonus both fields are missing.
    if (Bonus bonus = giveFriendBonuses(account, true); bonus.amount > 0) {
        data->set("rewardCount", std::to_string(known->count()));
        data->set("reward", record({{"type", bonus.type}, {"bonus", bonus.amount}}));
    }
    return LocalReply::success(data);
}

// Works for a blocked neighbour too, since befriend lifts the block; addKakaoFriend2 refuses in
// that case.
LocalReply addFriend2(LocalAccount& account, const Dictionary& parameters)
{
    return befriend(account, parameters.text("fuid"));
}

LocalReply endRelation2(LocalAccount& account, const Dictionary& parameters)
{
    Array* known = friends(account);
    std::string id = parameters.text("fuid");
    if (!holds(known, id)) return LocalReply::unknown();
    // The friendship ends on the player's side only: a mutual friend still has the player as a
    // friend and so becomes a follower again. The test has to come before the loop that empties
    // "mutual" of this id.
    if (holds(account.list("mutual"), id)) account.list("followers")->add(id);
    for (const char* list : {"friends", "mutual", "favorites"}) removeId(account.list(list), id);
    if (isPartner(account, id)) account.part("couple")->remove("couple");  // partners are always friends
    auto data = friendLists(account);
    data->set("coupleInfo", coupleInfo(account));
    return LocalReply::success(data);
}

LocalReply favorite(LocalAccount& account, const Dictionary& parameters)
{
    Array* favorites = account.list("favorites");
    for (auto& change : all<Dictionary>(parameters.array("fv"))) {
        std::string id = change->text("fuid");
        // Removing first keeps the id from being listed twice when the flag is set again, and it
        // is all that happens when the flag is off.
        removeId(favorites, id);
        if (change->boolean("flag") && localNeighbour(id)) favorites->add(id);
    }
    return LocalReply::success();
}

LocalReply getRecentVisitors(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(
        record({{"recentVisitors", describeFriends(account, visitorsOfToday(account))}}));
}

// The order of the recommended friends changes every ten minutes.
LocalReply getrecommendfriend(LocalAccount& account, const Dictionary&)
{
    constexpr int64_t kLasts = 600;
    const int64_t round = Clock::now().seconds / kLasts;
    auto everybody = localNeighbours();
    // Rotates a copy, as the shared order of the neighbours decides about followers and turns
    // elsewhere. Each round starts 7 places further on, wrapping at the end, so round 3 starts at
    // place 21 in a list longer than that. The size is a divisor, so there must be at least one
    // neighbour.
    std::ranges::rotate(everybody, everybody.begin() + round * 7 % std::ssize(everybody));
    // "ALL" is created in advance so that the reply has it even when nobody can be recommended.
    auto byLanguage = record({{"ALL", make<Array>()}});
    for (auto& who : everybody) {
        if (holds(friends(account), who.id()) || isBlocked(account, who.id())) continue;
        auto player = describeFriend(account, who);
        player->set("pic", who.photo());
        player->set("open", "Y");
        player->set("host", "game");
        player->set("isFriend", "N");
        for (const char* language : {"ALL", who.language})
            LocalAccount::list(byLanguage, language)->add(player);
    }
    // The list expires exactly when the next round begins: at second 1250 the round is 2 and the
    // expiry 1800.
    return LocalReply::success(record({{"friend", byLanguage}, {"expire", (round + 1) * kLasts}}));
}

// --- The player's contacts in the messenger

LocalReply getAllFriendKakaoIDs(LocalAccount& account, const Dictionary&)
{
    constexpr int kStoppedPlaying = 2022;
    auto known = make<Array>(), asleep = make<Array>();
    for (auto& who : localNeighbours()) {
        if (who.messengerId().empty()) continue;
        if (holds(friends(account), who.id()))
            known->add(who.messengerId());
        else if (who.uid == kStoppedPlaying && !holds(account.list("invited"), who.messengerId()))
            asleep->add(who.messengerId());
    }
    return LocalReply::success(record({{"frIds", known},
                                       {"inviteKakaoFriends", account.list("invited")->copy()},
                                       {"inviteHomeComing", asleep}}));
}

LocalReply addKakaoFriend2(LocalAccount& account, const Dictionary& parameters)
{
    std::string contact = parameters.text("kid");
    auto who = std::ranges::find(localNeighbours(), contact, &LocalNeighbour::messengerId);
    // An empty contact must be refused separately: a neighbour without a messenger id has an empty
    // one too and would be found by it.
    if (contact.empty() || who == localNeighbours().end())
        return LocalReply::refusal(Refusal::kUnknownPlayer, StartText::kNotPossible);
    if (isBlocked(account, who->id()))
        return LocalReply::refusal(Refusal::kPlayerBlocked, localText("friend.blocked"));
    return befriend(account, who->id());
}

LocalReply inviteKakaoFriend(LocalAccount& account, const Dictionary& parameters)
{
    constexpr int kInvitationsADay = 10;
    auto* invited = account.list("invited");
    // Only a new contact costs one of the day's invitations and brings a heart. Inviting the same
    // contact again still succeeds, with a "rewardCnt" of 0.
    const bool first = !holds(invited, parameters.text("kid"));
    if (first) {
        if (!account.spendDaily("invitations", kInvitationsADay))
            return LocalReply::refusal(Refusal::kTooManyInvitations, StartText::kNotPossible);
        invited->add(parameters.text("kid"));
        account.give("H", 1);
    }
    // Counts the different contacts invited over all days, not those of today.
    const Bonus bonus = giveInviteBonus(account, invited->count());
    return LocalReply::success(
        record({{"reward", record({{"rewardType", "H"}, {"rewardCnt", int(first)}})},
                {"inviteReward", record({{"inviteCnt", invited->count()},
                                         {"rewardCnt", bonus.amount ? invited->count() : 0},
                                         {"rewardType", bonus.type},
                                         {"bonus", bonus.amount}})}}));
}

LocalReply getBlock(LocalAccount& account, const Dictionary&)
{
    auto list = make<Array>();
    for (auto& id : all<String>(account.list("blocked"))) {
        if (auto* who = localNeighbour(id->get())) {
            list->add(record({{"id", who->uid}, {"nick", who->name}, {"pic", who->photo()}, {"del", false}}));
        }
    }
    return LocalReply::success(record({{"block", list}}));
}

LocalReply setBlock(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("bid");
    if (!localNeighbour(id)) return LocalReply::refusal(Refusal::kPlayerBlocked, StartText::kNotPossible);
    // Taking the id out first serves both cases: for "add" it prevents a second entry, and for any
    // other type it is the whole unblocking. The earlier friendship does not come back with it.
    removeId(account.list("blocked"), id);
    if (parameters.text("type") != "add") return LocalReply::success();
    account.list("blocked")->add(id);
    removeId(friends(account), id);
    // Gone from the followers as well; receiveFollower passes over blocked neighbours, so the id
    // does not return by itself.
    for (const char* list : {"mutual", "favorites", "followers"}) removeId(account.list(list), id);
    // Has to come before the reply, which reports the couple and the farm stays as they are after
    // the separation.
    separateFrom(account, id);
    return LocalReply::success(
        record({{"coupleInfo", coupleInfo(account)}, {"farmstayList", account.list("farmstays")->copy()}}));
}

// --- In a neighbour's town

LocalReply visitFriend(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("fuid");
    auto* who = localNeighbour(id);
    if (!who) return LocalReply::unknown();
    countVisit(account, id);
    auto user = who->town();
    user->set("reviveCnt", std::to_string(account.leftToday("revivals" + id, kRevivalsADay)));
    // Announces what visitGetHeart gives for the last heart, so the amounts in both places must
    // agree.
    auto rewards = listOf({record({{"rewardType", "G"}, {"rewardCnt", kGoldForVisit}}),
                           record({{"rewardType", "H"}, {"rewardCnt", 1}})});
    // The visit goes on with these hearts when midnight passes.
    const int hearts = heartsLeftWith(account, id);
    account.root()->set("visit", record({{"fuid", id}, {"hearts", hearts}}));
    auto actions = record({{"Cnt", hearts}, {"Rewards", rewards}});
    Ref<Array> revivals = who->revivals();
    // Adds the crops that the player has revived here today, as reviveAct recorded them, to the
    // revivals that the neighbour brings along.
    revivals->addAll(LocalAccount::list(account.today(), ("revived" + id).c_str()));
    auto data = record({{"userInfo", user},
                        {"villagerInfo", who->villagers()},
                        {"market", stallOf(account, id)},
                        {"friendsActionInfo", revivals},
                        {"actionCnt", actions}});
    writeNeighbourStays(account, id, *data);
    // Seen from the neighbour's side: the partner named in this town is the player.
    data->set("coupleInfo", isPartner(account, id) ? record({{"couple", record({{"fuid", account.id()}})}})
                                                   : make<Dictionary>());
    return LocalReply::success(data);
}

// Revives a neighbour's withered crop, for a heart.
LocalReply reviveAct(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("fuid");
    auto* entry = parameters.dictionary("obj");
    Ref<MapObj> crop = entry ? MapObj::mapObjWithString(entry->text("objData")) : nullptr;
    if (!localNeighbour(id) || !crop) return LocalReply::unknown();
    Array* revived = LocalAccount::list(account.today(), ("revived" + id).c_str());
    std::string uid = std::to_string(crop->getUid());
    // A crop that the player has already revived today is answered with the earlier record. This
    // comes before spendDaily, so asking twice costs no second revival.
    if (auto* earlier = findRecord(revived, "objID", uid)) {
        return LocalReply::success(record({{"reviveSuccess", false}, {"reviveInfo", earlier->copy()}}));
    }
    if (!account.spendDaily("revivals" + id, kRevivalsADay)) return LocalReply::unknown();
    auto* user = account.user();
    // Names the player as the helper. The record is kept under today's data, from where
    // visitFriend shows it on the next visit of the day.
    auto info = record({{"objID", uid},
                        {"fpic", user->text("pic")},
                        {"fuid", user->text("uid")},
                        {"flv", user->text("lv")}});
    revived->add(info);
    account.give("H", 1);
    return LocalReply::success(record({{"reviveSuccess", true}, {"reviveInfo", info->copy()}}));
}

LocalReply visitGetHeart(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("fuid");
    auto* touched = parameters.dictionary("obj");
    if (!localNeighbour(id) || !touched) return LocalReply::unknown();
    // Holds the list for the whole method, because `villager` points into it.
    Ref<Array> villagers = localNeighbour(id)->villagers();
    Dictionary* villager = findRecord(villagers, "villager", touched->text("touchVillager"));
    if (!villager) return LocalReply::unknown();
    // Spent only after the villager has been found, so that a wrong request costs no heart. The
    // result is the number of hearts left before this one, and 0 when there were none.
    int left = account.spendDaily("hearts" + id, kHeartsADay);
    Dictionary* visit = account.part("visit");
    // During the visit that was begun last, the saved number takes the place of the day's. With 3
    // hearts at arrival, three touches find 3, 2 and 1, the third also bringing the reward for the
    // visit, and a fourth finds 0 and is refused. A new day in between changes nothing in this,
    // though its own counter goes down as well.
    if (visit->text("fuid") == id) {
        left = visit->integer("hearts");
        visit->set("hearts", std::to_string(std::max(left - 1, 0)));
    }
    if (left == 0) return LocalReply::unknown();
    if (left == 1) {  // the day's last heart also earns the reward for the visit
        account.give("G", kGoldForVisit);
        account.give("H", 1);
    }
    std::string type = villager->text("rewardType");
    int count = villager->integer("rewardCnt");  // for an object or a product this is its id
    if (type == "I" || type == "P")
        account.put(type == "I" ? "storage" : "inven", count, 1);
    else
        account.give(type, count);
    return LocalReply::success();
}

// Once a day a neighbour revives a withered crop in the player's town.
void receiveHelp(LocalAccount& account)
{
    Array* revivals = account.list("friendsActionInfo");
    for (auto& town : all<Dictionary>(account.user()->array("town"))) {
        for (auto& crop : placed::summaries(town)) {
            if (!crop.isWitheredCrop() || findRecord(revivals, "objID", std::to_string(crop.uid))) continue;
            // Spent only when there is a crop to revive, so a day's help is not lost while nothing
            // is withered. Crops already on the list do not count.
            if (!account.spendDaily("help", 1)) return;
            // The uid of the crop serves as the turn that picks the helper, who also becomes one
            // of today's visitors. With every neighbour blocked there is no helper and the crop
            // stays as it is.
            if (auto* helper = receiveVisitor(account, crop.uid)) revivals->add(helper->revival(crop.uid));
            return;
        }
    }
}

}  // namespace

int heartsLeftWith(const LocalAccount& account, const std::string& id)
{
    return account.leftToday("hearts" + id, kHeartsADay);
}

bool isBlocked(const LocalAccount& account, const std::string& id)
{
    return holds(account.list("blocked"), id);
}

// Three neighbours come every day, even when nothing else shows that they were there.
Array* visitorsOfToday(LocalAccount& account)
{
    constexpr int kADay = 3;
    // Must be read before the next line creates the list. The list in turn must exist before the
    // loop: receiveVisitor comes back here through noteVisitor, and only an existing list keeps
    // that inner call from starting the loop again without end.
    const bool isNewDay = !account.today()->has("visitors");
    Array* visitors = LocalAccount::list(account.today(), "visitors");
    // Day 100 has the turns 300 to 302 and day 101 goes on with 303. If the neighbour of turn 301
    // is blocked, the one of turn 302 comes in his place, and noteVisitor lists him only once.
    for (int i = 0; isNewDay && i < kADay; ++i) receiveVisitor(account, dayNumber() * kADay + i);
    return visitors;
}

void noteVisitor(LocalAccount& account, const LocalNeighbour& who)
{
    Array* visitors = visitorsOfToday(account);
    if (!holds(visitors, who.id())) visitors->add(who.id());
}

const LocalNeighbour* unblockedInTurn(const LocalAccount& account, int64_t turn)
{
    // Tries as many turns as there are neighbours, starting with the given one. Callers must
    // expect null, which means that no unblocked neighbour was found.
    for (int64_t i = 0; i < std::ssize(localNeighbours()); ++i) {
        auto& who = neighbourInTurn(turn + i);
        if (!isBlocked(account, who.id())) return &who;
    }
    return nullptr;
}

const LocalNeighbour* receiveVisitor(LocalAccount& account, int64_t turn)
{
    auto* who = unblockedInTurn(account, turn);
    if (who) noteVisitor(account, *who);
    return who;
}

void writeFriends(LocalAccount& account, Dictionary& data)
{
    // These steps come before the lists are described, so that the reply already contains what
    // they change. The bonuses come last, as a partner who has just become a friend counts towards
    // them.
    receiveHelp(account);
    receiveFollower(account);
    coupleInfo(account);  // whoever has accepted the player's proposal by now is a friend
    giveFriendBonuses(account, false);
    auto known = describeFriends(account, friends(account)),
         followers = describeFriends(account, account.list("followers"));
    data.set("friendsInfo", known);
    data.set("friendCount", std::to_string(known->count()));
    data.set("follower", followers);
    data.set("followerCount", std::to_string(followers->count()));
    data.set("friendsActionInfo", account.list("friendsActionInfo")->copy());
    // The counts appear a second time in the user's own record, if the reply has one. The two
    // reward counts are the highest numbers of friends and invitations already rewarded.
    if (auto* user = data.dictionary("userInfo")) {
        user->set("friendsCnt", std::to_string(known->count()));
        user->set("followerCnt", std::to_string(followers->count()));
        user->set("friendsRewardCnt", std::to_string(account.root()->integer("friendBonus")));
        user->set("inviteCnt", std::to_string(account.list("invited")->count()));
        user->set("inviteRewardCnt", std::to_string(account.root()->integer("inviteBonus")));
    }
    data.set("kakaoMsgs", record({{"kakaoInvite", localText("messenger.invite")},
                                  {"kakaoAwake", localText("messenger.wake")}}));
}

// The handlers above can be reached only through these names, which must match the requests of the
// game exactly.
void addFriendActs(LocalActs& acts)
{
    acts["getFriends"] = pageOf("friends");
    acts["getAllFriends"] = getAllFriends;
    acts["getFollower"] = pageOf("followers");
    acts["findFriends"] = findFriends;
    acts["addFriend2"] = addFriend2;
    acts["endRelation2"] = endRelation2;
    acts["favorite"] = favorite;
    acts["getRecentVisitors"] = getRecentVisitors;
    acts["getrecommendfriend"] = getrecommendfriend;
    acts["getAllFriendKakaoIDs"] = getAllFriendKakaoIDs;
    acts["addKakaoFriend2"] = addKakaoFriend2;
    acts["inviteKakaoFriend"] = inviteKakaoFriend;
    acts["getBlock"] = getBlock;
    acts["setBlock"] = setBlock;
    acts["visitFriend"] = visitFriend;
    acts["reviveAct"] = reviveAct;
    acts["visitGetHeart"] = visitGetHeart;
}
