/*
 * Keeps the player's ties to the built-in neighbours as lists of ids in the account, and answers
 * the acts that read or change them. friends() fills the first lists, so it has to run before
 * friends or followers are read. describeFriend() turns ids into the records that the game reads,
 * with what is left of the daily limits. The acts in another town share today's entries:
 * visitFriend() reports the counts and records that reviveAct() and visitGetHeart() change.
 * writeFriends() puts the same lists into a reply that another act builds.
 */
#include <algorithm>
#include <cctype>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// The neighbours: who is a friend, and what the player does in their towns.

namespace {

constexpr int kFirstFriends = 8, kFirstFollowers = 4, kRevivalsADay = 3, kHeartsADay = 3, kStaysADay = 3;
constexpr int kGoldForVisit = 10;

// Friends, followers and the blocked: lists of ids, in the order in which they came.
Array* friends(LocalAccount& account)
{
    // The test is whether the list exists, not whether it is empty, so a player who removed every
    // friend doesn't get the first ones back.
    if (!account.root()->array("friends")) {
        auto* ids = account.list("friends");
        auto* followers = account.list("followers");
        for (auto& one : localNeighbours()) {
            // The first eight neighbours become friends and the next four followers; once these
            // twelve are placed, the rest are left out.
            bool isFriend = ids->count() < kFirstFriends;
            if (isFriend || followers->count() < kFirstFollowers) (isFriend ? ids : followers)->add(one.id());
        }
    }
    return account.list("friends");
}

Ref<Dictionary> describeFriend(LocalAccount& account, const LocalNeighbour& who)
{
    auto* couple = account.part("couple")->dictionary("couple");
    // "lastaccess" is derived from the uid: its last digit is the number of hours since the
    // neighbour was last there. A uid of 27 gives 7 * 3600 = 25200 seconds ago, so nobody seems to
    // have been away for longer than nine hours.
    return record({{"fuid", who.uid},
                   {"fkid", ""},
                   {"fkidpid", ""},
                   {"fnick", who.name},
                   {"fhost", "game"},
                   {"fpic", ""},
                   {"lang", who.language},
                   {"fsex", who.sex},
                   {"flv", who.level},
                   {"fexp", dataManager()->getTotalExp(who.level)},
                   {"fgrade_end", 0},
                   {"heart", account.leftToday("hearts" + who.id(), kHeartsADay)},
                   {"fpair", couple && couple->text("fuid") == who.id()},
                   {"visit", account.today()->has("visited" + who.id())},
                   {"farmstay", account.leftToday("stays" + who.id(), kStaysADay) > 0},
                   {"favorite", holds(account.list("favorites"), who.id())},
                   {"lastaccess", Clock::now().seconds - who.uid % 10 * 3600}});
}

Ref<Array> describeFriend(LocalAccount& account, const Array* ids)
{
    auto list = make<Array>();
    for (auto& id : all<String>(ids)) {
        if (auto* who = localNeighbour(id->get())) list->add(describeFriend(account, *who));
    }
    return list;
}

Ref<Dictionary> lists(LocalAccount& account)
{
    // friends() has to run before the followers are read, because its first call fills both lists.
    auto known = describeFriend(account, friends(account)),
         followers = describeFriend(account, account.list("followers"));
    return record({{"friendsInfo", known},
                   {"friendsCount", known->count()},
                   {"followerInfo", followers},
                   {"followerCount", followers->count()}});
}

LocalReply getFriends(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(lists(account));
}

LocalReply getFollower(LocalAccount& account, const Dictionary&)
{
    // Called for its effect alone: the followers may not have been filled yet.
    friends(account);
    return LocalReply::success(record({{"friendsInfo", describeFriend(account, account.list("followers"))}}));
}

LocalReply findFriends(LocalAccount& account, const Dictionary& parameters)
{
    std::string wanted = typedText(parameters.text("keyword"));
    auto lower = [](std::string text) {
        std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
        return text;
    };
    auto found = make<Array>();
    for (auto& who : localNeighbours()) {
        // An empty keyword would match every name, so it is made to find nobody. Friends and
        // blocked neighbours are found too.
        if (!wanted.empty() && contains(lower(who.name), lower(wanted)))
            found->add(describeFriend(account, who));
    }
    return LocalReply::success(record({{"friendsInfo", found}}));
}

// An amount of 0 stands for no bonus, and the callers test for that.
struct Bonus {
    std::string type;
    int amount = 0;
};

// What the table gives at just this number of friends or invitations; once only.
Bonus giveBonus(LocalAccount& account, const Array* table, int count, const char* given)
{
    constexpr int kGold = 2;
    auto* row = findRecord(table, "Friendnum", std::to_string(count));
    // `given` names the field with the highest count that was rewarded so far. When 10 has been
    // paid, removing a friend and adding another brings the count to 10 again, and 10 >= 10 gives
    // nothing.
    if (!row || account.root()->integer(given) >= count) return {};
    account.root()->set(given, std::to_string(count));
    Bonus bonus = {row->integer("type") == kGold ? "G" : "C", row->integer("value")};
    account.give(bonus.type, bonus.amount);
    return bonus;
}

LocalReply addFriend2(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("fuid");
    Array* known = friends(account);
    if (!localNeighbour(id)) return LocalReply::refusal("ER004", "ER0101");
    if (holds(known, id)) return LocalReply::refusal("ER0061", "ER0101");
    // A blocked neighbour has to be unblocked before becoming a friend, so an id doesn't stand in
    // both lists. setBlock() keeps the same rule from its side.
    if (holds(account.list("blocked"), id)) return LocalReply::refusal("ER010", "ER0101");
    known->add(id);
    strike(account.list("followers"), id);
    auto data = lists(account);
    auto bonuses = dataManager()->getFriendBonusList();
    Bonus bonus = giveBonus(account, bonuses, known->count(), "friendBonus");
    if (bonus.amount > 0) {
        data->set("rewardCount", std::to_string(known->count()));
        data->set("reward", record({{"type", bonus.type}, {"bonus", bonus.amount}}));
    }
    return LocalReply::success(data);
}

LocalReply endRelation2(LocalAccount& account, const Dictionary& parameters)
{
    Array* known = friends(account);
    std::string id = parameters.text("fuid");
    if (!holds(known, id)) return LocalReply::unknown();
    strike(known, id);
    strike(account.list("favorites"), id);
    return LocalReply::success(lists(account));
}

LocalReply favorite(LocalAccount& account, const Dictionary& parameters)
{
    Array* favorites = account.list("favorites");
    for (auto& change : all<Dictionary>(parameters.array("fv"))) {
        std::string id = change->text("fuid");
        // Removing first keeps an id from standing twice, and setting a favourite again moves it
        // to the end. Without the flag the removal is the whole change. An unknown id is passed
        // over, not refused.
        strike(favorites, id);
        if (change->boolean("flag") && localNeighbour(id)) favorites->add(id);
    }
    return LocalReply::success();
}

// Another three every day.
Ref<Array> visitors(LocalAccount& account)
{
    auto list = make<Array>();
    auto day = static_cast<size_t>(Clock::now().seconds / 86400);
    auto& everybody = localNeighbours();
    // The window moves on by three a day and wraps around. With 20 neighbours, day 7 starts at 21
    // % 20 and shows entries 1, 2 and 3; day 8 shows 4, 5 and 6.
    for (size_t i = 0; i < 3; ++i)
        list->add(describeFriend(account, everybody[(day * 3 + i) % everybody.size()]));
    return list;
}

LocalReply getRecentVisitors(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(record({{"recentVisitors", visitors(account)}}));
}

LocalReply getrecommendfriend(LocalAccount& account, const Dictionary&)
{
    // Made up front, so that the reply has "ALL" even when nobody is left to recommend.
    auto byLanguage = record({{"ALL", make<Array>()}});
    for (auto& who : localNeighbours()) {
        if (holds(friends(account), who.id()) || holds(account.list("blocked"), who.id())) continue;
        auto player = describeFriend(account, who);
        player->set("pic", "");
        player->set("open", "Y");
        player->set("host", "game");
        player->set("isFriend", "N");
        for (const char* language : {"ALL", who.language})
            LocalAccount::list(byLanguage, language)->add(player);
    }
    return LocalReply::success(record({{"friend", byLanguage}, {"expire", Clock::now().seconds + 600}}));
}

// Nobody here plays through a messenger.
LocalReply getAllFriendKakaoIDs(LocalAccount&, const Dictionary&)
{
    auto none = make<Array>();
    return LocalReply::success(
        record({{"frIds", none}, {"inviteKakaoFriends", none}, {"inviteHomeComing", none}}));
}

LocalReply addKakaoFriend2(LocalAccount&, const Dictionary&)
{
    return LocalReply::refusal("ER004", "ER0101");
}

LocalReply inviteKakaoFriend(LocalAccount& account, const Dictionary& parameters)
{
    constexpr int kInvitationsADay = 10;
    // Spent before the id is looked at, so inviting the same contact again also uses up one of the
    // day's ten.
    if (!account.spendDaily("invitations", kInvitationsADay)) return LocalReply::refusal("ER005", "ER0101");
    auto* invited = account.list("invited");
    // The heart and the count for the bonus go by different ids: a second invitation to the same
    // contact gives no heart, leaves the count as it was and reports a "rewardCnt" of 0.
    bool first = !holds(invited, parameters.text("kid"));
    if (first) {
        invited->add(parameters.text("kid"));
        account.give("H", 1);
    }
    auto bonuses = dataManager()->getInviteBonusList();
    Bonus bonus = giveBonus(account, bonuses, invited->count(), "inviteBonus");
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
            list->add(record({{"id", who->uid}, {"nick", who->name}, {"pic", ""}, {"del", false}}));
        }
    }
    return LocalReply::success(record({{"block", list}}));
}

