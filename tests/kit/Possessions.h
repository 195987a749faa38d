#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "kit/Game.h"

namespace testkit {

// What the player owns and has reached, each thing with its amount or state: purse, eco points, goods,
// storage, coupons, friends, quests, and the player's town, which is on the screen with all its objects.
using Possessions = std::map<std::string, std::string>;

Possessions inTheRecords();                 // of the game
Possessions onTheScreen(Possessions rest);  // what isn't shown at the moment stays as it is in `rest`
Possessions atTheServer(Game& game);

// The clock is corrected: until it has reached this moment (in seconds) again, what was ripe then counts as
// ripe. 0: no longer.
void clockSetBackFrom(int64_t moment);

// "" when there are none. Growth, quests, presents and answers to a proposal go on by themselves: they don't
// count.
std::string changes(Possessions before, Possessions now);

// The uids of the town's objects that have spoilt or expired when this moment (in seconds) comes.
std::set<int64_t> spoiltBy(int64_t moment);

// What the records or the screen have otherwise than the server. At a quiet moment there must be nothing.
std::string differencesFromServer(Game& game);

// Purchases for real money that the phone's store has closed, although the server hasn't credited them.
std::vector<std::string> uncreditedOrders(Game& game);

}  // namespace testkit
