#pragma once

#include "data/Prelude.h"

// The villagers' clothes add to what the player gets; the sum is cut to a whole number.
int withBuff(int amount, BUFF_TYPE kind);
