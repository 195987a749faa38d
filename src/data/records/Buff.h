#pragma once

#include "data/Prelude.h"

// What the player gets with the bonus of the villagers' clothes. Game and server compute it alike: in single
// precision, cut to a whole number.
int withBuff(int amount, BUFF_TYPE kind);
int raisedBy(float part, int amount);  // by 0.1: a tenth more
