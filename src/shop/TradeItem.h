#pragma once

#include "ui/ScrollItem.h"

// An offer of the trade shop.
class TradeItem : public ScrollItem {};
