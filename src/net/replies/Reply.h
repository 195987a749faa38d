#pragma once

#include <initializer_list>
#include <string>

#include "data/Prelude.h"

class ITHAlertView;
class MapObj;

// Functions for keys that several replies have in common.
namespace reply {

// --- Of "userInfo"
inline constexpr std::initializer_list<const char*> kCounters = {"gold", "cash",   "heart",
                                                                 "exp",  "coupon", "market"};
// Stores the counters in `keys` that the reply contains. Possible keys are those in kCounters.
void storeCounters(const Dictionary* userInfo, std::initializer_list<const char*> keys);
void storeMembership(const Dictionary* userInfo);  // "grade_end", and the mark of a member's town
// Stores gold, cash, hearts and the membership, then refreshes the HUD.
void storePurse(const Dictionary* userInfo);
// Like storePurse, and experience, coupons and market slots.
void storeAllCounters(const Dictionary* userInfo);
// Stores counters that a payment during a visit has changed. Other replies don't change counters during a
// visit.
void storePaidAbroad(const Dictionary* data, std::initializer_list<const char*> keys);
void storeLevel(const Dictionary* userInfo);        // "lv" with "lvup"
void storeLevelUpSale(const Dictionary* userInfo);  // "popup"

// Refresh the HUD. Both do nothing until the game's data is ready.
void refreshPurse();
void refreshPurseAndExperience();

// --- Of "data"
void storeCoupons(const Array* book);  // "couponbook"
void storeOptions(const Dictionary* data);
void storeFriends(const Dictionary* data);  // "friendsInfo" and "follower"
void storeFarmStays(const Dictionary* data, const char* listKey);
void storeSecretFarmStays(const Dictionary* data);
void storeVillagerActions(const Dictionary* data);  // "villActList"
void storeNewMessages(const Dictionary* data);      // "newMsg" and "newMsgCount", which any reply may carry
void storeNews(const Dictionary* data);    // new posts and messages, the offer wall, today's attendance event
void storeTrains(const Dictionary* data);  // "trainQuest" and "openedTrain"
// The entries of "market" as MarketItemdata.
Ref<Array> listingsOf(const Dictionary* data);

void storePosts(const Dictionary* data, bool more, bool replace);  // "posts" of a guest book
// The first entry of "notices"; without one, removes the notice.
void storeNotice(const Dictionary* data);

// Adds to the currency with this letter and refreshes the HUD; false for other letters. `pay` also accepts
// experience.
bool payCurrency(const std::string& letter, int amount);
bool pay(const std::string& letter, int amount);

// Removes goods from the inventory. An empty stack is removed completely.
void useUp(int id, int amount);

// Makes a record for an object id from a reply; null when the tables lack the id.
Ref<MapObj> objectOf(int id);
Ref<MapObj> productOf(int id);  // the product that the object yields

using engine::wholeNumber;
int64_t wholeNumber(const Dictionary* data, const std::string& key);

// The text for a message code; for an unknown code the general error message. `message` returns a text that
// isn't a code unchanged.
std::string messageOf(const std::string& code);
std::string message(const std::string& text);
std::string messageOrUnexplained(const Dictionary* data);  // "message", or the general error message
std::string unexplained();

// Return to the player's town and load its data again. leaveFormerFriend also closes the profile of a player
// who is no longer a friend.
void goHome();
void leaveFormerFriend();

// Shows an alert with one button. The alert keeps its listener, a reply handler, alive.
void alert(const std::string& text, ITHAlertView* listener = nullptr, int tag = 0);

}  // namespace reply
