#pragma once

#include "ui/lists/ScrollItem.h"

// A year of the birthday wheel.
class CalendarYearItem : public ScrollItem {};
