#pragma once

#include "ui/ScrollItem.h"

// A market search under way.
class MarketSearchingItem : public ScrollItem {};
