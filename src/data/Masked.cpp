#include "data/Masked.h"

#include "data/Util.h"

Masked::Masked(int value) : stored_(Util::encodeXOR(value)) {}
Masked::operator int() const { return Util::decodeXOR(stored_); }
