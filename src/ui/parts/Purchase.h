#pragma once

#include "ui/parts/Price.h"

// The steps of a purchase. Windows differ in their order and in what lies between them, so each works alone:
//
//     if (!checkFunds(price, [] { uiManager()->closeRandomBox(false); })) return;
//     if (!checkTown(box->getTown())) return;
//     confirmPayment(price, {this, &BoxCard::buy});
//
// `leave` closes the caller's window, so that the cash shop can take its place.

// False: the player is short and was told so. Who is short of cash is asked whether to go to the cash shop.
bool checkFunds(Price price, Call<> leave = {}, int tag = kNoTag);
bool ownsTown(int townIndex);
bool checkTown(int townIndex);  // false: the player was told which town it needs
bool checkUnion();              // false: the player is no member of the club, and was shown so

// Cash is spent only after a question; other currencies at once.
void confirmPayment(Price price, Call<> pay, int tag = kNoTag);

void openCashShop(const Call<>& leave = {});

// Change the player's purse and all that shows it, ahead of the server's reply and after its refusal.
void spend(Price price);
void credit(Price amount);
inline void refund(Price price) { credit(price); }
