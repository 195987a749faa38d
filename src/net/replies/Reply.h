#pragma once

#include <initializer_list>
#include <string>

#include "data/Prelude.h"

class ITHAlertView;
class MapObj;

// What several reply handlers do with the keys that their replies share.
namespace reply {

// --- Of "userInfo"
inline constexpr std::initializer_list<const char*> kCounters = {"gold", "cash",   "heart",
                                                                 "exp",  "coupon", "market"};
// Each of "gold", "cash", "heart", "exp", "coupon", "market" that is named and present.
void storeCounters(const Dictionary* userInfo, std::initializer_list<const char*> keys);
void storeMembership(const Dictionary* userInfo);   // "grade_end", and the mark in the own town
void storePurse(const Dictionary* userInfo);        // gold, cash, hearts and the membership, then the HUD
void storeAllCounters(const Dictionary* userInfo);  // the same with experience, coupons and market slots
// For what is paid during a visit, when no other counters are read.
void storePaidAbroad(const Dictionary* data, std::initializer_list<const char*> keys);
void storeLevel(const Dictionary* userInfo);        // "lv" with "lvup"
void storeLevelUpSale(const Dictionary* userInfo);  // "popup"

// Both wait until the game's data is ready.
void refreshPurse();
void refreshPurseAndExperience();

// --- Of "data"
void storeCoupons(const Array* book);  // "couponbook"
void storeOptions(const Dictionary* data);
void storeFarmStays(const Dictionary* data, const char* listKey);
void storeSecretFarmStays(const Dictionary* data);
void storeVillagerActions(const Dictionary* data);  // "villActList"
void storeNews(const Dictionary* data);    // new posts and messages, the offer wall, today's attendance event
void storeTrains(const Dictionary* data);  // "trainQuest" and "openedTrain"
Ref<Array> listingsOf(const Dictionary* data);  // "market" as MarketItemdata

void storePosts(const Dictionary* data, bool more, bool replace);  // "posts" of a guest book
void storeNotice(const Dictionary* data);                          // the first of "notices", or none

// Adds to a currency, by its letter, and to the HUD; false for other letters. `pay` also knows experience.
bool payCurrency(const std::string& letter, int amount);
bool pay(const std::string& letter, int amount);

// Takes goods out of the inventory; a stack that is used up leaves it.
void useUp(int id, int amount);

// A fresh record of what a reply names; null for an object that the tables don't know.
Ref<MapObj> objectOf(int id);
Ref<MapObj> productOf(int id);  // what that object yields

using engine::wholeNumber;
int64_t wholeNumber(const Dictionary* data, const std::string& key);

// The text that a message code stands for; an unknown one reads like an unexplained failure. `message` leaves
// alone what is no code.
std::string messageOf(const std::string& code);
std::string message(const std::string& text);
std::string messageOrUnexplained(const Dictionary* data);  // "message", or the text for unexplained failures
std::string unexplained();

// False while another town loads: a shop that opened now would take its menu mode, and it would load for
// ever.
bool canOpenShop();

// Back to the own town, whose data comes anew; from the town of somebody who is no friend any more.
void goHome();
void leaveFormerFriend();

// An alert with one button. The listener, a reply handler, lives as long as the alert.
void alert(const std::string& text, ITHAlertView* listener = nullptr, int tag = 0);

}  // namespace reply
