/*
 * Answers the game's requests about who somebody is: it builds profile replies, edits the
 * account's name and pictures, and checks nicknames. The player's data is read from the account,
 * while a neighbour's counts, photos and friends are worked out from his number and his place in
 * the neighbour table, so they need no storage. Small builders make the parts, the act functions
 * join them into a LocalReply, and addProfileActs enters those functions by name. The builders for
 * visitors and friends share one paging function, so both lists have the same page size.
 */
#include <algorithm>

#include "data/codes/texts/Start.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// Profiles: the player's own and the neighbours'.

namespace {

// Subtracts dates written as year, month and day in one number, so whole years are the part above
// the last four digits. With today 20240310, a birth of 20000310 gives 240000 / 10000 = 24, and
// 20000311 gives 239999 / 10000 = 23. A birth in the future gives 0, and a date of zero or less
// gives the hidden age.
int ageOf(const std::string& birth)
{
    auto today = Clock::calendar(Clock::now().seconds);
    int date = toInt(birth), now = today.year * 10000 + today.month * 100 + today.day;
    constexpr int kHidden = 200;  // the game hides an age this high
    return date > 0 ? std::max(0, (now - date) / 10000) : kHidden;
}

Ref<Array> photos(LocalAccount& account)
{
    auto list = make<Array>();
    for (auto& [slot, address] : *account.part("photos")) {
        // The account stores the main picture as an address and not as a slot, so the selected
        // slot is found by comparing addresses.
        bool chosen = textOf(address) == account.user()->text("pic");
        list->add(record({{"index", slot}, {"url", textOf(address)}, {"isSelect", chosen}}));
    }
    return list;
}

Ref<Dictionary> ownProfile(LocalAccount& account)
{
    auto* user = account.user();
    // The defaults stand in for fields the player has not filled in. A birth of "00000000" also
    // reads as 0, for which ageOf gives the hidden age.
    return record({{"nick", user->text("nick")},
                   {"sex", user->has("sex") ? user->text("sex") : "N"},
                   {"age", ageOf(user->text("birth"))},
                   {"birth", user->has("birth") ? user->text("birth") : "00000000"},
                   {"lang", user->text("lang")},
                   {"today", user->text("word")},
                   {"lv", user->text("lv")},
                   {"todayVisitCount", visitorsOfToday(account)->count()},
                   {"friendsCount", account.list("friends")->count()},
                   {"pairCount", account.list("mutual")->count()},
                   {"followersCount", account.list("followers")->count()},
                   {"pics", photos(account)}});
}

// The neighbour's portrait, and up to two holiday photos. All neighbours went to the same few places.
Ref<Array> photosOf(const LocalNeighbour& who)
{
    constexpr int kPlaces = 2000, kPlaceCount = 4;
    auto list = make<Array>();
    // The remainder and the division run from left to right, so the last slot is 3, 3, 2, 2, 1 for
    // the uids 1 to 5, and then the pattern repeats. Slot 1 is the portrait, so it exists for each
    // neighbour.
    for (int slot = 1; slot <= 3 - (who.uid - 1) % 5 / 2; ++slot) {
        // The place number lies between 1 and 4. For uid 1, slot 2 gives 1 + 3 % 4 = 4 and slot 3
        // gives 1 + 4 % 4 = 1. Neighbouring slots differ by one before the remainder, so one
        // neighbour doesn't show the same place twice.
        const std::string address =
            slot == 1 ? who.photo()
                      : LocalGameServer::photoAddress(kPlaces, 1 + (who.uid + slot) % kPlaceCount);
        list->add(record({{"index", slot}, {"url", address}, {"isSelect", slot == 1}}));
    }
    return list;
}

// Gives 3 to 22: uid 20 has 3 friends, uid 19 has 22. Both the count in the profile and the list
// from friendFaces use this function, so the two agree.
int friendsOf(const LocalNeighbour& who) { return who.uid % 20 + 3; }

// The counts come from the uid, so they stay the same from one request to the next. The flags
// instead depend on the account's own lists and change with them.
Ref<Dictionary> profileOf(LocalAccount& account, const LocalNeighbour& who)
{
    auto profile = record({{"nick", who.name},
                           {"sex", who.sex},
                           {"age", who.age},
                           {"lang", who.language},
                           {"today", who.greeting()},
                           {"lv", who.level},
                           {"grade_end", 0},
                           {"todayVisitCount", who.uid % 7},
                           {"friendsCount", friendsOf(who)},
                           {"pairCount", who.uid % 3 + 1},
                           {"followersCount", who.uid % 5},
                           {"pics", photosOf(who)}});
    // The game reads some of these flags as set when the key exists, whatever its value. So a flag that is
    // off is left out.
    auto mark = [&](const char* key, bool on) {
        if (on) profile->set(key, "Y");
    };
    mark("isFriend", holds(account.list("friends"), who.id()));
    mark("isFollower", holds(account.list("followers"), who.id()));
    mark("isFavorite", holds(account.list("favorites"), who.id()));
    mark("blocking", holds(account.list("blocked"), who.id()));
    mark("isPair", holds(account.list("mutual"), who.id()));
    return profile;
}

using Neighbours = std::vector<const LocalNeighbour*>;

// Cuts one page out of a longer list. Pages count from 1, and a page of 0 or less is read as page
// 1. Page 2 covers the indices 15 to 29. Beyond the end the loop doesn't run, and the reply holds
// an empty list.
Ref<Array> faces(const Neighbours& players, int page)
{
    constexpr size_t kPage = 15;
    auto list = make<Array>();
    const size_t begin = kPage * size_t(std::max(page, 1) - 1);
    for (size_t i = begin; i < std::min(begin + kPage, players.size()); ++i) {
        auto& who = *players[i];
        list->add(
            record({{"fuid", who.uid}, {"fnick", who.name}, {"fpic", who.photo()}, {"flv", who.level}}));
    }
    return list;
}

// Today's visitors, then those of the days before.
Ref<Array> recentVisitors(LocalAccount& account, int page)
{
    // Limits only the filling up with earlier visitors. If more than 18 came today, they all stay
    // in the list.
    constexpr size_t kRemembered = 18;
    Neighbours visitors;
    // Ids that belong to no neighbour are skipped, since faces needs a neighbour's record for each
    // entry.
    for (auto& id : all<String>(visitorsOfToday(account))) {
        if (auto* who = localNeighbour(id->get())) visitors.push_back(who);
    }
    // The start moves on by three each day. What was turn - 1 yesterday is turn - 4 today, so
    // three others lead the list and the former ones move back by three places.
    const int64_t turn = dayNumber() * 3;
    // The number of steps is limited by the number of neighbours, so the loop also ends when
    // blocked or repeated ones leave fewer than 18.
    for (int64_t i = 1; i <= std::ssize(localNeighbours()) && visitors.size() < kRemembered; ++i) {
        auto* who = &neighbourInTurn(turn - i);
        // The search compares addresses, not contents. It finds a repeated visitor because both
        // lookups point into the same neighbour table.
        if (std::ranges::count(visitors, who) == 0 && !isBlocked(account, who->id())) visitors.push_back(who);
    }
    return faces(visitors, page);
}

// The friends are the neighbours that follow this one in the table, so the list is the same at
// each request. The subtraction of addresses gives his own index, which is why `who` must refer to
// the entry in localNeighbours() and not to a copy.
Ref<Array> friendFaces(const LocalNeighbour& who, int page)
{
    Neighbours friends;
    for (int i = 1; i <= friendsOf(who); ++i)
        friends.push_back(&neighbourInTurn(&who - localNeighbours().data() + i));
    return faces(friends, page);
}

// Sends the first page of visitors along with the profile. Later pages come from getMoreVisitors,
// which uses the same list under a key of another spelling.
LocalReply getMyProfile(LocalAccount& account, const Dictionary&)
{
    auto data = ownProfile(account);
    data->set("recentVisiters", recentVisitors(account, 1));
    writeGuestBook(account, account.id(), *data);
    return LocalReply::success(data);
}

// Shared by setProfile and setNewProfile. The nick is passed separately because the two acts
// receive it in different encodings, and the caller must have decoded and checked it. The greeting
// is called "today" in requests and "word" in the account.
void takeProfile(LocalAccount& account, const Dictionary& parameters, const std::string& nick)
{
    auto* user = account.user();
    user->set("nick", nick);
    user->set("word", typedText(parameters.text("today")));
    user->set("sex", parameters.text("sex"));
    user->set("birth", parameters.text("birth"));
}

LocalReply setProfile(LocalAccount& account, const Dictionary& parameters)
{
    std::string nick = parameters.text("nick");  // the only text that the game doesn't URL-encode
    // Checked before takeProfile, so a request without a name changes nothing.
    if (nick.empty()) return LocalReply::unknown();
    takeProfile(account, parameters, nick);
    return LocalReply::success(record({{"userInfo", ownProfile(account)}}));
}

// Takes the nick by value because it strips the copy. "a b" becomes "ab" and is not blank; an
// empty nick is.
bool isBlank(std::string nick)
{
    // The second is the wide space of Asian keyboards, the third one at which no line breaks.
    for (const char* space : {" ", "\u3000", "\u00a0"}) nick = replaceAll(nick, space, "");
    return nick.empty();
}

// Compares names exactly, whereas checkuserseq compares them in the form that plainName gives.
bool isTaken(const std::string& nick)
{
    return std::ranges::any_of(localNeighbours(), [&](auto& who) { return who.name == nick; });
}

LocalReply setNewProfile(LocalAccount& account, const Dictionary& parameters)
{
    std::string nick = typedText(parameters.text("nick"));
    // Repeats the tests of checkNick before anything is stored, so a name is also refused when the
    // game didn't ask first. Both cases get the same refusal.
    if (isBlank(nick) || isTaken(nick))
        return LocalReply::refusal(Refusal::kProfileRejected, StartText::kNicknameTooShort);
    takeProfile(account, parameters, nick);
    account.user()->set("pic", parameters.text("pic"));
    account.root()->set("newAccount", "N");
    // The recommender must be an existing neighbour and is stored once. The stored id then
    // prevents a second message with its 5 hearts when the profile is sent again.
    if (localNeighbour(parameters.text("fuid")) && !account.root()->has("recommendedBy")) {
        account.root()->set("recommendedBy", parameters.text("fuid"));
        writeMessage(account, "R", localText("recommender.thanks"), "", {"H", 0, 5});
    }
    return LocalReply::success();
}

LocalReply checkNick(LocalAccount&, const Dictionary& parameters)
{
    std::string nick = typedText(parameters.text("nick"));
    return LocalReply::success(record({{"able", !isBlank(nick) && !isTaken(nick)}}));
}

// Looks a player up by name. Both sides pass through plainName, the first match wins, and without
// a match the fuid is 0.
LocalReply checkuserseq(LocalAccount&, const Dictionary& parameters)
{
    const std::string nick = plainName(typedText(parameters.text("nick")));
    auto& everybody = localNeighbours();
    auto found = std::ranges::find_if(everybody, [&](auto& who) { return plainName(who.name) == nick; });
    bool member = found != everybody.end();
    return LocalReply::success(record({{"is_member", int(member)}, {"fuid", member ? found->uid : 0}}));
}

// The index is the key of a saved photo. Its address is copied to "pic", which photos() later
// compares with each slot.
LocalReply setMainImage(LocalAccount& account, const Dictionary& parameters)
{
    std::string address = account.part("photos")->text(parameters.text("index"));
    if (address.empty()) return LocalReply::unknown();
    account.user()->set("pic", address);
    return LocalReply::success();
}

LocalReply delProfileImage(LocalAccount& account, const Dictionary& parameters)
{
    auto* photos = account.part("photos");
    // Read before the removal, because the address is still needed to see whether the main picture
    // was deleted. In that case "pic" is emptied and no other photo takes its place.
    std::string address = photos->text(parameters.text("index"));
    if (address.empty()) return LocalReply::unknown();
    photos->remove(parameters.text("index"));
    if (account.user()->text("pic") == address) account.user()->set("pic", "");
    return LocalReply::success();
}

LocalReply getMoreVisitors(LocalAccount& account, const Dictionary& parameters)
{
    return LocalReply::success(
        record({{"recentVisitors", recentVisitors(account, parameters.integer("page"))}}));
}

LocalReply getFriendProfile(LocalAccount& account, const Dictionary& parameters)
{
    auto* who = localNeighbour(parameters.text("fuid"));
    if (!who) return LocalReply::unknown();
    auto data = profileOf(account, *who);
    data->set("friendsInfo", friendFaces(*who, 1));
    writeGuestBook(account, who->id(), *data);
    return LocalReply::success(data);
}

// Neighbours are looked up first, then the player's own id is accepted. In contrast to
// getFriendProfile, an unknown id gets a refusal with a text, and neither friends nor the guest
// book are added.
LocalReply getFriendMiniProfile(LocalAccount& account, const Dictionary& parameters)
{
    auto* who = localNeighbour(parameters.text("fuid"));
    if (who) return LocalReply::success(profileOf(account, *who));
    bool own = parameters.text("fuid") == account.id();
    return own ? LocalReply::success(ownProfile(account))
               : LocalReply::refusal(Refusal::kUnknownPlayer, StartText::kNotPossible);
}

// Continues the list that getFriendProfile begins with page 1. A page beyond the last friend gives
// an empty list.
LocalReply getMoreUserFriends(LocalAccount&, const Dictionary& parameters)
{
    auto* who = localNeighbour(parameters.text("fuid"));
    if (!who) return LocalReply::unknown();
    return LocalReply::success(record({{"friendsInfo", friendFaces(*who, parameters.integer("page"))}}));
}

}  // namespace

// The keys are the act names under which the functions are found. Assigning a name again replaces
// its function.
void addProfileActs(LocalActs& acts)
{
    acts["getMyProfile"] = getMyProfile;
    acts["setProfile"] = setProfile;
    acts["setNewProfile"] = setNewProfile;
    acts["checkNick"] = checkNick;
    acts["checkuserseq"] = checkuserseq;
    acts["setMainImage"] = setMainImage;
    acts["delProfileImage"] = delProfileImage;
    acts["getMoreVisitors"] = getMoreVisitors;
    acts["getFriendProfile"] = getFriendProfile;
    acts["getFriendMiniProfile"] = getFriendMiniProfile;
    acts["getMoreUserFriends"] = getMoreUserFriends;
}
