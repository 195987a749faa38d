/*
 * Stores the lists of other players and answers lookups in them. Friends lie in an array that is
 * searched from the front and sorted as the player has chosen in the UI. Followers, search results
 * and most platform data lie in dictionaries under their id, so a repeated id replaces the earlier
 * entry. The ids of sleeping users are kept apart from the platform entries, so the mark survives
 * when setKakaoData rebuilds those.
 */
#include "data/records/social/FriendsData.h"

#include <tuple>

#include "data/codes/SocialCodes.h"
#include "data/records/social/PlatformUInfo.h"
#include "ui/screens/UIManager.h"

// --- Friends

int FriendsData::indexOf(const std::string& id) const
{
    for (int i = 0; i < friends_->count(); ++i) {
        if (friends_->at<FriendItem>(i)->getFUid() == id) return i;
    }
    return -1;
}

// The pointer belongs to the list. Don't keep it across addFriend or a reload, which may replace
// the object.
FriendItem* FriendsData::findFriend(const std::string& id) const
{
    int index = indexOf(id);
    return index < 0 ? nullptr : friends_->at<FriendItem>(index);
}

// Friends missing from this reply stay in the list, so it can be loaded in parts. Call
// resetFriendData first to start with an empty one.
void FriendsData::setFriendsData(const Array* friends)
{
    if (!friends) return;
    for (auto& item : *friends) addFriend(as<Dictionary>(item));
    sortFriendList();
}

// Doesn't sort and doesn't touch friendCount_.
void FriendsData::addFriend(const Dictionary* server)
{
    if (!server) return;
    auto added = make<FriendItem>(server);
    // Every lookup goes by id, so an entry without one could never be found again.
    if (added->getFUid().empty()) return;
    // The new object takes the old one's place in the list. Changes made only on the client, such
    // as setVisit, are lost with the old object.
    int known = indexOf(added->getFUid());
    if (known < 0)
        friends_->add(added);
    else
        friends_->replace(known, added);
}

void FriendsData::deleteFriend(const std::string& id)
{
    int index = indexOf(id);
    if (index < 0) return;
    friends_->removeAt(index);
    // The count comes from the server and may be lower than the list suggests: 5 becomes 4, but 0
    // stays 0.
    friendCount_ = std::max(friendCount_, 1) - 1;
}

Array* FriendsData::getFriendsData()
{
    // Sorted at each call, because the tab or sort type may have changed since the last one. The
    // result is the list itself, not a copy.
    sortFriendList();
    return friends_;
}

// The array is new, but its items are shared with the friend list, so a change to a friend shows
// in both.
Ref<Array> FriendsData::getFavoriteData()
{
    auto favorites = make<Array>();
    for (auto& item : *friends_) {
        if (as<FriendItem>(item)->isFavorite()) favorites->add(item);
    }
    sortFriendList(favorites);
    return favorites;
}

namespace {

// Friends are sorted by descending key.
using SortKey = std::tuple<int64_t, int64_t, int64_t, int64_t, int64_t>;

// Tuples compare from left to right, so a later value matters only when the earlier ones are
// equal; zeros fill the unused places. By default a friend of level 30 with 100 experience
// precedes one of level 29 with 900.
SortKey sortKey(const FriendItem* item, SOCIAL_SORT_TYPE sort)
{
    const int64_t id = toInt64(item->getFUid());
    switch (sort) {
        case SocialSort::kLastSeen:
            return {item->getLastAccess(), 0, 0, 0, 0};
        case SocialSort::kMutual:
            return {item->isFPair(), item->getFExp(), id, 0, 0};
        case SocialSort::kHeartsLeft:
            // The flags count as 1 or 0. A visited friend with 1 heart left therefore precedes an
            // unvisited one with 3, and both precede friends without hearts.
            return {item->hasHeart(), item->isVisit(), item->getHeart(), item->getFExp(), id};
        case SocialSort::kFarmStay:
            return {item->isFarmstay(), item->getFExp(), id, 0, 0};
        default:
            return {item->getLevel(), item->getFExp(), id, 0, 0};
    }
}

void sortBy(Array* friends, SOCIAL_SORT_TYPE sort)
{
    friends->sort([&](Object* a, Object* b) {
        // The strict comparison returns false for equal keys, as a sort needs; `>` puts the
        // largest key first.
        return sortKey(as<FriendItem>(a), sort) > sortKey(as<FriendItem>(b), sort);
    });
}

}  // namespace

// The order depends on the tab open at the moment of the call, also for a list passed in by the
// caller.
void FriendsData::sortFriendList(Array* friends)
{
    if (!friends) friends = friends_;
    auto* ui = uiManager();
    sortBy(friends, ui->getSelectedSocialTabType() == SocialTab::kFavorites
                        ? ui->getSelectedSocialFavoriteSortType()
                        : ui->getSelectedSocialAllSortType());
}

