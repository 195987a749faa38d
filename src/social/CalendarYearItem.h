#pragma once

#include "ui/ScrollItem.h"

// A year of the birthday wheel.
class CalendarYearItem : public ScrollItem {};
