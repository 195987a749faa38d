#pragma once

#include "data/Prelude.h"

// What a box may hold.
class THRandomBoxReward : public Object {};
