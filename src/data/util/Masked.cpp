/*
 * Converts between a plain number and the masked one that is stored.
 */
#include "data/util/Masked.h"

#include "data/text/Encoding.h"

Masked::Masked(int value) : stored_(ByteToIntNon(IntToByte(value))) {}
Masked::operator int() const { return ByteToInt(IntToByteNon(stored_)); }
