#pragma once

#include "ui/parts/Price.h"

// The steps of a purchase. Windows differ in their order and in what lies between them, so each works alone:
//
//     if (!checkFunds(price, [] { uiManager()->closeRandomBox(false); })) return;
//     if (!checkTown(box->getTown())) return;
//     confirmPayment(price, {this, &BoxCard::buy});
//
// `leave` closes the caller's window, so that the cash shop can take its place.

// False if the player can't pay; a message has then said so. For cash the message offers to open the cash
// shop.
bool checkFunds(Price price, Call<> leave = {}, int tag = kNoTag);
void explainShortage(Price price, int tag = kNoTag);  // shows only the message, for any currency
// Like checkFunds, but the message doesn't contain the price.
bool checkGold(int64_t price, int tag = kNoTag);
// False if the player would have more gold than allowed; a message has then said so.
bool checkRoomForGold(int64_t gain);
bool ownsTown(int townIndex);
bool checkTown(int townIndex);  // false if the player doesn't own this town; a message has then named it
bool checkUnion();              // false if the player is no member of the club; a message has then said so

bool checkAccount();  // false for a guest; a message has then said that this needs an account
// Says why a card is locked: it needs another town, or a condition isn't met.
void explainLock(int townIndex);

// Asks for confirmation before cash is spent. Other currencies are spent at once.
void confirmPayment(Price price, Call<> pay, int tag = kNoTag);

std::string cashQuestion(int64_t cash);  // text of that confirmation, for callers that also handle Cancel

void openCashShop(const Call<>& leave = {});
// Starts a purchase with real money, see InAppPurchaseManager::begin.
void buyInStore(const MapObj* pack, const std::string& friendId = "", const std::string& friendName = "");

// Change the player's balance and its display: spend() before the server has replied, refund() if the server
// refuses.
void spend(Price price);
void credit(Price amount);
inline void refund(Price price) { credit(price); }
