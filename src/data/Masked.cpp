/*
 * Keeps an int in converted form and converts it back on reading.
 */
#include "data/Masked.h"

#include "data/Encoding.h"

Masked::Masked(int value) : stored_(ByteToIntNon(IntToByte(value))) {}
Masked::operator int() const { return ByteToInt(IntToByteNon(stored_)); }