LocalReply setBlock(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("bid");
    if (!localNeighbour(id)) return LocalReply::refusal("ER010", "ER0101");
    // Serves both directions: it unblocks, and before an "add" it prevents a double entry. Any
    // type but "add" counts as unblocking, which doesn't bring back a friendship that the block
    // ended.
    strike(account.list("blocked"), id);
    if (parameters.text("type") != "add") return LocalReply::success();
    account.list("blocked")->add(id);
    strike(friends(account), id);
    strike(account.list("followers"), id);
    return LocalReply::success();
}

// --- In another town

LocalReply visitFriend(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("fuid");
    auto* who = localNeighbour(id);
    if (!who) return LocalReply::unknown();
    // Noted once a day for each neighbour; later visits on that day still get the full reply but
    // don't count again.
    if (!account.today()->has("visited" + id)) {
        account.today()->set("visited" + id, "1");
        noteVisit(account);
    }
    auto user = who->town();
    user->set("reviveCnt", std::to_string(account.leftToday("revivals" + id, kRevivalsADay)));
    user->set("farmstayCnt", std::to_string(account.leftToday("stays" + id, kStaysADay)));
    // These records only describe what can be had here; visitGetHeart() pays it out, one at a
    // time.
    auto rewards = listOf({record({{"rewardType", "G"}, {"rewardCnt", kGoldForVisit}}),
                           record({{"rewardType", "H"}, {"rewardCnt", 1}})});
    auto actions = record({{"Cnt", account.leftToday("hearts" + id, kHeartsADay)}, {"Rewards", rewards}});
    auto data =
        record({{"userInfo", user},
                {"villagerInfo", who->villagers()},
                {"market", stallOf(account, id)},
                {"friendsActionInfo", LocalAccount::list(account.today(), ("revived" + id).c_str())->copy()},
                {"farmstays", LocalAccount::list(account.today(), ("guest" + id).c_str())->copy()},
                {"actionCnt", actions}});
    // The couple is told from the neighbour's side, so the reply names the player's uid and not
    // the neighbour's.
    auto* couple = account.part("couple")->dictionary("couple");
    bool partner = couple && couple->text("fuid") == id;
    data->set("coupleInfo", partner ? record({{"couple", record({{"fuid", account.user()->text("uid")}})}})
                                    : make<Dictionary>());
    return LocalReply::success(data);
}

