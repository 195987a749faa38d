#pragma once

#include "ui/lists/ScrollItem.h"

// A month or a day of the birthday wheel.
class CalendarDayItem : public ScrollItem {};
