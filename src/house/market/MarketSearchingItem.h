#pragma once

#include "ui/lists/ScrollItem.h"

// A market search under way.
class MarketSearchingItem : public ScrollItem {};