// Brings a neighbour's withered crop back, for a heart.
LocalReply reviveAct(LocalAccount& account, const Dictionary& parameters)
{
    std::string id = parameters.text("fuid");
    auto* entry = parameters.dictionary("obj");
    Ref<MapObj> crop = entry ? MapObj::mapObjWithString(entry->text("objData")) : nullptr;
    if (!localNeighbour(id) || !crop) return LocalReply::unknown();
    Array* revived = LocalAccount::list(account.today(), ("revived" + id).c_str());
    std::string uid = std::to_string(crop->getUid());
    // Looked up before the daily limit is touched: a crop that was revived today doesn't cost a
    // second revival, and the game gets the earlier record with "reviveSuccess" false.
    if (auto* earlier = findRecord(revived, "objID", uid)) {
        return LocalReply::success(record({{"reviveSuccess", false}, {"reviveInfo", earlier->copy()}}));
    }
    if (!account.spendDaily("revivals" + id, kRevivalsADay)) return LocalReply::unknown();
    auto* user = account.user();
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
    // Gold and hearts share this limit. Two touches for gold and one for a heart give 20 "G" and 1
    // "H", and the day's three are used up.
    if (!account.spendDaily("hearts" + id, kHeartsADay)) return LocalReply::unknown();
    std::string type = touched->text("rewardType");
    account.give(type == "G" ? "G" : "H", type == "G" ? kGoldForVisit : 1);
    return LocalReply::success();
}

