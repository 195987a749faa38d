#pragma once

#include "ui/lists/ScrollItem.h"

// An offer of the trade shop.
class TradeItem : public ScrollItem {};
