#pragma once

#include <initializer_list>
#include <string>

#include "data/Prelude.h"

class ITHAlertView;
class MapObj;

// What several reply handlers do with the keys that their replies share.
namespace reply {

// Each of "gold", "cash", "heart", "exp", "coupon", "market" that is named and present.
void storeCounters(const Dictionary* userInfo, std::initializer_list<const char*> keys);
void storeMoney(const Dictionary* data);           // gold, cash and hearts of "userInfo", then the HUD
void storeMembership(const Dictionary* userInfo);  // "grade_end", and the mark in the own town
void refreshHud(bool experience);                  // once the game's data is ready
void storeLevel(const Dictionary* userInfo);       // "lv" with "lvup"

void storeCoupons(const Array* book);  // "couponbook"
void storeFarmStays(const Dictionary* data, const char* listKey);
void storeVillagerActions(const Dictionary* data);  // "villActList"
void storeAttendance(const Dictionary* data);       // the event of "eventInfo" that runs today
void storeNewMessages(const Dictionary* data);      // "newMsg" with "newMsgCount"

void storePosts(const Dictionary* data, bool more, bool replace);  // "posts" of a guest book
void storeNotice(const Dictionary* data);                          // the first of "notices", or none

// One more of a currency or of experience, by its letter; false for other letters.
bool pay(const std::string& letter, int amount);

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

// Back to the own town, whose data comes anew; from the town of somebody who is no friend any more.
void goHome();
void leaveFormerFriend();

// An alert with one button. The listener, a reply handler, lives as long as the alert.
void alert(const std::string& text, ITHAlertView* listener = nullptr, int tag = 0);

}  // namespace reply
