#pragma once

#include "data/Prelude.h"

// The amount with the bonus of the villagers' clothes added. Game and server compute it in the same way: in
// single precision, rounded down.
int withBuff(int amount, BUFF_TYPE kind);
int raisedBy(float part, int amount);  // a part of 0.1 adds 10%
