#pragma once

#include "ui/lists/ScrollItem.h"

// A friend who can be told of a listing.
class MarketAlarmItem : public ScrollItem {};
