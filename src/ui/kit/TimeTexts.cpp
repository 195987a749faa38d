/*
 * Turns time spans and end times into localized texts. Some functions take a span in seconds;
 * `termText` and `coupleTimeText` get the remaining time with the help of the server's clock or
 * the DataManager. The functions keep no state, so a text must be made again to show that time has
 * passed.
 */
#include "ui/kit/TimeTexts.h"

#include "data/codes/Languages.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "ui/kit/Kit.h"

std::string minutesText(int64_t seconds)
{
    // 3725 s gives 3725 % 3600 / 60 = 2 min and 3725 % 60 = 5 s; the full hour is dropped.
    int64_t m = seconds % kHour / kMinute, s = seconds % kMinute;
    if (m < 1) return localeText(Text::kShortSeconds, s);
    return s ? localeText(Text::kShortMinutesSeconds, m, s) : localeText(Text::kShortMinutes, m);
}

std::string convertSecToGenerateHMS(int64_t seconds)
{
    if (seconds < 0) return {};
    if (seconds < kHour) return minutesText(seconds);
    // 7500 s gives 2 h and a rest of 300 s, which is shown as 5 min.
    int64_t hours = seconds / kHour, rest = seconds % kHour;
    return rest ? localeText(Text::kShortHoursMinutes, hours, rest / kMinute)
                : localeText(Text::kShortHours, hours);
}

std::string largestUnitText(int64_t seconds)
{
    if (seconds < 0) return localeText(Text::kNoTimeLeft);
    // The span is passed as the time from 0 to `seconds`, as `remainTimeString` takes a start and
    // an end.
    return seconds < kMinute ? localeText(Text::kLessThanAMinute) : Util::remainTimeString(0, seconds);
}

std::string coupleTimeText()
{
    using namespace CoupleTime;
    // The order must follow the unit codes from `kDays` to `kUnderAMinute`, since the code minus
    // `kDays` is the index.
    constexpr const char* kKeys[] = {Text::kDays, Text::kHours, Text::kMinutes, Text::kNoTimeLeft,
                                     Text::kLessThanAMinute};
    auto [amount, unit] = dataManager()->getRemainCoupleTime();
    // Keeps the index within the table; a unit outside it gives an empty text.
    if (unit < kDays || unit > kUnderAMinute) return {};
    std::string time = localeText(kKeys[unit - kDays], amount), left = localeText(Text::kTimeLeftEnding);
    if (unit == kOver) return time;
    return dataManager()->getLanguage() == Language::kChinese ? formatText("%s\n %s", left, time)
                                                              : formatText("%s\n %s", time, left);
}

TermText termText(int64_t end)
{
    // Read once, so that the text and `urgent` are based on the same moment.
    int64_t now = serverSeconds();
    std::string left = Util::remainTimeString(now, end);
    return {left.empty() ? localeText(Text::kExpired) : localeText(Text::kTimeLeftOf, left),
            Util::remainTime(now, end) <= TimeLeft::kMinutes};
}

int64_t serverSeconds() { return dataManager()->getServerTimeByMSec() / 1000; }