// Once a day a neighbour brings back what has withered in the player's town.
void receiveHelp(LocalAccount& account)
{
    // Goes through the towns up to the first withered crop without a record, and adds one record
    // at most. The crop itself isn't changed here.
    for (auto& town : all<Dictionary>(account.user()->array("town"))) {
        for (auto& text : all<String>(town->array("mapInfo"))) {
            Ref<MapObj> crop = MapObj::mapObjWithString(text->get());
            // The times are in milliseconds. An expire time of 0 doesn't count as passed, so such
            // a crop isn't withered.
            bool withered = crop && crop->getObjType() == otCrop && crop->getExpireTime() > 0 &&
                            crop->getExpireTime() < Clock::milliseconds();
            std::string uid = withered ? std::to_string(crop->getUid()) : "";
            if (!withered || findRecord(account.list("friendsActionInfo"), "objID", uid)) continue;
            // Spent only once a crop is found, so a call that finds nothing withered leaves the
            // day's help open for a later one.
            if (!account.spendDaily("help", 1)) return;
            // The crop's uid picks the helper: with 20 neighbours, uid 45 gives entry 5.
            auto& from = localNeighbours()[static_cast<size_t>(crop->getUid()) % localNeighbours().size()];
            account.list("friendsActionInfo")
                ->add(record({{"objID", uid}, {"fpic", ""}, {"fuid", from.uid}, {"flv", from.level}}));
            return;
        }
    }
}

}  // namespace

void writeFriends(LocalAccount& account, Dictionary& data)
{
    // Runs first, so that today's help is already in the "friendsActionInfo" written below.
    receiveHelp(account);
    auto known = describeFriend(account, friends(account)),
         followers = describeFriend(account, account.list("followers"));
    // The keys differ from those of lists(): "friendCount" and "follower" here, "friendsCount" and
    // "followerInfo" there. One can't take the place of the other.
    data.set("friendsInfo", known);
    data.set("friendCount", std::to_string(known->count()));
    data.set("follower", followers);
    data.set("followerCount", std::to_string(followers->count()));
    data.set("friendsActionInfo", account.list("friendsActionInfo")->copy());
    // The counts go in only when "userInfo" is there already, so the caller has to write it before
    // this call.
    if (auto* user = data.dictionary("userInfo")) {
        user->set("friendsCnt", std::to_string(known->count()));
        user->set("followerCnt", std::to_string(followers->count()));
    }
}

void addFriendActs(LocalActs& acts)
{
    acts["getFriends"] = getFriends;
    acts["getAllFriends"] = getFriends;
    acts["getFollower"] = getFollower;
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