// Previous and next refer to the current order of the list, so a sort between two calls can change
// the answer.
FriendItem* FriendsData::getPrevFriend(const std::string& id) const
{
    int index = indexOf(id);
    // Covers two cases at once: -1 for an unknown id and 0 for the first friend.
    return index > 0 ? friends_->at<FriendItem>(index - 1) : nullptr;
}

FriendItem* FriendsData::getNextFriend(const std::string& id) const
{
    int index = indexOf(id);
    // Without the check an unknown id, -1, would yield index 0 and return the first friend.
    return index >= 0 ? friends_->at<FriendItem>(index + 1) : nullptr;
}

void FriendsData::setFavorite(const std::string& id, bool favorite)
{
    if (auto* found = findFriend(id)) found->setFavorite(favorite);
}

void FriendsData::setVisit(const std::string& id)
{
    if (auto* found = findFriend(id)) found->setVisit(true);
}

// Takes the mark away, so at the next farm stay sort the friend falls behind those who still have
// it.
void FriendsData::setFarmStayMark(const std::string& id)
{
    if (auto* found = findFriend(id)) found->setFarmstay(false);
}

void FriendsData::decreaseHeartCount(const std::string& id)
{
    if (auto* found = findFriend(id)) found->decreaseHeartCount();
}

std::string FriendsData::getFHostNameByID(const std::string& id) const
{
    auto* found = findFriend(id);
    return found ? found->getFHost() : std::string();
}

// The second test covers friends whose id was remembered by addFriend but whose full entry isn't
// in the list yet.
bool FriendsData::isAddedFriend(const std::string& id) const { return findFriend(id) || added_->has(id); }

bool FriendsData::isFriendFacebook(const std::string& identityId) const
{
    // added_ is searched by identity id here and by user id in isAddedFriend, so an entry is found
    // only under the kind of id that addFriend received.
    return added_->has(identityId) || std::any_of(friends_->begin(), friends_->end(), [&](auto& item) {
               return as<FriendItem>(item)->getFKIdpid() == identityId;
           });
}

// The dictionary serves as a set: the id is both key and value, and adding it twice has no further
// effect. The friend list isn't changed.
void FriendsData::addFriend(const std::string& id) { added_->set(id, id); }

void FriendsData::resetAddFriendInfo() { added_->clear(); }

// Leaves friendCount_ and the other lists as they are.
void FriendsData::resetFriendData()
{
    friends_->clear();
    resetAddFriendInfo();
}

// --- Followers

void FriendsData::setFollowerData(const Array* followers)
{
    if (!followers) return;
    for (auto& item : *followers) {
        auto* server = as<Dictionary>(item);
        if (server && !server->text("fuid").empty())
            followers_->set(server->text("fuid"), make<FriendItem>(server));
    }
}

// Returns the latest followers first.
Ref<Array> FriendsData::getFollowerData() const
{
    auto latestFirst = make<Array>();
    auto& entries = followers_->entries();
    // Read backwards, which relies on the entries being kept in the order in which they were
    // added.
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) latestFirst->add(entry->value);
    return latestFirst;
}

bool FriendsData::isExistFollower(const std::string& id) const { return followers_->has(id); }

void FriendsData::deleteFollower(const std::string& id)
{
    // For an unknown id the count must not be touched either.
    if (!isExistFollower(id)) return;
    followers_->remove(id);
    followerCount_ = followers_->count();
}

void FriendsData::resetFollowData() { followers_->clear(); }

// --- Search

void FriendsData::setSearchFriendData(const Array* found)
{
    // Cleared before the null check, so a null reply leaves no old results behind. Unlike
    // followers, results don't add up over several calls.
    found_->clear();
    if (!found) return;
    for (auto& item : *found) {
        auto* server = as<Dictionary>(item);
        // The server's dictionary is stored itself and isn't converted to a FriendItem.
        if (server && server->has("fuid")) found_->set(server->text("fuid"), item);
    }
}

Ref<Array> FriendsData::getSearchData() const { return found_->values(); }

void FriendsData::resetSearchList()
{
    found_->clear();
    searchCount_ = 0;
}

// --- Friends of the publisher's platform

