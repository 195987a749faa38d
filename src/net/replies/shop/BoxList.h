#pragma once

#include "data/Prelude.h"

// Converts the server's lists of random boxes and packages to records, sorted by their "order".
namespace BoxList {

enum class Kind { RandomBox, Vip, Package };
Ref<Array> read(const Array* entries, Kind kind);

// Gives the player one reward of a purchase: a currency, a product for the inventory or an object for the
// storage.
void receive(const Dictionary* reward);
// Gives the player the contents of opened boxes at once, before the cards that show them have been turned.
void open(Array* rewards);

}  // namespace BoxList
