#pragma once

#include "data/Prelude.h"

// The server's lists of random boxes and packages as records, in the order that their entries ask for.
namespace BoxList {

enum class Kind { RandomBox, Vip, Package };
Ref<Array> read(const Array* entries, Kind kind);

// Something that a purchase brought: a currency, a product for the inventory or an object for the storage.
void receive(const Dictionary* reward);
// What came out of boxes. It belongs to the player from now on, however long the cards that show it take.
void open(Array* rewards);

}  // namespace BoxList
