/*
 * Splits a number of seconds into units and picks the text that fits the largest one.
 */
#include "quest/model/TimeLeft.h"

#include "data/codes/texts/General.h"
#include "data/util/TimeUnits.h"
#include "ui/kit/Kit.h"

std::string timeLeftText(int64_t seconds, bool withDays)
{
    // The hours cover the whole time: 90061 seconds are 25 hours, and beside 1 day 1 hour remains.
    int64_t days = seconds / kDay, hours = seconds / kHour;
    int64_t minutes = seconds % kHour / kMinute, rest = seconds % kMinute;
    if (withDays && days > 0) return localeText(Text::kDaysHoursMinutes, days, hours - 24 * days, minutes);
    if (hours > 0) return localeText(Text::kHoursMinutesSeconds, hours, minutes, rest);
    return minutes > 0 ? localeText(Text::kMinutesSeconds, minutes, rest) : localeText(Text::kSeconds, rest);
}
