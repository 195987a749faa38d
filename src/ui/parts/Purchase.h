#pragma once

#include "ui/parts/Price.h"

// The steps of a purchase. Windows differ in their order and in what lies between them, so each works alone:
//
//     if (!checkFunds(price, [] { uiManager()->closeRandomBox(false); })) return;
//     if (!checkTown(box->getTown())) return;
//     confirmPayment(price, {this, &BoxCard::buy});
//
// `leave` closes the caller's window, so that the cash shop can take its place.

// False: the player has too little and was told so. For cash the message offers the way to the cash shop.
bool checkFunds(Price price, Call<> leave = {}, int tag = kNoTag);
void explainShortage(Price price, int tag = kNoTag);  // only the message, whatever the currency
bool checkGold(int64_t price, int tag = kNoTag);      // its message doesn't name the price
bool checkRoomForGold(int64_t gain);  // false: the purse can't hold so much more, and the player was told so
bool ownsTown(int townIndex);
bool checkTown(int townIndex);  // false: the player was told which town it needs
bool checkUnion();              // false: the player is no member of the club, and was shown so

bool checkAccount();              // false: the player is a guest, and was told that this needs an account
void explainLock(int townIndex);  // of a card: the town that it needs, else that the player lacks something

// Cash is spent only after a question; other currencies at once.
void confirmPayment(Price price, Call<> pay, int tag = kNoTag);

std::string cashQuestion(int64_t cash);  // its text, for a caller that must also handle Cancel

void openCashShop(const Call<>& leave = {});
// Starts a purchase for real money; with a friend's id and name it is a gift.
void buyInStore(const MapObj* pack, const std::string& friendId = "", const std::string& friendName = "");

// Change the player's purse and all that shows it, ahead of the server's reply and after its refusal.
void spend(Price price);
void credit(Price amount);
inline void refund(Price price) { credit(price); }
