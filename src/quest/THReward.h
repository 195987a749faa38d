#pragma once

#include "data/Prelude.h"

// A reward of a quest.
class THReward : public Object {};