namespace {

// Flags are stored as letters, which Dictionary::boolean reads back in isKakaoFriend and
// getKakaoData.
const char* yesNo(bool yes) { return yes ? "Y" : "N"; }

// The common filter for platform lists: a null list, foreign objects and users without an id never
// reach `take`, which uses the id as a key.
template <class Take>
void eachUser(const Array* users, Take take)
{
    if (!users) return;
    for (auto& item : *users) {
        auto* user = as<PlatformUInfo>(item);
        if (user && !user->getUserId().empty()) take(user);
    }
}

// No "sleep" key is set here; setKakaoData adds it for the users in sleeping_.
Ref<Dictionary> platformEntry(const PlatformUInfo* user)
{
    auto entry = make<Dictionary>();
    entry->set("uID", user->getUserId());
    entry->set("uName", user->getNickname());
    entry->set("uAvatarURL", user->getProfileUrl());
    entry->set("isUseApp", yesNo(user->isInstalled()));
    entry->set("isBlock", yesNo(user->isMessageBlocked()));
    entry->set("reward", "N");
    return entry;
}

// The entries are used without a null check, so the array may hold nothing but dictionaries, as
// setKakaoData ensures for playing_.
Dictionary* withId(const Array* entries, const std::string& id)
{
    for (int i = 0; i < entries->count(); ++i) {
        auto* entry = entries->at<Dictionary>(i);
        if (entry->text("uID") == id) return entry;
    }
    return nullptr;
}

// The const covers the outer dictionary only; the entry inside it is changed. An unknown id is
// ignored.
void mark(const Dictionary* entries, const std::string& id, const char* key, const char* value)
{
    if (auto* entry = entries->dictionary(id)) entry->set(key, value);
}

}  // namespace

void FriendsData::setKakaoData(const Array* all, const Array* playing)
{
    // All entries are built anew, so a "reward" set to "Y" earlier goes back to "N".
    platform_->clear();
    eachUser(all, [&](const PlatformUInfo* user) {
        auto entry = platformEntry(user);
        if (sleeping_->has(user->getUserId())) entry->set("sleep", "Y");
        platform_->set(user->getUserId(), entry);
    });
    // A null `playing` leaves this list empty, and then isKakaoFriend finds nobody.
    playing_->clear();
    eachUser(playing, [&](const PlatformUInfo* user) {
        auto entry = make<Dictionary>();
        entry->set("uID", user->getUserId());
        entry->set("uName", user->getNickname());
        entry->set("isBlock", yesNo(user->isMessageBlocked()));
        playing_->add(entry);
    });
}

// Returns the inactive users first.
Ref<Array> FriendsData::getKakaoData() const
{
    auto entries = platform_->values();
    entries->sort([](Object* a, Object* b) {
        // True only if a sleeps and b doesn't. Two sleeping users count as equal, which keeps the
        // comparison valid for a sort.
        return as<Dictionary>(a)->boolean("sleep") && !as<Dictionary>(b)->boolean("sleep");
    });
    return entries;
}

Dictionary* FriendsData::isKakaoFriend(const std::string& id) const
{
    auto* entry = withId(playing_, id);
    return entry && !entry->boolean("isBlock") ? entry : nullptr;
}

bool FriendsData::isKakaoFriendNotCheckBlock(const std::string& id) const
{
    return withId(playing_, id) != nullptr;
}

std::string FriendsData::getKakaoFriendName(const std::string& id) const
{
    // Goes through isKakaoFriend, so a blocked friend yields an empty name as well.
    auto* entry = isKakaoFriend(id);
    return entry ? entry->text("uName") : std::string();
}

void FriendsData::addInvitedKakaoFriend(const std::string& id) { mark(platform_, id, "reward", "Y"); }
// Removes the user from platform_ alone; playing_ and inApp_ still hold their own entries.
void FriendsData::setKakaoAddSuccess(const std::string& id) { platform_->remove(id); }
void FriendsData::setKakaoAddFail(const std::string& id) { mark(platform_, id, "isUseApp", "N"); }

void FriendsData::setUseKakaoFriendData(const Array* inApp)
{
    inApp_->clear();
    eachUser(inApp, [&](const PlatformUInfo* user) { inApp_->set(user->getUserId(), platformEntry(user)); });
}

Ref<Array> FriendsData::getUseKakaoFriendData() const { return inApp_->values(); }

void FriendsData::addSleepUserKakaoFriend(const std::string& id)
{
    // Both steps are needed: the set marks the user at the next setKakaoData, the mark changes the
    // entry that is already loaded.
    sleeping_->set(id, id);
    mark(platform_, id, "sleep", "Y");
}

void FriendsData::removeSleepUserKakaoFriend(const std::string& id)
{
    // From now on setKakaoData no longer marks this user as sleeping.
    sleeping_->remove(id);
    mark(platform_, id, "reward", "Y");
}

// --- Visitors

void FriendsData::setRecentVisitors(const Array* visitors)
{
    // A new array even for null, so that getRecentVisitors can tell an empty reply from none. An
    // array handed out earlier isn't changed.
    visitors_ = make<Array>();
    if (!visitors) return;
    for (auto& item : *visitors) {
        if (auto* server = as<Dictionary>(item)) visitors_->add(make<FriendItem>(server));
    }
}
